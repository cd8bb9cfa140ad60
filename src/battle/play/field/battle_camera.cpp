/*
 * Plays the opening flight and turns screen points into the fighters or the cell under them.
 * RayCastActor and RayCastFieldPosition share a memory of the last point and frame, so a touch
 * that has asked for fighters gets no cell from the latter in that frame.
 */
#include "battle/play/field/battle_camera.h"

#include "battle/play/field/battle_actor.h"
#include "battle/play/field/battle_field_controller.h"
#include "engine/base/clock.h"
#include "engine/physics/cast.h"

namespace game {

DEFINE_COMPONENT(BattleCamera)

void BattleCamera::onCreated() {
    mCam = object().get<engine::Camera>();
    anim = object().get<engine::ClipPlayer>();
    if (!anim) return;
    anim->playAutomatically = false;
    anim->stop();
}

void BattleCamera::PlayEntryAnimation(std::function<void()> callback) {
    if (anim)
        start(fly(std::move(callback)));
    else if (callback)
        callback();
}

engine::Routine BattleCamera::fly(std::function<void()> callback) {
    anim->play();
    while (anim && anim->isPlaying()) co_await engine::NextFrame{};
    // Also reached when the clip player vanishes in mid-flight: its handle is then empty and the
    // loop ends.
    if (callback) callback();
}

bool BattleCamera::isNewRay(engine::Vec2 screenPos) {
    const std::int64_t frame = engine::clock().frameCount();
    // Both exchanges must run on each call. Written behind the || below, this one would be skipped
    // whenever the point differs, and lastFrame would stay old.
    const bool otherFrame = std::exchange(lastFrame, frame) != frame;
    return std::exchange(lastPos, screenPos) != screenPos || otherFrame;
}

BattleActors BattleCamera::RayCastActor(engine::Vec2 screenPos) {
    constexpr float reach = 100;
    isNewRay(screenPos);
    BattleActors found;
    if (!mCam) return found;
    for (const engine::Hit& hit : engine::castRayAll(mCam->screenRay(screenPos), reach))
        if (BattleActor* actor = BattleActor::Of(hit.collider->object().getInParents<Actor>())) found.push_back(actor);
    return found;
}

int BattleCamera::RayCastFieldPosition(engine::Vec2 screenPos) {
    return isNewRay(screenPos) ? RayCastSoldierFieldPosition(screenPos) : -1;
}

int BattleCamera::RayCastSoldierFieldPosition(engine::Vec2 screenPos) const {
    return mCam ? BattleFieldController::Inst().RaycastPosIndex(mCam->screenRay(screenPos)) : -1;
}

}  // namespace game
