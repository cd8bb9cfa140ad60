#include "ui/countdown.h"

#include <gmock/gmock.h>

#include "core/game_time.h"
#include "engine/base/clock.h"

namespace game {
namespace {

TEST(Countdown, AsksOnceItIsOverAndEverLessOften) {
    constexpr std::int64_t start = 1718208000, end = start + 10;
    engine::clock().useTestClock();
    GameTime::SetCurrentServerTime(start * 1000);
    Countdown countdown;
    std::vector<std::int64_t> asked;
    std::int64_t now = start, told = 0;
    const auto pass = [&](int seconds) {
        for (; seconds > 0; --seconds, ++now) {
            const std::int64_t left = countdown.SecondsTo(told, [&] { asked.push_back(now - end); });
            EXPECT_EQ(left, std::max<std::int64_t>(told - now, 0));
            engine::clock().advance(1);
        }
    };
    pass(1);  // not known yet
    told = end;
    pass(3600);
    EXPECT_THAT(asked, testing::ElementsAre(5, 65, 785));

    asked.clear();
    told = now + 5;
    pass(11);
    EXPECT_EQ(asked.size(), 1u);
}

}  // namespace
}  // namespace game
