/*
 * Joins two table rows into one lineup: the fixed row of the lineup and the row of its current
 * level. SetLevel exchanges the second one, and the getters for costs and buffs read whatever row
 * is set at that moment. The rows are held by plain pointer, so they must outlive the object.
 */
#include "model/formation/lineup_info.h"

#include <algorithm>

#include "content/language_manager.h"
#include "engine/base/log.h"
#include "model/rows.h"
#include "schema/common.wire.h"
#include "schema/lineup_rules.h"
#include "schema/tables/skill_rows.wire.h"

namespace game {

// Stands in when a level has no row, so that mPropertyData can be read without a null check.
static const LineupPropertyData noLevel{};

LineupPtr LineupInfo::NewLineupInfo(int configId, int level) {
    if (const auto* data = row<LineupData>(configId)) return std::make_shared<LineupInfo>(*data, level);
    engine::error("Can not find the lineup = ", configId);
    return {};
}
LineupPtr LineupInfo::NewLineupInfo(const NFMsg::MsgLineup& msg) { return NewLineupInfo(msg.configID, msg.level); }
LineupInfo::LineupInfo(const LineupData& data, int level) : mLineupData(&data), mPropertyData(&noLevel) {
    // mLevel starts at 0, so a level of at least 1 gets past the early return in SetLevel and the
    // row is looked up.
    SetLevel(std::max(level, 1));
}

void LineupInfo::SetLevel(int level) {
    if (level == mLevel) return;
    // Capped after the comparison above: a request beyond the maximum looks the row up again, even
    // when the level stays the same.
    mLevel = std::min(level, MaxLevel());
    // The key is the lineup's id times 100 plus the level: lineup 105 at level 3 has row 10503.
    const auto* found = row<LineupPropertyData>(ConfigID() * 100 + mLevel);
    if (!found) engine::error("can not find the LineupPropertyData level = ", mLevel, " configid = ", ConfigID());
    mPropertyData = found ? found : &noLevel;
}

LineupRows LineupInfo::Rows() const { return {mLineupData, mPropertyData}; }

int LineupInfo::ConfigID() const { return mLineupData->id; }
int LineupInfo::MaxLevel() const { return mLineupData->maxLevel; }
int LineupInfo::propertyCount() const { return int(mLineupData->protectNeedCount.size()); }
std::string LineupInfo::Name() const { return LanguageManager::GetLanguage(mLineupData->nameLid); }
std::string LineupInfo::Des() const { return LanguageManager::GetLanguage(mLineupData->careerLid); }
std::string LineupInfo::Icon() const { return mLineupData->icon; }
bool LineupInfo::IsOnly() const { return mLineupData->only == 1; }
bool LineupInfo::IsShow() const { return mLineupData->ignore == 0; }

int LineupInfo::NeedGold() const { return mPropertyData->needGold; }
int LineupInfo::NeedTotalLevel() const { return mPropertyData->needTotalLevel; }
int LineupInfo::NeedPlayerLevel() const { return mPropertyData->needPlayerLevel; }
const std::vector<IntPair>& LineupInfo::NeedItem() const { return mPropertyData->protectNeedItem; }

// ---- grades

int LineupInfo::GetNeedCount(int index) const { return IsOnly() ? 0 : OfGrade(mLineupData->protectNeedCount, index); }
int LineupInfo::GetNeedIndex(int count) const {
    const std::vector<int>& needs = mLineupData->protectNeedCount;
    const auto found = std::find(needs.begin(), needs.end(), count);
    // 0 is ambiguous: it is the first grade, but also the answer when no grade needs exactly this
    // count or the lineup is for exactly one hero.
    return IsOnly() || found == needs.end() ? 0 : int(found - needs.begin());
}

int LineupInfo::GetGrade(int count, int& linecount, bool ignoreOnlyDevil) const {
    return LineupGrade(*mLineupData, count, linecount, ignoreOnlyDevil);
}
int LineupInfo::GetBuffIDSetByGrade(int grade) const { return OfGrade(mPropertyData->protectBuffID, grade); }

const LineupPropertyData* LineupInfo::GetUpLineupData(int upLevel) const {
    // upLevel counts from 1 for level 6, so lineup 105 with upLevel 1 gives 10506, in the same key
    // scheme as SetLevel.
    const int id = ConfigID() * 100 + 5 + upLevel;
    const auto* found = row<LineupPropertyData>(id);
    if (!found) engine::info("lineup prop data id: ", id, " is null ");
    return found;
}
// The texts are indexed from 0, while upLevel starts at 1.
int LineupInfo::GetUpDesLid(int upLevel) const { return OfGrade(mLineupData->protectUpDesLid, upLevel - 1); }

}  // namespace game
