#include "engine/ui/unseen.h"

#include <algorithm>

#include "engine/base/clock.h"
#include "engine/scene/world.h"
#include "engine/text/layout.h"
#include "engine/ui/controls.h"
#include "engine/ui/screen.h"
#include "engine/ui/sprite.h"
#include "engine/ui/stage.h"
#include "engine/ui/touch.h"

namespace engine::ui {

namespace {

constexpr float fingertip = 40;  // local units within which a finger comes down again
// Seconds within which a change may follow from the player's own tap; a question comes at once, or it is another's.
constexpr float consequence = 1, atOnce = 0.1f;

bool sameSpot(Vec2 a, Vec2 b) { return glm::distance(a, b) <= fingertip; }
int panelDepth(const Node& node) {
    const auto* panel = node.getInParents<Panel>();
    return panel ? panel->depth() : 0;
}

// Numbers don't count: a price rises with each step.
std::string lettersOf(std::string_view text) {
    std::string letters;
    std::ranges::copy_if(text, std::back_inserter(letters),
                         [](unsigned char c) { return c >= 0x80 || std::isalpha(c) != 0; });
    return letters;
}

}  // namespace

Unseen& unseen() { return world().part<Unseen>(); }

Unseen::Unseen() {
    world().onStep(World::Step::Layout, [this] { watch(); });
}

Unseen::Look::Look(const Node* node) {
    if (!node) return;
    if (const auto* button = node->get<Button>())
        picture = lettersOf(button->normalSprite());
    else if (const auto* sprite = node->get<Sprite>())
        picture = lettersOf(sprite->spriteName());
    std::vector<Label*> labels;
    node->collect(labels);
    for (const Label* label : labels) words += lettersOf(text::withoutTags(label->text()));
}

void standsForAnother(Node& node, float seconds) {
    Unseen& all = unseen();
    all.forgetPast();
    all.renewed_.push_back({&node, all.moment(seconds)});
    if (!all.last_.node || !all.last_.node->isBelow(&node)) return;
    all.last_.renewed = true;
    if (all.last_.node == &node) all.last_.look = {};
}

void acts(Node& button) { unseen().acted_ = &button; }

void showsLate(Node& button) {
    unseen().forgetPast();
    unseen().renewed_.push_back({&button, unseen().moment(toNotice)});
}

void uncovers(Node& node) {
    Unseen& all = unseen();
    all.forgetPast();
    Unseen::Moment moment = all.moment(toNotice);
    // Several windows are closed at a pace, and the next tap is meant for one more.
    if (moment.spot && all.last_.node && all.last_.node->get<Button>()) moment.until += toRead - toNotice;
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

bool Unseen::Moment::holds(Vec2 at, double time) const { return time <= until && (!spot || sameSpot(*spot, at)); }

Unseen::Moment Unseen::moment(float seconds) const {
    const double now = clock().realtime();
    if (const Touch* touch = currentTouch()) return {now + seconds, toLayer(screenToWorld(touch->position))};
    if (now - last_.time > (seconds < toRead ? consequence : atOnce)) return {now + seconds, {}};
    return {now + seconds, last_.at};
}

// Its picture may only tell whether something is on.
void Unseen::watch() {
    Node* const button = last_.node;
    if (!last_.renewed && button && button->activeInHierarchy() && button->get<Button>() &&
        Look(button).words != last_.look.words)
        standsForAnother(*button);
}

// Also if he now taps beside it.
bool Unseen::isStillThere(const Node* under) const {
    const Node* const there = stage().at(last_.at);
    if (last_.onScene) return !there;
    return last_.node && !last_.renewed && (last_.node == under || last_.node == there);
}

bool Unseen::isMeant(const Node* under, Vec2 at) {
    watch();
    const double now = clock().realtime();
    const bool looksTheSame = last_.look != Look() && Look(under) == last_.look;
    const bool tapsOn = last_.taps > 0 && now - last_.time <= toNotice && sameSpot(last_.at, at);
    if (tapsOn && !isStillThere(under) && (!looksTheSame || now - last_.lift <= toRead)) {
        last_.time = now;
        return false;
    }
    const int depth = under ? panelDepth(*under) : -1;
    return std::ranges::none_of(uncovered_, [&](const Uncovered& one) {
        return one.depth > depth && one.box.contains(at) && one.moment.holds(at, now) &&
               !(one.moment.spot && looksTheSame);
    });
}

bool Unseen::hasChanged(const Node& node, Vec2 at, double pressedAt) const {
    if (last_.taps == 2 && acted_ == &node) return true;
    return std::ranges::any_of(renewed_, [&](const Renewed& one) {
        return one.node && node.isBelow(one.node) && one.moment.holds(at, pressedAt);
    });
}

void Unseen::lifted(Node* under, Vec2 at, bool tapped) {
    const double now = clock().realtime();
    const bool tapsOn = last_.node == under && now - last_.time <= toNotice && sameSpot(last_.at, at);
    if (!tapsOn) acted_ = {};
    last_ = {.node = under,
             .look = Look(under),
             .onScene = !under,
             .taps = tapped ? (tapsOn ? last_.taps : 0) + 1 : 0,
             .at = at,
             .lift = now,
             .time = now};
}

// A finger that is down may still have been meant for what was there before.
void Unseen::forgetPast() {
    if (touchCount() > 0) return;
    const auto isOver = [now = clock().realtime()](const auto& one) { return one.moment.until < now; };
    std::erase_if(renewed_, isOver);
    std::erase_if(uncovered_, isOver);
}

}  // namespace engine::ui
