#include "engine/base/random.h"

namespace engine {

std::uint32_t Random::next() {  // splitmix64, upper half
    std::uint64_t x = state_ += 0x9E3779B97F4A7C15;
    x = (x ^ (x >> 30)) * 0xBF58476D1CE4E5B9;
    x = (x ^ (x >> 27)) * 0x94D049BB133111EB;
    return std::uint32_t((x ^ (x >> 31)) >> 32);
}

int Random::range(int min, int max) {
    if (max <= min) return min;
    const auto width = std::uint64_t(std::int64_t(max) - min);
    return int(min + std::int64_t((next() * width) >> 32));
}

float Random::range(float min, float max) { return min + (max - min) * (float(next() >> 8) / float(0xffffff)); }

Random& random() {
    static Random one;
    return one;
}

}  // namespace engine
