/*
 * Answers where the nearest point of a box or capsule lies, with position, turn and scale read
 * from the object at each call, so nothing here needs refreshing when it moves. A capsule is a
 * line plus a skin, a box is all core with skin 0; callers add the skin themselves.
 */
#include "engine/physics/collider.h"

#include "engine/physics/contacts.h"
#include "engine/scene/world.h"

namespace engine {

DEFINE_COMPONENT(BoxCollider)
DEFINE_COMPONENT(CapsuleCollider)
DEFINE_COMPONENT(Body)

void Collider::onEnabled() {
    Listed::onEnabled();
    world().part<Contacts>();
}

float Collider::scale() const {
    const Mat4& m = object().matrix();
    return std::sqrt(std::max({glm::dot(m[0], m[0]), glm::dot(m[1], m[1]), glm::dot(m[2], m[2])}));
}

Vec3 BoxCollider::closest(Vec3 point) const {
    // Seen in the box's own axes, the nearest point is a clamp per axis. The scale is in half
    // already, so only the rotation is undone.
    const Quat turn = object().rotation();
    const Vec3 half = glm::abs(size() * object().worldScale()) * 0.5f, at = middle();
    return at + turn * glm::clamp(glm::conjugate(turn) * (point - at), -half, half);
}

float BoxCollider::reach() const { return glm::length(size()) * 0.5f * scale(); }

// Its core is the line between the centres of its caps.
Vec3 CapsuleCollider::closest(Vec3 point) const {
    const Vec3 way = half(), from = middle();
    const float length = glm::dot(way, way);
    return length > 0 ? from + way * std::clamp(glm::dot(point - from, way) / length, -1.f, 1.f) : from;
}

float CapsuleCollider::skin() const {
    Vec3 scale = glm::abs(object().worldScale());
    scale[std::clamp(axis(), 0, 2)] = 0;
    return radius() * std::max({scale.x, scale.y, scale.z});
}

float CapsuleCollider::reach() const { return std::max(height() * 0.5f, radius()) * scale(); }

Vec3 CapsuleCollider::half() const {
    const int along = std::clamp(axis(), 0, 2);
    Vec3 way(0);
    // Height 2 and radius 0.5 at scale 1 give 0.5 each way; a height below twice the radius gives
    // 0, and the capsule becomes a ball.
    way[along] = std::max(height() * 0.5f * std::abs(object().worldScale()[along]) - skin(), 0.f);
    return object().rotation() * way;
}

}  // namespace engine
