/*
 * Draws a pile, books each move and picks the computer's reply.
 */
#include "modes/seasonal/games/gambling_game.h"

#include "engine/base/random.h"

namespace game {

GamblingGame GamblingGame::Drawn(engine::Random& random) {
    const int counters = random.range(20, 60);
    return {counters, random.range(3, 7)};
}

void GamblingGame::Take(int count) {
    const bool isme = mTurn == GamblingTurn::my;
    mSumCount -= count;
    mListDateNode.push_back({count, mSumCount, isme});
    mTurn = isme ? GamblingTurn::other : GamblingTurn::my;
}

int GamblingGame::BestMove(engine::Random& random) const {
    // With at most 4 a move and 23 left, 23 % 5 = 3 is taken; from 20, any reply k can be met with
    // 5 - k.
    const int aboveAMultiple = mSumCount % (mPerMax + 1);
    return aboveAMultiple != 0 ? aboveAMultiple : random.range(1, mPerMax + 1);
}

}  // namespace game
