// Battle arithmetic: whole numbers only, rates in percent or in points (10000 points are 100 %).
#pragma once
#include <cstdint>

namespace Korvane {

// Cuts to the low 32 bits.
constexpr int32_t cut(int64_t v) { return static_cast<int32_t>(v); }

// One 64-bit product, one division toward zero. Every value times a rate goes through these two.
constexpr int32_t percent(int64_t value, int64_t rate) { return cut(value * rate / 100); }
constexpr int32_t points(int64_t value, int64_t rate) { return cut(value * rate / 10000); }

// A division by a configured number, which may be 0: then the answer is 0.
constexpr int32_t ratio(int64_t a, int64_t b) { return b == 0 ? 0 : cut(a / b); }

// Sums of stats and counters that may wrap around in absurd data.
constexpr int32_t wrapAdd(int32_t a, int32_t b) {
    return static_cast<int32_t>(static_cast<uint32_t>(a) + static_cast<uint32_t>(b));
}
constexpr int32_t wrapSub(int32_t a, int32_t b) {
    return static_cast<int32_t>(static_cast<uint32_t>(a) - static_cast<uint32_t>(b));
}
constexpr int32_t wrapMul(int32_t a, int32_t b) {
    return static_cast<int32_t>(static_cast<uint32_t>(a) * static_cast<uint32_t>(b));
}

}  // namespace Korvane
