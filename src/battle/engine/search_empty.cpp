// Where a fighter can be put.
#include "battle/engine/search.h"

namespace Korvane {
namespace {

bool isEmpty(const KorMapGird* g) { return g->IsEmpty(); }
// With the flag set, an empty cell is still turned down when its grid type is not none.
bool fits(const KorMapGird* g, bool needPosTypeNone) {
    return g->IsEmpty() && (!needPosTypeNone || g->gridType == KorMapGirdType::none);
}

// Gives the position of the first fitting cell that spread reaches, or -1 when none fits. It reads
// c.mFindDir as it stands, so a caller has to sort that list first, as both callers below do.
int32_t nearestEmpty(const KorCombat& c, int32_t row, int32_t col, bool needPosTypeNone) {
    int32_t pos = -1;
    spread(c, row, col, c.mFindDir, [&](KorMapGird* g) {
        // An unfit cell is stepped over and not taken for a wall, so the search can find a cell
        // behind a fighter.
        if (!fits(g, needPosTypeNone)) return Spread::on;
        pos = g->mapPos;
        return Spread::end;
    });
    return pos;
}

// The first empty neighbour in the present order of directions.
int32_t emptyNeighbour(const KorCombat& c, const KorSoldier* s, int32_t butDir) {
    for (int32_t d : c.mFindDir) {
        // Directions count from 0, so a butDir of -1 leaves none of them out.
        if (d == butDir) continue;
        KorMapGird* g = c.GetKorMapGird(s->PosRow() + dirRow[d], s->PosCol() + dirCol[d]);
        if (g && g->IsEmpty()) return g->mapPos;
    }
    return -1;
}

}  // namespace

bool KorCombat::IsEmptyPosition(int32_t row, int32_t col) const {
    KorMapGird* g = GetKorMapGird(row, col);
    return g && g->IsEmpty();
}

bool KorCombat::IsEmptyPosition(int32_t pos) const {
    KorMapGird* g = GetKorMapGird(pos);
    return g && g->IsEmpty();
}

// The order put into mFindDir outlives the call. The list belongs to the combat and is shared by
// its searches, so one that does not sort it works with whatever order was left behind.
int32_t KorCombat::GetEmptyMapGirdByPos(int32_t row, int32_t col, int32_t dir, bool needPosTypeNone) {
    SortDir(mFindDir, dir);
    return nearestEmpty(*this, row, col, needPosTypeNone);
}

int32_t KorCombat::GetEmptyMapGirdByBackPos(int32_t row, int32_t col, int32_t dir, bool needPosTypeNone) {
    SortDirBack(mFindDir, dir);
    return nearestEmpty(*this, row, col, needPosTypeNone);
}

List<int32_t> KorCombat::GetEmptyMapGirdByPos(int32_t row, int32_t col, int32_t dir, int32_t count,
                                              bool needPosTypeNone) {
    SortDir(mFindDir, dir);
    List<int32_t> list = found<int32_t>();
    spread(*this, row, col, mFindDir, [&](KorMapGird* g) {
        // Tested before adding, so a count of 0 gives an empty list. A list that has just become
        // full is noticed at the next cell.
        if (list.size() >= count) return Spread::end;
        if (fits(g, needPosTypeNone)) list.add(g->mapPos);
        return Spread::on;
    });
    return list;
}

// Goes on through empty cells only.
List<int32_t> KorCombat::GetEmptyPosition(const KorSoldier* s, int32_t row, int32_t col, int32_t count) {
    // Without a fighter the directions keep the order left by the last search, and the result then
    // depends on what ran before.
    if (s) SortDirByWeight(mFindDir, s->dir);
    List<int32_t> list = found<int32_t>();
    spread(*this, row, col, mFindDir, [&](KorMapGird* g) {
        if (list.size() >= count) return Spread::end;
        if (!g->IsEmpty()) return Spread::past;
        list.add(g->mapPos);
        return Spread::on;
    });
    return list;
}

// Slides along until something is in the way.
int32_t KorCombat::GetEmptyMapGirdByDir(int32_t row, int32_t col, int32_t dir) {
    // This stays the answer when the very first step is blocked or leaves the grid, even if the
    // start cell itself is taken.
    int32_t pos = GetPosition(mapRowCount, row, col);
    eachOnRay(*this, row, col, dir, 1, [&](KorMapGird* g) {
        // Returning true ends the ray. With steps 1 and 2 empty and step 3 taken, pos stays at
        // step 2.
        if (!g->IsEmpty()) return true;
        pos = g->mapPos;
        return false;
    });
    return pos;
}

int32_t KorCombat::GetMapGirdByDir(int32_t row, int32_t col, int32_t dir) {
    int32_t pos = GetPosition(mapRowCount, row, col);
    // The comma stores the position and then yields false, so the ray runs on over fighters up to
    // the edge. With no cell ahead the start position is returned.
    eachOnRay(*this, row, col, dir, 1, [&](KorMapGird* g) { return pos = g->mapPos, false; });
    return pos;
}

// Gives the last cell of the ray, whoever stands on it. The ray begins at step 0, so the start
// cell is the result when nothing lies beyond it.
KorMapGird* KorCombat::GetGridEmptyOnLast(int32_t row, int32_t col, int32_t dir) {
    KorMapGird* last = nullptr;
    eachOnRay(*this, row, col, dir, 0, [&](KorMapGird* g) { return last = g, false; });
    return last;
}

int32_t KorCombat::GetJiFeiEmptyPos(const KorSoldier* s, int32_t row, int32_t col, int32_t dir) {
    int32_t edge = GetMapGirdByDir(row, col, dir);
    if (IsEmptyPosition(edge)) return edge;
    if (mapColCount < 2) return -1;
    // A position is col * mapRowCount + row: with 5 rows, 13 means row 3 of column 2. The search
    // starts again from the taken edge cell, and its first find is used.
    List<int32_t> list = GetEmptyPositionByRange(s, edge % mapRowCount, edge / mapRowCount, 1);
    return list.empty() ? -1 : list[0];
}

// Whole columns of empty cells, from the start towards the fighter's back.
List<int32_t> KorCombat::GetEmptyPositionByRange(const KorSoldier* s, int32_t row, int32_t col, int32_t count) {
    SortDir(mFindDir, s->dir);
    int32_t step = dirCol[mFindDir[s->BackDir()]];  // the direction at that place of the list, not that direction
    List<int32_t> list = found<int32_t>();
    std::bitset<maxCells> seen;
    if (KorMapGird* start = GetKorMapGird(row, col)) seen.set(start->mapPos);
    // Pass -1 scans from the given column, and each later pass from the column of a cell already
    // found. The count is tested between passes only, so the list can come out longer than asked.
    for (int32_t next = -1; next < list.size() && list.size() < count; ++next) {
        int32_t from = next < 0 ? col : list[next] / mapRowCount;
        for (int32_t i = 0; i < mapColCount; ++i) {
            int32_t c = from + i * step;
            // The fighter's own column is a wall. With the fighter in column 4, a start in column
            // 1 and a step of 1, columns 1, 2 and 3 are scanned. A start in his own column finds
            // nothing.
            if (c == s->PosCol()) break;
            for (int32_t r = 0; r < mapRowCount; ++r) {
                KorMapGird* g = GetKorMapGird(r, c);
                // Later passes cross columns already scanned, and a step of 0 stays in one column;
                // the seen bits keep a cell from being listed twice. A column beyond the grid
                // gives null cells and adds nothing.
                if (!g || !g->IsEmpty() || seen[g->mapPos]) continue;
                seen.set(g->mapPos);
                list.add(g->mapPos);
            }
        }
    }
    return list;
}

List<int32_t> KorCombat::GetPositionsByRange(const KorSoldier* s) {
    SortDir(mFindDir, s->dir);
    List<int32_t> list = found<int32_t>();
    for (KorMapGird* g : GetMapGirdsRange(s->PosRow(), s->PosCol()))
        if (g->IsEmpty()) list.add(g->mapPos);
    return list;
}

int32_t KorCombat::GetEmptyGridByRange(const KorSoldier* s) {
    SortDirTwo(mFindDir, s->BackDir());
    return emptyNeighbour(*this, s, -1);
}

// Differs from GetEmptyGridByRange in that the cell right in front of the fighter is left out.
int32_t KorCombat::GetBackLastGridByRange(const KorSoldier* s) {
    SortDirTwo(mFindDir, s->BackDir());
    return emptyNeighbour(*this, s, s->dir);
}

int32_t KorCombat::GetRangeEmptyGridFarFromEnemy(const KorSoldier* s, const KorSoldier* target) {
    SortDirTwo(mFindDir, s->BackDir());
    // Without a target the fighter's own place serves as the place to get away from.
    return refuge(*this, placeOf(s), mFindDir, s->AttackRange, placeOf(target ? target : s), isEmpty);
}

int32_t KorCombat::GetFarstEmptyPos(const KorSoldier* s) { return farthestEmptyCell(*this, placeOf(s), isEmpty); }

// For a split copy: beside fire, then beside enemies, then near.
KorMapGird* KorCombat::FindCanFenLiePos(const KorSoldier* target, int32_t range) {
    Cells list = found<KorMapGird*>();
    for (KorMapGird* g : cells)
        if (g->IsEmpty()) list.add(g);
    // The cells with the highest score stay, ties included: scores 0, 2, 2 leave two cells. With
    // no fire in range all of them score 0 and pass on to the next test.
    keepBest(list, [&](KorMapGird* g) {
        int32_t fires = 0;
        eachCell(*this, {*this, g->PosRow(), g->PosCol(), range},
                 [&](KorMapGird* near) { fires += near->gridType == KorMapGirdType::fire; });
        return fires;
    });
    keepBest(list, [&](KorMapGird* g) {
        return countSoldiers(*this, {*this, g->PosRow(), g->PosCol(), 2}, {target->side(), SoldierCamp::enemy});
    });
    sortBy(*this, list,
           [&](KorMapGird* g) { return GetDistance(g->PosRow(), g->PosCol(), target->PosRow(), target->PosCol()); });
    return list.empty() ? nullptr : list[0];
}

// For a row of summons: no two next to each other in their column, as long as there is room.
Cells KorCombat::GetGridsNoClose(const KorSoldier* tar, int32_t count, bool ownSide, bool NeedGridTypeNone) {
    Cells list = found<KorMapGird*>();
    // Needed because the loop compares the size with count right after adding: a count of 0 would
    // never match.
    if (count <= 0) return list;
    bool up = tar->IsLeftTeam == ownSide;
    int32_t all = cells.size();
    int32_t last = up ? all - 2 : 0;  // upwards the very last cell stays out
    for (int32_t pos = up ? 0 : all - 1; up ? pos <= last : pos >= last; pos += up ? 1 : -1) {
        KorMapGird* g = GetKorMapGird(pos);
        // Neighbouring positions differ by 1, so on an empty grid the upward walk takes 0, 2, 4.
        // Walking down, the first candidate is the very last cell.
        if (!fits(g, NeedGridTypeNone) || (!list.empty() && std::abs(pos - list.back()->mapPos) <= 1)) continue;
        list.add(g);
        if (list.size() == count) return list;
    }
    // When the spaced cells are too few, the rest is filled in cell order, without the distance
    // rule and without asking for the grid type.
    for (KorMapGird* g : cells) {
        if (list.size() == count) break;
        if (g->IsEmpty() && !list.has(g)) list.add(g);
    }
    return list;
}

}  // namespace Korvane
