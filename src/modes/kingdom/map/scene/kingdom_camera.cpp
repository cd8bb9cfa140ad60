#include "modes/kingdom/map/scene/kingdom_camera.h"

#include "engine/base/clock.h"
#include "engine/scene/visuals.h"
#include "engine/ui/screen.h"
#include "modes/kingdom/map/scene/kingdom_agent.h"

namespace game {

DEFINE_COMPONENT(KingdomCamera)

void KingdomCamera::onCreated() {
    Inst = this;
    height = object().position().y;
}

void KingdomCamera::onStarted() {
    if (const engine::Camera* camera = GetCamera()) CalAllowRange(camera->fieldOfView);
}

engine::Camera* KingdomCamera::GetCamera() const { return object().get<engine::Camera>(); }

void KingdomCamera::SetTarget(KingdomAgent* agent) {
    mTarget = agent;
    object().setPosition(FollowTargetPos());
}

engine::Vec3 KingdomCamera::FollowTargetPos() const {
    const engine::Vec3 at = mTarget ? mTarget->LookCenter() : engine::Vec3(0);
    return engine::Vec3(at.x, 0, at.z) - object().forward() * (height / std::sin(pitch()));
}

void KingdomCamera::Follow(bool forceBust) {
    constexpr float farAway = 40;
    bBustMove |= forceBust || glm::distance(FollowTargetPos(), object().position()) > farAway;
    bWaitCameraMove = false;
}

void KingdomCamera::onUpdate() {
    if (bWaitCameraMove || !mTarget) return;
    const engine::Vec3 way = FollowTargetPos() - object().position();
    const float distance = glm::length(way);
    const float step = std::min(distance, (bBustMove ? BustMoveSpeed : MoveSpeed) * engine::clock().deltaTime());
    object().setPosition(object().position() + engine::normalized(way) * step);
    if (distance - step < 0.001f) bBustMove = false;
}

void KingdomCamera::CameraDrag(engine::Vec2 delta) {
    if (delta == engine::Vec2(0)) return;
    bWaitCameraMove = true;
    const engine::Vec3 at = object().position();
    object().setPosition({glm::clamp(at.x + delta.x * DragSpeed, xMinEdge, xMaxEdge), at.y,
                          glm::clamp(at.z + delta.y * DragSpeed, yMinEdge, yMaxEdge)});
}

// Keeps what is seen on the ground.
void KingdomCamera::CalAllowRange(float fieldOfView) {
    const float half = glm::radians(fieldOfView / 2), tilt = glm::radians(90.f) - pitch(),
                above = object().position().y;
    const engine::ui::Screen& screen = engine::ui::screen();
    yMaxEdge = MAP_SIZE_Y / 2 - std::tan(tilt + half) * above;
    yMinEdge = -MAP_SIZE_Y / 2 - std::tan(tilt - half) * above;
    xMaxEdge =
        MAP_SIZE_X / 2 - above / std::cos(tilt + half) * std::sin(half) * float(screen.width) / float(screen.height);
    xMinEdge = -xMaxEdge;
}

}  // namespace game
