#include "core/game_time.h"
#include "doors/items.h"
#include "doors/kingdom_map.h"
#include "modes/kingdom/kingdom_manager.h"
#include "modes/kingdom/war/kingdom_spoils.h"
#include "modes/kingdom/war/kingdom_war_window.h"
#include "modes/kingdom/war/pages/kingdom_war_main_page.h"
#include "modes/kingdom/war/roads/kingdom_war_result_window.h"
#include "player/city_event.h"
#include "player/team_manager.h"
#include "sample/server/kingdom/kingdom.h"
#include "sample/walks/support/fighting.h"
#include "support/game.h"

namespace game {
namespace {

struct KingdomWarTest : GameAtStart {
    KingdomWarTest() {
        sample::makeKing(player(), server().clock);
        signIn();
    }
    static NFMsg::KingdomWarCombat fightOf(const std::string& name) {
        return {.own_player = NFMsg::KingdomWarTeam{.name = name},
                .enemy_player = NFMsg::KingdomWarTeam{.name = "Foe"}};
    }
    KingdomWarMainPage& openRunningWar() {
        tap("MainWindow/events/KingdomWar");
        auto& warWindow = window<KingdomWarWindow>();
        frames(3);
        tap("KingdomWarWindow/KingdomWarReward");
        KingdomManager::Instance->StampQuery(KingdomQueryTime::War);  // the server knows nothing of this war
        receive(NFMsg::KingdomWarAck{.start_time = 1,
                                     .up_tower = NFMsg::KingdomWarTower{.team_count = 2},
                                     .up_combat = fightOf("Ann"),
                                     .mid_situation = 1,
                                     .downsituation = 2});
        tap("KingdomWarWindow/KingdomWarMain");
        return dynamic_cast<KingdomWarMainPage&>(*warWindow.GetCurPage());
    }
};

TEST_F(KingdomWarTest, SigningUpNeedsTimeThePostAndFunds) {
    tap("MainWindow/events/KingdomWar");
    struct Case {
        int matchIn, post, money, notice;
    };
    for (const Case one : {Case{-5, 1, 3000, 3213}, {500, 10, 3000, 3128}, {500, 1, 2999, 3035}}) {
        window<KingdomWarWindow>();
        KingdomManager::Instance->StampQuery(KingdomQueryTime::War);
        KingdomWar::Instance().war_match_time = GameTime::CurrentTime() + one.matchIn;
        TeamManager::Instance->SetKingdomPost(one.post);
        KingdomManager::Instance->SetAttribute(AttributeName::kingdom_money, one.money);
        tap("KingdomWarSignPage/sign");
        UNTIL(seesNotice(one.notice));
    }
    EXPECT_TRUE(sent<NFMsg::KingdomWarSignReq>().empty());
    KingdomManager::Instance->SetAttribute(AttributeName::kingdom_money, 3000);
    tap("KingdomWarSignPage/sign");
    UNTIL(KingdomWar::Instance().IsSign);
}

TEST_F(KingdomWarTest, ARoadsResultWaitsUnlessTheNextFightComes) {
    KingdomWarMainPage& page = openRunningWar();
    KingdomWarBattleUI& road = *page.mBattles[0];
    EXPECT_TRUE(road.mTrBattle->active() && !page.mBattles[1]->object().active());
    EXPECT_EQ(page.mOwnTowers[1]->mSprTower->spriteName(), "wgz-dtt3");
    EXPECT_EQ(page.mEnemyTowers[1]->mSprTower->spriteName(), "wgz-dtt1");
    EXPECT_EQ(page.mEnemyTowers[2]->mSprTower->spriteName(), "wgz-dtt3");

    receive(NFMsg::KingdomWarCombatResultAck{.road = 1, .situation = 1});
    receive(NFMsg::KingdomWarTimeAck{
        .road = 1, .own_tower = NFMsg::KingdomWarTower{.team_count = 1}, .combat = fightOf("Ben")});
    EXPECT_TRUE(road.mAnima->isPlaying("UI_KingdomWarCombat13") && road.mTrCup2->active());
    EXPECT_TRUE(road.mLabName1->text() == "Ann" && page.mOwnTowers[0]->mTrPlural->active());
    UNTIL(road.mAnima->isPlaying("UI_KingdomWarCombat11"));
    EXPECT_TRUE(road.mLabName1->text() == "Ben" && !page.mOwnTowers[0]->mTrPlural->active());
    EXPECT_FALSE(road.mTrBattle->active());
    UNTIL(road.mTrBattle->active());  // they have met

    receive(NFMsg::KingdomWarCombatResultAck{.road = 1, .situation = 2});
    seconds(69);
    EXPECT_FALSE(road.mTrCup1->active());
    seconds(1.5);
    EXPECT_TRUE(road.mAnima->isPlaying("UI_KingdomWarCombat12") && road.mTrCup1->active());
}

TEST_F(KingdomWarTest, WhoWasAwayWhenItWasMatchedOrEndedIsOnThePageOfToday) {
    openRunningWar();  // the server knows nothing of it: it is over
    auto& warWindow = window<KingdomWarWindow>();
    sample::cutConnection(*this);
    UNTIL(warWindow.GetCurrPage() == KingdomWarPageType::KingdomWarSign);
    tap("KingdomWarSignPage/sign");
    UNTIL(KingdomWar::Instance().IsSign);
    sample::cutConnection(*this);
    UNTIL(warWindow.GetCurrPage() == KingdomWarPageType::KingdomWarMain);
}

TEST_F(KingdomWarTest, AnEndedWarIsSeenUntilHeLooksAside) {
    openRunningWar();
    receive(NFMsg::KingdomWarSignAck{});
    EXPECT_EQ(window<KingdomWarWindow>().GetCurrPage(), KingdomWarPageType::KingdomWarMain);
    Door::OpenBag();
    tap("BagWindow/close");
    EXPECT_EQ(window<KingdomWarWindow>().GetCurrPage(), KingdomWarPageType::KingdomWarSign);
}

TEST_F(KingdomWarTest, WhatTheServerTellsAfterALostConnectionIsOnTheMap) {
    KingdomWarMainPage& page = openRunningWar();
    ASSERT_TRUE(page.mBattles[0]->object().active());
    receive(NFMsg::KingdomWarAck{.start_time = 1, .mid_combat = fightOf("Ben"), .up_situation = 2});
    EXPECT_FALSE(page.mBattles[0]->object().active());
    EXPECT_EQ(page.mEnemyTowers[0]->mSprTower->spriteName(), "wgz-dtt3");
    EXPECT_TRUE(page.mBattles[1]->mTrBattle->active());
}

TEST_F(KingdomWarTest, ADrawShowsNoWinner) {
    openRunningWar();
    receive(NFMsg::KingdomWarReportAck{.own_kingdom = NFMsg::KingdomWarReport{.win_count = 1},
                                       .enemy_kingdom = NFMsg::KingdomWarReport{.win_count = 2}});
    auto& result = window<KingdomWarResultWindow>();
    frames(2);
    EXPECT_TRUE(result.mTrWinWord->active() && result.mTrWinWord->isBelow(&result.mEnemy->object()));
    receive(NFMsg::KingdomWarReportAck{.own_kingdom = NFMsg::KingdomWarReport{.win_count = 1},
                                       .enemy_kingdom = NFMsg::KingdomWarReport{.win_count = 1}});
    EXPECT_FALSE(result.mTrWinWord->active());
    EXPECT_EQ(result.mSprTitle1->spriteName(), "hyqc-title2");
}

TEST_F(KingdomWarTest, AReportOnTheEventPageOpensTheWarMapAndTheResult) {
    tap("MainWindow/kingdom");
    tap("KingdomWindow/KingdomEvent");
    UNTIL(canTap("KingdomEventPage/war"));
    receive(NFMsg::KingdomWarReportAck{});
    tap("KingdomWarResultWindow/close");
    EXPECT_EQ(window<KingdomWarWindow>().GetCurrPage(), KingdomWarPageType::KingdomWarMain);
    tap("KingdomWarWindow/close");
    UNTIL(canTap("KingdomEventPage/war"));
}

TEST_F(KingdomWarTest, FormationsKeepTheirRoadsWhenTheyAreSaved) {
    KingdomWar& war = KingdomWar::Instance();
    receive(NFMsg::KingdomWarRoadAck{.idx = 2, .road = 3});
    war.SetKingdomWarFormation({{0, {}}, {1, {}}, {2, {{.pos = 4, .partnerid = 9}}}});
    frames(3);
    ASSERT_EQ(war.GetWarFormationCount(), 2);
    ASSERT_EQ(war.GetWarFormationByRoad(3).size(), 1);
    EXPECT_EQ(war.GetWarFormationByRoad(3)[0].mListPos.at(0).partnerid, 9);
}

TEST_F(KingdomWarTest, WishesFollowThePrestigeBand) {
    const KingdomSpoils& spoils = *KingdomManager::Instance->spoils;
    TeamManager& team = *TeamManager::Instance;
    receive(NFMsg::KingdomWantItemAck{.count = 0, .want = 9});
    for (const auto [prestige, wishes, missing] :
         {std::array{99, 1, 1}, {5000, 5, 0}, {1000000, 9, 0}, {100, 2, 400}}) {
        team.SetKingdomPrestige(prestige);
        EXPECT_EQ(spoils.GetWantCount().wishes, wishes) << prestige;
        EXPECT_EQ(spoils.GetWantCount().prestigeForMore, missing) << prestige;
    }
    team.OperaNewMsg(CityEventType::KingdomSpoil, true);
    receive(NFMsg::KingdomWantItemAck{.count = 1});
    EXPECT_TRUE(team.GetDotShow(CityEventType::KingdomSpoil));
    receive(NFMsg::KingdomWantItemAck{.count = 3});
    EXPECT_FALSE(team.GetDotShow(CityEventType::KingdomSpoil));
    EXPECT_EQ(spoils.WishesLeft(), 0);
}

}  // namespace
}  // namespace game
