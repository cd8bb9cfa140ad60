#include "battle/engine/geometry.h"

#include "battle/engine/core/sort.h"

namespace Korvane {

int32_t GetDirClosely(int32_t facing, int32_t rowA, int32_t colA, int32_t rowB, int32_t colB) {
    int32_t r = std::abs(rowB - rowA), c = std::abs(colB - colA);
    bool right = colB > colA;
    int32_t v = 0;
    if (r == 0) {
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
    return (v + 16 - 2 * facing) & 15;
}

namespace {

// Eight numbers by a key, lowest first, of equal ones the lower number.
template <class Key>
void arrange(DirList& dirs, Key key) {
    for (int32_t d = 0, at; d < dirCount; ++d) {
        for (at = d; at > 0 && key(d) < key(dirs[at - 1]); --at) dirs[at] = dirs[at - 1];
        dirs[at] = d;
    }
}

}  // namespace

void SortDir(DirList& dirs, int32_t facing) {
    arrange(dirs, [=](int32_t d) { return d == facing ? 0 : std::abs(d - facing) == 4 ? 2 : 1; });
}

void SortDirByWeight(DirList& dirs, int32_t facing) {
    arrange(dirs, [=](int32_t d) { return d == facing ? -1 : GetDirWeight(facing, d) * dirCount + 7 - d; });
}

void SortDirBack(DirList& dirs, int32_t back) { SortDirByWeight(dirs, back); }

void SortDirTwo(DirList& dirs, int32_t facing) {
    arrange(dirs, [=](int32_t d) { return std::abs(d - facing); });
}

}  // namespace Korvane
