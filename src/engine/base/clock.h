// Time as the game sees it. Advanced once a frame; only the real time also runs within one.
#pragma once
#include <cstdint>

namespace engine {

class Clock {
public:
    // Seconds since start. A moment is a double: after weeks without a restart a float would know only half seconds.
    double time() const { return game_; }       // game time: follows the time scale
    float deltaTime() const { return delta_; }  // this frame's step of it
    double realtime() const;                    // runs on within a frame, whatever the time scale
    float realDeltaTime() const { return realDelta_; }
    std::int64_t frameCount() const { return frame_; }
    static constexpr float fixedDeltaTime = 0.02f;

    float timeScale = 1;  // 0 pauses; battles run at 1, 2 or 4

    void nextFrame();

    // A test clock stands still until it is told to advance. It begins after weeks, so that a moment
    // in a float doesn't go unnoticed.
    void useTestClock();
    void advance(double seconds) { test_ += seconds; }

private:
    static constexpr float longestStep = 0.33f;  // a frame that took longer slows the game instead of jumping
    double now() const;
    double start_ = -1, last_ = 0, test_ = 0, game_ = 0;
    float delta_ = 0, realDelta_ = 0;
    std::int64_t frame_ = 0;
    bool testing_ = false;
};

Clock& clock();

}  // namespace engine
