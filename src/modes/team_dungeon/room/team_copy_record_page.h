// The team's members or, for its master, those who apply.
#pragma once
#include "modes/team_dungeon/team_copy_cells.h"
#include "ui/my_page.h"
#include "ui/widgets/better_scroll_view.h"

namespace game {

class TeamCopyRecordUI : public ScrollCell<TeamCopyRecordInfo> {
public:
    DECLARE_VIEW(TeamCopyRecordUI)
    UI(TeamCopyPartnerUI, mPartnerUI)
    UI(Label, mLabName)
    UI(Label, mLabIsMaster)
    UI(Label, mLabNowLevel)
    UI(Label, mLabOnLine)
    UI(Label, mLabResultType)
    UI(Node, mSprResultType)  // he has fought
    UI(Node, mTraKick)
    UI_ON(OnClickItemUI)  // removes him
    void OnShow(const TeamCopyRecordInfo& member) override;
};

class TeamCopyRecordPage : public MyPage {
public:
    DECLARE_VIEW(TeamCopyRecordPage)
    UI(Node, mTraTeam)
    UI(BetterScrollView, mScrollTeam, ui::cell<TeamCopyRecordUI>())
    UI(Node, mTraApply)
    UI(BetterScrollView, mScrollApply, ui::cell<TeamCopyInviteUI>())
    UI(Sprite, mSprRecord)
    UI(Sprite, mSprApply)
    UI(Node, mTraDot)
    UI(Node, mTraNone)
    UI_ON(ClickRecord)
    UI_ON(ClickAppy)

    void OnInitPage() override;
    void OnRegisterEvent() override;
    void OnOpenPage() override;

private:
    void RefreshTeamCopyRecord();
    void RefreshTeamCopyApply();
    void showList(bool members);
    void ResetDot();
    void showDot();
    static void OnClickTeamCopyApplyUI(const TeamCopyInviteInfo& applicant, bool agree);

    bool isRecord = true;                  // the members are shown
    Kept<bool> wantsMembers_{this, true};  // by his last tap, whose answer may be on its way
};

}  // namespace game
