#include "battle/play/control/battle_result.h"

#include "battle/engine/api.h"
#include "battle/play/control/battle_kinds.h"
#include "battle/play/control/combat_manager.h"
#include "core/game_time.h"
#include "engine/base/log.h"
#include "player/team_manager.h"
#include "ui/notice/game_notice.h"

namespace game {

std::shared_ptr<BattleResultBase> BattleResultBase::Create(BattleType type) {
    const BattleKind& kind = BattleKind::Of(type);
    return kind.result ? kind.result() : MakeResult<BattleResultRemote>();
}

void BattleResultBase::OnBattleFinish() {
    mEndFlag = true;
    CheckFinishCallback();
}

void BattleResultBase::SetResultCallback(std::function<void()> callback) {
    if (callback) mHasResultCallback = true;
    actionCombatPerfromEnd = std::move(callback);
    CheckFinishCallback();
}

void BattleResultBase::CheckFinishCallback() {
    if (IsAllFinish() && actionCombatPerfromEnd) std::exchange(actionCombatPerfromEnd, {})();
}

void BattleResultRemote::OnBattleFail(BattleType type) {
    constexpr int fightIsOver = 3162;
    BattleResultBase::OnBattleFail(type);
    const auto leave = [type] { TeamManager::Instance->ReturnLastStageBeforeCombat(type); };
    if (!CombatManager::Instance->IsInCombat) return leave();
    GameNotice::ShowConfrimWindow(fightIsOver, leave);  // its end was told while the connection was gone
}

void BattleResultLocal::OnBattleDecided(std::shared_ptr<Korvane::KorCombat> combat) {
    mCombat = std::move(combat);
    OnReqBattleResult(*mCombat);
}

void BattleResultLocal::OnBattleFinish() {
    BattleResultBase::OnBattleFinish();
    waitForAnswer();
}

bool BattleResultLocal::IsWin(const Korvane::KorCombat& combat) {
    return combat.winResult == Korvane::KorResult::alldie && combat.winTeamID == TeamManager::Instance->id;
}

void BattleResultLocal::waitForAnswer() {
    if (IsAllFinish() || !mCombat) return;
    engine::info("ResultFinish check begin.", GameTime::Time());
    timers_.StartTimer(RESULT_MSG_REPEAT_TIME, TimeMode::Once, [this] { OnResendReqest(); });
}

void BattleResultLocal::OnResendReqest() {
    engine::info(IsAllFinish() ? "ResultFinish end success." : "ResultFinish end fail.", GameTime::Time());
    if (IsAllFinish()) return;
    waitForAnswer();
    OnReqBattleResult(*mCombat);
}

}  // namespace game
