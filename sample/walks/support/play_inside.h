#pragma once
#include <set>

#include "app/frame_loop.h"
#include "sample/fresh_start.h"
#include "sample/walks/support/play.h"

namespace sample {

struct Play::Inside {
    static constexpr int finger = 1;
    static constexpr double frameTime = 1.0 / 30;

    engine::LogCapture log;
    FreshStart device;
    LocalServer server{LocalServer::InTurns{}};
    std::vector<std::string> requests;
    game::FrameLoop loop{options.display};

    std::set<std::string> readMeanwhile;  // while the last tap's answer was late: a notice doesn't stay so long
    std::vector<std::string> allowedErrors;
    std::vector<Target> openers;  // the taps since one changed something
    int pictures = 0;
    bool straying = false;
    Vec2 lastRelease{-1000};
    double lastReleaseTime = 0;
};

}  // namespace sample
