#include "sample/server/goddess/goddess.h"

#include "model/hero/partner_info.h"
#include "modes/goddess/goddess_manager.h"
#include "modes/goddess/war/goddess_war_array_window.h"
#include "modes/goddess/war/goddess_war_window.h"
#include "player/team_manager.h"
#include "sample/server/goddess/goddess.h"
#include "schema/battle.wire.h"
#include "support/game.h"
#include "ui/ui_manager.h"

namespace game {
namespace {

using testing::Contains;
using testing::ElementsAre;
using Road = GoddessMapLineInfo;
using RoadType = GoddessMapLineType;

// Cell i + 1 leads to these.
GoddessMapLayout laidOut(const std::vector<std::vector<int>>& roads) {
    std::vector<GoddessMapData> rows;
    for (const std::vector<int>& next : roads) rows.push_back({.id = int(rows.size()) + 1, .Relatives = next});
    GoddessCells cells;
    for (const GoddessMapData& one : rows) cells.push_back(&one);
    return GoddessMapLayout(cells);
}

TEST(GoddessMap, AChainIsOneStraightRoad) {
    const GoddessMapLayout map = laidOut({{2}, {1, 3}, {2}});
    EXPECT_EQ(map.size, Vec2(628.5f, 150));
    EXPECT_EQ(map.GetGridPos(3), Vec2(569, 75));
    ASSERT_EQ(map.lines.size(), 6u);
    EXPECT_EQ(map.lines[0], (Road{RoadType::LineHor, {269.25f, 75}}));
    EXPECT_EQ(map.lines[2], (Road{RoadType::LineHor, {150.25f, 75}}));
}

TEST(GoddessMap, AColumnIsTheDepthOfTheFirstWalkThatReachesIt) {
    EXPECT_EQ(laidOut({{2, 3}, {3}, {}}).GetGridPos(3).x, 569);
}

TEST(GoddessMap, ForksAndJoinsGetTheirJointsAndCorners) {
    const GoddessMapLayout map = laidOut({{2, 3, 4}, {5}, {5}, {5}, {}});
    EXPECT_EQ(map.GetGridPos(2), Vec2(329.5f, 435));
    for (const Road& piece : {Road{RoadType::LineX, {209.75f, 255}}, Road{RoadType::LineCor4, {209.75f, 405}},
                              Road{RoadType::LineVer, {209.75f, 375}}, Road{RoadType::LineCor1, {209.75f, 105}},
                              Road{RoadType::LineCor3, {449.25f, 435}}, Road{RoadType::LineCor2, {449.25f, 75}}})
        EXPECT_THAT(map.lines, Contains(piece));
}

TEST(GoddessRules, ATeamsHitPoints) {
    EXPECT_EQ(GoddessTeamHp({10000, 10000, 5000}), 83);
    EXPECT_EQ(GoddessTeamHp({150, 0, 0}), 1);
    EXPECT_EQ(GoddessTeamHp({99}), 0);
    EXPECT_EQ(GoddessTeamHp({200, 200, 200, 200, 200}), 2);
    EXPECT_EQ(GoddessTeamHp({}), 0);
}

struct Goddess : Game {
    GoddessWar& war = GoddessManager::Instance->war;
    const NFMsg::MsgGoddessMob mob{.id = 7, .config = 101, .map_pos = 104, .HP = 10000};
    Positions seven;

