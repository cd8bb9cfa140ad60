// What a checkpoint asks the player, and what each answer costs.
#pragma once
#include <string>
#include <vector>

namespace game {

struct GirdInfo;

enum class ECitySelect {
    FANGSHI = 0,  // the way of fighting
    XIAODUI = 1,  // which team
    RANDOMONE,    // the random events 1 to 6
    RANDOMTWO,
    RANDOMTHREE,
    RANDOMFOUR,
    RANDOMFIVE,
    RANDOMSIX,
};

struct CheckpointOption {
    std::string text;
    int item = 0, count = 0;  // its price: source stone or something of the expedition's bag
    int shown = count;

    bool CheckPayable() const;  // if not, the player is told
};

struct CheckpointQuestion {
    std::string title{};
    std::vector<CheckpointOption> options{};
};

// `reaching`: the teams that have a way there. The others can be sent with an item.
CheckpointQuestion QuestionOf(ECitySelect kind, const GirdInfo& checkpoint, const std::vector<int>& reaching);

}  // namespace game
