#include "battle/play/results/battle_end_window.h"

#include "battle/play/screen/details/soldier_settlement_window.h"
#include "player/team_manager.h"
#include "ui/motion/slide.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(BattleEndWindow)

void BattleEndWindow::OnInitWindow() {
    SetUIFlags(UIFlagType::Independent, UIFlagType::FullScreen);
    if (mAnimation) mAnimation->playAutomatically = false;
}

bool BattleEndWindow::IsLeftAside() const {
    const UIManager& windows = *UIManager::Instance();
    return windows.IsCovered(*this) || windows.IsOpen<SoldierSettlementWindow>();
}

void BattleEndWindow::ShowOutcome(bool won) {
    game::ShowOutcome({mLabTitle, mSprLine, mSprBk, {mTexWin, mTrWin}, {mTexFail, mTrFail}}, won);
    if (!mAnimation || IsRecovery()) return;
    mAnimation->stop();
    mAnimation->play();
}

int BattleEndWindow::ShowAdvice(int row) {
    const int lines = ShowAdviceLines(*this, mTrChallengeFailList, row);
    PlaceY(mTrFail, float(20 * lines - 140));
    FitPanel(50 * lines + 150);
    return lines;
}

void BattleEndWindow::FitPanel(int height) {
    constexpr float panelTop = 250;
    FitPanel(height, float(height) / 2 - panelTop);
}

void BattleEndWindow::FitPanel(int height, float rootY) {
    mSprBk->setSize(mSprBk->width(), height);
    PlaceY(mTrRoot1, rootY);
}

void BattleEndWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    TeamManager::Instance->ChangeStage(StageType::TownStage);
}

void BattleEndWindow::OnClickShowData() {
    GameUtils::PlaySound("click");
    UIManager::Instance()->OpenWindow<SoldierSettlementWindow>();
}

}  // namespace game
