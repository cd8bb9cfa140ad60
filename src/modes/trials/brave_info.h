// One trial: a short dungeon of a few levels, open on some weekdays or until a certain time.
#pragma once
#include <memory>

#include "schema/solo_dungeons.wire.h"
#include "schema/tables/solo_dungeon_rows.wire.h"

namespace game {

class BraveInfo;
using BravePtr = std::shared_ptr<BraveInfo>;

class BraveInfo {
public:
    // None, with an error: it has no row.
    static BravePtr NewBraveInfo(const NFMsg::MsgBrave& msg);
    static BravePtr NewBraveInfo(int trial);  // to show one that the player doesn't hold
    explicit BraveInfo(const BraveData& row) : mBraveData(row) {}

    const BraveData& mBraveData;
    int time = 0;            // when a limited one ends; -1: it is a weekday's
    int count = 0;           // fights made today
    int level = 0;           // the highest that is won
    std::vector<int> stars;  // by level
    bool isNew = true;       // until the player taps it

    int ConfigID() const { return mBraveData.id; }
    int ShowLevel() const { return mBraveData.showLevel; }
    const std::string& Icon() const { return mBraveData.icon; }
    std::string Lineup() const;  // the first half of its name
    std::string Name() const;
    std::string GetDes(std::string_view color = {}) const;
    bool IsNew() const { return mBraveData.time != 0 && count <= 0 && isNew; }

    // ---- what it allows
    bool IsLimit() const { return mBraveData.limit == 1; }
    int MaturityTime() const { return time; }
    std::int64_t LeftTime() const;                        // -1 for a weekday's
    int DayCount() const { return mBraveData.dayCount; }  // below 1: no cap
    int FreeCount() const { return mBraveData.freeCount; }
    int LeftDayCount() const { return DayCount() - count; }
    int LeftFreeCount() const { return FreeCount() - count; }
    int VP() const { return mBraveData.needVp; }
    bool IsFree() const { return FreeCount() >= 1 && LeftFreeCount() >= 1; }
    bool IsOver() const { return IsLimit() && LeftTime() < 1; }
    bool IsUsedUp() const { return DayCount() >= 1 && LeftDayCount() < 1; }
    bool LightsDot() const { return IsFree() || (IsLimit() && LeftDayCount() >= 1 && VP() <= 0); }
    bool Before(const BraveInfo& other) const;  // in the list

    // ---- levels, from 1
    int MaxLevel() const { return mBraveData.level; }
    int Level() const { return level < MaxLevel() ? level + 1 : MaxLevel(); }  // the highest that may be fought
    int LevelId(int number) const { return ConfigID() * 100 + number; }
    int GetLevelStar(int number) const;
    int GetNeedLevel(int number) const;
    int GetCombatID(int number) const;
    int GetRewardID(int number) const;  // 0, with an error: it has none
    std::vector<int> GetNeedCareerList(int number) const;

private:
    const BraveCopyData* levelRow(int number) const;
};

}  // namespace game
