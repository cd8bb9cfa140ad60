// Asks before growth is transferred, and shows what that gives back.
#pragma once
#include "model/fwd.h"
#include "ui/items/icon_grid.h"
#include "ui/my_window.h"

namespace game {

class PartnerDDDWindow : public MyWindow {
public:
    DECLARE_VIEW(PartnerDDDWindow)
    struct Param {
        PartnerPtr from, to;
    };
    UI(Grid, mGrid)
    UI(ScrollView, mScroll)
    UI(Label, mLabCost)
    UI_ON(OnClickOK)
    UI_ON(OnClickClose)

    void OnSetWndParamList(const WndParam& param) override { param_ = param.as<Param>(); }
    WndParam OnGetWndParamList() const override { return param_; }
    void OnOpenWindow() override;

private:
    Param param_;
    GameUtils::FinalItemUIs cells;
};

}  // namespace game
