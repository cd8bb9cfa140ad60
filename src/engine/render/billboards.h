// Shapes that always face the camera: particles, the ribbons of trails, bolts. Made on the processor every frame.
#pragma once
#include <cstdint>
#include <vector>

#include "engine/base/math.h"

namespace engine {

class ParticleSystem;

struct StreamVertex {
    Vec3 position;
    Vec2 uv;
    std::uint8_t color[4];
};
using Stream = std::vector<StreamVertex>;  // three a triangle

struct ViewAxes {
    Vec3 eye, right, up;
};

// Let the particles of all working systems live on. Only a renderer that draws them does so.
void advanceParticles(float seconds);
void append(const ParticleSystem& system, const ViewAxes& view, Stream& to);

struct RibbonPoint {
    Vec3 at;
    float width;
    Color color;
};
// Softly fading toward its sides when drawn with dots for a texture.
void appendRibbon(const std::vector<RibbonPoint>& points, const ViewAxes& view, Stream& to);

}  // namespace engine
