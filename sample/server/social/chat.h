// The private chats that the server keeps.
#pragma once
#include <map>
#include <set>
#include <vector>

#include "schema/chat.wire.h"

namespace sample {

struct PrivateChats {
    std::map<std::int64_t, std::vector<NFMsg::LoadChatAck>> lines;
    std::set<std::int64_t> unread;  // who wrote while the player was away
};

}  // namespace sample
