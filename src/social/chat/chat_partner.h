// What is known of the players one chats with.
#pragma once
#include "schema/chat.wire.h"

namespace game {

struct WorldChatPartnerInfo : NFMsg::WorldChatPartnerAck {
    int area = 0;  // 0: unknown
};

struct ChatFace {
    int icon = 0, level = 0, area = 0;
    std::string name{};
};

// One of the recent private chats.
struct FriendChatGroup : ChatFace {
    std::int64_t id = 0;
    bool isNew = false;  // it has unread lines
};

}  // namespace game
