// What is renewed every week is renewed on Monday at 00:00.
#pragma once
#include "core/game_time.h"

namespace game {

// On the server's clock. On a Monday it is a whole week ahead.
inline std::int64_t NextMonday(std::int64_t now = GameTime::CurrentTime()) {
    const int day = GameTime::dayOfWeek(GameTime::GetCurDataTime(now));
    return (now / GameTime::daySecond + (day == 0 ? 1 : 8 - day)) * GameTime::daySecond;
}

}  // namespace game
