// Announces that a bond gives more now.
#pragma once
#include "kit/heroes/partner_head_ui.h"
#include "model/fwd.h"
#include "ui/my_window.h"

namespace game {

class FateLevelUpWindow : public MyWindow {
public:
    DECLARE_VIEW(FateLevelUpWindow)
    using Param = FatePtr;
    UI(Label, mLabName)
    UI(Label, mLabLastLevel)
    UI(Label, mLabNowLevel)
    UI_LIST(PartnerHeadUI, mPartnerUIList, {3})
    UI(Label, mLabProperty)
    UI(Label, mLabNowProperty)  // before
    UI(Label, mLabNextProperty)
    UI_ON(OnClickClose)

    void OnInitWindow() override { SetUIFlag(UIFlagType::Independent); }
    void OnSetWndParamList(const WndParam& param) override { mInfo = param.as<Param>(); }
    void OnOpenWindow() override;

private:
    FatePtr mInfo;
    double wait_time = 0;  // when it opened
};

}  // namespace game
