/*
 * Collects experience items for a hero and works out the level they would reach. Choosing changes
 * only the list here; AddItem asks GetPartnerLevelCount first, so each addition builds on what is
 * chosen already.
 */
#include "model/hero/level_up_choice.h"

#include <algorithm>

#include "model/hero/partner_info.h"
#include "model/hero_store.h"
#include "model/rows.h"
#include "schema/tables/item_rows.wire.h"

namespace game {

static int expOf(int item) {
    const auto* data = row<BagItemData>(item);
    return data ? data->value : 0;
}

bool LevelUpChoice::AddItem(int item) {
    const Reached reached = GetPartnerLevelCount();
    const int left = heroStore().GetItemCountByConfigID(item) - mExpItemList.GetAttributeValue(item);
    if (reached.isMaxLevel || left <= 0) return false;
    // At least 1, as the next line divides by it and an item without a row is worth 0.
    const int exp = std::max(1, expOf(item)), missing = reached.need - reached.exp;
    // Rounds up: 250 missing at 100 each takes 3, or fewer if fewer are left.
    mExpItemList.AddAttributeValue(item, std::clamp((missing + exp - 1) / exp, 1, left));
    return true;
}

bool LevelUpChoice::SubItem(int item) {
    if (mExpItemList.GetAttributeValue(item) == 0) return false;
    mExpItemList.SubAttributeValue(item, 1);
    return true;
}

std::vector<IntPair> LevelUpChoice::Take() {
    // At the hero's cap nothing is sent, and the choice stays.
    if (mPartner->IsMaxLevel()) return {};
    std::vector<IntPair> all(mExpItemList.begin(), mExpItemList.end());
    std::erase_if(all, [](const IntPair& one) { return one.second <= 0; });
    Clear();
    return all;
}

int LevelUpChoice::AddExp() const {
    int sum = 0;
    for (const auto& [item, count] : mExpItemList) sum += count * expOf(item);
    return sum;
}

LevelUpChoice::Reached LevelUpChoice::GetPartnerLevelCount() const {
    const int cap = std::min(mPartner->MaxLevel(), heroStore().Level());
    int exp = AddExp() + mPartner->Exp();
    for (int level = mPartner->Level();; ++level) {
        if (level >= cap) {
            const int full = mPartner->GetNormalLevelUpNeedExp(level - 1);
            // The bar shows full. With 30 of the hero's own and 50 chosen left over, only the 50
            // count as too much.
            return {level, full, full, true, std::min(exp, AddExp())};
        }
        const int need = mPartner->GetNormalLevelUpNeedExp(level);
        if (exp < need) return {level, exp, need};
        exp -= need;
    }
}

}  // namespace game
