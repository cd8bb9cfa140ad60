// The window of the skill cards.
#pragma once
#include "doors/fwd.h"

namespace game::Door {

void OpenSkills();

}  // namespace game::Door
