#pragma once
#include "shops/pages/shop_page.h"

namespace game {

class GoddessShopPage : public AmountShopPage {
public:
    DECLARE_VIEW(GoddessShopPage)
    UI(Label, mLabTip2)  // which floor lets the player buy more
    void OnRegisterEvent() override;

private:
    const GoodsList& Goods() const override;
    void Query() override;
    void Buy(const ShopGoods& goods, int count) override;
    bool Before(const ShopGoods& a, const ShopGoods& b) const override;
    std::int64_t RenewalTime() const override;
    void AskForRenewal() override;
    void OnClickItem(const GoodsPtr& goods) override { Choose(goods); }
    void ShowTip() override;
};

}  // namespace game
