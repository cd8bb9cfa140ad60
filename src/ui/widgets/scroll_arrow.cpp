#include "ui/widgets/scroll_arrow.h"

namespace game {

DEFINE_COMPONENT(UIScrollArrow)

using engine::ui::setActive;

void UIScrollArrow::onLateUpdate() {
    auto* const list = object().get<BetterScrollView>();
    if (!list || !list->panel()) return;
    const engine::Vec4 clip = list->panel()->clipRegion();
    const engine::Vec2 half = list->panel()->size() / 2.0f;
    const engine::ui::Box& box = list->bounds();
    const auto movement = BetterScrollView::Movement(list->movement.value);
    const bool vertical = movement == BetterScrollView::Movement::Vertical;
    if (!vertical && movement != BetterScrollView::Movement::Horizontal) return;
    setActive(up, vertical && box.max.y > clip.y + half.y);
    setActive(down, vertical && box.min.y < clip.y - half.y);
    // Named after the way the content can be drawn, not after the side where it lies.
    setActive(right, !vertical && box.min.x < clip.x - half.x);
    setActive(left, !vertical && box.max.x > clip.x + half.x);
}

}  // namespace game
