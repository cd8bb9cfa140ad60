// Paints sprites by code: the theme's frames, and stand-ins for artwork.
#pragma once
#include <algorithm>
#include <cmath>
#include <span>

#include "engine/scene/material.h"

namespace engine::ui {

// A small picture built from soft-edged shapes; y points down, in units.
class Canvas {
public:
    static constexpr float resolution = 2;  // pixels a unit: sharp on large screens too

    Canvas(int width, int height) : width_(int(float(width) * resolution)), height_(int(float(height) * resolution)) {
        pixels_.resize(std::size_t(width_) * std::size_t(height_), {0, 0, 0, 0});
    }

    // `distance` is below 0 inside the shape; edges fade over `soft` units.
    template <class Distance> Canvas& shape(Distance distance, Color top, Color bottom, float soft = 1 / resolution) {
        for (int y = 0; y < height_; ++y) {
            const float share = (float(y) + 0.5f) / float(height_);
            const Color color = mix(top, bottom, share);
            for (int x = 0; x < width_; ++x) {
                const Vec2 at((float(x) + 0.5f) / resolution, (float(y) + 0.5f) / resolution);
                over(pixels_[std::size_t(y) * std::size_t(width_) + std::size_t(x)], color,
                     std::clamp(0.5f - distance(at) / soft, 0.0f, 1.0f));
            }
        }
        return *this;
    }
    Canvas& box(Rect at, float radius, Color top, Color bottom, float soft = 1 / resolution) {
        return shape([=](Vec2 p) { return toBox(p, at, radius); }, top, bottom, soft);
    }
    Canvas& outline(Rect at, float radius, float width, Color top, Color bottom) {
        return shape([=](Vec2 p) { return std::abs(toBox(p, at, radius) + width / 2) - width / 2; }, top, bottom);
    }
    Canvas& line(std::span<const Vec2> points, float width, Color color) {
        return shape(
            [=](Vec2 p) {
                float nearest = 1e9f;
                for (std::size_t i = 1; i < points.size(); ++i) {
                    const Vec2 a = points[i - 1], way = points[i] - a;
                    const float along = std::clamp(glm::dot(p - a, way) / glm::dot(way, way), 0.0f, 1.0f);
                    nearest = std::min(nearest, glm::length(p - a - way * along));
                }
                return nearest - width / 2;
            },
            color, color);
    }

    Texture done() const {
        Texture texture;
        texture.width = width_;
        texture.height = height_;
        texture.pixels.resize(pixels_.size() * 4);
        std::uint8_t* to = texture.pixels.data();
        for (const Color& c : pixels_)
            for (float part : {c.r, c.g, c.b, c.a})
                *to++ = std::uint8_t(std::clamp(part, 0.0f, 1.0f) * 255 + 0.5f);
        return texture;
    }

    static float toBox(Vec2 p, Rect at, float radius) {
        const Vec2 half(at.width / 2, at.height / 2);
        const Vec2 q = glm::abs(p - Vec2(at.x, at.y) - half) - half + radius;
        return glm::length(glm::max(q, Vec2(0))) + std::min(std::max(q.x, q.y), 0.0f) - radius;
    }
    static Color mix(Color a, Color b, float share) {
        return {a.r + (b.r - a.r) * share, a.g + (b.g - a.g) * share, a.b + (b.b - a.b) * share,
                a.a + (b.a - a.a) * share};
    }

private:
    static void over(Color& below, Color color, float cover) {
        const float a = color.a * cover, all = a + below.a * (1 - a);
        if (all <= 0) {
            below = {color.r, color.g, color.b, 0};  // so that edges don't darken when the picture is scaled
            return;
        }
        const float part = a / all;
        below = {below.r + (color.r - below.r) * part, below.g + (color.g - below.g) * part,
                 below.b + (color.b - below.b) * part, all};
    }
    int width_, height_;
    std::vector<Color> pixels_;
};

// A regular star or polygon: `inner` is the share of the radius at every second corner.
inline float toStar(Vec2 p, int corners, float radius, float inner) {
    const float sector = 3.14159265f / float(corners);
    float angle = std::atan2(p.x, -p.y);
    angle = std::abs(std::fmod(angle + 100 * sector * 2 + sector, sector * 2) - sector);
    const Vec2 at = Vec2(std::sin(angle), std::cos(angle)) * glm::length(p);
    const Vec2 tip(0, radius), dent = Vec2(std::sin(sector), std::cos(sector)) * (radius * inner);
    const Vec2 way = dent - tip;
    return glm::dot(at - tip, glm::normalize(Vec2(-way.y, way.x)) * (way.x > 0 ? 1.0f : -1.0f));
}

}  // namespace engine::ui
