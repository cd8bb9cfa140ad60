#include "ui/widgets/center_on_child.h"

#include <algorithm>
#include <cmath>

#include "engine/base/log.h"
#include "engine/ui/touch.h"

namespace game {

DEFINE_COMPONENT(UICenterBetterOnChild)

using engine::Vec2;
using engine::Vec3;
using engine::ui::Panel;
using engine::ui::PanelSpring;

bool UICenterBetterOnChild::findList() {
    if (mScrollView) return true;
    mScrollView = object().getInParents<BetterScrollView>();
    if (!mScrollView) {
        engine::warn(className(), " requires ", BetterScrollView::kind, " on a parent object in order to work");
        setEnabled(false);
        return false;
    }
    mScrollView->centerOnChild = this;
    const auto again = [this] {
        if (working()) Recenter();
    };
    finished_ += mScrollView->onDragFinished.add(again);
    for (engine::ui::ScrollBar* bar : {mScrollView->horizontalScrollBar.get(), mScrollView->verticalScrollBar.get()})
        if (bar) finished_ += bar->dragFinished.add(again);
    return true;
}

void UICenterBetterOnChild::onEnabled() {
    if (mScrollView) mScrollView->centerOnChild = this;
    Recenter();
}

void UICenterBetterOnChild::onDisabled() {
    if (mScrollView) mScrollView->centerOnChild = nullptr;
}

static Vec3 middleOf(const Panel& view) {
    const auto corners = view.worldCorners();
    return (corners[0] + corners[2]) * 0.5f;
}

void UICenterBetterOnChild::Recenter() {
    if (!findList() || !mScrollView->panel()) return;
    const Vec3 center = middleOf(*mScrollView->panel());
    // Where the list would come to rest by itself.
    const engine::Object& content = mScrollView->object();
    Vec3 momentum = mScrollView->currentMomentum() * float(mScrollView->momentumAmount);
    const Vec3 way = engine::ui::dampen(momentum, 9, 2) * 0.01f;
    const Vec3 picked = center - (content.toWorld(way) - content.toWorld(Vec3(0)));
    Node* chosen = nullptr;
    float nearest = 0;
    for (Node* child : object().children()) {
        if (!child->active() || child->dying()) continue;
        const Vec3 apart = child->position() - picked;
        if (const float distance = glm::dot(apart, apart); !chosen || distance < nearest) {
            chosen = child;
            nearest = distance;
        }
    }
    if (!chosen) return;
    if (nextPageThreshold > 0 && engine::ui::currentTouch() && mCenteredObject == chosen) chosen = nextPage(chosen);
    CenterOn(chosen, center);
}

engine::Object* UICenterBetterOnChild::nextPage(Node* chosen) const {
    const Vec2 total = engine::ui::currentTouch()->totalDelta;
    const auto movement = BetterScrollView::Movement(mScrollView->movement.value);
    const float way = movement == BetterScrollView::Movement::Horizontal ? total.x
                      : movement == BetterScrollView::Movement::Vertical ? total.y
                                                                         : glm::length(total);
    if (std::abs(way) <= nextPageThreshold) return chosen;
    const auto* grid = object().get<engine::ui::Grid>();
    if (!grid || !grid->sorted) {
        engine::warn(className(), ": the next-page threshold needs a sorted grid");
        return chosen;
    }
    const std::vector<Node*> pages = grid->cells();
    const auto at = std::find(pages.begin(), pages.end(), chosen);
    if (at == pages.end()) return chosen;
    if (way > 0) return at == pages.begin() ? chosen : *(at - 1);
    return at + 1 == pages.end() ? chosen : *(at + 1);
}

void UICenterBetterOnChild::CenterOn(Node* target) {
    if (mScrollView && mScrollView->panel()) CenterOn(target, middleOf(*mScrollView->panel()));
}

void UICenterBetterOnChild::CenterOn(Node* target, Vec3 panelCenter) {
    mCenteredObject = mScrollView && mScrollView->panel() ? target : nullptr;
    if (mCenteredObject) {
        engine::Object& content = mScrollView->object();
        Vec3 offset = content.toLocal(target->position()) - content.toLocal(panelCenter);
        if (!mScrollView->canMoveHorizontally()) offset.x = 0;
        if (!mScrollView->canMoveVertically()) offset.y = 0;
        offset.z = 0;
        PanelSpring::start(content, content.localPosition() - offset, springStrength).finished = onFinished.get();
    }
    onCenter(mCenteredObject);
}

}  // namespace game
