// Where figures can walk in a scene.
#pragma once
#include <optional>

#include "engine/scene/visuals.h"

namespace engine {

class NavMesh : public Listed<NavMesh> {
public:
    DECLARE_COMPONENT(NavMesh)
    static constexpr bool plainData = true;
    std::shared_ptr<const Mesh> ground;  // in the object's space; walls and steep slopes in it can't be walked on
    VALUE(Vec3, size, Vec3(10, 0, 10))   // without a mesh: flat ground around the object
    VALUE(float, agentRadius, 0.2f)      // the mesh keeps this far from walls and edges
    VALUE(float, agentHeight, 1)
    VALUE(float, step, 0.3f)  // the highest that is climbed

    static NavMesh* current();  // of the loaded scene, or none

    // None when the mesh is farther away.
    std::optional<Vec3> nearest(Vec3 point, float within);
    // The corners of the shortest way, both ends included. It ends early where the target can't be reached, and is
    // empty when an end lies off the mesh.
    std::vector<Vec3> path(Vec3 from, Vec3 to);
    // Where a step leads that slides along the edges of the mesh. Off the mesh it stays.
    Vec3 slide(Vec3 from, Vec3 offset);

private:
    struct Baked;
    const Baked* baked();  // anew when this object or an obstacle has changed
    std::shared_ptr<const Baked> baked_;
};

// Cuts a round hole into the mesh while it works.
class NavObstacle : public Listed<NavObstacle> {
public:
    DECLARE_COMPONENT(NavObstacle)
    static constexpr bool plainData = true;
    VALUE(float, radius, 0.5f)
    VALUE(float, height, 2)
};

}  // namespace engine
