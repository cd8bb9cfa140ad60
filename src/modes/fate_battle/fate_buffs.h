// The buffs of a fate battle, and the player's choice among them. Fate buffs help him and cost MP, of which he has one
// more every day; star buffs help the enemy, and raise the stars that a win earns.
#pragma once
#include <cstdint>
#include <string>
#include <vector>

#include "schema/tables/fate_battle_rows.wire.h"

namespace game {

using FateBuffs = std::vector<const FateBuffCellData*>;

inline bool IsFateBuff(const FateBuffCellData& buff) { return buff.type == 1; }
inline bool IsStarBuff(const FateBuffCellData& buff) { return buff.type == 2; }

FateBuffs FateBuffsOf(const std::vector<int>& ids);  // ids without a row are left out
FateBuffs StarBuffsLast(FateBuffs buffs);
FateBuffs CheapestFirst(FateBuffs buffs);  // fate buffs by their MP, then star buffs by their stars; no others
std::string GetBuffDesColored(const FateBuffCellData& buff);

// Of the open copy, in the server's seconds.
struct FateCopyDates {
    std::int64_t startTime = 0, endBattleTime = 0, endTime = 0;

    bool IsInEventTime() const, IsInBattleTime() const;
    std::string GetBattleTimeLeft() const;
    std::int64_t StartOfDay(int day) const;  // the first is 1
    bool IsBuffOpened(int openDay) const;
    std::int64_t GetDaysToOpen(int openDay) const;
    int GetMaxFate() const;  // today's MP
};

class FateBuffChoice {
public:
    explicit FateBuffChoice(const FateCopyDates& dates) : dates_(dates) {}

    void Load(const std::vector<int>& ids);                       // as the server remembers it
    const std::vector<int>& Ids() const { return addedBuffIDs; }  // what a fight is asked with
    FateBuffs Added() const;                                      // those of them whose day has come
    bool IsSelectedBuff(int id) const;
    bool CheckGrouped(const FateBuffCellData& buff) const;  // another one of its group is chosen

    int GetStarLv() const, GetFateCount() const;
    bool IsOverCost(int need) const { return dates_.GetMaxFate() < need + GetFateCount(); }
    bool Toggle(const FateBuffCellData& buff);  // false: too few MP are left to add it

    enum class Refusal { None, FightsAreOver, NoStars, TooManyStars };
    Refusal CheckChallenge(int finishedStars) const;

private:
    const FateCopyDates& dates_;
    std::vector<int> addedBuffIDs;
};

}  // namespace game
