// The shortest way over the grid, and the heap of the jump search.
#pragma once
#include <algorithm>
#include <bitset>

#include "battle/engine/core/arena.h"
#include "battle/engine/geometry.h"

namespace Korvane {

inline constexpr int32_t maxCells = 16 * 16;

// One cell as a value.
struct XyNode {
    int32_t mapPos = -1;
    int32_t mapRowCount = 1;

    int32_t PosRow() const { return mapPos % mapRowCount; }
    int32_t PosCol() const { return mapPos / mapRowCount; }
    bool operator==(const XyNode& o) const { return PosRow() == o.PosRow() && PosCol() == o.PosCol(); }
};

struct FindPath {
    // The way with the fewest steps from a cell to the nearest one that `isTarget(pos)` accepts, over cells that
    // `canWalk(pos)` accepts, both ends included. The facing decides between equally short ways.
    // False when there is none. The path stays empty when the start itself is a target.
    template <class IsTarget, class CanWalk> static bool Find(int32_t row, int32_t col, int32_t facing, int32_t rows,
                                                              int32_t cols, IsTarget&& isTarget, CanWalk&& canWalk,
                                                              List<XyNode>& path) {
        path.clear();
        int32_t start = GetPosition(rows, row, col);
        if (isTarget(start)) return true;

        struct Step {
            int16_t row, col, from;
        };
        std::array<Step, maxCells> steps;
        std::bitset<maxCells> seen;
        steps[0] = {static_cast<int16_t>(row), static_cast<int16_t>(col), -1};
        seen.set(start);
        DirList dirs;
        SortDir(dirs, facing);
        for (int32_t i = 0, count = 1; i < count; ++i) {
            for (int32_t d : dirs) {
                int32_t r = steps[i].row + dirRow[d], c = steps[i].col + dirCol[d];
                if (c >= cols || r >= rows || r < 0 || c < 0) continue;
                int32_t pos = GetPosition(rows, r, c);
                if (seen[pos] || !canWalk(pos)) continue;
                seen.set(pos);
                steps[count] = {static_cast<int16_t>(r), static_cast<int16_t>(c), static_cast<int16_t>(i)};
                if (isTarget(pos)) {
                    for (int32_t at = count; at >= 0; at = steps[at].from)
                        path.add({GetPosition(rows, steps[at].row, steps[at].col), rows});
                    path.reverse();
                    return true;
                }
                ++count;
            }
        }
        return false;
    }

    // To one cell, over any cell.
    static bool Find(int32_t row, int32_t col, int32_t facing, int32_t endRow, int32_t endCol, int32_t rows,
                     int32_t cols, List<XyNode>& path) {
        int32_t end = GetPosition(rows, endRow, endCol);
        return Find(
            row, col, facing, rows, cols, [end](int32_t pos) { return pos == end; }, [](int32_t) { return true; },
            path);
    }
};

// A heap with the lowest element on top. Which of two equal elements comes first follows from the exact steps.
// It never holds more than one element for each cell.
template <class T, class Compare> class PriorityQueue {
public:
    explicit PriorityQueue(Compare c) : compare(c) {}

    int32_t Count() const { return count; }
    const T& Top() const { return heap[0]; }

    void Enqueue(const T& value) {
        int32_t n = count++;
        heap[n] = value;
        while (n > 0) {
            int32_t parent = (n - 1) >> 1;
            if (compare(value, heap[parent]) >= 0) break;
            std::swap(heap[n], heap[parent]);
            n = parent;
        }
    }

    T Dequeue() {
        T top = heap[0];
        heap[0] = heap[--count];
        for (int32_t i = 0;;) {
            int32_t least = i, left = 2 * i + 1, right = left + 1;
            if (left < count && compare(heap[left], heap[i]) < 0) least = left;
            if (right < count && compare(heap[right], heap[least]) < 0) least = right;
            if (least == i) return top;
            std::swap(heap[least], heap[i]);
            i = least;
        }
    }

private:
    std::array<T, maxCells> heap;
    int32_t count = 0;
    Compare compare;
};

}  // namespace Korvane
