// Sells hero cards for card points, and shows who still needs the chosen one. Opened with Door::OpenCardShop.
#pragma once
#include "hero/contracts/contract_offers.h"
#include "items/cards/search_card_window.h"
#include "kit/currency/currency_type.h"
#include "ui/countdown.h"
#include "ui/widgets/ui_group.h"

namespace game {

class CardContractUI : public ContractCell {
public:
    DECLARE_VIEW(CardContractUI)
    UI(Sprite, mSprStar)
    UI(Node, mTrSelect)
    UI_ON(OnClickTip)
    std::function<bool(const ShopGoods&)> IsSelect;
    void OnShow(const GoodsPtr& offer) override;
};

struct CardTipInfo {
    std::string content, spriteName, number;
};

// A line of text with a number and an icon at its end.
class CardTipUI : public ScrollCell<CardTipInfo> {
public:
    DECLARE_VIEW(CardTipUI)
    UI(UIGroup, group)
    UI(Node, dot)
    float GetHeight(const CardTipInfo& tip);  // shows it
    void OnShow(const CardTipInfo& tip) override;
};

class CardShopWindow : public MyWindow, public DrawnAnew {
public:
    DECLARE_VIEW(CardShopWindow)
    using Param = int;  // the kind of hero whose card is chosen first; 0: none
    UI(Node, mWdLeft)
    UI(Node, mWdRight)
    UI(Node, mTrLeftPage)
    UI(Node, mTrRightPage)
    UI(Label, mLabMoney)  // the chosen card's price
    UI(Sprite, mSprCoin)
    UI(Label, mLabRefreshTime)
    UI(BetterScrollView, mScroll, engine::ui::cell<CardContractUI>())
    UI(BetterScrollView, mScroll2, engine::ui::cell<SearchCardUI>())
    UI_ON(OnClickBuy)
    UI_ON(OnClickCoin)
    UI_ON(OnClickClose)

    GoodsPtr Selected() const;  // none: nothing is on sale

    Node* LeftWidget() const override { return mWdLeft; }
    Node* RightWidget() const override { return mWdRight; }
    void OnInitWindow() override;
    void OnSetWndParamList(const WndParam& param) override { mSelectPartner = param.as<Param>(); }
    void OnRegisterEvent() override;
    void OnOpenWindow() override;
    void OnUpdate() override;
    void OnCloseWindow() override;

private:
    void RefreshShop(), RefreshRightUI(bool fromStart), RefreshPrice();
    KeptEntry<> selected_{this};
    int mSelectPartner = 0;
    bool arrived_ = false;
    std::optional<CurrencyType> mLastType;  // of the currency bar; none: it wasn't open
    Countdown renewal_;
};

}  // namespace game
