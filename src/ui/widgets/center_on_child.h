// Lets a list come to rest with one of its children in the middle. Stands on the node whose children these are, which
// is usually that of the list itself.
#pragma once
#include "ui/widgets/better_scroll_view.h"

namespace game {

class UICenterBetterOnChild : public engine::Component {
public:
    DECLARE_COMPONENT(UICenterBetterOnChild)
    using Node = engine::Object;
    VALUE(float, springStrength, 8)
    // A drag that is longer goes one child on, however short of it the list stands. Needs a sorted grid on the node.
    VALUE(float, nextPageThreshold, 0)
    engine::ui::Callback<> onFinished;     // the centred child has arrived
    engine::ui::Callback<Node*> onCenter;  // it has been chosen; none: there is none
    Node* centeredObject() const { return mCenteredObject; }
    void Recenter();
    void CenterOn(Node* target);

    void onEnabled() override;
    void onStarted() override { Recenter(); }
    void onDisabled() override;

private:
    bool findList();
    void CenterOn(Node* target, engine::Vec3 panelCenter);
    Node* nextPage(Node* chosen) const;
    engine::Handle<BetterScrollView> mScrollView;
    engine::Handle<Node> mCenteredObject;
    engine::Subscriptions finished_;
};

}  // namespace game
