/*
 * Shows what the end message says the run has earned. Closing clears the pair run's combat data
 * before the stage changes.
 */
#include "modes/mercenary/pair/results/pm_reward_window.h"

#include "modes/mercenary/pair/pair_mercenary_manager.h"
#include "player/team_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(PmRewardWindow)

void PmRewardWindow::OnOpenWindow() {
    std::vector<NFMsg::MsgItem> uncounted = msg.items;
    // The counts are zeroed in a copy, so msg keeps the numbers it came with.
    for (NFMsg::MsgItem& item : uncounted) item.num = 0;
    ShowRewards(msg.gold, msg.coin, msg.money, uncounted);
}

void PmRewardWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    PairMercenaryManager::Instance->ClearCombatData();
    TeamManager::Instance->ChangeStage(StageType::PmStage);  // which begins with the hall now
}

}  // namespace game
