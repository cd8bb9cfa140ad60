/*
 * Turns the settlement answer into two sides of fighters and answers the questions the columns ask
 * of them: totals, shares and order. StatisticsOf builds the sides and marks the one that holds
 * the best fighter; the other methods compute from the list on each call and change nothing.
 */
#include "battle/play/screen/details/battle_statistics.h"

#include "schema/battle.wire.h"

namespace game {

std::int64_t SoldierSettlementInfo::Value(StatisticsTab tab) const {
    return tab == StatisticsTab::All ? values[0] + values[1] + values[2] : values[std::size_t(tab)];
}

std::int64_t SideStatistics::Total(StatisticsTab tab) const {
    std::int64_t total = 0;
    for (const SoldierSettlementInfo& fighter : list) total += fighter.Value(tab);
    return total;
}

double SideStatistics::Share(const SoldierSettlementInfo& fighter, StatisticsTab tab) const {
    const std::int64_t total = Total(tab);
    // The test for a positive total keeps the division from zero. With 30 of 120 the share is 25.
    return total > 0 ? std::clamp(double(fighter.Value(tab)) * 100 / double(total), 0.0, 100.0) : 0;
}

std::vector<SoldierSettlementInfo> SideStatistics::Sorted(StatisticsTab tab) const {
    std::vector<SoldierSettlementInfo> sorted = list;
    // Stable, so fighters with equal values keep the order of the answer.
    std::ranges::stable_sort(sorted, std::greater(),
                             [tab](const SoldierSettlementInfo& one) { return one.Value(tab); });
    return sorted;
}

std::array<SideStatistics, 2> StatisticsOf(const NFMsg::KorSettlementAck& ack) {
    std::array<SideStatistics, 2> sides;
    SideStatistics* ofTheBest = nullptr;
    std::int64_t best = 0;
    for (std::size_t i = 0; i < std::min(sides.size(), ack.teams.size()); ++i) {
        sides[i].name = ack.teams[i].name;
        for (const NFMsg::MsgSoldierSettlementInfo& info : ack.teams[i].infos) {
            // The order of the three values must match the numbers of StatisticsTab, since Value
            // uses the tab as index.
            sides[i].list.push_back(
                {info.configID, info.soldierType, {info.causeDamage, info.bearDamage, info.healDamage}});
            const std::int64_t sum = sides[i].list.back().Value(StatisticsTab::All);
            // A tie leaves the earlier fighter best, and sums of 0 mark nobody.
            if (sum <= best) continue;
            best = sum;
            ofTheBest = &sides[i];
        }
    }
    if (ofTheBest) ofTheBest->showmvp = true;
    return sides;
}

}  // namespace game
