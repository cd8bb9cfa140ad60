// What the player's fight has taken off the level's enemies.
#pragma once
#include "battle/play/results/battle_end_window.h"
#include "schema/team_dungeon.wire.h"

namespace game {

class TeamCopyEndWindow : public BattleEndWindow {
public:
    DECLARE_VIEW(TeamCopyEndWindow)
    using Param = NFMsg::TeamCopyCombatEndAck;
    UI(Sprite, mSprIcon)
    UI(Bar, mSliderHP)
    UI(Label, mLabNowPercent)
    UI(Label, mLabHitPercent)
    UI(Sprite, mNotifyBtn)
    UI(Label, mLabNotify)
    UI_ON(OnClickNotify)

    void OnSetWndParamList(const WndParam& param) override { msg = param.as<Param>(); }
    void OnRegisterEvent() override;
    void OnOpenWindow() override;
    void OnClickClose() override;

private:
    void RefreshInfo();
    void showNotified(bool notified);

    Param msg;
    bool needQuery = false;  // it waits for the team's state
    bool notified_ = false;
};

}  // namespace game
