// A bond: its heroes, what its next level gives, and the mercenary run that raises it.
#pragma once
#include "kit/heroes/partner_head_ui.h"
#include "model/fwd.h"
#include "ui/items/icon_grid.h"
#include "ui/my_window.h"

namespace game {

class PartnerFateWindow : public MyWindow {
public:
    DECLARE_VIEW(PartnerFateWindow)
    using Param = FatePtr;
    UI(Label, mLabName)
    UI(Label, mLabLevelTitle)
    UI(Label, mLabNowLevel)
    UI(Label, mLabNextLevel)
    UI_LIST(PartnerHeadUI, mListHeadUI, {3})
    UI(Grid, mGridReward)
    UI(Label, mLabProperty)
    UI(Label, mLabNowProperty)
    UI(Label, mLabNextProperty)
    UI(Label, mLabDes)
    UI_ON(OnClickChallenge)
    UI_ON(OnClickClose)

    void OnSetWndParamList(const WndParam& param) override { info = param.as<Param>(); }
    WndParam OnGetWndParamList() const override { return info; }
    void OnOpenWindow() override;

private:
    void ShowReward();
    FatePtr info;
    GameUtils::FinalItemUIs cells;
};

}  // namespace game
