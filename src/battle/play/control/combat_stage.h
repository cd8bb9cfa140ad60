// The scene in which a battle is shown.
#pragma once
#include "schema/battle.wire.h"
#include "start/stage/player_stage.h"

namespace game {

struct CombatStageParam : StageParam {
    CombatStageParam(std::string scene, NFMsg::KorCombatAck combatmsg)
        : scene(std::move(scene)), combatmsg(std::move(combatmsg)) {}
    std::string scene;
    NFMsg::KorCombatAck combatmsg;
    static inline std::weak_ptr<const CombatStageParam> latest;  // of the battle that the manager holds
};

// The first half of the bar stands for the scene, the second for the fighters' models.
class BattleLoadingWatcher final : public ILoadingWatcher {
public:
    void Update();
    void Clear() { bCancel = true; }
    bool IsFinish() const override { return pubLoadEnd || bCancel; }
    float GetProgress() const override;

private:
    bool pubLoadEnd = false, bCancel = false;
};

class CombatStage : public PlayerStage {
public:
    DECLARE_COMPONENT(CombatStage)

protected:
    void EnterStartState() override;
    void OnInitScene(Completion completion) override;
    void OnRunStart() override;
    void OnRunUpdate() override;
    void OnDestroyStage(Completion completion) override;

private:
    std::shared_ptr<BattleLoadingWatcher> mProcess;
};

}  // namespace game
