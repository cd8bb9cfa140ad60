// The arena's ranking. Beside it: what one of its players has drafted.
#pragma once
#include "modes/fungame/fights/fungame_team_panel.h"
#include "social/ranks/views/rank_page.h"

namespace game {

class FunGameRankUI : public RankCell {
public:
    DECLARE_VIEW(FunGameRankUI)
    UI(Sprite, mSprDuanwei)  // his tier
    UI(Label, mLabWinRate)
    void OnShow(const RankRow& row) override;
};

class FunGameRankPage : public RankPage {
public:
    DECLARE_VIEW(FunGameRankPage)
    UI(FunGameTeamPanel, mTeam)
    UI(Node, mTraAddFriend)
    UI_ON(ClickAddFriend)

    void OnRegisterEvent() override;
    void OnClosePage() override;

private:
    ServerRankType Type() const override;
    std::vector<RankRow> Rows() const override;
    int MyRank() const override;
    bool AlwaysShowsOne() const override { return true; }
    void AskDetails(const RankRow& row) override;
};

}  // namespace game
