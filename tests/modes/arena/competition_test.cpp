// The live competition: its states, its hours, and the automatic mode.
#include "core/game_setting.h"
#include "core/game_time.h"
#include "core/session.h"
#include "doors/arena.h"
#include "formation/window/array_window.h"
#include "modes/arena/arena_manager.h"
#include "modes/arena/competition/challenge_arena_window.h"
#include "modes/arena/competition/challenge_match_window.h"
#include "modes/arena/competition/competition_formation.h"
#include "player/team_manager.h"
#include "sample/walks/formation/grid.h"
#include "start/stage/exits.h"
#include "support/game.h"
#include "ui/ui_manager.h"

namespace game {

namespace {

struct ArenaCompetition : Game {
    ArenaManager& arena = *ArenaManager::Instance;

    void enterLobby() {
        Door::EnterCompetition();
        UNTIL(canTap("ChallengeCombatPage/match") && arena.MsgCompetition);
    }
};

TEST_F(ArenaCompetition, ARecentStandingIsUsedAgain) {
    int told = 0;
    const auto listening = arena.actionQueryCompetition.add([&told] { ++told; });
    arena.QueryCompetition();
    frames(2);
    arena.QueryCompetition();
    EXPECT_EQ(told, 2);
    seconds(3);
    EXPECT_EQ(sent<NFMsg::QueryCompetitionReq>().size(), 1u);
    arena.QueryCompetition();
    frames(2);
    EXPECT_EQ(sent<NFMsg::QueryCompetitionReq>().size(), 2u);
}

TEST_F(ArenaCompetition, AMatchFollowsTheServersAnswers) {
    const auto secondsLeft = [this] { return double(arena.match_time - GameTime::CurrentTime()); };
    receive(NFMsg::CompetitionPlayerAck{.enemyId = 9999});
    EXPECT_TRUE(arena.EnemyReady);
    receive(NFMsg::CompetitionPlayerAck{.enemyId = 10000, .matchId = 7});
    EXPECT_FALSE(arena.EnemyReady);
    receive(NFMsg::CompetitionReadyAck{.playerId = 4711, .ready = 1});
    receive(NFMsg::CompetitionReadyAck{.playerId = player01, .ready = 1});
    EXPECT_TRUE(arena.SelfReady && !arena.EnemyReady);
    EXPECT_NEAR(secondsLeft(), 30, 1);
    receive(NFMsg::CompetitionReadyAck{.playerId = 10000, .ready = 1});
    EXPECT_NEAR(secondsLeft(), 3, 1);

    int shown = 0;
    const auto listening = arena.actionQueryPlayerFormation.add([&shown](const auto&) { ++shown; });
    arena.QueryPlayerForamtion();  // the local server answers for another player
    frames(2);
    receive(NFMsg::QueryCompetitionFormationAck{.playerId = 10000});
    EXPECT_EQ(sent<NFMsg::QueryCompetitionFormationReq>().at(0).player, 7);
    EXPECT_EQ(shown, 1);

    receive(NFMsg::CompetitionMatchAck{0});
    EXPECT_TRUE(Door::HasCompetitionMatch() && Door::IsCompetitionMatching());
    receive(NFMsg::CompetitionReconectAck{0});
    EXPECT_FALSE(Door::HasCompetitionMatch() || Door::IsCompetitionMatching());
}

TEST_F(ArenaCompetition, AMatchWithoutItsOpponentSendsNothing) {
    enterLobby();
    receive(NFMsg::CompetitionMatchAck{1});
    ChallengeMatchWindow& match = window<ChallengeMatchWindow>();
    receive(NFMsg::CompetitionReconectAck{2});
    tap("ChallengeMatchWindow/ready");
    tap("ChallengeMatchWindow/view");
    EXPECT_TRUE(match.HasOpen() && match.mTrVS->active() && !match.player2->Name->object().active());
    EXPECT_TRUE(sent<NFMsg::CompetitionReadyReq>().empty() && sent<NFMsg::QueryCompetitionFormationReq>().empty());
    receive(NFMsg::CompetitionReconectAck{0});
    EXPECT_FALSE(opened<ChallengeMatchWindow>());
}

TEST_F(ArenaCompetition, SigningInLeadsToTheOpponentWhoWaits) {
    arena.CompetitionMatch(true);
    UNTIL(Door::HasCompetitionMatch());
    const NFMsg::CompetitionPlayerAck opponent = *arena.CompetitionPlayerAck;
    GameSetting::ChallengeCombatAuto = true;
    GameUtils::GotoLogin();
    signIn();

    ChallengeMatchWindow& match = window<ChallengeMatchWindow>();
    EXPECT_FALSE(GameSetting::ChallengeCombatAuto);
    UNTIL(sees(opponent.name) && match.player1->Point->text() == "Points: 1200");
    tap("ChallengeMatchWindow/ready");
    UNTIL(match.player2->Ready->active());
    EXPECT_EQ(sent<NFMsg::CompetitionReadyReq>().at(0).matchId, opponent.matchId);
}

TEST_F(ArenaCompetition, AfterHoursNothingIsSoughtAndTomorrowIsCountedTo) {
    enterLobby();
    const std::int64_t now = GameTime::CurrentTime();
    receive(NFMsg::QueryCompetitionAck{.combat_rate = "50%",
                                       .today_left_time = now + 3,
                                       .week_left_count = 99,
                                       .competition_foramtion_index = 1,
                                       .today_start_time = now - 5400});
    EXPECT_TRUE(sees("Closes in"));
    seconds(3);
    EXPECT_TRUE(sees("22h") && sees("Opens in") && sees("Battles left: [-]0") && !sees("50%"));
    tap("ChallengeCombatPage/auto");
    UNTIL(seesNotice(3237));
    EXPECT_FALSE(GameSetting::ChallengeCombatAuto);
    EXPECT_TRUE(sent<NFMsg::CompetitionMatchReq>().empty());
}

TEST_F(ArenaCompetition, SavingOnTheWayOutSearchesOnlyInTheAutomaticMode) {
    arena.QueryCompetition();
    for (const bool automatic : {false, true}) {
        GameSetting::ChallengeCombatAuto = automatic;
        OpenCompetitionFormation(CompetitionArrayUse::Edit);
        seconds(0.5);
        drag(automatic ? "ArrayWindow/heroes/1011" : "ArrayWindow/heroes/1015",
             sample::gridCell(*window<ArrayWindow>().mFormationUI, automatic ? 13 : 12));
        tap("ArrayWindow/close");
        confirm();
        seconds(0.5);
        EXPECT_EQ(sent<NFMsg::CompetitionMatchReq>().size(), automatic ? 1u : 0u);
        EXPECT_EQ(HasCompetitionFormation(), automatic);
    }
}

TEST_F(ArenaCompetition, PastMatchesAndTheirReplaysAreKeptAtTheCentre) {
    Session::saveIp = "http://127.0.0.1:1";  // the game server's, where nobody answers
    enterLobby();
    tap("ChallengeArenaWindow/ChallengeHistory");
    tap("ChallengeHistoryPage/replay");
    UNTIL(GetCurStageType() == StageType::CombatStage);
}

}  // namespace

}  // namespace game
