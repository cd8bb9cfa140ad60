/*
 * Turns a quadratic curve into a flat ribbon and colours it from one end to the other. Fill
 * samples the curve at even steps of t and sets a vertex on either side of each point. Paint has
 * to follow it, since Fill clears the colours.
 */
#include "battle/play/screen/indicators/strip.h"

namespace game {

void Strip::Fill(engine::Mesh& mesh) const {
    mesh.vertices.clear();
    mesh.normals.clear();
    mesh.uv.clear();
    mesh.colors.clear();
    mesh.triangles.clear();
    float u = 0;
    for (int i = 0; i <= segments; ++i) {
        const int step = std::max(i, 1);  // the first point takes the side of the second
        const engine::Vec3 way = At(float(step) / segments) - At(float(step - 1) / segments);
        const engine::Vec3 point = At(float(i) / segments),
                           side = engine::normalized(glm::cross(normal, way)) * (width / 2);
        // u grows with the length covered and not with t, so the texture keeps its scale where the
        // points lie unevenly.
        if (i > 0) u += glm::length(way) * uvDistance;
        mesh.vertices.insert(mesh.vertices.end(), {point - side, point + side});
        mesh.uv.insert(mesh.uv.end(), {{u, 1}, {u, 0}});
    }
    // Vertices k and k + 1 are the two edges at one point, k + 2 and k + 3 those at the next.
    for (std::uint32_t k = 0; k < 2 * segments; k += 2)
        mesh.triangles.insert(mesh.triangles.end(), {k, k + 3, k + 1, k, k + 2, k + 3});
    mesh.changed();
}

void Strip::Paint(engine::Mesh& mesh, engine::Color beginColor, engine::Color endColor) {
    mesh.colors.clear();
    for (int i = 0; i <= segments; ++i) {
        const auto mix = [i](float from, float to) { return std::lerp(from, to, float(i) / segments); };
        // Two equal colours, one for each edge of the point.
        mesh.colors.insert(mesh.colors.end(), 2,
                           {mix(beginColor.r, endColor.r), mix(beginColor.g, endColor.g), mix(beginColor.b, endColor.b),
                            mix(beginColor.a, endColor.a)});
    }
}

}  // namespace game
