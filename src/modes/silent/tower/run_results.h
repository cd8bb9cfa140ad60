// How the fights of a run end, and the run itself.
#pragma once
#include "battle/play/results/battle_end_window.h"
#include "schema/silent_tower.wire.h"
#include "ui/items/icon_grid.h"

namespace game {

std::vector<ItemInfoPtr> SilentRewards(const std::vector<NFMsg::MsgRewardItem>& rewards);  // without unknown items
// Of a whole run: stacks are merged, the tower's own gold is left out, and the best come first.
std::vector<ItemInfoPtr> SilentRunRewards(const std::vector<NFMsg::MsgRewardItem>& rewards);

void AwaitSkippedSilentFight();
void ShowSilentRunEnd(const NFMsg::SilentEndAck& ack);

// After a battle, a skipped fight, or enemies who were settled by the item.
class SilentCombatEndWindow : public BattleEndWindow {
public:
    DECLARE_VIEW(SilentCombatEndWindow)
    using Param = NFMsg::SilentCombatResultAck;
    UI(Grid, mGrid)

    void OnInitWindow() override;
    void OnSetWndParamList(const WndParam& param) override { msg = param.as<Param>(); }
    WndParam OnGetWndParamList() const override { return msg; }
    void OnOpenWindow() override;
    void OnClickClose() override;

private:
    Param msg;
    GameUtils::FinalItemUIs finalItemList;
    double waitr = 0;  // when it opened
};

}  // namespace game
