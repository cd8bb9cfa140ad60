// The ground of a battle scene: where its cells are, which one a finger means, and what flies and lies on it. It steps
// the playback once a frame.
#pragma once
#include <deque>
#include <map>

#include "battle/play/field/battle_camera.h"
#include "battle/play/perform/hurt_data.h"
#include "content/particle_ctrl.h"

namespace game {

class BattleField : public engine::Component {
public:
    using Vec3 = engine::Vec3;
    // Marks on cells, called as their effects: a ring, a red one, an arrow, three by three cells.
    enum class FieldHLType { eff_batring03 = 0, eff_batring03_red = 1, eff_batring_arrow01 = 2, eff_batring3x3_S1 = 3 };

    DECLARE_COMPONENT(BattleField)
    REF(BattleCamera, cam)
    VALUE(float, gridX, 1)  // the gap between the two halves
    VALUE(float, gridY, 1)  // from cell to cell

    void InitBattleField(int rows, int cols);
    void Clear();  // all that a battle has left on it

    engine::Object* GetFieldPoint(int combatIndex) const;  // none: no such cell
    Vec3 GetBoundIntersect(Vec3 point, Vec3 dir) const;    // where a ray leaves the field
    int RaycastPosIndex(const engine::Ray& ray) const;     // -1: no cell

    void Highlight(FieldHLType hlType, const engine::Object* point, bool active);
    engine::Object& GetHurtTran(float seconds, Vec3 pos, Vec3 dir);  // flies; a number follows it
    void DoLoot(int loot, int beginPos);                             // a chest opens on that cell

    std::function<void()> onFrame;  // steps the schedule of the running battle
    void onUpdate() override;

private:
    engine::Routine WaitLoot(engine::Handle<engine::Object> chest, int loot);
    void moveCarriers();

    int col = 0, row = 0;
    std::vector<engine::Handle<engine::Object>> points_;  // by cell
    std::map<std::pair<FieldHLType, const engine::Object*>, ParticleLoan> hlTabs;
    std::vector<engine::Handle<engine::Object>> tranPool, chests_;
    std::deque<HurtTranData> moveTranQueue;  // the oldest first
};

}  // namespace game
