// The rig that carries the city's camera. A sideways drag turns it between two ends.
#pragma once
#include "engine/base/signal.h"
#include "engine/scene/component.h"

namespace game {

struct CityTouch;

class CameraRotate : public engine::Component {
public:
    DECLARE_COMPONENT(CameraRotate)
    static inline engine::Handle<CameraRotate> Instance;
    static inline float NowPosition = 0;  // the next city opens here
    VALUE(bool, AllowRotateInTutorial, false)
    VALUE(float, MaxDis, 500)  // units from the middle to an end
    VALUE(float, LerpSpeed, 5)

    engine::Quat SetMousePos(float position) const;  // the rotation that belongs to it
    void TurnAtOnce(engine::Quat rotation);
    bool CityUIShow() const { return mCityUIShow; }  // false while it turns

    void onCreated() override;
    void onLateUpdate() override;

private:
    void OnDown(const CityTouch& touch);
    bool FollowFinger(float way);  // false: it rests in this frame
    void Ease();
    void SetCityUIShow(bool show);

    float CurrentMousePos = 0, LastMousePos = 0;  // of this drag, and at the end of the one before
    float Speed = 0;
    float lastWay_ = 0;
    double mFingerDownTime = 0;
    bool mstartMove = false, mCityUIShow = true;
    engine::Quat mTaretRot{1, 0, 0, 0};
    engine::Subscription touches_;
};

}  // namespace game
