#include "core/animation_curve.h"

#include <algorithm>

namespace game {

float AnimationCurve::Evaluate(float time) const {
    if (keys.empty()) return 0;
    const auto next =
        std::upper_bound(keys.begin(), keys.end(), time, [](float at, const Key& key) { return at < key.time; });
    if (next == keys.begin()) return next->value;
    const Key& a = next[-1];
    if (next == keys.end()) return a.value;
    const Key& b = *next;
    const float width = b.time - a.time, t = (time - a.time) / width, t2 = t * t, t3 = t2 * t;
    return (2 * t3 - 3 * t2 + 1) * a.value + (t3 - 2 * t2 + t) * width * a.outSlope + (3 * t2 - 2 * t3) * b.value +
           (t3 - t2) * width * b.inSlope;
}

void AnimationCurve::SmoothTangents(int key) {
    if (key < 0 || key >= int(keys.size())) return;
    const Key& before = keys[std::size_t(std::max(key - 1, 0))];
    const Key& behind = keys[std::size_t(std::min(key + 1, int(keys.size()) - 1))];
    const float width = behind.time - before.time;
    Key& smoothed = keys[std::size_t(key)];
    smoothed.inSlope = smoothed.outSlope = width > 0 ? (behind.value - before.value) / width : 0;
}

}  // namespace game
