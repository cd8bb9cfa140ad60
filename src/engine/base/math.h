// Vectors and colours. Left-handed, y up, z forward; angles in degrees.
#pragma once
#include <glm/gtc/quaternion.hpp>
#include <glm/mat4x4.hpp>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <glm/vec4.hpp>

namespace engine {

using Vec2 = glm::vec2;
using Vec3 = glm::vec3;
using Vec4 = glm::vec4;
using Quat = glm::quat;
using Mat4 = glm::mat4;

struct Color {
    float r = 1, g = 1, b = 1, a = 1;
    friend bool operator==(const Color&, const Color&) = default;
    friend Color operator*(Color x, Color y) { return {x.r * y.r, x.g * y.g, x.b * y.b, x.a * y.a}; }
};
// 0xrrggbb
constexpr Color rgb(unsigned hex, float alpha = 1) {
    return {float(hex >> 16 & 255) / 255, float(hex >> 8 & 255) / 255, float(hex & 255) / 255, alpha};
}

struct Rect {
    float x = 0, y = 0, width = 0, height = 0;  // x, y: the lower left corner
    bool contains(Vec2 p) const { return p.x >= x && p.y >= y && p.x <= x + width && p.y <= y + height; }
    friend bool operator==(const Rect&, const Rect&) = default;
};

// Turns by z first, then x, then y; a positive yaw turns clockwise seen from above.
Quat fromEuler(Vec3 degrees);
Vec3 toEuler(Quat rotation);
Quat lookRotation(Vec3 forward, Vec3 up = {0, 1, 0});  // of a zero vector: no rotation
Vec3 normalized(Vec3 v);                               // of a zero vector: zero
bool near(Vec3 a, Vec3 b);                             // within 0.00001

}  // namespace engine
