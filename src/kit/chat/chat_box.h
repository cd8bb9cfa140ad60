// The two newest chat messages, with the dot of unread private ones.
//     UI(ChatBox, mChat)             // in layouts: {"bind": "mChat", "copy": "ChatBox", "on": {"click": "ClickChat"}}
//     mChat->Follow(whileOpen);      // in OnRegisterEvent
#pragma once
#include "kit/chat/main_chat_ui.h"

namespace game {

// Shows on a way into the chat that private messages wait.
void FollowChatDot(engine::ui::Node& dot, engine::Subscriptions& whileOpen);

class ChatBox : public ui::View {
public:
    DECLARE_VIEW(ChatBox)
    UI_LIST(MainChatUI, mListMainChatUI, {2})  // the older one first
    UI(Node, mTrFlag)

    void Follow(engine::Subscriptions& whileOpen);

private:
    void OnGetServerChat(const ChatPreview& message);
};

}  // namespace game
