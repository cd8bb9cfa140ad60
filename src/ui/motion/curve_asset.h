// Drawn curves: from the package "curves/NAME", else "Curves/NAME.json" of the application's own resources.
//     {"length": 2, "keys": [[0, 0, 0, 3], [1, 1, 0, 0]]}      a key: time, value, slope before it, slope behind it
// "loop" and "pingPong" may stand beside them; such an animation runs until it is removed.
#pragma once
#include <memory>
#include <string>

#include "core/curve_player.h"

namespace game {

// A missing or damaged one is logged; a straight line stands in for it.
std::shared_ptr<const TimebasedCurveInfo> loadCurve(const std::string& name);

}  // namespace game
