// Abilities that answer the hits their holder takes.
#pragma once
#include "battle/effects/abilities/passive_ability.h"

namespace Korvane {

// Gathers flames by attacking and, unless awake, loses them when struck. At the round's end they heal its side.
struct FireHealAbilityImpact : PassiveAbility {
    static constexpr AbilityType type = AbilityType::FireHeal;

    int32_t GetBuffID() const { return cfg(buffParam); }  // of the flames

    void OnEndAttack(Attack& a) override;
    void OnBeHit(Hurt& h) override;
    void OnExitRound(KorRoundInfo& info) override;
};

}  // namespace Korvane
