// The left side of the friend window: the friends, and those who apply.
#pragma once
#include "core/asked.h"
#include "social/friends/friend_row.h"
#include "social/friends/window/friend_pages.h"

namespace game {

class FriendWindow;

class FriendTab : public MyPage {
protected:
    FriendWindow& window() const;
};

class FriendItemUI : public FriendRow {
public:
    DECLARE_VIEW(FriendItemUI)
    UI(Sprite, mSprBJ)
    UI(Node, mTrSend)
    UI(Node, mTrRecive)
    UI(Node, mTrMark)  // he has written
    UI_ON(OnClickFriend)
    UI_ON(OnClickParrtner)
    UI_ON(OnClickSendVP)
    UI_ON(OnClickReciveVP)
    FriendWindow* window = nullptr;
    void OnShow(const FriendPtr& player) override;
};

class FriendsTab : public FriendTab {
public:
    DECLARE_VIEW(FriendsTab)
    UI(BetterScrollView, mScrollFriend, ui::cell<FriendItemUI>())
    UI(Node, mTrNoFriend)
    UI(Node, mTrHint)  // what a tap on a friend does
    UI(Label, mLabCount)
    UI(Label, mLabVP)
    UI(Node, mTrAllSend)
    UI(Node, mTrAllRecive)
    UI_ON(OnClickAllSend)
    UI_ON(OnClickAllRecive)

    void Load();  // asks, unless it did so a short while ago
    void Redraw() { mScrollFriend->RefreshCurrent(true); }
    void OnActionDelFriend(const FriendPtr& player);  // he is about to go

    void OnInitPage() override;
    void OnOpenPage() override { OnRefreshFrendScroll(false); }
    void OnRegisterEvent() override;

private:
    void OnRefreshFrendScroll(bool fromStart);
    void OnDelFriendMsg();

    Asked asked_;
    std::size_t DelFriendIndex = 0;
};

class FriendApplyItemUI : public FriendRow {
public:
    DECLARE_VIEW(FriendApplyItemUI)
    UI_ON(OnClickAgree)
    UI_ON(OnClickRefuse)
    UI_ON(OnClickParrtner)
    FriendWindow* window = nullptr;
    void OnShow(const FriendPtr& player) override;
    static void Answer(FriendWindow& window, FriendPtr applicant, bool accept);
};

class FriendApplyTab : public FriendTab {
public:
    DECLARE_VIEW(FriendApplyTab)
    UI(BetterScrollView, mScrollApply, ui::cell<FriendApplyItemUI>())
    UI(Node, mTrNobody)
    UI(Node, mTrAllRefuse)
    UI_ON(OnClickAllRefuseFriend)

    void OnInitPage() override;
    void OnOpenPage() override;
    void OnRegisterEvent() override;

private:
    void OnRefreshFrendApplyScroll();
    Asked asked_;
};

}  // namespace game
