/*
 * Plays trees of animation steps: Play runs one step, its end starts the followers through
 * PlayNextNode, and PlayAll calls back when the last branch is through.
 */
#include "ui/motion/curve_node.h"

namespace game {

bool CurveNode::PlayAll(const std::vector<std::unique_ptr<CurveNode>>& nodes, const Done& callback) {
    if (nodes.empty()) {
        if (callback) callback();
        return false;
    }
    // Set before the first step starts, since a step may end within Play. Three nodes call back on
    // the third end, so an animation must report its end exactly once.
    const auto left = std::make_shared<std::size_t>(nodes.size());
    for (const auto& node : nodes)
        node->Play([left, callback] {
            if (--*left == 0 && callback) callback();
        });
    return true;
}

void CurveNode::Play(Done callback) {
    // If the node is destroyed before its step ends, its followers don't start and the callback
    // doesn't come.
    Done next = [self = engine::Handle<CurveNode>(this), callback = std::move(callback)] {
        if (self) self->PlayNextNode(callback);
    };
    if (!active)
        next();
    else if (tweenType != TweenType::CustomTween)
        ForwardPlay(std::move(next));
    else if (animationCallback)
        animationCallback(std::move(next));
    else
        next();
}

void CurveNode::PlayNextNode(Done callback) { PlayAll(nextTweenNode, callback); }

void CurveNode::jump(CurveRestore to) const {
    if (tweenType != TweenType::CustomTween)
        ImmediateToValue(to == CurveRestore::ToStar);
    else if (animationRestore)
        animationRestore(to);
}
void CurveNode::reset(CurveRestore to) {
    jump(to);
    for (const auto& next : nextTweenNode) next->jump(to);
}

}  // namespace game
