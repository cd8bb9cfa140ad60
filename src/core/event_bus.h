// Announces happenings to whoever listens, without either side knowing the other:
//     EventGenerator::FireEvent(GeneratorType::KingdomEmptyConfirm, point, true);
//     events_.RegisterEvent(GeneratorType::KingdomEmptyConfirm, [this](int point, bool confirmed) { ... });
// Handlers run at once, in the order they were registered. One that throws ends the call for those behind it.
#pragma once
#include <any>
#include <vector>

#include "engine/base/signal.h"

namespace game {

enum class GeneratorType;  // generator_type.h

// What an event carries: up to four values, or none.
using EventArgs = std::vector<std::any>;

namespace EventGenerator {

bool FireEventImp(GeneratorType type, const EventArgs& args);
engine::Subscription RegisterEvent(GeneratorType type, std::function<void(const EventArgs&)> handler);
bool HasRegisterEvent(GeneratorType type);
void Release();  // drops every registration

// False when nobody listens.
template <class... Args> bool FireEvent(GeneratorType type, Args&&... args) {
    return FireEventImp(type, EventArgs{std::any(std::forward<Args>(args))...});
}

void wrongArgument(const char* expected);
// An event that was fired without this value gives an empty one.
template <class T> T argument(const EventArgs& args, std::size_t index) {
    if (index >= args.size()) return T{};
    if (const T* value = std::any_cast<T>(&args[index])) return *value;
    wrongArgument(typeid(T).name());
    return T{};
}
template <class... Args, std::size_t... Index>
std::function<void(const EventArgs&)> unpacking(std::function<void(Args...)> handler, std::index_sequence<Index...>) {
    return [handler = std::move(handler)]([[maybe_unused]] const EventArgs& args) {
        handler(argument<std::decay_t<Args>>(args, Index)...);
    };
}
template <class... Args> std::function<void(const EventArgs&)> unpacking(std::function<void(Args...)> handler) {
    return unpacking(std::move(handler), std::index_sequence_for<Args...>{});
}

}  // namespace EventGenerator

// The registrations of one owner. They end with it.
class EventListener {
public:
    // The handler takes as many of the event's values as it wants to know.
    template <class Handler> void RegisterEvent(GeneratorType type, Handler handler) {
        registerInfo_.emplace_back(
            type, EventGenerator::RegisterEvent(type, EventGenerator::unpacking(std::function(std::move(handler)))));
    }
    void UnRegister(GeneratorType type) {
        std::erase_if(registerInfo_, [type](const auto& one) { return one.first == type; });
    }
    void UnRegisterAll() { registerInfo_.clear(); }

private:
    std::vector<std::pair<GeneratorType, engine::Subscription>> registerInfo_;
};

}  // namespace game
