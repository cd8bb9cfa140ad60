// The origin tree.
#pragma once
#include "doors/fwd.h"

namespace game::Door {

void QueryOrigin();
engine::Subscription OnOriginLoaded(std::function<void()> then);
void OpenOrigin();

// ---- for the city
bool OriginRewardWaits();

}  // namespace game::Door
