// Makes the feature managers in one fixed order, so that each finds those above it ready.
#pragma once
#include <memory>
#include <span>
#include <string_view>
#include <vector>

#include "core/game_data.h"

namespace game {

class GameDataManager {
public:
    static GameDataManager& Instance();
    static std::span<const std::string_view> Names();  // in their order

    void InitGameData();   // makes and initialises all that are known
    void ClearGameData();  // with the notices that wait
    void Tick();           // in every fourth frame

    template <class Manager> Manager* GetData() const {
        for (const auto& one : mListGameData_)
            if (auto* found = dynamic_cast<Manager*>(one.get())) return found;
        return nullptr;
    }

private:
    std::vector<std::unique_ptr<IGameData>> mListGameData_;
    // Their classes' Instance names them until the next sign-in has made new ones.
    std::vector<std::unique_ptr<IGameData>> cleared_;
};

}  // namespace game