    Goddess() {
        for (const int hero : {1001, 1002, 1003, 1005, 1006, 1007, 1008})
            seven.push_back({int(seven.size()), 1000000 + hero});
        tap("scene:goddess");
        tap("GoddessWarPage/start");
        UNTIL(canTap("GoddessWarWindow/endRound"));
        GoddessManager::Instance->GoddessSaveTeam(1, seven);
        frames(2);
    }
    void playAll() { UNTIL(!window<GoddessWarWindow>().IsPlaying()); }
    GoddessWarArrayWindow& editTeams() {
        tap("GoddessWarWindow/teams");
        UNTIL(canTap("GoddessWarArrayWindow/second"));
        return window<GoddessWarArrayWindow>();
    }
};

TEST_F(Goddess, EveryEventOfABurstTakesItsTurn) {
    receive(NFMsg::GoddessMobAddAck{.mob = mob});
    receive(NFMsg::GoddessMobMoveAck{.mobID = 99, .map_pos = 105});
    receive(NFMsg::GoddessMobMoveAck{.mobID = 7, .map_pos = 106});
    receive(NFMsg::GoddessCombatStartAck{.mobID = 7, .team = 1});  // which stands on no cell
    EXPECT_FALSE(war.GetMob(7));
    UNTIL(war.GetMob(7));
    EXPECT_EQ(war.GetMob(7)->msgMob.map_pos, 104);
    playAll();
    EXPECT_EQ(war.GetMob(7)->msgMob.map_pos, 106);
    EXPECT_TRUE(canTap("trMapParent/106"));
}

// The heroes' own hit points are those after the last fight of the round.
TEST_F(Goddess, ATeamThatFallsInItsSecondFightStandsUntilThen) {
    GoddessManager::Instance->GoddessSetTeam(1, 106, seven);
    frames(2);
    for (const std::int64_t id : {7, 8})
        receive(NFMsg::GoddessMobAddAck{.mob = NFMsg::MsgGoddessMob{id, 101, 104, 0, 10000}});
    playAll();
    for (const int left : {4000, 0}) {
        const std::int64_t id = left > 0 ? 7 : 8;
        receive(NFMsg::GoddessCombatStartAck{.mobID = id, .team = 1});
        NFMsg::LoadGoddessPartnerAck heroes;
        for (const NFMsg::MsgFormationPos& one : seven) heroes.partners.push_back({one.partnerid, left, 1, 1});
        receive(heroes);
        receive(NFMsg::GoddessCombatEndAck{
            .mob = NFMsg::MsgGoddessMob{id, 101, left > 0 ? 104 : 106, 1, left > 0 ? 0 : 5000},
            .team = NFMsg::MsgGoddessTeam{1, 106, 1, seven}});
    }
    const GoddessTeam& team = war.dicMapTeam.at(1);
    tap("GoddessCombatEndWindow/close");
    UNTIL(!war.GetMob(7));
    EXPECT_EQ(team.MapPos(), 106);
    EXPECT_EQ(team.TeamHp, 40);
    UNTIL(canTap("GoddessCombatEndWindow/close"));
    tap("GoddessCombatEndWindow/close");
    playAll();
    EXPECT_EQ(team.MapPos(), 0);
    EXPECT_EQ(war.GetMob(8)->msgMob.map_pos, 106);
}

TEST_F(Goddess, ARoundWithoutEventsIsCountedToo) {
    receive(NFMsg::GoddessTurnOverAck{.curRound = 9});
    EXPECT_EQ(window<GoddessWarWindow>().labRound->text(), "Round 9");
}

TEST_F(Goddess, AWarThatEndedDuringAnAttackIsTold) {
    UIManager::Instance()->CloseWindow(&window<GoddessWarWindow>());
    receive(NFMsg::GoddessWarOverAck{});
    UIManager::Instance()->OpenWindow<GoddessWarWindow>();
    UNTIL(canTap("GoddessWarOverWindow/close"));
}

TEST_F(Goddess, TheEndOfAnOldWarLeavesTheNewOneAlone) {
    war.acts.emplace_back(NFMsg::GoddessWarOverAck{});
    receive(NFMsg::GoddessStartWarAck{.warid = 5});
    war.UpdateStack();
    EXPECT_EQ(war.WarID, 5);
}

TEST_F(Goddess, AWarThatEndedUnseenIsNotOfferedToBeContinued) {
    const std::size_t queries = sent<NFMsg::GoddessQueryReq>().size();
    receive(NFMsg::GoddessMobAddAck{.mob = mob});
    receive(NFMsg::GoddessWarOverAck{.iswin = true});
    player().of<sample::GoddessTower>().war.warid = 0;
    tap("GoddessWarWindow/close");
    UNTIL(canTap("GoddessWarPage/start"));
    EXPECT_FALSE(sees("Continue"));
    EXPECT_EQ(sent<NFMsg::GoddessQueryReq>().size(), queries + 1);
}

TEST_F(Goddess, AnAttackKeepsItsLossesWhenTheServerAnnouncesIt) {
    receive(NFMsg::GoddessMobAddAck{.mob = mob});
    playAll();
    GoddessManager::Instance->GoddessCombat(1, 7, seven);
    receive(NFMsg::GoddessCombatStartAck{war.WarID, 7, 1});
    war.RecordLosses(1);
    EXPECT_EQ(war.dicMapTeam.at(1).PeekHpHistory().size(), seven.size());
}

TEST_F(Goddess, ARefusedAttackIsForgotten) {
    receive(NFMsg::GoddessMobAddAck{.mob = mob});  // the server doesn't know it
    playAll();
    GoddessManager::Instance->GoddessCombat(1, 7, seven);
    EXPECT_TRUE(war.activeCombatData);
    GoddessManager::Instance->GoddessTurnOver();  // the mobs attack: what ends now is their fight
    EXPECT_FALSE(war.activeCombatData);
}

TEST_F(Goddess, ASwapIsSavedAndNothingElse) {
    GoddessWarArrayWindow& editor = editTeams();
    tap("GoddessWarArrayWindow/second");
    EXPECT_EQ(sent<NFMsg::GoddessFormationReq>().size(), 1u);
    editor.OnFormationFunc(seven[0].partnerid, 1);
    tap("GoddessWarArrayWindow/second");
    frames(2);
    EXPECT_EQ(war.dicMapTeam.at(1).Formation().at(1).partnerid, seven[0].partnerid);
}

TEST_F(Goddess, ACellHoldsOneTeam) {
    GoddessManager::Instance->GoddessSetTeam(1, 106, seven);
    frames(2);
    for (const int cell : {106, 104}) {
        tap(engine::join("trMapParent/", cell));
        UNTIL(canTap("GoddessWarArrayWindow/second"));
        window<GoddessWarArrayWindow>().OnClickFormation(2);
        frames(2);
        EXPECT_EQ(canTap("GoddessWarArrayWindow/ok"), cell == 104);
        tap("GoddessWarArrayWindow/close");
    }
}

TEST_F(Goddess, HeroesInTheWarAreBoundToTheirTeam) {
    constexpr std::int64_t free = 1001009, fallen = 1001011;
    GoddessManager::Instance->GoddessSetTeam(1, 106, seven);
    frames(2);
    TeamManager::Instance->GetPartner(fallen)->SetGoddessHp(0);
    GoddessWarArrayWindow& editor = editTeams();
    const struct {
        int team;
        std::int64_t hero;
        int cell, notice;
    } cases[] = {
        {1, free, 12, 3383}, {1, seven[0].partnerid, -1, 3380}, {2, seven[0].partnerid, 3, 3159}, {2, fallen, 3, 3058}};
    for (const auto& one : cases) {
        editor.OnClickFormation(one.team);
        editor.OnFormationFunc(one.hero, one.cell);
        UNTIL(seesNotice(one.notice));
    }
    EXPECT_TRUE(FormationSet::Same(editor.teams.Team(1), seven));
    EXPECT_THAT(editor.teams.Team(2), ElementsAre());
}

}  // namespace
}  // namespace game
