// Abilities that do more with their holder's hits than put a buff on the target.
#pragma once
#include "battle/effects/abilities/passive_ability.h"

namespace Korvane {

// Knocks back; who can't give way is hurt by the collision.
struct JiTuiAbilityImpact : PassiveAbility {
    static constexpr AbilityType type = AbilityType::JiTui;

    void JiTui(KorSoldier* attacker, KorSoldier* pushed, KorBaseInfo& info);  // away from the attacker
    void OnHitTarget(Hurt& h) override;

private:
    int32_t landing(const KorSoldier* attacker, const KorSoldier* pushed) const;
    void collide(KorSoldier* pushed, KorBaseInfo& info);
};

}  // namespace Korvane
