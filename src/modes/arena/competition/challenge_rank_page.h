// The competition's ranking, with the heroes of the chosen player.
#pragma once
#include "modes/arena/climber_cell.h"
#include "social/ranks/views/rank_page.h"

namespace game {

class ChallengeRankUI : public ClimberCell {
public:
    DECLARE_VIEW(ChallengeRankUI)
    void OnShow(const RankRow& row) override;

private:
    bool IsOwn(const RankRow& row) const override;
};

class ChallengeRankPage : public TeamRankPage {
public:
    DECLARE_VIEW(ChallengeRankPage)
    void OnRegisterEvent() override;

private:
    ServerRankType Type() const override;
    std::vector<RankRow> Rows() const override;
    void AskDetails(const RankRow& row) override;
};

}  // namespace game
