// Rules that the battle and its screen share: the battle asks them of its own cells and fighters, a preview of what is
// shown, and so it promises what the battle will do.
//
// A `Grid` has mapRowCount, mapColCount and GetKorMapGird(row, col), which answers a cell or, outside, null. A cell has
// mapPos, PosRow() and PosCol(). Whole-grid searches go row by row, and the first found wins ties. -1 is no cell.
#pragma once
#include <algorithm>
#include <array>
#include <bitset>

#include "battle/engine/core/effect_ids.h"
#include "battle/engine/core/ids.h"
#include "battle/engine/geometry.h"
#include "battle/engine/path.h"

namespace Korvane {

// ---- Parts of the grid

struct Area {
    int32_t top = 0, bottom, left = 0, right;

    template <class Grid> explicit Area(const Grid& g) : bottom(g.mapRowCount - 1), right(g.mapColCount - 1) {}
    // Within a distance of a cell, which may lie outside.
    template <class Grid> [[gnu::always_inline]] Area(const Grid& g, int32_t row, int32_t col, int32_t range)
        : Area(g) {
        range = std::clamp(range, -1, maxCells);
        top = std::max(row - range, top), bottom = std::min(row + range, bottom);
        left = std::max(col - range, left), right = std::min(col + range, right);
    }
    // What lies that way, without the cell's own row or column.
    template <class Grid> Area(const Grid& g, RowCol from, int32_t dir) : Area(g) {
        switch (dir) {
            case 2: top = from.row + 1; break;
            case 6: bottom = from.row - 1; break;
            case 3:
            case 4:
            case 5: right = from.col - 1; break;
            default: left = from.col + 1;
        }
    }
    // In front of a fighter or behind it.
    template <class Grid, class Fighter> Area(const Grid& g, const Fighter* s, bool isFront)
        : Area(g, RowCol{s->PosRow(), s->PosCol()}, isFront ? s->dir : s->BackDir()) {}
};

template <class Grid, class Visit> void eachCell(const Grid& g, Area in, Visit visit) {
    for (int32_t row = in.top; row <= in.bottom; ++row)
        for (int32_t col = in.left; col <= in.right; ++col) visit(g.GetKorMapGird(row, col));
}

// The cells in one direction from a cell to the edge of the grid, from step `first` on. `visit` may answer true to end.
template <class Grid, class Visit>
void eachOnRay(const Grid& g, int32_t row, int32_t col, int32_t dir, int32_t first, Visit visit) {
    if (dir < 0 || dir >= dirCount) return;
    for (int32_t i = first;; ++i) {
        auto cell = g.GetKorMapGird(row + i * dirRow[dir], col + i * dirCol[dir]);
        if (!cell || visit(cell)) return;
    }
}

// What becomes of a cell that a spreading search meets for the first time.
enum class Spread { past, on, end };

// Spreads from a cell to its neighbours and theirs, in the given order of directions. A cell passed over may be met
// again; the start is never met.
template <class Grid, class Dirs, class Visit>
void spread(const Grid& g, int32_t row, int32_t col, const Dirs& dirs, Visit visit) {
    std::array<RowCol, maxCells + 1> queue;
    std::bitset<maxCells> seen;
    if (auto start = g.GetKorMapGird(row, col)) seen.set(start->mapPos);
    queue[0] = {row, col};
    for (int32_t i = 0, count = 1; i < count; ++i) {
        for (int32_t d : dirs) {
            auto cell = g.GetKorMapGird(queue[i].row + dirRow[d], queue[i].col + dirCol[d]);
            if (!cell || seen[cell->mapPos]) continue;
            Spread next = visit(cell);
            if (next == Spread::end) return;
            if (next == Spread::past) continue;
            seen.set(cell->mapPos);
            queue[count++] = {cell->PosRow(), cell->PosCol()};
        }
    }
}

// The half of the grid ahead of a cell, the nearest first.
constexpr bool isAhead(RowCol from, int32_t dir, int32_t row, int32_t col) {
    return (row - from.row) * dirRow[dir] + (col - from.col) * dirCol[dir] > 0;
}
template <class Grid, class Visit>
void eachAhead(const Grid& g, RowCol from, int32_t dir, const DirList& dirs, Visit visit) {
    if (!g.GetKorMapGird(from.row + dirRow[dir], from.col + dirCol[dir])) return;
    spread(g, from.row, from.col, dirs, [&](const auto& cell) {
        if (!isAhead(from, dir, cell->PosRow(), cell->PosCol())) return Spread::past;
        visit(cell);
        return Spread::on;
    });
}

// A fan that opens in a direction: a quarter of the grid, the nearest first.
template <class Grid, class Visit> void eachInFan(const Grid& g, RowCol from, int32_t dir, int32_t range, Visit visit) {
    std::array<int32_t, 3> fan{dir, (dir + 1) % dirCount, (dir + 7) % dirCount};
    spread(g, from.row, from.col, fan, [&](const auto& cell) {
        if (range < 99 && GetDistance(from.row, from.col, cell->PosRow(), cell->PosCol()) > range) return Spread::past;
        visit(cell);
        return Spread::on;
    });
}

// ---- Orders

// Around a cell: first what lies ahead of who faces that way, last what lies behind.
constexpr int64_t facingKey(int32_t rows, RowCol from, int32_t facing, RowCol target) {
    int32_t d = GetDir(from.row, from.col, target.row, target.col);
    int64_t side = d == facing ? 0 : d == (facing + 4) % dirCount ? 2 : 1;
    return (((side << 4 | GetDirWeight(facing, d)) << 3 | d) << 16) + GetPosition(rows, target.row, target.col);
}

// The first direction with the most fighters, more than `held`. `find` lists those of a direction, `keep` takes a list
// that is longer than all before.
template <class List, class Find, class Keep>
int32_t mostIn(const DirList& dirs, const List& held, Find find, Keep keep) {
    int32_t best = -1;
    for (int32_t d : dirs) {
        auto there = find(d);
        if (there.size() <= held.size()) continue;
        keep(there);
        best = d;
    }
    return best;
}

// The direction with the most fighters ahead.
template <class Count> int32_t fullestHalf(Count count) {
    int32_t most = -1, best = 0;
    for (int32_t d = 0; d < dirCount; ++d) {
        int32_t n = count(d);
        if (n > most) most = n, best = d;
    }
    return best;
}

// ---- Where a card leads

// A charge: along each line somebody may be in the way. On the first line where that is a wanted one, the cell before.
template <class Grid, class InTheWay, class Wanted>
int32_t beforeFirstOnLine(const Grid& g, RowCol from, const DirList& dirs, InTheWay inTheWay, Wanted wanted) {
    for (int32_t d : dirs) {
        int32_t before = GetPosition(g.mapRowCount, from.row, from.col);
        bool found = false;
        eachOnRay(g, from.row, from.col, d, 1, [&](const auto& cell) {
            if (inTheWay(cell)) return found = wanted(cell), true;
            before = cell->mapPos;
            return false;
        });
        if (found) return before;
    }
    return -1;
}

// A leap: the empty cell with the most prey in reach, of equal ones the farthest. None is in reach from anywhere: -1.
template <class Grid, class IsEmpty, class CountPrey>
int32_t cellAmidPrey(const Grid& g, RowCol from, IsEmpty isEmpty, CountPrey countPrey) {
    int32_t most = 0, farthest = 0, pos = -1;
    eachCell(g, Area(g), [&](const auto& cell) {
        if (!isEmpty(cell)) return;
        int32_t n = countPrey(cell->PosRow(), cell->PosCol());
        int32_t distance = GetDistance(from.row, from.col, cell->PosRow(), cell->PosCol());
        if (n == 0 || n < most || (n == most && distance <= farthest)) return;
        most = n, farthest = distance, pos = cell->mapPos;
    });
    return pos;
}

template <class Grid, class IsEmpty> int32_t nearestEmptyCell(const Grid& g, RowCol from, IsEmpty isEmpty) {
    int32_t nearest = maxCells, pos = -1;
    eachCell(g, Area(g), [&](const auto& cell) {
        int32_t distance = GetDistance(from.row, from.col, cell->PosRow(), cell->PosCol());
        if (distance < nearest && isEmpty(cell)) nearest = distance, pos = cell->mapPos;
    });
    return pos;
}

template <class Grid, class IsEmpty> int32_t farthestEmptyCell(const Grid& g, RowCol from, IsEmpty isEmpty) {
    int32_t farthest = 0, pos = -1;
    eachCell(g, Area(g), [&](const auto& cell) {
        int32_t distance = GetDistance(from.row, from.col, cell->PosRow(), cell->PosCol());
        if (distance > farthest && isEmpty(cell)) farthest = distance, pos = cell->mapPos;
    });
    return pos;
}

// A flight: of the empty cells on lines from here, within a range, the farthest from a threat.
template <class Grid, class IsEmpty>
int32_t refuge(const Grid& g, RowCol from, const DirList& dirs, int32_t range, RowCol threat, IsEmpty isEmpty) {
    int32_t best = -1, pos = -1;
    for (int32_t d : dirs) {
        int32_t step = 0;
        eachOnRay(g, from.row, from.col, d, 1, [&](const auto& cell) {
            if (++step > range) return true;
            int32_t distance = GetDistance(threat.row, threat.col, cell->PosRow(), cell->PosCol());
            if (distance > best && isEmpty(cell)) best = distance, pos = cell->mapPos;
            return false;
        });
    }
    return pos;
}

// The cells on the line between two cells, both included.
template <class Grid, class Visit> void eachOnWay(const Grid& g, RowCol from, RowCol to, Visit visit) {
    eachOnRay(g, from.row, from.col, GetDir(from.row, from.col, to.row, to.col), 0, [&](const auto& cell) {
        visit(cell);
        return RowCol{cell->PosRow(), cell->PosCol()} == to;
    });
}

// A charge from eye to eye: of the open ones on lines from here, that with the most fighters beside the way.
template <class Grid, class IsOpenEye, class CountBeside>
int32_t bestEye(const Grid& g, RowCol from, int32_t facing, IsOpenEye isOpenEye, CountBeside countBeside) {
    int64_t least = 0;
    int32_t best = -1;
    for (int32_t d = 0; d < dirCount; ++d)
        eachOnRay(g, from.row, from.col, d, 1, [&](const auto& cell) {
            if (!isOpenEye(cell)) return false;
            RowCol eye{cell->PosRow(), cell->PosCol()};
            // The start's row goes with its column and the eye's row with its own: odd, but the rule.
            int64_t apart = std::max(std::abs(from.row - from.col), std::abs(eye.row - eye.col));
            int64_t key =
                (-int64_t{countBeside(eye)} << 40) + (apart << 32) + facingKey(g.mapRowCount, from, facing, eye);
            if (best < 0 || key < least) least = key, best = cell->mapPos;
            return false;
        });
    return best;
}

// ---- Whom cards reach

// Among whom a fighter looks for the weakest: those in reach; the marked ones within markRange as well; or, where there
// are any, only demons that are no clones.
enum class WeakPrey { inReach, alsoMarked, demons };
inline constexpr int32_t markRange = 10;
template <class Fighter> WeakPrey weakPreyOf(const Fighter& s) {
    if (s.HasBuff(BuffType::MinMie)) return WeakPrey::inReach;
    if (s.HasAbility(AbilityType::AttackDemonMark)) return WeakPrey::alsoMarked;
    return s.HasAbility(AbilityType::EYun) ? WeakPrey::demons : WeakPrey::inReach;
}

// Cards that attack at once don't touch it.
template <class Fighter> bool isWarded(const Fighter& s) {
    return s.HasBuff(BuffType::FouDing) || s.HasBuff(BuffType::PingFan);
}

// Cleansing cards reach fighters that no other card does.
constexpr bool cleanses(SkillType type) { return type == SkillType::JingHua || type == SkillType::TeamSkillJingHua; }

// A card belongs to a career; only that which blows up insects belongs to a race.
template <class HasRace> bool isOfUser(SkillType type, CareerRace needed, CareerRace career, HasRace hasRace) {
    return type == SkillType::YinBao ? hasRace(CareerRace::chongzu) : career == needed;
}

}  // namespace Korvane
