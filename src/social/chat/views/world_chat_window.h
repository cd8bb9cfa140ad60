// The chat that slides in from the left, wherever the player is: its channels, and the private chats.
#pragma once
#include "social/chat/views/chat_bubbles.h"
#include "social/chat/views/chat_input_ui.h"
#include "social/chat/views/chat_partners_ui.h"

namespace game {

class WorldChatWindow : public MyWindow {
public:
    DECLARE_VIEW(WorldChatWindow)
    struct Param {
        ChatType channel = ChatType::None;
        std::int64_t partner = 0;  // of a private talk; 0: who has written, or else the last one
    };
    UI(Node, mWdLeft)
    UI(Node, mTrLeft)
    UI_LIST(Label, mListLabBtn, {8})  // the tabs, from the top
    UI(Node, mTraSelect)
    UI(Node, mTrChannel)
    UI(BetterScrollView, mScrollChat, ui::cell<WorldChatUI>())
    UI(Node, mTrFriend)  // in its place: a shorter list, and the partners below it
    UI(BetterScrollView, mScrollPrivate, ui::cell<WorldChatUI>())
    UI(BetterScrollView, mScrollFriend, ui::cell<ChatFriendUI>())
    UI(Node, mTrFriendSelect)
    UI(Node, mTrNoPartner)
    UI(WorldChatUI, mWorldChatUI)  // measures lines
    UI(ChatInputUI, mTraInput)
    UI(Label, mLabNoChatDes)
    UI(Node, mTrToEnd)
    UI(Sprite, mSprFriendIcon)  // who has written, while another channel shows
    UI(Label, mLabFriendChat)
    UI_ON(OnClickBtn, Node&)
    UI_ON(OnClickToEnd)
    UI_ON(OnClickFriendIcon)
    UI_ON(ClickCloseWindow)

    ChatType Channel() const { return mChatType; }
    std::int64_t FriendID() const { return friendID; }
    void OnClickFriend(std::int64_t partner);  // 0: to choose among the friends
    void OnCloseFriendChat(std::int64_t partner);

    Shape shape() const override { return Shape::Overlay; }
    Node* LeftWidget() const override { return mWdLeft; }
    void OnInitWindow() override;
    void OnSetWndParamList(const WndParam& param) override;
    WndParam OnGetWndParamList() const override { return Param{mChatType}; }
    void OnOpenWindow() override;
    void OnCloseWindow() override;
    void OnRegisterEvent() override;

private:
    bool isPrivate() const { return mChatType == ChatType::siliao; }
    ChatList& list() { return isPrivate() ? privateLines_ : channelLines_; }
    void followChats();
    void RefreshBtn();
    void showChannel(ChatType channel);
    void showPartner(std::int64_t partner);
    void RefreshChat(bool toEnd);
    void RefreshFriendScroll(bool fromStart = false);
    void OnRefeshMark();
    void OnFriendQuery();
    void slideOut();

    std::vector<ChatType> tabs_;
    ChatType mChatType = ChatType::local;
    std::int64_t friendID = 0, wanted_ = 0;  // wanted_: whom it was opened for
    ChatList channelLines_, privateLines_;
};

}  // namespace game
