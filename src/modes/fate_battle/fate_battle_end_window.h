/*
 * Declares the result window of a fate battle, which keeps its parameter from OnSetWndParamList;
 * that has to be called before OnOpenWindow, which reads it.
 */
#pragma once
#include "battle/play/results/battle_end_window.h"
#include "schema/fate_battle.wire.h"
#include "ui/items/icon_grid.h"

namespace game {

class FateBattleEndWindow : public BattleEndWindow {
public:
    DECLARE_VIEW(FateBattleEndWindow)
    struct Param {
        NFMsg::FateBattleCombatEndAck msg;
        int preStars = 0;  // after a win the best before it, else the stars that were tried
    };
    UI(Label, labCopyName)
    UI(Label, labOriginalStarTip)
    UI(Label, labOriginalStars)
    UI(Node, trChanged)
    UI(Label, labFinishedStars)
    UI(Sprite, sprContentBG)
    UI(Node, mTrReward)
    UI(Grid, grid)

    void OnSetWndParamList(const WndParam& param) override { param_ = param.as<Param>(); }
    void OnOpenWindow() override;
    void OnClickShowData() override;

private:
    // Kept as a copy, because it is needed after opening too: OnClickShowData takes the combat id
    // from it.
    Param param_;
    GameUtils::FinalItemUIs finalItemList;
};

}  // namespace game
