// The tutorial.
#pragma once
#include "doors/fwd.h"

namespace game::Door {

bool IsTutorialEnd(int tutorial);
void TryAddTutorial(int tutorial);  // starts it, if it may

}  // namespace game::Door
