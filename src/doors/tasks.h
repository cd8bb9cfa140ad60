// Tasks, achievements and growth rewards.
#pragma once
#include "doors/fwd.h"

namespace game::Door {

bool ShowsNewbieTasks();
int NewbieCareer();  // 0: not chosen yet
void CareerSelect(int career);
engine::Subscription OnSelectCareer(std::function<void()> then);

}  // namespace game::Door
