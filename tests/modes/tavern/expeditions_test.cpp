#include "core/game_time.h"
#include "doors/tavern.h"
#include "model/hero/partner_info.h"
#include "modes/tavern/expeditions/explore_prize_window.h"
#include "modes/tavern/expeditions/explore_window.h"
#include "player/explore_rules.h"
#include "player/team_manager.h"
#include "schema/tables/hero_rows.wire.h"
#include "support/game.h"

namespace game {
namespace {

using testing::ElementsAre;

struct Expeditions : Game {
    TeamManager& team = *TeamManager::Instance;

    ExploreWindow& open() {
        Door::OpenExplore();
        UNTIL(canTap("ExploreWindow/refresh"));
        return window<ExploreWindow>();
    }
    void choose(int slot) { tap(engine::join("ExploreWindow/slots/", slot, "/button")); }
    PartnerPtr hero(int config) { return team.GetPartnerByConfigID(config); }
    static std::vector<int> configs(const std::vector<PartnerPtr>& heroes) {
        std::vector<int> all;
        for (const PartnerPtr& one : heroes) all.push_back(one->ConfigID());
        return all;
    }
};

TEST_F(Expeditions, HasteIsPaidByTheHourThatIsBegun) {
    for (const auto& [seconds, cost] : {std::pair(59, 10), {3600, 10}, {3601, 20}, {26 * 3600 + 600, 270}, {-5, 0}})
        EXPECT_EQ(ExploreRules::FinishCost(seconds), cost) << seconds;
}

TEST_F(Expeditions, ThePickSecuresSuccessAndThenTakesOnlyFavouredHeroes) {
    open();
    ExploreInfo offer = *team.explore->GetExploreDic().at(1);
    offer.career = 999;
    hero(1005)->SetExplore(201);                      // away
    hero(1006)->SetExplore(hero(1006)->ExploreHP());  // tired
    hero(1007)->SetExplore(1);
    hero(1015)->SetExplore(1);
    EXPECT_THAT(configs(ExploreRules::PickHeroes(offer, {})), ElementsAre(1011, 1015, 1008, 1009));  // 38+38+20+20

    offer.career = hero(1002)->Career();
    const ExploreRules::Heroes sure{hero(1011), hero(1015), hero(1008), hero(1009)};
    const ExploreRules::Heroes more = ExploreRules::PickHeroes(offer, sure);
    EXPECT_THAT(configs(more), testing::Contains(1002));
    for (const PartnerPtr& one : more) EXPECT_TRUE(one->IsCareerRaces(offer.career));
    EXPECT_EQ(ExploreRules::ChancesOf(offer, sure).success, 116);
    EXPECT_EQ(ExploreRules::ChancesOf(offer, {hero(1002)}).doubled, 3 + 5);
    EXPECT_TRUE(ExploreRules::PickHeroes(offer, ExploreRules::Heroes(8, hero(1001))).empty());

    const std::vector<int> listed = configs(ExploreRules::Candidates(offer));
    EXPECT_THAT(std::vector(listed.end() - 2, listed.end()), ElementsAre(1005, 1006));
}

TEST_F(Expeditions, ATeamTakesEightAndLeavesAGapForWhoIsTakenOut) {
    ExploreWindow& page = open();
    choose(1);
    tap("ExploreWindow/send");
    UNTIL(seesNotice(3084));
    for (int i = 0; i < 9; ++i) tap(engine::join("ExplorePartnerUI#", i));
    EXPECT_EQ(page.Team().size(), 8u);
    tap("ExploreWindow/team/2");
    EXPECT_EQ(page.Team().size(), 7u);
    EXPECT_FALSE(page.mExploreSelectUIList[1]->Partner());
    EXPECT_TRUE(page.mExploreSelectUIList[7]->Partner());
    tap("ExploreWindow/close");
    choose(1);
    EXPECT_TRUE(page.Team().empty());
}

TEST_F(Expeditions, AQuestionEndsWithThePageOfItsOffer) {
    ExploreWindow& page = open();
    choose(3);
    tap("ExplorePartnerUI#0");
    tap("ExploreWindow/send");
    UNTIL(seesNotice(3085));
    receive(NFMsg::ExploreAck{.explore = NFMsg::MsgExplore{.index = 3, .config = 101, .career = 1, .reward = 251}});
    EXPECT_FALSE(page.Offer());
    confirm();
    frames(2);
    EXPECT_TRUE(sent<NFMsg::ExploreReq>().empty());
}

TEST_F(Expeditions, ARecallFreesTheTeamAndFullQueuesSayWhatOpensTheNext) {
    ExploreWindow& page = open();
    choose(1);
    tap("ExplorePartnerUI#0");
    const PartnerPtr away = page.Team().at(0);
    tap("ExploreWindow/send");
    confirm();
    UNTIL(sees("Call back"));
    tap("ExploreWindow/second");
    confirm();
    UNTIL(away->Explore() == 0);

    for (const int slot : {1, 2, 3}) hero(1000 + slot)->SetExplore(100 * slot);
    choose(4);
    UNTIL(sees("Heroes that you lack to send another: 5"));
    EXPECT_FALSE(page.Offer());
}

TEST_F(Expeditions, ThePageOfARunningOneClosesWhenItsTimeIsUp) {
    ExploreWindow& page = open();
    hero(1001)->SetExplore(100);
    const int end = int(GameTime::CurrentTime()) + 5;
    receive(
        NFMsg::ExploreAck{.explore = NFMsg::MsgExplore{.index = 1, .config = 101, .finish_time = end, .reward = 251}});
    page.mExploreItemUIList[0]->OnClickExplore();
    UNTIL(GameTime::CurrentTime() == end - 2);
    EXPECT_TRUE(page.Offer());
    seconds(1.5);
    EXPECT_FALSE(page.Offer());
    EXPECT_TRUE(sees("Claim"));
}

TEST_F(Expeditions, OnlyTheFirstRefreshIsFreeAndTheyRunOut) {
    open();
    const auto refreshAfter = [&](int used) {
        receive(NFMsg::LoadExploreAck{.refresh_count = used});
        tap("ExploreWindow/refresh");
        frames(2);
        return sent<NFMsg::ExploreRefreshReq>().size();
    };
    EXPECT_EQ(refreshAfter(6), 0u);
    EXPECT_TRUE(seesNotice(3019));
    team.SetMoney(9);
    EXPECT_EQ(refreshAfter(0), 1u);
    EXPECT_EQ(refreshAfter(2), 1u);
    EXPECT_TRUE(sees("4/5"));
}

TEST_F(Expeditions, TwoThatAreClaimedAtOnceAreToldOneAfterTheOther) {
    receive(NFMsg::ExploreAwardAck{.reward = 251, .result = 2, .exp = 200});
    receive(NFMsg::ExploreAwardAck{.reward = 252, .result = 1, .exp = 800});
    ExplorePrizeWindow& prize = window<ExplorePrizeWindow>();
    seconds(1.2);
    EXPECT_TRUE(prize.mTrDouble->object().active());
    tap(Vec2(40, 40));
    seconds(1.2);
    EXPECT_TRUE(prize.HasOpen() && !prize.mTrDouble->object().active());
    tap(Vec2(40, 40));
    UNTIL(!prize.HasOpen());
}

TEST_F(Expeditions, OneHeroOfEachQualityIsPreferred) {
    const ExploreInclinationPage& page = *open().mInclinationPage;
    tap("ExploreWindow/preferred");
    tap("ExploreWindow/save");
    EXPECT_TRUE(sent<NFMsg::SetExplorePartnerReq>().empty());
    for (const auto& [quality, place] : {std::pair(2, 0), {3, 0}, {2, 1}, {4, 0}, {4, 0}}) {
        tap(engine::join("ExploreWindow/qualities/", quality));
        tap(engine::join("ExploreInclinationUI#", place));
    }
    EXPECT_THAT(page.Chosen(), ElementsAre(1004, 1002));
    team.SetTeamAttribute(AttributeName::level, 9);
    tap("ExploreInclinationUI#1");
    UNTIL(seesNotice(1030));
    EXPECT_THAT(page.Chosen(), ElementsAre(1004, 1002));
}

TEST_F(Expeditions, TheRewardDoublesOnlyForADoubleResultAndStaysForASecond) {
    for (const auto& [result, lastCount] : {std::pair(2, 4), {1, 2}, {0, 1}}) {
        receive(NFMsg::ExploreAwardAck{.reward = 251, .result = result, .exp = 1, .partners = {hero(1001)->id, 7}});
        ExplorePrizeWindow& prize = window<ExplorePrizeWindow>();
        seconds(0.5);
        prize.OnClickClose();
        seconds(3);
        ASSERT_TRUE(opened<ExplorePrizeWindow>());
        const FinalItemUI& last = *prize.Rewards()[result ? 3 : 1];  // a failure has a reward of its own
        EXPECT_EQ(last.labNum->text(), std::to_string(lastCount)) << result;
        EXPECT_EQ(prize.mTrDouble->object().active(), result == 2);
        prize.OnClickClose();
        UNTIL(!opened<ExplorePrizeWindow>());
    }
}

}  // namespace
}  // namespace game
