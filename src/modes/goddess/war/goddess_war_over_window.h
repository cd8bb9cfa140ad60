// The end of a war: the floor's reward, or advice.
#pragma once
#include "battle/play/results/battle_end_window.h"
#include "schema/goddess.wire.h"
#include "ui/items/icon_grid.h"

namespace game {

class GoddessWarOverWindow : public BattleEndWindow {
public:
    DECLARE_VIEW(GoddessWarOverWindow)
    using Param = NFMsg::GoddessWarOverAck;
    UI(Label, labReward)
    UI(Grid, gridReward)

    void OnInitWindow() override;
    void OnSetWndParamList(const WndParam& param) override { msg = param.as<Param>(); }
    void OnOpenWindow() override;
    void OnClickClose() override;

private:
    Param msg;
    GameUtils::FinalItemUIs rewardUIs;
};

}  // namespace game
