// A ribbon along a curve: the shape of all arrows that are built and not posed.
#pragma once
#include "engine/scene/material.h"

namespace game {

struct Strip {
    static constexpr int segments = 20;
    engine::Vec3 begin{0}, center{0}, end{0};  // of a quadratic Bézier curve
    float width = 0.2f;
    float uvDistance = 1;          // repeats of the texture on a unit of length
    engine::Vec3 normal{0, 1, 0};  // of the plane that it lies in

    engine::Vec3 At(float t) const { return glm::mix(glm::mix(begin, center, t), glm::mix(center, end, t), t); }
    // Two vertices at each of its 21 points; u runs along it and v across. Without colours.
    void Fill(engine::Mesh& mesh) const;
    static void Paint(engine::Mesh& mesh, engine::Color beginColor, engine::Color endColor);
};

}  // namespace game
