#include "battle/play/perform/moves/move_nodes.h"

#include "battle/play/control/history/battle_debug_recorder.h"
#include "battle/play/field/battle_field_controller.h"
#include "battle/play/field/battle_formation_helper.h"
#include "battle/play/perform/battle_const.h"
#include "battle/play/perform/moves/timed_node.h"
#include "battle/play/perform/nodes/model_watch.h"
#include "model/rows.h"
#include "schema/tables/skill_rows.wire.h"

namespace game {

namespace {

constexpr float longestWaitForCell = 10, longestWaitForTheLiving = 2.5f;  // game seconds

void putOnCell(BattleActor& actor, int cell) {
    const engine::Object* point = BattleFieldController::Inst().GetFieldPos(cell);
    if (point && actor.Model()) actor.Model()->setPosition(point->position());
}

// What all ways across the field share. An heir sets the model going.
class MoveNode : public TimedNode {
public:
    MoveNode(BattleActor& actor, int cell) : actor(actor), targetIndex(cell) {}

protected:
    virtual bool waitsForCell() const { return false; }
    virtual void turn() {}  // before the registry changes
    virtual void BeginMove(Actor& model, engine::Vec3 target) = 0;
    virtual bool isUnderWay(const Actor& model) const { return model.CurrMove() != ActorMoveType::None; }

    Actor::Callback arrival() {
        return weak([this] { OnMoveEnd(); });
    }
    Actor::Callback replacement() {
        return weak([this] { actionResult = ActionResult::Success; });
    }
    void OnMoveEnd() {
        actionResult = ActionResult::Success;
        if (actor.CanPerform()) actor.Idle();
    }

    BattleActor& actor;
    const int targetIndex;
    ModelWatch watch;

private:
    void OnEnter() final { mBeginWaitTime = engine::clock().time(); }

    ActionResult OnExcute() final {
        if (!bBegin) {
            if (CanMove()) begin();
        } else if (actionResult == ActionResult::Running && (watch.IsLost() || !isUnderWay(*watch.model()))) {
            cutShort();
        }
        return TimedNode::OnExcute();
    }

    bool CanMove() const {
        const BattleActor* there = waitsForCell() ? BattleFieldController::Inst().GetActorByPos(targetIndex) : nullptr;
        if (!there || !there->IsActive() || there == &actor) return true;
        const float waited = engine::clock().time() - mBeginWaitTime;
        // One who lives makes room by a later record, which may well be waiting for this one.
        if (!there->IsTallybookDead() && !there->IsDying) return waited > longestWaitForTheLiving;
        if (waited <= longestWaitForCell) return false;
        BattleDebugRecorder::Inst().DebugPrint();
        return true;
    }

    // The registry follows the battle in any case, and so does the place of the model.
    void begin() {
        bBegin = true;
        BattleFieldController& field = BattleFieldController::Inst();
        const bool able = actor.CanPerform();
        turn();
        field.MoveActorPos(actor, targetIndex);
        watch = ModelWatch(actor);
        const engine::Object* point = field.GetFieldPos(targetIndex);
        const bool seen = point && !watch.IsLost();
        if (!seen)
            putOnCell(actor, targetIndex);
        else if (able)
            BeginMove(*watch.model(), point->position());
        else
            watch.model()->TranslateTo(point->position());
        if (!seen || !able) actionResult = ActionResult::Failure;
    }

    // The model was hidden, exchanged or stopped on its way, and will not report its arrival.
    void cutShort() {
        if (Actor* model = watch.model(); model && model->CurrMove() != ActorMoveType::None) model->OnMoveEnd();
        if (actor.RawPos == targetIndex) putOnCell(actor, targetIndex);
        OnMoveEnd();
    }

