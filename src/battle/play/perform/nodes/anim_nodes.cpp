#include "battle/play/perform/nodes/anim_nodes.h"

#include <climits>

#include "battle/play/field/battle_field_controller.h"
#include "battle/play/field/battle_formation_helper.h"
#include "battle/play/perform/battle_const.h"
#include "content/audio_source_manager.h"
#include "core/game_setting.h"
#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "schema/tables/battle_rows.wire.h"

namespace game {

namespace {

constexpr float longestClip = 10;  // game seconds
constexpr int allEvents = INT_MAX;

void playNamed(const std::string& sound) {
    if (!sound.empty() && AudioSourceManager::Instance) AudioSourceManager::Instance->PlaySound(sound);
}

class FaceNode final : public PerformNode {
public:
    FaceNode(BattleActor& actor, BattleActor& toFace) : mActor(actor), mDirTarget(toFace) {}

private:
    void OnEnter() override {
        actionResult = mActor.CanPerform() ? ActionResult::Success : ActionResult::Failure;
        if (mActor.CanPerform()) mActor.InitDir(BattleFormationHelper::GetDir(mActor, mDirTarget));
    }
    BattleActor &mActor, &mDirTarget;
};

}  // namespace

void AnimSound::playSound(const BattleActor& actor) const {
    if (!mbIgnoreSound) playNamed(mSoundName.empty() ? actor.mModel->attackSound : mSoundName);
}

AnimNode::AnimNode(BattleActor* attacker, std::string aniName, float speed, BattleActor* hurter)
    : mAttacker(attacker), mHurter(hurter), mAniName(std::move(aniName)), attackSpeed(speed) {}

void AnimNode::AddNodeCount(NodePtr node, int triggerCount) {
    auto group = std::ranges::find_if(mListParalleNode, [=](const auto& one) { return one.first == triggerCount; });
    if (group == mListParalleNode.end()) group = mListParalleNode.emplace(group, triggerCount, ParallelNode::Get());
    group->second->AddNode(std::move(node));
}

void AnimNode::OnEnter() {
    beginTime = engine::clock().time();
    Actor* model = mAttacker ? mAttacker->OwnerActor() : nullptr;
    if (!model) {
        engine::error("amation actor is null!!!");
        return OnAnimEnd();
    }
    watch_ = ModelWatch(*mAttacker);
    if (mHurter && mHurter->Model()) model->RotateTo(mHurter->Model()->position() - model->object().position());
    if (mAttacker->CanPerform() && mAttacker->CanPlayBattleAnim() && mAniName != BattleConst::DEFAULT_NONE_ANIM) {
        model->PlayAnim(mAniName, attackSpeed, weak([this](const std::string&) { onEvent(); }),
                        weak([this](bool) { OnAnimEnd(); }));
    } else {
        playSound(*mAttacker);
        OnAnimEnd();
    }
}

void AnimNode::onEvent() {
    if (mTriggerCount == 0) playSound(*mAttacker);
    if (mTriggerCount < allEvents) ++mTriggerCount;
}

void AnimNode::OnAnimEnd() {
    if (actionResult != ActionResult::Running) return;
    actionResult = ActionResult::Success;
    mTriggerCount = allEvents;
    if (mAttacker && mAttacker->CanPerform()) mAttacker->Idle();
}

ActionResult AnimNode::OnExcute() {
    if (watch_.IsLost() || engine::clock().time() - beginTime > longestClip) OnAnimEnd();
    if (mTriggerCount == 0) return ActionResult::Running;
    std::erase_if(mListParalleNode, [this](const auto& group) {
        return group.first <= mTriggerCount && HasEnded(group.second->RunNode());
    });
    return mListParalleNode.empty() ? actionResult : ActionResult::Running;
}

void AnimNode::ResetData() { OnAnimEnd(); }

AnimImmediatelyNode::AnimImmediatelyNode(BattleActor* actor, std::string aniName, float speed)
    : mActor(actor), mAniName(std::move(aniName)), attackSpeed(speed) {}

void AnimImmediatelyNode::OnEnter() {
    actionResult = ActionResult::Success;
    Actor* model = mActor && mActor->CanPerform() ? mActor->OwnerActor() : nullptr;
    if (!model) return;
    if (mDir != engine::Vec3(0)) model->RotateTo(mDir);
    if (!mActor->CanPlayBattleAnim()) return playSound(*mActor);
    // The clip outlives this node.
    model->PlayAnimOnce(mAniName, attackSpeed,
                        [sound = AnimSound(*this), actor = engine::Handle(mActor)](const std::string&) {
                            if (actor) sound.playSound(*actor);
                        });
}

CodeEffectShowNode::CodeEffectShowNode(BattleActor* target, std::string effectName, EffectPlace place,
                                       EffectRotation rotation, EffectAttach attach)
    : target(target), mEffectName(std::move(effectName)), mPlace(place), mRotation(rotation), mAttach(attach) {}

void CodeEffectShowNode::OnEnter() {
    mDelayBeingTime = engine::clock().time();
    if (mDelayTime <= 0) show();
}

ActionResult CodeEffectShowNode::OnExcute() {
    if (actionResult == ActionResult::Running && engine::clock().time() - mDelayBeingTime > mDelayTime) show();
    return actionResult;
}

void CodeEffectShowNode::show() {
    actionResult = ActionResult::Success;
    if (!GameSetting::IsEffectSkip && !mEffectName.empty() && target) {
        ParticleCtrl* effect = BattleFieldController::Inst().CreateEffectParticle(
            target, mEffectName, mPlace, mRotation, mAttach, false, otherTarget);
        if (effect && targetPos != engine::Vec3(0)) effect->object().setPosition(targetPos);
    }
    playNamed(mSound);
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
    return InstantNode([isWin] { playNamed(isWin ? "combat_success" : "combat_fail"); });
}

}  // namespace game
