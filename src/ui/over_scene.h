// Widgets that stand over things of the 3D scene.
#pragma once
#include "engine/base/math.h"
#include "engine/ui/fwd.h"

namespace game {

// For a panel of names: under all windows, and under what the figures say.
inline constexpr int overSceneDepth = -100000;

// Puts it where the main camera shows the point, and `raise` units higher. False, and it stays where it is: there is no
// camera, or the point lies behind it.
bool PlaceOverScene(engine::ui::Node& node, engine::Vec3 point, float raise = 0);

}  // namespace game
