// One tween of a node, with the values that a template gives it.
#pragma once
#include <functional>

#include "core/animation_curve.h"
#include "engine/scene/object.h"
#include "engine/ui/tween.h"

namespace game {

enum class TweenType {
    TweenPosition = 0,
    TweenScale = 1,
    TweenRotation = 2,
    TweenColor = 3,
    TweenAlpha = 4,
    CustomTween = 5,  // done by code
};

struct TweenParam {
    using Done = std::function<void()>;

    TweenType tweenType = TweenType::TweenPosition;
    engine::Handle<engine::Object> gameobject;
    engine::ui::Ease method = engine::ui::Ease::Linear;
    float duration = 0.5f;  // seconds
    bool customCurve = false;
    AnimationCurve animationCurve;      // in place of the method
    engine::Vec3 vecForm{0}, vecTo{1};  // place, size or angles in degrees
    engine::Color colorForm, colorTo;
    float fForm = 0, fTo = 1;  // alpha

    void ForwardPlay(Done callback) const { play(false, std::move(callback)); }
    void ReversePlay(Done callback) const { play(true, std::move(callback)); }  // from where it stands
    void ImmediateToValue(bool toStart = false) const;

private:
    engine::ui::Tween* begin(float seconds, bool toStart) const;
    void play(bool reverse, Done callback) const;
};

}  // namespace game
