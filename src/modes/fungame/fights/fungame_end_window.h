// The result of a challenge: both players, the points, the tier and the rank before and after.
#pragma once
#include "battle/play/results/battle_end_window.h"
#include "schema/fungame.wire.h"
#include "ui/items/icon_grid.h"

namespace game {

class FunGameEndWindow : public BattleEndWindow {
public:
    DECLARE_VIEW(FunGameEndWindow)
    using Param = NFMsg::FunGameCombatEndAck;
    UI_LIST(Sprite, mListBJ, {3})
    UI(Node, mTrWinWord)  // these two go to the players
    UI(Node, mTrFailWord)
    UI(Sprite, mSprIcon1)
    UI(Sprite, mSprRare1)
    UI(Label, mLabName1)
    UI(Label, mLabPoint1)
    UI(Sprite, mSprIcon2)
    UI(Sprite, mSprRare2)
    UI(Label, mLabName2)
    UI(Label, mLabPoint2)
    UI(Label, mLabOldPoint)
    UI(Label, mLabAddPoint)
    UI(Sprite, mSprRankIcon1)
    UI(Label, mLabRankName1)
    UI(Sprite, mSprRankIcon2)
    UI(Label, mLabRankName2)
    UI(Label, mLabLeast)  // what is missing to the next tier
    UI(Label, mLabOldRank)
    UI(Label, mLabNewRank)
    UI(Label, mLabTime)
    UI(Grid, mGrid)
    UI(Node, trShareBtn)
    UI_ON(ClickShare)

    void OnInitWindow() override;
    void OnSetWndParamList(const WndParam& param) override { msg = param.as<Param>(); }
    void OnOpenWindow() override;
    void OnClickClose() override;
    void OnClickShowData() override;

private:
    void showPlayers(), showTier();

    Param msg;
    GameUtils::FinalItemUIs mListItem;
};

}  // namespace game
