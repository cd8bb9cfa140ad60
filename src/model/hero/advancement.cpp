#include "model/hero/advancement.h"

#include <algorithm>
#include <map>

#include "model/hero/partner_info.h"
#include "model/hero/stat_texts.h"
#include "model/hero_store.h"
#include "model/item/item_info.h"
#include "schema/tables/hero_rows.wire.h"

namespace game {

Advancement::Advancement(const PartnerInfo& hero) {
    const int step = hero.PartnerProgress();
    if (step < 0 || step > 2) return;
    const PartnerData& data = hero.Data();
    const int stars[] = {0, 3, 4}, properties[] = {data.upProperty, data.up2Property, data.up3Property};
    levelBefore = 60 + 10 * step;
    levelAfter = levelBefore + 10;
    needStar = stars[step];
    stats = GameUtils::GetPropertyAttributeSet(properties[step]);

    // From the last material on: when several need the same packs, the last one takes them first.
    std::map<int, int> packsLeft;
    const std::vector<IntPair>& cost = hero.ProgressCost();
    for (auto one = cost.rbegin(); one != cost.rend(); ++one) {
        const ItemInfoPtr material = ItemInfo::NewItemInfo(one->first, one->second);
        const int shortage = one->second - heroStore().GetItemCountByConfigID(one->first);
        if (!material || shortage <= 0) continue;
        if (const ItemPtr pack = heroStore().GetOptionalItemByMat(*material); pack && pack->Count() > 0) {
            int& left = packsLeft.try_emplace(pack->ConfigId(), pack->Count()).first->second;
            if (const int taken = std::min(shortage, left); taken > 0) {
                left -= taken;
                fromPacks.push_back(ItemInfo::NewItemInfo(one->first, taken));
            }
        }
        missing = material;
    }
}

}  // namespace game
