#include <algorithm>

#include "model/hero/partner_fate_info.h"
#include "model/hero/partner_info.h"
#include "modes/mercenary/run/mercenary_manager.h"
#include "net/network_manager.h"
#include "ui/widget_helpers.h"

namespace game {

void MercenaryManager::StartMercenary(int difficulty, const std::vector<FatePtr>& fates) {
    if (IsUnderWay<NFMsg::MercenaryReq>()) return;  // with other bonds it would be a second run
    NFMsg::MercenaryReq request{.configID = difficulty};
    for (const FatePtr& fate : fates) request.fates.push_back(fate->ConfigID());
    Send(request);
}

void MercenaryManager::StartMercenary(const std::map<int, int>& items, int atk, int hp, int def) {
    if (IsUnderWay<NFMsg::MercenaryEndlessReq>()) return;  // the items are on their way
    NFMsg::MercenaryEndlessReq request{.property = atk * 100 + hp * 10 + def};
    for (const auto& [config, count] : items) request.items.push_back({.config = config, .num = count});
    if (items.empty()) request.items.emplace_back();  // the server expects one entry at least
    Send(request);
}

void MercenaryManager::SweepMercenary() { Send(NFMsg::MercenarySweepReq{}); }
void MercenaryManager::MercenaryEnd() { Send(NFMsg::MercenaryEndReq{mercenaryID}); }
void MercenaryManager::AddExp() { Send(NFMsg::MercenaryAddExpReq{mercenaryID}); }
void MercenaryManager::AddCap(int page) { Send(NFMsg::MercenaryAddCapReq{mercenaryID, page}); }

void MercenaryManager::QueryShop() { Send(NFMsg::MercenaryShopQueryReq{mercenaryID}); }
void MercenaryManager::RefreshShop() {
    if (IsUnderWay<NFMsg::MercenaryShopQueryReq>()) return;  // those that he would throw away aren't there yet
    Send(NFMsg::MercenaryShopRefreshReq{.mercenaryId = mercenaryID});
}
void MercenaryManager::LockShop() { Send(NFMsg::MercenaryShopLockReq{mercenaryID}); }
void MercenaryManager::BuyShop(int slot) {
    if (IsUnderWay<NFMsg::MercenaryShopRefreshReq>()) return;  // another one stands there already
    if (ShopCanBuyList.empty() || std::ranges::count(ShopCanBuyList, slot))
        Send(NFMsg::MercenaryShopBuyReq{mercenaryID, slot});
}

void MercenaryManager::StartRound(bool skip) {
    skipCombat = skip;
    lastMercenaryCoin = MercenaryCoin();
    Send(NFMsg::MercenaryStartRoundReq{mercenaryID});
}
void MercenaryManager::EventChoice(int choice, std::int64_t hero) {
    if (!IsUnderWay<NFMsg::MercenaryEventReq>()) Send(NFMsg::MercenaryEventReq{mercenaryID, choice, hero});
}

void MercenaryManager::PartnerLevelUp(const PartnerInfo& hero) {
    Send(NFMsg::MercenaryPartnerLevelUpReq{mercenaryID, hero.id, hero.id});
}
void MercenaryManager::MercenaryFormationChange(std::int64_t hero, int cell) {
    Send(NFMsg::MercenaryPartnerFormationReq{mercenaryID, hero, cell});
}
void MercenaryManager::MercenaryPartnerDrop(std::int64_t hero, bool deleteItem) {
    GameUtils::PlaySound("ui_buy");
    Send(NFMsg::MercenaryPartnerDropReq{mercenaryID, hero, deleteItem});
}

void MercenaryManager::MercenaryItemRemove(std::int64_t item) {
    GameUtils::PlaySound("ui_buy");
    Send(NFMsg::MercenaryItemRemoveReq{mercenaryID, item});
}
void MercenaryManager::MercenaryEquipRemove(std::int64_t equip) {
    Send(NFMsg::MercenaryEquipRemoveReq{mercenaryID, equip});
}
void MercenaryManager::MercenaryPutEquip(std::int64_t equip, std::int64_t hero, int slot) {
    Send(NFMsg::MercenaryEquipPutReq{.mercenaryId = mercenaryID, .itemid = equip, .pos = slot, .partnerid = hero});
}
void MercenaryManager::OneKeyPutEquip(std::int64_t hero, bool put) {
    Send(NFMsg::MercenaryOneKeyPutReq{mercenaryID, hero, put});
}
void MercenaryManager::MercenaryEquipLevelUp(int recipe, const std::vector<std::int64_t>& equips) {
    Send(NFMsg::MercenaryEquipLevelUpReq{mercenaryID, recipe, equips});
}

void MercenaryManager::EndlessReward(int reward, int paid) { Send(NFMsg::EndlessRewardReq{reward, paid}); }
void MercenaryManager::EndlessUseItem(int item, int count) {
    NetworkManager::Instance().SendMsgToServer(NFMsg::EndlessUseItemReq{item}, count);
}
void MercenaryManager::EndlessProgressReward(int career) { Send(NFMsg::EndlessProgressRewardReq{career}); }

}  // namespace game
