// What the events' shop pages share, in pairs.
#pragma once
#include "shops/pages/shop_page.h"

namespace game {

// Winter and new year: one unit at a time, and nothing is chosen at first.
class PointShopPage : public ShopPage {
protected:
    virtual bool PriceTypeBefore(int a, int b) const = 0;

private:
    bool Before(const ShopGoods& a, const ShopGoods& b) const override;
    void ChooseFirst() override {}
};

// Festival and words: any amount, in the order of the table.
class DiscountShopPage : public EventShopPage {
public:
    void OnInitPage() override;

private:
    bool Before(const ShopGoods& a, const ShopGoods& b) const override;
};

}  // namespace game
