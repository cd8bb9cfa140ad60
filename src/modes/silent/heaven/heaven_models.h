// The heaven maps, their points and their rewards, as the windows need them. Each is a picture of the moment in which
// it was made.
#pragma once
#include <optional>
#include <string>
#include <vector>

#include "model/fwd.h"
#include "model/item/icon_info.h"
#include "model/rows.h"
#include "schema/tables/silent_rows.wire.h"

namespace game {

enum class HeavenWayPointType { startPoint = 1, item = 2, eventPoint = 3, combat = 4 };
enum class HeavenWayPointCombatType { notCombat = 0, normal = 1, elite = 2, boss = 3 };

// A point's state is one of these, or the time at which its exploration ends.
namespace HeavenState {
inline constexpr std::int64_t done = -1, untouched = 0;
constexpr bool IsEndTime(std::int64_t state) { return state > 100; }
}  // namespace HeavenState

constexpr int HeavenMapOf(int pointOrReward) { return pointOrReward / 100; }

// The points or the rewards of a map, up to the first gap in their numbers.
template <class Row> std::vector<const Row*> HeavenRowsOf(int map) {
    std::vector<const Row*> all;
    for (int id = map * 100 + 1; const Row* next = row<Row>(id); ++id) all.push_back(next);
    return all;
}

std::vector<ItemPtr> HeavenRewardItems(int reward);  // of a row of the reward table

struct SilentHeavenWayPoint {
    explicit SilentHeavenWayPoint(const HeavenGridData& row);

    const HeavenGridData* data;
    std::int64_t state;

    int ID() const { return data->id; }
    HeavenWayPointType PointType() const { return HeavenWayPointType(data->type); }
    HeavenWayPointCombatType CombatType() const { return HeavenWayPointCombatType(data->combatType); }
    bool IsItem() const { return PointType() == HeavenWayPointType::item; }
    bool IsExplored() const { return IsItem() || PointType() == HeavenWayPointType::eventPoint; }  // not fought
    bool IsCombat() const { return PointType() == HeavenWayPointType::combat; }
    bool IsStart() const { return PointType() == HeavenWayPointType::startPoint; }

    bool Done() const { return state == HeavenState::done; }
    bool Dispatched() const { return HeavenState::IsEndTime(state); }
    std::int64_t ExploreEndTime() const { return Dispatched() ? state : 0; }
    std::int64_t SecondsLeft() const;  // of its exploration; below 0 once that is over
    bool ExploreEnded() const { return IsExplored() && Dispatched() && SecondsLeft() <= 0; }
    float ExploreProgress() const;  // 0 to 1

    bool CanMove() const;
    bool NeedShowIcon() const;  // else it lies in the fog
    std::string Icon() const;
    bool HasDir(int dir) const;                        // a point lies there: +x, +y, -x, -y
    int CareerBuffRate() const, RaceBuffRate() const;  // percent

    std::string RewardCaption() const;
    std::string FinishCaption() const;  // of the button that ends its exploration
};

struct HeavenCount {
    int finished = 0, all = 0;

    std::string Text() const;  // "2/3"; green when all are
};

struct SilentHeavenMapInfo {
    static SilentHeavenMapInfo NewHeavenMapInfo(const HeavenData& row);
    static std::optional<SilentHeavenMapInfo> Of(int map);

    int ID = 0, NeedLv = 0;
    int Process = 0;  // percent
    HeavenCount Items{}, Events{}, Bosses{};

    std::string MapName() const, MapNameWithNum() const;
    bool IsPassedMapBefore() const;  // all its bosses have fallen
    bool isLocked() const;
};

struct SilentHeavenRewardInfo {
    const HeavenRewardData* data;

    bool IsAdopted() const, IsEligible() const;
};

}  // namespace game
