/*
 * Finds colliders along a straight line in two stages: a cheap test against each one's bounding
 * sphere, then steps along the line until the gap to the shape closes. A ray is a ball of radius
 * 0, so rays and sweeps share one path and differ only in how they treat a hit at the start.
 * Results are sorted by distance, which lets castRay take the front one.
 */
#include "engine/physics/cast.h"

#include "engine/physics/collider.h"

namespace engine {

namespace {

// Distance to a convex shape, along a line, is a convex function: Newton's steps come nearer and never pass the first
// contact. When it begins to grow there is none.
std::optional<Hit> meet(Collider& shape, Vec3 from, Vec3 direction, float radius, float length) {
    const float room = radius + shape.skin();
    float way = 0;
    for (int i = 0; i < 50; ++i) {
        const Vec3 at = from + direction * way, nearest = shape.closest(at);
        const float apart = glm::distance(at, nearest), gap = apart - room;
        const Vec3 normal = apart > 0 ? (at - nearest) / apart : -direction;
        // The tolerance grows with the way, as floats get coarser: 0.0001 up to 100 units, 0.001
        // at 1000.
        if (gap <= 0.0001f * std::max(1.f, way * 0.01f))
            return Hit{&shape, nearest + normal * shape.skin(), normal, way};
        const float approach = -glm::dot(direction, normal);
        if (approach <= 0) return {};
        // Head-on, a gap of 9.5 is crossed in one step; at approach 0.5 the step is 19, since each
        // unit flown closes only half a unit.
        way += gap / approach;
        if (way > length) return {};
    }
    return {};
}

std::vector<Hit> cast(const Ray& ray, float radius, float length, std::uint32_t layers) {
    std::vector<Hit> hits;
    const Vec3 direction = normalized(ray.direction);
    for (Collider* one : Collider::all()) {
        if (!(layers >> one->object().layer & 1) || !one->tracked()) continue;
        const Vec3 to = one->middle() - ray.origin;
        const Vec3 aside = to - direction * std::clamp(glm::dot(to, direction), 0.f, length);
        const float reach = one->reach() + radius;
        if (glm::dot(aside, aside) > reach * reach) continue;
        if (const auto hit = meet(*one, ray.origin, direction, radius, length)) hits.push_back(*hit);
    }
    std::stable_sort(hits.begin(), hits.end(), [](const Hit& a, const Hit& b) { return a.distance < b.distance; });
    return hits;
}

}  // namespace

std::vector<Hit> castRayAll(const Ray& ray, float length, std::uint32_t layers) {
    std::vector<Hit> hits = cast(ray, 0, length, layers);
    // Exactly 0 means that meet found contact on its first pass, before any step was added.
    std::erase_if(hits, [](const Hit& hit) { return hit.distance == 0; });
    return hits;
}

std::optional<Hit> castRay(const Ray& ray, float length, std::uint32_t layers) {
    const std::vector<Hit> hits = castRayAll(ray, length, layers);
    return hits.empty() ? std::nullopt : std::optional(hits.front());
}

std::vector<Hit> sweepSphere(const Ray& way, float radius, float length, std::uint32_t layers) {
    return cast(way, radius, length, layers);
}

std::optional<float> Plane::cast(const Ray& ray) const {
    const float approach = glm::dot(normal, ray.direction), way = distance - glm::dot(normal, ray.origin);
    // Equal signs mean that the plane lies ahead, from whichever side the ray comes.
    if (std::abs(approach) < 1e-6f || way / approach < 0) return {};
    return way / approach;
}

}  // namespace engine
