// Grows a floor of the silent tower: connected cells, the start at one end of the longest way and the boss at the
// other, stronger enemies farther out, events on what is left. The same numbers give the same floor.
#pragma once
#include <cstdint>

#include "modes/silent/generator/silent_map.h"

namespace Silent {

using RandomNumHandle = std::function<int(int min, int max)>;  // both are included

RandomNumHandle SeededRandomNum(std::uint32_t seed);

SilentMapGroup GenerateMap(const SilentMap& wish, const RandomNumHandle& randomNum);

}  // namespace Silent
