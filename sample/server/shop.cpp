#include "sample/server/shop.h"

#include <algorithm>

#include "sample/server/stock.h"

namespace sample {
namespace {

struct ShopPurchases {
    struct Count {
        std::int64_t until = 0;
        std::map<int, int> byOffer;
    };
    std::map<std::string, Count> byShop;
};

std::map<int, int>& boughtIn(const Shop& shop, Session& session) {
    ShopPurchases::Count& bought = session.player->of<ShopPurchases>().byShop[shop.name];
    if (std::exchange(bought.until, shop.renewal) != shop.renewal) bought.byOffer.clear();
    return bought.byOffer;
}

int leftOf(const Offer& offer, int bought) { return offer.stock < 0 ? offer.stock : offer.stock - bought; }

}  // namespace

std::vector<NFMsg::MsgShopItem> Shop::list(Session& session) const {
    std::vector<NFMsg::MsgShopItem> all;
    for (const Offer& offer : offers)
        all.push_back({.shopPos = offer.id, .count = leftOf(offer, boughtIn(*this, session)[offer.id])});
    return all;
}

std::optional<int> Shop::buy(Session& session, int id, int count) const {
    const auto offer = std::ranges::find(offers, id, &Offer::id);
    if (offer == offers.end() || count < 1) return std::nullopt;
    int& bought = boughtIn(*this, session)[id];
    Stock stock(session);
    if (offer->stock >= 0 && count > leftOf(*offer, bought)) return std::nullopt;
    if (!stock.pay(offer->currency, std::int64_t(offer->price) * count)) return std::nullopt;
    bought += count;
    stock.give(offer->item, offer->count * count);
    return leftOf(*offer, bought);
}

}  // namespace sample
