#include "engine/ui/scroll.h"

#include <algorithm>
#include <cmath>

#include "engine/base/clock.h"
#include "engine/ui/screen.h"
#include "engine/ui/scroll_motion.h"
#include "engine/ui/touch.h"

namespace engine::ui {

// On a grid's node or the one above it: the place that its cells share, from the first one to the right and down, or
// around the middle.
class GridRoom : public Component {
public:
    DECLARE_COMPONENT(GridRoom)
    VALUE(float, width, 0)  // 0: of one cell
    VALUE(float, height, 0)
    VALUE(float, shrunk, 1)  // what the grid is scaled by, so that they fit
};

DEFINE_COMPONENT(Grid)
DEFINE_COMPONENT(GridRoom)
DEFINE_COMPONENT(ScrollBar)
DEFINE_COMPONENT(DragForwarder)
DEFINE_COMPONENT(PanelSpring)
DEFINE_COMPONENT(ScrollView)

// ---- Grid

std::vector<Node*> Grid::cells() const {
    std::vector<Node*> all;
    for (Node* child : object().children())
        if (!child->dying() && (child->active() || keepHidden)) all.push_back(child);
    if (sorted) std::stable_sort(all.begin(), all.end(), [](Node* a, Node* b) { return a->name() < b->name(); });
    return all;
}

void Grid::layout() {
    const std::vector<Node*> all = cells();
    const int count = int(all.size());
    const Vec2 cell(cellWidth, cellHeight);
    int line = perLine > 0 ? int(perLine) : std::max(count, 1);
    const auto size = [&](int each) {  // in columns and rows
        const int across = std::min(each, count), lines = (count + each - 1) / each;
        return vertical ? Vec2(lines, across) : Vec2(across, lines);
    };
    Vec2 first(0);
    auto* room = object().get<GridRoom>();
    if (!room && object().parent()) room = object().parent()->get<GridRoom>();
    if (room) {
        // They wrap, and shrink together, so that all of them are shown as large as can be.
        const Vec2 space = glm::max(Vec2(room->width, room->height), cell);
        const auto fitting = [&](int each) {
            const Vec2 share = space / glm::max(size(each) * cell, Vec2(1));
            return std::min({1.0f, share.x, share.y});
        };
        for (int each = count; each > 0; --each)
            if (fitting(each) > fitting(line) + 0.01f) line = each;
        const float scale = fitting(line);
        object().setLocalScale(object().localScale() * Vec3(Vec2(scale / room->shrunk), 1));
        room->shrunk = scale;
        if (scale < 1) {  // from the room's left edge, half way down
            first = cell * (1 - 1 / scale) / 2.0f;
            first.y += (space.y / scale - size(line).y * cell.y) / 2;
        }
    }
    if (centered) first = (Vec2(1) - size(line)) * cell / 2.0f;
    for (int i = 0; i < count; ++i) {
        const int column = vertical ? i / line : i % line, row = vertical ? i % line : i / line;
        Node& node = *all[std::size_t(i)];
        node.setLocalPosition(
            {first.x + float(column) * cell.x, -first.y - float(row) * cell.y, node.localPosition().z});
    }
}

// ---- ScrollBar

void ScrollBar::set(float value, float size) {
    value = std::clamp(value, 0.0f, 1.0f);
    size = std::clamp(size, 0.0f, 1.0f);
    if (value == value_ && size == size_) return;
    value_ = value;
    size_ = size;
    if (Widget* widget = thumb ? thumb.get() : firstBelow(object())) {
        const float from = value * (1 - size), to = from + size;
        widget->setDrawRegion(vertical_ ? Vec4(0, 1 - to, 1, 1 - from) : Vec4(from, 0, to, 1));
    }
    changed();
}

float ScrollBar::alpha() const {
    const auto* widget = object().get<Widget>();
    return widget ? widget->alpha() : 1;
}

void ScrollBar::setAlpha(float alpha) {
    if (auto* widget = object().get<Widget>()) widget->setAlpha(alpha);
}

void ScrollBar::press(bool pressed) {
    if (pressed)
        drag();
    else
        dragFinished();
}

// The middle of the thumb goes to the finger.
void ScrollBar::drag() {
    const Touch* finger = currentTouch();
    const auto* track = object().get<Widget>();
    if (!finger || !track || size_ >= 1) return;
    const std::array<Vec3, 4> box = track->localCorners();
    const Vec2 at = (Vec2(screenToLocal(finger->position, object())) - Vec2(box[0])) / glm::max(track->size(), Vec2(1));
    setValue(((vertical_ ? 1 - at.y : at.x) - size_ / 2) / (1 - size_));
}

// ---- DragForwarder

DragTarget* DragForwarder::target() {
    if (target_) return dynamic_cast<DragTarget*>(target_.get());
    for (Node* at = &object(); at; at = at->parent())
        for (Component* one : at->components())
            if (auto* found = dynamic_cast<DragTarget*>(one)) return found;
    std::vector<Component*> below;
    object().collect(below);
    for (Component* one : below)
        if (auto* found = dynamic_cast<DragTarget*>(one)) return found;
    return nullptr;
}

void DragForwarder::press(bool pressed) {
    if (DragTarget* list = target()) list->press(pressed);
}
void DragForwarder::drag() {
    if (DragTarget* list = target()) list->drag();
}
void DragForwarder::scroll(float wheel) {
    if (DragTarget* list = target()) list->scroll(wheel);
}

// ---- springs

float approach(float value, float target, float strength, float seconds) {
    return value + (target - value) * (1 - std::exp(-strength * seconds));
}

Vec3 approach(Vec3 value, Vec3 target, float strength, float seconds) {
    return value + (target - value) * (1 - std::exp(-strength * seconds));
}

Vec3 dampen(Vec3& momentum, float strength, float seconds) {
    const float kept = std::exp(-strength * seconds);
    const Vec3 step = momentum * (60 * (1 - kept) / strength);
    momentum *= kept;
    return step;
}

// Content moves one way, the clip region the other, so that the view stands still.
static void moveContent(Node& node, Vec3 to) {
    const Vec2 by = Vec2(to - node.localPosition());
    node.setLocalPosition(to);
    if (auto* panel = node.get<Panel>()) panel->setClipOffset(panel->clipOffset() - by);
}

PanelSpring& PanelSpring::start(Node& node, Vec3 target, float strength) {
    PanelSpring& spring = node.getOrAdd<PanelSpring>();
    spring.finished = nullptr;
    spring.goal_ = target;
    spring.strength_ = strength;
    spring.running_ = true;
    return spring;
}

bool PanelSpring::stop(Node& node) {
    constexpr float seen = 5;  // units that are left to go
    auto* spring = node.get<PanelSpring>();
    return spring && std::exchange(spring->running_, false) &&
           glm::distance(node.localPosition(), spring->goal_) > seen;
}

void PanelSpring::onLateUpdate() {
    if (!running_) return;
    Vec3 next = approach(object().localPosition(), goal_, strength_, clock().realDeltaTime());
    if (glm::length(next - goal_) < 0.01f) {
        next = goal_;
        running_ = false;
    }
    moveContent(object(), next);
    if (!running_) finished();
}

// ---- ScrollView

Box ScrollView::contentBox() const {
    Box box;
    for (const Node* child : object().children())
        if (!child->dying())
            if (const Box part = boundsOf(child, &object()); !part.empty) {
                box.include(part.min);
                box.include(part.max);
            }
    return box;
}

bool ScrollView::shouldMove() const {
    if (dragWhenFits) return true;
    const Panel* view = panel();
    const Box box = contentBox();
    if (!view || box.empty) return false;
    const Vec2 free =
        Vec2(box.size()) - view->size() + (view->clip() == Panel::Clip::Soft ? view->softness() * 2.0f : Vec2(0));
    return (canMoveX() && free.x > 0.5f) || (canMoveY() && free.y > 0.5f);
}

void ScrollView::moveBy(Vec2 offset) {
    if (offset == Vec2(0)) return;
    moveContent(object(), object().localPosition() + Vec3(offset, 0));
    updateBar();
}

void ScrollView::reset() {
    Panel* view = panel();
    const Box box = contentBox();
    if (!view || box.empty) return;
    PanelSpring::stop(object());
    momentum_ = Vec3(0);
    const Vec4 region = view->clipRegion();
    const Vec2 soft = view->clip() == Panel::Clip::Soft ? view->softness() : Vec2(0);
    const Vec2 start(region.x - region.z / 2 + soft.x - box.min.x, region.y + region.w / 2 - soft.y - box.max.y);
    moveBy({canMoveX() ? start.x : 0, canMoveY() ? start.y : 0});
    updateBar();
}

bool ScrollView::restrict(bool instant) {
    const Panel* view = panel();
    const Box box = contentBox();
    if (!view || !view->clips() || box.empty) return false;
    Vec2 offset = view->constrainOffset(Vec2(box.min), Vec2(box.max));
    if (!canMoveX()) offset.x = 0;
    if (!canMoveY()) offset.y = 0;
    // Content that fits returns to its start.
    if (canMoveY() && box.size().y <= view->height())
        offset.y = view->clipRegion().y + view->height() / 2 -
                   (view->clip() == Panel::Clip::Soft ? view->softness().y : 0) - box.max.y;
    if (glm::length(offset) <= 1) return false;
    momentum_ = Vec3(0);
    if (instant)
        moveBy(offset);
    else
        PanelSpring::start(object(), glm::round(object().localPosition() + Vec3(offset, 0)), 13);
    return true;
}

void ScrollView::onStarted() {
    if (bar) bar_ = bar->changed.add([this] { followBar(); });
    updateBar();
}

void ScrollView::followBar() {
    const Panel* view = panel();
    const Box box = contentBox();
    if (updating_ || !view || box.empty) return;
    const int axis = canMoveY() ? 1 : 0;
    const Vec4 region = view->clipRegion();
    const float hidden = (box.size()[axis] - view->size()[axis]) * bar->value();
    const float start = axis ? region.y + region.w / 2 - box.max.y : region.x - region.z / 2 - box.min.x;
    moveBy(axis ? Vec2(0, start + hidden) : Vec2(start - hidden, 0));
}

void ScrollView::updateBar() {
    const Panel* view = panel();
    if (!bar || !view || updating_) return;
    const Box box = contentBox();
    if (box.empty) return;
    const int axis = canMoveY() ? 1 : 0;
    const float whole = box.size()[axis], seen = view->size()[axis], hidden = whole - seen;
    const Vec4 region = view->clipRegion();
    const float before = axis ? box.max.y - (region.y + seen / 2) : region.x - seen / 2 - box.min.x;
    updating_ = true;
    bar->set(hidden > 0.5f ? before / hidden : 0, whole > 0 ? std::min(1.0f, seen / whole) : 1);
    updating_ = false;
}

void ScrollView::press(bool pressed) {
    if (!working()) return;
    pressed_ = pressed;
    if (pressed) return stop(object(), momentum_, wheel_);
    restrict(false);
    if (std::exchange(dragging_, false)) dragFinished();
}

void ScrollView::drag() {
    Touch* const finger = currentTouch();
    if (!finger || !working() || !shouldMove()) return;
    finger->clicks = Touch::Clicks::BelowThreshold;
    if (!std::exchange(dragging_, true)) {
        dragStarted();
        return;  // the way to the drag threshold doesn't count, so the content doesn't jump
    }
    const Vec3 at = screenToWorld(finger->position);
    const Vec3 way = object().toLocal(at) - object().toLocal(at - Vec3(finger->delta * unit, 0));
    Vec2 offset(canMoveX() ? way.x : 0, canMoveY() ? way.y : 0);
    const Panel* view = panel();
    const Box box = contentBox();
    if (view && view->clips() && !box.empty && glm::length(view->constrainOffset(Vec2(box.min), Vec2(box.max))) > 1)
        offset *= 0.4f;  // pulled over its edge
    pull(momentum_, Vec3(offset, 0));
    moveBy(offset);
}

void ScrollView::scroll(float wheel) {
    if (!working() || !shouldMove()) return;
    PanelSpring::stop(object());
    turnWheel(wheel_, wheel * 0.25f);
}

void ScrollView::onLateUpdate() {
    const float seconds = clock().realDeltaTime();
    if (pressed_) return hold(momentum_, wheel_, seconds);
    const Vec3 step = glide(momentum_, wheel_, canMoveY() ? Vec2(0, 1) : Vec2(1, 0), seconds);
    if (step == Vec3(0)) return;
    moveBy(Vec2(step));
    restrict(false);
}

}  // namespace engine::ui
