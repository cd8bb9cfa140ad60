#include "social/mentor/graduate_end_window.h"

namespace game {

DEFINE_VIEW(GraduateEndWindow)

void GraduateEndWindow::OnInitWindow() {
    BattleEndWindow::OnInitWindow();
    SetUIFlag(UIFlagType::Independent, false);  // the way back from its advice has to find it
}

void GraduateEndWindow::OnOpenWindow() {
    constexpr int adviceRow = 6;
    const bool won = msg.win == 1;
    ShowOutcome(won);
    if (won)
        FitPanel(238, -145);
    else
        ShowAdvice(adviceRow);
}

}  // namespace game
