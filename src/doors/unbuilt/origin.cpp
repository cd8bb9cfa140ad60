/*
 * Origin has no reward waiting; querying or opening it logs an error, and the loaded callback is
 * dropped.
 */
#include "doors/origin.h"

#include "doors/unbuilt/unbuilt.h"

namespace game {

UNBUILT("OriginManager")
UNBUILT("BattleType::tree")

void Door::QueryOrigin() { Unbuilt::Called(); }
engine::Subscription Door::OnOriginLoaded(std::function<void()>) { return {}; }
void Door::OpenOrigin() { Unbuilt::Called(); }

bool Door::OriginRewardWaits() { return false; }

}  // namespace game
