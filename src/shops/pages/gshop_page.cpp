#include "shops/pages/gshop_page.h"

#include "shops/shop_manager.h"

namespace game {

DEFINE_VIEW(GshopUI)
DEFINE_VIEW(GShopPage)

void GShopPage::OnRegisterEvent() {
    whileOpen += ShopManager::Instance->actionLoadGshop.add([this] { RefreshUI(); });
}

const GoodsList& GShopPage::Goods() const { return ShopManager::Instance->GShopList(); }
void GShopPage::Query() { ShopManager::Instance->QueryGshop(); }
void GShopPage::Buy(const ShopGoods& goods, int count) { ShopManager::Instance->BuyGShop(goods.ConfigID(), count); }

std::int64_t GShopPage::RenewalTime() const { return ShopManager::Instance->GshopRefreshTime(); }

}  // namespace game
