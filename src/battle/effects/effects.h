// All skill cards, abilities and buffs of the game, for KorCombat.
//
// An effect is a class in the file of its family that overrides the hooks and battle events it cares about (see
// effect.h), and a line in that file's add function, which registry.cpp calls. Classes that others need stand in the
// family's header.
//
//     // Poisons whom it hits.
//     struct ExampleAbilityImpact : KorAbilityImpact {
//         void OnHitTarget(Hurt& h) override {
//             if (IsProbability()) give(h.target, cfg(buffParam), h.info);
//         }
//     };
//
// - Chance is one draw each time it is asked: ask in the order of the rules, also when the answer is known.
// - What must last is in run-time parameters (`run(intParam)`), or in lists made in OnInit from `combat().memory()`.
//   Lists that searches return are gone after the step.
// - What an effect starts may come back to it: `Busy` marks it meanwhile.
// - A side's effect has no `soldier`. A buff that needs one derives from `OnFighter`; a card says whom it `needs()`.
//
// Random battles hold and call every effect that is registered; worked numbers go to tests/battle/effects/.
#pragma once
#include "battle/engine/registry.h"

namespace Korvane {

const Registry& allEffects();

}  // namespace Korvane
