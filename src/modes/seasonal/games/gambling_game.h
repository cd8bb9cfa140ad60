// Two sides take counters from a pile in turns, the player first. Whoever takes the last one wins.
#pragma once
#include <vector>

namespace engine {
class Random;
}

namespace game {

enum class GamblingTurn { my = 0, other = 1 };

class GamblingGame {
public:
    struct DateNode {  // a move
        int use, left;
        bool isme;
    };
    GamblingGame(int counters = 0, int perMax = 1) : mSumCount(counters), mPerMax(perMax) {}
    static GamblingGame Drawn(engine::Random& random);

    int Left() const { return mSumCount; }
    int PerMax() const { return mPerMax; }
    const std::vector<DateNode>& Moves() const { return mListDateNode; }
    bool IsOver() const { return mSumCount < 1; }
    bool IsTurnOf(GamblingTurn side) const { return !IsOver() && mTurn == side; }
    bool IsWin() const { return IsOver() && mTurn == GamblingTurn::other; }

    bool MayTake(int count) const { return count >= 1 && count <= mPerMax && count <= mSumCount; }
    void Take(int count);                        // for the side whose turn it is
    int BestMove(engine::Random& random) const;  // any one, where none wins

private:
    int mSumCount, mPerMax;
    GamblingTurn mTurn = GamblingTurn::my;
    std::vector<DateNode> mListDateNode;
};

}  // namespace game
