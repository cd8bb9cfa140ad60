// Callbacks after a time or a number of frames, on the main thread. Real time: they run on while the game is paused.
//     timers_.StartTimer(0.5f, TimeMode::Once, [this] { ... });       // TimerCtrl timers_: ends with its owner
#pragma once
#include <cstdint>
#include <functional>
#include <span>
#include <vector>

namespace game {

enum class TimeMode { Once = 0, Loop = 1 };

namespace TimerManager {

using Complete = std::function<void()>;

std::int64_t GenerInstanceID();  // from 1, never used twice

// With the id of a timer that runs, that one starts anew. All return the id.
std::int64_t StartTimer(std::int64_t id, float seconds, TimeMode mode, Complete onComplete);
std::int64_t StartTimer(float seconds, TimeMode mode, Complete onComplete);
std::int64_t StartFramer(std::int64_t id, int frames, TimeMode mode, Complete onComplete);
std::int64_t StartFramer(int frames, TimeMode mode, Complete onComplete);

// Unknown ids are fine. A removed timer doesn't fire any more, also when it would have been due in this very frame.
void Remover(std::int64_t id);
void Removers(std::span<const std::int64_t> ids);

void Tick();   // once a frame
void Clear();  // for tests

}  // namespace TimerManager

// The timers of one owner.
class TimerCtrl {
public:
    TimerCtrl() = default;
    TimerCtrl(const TimerCtrl&) {}  // a copy of an owner has no timers yet
    TimerCtrl& operator=(const TimerCtrl&) { return *this; }
    ~TimerCtrl() { StopAll(); }

    std::int64_t StartTimer(float seconds, TimeMode mode, TimerManager::Complete onComplete) {
        return remember(TimerManager::StartTimer(seconds, mode, std::move(onComplete)));
    }
    std::int64_t StartTimer(std::int64_t id, float seconds, TimeMode mode, TimerManager::Complete onComplete) {
        return remember(TimerManager::StartTimer(id, seconds, mode, std::move(onComplete)));
    }
    std::int64_t StartFramer(int frames, TimeMode mode, TimerManager::Complete onComplete) {
        return remember(TimerManager::StartFramer(frames, mode, std::move(onComplete)));
    }
    std::int64_t StartFramer(std::int64_t id, int frames, TimeMode mode, TimerManager::Complete onComplete) {
        return remember(TimerManager::StartFramer(id, frames, mode, std::move(onComplete)));
    }
    void StopAll();

private:
    std::int64_t remember(std::int64_t id);
    std::vector<std::int64_t> removeId_;
};

}  // namespace game
