// Abilities that heal, shield, cleanse and mark as a round begins.
#pragma once
#include "battle/effects/abilities/passive_ability.h"

namespace Korvane {

// Brands whom it attacks with a demon's mark; awake, also some enemies as a round begins.
struct ImprintAbilityImpact : MagicAbility<SkillNature::fire> {
    static constexpr AbilityType type = AbilityType::Imprint;

    // Stacks of the mark, given by this ability or another of its holder. The mark then hurts through this one.
    void brand(KorSoldier* target, int32_t stacks, KorImpact& by, KorBaseInfo& info);
    static int32_t stacksFor(const Hurt& h) { return h.skill ? 1 : 2; }

    void OnAfterHurt(Hurt& h) override;
    void OnEnterRound(KorRoundInfo& info) override;

private:
    bool isLocked(const KorSoldier* s) const;  // its mark is going off
};

}  // namespace Korvane
