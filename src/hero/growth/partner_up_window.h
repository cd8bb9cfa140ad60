// The next advancement of a hero: what it costs, and what it gives.
#pragma once
#include "figures/preview_ctrl.h"
#include "model/fwd.h"
#include "ui/items/icon_grid.h"
#include "ui/my_window.h"

namespace game {

class PartnerUpWindow : public MyWindow, public DrawnAnew {
public:
    DECLARE_VIEW(PartnerUpWindow)
    using Param = PartnerPtr;
    UI(Label, mLabName)
    UI(PreviewCtrl, mPreviewCtrl)
    UI_LIST(Label, mLastProperty, {4})
    UI_LIST(Label, mNowProperty, {4})
    UI(Label, mLabNowLevel)  // caps
    UI(Label, mLabNextLevel)
    UI(Node, trAbilityGroup)
    UI(Sprite, mSprAbility)
    UI(ScrollView, scrollCost)
    UI(Grid, mGrid)
    UI(Node, trNeedStar3)  // while the hero has too few stars
    UI(Label, labNeedStar)
    UI(Node, trUpBtn)
    UI_ON(OnClickAbility)
    UI_ON(OnClickOK)
    UI_ON(OnClickClose)

    void OnInitWindow() override { SetUIFlag(UIFlagType::Independent); }
    void OnSetWndParamList(const WndParam& param) override { mPartner = param.as<Param>(); }
    WndParam OnGetWndParamList() const override { return mPartner; }
    void OnRegisterEvent() override;
    void OnUnRegisterEvent() override;
    void OnOpenWindow() override;
    void OnCloseWindow() override { mPreviewCtrl->Recycle(); }

private:
    void RefreshCost();
    PartnerPtr mPartner;
    AbilityPtr ability;  // that the step grants
    GameUtils::FinalItemUIs mListItem;
};

}  // namespace game
