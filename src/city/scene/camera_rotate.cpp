/*
 * Turns the city camera as a finger drags sideways, and hides the city's labels meanwhile. OnDown
 * decides whether a touch may turn it, FollowFinger makes the drag into a target rotation, and
 * Ease brings the camera there a little each frame. The labels return once the camera has settled
 * and the finger's movement has ended. The position is kept in a static, from which a newly
 * created camera starts.
 */
#include "city/scene/camera_rotate.h"

#include "city/scene/city_touches.h"
#include "core/game_setting.h"
#include "core/sign_in_reset.h"
#include "core/stage_type.h"
#include "doors/tutorial.h"
#include "engine/base/clock.h"

namespace game {

static const SignInReset centresTheCamera([] { CameraRotate::NowPosition = 0; });

DEFINE_COMPONENT(CameraRotate)

namespace {

constexpr float farthestDrag = 500;      // units
constexpr float dragBeginsAfter = 0.1f;  // seconds
constexpr float settledWithin = 0.01f;   // degrees

engine::Quat blendRotations(engine::Quat from, engine::Quat to, float share) {
    // The limit keeps a long frame from carrying the camera past its target.
    share = std::clamp(share, 0.0f, 1.0f);
    // A quaternion and its negative are the same rotation; flipping the sign takes the shorter way
    // round.
    return glm::normalize(from * (1 - share) + (glm::dot(from, to) < 0 ? -to : to) * share);
}

// By the sine: a float's cosine can't tell such small angles from none.
float degreesBetween(engine::Quat a, engine::Quat b) {
    const engine::Quat turn = glm::inverse(a) * b;
    // Half of 0.01 degrees is about 0.000087 radians; its cosine is only 4e-9 below 1, which a
    // float rounds to 1.
    return glm::degrees(2 * std::asin(std::min(1.0f, glm::length(engine::Vec3(turn.x, turn.y, turn.z)))));
}

}  // namespace

engine::Quat CameraRotate::SetMousePos(float position) const {
    const engine::Quat mInitRot(1, 0, 0, 0);
    const engine::Quat mLeftRot = engine::fromEuler({0, -12, 7.5f}),
                       mRightRot = engine::fromEuler({1.4f, 11.2f, -6.7f});
    return blendRotations(mInitRot, position > 0 ? mLeftRot : mRightRot, std::abs(position / MaxDis));
}

void CameraRotate::TurnAtOnce(engine::Quat rotation) { object().setLocalRotation(mTaretRot = rotation); }

void CameraRotate::onCreated() {
    Instance = this;
    CurrentMousePos = LastMousePos = NowPosition;
    TurnAtOnce(SetMousePos(NowPosition));
    touches_ = CityTouches::Instance().actionDown.add([this](const CityTouch& touch) { OnDown(touch); });
}

void CameraRotate::OnDown(const CityTouch& touch) {
    mstartMove = !touch.overUI && (!Door::IsUIAllowModel() || AllowRotateInTutorial) &&
                 GetCurStageType() == StageType::TownStage;
    if (!mstartMove) return;
    // A new drag adds to where the last one ended: from 200, a way of -50 leads to 150.
    LastMousePos = CurrentMousePos;
    lastWay_ = 0;
    mFingerDownTime = engine::clock().realtime();
}

void CameraRotate::onLateUpdate() {
    const auto way = CityTouches::Instance().Way();
    // A finger held still skips Ease, so the camera waits and the labels stay hidden until it
    // moves or lifts.
    if (!mstartMove || !way || FollowFinger(way->x)) Ease();
}

bool CameraRotate::FollowFinger(float way) {
    Speed = way - lastWay_;
    // In the first 0.1 seconds lastWay_ stays as it was, so movement made then isn't lost: way
    // counts from the touch.
    if (Speed == 0 || engine::clock().realtime() - mFingerDownTime <= dragBeginsAfter) return false;
    if (mCityUIShow) SetCityUIShow(false);
    NowPosition = CurrentMousePos = std::clamp(way + LastMousePos, -farthestDrag, farthestDrag);
    mTaretRot = SetMousePos(CurrentMousePos);
    lastWay_ = way;
    return true;
}

void CameraRotate::Ease() {
    if (object().localRotation() != mTaretRot) {
        const engine::Quat now =
            blendRotations(object().localRotation(), mTaretRot, engine::clock().deltaTime() * LerpSpeed);
        const bool settled = degreesBetween(now, mTaretRot) < settledWithin;
        // Landing exactly on the target is what ends the easing, as the test above compares for
        // equality.
        object().setLocalRotation(settled ? mTaretRot : now);
        if (!settled) return;
    }
    // After a moving finger, Speed is cleared only below, so the labels come back one call later.
    if (!mCityUIShow && Speed == 0) SetCityUIShow(true);
    Speed = 0;
}

void CameraRotate::SetCityUIShow(bool show) {
    mCityUIShow = show;
    GameSetting::actionCityUIShowChange(show);
}

}  // namespace game
