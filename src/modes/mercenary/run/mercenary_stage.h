// Between the rounds of a run. The stage runs once its main window stands, with the shop above it if the round is new.
#pragma once
#include "start/stage/player_stage.h"

namespace game {

class MercenaryLoadingWatcher final : public ILoadingWatcher {
public:
    MercenaryLoadingWatcher();
    void Begin();  // opens the windows
    void Update();
    void Cancel();
    bool IsFinish() const override { return mercenaryLoadEnd || bCancel; }
    float GetProgress() const override;

private:
    void OnPartnerRefresh(const std::vector<int>& slots);

    bool mercenaryLoadEnd = false, bCancel = false, opensShop_ = false;
    bool itemsWait_ = false;  // those of an endless run come above the shop and its list
    double mBeginTime;        // real time
    engine::Subscription shop_;
};

class MercenaryStage : public PlayerStage {
public:
    DECLARE_COMPONENT(MercenaryStage)
    void onUpdate() override;

protected:
    void OnBuildScene(Completion completion) override;
    void EnterRunstartState() override;
    void OnResetScene() override;

private:
    void stopWaiting();

    std::shared_ptr<MercenaryLoadingWatcher> mWaitLoading;
    bool begun_ = false;
};

}  // namespace game
