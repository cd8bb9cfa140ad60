// What the sources of an item ask of the shops.
#include "doors/shops.h"
#include "shops/shop_manager.h"

namespace game {

// Without a manager the answer is simply no.
bool Door::HasShopItem(ShopType shop, int configID) {
    return ShopManager::Instance && ShopManager::Instance->HasShopItem(shop, configID);
}

// An empty list counts as not loaded, so a shop that really has no goods is asked again on each
// call. Types other than these four are ignored.
void Door::QueryShopIfEmpty(ShopType shop) {
    ShopManager* shops = ShopManager::Instance;
    if (!shops) return;
    if (shop == ShopType::GShop && shops->GShopList().All().empty()) shops->QueryGshop();
    if (shop == ShopType::ArenaShop && shops->ArenaShopList().All().empty()) shops->QueryArenaShop();
    if (shop == ShopType::CardContract && shops->CardContractList().All().empty()) shops->QueryCardContract();
    if (shop == ShopType::Market && shops->MarketItemList().All().empty()) shops->MarketQuery();
}

// The callback runs after purchases too, since they fire the same action. The caller has to keep
// the returned subscription.
engine::Subscription Door::OnShopLoaded(ShopType shop, std::function<void()> then) {
    ShopManager* shops = ShopManager::Instance;
    // A missing manager is turned into None, which ends in the default branch, so the null pointer
    // is never used. The result is then an empty subscription and the callback is dropped.
    switch (shops ? shop : ShopType::None) {
        case ShopType::GShop: return shops->actionLoadGshop.add(std::move(then));
        case ShopType::ArenaShop: return shops->actionLoadArenaShop.add(std::move(then));
        case ShopType::CardContract: return shops->actionLoadCardContract.add(std::move(then));
        case ShopType::Market: return shops->actionLoadMarket.add(std::move(then));
        case ShopType::Peak: return shops->actionLoadPeak.add(std::move(then));
        default: return {};
    }
}

}  // namespace game
