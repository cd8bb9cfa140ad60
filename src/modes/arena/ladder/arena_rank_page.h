// The ladder's ranking, with the defence of the chosen player.
#pragma once
#include "modes/arena/climber_cell.h"
#include "social/ranks/views/rank_page.h"

namespace game {

class ArenaRankUI : public ClimberCell {
public:
    DECLARE_VIEW(ArenaRankUI)
    void OnShow(const RankRow& row) override;

private:
    bool IsOwn(const RankRow& row) const override;
};

class ArenaRankPage : public TeamRankPage {
public:
    DECLARE_VIEW(ArenaRankPage)
    void OnRegisterEvent() override;

private:
    ServerRankType Type() const override;
    std::vector<RankRow> Rows() const override;
    void AskDetails(const RankRow& row) override;
};

}  // namespace game
