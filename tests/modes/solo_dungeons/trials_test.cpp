#include "core/game_time.h"
#include "modes/trials/brave_end_window.h"
#include "modes/trials/brave_manager.h"
#include "modes/trials/brave_window.h"
#include "player/city_event.h"
#include "player/team_manager.h"
#include "sample/server/hero/heroes.h"
#include "sample/server/rivals.h"
#include "sample/server/solo_dungeons/solo_dungeons.h"
#include "sample/walks/support/fighting.h"
#include "support/game.h"

namespace game {
namespace {

struct Trial : Game {
    BraveManager& trials = *BraveManager::Instance;

    BraveWindow& openAt(NFMsg::MsgBrave record) {
        player().of<sample::Trials>().records[record.config] = record;
        UIManager::Instance()->OpenWindowByParam<BraveWindow>({.trial = record.config}, true);
        UNTIL(canTap("BraveWindow/challenge"));
        return window<BraveWindow>();
    }
};

TEST_F(Trial, TheChosenLevelIsTheHighestThatThePlayerMayFight) {
    BraveWindow& shown = openAt({.config = 102, .level = 2, .stars = {3, 2}});
    EXPECT_EQ(shown.Chosen().level, 2);  // the third needs level 45
    tap("BraveWindow/sweep");
    UNTIL(seesNotice(3320));
    receive(NFMsg::BraveAck{NFMsg::MsgBrave{.config = 102, .dayCount = 5, .level = 2}});
    tap("BraveWindow/challenge");
    UNTIL(seesNotice(3034));
    EXPECT_EQ(OpeningDays(102), "");
    EXPECT_EQ(OpeningDays(103), "Mon-Fri");
}

TEST_F(Trial, ASweepOfAnotherTrialLeavesTheChoice) {
    BraveWindow& shown = openAt({.config = 101});
    receive(NFMsg::BraveSweepAck{.config = 102, .level = 3});
    seconds(0.5);
    EXPECT_EQ(shown.Chosen().level, 1);
    EXPECT_FALSE(canTap("sweeps/back"));
}

TEST_F(Trial, BehindTheLastFreeSweepTheNextOneWaitsUntilItsPriceIsShown) {
    openAt({.config = 101, .dayCount = 1, .level = 3, .stars = {3, 3, 3}});
    seconds(1);
    const int stamina = TeamManager::Instance->Vp();
    server().lateness = 1.5;
    for (const char* button : {"sweep", "level1", "sweep"}) tap(std::string("BraveWindow/") + button);
    seconds(4);
    EXPECT_EQ(TeamManager::Instance->Vp(), stamina);
    EXPECT_EQ(sent<NFMsg::BraveSweepReq>().size(), 1u);
}

TEST_F(Trial, ALimitedOneComesAndGoesAsAnEventOfTheCity) {
    const auto hasEvent = [] {
        return std::ranges::count(TeamManager::Instance->GetAllEvent(), 201, &CityEvent::config) > 0;
    };
    receive(NFMsg::BraveAck{NFMsg::MsgBrave{.config = 201, .level = 3, .stars = {1, 1, 1}}});
    UNTIL(hasEvent());
    EXPECT_EQ(trials.GetBraveInfo(201)->MaturityTime() % 86400, 86399);
    receive(NFMsg::BraveAck{NFMsg::MsgBrave{.config = 201, .dayCount = 3}});
    EXPECT_FALSE(hasEvent());
}

TEST_F(Trial, OneThatRunsOutIsNoLongerChosen) {
    BraveWindow& shown = openAt({.config = 205, .finishTime = int(GameTime::CurrentTime()) + 4});
    UNTIL(shown.Chosen().trial == 0);
    seconds(0.5);
    EXPECT_FALSE(canTap("BraveWindow/challenge"));
}

TEST_F(Trial, ABorrowedHeroIsNamedAndFights) {
    const std::int64_t borrowed = sample::rival(1).heroes.front().id;
    trials.SendBraveCombatReq(101, 1, {{1, sample::heroId(1001)}, {2, borrowed}});
    sample::fightToEnd(*this);
    EXPECT_EQ(sent<NFMsg::BraveCombatReq>().at(0).friend_partner_id, borrowed);
    EXPECT_TRUE(window<BraveEndWindow>().mTrAgain->active());
}

TEST_F(Trial, TheResultOfOneThatIsNotHeldShowsItsRewardsWithoutTheButton) {
    UIManager::Instance()->OpenWindowByParam<BraveEndWindow>({.configId = 10102, .win = 1, .star = 1});
    EXPECT_FALSE(station<BraveEndWindow>("won").mTrAgain->active());
    UNTIL(sees("+8000"));
}

}  // namespace
}  // namespace game
