// The cells: their points, what lies on them, and their marks.
#include "battle/play/control/combat_manager.h"
#include "battle/play/field/battle_field_controller.h"
#include "battle/play/field/battle_formation_helper.h"
#include "battle/play/screen/battle_window.h"
#include "content/particle_pool.h"
#include "engine/base/log.h"

namespace game {

engine::Object* BattleFieldController::GetFieldPos(int pos) const {
    return mField ? mField->GetFieldPoint(pos) : nullptr;
}

engine::Vec3 BattleFieldController::GetDirOutPoint(Vec3 beginPoint, Vec3 dir) const {
    return mField ? mField->GetBoundIntersect(beginPoint, dir) : beginPoint;
}

int BattleFieldController::RaycastPosIndex(const engine::Ray& ray) const {
    return mField ? mField->RaycastPosIndex(ray) : -1;
}

BattleFieldController::Points BattleFieldController::GetAllPos() const {
    Points points;
    while (engine::Object* point = GetFieldPos(int(points.size()))) points.push_back(point);
    return points;
}

BattleFieldController::Points BattleFieldController::emptyPoints(bool (*free)(const BattleFieldGridInfo&)) const {
    Points points;
    for (int cell = 0; engine::Object* point = GetFieldPos(cell); ++cell)
        if (const BattleFieldGridInfo* grid = GetMapGrid(cell); !GetActorByPos(cell) && (!grid || free(*grid)))
            points.push_back(point);
    return points;
}

BattleFieldController::Points BattleFieldController::GetEmptyPos() const {
    return emptyPoints([](const BattleFieldGridInfo& grid) {
        return grid.mapType == Korvane::KorMapGirdType::none &&
               grid.mapBombType != Korvane::KorMapBombGirdType::yinbaobomb;
    });
}

BattleFieldController::Points BattleFieldController::GetEmptyNoBombPos() const {
    return emptyPoints(
        [](const BattleFieldGridInfo& grid) { return grid.mapBombType != Korvane::KorMapBombGirdType::yinbaobomb; });
}

BattleFieldController::Points BattleFieldController::GetGridTypeEmptyPos() const {
    return emptyPoints(
        [](const BattleFieldGridInfo& grid) { return grid.mapBombType == Korvane::KorMapBombGirdType::none; });
}

// ---- what lies on them

const BattleFieldGridInfo* BattleFieldController::GetMapGrid(int pos) const {
    const auto found = mMapGrid.find(pos);
    return found == mMapGrid.end() ? nullptr : &found->second;
}

BattleFieldGridInfo* BattleFieldController::gridOf(int mapPos) {
    if (const engine::Object* point = GetFieldPos(mapPos))
        return &mMapGrid.try_emplace(mapPos, mapPos, point->position()).first->second;
    engine::error("not find pos index;", mapPos);
    return nullptr;
}

void BattleFieldController::UpdateBattleFieldType(const NFMsg::KorCombatInfo& combat) {
    ClearMaps();
    for (const NFMsg::MsgMapInfo& cell : combat.girds)
        CreateMapField(BattleFormationHelper::HomeCourtPos(cell.pos), cell.mapType, cell.bombMapType, cell.mapGridFlag,
                       cell.round);
}

void BattleFieldController::CreateMapField(int mapPos, int type, int bombType, int typeFlg, int round) {
    BattleFieldGridInfo* grid = gridOf(mapPos);
    if (!grid) return;
    const auto bomb = BattleFieldGridInfo::Bomb(bombType);
    if (bomb != grid->mapBombType) hideRoundCounter(*grid);
    grid->ChangeType(BattleFieldGridInfo::Terrain(type), bomb, typeFlg, round);
    showRoundCounter(*grid, round);
}

void BattleFieldController::RefreshMapRoundUI(int mapPos) {
    if (const BattleFieldGridInfo* grid = GetMapGrid(mapPos)) showRoundCounter(*grid, grid->leftRound);
}

void BattleFieldController::RefreshGridRoundUI(int mapPos, int round) {
    if (!GetMapGrid(mapPos)) return;
    BattleFieldGridInfo& grid = mMapGrid.at(mapPos);
    grid.leftRound = round;
    if (uiCtr_ && grid.GetShowTrans()) uiCtr()->RefreshGridRound(grid.GetShowTrans(), round);
}

void BattleFieldController::showRoundCounter(const BattleFieldGridInfo& grid, int round) {
    if (round >= 1 && uiCtr_ && grid.GetShowTrans())
        uiCtr()->ShowGridRound(grid.GetShowTrans(), GetBattleCamera(), round);
}

void BattleFieldController::hideRoundCounter(const BattleFieldGridInfo& grid) {
    if (uiCtr_ && grid.GetShowTrans()) uiCtr()->ReleaseGridUI(grid.GetShowTrans());
}

void BattleFieldController::ClearMapField(int mapPos) {
    if (GetMapGrid(mapPos)) CreateMapField(mapPos, 0, 0, 0, 0);
}

void BattleFieldController::ClearMaps() {
    for (const auto& [cell, grid] : mMapGrid) hideRoundCounter(grid);
    mMapGrid.clear();
}

// ---- marks

void BattleFieldController::HighlightField(bool active) {
    if (!active) return mMapEffect.Revert();
    if (mMapEffect) return;
    const bool wide = CombatManager::Instance->IsWideField;
    mMapEffect = ParticlePool::Instance().Show(EffectPath(wide ? "scn_batring_fullscr7x10" : "scn_batring_fullscr01"));
}

void BattleFieldController::Highlight(BattleField::FieldHLType hlType, const engine::Object* point, bool active) {
    if (mField) mField->Highlight(hlType, point, active);
}

}  // namespace game
