/*
 * Shows how a war ended, from the answer that OnSetWndParamList stores before the window opens. A
 * lost war gets advice and nothing else, a won one the items of the floor's reward. Closing
 * updates the war's stack before the base class closes the window.
 */
#include "modes/goddess/war/goddess_war_over_window.h"

#include "content/language_manager.h"
#include "modes/goddess/goddess_manager.h"
#include "modes/goddess/pages/goddess_war_page.h"
#include "player/team_manager.h"

namespace game {

DEFINE_VIEW(GoddessWarOverWindow)

void GoddessWarOverWindow::OnInitWindow() {
    BattleEndWindow::OnInitWindow();
    SetUIFlag(UIFlagType::FullScreen, false);  // the map stays below it
}

void GoddessWarOverWindow::OnOpenWindow() {
    constexpr int adviceRow = 4, firstRewardText = 65291, rewardText = 65292;
    ShowOutcome(msg.iswin);
    if (!msg.iswin) return void(ShowAdvice(adviceRow));
    // The floor comes from the player's attribute, not from the answer. Without a row for it the
    // reward number is 0.
    const auto* floor = row<GoddessData>(TeamManager::Instance->GetTeamAttribute(AttributeName::goddess_now_level));
    const int reward = !floor ? 0 : msg.firstPass ? floor->firstRewardID : floor->rewardID;
    labReward->setText(LanguageManager::GetLanguage(msg.firstPass ? firstRewardText : rewardText));
    GameUtils::RefreshFinalItemUI(*this, gridReward, GoddessRewardItems(reward), rewardUIs, 0.85f);
    FitPanel(300);
}

void GoddessWarOverWindow::OnClickClose() {
    GoddessManager::Instance->war.UpdateStack();
    BattleEndWindow::OnClickClose();
}

}  // namespace game
