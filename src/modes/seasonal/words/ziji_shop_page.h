// The word event's shop, which sells a look of the city among its items.
#pragma once
#include "modes/seasonal/event_shop_pages.h"
#include "social/profile/pages/partner_city_page.h"

namespace game {

class ZijiShopUI : public GoodsCell {
public:
    DECLARE_VIEW(ZijiShopUI)
    UI(PartnerCityUI, mCityUI)  // covers the item's widgets

    void OnInit() override;
    void OnShow(const GoodsPtr& goods) override;
};

class ZijiShopPage : public DiscountShopPage {
public:
    DECLARE_VIEW(ZijiShopPage)
    UI(Label, labBuyBtn)
    UI_ON(OnClickBuyOffer)

    void OnRegisterEvent() override;
    void OnOpenPage() override;

private:
    const GoodsList& Goods() const override;
    void Query() override;
    void Buy(const ShopGoods& goods, int count) override;
    void ShowTip() override;
    void showLook(int look);
};

}  // namespace game
