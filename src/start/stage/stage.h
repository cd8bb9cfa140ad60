// The controller of one scene of the game. Exactly one is current; it loads its scene, runs its state machine and hands
// over to the next.
//     class TownStage : public PlayerStage { COMPONENT(TownStage) ... };
// It is found by its name, which is in StageType.
#pragma once
#include <functional>
#include <optional>
#include <string>

#include "core/stage_type.h"
#include "core/state_machine.h"
#include "core/timers.h"
#include "engine/scene/component.h"

namespace game {

class Stage : public engine::Component, public CurrentStage {
public:
    DECLARE_COMPONENT(Stage)
    using Completion = std::function<void()>;
    struct EventType {
        static constexpr int Start = 1001, Run = 1002, ChangeStage = 1003;
        static constexpr int USER_FIELD = 1005;  // the first one for derived stages
    };

    // ---- the current stage
    static Stage* curstage();
    template <class T> static T* GetStage() { return dynamic_cast<T*>(curstage()); }
    static Stage* CreateStage(StageType type);  // none, with a log line, when there is no such class

    StageType stageType() const override { return mSagetype_; }
    StageType nextStage() const override { return nextStage_; }
    bool isChanging() const override { return stateMachine.IsWaiting(EventType::ChangeStage); }
    // One that comes while this stage is still loading, or already on its way out, is carried out as soon as a stage
    // runs again. The latest counts.
    void ChangeStage(StageType type, StageArgs args) override;

    StageType lastStage = StageType::None, lastOtherStage = StageType::None;
    std::string lastSceneName, sceneName;
    StageArgs stageArgs;
    template <class T> T* GetStageArgs() const { return dynamic_cast<T*>(stageArgs.get()); }

    // Kept for the next stage of this type.
    void AddRecord(StageArgs record);
    StageArgs PopRecord();

    // Shows the loading window until the completion has run and all is built.
    void LoadScene(const std::string& name, Completion completion);
    void RunState();  // the scene is there

    void onCreated() override;
    void onStarted() override;
    void onUpdate() override { stateMachine.Update(); }
    void onDestroyed() override;

protected:
    // ---- for derived stages, in the order of a stage's life. Who gets a completion has to call it, now or later.
    virtual void InitStateMachine();
    virtual void OnInitStage() {}
    virtual void EnterStartState() { RunState(); }
    virtual void PreLoading(Completion completion) { completion(); }  // the package of the scene is open
    virtual void OnChangeSceneComplete() {}
    virtual void OnBuildScene(Completion completion) { completion(); }
    virtual void OnInitScene(Completion completion) { completion(); }
    virtual void OnRunStart();
    virtual void OnResetScene() {}  // another stage was asked for
    virtual void EnterChangeStageState(StageType type, StageArgs args);
    virtual void OnDestroyStage(Completion completion);  // the completion makes the next stage

    fsm::Machine stateMachine;
    fsm::State* mainloop = nullptr;  // derived stages hang their own states into it
    bool IsSpeedLoad = true;         // false: by way of an empty scene, which needs less memory
    TimerCtrl timers_;

private:
    struct Change {
        StageType type;
        StageArgs args;
    };
    struct ChangeStageState;
    engine::Routine LoadSceneCoroutine(std::string name, Completion completion);
    engine::Routine KeepScene(Completion completion);
    void finishLoading(const Completion& completion);
    void switchTo(StageType type, StageArgs args);

    StageType mSagetype_ = StageType::None, nextStage_ = StageType::None;
    StageType asked_ = StageType::None;  // the target of the change that was sent
    std::optional<Change> kept_;         // asked for when this stage couldn't change
};

}  // namespace game
