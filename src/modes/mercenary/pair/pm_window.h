// Where both players of a pair prepare each level.
#pragma once
#include "formation/grid/formation_ui_ctrl.h"
#include "modes/mercenary/pair/hall/pm_player_group.h"
#include "modes/mercenary/run/team/lineup_columns.h"
#include "ui/my_window.h"

namespace game {

class PmWindow : public MyWindow {
public:
    DECLARE_VIEW(PmWindow)
    UI(Label, mLabName)
    UI(Label, mLabRound)
    UI(Label, mLabLeftTime)
    UI(Label, mLabLiansheng)     // liansheng: a streak of wins
    UI(PmPlayerGroup, mPlayer1)  // the vanguard
    UI(PmPlayerGroup, mPlayer2)
    UI(FormationUICtrl, mFormationUI)
    UI(TouchArea, mBackdrop)
    UI(LineupColumns, lineups)
    UI(Node, mTrPartnerShop)
    UI(Label, mLabPartnerCost)
    UI(Node, mTrEquipShop)
    UI_ON(OnClickPartnerShop)
    UI_ON(OnClickEquipShop)
    UI_ON(OnClickBag)
    UI_ON(OnClickChat)
    UI_ON(OnClickStart)
    UI_ON(OnClickEnd)

    void OnInitWindow() override;
    void OnOperateRelatedWindow() override;
    void OnRegisterEvent() override;
    void OnUnRegisterEvent() override;
    void OnOpenWindow() override;
    void OnUpdate() override;

private:
    void refreshLevel(), refreshPlayers(), refreshHeroes();
};

}  // namespace game
