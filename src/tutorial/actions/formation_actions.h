// For the actions that look at a formation.
#pragma once
#include "model/formation/formation_set.h"

namespace game {

inline constexpr int lessonHero = 205;  // whom the lesson on formations has the player place

bool HoldsHero(const Positions& placed, int config);  // the player's hero of this kind

}  // namespace game
