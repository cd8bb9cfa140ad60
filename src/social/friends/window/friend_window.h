// Friends: a tab at the left, and at the right one page about the player who is chosen there.
#pragma once
#include "social/friends/window/friend_help.h"
#include "social/friends/window/friend_list_page.h"
#include "social/friends/window/friend_msg_page.h"
#include "social/friends/window/friend_tabs.h"
#include "social/mentor/friend_teach_tab.h"

namespace game {

enum class FriendBtnType { Friend = 0, FriendApply = 1, FriendHelp = 2, FriendTeach = 3 };

class FriendWindow : public MyWindow {
public:
    DECLARE_VIEW(FriendWindow)
    using Param = FriendPtr;  // whose figures it opens with
    UI(Label, mLabTitle)
    UI_LIST(SimpleBtn, mListTabBtn, {4})  // in the order of FriendBtnType
    UI_LIST(Node, mListTabMark, {3})      // friends, applications, mentors
    UI(FriendsTab, mFriendsTab)
    UI(FriendApplyTab, mApplyTab)
    UI(FriendHelpTab, mHelpTab)
    UI(FriendTeachTab, mTeachTab)
    UI_LIST(Node, mListFindFriendBtn, {2})  // with the friends and the applications
    UI(FriendChatPage, mChatPage)
    UI(FriendMsgPage, mMsgPage)
    UI(FriendHelpPage, mHelpPage)
    UI(FriendListPage, mListPage)
    UI(FriendCardPage, mCardPage)
    UI(Node, mTrPageBtns)
    UI_LIST(Sprite, mListPageBtn, {3})  // chat, figures, card
    UI(Node, mTrAddFriend)
    UI(Label, mLabAddFriend)
    UI(Input, mInputName)
    UI_ON(OnClickBtn, Node&)
    UI_ON(OnClickRightPageBtn, Node&)
    UI_ON(OnClickOpenAddFriend)
    UI_ON(OnClickSendAddFriend)
    UI_ON(OnClickCloseAddFriend)
    UI_ON(ClickTuiJianFriend)
    UI_ON(OnClickTip)
    UI_ON(OnClickClose)

    // ---- for its tabs. Asking for the page that is open closes it.
    std::int64_t Chosen() const { return curFriendID; }
    FriendPageType Page() const { return typePage; }
    void OnClickFriendChat(std::int64_t player);
    void OnClickPartner(std::int64_t player, bool isApplicant);
    void ShowPage(FriendPageType type);
    void CloseAllPage();
    void AskForName(int soughtWord);                          // a text id: friend, mentor or apprentice
    void ExpectList() { asked_ = FriendPageType::listPage; }  // a search is sent, and will find players of this tab

    void OnInitWindow() override;
    void OnSetWndParamList(const WndParam& param) override { getFriend = param.as<Param>(); }
    WndParam OnGetWndParamList() const override { return getFriend; }
    void OnOperateRelatedWindow() override;
    void OnOpenWindow() override;
    void OnCloseWindow() override;
    void OnRegisterEvent() override;
    void OnUnRegisterEvent() override;
    void OnUpdate() override;

private:
    std::array<MyPage*, 4> tabs() const {
        return {mFriendsTab.get(), mApplyTab.get(), mHelpTab.get(), mTeachTab.get()};
    }
    std::array<MyPage*, 5> pages() const {
        return {mChatPage.get(), mMsgPage.get(), mHelpPage.get(), mListPage.get(), mCardPage.get()};
    }
    void showTab(FriendBtnType tab);
    void RefreshMark();
    void choose(std::int64_t player, bool isApplicant);
    FriendPtr chosen() const;       // as his list knows him
    void ask(FriendPageType type);  // the page about the chosen player; two of them open with the server's answer
    void RefreshRightPageBtns();
    void showFound(const std::vector<NFMsg::MsgQueryFriend>& players, std::int64_t nextRefresh, FriendType type,
                   bool recommended);
    void OnGetFriendMsg(const FriendPtr& player);
    void RefreshCardPage(const NFMsg::QueryServiceRankAck& card);

    FriendBtnType typeFriend = FriendBtnType::Friend;
    FriendPageType typePage = FriendPageType::none, asked_ = FriendPageType::none;
    std::int64_t curFriendID = 0;
    bool isFromApply = false;
    FriendPtr getFriend;
};

}  // namespace game
