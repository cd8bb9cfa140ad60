#include "ui/widgets/scroll_animation_list.h"

#include <algorithm>
#include <cmath>

#include "engine/base/clock.h"

namespace game {

DEFINE_VIEW(UIScrollAnimationUI)
DEFINE_COMPONENT(UIScrollAnimationList)

using engine::Vec2;
using engine::Vec3;
using engine::ui::Panel;

void UIScrollAnimationUI::OnClickItem() {
    if (auto* list = object().getInParents<UIScrollAnimationList>()) list->OnClickObj(*this);
}

void UIScrollAnimationList::onCreated() {
    initPos = object().localPosition();
    if (const auto* view = object().get<Panel>()) panelOffset = view->clipOffset();
    if (TargetCell) TargetCell->object().setActive(false);
}

UIScrollAnimationUI* UIScrollAnimationList::item(int index) const {
    return index >= 0 && std::size_t(index) < count_ ? items_[std::size_t(index)].ui.get() : nullptr;
}

void UIScrollAnimationList::show(std::vector<ScrollItem> items, int index) {
    if (!TargetCell) return;
    selected_ = nullptr;
    isDrag = false;
    momentum_ = 0;
    count_ = items.size();
    while (items_.size() < count_) {
        engine::Object& made = engine::copy(TargetCell->object(), &object());
        made.setName(std::to_string(items_.size()));
        items_.push_back({made.get<UIScrollAnimationUI>()});
    }
    for (std::size_t i = 0; i < items_.size(); ++i) {
        Item& one = items_[i];
        one.ui->object().setActive(i < count_);
        one.rest = one.shown = (vertical() ? -1.0f : 1.0f) * float(i) * cellSize();
        if (i >= count_) continue;
        one.ui->SetData(int(i), items[i], true);
        OnRefreshCallBack(*one.ui);
    }
    moveTo(0);
    OnUpdateScale();
    if (count_ > 0) JumpToCenter(item(index) ? index : int(count_ / 2));
}

void UIScrollAnimationList::OnRefresh() {
    for (std::size_t i = 0; i < count_; ++i) {
        items_[i].ui->SetData(int(i), items_[i].ui->Data(), true);
        OnRefreshCallBack(*items_[i].ui);
    }
}

void UIScrollAnimationList::CenterOn(UIScrollAnimationUI* item) {
    isDrag = false;
    if (!item || selected_ == item) return;
    if (selected_) OnLastCenterCallBack(*selected_);
    selected_ = item;
    OnCenterCallBack(*item);
    for (std::size_t i = 0; i < count_; ++i) items_[i].ui->SetCenter(items_[i].ui == item);
}

void UIScrollAnimationList::OnClickObj(UIScrollAnimationUI& item) {
    if (selected_ == &item)
        OnClickCenterObj(item);
    else
        CenterOn(&item);
}

// ---- motion

void UIScrollAnimationList::moveTo(float place) {
    if (place != place_) isBigDirection = place > place_;
    place_ = place;
    const Vec2 way = vertical() ? Vec2(0, place) : Vec2(place, 0);
    object().setLocalPosition(initPos + Vec3(way, 0));
    if (auto* view = object().get<Panel>()) view->setClipOffset(panelOffset - way);
}

void UIScrollAnimationList::OnUpdateScale() {
    const float reach = vertical() ? 750 : 1335, size = cellSize();
    const auto away = [&](const Item& one) { return (one.rest + place_) / reach; };  // from the middle
    const auto raw = [&](const Item& one) { return std::max(1 - std::abs(away(one)) * scaleValue, 0.1f); };
    for (std::size_t i = 0; i < count_; ++i) {
        Item& one = items_[i];
        const float from = away(one), distance = std::abs(from);
        const float scale = std::max(float(minScale), std::min(raw(one), 1.0f));
        // Closes the gaps that shrinking leaves between here and the middle.
        float closer = (1 - scale) * 0.5f * size;
        for (std::size_t j = 0; j < count_; ++j) {
            const float other = away(items_[j]);
            if (other * from <= 0 || std::abs(other) >= distance) continue;
            const float its = std::max(float(minScale), raw(items_[j]) > 0.98f ? 1.0f : raw(items_[j]));
            if (its != 1 && scale <= its) closer += (1 - its) * size;
        }
        if (closer < 0.1f) closer = 0;
        one.shown = from < 0 ? one.rest + closer : one.rest - closer;
        const float aside = (distance + distance * curveValue) * (distance * curveValue * offsetValue);
        engine::Object& node = one.ui->object();
        node.setLocalPosition(vertical() ? Vec3(aside, one.shown, 0) : Vec3(one.shown, aside, 0));
        if (one.ui->mSprIcon) one.ui->mSprIcon->object().setLocalScale(Vec3(scale));
        if (alphaValue > 0) node.getOrAdd<engine::ui::Widget>().setAlpha(1 - distance * alphaValue);
    }
}

// An item that has left the view on one side comes back on the other.
void UIScrollAnimationList::LoopItem() {
    const auto* view = object().get<Panel>();
    if (!view || !isLoop || int(count_) < loopCount) return;
    const auto [first, last] = std::minmax_element(items_.begin(), items_.begin() + std::ptrdiff_t(count_),
                                                   [](const Item& a, const Item& b) { return a.rest < b.rest; });
    const float half = (vertical() ? view->height() : view->width()) / 2;
    if (isBigDirection) {
        if (std::abs(place_ + last->shown) > half) last->rest = first->rest - cellSize();
    } else if (std::abs(place_ + first->shown) > half) {
        first->rest = last->rest + cellSize();
    }
}

void UIScrollAnimationList::press(bool pressed) {
    const bool dragged = finger_.press(pressed);
    if (pressed) momentum_ = 0;
    if (pressed || !dragged || !count_) return;
    // The one that the list would come to rest at.
    Vec3 momentum(momentum_, 0, 0);
    const float goal = place_ + engine::ui::dampen(momentum, 9, 2).x;
    const auto nearest = std::min_element(
        items_.begin(), items_.begin() + std::ptrdiff_t(count_),
        [&](const Item& a, const Item& b) { return std::abs(a.rest + goal) < std::abs(b.rest + goal); });
    CenterOn(nearest->ui);
}

void UIScrollAnimationList::drag() {
    if (!working() || !count_) return;
    isDrag = true;
    const Vec3 offset = finger_.drag(object(), true);
    const float way = vertical() ? offset.y : offset.x;
    momentum_ += way * 0.35f * 0.67f;
    moveTo(place_ + way);
}

void UIScrollAnimationList::onLateUpdate() {
    if (!count_) return;
    const float seconds = engine::clock().realDeltaTime();
    if (isDrag) {
        Vec3 momentum(momentum_, 0, 0);
        engine::ui::dampen(momentum, 9, seconds);
        momentum_ = momentum.x;
    } else {
        const auto chosen = std::ranges::find(items_, selected_, &Item::ui);
        if (chosen == items_.end() || std::abs(place_ + chosen->rest) < 0.01f) return;
        const float next = engine::ui::approach(place_, -chosen->rest, springStrength, seconds);
        moveTo(std::abs(next + chosen->rest) < 0.2f ? -chosen->rest : next);
    }
    LoopItem();
    OnUpdateScale();
}

}  // namespace game
