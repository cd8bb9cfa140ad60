// Abilities that add a blow to an attack, change who deals or takes it, or move their holder within its action.
#pragma once
#include "battle/effects/abilities/passive_ability.h"

namespace Korvane {

// Never walks, but follows the ally that began the battle right before it, and heals both.
struct AccompanyAbilityImpact : PassiveAbility {
    static constexpr AbilityType type = AbilityType::Accompany;
    KorSoldier* AccompanySoldier = nullptr;

    void AfterStartCombat() override;
    void CopyFrom(const KorAbilityImpact& other) override;
    void actionSoldierMove(Move& m) override;
    void OnExitRound(KorRoundInfo& info) override;
    bool SpecialAttackType(KorBaseInfo&) override;
};

}  // namespace Korvane
