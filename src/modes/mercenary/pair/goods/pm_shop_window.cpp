#include "modes/mercenary/pair/goods/pm_shop_window.h"

#include "content/hero_lookups.h"
#include "content/language_manager.h"
#include "engine/ui/unseen.h"
#include "model/item/equip_item_info.h"
#include "model/rows.h"
#include "modes/mercenary/pair/pair_mercenary_manager.h"
#include "modes/mercenary/pair/pair_roles.h"
#include "schema/tables/lineup_rows.wire.h"
#include "schema/tables/pair_run_rows.wire.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(PmShopItemUI)
DEFINE_VIEW(PmShopWindow)

void PmShopItemUI::SetEquip(const NFMsg::PmShopItem& offer) {
    constexpr int textOwned = 32;
    const EquipPtr piece = offer.config != 0 ? EquipItemInfo::NewEquipItemInfo(offer.config) : nullptr;
    const auto* prices = piece ? expectedRow<PairMercenarySkillData>(int(piece->Quality())) : nullptr;
    object().setActive(prices != nullptr);
    if (!prices) return;
    Pos = offer.pos;
    price_ = prices->equipCost;
    details->Show(*piece);
    const auto* career = row<LineupData>(piece->Value());
    mSprCareer->setSprite(career ? career->icon : "");
    mLabCost->setText(price_);
    const auto owned =
        std::ranges::count(PairMercenaryManager::Instance->GetAllEquips(), offer.config, &EquipItemInfo::ConfigId);
    mLabCount->object().setActive(owned > 0);
    mLabCount->setText(LanguageManager::GetLanguage(textOwned, owned));
}

void PmShopItemUI::OnClickItem() {
    GameUtils::PlaySound("click");
    if (CheckPairMoney(price_)) PairMercenaryManager::Instance->BattleShopBuy(Pos);
}

void PmShopWindow::OnOperateRelatedWindow() { OpenPairCurrency(*this); }

void PmShopWindow::OnRegisterEvent() {
    PairMercenaryManager& pair = *PairMercenaryManager::Instance;
    whileOpen += pair.actionQueryShop.add([this] {
        OnQueryShop();
        engine::ui::standsForAnother(*mTrRefresh);  // who taps on hasn't seen them yet
    });
    whileOpen += pair.actionShopItemChange.add([this](const NFMsg::PmShopItem&) { OnQueryShop(); });
}

void PmShopWindow::OnOpenWindow() {
    for (const auto& cell : mShopItemList) cell->object().setActive(false);
    mLabRefreshCost->setText(PairMercenaryParamData::Instance.refreshShopCost);
    PairMercenaryManager::Instance->BattleShopQuery();
}

void PmShopWindow::OnQueryShop() {
    const std::vector<NFMsg::PmShopItem>& offers = PairMercenaryManager::Instance->ShopItemList();
    for (std::size_t i = 0; i < mShopItemList.size(); ++i)
        mShopItemList[i]->SetEquip(i < offers.size() ? offers[i] : NFMsg::PmShopItem());
}

void PmShopWindow::OnClickRefresh() {
    GameUtils::PlaySound("click");
    if (!CheckPairMoney(PairMercenaryParamData::Instance.refreshShopCost)) return;
    PairMercenaryManager::Instance->BattleShopRefresh();
}

void PmShopWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    UIManager::Instance()->CloseWindow(this, true);
}

}  // namespace game
