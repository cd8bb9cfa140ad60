// A battle ends twice: its mode learns the result, and the field has performed the end. A result handler lives for one
// battle and runs the mode's callback when both have happened. The result belongs to this battle only: it is shown
// once, and not after the player has left.
#pragma once
#include <functional>
#include <memory>
#include <set>
#include <typeindex>

#include "core/timers.h"

namespace Korvane {
class KorCombat;
}

namespace game {

enum class BattleType;

class BattleResultBase {
public:
    static std::shared_ptr<BattleResultBase> Create(BattleType type);  // as its BattleKind says
    virtual ~BattleResultBase() = default;

    virtual void OnBattleDecided(std::shared_ptr<Korvane::KorCombat>) {}  // by the client's own engine
    virtual void OnBattleFinish();                                        // the end has been performed
    virtual void OnBattleFail(BattleType) { mEndFlag = true; }            // the server couldn't start it

    void SetResultCallback(std::function<void()> callback);
    void Abandon();  // the player leaves: what is still told of this battle opens nothing
    void CancelWaitResult() { mEndFlag = mHasResultCallback = true; }
    bool HasResult() const { return mHasResultCallback; }
    bool IsAllFinish() const { return mEndFlag && mHasResultCallback; }

protected:
    virtual bool MayHaveResult() const { return true; }
    void LeaveUntold(BattleType type);  // nobody will tell the result any more

private:
    void CheckFinishCallback();
    bool mEndFlag = false, mHasResultCallback = false, abandoned_ = false;
    std::set<std::type_index> told_;
    std::function<void()> actionCombatPerfromEnd;
};

// For a battle that the server computes.
class BattleResultRemote final : public BattleResultBase {
public:
    void OnBattleFinish() override;
    void OnBattleFail(BattleType type) override;  // back to where the player came from

private:
    void waitForResult();
    TimerCtrl timers_;
};

// For a battle that the client computes. A mode derives from it and sends its result request; the mode's answer
// handler then calls CombatManager::SetResultCallback.
class BattleResultLocal : public BattleResultBase {
public:
    static constexpr float RESULT_MSG_REPEAT_TIME = 10;  // real seconds
    static constexpr int repeatsAtMost = 4;              // then the player may leave

    void OnBattleDecided(std::shared_ptr<Korvane::KorCombat> combat) final;
    void OnBattleFinish() final;

protected:
    // Called when the battle is decided, and again after its performance for as long as no answer has come.
    virtual void OnReqBattleResult(const Korvane::KorCombat& combat) = 0;
    // The player's side has won by defeating all its enemies.
    static bool IsWin(const Korvane::KorCombat& combat);

private:
    bool MayHaveResult() const final { return mCombat != nullptr; }  // before, it can only be that of another battle
    void waitForAnswer();
    void OnResendReqest();
    std::shared_ptr<Korvane::KorCombat> mCombat;
    int repeats_ = 0;
    TimerCtrl timers_;
};

}  // namespace game
