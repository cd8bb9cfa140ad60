// The result of a live match. In the automatic mode it returns to the lobby by itself.
#pragma once
#include "battle/play/results/battle_end_window.h"
#include "battle/play/results/result_widgets.h"
#include "schema/arena.wire.h"
#include "ui/items/icon_grid.h"

namespace game {

class CompetitionEndWindow : public BattleEndWindow {
public:
    DECLARE_VIEW(CompetitionEndWindow)
    using Param = NFMsg::CompetitionCombatEndAck;
    UI(Label, mLabHonor)
    UI(Label, mLabLastLiansheng)  // the points before
    UI(Label, mLabNowLiansheng)   // and after
    UI_LIST(Sprite, mSprLabBks, {2})
    UI(Grid, mGridItem)
    UI(Label, mLabAuto)  // with the stop button below it
    UI_ON(OnClickStopAuto)

    void OnInitWindow() override;
    void OnSetWndParamList(const WndParam& param) override { msg = param.as<Param>(); }
    WndParam OnGetWndParamList() const override { return msg; }
    void OnRegisterEvent() override;
    void OnOpenWindow() override;
    void OnUpdate() override;
    void OnClickClose() override;

private:
    Param msg;
    GameUtils::FinalItemUIs mFinalItemUIList;
    AutoNext return_;  // goes on when the mode is switched off meanwhile
};

}  // namespace game
