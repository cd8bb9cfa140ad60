// Messages come faster than the field can perform them. This keeps the battle's state in step with what has been
// performed: a state, and the work attached to it, waits until the field is free.
#pragma once
#include <cstdint>
#include <deque>
#include <functional>
#include <vector>

#include "battle/play/control/battle_state.h"
#include "core/asked.h"

namespace game {

class BattleStateCtr {
public:
    explicit BattleStateCtr(std::function<bool()> isFieldBusy) : isFieldBusy_(std::move(isFieldBusy)) {}
    void Init();  // for a new battle

    // Of a snapshot's `state` and `skillTeamID`.
    static BattleState GetState(int serverState, std::int64_t skillTeamId);

    BattleState CurrState() const { return mCurrState; }
    bool EnqueueState(BattleState state);                // true: entered at once
    void AppendMsgHandle(std::function<void()> handle);  // to the last state that waits; runs at once when none does
    void FinishState();                                  // enters waiting states until the field is busy again
    void RefreshState() { stateWaitQueue.clear(); }
    void Finish() { finishFlg = true; }  // takes no more work
    bool IsFinished() const { return finishFlg; }
    bool IsStateWaiting() const { return !stateWaitQueue.empty(); }

    // ---- The last message whose performance has begun
    void LogPerformState(BattleState state) { mPerformState = state; }
    void LogPerformState(BattleState state, int round);
    int PerfromRound() const { return mPerformRound; }
    bool IsStateWaitEnd() const { return mPerformState == BattleState::BattleFinish; }
    bool CheckPerformState(BattleState state, int round) const;  // true: too far behind for this turn

    bool IsAutoBattle() const { return bAuto; }
    bool ChangeAutoBattle(bool setAuto);  // false: the same was asked for a moment ago

    // When the card turn's count-down ends, in server seconds. It only moves later.
    std::int64_t CountTime() const { return countTime_; }
    void SetSkillCountTime(std::int64_t countTime);

private:
    struct BattleStateNode {
        BattleState state;
        std::vector<std::function<void()>> msgHandle;
    };
    void ChangeState(BattleState newState);

    std::function<bool()> isFieldBusy_;
    std::deque<BattleStateNode> stateWaitQueue;
    BattleState mCurrState = BattleState::Init, mPerformState = BattleState::Init;
    int mPerformRound = 0;
    bool finishFlg = false, bAuto = false;
    Asked setAuto_;
    std::int64_t countTime_ = 0;
};

}  // namespace game
