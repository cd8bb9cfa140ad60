// Players who are recommended, or were found by their name.
#pragma once
#include "schema/friends.wire.h"
#include "social/friends/friend_info.h"
#include "social/friends/window/friend_pages.h"

namespace game {

// A row with one player, his heroes and a button to apply to him. What the button does depends on
// the page that holds the row.
class FriendUI : public ScrollCell<NFMsg::MsgQueryFriend> {
public:
    DECLARE_VIEW(FriendUI)
    UI(Label, mLabName)
    UI(Label, mLabLevel)
    UI(Sprite, mSprIcon)
    UI(Sprite, mSprIconFrame)
    UI_LIST(ShownHeroUI, mListPartner, {5})
    UI(Button, mBtnAdd)
    UI(Label, mLabBtn)
    UI_ON(OnClickAdd)
    void OnShow(const NFMsg::MsgQueryFriend& player) override;

private:
    bool findsFriends() const;
    // Greys the button once he is applied to or already a friend, but does not disable it here.
    void RefreshBtn();
};

class FriendListPage : public FriendSidePage {
public:
    DECLARE_VIEW(FriendListPage)
    UI(BetterScrollView, mScroll, ui::cell<FriendUI>())
    UI(Node, mTrNobody)
    UI(Node, mTrButtons)
    UI(Label, mLabCD)
    UI_ON(OnClickChange)
    UI_ON(OnClickAddAll)

    void OnRegisterEvent() override;
    // Replaces all that the page shows; a search by name passes false for recommended, which hides
    // mTrButtons.
    void RefeshInfo(const std::vector<NFMsg::MsgQueryFriend>& players, std::int64_t nextRefresh, FriendType type,
                    bool recommended);
    bool FindsFriends() const { return mType == FriendType::Friend; }  // else mentors or apprentices
    // Draws the time left once per call, so it must be called repeatedly to count down.
    void TimeUpdate();

private:
    std::vector<NFMsg::MsgQueryFriend> list;
    FriendType mType = FriendType::Friend;
    // The initial 0 lies in the past, so nothing has to be waited for.
    std::int64_t cd = 0;  // server time from which others may be asked for
};

}  // namespace game
