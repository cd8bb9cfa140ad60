// What the rows of skills and abilities mean for those who play and show them.
#pragma once
#include <vector>

#include "battle/engine/core/effect_ids.h"
#include "model/hero/stat_kinds.h"
#include "schema/tables/skill_rows.wire.h"

namespace game {

inline bool IsPositionSkill(const SkillData& skill) {  // played on a cell
    const auto target = SkillTargetType(skill.targetType);
    return target == SkillTargetType::ByPositon || target == SkillTargetType::EmptyPosition;
}
inline bool IsSoldierPositionSkill(const SkillData& skill) {  // on a fighter, and then on a cell
    return SkillTargetType(skill.targetType) == SkillTargetType::OwnSide_Career_EmptyPosition;
}
inline bool IsSheShouSkill(const SkillData& skill) { return skill.sheShouLingYu != 0; }  // of the archers' domain
std::vector<BuffType> GetLimitBuffs(const SkillData& skill);  // whoever has one of them can't be its target

// Its actions aren't shown apart from the attack that they belong to.
inline bool AppendType(const AbilityData& ability) { return AbilityType(ability.abilityType) == AbilityType::LianZhan; }
inline bool IsDeadDrainAbility(const AbilityData& ability) {  // feeds on the dead
    const auto type = AbilityType(ability.abilityType);
    return type == AbilityType::DieAddProperty || type == AbilityType::ShiSan || type == AbilityType::LunHui ||
           type == AbilityType::AnMian;
}

}  // namespace game
