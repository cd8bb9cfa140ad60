#include "doors/social.h"

#include "doors/unbuilt/unbuilt.h"

namespace game {

UNBUILT("FriendManager")
UNBUILT("MailManager")
UNBUILT("RankManager")
UNBUILT("PopShowType::InviteExchangeCard")
UNBUILT("PopShowType::ExchangeCard")
UNBUILT("BattleType::friend_pvp")

void Door::OpenMail() { Unbuilt::Called(); }
void Door::OpenWorldChat() { Unbuilt::Called(); }
engine::Subscription Door::OnWorldChat(std::function<void(const ChatPreview&)>) { return {}; }
std::vector<PartnerPtr> Door::FriendPartners() { return {}; }
void Door::QueryFriendPartnerList(int) { Unbuilt::Called(); }
engine::Subscription Door::OnFriendPartnersLoaded(std::function<void()>) { return {}; }
bool Door::IsFriendHelpPartner(std::int64_t) { return false; }

}  // namespace game
