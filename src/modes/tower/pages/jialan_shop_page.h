#pragma once
#include "shops/pages/shop_page.h"

namespace game {

// It has no button of its own: only the details know whether the floors allow a purchase.
class JiaLanShopUI : public GoodsCell {
public:
    DECLARE_VIEW(JiaLanShopUI)
};

class JiaLanShopPage : public EventShopPage {
public:
    DECLARE_VIEW(JiaLanShopPage)
    UI(Label, mLabTip)   // which floor lets the player buy at all
    UI(Label, mLabTip2)  // and which lets him buy more
    void OnRegisterEvent() override;

private:
    const GoodsList& Goods() const override;
    void Query() override;
    void Buy(const ShopGoods& goods, int count) override;
    bool Before(const ShopGoods& a, const ShopGoods& b) const override;
    std::int64_t RenewalTime() const override;
    void AskForRenewal() override;
    void ChooseFirst() override;
    void OnClickItem(const GoodsPtr& goods) override { Choose(goods); }
    void ShowTip() override;
};

}  // namespace game
