// A curve through keys, as artists draw it: cubic between two keys, flat beyond the ends.
#pragma once
#include <vector>

namespace game {

class AnimationCurve {
public:
    struct Key {
        float time, value, inSlope = 0, outSlope = 0;
    };
    AnimationCurve() : keys{{0, 0, 1, 1}, {1, 1, 1, 1}} {}  // a straight line
    explicit AnimationCurve(std::vector<Key> keys) : keys(std::move(keys)) {}

    std::vector<Key> keys;  // by time
    float Evaluate(float time) const;
    void SmoothTangents(int key);  // as steep as the way from the key before it to the one behind it
};

}  // namespace game
