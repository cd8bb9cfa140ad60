// Which channels the player sees, and where he may write.
#pragma once
#include "social/chat/friend_chat_info.h"

namespace game::ChatChannels {

std::vector<ChatType> Offered();         // in the order of their tabs
ChatType ToOpenOn(ChatType remembered);  // another one, when that isn't there any more
bool CanChat(ChatType channel);
std::string GetNoChatDes(ChatType channel);            // why not
bool MaySend(ChatType channel, std::int64_t partner);  // a notice says why not

}  // namespace game::ChatChannels
