// Abilities that strike as a round ends.
#pragma once
#include "battle/effects/abilities/passive_ability.h"

namespace Korvane {

// Devours one of its side's summoned insects, and grows by it.
struct TunShiAbilityImpact : PassiveAbility {
    static constexpr AbilityType type = AbilityType::TunShi;

    bool TunShi(KorBaseInfo& info);  // false: there is none
    void OnExitRound(KorRoundInfo& info) override;
};

// Begins the battle with poison on some cells around it.
struct PoisonedGroundAbility : PassiveAbility {
    void AfterStartCombat() override;
};

}  // namespace Korvane
