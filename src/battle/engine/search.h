// What the searches of a battle are made of. Whole-grid searches go row by row, and the first found wins ties.
#pragma once
#include <algorithm>
#include <bit>

#include "battle/engine/combat.h"
#include "battle/engine/core/sort.h"
#include "battle/engine/rules.h"
#include "battle/engine/shared_rules.h"

namespace Korvane {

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

inline RowCol placeOf(const KorSoldier* s) { return {s->PosRow(), s->PosCol()}; }
inline int64_t facingKey(const KorSoldier* s, int32_t row, int32_t col, RowCol target) {
    return facingKey(s->combat().mapRowCount, {row, col}, s->dir, target);
}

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
