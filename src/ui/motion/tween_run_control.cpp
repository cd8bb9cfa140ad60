/*
 * Builds the open and close animations of a window from authored lists and lets code hook into
 * them. read turns a layout field into AuthoredTween values, and build makes a CurveNode of each,
 * with its followers below it. Code joins in through the first custom step that FindCustomNode
 * meets, or through one that is added when there is none. Binding therefore has to come after the
 * chains are built and before they play.
 */
#include "ui/motion/tween_run_control.h"

#include "engine/base/log.h"
#include "engine/scene/component.h"

namespace game {

using TweenEase = engine::ui::Ease;

bool read(const engine::Field& from, AuthoredTween& to) {
    // Kind, node, seconds, from and to are required. The ease is optional, but followers begin at
    // index 6, so a step that has some must name its ease too.
    if (from.list.size() < 5) return false;
    to.kind = from.list[0].text;
    to.node = from.list[1].text;
    const auto numbers = [](const engine::Field& field) {
        return std::vector<float>(field.numbers.begin(), field.numbers.end());
    };
    to.from = numbers(from.list[3]);
    to.to = numbers(from.list[4]);
    if (from.list.size() > 5) to.ease = from.list[5].text;
    // Emptied so that a value that is read into twice doesn't collect the followers of both.
    to.next.clear();
    // One bad follower fails the whole step, and what was read so far stays in the output.
    for (std::size_t i = 6; i < from.list.size(); ++i)
        if (!read(from.list[i], to.next.emplace_back())) return false;
    return engine::read(from.list[2], to.seconds);
}

namespace {

template <class E> struct Name {
    std::string_view name;
    E value;
};
constexpr Name<TweenType> kinds[] = {{"position", TweenType::TweenPosition}, {"scale", TweenType::TweenScale},
                                     {"rotation", TweenType::TweenRotation}, {"color", TweenType::TweenColor},
                                     {"alpha", TweenType::TweenAlpha},       {"custom", TweenType::CustomTween}};
constexpr Name<TweenEase> eases[] = {
    {"Linear", TweenEase::Linear},     {"In", TweenEase::In},
    {"Out", TweenEase::Out},           {"InOut", TweenEase::InOut},
    {"BounceIn", TweenEase::BounceIn}, {"BounceOut", TweenEase::BounceOut},
};
template <class E, std::size_t N> E valueOf(const Name<E> (&names)[N], const std::string& name, E otherwise) {
    // Names must match exactly, capitals included. An empty name takes the fallback without a
    // warning, an unknown one with it.
    const auto* found = std::ranges::find(names, name, &Name<E>::name);
    if (found != std::end(names)) return found->value;
    if (!name.empty()) engine::warn("a window's animation can't be \"", name, "\"");
    return otherwise;
}

std::unique_ptr<CurveNode> nodeOf(engine::Object& window, const AuthoredTween& authored) {
    auto node = std::make_unique<CurveNode>();
    // A kind that isn't known becomes a custom step. Unless code binds an animation to it, it ends
    // at once and its followers still play.
    node->tweenType = valueOf(kinds, authored.kind, TweenType::CustomTween);
    node->method = valueOf(eases, authored.ease, TweenEase::Linear);
    node->duration = authored.seconds;
    // An empty path means the window itself. When the path leads nowhere the step is kept: it has
    // nothing to move, ends at once and lets its followers go on.
    node->gameobject = authored.node.empty() ? &window : window.find(authored.node);
    if (!node->gameobject) engine::warn(window.name(), " has no ", authored.node, " to animate");
    const auto number = [](const std::vector<float>& all, std::size_t i, float otherwise) {
        return i < all.size() ? all[i] : otherwise;
    };
    // The same numbers are stored in all three forms, and the kind decides later which one is
    // used. [0.5] gives alpha 0.5, vector (0.5, 0, 0) and colour (0.5, 1, 1, 1), so a colour of
    // three numbers is opaque.
    for (const auto& [all, vector, color, alpha] :
         {std::tuple(&authored.from, &node->vecForm, &node->colorForm, &node->fForm),
          std::tuple(&authored.to, &node->vecTo, &node->colorTo, &node->fTo)}) {
        *alpha = number(*all, 0, 1);
        *vector = {number(*all, 0, 0), number(*all, 1, 0), number(*all, 2, 0)};
        *color = {number(*all, 0, 1), number(*all, 1, 1), number(*all, 2, 1), number(*all, 3, 1)};
    }
    // build and nodeOf call each other, one level of followers at a time, until a step has none.
    node->nextTweenNode = UITweenRunControl::build(window, authored.next);
    return node;
}

void bind(CurveNode* node, CurveNode::Animation animation, CurveNode::Restore restore) {
    if (!node) return;
    node->animationCallback = std::move(animation);
    node->animationRestore = std::move(restore);
}
void create(UITweenRunControl::Chains& chains, CurveNode::Animation animation, CurveNode::Restore restore) {
    // A custom step at any depth is enough to stop here. It keeps the callbacks it has, and the
    // new ones are dropped.
    if (UITweenRunControl::FindCustomNode(chains)) return;
    // Added at the top level, so it starts together with the first steps instead of after them.
    auto& node = chains.emplace_back(std::make_unique<CurveNode>());
    node->tweenType = TweenType::CustomTween;
    bind(node.get(), std::move(animation), std::move(restore));
}

}  // namespace

UITweenRunControl::Chains UITweenRunControl::build(engine::Object& window, const std::vector<AuthoredTween>& authored) {
    Chains chains;
    for (const AuthoredTween& one : authored) chains.push_back(nodeOf(window, one));
    return chains;
}

CurveNode* UITweenRunControl::FindCustomNode(const Chains& chains) {
    for (const auto& node : chains) {
        // Further custom steps behind this one are never reached. The pointer belongs to the
        // chains and is good only as long as its node stays in them.
        if (node->tweenType == TweenType::CustomTween) return node.get();
        if (CurveNode* found = FindCustomNode(node->nextTweenNode)) return found;
    }
    return nullptr;
}

void UITweenRunControl::OpenCallBackBinding(CurveNode::Animation open, CurveNode::Restore restore) {
    // Without a custom step both callbacks are dropped silently; CreateCustomOpenCurve is the way
    // to have one in any case.
    bind(FindCustomNode(openTween), std::move(open), std::move(restore));
}
void UITweenRunControl::CloseCallBackBinding(CurveNode::Animation close, CurveNode::Restore restore) {
    bind(FindCustomNode(closeTween), std::move(close), std::move(restore));
}
void UITweenRunControl::CreateCustomOpenCurve(CurveNode::Animation open, CurveNode::Restore restore) {
    create(openTween, std::move(open), std::move(restore));
}
void UITweenRunControl::CreateCustomCloseCurve(CurveNode::Animation close, CurveNode::Restore restore) {
    create(closeTween, std::move(close), std::move(restore));
}

void UITweenRunControl::ResetOpenAnimToEnd() {
    // Goes through the first steps and their direct followers; steps deeper in a chain keep their
    // present state.
    for (const auto& node : openTween) node->ResetToEnd();
}
void UITweenRunControl::ResetOpenAnimToStar() {
    for (const auto& node : openTween) node->ResetToStar();
}
void UITweenRunControl::ResetCloseAnimToEnd() {
    for (const auto& node : closeTween) node->ResetToEnd();
}
void UITweenRunControl::ResetCloseAnimToStar() {
    for (const auto& node : closeTween) node->ResetToStar();
}

}  // namespace game
