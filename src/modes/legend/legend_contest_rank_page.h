// The ranking of the Legend contest; beside it the podium, or the chosen player's teams.
#pragma once
#include "modes/legend/legend_teams_view.h"
#include "social/ranks/views/rank_page.h"

namespace game {

class LegendContestRankPage : public RankPage {
public:
    DECLARE_VIEW(LegendContestRankPage)
    UI(Label, mLabName)
    UI(LegendTeamsView, mTeams)

    void OnInitPage() override;
    void OnRegisterEvent() override;

protected:
    ServerRankType Type() const override;
    std::vector<RankRow> Rows() const override;
    void AskDetails(const RankRow& row) override;

private:
    void OnQueryRankPlayer();
};

}  // namespace game
