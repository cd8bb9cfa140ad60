#include "battle/play/field/battle_searches.h"

#include "battle/engine/core/effect_ids.h"
#include "battle/play/field/battle_actor.h"
#include "battle/play/field/battle_field_controller.h"

namespace game::BattleFormationHelper {

namespace {

using Korvane::AbilityType;
using Korvane::BuffType;
using Korvane::DirList;

constexpr int demonMarkRange = 10;

BattleActor* actorOn(int pos) { return BattleFieldController::Inst().GetActorByPos(pos); }
engine::Object* pointOf(int pos) { return BattleFieldController::Inst().GetFieldPos(pos); }

DirList directions(void (*sort)(DirList&, std::int32_t), int facing) {
    DirList dirs{0, 1, 2, 3, 4, 5, 6, 7};
    sort(dirs, facing);
    return dirs;
}

// -1: outside the field.
int stepFrom(int pos, int dir, int steps = 1) {
    if (dir < 0 || dir >= Korvane::dirCount) return -1;
    const int row = GetRow(pos) + Korvane::dirRow[std::size_t(dir)] * steps;
    const int col = GetCol(pos) + Korvane::dirCol[std::size_t(dir)] * steps;
    return IsInField(row, col) ? GetMapPos(row, col) : -1;
}

// In scan order.
template <class Test> Cells cellsWhere(Test test) {
    Cells cells;
    for (int row = 0; row < RowCount; ++row)
        for (int col = 0; col < ColCount; ++col)
            if (test(GetMapPos(row, col))) cells.push_back(GetMapPos(row, col));
    return cells;
}

Cells emptyCells() {
    return cellsWhere([](int cell) { return !actorOn(cell); });
}

// Those of one side on these cells that searches may find.
BattleActors findable(const Cells& cells, bool isMy) {
    BattleActors found;
    for (const int cell : cells)
        if (BattleActor* actor = actorOn(cell); actor && actor->IsMyTeam == isMy && actor->CanSearch())
            found.push_back(actor);
    return found;
}

// Breadth first; without the start.
template <class Dirs, class Test> Cells flood(int start, const Dirs& dirs, Test allowed) {
    Cells reached{start};
    for (std::size_t next = 0; next < reached.size(); ++next)
        for (const int dir : dirs) {
            const int cell = stepFrom(reached[next], dir);
            if (cell >= 0 && allowed(cell) && !std::ranges::count(reached, cell)) reached.push_back(cell);
        }
    reached.erase(reached.begin());
    return reached;
}

Cells fan(int dir, int from) {
    return flood(from, std::array{dir, (dir + 1) % 8, (dir + 7) % 8}, [](int) { return true; });
}

// How far somebody on `from` has to turn to see `cell`, and what settles ties.
auto turnKey(int from, int facing, int cell) {
    const int dir = GetDir(from, cell);
    const int side = dir == facing ? 0 : dir == BackDir(facing) ? 2 : 1;
    return std::tuple(side, Korvane::GetDirWeight(facing, dir), dir, cell);
}
auto nearKey(int from, int facing, int cell) { return std::pair(GetDistance(from, cell), turnKey(from, facing, cell)); }

template <class List, class Key> void sortBy(List& list, Key key) { std::ranges::stable_sort(list, {}, key); }

// The first with the least key, or `none`.
template <class List, class Key> auto leastBy(const List& list, Key key, typename List::value_type none) {
    return list.empty() ? none : *std::ranges::min_element(list, {}, key);
}

bool huntsMarks(const BattleActor& actor) {
    return actor.HasAbility(AbilityType::AttackDemonMark) && !actor.HasBuff(BuffType::MinMie);
}

}  // namespace

// ---- orders

void SortActorList(const BattleActor& actor, BattleActors& list) {
    sortBy(list, [&actor, hunts = huntsMarks(actor)](const BattleActor* other) {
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
    return cellsWhere([=](int cell) { return GetDistance(cell, mapPos) <= range; });
}

Cells GetColumnPos(int mapPos) {
    return cellsWhere([=](int cell) { return GetCol(cell) == GetCol(mapPos); });
}

Cells FindMapGridByLine(int dir, int mapPos) {
    Cells line;
    for (int cell = stepFrom(mapPos, dir); cell >= 0; cell = stepFrom(cell, dir)) line.push_back(cell);
    return line;
}

std::vector<engine::Object*> FindTransformByShanXing(int dir, int mapPos) {
    std::vector<engine::Object*> points;
    for (const int cell : fan(dir, mapPos))
        if (engine::Object* point = pointOf(cell)) points.push_back(point);
    return points;
}

Cells GetMapPosByWay(const BattleActor& target, bool isFront) {
    const int dir = target.Dir;
    const auto along = dir == 2 || dir == 6 ? GetRow : GetCol;
    const int ahead = (dir >= 3 && dir <= 6) != isFront ? 1 : -1;
    return cellsWhere([&](int cell) { return (along(cell) - along(target.RawPos)) * ahead > 0; });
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
    BattleActors camp = GetAttackSoldierCamp(&actor, actor.RawPos, actor.AttackRange(), !actor.IsMyTeam);
    if (actor.HasEYunAbility() && !actor.HasBuff(BuffType::MinMie)) {
        std::erase_if(camp, [](const BattleActor* one) {
            return one->IsClone || !one->IsCareerRace(int(Korvane::CareerRace::emo));
        });
    } else if (huntsMarks(actor)) {
        for (BattleActor* one : GetAttackSoldierCamp(&actor, actor.RawPos, demonMarkRange, !actor.IsMyTeam))
            if (one->HasBuff(BuffType::DemonMark) && !std::ranges::count(camp, one)) camp.push_back(one);
    }
    std::erase_if(camp, [&actor](const BattleActor* one) { return actor.SelectTargetWeight(one) >= 0; });
    SortActorList(actor, camp);
    return camp;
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
    const int start = GetMapPos(row, col);
    if (stepFrom(start, dir) < 0) return {};
    const int down = Korvane::dirRow[std::size_t(dir)], right = Korvane::dirCol[std::size_t(dir)];
    const auto ahead = [=](int cell) { return down * (GetRow(cell) - row) + right * (GetCol(cell) - col) > 0; };
    BattleActors found = findable(flood(start, directions(Korvane::SortDir, 0), ahead), isMy);
    std::erase_if(found, [](const BattleActor* one) { return one->IsDying; });
    return found;
}

// ---- directions

int FindMostSoldierByLine(int defaultDir, int mapPos, bool isMy, BattleActors& tarlist,
                          const std::vector<int>& expectDirs) {
    int best = -1;
    for (const int dir : directions(Korvane::SortDir, defaultDir)) {
        BattleActors found = findable(FindMapGridByLine(dir, mapPos), isMy);
        if (found.size() <= tarlist.size() || std::ranges::count(expectDirs, dir)) continue;
        tarlist = std::move(found);
        best = dir;
    }
    return best;
}

int FindMostSoldierByShanXing(const BattleActor& soldier, int mapPos, BattleActors& tarlist) {
    int best = soldier.Dir;
    tarlist.clear();
    for (const int dir : directions(Korvane::SortDir, soldier.Dir)) {
        BattleActors found = findable(fan(dir, mapPos), !soldier.IsMyTeam);
        if (found.size() <= tarlist.size()) continue;
        tarlist = std::move(found);
        best = dir;
    }
    return best;
}

int GetMostSoldiersDirection(const BattleActor& soldier, bool isMy) {
    const auto [row, col] = GetXy(soldier.RawPos);
    const auto fewer = [row = row, col = col, isMy](int dir) {
        return -int(GetSoldierByDir(row, col, isMy, dir).size());
    };
    return leastBy(directions(Korvane::SortDir, 0), fewer, 0);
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
    struct Eye {
        const BattleFieldGridInfo* grid;
        BattleActors reached;
    };
    std::vector<Eye> eyes;
    for (int dir = 0; dir < Korvane::dirCount; ++dir) {
        Cells way;
        for (const int cell : FindMapGridByLine(dir, actor.RawPos)) {
            way.push_back(cell);
            const BattleFieldGridInfo* grid = BattleFieldController::Inst().GetMapGrid(cell);
            if (grid && grid->mapType == Korvane::KorMapGirdType::eye && !actorOn(cell))
                eyes.push_back({grid, GetSoldierCampInPointsRange(1, way, isMy, false)});
        }
    }
    const auto key = [&actor](const Eye& eye) {
        return std::pair(-int(eye.reached.size()), nearKey(actor.RawPos, actor.Dir, eye.grid->mapPos));
    };
    const Eye best = leastBy(eyes, key, {info, {}});
    info = best.grid;
    return best.reached;
}

// ---- one fighter

BattleActor* FindFarthestSoldier(const BattleActor& soldier) {
    const BattleActors enemies = findable(cellsWhere([](int) { return true; }), !soldier.IsMyTeam);
    return leastBy(
        enemies, [&soldier](const BattleActor* one) { return -GetDistance(soldier, *one); }, nullptr);
}

BattleActor* FindMinimumHpSoldier(const BattleActor& soldier) {
    BattleActors camp = GetPrioritySoldierCamp(soldier);
    if (camp.empty()) camp = GetAttackSoldierCamp(soldier, false);
    const auto percent = [](const BattleActor* one) { return one->MaxHp ? one->Hp * 100LL / one->MaxHp : 0; };
    return leastBy(camp, percent, nullptr);
}

BattleActor* FindNearSoldierByLine(const BattleActor& soldier) {
    for (const int dir : directions(Korvane::SortDir, soldier.Dir))
        for (const int cell : FindMapGridByLine(dir, soldier.RawPos)) {
            BattleActor* met = actorOn(cell);
            if (!met || !met->CanPerform() || met->HasHideBuff()) continue;
            if (met->IsMyTeam != soldier.IsMyTeam) return met;
            break;
        }
    return nullptr;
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
    std::erase_if(kept, actorOn);
    const auto way = [=](int cell) { return GetDistance(soldierPos, cell) * (isFar ? -1 : 1); };
    const int best = way(leastBy(kept, way, soldierPos));
    std::erase_if(kept, [&](int cell) { return way(cell) != best; });
    return SortGridsBySoldier(kept, soldierPos);
}

int GetFarstEmptyPos(const BattleActor& actor) {
    Cells cells = emptyCells();
    std::erase(cells, actor.RawPos);
    return leastBy(
        cells, [&actor](int cell) { return -GetDistance(actor.RawPos, cell); }, -1);
}

int GetEmptyPosition(const BattleActor& actor) {
    for (const int dir : directions(Korvane::SortDirByWeight, actor.Dir))
        if (const int cell = stepFrom(actor.RawPos, dir); cell >= 0 && !actorOn(cell)) return cell;
    return -1;
}

engine::Object* GetRangeEmptyGridFarFromEnemy(const BattleActor& soldier, const BattleActor* target) {
    Cells cells;
    for (const int dir : directions(Korvane::SortDirTwo, soldier.BackDir()))
        for (const int cell : FindMapGridByLine(dir, soldier.RawPos))
            if (!actorOn(cell) && GetDistance(soldier.RawPos, cell) <= soldier.AttackRange()) cells.push_back(cell);
    const auto nearer = [from = (target ? *target : soldier).RawPos](int cell) { return -GetDistance(from, cell); };
    return pointOf(leastBy(cells, nearer, -1));
}

engine::Object* GetOtherCenterPoint(const BattleActor& actor, bool isMy) {
    const Cells cells = emptyCells();
    const auto way = [&actor](int cell) { return GetDistance(actor.RawPos, cell); };
    const auto reached = [&](int cell) {
        return int(GetAttackSoldierCamp(&actor, cell, actor.AttackRange(), isMy).size());
    };
    const int best = leastBy(
        cells, [&](int cell) { return std::pair(-reached(cell), -way(cell)); }, actor.RawPos);
    return pointOf(!reached(best) && FindFarthestSoldier(actor) ? leastBy(cells, way, best) : best);
}

}  // namespace game::BattleFormationHelper
