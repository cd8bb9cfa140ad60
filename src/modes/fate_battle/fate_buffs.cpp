/*
 * Works out which buffs are open, what they cost and whether the player's choice may be fought
 * with. The choice stores ids only and turns them into table rows at each question, leaving out
 * those whose day has not come. It reads the dates through a reference to the manager's
 * FateCopyDates, so new dates count at once, and those dates must outlive it. Stars, MP and group
 * checks all start from Added, which keeps them in agreement.
 */
#include "modes/fate_battle/fate_buffs.h"

#include <algorithm>

#include "content/language_manager.h"
#include "content/time_texts.h"
#include "core/game_time.h"
#include "model/rows.h"
#include "model/skill/ability_info.h"

namespace game {

FateBuffs FateBuffsOf(const std::vector<int>& ids) {
    FateBuffs buffs;
    for (const int id : ids)
        if (const auto* buff = row<FateBuffCellData>(id)) buffs.push_back(buff);
    return buffs;
}

FateBuffs StarBuffsLast(FateBuffs buffs) {
    // Stable, so the order within each kind stays as it was.
    std::ranges::stable_partition(buffs, [](const FateBuffCellData* buff) { return !IsStarBuff(*buff); });
    return buffs;
}

FateBuffs CheapestFirst(FateBuffs buffs) {
    std::erase_if(buffs, [](const FateBuffCellData* buff) { return !IsFateBuff(*buff) && !IsStarBuff(*buff); });
    std::ranges::stable_sort(buffs, {}, [](const FateBuffCellData* buff) {
        // Pairs compare the type first: a fate buff of 3 MP, (1, 3), comes before a star buff of
        // one star, (2, 1).
        return std::pair(buff->type, IsStarBuff(*buff) ? buff->star : buff->needMp);
    });
    return buffs;
}

std::string GetBuffDesColored(const FateBuffCellData& buff) {
    constexpr int sideTexts = 410391, effectTexts = 65012;
    // Other types have no side text or colour here, so they give an empty description, as does a
    // buff without an ability.
    if (buff.buffid == 0 || (!IsFateBuff(buff) && !IsStarBuff(buff))) return {};
    const AbilityPtr ability = AbilityInfo::NewAbilityInfo(buff.buffid, 1);
    if (!ability) return {};
    return LanguageManager::GetLanguage(sideTexts + buff.type) +
           LanguageManager::GetLanguage(effectTexts + buff.subType) +
           ability->Des(IsStarBuff(buff) ? "[f53d3d]" : "[00deff]", "[ffffff]");
}

// ---- the dates

bool FateCopyDates::IsInEventTime() const {
    return startTime <= GameTime::CurrentTime() && GameTime::CurrentTime() <= endTime;
}

bool FateCopyDates::IsInBattleTime() const {
    return startTime <= GameTime::CurrentTime() && GameTime::CurrentTime() <= endBattleTime;
}

std::string FateCopyDates::GetBattleTimeLeft() const {
    constexpr int ended = 410769;
    const std::int64_t left = endBattleTime - GameTime::CurrentTime();
    return left > 0 ? GameUtils::GetShopTime(left) : LanguageManager::GetLanguage(ended);
}

// Day 1 begins at startTime itself and day 3 two full days later. The 1LL makes the product 64
// bits wide.
std::int64_t FateCopyDates::StartOfDay(int day) const { return startTime + (day - 1LL) * GameTime::daySecond; }
bool FateCopyDates::IsBuffOpened(int openDay) const { return StartOfDay(openDay) < GameTime::CurrentTime(); }

std::int64_t FateCopyDates::GetDaysToOpen(int openDay) const {
    // Meant for a day still to come. The division drops the fraction and 1 is added: half a day
    // ahead gives 1, a day and a half gives 2.
    return (StartOfDay(openDay) - GameTime::CurrentTime()) / GameTime::daySecond + 1;
}

int FateCopyDates::GetMaxFate() const {
    // Two and a half days after the start give 2 + 1 = 3 MP, unless maxMp is lower.
    return std::min(FateBattleParamData::Instance.maxMp,
                    int(GameTime::CurrentTime() - startTime) / GameTime::daySecond + 1);
}

// ---- the choice

void FateBuffChoice::Load(const std::vector<int>& ids) {
    addedBuffIDs.clear();
    // Buffs without an MP cost are kept whatever their day; the others only once it has begun,
    // with a day below 1 counted as day 1.
    for (const FateBuffCellData* buff : FateBuffsOf(ids))
        if (buff->needMp <= 0 || GameTime::CurrentTime() >= dates_.StartOfDay(std::max(buff->openDay, 1)))
            addedBuffIDs.push_back(buff->id);
}

FateBuffs FateBuffChoice::Added() const {
    FateBuffs buffs = FateBuffsOf(addedBuffIDs);
    std::erase_if(buffs, [this](const FateBuffCellData* buff) { return !dates_.IsBuffOpened(buff->openDay); });
    return buffs;
}

bool FateBuffChoice::IsSelectedBuff(int id) const { return std::ranges::count(addedBuffIDs, id) > 0; }

bool FateBuffChoice::CheckGrouped(const FateBuffCellData& buff) const {
    // Group 0 or below means no group; otherwise all ungrouped buffs would block one another.
    if (buff.group <= 0) return false;
    const FateBuffs added = Added();
    const auto holder = std::ranges::find(added, buff.group, &FateBuffCellData::group);
    return holder != added.end() && (*holder)->id != buff.id;
}

int FateBuffChoice::GetStarLv() const {
    int stars = 0;
    for (const FateBuffCellData* buff : Added()) stars += IsStarBuff(*buff) ? buff->star : 0;
    return stars;
}

int FateBuffChoice::GetFateCount() const {
    int used = 0;
    for (const FateBuffCellData* buff : Added()) used += IsFateBuff(*buff) ? buff->needMp : 0;
    return used;
}

bool FateBuffChoice::Toggle(const FateBuffCellData& buff) {
    // Removal is tried first, so it works even when no MP are left.
    if (std::erase(addedBuffIDs, buff.id) > 0) return true;
    // With 5 MP, 3 of them used, a cost of 2 still fits and 3 does not. Groups are not tested
    // here; the caller asks CheckGrouped before.
    if (IsOverCost(buff.needMp)) return false;
    addedBuffIDs.push_back(buff.id);
    return true;
}

FateBuffChoice::Refusal FateBuffChoice::CheckChallenge(int finishedStars) const {
    if (!dates_.IsInBattleTime()) return Refusal::FightsAreOver;
    if (GetStarLv() == 0) return Refusal::NoStars;
    // With 10 stars won and a jump of 5, a choice of 15 may be fought and 16 is refused.
    return GetStarLv() > finishedStars + FateBattleParamData::Instance.maxJumpStar ? Refusal::TooManyStars
                                                                                   : Refusal::None;
}

}  // namespace game
