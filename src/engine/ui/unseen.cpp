#include "engine/ui/unseen.h"

#include <algorithm>

#include "engine/base/clock.h"
#include "engine/scene/world.h"
#include "engine/ui/screen.h"
#include "engine/ui/touch.h"
#include "engine/ui/widget.h"

namespace engine::ui {

namespace {

constexpr float fingertip = 40;   // local units within which a finger comes down again
constexpr float consequence = 1;  // seconds within which a change may follow from the player's own tap
constexpr float patience = 0.8f;  // seconds after which he has seen it, however quickly he taps on

bool sameSpot(Vec2 a, Vec2 b) { return glm::distance(a, b) <= fingertip; }
int panelDepth(const Node& node) {
    const auto* panel = node.getInParents<Panel>();
    return panel ? panel->depth() : 0;
}

}  // namespace

Unseen& unseen() { return world().part<Unseen>(); }

void standsForAnother(Node& node, float seconds) {
    unseen().forgetPast();
    unseen().renewed_.push_back({&node, unseen().moment(seconds)});
}

void hasActed(Node& button) {
    standsForAnother(button);
    unseen().renewed_.back().moment.tillPause = false;
}

void uncovers(Node& node, float seconds) {
    unseen().forgetPast();
    std::vector<TouchArea*> areas;
    node.collect(areas);
    for (const TouchArea* area : areas) {
        if (!area->working()) continue;
        const Rect box = area->box();
        const Vec2 low = toLayer(area->object().toWorld({box.x, box.y, 0}));
        const Vec2 high = toLayer(area->object().toWorld({box.x + box.width, box.y + box.height, 0}));
        unseen().uncovered_.push_back(
            {{low.x, low.y, high.x - low.x, high.y - low.y}, panelDepth(area->object()), unseen().moment(seconds)});
    }
}

void lookFirst() { unseen() = {}; }

bool Unseen::Moment::holds(Vec2 at, float time) {
    if (time > until || (spot && !sameSpot(*spot, at))) return false;
    if (spot && tillPause) until = std::max(until, std::min(time + doubleClickTime, since + patience));
    return true;
}

Unseen::Moment Unseen::moment(float seconds) const {
    const float now = clock().realtime();
    if (const Touch* touch = currentTouch())
        return {now, now + std::max(seconds, doubleClickTime), toLayer(screenToWorld(touch->position))};
    if (now - last_.time > consequence || seconds >= toRead) return {now, now + seconds, {}};
    return {now, std::max(now + seconds, last_.time + doubleClickTime), last_.at};
}

bool Unseen::isMeant(const Node* under, Vec2 at) {
    const float now = clock().realtime();
    if (last_.tapped && now - last_.time <= doubleClickTime && now - last_.lift <= patience && sameSpot(last_.at, at) &&
        (last_.onScene ? under != nullptr : !last_.node || last_.node != under)) {
        last_.time = now;
        return false;
    }
    const int depth = under ? panelDepth(*under) : -1;
    return std::ranges::none_of(uncovered_, [&](Uncovered& one) {
        return one.depth > depth && one.box.contains(at) && one.moment.holds(at, now);
    });
}

bool Unseen::hasChanged(const Node& node, Vec2 at, float pressedAt) {
    return std::ranges::any_of(
        renewed_, [&](Renewed& one) { return one.node && node.isBelow(one.node) && one.moment.holds(at, pressedAt); });
}

void Unseen::lifted(Node* under, Vec2 at, bool tapped) {
    const float now = clock().realtime();
    last_ = {under, !under, tapped, at, now, now};
}

// A finger that is down may still have been meant for what was there before.
void Unseen::forgetPast() {
    if (touchCount() > 0) return;
    const auto isOver = [now = clock().realtime()](const auto& one) { return one.moment.until < now; };
    std::erase_if(renewed_, isOver);
    std::erase_if(uncovered_, isOver);
}

}  // namespace engine::ui
