// From the first to the last second of an event, on the server's clock. Both are 0 until it is announced.
#pragma once
#include "core/game_time.h"
#include "kit/dates.h"

namespace game {

struct EventPeriod {
    std::int64_t start = 0, end = 0;

    bool Runs() const {
        const std::int64_t now = GameTime::CurrentTime();
        return start != 0 && end != 0 && start <= now && now <= end;
    }
    bool HasEnded() const { return end < GameTime::CurrentTime(); }
    std::string Days() const { return DateText(start) + " - " + DateText(end); }
    std::string DaysAndTimes() const { return DateTimeText(start) + " - " + DateTimeText(end); }
};

}  // namespace game
