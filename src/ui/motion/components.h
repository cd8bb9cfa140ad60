// Motion that decorates a screen: components for layouts and for objects that windows make.
#pragma once
#include "core/curve_player.h"
#include "core/timers.h"
#include "engine/scene/component.h"
#include "engine/ui/tween.h"

namespace game {

// Runs clockwise along the edge of a widget.
class StraightAround : public engine::Component {
public:
    DECLARE_COMPONENT(StraightAround)
    VALUE(float, Speed, 200)  // units a second
    REF(engine::Object, mTarget)
    void SetTarget(engine::Object* target);
    void onUpdate() override;

private:
    engine::Vec3 leftBottom{0}, rightTop{0}, currentPoint{0};  // in the target's space
    engine::Vec3 targetPos{0};
};

class Rotate : public engine::Component {
public:
    DECLARE_COMPONENT(Rotate)
    VALUE(bool, autoRotate, false)
    VALUE(float, speed, -500)  // degrees a second
    bool isActive = false;
    void onUpdate() override;
};

// Turns with the game's time, so that all of them stand alike.
class KorRotation : public engine::Component {
public:
    DECLARE_COMPONENT(KorRotation)
    VALUE(engine::Vec3, rotationDir, engine::Vec3(0))  // degrees a second about each axis
    void onUpdate() override;
};

// Its object appears a moment after the screen.
class Delay : public engine::Component {
public:
    DECLARE_COMPONENT(Delay)
    VALUE(float, delayTime, 1)  // seconds
    void onEnabled() override;

private:
    bool m_enableMySelf = false;
    TimerCtrl timers_;
};

// Moves along a curve of its own for each axis.
namespace TweenPositionExtend {
engine::ui::Tween& Begin(engine::Object& go, float duration, ValueCurveInfo xValue, ValueCurveInfo yValue,
                         ValueCurveInfo zValue, bool worldSpace = false);
}

}  // namespace game
