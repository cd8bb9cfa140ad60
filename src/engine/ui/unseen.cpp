#include "engine/ui/unseen.h"

#include <algorithm>

#include "engine/base/clock.h"
#include "engine/scene/world.h"
#include "engine/text/layout.h"
#include "engine/ui/controls.h"
#include "engine/ui/screen.h"
#include "engine/ui/sprite.h"
#include "engine/ui/touch.h"

namespace engine::ui {

namespace {

constexpr float fingertip = 40;  // local units within which a finger comes down again
// Seconds within which a change may follow from the player's own tap; a question comes at once, or it is another's.
constexpr float consequence = 1, atOnce = 0.1f;
constexpr float patience = 0.8f;  // seconds after which he has seen it, however quickly he taps on

bool sameSpot(Vec2 a, Vec2 b) { return glm::distance(a, b) <= fingertip; }
int panelDepth(const Node& node) {
    const auto* panel = node.getInParents<Panel>();
    return panel ? panel->depth() : 0;
}

// Its picture and its words. Numbers don't count: a price rises with each step.
std::string lookOf(const Node* node) {
    std::string look;
    const auto add = [&look](std::string_view text) {
        std::ranges::copy_if(text, std::back_inserter(look),
                             [](unsigned char c) { return c >= 0x80 || std::isalpha(c) != 0; });
    };
    if (!node) return look;
    if (const auto* button = node->get<Button>())
        add(button->normalSprite());
    else if (const auto* sprite = node->get<Sprite>())
        add(sprite->spriteName());
    std::vector<Label*> labels;
    node->collect(labels);
    for (const Label* label : labels) add(text::withoutTags(label->text()));
    return look;
}

}  // namespace

Unseen& unseen() { return world().part<Unseen>(); }

Unseen::Unseen() {
    world().onStep(World::Step::Layout, [this] { watch(); });
}

void standsForAnother(Node& node, float seconds) {
    Unseen& all = unseen();
    all.forgetPast();
    Unseen::Moment moment = all.moment(seconds);
    if (all.last_.node == &node) moment.meant = {};
    all.renewed_.push_back({&node, std::move(moment)});
}

void acts(Node& button) { unseen().acted_ = &button; }

void showsLate(Node& button) {
    unseen().forgetPast();
    unseen().renewed_.push_back({&button, unseen().moment(toNotice)});
}

void uncovers(Node& node, float seconds) {
    Unseen& all = unseen();
    all.forgetPast();
    Unseen::Moment moment = all.moment(seconds);
    // Several windows are closed at a pace, and the next tap is meant for one more.
    if (moment.spot && all.last_.node && all.last_.node->get<Button>())
        moment.until = std::max(moment.until, moment.since + toRead);
    std::vector<TouchArea*> areas;
    node.collect(areas);
    for (const TouchArea* area : areas) {
        if (!area->working()) continue;
        const Rect box = area->box();
        const Vec2 low = toLayer(area->object().toWorld({box.x, box.y, 0}));
        const Vec2 high = toLayer(area->object().toWorld({box.x + box.width, box.y + box.height, 0}));
        all.uncovered_.push_back({{low.x, low.y, high.x - low.x, high.y - low.y}, panelDepth(area->object()), moment});
    }
}

void lookFirst() {
    Unseen& all = unseen();
    all.renewed_.clear();
    all.uncovered_.clear();
    all.last_ = {};
}

bool Unseen::Moment::holds(Vec2 at, float time, const std::string& look) {
    if (time > until || (spot && !sameSpot(*spot, at))) return false;
    if (spot)
        until = std::max(until,
                         meant == look ? std::min(time + doubleClickTime, since + patience) : time + doubleClickTime);
    return true;
}

Unseen::Moment Unseen::moment(float seconds) const {
    const float now = clock().realtime();
    if (const Touch* touch = currentTouch())
        return {now, now + std::max(seconds, doubleClickTime), toLayer(screenToWorld(touch->position)), last_.look};
    if (now - last_.time > (seconds < toRead ? consequence : atOnce)) return {now, now + seconds, {}, {}};
    return {now, std::max(now + seconds, last_.time + doubleClickTime), last_.at, last_.look};
}

void Unseen::watch() {
    Node* const button = last_.node;
    if (!button || !button->activeInHierarchy() || !button->get<Button>()) return;
    std::string look = lookOf(button);
    if (look == last_.look) return;
    standsForAnother(*button);
    last_.look = std::move(look);
}

bool Unseen::isMeant(const Node* under, Vec2 at) {
    watch();
    const float now = clock().realtime();
    const std::string look = lookOf(under);
    if (last_.taps > 0 && now - last_.time <= doubleClickTime && sameSpot(last_.at, at) &&
        (last_.onScene ? under != nullptr : !last_.node || last_.node != under) &&
        (look != last_.look || now - last_.lift <= patience)) {
        last_.time = now;
        return false;
    }
    const int depth = under ? panelDepth(*under) : -1;
    return std::ranges::none_of(uncovered_, [&](Uncovered& one) {
        const bool isOneMore = one.moment.spot && one.moment.meant == look;
        return !isOneMore && one.depth > depth && one.box.contains(at) && one.moment.holds(at, now, look);
    });
}

bool Unseen::hasChanged(const Node& node, Vec2 at, float pressedAt) {
    if (last_.taps == 2 && acted_ == &node) return true;
    const std::string look = lookOf(&node);
    return std::ranges::any_of(renewed_, [&](Renewed& one) {
        return one.node && node.isBelow(one.node) && one.moment.holds(at, pressedAt, look);
    });
}

void Unseen::lifted(Node* under, Vec2 at, bool tapped) {
    const float now = clock().realtime();
    const bool again = last_.node == under && now - last_.time <= doubleClickTime && sameSpot(last_.at, at);
    if (!again) acted_ = {};
    last_ = {under, lookOf(under), !under, tapped ? (again ? last_.taps : 0) + 1 : 0, at, now, now};
}

// A finger that is down may still have been meant for what was there before.
void Unseen::forgetPast() {
    if (touchCount() > 0) return;
    const auto isOver = [now = clock().realtime()](const auto& one) { return one.moment.until < now; };
    std::erase_if(renewed_, isOver);
    std::erase_if(uncovered_, isOver);
}

}  // namespace engine::ui
