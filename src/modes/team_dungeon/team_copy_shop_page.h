#pragma once
#include "shops/pages/shop_page.h"

namespace game {

class TeamCopyShopPage : public ShopPage {
public:
    DECLARE_VIEW(TeamCopyShopPage)
    void OnRegisterEvent() override;

private:
    const GoodsList& Goods() const override;
    void Query() override;
    void Buy(const ShopGoods& goods, int count) override;
    bool Before(const ShopGoods& a, const ShopGoods& b) const override;
    std::int64_t RenewalTime() const override;
    void ChooseFirst() override {}
};

}  // namespace game
