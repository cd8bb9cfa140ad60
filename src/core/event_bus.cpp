/*
 * Keeps one signal per event type in a map made on first use, so registering works even while
 * static objects are being constructed. Firing looks the type up and calls its handlers directly.
 */
#include "core/event_bus.h"

#include <map>

#include "engine/base/log.h"

namespace game::EventGenerator {

namespace {
std::map<GeneratorType, engine::Action<const EventArgs&>>& eventList() {
    static std::map<GeneratorType, engine::Action<const EventArgs&>> all;
    return all;
}
}  // namespace

bool FireEventImp(GeneratorType type, const EventArgs& args) {
    const auto found = eventList().find(type);
    // Looking up with find adds no entry for unheard types; an entry can also outlive its
    // handlers, hence the second test.
    if (found == eventList().end() || !found->second) return false;
    found->second(args);
    return true;
}

engine::Subscription RegisterEvent(GeneratorType type, std::function<void(const EventArgs&)> handler) {
    return eventList()[type].add(std::move(handler));
}

bool HasRegisterEvent(GeneratorType type) {
    const auto found = eventList().find(type);
    return found != eventList().end() && found->second;
}

void Release() {
    // Only the handlers go; the map entries stay.
    for (auto& [type, handlers] : eventList()) handlers.clear();
}

void wrongArgument(const char* expected) {
    engine::error("event handler expects ", expected, ", the event carries another type");
}

}  // namespace game::EventGenerator
