// Abilities that widen a plain attack to more targets, or add a hit of their own to it.
#pragma once
#include "battle/effects/abilities/passive_ability.h"

namespace Korvane {

// One swing also hits others in reach, drawn at random.
struct MultiAttackAbilityImpact : PassiveAbility {
    virtual bool IsAbilityDamage() { return false; }  // of the extra hits
    virtual Soldiers GetTargetList() { return prey(soldier->AttackRange); }
    virtual void MultiAttack(KorSoldier* target, KorSkillImpact* skill, KorBaseInfo& info);

    void OnStartAttack(Attack& a) override;
    int32_t GetDuoFaCount() override { return cfg(countParam); }

protected:
    virtual bool takesOver() { return true; }  // the hit of the plain attack that begins
    bool isOutranked() const { return soldier->HasAbility(AbilityType::MultiAttack); }
    Soldiers drawOthers(Soldiers pool, KorSoldier* target, int32_t count) const;
};

// Broken wings: shards of magic fly on to others.
struct ZheYiAbilityImpact : MultiAttackAbilityImpact {
    static constexpr AbilityType type = AbilityType::ZheYi;

    void ZheYi(KorSoldier* attacker, KorSoldier* target, KorBaseInfo& info);  // the same for another's attack
    void MultiAttack(KorSoldier* target, KorSkillImpact* skill, KorBaseInfo& info) override;
    bool takesOver() override { return IsProbability() && !isOutranked(); }
};

}  // namespace Korvane
