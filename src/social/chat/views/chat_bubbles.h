// Chat lines on the screen: the sender's head, and his words in a bubble. The player's own stand at the right.
#pragma once
#include "social/chat/chat_partner.h"
#include "social/chat/friend_chat_info.h"
#include "ui/view_base.h"
#include "ui/widgets/better_scroll_view.h"
#include "ui/widgets/ui_group.h"

namespace game {

void OnUIGroupEvent(const std::string& kind, const std::string& value);  // a link was tapped

// Its layout shows another player's line; the player's own is the mirror image.
class ChatBubbleUI : public ScrollCell<ChatPtr> {
public:
    using Self = ChatBubbleUI;
    UI(Node, mTraBtn)  // the head
    UI(Sprite, mSprIcon)
    UI(Sprite, mSprFrameIcon)
    UI(Label, mLabLevel)
    UI(Sprite, mSprChatBj)
    UI(UIGroup, mGroup)

    void OnShow(const ChatPtr& line) override;
    virtual float GetHeight(const FriendChatInfo& line) = 0;  // in the list; may lay the line out in this cell

protected:
    static ChatFace senderOf(const FriendChatInfo& line);
    static void placeAtSide(Node& node, bool own);
    void layOut(const FriendChatInfo& line);  // text and bubble
};

// In the friend window.
class FriendChatUI : public ChatBubbleUI {
public:
    DECLARE_VIEW(FriendChatUI)
    float GetHeight(const FriendChatInfo& line) override;
};

// In the chat window: with the sender's name, and for the calls of teams and of the quiz.
class WorldChatUI : public ChatBubbleUI {
public:
    DECLARE_VIEW(WorldChatUI)
    UI(Label, mLabName)
    UI(Label, mLabQuestionCount)
    UI(Node, mTrExpiredQuestion)
    UI_ON(ClickWorldChat)
    UI_ON(ClickMsg)

    void OnShow(const ChatPtr& line) override;
    float GetHeight(const FriendChatInfo& line) override;

private:
    void showName(const FriendChatInfo& line);
    void showQuestion(const FriendChatInfo& line);
};

// A list of bubbles. `ruler` is one more cell, out of sight, in which each line is measured once.
class ChatList {
public:
    void Init(BetterScrollView& list, ChatBubbleUI& ruler);
    // Lines that were only added to those shown are the only ones laid out. False: it stays away from the end.
    bool Show(const ChatLines& lines, bool toEnd);
    void Redraw() { list_->RefreshCurrent(true); }

private:
    Handle<BetterScrollView> list_;
    ChatLines shown_;
    std::vector<float> heights_;
};

}  // namespace game
