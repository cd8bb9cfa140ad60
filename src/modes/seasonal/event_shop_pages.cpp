/*
 * Sets the order of offers in the events' shops.
 */
#include "modes/seasonal/event_shop_pages.h"

#include "modes/seasonal/event_shop_infos.h"

namespace game {

// Price types come first, ranked by the heir; within one type, higher quality leads, and equal
// quality falls back to the lower id.
bool PointShopPage::Before(const ShopGoods& a, const ShopGoods& b) const {
    const int first = EventShopInfo::Of(a).PriceType, second = EventShopInfo::Of(b).PriceType;
    if (first != second) return PriceTypeBefore(first, second);
    return a.Quality() != b.Quality() ? a.Quality() > b.Quality() : a.ConfigID() < b.ConfigID();
}

void DiscountShopPage::OnInitPage() {
    EventShopPage::OnInitPage();
    mChooser->freeGoodsOneByOne = true;
}

// Offers with the same order number count as equal.
bool DiscountShopPage::Before(const ShopGoods& a, const ShopGoods& b) const {
    return EventShopInfo::Of(a).Order < EventShopInfo::Of(b).Order;
}

}  // namespace game
