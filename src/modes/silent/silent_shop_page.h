// The tower's shop. Some goods ask for a level, and some are allowed floor by floor.
#pragma once
#include "shops/pages/shop_page.h"

namespace game {

class SilentShopPage : public AmountShopPage {
public:
    DECLARE_VIEW(SilentShopPage)
    UI(Label, mLabTip)  // why it can't be bought
    UI(Sprite, mSprTip)
    UI(Label, mLabTip2)  // which floor allows more

    void OnRegisterEvent() override;

protected:
    const GoodsList& Goods() const override;
    void Query() override;
    void Buy(const ShopGoods& goods, int count) override;
    bool Before(const ShopGoods& a, const ShopGoods& b) const override;
    void OnClickBuyItem(const GoodsPtr& goods) override;
    std::int64_t RenewalTime() const override;
    void ShowTip() override;
};

}  // namespace game
