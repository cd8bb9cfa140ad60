#include "items/bag/bag_lists.h"

#include "model/item/item_info.h"
#include "model/item/rune_item_info.h"
#include "player/rune_sets.h"
#include "player/rune_store.h"
#include "player/team_manager.h"
#include "schema/tables/client_rows.wire.h"

namespace game {

// Each rank is worked out once, not at every comparison.
template <class Ptr, class Rank> static std::vector<Ptr> sortedBy(const std::vector<Ptr>& things, Rank rank) {
    std::vector<std::pair<decltype(rank(*things[0])), std::size_t>> order;
    order.reserve(things.size());
    for (const Ptr& one : things) order.emplace_back(rank(*one), order.size());
    std::ranges::sort(order);
    std::vector<Ptr> sorted;
    sorted.reserve(things.size());
    for (const auto& one : order) sorted.push_back(things[one.second]);
    return sorted;
}

static std::array<std::int64_t, 4> stackRank(const ItemInfo& item) {
    const bool spring = item.ItemType() == ItemSubType::Spring;  // these spell a word, so they rise
    return {-int(item.Quality()), spring, spring ? item.Value() : -item.Value(), item.id};
}

static std::array<int, 3> runeRank(const RuneItemInfo& rune) {
    return {-rune.Quality(), rune.ItemConfig(), rune.ItemType};
}

bool IsFreeRune(const RuneItemInfo& rune, const RuneKinds& kinds) {
    return rune.PartnerID == 0 && !TeamManager::Instance->runeSets->IsInRuneSet(rune.ID) &&
           (kinds.empty() || std::ranges::count(kinds, rune.ItemConfig()));
}

bool IsRuneBagFull() {
    const auto unworn = [](const RuneItemInfo& rune) { return rune.PartnerID == 0; };
    return TeamManager::Instance->runes->GetRuneCount(unworn) >= GameParamData::Instance.bagMaxRune;
}

std::vector<BagEntry> ListStacks(BagItemType tab) {
    const auto listed = [tab](const ItemInfo& item) {
        return item.BagItemType() == tab && item.ItemType() != ItemSubType::Kingdom;
    };
    std::vector<BagEntry> entries;
    for (ItemInfoPtr& item : sortedBy(TeamManager::Instance->GetItemList(listed), stackRank))
        entries.push_back({.item = std::move(item)});
    return entries;
}

std::vector<BagEntry> ListRunes(const RuneKinds& kinds) {
    const auto listed = [&kinds](const RuneItemInfo& rune) { return IsFreeRune(rune, kinds); };
    std::vector<BagEntry> entries;
    for (RunePtr& rune : sortedBy(TeamManager::Instance->runes->GetRuneList(listed), runeRank))
        entries.push_back({.rune = std::move(rune)});
    return entries;
}

}  // namespace game
