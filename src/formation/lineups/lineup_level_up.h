// What a lineup's next level asks for, against what the player has.
#pragma once
#include "model/fwd.h"
#include "model/item/icon_info.h"

namespace game {

struct LineupLevelUp {
    explicit LineupLevelUp(const LineupInfo& lineup);
    std::vector<ItemPtr> fromPacks;  // short, but owned packs give them; each with the count to take out
    std::vector<ItemPtr> missing;    // short, and no pack gives them
    bool lacksLevel, lacksGold, lacksFamilyLevels;

    bool LacksMaterials() const { return !fromPacks.empty() || !missing.empty(); }
    static bool IsCareer(const LineupInfo& lineup);
    static int FamilyLevel(const LineupInfo& lineup);  // of all careers together, or of all races
};

}  // namespace game
