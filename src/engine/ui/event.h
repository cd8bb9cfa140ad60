// What handlers of templates are told, and how a node remembers them.
#pragma once
#include <algorithm>
#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/component.h"
#include "engine/ui/fwd.h"

namespace engine {

// A handler's parameters choose what it hears: nothing, Node& (where it happened), bool (pressed, on), Vec2 (drag),
// float (wheel, value), Node* (the other node of a drag), const std::string& (text).
struct Event {
    ui::Node* node = nullptr;
    bool on = false;
    Vec2 delta{0};
    float amount = 0;
    ui::Node* other = nullptr;
    std::string text;

    template <class A> A as() const {
        using T = std::remove_cvref_t<A>;
        if constexpr (std::is_same_v<A, ui::Node&>)
            return *node;
        else if constexpr (std::is_same_v<T, ui::Node*>)
            return other;
        else if constexpr (std::is_same_v<T, bool>)
            return on;
        else if constexpr (std::is_same_v<T, Vec2>)
            return delta;
        else if constexpr (std::is_same_v<T, float>)
            return amount;
        else if constexpr (std::is_same_v<T, std::string>)
            return text;
        else
            static_assert(!sizeof(T), "a handler can't ask for this");
    }
};

namespace ui {

// One handler that a template binds to an event of a node.
struct Binding {
    std::string_view event;  // "click", "press", "change"...
    Handle<Component> to;
    const Member* handler = nullptr;
};

// Copies point into the copy, not back at the original.
struct BindingList : std::vector<Binding> {
    explicit BindingList(const char* name);
    BindingList(const BindingList&) = default;
    BindingList& operator=(const BindingList&) = default;
};

class Bindings : public Component {
public:
    DECLARE_COMPONENT(Bindings)
    BindingList list{"list"};
    // A clip on the node calls handlers by the name of its event; "clipEnd" comes at its end.
    void onClipEvent(const ClipEvent& event) override;
    static bool has(const Node& node, std::string_view event);
    static void add(Node& node, std::string_view event, Component& to, const Member& handler);
    static void raise(Node& node, std::string_view event, Event details = {});
    static void call(const Binding& binding, Component& to, const Event& details);
};

}  // namespace ui
}  // namespace engine
