#pragma once
#include "social/ranks/views/rank_page.h"

namespace game {

class JiaLanRankPage : public CardRankPage {
public:
    DECLARE_VIEW(JiaLanRankPage)

private:
    ServerRankType Type() const override;
    std::vector<RankRow> Rows() const override;
};

}  // namespace game
