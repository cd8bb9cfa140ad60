// The end of a practice fight.
#pragma once
#include "battle/play/results/battle_end_window.h"
#include "schema/tasks.wire.h"
#include "ui/items/icon_grid.h"

namespace game {

class TeachEndWindow : public BattleEndWindow {
public:
    DECLARE_VIEW(TeachEndWindow)
    using Param = NFMsg::TeachResultAck;
    UI(Node, mTrCoins)
    UI(Label, mLabExp)  // money
    UI(Label, mLabGold)
    UI(Node, mTrReward)
    UI(Grid, mGrid)
    UI_ON(OnClickAgain)
    UI_ON(OnClickVideo)

    void OnSetWndParamList(const WndParam& param) override { msg = param.as<Param>(); }
    WndParam OnGetWndParamList() const override { return msg; }
    void OnOperateRelatedWindow() override;
    void OnOpenWindow() override;

private:
    void showReward(const RewardInfo& reward);

    Param msg;
    GameUtils::FinalItemUIs finalItemList;
};

}  // namespace game
