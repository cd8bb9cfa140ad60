/*
 * Projects a followed object through the scene camera into widget coordinates, either straight
 * from the screen or across a picture of the scene.
 */
#include "battle/play/screen/overlay/ui_pos_provider.h"

#include "engine/base/clock.h"
#include "engine/ui/screen.h"

namespace game {

engine::Vec3 TransformFollow::GetUIPos() const {
    return ui::screenToWorld(engine::Vec2(sceneCamera->worldToScreen(followTran->position())));
}

engine::Vec3 TransformFollow::GetArrayUIPos() const {
    // A share of the camera's view: 0.75 on a picture 200 wide lands at 0.75 * 200 - 100 = 50 from
    // its middle.
    const engine::Vec2 share = engine::Vec2(sceneCamera->worldToScreen(followTran->position())) /
                               engine::Vec2(sceneCamera->pixelWidth(), sceneCamera->pixelHeight());
    const engine::Vec2 local =
        share * uiTexture->size() - engine::Vec2(uiTexture->width() / 2, uiTexture->height() / 2);
    return {ui::toLayer(uiTexture->object().toWorld({local, 0})), 0};
}

void TransformFollowTimer::CountTime(float duartion) {
    mBeginTime = engine::clock().time();
    mDuartion = duartion;
}

bool TransformFollowTimer::NeedRecycle() const {
    // Without CountTime both values are 0, so the widget is due once the clock has passed 0.
    return engine::clock().time() - mBeginTime > mDuartion || TransformFollow::NeedRecycle();
}

}  // namespace game
