// Abilities that join in the attacks of their side, or step in for an ally.
#pragma once
#include "battle/effects/abilities/passive_ability.h"

namespace Korvane {

// Begins with the flames of its FireHeal ability, which sends the strongest swordsmen to attack at a round's end.
struct FireSwordAbilityImpact : PassiveAbility {
    static constexpr AbilityType type = AbilityType::FireSword;

    void FireSword(KorBaseInfo& info);

    void AfterStartCombat() override;
    void actionSoldierStartAttack(Attack& a) override;
};

// Majesty: the armour of allies near it is true damage. When it leads an advance, the strongest warriors attack.
struct WeiYanTwoBilityImpact : PassiveAbility {
    static constexpr AbilityType type = AbilityType::WeiYanTwo;

    void WeiYan(KorBaseInfo& info);

    void actionZhuiJiaDamage(DamageStep& s) override;
};

}  // namespace Korvane
