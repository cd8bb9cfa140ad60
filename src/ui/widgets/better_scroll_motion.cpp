// How the list follows fingers, wheel and bars.
#include <algorithm>
#include <cmath>

#include "engine/base/clock.h"
#include "engine/ui/scroll_motion.h"
#include "ui/widgets/better_scroll_view.h"
#include "ui/widgets/center_on_child.h"

namespace game {

using engine::Vec2;
using engine::Vec3;
using engine::Vec4;
using engine::ui::Box;
using engine::ui::Panel;
using engine::ui::PanelSpring;
using engine::ui::ScrollBar;

namespace {
float between(float from, float to, float share) { return from + (to - from) * std::clamp(share, 0.0f, 1.0f); }
}  // namespace

bool BetterScrollView::clipsSoftly() const { return panel()->clip() == Panel::Clip::Soft; }

bool BetterScrollView::canMoveHorizontally() const {
    return is(Movement::Horizontal) || is(Movement::Unrestricted) ||
           (is(Movement::Custom) && customMovement.value.x != 0);
}
bool BetterScrollView::canMoveVertically() const {
    return is(Movement::Vertical) || is(Movement::Unrestricted) ||
           (is(Movement::Custom) && customMovement.value.y != 0);
}

bool BetterScrollView::shouldMoveHorizontally() {
    const Panel* view = panel();
    return view && bounds().size().x + (clipsSoftly() ? view->softness().x * 2 : 0) > view->width();
}
bool BetterScrollView::shouldMoveVertically() {
    const Panel* view = panel();
    return view && bounds().size().y + (clipsSoftly() ? view->softness().y * 2 : 0) > view->height();
}

bool BetterScrollView::shouldMove() {
    if (!disableDragIfFits) return true;
    const Panel* view = panel();
    if (!view) return false;
    const Box& box = bounds();
    const Vec2 center = Vec2(view->clipRegion()), half = view->size() / 2.0f;
    return (canMoveHorizontally() && (box.min.x < center.x - half.x || box.max.x > center.x + half.x)) ||
           (canMoveVertically() && (box.min.y < center.y - half.y || box.max.y > center.y + half.y));
}

void BetterScrollView::setCurrentMomentum(Vec3 momentum) {
    mMomentum = momentum;
    mShouldMove = true;
}

// ---- moving the content

void BetterScrollView::MoveRelative(Vec3 offset) {
    object().setLocalPosition(object().localPosition() + offset);
    if (Panel* view = panel()) view->setClipOffset(view->clipOffset() - Vec2(offset));
    UpdateScrollbars(false);
}

void BetterScrollView::MoveAbsolute(Vec3 worldOffset) {
    MoveRelative(object().toLocal(worldOffset) - object().toLocal(Vec3(0)));
}

void BetterScrollView::DisableSpring() { PanelSpring::stop(object()); }

void BetterScrollView::SetDragAmount(float x, float y, bool updateScrollbars) {
    DisableSpring();
    Panel* const view = panel();
    if (!view) return;
    const Box& box = bounds();
    if (box.size().x == 0 || box.size().y == 0) return;
    const Vec4 clip = glm::roundEven(view->clipRegion());
    const Vec2 soft = clipsSoftly() ? view->softness() : Vec2(0);
    const Vec2 low = Vec2(box.min) + Vec2(clip.z, clip.w) / 2.0f - soft;
    const Vec2 high = Vec2(box.max) - Vec2(clip.z, clip.w) / 2.0f + soft;
    const Vec2 to = glm::roundEven(Vec2(between(low.x, high.x, x), between(high.y, low.y, y)));
    if (!updateScrollbars) object().setLocalPosition(object().localPosition() + Vec3(Vec2(clip) - to, 0));
    view->setClipOffset(to - Vec2(view->baseClipRegion()));
    if (updateScrollbars) UpdateScrollbars(false);
}

bool BetterScrollView::RestrictWithinBounds(bool instant, bool horizontal, bool vertical) {
    const Panel* view = panel();
    if (!view) return false;
    const Box& box = bounds();
    Vec2 offset = view->constrainOffset(Vec2(box.min), Vec2(box.max));
    if (!horizontal) offset.x = 0;
    if (!vertical) offset.y = 0;
    if (glm::length(offset) <= 1) return false;
    if (!instant && DragEffect(dragEffect.value) == DragEffect::MomentumAndSpring) {
        const Vec3 goal = object().localPosition() + Vec3(offset, 0);
        PanelSpring::start(object(), Vec3(glm::roundEven(Vec2(goal)), goal.z), 13);
    } else {
        MoveRelative(Vec3(offset, 0));
        mMomentum = Vec3(0);
        mScroll = 0;
    }
    return true;
}

// ---- bars

void BetterScrollView::followBars() {
    bars_.clear();
    const auto moved = [this] {
        if (!mIgnoreCallbacks)
            SetDragAmount(horizontalScrollBar ? horizontalScrollBar->value() : 0,
                          verticalScrollBar ? verticalScrollBar->value() : 0, false);
    };
    const bool always = ShowCondition(showScrollBars.value) == ShowCondition::Always;
    if (horizontalScrollBar) {
        horizontalScrollBar->setVertical(false);
        horizontalScrollBar->setAlpha(always || shouldMoveHorizontally() ? 1 : 0);
        bars_ += horizontalScrollBar->changed.add(moved);
    }
    if (verticalScrollBar) {
        verticalScrollBar->setAlpha(always || shouldMoveVertically() ? 1 : 0);
        bars_ += verticalScrollBar->changed.add(moved);
    }
}

void BetterScrollView::UpdateScrollbars(bool recalculateBounds) {
    const Panel* view = panel();
    if (!view) return;
    if (recalculateBounds) mCalculatedBounds = false;
    if (!horizontalScrollBar && !verticalScrollBar) return;
    if (recalculateBounds) mShouldMove = shouldMove();
    const Box& box = bounds();
    const Vec2 center = Vec2(view->clipRegion()), size = Vec2(box.size());
    const Vec2 half = view->size() / 2.0f - (clipsSoftly() ? view->softness() : Vec2(0));
    mIgnoreCallbacks = true;
    for (const int axis : {0, 1}) {
        ScrollBar* const bar = axis ? verticalScrollBar.get() : horizontalScrollBar.get();
        if (!bar || size[axis] <= 0) continue;
        const float before = std::clamp((center[axis] - half[axis] - box.min[axis]) / size[axis], 0.0f, 1.0f);
        const float after = std::clamp((box.max[axis] - half[axis] - center[axis]) / size[axis], 0.0f, 1.0f);
        const float hidden = before + after;
        bar->set(hidden <= 0.001f ? 0 : (axis ? after : before) / hidden, 1 - hidden);
    }
    mIgnoreCallbacks = false;
}

void BetterScrollView::fadeBars(float seconds) {
    const auto condition = ShowCondition(showScrollBars.value);
    if (condition == ShowCondition::Always || (!horizontalScrollBar && !verticalScrollBar)) return;
    const bool moving = condition != ShowCondition::WhenDragging || finger_.drags() ||
                        glm::length(mMomentum) > 100 * engine::ui::leastMomentum;
    const auto fade = [&](ScrollBar* bar, bool shown) {
        if (!bar) return;
        const float alpha = std::clamp(bar->alpha() + seconds * (shown ? 6.0f : -3.0f), 0.0f, 1.0f);
        if (alpha != bar->alpha()) bar->setAlpha(alpha);
    };
    fade(horizontalScrollBar, moving && shouldMoveHorizontally());
    fade(verticalScrollBar, moving && shouldMoveVertically());
}

// ---- fingers and wheel

void BetterScrollView::press(bool pressed) {
    const bool dragged = finger_.press(pressed);
    if (!working()) return;
    mCalculatedBounds = false;
    mShouldMove = shouldMove();
    if (!mShouldMove) {
        mPressed = false;
        return;
    }
    mPressed = pressed;
    Panel* const view = panel();
    if (pressed) {
        engine::ui::stop(object(), mMomentum, mScroll);
        if (view) view->setClipOffset(glm::roundEven(view->clipOffset()));
        const Vec3 at = object().localPosition();
        object().setLocalPosition({glm::roundEven(Vec2(at)), at.z});
        return;
    }
    if (restrictWithinPanel && view && view->clips() && DragEffect(dragEffect.value) == DragEffect::MomentumAndSpring)
        RestrictWithinBounds(false);
    if (!smoothDragStart || dragged) onDragFinished();
}

Vec3 BetterScrollView::restricted(Vec3 offset) const {
    if (is(Movement::Custom)) return {Vec2(offset) * customMovement.value, 0};
    return {canMoveHorizontally() ? offset.x : 0, canMoveVertically() ? offset.y : 0, 0};
}

void BetterScrollView::drag() {
    if (!working() || !mShouldMove) return;
    Vec3 offset = restricted(finger_.drag(object(), smoothDragStart));
    engine::ui::pull(mMomentum, offset, momentumAmount * 0.01f);

    const Panel* view = panel();
    if (iOSDragEmulation && view && glm::length(view->constrainOffset(Vec2(bounds().min), Vec2(bounds().max))) > 1) {
        offset *= 0.15f;
        mMomentum *= 0.15f;
    }
    MoveRelative(offset);
    if (restrictWithinPanel && view && view->clips() && DragEffect(dragEffect.value) != DragEffect::MomentumAndSpring)
        RestrictWithinBounds(true);
}

void BetterScrollView::scroll(float wheel) {
    if (!working() || scrollWheelFactor == 0) return;
    DisableSpring();
    mShouldMove = shouldMove();
    engine::ui::turnWheel(mScroll, scrollWheelFactor * wheel);
}

void BetterScrollView::glide(float seconds) {
    if (!mShouldMove || mPressed) return engine::ui::hold(mMomentum, mScroll, seconds);
    const Vec2 axes = is(Movement::Custom) ? Vec2(customMovement) : is(Movement::Vertical) ? Vec2(0, 1) : Vec2(1, 0);
    const Vec3 step = engine::ui::glide(mMomentum, mScroll, axes, seconds);
    if (step == Vec3(0)) return;
    MoveRelative(step);
    if (const Panel* view = panel(); restrictWithinPanel && view && view->clips()) {
        if (UICenterBetterOnChild* center = centerOnChild; !center || !center->working()) {
            RestrictWithinBounds(false);
        } else if (center->nextPageThreshold != 0) {
            mMomentum = Vec3(0);
            mScroll = 0;
        } else {
            center->Recenter();
        }
    }
    if (glm::length(mMomentum) < engine::ui::leastMomentum) onDragFinished();
}

void BetterScrollView::onLateUpdate() {
    if (mbReSetIng) return createCells();
    const float seconds = engine::clock().realDeltaTime();
    fadeBars(seconds);
    glide(seconds);
    if (const Vec3 at = object().localPosition(); at != mLastLocalPos) {
        mLastLocalPos = at;
        UpdateCell();
        UpdateScrollbars(false);  // a spring moves the content by itself
    }
}

}  // namespace game
