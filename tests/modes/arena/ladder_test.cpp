// The ladder and the hub: points, opponents, refusals, the wait for a skipped fight.
#include "core/game_time.h"
#include "doors/arena.h"
#include "engine/audio/audio.h"
#include "engine/text/literal.h"
#include "formation/window/array_window.h"
#include "kit/arena/arena_wait_window.h"
#include "modes/arena/hub/sports_combat_page.h"
#include "modes/arena/ladder/arena_combat_page.h"
#include "modes/arena/ladder/arena_end_window.h"
#include "modes/arena/ladder/arena_window.h"
#include "modes/arena/peak/peak_window.h"
#include "modes/arena/rules_texts.h"
#include "player/team_manager.h"
#include "sample/walks/support/fighting.h"
#include "sample/walks/support/sports.h"
#include "schema/formation.wire.h"
#include "schema/peak.wire.h"
#include "support/game.h"

namespace game {

namespace {

struct ArenaLadder : Game {
    ArenaManager& arena = *ArenaManager::Instance;
    TeamManager& team = *TeamManager::Instance;

    ArenaCombatPage& openOpponents() {
        Door::OpenArena();
        UNTIL(canTap("ArenaCombatPage/challenge"));
        return dynamic_cast<ArenaCombatPage&>(*window<ArenaWindow>().GetCurPage());
    }
};

TEST_F(ArenaLadder, StreaksOfBothSidesAddToAWin) {
    const struct {
        int own, his, points;
    } cases[] = {{0, 0, 1000}, {1, 1, 1000}, {2, 0, 1100}, {0, 2, 1040}, {4, 3, 1330}, {7, 9, 1450}};
    for (const auto& one : cases) {
        team.SetArenaWincount(one.own);
        EXPECT_EQ(arena.GetWinPoint(one.his), one.points) << one.own << " against " << one.his;
    }
}

TEST_F(ArenaLadder, TheRulesListStreaksAndBands) {
    const std::string ladder = ArenaRulesText(), competition = CompetitionRulesText();
    for (const char* part : {"1000 Arena", "Streak of 2: +50", "Streak of 5+: +250", "- Rank 1: 3000\n- Rank 2-3: 2400",
                             "Rank 51+: 600\n"})
        EXPECT_NE(ladder.find(part), ladder.npos) << part;
    for (const char* part : {"30 times", "wait 1 min.", "\nRank 1: 5000\nRank 2-3: 3500", "Rank 11+: 800"})
        EXPECT_NE(competition.find(part), competition.npos) << part;
}

TEST_F(ArenaLadder, OneRefreshAtATimeAlsoAfterALostAnswer) {
    arena.SendArenaRefreshReq();
    arena.SendArenaRefreshReq();
    frames(2);
    EXPECT_EQ(sent<NFMsg::ArenaRefreshReq>().size(), 1u);

    sample::cutConnection(*this);
    frames(1);
    arena.SendArenaRefreshReq();
    seconds(5);
    const std::size_t before = sent<NFMsg::ArenaRefreshReq>().size();
    arena.SendArenaRefreshReq();
    frames(2);
    EXPECT_EQ(sent<NFMsg::ArenaRefreshReq>().size(), before + 1);
}

TEST_F(ArenaLadder, OneFightAtATimeAlsoAgainstAnother) {
    openOpponents();
    server().lateness = 1.5;
    for (const char* button :
         {"ArenaCombatPage/challenge", "ArrayWindow/ok", "ArenaCombatPage/opponent#1", "ArenaCombatPage/challenge"})
        tap(button);
    EXPECT_FALSE(opened<ArrayWindow>());
    EXPECT_EQ(sent<NFMsg::ArenaCombatReq>().size(), 1u);
}

struct Plays : engine::AudioOutput {
    explicit Plays(std::string& all) : all_(all) {}
    int play(const engine::Handle<engine::Sound>& sound, bool, float) override {
        if (sound->name.starts_with("bgm_")) all_ += sound->name + " ";
        return 0;
    }
    std::string& all_;
};

TEST_F(ArenaLadder, TheMusicGoesOnFromWindowToWindowAndBack) {
    std::string played;
    engine::setAudio(std::make_unique<Plays>(played));
    tap("scene:arena");
    sample::enterSport(*this, SportsType::Arena);
    window<ArenaWindow>();
    seconds(1);
    tap("ArenaWindow/close");
    seconds(1);
    EXPECT_EQ(played, "bgm_arena_ready ");
    tap("SportsWindow/close");
    seconds(1);
    EXPECT_EQ(played, "bgm_arena_ready bgm_town ");
    engine::setAudio(nullptr);
}

TEST_F(ArenaLadder, DefencesAreKeptUntilARefresh) {
    openOpponents();
    tap("ArenaCombatPage/opponent#1");
    tap("ArenaCombatPage/opponent#0");
    arena.QueryArenaReq();
    frames(4);
    EXPECT_EQ(sent<NFMsg::QueryFormationReq>().size(), 2u);
    receive(NFMsg::ArenaRefreshAck{arena.Teams()});
    frames(2);
    EXPECT_EQ(sent<NFMsg::QueryFormationReq>().size(), 3u);
}

TEST_F(ArenaLadder, AShorterListLeavesNoOldOpponents) {
    ArenaCombatPage& page = openOpponents();
    NFMsg::MsgArenaTeam better = arena.Teams()[0], worse = arena.Teams()[1];
    better.name = "[ff0000]Red";
    receive(NFMsg::ArenaRefreshAck{{worse, better}});
    seconds(0.5);
    EXPECT_TRUE(canTap("ArenaCombatPage/opponent#1") && !canTap("ArenaCombatPage/opponent#2"));
    EXPECT_EQ(page.mLabOtherName->text(), engine::literal("[ff0000]Red"));

    receive(NFMsg::ArenaRefreshAck{});
    seconds(0.5);
    EXPECT_FALSE(canTap("ArenaCombatPage/opponent#0") || canTap("ArenaCombatPage/challenge"));
}

TEST_F(ArenaLadder, AsksOnceWhenTheRefreshTimeHasCome) {
    openOpponents();
    team.SetArenaRefreshTime(int(GameTime::CurrentTime()) + 2);
    seconds(5);
    EXPECT_EQ(sent<NFMsg::QueryArenaReq>().size(), 2u);
}

TEST_F(ArenaLadder, ADefenceComesBeforeTheWindow) {
    team.SetTeamAttribute(AttributeName::arena_def_formation, 0);
    Door::OpenArena();
    confirm();
    window<ArrayWindow>();
    EXPECT_FALSE(opened<ArenaWindow>());
    tap("ArrayWindow/ok");
    window<ArenaWindow>();
    frames(2);
    EXPECT_EQ(sent<NFMsg::FormationIndexReq>().size(), 2u);
    EXPECT_EQ(team.GetFormationIndex(FormationType::arena_def_formation), 1);
}

TEST_F(ArenaLadder, TheWaitEndsOnlyWithItsOwnResultOrItsTime) {
    engine::Action<int> otherMode;
    int shown = 0, closed = 0;
    ArenaWaitWindow::Await(otherMode, [&shown](int result) { shown = result; },
                           {.actClose = [&closed] { ++closed; }, .speed = 7});
    receive(NFMsg::ArenaCombatResultAck{.newWinCount = 1});
    seconds(1.5);
    EXPECT_TRUE(opened<ArenaWaitWindow>() && !opened<ArenaEndWindow>());
    seconds(0.4);
    EXPECT_FALSE(opened<ArenaWaitWindow>());
    for (const int late : {5, 7}) otherMode(late);
    frames(2);
    EXPECT_TRUE(shown == 5 && closed == 1);

    ArenaWaitWindow::Await(otherMode, [&shown](int result) { shown = result; });
    otherMode(6);
    frames(2);
    EXPECT_TRUE(shown == 6 && closed == 1 && !opened<ArenaWaitWindow>());
}

TEST_F(ArenaLadder, TheHubKeepsClosedModesClosed) {
    tap("scene:arena");
    window<SportsWindow>();
    frames(4);
    const std::int64_t soon = GameTime::CurrentTime() + 600;
    receive(NFMsg::QueryArenaTimeAck{.peak_time = soon, .legend_open_time = soon});
    sample::enterSport(*this, SportsType::Legend);
    UNTIL(seesNotice(3239));
    sample::enterSport(*this, SportsType::Peak);
    UNTIL(seesNotice(1022));

    team.SetTeamAttribute(AttributeName::level, 10);
    sample::enterSport(*this, SportsType::Competition);
    UNTIL(sees("This opens at level 14") && sees("Unlocks at level 14"));
    EXPECT_TRUE(sent<NFMsg::QueryCompetitionReq>().empty());

    receive(NFMsg::QueryArenaTimeAck{.peak_time = soon, .peak_flag = true});  // the last ranking may be seen
    sample::enterSport(*this, SportsType::Peak);
    UNTIL(sees("Season 2 Peak") && canTap("PeakWindow/PeakChampion"));
    EXPECT_FALSE(canTap("PeakWindow/PeakShop"));
    EXPECT_TRUE(sent<NFMsg::PeakReq>().empty());
}

}  // namespace

}  // namespace game
