// How a mercenary run, alone or for two, makes a better piece of equipment of several others.
#pragma once
#include <optional>
#include <vector>

namespace game {

struct EquipRecipe {
    int id = 0;
    int combinItem = 0;     // what it makes
    std::vector<int> mats;  // an item for each piece that it takes

    // Of a row of either run's table. The counts beside its materials mean nothing here.
    template <class Row> static std::optional<EquipRecipe> Of(const Row* row) {
        if (!row) return std::nullopt;
        EquipRecipe recipe{row->id, row->combinItem, {}};
        for (const auto& entry : row->protectMats) recipe.mats.push_back(entry.first);
        return recipe;
    }
    friend bool operator==(const EquipRecipe&, const EquipRecipe&) = default;
};

}  // namespace game
