#include "sample/server/fungame/fungame.h"
#include "core/game_time.h"
#include "model/hero/partner_info.h"
#include "model/skill/skill_info.h"
#include "modes/fungame/fights/fungame_array_window.h"
#include "modes/fungame/fungame_manager.h"
#include "modes/fungame/fungame_window.h"
#include "modes/fungame/pages/fungame_combat_page.h"
#include "player/city_event.h"
#include "player/team_manager.h"
#include "sample/walks/formation/grid.h"
#include "support/game.h"

namespace game {
namespace {

using testing::ElementsAre;

TEST(FunGameRules, WinRates) {
    const std::tuple<int, int, const char*> cases[] = {{0, 0, "---"},   {1, 1, "100%"},  {1, 3, "33.3%"},
                                                       {2, 3, "66.7%"}, {1, 7, "14.3%"}, {1, 16, "6.3%"}};
    for (const auto& [wins, fights, text] : cases) EXPECT_EQ((FunGameStanding{0, 0, wins, fights}.WinRate()), text);
}

struct FunGame : Game {
    FunGameManager& arena = *FunGameManager::Instance;
    NFMsg::FunGameAck& onTheServer = player().of<sample::FunGame>().all;

    FunGame() { player().of<sample::FunGame>().signedUp = true; }
    void enter() {
        tap("MainWindow/events/FunGame");
        UNTIL(canTap("FunGameCombatPage/tavern"));
    }
    static bool dot(CityEventType type) { return TeamManager::Instance->GetDotShow(type); }
};

TEST_F(FunGame, PaidRefreshesClimbThroughThePricesAndStayAtTheLast) {
    EXPECT_EQ(PubRefreshPrice(9), 20);
    EXPECT_EQ(PubRefreshPrice(2), 40);
    EXPECT_EQ(PubRefreshPrice(0), 80);
}

TEST_F(FunGame, DraftedHeroesComeAtTheirBestAndOnce) {
    onTheServer.partner_list = {{.config = 1001}, {.config = 1011}};
    onTheServer.defense = {{.pos = 2, .partnerid = 1001}};
    enter();
    receive(NFMsg::FunGameShopQueryAck{.partners = {1002, 1011}});
    receive(NFMsg::FunGameShopBuyAck{.partner = 1011});
    EXPECT_THAT(arena.mListShop, ElementsAre(1002, 0));
    EXPECT_THAT(arena.GetPartnerList(), ElementsAre(arena.GetFPartner(1001), arena.GetFPartner(1011)));
    EXPECT_TRUE(dot(CityEventType::FunGameArray));

    const PartnerPtr hero = arena.GetPartner(1001);
    EXPECT_EQ(hero->GetEquips().size(), 6u);
    EXPECT_TRUE(hero->GetSkillInfoList().at(0)->IsMaxLevel());
}

TEST_F(FunGame, OfASkillDraftedTwiceOnlyTheNamedOneIsSwitched) {
    onTheServer.skill_list = {{.config = 101, .idx = 1}, {.config = 101, .idx = 2}};
    enter();
    arena.FunGameUseSkill(101, true, 2);
    frames(2);
    const std::vector<FunGameInfoPtr> skills = arena.GetSkillList();
    EXPECT_EQ(skills.at(0)->Index, 2);
    EXPECT_TRUE(skills[0]->use && !skills.at(1)->use);
}

TEST_F(FunGame, TheDotOfTheTrainingGoesWithTheLastOne) {
    onTheServer.train_count = 1;
    enter();
    EXPECT_TRUE(dot(CityEventType::FunGameSkill));
    receive(NFMsg::FunGameTrainSelectAck{.skill = 101, .train_count = 0, .idx = 1});
    EXPECT_FALSE(dot(CityEventType::FunGameSkill));
}

TEST_F(FunGame, NobodyElseGetsIntoAFullDefence) {
    onTheServer.partner_list = {{.config = 1001}, {.config = 1002}, {.config = 1003}, {.config = 1011}};
    onTheServer.defense = {{2, 1001}, {3, 1002}, {4, 1003}};
    enter();
    tap("FunGameCombatPage/defence");
    auto& array = window<FunGameArrayWindow>();
    seconds(0.5);
    const auto cell = [&array](int index) { return sample::gridCell(*array.mFormationUI, index); };
    drag("heroes/1011", cell(2));
    UNTIL(seesNotice(3015));
    EXPECT_EQ(array.teams.HeroAt(1, 2), 1001);
    EXPECT_EQ(array.mFormationUI->GetCurrFormation().size(), 3u);
    drag(cell(2), cell(3));
    EXPECT_EQ(array.teams.HeroAt(1, 3), 1001);
    EXPECT_EQ(array.teams.HeroAt(1, 2), 1002);
}

TEST_F(FunGame, TheStateIsAskedForOnceInFiveSeconds) {
    enter();
    seconds(5);
    const std::size_t before = sent<NFMsg::FunGameReq>().size();
    for (const double pause : {4.8, 0.3, 0.1}) {
        arena.FunGameQuery();
        seconds(pause);
    }
    EXPECT_EQ(sent<NFMsg::FunGameReq>().size(), before + 2);
}

TEST_F(FunGame, ChallengesOpenAtThree) {
    onTheServer.today_count = 1;
    enter();
    EXPECT_EQ(arena.TodayOpenTime, server().clock.today() + 15 * 3600);
    EXPECT_TRUE(dot(CityEventType::FunGameCombat));
    arena.TodayOpenTime = GameTime::CurrentTime() + 4;
    seconds(1.5);
    EXPECT_TRUE(sees("Opens in") && !canTap("FunGameCombatPage/challenge"));
    seconds(4);
    EXPECT_TRUE(canTap("FunGameCombatPage/challenge"));
}

}  // namespace
}  // namespace game
