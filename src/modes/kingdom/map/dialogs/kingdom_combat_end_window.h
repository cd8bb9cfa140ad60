// The end of a fight on the map: in the battle's scene, or over the map when it was skipped. While the team is on an
// auto path it closes by itself.
#pragma once
#include "battle/play/results/battle_end_window.h"
#include "schema/kingdom_map.wire.h"
#include "ui/items/icon_grid.h"

namespace game {

class KingdomCombatEndWindow : public BattleEndWindow {
public:
    DECLARE_VIEW(KingdomCombatEndWindow)
    using Param = NFMsg::KingdomCombatEndAck;
    UI(Label, mLabCoin)  // glory
    UI(Label, mLabMoney)
    UI(Grid, mGrid1)
    UI(Label, labOffAuto)
    UI_ON(OnClickAutoOff)

    void OnInitWindow() override;
    void OnSetWndParamList(const WndParam& param) override { msg = param.as<Param>(); }
    void OnOpenWindow() override;
    void OnUpdate() override;
    void OnClickClose() override;
    void OnClickShowData() override;

private:
    void showGains();
    void leave();

    Param msg;
    double mOpenTime = 0;    // real time
    bool showModel = false;  // the mob is a boss, or stands on the map like one
    bool left_ = false;
    GameUtils::FinalItemUIs finalItemList1;
};

void ShowKingdomFightEnd(const NFMsg::KingdomCombatEndAck& ack);  // in that window, unless the fight was broken off

}  // namespace game