    bool bBegin = false;
    double mBeginWaitTime = 0;
};

class WalkNode final : public MoveNode {
public:
    WalkNode(BattleActor& actor, int cell, int dir, std::vector<int> path)
        : MoveNode(actor, cell), mDir(dir), targetPath(std::move(path)) {}

private:
    bool waitsForCell() const override { return true; }
    void turn() override {
        if (mDir != -1) actor.SetDir(BattleFormationHelper::HomeCourtDir(mDir));
    }
    void BeginMove(Actor& model, engine::Vec3 target) override {
        std::vector<engine::Vec3> points;
        for (const int cell : targetPath)
            if (const engine::Object* point = BattleFieldController::Inst().GetFieldPos(cell))
                points.push_back(point->position());
        if (points.empty())
            model.MoveTo(target, arrival(), replacement());
        else
            model.MovePath(std::move(points), arrival(), replacement());
    }
    int mDir;
    std::vector<int> targetPath;
};

class JumpNode final : public MoveNode {
public:
    using MoveNode::MoveNode;

private:
    bool waitsForCell() const override { return true; }
    void turn() override { actor.DoRotateTo(BattleFormationHelper::GetDir(actor.RawPos, targetIndex)); }
    void BeginMove(Actor& model, engine::Vec3 target) override { model.JumpTo(target, arrival(), replacement()); }
};

// Dives into the ground, pauses, and comes up at the target with the same clip backwards.
class DrillNode final : public MoveNode {
public:
    using MoveNode::MoveNode;

private:
    bool waitsForCell() const override { return true; }
    bool isUnderWay(const Actor&) const override { return actor.CanPerform() && actor.RawPos == targetIndex; }
    void BeginMove(Actor& model, engine::Vec3) override {
        constexpr float pause = 0.2f;
        const float dive = model.GetAnimTime(BattleConst::DEFAULT_DRILL_ANIM);
        underground_ = true;
        actor.SetUIView(false);
        model.PlayAnim(BattleConst::DEFAULT_DRILL_ANIM);
        after(dive + pause, [this, dive] { comeUp(dive); });
    }
    void comeUp(float seconds) {
        if (actionResult != ActionResult::Running) return;
        putOnCell(actor, targetIndex);
        actor.DoRotateTo(actor.Dir);
        watch.model()->PlayAnim(BattleConst::DEFAULT_DRILL_ANIM, -1);
        after(seconds, [this] { OnMoveEnd(); });
    }
    void ResetData() override {
        if (underground_) actor.SetUIView(true);
    }
    bool underground_ = false;
};

class DashNode final : public MoveNode {
public:
    using MoveNode::MoveNode;

private:
    void BeginMove(Actor& model, engine::Vec3 target) override {
        model.TranslateTo(target, arrival(), replacement());
        model.SetSpecialSpeed(BattleConst::DASH_SPEED);
        model.PlayAnimLoop("move", BattleConst::DASH_ANIM_SPEED);
    }
    void OnExit() override {
        if (actor.CanPerform()) actor.Idle();
    }
    void ResetData() override {
        if (Actor* model = watch.model()) model->ClearSpecialSpeed();
    }
};

class SlideBackNode final : public MoveNode {
public:
    using MoveNode::MoveNode;

private:
    void BeginMove(Actor& model, engine::Vec3 target) override { model.TranslateTo(target, arrival(), replacement()); }
};

class ThrownNode final : public MoveNode {
public:
    ThrownNode(BattleActor& actor, int cell, int endDir) : MoveNode(actor, cell), endDir(endDir) {}

private:
    void turn() override {
        if (endDir != -1) actor.InitDir(BattleFormationHelper::HomeCourtDir(endDir));
    }
    void BeginMove(Actor& model, engine::Vec3 target) override { model.JumpTo(target, arrival(), replacement()); }
    int endDir;
};

class RetreatNode final : public MoveNode {
public:
    using MoveNode::MoveNode;

private:
    static constexpr int EFFECT_ID = 427;
    static constexpr float MOVE_TIME = 0.35f;

    void BeginMove(Actor& model, engine::Vec3 target) override {
        if (const EffectData* trail = row<EffectData>(EFFECT_ID))
            trail_ = model.ShowEffect(GameUtils::Effect2ActorPlace(EffectPlace(trail->place)), trail->path,
                                      EffectRotation::World, EffectAttach::Actor);
        model.TranslateTo(target, arrival(), replacement());
        model.SetSpecialSpeed(glm::distance(actor.GetBasePostion(), target) / MOVE_TIME);
    }
    void ResetData() override {
        trail_.Revert();
        if (Actor* model = watch.model()) model->ClearSpecialSpeed();
    }
    ParticleLoan trail_;
};

}  // namespace

NodePtr BattleMoveNode(BattleActor& actor, int cell, int dir, std::vector<int> path) {
    return NodePool::GetNode<WalkNode>(actor, cell, dir, std::move(path));
}
NodePtr BattleJumpNode(BattleActor& actor, int cell) { return NodePool::GetNode<JumpNode>(actor, cell); }
NodePtr BattleDrillGroundNode(BattleActor& actor, int cell) { return NodePool::GetNode<DrillNode>(actor, cell); }
NodePtr BattleDashNode(BattleActor& actor, int cell) { return NodePool::GetNode<DashNode>(actor, cell); }
NodePtr BattleBackNode(BattleActor& actor, int cell) { return NodePool::GetNode<SlideBackNode>(actor, cell); }
NodePtr BattleJumpFlyNode(BattleActor& actor, int cell, int endDir) {
    return NodePool::GetNode<ThrownNode>(actor, cell, endDir);
}
NodePtr BattleAnimFlyNode(BattleActor& actor, int cell) { return NodePool::GetNode<RetreatNode>(actor, cell); }

NodePtr JustShowMoveNode(BattleActor& actor, int cell) {
    return InstantNode([&actor, cell] {
        if (cell >= 0) BattleFieldController::Inst().MoveActorPos(actor, cell);  // a wind may settle elsewhere
        putOnCell(actor, cell);
    });
}

NodePtr PreSkillMoveNode(BattleActor& actor, int cell) {
    return InstantNode([&actor, cell] {
        if (cell >= 0) actor.SaveNextTarget(cell);
    });
}

}  // namespace game
