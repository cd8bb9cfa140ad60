// Lets a template hold a curve as a value: [[time, value, slope before, slope behind], ...]
#pragma once
#include "core/animation_curve.h"
#include "engine/scene/declare.h"

namespace game {

inline bool read(const engine::Field& from, AnimationCurve& to) {
    std::vector<std::vector<float>> keys;
    if (!engine::read(from, keys) || std::ranges::any_of(keys, [](const auto& key) { return key.size() != 4; }))
        return false;
    to.keys.clear();
    for (const std::vector<float>& key : keys) to.keys.push_back({key[0], key[1], key[2], key[3]});
    return true;
}

}  // namespace game
