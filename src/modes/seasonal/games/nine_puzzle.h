// The sliding puzzle: eight tiles and a blank, on cells 0 to 8 row by row.
#pragma once
#include <array>
#include <optional>
#include <vector>

namespace engine {
class Random;
}

namespace game {

class NinePuzzle {
public:
    static constexpr int numCount = 9, blank = 9;
    using Board = std::array<int, numCount>;  // the tiles by cell
    static constexpr Board solved{1, 2, 3, 4, 5, 6, 7, 8, blank};

    explicit NinePuzzle(const Board& board = solved) : mArr(board) {}
    const Board& Tiles() const { return mArr; }
    bool IsSolved() const { return mArr == solved; }

    bool GoTurn(int cell);  // slides its tile into the blank; false: it isn't next to it
    void Shuffle(engine::Random& random);
    // The cells of a shortest solution, in the order to move them. None: there is no solution.
    std::optional<std::vector<int>> BFS() const;

    static const std::vector<int>& Neighbours(int cell);  // above, below, left, right
    static int GetHash(const Board& board);               // its own number below 9!; 0 is the solved one

private:
    int blankCell() const;
    Board mArr;
};

}  // namespace game
