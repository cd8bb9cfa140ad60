#include "engine/ui/event.h"

#include "engine/base/log.h"
#include "engine/scene/clips.h"

namespace engine::ui {

DEFINE_COMPONENT(Bindings)

BindingList::BindingList(const char* name) {
    Schema::note(this, {.name = name, .type = "bindings", .copy = [](void* to, const void* from, const CopyMap& map) {
                            auto& list = *static_cast<BindingList*>(to);
                            list.clear();
                            for (const Binding& one : *static_cast<const BindingList*>(from))
                                list.push_back({one.event, map.of(one.to.get()), one.handler});
                        }});
}

void Bindings::onClipEvent(const ClipEvent& event) {
    raise(object(), event.operation, {.amount = event.number, .text = event.text});
}

bool Bindings::has(const Node& node, std::string_view event) {
    const auto* all = node.get<Bindings>();
    return all &&
           std::any_of(all->list.begin(), all->list.end(), [&](const Binding& one) { return one.event == event; });
}

void Bindings::add(Node& node, std::string_view event, Component& to, const Member& handler) {
    node.getOrAdd<Bindings>().list.push_back({event, &to, &handler});
}

void Bindings::raise(Node& node, std::string_view event, Event details) {
    const auto* all = node.get<Bindings>();
    if (!all) return;
    details.node = &node;
    const std::vector<Binding> calls = all->list;  // a handler may destroy the node
    for (const Binding& one : calls)
        if (one.event == event)
            if (Component* to = one.to.get()) call(one, *to, details);
}

void Bindings::call(const Binding& binding, Component& to, const Event& details) {
    try {
        binding.handler->call(dynamic_cast<void*>(&to), details);
    } catch (const std::exception& failure) {
        error(to.className(), "::", binding.handler->name, ": ", failure.what());
    }
}

}  // namespace engine::ui
