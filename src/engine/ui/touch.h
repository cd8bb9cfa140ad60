// What fingers do to nodes. Positions are screen pixels from the lower left; ways are local units, the same on every
// screen.
#pragma once
#include <any>
#include <string>
#include <type_traits>
#include <vector>

#include "engine/base/signal.h"
#include "engine/scene/component.h"
#include "engine/ui/callback.h"
#include "engine/ui/event.h"
#include "engine/ui/fwd.h"

namespace engine::ui {

struct Touch {
    int id = -1;                             // 0 and above; the mouse is a finger too
    Vec2 position{0}, start{0};              // where it is, and where it came down
    Vec2 delta{0}, totalDelta{0};            // its latest way, and the whole
    Handle<Node> pressed, current, dragged;  // current: under the finger
    Vec3 hit{0};                             // last hit of a touch area, in world space
    // BelowThreshold: no click once the finger has moved further than the drag threshold. Lists ask for it.
    enum class Clicks : std::uint8_t { Always, BelowThreshold } clicks = Clicks::Always;
    bool dragging = false;
    double pressedAt = 0;  // real time
};
inline constexpr float dragThreshold = 10;                        // local units
inline constexpr float longPress = 0.5f, doubleClickTime = 0.3f;  // seconds

Touch* currentTouch();  // while its events run, else none
int currentTouchId();   // -1: none
Touch* touch(int id);   // none once it has ended
int touchCount();

// The topmost touch area at a point, or none. 3D scenes ask this before they take a tap.
Node* nodeUnder(Vec2 screen);

struct TouchEvents {
    Action<Node*, bool> press;  // every finger down and lifted, before the node's own handlers; none: beside all
    Action<Node*> click;        // every click, before the node's own handlers
    // Asked before any widget event: may this node react? None: all may.
    std::function<bool(Node&)> filter;
};
TouchEvents& touchEvents();

// A box on a node that takes touches.
class TouchArea : public Component {
public:
    DECLARE_COMPONENT(TouchArea)
    static constexpr bool plainData = true;
    TouchArea() = default;
    Vec2 center{0}, size{100, 100};
    bool followWidget = false;  // as large as the widget on the node, whatever size that takes
    Rect box() const;

protected:
    void onEnabled() override;
    void onDisabled() override;
};

// The handlers of a node: one slot an event for code, besides those that its template binds.
class TouchListener : public Component {
public:
    DECLARE_COMPONENT(TouchListener)
    static constexpr bool plainData = true;
    static TouchListener& of(Node& node);  // found or added

    Callback<Node&> click, doubleClick, release, dragStart, dragEnd;
    Callback<Node&, bool> press;
    Callback<Node&, Vec2> drag;                // the way since the last one
    Callback<Node&, Node*> dragOver, dragOut;  // with the dragged node
    Callback<Node&, float> scroll;

    // A free value: an index, an enumerator, a record.
    template <class T> void setParam(T value) { param_ = std::move(value); }
    template <class T> T param(T otherwise = {}) const {
        if (const T* same = std::any_cast<T>(&param_)) return *same;
        if constexpr (std::is_enum_v<T> || std::is_integral_v<T>)
            if (const int* number = std::any_cast<int>(&param_)) return T(*number);
        return otherwise;
    }

    // All click handlers of the node, to be wrapped and put back later.
    struct Clicks {
        std::function<void(Node&)> code;
        std::vector<Binding> bound;
        void operator()(Node& node) const;
    };
    Clicks takeClicks();
    void putClicks(Clicks clicks);

private:
    std::any param_;
};

}  // namespace engine::ui
