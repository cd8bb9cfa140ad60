#include "modes/arena/hub/sports_shop_page.h"

#include "shops/shop_manager.h"

namespace game {

DEFINE_VIEW(ArenaShopUI)
DEFINE_VIEW(SportsShopPage)

void SportsShopPage::OnRegisterEvent() {
    whileOpen += ShopManager::Instance->actionLoadArenaShop.add([this] { RefreshUI(); });
}

const GoodsList& SportsShopPage::Goods() const { return ShopManager::Instance->ArenaShopList(); }
void SportsShopPage::Query() { ShopManager::Instance->QueryArenaShop(); }
void SportsShopPage::Buy(const ShopGoods& goods, int count) {
    ShopManager::Instance->BuyArenaShop(goods.ConfigID(), count);
}
std::int64_t SportsShopPage::RenewalTime() const { return ShopManager::Instance->ArenaShopTime(); }

}  // namespace game
