/*
 * Shows the result of a fight and, in the automatic mode, leads on to the next stage. OnOpenWindow
 * decides whether the countdown in next_ runs, and OnUpdate acts once it is due. The buttons go
 * through OnClickStopAuto first, so that the countdown cannot start a fight behind the player's
 * choice.
 */
#include "modes/origin/origin_end_window.h"

#include "battle/play/control/combat_manager.h"
#include "core/game_setting.h"
#include "kit/currency/currency_window.h"
#include "model/rows.h"
#include "modes/origin/origin_manager.h"
#include "modes/origin/origin_stage_rules.h"
#include "player/team_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(OriginEndWindow)

int OriginEndWindow::stageId() const { return int(std::int64_t(msg.level) * 100 + msg.idx); }

void OriginEndWindow::OnOperateRelatedWindow() { CurrencyWindow::OpenFor(*this, CurrencyType::OnlyVP); }

void OriginEndWindow::OnOpenWindow() {
    constexpr int originAdvice = 2;
    const bool won = msg.star > 0;
    // Runs on only after a win and before stage 10, so the id plus one in OnUpdate stays within
    // the level: 307 leads to 308, but 310 leads nowhere.
    won&& GameSetting::ShowOriginAuto&& msg.idx < OriginManager::stagesInLevel ? next_.Start() : next_.Stop();
    mLabAuto->object().setActive(next_.IsRunning());
    ShowOutcome(won);
    if (won)
        showVictory();
    else
        ShowAdvice(originAdvice);
}

void OriginEndWindow::showVictory() {
    FitPanel(msg.isReward ? 380 : 260);
    const auto* stage = expectedRow<TreeRankData>(stageId());
    // This call also fills the condition labels, which ShowStars takes next.
    if (!stage || !ShowOriginConditions(*stage, mLabStars)) return;
    ShowStars(mSprStars, mLabStars, mTrStars, msg.star);
    mTrReward->setActive(msg.isReward != 0);
    if (msg.isReward) GameUtils::RefreshFinalItemUI(*this, mGrid, FirstClearReward(*stage), finalItemList, 0.95f);
}

void OriginEndWindow::OnUpdate() {
    if (!next_.Due(IsLeftAside(), mLabAuto)) return;
    const auto formation = TeamManager::Instance->GetFormation(FormationType::origin);
    if (!formation) return;
    // The finished battle is cleared before the next one is requested.
    CombatManager::Instance->BattleClear();
    OriginManager::Instance->OriginCombat(stageId() + 1, formation->mListPos);
}

void OriginEndWindow::OnClickStopAuto() {
    next_.Stop();
    mLabAuto->object().setActive(false);
    // The setting goes off too, or the next win would start the countdown again.
    GameSetting::ShowOriginAuto = false;
}

void OriginEndWindow::OnClickAgain() {
    GameUtils::PlaySound("click");
    OnClickStopAuto();
    OpenOriginFormation(stageId(), true);
}

void OriginEndWindow::OnClickClose() {
    OnClickStopAuto();
    BattleEndWindow::OnClickClose();
}

void OriginEndWindow::OnClickShowData() {
    OnClickStopAuto();
    BattleEndWindow::OnClickShowData();
}

}  // namespace game
