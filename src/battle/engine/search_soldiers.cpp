/*
 * Finds fighters by camp, range, career, buff or health, and picks targets among them. The usual
 * path is a walk over the fighters in an area, a filter, and then a sort, a cut to the best score
 * or a random draw. Lists come from the combat's found, and several methods open a step scope
 * around passing work, so a list that outlives such a scope must not grow inside it. Prey keeps
 * the possible targets of one fighter for repeated questions, and eachNextAttack uses the move
 * search to foresee whom each fighter will strike.
 */
#include "battle/engine/search.h"

namespace Korvane {
namespace {

// The attacker itself is never a target. With needYinShen CanFind alone decides; without it the
// fighter has to be alive and open to attack.
bool mayAttack(const KorSoldier* attacker, const KorSoldier* s, bool needYinShen) {
    return s != attacker && (needYinShen ? s->CanFind() : !s->IsDie() && s->CanBeAttack());
}

// Sort kinds other than normal and jump leave the list in the order it was found.
void sortTargets(KorCombat& c, const KorSoldier* attacker, int32_t row, int32_t col, Soldiers& list, KorSortType sort) {
    if (sort == KorSortType::normal) {
        sortBy(c, list, [&](KorSoldier* s) {
            // Distance fills the bits from 40 upward and the facing key those below, so facing
            // only decides between equal distances. That holds as long as the key stays under
            // 2^40, and the sum needs 64 bits.
            return (int64_t{GetDistance(attacker, s)} << 40) +
                   facingKey(attacker, row, col, {s->PosRow(), s->PosCol()});
        });
    } else if (sort == KorSortType::jump) {
        // The farthest first. Each pair is judged by the facing of its first: not an order, but the sort is fixed.
        listSort(list, [&](KorSoldier* a, KorSoldier* b) {
            if (int by = order(GetDistance(attacker, b), GetDistance(attacker, a))) return by;
            int32_t fromA = GetDir(a->PosRow(), a->PosCol(), row, col);
            int32_t fromB = GetDir(b->PosRow(), b->PosCol(), row, col);
            // The best case is the attacking cell lying behind a, the worst it lying in front of
            // a; the other directions rank between.
            auto side = [a](int32_t d) { return d == a->BackDir() ? 0 : d == a->dir ? 2 : 1; };
            if (int by = order(side(fromA), side(fromB))) return by;
            return fromA == fromB ? order(a->MapPos(), b->MapPos()) : order(fromA, fromB);
        });
    }
}

// Those for whom `test` holds, nearest or farthest from a fighter.
template <class Test> Soldiers atDistance(KorCombat& c, const KorSoldier* from, bool far, Test test) {
    Soldiers list = c.found<KorSoldier*>();
    eachSoldier(c, [&](KorSoldier* s) {
        if (test(s)) list.add(s);
    });
    // keepBest keeps the highest score, so the distance is negated to get the nearest. All that
    // tie stay in the list.
    keepBest(list, [&](KorSoldier* s) { return far ? GetDistance(from, s) : -GetDistance(from, s); });
    return list;
}

// Draws from the pool `count` times. Who does not fit stays in it and may be drawn again.
template <class Fits> Soldiers drawSome(KorCombat& c, Soldiers pool, int32_t count, Fits fits) {
    Soldiers list = c.found<KorSoldier*>();
    // Counts draws, not hits: with a count of 3 and one misfit drawn, two fighters come back, even
    // if more would have fitted.
    for (int32_t i = 0; i < count && !pool.empty(); ++i) {
        int32_t at = c.Random(0, pool.size());
        if (!fits(pool[at])) continue;
        list.add(pool[at]);
        pool.removeAt(at);
    }
    return list;
}

// An empty pool is caught before Random, so no number is drawn for it.
KorSoldier* drawOne(KorCombat& c, const Soldiers& pool) {
    return pool.empty() ? nullptr : pool[c.Random(0, pool.size())];
}

}  // namespace

// Records targets and their cells at this moment. Fighters who move or die later are not followed,
// so a Prey is good for one decision only.
Prey::Prey(KorCombat& c, const KorSoldier* from, SoldierCamp camp)
    : combat(c), attacker(from), found(c.found<Found>()) {
    eachPlace(c, Area(c), from->side(), camp, [&](int32_t place) {
        KorSoldier* s = c.fighterAt(place);
        // The row sits in the high bits of the place; taking it off leaves the column.
        int32_t row = place >> c.rowBits();
        if (mayAttack(from, s, false)) found.add({s, row, place - (row << c.rowBits())});
    });
}

int32_t Prey::count(int32_t row, int32_t col, int32_t range) const {
    int32_t n = 0;
    for (const Found& f : found) n += GetDistance(row, col, f.row, f.col) <= range;
    return n;
}

// Index of the first recorded target in range, not of the nearest, or -1.
int32_t Prey::first(int32_t row, int32_t col, int32_t range) const {
    for (int32_t i = 0; i < found.size(); ++i)
        if (GetDistance(row, col, found[i].row, found[i].col) <= range) return i;
    return -1;
}

KorSoldier* Prey::best(int32_t row, int32_t col, int32_t range, KorSortType sort, bool butPrisoners) const {
    // Most useful when many cells are tried in a row: without anyone in range no list is built or
    // sorted.
    if (!within(row, col, range)) return nullptr;
    // The list below is needed only within this call; just a fighter pointer leaves it.
    ArenaScope scope = combat.step();
    Soldiers list = combat.found<KorSoldier*>();
    for (const Found& f : found)
        if (GetDistance(row, col, f.row, f.col) <= range) list.add(f.soldier);
    sortTargets(combat, attacker, row, col, list, sort);
    // The list is sorted, so the first one allowed is the best. With butPrisoners the result is
    // null when everyone in range is a prisoner.
    for (KorSoldier* s : list)
        if (!butPrisoners || !s->HasBuff(BuffType::Prison)) return s;
    return nullptr;
}

// Tells of each fighter that can act together with the target it has where it stands and the one
// it would have after moving. Either may be null, but not both.
void eachNextAttack(KorCombat& c, Func<void(KorSoldier*, KorSoldier*, KorSoldier*)> tell) {
    eachSoldier(c, [&](KorSoldier* s) {
        ArenaScope scope = c.step();
        KorSoldier* now = s->FindAttackTarget();
        if (!s->CanGoTurn()) return;
        KorSoldier* moved = nullptr;
        List<XyNode> path = c.found<XyNode>();
        // moved goes in as null, as the jump search needs. A target counts only with a cell to
        // strike it from, so it is dropped when the position is negative.
        if (c.GetMovePosition(s, moved, path) < 0) moved = nullptr;
        if (now || moved) tell(s, now, moved);
    });
}

Soldiers KorCombat::GetSoldierCamp(const KorSoldier* s, int32_t row, int32_t col, int32_t range, SoldierCamp camp,
                                   bool selectYinShen) {
    return GetSoldierCamp(s->side(), row, col, range, camp, selectYinShen);
}

Soldiers KorCombat::GetSoldierCamp(const KorTeam* side, int32_t row, int32_t col, int32_t range, SoldierCamp camp,
                                   bool selectYinShen) {
    Soldiers list = found<KorSoldier*>();
    list.reserve(16);
    eachSoldier(*this, {*this, row, col, range}, OfCamp{side, camp, selectYinShen},
                [&](KorSoldier* s) { list.add(s); });
    return list;
}

Soldiers KorCombat::GetSoldierCampAll(const KorTeam* side, int32_t row, int32_t col, int32_t range,
                                      bool selectYinShen) {
    Soldiers list = found<KorSoldier*>();
    eachSoldier(*this, {*this, row, col, range}, side, SoldierCamp::all, [&](KorSoldier* s) {
        // Hidden fighters are listed on request or when they belong to the asking side.
        if (s->CanFind() && (selectYinShen || s->side() == side || !s->IsYinShen())) list.add(s);
    });
    return list;
}

Soldiers KorCombat::GetSoldierCampByCareer(const KorSoldier* s, int32_t row, int32_t col, int32_t range,
                                           SoldierCamp camp, const List<CareerRace>& careers, bool iscancontainmine) {
    Soldiers list = GetSoldierCamp(s, row, col, range, camp, true);
    list.removeIf([&](KorSoldier* t) {
        if (t == s && !iscancontainmine) return true;
        // Every career in the list has to match. An empty list of careers turns nobody away.
        return !std::all_of(careers.begin(), careers.end(), [t](CareerRace c) { return t->IsCareerRace(c); });
    });
    return list;
}

Soldiers KorCombat::GetSoldierCampInPointsRange(const KorSoldier* s, int32_t range, const List<int32_t>& points,
                                                SoldierCamp camp, bool selectYinShen) {
    // Starts from a range wide enough for the whole grid and then drops those far from all the
    // points. A fighter near several points still comes once, and without points the result is
    // empty.
    Soldiers list = GetSoldierCamp(s, 0, 0, maxCells, camp, selectYinShen);
    list.removeIf([&](KorSoldier* t) {
        auto near = [&](int32_t pos) { return GetDistance(mapRowCount, t->MapPos(), pos) <= range; };
        return std::none_of(points.begin(), points.end(), near);
    });
    return list;
}

// Gathers whoever mayAttack lets through and sorts them, so with the normal sort the first entry
// is the nearest target, facing deciding between equals.
Soldiers KorCombat::GetAttackSoldierCamp(const KorSoldier* s, int32_t row, int32_t col, int32_t range, SoldierCamp camp,
                                         KorSortType sort, bool needYinShen) {
    Soldiers list = found<KorSoldier*>();
    eachSoldier(*this, {*this, row, col, range}, s->side(), camp, [&](KorSoldier* t) {
        if (mayAttack(s, t, needYinShen)) list.add(t);
    });
    sortTargets(*this, s, row, col, list, sort);
    return list;
}

// Finds the head of the sorted target list in one walk, without building that list.
KorSoldier* KorCombat::nearestAttackable(const KorSoldier* s, int32_t range, SoldierCamp camp) {
    int32_t row = s->PosRow(), col = s->PosCol(), distance = 0;
    int64_t facing = 0;
    KorSoldier* first = nullptr;
    bool tie = false;  // one stands in for another
    eachSoldier(*this, {*this, row, col, range}, s->side(), camp, [&](KorSoldier* t) {
        int32_t d = GetDistance(s, t);
        // The cheap distance test comes first, so those farther than the present best are not
        // examined further.
        if ((first && d > distance) || !mayAttack(s, t, false)) return;
        int64_t f = facingKey(s, row, col, {t->PosRow(), t->PosCol()});
        // At equal distance a greater facing key loses and an equal one only marks a tie. A better
        // fighter found later clears the mark.
        if (first && d == distance && f >= facing) return void(tie |= f == facing);
        first = t, distance = d, facing = f, tie = false;
    });
    // With equal keys the outcome rests on how the sort treats equals, so the sorted list itself
    // is asked. It cannot be empty here, as the tied fighters are in it.
    return tie ? GetAttackSoldierCamp(s, row, col, range, camp)[0] : first;
}

Soldiers KorCombat::GetHasAnyBuffSolider(const KorSoldier* s, int32_t row, int32_t col, int32_t range, SoldierCamp camp,
                                         BuffType type) {
    Soldiers list = GetAttackSoldierCamp(s, row, col, range, camp);
    list.removeIf([type](KorSoldier* t) { return !t->HasBuff(type); });
    return list;
}

KorSoldier* KorCombat::GetRandomSoldierByCamp(const KorSoldier* s, int32_t row, int32_t col, int32_t range,
                                              SoldierCamp camp) {
    return drawOne(*this, GetSoldierCamp(s, row, col, range, camp));
}

KorSoldier* KorCombat::GetRandomSoldierByCampOther(const KorSoldier* s, int32_t row, int32_t col, int32_t range,
                                                   SoldierCamp camp, const KorSoldier* other) {
    Soldiers pool = GetSoldierCamp(s, row, col, range, camp);
    // Taken out before the draw, so one draw is enough. A null other removes nobody.
    pool.removeIf([other](KorSoldier* t) { return t == other; });
    return drawOne(*this, pool);
}

Soldiers KorCombat::GetRandomSoldiersByCamp(const KorSoldier* s, int32_t row, int32_t col, int32_t range,
                                            SoldierCamp camp, int32_t count) {
    // Null careers means that any career will do.
    return GetRandomSoldiersByCampCareer(s, row, col, range, camp, count, nullptr);
}

Soldiers KorCombat::GetRandomSoldiersByCampCareer(const KorSoldier* s, int32_t row, int32_t col, int32_t range,
                                                  SoldierCamp camp, int32_t count, const List<CareerRace>* careers) {
    return drawSome(*this, GetSoldierCamp(s, row, col, range, camp), count, [careers](KorSoldier* t) {
        auto has = [t](CareerRace c) { return t->IsCareerRace(c); };
        // One matching career is enough here, while GetSoldierCampByCareer asks for all. A list
        // that is given but empty lets nobody through.
        return t->CanBeTakenAway() && (!careers || std::any_of(careers->begin(), careers->end(), has));
    });
}

Soldiers KorCombat::GetRangeEnemiesCountMySoldiers(const Soldiers& list, int32_t range, SoldierCamp camp) {
    Soldiers best = found<KorSoldier*>();
    // Works on a copy, since keepBest cuts down the list it gets.
    best.addAll(list);
    keepBest(best, [&](KorSoldier* s) {
        // The camp is judged from the side of each listed fighter, not from that of a common
        // asker.
        return countSoldiers(*this, {*this, s->PosRow(), s->PosCol(), range}, {s->side(), camp, true});
    });
    return best;
}

KorSoldier* KorCombat::FindFarthestSoldier(const KorSoldier* s, SoldierCamp camp) {
    Soldiers list = FindFarthestSoldiers(s, camp);
    // Only the first of the farthest is looked at: if it is warded the answer is null, even when
    // another stands equally far.
    if (list.empty() || isWarded(*list[0])) return nullptr;
    return list[0];
}

Soldiers KorCombat::FindFarthestSoldiers(const KorSoldier* s, SoldierCamp camp) {
    return atDistance(*this, s, true,
                      [&](KorSoldier* t) { return IsCamp(s, t, camp) && t->CanBeAttack() && !t->IsLingTi(); });
}

KorSoldier* KorCombat::FindFurthestSoldier(const KorSoldier* s, SoldierCamp camp) {
    // Looser than FindFarthestSoldier: it asks for the camp alone, not whether the fighter can be
    // attacked, and leaves out the asker.
    Soldiers list = atDistance(*this, s, true, [&](KorSoldier* t) { return t != s && IsCamp(t, s, camp); });
    return list.empty() ? nullptr : list[0];
}

KorSoldier* KorCombat::GetFarstSoldierByGrids(const KorSoldier* s, SoldierCamp camp, const Cells& grids, bool isFar) {
    Soldiers list = found<KorSoldier*>();
    for (KorMapGird* g : grids) {
        KorSoldier* t = g->soldier;
        // Without isFar, fighters more than 10 away are not considered.
        if (t && IsCamp(s, t, camp) && t->CanBeAttack() && (isFar || GetDistance(s, t) <= 10)) list.add(t);
    }
    keepBest(list, [&](KorSoldier* t) { return isFar ? GetDistance(s, t) : -GetDistance(s, t); });
    // Those left are all equally far, so the facing key decides among them.
    sortBy(*this, list, [&](KorSoldier* t) {
        return facingKey(s, s->PosRow(), s->PosCol(), {t->PosRow(), t->PosCol()});
    });
    return list.empty() ? nullptr : list[0];
}

// Who else attacks `s`, whom `limit` has just attacked.
KorSoldier* KorCombat::FindNearlySoldier(KorSoldier* s, int32_t row, int32_t col, KorSoldier* limit) {
    auto reaches = [](KorSoldier* t, int32_t distance) { return distance <= t->AttackRange; };
    auto reachesCell = [&](KorSoldier* t) { return reaches(t, GetDistance(t->PosRow(), t->PosCol(), row, col)); };
    auto goblinNear = [&](KorSoldier* t) {
        return t->IsCareerRace(CareerRace::gebulin) && reaches(t, GetDistance(t, s));
    };
    auto asLimit = [limit](KorSoldier* t) {
        return t != limit && t->AttackSoldierCamp() == limit->AttackSoldierCamp();
    };

    // With a limit, the goblins come from the team of limit; without one, from the enemies of s.
    Soldiers goblins = limit ? GetSoldierCamp(limit, row, col, 10, SoldierCamp::team, true)
                             : GetSoldierCamp(s, row, col, 10, SoldierCamp::enemy, true);
    goblins.removeIf([&](KorSoldier* t) { return t == limit || !goblinNear(t); });
    // Negated so that the strongest physical attack comes first.
    sortBy(*this, goblins, [](KorSoldier* t) { return -int64_t{t->GetProperty(PropertyType::PhysicalAttack)}; });
    if (!goblins.empty()) return goblins[0];

    KorSoldier* ahead = GetSoldierByPos(s->PosRow() + dirRow[s->dir], s->PosCol() + dirCol[s->dir]);
    if (ahead && ahead->CanGoTurn() && reachesCell(ahead) && IsCamp(s, ahead, SoldierCamp::enemy) &&
        (!limit || asLimit(ahead))) {
        Soldiers enemies = GetSoldierCamp(s, 0, 0, maxCells, SoldierCamp::enemy, true);
        // The limit was taken out of the goblins above but can still count here: if it is itself a
        // goblin in reach of s, the fighter ahead is passed over and the draw below decides.
        if (std::none_of(enemies.begin(), enemies.end(), goblinNear)) return ahead;
    }

    // Widens the circle one step at a time, so somebody nearer is preferred and chance decides
    // only within a circle.
    for (int32_t range = 1; range < mapColCount; ++range) {
        Soldiers pool = GetSoldierCamp(s, row, col, range, s->AttackSoldierCamp());
        while (!pool.empty()) {
            int32_t at = Random(0, pool.size());
            KorSoldier* drawn = pool[at];
            // limit is tested before asLimit, which reads through it; without a limit this stage
            // returns nobody.
            if (drawn->CanGoTurn() && reachesCell(drawn) && limit && asLimit(drawn)) return drawn;
            // A rejected fighter leaves the pool, which is what ends the loop.
            pool.removeAt(at);
        }
    }
    return nullptr;
}

KorSoldier* KorCombat::FindHpLeastSoldier(KorSoldier* s, int32_t range, bool ignoreSelf) {
    SoldierCamp camp = s->AttackSoldierCamp();
    Soldiers pool = GetAttackSoldierCamp(s, s->PosRow(), s->PosCol(), range, camp);
    const WeakPrey prey = weakPreyOf(*s);
    if (prey == WeakPrey::alsoMarked) {
        Soldiers marked = GetHasAnyBuffSolider(s, s->PosRow(), s->PosCol(), markRange, camp, BuffType::DemonMark);
        sortBy(*this, marked, [](KorSoldier* t) {
            // Most marks first. MapPos is smaller than maxCells, so it decides only between equal
            // counts: 3 marks always sort before 2.
            return -int64_t{t->GetBuffOverlyingByType(BuffType::DemonMark)} * maxCells + t->MapPos();
        });
        for (KorSoldier* t : marked)
            if (!pool.has(t)) pool.add(t);
    } else if (prey == WeakPrey::demons) {
        auto demon = [](KorSoldier* t) { return t->IsCareerRace(CareerRace::emo) && !t->IsClone(); };
        // Narrows the pool only if it holds a demon that is no clone; otherwise all targets stay.
        if (std::any_of(pool.begin(), pool.end(), demon)) pool.removeIf([&](KorSoldier* t) { return !demon(t); });
    }
    pool.removeIf([&](KorSoldier* t) { return (ignoreSelf && t == s) || !t->CanBeAttack(); });
    // The lowest share of health wins, not the lowest number. On a tie the first in the pool is
    // returned.
    keepBest(pool, [](KorSoldier* t) { return -t->HpPercent(); });
    return pool.empty() ? nullptr : pool[0];
}

// Counts the damage that is still to come.
KorSoldier* KorCombat::FindReallyHpLeastSoldier(KorSoldier* s, SoldierCamp camp, int32_t range, bool ignoreSelf) {
    Soldiers list = found<KorSoldier*>();
    eachSoldier(*this, {*this, s->PosRow(), s->PosCol(), range}, s->side(), camp, [&](KorSoldier* t) {
        if (t->CanBeAttack() && !(ignoreSelf && t == s)) list.add(t);
    });
    keepBest(list, [](KorSoldier* t) {
        KorBuffImpact* delayed = t->GetBuffImpact(BuffType::DelayDamage);
        int32_t most = t->MaxHp();
        // With 500 health, 200 still to come and a maximum of 1000, the fighter counts as 300 of
        // 1000 and is chosen before one with 400 and nothing pending. The 64-bit type leaves room
        // for the factor below.
        int64_t left = std::min(wrapSub(t->hp, delayed ? delayed->GetParam(intParam) : 0), most);
        return -ratio(left * 10000, most);
    });
    return list.empty() ? nullptr : list[0];
}

Soldiers KorCombat::GetDemonMarkMostCount(const Soldiers& list) {
    // Only bearers of the mark are compared, so if there are none the result is empty and not a
    // tie between all.
    Soldiers marked = found<KorSoldier*>();
    for (KorSoldier* s : list)
        if (s->HasBuff(BuffType::DemonMark)) marked.add(s);
    keepBest(marked, [](KorSoldier* s) { return s->GetBuffOverlyingByType(BuffType::DemonMark); });
    return marked;
}

Soldiers KorCombat::GetBestSoldierByProperty(const KorTeam* side, SoldierCamp camp, PropertyType type) {
    Soldiers list = found<KorSoldier*>();
    eachSoldier(*this, Area(*this), side, camp, [&](KorSoldier* s) { list.add(s); });
    sortBy(*this, list, [type](KorSoldier* s) { return -int64_t{s->GetProperty(type)}; });
    return list;
}

// Plays through the next attack of each fighter and keeps those who would strike s from where they
// stand or after moving. A fighter is told of at most once, so the space reserved suffices.
Soldiers KorCombat::GetWillAttackMeSoldiers(KorSoldier* s) {
    Soldiers list = found<KorSoldier*>();
    list.reserve(cells.size());  // it must not grow while others search
    eachNextAttack(*this, [&list, s](KorSoldier* attacker, KorSoldier* now, KorSoldier* moved) {
        if (now == s || moved == s) list.add(attacker);
    });
    return list;
}

Soldiers KorCombat::GetSoldiersByPos(const KorSoldier* s, int32_t row, int32_t col, int32_t dir, int32_t count,
                                     SoldierCamp camp) {
    SortDir(mFindDir, dir);
    Soldiers list = found<KorSoldier*>();
    // Needed because the size is tested after adding: with a count of 0 the first match would
    // still get in.
    if (count <= 0) return list;
    spread(*this, row, col, mFindDir, [&](KorMapGird* g) {
        if (g->soldier && IsCamp(s, g->soldier, camp)) list.add(g->soldier);
        return list.size() < count ? Spread::on : Spread::end;
    });
    return list;
}

// Null stands both for a cell off the grid and for one without a fighter.
KorSoldier* KorCombat::GetSoldierByPos(int32_t row, int32_t col) const {
    KorMapGird* g = GetKorMapGird(row, col);
    return g ? g->soldier : nullptr;
}

}  // namespace Korvane
