/*
 * Fills the common event shop page with the fate battle's goods. The manager owns the list and
 * sends the requests; its load signal redraws the page.
 */
#include "modes/fate_battle/fate_battle_shop_page.h"

#include "modes/fate_battle/fate_battle_manager.h"

namespace game {

DEFINE_VIEW(FateBattleShopPage)

void FateBattleShopPage::OnInitPage() {
    EventShopPage::OnInitPage();
    mChooser->freeGoodsOneByOne = true;
}

void FateBattleShopPage::OnRegisterEvent() {
    whileOpen += FateBattleManager::Instance->actionLoadShop.add([this] { RefreshUI(); });
    whileOpen += FollowBalance(AttributeName::fatePoint);
}

void FateBattleShopPage::OnOpenPage() {
    // Outside the event's dates the base class's opening is skipped.
    if (FateBattleManager::Instance->dates.IsInEventTime()) EventShopPage::OnOpenPage();
}

const GoodsList& FateBattleShopPage::Goods() const { return FateBattleManager::Instance->ShopList; }
void FateBattleShopPage::Query() { FateBattleManager::Instance->ReqShopLoad(); }

void FateBattleShopPage::Buy(const ShopGoods& goods, int count) {
    FateBattleManager::Instance->ReqShopBuy(count, goods.ConfigID());
}

bool FateBattleShopPage::Before(const ShopGoods& a, const ShopGoods& b) const {
    // The casts need every entry of the manager's ShopList to be a FateBattleShopCellData; a plain
    // ShopGoods has no Order.
    return static_cast<const FateBattleShopCellData&>(a).Order < static_cast<const FateBattleShopCellData&>(b).Order;
}

}  // namespace game
