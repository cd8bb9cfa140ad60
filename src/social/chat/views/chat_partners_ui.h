// Whom to chat with in private: the row of recent partners, and the window with all friends.
#pragma once
#include "social/chat/chat_partner.h"
#include "social/friends/friend_row.h"
#include "ui/my_window.h"
#include "ui/widgets/better_scroll_view.h"

namespace game {

class WorldChatWindow;

// The entry with the id 0 is the empty slot, which leads to the friends.
class ChatFriendUI : public ScrollCell<FriendChatGroup> {
public:
    DECLARE_VIEW(ChatFriendUI)
    UI(Sprite, mSprIcon)
    UI(Sprite, mSprIconFrame)
    UI(Label, mLabName)
    UI(Label, mLabLevel)
    UI(Node, mTrPartner)  // all but the empty slot
    UI(Node, mTrDot)
    UI_ON(OnClickFriend)
    UI_ON(OnClickClose)
    WorldChatWindow* window = nullptr;
    void OnShow(const FriendChatGroup& partner) override;
};

class FriendListUI : public FriendRow {
public:
    DECLARE_VIEW(FriendListUI)
    UI_ON(OnClickFriend)
    std::function<void(std::int64_t)> actionClickFriend;
    void OnShow(const FriendPtr& player) override;
};

class ChatFriendWindow : public MyWindow {
public:
    DECLARE_VIEW(ChatFriendWindow)
    UI(Node, mWdLeft)
    UI(BetterScrollView, mScrollFriend, ui::cell<FriendListUI>())
    UI(Node, mTrNoFriend)
    UI_ON(OnClickClose)

    void ShowList(std::function<void(std::int64_t)> chosen);
    Shape shape() const override { return Shape::Overlay; }
    Node* LeftWidget() const override { return mWdLeft; }
    void OnInitWindow() override;

private:
    std::function<void(std::int64_t)> callback;
};

}  // namespace game
