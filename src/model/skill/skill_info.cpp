/*
 * Makes skills from a config id or a server message and answers for them out of two table rows,
 * one for the skill and one for its level. SetLevel picks the level row and puts an empty one in
 * its place when it is not found, so the getters read both pointers without a check. Descriptions
 * are the exception: they look the level row up again by id and level.
 */
#include "model/skill/skill_info.h"

#include "content/hero_lookups.h"
#include "content/language_manager.h"
#include "engine/base/log.h"
#include "model/rows.h"
#include "model/skill/skill_rules.h"
#include "schema/common.wire.h"
#include "schema/pair_run.wire.h"
#include "schema/tables/skill_rows.wire.h"

namespace game {

using LanguageManager::GetLanguage;

// An unknown id is logged and gives an empty pointer, which callers have to check. A missing level
// row does not stop the skill from being made.
SkillPtr SkillInfo::NewSkillInfo(int configId, int level) {
    const auto* data = row<game::SkillData>(configId);
    if (data) return std::make_shared<SkillInfo>(*data, level);
    engine::error("Can not find the skill = ", configId);
    return {};
}
SkillPtr SkillInfo::NewSkillInfo(const NFMsg::MsgSkill& msg) { return NewSkillInfo(msg.configID, msg.level); }
// This message carries no level that is used here, so the skill starts at 1; its server id and its
// hero are set only if the skill exists.
SkillPtr SkillInfo::NewSkillInfo(const NFMsg::PmSkill& msg) {
    SkillPtr made = NewSkillInfo(msg.configid, 1);
    if (made) {
        made->id = msg.id;
        made->SetActor(msg.partnerid, msg.index);
    }
    return made;
}
// Shared by skills whose level has no row: costs and scores read as 0 and the lists as empty.
static const SkillRankData noLevel{};
// mLevel is still 0 here and the level is raised to at least 1, so the early return in SetLevel
// can't skip the first lookup.
SkillInfo::SkillInfo(const game::SkillData& data, int level) : mSkillData(&data), mSkillRankData(&noLevel) {
    SetLevel(std::max(level, 1));
}

void SkillInfo::SetLevel(int level) {
    if (level == mLevel) return;
    mLevel = level;
    // Skill 305 at level 2 is row 30502. Levels must stay below 100: level 101 would give 30601,
    // the key of skill 306 at level 1.
    const int key = mSkillData->id * 100 + level;
    const auto* found = row<SkillRankData>(key);
    if (!found) engine::error("can not find the SkillRankData config id = ", key);
    // The new level is kept even without a row, so Level and the row's values can disagree.
    mSkillRankData = found ? found : &noLevel;
}
bool SkillInfo::IsMaxLevel(const game::SkillData& data, int level) { return level >= data.maxLevel; }

int SkillInfo::ConfigID() const { return mSkillData->id; }
int SkillInfo::AssistSkillID() const { return mSkillData->assistSkillID; }
int SkillInfo::Class() const { return mSkillData->skillClass; }
int SkillInfo::InitCD() const { return mSkillData->initCD; }
int SkillInfo::CD() const { return mSkillData->cd; }
int SkillInfo::MaxLevel() const { return mSkillData->maxLevel; }
SkillType SkillInfo::SkillType() const { return game::SkillType(mSkillData->skillType); }
CareerRace SkillInfo::Career() const { return CareerRace(mSkillData->needCareer); }
std::string SkillInfo::Atlas() const { return mSkillData->atlas; }
std::string SkillInfo::Icon() const { return mSkillData->icon; }
const std::vector<int>& SkillInfo::BuffLabelList() const { return mSkillData->buffLabelList; }

// Names that FindBuffType does not know are dropped without a message; the order and any repeats
// of the list are kept.
std::vector<BuffType> GetLimitBuffs(const SkillData& skill) {
    std::vector<BuffType> all;
    for (const std::string_view name : split(skill.useLimit, ','))
        if (const int type = FindBuffType(name); type >= 0) all.push_back(BuffType(type));
    return all;
}
std::vector<BuffType> SkillInfo::LimitBuffs() const { return GetLimitBuffs(*mSkillData); }

int SkillInfo::CostMp() const { return mSkillRankData->costMp; }
// 0 at the highest level and also when the next row is missing, so it does not by itself mean a
// free skill.
int SkillInfo::NextCostMp() const {
    const auto* next = IsMaxLevel() ? nullptr : row<SkillRankData>(mSkillData->id * 100 + mLevel + 1);
    return next ? next->costMp : 0;
}
int SkillInfo::Score() const { return mSkillRankData->score; }
int SkillInfo::NeedGold() const { return mSkillRankData->needGold; }
const std::vector<IntPair>& SkillInfo::NeedItems() const { return mSkillRankData->protectNeedItems; }
const std::vector<IntPair>& SkillInfo::NeedCondition() const { return mSkillRankData->dicNeedCondition; }
AttributeView SkillInfo::GetParamSet() const { return mSkillRankData->protectSet; }

std::string SkillInfo::Name() const { return GetLanguage(mSkillData->nameLID); }
// The class names lie one after another in the language table: class 3 is text 75.
std::string SkillInfo::ClassName() const { return GetLanguage(Class() + 72); }

// Puts a side and a kind of target together from separate texts, with no space added between them.
// Other target types give an empty text.
std::string SkillInfo::TargetStr() const {
    constexpr int own = 410392, other = 410393, everyone = 410394, all = 410395, cell = 410396, none = 410397,
                  empty = 410398;
    switch (SkillTargetType(mSkillData->targetType)) {
        case SkillTargetType::OwnSide_Career:
            return GetLanguage(own) + GameUtils::GetCareerRaceName(mSkillData->needCareer);
        case SkillTargetType::OwnSide: return GetLanguage(own) + GetLanguage(everyone);
        case SkillTargetType::OtherSide: return GetLanguage(other) + GetLanguage(everyone);
        case SkillTargetType::AllSide: return GetLanguage(all) + GetLanguage(everyone);
        case SkillTargetType::ByPositon: return GetLanguage(all) + GetLanguage(cell);
        case SkillTargetType::EmptyPosition: return GetLanguage(empty) + GetLanguage(cell);
        case SkillTargetType::DirectRelease: return GetLanguage(none);
        default: return {};
    }
}

// Goes by id and level, not by the held row: without a level row the result is empty.
std::string SkillInfo::GetDes(std::string_view color, std::string_view defaultColor) const {
    return GetDes(*mSkillData, mLevel, color, defaultColor);
}

}  // namespace game
