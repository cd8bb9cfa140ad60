// A friend's or an applicant's figures, and the menu of what the player can do with him.
#pragma once
#include "social/friends/friend_info.h"
#include "social/friends/window/friend_pages.h"

namespace game {

enum class FriendClickType { teamcopy = 0, kindom = 1, card = 2, fight = 3 };

class FriendClickUI : public engine::ui::View {
public:
    DECLARE_VIEW(FriendClickUI)
    UI(Label, mLabText)
    UI_ON(OnClickSelect)
    std::function<void(FriendClickType)> actionOnClickUI;
    void SetInfo(FriendClickType type);

private:
    FriendClickType mFriendClickType = FriendClickType::teamcopy;
};

class FriendMsgPage : public FriendSidePage {
public:
    DECLARE_VIEW(FriendMsgPage)
    UI(Sprite, mSprIcon)
    UI(Sprite, mSprIconFrame)
    UI(Label, mLabName)
    UI(Label, mLabLevel)
    UI(Label, mLabID)
    UI_LIST(Label, mListFigure, {8})
    UI(Node, mTrAllBtn)
    UI(Node, mTrAddFriend)
    UI(Node, mTrSelect)  // the menu, which rises from behind its button
    UI(Sprite, mSprSelectBk)
    UI_LIST(FriendClickUI, mListItemLabel, {4})
    UI_ON(OnClickAddFriend)
    UI_ON(OnClickDelFriendReq)
    UI_ON(OnClickAllBtn)

    void SetFriendInfo(const FriendPtr& player, bool asRelation);  // as a mentor or apprentice
    std::function<void(const FriendPtr&)> actionClickDel;

    void OnInitPage() override;
    void OnClosePage() override;

private:
    std::vector<FriendClickType> menuEntries() const;
    void showMenu(const std::vector<FriendClickType>& entries);  // none: it closes
    void askToEndRelation();
    bool applies() const;  // he asks to be the player's friend
    void answer(bool accept);
    void OnSelectType(FriendClickType type);

    FriendPtr mFriendInfo;
    bool isSelectOpen = false, asRelation_ = false;
};

}  // namespace game
