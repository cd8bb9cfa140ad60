// Auras that vary who receives their buff, or what comes with it.
#pragma once
#include "battle/effects/abilities/auras/auras.h"

namespace Korvane {

// The king of poison: an aura for assassins, and all poison hurts its enemies more.
struct DuWangAbility : GuangHuanAbilityImpact {
    static constexpr AbilityType type = AbilityType::DuWang;

    int32_t GetCiKeCount() const { return GetParam(countParam); }  // assassins that the side began with

    void AfterStartCombat() override;
    void actionYiChangDamageAdd(DamageStep& s) override;
    Soldiers receivers() override { return only(candidates(), ofRace(CareerRace::cike)); }
};

}  // namespace Korvane
