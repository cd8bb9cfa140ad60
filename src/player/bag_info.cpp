/*
 * Holds the player's items under two indexes, by item id and by config id, which must change
 * together. AddItem and RemoveItem keep them in step, and count changes go through UpdateItemNum,
 * which turns a count of 0 into a removal. Each change is announced through actionItemUpdate after
 * the data is up to date. The list methods filter the items, and those for partner cards also sort
 * them.
 */
#include "player/bag_info.h"

#include <algorithm>
#include <tuple>

#include "engine/base/log.h"
#include "model/hero/partner_info.h"
#include "model/item/item_info.h"
#include "model/item/pcard_item_info.h"
#include "model/rows.h"
#include "player/team_manager.h"
#include "schema/common.wire.h"
#include "schema/tables/item_rows.wire.h"

namespace game {

ItemInfoPtr BagInfo::GetItemByConfigID(int configId) const {
    const auto found = byConfig_.find(configId);
    // RemoveItem leaves an empty list behind when the last item of a config goes, so finding the
    // key isn't enough.
    return found == byConfig_.end() || found->second.empty() ? nullptr : found->second.front();
}

// One config can be spread over several items: counts of 99 and 5 give 104. Without any it is 0.
int BagInfo::GetItemCountByConfigID(int configId) const {
    const auto found = byConfig_.find(configId);
    int count = 0;
    if (found != byConfig_.end())
        for (const ItemInfoPtr& item : found->second) count += item->count;
    return count;
}

std::vector<ItemInfoPtr> BagInfo::GetItemList(const ItemInfoJudgeHandle& judge) const {
    std::vector<ItemInfoPtr> list;
    for (const auto& [id, item] : mDicItem)
        if (!judge || judge(*item)) list.push_back(item);
    return list;
}
std::vector<ItemInfoPtr> BagInfo::GetItemList(BagItemType tab) const {
    return GetItemList([tab](const ItemInfo& item) { return item.BagItemType() == tab; });
}

// Both parts are negated, so an ascending sort puts the highest quality first and, within it, the
// highest value.
static auto cardOrder(const ItemInfo& card) { return std::tuple(-int(card.Quality()), -card.Value()); }

std::vector<ItemInfoPtr> BagInfo::GetItemList(int partnerConfig) const {
    auto list = GetItemList([partnerConfig](const ItemInfo& item) {
        return item.ItemType() == ItemSubType::PartnerCard && item.PartnerCard() == partnerConfig;
    });
    std::ranges::sort(list, {},
                      [](const ItemInfoPtr& one) { return std::tuple_cat(cardOrder(*one), std::tuple(one->id)); });
    return list;
}

// Gathers the cards meant for partnerConfig from the other heroes and from the bag; what the hero
// named by partner wears himself is left out.
std::vector<PcardItemInfo> BagInfo::GetPCardItemInfo(std::int64_t partner, int partnerConfig) const {
    std::vector<PcardItemInfo> list;
    for (const PartnerPtr& hero : TeamManager::Instance->GetPartnerList()) {
        if (hero->id == partner) continue;
        for (const auto& [grid, card] : hero->PartnerCard()) {
            // 0 marks a slot without a card.
            if (card == 0) continue;
            const auto* data = row<BagItemData>(card);
            if (!data)
                engine::error("BagItemData is NULL,ID:", card);
            else if (data->partnerId == partnerConfig)
                list.push_back({ItemInfo::NewItemInfo(card, 1), hero->id, grid});
        }
    }
    // Hero 0 and slot 0 mark a card from the bag. Among cards of equal quality and value it sorts
    // ahead of those worn by heroes with positive ids.
    for (ItemInfoPtr& card : GetItemList(partnerConfig)) list.push_back({std::move(card), 0, 0});
    std::ranges::stable_sort(list, {}, [](const PcardItemInfo& one) {
        return std::tuple_cat(cardOrder(*one.mItem), std::tuple(one.partnerid, one.mItem->id));
    });
    return list;
}

// ---- changes

ItemInfoPtr BagInfo::AddItem(const NFMsg::MsgItem& msg) {
    // num is the new total, not an increase. For an item already held, 0 removes it, though the
    // caller still gets the item back; for an unknown one, 0 adds nothing and gives null.
    if (ItemInfoPtr held = GetItem(msg.id)) {
        UpdateItemNum(msg.id, msg.num);
        return held;
    }
    ItemInfoPtr item = msg.num == 0 ? nullptr : ItemInfo::NewItemInfo(msg);
    if (!item) return {};
    mDicItem[msg.id] = item;
    byConfig_[item->ConfigId()].push_back(item);
    actionCaller.CallAction(actionItemUpdate, item, item->count);
    return item;
}

void BagInfo::UpdateItemNum(std::int64_t id, int count) {
    const ItemInfoPtr item = GetItem(id);
    if (!item || item->count == count) return;
    // The count is set before listeners hear of it, and they get the difference: from 5 to 3 is
    // -2.
    const int old = std::exchange(item->count, count);
    if (count == 0)
        RemoveItem(id);
    else
        actionCaller.CallAction(actionItemUpdate, item, count - old);
}

ItemInfoPtr BagInfo::RemoveItem(std::int64_t id) {
    ItemInfoPtr item = GetItem(id);
    if (!item) return {};
    // Both indexes let go of the item before the announcement, so a listener that searches the bag
    // no longer finds it.
    mDicItem.erase(id);
    std::erase(byConfig_[item->ConfigId()], item);
    actionCaller.CallAction(actionItemUpdate, item, -1);
    return item;
}

}  // namespace game
