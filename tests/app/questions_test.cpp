// What a question says is what its OK does, however late the answers come and whatever has changed meanwhile.
#include "city/scene/city_actor_ctrl.h"
#include "modes/mercenary/pair/pair_mercenary_manager.h"
#include "player/team_manager.h"
#include "sample/server/player_state.h"
#include "sample/walks/mercenary_lobby/hall.h"
#include "schema/mercenary.wire.h"
#include "schema/pair_run.wire.h"
#include "schema/shops.wire.h"
#include "support/game.h"
#include "tests/app/mishaps.h"
#include "ui/notice/confirm_window.h"
#include "ui/notice/game_notice.h"
#include "ui/wait_for_loading_window.h"

namespace game {
namespace {

struct Questions : Game {
    static constexpr const char* yes[] = {"ConfirmWindow/mTrOk", "WeeklyConfirmWindow/ok", "ItemConfirmWindow/ok",
                                          "BattlePassBuyLvWindow/buy"};
    bool isAsked() {
        return std::ranges::any_of(yes, [this](const char* button) { return canTap(button); });
    }
    void agree() {
        UNTIL(isAsked());
        for (const char* button : yes)
            if (canTap(button)) return tap(button);
    }
};

struct QuestionCase {
    const char* of;
    std::function<void(sample::Play&)> go;
    const char* button;
    const char* next;  // what asks then; none: nothing, or by chance
    AttributeName purse;
    int price;
};
void PrintTo(const QuestionCase& one, std::ostream* out) { *out << one.of; }
struct AskedQuestion : Questions, testing::WithParamInterface<QuestionCase> {};

// He taps again, as nothing seems to happen: he would be asked the old question, and pay the next price.
TEST_P(AskedQuestion, ComesAgainOnlyAfterItsAnswer) {
    const QuestionCase& one = GetParam();
    TeamManager& team = *TeamManager::Instance;
    one.go(*this);
    seconds(2);
    const int before = team.GetTeamAttribute(one.purse);
    server().lateness = 1.5;
    tap(one.button);
    agree();
    tap(one.button);
    seconds(2.5);
    if (isAsked()) agree();
    seconds(2.5);
    EXPECT_EQ(before - team.GetTeamAttribute(one.purse), one.price);
    if (one.next && !isAsked()) tap(one.next);
    UNTIL(!one.next || isAsked());
}

using enum AttributeName;
INSTANTIATE_TEST_SUITE_P(
    About, AskedQuestion,
    testing::Values(QuestionCase{"a market place", [](auto& play) { play.tap("scene:market"); }, "MarketWindow/good9",
                                 "MarketWindow/good10", gold, 5000},
                    QuestionCase{"a formation",
                                 [](auto& play) {
                                     play.tap(CityActorCtrl::Instance->herald.Figure().mActor);
                                     play.tap("test");
                                     play.tap("TestWindow/practice");
                                 },
                                 "ArrayFormationUI#3", nullptr, gold, 20000},
                    QuestionCase{"a rune set",
                                 [](auto& play) {
                                     for (const char* way : {"MainWindow/bag", "BagWindow/rune", "runes/sets"})
                                         play.tap(way);
                                 },
                                 "RuneSetCell#3", "RuneSetCell#4", gold, 50000},
                    QuestionCase{"a level of the season",
                                 [](auto& play) { play.tap("MainWindow/task"), play.tap("TaskWindow/BattlePass"); },
                                 "BattlePassPage/buyLevels", "BattlePassPage/buyLevels", money, 40},
                    QuestionCase{"a refresh of the expeditions", [](auto& play) { play.tap("scene:explore"); },
                                 "ExploreWindow/refresh", nullptr, money, 0}));

// Two levels more begin behind the one that is on its way, and cost more than two from here.
TEST_F(Questions, SellNoLevelsOfTheSeasonAtAnOldPrice) {
    for (const char* way : {"MainWindow/task", "TaskWindow/BattlePass"}) tap(way);
    seconds(1);
    const int money = TeamManager::Instance->Money();
    server().lateness = 1.5;
    for (const char* button :
         {"buyLevels", "BattlePassBuyLvWindow/buy", "buyLevels", "plus", "BattlePassBuyLvWindow/buy"})
        tap(button);
    seconds(4);
    EXPECT_EQ(money - TeamManager::Instance->Money(), 40);
}

// The server sells by the place. What lies there may have changed since the player was asked, or since he looked.
TEST_F(Questions, BuyNothingElseThanWhatTheyName) {
    TeamManager& team = *TeamManager::Instance;
    const auto refuses = [&](const char* what, const auto& deed) {
        SCOPED_TRACE(what);
        const int gold = team.Gold(), money = team.Money();
        deed();
        if (isAsked()) agree();
        seconds(4);
        EXPECT_EQ(team.Gold(), gold);
        EXPECT_EQ(team.Money(), money);
    };
    tap("scene:market");
    seconds(1);
    const auto ofAnotherDay = [this] {
        NFMsg::LoadMarketAck list{.freeCount = 1};
        for (int row = 8; row > 0; --row) list.shopitems.push_back({.shopPos = row, .count = 1});
        receive(list);
    };
    refuses("the market's next goods come", [&] {
        tap("MarketWindow/good5");
        UNTIL(isAsked());
        ofAnotherDay();
    });
    server().lateness = 1.5;
    refuses("the market is being refreshed", [&] {
        seconds(2);
        tap("MarketWindow/refresh");
        tap("MarketWindow/good2");
    });
    server().lateness = 0;
    tap("MarketWindow/close");

    tap("scene:pub");
    UNTIL(canTap("PubShopWindow/1004/buy"));
    seconds(1);
    refuses("others sit in the tavern", [&] {
        tap("PubShopWindow/1004/buy");
        UNTIL(isAsked());
        receive(NFMsg::PubShopQueryAck{.partners = {9, 10, 9, 10, 9}, .lastCount = 3});
    });
    server().lateness = 1.5;
    refuses("new guests are on their way", [&] {
        tap("PubShopWindow/refresh");
        seconds(0.2);
        if (isAsked()) agree();  // a rare one would be missed
        tap("offers/1014/buy");
    });
}

// Its answer would be lost: it waits below the notice until the player is signed in again, and then counts.
TEST_F(Questions, WaitForTheConnection) {
    TeamManager& team = *TeamManager::Instance;
    Line line(*this);
    tap("scene:market");
    seconds(1);
    const int gold = team.Gold();
    tap("MarketWindow/good9");
    UNTIL(isAsked());
    line.cut(Line::Loss::Requests);
    UNTIL(opened<WaitForLoadingWindow>());
    seconds(0.5);
    EXPECT_FALSE(isAsked());
    line.awaitRestored();
    agree();
    UNTIL(team.Gold() == gold - 5000);
}

TEST_F(Questions, ComeAgainAfterARefusalOrALostAnswer) {
    Line line(*this);
    tap("scene:market");
    seconds(1);
    const int gold = TeamManager::Instance->Gold();
    int& purse = player().of<sample::PlayerState>().user.gold;
    const int held = std::exchange(purse, 0);  // the server refuses without a word
    tap("MarketWindow/good9");
    agree();
    seconds(1);
    purse = held;
    server().lateness = 1.5;
    tap("MarketWindow/good9");
    agree();
    line.cut(Line::Loss::Answers);
    server().lateness = 0;
    line.awaitRestored();
    EXPECT_EQ(TeamManager::Instance->Gold(), gold - 5000);
    tap("MarketWindow/good10");
    UNTIL(isAsked());
}

TEST_F(Questions, WithSeveralAnswersTakeTheFirst) {
    sample::enterPairHall(*this);
    sample::invitePartner(*this);
    UNTIL(PairMercenaryManager::Instance->IsXianfeng());
    sample::beginPairRun(*this);
    tap("PmWindow/hire");
    agree();
    tap("PmTeamWindow/heroes/0");
    tap("PmPartnerWindow/career");
    seconds(1);
    server().lateness = 1.5;
    tap("PmUpgradeWindow/first/choose");
    tap("PmUpgradeWindow/second/choose");
    EXPECT_EQ(sent<NFMsg::PmBattlePartnerLevelReq>().size(), 1u);
}

TEST_F(Questions, BeginOneRunAndHireNobodyWhoHasLeftWithTheRefresh) {
    tap("scene:mercenary");
    tap("MercenaryPrePage/normal");
    tap("MercenaryStartPage/difficulty");
    tap("MercenaryStartPage/difficulties/3");
    seconds(0.5);
    tap("MercenaryStartPage/start");
    server().lateness = 1.5;
    tap("FateSelectWindow/ok");
    tap("FateSelectWindow/list/MercenaryFateItemUI#0");
    tap("FateSelectWindow/ok");
    EXPECT_EQ(sent<NFMsg::MercenaryReq>().size(), 1u);
    server().lateness = 0;
    UNTIL(canTap("MercenaryShopWindow/refresh"));
    seconds(1);
    server().lateness = 1.5;
    tap("MercenaryShopWindow/refresh");
    tap("offers/1/hire");
    EXPECT_TRUE(sent<NFMsg::MercenaryShopBuyReq>().empty());
    seconds(4);
    tap("offers/1/hire");
    EXPECT_EQ(sent<NFMsg::MercenaryShopBuyReq>().size(), 1u);
}

}  // namespace
}  // namespace game
