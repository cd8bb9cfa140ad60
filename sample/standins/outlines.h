// Plain shapes as distances, to draw signs and things with: below 0 inside. They fill the square from -1 to 1; y points
// down.
#pragma once
#include "engine/ui/canvas.h"

namespace sample::outline {

using engine::Vec2;

inline float disc(Vec2 p, Vec2 at, float radius) { return glm::length(p - at) - radius; }
inline float ring(Vec2 p, Vec2 at, float radius, float width) { return std::abs(disc(p, at, radius)) - width / 2; }
inline float box(Vec2 p, engine::Rect at, float radius) { return engine::ui::Canvas::toBox(p, at, radius); }
inline float stroke(Vec2 p, Vec2 a, Vec2 b, float width) {
    const Vec2 way = b - a;
    return glm::length(p - a - way * std::clamp(glm::dot(p - a, way) / glm::dot(way, way), 0.0f, 1.0f)) - width / 2;
}
inline float polygon(Vec2 p, std::initializer_list<Vec2> corners) {
    float nearest = 9;
    bool inside = false;
    Vec2 a = *std::rbegin(corners);
    for (const Vec2 b : corners) {
        nearest = std::min(nearest, stroke(p, a, b, 0));
        if ((a.y > p.y) != (b.y > p.y) && p.x < a.x + (p.y - a.y) / (b.y - a.y) * (b.x - a.x)) inside = !inside;
        a = b;
    }
    return (inside ? -nearest : nearest) - 0.03f;
}
template <class... More> float all(More... shapes) { return std::min({shapes...}); }
inline float without(float shape, float hole) { return std::max(shape, -hole); }
inline Vec2 turned(Vec2 p, float degrees) {
    const float c = std::cos(glm::radians(degrees)), s = std::sin(glm::radians(degrees));
    return {c * p.x + s * p.y, c * p.y - s * p.x};
}
inline Vec2 mirrored(Vec2 p) { return {std::abs(p.x), p.y}; }
// Folds the plane into the upper one of so many equal sectors, and mirrors that.
inline Vec2 folded(Vec2 p, int sectors) {
    const float step = 360.0f / float(sectors);
    return mirrored(turned(p, std::round(glm::degrees(std::atan2(p.x, -p.y)) / step) * step));
}

}  // namespace sample::outline
