// Abilities that act on how their holder's hits turn out: landed or dodged, critical, from before or from behind.
#pragma once
#include "battle/effects/abilities/passive_ability.h"

namespace Korvane {

// Divine swords: gathered by attacking, and let fly when the holder plays a card.
struct ShenJianAbilityImpact : PassiveAbility {
    static constexpr AbilityType type = AbilityType::ShenJian;

    void AddShenJian(KorBaseInfo& info);

    void OnCrit(Hurt& h) override;
    void OnEndAttack(Attack& a) override;
    void UseSkill(CardPlay& p) override;

private:
    void ReleaseShenJian(const KorBuffImpact& swords, KorBaseInfo& info);
};

}  // namespace Korvane
