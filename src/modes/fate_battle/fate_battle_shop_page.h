/*
 * Adapts the common event shop page to the fate battle, taking goods, loading and buying from the
 * manager and sorting by the offers' own order.
 */
#pragma once
#include "shops/pages/shop_page.h"

namespace game {

class FateBattleShopPage : public EventShopPage {
public:
    DECLARE_VIEW(FateBattleShopPage)
    void OnInitPage() override;
    void OnRegisterEvent() override;
    void OnOpenPage() override;

private:
    const GoodsList& Goods() const override;
    void Query() override;
    void Buy(const ShopGoods& goods, int count) override;
    bool Before(const ShopGoods& a, const ShopGoods& b) const override;
};

}  // namespace game
