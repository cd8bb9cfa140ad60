// What a ray or a flying ball meets. Triggers count; hits come in order of distance.
#pragma once
#include <optional>
#include <vector>

#include "engine/scene/visuals.h"

namespace engine {

class Collider;

struct Hit {
    Collider* collider;
    Vec3 point, normal;  // of the surface
    float distance;      // along the ray
};

constexpr std::uint32_t allLayers = 0xffffffff;  // a bit a layer

// A ray passes out of what it starts in.
std::optional<Hit> castRay(const Ray& ray, float length = 1e5f, std::uint32_t layers = allLayers);
std::vector<Hit> castRayAll(const Ray& ray, float length = 1e5f, std::uint32_t layers = allLayers);
// A ball that flies this far. What it touches at its start is hit at distance 0.
std::vector<Hit> sweepSphere(const Ray& way, float radius, float length, std::uint32_t layers = allLayers);

struct Plane {
    Vec3 normal;  // of length 1
    float distance;
    Plane(Vec3 normal, Vec3 point) : normal(normalized(normal)), distance(glm::dot(this->normal, point)) {}
    // How far along the ray; from both sides. None when it runs parallel or away.
    std::optional<float> cast(const Ray& ray) const;
    bool inFront(Vec3 point) const { return glm::dot(normal, point) > distance; }
};

}  // namespace engine
