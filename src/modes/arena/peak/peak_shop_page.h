// Discounted goods that can be looked at all season, and bought in its last phase.
#pragma once
#include "shops/pages/shop_page.h"

namespace game {

class PeakShopUI : public GoodsCell {
public:
    DECLARE_VIEW(PeakShopUI)
    UI(Label, mLabDiscount)  // what it costs; mLabPrice has the list price
    UI(Node, mTrBtn)
    void OnShow(const GoodsPtr& goods) override;
};

class PeakShopPage : public ShopPage {
public:
    DECLARE_VIEW(PeakShopPage)
    void OnRegisterEvent() override;

private:
    void OnQueryPeakShop();
    const GoodsList& Goods() const override;
    void Query() override;
    void Buy(const ShopGoods& goods, int count) override;
    bool Before(const ShopGoods& a, const ShopGoods& b) const override;
    void OnClickItem(const GoodsPtr& goods) override;
    void OnClickBuyItem(const GoodsPtr& goods) override;
};

}  // namespace game
