/*
 * Turns stored values into a running engine tween: begin picks the property and the value to
 * reach, then play adds the start value, the easing and the end callback.
 */
#include "ui/motion/tween_param.h"

namespace game {

using engine::ui::Tween;

// Null when the object is gone or the step is done by code, so callers must check before they use
// it.
Tween* TweenParam::begin(float seconds, bool toStart) const {
    if (!gameobject) return nullptr;
    switch (tweenType) {
        case TweenType::TweenPosition: return &Tween::position(*gameobject, seconds, toStart ? vecForm : vecTo);
        case TweenType::TweenScale: return &Tween::scale(*gameobject, seconds, toStart ? vecForm : vecTo);
        case TweenType::TweenRotation: return &Tween::rotation(*gameobject, seconds, toStart ? vecForm : vecTo);
        case TweenType::TweenColor: return &Tween::color(*gameobject, seconds, toStart ? colorForm : colorTo);
        case TweenType::TweenAlpha: return &Tween::alpha(*gameobject, seconds, toStart ? fForm : fTo);
        case TweenType::CustomTween: break;
    }
    return nullptr;
}

void TweenParam::play(bool reverse, Done callback) const {
    Tween* tween = begin(duration, reverse);
    if (!tween) {  // nothing to move: whoever waits for the end goes on
        if (callback) callback();
        return;
    }
    // Only a forward play sets the start: with fForm 0 and fTo 1 it begins at 0, while a reverse
    // play heads for 0 from the present alpha.
    if (!reverse) switch (tweenType) {
            case TweenType::TweenColor: tween->from = {colorForm.r, colorForm.g, colorForm.b, colorForm.a}; break;
            case TweenType::TweenAlpha: tween->from = engine::Vec4(fForm); break;
            default: tween->setFrom(vecForm);
        }
    // The curve is copied into the tween, which then doesn't depend on this TweenParam staying
    // alive.
    if (customCurve)
        tween->curve = [curve = animationCurve](float share) { return curve.Evaluate(share); };
    else
        tween->ease = method;
    tween->finished = std::move(callback);
}

void TweenParam::ImmediateToValue(bool toStart) const { begin(0, toStart); }

}  // namespace game
