#include "modes/team_dungeon/team_copy_shop_page.h"

#include "modes/team_dungeon/team_copy_manager.h"

namespace game {

DEFINE_VIEW(TeamCopyShopPage)

void TeamCopyShopPage::OnRegisterEvent() {
    whileOpen += TeamCopyManager::Instance->actionLoadShop.add([this] { RefreshUI(); });
}

const GoodsList& TeamCopyShopPage::Goods() const { return TeamCopyManager::Instance->ShopList; }
void TeamCopyShopPage::Query() { TeamCopyManager::Instance->QueryShop(); }
void TeamCopyShopPage::Buy(const ShopGoods& goods, int) { TeamCopyManager::Instance->ShopBuy(goods.ConfigID()); }
std::int64_t TeamCopyShopPage::RenewalTime() const { return TeamCopyManager::Instance->shopReTime; }

bool TeamCopyShopPage::Before(const ShopGoods& a, const ShopGoods& b) const {
    const auto key = [](const ShopGoods& one) {
        return std::tuple(static_cast<const TeamCopyShopInfo&>(one).PriceType, one.Quality(), one.ConfigID());
    };
    return key(a) > key(b);
}

}  // namespace game
