// After a battle against a dragon: what it lost, and what the player gets.
#pragma once
#include "schema/dragons.wire.h"
#include "ui/items/icon_grid.h"
#include "ui/my_window.h"

namespace game {

class WorldBossEndWindow : public MyWindow {
public:
    DECLARE_VIEW(WorldBossEndWindow)
    using Param = NFMsg::SinGragonCombatEndAck;
    UI(Grid, mGrid)
    UI(Bar, mSliderHP)
    UI(Label, mLabNowPercent)  // taken in this battle
    UI_ON(OnClickShowData)
    UI_ON(OnClickClose)

    void OnInitWindow() override { SetUIFlags(UIFlagType::Independent, UIFlagType::FullScreen); }
    void OnSetWndParamList(const WndParam& param) override { msg = param.as<Param>(); }
    void OnRegisterEvent() override;
    void OnOpenWindow() override;

private:
    void ShowHP();

    Param msg;
    GameUtils::FinalItemUIs mitemlist;
};

}  // namespace game
