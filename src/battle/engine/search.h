// What the searches of a battle are made of. Whole-grid searches go row by row, and the first found wins ties.
#pragma once
#include <algorithm>
#include <bit>
#include <bitset>

#include "battle/engine/combat.h"
#include "battle/engine/core/sort.h"
#include "battle/engine/rules.h"

namespace Korvane {

// A part of the grid.
struct Area {
    int32_t top = 0, bottom, left = 0, right;

    explicit Area(const KorCombat& c) : bottom(c.mapRowCount - 1), right(c.mapColCount - 1) {}
    // Within a distance of a cell, which may lie outside.
    [[gnu::always_inline]] Area(const KorCombat& c, int32_t row, int32_t col, int32_t range) : Area(c) {
        range = std::clamp(range, -1, maxCells);
        top = std::max(row - range, top), bottom = std::min(row + range, bottom);
        left = std::max(col - range, left), right = std::min(col + range, right);
    }
    // In front of a fighter or behind it, without its own row or column.
    Area(const KorCombat& c, const KorSoldier* s, bool isFront) : Area(c) {
        switch (isFront ? s->dir : s->BackDir()) {
            case 2: top = s->PosRow() + 1; break;
            case 6: bottom = s->PosRow() - 1; break;
            case 3:
            case 4:
            case 5: right = s->PosCol() - 1; break;
            default: left = s->PosCol() + 1;
        }
    }
};

template <class Visit> void eachCell(const KorCombat& c, Area in, Visit visit) {
    for (int32_t row = in.top; row <= in.bottom; ++row)
        for (int32_t col = in.left; col <= in.right; ++col) visit(c.GetMapGirds()[row * c.mapColCount + col]);
}

// The places of a camp's fighters, as a side sees it.
template <class Visit> void eachPlace(const KorCombat& c, Area in, const KorTeam* side, SoldierCamp camp, Visit visit) {
    if (in.left > in.right || in.top > in.bottom) return;
    const int32_t rowBits = c.rowBits(), first = in.top << rowBits, last = ((in.bottom + 1) << rowBits) - 1;
    const uint64_t everyRow = rowBits == 3 ? 0x0101010101010101 : 0x0001000100010001;
    const uint64_t columns = ((2u << in.right) - (1u << in.left)) * everyRow;
    const KorCombat::Places& places = c.placesOf(side, camp);
    for (int32_t i = first / 64; i <= last / 64; ++i) {
        uint64_t on = places[i] & columns;
        if (i == first / 64) on &= ~uint64_t{0} << first % 64;
        if (i == last / 64) on &= ~uint64_t{0} >> (63 - last % 64);
        for (; on; on &= on - 1) visit(i * 64 + std::countr_zero(on));
    }
}
template <class Visit>
void eachSoldier(const KorCombat& c, Area in, const KorTeam* side, SoldierCamp camp, Visit visit) {
    eachPlace(c, in, side, camp, [&](int32_t place) { visit(c.fighterAt(place)); });
}
template <class Visit> void eachSoldier(const KorCombat& c, Visit visit) {
    eachSoldier(c, Area(c), c.teamList[0], SoldierCamp::all, visit);
}

// The cells in one direction from a cell to the edge of the grid, from step `first` on. `visit` may answer true to end.
template <class Visit>
void eachOnRay(const KorCombat& c, int32_t row, int32_t col, int32_t dir, int32_t first, Visit visit) {
    if (dir < 0 || dir >= dirCount) return;
    for (int32_t i = first;; ++i) {
        KorMapGird* g = c.GetKorMapGird(row + i * dirRow[dir], col + i * dirCol[dir]);
        if (!g || visit(g)) return;
    }
}

// What becomes of a cell that a spreading search meets for the first time.
enum class Spread { past, on, end };

// Spreads from a cell to its neighbours and theirs, in the given order of directions. A cell passed over may be met
// again; the start is never met.
template <class Dirs, class Visit>
void spread(const KorCombat& c, int32_t row, int32_t col, const Dirs& dirs, Visit visit) {
    std::array<RowCol, maxCells + 1> queue;
    std::bitset<maxCells> seen;
    if (KorMapGird* start = c.GetKorMapGird(row, col)) seen.set(start->mapPos);
    queue[0] = {row, col};
    for (int32_t i = 0, count = 1; i < count; ++i) {
        for (int32_t d : dirs) {
            KorMapGird* g = c.GetKorMapGird(queue[i].row + dirRow[d], queue[i].col + dirCol[d]);
            if (!g || seen[g->mapPos]) continue;
            Spread next = visit(g);
            if (next == Spread::end) return;
            if (next == Spread::past) continue;
            seen.set(g->mapPos);
            queue[count++] = {g->PosRow(), g->PosCol()};
        }
    }
}

// Fighters of a camp that take part in the battle, as a side sees it.
struct OfCamp {
    const KorTeam* side;
    SoldierCamp camp;
    bool yinShen = false;  // invisible ones too

