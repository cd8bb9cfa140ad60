// Abilities that act once, when their holder is set up or the battle begins; and how a fighter learns another.
#pragma once
#include "battle/effects/abilities/passive_ability.h"

namespace Korvane {

// The abilities that one fighter was born with, that can be passed on, and that another doesn't have.
List<KorAbilityImpact*> learnable(const KorSoldier* from, const KorSoldier* pupil);
// The pupil has it for the rest of the battle, and those of its abilities that wait for that act.
void learn(KorSoldier* pupil, const KorAbilityImpact& ability, KorBaseInfo& info);

}  // namespace Korvane
