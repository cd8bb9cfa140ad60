/*
 * Works out once, at construction, the level caps, star and short materials of a hero's next
 * advancement.
 */
#include "model/hero/advancement.h"

#include "model/hero/partner_info.h"
#include "model/hero/stat_texts.h"
#include "model/hero_store.h"
#include "model/item/item_info.h"
#include "model/item/pack_sharing.h"
#include "schema/tables/hero_rows.wire.h"

namespace game {

Advancement::Advancement(const PartnerInfo& hero) {
    const int step = hero.PartnerProgress();
    // Outside 0 to 2 all members keep their defaults: caps 0, no star, nothing missing.
    if (step < 0 || step > 2) return;
    constexpr int stars[] = {0, 3, 4};
    // Step 1 gives 70 before, 80 after and star 4.
    levelBefore = 60 + 10 * step;
    levelAfter = levelBefore + 10;
    needStar = stars[step];

    // From the last material on: when several need the same packs, the last one takes them first.
    PackSharing packs;
    const std::vector<IntPair>& cost = hero.ProgressCost();
    for (auto one = cost.rbegin(); one != cost.rend(); ++one) {
        const ItemInfoPtr material = ItemInfo::NewItemInfo(one->first, one->second);
        const int shortage = one->second - heroStore().GetItemCountByConfigID(one->first);
        if (!material || shortage <= 0) continue;
        packs.Cover(*material, shortage);
        // The walk runs backward, so the last write leaves the earliest short material.
        missing = material;
    }
    fromPacks = packs.Taken();
}

}  // namespace game
