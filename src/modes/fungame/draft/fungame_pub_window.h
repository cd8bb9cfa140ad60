// The arena's tavern: of each offer the player recruits one hero.
#pragma once
#include "model/fwd.h"
#include "ui/my_window.h"

namespace game {

// Stands below the hero that it offers.
class FunGameShopUI : public engine::ui::View {
public:
    DECLARE_VIEW(FunGameShopUI)
    UI(Node, root)
    UI(Label, mLabName)
    UI_LIST(Sprite, mSprTypes, {3})
    UI_ON(OnClickPartner)
    UI_ON(OnClickBuy)

    void SetPartner(int config);  // 0: the slot is empty
    void onCreated() override;

private:
    PartnerPtr partner;
};

class FunGamePubWindow : public MyWindow, public DrawnAnew {
public:
    DECLARE_VIEW(FunGamePubWindow)
    UI_LIST(FunGameShopUI, mShopPartnerList, {5})
    UI(Label, mLabFreeCount)
    UI(Label, mLabMoneyCost)
    UI(Label, mLabMoneyCount)
    UI(Sprite, mSprRefresh)
    UI_ON(OnClickRefresh)
    UI_ON(OnClickTip)
    UI_ON(OnClickClose)

    Shape shape() const override { return Shape::Overlay; }
    void OnOperateRelatedWindow() override;
    void OnRegisterEvent() override;
    void OnOpenWindow() override;

private:
    void OnShopUpdate(int recruited);
};

// The chances of each quality, today and tomorrow.
class FunGamePubTipWindow : public MyWindow {
public:
    DECLARE_VIEW(FunGamePubTipWindow)
    UI(Node, mTrToday)
    UI(Node, mTrTomorrow)
    UI_LIST(Label, mListToday, {5})
    UI_LIST(Label, mListTomorrow, {5})
    UI_ON(OnClickClose)

    void OnRegisterEvent() override;
    void OnOpenWindow() override;
};

}  // namespace game
