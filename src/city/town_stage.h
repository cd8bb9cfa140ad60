// The main city.
#pragma once
#include "start/stage/player_stage.h"

namespace game {

struct CityTouch;

class TownStage : public PlayerStage {
public:
    DECLARE_COMPONENT(TownStage)

protected:
    void EnterStartState() override;
    void OnInitScene(Completion completion) override;
    void OnRunStart() override;
    void EnterRuningState() override;
    void ExitRuningState() override { whileRunning_.clear(); }
    void OnResetScene() override;
    void OnDestroyStage(Completion completion) override;

private:
    static void OpenWindows();
    void OnPress(const CityTouch& touch);
    void OnRelease(const CityTouch& touch);

    double mFingerDownTime = 0;  // real time; 0 once the press was taken for a tap
    engine::Subscriptions whileHere_, whileRunning_;
};

}  // namespace game
