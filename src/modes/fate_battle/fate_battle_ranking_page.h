// The best of the open copy. Beside them: the team and the buffs that one of them won with.
#pragma once
#include "modes/fate_battle/fate_buff_views.h"
#include "social/ranks/views/rank_page.h"

namespace game {

class FateBattleRankingPage : public RankPage {
public:
    DECLARE_VIEW(FateBattleRankingPage)
    UI(Label, mLabName)
    UI(TeamView, mTeam)
    UI(BetterScrollView, mScrollBuff, ui::cell<AddedFateBuffCell>())
    UI(AddedFateBuffCell, buffCell)  // only measures

    void OnInitPage() override;
    void OnRegisterEvent() override;

private:
    ServerRankType Type() const override;
    std::vector<RankRow> Rows() const override;
    bool AlwaysShowsOne() const override { return true; }
    void AskDetails(const RankRow& row) override;
};

}  // namespace game
