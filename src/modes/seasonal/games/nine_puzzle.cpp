/*
 * Keeps a sliding puzzle, shuffles it by legal moves and finds a shortest solution by
 * breadth-first search. The search packs each board into one integer and numbers it by its rank
 * among the 9! arrangements, so that a flat array can record which boards were seen and how each
 * was reached.
 */
#include "modes/seasonal/games/nine_puzzle.h"

#include <algorithm>
#include <bit>
#include <cstdint>

#include "engine/base/random.h"

namespace game {
namespace {

constexpr std::array<int, 10> factorials{1, 1, 2, 6, 24, 120, 720, 5040, 40320, 362880};

// A board in the search: four bits a cell, with the blank's cell above them.
class PackedBoard {
public:
    explicit PackedBoard(const NinePuzzle::Board& board) {
        for (int cell = 0; cell < NinePuzzle::numCount; ++cell) {
            const int tile = board[std::size_t(cell)];
            put(cell, tile);
            if (tile == NinePuzzle::blank) put(blankPlace, cell);
        }
    }
    int BlankCell() const { return at(blankPlace); }

    PackedBoard Moved(int cell) const {
        PackedBoard next = *this;
        // The order matters: the blank's old cell and the tile are read here, before the next two
        // lines overwrite them.
        next.put(BlankCell(), at(cell));
        next.put(cell, NinePuzzle::blank);
        next.put(blankPlace, cell);
        return next;
    }

    // Each cell counts the greater tiles before it.
    int Rank() const {
        static constexpr auto bitCounts = [] {
            std::array<std::uint8_t, 1024> counts{};
            for (unsigned bits = 0; bits < counts.size(); ++bits) counts[bits] = std::uint8_t(std::popcount(bits));
            return counts;
        }();
        unsigned seen = 0;
        int rank = 0;
        for (int cell = 0; cell < NinePuzzle::numCount; ++cell) {
            // Cell i adds at most i times i!, so the ranks fill 0 to 9! - 1 without a clash. With
            // 1 to 7 in place, then the blank, then 8, only the last cell counts: one greater tile
            // before it, 1 * 8! = 40320.
            rank += bitCounts[seen >> at(cell)] * factorials[std::size_t(cell)];
            seen |= 1u << at(cell);
        }
        return rank;
    }

private:
    static constexpr int blankPlace = NinePuzzle::numCount;
    int at(int place) const { return int(bits_ >> 4 * place & 15); }
    // XOR with old ^ new turns the old four bits into the new ones: 5 becomes 8 through 5 ^ 8 =
    // 13.
    void put(int place, int value) { bits_ ^= std::uint64_t(at(place) ^ value) << 4 * place; }
    std::uint64_t bits_ = 0;
};

}  // namespace

const std::vector<int>& NinePuzzle::Neighbours(int cell) {
    static const std::vector<int> byCell[numCount] = {{3, 1},    {4, 0, 2}, {5, 1},    {0, 6, 4}, {1, 7, 3, 5},
                                                      {2, 8, 4}, {3, 7},    {4, 6, 8}, {5, 7}};
    return byCell[cell];
}

int NinePuzzle::GetHash(const Board& board) { return PackedBoard(board).Rank(); }

int NinePuzzle::blankCell() const { return int(std::ranges::find(mArr, blank) - mArr.begin()); }

bool NinePuzzle::GoTurn(int cell) {
    const int hole = blankCell();
    if (std::ranges::count(Neighbours(hole), cell) == 0) return false;
    std::swap(mArr[std::size_t(hole)], mArr[std::size_t(cell)]);
    return true;
}

void NinePuzzle::Shuffle(engine::Random& random) {
    // Each move takes the blank to a cell of the other chessboard colour, so after an odd number
    // it can't be back on its first cell.
    constexpr int moves = 51;  // odd, so that it never ends where it began
    // Legal moves keep a solvable board solvable; of all orders of the tiles, half can't be
    // solved.
    for (int i = 0; i < moves; ++i) {
        const std::vector<int>& movable = Neighbours(blankCell());
        GoTurn(movable[std::size_t(random.range(0, int(movable.size())))]);
    }
}

std::optional<std::vector<int>> NinePuzzle::BFS() const {
    constexpr std::int8_t unseen = -1, first = numCount;
    std::vector<std::int8_t> blankBefore(std::size_t(factorials.back()), unseen);  // by rank
    const auto before = [&blankBefore](PackedBoard board) -> std::int8_t& {
        return blankBefore[std::size_t(board.Rank())];
    };
    std::vector<PackedBoard> queue{PackedBoard(mArr)};
    // Moves can reach just half of the 9! arrangements from any one board.
    queue.reserve(blankBefore.size() / 2);
    before(queue.front()) = first;
    for (std::size_t next = 0; next < queue.size() && blankBefore[0] == unseen; ++next) {
        const PackedBoard board = queue[next];
        for (const int cell : Neighbours(board.BlankCell())) {
            const PackedBoard moved = board.Moved(cell);
            std::int8_t& known = before(moved);
            if (known != unseen) continue;
            known = std::int8_t(board.BlankCell());
            queue.push_back(moved);
        }
    }
    if (blankBefore[0] == unseen) return std::nullopt;

    std::vector<int> cells;
    // Walks back from the solved board: the blank stands on the cell that was moved last, and
    // before() tells where it stood earlier. With 1 to 7, the blank, then 8, it notes cell 8, puts
    // the blank back on 7 and stops at the marker, giving {8}. A board already solved gives an
    // empty list.
    for (PackedBoard board(solved); before(board) != first; board = board.Moved(before(board)))
        cells.push_back(board.BlankCell());
    std::ranges::reverse(cells);
    return cells;
}

}  // namespace game
