#include "modes/tower/combat/jialan_end_window.h"

#include "battle/play/control/combat_manager.h"
#include "core/game_setting.h"
#include "kit/currency/currency_window.h"
#include "modes/tower/combat/tower_fight.h"
#include "modes/tower/jialan_manager.h"
#include "player/team_manager.h"
#include "start/stage/stage.h"
#include "ui/notice/game_notice.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(JiaLanEndWindow)

static std::optional<JiaLanSubInfo> onThisFloor(int index) {
    return JiaLanSubInfo::NewJiaLanSubInfo(JiaLanSubInfo::Id(JiaLanManager::Instance->NowLevel, index));
}

void JiaLanEndWindow::OnOperateRelatedWindow() { CurrencyWindow::OpenFor(*this, CurrencyType::OnlyVP); }

void JiaLanEndWindow::OnOpenWindow() {
    constexpr int towerAdvice = 2;
    JiaLanManager& tower = *JiaLanManager::Instance;
    if (msg.iswin)
        tower.InitFormationIndex = 0;
    else if (tower.InitFormationIndex == 0)
        tower.ResetInitFormationIndex(msg.config, msg.combatPartners);

    ShowOutcome(msg.iswin);
    if (msg.iswin)
        FitPanel(300, -98);
    else
        ShowAdvice(towerAdvice);
    mTrArray->setActive(!msg.iswin);
    mTrAgain->setActive(!msg.iswin);
    msg.iswin&& GameSetting::CombatJiaLanAuto ? next_.Start() : next_.Stop();
    mLabAuto->object().setActive(next_.IsRunning());
}

// ---- the automatic mode

void JiaLanEndWindow::OnUpdate() {
    if (next_.Due(IsLeftAside(), mLabAuto)) goOn();
}

// After the top of a floor its rewards show in the tower, and their window goes on.
void JiaLanEndWindow::goOn() {
    constexpr int tooMany = 3249, nobodyRested = 3358;
    CombatManager::Instance->BattleClear();
    if (msg.config == HelpUtils::topSubStage) return TeamManager::Instance->ChangeStage(StageType::JiaLanStage);
    const Positions positions = GetNextBattleFormation(msg.config);
    if (positions.empty()) return stopAuto(nobodyRested);
    const auto next = onThisFloor(GetNextBattleConfig(msg.config));
    if (!next) return TeamManager::Instance->ChangeStage(StageType::JiaLanStage);
    if (next->MaxPartner() < std::ssize(positions)) return stopAuto(tooMany);
    JiaLanManager::Instance->JiaLanCombat(next->LowID(), positions);
}

void JiaLanEndWindow::stopAuto(int notice) {
    if (notice != 0) GameNotice::ShowNotcie(notice);
    next_.Stop();
    mLabAuto->object().setActive(false);
    GameSetting::CombatJiaLanAuto = false;
}

void JiaLanEndWindow::OnClickStopAuto() {
    GameUtils::PlaySound("click");
    stopAuto();
}

// ---- the ways on

void JiaLanEndWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    if (GameUtils::IsBlockingClick()) return;
    next_.Stop();
    TeamManager::Instance->ChangeStage(StageType::JiaLanStage);
}

void JiaLanEndWindow::OnClickArray() {
    GameUtils::PlaySound("click");
    CombatManager::Instance->BattleClear();
    if (const auto fought = onThisFloor(msg.config)) OpenTowerFormation(*fought);
}

void JiaLanEndWindow::OnClickAgain() {
    JiaLanManager& tower = *JiaLanManager::Instance;
    GameUtils::PlaySound("click");
    CombatManager::Instance->BattleClear();
    if (const auto formation = tower.GetFormationByIndex(tower.InitFormationIndex))
        tower.JiaLanCombat(msg.config, formation->mListPos);
}

}  // namespace game
