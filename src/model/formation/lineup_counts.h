// How many heroes of a team each lineup counts, and what that reaches.
#pragma once
#include <vector>

#include "schema/tables/cells.wire.h"

namespace game {

struct LineupData;

class LineupCounts {
public:
    // The devil's lineup holds for exactly one devil, unless that of the soul eaters (mohunzhe) is reached.
    static constexpr int emo = 105, mohunzhe = 112;

    LineupCounts() = default;
    explicit LineupCounts(std::vector<IntPair> counts);  // lineup and heroes; those without a row are dropped

    const std::vector<IntPair>& Sorted() const { return counts_; }  // what reaches most comes first
    int CountOf(int lineup) const;
    bool LiftsDevilRule() const;
    bool HasTooManyDevils() const { return CountOf(emo) > 1 && !LiftsDevilRule(); }
    bool HasJustReached(int lineup, const LineupCounts& before) const;  // one of its first three thresholds

    static int ReachedThreshold(const LineupData& row, int count);  // 0: none

private:
    std::vector<IntPair> counts_;
};

}  // namespace game
