// Shows the lines of the world chat one after the other, each for four seconds of real time.
#pragma once
#include <deque>

#include "kit/chat/main_chat_ui.h"

namespace game {

class ChatTicker : public ui::View {
public:
    DECLARE_VIEW(ChatTicker)
    UI(MainChatUI, theChatUI)
    UI(Sprite, panChatUI)  // the strip, which fades

    void NEWOnGetServerChat(const ChatPreview& line);
    void onCreated() override;
    void onUpdate() override;

private:
    void showNext();
    std::deque<ChatPreview> qChatInfos;
    std::optional<float> shownFor_;  // seconds; none: idle
};

}  // namespace game
