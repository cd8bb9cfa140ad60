#include "items/runes/rune_rules.h"

#include "content/language_manager.h"
#include "model/hero/partner_info.h"
#include "model/hero/stat_texts.h"
#include "model/item/equip_item_info.h"
#include "model/item/rune_item_info.h"
#include "model/rows.h"
#include "player/rune_sets.h"
#include "player/rune_store.h"
#include "player/team_manager.h"
#include "schema/tables/client_rows.wire.h"
#include "schema/tables/gear_rows.wire.h"

namespace game {

namespace {

constexpr int baseSets = 3;

std::vector<RunePtr> runesOutsideSets(const std::function<bool(const RuneItemInfo&)>& wanted) {
    const TeamManager& team = *TeamManager::Instance;
    return team.runes->GetRuneList(
        [&](const RuneItemInfo& rune) { return wanted(rune) && !team.runeSets->IsInRuneSet(rune.ID); });
}

bool isOfKinds(const RuneItemInfo& rune, const RuneKinds& kinds) {
    return kinds.empty() || std::ranges::count(kinds, rune.ItemConfig()) > 0;
}

template <class Key> std::vector<RunePtr> sortedRunes(std::vector<RunePtr> runes, Key key) {
    std::ranges::stable_sort(runes, {}, [&](const RunePtr& rune) { return key(*rune); });
    return runes;
}

AttributeProtectSet summedStats(const RuneItemInfo& rune) {
    AttributeProtectSet sums;
    for (const auto& [kind, value] : rune.PropertyList()) sums.AddAttributeValue(kind, value);
    return sums;
}

}  // namespace

std::vector<RunePtr> RunesForSlot(int slot, const RuneKinds& kinds) {
    return sortedRunes(
        runesOutsideSets([&](const RuneItemInfo& rune) { return rune.ItemType == slot && isOfKinds(rune, kinds); }),
        [](const RuneItemInfo& rune) {
            return std::tuple(-rune.Quality(), rune.PartnerID > 0, !rune.IsLock, rune.Value());
        });
}

std::vector<RunePtr> FreeRunes(int slot, const RuneKinds& kinds) {
    const auto isFree = [&](const RuneItemInfo& rune) { return rune.ItemType == slot && IsFreeRune(rune, kinds); };
    return sortedRunes(TeamManager::Instance->runes->GetRuneList(isFree), [&](const RuneItemInfo& rune) {
        return std::pair(-rune.Quality(), std::ranges::find(kinds, rune.ItemConfig()) - kinds.begin());
    });
}

std::vector<RunePtr> RunesToDecompose(int kind, int quality) {
    return sortedRunes(
        runesOutsideSets([&](const RuneItemInfo& rune) { return rune.Value() == kind && rune.Quality() == quality; }),
        [](const RuneItemInfo& rune) { return rune.PartnerID > 0; });
}

std::vector<RunePtr> Padded(std::vector<RunePtr> runes, std::size_t perRow, std::size_t atLeast) {
    runes.resize(std::max(atLeast, (runes.size() + perRow - 1) / perRow * perRow));
    return runes;
}

std::vector<StatChange> CompareRunes(const RuneItemInfo& old, const RuneItemInfo& fresh) {
    AttributeProtectSet difference = summedStats(fresh);
    for (const auto& [kind, value] : summedStats(old)) difference.SubAttributeValue(kind, value);
    std::vector<StatChange> changes;
    for (const auto& [kind, value] : difference) {
        const auto stat = PropertyType(kind);
        if (!GameUtils::GetPropertyNameData(stat)) continue;
        if (const int shown = GameUtils::GetProperty(stat, value)) changes.push_back({stat, shown});
    }
    std::ranges::reverse(changes);
    std::ranges::stable_partition(changes, [](const StatChange& change) { return change.shown > 0; });
    return changes;
}

bool TakesRune(const PartnerInfo& hero, int slot) {
    const EquipPtr equip = hero.GetEquip(slot);
    return equip && equip->Quality() >= QualityType::Orange;
}

int TakeOffCost(int runes) { return runes * GameParamData::Instance.runeTakeoff; }

int GetExchangeCount(const PartnerInfo& one, const PartnerInfo& other) {
    const RuneStore& runes = *TeamManager::Instance->runes;
    int count = 0;
    for (const auto& [slot, equip] : one.GetEquips()) {
        const EquipPtr opposite = other.GetEquip(slot);
        if (equip && opposite && equip->Quality() == QualityType::Orange && opposite->Quality() == QualityType::Orange)
            count += bool(runes.GetRuneByPartner(one.id, slot)) + bool(runes.GetRuneByPartner(other.id, slot));
    }
    return count;
}

int MaxRuneSetCount() { return LoaderManager::Instance->GetConfigDataCount<RunePresetData>(); }

NFMsg::MsgRuneSet RuneSetOf(int index) {
    const auto& sets = TeamManager::Instance->runeSets->runeSetList();
    const auto found = std::ranges::find(sets, index, &NFMsg::MsgRuneSet::index);
    return found != sets.end() ? *found : NFMsg::MsgRuneSet{.index = index};
}

std::vector<NFMsg::MsgRuneSet> ListedRuneSets() {
    std::vector<NFMsg::MsgRuneSet> sets;
    for (int index = 1; index <= baseSets; ++index) sets.push_back(RuneSetOf(index));
    for (const NFMsg::MsgRuneSet& set : TeamManager::Instance->runeSets->runeSetList())
        if (set.index > baseSets && set.index <= MaxRuneSetCount()) sets.push_back(set);
    return sets;
}

std::string RuneSetName(const NFMsg::MsgRuneSet& set) {
    constexpr int unnamed = 65206;
    return set.setName.empty() ? engine::join(LanguageManager::GetLanguage(unnamed), set.index) : set.setName;
}

RunesBySlot RunesOfSet(const NFMsg::MsgRuneSet& set) {
    RunesBySlot slots;
    for (const std::int64_t id : set.runes)
        if (const RunePtr rune = TeamManager::Instance->runes->GetRune(id))
            if (const auto place = std::size_t(rune->ItemType - 1); place < slots.size() && !slots[place])
                slots[place] = rune;
    return slots;
}

int RuneSetCost(const NFMsg::MsgRuneSet& set, const PartnerInfo& receiver) {
    int count = 0, slot = 0;
    for (const RunePtr& rune : RunesOfSet(set)) {
        const RunePtr worn = TeamManager::Instance->runes->GetRuneByPartner(receiver.id, ++slot);
        if (worn && worn != rune) count += rune && rune->PartnerID > 0 ? 2 : 1;
    }
    return TakeOffCost(count);
}

}  // namespace game
