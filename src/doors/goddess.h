// The goddess tower.
#pragma once
#include "doors/fwd.h"

namespace game::Door {

// ---- for the city
void QueryGoddess();
engine::Subscription OnGoddessLoaded(std::function<void()> then);
void OpenGoddess();

}  // namespace game::Door
