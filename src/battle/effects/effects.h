// All skill cards, abilities and buffs of the game, for KorCombat.
#pragma once
#include "battle/engine/registry.h"

namespace Korvane {

const Registry& allEffects();

}  // namespace Korvane
