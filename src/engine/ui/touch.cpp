#include "engine/ui/touch.h"

#include <algorithm>
#include <map>

#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/device/window.h"
#include "engine/scene/world.h"
#include "engine/ui/input.h"
#include "engine/ui/screen.h"
#include "engine/ui/scroll.h"
#include "engine/ui/stage.h"
#include "engine/ui/unseen.h"

namespace engine::ui {

DEFINE_COMPONENT(TouchArea)
DEFINE_COMPONENT(TouchListener)

namespace {

struct Finger : Touch {
    bool heldIsNoClick = false, noClick = false, cancelled = false;
};
using TouchPtr = std::shared_ptr<Finger>;

struct Fingers {
    std::vector<TouchPtr> down;
    std::map<int, Vec2> unmeant;  // came down on what they weren't meant for: they may still drag it
    TouchPtr current;
    TouchEvents events;
    Handle<Node> lastClicked;
    double lastClickAt = -1;
};
Fingers& fingers() { return world().part<Fingers>(); }

// Handlers read "the current touch" while they run, also when one of them cancels it.
class Current {
public:
    explicit Current(TouchPtr touch) : before_(std::exchange(fingers().current, std::move(touch))) {}
    ~Current() { fingers().current = std::move(before_); }

private:
    TouchPtr before_;
};

TouchPtr find(int id) {
    const auto& down = fingers().down;
    const auto found = std::ranges::find(down, id, &Finger::id);
    return found == down.end() ? nullptr : *found;
}

bool isAllowed(Node* node) {
    const auto& filter = fingers().events.filter;
    return node && (!filter || filter(*node));
}

// A list is dragged by its disabled buttons too; they themselves hear nothing.
bool mayReact(Node* node) {
    const auto* button = node ? node->get<Button>() : nullptr;
    return isAllowed(node) && (!button || button->enabled());
}

// First what the template binds, then what code has set.
template <class... Args, class... Given> void tell(const Handle<Node>& node, const char* event, Event details,
                                                   Callback<Node&, Args...> TouchListener::*slot, Given... args) {
    if (!mayReact(node)) return;
    Bindings::raise(*node, event, std::move(details));
    if (!node) return;
    auto* listener = node->get<TouchListener>();
    if (!listener || !listener->working()) return;
    try {
        (listener->*slot)(*node, args...);
    } catch (const std::exception& failure) {
        error(event, " of ", node ? node->path() : "a destroyed node", ": ", failure.what());
    }
}

DragForwarder* forwarder(const Handle<Node>& node) {
    if (!isAllowed(node)) return nullptr;
    auto* found = node->get<DragForwarder>();
    return found && found->working() ? found : nullptr;
}

void showPressed(const Handle<Node>& node, bool pressed) {
    if (!node) return;
    if (auto* scale = node->get<ButtonScale>()) scale->press(pressed && mayReact(node));
    if (auto* button = node->get<Button>()) button->show(pressed && mayReact(node));
}

void look(Touch& touch, Vec2 position) {
    touch.delta = (position - touch.position) / screen().pixelsPerUnit();
    touch.totalDelta += touch.delta;
    touch.position = position;
    touch.current = nodeUnder(position);
    if (touch.current) touch.hit = screenToWorld(position);
}

void startDrag(Touch& touch) {
    touch.dragging = true;
    touch.dragged = touch.pressed;
    if (touch.dragged)
        if (auto* scale = touch.dragged->get<ButtonScale>()) scale->press(false);
    tell(touch.dragged, "dragStart", {}, &TouchListener::dragStart);
}

void click(const Touch& touch) {
    const Handle<Node> node = touch.pressed;
    if (unseen().hasChanged(*node, toLayer(screenToWorld(touch.position)), touch.pressedAt)) return;
    Fingers& all = fingers();
    const double now = clock().realtime();
    const bool twice = all.lastClicked == node && now - all.lastClickAt <= doubleClickTime;
    all.lastClicked = twice ? Handle<Node>() : node;
    all.lastClickAt = now;
    if (!mayReact(node)) return;
    all.events.click(node);
    if (node && node->activeInHierarchy())
        if (auto* input = node->get<Input>(); input && input->working()) input->focus();
    tell(node, "click", {}, &TouchListener::click);
    if (node)
        if (auto* toggle = node->get<Toggle>(); toggle && toggle->working()) toggle->setValue(!toggle->value());
    if (twice) tell(node, "doubleClick", {}, &TouchListener::doubleClick);
}

void unpress(const Handle<Node>& node) {
    showPressed(node, false);
    if (DragForwarder* list = forwarder(node)) list->press(false);
    tell(node, "press", {.on = false}, &TouchListener::press, false);
}

bool isStill(const Touch& touch) {
    return (touch.pressed && touch.clicks == Touch::Clicks::Always) || glm::length(touch.totalDelta) <= dragThreshold;
}

// True: it was a click.
bool letGo(const Finger& touch) {
    const Handle<Node> pressed = touch.pressed;
    const Handle<Node> under = touch.current;
    if (touch.dragging) {
        if (under) tell(under, "dragOut", {.other = touch.dragged}, &TouchListener::dragOut, touch.dragged.get());
        tell(touch.dragged, "dragEnd", {}, &TouchListener::dragEnd);
    }
    fingers().events.press(pressed, false);
    unpress(pressed);
    tell(pressed, "release", {}, &TouchListener::release);

    const bool held = touch.heldIsNoClick && clock().realtime() - touch.pressedAt >= longPress;
    return touch.pressed && touch.pressed == under && isStill(touch) && !held && !touch.noClick;
}

}  // namespace

Touch* currentTouch() { return fingers().current.get(); }
int currentTouchId() { return fingers().current ? fingers().current->id : -1; }
Touch* touch(int id) { return find(id).get(); }
int touchCount() { return int(fingers().down.size()); }
void holdIsNoClick() {
    if (const TouchPtr& finger = fingers().current) finger->heldIsNoClick = true;
}
void stopIsNoClick() {
    if (const TouchPtr& finger = fingers().current) finger->noClick = true;
}
bool isCancelled() { return fingers().current && fingers().current->cancelled; }
Node* nodeUnder(Vec2 pixels) {
    const float edge = screen().unitsHigh() / 2;
    const Vec2 at = toLayer(screenToWorld(pixels));
    return stage().at({at.x, std::clamp(at.y, -edge, edge)});  // on a bar: what lies beside it
}
TouchEvents& touchEvents() { return fingers().events; }

// ---- from devices

static void begin(int id, Vec2 at, bool mayClick) {
    const Current now(fingers().down.emplace_back(std::make_shared<Finger>()));
    Finger& one = *fingers().current;
    one.id = id;
    one.noClick = !mayClick;
    one.position = one.start = at;
    one.pressedAt = clock().realtime();
    look(one, at);
    one.pressed = one.current;
    const Handle<Node> node = one.pressed;
    if (Input* input = Input::inFocus(); input && &input->object() != node.get()) input->unfocus();
    fingers().events.press(node, true);
    showPressed(node, true);
    if (DragForwarder* list = forwarder(node)) list->press(true);
    tell(node, "press", {.on = true}, &TouchListener::press, true);
}

void touchDown(int id, float x, float y) {
    if (id < 0 || touch(id)) return;
    fingers().unmeant.erase(id);
    const Vec2 at(x, y);
    if (unseen().isMeant(nodeUnder(at), toLayer(screenToWorld(at))))
        begin(id, at, true);
    else
        fingers().unmeant[id] = at;
}

void touchMove(int id, float x, float y) {
    if (const auto still = fingers().unmeant.find(id); still != fingers().unmeant.end()) {
        const Vec2 start = still->second;
        if (glm::distance(start, {x, y}) <= dragThreshold * screen().pixelsPerUnit()) return;
        fingers().unmeant.erase(still);
        begin(id, start, false);
    }
    const TouchPtr one = find(id);
    if (!one || one->position == Vec2(x, y)) return;
    const Current now(one);
    const Handle<Node> before = one->current;
    look(*one, {x, y});
    if (!one->dragging) {
        if (!one->pressed || glm::length(one->totalDelta) <= dragThreshold) return;
        startDrag(*one);
    }
    // A drag goes on when the dragged node's own area is switched off.
    tell(one->dragged, "drag", {.delta = one->delta}, &TouchListener::drag, one->delta);
    if (DragForwarder* list = forwarder(one->dragged)) list->drag();
    if (one->cancelled || one->current == before) return;
    Node* const dragged = one->dragged;
    if (before) tell(before, "dragOut", {.other = dragged}, &TouchListener::dragOut, dragged);
    tell(one->current, "dragOver", {.other = dragged}, &TouchListener::dragOver, dragged);
}

void touchUp(int id, float x, float y) {
    touchMove(id, x, y);
    fingers().unmeant.erase(id);
    const TouchPtr one = find(id);
    if (!one) return;
    const Current now(one);
    showPressed(one->pressed, false);         // a finger at the edge of what it had made smaller is still on it
    one->current = nodeUnder(one->position);  // while the finger rested it may have gone
    unseen().lifted(one->current, toLayer(screenToWorld(one->position)), one->pressed == one->current && isStill(*one));
    const bool clicks = letGo(*one);
    std::erase(fingers().down, one);
    if (clicks) click(*one);
}

// Also from within a touch's own handlers.
void cancelTouches() {
    fingers().unmeant.clear();
    for (const TouchPtr& one : std::exchange(fingers().down, {})) {
        const Current now(one);
        const Handle<Node> pressed = std::exchange(one->pressed, {});
        one->cancelled = true;
        one->dragged = {};
        unpress(pressed);
    }
}

void wheel(float x, float y, float delta) {
    const Handle<Node> node = nodeUnder({x, y});
    tell(node, "scroll", {.amount = delta}, &TouchListener::scroll, delta);
    if (DragForwarder* list = forwarder(node)) list->scroll(delta);
}

// Of the same window, in the order of the tree; behind the last one comes the first.
static void focusNextInput() {
    Input* const now = Input::inFocus();
    if (!now) return;
    const Node* window = &now->object();
    while (window->parent() && window->parent() != root()) window = window->parent();
    std::vector<Input*> all;
    window->collect(all);
    const auto next = std::ranges::find(all, now) + 1;
    (next < all.end() ? *next : all.front())->focus();
}

void listenTo(WindowInput& window) {
    window.down = [](int id, Vec2 at) { touchDown(id, at.x, at.y); };
    window.move = [](int id, Vec2 at) { touchMove(id, at.x, at.y); };
    window.up = [](int id, Vec2 at) { touchUp(id, at.x, at.y); };
    window.wheel = [](float amount, Vec2 at) { wheel(at.x, at.y, amount); };
    window.typed = [](const std::string& typed) { text(typed); };
    window.key = [](const std::string& name) {
        using Key = Input::Key;
        static const std::map<std::string, Key, std::less<>> keys{
            {"Backspace", Key::Backspace}, {"Delete", Key::Delete}, {"Left", Key::Left},    {"Right", Key::Right},
            {"Home", Key::Home},           {"End", Key::End},       {"Return", Key::Enter}, {"Escape", Key::Escape}};
        if (name == "Tab") return focusNextInput();
        if (const auto found = keys.find(name); found != keys.end()) key(found->second);
    };
}

void text(std::string_view typed) {
    if (Input* input = Input::inFocus()) input->type(typed);
}

void key(Input::Key key) {
    if (Input* input = Input::inFocus()) input->key(key);
}

// ---- TouchArea, TouchListener

Rect TouchArea::box() const {
    if (const Widget* widget = followWidget ? object().get<Widget>() : nullptr) {
        const std::array<Vec3, 4> corners = widget->localCorners();
        return {corners[0].x, corners[0].y, corners[2].x - corners[0].x, corners[2].y - corners[0].y};
    }
    return {center.x - size.x / 2, center.y - size.y / 2, size.x, size.y};
}

void TouchArea::onEnabled() { Stage::uncollect(object()); }
void TouchArea::onDisabled() { Stage::uncollect(object()); }

TouchListener& TouchListener::of(Node& node) { return node.getOrAdd<TouchListener>(); }

void TouchListener::Clicks::operator()(Node& node) const {
    for (const Binding& one : bound)
        if (Component* to = one.to.get()) Bindings::call(one, *to, {.node = &node});
    if (code) code(node);
}

TouchListener::Clicks TouchListener::takeClicks() {
    Clicks taken{click.get(), {}};
    click = nullptr;
    if (auto* bindings = object().get<Bindings>()) {
        auto& list = bindings->list;
        const auto kept =
            std::stable_partition(list.begin(), list.end(), [](const Binding& b) { return b.event != "click"; });
        taken.bound.assign(kept, list.end());
        list.erase(kept, list.end());
    }
    return taken;
}

void TouchListener::putClicks(Clicks clicks) {
    click = std::move(clicks.code);
    auto& list = object().getOrAdd<Bindings>().list;
    std::erase_if(list, [](const Binding& b) { return b.event == "click"; });
    list.insert(list.end(), clicks.bound.begin(), clicks.bound.end());
}

}  // namespace engine::ui
