// Tasks, achievements and growth rewards.
#pragma once
#include "doors/fwd.h"

namespace game::Door {

bool ShowsNewbieTasks();
int NewbieCareer();  // 0: not chosen yet

}  // namespace game::Door
