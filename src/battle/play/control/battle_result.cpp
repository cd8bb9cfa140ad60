#include "battle/play/control/battle_result.h"

#include "battle/engine/api.h"
#include "battle/play/control/battle_kinds.h"
#include "battle/play/control/combat_manager.h"
#include "core/game_time.h"
#include "engine/base/log.h"
#include "net/network_manager.h"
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

// A battle has one result, and may end a whole run besides. Each of a mode's answers comes with a closure of its own
// type, by which a second one of the same kind is known.
void BattleResultBase::SetResultCallback(std::function<void()> callback) {
    if (!callback || abandoned_ || !MayHaveResult() || !told_.insert(callback.target_type()).second) return;
    mHasResultCallback = true;
    actionCombatPerfromEnd = std::move(callback);
    CheckFinishCallback();
}

void BattleResultBase::Abandon() {
    CancelWaitResult();
    abandoned_ = true;
    actionCombatPerfromEnd = nullptr;
}

void BattleResultBase::CheckFinishCallback() {
    if (IsAllFinish() && actionCombatPerfromEnd) std::exchange(actionCombatPerfromEnd, {})();
}

void BattleResultBase::LeaveUntold(BattleType type) {
    constexpr int fightIsOver = 3162;
    Abandon();
    GameNotice::ShowConfrimWindow(fightIsOver, [type] { TeamManager::Instance->ReturnLastStageBeforeCombat(type); });
}

void BattleResultRemote::OnBattleFinish() {
    BattleResultBase::OnBattleFinish();
    waitForResult();
}

void BattleResultRemote::waitForResult() {
    constexpr float patience = 30;
    if (HasResult()) return;
    timers_.StartTimer(patience, TimeMode::Once, [this] {
        if (!NetworkManager::Instance().KnowsPlayer()) return waitForResult();
        if (!HasResult()) LeaveUntold(CombatManager::Instance->battleType);
    });
}

void BattleResultRemote::OnBattleFail(BattleType type) {
    if (CombatManager::Instance->IsInCombat) {
        // Its end was told while the connection was gone, or just before the answer to the question how it stands.
        if (!HasResult()) LeaveUntold(type);
        return;
    }
    BattleResultBase::OnBattleFail(type);
    if (GetCurStageType() == StageType::CombatStage) TeamManager::Instance->ReturnLastStageBeforeCombat(type);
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
    const bool connected = NetworkManager::Instance().Connected();  // else the report waits with the player
    if (connected && ++repeats_ > repeatsAtMost) return LeaveUntold(CombatManager::Instance->battleType);
    waitForAnswer();
    if (connected) OnReqBattleResult(*mCombat);
}

}  // namespace game
