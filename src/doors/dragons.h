// The world-boss dragons.
#pragma once
#include "doors/fwd.h"

namespace game::Door {

int DragonAliveCount();
std::int64_t DragonOpenTime();  // server seconds before which none can be summoned
void OpenSinDragon();           // summons them; the ticket shop has checked the price
void OpenDragon(std::int64_t id);
engine::Subscription OnSinDragonUpdate(std::function<void()> then);

}  // namespace game::Door
