/*
 * Leaves a finished endless run for the town: the run is ended on the client first, then the stage
 * changes.
 */
#include "modes/mercenary/endless/merc_endless_reward_window.h"

#include "modes/mercenary/run/results/closing_windows.h"
#include "player/team_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(MercEndlessRewardWindow)

void MercEndlessRewardWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    EndRunOnClient();
    TeamManager::Instance->ChangeStage(StageType::TownStage);
}

}  // namespace game
