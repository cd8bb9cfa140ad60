#include "campaign/levels/adventure_manager.h"
#include "engine/base/clock.h"
#include "sample/server/player_state.h"
#include "sample/walks/support/sports.h"
#include "support/game.h"

namespace game {
namespace {

struct NewDayTest : GameAtStart {
    void passMidnight() {
        const double left = double(sample::Clock::day - server().clock.now() % sample::Clock::day) - 1;
        server().clock.advance(left);
        engine::clock().advance(left);
        seconds(8);
    }
};

TEST_F(NewDayTest, GivesNewFightsInTheOpenWindow) {
    constexpr int level = 10101;
    player().of<sample::PlayerState>().attribute(AttributeName::arena_daycount) = 5;
    signIn();
    const AdventurePtr fought = AdventureManager::Instance->FindAdventureInfo(level);
    fought->dayCount = fought->DayLimit();
    sample::enterSport(*this, SportsType::Arena);
    UNTIL(sees("0/5"));
    passMidnight();
    EXPECT_TRUE(sees("5/5"));
    EXPECT_EQ(fought->dayCount, 0);
}

}  // namespace
}  // namespace game
