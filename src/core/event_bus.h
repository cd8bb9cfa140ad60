// Announces happenings to whoever listens, without either side knowing the other:
//     EventGenerator::FireEvent(GeneratorType::KingdomEmptyConfirm, point, true);
//     events_.RegisterEvent(GeneratorType::KingdomEmptyConfirm, [this](int point, bool confirmed) { ... });
// Handlers run at once, in the order they were registered. One that throws ends the call for those behind it.
#pragma once
#include <any>
#include <vector>

#include "engine/base/signal.h"

namespace game {

enum class GeneratorType {
    PlayerAttribute = 0,
    EquipUpdate = 1,
    PartnerPropertyUpdate = 2,
    ChooseServer = 3,
    RegisterSuccess = 4,
    LoginSuccess = 5,  // NFMsg::AccountSucAck
    AotoLogin = 6,
    AdSuccess = 13,
    BattleState = 14,         // the new state
    BattleActorUIState = 15,  // BattleActor*
    BattleCloseActorInfo = 16,
    BattleSkillUse = 17,
    BattleSelectActor = 18,  // BattleActor*, or nothing
    CityClickEvent = 19,     // CityUIType
    CaptureScreen = 20,      // bool: true before the picture is taken, false after it
    ReConnectBegin = 21,
    EarlyGoalStart = 22,
    EarlyGoalFinish = 23,
    ReConnectEnd = 24,
    FirstConnectBegin = 25,
    FirstConnectEnd = 26,
    BattleEnd = 27,
    LoadingEnd = 28,
    TapTapNews = 29,
    ConfirmProtocol = 30,      // bool: accepted
    TaolunUIUpdate = 31,       // bool: the window opened
    KingdomEmptyConfirm = 32,  // int point, bool confirmed
    KingdomAotoPath = 33,
    UnreadStatusChanged = 34,
};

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
