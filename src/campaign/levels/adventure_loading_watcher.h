// Keeps the loading window up until the chapters and their levels have come, or for ten seconds.
#pragma once
#include <functional>

#include "core/loading_process.h"
#include "engine/base/signal.h"

namespace game {

class AdventureManager;

class AdventureLoadingWatcher final : public ILoadingWatcher {
public:
    explicit AdventureLoadingWatcher(AdventureManager& campaign);

    void Begin(std::function<void()> then);  // runs once, when the wait is over
    void Update();
    void Clear();

    bool IsFinish() const override { return adventureLoadEnd || bCancel; }
    float GetProgress() const override { return adventureLoadEnd ? 1 : 0.5f; }

private:
    bool adventureLoadEnd = false, bCancel = false;
    double mBeginTime;     // real time
    int realprogress = 0;  // the highest chapter whose levels have come
    std::function<void()> callback;
    engine::Subscription chapters_;
};

}  // namespace game
