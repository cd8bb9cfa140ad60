#include "doors/profile.h"

#include "doors/unbuilt/unbuilt.h"

namespace game {

UNBUILT("PopShowType::HeadIconFrame")

void Door::OpenPlayerTip(const WorldChatPartnerInfo&, bool) { Unbuilt::Called(); }

void Door::OpenPlayerPartner(const NFMsg::QueryPlayerPartnerAck&) { Unbuilt::Called(); }
void Door::OpenGames() { Unbuilt::Called(); }
void Door::OpenNameInput(int, const std::string&, std::function<void(const std::string&)>) { Unbuilt::Called(); }

void Door::OpenProfile() { Unbuilt::Called(); }

}  // namespace game
