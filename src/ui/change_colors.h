// Of a number that has changed, or that the player lacks. Pure red can't be read on dark panels.
#pragma once
#include "engine/base/math.h"

namespace game {

inline constexpr const char* lossTag = "[ff8070]";
inline constexpr engine::Color gainColor = engine::rgb(0x00ff00), lossColor = engine::rgb(0xff8070);

}  // namespace game