    bool operator()(const KorSoldier* s) const { return IsCamp(side, s->side(), camp) && active(s); }
    bool active(const KorSoldier* s) const { return s->CanFind() && (yinShen || !s->IsYinShen()); }
};

template <class Visit> void eachSoldier(const KorCombat& c, Area in, const OfCamp& wanted, Visit visit) {
    eachSoldier(c, in, wanted.side, wanted.camp, [&](KorSoldier* s) {
        if (wanted.active(s)) visit(s);
    });
}
inline int32_t countSoldiers(const KorCombat& c, Area in, const OfCamp& wanted) {
    int32_t n = 0;
    eachSoldier(c, in, wanted, [&](KorSoldier*) { ++n; });
    return n;
}

// The items with the best score, in their order.
template <class T, class Score> void keepBest(List<T>& list, Score score) {
    int64_t best = 0;
    int32_t kept = 0;
    for (int32_t i = 0; i < list.size(); ++i) {
        int64_t n = score(list[i]);
        if (i && n < best) continue;
        if (i && n > best) kept = 0;
        best = n;
        list[kept++] = list[i];
    }
    list.cutTo(kept);
}

// Sorts by a value that is worked out once for each item, lowest first.
template <class T, class Key> void sortBy(KorCombat& c, List<T>& list, Key key) {
    if (list.size() < 2) return;
    struct Keyed {
        int64_t key;
        T item;
    };
    ArenaScope scope = c.step();
    List<Keyed> keyed = c.found<Keyed>();
    keyed.reserve(list.size());
    for (const T& item : list) keyed.add({key(item), item});
    listSort(keyed, [](const Keyed& a, const Keyed& b) { return order(a.key, b.key); });
    for (int32_t i = 0; i < list.size(); ++i) list[i] = keyed[i].item;
}

// The order around an origin: first who stands ahead of `s`, last who stands behind it.
int64_t facingKey(const KorSoldier* s, int32_t row, int32_t col, RowCol target);

// Whom a fighter may attack, wherever it stands: for searches that try many cells.
class Prey {
public:
    Prey(KorCombat& c, const KorSoldier* attacker, SoldierCamp camp);

    bool empty() const { return found.empty(); }
    int32_t count(int32_t row, int32_t col, int32_t range) const;
    bool within(int32_t row, int32_t col, int32_t range) const { return first(row, col, range) >= 0; }
    // Whom it would attack from a cell; null: none in reach. Prisoners may be left out.
    KorSoldier* best(int32_t row, int32_t col, int32_t range, KorSortType sort, bool butPrisoners = false) const;

private:
    struct Found {
        KorSoldier* soldier;
        int32_t row, col;  // of its cell
    };
    int32_t first(int32_t row, int32_t col, int32_t range) const;

    KorCombat& combat;
    const KorSoldier* attacker;
    List<Found> found;
};

// Tells for each fighter that may act whom it would attack next: where it stands, and after its move. Either may be
// null.
void eachNextAttack(KorCombat& c, Func<void(KorSoldier*, KorSoldier*, KorSoldier*)> tell);

}  // namespace Korvane
