// Draws from the process-wide generator. A draw with a seed gives the seed of the next one, so that one seed gives one
// chain on every device; it also settles what later draws without a seed give.
#pragma once
#include <utility>
#include <vector>

namespace game {

namespace GameUtils {

int Random(int min, int max, int seed = -1);            // [min, max); min when the range is empty
int Random(int min, int max, int seed, int& nextSeed);  // a negative seed: as the generator stands
std::vector<int> RandomNumber(int numbers, int count);  // `count` different ones from 0 to numbers - 1

// An index, as likely as its weight is large; -1 when all weights are 0.
int WeightIndex(const std::vector<int>& weights, int seed, int& nextSeed);

template <class T> T ProtectWeightRandom(const std::vector<std::pair<T, int>>& entries, int seed, int& nextSeed) {
    std::vector<int> weights;
    for (const auto& [value, weight] : entries) weights.push_back(weight);
    const int index = WeightIndex(weights, seed, nextSeed);
    return index < 0 ? T{} : entries[std::size_t(index)].first;
}
template <class T> T WeightRandom(const std::vector<std::pair<T, int>>& entries, int seed = -1) {
    int next = 0;
    return ProtectWeightRandom(entries, seed, next);
}

}  // namespace GameUtils

namespace Utils {

template <class T> std::vector<T> RandomSort(const std::vector<T>& list) {
    std::vector<T> sorted;
    for (const int index : GameUtils::RandomNumber(int(list.size()), int(list.size())))
        sorted.push_back(list[std::size_t(index)]);
    return sorted;
}

}  // namespace Utils

}  // namespace game
