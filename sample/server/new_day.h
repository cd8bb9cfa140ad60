// What begins anew for a player at 00:00, and what he is told of it. If he is away, it is done when he signs in.
//     const NewDay fights([](Session& session, bool newWeek) { ... });
#pragma once
#include <functional>

#include "sample/server/session.h"

namespace sample {

struct NewDay {
    explicit NewDay(std::function<void(Session&, bool newWeek)> begin);
    static void beginIfDue(Session& session);
};

inline std::int64_t nextDay(const Session& session) { return session.clock().today() + Clock::day; }
std::int64_t nextWeek(const Session& session);  // Monday

}  // namespace sample
