// The vortal war.
#pragma once
#include "doors/fwd.h"

namespace game::Door {}  // namespace game::Door
