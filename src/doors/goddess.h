// The goddess tower.
#pragma once
#include "doors/fwd.h"

namespace game::Door {

// ---- for the city
void OpenGoddess();

}  // namespace game::Door
