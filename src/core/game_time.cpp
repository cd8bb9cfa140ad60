/*
 * Works out the server's time from the last value set plus the real seconds counted since, and
 * pauses game time through the engine's time scale.
 */
#include "core/game_time.h"

#include "engine/base/clock.h"

namespace game::GameTime {

namespace {
std::int64_t sCurrentServerTime = 0, sCurrentServerMilliTime = 0;
double sTemServerTime = 0;  // real time at the last set
float mTimeScale = 0;       // before the pause
bool gameStop = false;
}  // namespace

void SetCurrentServerTime(std::int64_t milliseconds) {
    sCurrentServerMilliTime = milliseconds;
    sCurrentServerTime = milliseconds / 1000;
    sTemServerTime = Time();
}

std::int64_t CurrentTime() { return sCurrentServerTime + std::int64_t(Time() - sTemServerTime); }
std::int64_t CurrentMilliTime() { return sCurrentServerMilliTime + std::int64_t((Time() - sTemServerTime) * 1000); }
DateTime ServerDataTime() { return GetCurDataTime(CurrentTime()); }

double Time() { return engine::clock().realtime(); }
float FixDeltaTime() { return engine::clock().deltaTime(); }

void StopGame(bool stop) {
    // A second stop would otherwise exchange the 0 into mTimeScale, and resuming would leave the
    // game frozen. With a scale of 1.5, stopping stores 1.5 and resuming puts it back.
    if (stop == gameStop) return;
    gameStop = stop;
    if (stop)
        mTimeScale = std::exchange(engine::clock().timeScale, 0.f);
    else
        engine::clock().timeScale = mTimeScale;
}

}  // namespace game::GameTime
