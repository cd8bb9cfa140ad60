#include "model/formation/lineup_info.h"

#include <algorithm>

#include "content/language_manager.h"
#include "engine/base/log.h"
#include "model/rows.h"
#include "schema/common.wire.h"
#include "schema/tables/lineup_rows.wire.h"
#include "schema/tables/skill_rows.wire.h"

namespace game {

static const LineupPropertyData noLevel{};

LineupPtr LineupInfo::NewLineupInfo(int configId, int level) {
    if (const auto* data = row<LineupData>(configId)) return std::make_shared<LineupInfo>(*data, level);
    engine::error("Can not find the lineup = ", configId);
    return {};
}
LineupPtr LineupInfo::NewLineupInfo(const NFMsg::MsgLineup& msg) { return NewLineupInfo(msg.configID, msg.level); }
LineupInfo::LineupInfo(const LineupData& data, int level) : mLineupData(&data), mPropertyData(&noLevel) {
    SetLevel(std::max(level, 1));
}

void LineupInfo::SetLevel(int level) {
    if (level == mLevel) return;
    mLevel = std::min(level, MaxLevel());
    const auto* found = row<LineupPropertyData>(ConfigID() * 100 + mLevel);
    if (!found) engine::error("can not find the LineupPropertyData level = ", mLevel, " configid = ", ConfigID());
    mPropertyData = found ? found : &noLevel;
}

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
int LineupInfo::ForType() const { return mPropertyData->forType; }

// ---- grades

static int at(const std::vector<int>& list, int index) {
    return index >= 0 && index < int(list.size()) ? list[std::size_t(index)] : 0;
}

int LineupInfo::GetNeedCount(int index) const { return IsOnly() ? 0 : at(mLineupData->protectNeedCount, index); }
int LineupInfo::GetNeedIndex(int count) const {
    const std::vector<int>& needs = mLineupData->protectNeedCount;
    const auto found = std::find(needs.begin(), needs.end(), count);
    return IsOnly() || found == needs.end() ? 0 : int(found - needs.begin());
}

int LineupInfo::GetGrade(int count, int& linecount, bool ignoreOnlyDevil) const {
    const std::vector<int>& needs = mLineupData->protectNeedCount;
    if (IsOnly() || needs.empty()) {
        constexpr int devils = 105;
        if (count != 1 && !(ConfigID() == devils && ignoreOnlyDevil)) return -1;
        linecount = count;
        return 0;
    }
    for (int grade = int(needs.size()) - 1; grade >= 0; --grade)
        if (count >= needs[std::size_t(grade)]) {
            linecount = needs[std::size_t(grade)];
            return grade;
        }
    return -1;
}

int LineupInfo::GetBuffIDSetByGrade(int grade) const { return at(mPropertyData->protectBuffID, grade); }

int LineupInfo::GetUpBuffID(const LineupPropertyData& row, int up, int grade) {
    switch (up) {
        case 1: return at(row.protectBuffFir, grade);
        case 2: return at(row.protectBuffSec, grade);
        case 3: return at(row.protectBuffThr, grade);
        default: return 0;
    }
}
std::vector<int> LineupInfo::GetUpBuffIDsByGrade(int grade) const {
    std::vector<int> all;
    const LineupPropertyData* data = UpLevel() > 0 ? GetUpLineupData(UpLevel()) : nullptr;
    for (int up = 1; data && up <= UpLevel(); ++up)
        if (const int buff = GetUpBuffID(*data, up, grade)) all.push_back(buff);
    return all;
}

const LineupPropertyData* LineupInfo::GetUpLineupData(int upLevel) const {
    const int id = ConfigID() * 100 + 5 + upLevel;
    const auto* found = row<LineupPropertyData>(id);
    if (!found) engine::info("lineup prop data id: ", id, " is null ");
    return found;
}
int LineupInfo::GetUpDesLid(int upLevel) const { return at(mLineupData->protectUpDesLid, upLevel - 1); }

}  // namespace game
