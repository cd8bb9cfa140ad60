#pragma once
#include "social/ranks/views/rank_page.h"

namespace game {

class GoddessRankPage : public CardRankPage {
public:
    DECLARE_VIEW(GoddessRankPage)

private:
    ServerRankType Type() const override;
    std::vector<RankRow> Rows() const override;
};

}  // namespace game
