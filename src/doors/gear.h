// Forging, runes and hero cards.
#pragma once
#include "doors/fwd.h"

namespace game::Door {

void ShowRune(const IItemInfo& rune);  // its tip: of the player's own rune, if there is one

}  // namespace game::Door
