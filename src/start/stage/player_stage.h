// A stage that runs after the sign-in: it watches the connection to the game server and restores it.
#pragma once
#include "core/event_bus.h"
#include "start/stage/stage.h"

namespace game {

class PlayerStage : public Stage {
public:
    DECLARE_COMPONENT(PlayerStage)
    struct PlayerEventType {
        static constexpr int Runing = 1005, Reconnect = 1006;
        static constexpr int USER_FIELD = 1007;
    };
    static inline engine::Handle<PlayerStage> Instance;

    void onCreated() override;

protected:
    void InitStateMachine() override;
    void EnterStartState() override;  // loads "Empty"; derived stages load their own scene
    void OnBuildScene(Completion completion) override;
    void OnInitScene(Completion completion) override { OnEnterStage(std::move(completion)); }
    void OnResetScene() override;
    void EnterChangeStageState(StageType type, StageArgs args) override;
    void OnDestroyStage(Completion completion) override;

    virtual void OnEnterStage(Completion completion) { completion(); }
    virtual void EnterRunstartState() { stateMachine.Send(PlayerEventType::Runing); }
    virtual void EnterRuningState() {}  // also after a lost connection is back
    virtual void ExitRuningState() {}
    virtual void OnRunUpdate() {}  // every frame while connected

    EventListener mEventListener;  // until another stage is asked for

private:
    void UpdateRuningState();
    static void showWhetherSlow(bool slow);
    void EnterReconnectState();
    void UpdateReconnectState();
    void ExitReconnectState();
    void OnReconnect();
    double mLastReconnectTime_ = 0, mEnterTime_ = 0;  // real time
};

}  // namespace game
