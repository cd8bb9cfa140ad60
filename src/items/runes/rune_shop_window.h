// Runes for rune points.
#pragma once
#include "shops/shop_goods.h"
#include "ui/countdown.h"
#include "ui/my_window.h"
#include "ui/widgets/better_scroll_view.h"

namespace game {

class RuneShopUI : public ScrollCell<GoodsPtr> {
public:
    DECLARE_VIEW(RuneShopUI)
    UI(Sprite, mSprIcon)
    UI(Sprite, mSprRare)
    UI(Label, mLabName)
    UI(Label, mLabCount)
    UI(Node, mTrSoldOut)
    UI(Sprite, mSprCost)
    UI(Label, mLabCost)
    UI_ON(OnClickBuy)
    UI_ON(OnClickRune)
    void OnShow(const GoodsPtr& offer) override;
};

class RuneShopWindow : public MyWindow, public DrawnAnew {
public:
    DECLARE_VIEW(RuneShopWindow)
    UI(Sprite, mSprCoin)
    UI(Label, mLabCoin)
    UI(Label, mLabTime)
    UI(BetterScrollView, mScroll, engine::ui::cell<RuneShopUI>())
    UI_ON(OnClickCoin)
    UI_ON(OnClickClose)

    void OnInitWindow() override { SetUIFlag(UIFlagType::Independent); }
    void OnRegisterEvent() override;
    void OnOpenWindow() override;
    void OnUpdate() override;

private:
    void OnLoadRuneShop(std::int64_t bought);
    Countdown renewal_;
};

}  // namespace game
