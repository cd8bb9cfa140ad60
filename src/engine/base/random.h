// The process-wide generator: one seed gives one chain on every platform. Not for passwords or ids.
#pragma once
#include <cstdint>

namespace engine {

class Random {
public:
    void seed(std::uint32_t value) { state_ = value; }
    std::uint32_t next();
    int range(int min, int max);        // [min, max); min when the range is empty
    float range(float min, float max);  // [min, max]

private:
    std::uint64_t state_ = 1;
};

Random& random();

}  // namespace engine
