// A member pays taxes: in gold while he may, then in money.
#pragma once
#include "ui/my_window.h"

namespace game {

class KingdomTaxesTip : public MyWindow {
public:
    DECLARE_VIEW(KingdomTaxesTip)
    static constexpr int inGold = 1, inMoney = 2;  // rows of KingdomPaytaxesTable
    UI(Label, mLabCount)                           // payments left
    UI(Sprite, mSprCost)
    UI(Label, mLabCost)
    UI(Label, mLabGain)
    UI(Label, mLabBtn)
    UI_ON(OnClickGold)
    UI_ON(OnClickClose)

    void OnInitWindow() override { SetUIFlag(UIFlagType::Independent); }
    void OnRegisterEvent() override;
    void OnOpenWindow() override { ShowTip(); }

private:
    void ShowTip();
};

}  // namespace game
