/*
 * Turns elapsed game time into curve values. Start sets the run length and the end to begin from;
 * each running Step adds the clock time since the previous one, scaled by speed, folds the sum by
 * the wrap mode and evaluates the curve there. ValueCurveInfo uses no clock: it blends two numbers
 * by a given fraction.
 */
#include "core/curve_player.h"

#include <algorithm>
#include <cmath>

#include "engine/base/clock.h"
#include "engine/base/log.h"

namespace game {

float TimebasedCurveInfo::WrapSeconds(float seconds, float length, WrapMode mode) {
    seconds = std::abs(seconds);
    if (mode == WrapMode::Once) return std::min(seconds, length);
    const float rest = std::fmod(seconds, length);
    // Odd passes run backwards: with a length of 2, 5 s falls in pass 2 and gives 1, while 3.5 s
    // falls in pass 1 and gives 2 - 1.5 = 0.5.
    const bool back = mode == WrapMode::PingPong && std::fmod(std::floor(seconds / length), 2.f) == 1;
    return back ? length - rest : rest;
}

float TimebasedCurve::at(float part) const {
    return data->useEaseCurve ? Ease::TypeToFunction(data->easeCurveType)(part) : data->animationCurve.Evaluate(part);
}

void TimebasedCurve::Start(bool rewind, float duration) {
    duration_ = duration > 0 ? duration : data->length;
    lastTime_ = engine::clock().time();
    // A finished Once run has cleared started_, so the next Start begins afresh even without
    // rewind.
    if (rewind || !started_) time = speed < 0 ? duration_ : 0;
    timeup_ = false;
    started_ = true;
}

float TimebasedCurve::Step() {
    const bool forward = speed >= 0;
    if (timeup_) return at(forward ? 1 : 0);
    if (!started_) {
        engine::warn("the curve didn't started, please call curve.Start() first");
        return at(forward ? 0 : 1);
    }
    const double now = engine::clock().time();
    time += float(now - std::exchange(lastTime_, now)) * speed;
    if (data->wrapMode == TimebasedCurveInfo::WrapMode::Once && (forward ? time >= duration_ : time <= 0)) {
        time = forward ? duration_ : 0;
        timeup_ = true;
        started_ = false;
        return at(forward ? 1 : 0);
    }
    const float seconds = TimebasedCurveInfo::WrapSeconds(time, duration_, data->wrapMode);
    return at(std::clamp(seconds / duration_, 0.f, 1.f));
}

float ValueCurveInfo::Sample(float part) const {
    const float a = useEaseCurve ? Ease::TypeToFunction(easeCurveType)(part) : animationCurve.Evaluate(part);
    return to * (1 - a) + a * from;
}

}  // namespace game
