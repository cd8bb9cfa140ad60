#include "doors/profile.h"

#include "doors/unbuilt/unbuilt.h"

namespace game {

UNBUILT("PopShowType::HeadIconFrame")

void Door::OpenPlayerPartner(const NFMsg::QueryPlayerPartnerAck&) { Unbuilt::Called(); }
void Door::OpenGames() { Unbuilt::Called(); }

}  // namespace game
