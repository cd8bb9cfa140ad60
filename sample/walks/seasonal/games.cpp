#include "engine/base/log.h"
#include "engine/base/random.h"
#include "modes/seasonal/games/gambling_game_window.h"
#include "modes/seasonal/games/music_game_window.h"
#include "modes/seasonal/games/nine_window.h"
#include "sample/walks/support/walk.h"
#include "schema/gifts.wire.h"

namespace game {

WALK(MiniGameCounters) {
    const auto openGame = [this]() -> const GamblingGame& {
        tap("UIName/tap");
        tap("PlayerTipWindow/game");
        return station<GamblingGameWindow>("pile").Game();
    };
    const GamblingGame& game = openGame();
    while (game.Left() % (game.PerMax() + 1) == 0) {  // such a pile can't be won
        tap("GamblingGameWindow/close");
        openGame();
    }
    while (!game.IsOver()) {
        tap(engine::join("take/", game.BestMove(engine::random())));
        if (game.Moves().size() == 5) station("under way");
        UNTIL(!game.IsTurnOf(GamblingTurn::other));
    }
    UNTIL(seesNotice(3327));
    MUST(sent<NFMsg::AnniversaryGameReq>().empty());
    confirm();
    station("PrizeWindow", "prize");
    MUST(!opened<GamblingGameWindow>());
}

WALK(MiniGamePuzzle) {
    allowError("true");
    UIManager::Instance()->OpenWindow<NineWindow>();
    auto& puzzle = station<NineWindow>("ready");
    tap("NineWindow/start");
    const std::vector<int> solution = puzzle.Puzzle().BFS().value();
    tap(puzzle.mListLab.at(std::size_t(solution.at(0))));
    station("playing");
    MUST_EQ(puzzle.mLabRound->text(), "1");
    tap("NineWindow/help");
    UNTIL(sees(engine::join("Solved in ", solution.size(), " moves")));
    confirm();
    UNTIL(!opened<NineWindow>());
}

WALK(MiniGameMelody) {
    UIManager::Instance()->OpenWindow<MusicGameWindow>();
    auto& music = station<MusicGameWindow>("ready");
    const auto playBack = [&](int wrongBy) {
        tap("ready/listen");
        station("listening");
        tap("lis/answer");
        std::vector<int> notes = music.Game().Melody();
        notes.front() += wrongBy;
        for (const int note : notes) tap(music.mListMusicGo.at(std::size_t(note - 1) % 7));
    };
    playBack(0);
    MUST_EQ(music.Game().Length(), 4);
    playBack(1);
    UNTIL(seesNotice(3331));
    confirm();
    station("wrong");
    MUST_EQ(music.mListDataGo.at(0)->resultSpr->spriteName(), "cha");
    MUST_EQ(music.mListDataGo.at(1)->resultSpr->spriteName(), "gou");
}

}  // namespace game
