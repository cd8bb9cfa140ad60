#include "modes/seasonal/winter/christmas_end_window.h"

#include "content/language_manager.h"
#include "engine/text/literal.h"
#include "modes/seasonal/winter/christmas_manager.h"
#include "player/team_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(ChristmasEndWindow)

static std::string streakText(int wins) {
    constexpr int noStreak = 114;
    return wins > 0 ? std::to_string(wins) : LanguageManager::GetLanguage(noStreak);
}

void ChristmasEndWindow::OnSetWndParamList(const WndParam& param) {
    msg = param.as<Param>().msg;
    callback = param.as<Param>().callback;
}

void ChristmasEndWindow::OnOpenWindow() {
    // The day's points are still those from before the fight.
    ShowResult(msg.win, ChristmasManager::Instance->PointsFor(msg.win), msg.rewarditem);
    mLabLastWins->setText(streakText(msg.last_wins));
    mLabNowWins->setText(streakText(msg.now_wins));
    mLabLastRate->setText(engine::literal(msg.last_rate));
    mLabNowRate->setText(engine::literal(msg.now_rate));
}

void ChristmasEndWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    TeamManager::Instance->ChangeStage(StageType::ChristmasStage);
}

}  // namespace game
