#include "battle/engine/geometry.h"

#include <gtest/gtest.h>

#include "battle/engine/path.h"

namespace Korvane {
namespace {

TEST(Geometry, DirectionsAndDistances) {
    struct {
        RowCol a, b;
        int32_t distance, dir, closely;  // the last for a fighter that faces 0
        bool sameLine;
    } cases[] = {
        {{2, 2}, {2, 2}, 0, 4, 8, true},   {{2, 2}, {2, 4}, 2, 0, 0, true},   {{2, 2}, {3, 3}, 1, 1, 2, true},
        {{2, 2}, {4, 3}, 2, 1, 3, false},  {{2, 2}, {3, 4}, 2, 1, 1, false},  {{2, 2}, {4, 2}, 2, 2, 4, true},
        {{2, 2}, {3, 1}, 1, 3, 6, true},   {{2, 2}, {3, 0}, 2, 3, 7, false},  {{2, 2}, {4, 1}, 2, 3, 5, false},
        {{2, 2}, {2, 0}, 2, 4, 8, true},   {{2, 2}, {1, 1}, 1, 5, 10, true},  {{2, 2}, {0, 1}, 2, 5, 11, false},
        {{2, 2}, {1, 0}, 2, 5, 9, false},  {{2, 2}, {0, 2}, 2, 6, 12, true},  {{2, 2}, {1, 3}, 1, 7, 14, true},
        {{2, 2}, {0, 3}, 2, 7, 13, false}, {{2, 2}, {1, 4}, 2, 7, 15, false},
    };
    for (auto& [a, b, distance, dir, closely, sameLine] : cases) {
        SCOPED_TRACE(testing::Message() << "to " << b.row << "," << b.col);
        EXPECT_EQ(GetDistance(a.row, a.col, b.row, b.col), distance);
        EXPECT_EQ(GetDir(a.row, a.col, b.row, b.col), dir);
        EXPECT_EQ(GetDirClosely(0, a.row, a.col, b.row, b.col), closely);
        EXPECT_EQ(GetDirClosely(4, a.row, a.col, b.row, b.col), (closely + 8) % 16);
        EXPECT_EQ(IsSomeLine(a.row, a.col, b.row, b.col), sameLine);
    }
}

TEST(Geometry, FormationPositions) {
    struct {
        int32_t combatPos, left, right;
    } cases[] = {{0, 15, 20}, {4, 19, 24}, {5, 10, 25}, {7, 12, 27}};
    for (auto& c : cases) {
        EXPECT_EQ(Combat2MapPos(5, 8, c.combatPos, true), c.left);
        EXPECT_EQ(Combat2MapPos(5, 8, c.combatPos, false), c.right);
        EXPECT_EQ(MirrorMapPos(5, 8, c.left), c.right);
    }
}

TEST(Geometry, DirectionOrders) {
    struct {
        void (*sort)(DirList&, int32_t);
        int32_t facing;
        DirList expected;
    } cases[] = {
        {SortDir, 0, {0, 1, 2, 3, 5, 6, 7, 4}},         {SortDir, 6, {6, 0, 1, 3, 4, 5, 7, 2}},
        {SortDir, -1, {0, 1, 2, 4, 5, 6, 7, 3}},        {SortDirByWeight, 0, {0, 7, 1, 6, 2, 5, 3, 4}},
        {SortDirByWeight, 6, {6, 7, 5, 4, 3, 2, 1, 0}}, {SortDirBack, 4, {4, 5, 3, 6, 2, 7, 1, 0}},
        {SortDirTwo, 6, {6, 5, 7, 4, 3, 2, 1, 0}},      {SortDirTwo, 4, {4, 3, 5, 2, 6, 1, 7, 0}},
    };
    for (auto& c : cases) {
        DirList dirs{7, 6, 5, 4, 3, 2, 1, 0};
        c.sort(dirs, c.facing);
        EXPECT_EQ(dirs, c.expected) << "facing " << c.facing;
    }
    EXPECT_EQ(GetDirWeight(1, 6), 3);
    EXPECT_EQ(GetDirWeight(6, 1), 13);
}

// A drawn grid: 's' start, 't' target, '#' blocked. The answer numbers the cells of the path.
std::string walk(std::vector<std::string> grid, int32_t facing) {
    int32_t rows = grid.size(), cols = grid[0].size();
    auto at = [&](int32_t pos) -> char& { return grid[pos % rows][pos / rows]; };
    int32_t start = 0;
    while (at(start) != 's') ++start;
    Arena arena;
    List<XyNode> path(arena);
    bool found = FindPath::Find(
        start % rows, start / rows, facing, rows, cols, [&](int32_t p) { return at(p) == 't'; },
        [&](int32_t p) { return at(p) != '#'; }, path);
    if (!found) return "none";
    std::string s;
    for (XyNode& n : path) s += std::to_string(n.PosRow()) + std::to_string(n.PosCol()) + " ";
    return s;
}

TEST(FindPath, TakesTheFewestStepsAndTheFacingDecidesTies) {
    EXPECT_EQ(walk({"....", "....", "s.t."}, 0), "20 21 22 ");
    EXPECT_EQ(walk({"....", "....", "s#t.", "...."}, 0), "20 31 22 ");  // direction 1 before 7
    EXPECT_EQ(walk({"....", "....", "s#t.", "...."}, 7), "20 11 22 ");
    EXPECT_EQ(walk({"t...", "####", "s..."}, 0), "none");
    EXPECT_EQ(walk({"t#t", "...", "#s."}, 2), "21 10 00 ");  // direction 3 before 5, 6 and 7
    EXPECT_EQ(walk({"s....", "####.", "t....", ".####", "....."}, 0), "00 01 02 03 14 23 22 21 20 ");
}

TEST(FindPath, StartMayBeTheTarget) {
    Arena arena;
    List<XyNode> path(arena);
    path.add({3, 5});
    EXPECT_TRUE(FindPath::Find(1, 1, 0, 1, 1, 5, 8, path));
    EXPECT_TRUE(path.empty());
    EXPECT_TRUE(FindPath::Find(0, 0, 0, 15, 15, 16, 16, path));  // the largest grid
    EXPECT_EQ(path.size(), 16);
}

TEST(PriorityQueue, TakesEqualElementsInHeapOrder) {
    auto byTens = [](int32_t a, int32_t b) { return a / 10 - b / 10; };
    PriorityQueue<int32_t, decltype(byTens)> queue(byTens);
    for (int32_t v : {21, 11, 12, 22, 13, 1}) queue.Enqueue(v);
    std::vector<int32_t> taken;
    while (queue.Count()) taken.push_back(queue.Dequeue());
    EXPECT_EQ(taken, (std::vector<int32_t>{1, 12, 13, 11, 22, 21}));
}

}  // namespace
}  // namespace Korvane
