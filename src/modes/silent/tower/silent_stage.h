// A run through the silent tower. Its loading ends when the heroes stand on their grid.
#pragma once
#include "core/loading_process.h"
#include "start/stage/player_stage.h"

namespace game {

class SilentLoadingWatcher final : public ILoadingWatcher {
public:
    SilentLoadingWatcher();
    bool IsFinish() const override { return silentLoadEnd; }
    float GetProgress() const override;
    void Update();
    void GiveUp() { silentLoadEnd = true; }

private:
    double mBeginTime;  // real time
    bool silentLoadEnd = false;
};

class SilentStage : public PlayerStage {
public:
    DECLARE_COMPONENT(SilentStage)
    static LoadingWatcher GetSilentLoadingProcess();

protected:
    void OnBuildScene(Completion completion) override;
    void OnRunStart() override;
    void OnRunUpdate() override;
    void OnResetScene() override;

private:
    static inline std::shared_ptr<SilentLoadingWatcher> mProcess;  // until it has finished
};

}  // namespace game
