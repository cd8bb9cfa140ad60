// What each fighter of a battle has dealt, taken and healed.
#pragma once
#include <array>
#include <cstdint>
#include <string>
#include <vector>

namespace NFMsg {
struct KorSettlementAck;
}

namespace game {

enum class StatisticsTab { Dealt = 0, Taken = 1, Healing = 2, All = 3 };

struct SoldierSettlementInfo {
    int configID = 0, soldierType = 0;
    std::array<std::int64_t, 3> values{};  // by tab
    std::int64_t Value(StatisticsTab tab) const;
};

struct SideStatistics {
    std::string name;
    std::vector<SoldierSettlementInfo> list;
    bool showmvp = false;  // the battle's best fighter is one of them: the first with the largest sum above 0

    std::int64_t Total(StatisticsTab tab) const;
    double Share(const SoldierSettlementInfo& fighter, StatisticsTab tab) const;  // per cent; of nothing, 0
    std::vector<SoldierSettlementInfo> Sorted(StatisticsTab tab) const;           // the largest first
};

// The player's side and the other. One that the answer lacks is empty.
std::array<SideStatistics, 2> StatisticsOf(const NFMsg::KorSettlementAck& ack);

}  // namespace game
