// The general shop: a page of the mercenary lobby, paid with what runs earn.
#pragma once
#include "shops/pages/shop_page.h"

namespace game {

class GshopUI : public GoodsTile {
public:
    DECLARE_VIEW(GshopUI)
};

class GShopPage : public TileShopPage {
public:
    DECLARE_VIEW(GShopPage)
    void OnRegisterEvent() override;

private:
    const GoodsList& Goods() const override;
    void Query() override;
    void Buy(const ShopGoods& goods, int count) override;
    std::int64_t RenewalTime() const override;
};

}  // namespace game
