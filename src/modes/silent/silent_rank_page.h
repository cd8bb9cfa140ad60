// Who has climbed highest. Somebody's card always stands beside the list.
#pragma once
#include "social/ranks/views/rank_page.h"

namespace game {

class SilentRankUI : public RankCell {
public:
    DECLARE_VIEW(SilentRankUI)
    UI(Label, mLabFloor)

    void OnShow(const RankRow& row) override;
};

class SilentRankPage : public CardRankPage {
public:
    DECLARE_VIEW(SilentRankPage)

protected:
    ServerRankType Type() const override;
    std::vector<RankRow> Rows() const override;
    bool FollowsUpvotes() const override { return false; }
    bool AlwaysShowsOne() const override { return true; }
};

}  // namespace game
