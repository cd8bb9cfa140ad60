// The open and close animations of a window: chains of steps that start together. Authored ones stand in the layout:
//     "MailWindow": {"openTween": [["scale", "body", 0.2, [0.9, 0.9, 1], [1, 1, 1], "Out"], ["alpha", "", 0.2, 0, 1]]}
// Each: kind, path of the node below the window, seconds, from, to, ease; then the steps that follow it, as lists.
#pragma once
#include <string>

#include "ui/motion/curve_node.h"

namespace game {

struct AuthoredTween {
    std::string kind, node, ease;
    float seconds = 0.5f;
    std::vector<float> from, to;  // one number, three, or a colour's four
    std::vector<AuthoredTween> next;
};
bool read(const engine::Field& from, AuthoredTween& to);

class UITweenRunControl {
public:
    using Done = CurveNode::Done;
    using Chains = std::vector<std::unique_ptr<CurveNode>>;
    Chains openTween, closeTween;

    bool HasOpenTween() const { return !openTween.empty(); }
    bool HasCloseTween() const { return !closeTween.empty(); }
    // Without tweens the callback comes at once, and the result is false.
    bool PlayOpen(const Done& callback) { return CurveNode::PlayAll(openTween, callback); }
    bool PlayClose(const Done& callback) { return CurveNode::PlayAll(closeTween, callback); }

    // Steps done by code. Binding looks for the one that was authored as "custom"; creating adds one if there is none.
    void OpenCallBackBinding(CurveNode::Animation open, CurveNode::Restore restore = {});
    void CloseCallBackBinding(CurveNode::Animation close, CurveNode::Restore restore = {});
    void CreateCustomOpenCurve(CurveNode::Animation open, CurveNode::Restore restore = {});
    void CreateCustomCloseCurve(CurveNode::Animation close, CurveNode::Restore restore = {});
    static CurveNode* FindCustomNode(const Chains& chains);  // each step before its followers

    void ResetOpenAnimToEnd();
    void ResetOpenAnimToStar();
    void ResetCloseAnimToEnd();
    void ResetCloseAnimToStar();

    static Chains build(engine::Object& window, const std::vector<AuthoredTween>& authored);
};

}  // namespace game
