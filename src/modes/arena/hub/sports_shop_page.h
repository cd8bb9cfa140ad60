// The shop that is paid with honor.
#pragma once
#include "shops/pages/shop_page.h"

namespace game {

class ArenaShopUI : public GoodsTile {
public:
    DECLARE_VIEW(ArenaShopUI)
};

class SportsShopPage : public TileShopPage {
public:
    DECLARE_VIEW(SportsShopPage)
    void OnRegisterEvent() override;

private:
    const GoodsList& Goods() const override;
    void Query() override;
    void Buy(const ShopGoods& goods, int count) override;
    std::int64_t RenewalTime() const override;
};

}  // namespace game
