/*
 * Moves bones in the late update, starting each frame from a remembered local rotation so that
 * turns don't pile up, and passes simple playback orders on to the ClipPlayer on the same object.
 */
#include "engine/scene/bones.h"

#include "engine/base/clock.h"

namespace engine {

DEFINE_COMPONENT(LookAtBone)
DEFINE_COMPONENT(SpringBone)
DEFINE_COMPONENT(StateAnimator)

void LookAtBone::onLateUpdate() {
    object().setLocalRotation(start_);
    if (!target) return;
    const Vec3 way = target->position() - object().position();
    if (normalized(way) == Vec3(0)) return;
    const Quat from = object().rotation(), to = lookRotation(way, object().up());
    // A quaternion and its negative are the same rotation, hence abs; min keeps rounding from
    // giving acos more than 1. At 90 degrees with a limit of 60, slerp goes 2/3 of the way.
    const float turn = glm::degrees(2 * std::acos(std::min(std::abs(glm::dot(from, to)), 1.f)));
    object().setRotation(turn > limit() ? glm::slerp(from, to, limit() / turn) : to);
}

Vec3 SpringBone::rest() const { return object().toWorld({0, length(), 0}); }

void SpringBone::onEnabled() {
    start_ = object().localRotation();
    // The tip is kept in world space, so a moving parent leaves it behind.
    tip_ = rest();
    velocity_ = Vec3(0);
}

void SpringBone::onLateUpdate() {
    // Has to come before rest(), or home would follow the last bend.
    object().setLocalRotation(start_);
    const Vec3 home = rest(), at = object().position();
    // Small steps stay stable whatever the frame rate.
    constexpr float step = 1 / 120.f;
    for (float left = clock().deltaTime(); left > 0; left -= step) {
        const float time = std::min(left, step);
        velocity_ += ((home - tip_) * stiffness() - velocity_ * damping()) * time;
        tip_ += velocity_ * time;
    }
    const Vec3 straight = normalized(home - at), bent = normalized(tip_ - at);
    if (straight == Vec3(0) || bent == Vec3(0)) return;
    // Puts the tip back at its fixed distance, as the spring may stretch it.
    tip_ = at + bent * glm::distance(home, at);
    object().setRotation(glm::quat(straight, bent) * object().rotation());
}

void StateAnimator::stopPlayback() {
    if (auto* player = object().get<ClipPlayer>()) player->stop();
}

void StateAnimator::replay() {
    auto* player = object().get<ClipPlayer>();
    if (!player) return;
    // play goes on from the current time, so stop has to reset it first.
    player->stop();
    player->play();
}

void StateAnimator::setSpeed(float speed) {
    if (auto* player = object().get<ClipPlayer>())
        for (const auto& state : player->states()) state->speed = speed;
}

}  // namespace engine
