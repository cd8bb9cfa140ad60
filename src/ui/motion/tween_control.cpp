/*
 * Starts a list of tweens and an optional coded animation together and calls back when the last of
 * them has ended.
 */
#include "ui/motion/tween_control.h"

#include <memory>

namespace game {

void UITweenControl::run(bool reverse, const Animation& animation, Done callback) const {
    const std::size_t parts = tweenList.size() + (animation ? 1 : 0);
    if (parts == 0 && callback) callback();
    // The copies share one count: two tweens and an animation make 3. With no parts none is handed
    // out.
    const Done ended = [left = std::make_shared<std::size_t>(parts), callback = std::move(callback)] {
        if (--*left == 0 && callback) callback();
    };
    for (const TweenParam& tween : tweenList) reverse ? tween.ReversePlay(ended) : tween.ForwardPlay(ended);
    if (animation) animation(ended);
}

void UITweenControl::ImmediateToValue() const {
    for (const TweenParam& tween : tweenList) tween.ImmediateToValue();
}

}  // namespace game
