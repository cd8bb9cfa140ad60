#pragma once
#include "battle/play/perform/fwd.h"

namespace game {

NodePtr TeamMpChange(int changeMp);  // adds to the player's MP when the playback gets there

}  // namespace game
