// The end of a fight of the expedition: over the battle, or over the map when it was skipped.
#pragma once
#include "battle/play/results/battle_end_window.h"
#include "schema/eternal.wire.h"
#include "ui/items/icon_grid.h"

namespace game {

class EternalResultWindow : public BattleEndWindow {
public:
    DECLARE_VIEW(EternalResultWindow)
    using Param = NFMsg::EternalCombatEndAck;
    UI(Label, mLabJieSuan)
    UI(Node, mTraWater)
    UI(Label, mLabWaterCount)
    UI(Node, mTraSton)
    UI(Label, mLabStonCount)
    UI(Node, mTraDaoJu)  // the items
    UI(Grid, mGridItem)

    void OnInitWindow() override;
    void OnSetWndParamList(const WndParam& param) override { msg = param.as<Param>(); }
    WndParam OnGetWndParamList() const override { return msg; }
    void OnOpenWindow() override;
    void OnClickClose() override;
    void OnClickShowData() override;

private:
    void RefreshGrid();
    Param msg;
    GameUtils::FinalItemUIs mListEternalItemUI;
};

}  // namespace game
