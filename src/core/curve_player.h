// Plays an easing or a drawn curve over game time, or samples one between two numbers.
#pragma once
#include <functional>
#include <memory>

#include "core/animation_curve.h"
#include "core/ease.h"

namespace game {

// A curve as content describes it.
struct TimebasedCurveInfo {
    enum class WrapMode { Once = 0, Loop = 1, PingPong = 2 };
    WrapMode wrapMode = WrapMode::Once;
    float length = 1;  // seconds
    bool useEaseCurve = true;
    Ease::Type easeCurveType = Ease::Type::Linear;
    AnimationCurve animationCurve;

    static float WrapSeconds(float seconds, float length, WrapMode mode);
};

class TimebasedCurve {
public:
    explicit TimebasedCurve(std::shared_ptr<const TimebasedCurveInfo> data) : data(std::move(data)) {}
    std::shared_ptr<const TimebasedCurveInfo> data;
    float speed = 1;  // negative: backwards
    float time = 0;   // seconds

    void Start(bool rewind, float duration);  // a duration of 0 or less: the length of the curve
    float Step();                             // the value now
    void Inverse(bool backwards) { speed = backwards ? -std::abs(speed) : std::abs(speed); }
    bool IsTimeUp() const { return timeup_; }
    bool IsPlaying() const { return started_; }

private:
    float at(float part) const;
    double lastTime_ = 0;
    float duration_ = 0;
    bool timeup_ = false, started_ = false;
};

struct ValueCurveInfo {
    float from = 0, to = 0;
    bool useEaseCurve = true;
    Ease::Type easeCurveType = Ease::Type::Linear;
    AnimationCurve animationCurve;

    ValueCurveInfo(float from, float to, Ease::Type type) : from(from), to(to), easeCurveType(type) {}
    ValueCurveInfo(float from, float to, AnimationCurve curve)
        : from(from), to(to), useEaseCurve(false), animationCurve(std::move(curve)) {}
    float Sample(float part) const;  // 0 gives `to`, 1 gives `from`
};

}  // namespace game
