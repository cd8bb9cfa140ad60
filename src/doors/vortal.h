// The vortal war.
#pragma once
#include "doors/fwd.h"

namespace game::Door {

// ---- for the city
void OpenVortalWar();

}  // namespace game::Door
