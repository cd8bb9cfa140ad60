// Connections that break at the worst moments.
#include "account/outside/ads_manager.h"
#include "battle/play/control/combat_manager.h"
#include "battle/play/screen/battle_window.h"
#include "campaign/levels/adventure_manager.h"
#include "campaign/rewards/adventure_gold_windows.h"
#include "doors/formation.h"
#include "doors/social.h"
#include "doors/tutorial.h"
#include "modes/fungame/fungame_manager.h"
#include "modes/kingdom/stronghold/towers/stronghold_array_window.h"
#include "modes/legend/legend_contest_manager.h"
#include "modes/mercenary/pair/pair_mercenary_manager.h"
#include "modes/mercenary/run/mercenary_manager.h"
#include "net/network_manager.h"
#include "player/team_manager.h"
#include "sample/server/kingdom/kingdom.h"
#include "sample/server/player_state.h"
#include "sample/walks/formation/grid.h"
#include "sample/walks/support/interlude.h"
#include "sample/walks/tutorial/following.h"
#include "schema/battle.wire.h"
#include "schema/login.wire.h"
#include "schema/player.wire.h"
#include "start/main_game.h"
#include "start/stage/loading_window.h"
#include "support/game.h"
#include "tasks/rewards/sign_window.h"
#include "tests/app/mishaps.h"
#include "ui/notice/confirm_window.h"
#include "ui/wait_for_loading_window.h"

