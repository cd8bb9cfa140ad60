/*
 * Draws from one shared generator, plainly, by weight or without repeats. A seeded draw leaves a
 * value in lastRadomValue, which the overload with nextSeed hands on to continue the chain.
 */
#include "core/random_draws.h"

#include <climits>
#include <numeric>

#include "engine/base/log.h"
#include "engine/base/random.h"

namespace game::GameUtils {

namespace {
int lastRadomValue = 0;
}

int Random(int min, int max, int seed) {
    engine::Random& generator = engine::random();
    if (seed >= 0) {
        generator.seed(std::uint32_t(seed));
        lastRadomValue = generator.range(0, INT_MAX);
        // Seeding again ties the result to the value that is handed on.
        generator.seed(std::uint32_t(lastRadomValue));
    }
    return generator.range(min, max);
}

int Random(int min, int max, int seed, int& nextSeed) {
    const int drawn = Random(min, max, seed);
    nextSeed = lastRadomValue;
    return drawn;
}

std::vector<int> RandomNumber(int numbers, int count) {
    std::vector<int> left(std::size_t(numbers > 0 ? numbers : 0)), drawn;
    std::iota(left.begin(), left.end(), 0);
    while (count-- > 0 && !left.empty()) {
        const auto picked = left.begin() + Random(0, int(left.size()));
        drawn.push_back(*picked);
        // Removing the pick prevents repeats and caps the count: 5 out of 3 numbers gives 3.
        left.erase(picked);
    }
    return drawn;
}

int WeightIndex(const std::vector<int>& weights, int seed, int& nextSeed) {
    const int drawn = Random(0, std::accumulate(weights.begin(), weights.end(), 0), seed, nextSeed);
    int sum = 0;
    // Weights 2, 0, 3 sum to 5: draws 0 and 1 give index 0, draws 2 to 4 index 2.
    for (std::size_t i = 0; i < weights.size(); ++i)
        if ((sum += weights[i]) > drawn) return int(i);
    engine::error("random false???");
    return -1;
}

}  // namespace game::GameUtils
