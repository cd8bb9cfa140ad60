// The weekday trials.
#pragma once
#include "doors/fwd.h"

namespace game::Door {

void OpenBrave();

}  // namespace game::Door
