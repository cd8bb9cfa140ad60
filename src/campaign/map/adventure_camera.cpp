#include "campaign/map/adventure_camera.h"

#include "core/scene_helpers.h"
#include "engine/scene/visuals.h"
#include "engine/ui/screen.h"
#include "engine/ui/touch.h"

namespace game {

DEFINE_COMPONENT(AdventureCamera)

void AdventureCamera::onStarted() {
    if (const auto* camera = object().get<engine::Camera>()) CalAllowRange(camera->fieldOfView);
}

// The view is widest at its far edge.
void AdventureCamera::CalAllowRange(float fieldOfView) {
    const float half = glm::radians(fieldOfView / 2), farEdge = half + glm::radians(90 - object().localEuler().x);
    const engine::ui::Screen& screen = engine::ui::screen();
    const float halfWidth =
        object().position().y / std::cos(farEdge) * std::sin(half) * float(screen.width) / float(screen.height);
    xMaxEdge = std::max(MAP_SIZE_X / 2 - halfWidth, 0.0f);
}

void AdventureCamera::CameraDrag(engine::Vec2 delta) {
    if (delta == engine::Vec2(0)) return;
    const float x = std::clamp(object().position().x + delta.x * DragSpeed, sights_.x, sights_.y);
    Utils::SetPositionX(object(), std::clamp(x, -xMaxEdge, xMaxEdge));
}

void AdventureCamera::FollowFinger() {
    const engine::ui::Touch* finger = engine::ui::currentTouch();
    if (Inst && finger) Inst->CameraDrag(-finger->delta);
}

void AdventureCamera::ResetTargetPos(int chapter) {
    constexpr int firstWithStop = 4;
    constexpr std::array stops = {-60.f, -60.f, -24.f, 40.f, 75.f, 75.f, 100.f};
    if (!Inst || chapter < firstWithStop) return;
    Utils::SetPositionX(Inst->object(), stops[std::min(std::size_t(chapter - firstWithStop), stops.size() - 1)]);
}

void PlaceOver(engine::Object& node, engine::Vec3 point) {
    const engine::Camera* camera = engine::Camera::mainCamera();
    engine::Vec3 inLayer;
    if (!camera || !engine::ui::sceneToLayer(*camera, point, inLayer)) return;
    node.setPosition(inLayer);
    Utils::SetLocalPositionZ(node, 0);
}

}  // namespace game
