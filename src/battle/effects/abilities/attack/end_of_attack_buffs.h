// Abilities that answer the end of an attack with buffs, heals and shields.
#pragma once
#include "battle/effects/abilities/passive_ability.h"

namespace Korvane {

// Its magic blesses those around it.
struct MoHuiSixAbilityImpact : PassiveAbility {
    static constexpr AbilityType type = AbilityType::MoHuiSix;

    void OnMoHuiSix(KorBaseInfo& info);  // the holder's other abilities call it after their magic
    void OnEndAttack(Attack& a) override;
};

}  // namespace Korvane
