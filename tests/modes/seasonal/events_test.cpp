#include "city/hud/main_window.h"
#include "core/game_setting.h"
#include "doors/seasonal.h"
#include "modes/seasonal/festival/festival_manager.h"
#include "modes/seasonal/new_year/yuandan_end_window.h"
#include "modes/seasonal/new_year/yuandan_manager.h"
#include "modes/seasonal/new_year/yuandan_window.h"
#include "modes/seasonal/winter/christmas_end_window.h"
#include "modes/seasonal/winter/christmas_manager.h"
#include "modes/seasonal/winter/christmas_window.h"
#include "modes/seasonal/words/ziji_manager.h"
#include "modes/seasonal/words/ziji_tip_window.h"
#include "modes/seasonal/words/ziji_window.h"
#include "player/city_event.h"
#include "player/team_manager.h"
#include "sample/server/player_state.h"
#include "sample/server/seasonal/seasons.h"
#include "sample/walks/support/fighting.h"
#include "start/stage/exits.h"
#include "support/game.h"

namespace game {
namespace {

struct SeasonalEvents : Game {
    TeamManager& team = *TeamManager::Instance;
    const std::int64_t now = GameTime::CurrentTime();
};

TEST_F(SeasonalEvents, APeriodIncludesBothEndsAndNeedsBoth) {
    for (const auto& [period, runs] : {std::pair(EventPeriod{now, now}, true),
                                       {{now + 1, now + 9}, false},
                                       {{now - 9, now - 1}, false},
                                       {{0, now + 9}, false}})
        EXPECT_EQ(period.Runs(), runs) << period.start - now;
}

TEST_F(SeasonalEvents, OnlyTheRunningFestivalsGiftsWait) {
    team.SetFestivalCostMoney(299);  // enough for a tier of the next festival
    EXPECT_FALSE(Door::FestivalGiftWaits());
    team.SetFestivalCostMoney(300);
    EXPECT_TRUE(Door::FestivalGiftWaits());
    team.SetFestivalGift(1 << 1);
    EXPECT_FALSE(Door::FestivalGiftWaits());
}

TEST_F(SeasonalEvents, TheFestivalsDotFollowsItsOwnCurrency) {
    allowError("Can not find the FestivalShopData = 77");
    receive(NFMsg::LoadFestivalShopAck{{{77, 1}, {5, 1}, {2, 1}}});  // for money, and for half of 120 coins
    EXPECT_EQ(FestivalManager::Instance->ShopList.All().size(), 2u);
    team.SetFestivalGold(59);
    EXPECT_FALSE(team.GetDotShow(CityEventType::Festival));
    team.SetFestivalGold(60);
    EXPECT_TRUE(team.GetDotShow(CityEventType::Festival));
    receive(NFMsg::FestivalShopBuyAck{2, 0});
    EXPECT_FALSE(team.GetDotShow(CityEventType::Festival));
}

TEST_F(SeasonalEvents, AWinterMatchHoldsThePlayerAlsoOverALostConnection) {
    team.SetChristmasForamtion(1);
    player().of<sample::PlayerState>().attribute(AttributeName::christmas_formation) = 1;
    tap("MainWindow/events/Christmas");
    tap("ChristmasMatchPage/match");
    UNTIL(ChristmasManager::Instance->State() == ChristmasState::Ready);
    sample::cutConnection(*this);
    seconds(8);
    EXPECT_FALSE(Door::CanQuitChristmas());
    EXPECT_FALSE(Door::CanClickArrayPartner());
    tap("ChristmasWindow/close");
    UNTIL(seesNotice(3106));

    receive(NFMsg::ChristmasStateAck{0});  // who has an opponent fights him all the same
    EXPECT_FALSE(Door::CanQuitChristmas());
    tap("ChristmasMatchPage/state");
    sample::fightToEnd(*this);
    tap("ChristmasEndWindow/close");
    UNTIL(sees("21:00 - 22:00"));
    tap("ChristmasWindow/close");
    window<MainWindow>();
}

TEST_F(SeasonalEvents, WhoSignsInAnewIsBackInHisWinterMatch) {
    player().of<sample::PlayerState>().attribute(AttributeName::christmas_formation) = 1;
    team.SetChristmasForamtion(1);
    tap("MainWindow/events/Christmas");
    tap("ChristmasMatchPage/match");
    UNTIL(ChristmasManager::Instance->State() == ChristmasState::Ready);

    GameSetting::KorvanePrivacyPolicy = false;  // the short way in begins at the consent
    GameUtils::GotoLogin();
    seconds(1);
    signIn();
    station<ChristmasWindow>("paired");
    tap("ChristmasMatchPage/state");
    sample::fightToEnd(*this);
    tap("ChristmasEndWindow/close");
    station<ChristmasWindow>("cooling down");
}

TEST_F(SeasonalEvents, AResultWithoutItsBattleOpensNothingAndEndsTheMatch) {
    tap("MainWindow/events/Christmas");
    window<ChristmasWindow>();
    receive(NFMsg::ChristmasCombatEndAck{.win = true});
    UNTIL(canTap("ChristmasMatchPage/match"));
    EXPECT_FALSE(opened<ChristmasEndWindow>());
}

TEST_F(SeasonalEvents, WinterPointsEndAtTheDaysLimit) {
    ChristmasManager::Instance->ChristmasTodayPoint = 195;
    EXPECT_EQ(ChristmasManager::Instance->PointsFor(true), 5);
}

TEST_F(SeasonalEvents, TheBossCostsMoneyAfterTheFreeFightsAndNothingOnceBeaten) {
    tap("MainWindow/events/YuanDan");
    station<YuanDanWindow>("boss");
    team.SetChristmasForamtion(1);
    team.SetMoney(49);
    receive(NFMsg::YuanDanAck{.percent = 50, .count = 4, .elonglevel = 1});
    EXPECT_TRUE(sees("1%") && sees("(0/3)") && sees("x50"));
    tap("YuanDanMatchPage/fight");
    confirm();
    UNTIL(seesNotice(2));
    EXPECT_TRUE(sent<NFMsg::YuanDanBattleReq>().empty());

    receive(NFMsg::YuanDanAck{.percent = 0, .count = 0, .elonglevel = 1});
    EXPECT_TRUE(sees("(0/3)") && !sees("x50"));
    YuanDanManager::Instance->OnClickStartBattle();
    UNTIL(seesNotice(3163));
    EXPECT_TRUE(sent<NFMsg::YuanDanBattleReq>().empty());
}

TEST_F(SeasonalEvents, AFightBehindTheLastFreeOneAsksForItsPriceThoughTheServerIsLate) {
    player().of<sample::PlayerState>().attribute(AttributeName::christmas_formation) = 1;
    player().of<sample::BossHunt>().freeFights = 2;
    team.SetChristmasForamtion(1);
    server().lateness = 0.5;
    tap("MainWindow/events/YuanDan");
    tap("YuanDanMatchPage/fight");
    sample::fightToEnd(*this);
    tap("YuanDanEndWindow/close");
    tap("YuanDanMatchPage/fight");
    UNTIL(seesNotice(89));
    EXPECT_EQ(sent<NFMsg::YuanDanBattleReq>().size(), 1u);
}

TEST_F(SeasonalEvents, TheBossResultDoesNotTurnAChangeOfStageAround) {
    player().of<sample::PlayerState>().attribute(AttributeName::christmas_formation) = 1;
    team.SetChristmasForamtion(1);
    tap("MainWindow/events/YuanDan");
    tap("YuanDanMatchPage/fight");
    sample::fightToEnd(*this);
    station<YuanDanEndWindow>("result");
    team.ChangeStage(StageType::TownStage);
    seconds(5);
    EXPECT_EQ(GetCurStageType(), StageType::TownStage);
}

TEST_F(SeasonalEvents, TheWordsShowThoughTheSecondQueryIsHeldBack) {
    Door::OpenZiji();
    station<ZijiWindow>("words");
    UIManager::Instance()->CloseWindow<ZijiWindow>(true);
    Door::OpenZiji();
    EXPECT_EQ(sent<NFMsg::CollectWordsQueryReq>().size(), 1u);
    EXPECT_TRUE(canTap("ZijiUI#3"));

    tap("ZijiMainPage/create");
    const auto& characters = *window<ZijiTipWindow>().mCharacters;
    for (const std::size_t index : {0u, 1u, 2u, 3u, 4u}) tap(characters.mSprIcons.at(index));
    UNTIL(seesNotice(3181));
    EXPECT_FALSE(characters.mTrAdds.at(4)->active());
    tap("ZijiTipWindow/close");

    receive(NFMsg::CollectWordsCountAck{7});
    EXPECT_TRUE(sees("Left today: 0"));
    tap("ZijiUI#0");
    UNTIL(seesNotice(3176));
}

TEST_F(SeasonalEvents, AfterTheWordsOnlyTheShopIsLeftAndSellsNoLookTwice) {
    receive(NFMsg::CollectWordsServerAck{now - 90, now - 9, now + 900});
    team.SetMainCityFlag(1 << 2);
    Door::OpenZiji();
    EXPECT_EQ(station<ZijiWindow>("shop").GetCurrPage(), ZijiPageType::ZijiShop);
    EXPECT_FALSE(canTap("tabs/ZijiMain"));
    tap("ZijiShopUI/look");
    tap("text:Bought");
    UNTIL(seesNotice(3356));
    EXPECT_TRUE(sent<NFMsg::SpringShopBuyReq>().empty());
}

}  // namespace
}  // namespace game
