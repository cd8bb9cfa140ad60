#include "player/partner_returns.h"

#include <algorithm>
#include <tuple>

#include "core/game_setting.h"
#include "engine/base/log.h"
#include "model/hero/partner_info.h"
#include "model/item/equip_item_info.h"
#include "model/item/reward_info.h"
#include "model/rows.h"
#include "player/team_manager.h"
#include "schema/gear.wire.h"
#include "schema/hero.wire.h"
#include "schema/tables/gear_rows.wire.h"
#include "schema/tables/hero_rows.wire.h"
#include "schema/tables/item_rows.wire.h"
#include "ui/notice/pop_queue.h"

namespace game {

void PartnerReturns::Init() {
    messages_.Register(this, &PartnerReturns::OnPartnerFireAck, &PartnerReturns::OnPartnerEquipForgeAck,
                       &PartnerReturns::OnPartnerEquipUpAck);
}

// ---- amounts

static void add(PartnerReturns::Amounts& amounts, const std::vector<IntPair>& items) {
    for (const auto& [item, count] : items) amounts[item] += count;
}

PartnerReturns::Amounts PartnerReturns::GetParnterFireLevel(const PartnerInfo& hero) {
    constexpr int large = 17, largeExp = 5000, small = 15, smallExp = 1000;
    int exp = hero.Exp();
    for (int level = 1; level < hero.Level(); ++level) exp += hero.GetNormalLevelUpNeedExp(level);
    Amounts amounts;
    if (exp >= largeExp) amounts[large] = exp / largeExp;
    if (exp % largeExp >= smallExp) amounts[small] = exp % largeExp / smallExp;
    return amounts;
}

PartnerReturns::Amounts PartnerReturns::GetParnterFireAwakeMat(const PartnerInfo& hero, int& gold) {
    Amounts amounts;
    if (hero.PartnerProgress() < 3) return amounts;
    for (int slot = 0; slot < PartnerInfo::awakeSlots; ++slot)
        if (const auto* awake = hero.IsAwaken(slot) ? row<PartnerAwakeData>(hero.ConfigID() * 100 + slot) : nullptr) {
            add(amounts, awake->CostItems);
            gold += awake->needGold;
        }
    return amounts;
}

PartnerReturns::Amounts PartnerReturns::GetParnterFireMat(const PartnerInfo& hero) {
    Amounts amounts;
    for (const auto& [slot, item] : hero.GetEquips()) CalEquipMat(item->ConfigId(), 1, amounts);
    return amounts;
}
PartnerReturns::Amounts PartnerReturns::GetParnterFireForge(const PartnerInfo& hero, int& gold) {
    Amounts amounts;
    for (const auto& [slot, item] : hero.GetEquips()) {
        CalEquipForge(item->ConfigId(), item->ForgeLevel(), amounts, gold);
        CalEquipUp(item->ConfigId(), item->UpLevel(), amounts);
    }
    return amounts;
}

void PartnerReturns::CalEquipMat(int configId, int count, Amounts& amounts) {
    const auto* item = row<BagItemData>(configId);
    if (!item) return;
    const auto* recipe = row<BagCombinData>(item->bagCombin);
    if (!recipe) {
        amounts[configId] += count;
        return;
    }
    for (const auto& [material, each] : recipe->protectMats) CalEquipMat(material, each * count, amounts);
    if (recipe->previousCombin > 0) CalEquipMat(recipe->previousCombin, 1, amounts);
}

// Calls use(row) for every level from this one down.
template <class Use> static void eachLevel(int configId, int level, Use use) {
    const auto* item = row<BagItemData>(configId);
    if (!item) return;
    while (const auto* data = row<EquipData>(item->equipType * 100 + level--)) use(*data);
}
void PartnerReturns::CalEquipForge(int configId, int level, Amounts& amounts, int& gold) {
    eachLevel(configId, level, [&](const EquipData& data) {
        add(amounts, data.protectNeedItem);
        gold += data.needGold;
    });
}
void PartnerReturns::CalEquipUp(int configId, int level, Amounts& amounts) {
    eachLevel(configId, level, [&](const EquipData& data) { add(amounts, data.protectUpNeedItem); });
}

void PartnerReturns::ClearPartnerEquip(std::int64_t partner) {
    const PartnerPtr hero = team.GetPartner(partner);
    if (!hero) return;
    for (const auto& [slot, item] : std::map(hero->GetEquips())) team.RemoveEquip(item->id);
}

// ---- recipes

bool PartnerReturns::CanCombinItem(int configId, int count) const {
    const auto* item = row<BagItemData>(configId);
    const auto* recipe = item ? row<BagCombinData>(item->bagCombin) : nullptr;
    return recipe && std::ranges::all_of(recipe->protectMats, [&](const IntPair& material) {
               return team.GetItemCountByConfigID(material.first) >= std::int64_t(material.second) * count;
           });
}

std::pair<ItemInfoPtr, int> PartnerReturns::packageWith(int material) {
    if (optionalItems.empty())
        for (const int config : {6047, 6048, 6049})
            if (ItemInfoPtr item = ItemInfo::NewItemInfo(config, 1)) optionalItems.push_back(std::move(item));
    for (const ItemInfoPtr& package : optionalItems) {
        const RewardPtr reward = RewardInfo::NewRewardInfo(package->Value());
        if (!reward) {
            engine::error("reward not exist! id = ", package->Value());
            continue;
        }
        for (const ItemInfoPtr& item : reward->GetAwardItems())
            if (item->ConfigId() == material) return {package, item->Count()};
    }
    return {};
}

ItemInfoPtr PartnerReturns::GetOptionalItemByMat(int material, bool fromConfig) {
    const ItemInfoPtr package = packageWith(material).first;
    return package && !fromConfig ? team.GetItemByConfigID(package->ConfigId()) : package;
}
int PartnerReturns::CountInPackage(int material) { return std::max(packageWith(material).second, 1); }

// ---- the order of hero lists

void PartnerReturns::PartnerListSort(std::vector<PartnerPtr>& heroes) const {
    struct Keys {
        std::tuple<bool, int, int, int, int> order;  // smaller first
        PartnerPtr hero;
    };
    std::vector<Keys> keys;
    const int sort = GameSetting::BookSort;
    for (PartnerPtr& hero : heroes) {
        const int quality = -hero->Quality(), power = -hero->GetScore(), level = -hero->Level(), id = hero->ConfigID();
        const bool others = partner_sort_config <= 0 || id != partner_sort_config;
        keys.push_back({sort == 2   ? std::tuple(others, quality, power, level, id)
                        : sort == 3 ? std::tuple(others, power, level, quality, id)
                                    : std::tuple(others, level, power, quality, id),
                        std::move(hero)});
    }
    std::ranges::stable_sort(keys, {}, &Keys::order);
    for (std::size_t i = 0; i < keys.size(); ++i) heroes[i] = std::move(keys[i].hero);
}

// ---- answers

void PartnerReturns::OnPartnerFireAck(const NFMsg::PartnerFireAck&) { team.actionCaller.CallAction(actionPartnerFire); }
void PartnerReturns::OnPartnerEquipForgeAck(const NFMsg::PartnerEquipForgeAck& ack) {
    forged(ack.partnerid, ack.pos, ack.success, ack.level);
}
void PartnerReturns::OnPartnerEquipUpAck(const NFMsg::PartnerEquipUpAck& ack) {
    forged(ack.partnerid, ack.pos, true, ack.level);
}

void PartnerReturns::forged(std::int64_t partner, int slot, bool success, int level) {
    const PartnerPtr hero = team.GetPartner(partner);
    const EquipPtr item = hero ? hero->GetEquip(slot) : nullptr;
    if (!item) return;
    const auto untilItIsShown = GameNotice::HoldNotices();  // by who shows it: he goes on holding them
    item->UpdateForgeLevel(level);
    hero->UpdateEquipProperty();
    hero->actionPartnerEquipChange(*hero, 0);
    team.actionCaller.CallAction(actionPartnerForge, partner, slot, success);
}

}  // namespace game
