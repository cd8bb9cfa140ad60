// The origin tree.
#pragma once
#include "doors/fwd.h"

namespace game::Door {

void OpenOrigin();  // asks the server first

// ---- for the city
bool OriginRewardWaits();

}  // namespace game::Door
