// What the player lacks for the next level of a skill card.
#pragma once
#include <vector>

#include "model/fwd.h"
#include "model/item/icon_info.h"

namespace game {

struct SkillLevelUp {
    std::vector<ItemPtr> fromPacks;  // materials that owned packs can give, each with the count to take out
    ItemPtr missing;                 // the first material that is short and that no owned pack gives
    bool lacksHero = false;          // none of the required heroes is owned with its stars
    bool lacksGold = false;

    explicit SkillLevelUp(const SkillInfo& skill);
    static bool IsReady(const SkillInfo& skill);  // as things are, without opening a pack
};

}  // namespace game
