// Configured effects, as the host's tables give them. The host keeps them unchanged for as long as a battle runs.
#pragma once
#include <vector>

#include "battle/engine/core/sets.h"

namespace Korvane {

struct KorAbilityData {
    int32_t configID = 0;
    int32_t level = 0;
    bool isUnique = false;
    AbilityType abilityType{};
    ParamSet paramSet;
    bool IsInitialAbility = false;
    bool IsUpAbility = false;
};

struct KorBuffData {
    int32_t configID = 0;
    BuffType buffType{};
    BuffRoundType roundType{};
    BuffClass negative{};
    ParamSet paramSet;
};

struct KorSkillData {
    int32_t configID = 0;
    SkillType skillType{};
    PropertyAtkType propertyAtkType{};
    SkillTargetType targetType{};
    SkillNature skillNature{};
    CareerRace needCareer{};
    SkillAiType aiType{};
    int32_t aiOrder = 0;
    SkillClass skillClass{};
    int32_t initCD = 0;  // rounds before it can first be played
    int32_t CD = 0;      // rounds between two plays; above 90: played once
    int32_t costMp = 0;
    std::vector<BuffType> limitBuffs;  // its owner can't play it under these
    ParamSet paramSet;
};

}  // namespace Korvane
