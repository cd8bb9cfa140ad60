// What moves any list besides the finger on it: its momentum and the wheel. A list keeps both, and moves its content by
// the steps that `glide` answers; PanelSpring brings it back from beyond its ends.
#pragma once
#include "engine/base/math.h"
#include "engine/ui/fwd.h"

namespace engine::ui {

// Momentum is the content's way in a 60th of a second, in its own space. Below this it rests.
inline constexpr float leastMomentum = 0.036f;

void pull(Vec3& momentum, Vec3 way, float share = 0.35f);  // a finger has moved the content by `way`
void turnWheel(float& wheel, float by);                    // turned back, it starts anew
// A finger comes down. If it stops the content, also on its way back from beyond an end, it taps nothing.
void stop(Node& content, Vec3& momentum, float& wheel);
void hold(Vec3& momentum, float& wheel, float seconds);  // a finger lies on the list
// This frame's step; zero: it rests. The wheel pushes along `axes`.
Vec3 glide(Vec3& momentum, float& wheel, Vec2 axes, float seconds, float strength = 9);

}  // namespace engine::ui
