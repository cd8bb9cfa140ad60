// The player's kingdom and the stronghold war.
#pragma once
#include "doors/fwd.h"

namespace game::Door {

std::string KingdomName();  // empty without one
int KingdomTechLevel(int technology);

}  // namespace game::Door
