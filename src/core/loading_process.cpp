/*
 * Polls loading sources for their progress and decides when the loading window closes. Sources
 * stay in one list until a reset. A request to close either ends the process at once or leaves a
 * flag, which a later update call acts on when no source is still running.
 */
#include "core/loading_process.h"

#include <algorithm>

#include "core/event_bus.h"
#include "core/generator_type.h"
#include "engine/base/clock.h"
#include "engine/scene/world.h"

namespace game {

// Until Init has handed over an operation this counts as unfinished at 0, so a registered watcher
// holds the window open.
bool SceneLoadingWatcher::IsFinish() const { return mProgress_ && mProgress_->done(); }
float SceneLoadingWatcher::GetProgress() const { return mProgress_ ? mProgress_->progress() : 0; }

AutoLoadingWatcher::AutoLoadingWatcher() : mBeingTime_(engine::clock().time()) {}
float AutoLoadingWatcher::GetProgress() const {
    constexpr float progressTime = 0.5f;
    return std::clamp(float(engine::clock().time() - mBeingTime_) / progressTime, 0.f, 1.f);
}

void CombineWatcher::AddWatcher(LoadingWatcher source) {
    if (source) mList_.push_back(std::move(source));
}
bool CombineWatcher::IsFinish() const {
    // all_of is true for an empty list, hence the separate check.
    return !mList_.empty() &&
           std::all_of(mList_.begin(), mList_.end(), [](const auto& one) { return one->IsFinish(); });
}
float CombineWatcher::GetProgress() const {
    if (mList_.empty()) return 0;
    float sum = 0;
    // A finished source counts in full even if its own progress lags: one finished and one at 0.5
    // give 0.75.
    for (const LoadingWatcher& one : mList_) sum += one->IsFinish() ? 1 : one->GetProgress();
    return sum / float(mList_.size());
}

namespace LoadingProcess {

std::function<void()> openWindow, closeWindow;

namespace {
std::vector<LoadingWatcher> mProcessList;
bool bWaitProcessEnd = false;

void close() {
    // The list is emptied before the hook and the event run, so sources registered by a listener
    // survive.
    Reset();
    if (closeWindow) closeWindow();
    EventGenerator::FireEvent(GeneratorType::LoadingEnd);
}
}  // namespace

void OpenLoadingWnd(LoadingWatcher source) {
    if (!source) return;
    if (openWindow) openWindow();
    RegistProcess(std::move(source));
}

// The source must not be null, since IsProcessing and CalProgress call each entry unchecked.
void RegistProcess(LoadingWatcher source) { mProcessList.push_back(std::move(source)); }

bool IsProcessing() {
    return std::any_of(mProcessList.begin(), mProcessList.end(), [](const auto& one) { return !one->IsFinish(); });
}

float CalProgress() {
    if (mProcessList.empty()) return 0;
    float sum = 0;
    for (const LoadingWatcher& one : mProcessList) sum += one->GetProgress();
    return sum / float(mProcessList.size());
}

void NoticeCloseLoading() {
    if (IsProcessing())
        bWaitProcessEnd = true;
    else
        close();
}

void UpdateProcessEnd() {
    if (bWaitProcessEnd && !IsProcessing()) close();
}

void Reset() {
    mProcessList.clear();
    bWaitProcessEnd = false;
}

}  // namespace LoadingProcess

}  // namespace game
