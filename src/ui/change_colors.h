// Of a number that a fight has changed. Pure red can't be read on the dark panels of the results.
#pragma once
#include "engine/base/math.h"

namespace game {

inline constexpr engine::Color gainColor = engine::rgb(0x00ff00), lossColor = engine::rgb(0xff8070);

}  // namespace game
