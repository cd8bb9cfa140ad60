#include "modes/arena/ladder/arena_end_window.h"

#include "battle/play/control/history/play_replay.h"
#include "battle/play/results/result_widgets.h"
#include "battle/play/screen/details/soldier_settlement_window.h"
#include "content/language_manager.h"
#include "core/battle_type.h"
#include "core/stage_type.h"
#include "model/formation/formation_info.h"
#include "player/team_manager.h"
#include "social/ranks/rank_manager.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(ArenaEndWindow)

static std::string asGainOrLoss(int number, bool gain) {
    return engine::join(gain ? "[89ff36]" : "[ff4949]", number, "[-]");
}

void ArenaEndWindow::Open(const Param& result) { UIManager::Instance()->OpenWindowByParam<ArenaEndWindow>(result); }

void ArenaEndWindow::OnInitWindow() {
    BattleEndWindow::OnInitWindow();
    SetUIFlag(UIFlagType::FullScreen, false);
}

void ArenaEndWindow::OnOpenWindow() {
    const bool won = msg.newWinCount >= 1;
    ShowOutcome(won);
    game::ShowOutcome({.labelBacks = mSprLabBks}, won);
    mLabHonor->setText(msg.honor);
    mLabGold->setText(msg.gold);
    showStreak();
    showRank();
    const auto attack = TeamManager::Instance->GetFormation(FormationType::arena_atk_formation);
    ShowExpHeroes(mGridPartner, *mPartnerUI, attack ? attack->GetPartners() : std::vector<PartnerPtr>(), msg.exp);
    mTrVedio->setActive(GetCurStageType() == StageType::TownStage);
}

void ArenaEndWindow::showStreak() {
    const std::string none = LanguageManager::GetLanguage(114);
    const bool grew = msg.lastWinCount < msg.newWinCount;
    mLabLastLiansheng->setText(msg.lastWinCount < 1 ? none : std::to_string(msg.lastWinCount));
    mLabNowLiansheng->setText(msg.newWinCount < 1 ? none : asGainOrLoss(msg.newWinCount, grew));
    mSprLiansheng->setSprite(grew ? "sj-jt" : "sj-jt2");
    for (Node* change : {&mSprLiansheng->object(), &mLabNowLiansheng->object()})
        change->setActive(msg.newWinCount != msg.lastWinCount);
}

void ArenaEndWindow::showRank() {
    const bool fell = msg.lastRank < msg.newRank;
    mLabLastRank->setText(msg.lastRank);
    const bool changed = msg.newRank >= 1 && msg.newRank != msg.lastRank;
    mLabNowRank->object().setActive(changed);
    mLabNowRank->setText(asGainOrLoss(msg.newRank, !fell));
    mSprRank->setSprite(fell ? "sj-jt2" : "sj-jt");
    mSprRank->object().setActive(changed);
}

void ArenaEndWindow::OnClickShowData() {
    GameUtils::PlaySound("click");
    UIManager::Instance()->OpenWindowByParam<SoldierSettlementWindow>(
        {.msg = {}, .combatId = msg.combatID, .mBattleType = int(BattleType::arena)});
}

void ArenaEndWindow::OnClickVideo() {
    GameUtils::PlaySound("click");
    if (GetCurStageType() == StageType::CombatStage || msg.vedio.empty() || msg.vedio == "0") return;
    PlayReplay(ReplayHost::GameServer, msg.vedio, ReplayKind::Arena);
}

void ArenaEndWindow::OnClickClose() {
    RankManager::Instance->ClearRankQueryTime();
    if (GetCurStageType() == StageType::CombatStage) return BattleEndWindow::OnClickClose();
    GameUtils::PlaySound("click");
    Close();
}

}  // namespace game
