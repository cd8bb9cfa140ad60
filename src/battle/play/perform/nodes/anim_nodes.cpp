/*
 * Plays clips on a fighter, turns it, and shows an effect or sound out of a battle sequence.
 * AnimNode is the one that waits: OnEnter starts the clip, and then the model's callback, a lost
 * model or the time limit, whichever comes first, leads to OnAnimEnd. FaceNode and
 * AnimImmediatelyNode settle their result while entering.
 */
#include "battle/play/perform/nodes/anim_nodes.h"

#include "battle/play/field/battle_field_controller.h"
#include "battle/play/field/battle_formation_helper.h"
#include "content/audio_source_manager.h"
#include "core/game_setting.h"
#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "schema/tables/battle_rows.wire.h"

namespace game {

namespace {

constexpr float longestClip = 10;  // game seconds

class FaceNode final : public PerformNode {
public:
    FaceNode(BattleActor& actor, BattleActor& toFace) : mActor(actor), mDirTarget(toFace) {}

private:
    void OnEnter() override {
        actionResult = mActor.CanPerform() ? ActionResult::Success : ActionResult::Failure;
        // The direction is worked out on entering, not when the node is made, so moves made by
        // earlier nodes count.
        if (mActor.CanPerform()) mActor.InitDir(BattleFormationHelper::GetDir(mActor, mDirTarget));
    }
    BattleActor &mActor, &mDirTarget;
};

}  // namespace

AnimNode::AnimNode(BattleActor* actor, std::string aniName) : mActor(actor), mAniName(std::move(aniName)) {}

void AnimNode::OnEnter() {
    beginTime = engine::clock().time();
    Actor* model = mActor ? mActor->OwnerActor() : nullptr;
    if (!model) {
        engine::error("amation actor is null!!!");
        return OnAnimEnd();
    }
    // Remembers the model that plays the clip. If the fighter gets another one meanwhile, OnExcute
    // sees the loss and ends the node, as no callback may come.
    watch_ = ModelWatch(*mActor);
    if (mActor->CanPerform() && mActor->CanPlayBattleAnim())
        model->PlayAnim(mAniName, 1, {}, weak([this](bool) { OnAnimEnd(); }));
    else
        OnAnimEnd();
}

void AnimNode::OnAnimEnd() {
    // The callback, OnExcute and ResetData can all get here. Only the first finds Running; a later
    // call must not put the fighter back to Idle over whatever it does next.
    if (actionResult != ActionResult::Running) return;
    actionResult = ActionResult::Success;
    if (mActor && mActor->CanPerform()) mActor->Idle();
}

ActionResult AnimNode::OnExcute() {
    if (watch_.IsLost() || engine::clock().time() - beginTime > longestClip) OnAnimEnd();
    return actionResult;
}

void AnimNode::ResetData() { OnAnimEnd(); }

AnimImmediatelyNode::AnimImmediatelyNode(BattleActor* actor, std::string aniName)
    : mActor(actor), mAniName(std::move(aniName)) {}

void AnimImmediatelyNode::OnEnter() {
    // Set before the checks: a missing model or a fighter that can't perform skips the clip
    // without failing the node.
    actionResult = ActionResult::Success;
    Actor* model = mActor && mActor->CanPerform() ? mActor->OwnerActor() : nullptr;
    if (model && mActor->CanPlayBattleAnim()) model->PlayAnimOnce(mAniName);
}

NodePtr CodeEffectShowNode(BattleActor& target, std::string effectName, engine::Vec3 at) {
    return InstantNode([&target, effectName = std::move(effectName), at] {
        if (GameSetting::IsEffectSkip) return;
        ParticleCtrl* effect = BattleFieldController::Inst().CreateEffectParticle(
            &target, effectName, EffectPlace::bottom, EffectRotation::World, EffectAttach::NoAttach);
        if (effect) effect->object().setPosition(at);
    });
}

NodePtr DirChange2ActorNode(BattleActor& actor, BattleActor& toFace) {
    return NodePool::GetNode<FaceNode>(actor, toFace);
}

NodePtr BattleWinNode(BattleActor& actor, float speed) {
    return InstantNode([&actor, speed] {
        if (Actor* model = actor.OwnerActor()) model->PlayAnimLoop("win", speed);
    });
}

NodePtr BattleResultNode(bool isWin) {
    return InstantNode([isWin] {
        if (AudioSourceManager::Instance)
            AudioSourceManager::Instance->PlaySound(isWin ? "combat_success" : "combat_fail");
    });
}

}  // namespace game
