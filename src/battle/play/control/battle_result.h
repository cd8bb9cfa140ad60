// A battle ends twice: its mode learns the result, and the field has performed the end. A result handler lives for one
// battle and runs the mode's callback when both have happened.
#pragma once
#include <functional>
#include <memory>

#include "core/battle_type.h"
#include "core/timers.h"

namespace Korvane {
class KorCombat;
}

namespace game {

class BattleResultBase {
public:
    static std::shared_ptr<BattleResultBase> Create(BattleType type);  // as its BattleKind says
    virtual ~BattleResultBase() = default;

    virtual void OnBattleDecided(std::shared_ptr<Korvane::KorCombat>) {}  // by the client's own engine
    virtual void OnBattleFinish();                                        // the end has been performed
    virtual void OnBattleFail(BattleType) { mEndFlag = true; }            // the server couldn't start it

    void SetResultCallback(std::function<void()> callback);
    void Abandon() { mEndFlag = true; }  // the battle is gone: a result that comes later has nothing to wait for
    void CancelWaitResult() { mEndFlag = mHasResultCallback = true; }
    bool HasResult() const { return mHasResultCallback; }
    bool IsAllFinish() const { return mEndFlag && mHasResultCallback; }

private:
    void CheckFinishCallback();
    bool mEndFlag = false, mHasResultCallback = false;
    std::function<void()> actionCombatPerfromEnd;
};

// For a battle that the server computes.
class BattleResultRemote final : public BattleResultBase {
public:
    void OnBattleFail(BattleType type) override;  // back to where the player came from
};

// For a battle that the client computes. A mode derives from it and sends its result request; the mode's answer
// handler then calls CombatManager::SetResultCallback.
class BattleResultLocal : public BattleResultBase {
public:
    static constexpr float RESULT_MSG_REPEAT_TIME = 10;  // real seconds

    void OnBattleDecided(std::shared_ptr<Korvane::KorCombat> combat) final;
    void OnBattleFinish() final;

protected:
    // Called when the battle is decided, and again and again after its performance for as long as no answer has come.
    virtual void OnReqBattleResult(const Korvane::KorCombat& combat) = 0;
    // The player's side has won by defeating all its enemies.
    static bool IsWin(const Korvane::KorCombat& combat);

private:
    void waitForAnswer();
    void OnResendReqest();
    std::shared_ptr<Korvane::KorCombat> mCombat;
    TimerCtrl timers_;
};

}  // namespace game
