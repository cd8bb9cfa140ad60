#include "core/timers.h"

#include <algorithm>
#include <exception>
#include <iterator>

#include "engine/base/clock.h"
#include "engine/base/log.h"

namespace game {

namespace TimerManager {
namespace {

struct Timer {
    std::int64_t id;
    TimeMode timeMode;
    bool counted;  // in frames
    float time = 0;
    double curTime = 0;
    std::int64_t frameCount = 0, curFrame = 0;
    Complete onComplete;
    bool timedOut = false;  // a Once that fired goes at the end of the tick, even if it was started anew meanwhile
    bool removed = false;

    bool due(double now, std::int64_t frame) const {
        return counted ? frame - curFrame >= frameCount : time <= now - curTime;
    }
    void mark() {
        curTime = engine::clock().realtime();
        curFrame = engine::clock().frameCount();
    }
};

std::int64_t instanceID = 0;
// Never destroyed: whoever lives to the end of the process still ends his timers.
std::vector<Timer>& timerList = *new std::vector<Timer>;     // in the order they were registered
std::vector<Timer>& lockAddTimer = *new std::vector<Timer>;  // started within a tick: visited from the next one on
bool timerLock = false;                                      // a tick is running

Timer* find(std::int64_t id) {
    for (auto* list : {&timerList, &lockAddTimer})
        for (Timer& timer : *list)
            if (timer.id == id) return &timer;
    return nullptr;
}

Timer& prepare(std::int64_t id, TimeMode mode, bool counted, Complete onComplete) {
    Timer* timer = find(id);
    if (!timer) timer = &(timerLock ? lockAddTimer : timerList).emplace_back(Timer{id});
    timer->timeMode = mode;
    timer->counted = counted;
    timer->onComplete = std::move(onComplete);
    timer->removed = false;
    timer->mark();
    return *timer;
}

void fire(Timer& timer) {  // it stays in place: the list doesn't grow within a tick
    timer.mark();
    timer.timedOut = timer.timeMode == TimeMode::Once;
    Complete running = std::exchange(timer.onComplete, nullptr);  // it may start its own timer anew
    if (!running) return;
    try {
        running();
    } catch (const std::exception& failure) {
        engine::error("timer callback: ", failure.what());
    }
    if (!timer.onComplete) timer.onComplete = std::move(running);
}

void sweep() {
    const auto ended = std::stable_partition(timerList.begin(), timerList.end(),
                                             [](const Timer& timer) { return !timer.removed && !timer.timedOut; });
    // Destroyed last: a callback may own what removes other timers when it ends.
    const std::vector<Timer> gone(std::make_move_iterator(ended), std::make_move_iterator(timerList.end()));
    timerList.erase(ended, timerList.end());
}

}  // namespace

std::int64_t GenerInstanceID() { return ++instanceID; }

std::int64_t StartTimer(std::int64_t id, float seconds, TimeMode mode, Complete onComplete) {
    prepare(id, mode, false, std::move(onComplete)).time = seconds;
    return id;
}
std::int64_t StartTimer(float seconds, TimeMode mode, Complete onComplete) {
    return StartTimer(GenerInstanceID(), seconds, mode, std::move(onComplete));
}
std::int64_t StartFramer(std::int64_t id, int frames, TimeMode mode, Complete onComplete) {
    prepare(id, mode, true, std::move(onComplete)).frameCount = frames;
    return id;
}
std::int64_t StartFramer(int frames, TimeMode mode, Complete onComplete) {
    return StartFramer(GenerInstanceID(), frames, mode, std::move(onComplete));
}

void Remover(std::int64_t id) {
    if (Timer* timer = find(id)) timer->removed = true;
    if (!timerLock) sweep();
}
void Removers(std::span<const std::int64_t> ids) {
    for (const std::int64_t id : ids) Remover(id);
}

void Tick() {
    std::move(lockAddTimer.begin(), lockAddTimer.end(), std::back_inserter(timerList));
    lockAddTimer.clear();
    timerLock = true;
    const double now = engine::clock().realtime();
    const std::int64_t frame = engine::clock().frameCount();
    bool ended = false;
    for (Timer& timer : timerList) {
        if (!timer.removed && timer.due(now, frame)) fire(timer);
        ended |= timer.removed || timer.timedOut;
    }
    timerLock = false;
    if (ended) sweep();
}

void Clear() {
    timerList.clear();
    lockAddTimer.clear();
}

}  // namespace TimerManager

std::int64_t TimerCtrl::remember(std::int64_t id) {
    if (std::find(removeId_.begin(), removeId_.end(), id) == removeId_.end()) removeId_.push_back(id);
    return id;
}

void TimerCtrl::StopAll() {
    TimerManager::Removers(removeId_);
    removeId_.clear();
}

}  // namespace game
