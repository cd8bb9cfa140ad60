/*
 * Works out what stands in the way of a skill's next level: a hero, gold or materials. The
 * constructor collects the details and lets packs cover shortages. IsReady only answers yes or no
 * and leaves packs out, so it can refuse where the constructor finds nothing missing.
 */
#include "model/skill/skill_level_up.h"

#include "model/hero/partner_info.h"
#include "model/hero_store.h"
#include "model/item/item_info.h"
#include "model/item/pack_sharing.h"
#include "model/skill/skill_info.h"
#include "schema/tables/cells.wire.h"

namespace game {

// Positive when items are lacking: a cost of 5 with 3 owned gives 2.
static int shortageOf(const IntPair& cost) { return cost.second - heroStore().GetItemCountByConfigID(cost.first); }

// One qualifying hero of the list is enough, and an empty list asks for none.
static bool lacksRequiredHero(const SkillInfo& skill) {
    const auto qualifies = [](const IntPair& required) {
        const PartnerPtr hero = heroStore().GetPartnerByConfigID(required.first);
        return hero && hero->Star() >= required.second;
    };
    return !skill.NeedCondition().empty() && std::ranges::none_of(skill.NeedCondition(), qualifies);
}

SkillLevelUp::SkillLevelUp(const SkillInfo& skill)
    : lacksHero(lacksRequiredHero(skill)), lacksGold(heroStore().Gold() < skill.NeedGold()) {
    PackSharing packs;
    for (const IntPair& cost : skill.NeedItems()) {
        const ItemInfoPtr material = ItemInfo::NewItemInfo(cost.first, 1);
        const int shortage = shortageOf(cost);
        // Packs are asked only for a real shortage; the first material they can't cover ends the
        // search.
        if (!material || shortage <= 0 || packs.Cover(*material, shortage)) continue;
        missing = material;
        break;
    }
    fromPacks = packs.Taken();
}

bool SkillLevelUp::IsReady(const SkillInfo& skill) {
    const auto isShort = [](const IntPair& cost) { return shortageOf(cost) > 0; };
    return !skill.IsMaxLevel() && std::ranges::none_of(skill.NeedItems(), isShort) && !lacksRequiredHero(skill) &&
           heroStore().Gold() >= skill.NeedGold();
}

}  // namespace game
