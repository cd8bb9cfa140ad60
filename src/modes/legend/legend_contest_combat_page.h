// The Legend contest's main page: the opponents on offer and the chosen one's teams; in the finals, the player's group
// and his own teams.
#pragma once
#include "modes/legend/finals/legend_finals_view.h"
#include "modes/legend/legend_records.h"
#include "modes/legend/legend_teams_view.h"

namespace game {

// An opponent.
class LegendWarTeamUI : public engine::ui::View {
public:
    DECLARE_VIEW(LegendWarTeamUI)
    UI(Sprite, mSprBk)
    UI(Sprite, mSprIcon)
    UI(Sprite, mSprIconFrame)
    UI(Label, mLabName)
    UI(Label, mLabRank)
    UI(Label, mLabLevel)
    UI(Label, mLabWin)   // his points
    UI(Label, mLabWin2)  // and their caption
    UI_ON(OnClickTeam)

    std::function<void(std::int64_t id)> actionClickTeam;
    void SetUI(const LegendPlayer* player);  // none: hidden
    void RefreshSelect(std::int64_t chosen);

private:
    std::int64_t id_ = 0;
};

class LegendContestCombatPage : public MyPage {
public:
    DECLARE_VIEW(LegendContestCombatPage)
    UI(Node, trL)
    UI(Label, labRank)
    UI(Label, labPoint)
    UI(LegendFinalsView, trLeftFinal)
    UI(Node, trLeftAssault)
    UI_LIST(LegendWarTeamUI, teamUIs, {4})
    UI(Node, mTrNobody)
    UI(Label, labLeftChallenge)
    UI(Node, mTrRefresh)
    UI(Label, labRefresh)
    UI(Label, labRefreshPaid)
    UI(Label, labPaidRefreshPrice)
    UI(Node, trPaidRefreshGroup)
    UI(Node, trDotDefFormation)
    UI_ON(OnClickRefresh)
    UI_ON(OnClickDefenceFormation)

    UI(Node, trR)
    UI(LegendTeamsView, mTeams)
    UI(Node, trRightAssault)
    UI(Label, labName)
    UI(Label, labWinPoint)
    UI(Node, trRightFinal)
    UI(Node, trRightInRank)
    UI_ON(OnClickChallenge)

    void OnInitPage() override;
    void OnOpenPage() override;
    void OnClosePage() override;
    void OnRegisterEvent() override;

private:
    void OnRefresh();
    void showCounters(), showOpponents(), showOwnTeams();
    void askOpponentsTeams();
    void RefreshPlayerFormation();
    LegendTeamsView::Team shownTeam(int number) const;

    KeptEntry<std::int64_t> opponent_{this};
    bool isFinal = false;  // when the page opened
    double nextClickRefreshTime = 0;
};

}  // namespace game
