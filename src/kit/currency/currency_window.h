// The currency bar: up to three balances at the top right. A window brings it along:
//     void OnOperateRelatedWindow() override { CurrencyWindow::OpenFor(*this, CurrencyType::GoldAndMoney); }
// It takes the 600 units before the corner, where the window's close button stands, and 70 of the height.
#pragma once
#include "kit/currency/currency_type.h"
#include "ui/my_window.h"

namespace game {

class CurrencyUIGroup : public engine::ui::View {
public:
    DECLARE_VIEW(CurrencyUIGroup)
    UI(Label, mLabValue)
    UI(Sprite, mSprIcon)
};

class CurrencyWindow : public MyWindow, public DrawnAnew {
public:
    DECLARE_VIEW(CurrencyWindow)
    using Param = CurrencyType;
    UI(Node, mWdRightTop)
    UI(Node, mTrTaptap)  // the community button; never shown
    UI(Node, mTrTaptapNewFlag)
    UI(CurrencyUIGroup, currencyUI1)
    UI(CurrencyUIGroup, currencyUI2)
    UI(CurrencyUIGroup, currencyUI3)
    UI_LIST(Node, trOffsetBtns, {1})  // move up to the corner when the player has switched that button off
    UI_ON(OnClickCurrency, Node&)
    UI_ON(OnClickTaptap)

    static CurrencyWindow* OpenFor(MyWindow& owner, CurrencyType type);
    void SetType(CurrencyType type);

    Shape shape() const override { return Shape::Overlay; }
    Node* RightTopWidget() const override { return mWdRightTop; }
    void OnInitWindow() override;
    void OnSetWndParamList(const WndParam& param) override { nowType = param.as<Param>(); }
    WndParam OnGetWndParamList() const override { return nowType; }
    void OnRegisterEvent() override;
    void OnOpenWindow() override;

private:
    std::array<CurrencyUIGroup*, 3> groups() const { return {currencyUI1, currencyUI2, currencyUI3}; }
    void RefreshUI();
    void PlaceOffsetBtns();

    CurrencyType nowType = CurrencyType::GoldAndMoney;
    std::vector<float> rawPosX;
};

}  // namespace game
