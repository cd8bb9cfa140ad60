// A few lines about another player, and what can be done with him. Slides in at the right edge.
#pragma once
#include <optional>

#include "social/chat/chat_partner.h"
#include "ui/my_window.h"

namespace game {

class PlayerTipWindow : public MyWindow {
public:
    DECLARE_VIEW(PlayerTipWindow)
    struct Param {
        WorldChatPartnerInfo player;  // the one who is shown already: it slides out
        bool showChat = false;        // opened from a chat, with all its buttons
    };
    enum class Entry { card, chat, mentor, addFriend, report, inviteKingdom, inviteTeam, game };
    UI(Node, mWdRight)
    UI(Node, mTrRight)
    UI(Label, mLabName)
    UI(Label, mLabCountry)
    UI(Label, mLabJJRank)   // in the arena
    UI(Label, mLabDFRank)   // in the peak tournament
    UI(Label, mLabYBCount)  // heroes
    UI(Label, mLabLevel)
    UI(Sprite, mSprIcon)
    UI(Sprite, mSprFrameIcon)
    UI_LIST(Node, mListTrans, {8})  // by Entry
    UI(Sprite, mSprBk1)
    UI(Sprite, mSprBk2)
    UI(Node, mTrClose)
    UI(Label, labTeacherStudent)
    UI_ON(OnClickNameCard)
    UI_ON(OnClickChat)
    UI_ON(OnClickApplyTeacher)
    UI_ON(OnClickAddFriend)
    UI_ON(OnClickReport)
    UI_ON(OnClickInvitKingdom)
    UI_ON(OnClickTeamCopyInvite)
    UI_ON(OnClickGamblingGame)
    UI_ON(OnClickClose)

    Shape shape() const override { return Shape::Overlay; }
    Node* RightWidget() const override { return mWdRight; }
    void OnInitWindow() override { SetUIFlags(UIFlagType::ChatWnd, UIFlagType::Independent); }
    void OnSetWndParamList(const WndParam& param) override;
    void OnRegisterEvent() override;
    void OnOpenWindow() override;
    void OnCloseWindow() override;
    void OnUpdate() override;

private:
    void ShowFacts();
    bool Offers(Entry entry) const;
    bool CanBeTeacher() const, CanBeStudent() const;
    void LayOutEntries();
    void ShowRightPage(bool show);
    void OnUIClick(Node* clicked);
    bool Clicked() const;  // sounds; false: nobody is shown

    std::optional<WorldChatPartnerInfo> mInfo;
    std::optional<double> mSendTime;  // of a tap in another window
    bool showChat = false;
};

}  // namespace game
