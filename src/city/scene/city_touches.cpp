#include "city/scene/city_touches.h"

#include "engine/physics/cast.h"
#include "engine/physics/collider.h"
#include "engine/scene/world.h"
#include "engine/ui/touch.h"
#include "ui/ui_manager.h"

namespace game {

static CityTouch touchAt(engine::Vec2 position) {
    constexpr float reach = 100;
    if (UIManager::RaycastUI(position)) return {position, true, ui::nodeUnder(position)};
    const engine::Camera* camera = engine::Camera::mainCamera();
    if (!camera) return {position};
    const auto hit = engine::castRay(camera->screenRay(position), reach, 1u << engine::layer::Default);
    return {position, false, hit ? &hit->collider->object() : nullptr};
}

CityTouches& CityTouches::Instance() { return engine::world().part<CityTouches>(); }

CityTouches::CityTouches() : presses_(ui::touchEvents().press.add([this](ui::Node*, bool down) { OnPress(down); })) {}

std::optional<engine::Vec2> CityTouches::Way() const {
    const ui::Touch* touch = ui::touch(finger_);
    return touch ? std::optional(touch->totalDelta) : std::nullopt;
}

void CityTouches::OnPress(bool down) {
    const ui::Touch& touch = *ui::currentTouch();
    // One that was taken away has never been let go.
    if (finger_ != touch.id && (!down || ui::touch(finger_))) return;
    finger_ = down ? touch.id : -1;
    const auto& action = down ? actionDown : actionUp;
    if (!action) return;
    CityTouch told = touchAt(touch.position);
    told.moved = glm::length(touch.totalDelta);
    action(told);
}

}  // namespace game
