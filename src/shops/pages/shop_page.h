// The bases of the modes' shop pages. An heir says where the goods are, and subscribes RefreshUI to their changes:
//     class TowerShopPage : public AmountShopPage {
//         void OnRegisterEvent() override { whileOpen += tower().actionLoadShop.add([this] { RefreshUI(); }); }
//         const GoodsList& Goods() const override { return tower().ShopList; }  // and Query, Buy, Before
//     };
//     {"view": "TowerShopPage", "like": "AmountShopPage", "rename": {"GoodsRow": "TowerShopUI"}}
// Each base has a layout of its name, made for a window that is like ModeWindow. gshop_page.h is an example.
#pragma once
#include "core/attribute_name.h"
#include "shops/pages/amount_chooser.h"
#include "shops/pages/shop_view.h"
#include "ui/countdown.h"
#include "ui/my_page.h"
#include "ui/widgets/better_scroll_view.h"

namespace game {

class GoodsList;

// Sells one unit at a time, by the buttons of its cells.
class ShopPage : public MyPage {
public:
    using Self = ShopPage;
    UI(BetterScrollView, mScroll, ui::cell<GoodsCell>())
    UI(Node, mTrLeft)   // the list
    UI(Node, mTrRight)  // the details
    UI(Node, mTrSelect)
    UI(Label, mLabTime)
    UI(Label, labName)
    UI(Label, labDes)
    UI(Label, mLabType)
    UI(Sprite, mSprIcon)
    UI(Sprite, mSprIconFrame)
    UI(Sprite, mSprRare)
    UI_VALUE(float, hiddenLeft, -900)
    UI_VALUE(float, hiddenRight, 1000)

    void RefreshUI();  // sorts and lists the goods
    GoodsPtr Chosen() const { return view.Chosen(); }

    void OnInitPage() override;
    void OnOpenPage() override;
    void OnClosePage() override;
    void OnUpdate() override;

protected:
    virtual const GoodsList& Goods() const = 0;
    virtual void Query() = 0;
    virtual void Buy(const ShopGoods& goods, int count) = 0;                // the request
    virtual bool Before(const ShopGoods& a, const ShopGoods& b) const = 0;  // in the list
    virtual std::int64_t RenewalTime() const { return 0; }  // when there is a new stock, on the server's clock
    virtual void AskForRenewal() { Query(); }               // once that has passed
    virtual void ChooseFirst();                             // for a player who hasn't chosen yet
    virtual void OnClickItem(const GoodsPtr& goods);        // chooses it; a second tap drops the choice
    virtual void OnClickBuyItem(const GoodsPtr& goods);     // one unit
    virtual void ShowTip();                                 // the details of Chosen() slide in, or out

    virtual void Choose(const GoodsPtr& goods);
    bool TryBuy(const ShopGoods& goods, int count);  // with the checks and sounds of all shops
    ShopView view{this};

private:
    int sought_ = 0;  // the item that has led the player here
    void ShowTime();  // until the new stock, in every fourth frame
    Countdown renewal_;
};

// Sells a chosen amount, by a button below the details.
class AmountShopPage : public ShopPage {
public:
    using Self = AmountShopPage;
    UI(Node, mTrBuy)  // the chooser and the button
    UI(AmountChooser, mChooser)
    UI_ON(OnClickBuy)

protected:
    void Choose(const GoodsPtr& goods) override;
    void ShowTip() override;
    virtual bool AmountOutlastsPurchase() const { return false; }
};

// Of the dated events: the amount outlasts a purchase. Its layout is like AmountShopPage.
class EventShopPage : public AmountShopPage {
protected:
    bool AmountOutlastsPurchase() const override { return true; }
    engine::Subscription FollowBalance(AttributeName currency);  // for the colour of the total
};

// The general shop and its twins: tiles, the best first; what is sold out can't be chosen.
class TileShopPage : public AmountShopPage {
protected:
    bool Before(const ShopGoods& a, const ShopGoods& b) const override;
    void OnClickItem(const GoodsPtr& goods) override;
};

}  // namespace game
