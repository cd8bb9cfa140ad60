#pragma once

namespace game {

// Tells at which levels the player's formations will grow.
void ShowFormationSizeTip();

}  // namespace game
