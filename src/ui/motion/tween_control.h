// A simpler pair of animations: tweens that play forwards to open and backwards to close.
#pragma once
#include <vector>

#include "ui/motion/tween_param.h"

namespace game {

class UITweenControl {
public:
    using Done = TweenParam::Done;
    using Animation = std::function<void(Done)>;  // calls back when it has ended

    std::vector<TweenParam> tweenList;
    Animation openAnimation, closeAnimation;  // run beside the tweens

    bool HasTween() const { return !tweenList.empty(); }
    // Calls back once, when all parts have ended.
    void Open(Done callback) const { run(false, openAnimation, std::move(callback)); }
    void Close(Done callback) const { run(true, closeAnimation, std::move(callback)); }
    void ImmediateToValue() const;

private:
    void run(bool reverse, const Animation& animation, Done callback) const;
};

}  // namespace game
