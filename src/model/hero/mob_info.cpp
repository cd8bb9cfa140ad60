/*
 * Builds a monster from its design row: model, skills, abilities and stats. NewMobInfo finds the
 * row and the constructor sets up the model from it. Stats are summed on request into a set that
 * the caller passes in, base and ability stats apart.
 */
#include "model/hero/mob_info.h"

#include "engine/base/log.h"
#include "model/hero/stat_texts.h"
#include "model/rows.h"
#include "model/skill/ability_info.h"
#include "model/skill/skill_info.h"
#include "schema/tables/battle_rows.wire.h"

namespace game {

std::shared_ptr<MobInfo> MobInfo::NewMobInfo(int configId, int runRound) {
    // Id 0 skips the lookup but still logs the error and gives null.
    if (const MobData* found = configId ? row<MobData>(configId) : nullptr)
        return std::make_shared<MobInfo>(*found, runRound);
    engine::error("Can not find the MobData id = ", configId);
    return nullptr;
}

// The row is kept by reference, so it has to outlive the monster.
MobInfo::MobInfo(const MobData& row, int runRound) : mMobData(row), runRound_(runRound) { InitActorInfo(row.modelID); }

bool MobInfo::IsBoss() const { return mMobData.boss == 1; }
float MobInfo::Scale() const { return mMobData.scale != 0 ? mMobData.scale : 1; }
int MobInfo::ConfigID() const { return mMobData.id; }
int MobInfo::SoldierFlag() const { return mMobData.protectSoldierFlag; }

std::vector<SkillPtr> MobInfo::GetSkillInfoList(bool) const {
    std::vector<SkillPtr> skills;
    // Skills that can't be made are left out, so the list can be shorter than the row's.
    for (const auto& [skill, level] : pairs(mMobData.skills))
        if (SkillPtr made = SkillInfo::NewSkillInfo(skill, level)) skills.push_back(std::move(made));
    return skills;
}

void MobInfo::OnInit() {
    for (const auto& [ability, level] : pairs(mMobData.abilitys))
        if (AbilityPtr made = AbilityInfo::NewAbilityInfo(ability, level, this)) AddAbilityInfo(std::move(made));
}

void MobInfo::OnPropertyChange(PropertySetType, ActorPropertySet& into) const {
    const auto addTimes = [](Korvane::AttributeProtectSet& sum, AttributeView stats, int times) {
        for (const auto& [kind, value] : stats) sum.AddAttributeValue(PropertyType(kind), value * times);
    };
    addTimes(into.mBaseProperty, GameUtils::GetPropertyAttributeSet(mMobData.propertyId), 1);
    // Growth is linear: a level stat of 20 adds 60 in round 3, and round 0 adds none.
    if (runRound_)
        addTimes(into.mBaseProperty, GameUtils::GetPropertyAttributeSet(mMobData.levelPropertyId), runRound_);
    // Abilities go into mExProperty, so they don't mix with the base stats.
    for (const AbilityPtr& ability : GetAbilityInfoList()) addTimes(into.mExProperty, ability->attributeSet(), 1);
}

}  // namespace game
