// Feature managers: one object a feature, made anew at every sign-in.
//     void TaskManager::Init() { Instance = this; ... }
//     static const GameDataEntry<TaskManager> entry{"TaskManager"};     // in its .cpp: makes it known
#pragma once
#include <memory>
#include <string_view>

namespace game {

// It lives from one sign-in to the next: a reconnection leaves it alone.
class IGameData {
public:
    virtual ~IGameData() = default;
    virtual void Init() = 0;    // makes itself its class's Instance and registers its handlers
    virtual void Clear() = 0;   // drops them, and its state
    virtual void OnUpdate() {}  // in every fourth frame
};

struct GameDataFactory {
    GameDataFactory(std::string_view name, std::unique_ptr<IGameData> (*make)());
    std::string_view name;
    std::unique_ptr<IGameData> (*make)();
    const GameDataFactory* next;
    static const GameDataFactory* first();
    static const GameDataFactory* find(std::string_view name);
};

template <class Manager> struct GameDataEntry : GameDataFactory {
    explicit GameDataEntry(std::string_view name)
        : GameDataFactory(name, []() -> std::unique_ptr<IGameData> { return std::make_unique<Manager>(); }) {}
};

}  // namespace game
