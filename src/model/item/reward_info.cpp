#include "model/item/reward_info.h"

#include <algorithm>

#include "engine/base/log.h"
#include "model/item/item_info.h"
#include "model/item/property_icon_info.h"
#include "model/rows.h"
#include "schema/tables/item_rows.wire.h"

namespace game {

RewardPtr RewardInfo::NewRewardInfo(int rewardId) {
    if (const auto* data = row<RewardData>(rewardId)) return std::make_shared<RewardInfo>(*data);
    engine::error("Can not find the reward id = ", rewardId);
    return {};
}

int RewardInfo::exp() const { return mAwardData->exp; }
int RewardInfo::money() const { return mAwardData->money; }
int RewardInfo::gold() const { return mAwardData->gold; }
int RewardInfo::gcoin() const { return mAwardData->gcoin; }
int RewardInfo::peakcoin() const { return mAwardData->peakcoin; }
int RewardInfo::teamExp() const { return mAwardData->teamexp; }

// Entries "item,unused,number", each item once, in the order of its first one.
template <class Join> static std::vector<IntPair> joined(const std::vector<std::string>& entries, Join join) {
    std::vector<IntPair> all;
    for (const std::string& entry : entries) {
        const std::vector<int> numbers = ints(entry);
        if (numbers.size() < 3) continue;
        const auto same = std::ranges::find(all, numbers[0], &IntPair::first);
        if (same == all.end())
            all.push_back({numbers[0], numbers[2]});
        else
            same->second = join(same->second, numbers[2]);
    }
    std::erase_if(all, [](const IntPair& one) { return one.first == 0 || !row<BagItemData>(one.first); });
    return all;
}
static std::vector<IntPair> itemsOf(const RewardData& data) {
    return joined(texts(data.itemIds), [](int sum, int count) { return sum + count; });
}

std::vector<IconPtr> RewardInfo::GetPropertyList(int multiplier) const {
    std::vector<IconPtr> all;
    const auto add = [&](AttributeName name, int value) {
        if (value > 0) all.push_back(std::make_shared<PropertyIconInfo>(name, value * multiplier));
    };
    add(AttributeName::exp, exp());
    add(AttributeName::money, money());
    add(AttributeName::gold, gold());
    add(AttributeName::g_coin, gcoin());
    return all;
}

const std::vector<IconPtr>& RewardInfo::GetAwardItemList(int multiplier) {
    if (!mListAward) {
        mListAward = GetPropertyList(multiplier);
        for (const auto& [item, count] : itemsOf(*mAwardData))
            mListAward->push_back(ItemInfo::NewItemInfo(item, count * multiplier));
    }
    return *mListAward;
}

std::vector<ItemInfoPtr> RewardInfo::GetAwardItems() const {
    std::vector<ItemInfoPtr> all;
    for (const auto& [item, count] : itemsOf(*mAwardData)) all.push_back(ItemInfo::NewItemInfo(item, count));
    return all;
}

std::vector<ItemInfoPtr> RewardInfo::GetRunes() const {
    std::vector<ItemInfoPtr> all;
    for (const auto& [item, quality] :
         joined(mAwardData->runeList, [](int best, int quality) { return std::max(best, quality); })) {
        all.push_back(ItemInfo::NewItemInfo(item, 0));
        all.back()->SetRune(quality, 0, 0, 0);
    }
    return all;
}

std::vector<ItemInfoPtr> RewardInfo::GetAwardItemsRepeatCard() const {
    std::vector<ItemInfoPtr> all;
    for (const auto& [id, count] : itemsOf(*mAwardData)) {
        ItemInfoPtr item = ItemInfo::NewItemInfo(id, 0);
        if (item->ItemType() == ItemSubType::PartnerCard) {
            const auto same = std::ranges::find_if(all, [&](const ItemInfoPtr& one) {
                return one->ItemType() == ItemSubType::PartnerCard && one->PartnerCard() == item->PartnerCard();
            });
            if (same != all.end()) {
                if ((*same)->Quality() >= item->Quality()) continue;
                all.erase(same);
            }
        }
        all.push_back(std::move(item));
    }
    const std::vector<ItemInfoPtr> runes = GetRunes();
    all.insert(all.end(), runes.begin(), runes.end());
    return all;
}

}  // namespace game
