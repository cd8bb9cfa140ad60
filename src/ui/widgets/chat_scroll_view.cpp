#include "ui/widgets/chat_scroll_view.h"

#include <algorithm>
#include <cmath>

#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/ui/scroll_motion.h"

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

void UIChatScrollView::rest() {
    mMomentum = Vec3(0);
    engine::ui::PanelSpring::stop(object());
}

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
    const Vec3 offset = offsetBy(way);
    object().setLocalPosition(object().localPosition() + offset);
    panel()->setClipOffset(panel()->clipOffset() - Vec2(offset));
    refill();
}

void UIChatScrollView::refill() {
    mLastPos = object().localPosition();
    if (items_.empty() || !panel()) return;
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
    rest();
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

void UIChatScrollView::springBack() {
    if (const float back = missing(); std::abs(back) >= 0.1f)
        engine::ui::PanelSpring::start(object(), object().localPosition() + offsetBy(back), 10);
}

void UIChatScrollView::press(bool pressed) {
    finger_.press(pressed);
    if (!working() || !panel()) return;
    mPressed = pressed && mCanMove;
    if (!mCanMove) return;
    if (!pressed) return springBack();
    engine::ui::stop(object(), mMomentum, mScroll);
}

void UIChatScrollView::drag() {
    if (!working() || !mPressed) return;
    Vec3 offset = finger_.drag(object(), smoothDragStart);
    offset = vertical() ? Vec3(0, offset.y, 0) : Vec3(offset.x, 0, 0);
    engine::ui::pull(mMomentum, offset, momentumAmount * 0.01f);
    if (std::abs(missing()) > 1) {
        offset /= 2;
        mMomentum /= 2;
    }
    MoveRelative(offset);
}

void UIChatScrollView::scroll(float wheel) {
    if (working() && mCanMove) engine::ui::turnWheel(mScroll, scrollWheelFactor * wheel);
}

void UIChatScrollView::onLateUpdate() {
    const float seconds = engine::clock().realDeltaTime();
    const Vec2 axes = vertical() ? Vec2(0, 1) : Vec2(1, 0);
    if (mPressed) {
        engine::ui::hold(mMomentum, mScroll, seconds);
    } else if (const Vec3 step = engine::ui::glide(mMomentum, mScroll, axes, seconds, dampenStrength);
               step != Vec3(0)) {
        MoveRelative(step);
        springBack();
    }
    if (object().localPosition() != mLastPos) refill();  // a spring moves the content by itself
}

}  // namespace game
