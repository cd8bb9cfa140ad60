// The one source of chance in a battle. Servers compute the same draws, so not a bit of it may change.
#pragma once
#include <cstdint>

namespace Korvane {

// The seed a battle starts with: the issued one modulo 2^31.
constexpr uint32_t battleSeed(int64_t issued) { return static_cast<uint32_t>(issued) & 0x7FFFFFFFu; }

// A value in [min, max), or min when that is empty. Always moves the seed on.
constexpr int32_t draw(uint32_t& seed, int32_t min, int32_t max) {
    seed = (seed * 1664525u + 1013904223u) & 0x7FFFFFFFu;
    uint32_t x = seed + 0x9E3779B9u;
    x = (x ^ (x >> 16)) * 0x7FEB352Du;
    x = (x ^ (x >> 15)) * 0x846CA68Bu;
    x = x ^ (x >> 16);
    if (max <= min) return min;
    uint64_t width = static_cast<uint64_t>(static_cast<int64_t>(max) - min);
    return static_cast<int32_t>(min + static_cast<int64_t>((x * width) >> 32));
}

}  // namespace Korvane
