#include "battle/play/field/battle_searches.h"

#include <functional>
#include <optional>

#include "battle/engine/target_rules.h"
#include "battle/play/field/battle_actor.h"
#include "battle/play/field/battle_field_controller.h"

namespace game::BattleFormationHelper {

namespace {

using Korvane::AbilityType;
using Korvane::Area;
using Korvane::BuffType;
using Korvane::DirList;
using Korvane::RowCol;

// The grid as the engine numbers it: its rules, and how they settle ties, are then the same for either side.
struct Grid {
    std::int32_t mapRowCount = RowCount, mapColCount = ColCount;
    std::optional<Korvane::XyNode> GetKorMapGird(int row, int col) const {
        if (!IsInField(row, col)) return {};
        return Korvane::XyNode{GetMapPos(row, col), RowCount};
    }
};
using GridCell = std::optional<Korvane::XyNode>;

int shown(const GridCell& cell) { return HomeCourtPos(cell->mapPos); }
RowCol placeOf(int pos) { return GetXy(HomeCourtPos(pos)); }

BattleActor* actorOn(int pos) { return BattleFieldController::Inst().GetActorByPos(pos); }
engine::Object* pointOf(int pos) { return BattleFieldController::Inst().GetFieldPos(pos); }

bool isFree(int pos) {
    const BattleFieldGridInfo* ground = BattleFieldController::Inst().GetMapGrid(pos);
    return !actorOn(pos) && !(ground && ground->mapBombType == BattleFieldGridInfo::Bomb::yinbaobomb);
}
bool isEmpty(const GridCell& cell) { return isFree(shown(cell)); }

// As the engine numbers them, for who faces that way on the screen.
DirList directions(void (*sort)(DirList&, std::int32_t), int facing) {
    DirList dirs{0, 1, 2, 3, 4, 5, 6, 7};
    sort(dirs, HomeCourtDir(facing));
    return dirs;
}

// In the engine's scan order.
template <class Test> Cells cellsWhere(Area in, Test test) {
    Cells cells;
    eachCell(Grid(), in, [&](const GridCell& cell) {
        if (test(shown(cell))) cells.push_back(shown(cell));
    });
    return cells;
}
template <class Test> Cells cellsWhere(Test test) { return cellsWhere(Area(Grid()), test); }
Cells cellsIn(Area in) {
    return cellsWhere(in, [](int) { return true; });
}

// Those of one side on these cells that searches may find.
BattleActors findable(const Cells& cells, bool isMy) {
    BattleActors found;
    for (const int cell : cells)
        if (BattleActor* actor = actorOn(cell); actor && actor->IsMyTeam == isMy && actor->CanSearch())
            found.push_back(actor);
    return found;
}

Cells fan(int dir, int from) {  // as the engine numbers directions
    Cells cells;
    Korvane::eachInFan(Grid(), placeOf(from), dir, ColCount,
                       [&](const GridCell& cell) { cells.push_back(shown(cell)); });
    return cells;
}

// How far somebody on `from` has to turn to see `cell`, and what settles ties.
auto turnKey(int from, int facing, int cell) {
    return Korvane::facingKey(RowCount, placeOf(from), HomeCourtDir(facing), placeOf(cell));
}
auto nearKey(int from, int facing, int cell) { return std::pair(GetDistance(from, cell), turnKey(from, facing, cell)); }

template <class List, class Key> void sortBy(List& list, Key key) { std::ranges::stable_sort(list, {}, key); }

// The first with the least key, or `none`.
template <class List, class Key> auto leastBy(const List& list, Key key, typename List::value_type none) {
    return list.empty() ? none : *std::ranges::min_element(list, {}, key);
}

}  // namespace

// ---- orders

void SortActorList(const BattleActor& actor, BattleActors& list) {
    const bool hunts = Korvane::weakPreyOf(actor) == Korvane::WeakPrey::alsoMarked;
    sortBy(list, [&actor, hunts](const BattleActor* other) {
        const BattleBuffInst* mark = hunts ? other->GetBuff(BuffType::DemonMark) : nullptr;
        return std::pair(mark ? -mark->BuffCount : 0, nearKey(actor.RawPos, actor.Dir, other->RawPos));
    });
}

void SortActorList(int pos, int dir, BattleActors& list) {
    sortBy(list, [=](const BattleActor* other) { return nearKey(pos, dir, other->RawPos); });
}

int SortGridsBySoldier(Cells& maps, int soldierPos) {
    if (maps.empty()) return -1;
    const int outward = GetCol(maps.front()) < GetCol(soldierPos) ? 1 : -1;
    sortBy(maps, [=](int cell) {
        return std::tuple(outward * GetCol(cell), -std::abs(GetRow(cell) - GetRow(soldierPos)), cell);
    });
    return maps.front();
}

// ---- cells

Cells GetRound(int mapPos, int range) {
    const RowCol at = placeOf(mapPos);
    return cellsIn({Grid(), at.row, at.col, range});
}

Cells GetColumnPos(int mapPos) {
    return cellsWhere([=](int cell) { return GetCol(cell) == GetCol(mapPos); });
}

Cells FindMapGridByLine(int dir, int mapPos) {
    Cells line;
    const RowCol at = placeOf(mapPos);
    Korvane::eachOnRay(Grid(), at.row, at.col, HomeCourtDir(dir), 1, [&](const GridCell& cell) {
        line.push_back(shown(cell));
        return false;
    });
    return line;
}

std::vector<engine::Object*> FindTransformByShanXing(int dir, int mapPos) {
    std::vector<engine::Object*> points;
    for (const int cell : fan(HomeCourtDir(dir), mapPos))
        if (engine::Object* point = pointOf(cell)) points.push_back(point);
    return points;
}

Cells GetMapPosByWay(const BattleActor& target, bool isFront) {
    return cellsIn({Grid(), placeOf(target.RawPos), HomeCourtDir(isFront ? target.Dir : target.BackDir())});
}

engine::Object* GetMapGirdByDir(int pos, int dir) {
    const Cells line = FindMapGridByLine(dir, pos);
    return pointOf(line.empty() ? pos : line.back());
}

// ---- fighters

BattleActors GetAttackSoldierCamp(const BattleActor* findActor, int mapPos, int range, bool isMy) {
    BattleActors camp = findable(GetRound(mapPos, std::min(range, ColCount)), isMy);
    std::erase(camp, findActor);
    return camp;
}

BattleActors GetAttackSoldierCamp(const BattleActor& actor, bool ignoreRange) {
    BattleActors camp =
        GetAttackSoldierCamp(&actor, actor.RawPos, ignoreRange ? ColCount : actor.AttackRange(), !actor.IsMyTeam);
    SortActorList(actor, camp);
    return camp;
}

BattleActors GetAttackSoldierCamp(int pos, int dir, const BattleActor& actor, bool ignoreRange) {
    BattleActors camp =
        GetAttackSoldierCamp(&actor, pos, ignoreRange ? ColCount : actor.AttackRange(), !actor.IsMyTeam);
    SortActorList(pos, dir, camp);
    return camp;
}

BattleActors GetFriendlySoldierCamp(const BattleActor& actor, int range) {
    BattleActors camp = GetAttackSoldierCamp(&actor, actor.RawPos, range ? range : actor.AttackRange(), actor.IsMyTeam);
    SortActorList(actor, camp);
    return camp;
}

BattleActors GetSoldierCampByCareer(const BattleActor* findActor, int mapPos, int range, bool isMy, int career) {
    BattleActors camp = GetAttackSoldierCamp(findActor, mapPos, range, isMy);
    std::erase_if(camp, [=](const BattleActor* one) { return one->GetCareer() != career; });
    return camp;
}

BattleActors GetPrioritySoldierCamp(const BattleActor& actor) {
    using Korvane::CareerRace;
    const bool abilities = !Korvane::isSilenced(actor);
    const Korvane::Urges urges{.assassin = actor.IsCareerRace(int(CareerRace::cike)),
                               .marks = abilities && actor.HasAbility(AbilityType::AttackDemonMark),
                               .demons = abilities && actor.HasAbility(AbilityType::EYun),
                               .awake = false,  // no record tells an ability's level
                               .isPartner = actor.mPartner != nullptr};
    const auto inReach = [&actor](int range) {
        BattleActors camp = GetAttackSoldierCamp(&actor, actor.RawPos, range, !actor.IsMyTeam);
        SortActorList(actor.RawPos, actor.Dir, camp);
        return camp;
    };
    BattleActor* const favourite = Korvane::favouriteTarget(
        urges, actor.AttackRange(),
        [&](BuffType mark, int range) {
            BattleActors marked = inReach(range);
            std::erase_if(marked, [mark](const BattleActor* one) { return !one->HasBuff(mark); });
            return leastBy(
                marked, [mark](const BattleActor* one) { return -one->GetBuff(mark)->BuffCount; }, nullptr);
        },
        [&] { return inReach(actor.AttackRange()); },
        [](const BattleActor* one) {
            return Korvane::PreyKind{one->IsCareerRace(int(CareerRace::emo)), one->IsClone, one->IsSummon};
        });
    return favourite ? BattleActors{favourite} : BattleActors();
}

BattleActors GetSoldierCampInPointsRange(int range, const Cells& points, bool isMy, bool selectYinShen) {
    const auto reached = [&](int cell) {
        return std::ranges::any_of(points, [=](int point) { return GetDistance(cell, point) <= range; });
    };
    BattleActors camp;
    for (const int cell : cellsWhere(reached))
        if (BattleActor* one = actorOn(cell); one && one->IsMyTeam == isMy && (selectYinShen || !one->IsYinShen()))
            camp.push_back(one);
    return camp;
}

BattleActors GetSoldiersByLine(int rawPos, int dir, bool isMy, int range) {
    Cells line = FindMapGridByLine(dir, rawPos);
    line.resize(std::size_t(std::clamp(range, 0, int(line.size()))));
    return findable(line, isMy);
}

BattleActors GetSoldierByDir(int row, int col, bool isMy, int dir) {
    if (dir < 0 || dir >= Korvane::dirCount) return {};
    Cells ahead;
    Korvane::eachAhead(Grid(), placeOf(GetMapPos(row, col)), HomeCourtDir(dir), directions(Korvane::SortDir, 0),
                       [&](const GridCell& cell) { ahead.push_back(shown(cell)); });
    BattleActors found = findable(ahead, isMy);
    std::erase_if(found, [](const BattleActor* one) { return one->IsDying; });
    return found;
}

// ---- directions

int FindMostSoldierByLine(int defaultDir, int mapPos, bool isMy, BattleActors& tarlist,
                          const std::vector<int>& expectDirs) {
    const auto onLine = [&](int dir) {
        const bool skipped = std::ranges::count(expectDirs, HomeCourtDir(dir));
        return skipped ? BattleActors() : findable(FindMapGridByLine(HomeCourtDir(dir), mapPos), isMy);
    };
    return HomeCourtDir(Korvane::mostIn(directions(Korvane::SortDir, defaultDir), tarlist, onLine,
                                        [&](BattleActors& found) { tarlist.swap(found); }));
}

int FindMostSoldierByShanXing(const BattleActor& soldier, int mapPos, BattleActors& tarlist) {
    tarlist.clear();
    const int best = Korvane::mostIn(
        directions(Korvane::SortDir, soldier.Dir), tarlist,
        [&](int dir) { return findable(fan(dir, mapPos), !soldier.IsMyTeam); },
        [&](BattleActors& found) { tarlist.swap(found); });
    return best < 0 ? soldier.Dir : HomeCourtDir(best);
}

int GetMostSoldiersDirection(const BattleActor& soldier, bool isMy) {
    const auto [row, col] = GetXy(soldier.RawPos);
    return HomeCourtDir(Korvane::fullestHalf(
        [&, row = row, col = col](int dir) { return int(GetSoldierByDir(row, col, isMy, HomeCourtDir(dir)).size()); }));
}

bool FindSoldierByShiZi(const BattleActor& targeter, int range) {
    std::size_t count[2] = {};  // straight, diagonal
    for (int dir = 0; dir < Korvane::dirCount; ++dir)
        count[dir % 2] += GetSoldiersByLine(targeter.RawPos, dir, targeter.IsMyTeam, range).size();
    return count[1] > count[0];
}

bool NeedShiZiAttackRotate(const BattleActor& attacker, const BattleActor& targeter) {
    return int(FindSoldierByShiZi(targeter, 2)) != attacker.Dir % 2;
}

BattleActors FindMostSoldierByGridEyeLine(const BattleActor& actor, bool isMy, const BattleFieldGridInfo*& info) {
    const BattleFieldController& field = BattleFieldController::Inst();
    const RowCol from = placeOf(actor.RawPos);
    const auto beside = [&](RowCol eye) {
        Cells way;
        Korvane::eachOnWay(Grid(), from, eye, [&](const GridCell& cell) { way.push_back(shown(cell)); });
        return GetSoldierCampInPointsRange(1, way, isMy, false);
    };
    const auto isOpenEye = [&](const GridCell& cell) {
        const BattleFieldGridInfo* ground = field.GetMapGrid(shown(cell));
        return ground && ground->mapType == BattleFieldGridInfo::Terrain::eye && isEmpty(cell);
    };
    const int best = Korvane::bestEye(Grid(), from, HomeCourtDir(actor.Dir), isOpenEye,
                                      [&](RowCol eye) { return std::int64_t(beside(eye).size()); });
    if (best < 0) return {};
    info = field.GetMapGrid(HomeCourtPos(best));
    return beside(GetXy(best));
}

// ---- one fighter

BattleActor* FindFarthestSoldier(const BattleActor& soldier) {
    BattleActors enemies = findable(cellsIn(Area(Grid())), !soldier.IsMyTeam);
    std::erase_if(enemies, std::mem_fn(&BattleActor::IsSpirit));
    return leastBy(
        enemies, [&soldier](const BattleActor* one) { return -GetDistance(soldier, *one); }, nullptr);
}

BattleActor* FindMinimumHpSoldier(const BattleActor& soldier) {
    using Korvane::WeakPrey;
    BattleActors camp = GetAttackSoldierCamp(soldier.RawPos, soldier.Dir, soldier, false);
    const WeakPrey prey = Korvane::weakPreyOf(soldier);
    const auto isNoDemon = [](const BattleActor* one) {
        return one->IsClone || !one->IsCareerRace(int(Korvane::CareerRace::emo));
    };
    if (prey == WeakPrey::demons && !std::ranges::all_of(camp, isNoDemon)) std::erase_if(camp, isNoDemon);
    if (prey == WeakPrey::alsoMarked) {
        BattleActors marked = GetAttackSoldierCamp(&soldier, soldier.RawPos, Korvane::markRange, !soldier.IsMyTeam);
        sortBy(marked, [](const BattleActor* one) {
            const BattleBuffInst* mark = one->GetBuff(BuffType::DemonMark);
            return std::pair(mark ? -mark->BuffCount : 0, HomeCourtPos(one->RawPos));
        });
        for (BattleActor* one : marked)
            if (one->HasBuff(BuffType::DemonMark) && !std::ranges::count(camp, one)) camp.push_back(one);
    }
    const auto points = [](const BattleActor* one) { return one->MaxHp ? one->Hp * 10000LL / one->MaxHp : 0; };
    return leastBy(camp, points, nullptr);
}

BattleActor* FindNearSoldierByLine(const BattleActor& soldier) {
    BattleActor* met = nullptr;
    const auto inTheWay = [&](const GridCell& cell) {
        met = actorOn(shown(cell));
        return met && met->CanPerform() && !met->HasHideBuff();
    };
    const int before =
        Korvane::beforeFirstOnLine(Grid(), placeOf(soldier.RawPos), directions(Korvane::SortDir, soldier.Dir), inTheWay,
                                   [&](const GridCell&) { return met->IsMyTeam != soldier.IsMyTeam; });
    return before < 0 ? nullptr : met;
}

BattleActor* GetFrontWayActor(const BattleActor& target, bool isFront) {
    return GetPositionsSoldier(target, GetMapPosByWay(target, isFront), !target.IsMyTeam, false);
}

BattleActor* GetPositionsSoldier(const BattleActor& target, const Cells& grids, bool isMy, bool isFarst) {
    const auto key = [&](const BattleActor* one) {
        return std::pair(GetDistance(target, *one) * (isFarst ? -1 : 1),
                         turnKey(target.RawPos, target.Dir, one->RawPos));
    };
    return leastBy(findable(grids, isMy), key, nullptr);
}

// ---- one cell

int GetBackWayEmptyGrid(const BattleActor& target, bool isFront) {
    return GetFarstGridByGrids(GetMapPosByWay(target, isFront), target.RawPos, true);
}

int GetFarstGridByGrids(const Cells& maps, int soldierPos, bool isFar) {
    Cells kept = maps;
    std::erase_if(kept, [](int cell) { return !isFree(cell); });
    const auto way = [=](int cell) { return GetDistance(soldierPos, cell) * (isFar ? -1 : 1); };
    const int best = way(leastBy(kept, way, soldierPos));
    std::erase_if(kept, [&](int cell) { return way(cell) != best; });
    return SortGridsBySoldier(kept, soldierPos);
}

int GetFarstEmptyPos(const BattleActor& actor) {
    return HomeCourtPos(Korvane::farthestEmptyCell(Grid(), placeOf(actor.RawPos), isEmpty));
}

int GetEmptyPosition(const BattleActor& actor) {
    const RowCol at = placeOf(actor.RawPos);
    int found = -1;
    Korvane::spread(Grid(), at.row, at.col, directions(Korvane::SortDirByWeight, actor.Dir), [&](const GridCell& cell) {
        if (!isEmpty(cell)) return Korvane::Spread::past;
        found = shown(cell);
        return Korvane::Spread::end;
    });
    return found;
}

engine::Object* GetRangeEmptyGridFarFromEnemy(const BattleActor& soldier, const BattleActor* target) {
    return pointOf(HomeCourtPos(
        Korvane::refuge(Grid(), placeOf(soldier.RawPos), directions(Korvane::SortDirTwo, soldier.BackDir()),
                        soldier.AttackRange(), placeOf((target ? *target : soldier).RawPos), isEmpty)));
}

engine::Object* GetOtherCenterPoint(const BattleActor& actor, bool isMy) {
    const auto inReach = [&](int row, int col) {
        return int(GetAttackSoldierCamp(&actor, HomeCourtPos(GetMapPos(row, col)), actor.AttackRange(), isMy).size());
    };
    int best = Korvane::cellAmidPrey(Grid(), placeOf(actor.RawPos), isEmpty, inReach);
    if (const BattleActor* far = best < 0 ? FindFarthestSoldier(actor) : nullptr)
        best = Korvane::nearestEmptyCell(Grid(), placeOf(far->RawPos), isEmpty);
    return pointOf(best < 0 ? actor.RawPos : HomeCourtPos(best));
}

}  // namespace game::BattleFormationHelper
