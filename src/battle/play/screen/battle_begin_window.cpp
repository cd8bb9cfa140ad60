#include "battle/play/screen/battle_begin_window.h"

#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(BattleBeginWindow)

void BattleBeginWindow::OnOpenWindow() {
    GameUtils::PlaySound("ui_startcombat");
    shownEffect_ = GameUtils::ShowUIEffect(shownEffect_, GameUtils::GetUIEffect(mEffect, 100),
                                           "Prefabs/Effect/Ui/eff_ui_combatstart");
    stopRoutines();
    start(play());
}

engine::Routine BattleBeginWindow::play() {
    wndAnimation->stop();
    wndAnimation->play();
    while (wndAnimation->isPlaying()) co_await engine::NextFrame{};
    if (const auto callback = std::exchange(closeCallback, nullptr)) callback();
    Close();
}

}  // namespace game
