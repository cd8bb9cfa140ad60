/*
 * Builds flat fans of triangles around the origin in the xz plane. SectorMesh passes its values to
 * its own creator, which hands out its last mesh again until the values differ enough.
 * CreateSectionSector puts several fans into one mesh and keeps nothing for later.
 */
#include "battle/play/screen/indicators/sector_mesh.h"

namespace game {

DEFINE_COMPONENT(SectorMesh)

void SectorMesh::ReCreate() {
    object().getOrAdd<engine::MeshRenderer>().mesh =
        creator.CreateMesh(radius, angleDegree, segments, angleDegreePrecision, radiusPrecision);
}

SectorMeshCreator::MeshPtr SectorMeshCreator::CreateMesh(float radius, float angleDegree, int segments,
                                                         int angleDegreePrecision, int radiusPrecision) {
    // Compared with the values of the last build, not of the last call, so small changes add up
    // until they count. At a precision of 1000, a change of 0.0005 keeps the mesh and one of 0.002
    // replaces it.
    const auto differ = [](float a, float b, int precision) { return std::abs((a - b) * float(precision)) >= 1; };
    if (segments != segments_ || differ(angleDegree, angleDegree_, angleDegreePrecision) ||
        differ(radius, radius_, radiusPrecision)) {
        cacheMesh = Create(radius, angleDegree, segments);
        radius_ = radius;
        angleDegree_ = angleDegree;
        segments_ = segments;
    }
    return cacheMesh;
}

SectorMeshCreator::MeshPtr SectorMeshCreator::Create(float radius, float angleDegree, int segments) {
    // At least one segment, as the angle is divided by the count.
    const auto count = std::uint32_t(std::max(segments, 1));
    auto mesh = std::make_shared<engine::Mesh>();
    mesh->vertices.emplace_back(0);
    for (std::uint32_t k = 0; k <= count; ++k) {
        // Runs from half the angle down to minus half: 100 degrees in 10 segments give 50, 40 and
        // so on to -50.
        const float angle = glm::radians(angleDegree) * (0.5f - float(k) / float(count));
        mesh->vertices.emplace_back(-std::sin(angle) * radius, 0, std::cos(angle) * radius);
        // The centre is vertex 0, so rim point k has index k + 1, and the triangle joins it to the
        // one before.
        if (k > 0) mesh->triangles.insert(mesh->triangles.end(), {0, k, k + 1});
    }
    // Texture coordinates are the ground position itself, so a larger fan shows more of the
    // texture instead of stretching it.
    for (const engine::Vec3& vertex : mesh->vertices) mesh->uv.emplace_back(vertex.x, vertex.z);
    mesh->changed();
    return mesh;
}

SectorMeshCreator::MeshPtr SectorMeshCreator::CreateSectionSector(float radius,
                                                                  std::vector<engine::Vec2>& beginEndDegreePairs,
                                                                  float segmentsPerDegree) {
    if (beginEndDegreePairs.empty()) return nullptr;
    auto mesh = std::make_shared<engine::Mesh>();
    mesh->vertices.emplace_back(0);
    mesh->uv.emplace_back(0.5f);
    for (engine::Vec2& section : beginEndDegreePairs) {
        // A pair of 350 and 20 becomes -10 and 20, in the caller's vector too.
        if (section.x > section.y) section.x -= 360;
        const int count = int(std::ceil((section.y - section.x) * segmentsPerDegree));
        for (int k = 0; count > 0 && k <= count; ++k) {
            // Goes from the end back to the beginning, which winds the triangles the same way as
            // Create does.
            const float angle = glm::radians(std::lerp(section.y, section.x, float(k) / float(count)));
            const auto index = std::uint32_t(mesh->vertices.size());
            mesh->vertices.emplace_back(std::cos(angle) * radius, 0, std::sin(angle) * radius);
            mesh->uv.emplace_back(0.5f + std::cos(angle) / 2, 0.5f + std::sin(angle) / 2);
            // The first point of a section gets no triangle, or it would be joined to the section
            // before; only the centre is shared.
            if (k > 0) mesh->triangles.insert(mesh->triangles.end(), {0, index - 1, index});
        }
    }
    mesh->changed();
    return mesh;
}

}  // namespace game
