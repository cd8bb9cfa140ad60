// What all windows that edit formations tell the player.
#pragma once
#include "model/formation/formation_set.h"

namespace game {

void ShowFormationSizeTip();               // at which levels the player's formations will grow
bool TellsOfEmpty(const Positions& team);  // true: nobody is placed, and the player was told

}  // namespace game
