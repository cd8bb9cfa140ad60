// The fate battle.
#pragma once
#include "doors/fwd.h"

namespace game::Door {

// ---- for the city
void OpenFateBattle();

}  // namespace game::Door
