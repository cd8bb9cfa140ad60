#include "core/game_time.h"
#include "doors/silent.h"
#include "formation/window/array_window.h"
#include "kit/rewards/prize_window.h"
#include "modes/silent/heaven/heaven_combat_windows.h"
#include "modes/silent/heaven/heaven_explore_windows.h"
#include "modes/silent/silent_manager.h"
#include "modes/silent/silent_window.h"
#include "player/team_manager.h"
#include "sample/server/battle/battles.h"
#include "sample/walks/silent/climbing.h"
#include "sample/walks/support/fighting.h"
#include "support/game.h"
#include "ui/notice/toasts.h"

namespace game {
namespace {

using sample::tapHeavenPoint;

struct SilentHeavenTest : Game {
    static SilentManager& heaven() { return *SilentManager::Instance; }

    void moved(int point, std::int64_t state) {
        receive(NFMsg::EndlessJourneyMoveAck{NFMsg::MsgEndlessJourneyGird{point, state}});
    }
    SilentHeavenMapWindow& enterFirstMap() {
        Door::OpenSilent();
        tap("SilentWindow/SilentHeaven");
        tap("SilentHeavenPage/enter");
        tapHeavenPoint(*this, 101);
        frames(2);
        return window<SilentHeavenMapWindow>();
    }
    void sendAnArcher() {
        tapHeavenPoint(*this, 102);
        tap("SilentHeavenExploreConfirmWindow/ok");
        tap("SilentHeavenExploreWindow/second");
        tap("SilentHeavenExploreWindow/send");
        UNTIL(sees("Time left"));
    }
    void letTimePass(int time) {
        server().clock.advance(time);
        GameTime::SetCurrentServerTime(server().clock.milliseconds());
        seconds(1.3);
    }
};

TEST_F(SilentHeavenTest, AFightShowsItsResultAlsoWhenThatComesLate) {
    constexpr int guards = 105;
    const int combat = row<HeavenGridData>(guards)->combat;
    sample::fight(*server().sessions().front(),
                  {.combat = combat, .first = sample::playerSide(player()), .second = sample::mobSide(combat)}, {});
    sample::fightToEnd(*this);
    seconds(2);
    moved(guards, -1);
    window<HeavenCombatEndWindow>();
}

TEST_F(SilentHeavenTest, AMapHasADotWhileSomethingWaits) {
    const std::string past = std::to_string(GameTime::CurrentTime() - 5);
    const std::string future = std::to_string(GameTime::CurrentTime() + 500);
    const struct {
        int progress, taken;
        std::string explores;
        bool dot;
    } cases[] = {{24, 0, "", false},
                 {25, 0, "", true},
                 {60, 1, "", true},
                 {60, 2, "", true},
                 {60, 6, "", false},
                 {0, 0, "102,50;x,y;104;;104," + past, true},
                 {0, 0, "102,50;104," + future + ";0," + past, false}};
    for (const auto& one : cases) {
        receive(NFMsg::EndlessJourneyQueryAck{
            {{.config = 1, .reward = one.taken, .process = one.progress, .explores = one.explores}}});
        EXPECT_EQ(heaven().ShowHeavenMapDot(1), one.dot) << one.progress << " " << one.taken << " " << one.explores;
    }
}

TEST_F(SilentHeavenTest, TheBossOfAMapUnlocksTheNext) {
    receive(NFMsg::EndlessJourneyQueryAck{{{.config = 1}}});
    moved(110, HeavenState::done);
    EXPECT_TRUE(SilentHeavenMapInfo::Of(2)->isLocked());
    moved(111, HeavenState::done);
    EXPECT_FALSE(SilentHeavenMapInfo::Of(2)->isLocked());
    TeamManager::Instance->SetLevel(34);
    EXPECT_TRUE(SilentHeavenMapInfo::Of(2)->isLocked());
}

TEST_F(SilentHeavenTest, ASecondEndTimeReplacesTheFirst) {
    SilentHeavenMapWindow& map = enterFirstMap();
    moved(102, GameTime::CurrentTime() + 600);
    const std::int64_t end = GameTime::CurrentTime() + 150;
    moved(102, end);
    ASSERT_EQ(map.ExploringPoints().size(), 1u);
    EXPECT_EQ(map.ExploringPoints()[0].ExploreEndTime(), end);
    EXPECT_NEAR(map.CellOf(102)->barProcess->value(), 0.75, 0.01);
}

TEST_F(SilentHeavenTest, AnExplorationThatEndsInItsWindowIsCollectedThere) {
    enterFirstMap();
    sendAnArcher();
    letTimePass(600);
    EXPECT_EQ(window<SilentHeavenExploreWindow>().labBtnLB->text(), "Collect");
    tap("SilentHeavenExploreWindow/second");
    window<PrizeWindow>();
    EXPECT_TRUE(GameNotice::StopItemNotice());
    sample::dismiss<PrizeWindow>(*this);
    EXPECT_FALSE(GameNotice::StopItemNotice());
    const auto request = sent<NFMsg::EndlessJourneyMoveReq>().back();
    EXPECT_TRUE(request.flag == 0 && request.pos.empty());
    tap("SilentHeavenMapWindow/close");
    UNTIL(opened<SilentWindow>() && !opened<SilentHeavenMapWindow>());
}

TEST_F(SilentHeavenTest, TheReportCollectsAllThatHaveEnded) {
    SilentHeavenMapWindow& map = enterFirstMap();
    sendAnArcher();
    tap("SilentHeavenExploreWindow/close");
    EXPECT_FALSE(map.trReportDot->active());
    letTimePass(601);
    EXPECT_TRUE(map.trReportDot->active() && map.CellOf(102)->trDot->active());
    tap("SilentHeavenMapWindow/report");
    tap("SilentHeavenMapWindow/collectAll");
    sample::dismiss<PrizeWindow>(*this);
    EXPECT_TRUE(map.ExploringPoints().empty() && map.CellOf(103)->mInfo->CanMove());
    EXPECT_FALSE(map.trReportDot->active() || GameNotice::StopItemNotice());
}

TEST_F(SilentHeavenTest, LookingAtAFightLeadsBackToTheMap) {
    enterFirstMap();
    moved(102, HeavenState::done);
    sample::dismiss<PrizeWindow>(*this);
    tapHeavenPoint(*this, 103);
    tap("HeavenCombatInfoWindow/challenge");
    tap("ArrayWindow/close");
    tap("HeavenCombatInfoWindow/close");
    tap("SilentHeavenMapWindow/close");
    UNTIL(opened<SilentWindow>() && !opened<SilentHeavenMapWindow>());
}

TEST_F(SilentHeavenTest, AWideMapShowsTheFoughtPointOnce) {
    heaven().LastMovedHeavenPoint = 219;
    auto& map = *UIManager::Instance()->OpenWindowByParam<SilentHeavenMapWindow>(2, true);
    seconds(0.5);
    EXPECT_TRUE(canTap(map.CellOf(219)) && !canTap(map.CellOf(201)));
    moved(201, HeavenState::done);
    seconds(0.5);
    EXPECT_TRUE(!canTap(map.CellOf(219)) && canTap(map.CellOf(201)));
}

TEST_F(SilentHeavenTest, TheBonusLineNamesCareerAndRace) {
    const auto line = [](int point) { return HeavenBonusLine(SilentHeavenWayPoint(*row<HeavenGridData>(point))); };
    EXPECT_EQ(line(102), "");
    EXPECT_EQ(line(111), "Mage heroes: attributes +20%");
    EXPECT_THAT(line(105), testing::MatchesRegex("Warlock .*20%; This bonus also raises magic attack; .*10%"));
}

}  // namespace
}  // namespace game
