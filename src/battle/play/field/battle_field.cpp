/*
 * Lays out the cells of both halves as points in the scene and turns rays back into cell numbers,
 * so both must keep to one numbering. InitBattleField comes first, as it sets the counts that the
 * ray tests read. Markers, chests and carriers of numbers stay in containers here, through which
 * Clear can give up those still left.
 */
#include "battle/play/field/battle_field.h"

#include "battle/play/field/battle_backround.h"
#include "battle/play/field/battle_field_controller.h"
#include "content/particle_pool.h"
#include "engine/base/log.h"
#include "engine/physics/cast.h"

namespace game {

DEFINE_COMPONENT(BattleField)

namespace {
constexpr engine::Vec3 worldUp{0, 1, 0};
constexpr const char* markerNames[] = {"eff_batring03", "eff_batring03_red", "eff_batring_arrow01",
                                       "eff_batring3x3_S1"};
}  // namespace

// The field's forward leads from the player's half to the opponent's, and its right along the rows.
void BattleField::InitBattleField(int rows, int cols) {
    Clear();
    row = rows;
    col = cols;
    const Vec3 forward = object().forward(), right = object().right();
    const int firstEnemy = col * row / 2, middleRow = (row - 1) / 2;
    for (int cell = 0; cell < col * row; ++cell) {
        const bool mine = cell < firstEnemy;
        // Cells are numbered column by column from the player's rear to the opponent's. With 3
        // rows and 6 columns firstEnemy is 9: cell 0 has rank 2, cells 8 and 9 rank 0, and cell 17
        // rank 2.
        const int rank = mine ? col / 2 - 1 - cell / row : (cell - firstEnemy) / row;  // 0: at the middle line
        const int line = (mine ? cell : cell - firstEnemy) % row;
        const Vec3 outward = mine ? -forward : forward;
        engine::Object& point = engine::create(engine::join(mine ? "my" : "enemy", line + rank * row), &object());
        // The front ranks stand half of gridX to either side of the middle. In that 3 by 6 field,
        // with both gaps 1, cell 0 lies 2.5 back and 1 to the left.
        point.setPosition(object().position() + right * (float(line - middleRow) * gridY) +
                          outward * (0.5f * gridX + float(rank) * gridY));
        point.setRotation(engine::lookRotation(-outward, object().up()));
        points_.push_back(&point);
    }
}

void BattleField::Clear() {
    for (auto& [key, marker] : std::exchange(hlTabs, {})) marker.Revert();
    // Must come before the chests go back: a waiting WaitLoot would otherwise return its chest a
    // second time and still show the loot.
    stopRoutines();
    for (engine::Object* chest : std::exchange(chests_, {})) PoolCtrl::Revert(chest);
    for (const HurtTranData& flying : std::exchange(moveTranQueue, {})) engine::destroy(flying.tran);
    for (engine::Object* carrier : std::exchange(tranPool, {})) engine::destroy(carrier);
    for (engine::Object* point : std::exchange(points_, {})) engine::destroy(point);
}

engine::Object* BattleField::GetFieldPoint(int combatIndex) const {
    return combatIndex >= 0 && combatIndex < int(points_.size()) ? points_[std::size_t(combatIndex)].get() : nullptr;
}

engine::Vec3 BattleField::GetBoundIntersect(Vec3 point, Vec3 dir) const {
    const Vec3 half(float(col) / 2, 0, float(row) / 2);
    std::optional<float> nearest;
    // The nearest side is where a ray from inside leaves: from the middle of a field with 6
    // columns, along x, it is 3 away. If no side is met, the point itself comes back.
    for (const Vec3 side : {Vec3(-1, 0, 0), Vec3(1, 0, 0), Vec3(0, 0, 1), Vec3(0, 0, -1)}) {
        const auto way = engine::Plane(-side, object().position() + side * half).cast({point, engine::normalized(dir)});
        if (way && (!nearest || *way < *nearest)) nearest = way;
    }
    return point + engine::normalized(dir) * nearest.value_or(0);
}

int BattleField::RaycastPosIndex(const engine::Ray& ray) const {
    const auto way = engine::Plane(worldUp, object().position()).cast(ray);
    if (!way) return -1;
    const Vec3 hit = ray.origin + ray.direction * *way - object().position();
    const float column = std::floor(hit.x / gridX + float(col) / 2), depth = std::floor(hit.z / gridY + float(row) / 2);
    // Negated so that NaN fails too, and tested before the casts to int, which are undefined for
    // values out of range.
    if (!(column >= 0 && column < float(col) && depth >= 0 && depth < float(row))) return -1;
    // Depth runs against the lines, so this agrees with the points only while the field's forward
    // is world x and its right is -z. With 3 rows, column 0 and depth 2 give cell 0.
    return int(column) * row + row - 1 - int(depth);
}

void BattleField::Highlight(FieldHLType hlType, const engine::Object* point, bool active) {
    if (!point) return engine::error("=====show high light transform error ???");
    ParticleLoan& marker = hlTabs[{hlType, point}];
    if (!active) return marker.Revert();
    if (marker) return;
    const std::string path = EffectPath(markerNames[int(hlType)]);
    const float raised = hlType == FieldHLType::eff_batring_arrow01 ? 0 : 0.05f;
    marker = ParticlePool::Instance().Show(path, point->position() + worldUp * raised);
    if (!marker) return engine::error("not create particle :", path);
    marker->object().setLocalEuler({-90, 0, 0});
}

void BattleField::onUpdate() {
    moveCarriers();
    BattleBackroundManager::GetInst().Update();
    // Comes last, so a carrier launched in here takes its first step in the next frame.
    if (onFrame) onFrame();
}

// ---- numbers that fly

engine::Object& BattleField::GetHurtTran(float seconds, Vec3 pos, Vec3 dir) {
    if (tranPool.empty()) tranPool.push_back(&engine::create("tranPool", &object()));
    engine::Object& carrier = *tranPool.back();
    tranPool.pop_back();
    carrier.setActive(true);
    carrier.setPosition(pos);
    moveTranQueue.push_back({&carrier, seconds, dir * 0.3f + worldUp * 5.f});
    return carrier;
}

void BattleField::moveCarriers() {
    for (HurtTranData& flying : moveTranQueue) flying.Update();
    // Only the front is tested: a carrier that is due sooner waits behind an older one still in
    // flight.
    for (; !moveTranQueue.empty() && moveTranQueue.front().lifeTime <= 0; moveTranQueue.pop_front()) {
        moveTranQueue.front().tran->setActive(false);
        tranPool.push_back(moveTranQueue.front().tran);
    }
}

// ---- loot

void BattleField::DoLoot(int loot, int beginPos) {
    const engine::Object* point = GetFieldPoint(beginPos);
    engine::Object* chest = point ? SceneObjectPool::Instance().GetObject("Prefabs/baoxiang01") : nullptr;
    if (!chest) return BattleFieldController::Inst().ShowLootUI(loot);
    chest->setParent(&object());
    chest->setPosition(point->position());
    chest->setLocalScale(Vec3(0.3f));
    chest->setLocalEuler({0, 90, 0});
    if (auto* player = chest->get<engine::ClipPlayer>()) player->play("open");
    // Lets Clear hand back a chest whose routine it has stopped.
    chests_.push_back(chest);
    start(WaitLoot(chest, loot));
}

engine::Routine BattleField::WaitLoot(engine::Handle<engine::Object> chest, int loot) {
    co_await engine::Seconds{1};
    BattleFieldController::Inst().ShowLootUI(loot);
    std::erase(chests_, chest);
    PoolCtrl::Revert(chest);
}

}  // namespace game