namespace game {
namespace {

using Loss = Line::Loss;

// ---- the requests that must arrive

struct MustArriveCase {
    const char *walk, *request;
    const char* button;  // of what its answer shows
};
void PrintTo(const MustArriveCase& one, std::ostream* out) { *out << one.walk; }

struct MustArrive : testing::TestWithParam<MustArriveCase> {
    // What the player has once the answer is on the screen. Each loss befalls one more sending of the request.
    std::string outcome(const std::vector<Loss>& losses) {
        const MustArriveCase& one = GetParam();
        const auto walk = sample::Walk::all().at(one.walk)();
        Line line(*walk);
        std::string has;
        const auto mishap = [&] {
            for (const Loss loss : losses) {
                walk->until([&] { return line.carries(one.request); }, 30, "it is sent again");
                line.cut(loss);
            }
            line.awaitRestored();
            walk->until([&] { return walk->canTap(one.button); }, 120, "its answer shows");
            const auto& user = walk->player().of<sample::PlayerState>().user;
            const MercenaryManager& run = *MercenaryManager::Instance;
            has = engine::join("gold ", user.gold, " and ", TeamManager::Instance->Gold(), ", stamina ", user.vp,
                               ", round ", run.Round());
            walk->check();
        };
        EXPECT_TRUE(Interrupt(
            *walk, [&] { return line.carries(one.request); }, mishap));
        return has;
    }
};

TEST_P(MustArrive, TakesEffectOnce) {
    const std::string unbroken = outcome({});
    EXPECT_EQ(outcome({Loss::Requests, Loss::Requests, Loss::Answers}), unbroken);
    EXPECT_EQ(outcome({Loss::Confirmation}), unbroken);
}

INSTANTIATE_TEST_SUITE_P(
    Request, MustArrive,
    testing::Values(MustArriveCase{"CampaignLevel", "cAdventureResult", "AdventureEndWindow/close"},
                    MustArriveCase{"RoamingMap", "cRoamMapResult", "RoamMapEndWindow/close"},
                    MustArriveCase{"MercenaryRunWon", "cMercenaryRoundResult", "MercenaryResultWindow/close"},
                    MustArriveCase{"LessonWonAndWatched", "cTeachResult", "TeachEndWindow/close"},
                    MustArriveCase{"TavernRecruits", "cPubShopQuery", "PubShopWindow/close"}));

struct LostConnection : GameAtStart {
    Line line{*this};
};

TEST_F(LostConnection, AWatchedVideoIsReportedOnce) {
    signIn();
    AdsManager::Instance->GiveReward(AdRewardType::GOLD);
    line.cut(Loss::Requests);
    UNTIL(line.carries("cWatchAds"));
    line.cut(Loss::Requests);
    line.awaitRestored();
    EXPECT_EQ(sent<NFMsg::WatchAdsReq>().size(), 1u);

    // Not to a server that doesn't know yet who asks.
    line.cut(Loss::Requests);
    UNTIL(line.carries("cLoadUser"));
    AdsManager::Instance->GiveReward(AdRewardType::GOLD);
    EXPECT_FALSE(line.carries("cWatchAds"));
    line.awaitRestored();
    EXPECT_EQ(sent<NFMsg::WatchAdsReq>().size(), 2u);
}

// ---- back in, or told why not

TEST_F(LostConnection, OneThatFallsSilentIsMadeAnew) {
    signIn();
    for (int frame = 0; !opened<WaitForLoadingWindow>(); ++frame) {
        ASSERT_LT(frame, 30 * 60);
        line.swallow();
        frames();
    }
    line.awaitRestored();
    EXPECT_EQ(sent<NFMsg::AccountReq>().size(), 2u);
}

TEST_F(LostConnection, APlayerWhoIsTurnedAwayIsToldAndGoesToTheSignIn) {
    constexpr int signedOut = 999;
    signIn();
    line.cut(Loss::Requests);
    UNTIL(line.carries("cLoadUser"));
    line.cut(Loss::Requests);
    server().sessions().back()->send(NFMsg::AccountFailAck{.ret = 1});
    seconds(15);
    EXPECT_TRUE(seesNotice(signedOut));
    EXPECT_EQ(sent<NFMsg::AccountReq>().size(), 2u);
    confirm();
    UNTIL(GetCurStageType() == StageType::LaunchStage);
}

TEST_F(LostConnection, LeavesThePlayerWhereHeWas) {
    const auto placeDefender = [this] {
        for (const char* way :
             {"MainWindow/kingdom", "KingdomEvent", "KingdomEventPage/stronghold", "StrongholdWindow/defence"})
            tap(way);
        drag("StrongholdArrayWindow/heroes/1015", sample::gridCell(*window<StrongholdArrayWindow>().mFormationUI, 2));
    };
    const struct {
        std::function<void()> go;
        const char* shown;
    } cases[] = {
        {placeDefender, "1/10"},
        {[this] { Door::OpenLineup(), tap("LineupWindow/races"); }, "Angel bonus"},
        {[this] { Door::OpenFriends(), tap("FriendWindow/requests"); }, "Refuse all"},
        {[this] { tap("FriendWindow/friends"), tap("FriendItemUI#0"), type("mChatPage/input", "Are you"); }, "Are you"},
    };
    sample::makeKing(player(), server().clock);
    signIn();
    for (const auto& [go, shown] : cases) {
        go();
        UNTIL(sees(shown));
        line.cut(Loss::Requests);
        line.awaitRestored();
        seconds(1);
        EXPECT_TRUE(sees(shown)) << shown;
    }
}

TEST(LostSignIn, IsToldAndCanBeTriedAgain) {
    constexpr int tryAgain = 900004;
    const auto walk = sample::Walk::all().at("NewPlayer")();
    Line line(*walk);
    const auto mishap = [&] {
        line.cut(Loss::Answers);
        walk->until([&] { return walk->seesNotice(tryAgain); }, 1, "the player is told");
        walk->confirm();
        walk->until([&] { return line.isSignedIn(); });
    };
    EXPECT_TRUE(Interrupt(
        *walk, [&] { return line.carries("cLoadUser"); }, mishap));
}

TEST(LostBattleEnd, IsToldAndLeadsOutOfTheBattle) {
    constexpr int fightIsOver = 3162;
    const auto walk = sample::Walk::all().at("ArenaClimb")();
    Line line(*walk);
    const auto mishap = [&] {
        CombatManager::Instance->GiveUp();
        line.cut(Loss::Answers);
        walk->until([&] { return walk->seesNotice(fightIsOver); });
        line.awaitRestored();
        walk->confirm();
        walk->until([] { return GetCurStageType() == StageType::TownStage; });
    };
    EXPECT_TRUE(Interrupt(
        *walk, [&] { return line.carries("cKorRoundFinish"); }, mishap));
}

TEST(LostCampaignResult, LeavesTheMapWithAllThatHasChanged) {
    const auto walk = sample::Walk::all().at("CampaignLevel")();
    Line line(*walk);
    const auto mishap = [&] {
        line.cut(Loss::Answers);
        line.awaitRestored();
        walk->until([&] { return walk->canTap("AdventureEndWindow/close"); }, 120);
        walk->tap("AdventureEndWindow/close");
        walk->window<AdventureGoldUpWindow>();
        EXPECT_GT(AdventureManager::Instance->FindAdventureInfo(10105)->star, 0);
    };
    EXPECT_TRUE(Interrupt(
        *walk, [&] { return line.carries("cAdventureResult"); }, mishap));
}

TEST(LostStepOfANewPlayer, LeadsOnAllTheSame) {
    constexpr int firstLevel = 30;
    const auto walk = sample::Walk::all().at("NewPlayer")();
    Line line(*walk);
    const auto mishap = [&] {
        line.cut(Loss::Answers);
        line.awaitRestored();
        sample::followTutorial(*walk, [] { return Door::IsTutorialEnd(firstLevel); });
    };
    EXPECT_TRUE(Interrupt(
        *walk, [&] { return line.carries("cRoamMap"); }, mishap));
}

TEST_F(LostConnection, TheBarTellsWhatThePlayerHasNow) {
    signIn();
    UNTIL(sees("1,000,000"));
    player().of<sample::PlayerState>().user.gold = 1234;
    line.cut(Loss::Requests);
    line.awaitRestored();
    UNTIL(sees("1,234"));
}

TEST_F(LostConnection, WhatIsSoldMeanwhileIsntThereAnyMore) {
    signIn();
    auto& owned = player().of<sample::PlayerState>();
    const auto item = owned.items.back().id, equip = owned.equips.back().id;
    const TeamManager& team = *TeamManager::Instance;
    ASSERT_TRUE(team.GetItem(item) && team.GetEquip(equip));
    owned.items.pop_back();
    owned.equips.pop_back();
    line.cut(Loss::Requests);
    line.awaitRestored();
    EXPECT_FALSE(team.GetItem(item) || team.GetEquip(equip));
}

// Its end was told while nobody listened, and only the hall leads to the city.
TEST(PairRunGivenUp, LeadsToTheHallAlsoUnheard) {
    const auto walk = sample::Walk::all().at("PairLogistics")();
    Line line(*walk);
    const auto mishap = [&] {
        line.cut(Loss::Answers);
        line.awaitRestored();
        walk->until([&] { return walk->canTap("MercenaryMatchWindow/leave"); });
    };
    const auto givesUp = [&] { return line.carries("cPmEnter") && PairMercenaryManager::Instance->IsUnderWay(); };
    EXPECT_TRUE(Interrupt(*walk, givesUp, mishap));
}

// Else each of his turns would pass by, while the button says "Auto".
TEST(AutomaticBattle, IsPlayedThoughItBeganOffline) {
    const auto walk = sample::Walk::all().at("TowerClimb")();
    Line line(*walk);
    int battles = 0;
    const auto mishap = [&] {
        line.cut(Loss::Requests);
        line.awaitRestored();
        walk->until([&] { return walk->sent<NFMsg::KorAotoCombatReq>().size() == 2; });
    };
    EXPECT_TRUE(Interrupt(
        *walk, [&] { return line.carries("cKorAotoCombat") && ++battles == 2; }, mishap));
}

// ---- what was done all the same

struct UntoldCase {
    const char *walk, *request;
    std::function<bool(sample::Walk&)> isKnown;
};
void PrintTo(const UntoldCase& one, std::ostream* out) { *out << one.request; }
struct LostAnswer : testing::TestWithParam<UntoldCase> {};

TEST_P(LostAnswer, LeavesNothingOldOnTheScreen) {
    const UntoldCase& one = GetParam();
    const auto walk = sample::Walk::all().at(one.walk)();
    Line line(*walk);
    const auto mishap = [&] {
        line.cut(Loss::Answers);
        line.awaitRestored();
        walk->until([&] { return one.isKnown(*walk); });
    };
    EXPECT_TRUE(Interrupt(
        *walk, [&] { return line.carries(one.request); }, mishap));
}

INSTANTIATE_TEST_SUITE_P(
    To, LostAnswer,
    testing::Values(
        // A hero is recruited by his place: a player who still saw the old ones would pay for another.
        UntoldCase{"MercenaryRunWon", "cMercenaryShopBuy",
                   [](auto&) { return !MercenaryManager::Instance->ShopPartnerList().at(0); }},
        UntoldCase{"TavernRecruits", "cPubShopRefresh", [](auto& walk) { return walk.sees("in 9 refreshes"); }},
        UntoldCase{"FunGameDraftAndFight", "cFunGameShopBuy",
                   [](auto&) { return FunGameManager::Instance->HasRecruitedFromOffer(); }},
        UntoldCase{"HeroGrowth", "cPartnerProgress", [](auto& walk) { return walk.sees("190/20"); }},
        UntoldCase{"GearOfAHero", "cPCUpStar", [](auto& walk) { return walk.canTap("UpStarWindow/mColBJ"); }},
        UntoldCase{"QuizOfTheWeek", "cWeekQuestionAnswer", [](auto& walk) { return walk.sees("Q2:"); }},
        UntoldCase{"ShopStore", "cLottery", [](auto& walk) { return walk.sees("spins left: 2"); }},
        UntoldCase{"WordsTogether", "cCollectWordsCreate", [](auto& walk) { return walk.sees("Left today: 4"); }},
        UntoldCase{"GoddessFloorWon", "cGoddessSweep", [](auto& walk) { return walk.sees("Floor 3"); }},
        UntoldCase{"KingdomWarOfThreeRoads", "cSetKingdomWarRoad",
                   [](auto& walk) { return !walk.sees("None of your teams stands on this road."); }},
        UntoldCase{"HeroLevelUp", "cPartnerUpgrade", [](auto& walk) { return walk.sees("340/7066"); }},
        UntoldCase{"TasksClaims", "cJourneyReward", [](auto& walk) { return walk.sees("Campaign (1/14)"); }},
        UntoldCase{"TasksClaims", "cAchieveUnlockState", [](auto& walk) { return walk.sees("Feats: 3/16"); }},
        UntoldCase{"TasksNewcomer", "cNovice", [](auto& walk) { return walk.sees("Claimed"); }},
        UntoldCase{"Bag", "cRuneSell", [](auto& walk) { return walk.sees("11/300"); }},
        UntoldCase{"Bag", "cSellItem", [](auto& walk) { return !walk.opened("ItemUseWindow"); }},
        UntoldCase{"KingdomWarOfThreeRoads", "cKingdomWarSign", [](auto& walk) { return walk.sees("Signed up"); }},
        UntoldCase{"ShopSmallGifts", "cFreeVp",
                   [](auto& walk) { return walk.sees("1/2") && !walk.canTap("VPWindow/mTrBtn"); }},
        UntoldCase{"LegendFinals", "cLegendFinalBet",
                   [](auto&) { return LegendContestManager::Instance->BetGroups().at(2).state == betOnSecond; }},
        UntoldCase{"TasksSignIn", "cSign", [](auto& walk) { return !walk.template opened<SignWindow>(); }}));

// ---- windows that wait for one answer

struct WaitingCase {
    const char *walk, *request;
    const char* button;  // sends it again; none: it goes by itself
};
void PrintTo(const WaitingCase& one, std::ostream* out) { *out << one.request; }
struct LostRequest : testing::TestWithParam<WaitingCase> {};

TEST_P(LostRequest, CanBeSentAgain) {
    const WaitingCase& one = GetParam();
    const auto walk = sample::Walk::all().at(one.walk)();
    Line line(*walk);
    const auto mishap = [&] {
        line.cut(Loss::Requests);
        bool heard = false;
        sample::Session::heard = [&](std::string_view text) { heard |= wire::MessageText(text).id == one.request; };
        line.awaitRestored();
        if (one.button) walk->tap(one.button);
        EXPECT_TRUE(heard);
        sample::Session::heard = nullptr;
    };
    EXPECT_TRUE(Interrupt(
        *walk, [&] { return line.carries(one.request); }, mishap));
}

INSTANTIATE_TEST_SUITE_P(Of, LostRequest,
                         testing::Values(WaitingCase{"GearOfAHero", "cPCUpStar", "UpStarWindow/raise"},
                                         WaitingCase{"FunGameDraftAndFight", "cFunGameShopQuery", nullptr},
                                         WaitingCase{"SocialMail", "cQueryMail", nullptr},
                                         WaitingCase{"CompetitionByItself", "cCompetitionMatch", nullptr},
                                         WaitingCase{"PairVanguard", "cPmWaitNextLevel", nullptr},
                                         WaitingCase{"MercenaryRunWon", "cMercenaryShopQuery",
                                                     "MercenaryWindow/shop"}));

}  // namespace
}  // namespace game
