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

void Door::OpenFriends() { Unbuilt::Called(); }
void Door::OpenRanks() { Unbuilt::Called(); }
std::vector<ChatPreview> Door::MainWorldChat() { return {}; }
bool Door::HasFriendChatDot() { return false; }
std::optional<TopPlayer> Door::ArenaTopPlayer() { return {}; }
void Door::QueryPlayerCard(std::int64_t) { Unbuilt::Called(); }

}  // namespace game
