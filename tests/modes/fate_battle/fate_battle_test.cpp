#include "core/game_time.h"
#include "model/rows.h"
#include "modes/fate_battle/fate_battle_manager.h"
#include "modes/fate_battle/fate_battle_shop_page.h"
#include "modes/fate_battle/fate_battle_window.h"
#include "player/city_event.h"
#include "player/team_manager.h"
#include "support/game.h"

namespace game {
namespace {

using testing::ElementsAre;

struct FateBattle : Game {
    static constexpr std::int64_t day = GameTime::daySecond;
    const std::int64_t now = GameTime::CurrentTime();
    FateCopyDates dates{now - 2 * day - 3600, now + day, now + 2 * day};  // the third day
    FateBuffChoice choice{dates};

    static const FateBuffCellData& buff(int id) { return *row<FateBuffCellData>(id); }
};

TEST_F(FateBattle, DaysBringMpAndOpenBuffs) {
    const struct {
        std::int64_t age;
        int mp;
        bool thirdDay;
        int daysToThird;
    } cases[] = {{0, 1, false, 3},
                 {2 * day - 1, 2, false, 1},
                 {2 * day, 3, false, 1},
                 {2 * day + 1, 3, true, 1},
                 {40 * day, 6, true, -37}};
    for (const auto& one : cases) {
        SCOPED_TRACE(one.age);
        dates.startTime = now - one.age;
        EXPECT_EQ(dates.GetMaxFate(), one.mp);
        EXPECT_EQ(dates.IsBuffOpened(3), one.thirdDay);
        EXPECT_EQ(dates.GetDaysToOpen(3), one.daysToThird);
    }
}

TEST_F(FateBattle, ARememberedBuffOfALaterDayIsDroppedIfItCostsAndHiddenIfNot) {
    choice.Load({6, 16, 999, 11});
    EXPECT_THAT(choice.Ids(), ElementsAre(16, 11));
    EXPECT_THAT(choice.Added(), ElementsAre(&buff(11)));
    EXPECT_EQ(choice.GetStarLv(), 1);
}

TEST_F(FateBattle, MpAndGroupsLimitTheChoice) {
    EXPECT_TRUE(choice.Toggle(buff(1)) && choice.Toggle(buff(3)));
    EXPECT_FALSE(choice.Toggle(buff(2)));
    EXPECT_TRUE(choice.Toggle(buff(1)) && choice.Toggle(buff(2)));
    EXPECT_THAT(choice.Ids(), ElementsAre(3, 2));

    choice.Toggle(buff(13));
    EXPECT_TRUE(choice.CheckGrouped(buff(14)));
    EXPECT_FALSE(choice.CheckGrouped(buff(13)) || choice.CheckGrouped(buff(12)));
    choice.Toggle(buff(13));
    EXPECT_FALSE(choice.CheckGrouped(buff(14)));
}

TEST_F(FateBattle, AChallengeNeedsStarsButNotFarMoreThanTheBest) {
    using enum FateBuffChoice::Refusal;
    choice.Load({1});
    EXPECT_EQ(choice.CheckChallenge(0), NoStars);
    choice.Load({13, 15});
    EXPECT_EQ(choice.CheckChallenge(1), TooManyStars);
    EXPECT_EQ(choice.CheckChallenge(2), None);
    dates.endBattleTime = now - 1;
    EXPECT_EQ(choice.CheckChallenge(2), FightsAreOver);
}

TEST_F(FateBattle, TheDotTellsOfGoodsThatPointsCanBuy) {
    TeamManager& team = *TeamManager::Instance;
    const auto dot = [&] { return team.GetDotShow(CityEventType::FateBattle); };
    team.SetFatePoint(49);
    receive(NFMsg::FateBattleShopLoadAck{.items = {{2, 1}, {5, 9}}});  // 150 at 33 %, and one for money
    EXPECT_TRUE(dot());
    team.SetFatePoint(48);
    EXPECT_FALSE(dot());
    team.SetFatePoint(500);
    EXPECT_TRUE(dot());
    receive(NFMsg::FateBattleShopBuyAck{.shoppos = 2, .leftcount = 0});
    EXPECT_FALSE(dot());
}

TEST_F(FateBattle, TheMostOfAFreeGoodIsOne) {
    tap("MainWindow/events/FateBattle");
    tap("tabs/FateBattleShop");
    UNTIL(canTap("mTrBuy/buy"));
    AmountChooser& chooser = *dynamic_cast<FateBattleShopPage&>(*window<FateBattleWindow>().GetCurPage()).mChooser;
    const FateBattleShopData offer{.id = 1, .itemid = 16, .price = 1, .discount = 50};
    chooser.Show(std::make_shared<FateBattleShopCellData>(offer, 5));
    chooser.Add(2);
    EXPECT_EQ(chooser.Count(), 3);
    chooser.OnClickMax();
    EXPECT_EQ(chooser.Count(), 1);
}

}  // namespace
}  // namespace game
