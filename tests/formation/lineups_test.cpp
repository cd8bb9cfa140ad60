#include <gtest/gtest.h>

#include "doors/formation.h"
#include "formation/lineups/lineup_window.h"
#include "kit/lineups/array_race_ui.h"
#include "kit/lineups/races_window.h"
#include "model/formation/lineup_counts.h"
#include "player/team_manager.h"
#include "sample/server/player_state.h"
#include "schema/hero.wire.h"
#include "support/game.h"

namespace game {
namespace {

// Of the first three, two make a lineup; four humans make a better one.
constexpr int humans = 101, beasts = 102, elves = 103, warriors = 1, assassins = 5, devils = LineupCounts::emo,
              soulEaters = LineupCounts::mohunzhe;

struct FormationLineupsTest : Game {};

TEST_F(FormationLineupsTest, WhatIsReachedComesFirstAndSparklesOnce) {
    const LineupCounts before({{humans, 1}, {beasts, 2}}),
        now({{humans, 2}, {beasts, 3}, {elves, 1}, {devils, 1}, {assassins, 4}});
    std::vector<int> order;
    for (const IntPair& one : now.Sorted()) order.push_back(one.first);
    EXPECT_EQ(order, (std::vector{assassins, humans, beasts, devils, elves}));
    EXPECT_TRUE(now.HasJustReached(humans, before) && now.HasJustReached(devils, before));
    EXPECT_FALSE(now.HasJustReached(beasts, before) || now.HasJustReached(elves, before));
    EXPECT_TRUE(LineupCounts({{devils, 3}}).HasTooManyDevils());
    EXPECT_FALSE(LineupCounts({{devils, 3}, {soulEaters, 4}}).HasTooManyDevils());
}

TEST_F(FormationLineupsTest, ACellShowsTheThresholdThatIsReached) {
    ArrayRaceUI& cell = *engine::ui::openView("ArrayRaceUI")->get<ArrayRaceUI>();
    const struct {
        int lineup, count;
        bool showNext, lifted;
        const char* text;
        bool marked;
    } cases[] = {{humans, 1, true, false, "1/0", false},
                 {humans, 3, true, false, "3/[00ff00]2[-]", false},
                 {humans, 3, false, false, "[00ff00]3[-]", false},
                 {devils, 1, true, false, "1/[00ff00]1[-]", false},
                 {devils, 3, true, false, "3/0", true},
                 {devils, 3, true, true, "3/0", false},
                 {devils, 0, false, false, "0", true}};
    for (const auto& one : cases) {
        cell.SetNewLineup(one.lineup, one.count, one.showNext, false, one.lifted);
        EXPECT_EQ(cell.mLabValue->text(), one.text);
        EXPECT_EQ(cell.mTrUnable->active(), one.marked) << one.text;
    }
}

TEST_F(FormationLineupsTest, ATipOfWhatIsHeldDoesntComeBackWithItsWindow) {
    for (const char* tip : {"RacesWindow", "GoddessAbilityWindow"}) {
        UIManager& windows = *UIManager::Instance();
        windows.Open(tip, {});
        windows.OpenWindow<LineupWindow>(true);
        seconds(1);
        windows.CloseWindow<LineupWindow>(true);
        seconds(1);
        EXPECT_TRUE(opened("MainWindow"));
        EXPECT_FALSE(opened(tip)) << tip;
    }
}

TEST_F(FormationLineupsTest, TheTipStaysASecond) {
    RacesWindow::Press(true, warriors);
    seconds(0.3);
    RacesWindow::Press(false, warriors);
    seconds(0.5);
    EXPECT_TRUE(opened<RacesWindow>());
    seconds(0.4);
    EXPECT_FALSE(opened<RacesWindow>());
}

TEST_F(FormationLineupsTest, TheTipOpensAtTheGradeThatIsReached) {
    receive(NFMsg::LineupAck{.lineup = NFMsg::MsgLineup{.configID = warriors, .level = 6}});
    for (const auto& [heroes, grade] : {std::pair(0, 0), {1, 0}, {3, 1}}) {
        RacesWindow::Press(true, warriors, heroes);
        RacesWindow& tip = window<RacesWindow>();
        EXPECT_EQ(tip.sprSelectCountBtns->object().parent(), &tip.sprCountBtns[std::size_t(grade)]->object()) << heroes;
    }
}

TEST_F(FormationLineupsTest, WhatCanNotBeRaisedIsNotAskedFor) {
    Door::OpenLineup();
    TeamManager::Instance->SetGold(0);
    tap("LineupWindow/levelUp");
    EXPECT_TRUE(seesNotice(3035));
    receive(NFMsg::LineupAck{.lineup = NFMsg::MsgLineup{.configID = warriors, .level = 8}});
    window<LineupWindow>().OnClickLevelUp();
    frames(3);
    UNTIL(seesNotice(3021));
    EXPECT_TRUE(sent<NFMsg::LineupLevelUpReq>().empty());
}

}  // namespace
}  // namespace game
