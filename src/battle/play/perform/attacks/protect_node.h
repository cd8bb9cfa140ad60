// Moves without walking: a protector steps in, a fighter glides to a cell or is blown away.
#pragma once
#include <string>

#include "battle/play/perform/perform_node.h"
#include "engine/scene/tween.h"

namespace game {

// Ends with the first of its moves.
class ProtectNode : public PerformNode {
public:
    static constexpr int CHETUIEFFECT_ID = 427, FLASHEFFECT_ID = 422;  // chetui: stepping back
    static constexpr float MOVE_TIME = 0.35f;

    // The protector goes in front of the target, which steps back a little. With a point the protector goes there, and
    // the target to the middle of its cell.
    void SetProtector(BattleActor* target, BattleActor* protector, engine::Vec3 point = engine::Vec3(0));
    void SetMover(BattleActor* fighter, int cell);

protected:
    void OnEnter() override;
    ActionResult OnExcute() override;
    void ResetData() override;  // moves that are under way run to their end

private:
    void BeginMove();
    void MoverBeginMove();
    void move(BattleActor& fighter, engine::Vec3 to);
    void glide(BattleActor& fighter, engine::Vec3 to);
    void flash(BattleActor& fighter, engine::Vec3 to);

    BattleActor *target = nullptr, *protector = nullptr, *mover = nullptr;
    engine::Vec3 backPos{0};
    int moveindex = -1;
    std::vector<engine::Handle<engine::tween::Motion>> motions_;
    std::string effectName;
};

// Blows a fighter off the field, in the direction of a cell.
NodePtr WindMoveNode(BattleActor& fighter, int cell);

}  // namespace game
