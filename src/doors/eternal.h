// The eternal expedition.
#pragma once
#include "doors/fwd.h"

namespace game::Door {

void OpenEternal();

}  // namespace game::Door
