/*
 * Ranks the lineups of a team by what their hero counts reach. The constructor drops counts
 * without a row, which lets later code look up the row of a counted lineup without checking it.
 */
#include "model/formation/lineup_counts.h"

#include <ranges>

#include "model/rows.h"
#include "schema/tables/lineup_rows.wire.h"

namespace game {

LineupCounts::LineupCounts(std::vector<IntPair> counts) : counts_(std::move(counts)) {
    std::erase_if(counts_, [](const IntPair& one) { return !expectedRow<LineupData>(one.first); });
    // The key sorts by the threshold reached, highest first, then puts exactly-one lineups before
    // others, then goes by id. An exactly-one lineup ranks as 1 with one hero and as 0 with two.
    std::ranges::stable_sort(counts_, {}, [](const IntPair& one) {
        const LineupData& lineup = *row<LineupData>(one.first);
        const bool only = lineup.only == 1;
        const int reached = only ? one.second == 1 : ReachedThreshold(lineup, one.second);
        return std::tuple(-reached, !only, lineup.id);
    });
}

int LineupCounts::ReachedThreshold(const LineupData& row, int count) {
    // Searched from the back, so the thresholds must ascend: with 2, 4, 6 and a count of 5 the
    // result is 4.
    const auto reached = std::find_if(row.protectNeedCount.rbegin(), row.protectNeedCount.rend(),
                                      [count](int needed) { return count >= needed; });
    return reached == row.protectNeedCount.rend() ? 0 : *reached;
}

int LineupCounts::CountOf(int lineup) const {
    const auto found = std::ranges::find(counts_, lineup, &IntPair::first);
    return found == counts_.end() ? 0 : found->second;
}

bool LineupCounts::LiftsDevilRule() const {
    const int count = CountOf(mohunzhe);
    // A positive count proves that the row exists, so it is checked before the row is
    // dereferenced.
    return count > 0 && ReachedThreshold(*row<LineupData>(mohunzhe), count) > 0;
}

bool LineupCounts::HasJustReached(int lineup, const LineupCounts& before) const {
    const auto* data = row<LineupData>(lineup);
    const int old = before.CountOf(lineup), now = CountOf(lineup);
    if (!data) return false;
    // Going from two heroes to one also counts as reaching it, unless the rule is lifted; then it
    // has to come from none.
    if (data->only == 1) return now == 1 && (LiftsDevilRule() ? old == 0 : old != 1);
    return std::ranges::any_of(data->protectNeedCount | std::views::take(3),
                               [&](int needed) { return old < needed && now >= needed; });
}

}  // namespace game
