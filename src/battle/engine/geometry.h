// The grid as numbers. A cell's map position is column * rows + row; directions go clockwise from "right" (0).
#pragma once
#include <array>
#include <cstdint>
#include <cstdlib>

namespace Korvane {

inline constexpr int32_t dirCount = 8;
using DirList = std::array<int32_t, dirCount>;
inline constexpr DirList dirRow{0, 1, 1, 1, 0, -1, -1, -1};
inline constexpr DirList dirCol{1, 1, 0, -1, -1, -1, 0, 1};

// A cell by its row and column.
struct RowCol {
    int32_t row = 0, col = 0;
    bool operator==(const RowCol&) const = default;
};

constexpr int32_t GetPosition(int32_t rows, int32_t row, int32_t col) { return col * rows + row; }
constexpr RowCol rowCol(int32_t rows, int32_t pos) { return {pos % rows, pos / rows}; }

// Steps from cell to cell, diagonal ones included.
constexpr int32_t GetDistance(int32_t rowA, int32_t colA, int32_t rowB, int32_t colB) {
    int32_t dr = rowA < rowB ? rowB - rowA : rowA - rowB;
    int32_t dc = colA < colB ? colB - colA : colA - colB;
    return dr > dc ? dr : dc;
}
constexpr int32_t GetDistance(int32_t rows, int32_t a, int32_t b) {
    return GetDistance(a % rows, a / rows, b % rows, b / rows);
}

// A quadrant, not an angle: every cell below and to the right gives 1, however steep. The cell itself gives 4.
constexpr int32_t GetDir(int32_t rowA, int32_t colA, int32_t rowB, int32_t colB) {
    if (rowA == rowB) return colA < colB ? 0 : 4;
    if (rowA < rowB) return colA == colB ? 2 : colA < colB ? 1 : 3;
    return colA == colB ? 6 : colA < colB ? 7 : 5;
}
constexpr int32_t GetDir(int32_t rows, int32_t a, int32_t b) { return GetDir(a % rows, a / rows, b % rows, b / rows); }

// One of 16 directions, counted from a facing: 0 straight ahead, 8 straight behind.
int32_t GetDirClosely(int32_t facing, int32_t rowA, int32_t colA, int32_t rowB, int32_t colB);

// Formation positions fill the column next to the middle line first and go outwards.
constexpr int32_t Combat2MapPos(int32_t rows, int32_t cols, int32_t combatPos, bool left) {
    int32_t out = combatPos / rows;
    int32_t col = left ? cols / 2 - 1 - out : cols / 2 + out;
    return col * rows + combatPos % rows;
}
constexpr int32_t MirrorMapPos(int32_t rows, int32_t cols, int32_t pos) {
    return (cols - 1 - pos / rows) * rows + pos % rows;
}

// How far to turn. Lopsided: past 0 from facings 5 to 7 the weight is 13 to 15.
constexpr int32_t GetDirWeight(int32_t dir, int32_t target) {
    int32_t d = target - dir;
    int32_t m = d < 0 ? -d : d;
    return m <= 4 ? m : (d < 8 ? 8 - d : d - 8);
}

// The orders in which searches try the eight directions. Each is total: what the list held before doesn't matter.
void SortDir(DirList& dirs, int32_t facing);          // ahead, the sides by number, behind
void SortDirByWeight(DirList& dirs, int32_t facing);  // ahead, then by weight, of two equal ones the higher number
void SortDirBack(DirList& dirs, int32_t back);
void SortDirTwo(DirList& dirs, int32_t facing);  // by plain difference of the numbers

// On one row, column or diagonal.
constexpr bool IsSomeLine(int32_t rowA, int32_t colA, int32_t rowB, int32_t colB) {
    int32_t dr = rowB - rowA, dc = colB - colA;
    return dr == 0 || dc == 0 || dr == dc || dr == -dc;
}

}  // namespace Korvane
