/*
 * Tells where a cell lies relative to a facing, and ranks the eight directions for searches. The
 * rankings for facings 0 to 7 are built at compile time, and the sort functions overwrite the
 * caller's list with one of them.
 */
#include "battle/engine/geometry.h"

#include "battle/engine/core/sort.h"

namespace Korvane {

int32_t GetDirClosely(int32_t facing, int32_t rowA, int32_t colA, int32_t rowB, int32_t colB) {
    int32_t r = std::abs(rowB - rowA), c = std::abs(colB - colA);
    bool right = colB > colA;
    int32_t v = 0;
    if (r == 0) {
        // The same cell also lands here and counts as lying to the left.
        v = right ? 0 : 8;
    } else if (c == 0) {
        v = rowB > rowA ? 4 : 12;
    } else {
        int32_t steep = order(r, c);  // the odd directions lie on both sides of each diagonal
        if (rowB > rowA)
            v = right ? 2 + steep : 6 - steep;
        else
            v = right ? 14 - steep : 10 + steep;
    }
    // A facing is worth two of the sixteen steps: facing 2 with a cell straight below gives 4 + 16
    // - 4 = 16, which wraps to 0.
    return (v + 16 - 2 * facing) & 15;
}

namespace {

// The eight directions by a key, lowest first, of equal ones the lower number. Known beforehand for each real facing.
template <class Key> class Order {
public:
    consteval explicit Order(Key k) : key(k) {
        for (int32_t facing = 0; facing < dirCount; ++facing) known[facing] = arranged(facing);
    }
    DirList operator()(int32_t facing) const {
        return facing >= 0 && facing < dirCount ? known[facing] : arranged(facing);
    }

private:
    constexpr DirList arranged(int32_t facing) const {
        DirList dirs{};
        for (int32_t d = 0, at; d < dirCount; ++d) {
            for (at = d; at > 0 && key(facing, d) < key(facing, dirs[at - 1]); --at) dirs[at] = dirs[at - 1];
            dirs[at] = d;
        }
        return dirs;
    }

    Key key;
    std::array<DirList, dirCount> known{};
};

constexpr int32_t apart(int32_t a, int32_t b) { return a < b ? b - a : a - b; }

constexpr Order aheadFirst([](int32_t facing, int32_t d) { return d == facing ? 0 : apart(d, facing) == 4 ? 2 : 1; });
constexpr Order byWeight([](int32_t facing, int32_t d) {
    // Weight decides, 7 - d breaks ties: facing 0 gives 0, 7, 1, 6, 2, 5, 3, 4.
    return d == facing ? -1 : GetDirWeight(facing, d) * dirCount + 7 - d;
});
// No wrapping, so 0 and 7 are seven apart: facing 3 gives 3, 2, 4, 1, 5, 0, 6, 7.
constexpr Order byNumber([](int32_t facing, int32_t d) { return apart(d, facing); });

}  // namespace

void SortDir(DirList& dirs, int32_t facing) { dirs = aheadFirst(facing); }
void SortDirByWeight(DirList& dirs, int32_t facing) { dirs = byWeight(facing); }
// The direction passed in is tried first; it isn't turned round here.
void SortDirBack(DirList& dirs, int32_t back) { dirs = byWeight(back); }
void SortDirTwo(DirList& dirs, int32_t facing) { dirs = byNumber(facing); }

}  // namespace Korvane
