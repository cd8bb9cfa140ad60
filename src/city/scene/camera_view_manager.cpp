/*
 * Letterboxes the registered cameras when the screen is narrower than 16:9. The manager looks at
 * the screen once a second and, after a clear change, works out one viewport and writes it to all
 * of them. A camera that registers in between gets the current viewport at once.
 */
#include "city/scene/camera_view_manager.h"

#include "engine/scene/visuals.h"
#include "engine/ui/screen.h"

namespace game {

DEFINE_COMPONENT(CameraViewCtr)
DEFINE_COMPONENT(CameraViewManager)

void CameraViewCtr::onStarted() {
    if (CameraViewManager* manager = CameraViewManager::GetInst()) manager->RregisterCamera(*this);
}

void CameraViewCtr::onDestroyed() {
    if (CameraViewManager* manager = CameraViewManager::GetInst()) manager->UnRregisterCamera(*this);
}

void CameraViewManager::onCreated() {
    _inst = this;
    engine::surviveSceneChange(object());
    auto& bars = object().getOrAdd<engine::Camera>();
    bars.clearColor = engine::rgb(0x000000);
    // Without layers it draws no objects and only clears to black.
    bars.layers = 0;
    bars.order = -100;
    bars.setEnabled(false);
}

void CameraViewManager::onStarted() { start(LoopCheckAspect()); }

engine::Routine CameraViewManager::LoopCheckAspect() {
    constexpr float tolerance = 0.1f;
    while (true) {
        const float aspect = float(ui::screen().width) / float(ui::screen().height);
        // mAspect starts at 16:9, about 1.78, so a screen of 1.7 counts as unchanged and keeps the
        // full picture.
        if (std::abs(aspect - mAspect) > tolerance) ResetAspect(aspect);
        co_await engine::Seconds{1};
    }
}

void CameraViewManager::RregisterCamera(CameraViewCtr& camera) {
    cameraList.emplace_back(&camera);
    Set(camera);
}

void CameraViewManager::UnRregisterCamera(CameraViewCtr& camera) {
    std::erase_if(cameraList, [&camera](const auto& one) { return !one || one == &camera; });
}

void CameraViewManager::ResetAspect(float aspect) {
    mAspect = aspect;
    // A 4:3 screen gives 1.333 * 810 / 1440 = 0.75, so the picture starts at 0.125; wider screens
    // stop at 1.
    const float height = std::min(1.0f, aspect * DEFAULT_HEIGHT / DEFAULT_WIDTH);
    mViewRect = {0, (1 - height) / 2, 1, height};
    object().get<engine::Camera>()->setEnabled(height < 1);
    for (const auto& camera : cameraList)
        if (camera) Set(*camera);
}

void CameraViewManager::Set(CameraViewCtr& camera) const {
    if (auto* eye = camera.object().get<engine::Camera>()) eye->viewport = mViewRect;
}

}  // namespace game
