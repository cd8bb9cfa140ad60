// The help of the sliding puzzle on one of its hardest boards, 31 moves from the solution. It has one frame.
#include "benches/measure.h"
#include "modes/seasonal/games/nine_puzzle.h"

static const Bench puzzleBench("puzzle", [] {
    const game::NinePuzzle hardest({8, 6, 7, 2, 5, 4, 3, game::NinePuzzle::blank, 1});
    report("puzzle_31_moves", medianMs(21, [&] { hardest.BFS(); }), "ms");
});
