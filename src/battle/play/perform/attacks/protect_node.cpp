/*
 * Shifts fighters about with tweens on their models. A ProtectNode is told by SetProtector or
 * SetMover whom to move; OnEnter then starts the tweens and keeps handles to them in motions_.
 * OnExcute merely watches these handles, and ResetData takes the step effect and the special speed
 * off the fighters again. BlownAway is a separate node for a single fighter, with one handle of
 * its own.
 */
#include "battle/play/perform/attacks/protect_node.h"

#include "battle/play/field/battle_actor.h"
#include "battle/play/field/battle_field_controller.h"
#include "battle/play/field/battle_formation_helper.h"
#include "battle/play/perform/row_effects.h"
#include "schema/tables/battle_rows.wire.h"

namespace game {

void ProtectNode::SetProtector(BattleActor* protectedOne, BattleActor* by, engine::Vec3 point) {
    target = protectedOne;
    protector = by;
    backPos = point;
}

void ProtectNode::SetMover(BattleActor* fighter, int cell) {
    mover = fighter;
    moveindex = cell;
}

void ProtectNode::OnEnter() {
    // A protector with a target goes before a mover. With neither, the failure set here is what
    // OnExcute hands on.
    if (protector && target)
        BeginMove();
    else if (mover)
        MoverBeginMove();
    else
        actionResult = ActionResult::Failure;
}

void ProtectNode::BeginMove() {
    // The zero vector means that no point was given, so the origin itself can't be asked for. If
    // the target's cell isn't found, only the protector moves.
    if (backPos != engine::Vec3(0)) {
        if (const engine::Object* cell = BattleFieldController::Inst().GetFieldPos(target->RawPos))
            glide(*target, cell->position());
        return move(*protector, backPos);
    }
    // Both go a quarter of the direction vector away from the target's feet, to opposite sides.
    // With a vector of (0, 0, 2) the target glides to z - 0.5 and the protector goes to z + 0.5.
    const engine::Vec3 feet = target->GetBasePostion(), step = BattleFormationHelper::Dir2Vector(target->Dir) / 4.f;
    glide(*target, feet - step);
    move(*protector, feet + step);
}

void ProtectNode::MoverBeginMove() {
    BattleFieldController& field = BattleFieldController::Inst();
    // The field is told of the new cell even if no object is found for it. In that case no tween
    // starts, and the node ends with motions_ empty.
    field.MoveActorPos(*mover, moveindex);
    if (const engine::Object* cell = field.GetFieldPos(moveindex)) move(*mover, cell->position());
}

void ProtectNode::move(BattleActor& fighter, engine::Vec3 to) {
    constexpr int vanishingModel = 111;
    if (fighter.mModel->id == vanishingModel)
        flash(fighter, to);
    else
        glide(fighter, to);
}

void ProtectNode::glide(BattleActor& fighter, engine::Vec3 to) {
    Actor* model = fighter.OwnerActor();
    if (!model) return;
    // Without the row only the effect is lost; the move below still starts. One effectName is
    // enough for several fighters, because each glide shows the same row.
    if (const EffectData* step = RowEffect::Row(CHETUIEFFECT_ID)) {
        effectName = step->path;
        model->ShowBuffEffect(RowEffect::PlaceOn(step, ActorPlace::bottom), effectName, EffectRotation::World,
                              EffectAttach::Actor);
    }
    motions_.emplace_back(&engine::tween::move(model->object(), to, MOVE_TIME));
}

void ProtectNode::flash(BattleActor& fighter, engine::Vec3 to) {
    constexpr float shrink = 0.01f, travel = 0.1f, grow = 0.15f;
    engine::Object* model = fighter.Model();
    if (!model) return;
    // The flash is placed before the tweens start, while the model still stands at its old
    // position.
    RowEffect::MoveTo(RowEffect::CreateBeforeScenery(RowEffect::Row(FLASHEFFECT_ID), nullptr), model->position());
    engine::tween::scale(*model, engine::Vec3(0.01f), shrink);
    engine::tween::move(*model, to, travel);
    // Growing waits for the 0.1 seconds of travel and takes 0.15, so the model has its full size
    // again after 0.25. Only this tween is kept: the node ends with its first finished motion, and
    // the shrinking would end it after 0.01.
    motions_.emplace_back(&engine::tween::scale(*model, fighter.ScaleVector(), grow).after(travel));
}

ActionResult ProtectNode::OnExcute() {
    if (HasEnded(actionResult)) return actionResult;
    // all_of is true for an empty list, so emptiness is tested apart. Otherwise a node whose
    // fighters have no model would run forever.
    const bool allMove = !motions_.empty() && std::ranges::all_of(motions_, [](const auto& one) { return bool(one); });
    return allMove ? ActionResult::Running : ActionResult::Success;
}

void ProtectNode::ResetData() {
    if (actionResult == ActionResult::Inactive) return;
    // Fighters that weren't set are null and are passed over, so one loop serves both ways of
    // setting up the node.
    for (const BattleActor* fighter : {protector, target, mover})
        if (Actor* model = fighter ? fighter->OwnerActor() : nullptr) {
            if (!effectName.empty()) model->HideBuffEffect(effectName);
            if (fighter->CanPerform()) model->ClearSpecialSpeed();
        }
}

namespace {

class BlownAway final : public PerformNode {
public:
    BlownAway(BattleActor& fighter, int cell) : mActor(fighter), mPos(cell) {}

private:
    void OnEnter() override {
        constexpr float fromOrigin = 9, seconds = 1;
        const engine::Object* cell = BattleFieldController::Inst().GetFieldPos(mPos);
        engine::Object* model = mActor.Model();
        // With no cell or no model motion_ stays empty, and OnExcute reports success at once.
        if (!cell || !model) return;
        const engine::Vec3 direction = engine::normalized(cell->position() - model->position());
        // The direction is taken from the model to the cell, but the goal is measured from the
        // origin: a direction of (1, 0, 0) leads to (9, 0, 0) wherever the fighter stands.
        motion_ = &engine::tween::move(*model, direction * fromOrigin, seconds);
    }
    ActionResult OnExcute() override { return motion_ ? ActionResult::Running : ActionResult::Success; }
    void ResetData() override {
        // Unlike the moves of a ProtectNode, this one is stopped by a reset. The handle is tested
        // because no tween may have been started.
        if (motion_) motion_->kill();
    }

    BattleActor& mActor;
    const int mPos;
    engine::Handle<engine::tween::Motion> motion_;
};

}  // namespace

NodePtr WindMoveNode(BattleActor& fighter, int cell) { return NodePool::GetNode<BlownAway>(fighter, cell); }

}  // namespace game
