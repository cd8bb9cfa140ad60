// Midnight on the server's clock, as an event of the bus. Managers begin anew what they count by the day:
//     events_.RegisterEvent(newServerDay, [this] { ... });
#pragma once
#include "core/event_bus.h"

namespace game {

inline constexpr GeneratorType newServerDay{35};

}  // namespace game
