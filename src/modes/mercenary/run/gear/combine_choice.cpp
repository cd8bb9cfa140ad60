/*
 * Keeps track of which pieces go into a recipe. Fill starts a new choice and takes what is at
 * hand, Add puts in single pieces by the player's pick, and Matches tells whether the result fits
 * the recipe exactly. Pieces are told apart by id, but count towards the recipe by config.
 */
#include "modes/mercenary/run/gear/combine_choice.h"

#include <algorithm>

#include "model/item/equip_item_info.h"
#include "player/team_info.h"

namespace game {

// Works on its own copy and removes each piece it has used, so one piece can't serve two entries.
// For materials 7, 7, 9 the pieces 7 and 9 fail at the second 7.
bool HasAllMaterials(const EquipRecipe& recipe, std::vector<EquipPtr> pieces) {
    return std::ranges::all_of(recipe.mats, [&](int config) {
        const auto piece = std::ranges::find(pieces, config, &EquipItemInfo::ConfigId);
        if (piece == pieces.end()) return false;
        pieces.erase(piece);
        return true;
    });
}

void CombineChoice::Fill(const EquipRecipe& recipe, const TeamInfo& team, const EquipPtr& own, const EquipPtr& spare) {
    nowCombin = recipe;
    usedEquipList.clear();
    if (own && lacks(own->ConfigId())) Add(own);
    // Worn pieces are passed over here, and the break limits each entry to one piece. An entry
    // that `own` has already met is skipped by lacks().
    for (const int config : recipe.mats)
        for (const EquipPtr& piece : Unchosen(team, config))
            if (!piece->partnerInfo && lacks(config) && Add(piece)) break;
    if (spare && lacks(spare->ConfigId())) Add(spare);
}

bool CombineChoice::Add(const EquipPtr& piece) {
    if (has(*piece)) return false;
    usedEquipList.push_back(piece);
    return true;
}

bool CombineChoice::has(const EquipItemInfo& piece) const {
    return std::ranges::any_of(usedEquipList, [&](const EquipPtr& chosen) { return chosen->id == piece.id; });
}

// Compares counts, so a material needed twice is still lacking after one. It needs nowCombin,
// which Fill sets before the first call.
bool CombineChoice::lacks(int config) const {
    return std::ranges::count(usedEquipList, config, &EquipItemInfo::ConfigId) <
           std::ranges::count(nowCombin->mats, config);
}

std::vector<std::int64_t> CombineChoice::Ids() const {
    std::vector<std::int64_t> ids;
    for (const EquipPtr& piece : usedEquipList) ids.push_back(piece->id);
    return ids;
}

bool CombineChoice::Matches() const {
    // The equal size is what rules out surplus pieces, as HasAllMaterials alone would accept them.
    return nowCombin && usedEquipList.size() == nowCombin->mats.size() && HasAllMaterials(*nowCombin, usedEquipList);
}

std::vector<EquipPtr> CombineChoice::Unchosen(const TeamInfo& team, int config) const {
    return team.GetEquips([&](const EquipItemInfo& piece) { return piece.ConfigId() == config && !has(piece); });
}

}  // namespace game
