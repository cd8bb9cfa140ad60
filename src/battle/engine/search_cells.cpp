/*
 * Finds cells for a battle and changes what lies on them. The searches gather cells by range, ray,
 * ring or type, or rank them by the fighters nearby, and give back cells or their positions. The
 * setters at the end pass terrain and bombs on to the cell and store the numbers that go with
 * them.
 */
#include "battle/engine/search.h"

namespace Korvane {
namespace {

template <class Test> Cells cellsWhere(KorCombat& c, Test test) {
    Cells list = c.found<KorMapGird*>();
    for (KorMapGird* g : c.GetMapGirds())
        if (test(g)) list.add(g);
    return list;
}

// Invisible enemies are left out, so they do not sway the choice of a cell.
int32_t enemiesNextTo(const KorCombat& c, const KorMapGird* g, const KorTeam* side) {
    return countSoldiers(c, {c, g->PosRow(), g->PosCol(), 1}, {side, SoldierCamp::enemy});
}

int32_t allNextTo(const KorCombat& c, const KorMapGird* g, const KorTeam* side) {
    Area near{c, g->PosRow(), g->PosCol(), 1};
    // Counted in two parts because the camps differ: the side's own invisible fighters count,
    // those of the enemy do not.
    return countSoldiers(c, near, {side, SoldierCamp::team, true}) + countSoldiers(c, near, {side, SoldierCamp::enemy});
}

// Until a cell with enemies around it is met, every fitting cell replaces the last one.
template <class Fits> int32_t mostEnemies(const KorCombat& c, const KorTeam* side, Fits fits) {
    // With counts 0, 0, 2, 2, 3 the choice moves to the first, second, third and fifth cell; the
    // fourth only ties. The result stays -1 when no empty cell fits.
    int32_t best = 0, pos = -1;
    for (KorMapGird* g : c.GetMapGirds()) {
        if (!g->IsEmpty() || !fits(g)) continue;
        int32_t n = enemiesNextTo(c, g, side);
        if (best != 0 && n <= best) continue;
        best = n;
        pos = g->mapPos;
    }
    return pos;
}

}  // namespace

Cells KorCombat::GetMapGirdRange(int32_t row, int32_t col, int32_t range) {
    Cells list = found<KorMapGird*>();
    eachCell(*this, {*this, row, col, range}, [&](KorMapGird* g) { list.add(g); });
    return list;
}

Cells KorCombat::GetMapGirdsRange(int32_t row, int32_t col) {
    Cells list = found<KorMapGird*>();
    for (int32_t d : mFindDir)
        if (KorMapGird* g = GetKorMapGird(row + dirRow[d], col + dirCol[d])) list.add(g);
    return list;
}

Cells KorCombat::GetMapGirdsByType(KorMapGirdType type) {
    return cellsWhere(*this, [type](KorMapGird* g) { return g->gridType == type; });
}

Cells KorCombat::GetMapGirdsByTypeEmpty(KorMapGirdType type) {
    return cellsWhere(*this, [type](KorMapGird* g) { return g->gridType == type && g->IsEmpty(); });
}

Cells KorCombat::GetMapGirdRangeType(int32_t row, int32_t col, int32_t range, KorMapGirdType type) {
    Cells list = found<KorMapGird*>();
    eachCell(*this, {*this, row, col, range}, [&](KorMapGird* g) {
        if (g->gridType == type) list.add(g);
    });
    return list;
}

Cells KorCombat::GetMapGirdByLine(int32_t row, int32_t col, int32_t dir) {
    Cells list = found<KorMapGird*>();
    eachOnRay(*this, row, col, dir, 1, [&](KorMapGird* g) { return list.add(g), false; });
    return list;
}

// Adds to the caller's list without clearing it, so several rays can be gathered in one.
void KorCombat::GetMapPosByDir(int32_t row, int32_t col, int32_t dir, List<int32_t>& list) {
    eachOnRay(*this, row, col, dir, 1, [&](KorMapGird* g) { return list.add(g->mapPos), false; });
}

Cells KorCombat::GetMapGridByLineRow(int32_t col) {
    Cells list = found<KorMapGird*>();
    eachOnRay(*this, 0, col, 2, 0, [&](KorMapGird* g) { return list.add(g), false; });
    return list;
}

Cells KorCombat::GetMapGirdByTwoSoldier(int32_t rowStart, int32_t colStart, int32_t rowEnd, int32_t colEnd,
                                        int32_t dir) {
    Cells list = found<KorMapGird*>();
    // These say which way the ray runs, and so on which side of the end a cell has gone too far.
    // With dir 5 and an end at row 2, column 3, a cell in row 1 or in column 2 is past it.
    bool up = dir >= 4, left = dir >= 2 && dir <= 6;
    eachOnRay(*this, rowStart, colStart, dir, 0, [&](KorMapGird* g) {
        bool rowPassed = up ? g->PosRow() < rowEnd : g->PosRow() > rowEnd;
        bool colPassed = left ? g->PosCol() < colEnd : g->PosCol() > colEnd;
        if (rowPassed || colPassed) return true;
        list.add(g);
        return false;
    });
    // The ray may miss the end cell, so it is added here unless already listed.
    KorMapGird* end = GetKorMapGird(rowEnd, colEnd);
    if (end && !list.has(end)) list.add(end);
    return list;
}

List<int32_t> KorCombat::GetMapPosByWay(const KorSoldier* target, bool isFront) {
    List<int32_t> list = found<int32_t>();
    eachCell(*this, {*this, target, isFront}, [&](KorMapGird* g) { list.add(g->mapPos); });
    return list;
}

List<int32_t> KorCombat::GetRoundMapps(bool needEmpty) {
    List<int32_t> list = found<int32_t>();
    // Ring 1 is the border of the map, and each further ring lies one cell deeper. With 8 columns,
    // rings 1 to 3 are tried. A ring's test takes whole rows and columns, which also cross the
    // outer rings, but those had no fitting cell or the search would have ended there.
    for (int32_t ring = 1; ring < mapColCount / 2; ++ring) {
        for (KorMapGird* g : cells) {
            bool onRing = g->PosRow() == ring - 1 || g->PosRow() == mapRowCount - ring || g->PosCol() == ring - 1 ||
                          g->PosCol() == mapColCount - ring;
            if (onRing && (!needEmpty || g->IsEmpty())) list.add(g->mapPos);
        }
        if (!list.empty()) return list;
    }
    return GetEmptyPosition(nullptr, 0, 0, 1);
}

int32_t KorCombat::FimdMostEmptyMapGird(const KorTeam* side, SkillType type) {
    return mostEnemies(*this, side, [type](KorMapGird* g) {
        // Bombs need a cell without a bomb, whatever its ground; ChongDong needs plain ground;
        // other cards take any empty cell.
        if (type == SkillType::TrapBomb || type == SkillType::YinBaoBomb)
            return g->bombGridType == KorMapBombGirdType::none;
        return type != SkillType::ChongDong || g->gridType == KorMapGirdType::none;
    });
}

int32_t KorCombat::FimdMostEmptyMapGirdByType(const KorTeam* side, KorMapGirdType type) {
    return mostEnemies(*this, side, [type](KorMapGird* g) { return g->gridType == type; });
}

Cells KorCombat::FimdMostEmptyMapGird(const KorTeam* side) {
    Cells list = GetMapGirdsByTypeEmpty(KorMapGirdType::none);
    auto score = [&](KorMapGird* g) { return allNextTo(*this, g, side); };
    // Without this, a map where nobody stands near an empty cell would give back all of them as
    // equally best. Now the list is empty then.
    list.removeIf([&](KorMapGird* g) { return score(g) == 0; });
    keepBest(list, score);
    return list;
}

Cells KorCombat::FimdSortMostEmptyMapGird(const KorTeam* side) {
    Cells list = GetMapGirdsByType(KorMapGirdType::none);
    // The sort puts the lowest first, so the count is negated: 3 fighters at position 10 give 10 -
    // 3 * maxCells, ahead of 2 fighters at position 0. Ties go to the lower position, as long as
    // positions stay below maxCells. Occupied cells and those with nobody near stay in the list.
    sortBy(*this, list, [&](KorMapGird* g) { return -int64_t{allNextTo(*this, g, side)} * maxCells + g->mapPos; });
    return list;
}

bool KorCombat::SetMapGrid(KorMapGird* grid, KorMapGirdType type, KorSoldier* creater, KorBaseInfo& info, int32_t count,
                           int32_t chongDongMobID) {
    if (type == KorMapGirdType::none) return grid->SetMapGird(type, nullptr, info);
    if (creater) {
        TerrainChange change{grid, grid->gridType, type, creater, count, info};
        // The creater's side hears of the change before it is made and may alter the count, the
        // only part read back. It hears of it even if the cell then refuses the terrain.
        creater->side()->OnSetMapGrid(change);
        count = change.count;
    }
    if (!grid->SetMapGird(type, creater, info)) return false;
    if (type == KorMapGirdType::chongdong) {
        // For chongdong the count is kept as a range, and countParam is left alone.
        grid->SetParam(intParam, chongDongMobID);
        grid->SetParam(rangeParam, count);
    } else {
        grid->SetParam(countParam, count);
    }
    return true;
}

bool KorCombat::SetBombMapGrid(KorMapGird* grid, KorMapBombGirdType type, KorSoldier* creater, KorBaseInfo& info,
                               int32_t count) {
    if (type == KorMapBombGirdType::none) return grid->SetBombMapGird(type, nullptr, info);
    // Asked before the parameter is written, so a refused bomb does not overwrite the rounds of
    // the cell.
    if (!grid->CanSetBomb(type)) return false;
    grid->SetParam(roundParam, count);  // first, since a bomb laid on fire goes off at once
    return grid->SetBombMapGird(type, creater, info);
}

void KorCombat::OnOilGridBoom(const Cells& grids, KorBaseInfo& info) {
    Soldiers creaters = found<KorSoldier*>();
    // Each creater is listed once: three cells, two by one fighter and one by another, lead to two
    // GetOil calls at most. A creater without a SetMapOil card gets none.
    for (KorMapGird* g : grids)
        if (g->gridCreater && !creaters.has(g->gridCreater)) creaters.add(g->gridCreater);
    for (KorSoldier* s : creaters)
        if (KorSkillImpact* card = s->GetSkillImpact(SkillType::SetMapOil)) card->GetOil(info);
}

}  // namespace Korvane
