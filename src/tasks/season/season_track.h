// The sums of the season's reward track: what levels cost, and what they pay. The server keeps the track itself.
#pragma once
#include <vector>

#include "model/fwd.h"
#include "model/item/icon_info.h"

namespace game {

struct BattlePassLvCellData {
    int lv = 0;
    bool isEnd = false;  // stands for all levels beyond the last one
    ItemInfoPtr free{}, paid{}, paid2{};
};

namespace SeasonTrack {

std::vector<BattlePassLvCellData> Levels();  // from level 1
int NeedExp(int level);                      // from this level to the next

struct Standing {
    int level = 0, exp = 0;
    bool operator==(const Standing&) const = default;
};
Standing Now();
std::int64_t GetCostByCount(Standing now, int count);
int GetMaxBuyLvCount(Standing now, int money);

// The levels after `from`, up to `to`.
struct Span {
    int from = 0, to = 0;
};
// Each item once, the best first.
std::vector<IconPtr> Rewards(Span free, Span advanced);
std::vector<IconPtr> Prize(Span free, Span advanced);  // of levels that were received: none beyond the last one

}  // namespace SeasonTrack

}  // namespace game
