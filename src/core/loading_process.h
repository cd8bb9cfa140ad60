// What is being loaded, and when the loading window may close. It asks sources for their progress and knows nothing of
// their work; the window itself stands above this module.
#pragma once
#include <functional>
#include <memory>
#include <vector>

namespace engine {
class Operation;
}

namespace game {

class ILoadingWatcher {
public:
    virtual ~ILoadingWatcher() = default;
    virtual bool IsFinish() const = 0;
    virtual float GetProgress() const = 0;  // 0 to 1
};
using LoadingWatcher = std::shared_ptr<ILoadingWatcher>;

class SceneLoadingWatcher final : public ILoadingWatcher {
public:
    void Init(std::shared_ptr<engine::Operation> operation) { mProgress_ = std::move(operation); }
    bool IsFinish() const override;
    float GetProgress() const override;

private:
    std::shared_ptr<engine::Operation> mProgress_;
};

// For what has no progress of its own: fills the bar in half a second.
class AutoLoadingWatcher final : public ILoadingWatcher {
public:
    AutoLoadingWatcher();
    bool IsFinish() const override { return true; }
    float GetProgress() const override;

private:
    double mBeingTime_;
};

class CombineWatcher final : public ILoadingWatcher {
public:
    CombineWatcher(std::vector<LoadingWatcher> sources = {}) : mList_(std::move(sources)) {}
    void AddWatcher(LoadingWatcher source);
    bool IsFinish() const override;  // false without a source
    float GetProgress() const override;

private:
    std::vector<LoadingWatcher> mList_;
};

namespace LoadingProcess {

void OpenLoadingWnd(LoadingWatcher source);  // none: nothing happens
void RegistProcess(LoadingWatcher source);
bool IsProcessing();
float CalProgress();
void NoticeCloseLoading();  // closes the window now, or when all sources have finished
void UpdateProcessEnd();    // the bar is full
void Reset();               // forgets all sources and a waiting close

// Set by the window.
extern std::function<void()> openWindow, closeWindow;

}  // namespace LoadingProcess

}  // namespace game
