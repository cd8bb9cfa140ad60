// Fighters on lines, ahead, in crosses and fans. A line runs from a cell in one direction to the edge of the grid.
#include "battle/engine/search.h"

namespace Korvane {
namespace {

// The fighters on a line, from step `first` to step `last`.
Soldiers onLine(KorCombat& c, int32_t row, int32_t col, int32_t dir, int32_t first, int32_t last,
                const OfCamp& wanted) {
    Soldiers list = c.found<KorSoldier*>();
    // A direction such as -1, which the searches here use for "none", gives an empty list before
    // the tables are read.
    if (dir < 0 || dir >= dirCount) return list;
    row += first * dirRow[dir], col += first * dirCol[dir];
    // Fighters do not stop the line; only the last step or the edge does. The bounds are tested
    // before row and col are packed into one number, since a column out of range would spill into
    // the row bits.
    for (int32_t step = first; step <= last && row >= 0 && row < c.mapRowCount && col >= 0 && col < c.mapColCount;
         ++step, row += dirRow[dir], col += dirCol[dir])
        if (KorSoldier* s = c.fighterAt(row << c.rowBits() | col); s && wanted(s)) list.add(s);
    return list;
}

// More steps than a line can have, so the edge of the grid ends it.
constexpr int32_t toEdge = maxCells;

// They replace what is in the list.
template <class Find> int32_t mostIn(const DirList& dirs, Soldiers& list, Find find) {
    // The callback copies a winning line into the caller's list, so that list holds the fighters
    // of the direction that is returned.
    return mostIn(dirs, list, find, [&](const Soldiers& there) {
        list.clear();
        list.addAll(there);
    });
}

// Steps in only when the search found nobody. FindAttackTarget is told nothing of the line, so the
// fighter it adds may stand off it.
void addFallback(KorSoldier* attacker, Soldiers& list, bool wanted) {
    if (!wanted || !list.empty()) return;
    if (KorSoldier* target = attacker->FindAttackTarget(nullptr, 10)) list.add(target);
}

}  // namespace

// Who stands where column and row cross comes twice.
Soldiers KorCombat::GetSoldiersByLineRow(const KorSoldier* attacker, int32_t row, int32_t col, SoldierCamp camp) {
    Soldiers list = GetSoldiersByLineRow(attacker, col, camp);
    list.addAll(onLine(*this, row, 0, 0, 0, toEdge, OfCamp{attacker->side(), camp, true}));
    return list;
}

// Starts at row 0 and walks in direction 2, down the whole column. The overload above adds the row
// the same way, from column 0 in direction 0.
Soldiers KorCombat::GetSoldiersByLineRow(const KorSoldier* attacker, int32_t col, SoldierCamp camp) {
    return onLine(*this, 0, col, 2, 0, toEdge, OfCamp{attacker->side(), camp, true});
}

// The line starts at step 1, so whoever stands on the given cell is left out. A range of 3 covers
// steps 1 to 3.
Soldiers KorCombat::GetSoldiersByLine(KorSoldier* attacker, int32_t row, int32_t col, int32_t dir, SoldierCamp camp,
                                      int32_t range, bool findTargetWhenNoSoldier) {
    Soldiers list = onLine(*this, row, col, dir, 1, range, OfCamp{attacker->side(), camp, true});
    addFallback(attacker, list, findTargetWhenNoSoldier);
    return list;
}

// Same as GetSoldiersByLine, but from step 0: a range of 3 covers four cells, the given one
// included.
Soldiers KorCombat::GetSoldiersByLineOnSelf(KorSoldier* attacker, int32_t row, int32_t col, int32_t dir,
                                            SoldierCamp camp, int32_t range, bool findTargetWhenNoSoldier) {
    Soldiers list = onLine(*this, row, col, dir, 0, range, OfCamp{attacker->side(), camp, true});
    addFallback(attacker, list, findTargetWhenNoSoldier);
    return list;
}

// The half of the grid ahead of a cell, the nearest first.
Soldiers KorCombat::GetSoldierByDir(const KorSoldier* s, int32_t row, int32_t col, SoldierCamp camp, int32_t dir) {
    Soldiers list = found<KorSoldier*>();
    // A negative direction stands for the fighter's own facing.
    if (dir < 0) dir = s->dir;
    OfCamp wanted{s->side(), camp, true};
    eachAhead(*this, {row, col}, dir, mFindDir, [&](KorMapGird* g) {
        if (g->soldier && wanted(g->soldier)) list.add(g->soldier);
    });
    return list;
}

// Counts the same half of the grid without building a list. It goes over the places of the camp
// and not over the cells, which suits GetMostSoldiersDirection, where it is asked once for each
// direction tried.
int32_t KorCombat::CountSoldiersByDir(const KorSoldier* s, int32_t row, int32_t col, SoldierCamp camp, int32_t dir) {
    if (dir < 0) dir = s->dir;
    // With no cell directly ahead there is nothing to count, so the walk is spared.
    if (!GetKorMapGird(row + dirRow[dir], col + dirCol[dir])) return 0;
    const OfCamp wanted{s->side(), camp, true};
    int32_t n = 0;
    eachPlace(*this, Area(*this), s->side(), camp, [&](int32_t place) {
        // Undoes the packing of row and column: with 3 row bits, place 21 is row 2, and 21 - 16
        // leaves column 5.
        int32_t r = place >> rowBits(), c = place - (r << rowBits());
        n += isAhead({row, col}, dir, r, c) && wanted.active(fighterAt(place));
    });
    return n;
}

Soldiers KorCombat::GetFrontSoldiers(const KorSoldier* attacker, int32_t row, int32_t col, int32_t dir,
                                     SoldierCamp camp) {
    Soldiers list = found<KorSoldier*>();
    // Turns of 2 and 6 are the right angles to both sides: for direction 3 they give 5 and 1.
    for (int32_t turn : {2, 6}) {
        for (KorMapGird* g : GetMapGirdByLine(row, col, (dir + turn) % dirCount)) {
            Soldiers ahead = GetSoldierByDir(attacker, g->PosRow(), g->PosCol(), camp, dir);
            // Whoever stands on the side line itself is not ahead. A fighter ahead of several
            // cells of that line is added once for each of them, so the result can hold repeats.
            ahead.remove(g->soldier);
            list.addAll(ahead);
        }
    }
    return list;
}

int32_t KorCombat::GetMostSoldiersDirection(const KorSoldier* s, SoldierCamp camp) {
    return fullestHalf([&](int32_t d) { return CountSoldiersByDir(s, s->PosRow(), s->PosCol(), camp, d); });
}

SoldierDirection KorCombat::GetDirection(const KorSoldier* s, int32_t targetPos) {
    // A straight facing has its sides two turns away, a diagonal one has them one turn away:
    // facing 0 gives 2 and 6, facing 3 gives 4 and 2.
    int32_t turn = s->dir % 2 ? 1 : 2;
    List<int32_t> beside = found<int32_t>();
    // The fighter's own cell opens the list, so it counts as side, and the line straight ahead of
    // him is drawn below as well.
    beside.add(s->MapPos());
    GetMapPosByDir(s->PosRow(), s->PosCol(), (s->dir + turn) % dirCount, beside);
    GetMapPosByDir(s->PosRow(), s->PosCol(), (s->dir + dirCount - turn) % dirCount, beside);
    if (beside.has(targetPos)) return SoldierDirection::side;
    List<int32_t> ahead = found<int32_t>();
    // One line in the facing direction from each side cell together covers all that lies ahead. A
    // position in neither list falls through to rear.
    for (int32_t pos : beside) GetMapPosByDir(pos % mapRowCount, pos / mapRowCount, s->dir, ahead);
    return ahead.has(targetPos) ? SoldierDirection::ahead : SoldierDirection::rear;
}

// The straight cross around a target, or the diagonal one when it holds more.
Soldiers KorCombat::FindSoldierByShiZi(KorSoldier* attacker, KorSoldier* target, SoldierCamp camp, int32_t range) {
    // Even directions are the straight ones, odd the diagonal ones. The target goes in by hand
    // because GetSoldiersByLine leaves out the cell it starts from.
    auto cross = [&](int32_t odd) {
        Soldiers list = found<KorSoldier*>();
        list.add(target);
        // mFindDir is not sorted here, so the order of the fighters follows the last search that
        // did sort it.
        for (int32_t d : mFindDir)
            if (d % 2 == odd)
                list.addAll(GetSoldiersByLine(attacker, target->PosRow(), target->PosCol(), d, camp, range));
        return list;
    };
    Soldiers straight = cross(0), diagonal = cross(1);
    // On equal size the straight cross wins; both counts include the target.
    return straight.size() < diagonal.size() ? std::move(diagonal) : std::move(straight);
}

// A neighbour of its own side who can strike from where it stands. The search ends at the edge of the grid.
KorSoldier* KorCombat::FindTouXiSoldier(KorSoldier* target) {
    SortDir(mFindDir, target->dir);
    for (int32_t d : mFindDir) {
        KorMapGird* g = GetKorMapGird(target->PosRow() + dirRow[d], target->PosCol() + dirCol[d]);
        if (!g) return nullptr;
        KorSoldier* s = g->soldier;
        if (!s || !s->CanFind() || !IsCamp(s, target, SoldierCamp::team) || !s->CanWalk() || !s->CanBeMove()) continue;
        // Enemies are judged from the neighbour's side. One of them within range is enough, and
        // the first neighbour to pass is returned.
        OfCamp enemy{s->side(), SoldierCamp::enemy};
        if (countSoldiers(*this, {*this, g->PosRow(), g->PosCol(), target->AttackRange}, enemy)) return s;
    }
    return nullptr;
}

int32_t KorCombat::FindMostSoldierByLine(KorSoldier* s, int32_t row, int32_t col, SoldierCamp camp, Soldiers& list,
                                         const List<int32_t>& skipDirs, bool findTargetWhenNoSoldier,
                                         bool findYinShen) {
    int32_t dir = FindMostSoldierByLineEX(s, s->dir, row, col, camp, list, skipDirs, findYinShen);
    if (!list.empty()) return dir;
    // The fallback does not look at skipDirs, so the direction worked out from its target may be
    // one the caller wanted skipped. Without a fallback the answer is -1.
    addFallback(s, list, findTargetWhenNoSoldier);
    return list.empty() ? -1 : GetDir(row, col, list[0]->PosRow(), list[0]->PosCol());
}

// Looks from step 1, so the given cell does not count. The fighters gathered serve only to compare
// the lines and are dropped.
int32_t KorCombat::FindMostSoldierLineDir(const KorSoldier* s, int32_t row, int32_t col, SoldierCamp camp,
                                          bool findYinShen) {
    SortDir(mFindDir, s->dir);
    Soldiers best = found<KorSoldier*>();
    return mostIn(mFindDir, best, [&](int32_t d) {
        return onLine(*this, row, col, d, 1, toEdge, OfCamp{s->side(), camp, findYinShen});
    });
}

// Counts from step 0, so someone on the given cell adds one to every direction alike.
int32_t KorCombat::FindMostSoldierLineDirOnSelf(const KorSoldier* s, int32_t row, int32_t col, SoldierCamp camp,
                                                bool findYinShen) {
    Soldiers best = found<KorSoldier*>();
    return FindMostSoldierByLineEX(s, s->dir, row, col, camp, best, {}, findYinShen);
}

int32_t KorCombat::FindMostSoldierByLineEX(const KorSoldier* s, int32_t facing, int32_t row, int32_t col,
                                           SoldierCamp camp, Soldiers& list, const List<int32_t>& skipDirs,
                                           bool findYinShen) {
    SortDir(mFindDir, facing);
    return mostIn(mFindDir, list, [&](int32_t d) {
        // A skipped direction yields an empty line and is not taken out of mFindDir, because that
        // shared list has to keep all its directions for later searches.
        if (skipDirs.has(d)) return found<KorSoldier*>();
        return onLine(*this, row, col, d, 0, toEdge, OfCamp{s->side(), camp, findYinShen});
    });
}

// A line through fighters onto the empty cell behind them.
int32_t KorCombat::FindMostSoldiersLastEmpty(const KorSoldier* s, int32_t row, int32_t col, int32_t facing,
                                             int32_t& dir, SoldierCamp camp, Soldiers& list, bool findYinShen) {
    SortDir(mFindDir, facing);
    OfCamp wanted{s->side(), camp, findYinShen};
    int32_t pos = -1;
    for (int32_t d : mFindDir) {
        Soldiers passed = found<KorSoldier*>();
        int32_t counted = 0;  // of those passed, who has an empty cell behind it
        bool blocked = false;
        KorMapGird* behind = nullptr;
        // The cell behind is judged before its own fighter is looked at, so a taken cell cannot
        // open the line for itself. Two fighters, an empty cell, a fighter and an empty cell give
        // a count of 3 and the last cell.
        eachOnRay(*this, row, col, d, 1, [&](KorMapGird* g) {
            if (blocked) {
                behind = g;
                if (g->IsEmpty()) {
                    counted = passed.size();
                    blocked = false;
                }
            }
            if (g->soldier) {
                if (wanted(g->soldier)) passed.add(g->soldier);
                // Fighters who are not wanted block the line too, though they are not counted.
                blocked = true;
            }
            return false;
        });
        // A line that ends blocked is dropped, as with fighter, empty, fighter at the edge. The
        // caller's list sets the mark to beat, so it should come in empty; on a tie the earlier
        // direction stays. If no line wins, dir and list are left alone.
        if (!behind || behind->soldier || blocked || counted <= list.size()) continue;
        passed.cutTo(counted);
        list.clear();
        list.addAll(passed);
        dir = d;
        pos = behind->mapPos;
    }
    return pos;
}

// The last empty cell of the ray, with or without fighters before it. The start cell does not
// count, and a ray with no empty cell gives null.
KorMapGird* KorCombat::FindLineSoldiersLastEmpty(int32_t row, int32_t col, int32_t dir) {
    KorMapGird* last = nullptr;
    eachOnRay(*this, row, col, dir, 1, [&](KorMapGird* g) {
        if (g->IsEmpty()) last = g;
        return false;
    });
    return last;
}

// Over those that don't fit.
KorSoldier* KorCombat::FindNearSoldierPosBy8Way(const KorSoldier* s, int32_t row, int32_t col, int32_t range,
                                                SoldierCamp camp) {
    SortDir(mFindDir, s->dir);
    OfCamp wanted{s->side(), camp, true};
    KorSoldier* near = nullptr;
    for (int32_t d : mFindDir) {
        eachOnRay(*this, row, col, d, 1, [&](KorMapGird* g) {
            // The range is measured from the fighter, while the lines run from the given cell. The
            // first direction with a hit wins, even if a later one holds somebody nearer.
            if (g->soldier && GetDistance(s, g->soldier) <= range && wanted(g->soldier)) near = g->soldier;
            return near != nullptr;
        });
        if (near) return near;
    }
    return nullptr;
}

// The cell before the first fighter of a line, if that one is of the camp.
int32_t KorCombat::FindNearSoldierByLine(const KorSoldier* s, int32_t row, int32_t col, SoldierCamp camp,
                                         KorSoldier*& target) {
    SortDir(mFindDir, s->dir);
    // The dead do not block a line.
    auto inTheWay = [](const KorMapGird* g) { return g->soldier && !g->soldier->IsDie(); };
    return beforeFirstOnLine(*this, {row, col}, mFindDir, inTheWay, [&](const KorMapGird* g) {
        bool wanted = IsCamp(s, g->soldier, camp);
        // Written only when the first fighter in the way is of the camp; otherwise the caller's
        // pointer keeps its value.
        if (wanted) target = g->soldier;
        return wanted;
    });
}

Soldiers KorCombat::FindSoldierByShanXing(const KorSoldier* s, int32_t row, int32_t col, SoldierCamp camp, int32_t dir,
                                          int32_t range, bool findYinShen) {
    if (dir < 0) dir = s->dir;
    OfCamp wanted{s->side(), camp, findYinShen};
    Soldiers list = found<KorSoldier*>();
    eachInFan(*this, {row, col}, dir, range, [&](KorMapGird* g) {
        if (g->soldier && wanted(g->soldier)) list.add(g->soldier);
    });
    return list;
}

int32_t KorCombat::FindMostSoldierByShanXing(const KorSoldier* s, int32_t row, int32_t col, SoldierCamp camp,
                                             Soldiers& list, int32_t range, bool findYinShen) {
    SortDir(mFindDir, s->dir);
    int32_t best = mostIn(mFindDir, list,
                          [&](int32_t d) { return FindSoldierByShanXing(s, row, col, camp, d, range, findYinShen); });
    // With nobody in any fan the own facing is returned, so a caller has to look at the list to
    // tell whether someone was found.
    return best < 0 ? s->dir : best;
}

Soldiers KorCombat::GetSoldiersByWay(const KorSoldier* target, bool isFront, SoldierCamp camp) {
    Soldiers list = found<KorSoldier*>();
    eachSoldier(*this, {*this, target, isFront}, OfCamp{target->side(), camp, true},
                [&](KorSoldier* s) { list.add(s); });
    return list;
}

// The empty eye cell on a line from here with the most fighters beside that line.
Soldiers KorCombat::FindMostSoldierByGridEyeLine(const KorSoldier* s, int32_t row, int32_t col, SoldierCamp camp,
                                                 KorMapGird*& grid) {
    // Gathers the cells from here to the eye, then the fighters within 1 of any of them, which
    // takes in those standing on the line itself.
    auto beside = [&](RowCol eye) {
        List<int32_t> way = found<int32_t>();
        eachOnWay(*this, {row, col}, eye, [&](KorMapGird* g) { way.add(g->mapPos); });
        return GetSoldierCampInPointsRange(s, 1, way, camp);
    };
    auto isOpen = [](const KorMapGird* g) { return g->gridType == KorMapGirdType::eye && g->IsEmpty(); };
    SortDir(mFindDir, s->dir);
    int32_t pos = bestEye(*this, {row, col}, s->dir, isOpen, [&](RowCol eye) { return beside(eye).size(); });
    // Without an open eye cell the list is empty and grid keeps the value the caller gave it.
    if (pos < 0) return found<KorSoldier*>();
    grid = GetKorMapGird(pos);
    // The scoring above kept only sizes, so the fighters of the chosen line are gathered once
    // more.
    return beside(rowCol(mapRowCount, pos));
}

}  // namespace Korvane
