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

}  // namespace game
