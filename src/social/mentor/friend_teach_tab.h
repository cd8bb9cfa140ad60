// The friend window's tab of mentors and apprentices.
#pragma once
#include "social/friends/window/friend_tabs.h"

namespace game {

// One of five fixed places: a relation, the offer to find one, or nothing.
class FriendMentorUI : public FriendRow {
public:
    DECLARE_VIEW(FriendMentorUI)
    UI(Node, mTrRelation)
    UI(Sprite, mSprBJ)
    UI(Label, mLabPoint)
    UI(Label, mLabState)
    UI(Node, mTrMark)  // he has written
    UI(Node, mTrSend)
    UI(Node, mTrRecive)
    UI(Node, mTrGraduate)
    UI(Node, mTrEmpty)
    UI(Label, mLabEmpty)
    UI_ON(OnClickFriend)
    UI_ON(OnClickParrtner)
    UI_ON(OnClickSendVP)
    UI_ON(OnClickReciveVP)
    UI_ON(OnClickGraduate)

    FriendWindow* window = nullptr;
    void SetFriend(const FriendPtr& relation, bool empty);  // `empty`: without one, it offers to find one
    void RefreshSelect();
    void OnRefreshMark();

private:
    FriendPtr mFriendInfo;
};

class FriendTeachTab : public FriendTab {
public:
    DECLARE_VIEW(FriendTeachTab)
    UI_LIST(FriendMentorUI, mListMentorUI, {5})
    UI(Label, mLabCount)
    UI(Node, mTrAllSend)
    UI(Node, mTrAllRecive)
    UI(Label, mLabFind)
    UI_ON(OnClickTeachBtn1)  // sends to all
    UI_ON(OnClickTeachBtn2)  // finds by name
    UI_ON(OnClickTeachBtn3)  // collects from all

    void RefreshTeachPage();  // and offers a graduation that is due
    void Redraw();            // the highlight and the marks

    void OnInitPage() override;
    void OnRegisterEvent() override;
    void OnOpenPage() override;

private:
    bool hasOffered_ = false;  // the graduation, since it was opened
};

}  // namespace game
