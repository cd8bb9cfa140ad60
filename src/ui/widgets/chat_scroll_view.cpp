#include "ui/widgets/chat_scroll_view.h"

#include <algorithm>
#include <cmath>

#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/ui/screen.h"

namespace game {

DEFINE_VIEW(ChatScrollObj)
DEFINE_COMPONENT(UIChatScrollView)

using engine::Vec2;
using engine::Vec3;
using engine::Vec4;
using engine::ui::Box;
using engine::ui::Panel;

namespace {
constexpr Vec3 chatParked(1000000, 1000000, 0);
constexpr float chatAtRest = 0.0001f / engine::ui::unit, chatWheelStep = 0.05f / engine::ui::unit;
}  // namespace

Box ChatScrollObj::GetBounds() const { return engine::ui::boundsOf(&object()); }

void UIChatScrollView::onCreated() {
    if (Panel* view = panel(); view && !view->clips()) view->setClip(Panel::Clip::Soft);
    if (TargetCell) TargetCell->object().setActive(false);
}

// ---- the view

float UIChatScrollView::viewLength() const {
    const Vec4 clip = panel()->clipRegion();
    return vertical() ? clip.w : clip.z;
}
float UIChatScrollView::viewStart() const {
    const Vec4 clip = panel()->clipRegion();
    return vertical() ? -(clip.y + clip.w / 2) : clip.x - clip.z / 2;
}

bool UIChatScrollView::exceedsView() const {
    if (items_.empty()) return false;
    if (showCount < count()) return true;
    return std::nearbyint(items_.front().start) < std::nearbyint(viewStart()) ||
           std::nearbyint(items_.back().end) > std::nearbyint(viewEnd());
}

float UIChatScrollView::missing() const {
    if (items_.empty() || !showCount) return 0;
    const float toStart = items_[std::size_t(curIndex)].start - viewStart();
    if (curIndex == 0 && toStart > 0) return toStart;
    if (!lastHasCell()) return 0;
    const float toEnd = std::min(0.0f, items_.back().end - viewEnd());
    return curIndex == 0 ? std::max(toEnd, toStart) : toEnd;
}

void UIChatScrollView::notify() {
    const bool toEnd = count() < 2 || lastHasCell();
    if (toEnd == mIsToEnd) return;
    mIsToEnd = toEnd;
    toEndNotif(toEnd);
}

// ---- cells

ChatScrollObj* UIChatScrollView::takeCell(const std::string& view) {
    if (auto& free = free_[view]; !free.empty()) {
        ChatScrollObj* cell = free.back();
        free.pop_back();
        return cell;
    }
    const engine::Object* original =
        view.empty() ? nodeOf(TargetCell.get()) : static_cast<const engine::Object*>(engine::ui::viewTemplate(view));
    if (!original) return nullptr;
    engine::Object& made = engine::copy(*original, &object());
    made.resetLocal();
    made.setActive(true);
    auto* cell = made.get<ChatScrollObj>();
    if (cell)
        createScrollobj(*cell);
    else
        engine::destroy(&made);
    return cell;
}

void UIChatScrollView::bind(int index) {
    Item& item = items_[std::size_t(index)];
    if (item.cell) return;
    item.cell = takeCell(item.view);
    if (item.cell)
        item.cell->SetData(index, item.data, true);
    else
        engine::error("a chat list has no cell ", item.view);
}

// Its start, or its end, goes to the cursor.
void UIChatScrollView::place(Item& item, float cursor, bool forwards) {
    const Box box = item.cell ? item.cell->GetBounds() : Box();
    const float length = vertical() ? box.size().y : box.size().x;
    item.start = forwards ? cursor : cursor - length;
    item.end = item.start + length;
    if (!item.cell) return;
    const Vec4 clip = panel()->clipRegion();
    Vec3 at = item.cell->object().localPosition();
    if (vertical()) {
        at.x = HorizontalPivot(horizontalPivot.value) == HorizontalPivot::Left ? clip.x - clip.z / 2 - box.min.x
                                                                               : clip.x + clip.z / 2 - box.max.x;
        at.y = -item.start - box.max.y;
    } else {
        at.x = item.start - box.min.x;
        at.y = VerticalPivot(verticalPivot.value) == VerticalPivot::Up ? clip.y + clip.w / 2 - box.max.y
                                                                       : clip.y - clip.w / 2 - box.min.y;
    }
    item.cell->object().setLocalPosition({at.x, at.y, 0});
}

void UIChatScrollView::fillForwards(int index, float cursor) {
    for (; index < count() && std::nearbyint(cursor) < std::nearbyint(viewEnd()); ++index) {
        bind(index);
        Item& item = items_[std::size_t(index)];
        place(item, cursor, true);
        ++showCount;
        cursor = item.end + space;
    }
}

void UIChatScrollView::fillBackwards(int index, float cursor) {
    for (; index >= 0 && cursor > viewStart(); --index) {
        bind(index);
        Item& item = items_[std::size_t(index)];
        place(item, cursor, false);
        curIndex = index;
        ++showCount;
        cursor = item.start - space;
    }
}

void UIChatScrollView::recycle(Item& item) {
    ChatScrollObj* const cell = item.cell;
    item.cell = nullptr;
    if (!cell) return;
    cell->object().setLocalPosition(chatParked);
    cell->SetNullData();
    cell->OnReset();
    free_[item.view].emplace_back(cell);
}

void UIChatScrollView::recycleAll() {
    for (int i = curIndex; i <= last(); ++i) recycle(items_[std::size_t(i)]);
    curIndex = showCount = 0;
}

// ---- entries

void UIChatScrollView::append(ScrollItem item) {
    std::string view = templateOf ? templateOf(item) : std::string();
    items_.push_back({std::move(item), std::move(view), nullptr});
    rest();
}

void UIChatScrollView::rest() { mMomentum = mSpring = 0; }

void UIChatScrollView::AddObj(ScrollItem item) {
    const bool wasAtEnd = lastHasCell();
    append(std::move(item));
    if (!panel()) return;
    if (count() == 1)
        fillForwards(0, viewStart());
    else if (wasAtEnd)
        fillForwards(count() - 1, items_[std::size_t(count()) - 2].end + space);
    mCanMove = exceedsView();
    notify();
}

void UIChatScrollView::AddToEnd(ScrollItem item) {
    if (panel() && (exceedsView() || curIndex > 0)) {
        append(std::move(item));
        ToLow();
    } else {
        AddObj(std::move(item));
        MoveToEnd(false);
    }
}

void UIChatScrollView::addToEnds(std::vector<ScrollItem> items) {
    if (!panel()) return;
    rest();
    for (ScrollItem& item : items)
        if (exceedsView())
            append(std::move(item));
        else
            AddObj(std::move(item));
    ToLow();
}

void UIChatScrollView::Clear() {
    recycleAll();
    items_.clear();
    mCanMove = false;
    rest();
}

void UIChatScrollView::ToLow() {
    mCanMove = exceedsView();
    if (mCanMove) {
        recycleAll();
        fillBackwards(count() - 1, viewEnd());
    }
    notify();
}

void UIChatScrollView::ToTop() {
    recycleAll();
    if (panel()) fillForwards(0, viewStart());
    notify();
}

ChatScrollObj* UIChatScrollView::cell(int index) const {
    return index >= 0 && index < count() ? items_[std::size_t(index)].cell.get() : nullptr;
}

// ---- places

void UIChatScrollView::scrollBy(float way) {
    if (items_.empty() || way == 0) return;
    const Vec2 offset = vertical() ? Vec2(0, way) : Vec2(-way, 0);
    object().setLocalPosition(object().localPosition() + Vec3(offset, 0));
    panel()->setClipOffset(panel()->clipOffset() - offset);

    // One cell always stays: the others find their places by it.
    for (; showCount > 1 && items_[std::size_t(curIndex)].end < viewStart(); ++curIndex, --showCount)
        recycle(items_[std::size_t(curIndex)]);
    for (; showCount > 1 && items_[std::size_t(last())].start > viewEnd(); --showCount)
        recycle(items_[std::size_t(last())]);
    if (!showCount) return ToLow();  // the view had no size before
    fillForwards(last() + 1, items_[std::size_t(last())].end + space);
    fillBackwards(curIndex - 1, items_[std::size_t(curIndex)].start - space);
    notify();
}

void UIChatScrollView::MoveRelative(Vec3 offset) {
    const float way = vertical() ? offset.y : -offset.x;
    if (panel() && std::nearbyint(std::abs(way)) < std::nearbyint(viewLength())) scrollBy(way);
}

void UIChatScrollView::MoveToEnd(bool inside) {
    if (items_.empty() || !lastHasCell()) return;
    const float way = items_.back().end - viewEnd();
    if (inside ? way < 0 : way > 0) scrollBy(way);
}

void UIChatScrollView::MoveToStart(bool inside) {
    if (items_.empty() || curIndex > 0 || !showCount) return;
    const float way = items_.front().start - viewStart();
    if (inside ? way > 0 : way < 0) scrollBy(way);
}

void UIChatScrollView::SetViewWidth(float width) {
    Panel* const view = panel();
    if (!view) return;
    view->setSize(width, view->height());
    ForwardComposing(curIndex);
}

void UIChatScrollView::SetViewHeight(float height) {
    Panel* const view = panel();
    if (!view) return;
    const float more = height - view->height();
    view->setSize(view->width(), height);
    if (vertical())
        scrollBy(more / 2);  // the upper edge has moved by this
    else
        ForwardComposing(curIndex);
    MoveToEnd(true);
    MoveToStart(true);
    mCanMove = exceedsView();
}

void UIChatScrollView::ForwardComposing(int index) {
    if (index < curIndex || index > last()) return;
    float cursor = items_[std::size_t(index)].start;
    for (int i = index; i <= last(); ++i) {
        Item& item = items_[std::size_t(i)];
        place(item, cursor, true);
        cursor = item.end + space;
    }
    fillForwards(last() + 1, cursor);
    MoveToEnd(true);
    MoveToStart(true);
    mCanMove = exceedsView();
    notify();
}

// ---- motion

void UIChatScrollView::press(bool pressed) {
    finger_.press(pressed);
    if (!working() || !panel()) return;
    mPressed = pressed && mCanMove;
    if (!mCanMove) return;
    if (pressed)
        rest();
    else
        mSpring = missing();
}

void UIChatScrollView::drag() {
    if (!working() || !mPressed) return;
    const Vec3 offset = finger_.drag(object(), smoothDragStart);
    float way = vertical() ? offset.y : -offset.x;
    mMomentum += way * momentumAmount * 0.01f * 0.67f;
    if (std::abs(missing()) > 1) {
        way /= 2;
        mMomentum /= 2;
    }
    MoveRelative(vertical() ? Vec3(0, way, 0) : Vec3(-way, 0, 0));
}

void UIChatScrollView::scroll(float wheel) {
    if (!working() || !mCanMove || scrollWheelFactor == 0) return;
    if (mScroll * wheel < 0) mScroll = 0;
    mScroll += scrollWheelFactor * wheel;
}

void UIChatScrollView::onLateUpdate() {
    if (mMomentum == 0 && mScroll == 0 && mSpring == 0) return;
    const float seconds = engine::clock().realDeltaTime();
    Vec3 momentum(mMomentum + (vertical() ? -mScroll : mScroll) * chatWheelStep, 0, 0);
    if (mPressed) {
        mScroll = 0;
        engine::ui::dampen(momentum, 9, seconds);
        mMomentum = momentum.x;
        return;
    }
    if (mSpring != 0) {
        const float left = engine::ui::approach(mSpring, 0, 10, seconds), step = mSpring - left;
        const bool arrives = std::abs(step) <= 0.01f;
        scrollBy(arrives ? mSpring : step);
        mSpring = arrives ? 0 : left;
    }
    if (std::abs(momentum.x) <= chatAtRest) {
        mMomentum = mScroll = 0;
        return;
    }
    mScroll = engine::ui::approach(mScroll, 0, 20, seconds);
    const float step = engine::ui::dampen(momentum, dampenStrength, seconds).x;
    mMomentum = momentum.x;
    MoveRelative(vertical() ? Vec3(0, step, 0) : Vec3(-step, 0, 0));
    if (const float back = missing(); std::abs(back) >= 0.1f) mSpring = back;
}

}  // namespace game
