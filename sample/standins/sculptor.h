// Builds rounded, softly shaded meshes out of a few kinds of pieces.
#pragma once
#include <functional>
#include <memory>
#include <vector>

#include "engine/scene/material.h"

namespace sample {
using engine::Color;
using engine::Mat4;
using engine::Vec2;
using engine::Vec3;

Mat4 place(Vec3 at, Vec3 euler = {0, 0, 0}, Vec3 size = {1, 1, 1});

class Sculptor {
public:
    // The same pieces come out with fewer corners: Plain for what is small on the screen, Shadow with no more than its
    // outline needs.
    enum class Detail { Full, Plain, Shadow };
    explicit Sculptor(Detail detail = Detail::Full) : detail_(detail) {}

    // ---- hold for the pieces that follow
    Sculptor& paint(Color color, float deep = 0.16f);  // deep: how much darker the lower end of a piece is
    Sculptor& bone(int index);                         // pieces are then placed as seen from that bone

    // ---- pieces
    // Turned around the y axis. Points are (radius, height) from below upward; a point given twice makes a sharp edge.
    Sculptor& turned(std::vector<Vec2> outline, const Mat4& at, int sides = 12);
    Sculptor& ball(Vec3 radius, const Mat4& at, int sides = 12);
    Sculptor& capsule(float radius, float length, const Mat4& at, int sides = 8);  // length between the two centres
    Sculptor& rod(float below, float above, float length, const Mat4& at, int sides = 8);  // two radii
    Sculptor& box(Vec3 size, const Mat4& at, float bevel = 0.03f);                         // centred
    // A flat convex shape in the x-y plane, as thick as that along z.
    Sculptor& plate(std::vector<Vec2> outline, float thick, const Mat4& at);
    // A band around the y axis between two points (radius, height), each with its own colour: ground, hills, the sky.
    // Seen from above where it goes outward, from inside where it rises.
    Sculptor& band(Vec2 from, Vec2 to, Color first, Color last, const Mat4& at = Mat4(1), int sides = 32);

    // Level ground between two corners (x, z), in squares; its colour is asked for every corner.
    Sculptor& ground(Vec2 low, Vec2 high, float square, const std::function<Color(Vec2)>& color);

    std::shared_ptr<engine::Mesh> mesh(std::string name);  // what was built; the sculptor is empty then

private:
    std::uint32_t corner(Vec3 at, Vec3 normal, float height, const Mat4& place);
    int sidesFor(float radius, int sides) const;
    bool tooSmall(Vec3 size, const Mat4& place) const;  // to be missed in a shadow
    void triangle(std::uint32_t a, std::uint32_t b, std::uint32_t c);
    std::shared_ptr<engine::Mesh> mesh_ = std::make_shared<engine::Mesh>();
    Color color_;
    float deep_ = 0.16f;
    int bone_ = -1;
    Detail detail_;
};

}  // namespace sample
