// The pieces that a player has chosen for a recipe: one for each of its entries.
#pragma once
#include <optional>

#include "kit/items/equip_recipe.h"
#include "model/fwd.h"

namespace game {

class TeamInfo;

bool HasAllMaterials(const EquipRecipe& recipe, std::vector<EquipPtr> pieces);

class CombineChoice {
public:
    // Takes `own` first if the recipe has use for it, then the team's loose pieces, then `spare` if one is still
    // lacking.
    void Fill(const EquipRecipe& recipe, const TeamInfo& team, const EquipPtr& own = {}, const EquipPtr& spare = {});
    bool Add(const EquipPtr& piece);  // false: it is chosen already
    void Clear() { *this = {}; }

    const std::optional<EquipRecipe>& Recipe() const { return nowCombin; }
    const std::vector<EquipPtr>& Pieces() const { return usedEquipList; }  // in the order they were chosen
    std::vector<std::int64_t> Ids() const;
    bool Matches() const;                                                    // the recipe, with nothing left over
    std::vector<EquipPtr> Unchosen(const TeamInfo& team, int config) const;  // worn or loose

private:
    bool has(const EquipItemInfo& piece) const;
    bool lacks(int config) const;

    std::optional<EquipRecipe> nowCombin;
    std::vector<EquipPtr> usedEquipList;
};

}  // namespace game
