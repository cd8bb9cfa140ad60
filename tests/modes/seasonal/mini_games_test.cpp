#include "core/game_setting.h"
#include "doors/seasonal.h"
#include "engine/base/random.h"
#include "modes/seasonal/games/gambling_game_window.h"
#include "modes/seasonal/games/music_game_window.h"
#include "modes/seasonal/games/nine_window.h"
#include "support/game.h"

namespace game {
namespace {

struct MiniGames : Game {};

TEST(NinePuzzleRules, FindsAShortestSolution) {
    const struct {
        NinePuzzle::Board board;
        int moves;  // -1: there is none
    } cases[] = {{NinePuzzle::solved, 0},
                 {{1, 2, 3, 4, 5, 6, 7, 9, 8}, 1},
                 {{8, 6, 7, 2, 5, 4, 3, 9, 1}, 31},
                 {{2, 1, 3, 4, 5, 6, 7, 8, 9}, -1}};
    for (const auto& one : cases) {
        NinePuzzle puzzle(one.board);
        const auto cells = puzzle.BFS();
        ASSERT_EQ(cells ? int(cells->size()) : -1, one.moves);
        for (const int cell : cells.value_or(std::vector<int>())) EXPECT_TRUE(puzzle.GoTurn(cell));
        EXPECT_EQ(puzzle.IsSolved(), one.moves >= 0);
    }
    EXPECT_EQ(NinePuzzle::GetHash({1, 2, 3, 4, 5, 6, 7, 9, 8}), 40320);
    EXPECT_FALSE(NinePuzzle({1, 2, 3, 9, 5, 6, 7, 8, 4}).GoTurn(2));  // not around the edge
}

TEST(GamblingRules, OnlyAMultipleLosesForWhoBegins) {
    engine::Random random;
    for (int counters = 20; counters < 60; ++counters)
        for (int most = 3; most <= 6; ++most) {
            GamblingGame game(counters, most);
            while (!game.IsOver()) {
                const int count = game.BestMove(random);
                ASSERT_TRUE(game.MayTake(count));
                game.Take(count);
            }
            EXPECT_EQ(game.IsWin(), counters % (most + 1) != 0) << counters << " by " << most;
        }
}

TEST(MusicRules, LongerMelodiesAreFasterAndHaveMoreTime) {
    engine::Random random;
    for (const auto& [length, limit, pause] :
         {std::tuple(4, 40, 0.8f), std::tuple(6, 60, 0.6f), std::tuple(12, 80, 0.4f), std::tuple(14, 100, 0.2f)}) {
        MusicGame game(length);
        game.Begin(random, 10);
        EXPECT_EQ(game.SecondsLeft(11.9f), limit - 1);
        EXPECT_EQ(game.NoteDue(12), game.Melody()[0]);
        EXPECT_FALSE(game.NoteDue(12 + pause - 0.05f));
        EXPECT_EQ(game.NoteDue(12 + pause + 0.05f), game.Melody()[1]);
    }
}

TEST_F(MiniGames, AGameThatWasLeftDoesNotPlayOnInTheNext) {
    UIManager::Instance()->OpenWindow<NineWindow>();
    tap("NineWindow/start");
    tap("NineWindow/help");
    tap("NineWindow/close");
    UIManager::Instance()->OpenWindow<NineWindow>();
    tap("NineWindow/start");
    const NinePuzzle::Board shuffled = window<NineWindow>().Puzzle().Tiles();
    seconds(8);
    EXPECT_EQ(window<NineWindow>().Puzzle().Tiles(), shuffled);
    tap("NineWindow/close");

    Door::OpenGamblingGame("[ff0000]Ann");
    tap("take/1");
    const GamblingGame& left = window<GamblingGameWindow>().Game();
    window<GamblingGameWindow>().Close();
    seconds(2);
    EXPECT_EQ(left.Moves().size(), 1u);
    Door::OpenGamblingGame("[ff0000]Ann");
    seconds(2);
    EXPECT_TRUE(window<GamblingGameWindow>().Game().Moves().empty());
}

TEST_F(MiniGames, TheMelodyRunsOutOfTimeAndLeavesTheMusicSettingAlone) {
    UIManager::Instance()->OpenWindow<MusicGameWindow>();
    tap("ready/listen");
    EXPECT_FALSE(GameSetting::BGMMute);
    tap(window<MusicGameWindow>().mListMusicGo.at(0));
    EXPECT_TRUE(window<MusicGameWindow>().Game().Answered().empty());
    seconds(40);
    EXPECT_TRUE(seesNotice(3330));
    EXPECT_EQ(window<MusicGameWindow>().State(), MusicGameState::end);
}

}  // namespace
}  // namespace game
