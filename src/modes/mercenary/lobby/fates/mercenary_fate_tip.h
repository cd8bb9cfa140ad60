// The bonds that were chosen for the run; those that are at work come first.
#pragma once
#include "modes/mercenary/lobby/fates/fate_cells.h"
#include "ui/my_window.h"

namespace game {

struct PartnerData;

class MercenaryFateTip : public MyWindow {
public:
    DECLARE_VIEW(MercenaryFateTip)
    using Param = const PartnerData*;  // only this hero's; none: all
    UI(Label, mLabDes)
    UI_LIST(FateTipUI, mListUI, {5})
    UI_ON(OnClickClose)

    void OnInitWindow() override { SetUIFlag(UIFlagType::Independent); }
    void OnSetWndParamList(const WndParam& param) override { mPartner = param.as<Param>(); }
    void OnOpenWindow() override;
    void OnCloseWindow() override { mPartner = nullptr; }

private:
    const PartnerData* mPartner = nullptr;
};

}  // namespace game
