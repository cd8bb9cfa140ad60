#include "battle/play/control/battle_state_ctr.h"

#include "battle/play/field/battle_field_controller.h"
#include "core/event_bus.h"
#include "core/generator_type.h"
#include "engine/base/log.h"

namespace game {

void BattleStateCtr::Init() {
    mCurrState = mPerformState = BattleState::Init;
    bAuto = finishFlg = false;
    mPerformRound = 0;
    RefreshState();
}

BattleState BattleStateCtr::GetState(int serverState, std::int64_t skillTeamId) {
    switch (Korvane::KorCombatSatge(serverState)) {
        case Korvane::KorCombatSatge::useSkill:
            return BattleFieldController::IsMyTeam(skillTeamId) ? BattleState::UseSkill : BattleState::EnemyUseSkill;
        case Korvane::KorCombatSatge::round: return BattleState::FreeBattle;
        default: return BattleState::Init;
    }
}

void BattleStateCtr::ChangeState(BattleState newState) {
    if (std::exchange(mCurrState, newState) != newState)
        EventGenerator::FireEvent(GeneratorType::BattleState, newState);
}

bool BattleStateCtr::EnqueueState(BattleState state) {
    if (IsStateWaitEnd()) engine::error("wait change state after battle finish ??? state:", int(state));
    if (isFieldBusy_() || IsStateWaiting()) {
        stateWaitQueue.push_back({state, {}});
        return false;
    }
    ChangeState(state);
    return true;
}

void BattleStateCtr::AppendMsgHandle(std::function<void()> handle) {
    if (finishFlg) return;
    if (IsStateWaiting())
        stateWaitQueue.back().msgHandle.push_back(std::move(handle));
    else
        handle();
}

void BattleStateCtr::FinishState() {
    while (IsStateWaiting()) {
        const BattleStateNode node = std::move(stateWaitQueue.front());
        stateWaitQueue.pop_front();
        ChangeState(node.state);
        for (const std::function<void()>& handle : node.msgHandle) handle();
        if (isFieldBusy_()) break;
    }
}

void BattleStateCtr::LogPerformState(BattleState state, int round) {
    mPerformState = state;
    mPerformRound = round;
}

bool BattleStateCtr::CheckPerformState(BattleState state, int round) const {
    if (mPerformState == BattleState::Init || mPerformState == BattleState::BattleFinish) return false;
    const int ahead = round - mPerformRound;
    if (ahead > 1) return true;
    if (mPerformRound == 0) return false;
    return ahead == 1 && (mPerformState != BattleState::FreeBattle || state == BattleState::FreeBattle);
}

bool BattleStateCtr::ChangeAutoBattle(bool setAuto) {
    constexpr float repeatAfter = 5;
    if (setAuto == bAuto && setAuto_.IsFresh(repeatAfter)) return false;
    setAuto_.Now();
    bAuto = setAuto;
    return true;
}

void BattleStateCtr::SetSkillCountTime(std::int64_t countTime) { countTime_ = std::max(countTime_, countTime); }

}  // namespace game
