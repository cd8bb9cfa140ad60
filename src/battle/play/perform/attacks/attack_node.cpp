/*
 * Plays one clip on an attacker and starts groups of child nodes as the clip's events arrive.
 * OnEnter turns the fighter and starts the clip, the callbacks move mTriggerCount on, and OnExcute
 * compares that counter with the number each group waits for. A finished or cancelled clip, a
 * timeout and an attacker that can't perform all end in OnAnimEnd, which puts the counter past all
 * events so that no group is left waiting. With both a target and a protector, the target's step
 * back to its cell follows before the node succeeds.
 */
#include "battle/play/perform/attacks/attack_node.h"

#include <limits>

#include "battle/play/field/battle_actor.h"
#include "battle/play/field/battle_formation_helper.h"
#include "battle/play/perform/attacks/protect_node.h"
#include "battle/play/perform/battle_const.h"
#include "battle/play/perform/row_effects.h"
#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "schema/tables/battle_rows.wire.h"

namespace game {

// Serves as the mark that the clip is over. No group can wait for a higher number, and
// OnAnimTrigger stops counting here, as one more increment would overflow.
constexpr int afterAllEvents = std::numeric_limits<int>::max();
constexpr float longestSwing = 10;  // game seconds

void AttackNode::SetAttacker(BattleActor* attacker, std::string clip, float speed) {
    mAttacker = attacker;
    mAniName = std::move(clip);
    attackSpeed = speed;
}

void AttackNode::SetAttacker(BattleActor* attacker, BattleActor* target, std::string clip, BattleActor* protector,
                             float speed) {
    SetAttacker(attacker, std::move(clip), speed);
    mHurter = target;
    mProtector = protector;
}

void AttackNode::SetAttacker(BattleActor* attacker, engine::Vec3 point, std::string clip, BattleActor* protector,
                             float speed) {
    // Leaves mHurter null, so OnEnter can turn to the point instead and OnExcute adds no step
    // back.
    SetAttacker(attacker, nullptr, std::move(clip), protector, speed);
    _pos = point;
}

void AttackNode::SetSound(std::string name, int type) {
    mSoundName = std::move(name);
    mSoundNameType = type;
}

void AttackNode::AddNodeCount(NodePtr node, int count) {
    // There is one group for each number, and its nodes run side by side: nodes added with 1, 1
    // and 3 make two groups.
    const auto group = std::ranges::find(mListParalleNode, count, [](const auto& one) { return one.first; });
    if (group != mListParalleNode.end())
        group->second->AddNode(std::move(node));
    else
        mListParalleNode.emplace_back(count, Parallel(std::move(node)));
}

void AttackNode::OnEnter() {
    beginTime = engine::clock().time();
    if (!RowEffect::Skipped()) RowEffect::Show(mEffect, mAttacker);
    Actor* model = mAttacker ? mAttacker->OwnerActor() : nullptr;
    if (model && mSetRotation) {
        if (mHurter && mHurter->IsActive())
            model->RotateTo(mHurter->GetBasePostion() - mAttacker->GetBasePostion());
        else if (_pos != engine::Vec3(0))
            model->RotateTo(_pos - mAttacker->GetBasePostion());
    }
    // If the clip can't be played, its end is declared at once. The groups then still run and the
    // hits are shown, only without the swing, its sound and the protector's step.
    if (model && model->working() && mAttacker->CanPerform() && mAniName != BattleConst::DEFAULT_NONE_ANIM)
        swing();
    else
        OnAnimEnd(false);
}

void AttackNode::swing() {
    if (bTestAttackEffect && !RowEffect::Skipped())
        RowEffect::Create(RowEffect::Row(mAttacker->mModel->attackEffect), mAttacker);
    if (mSoundNameType == PRE_ATTACK_SOUND_TYPE) RowEffect::PlaySound(mSoundName);
    if (mProtector) {
        Owned<ProtectNode> stepIn = NodePool::GetNode<ProtectNode>();
        stepIn->SetProtector(mHurter, mProtector);
        mOnEnterListParalleNode.push_back(std::move(stepIn));
    }
    mAttacker->OwnerActor()->PlayAnimOnce(mAniName, attackSpeed, weak([this](std::string_view) { OnAnimTrigger(); }),
                                          weak([this](bool cancelled) { OnAnimEnd(cancelled); }));
}

void AttackNode::OnAnimTrigger() {
    if (mTriggerCount == afterAllEvents) return;
    // The old count is tested, so the hit sound belongs to the first event alone, while the count
    // goes up at each one.
    if (mTriggerCount++ == 0 && !mbIgnoreSound && mSoundNameType == 0) RowEffect::PlaySound(mSoundName);
}

void AttackNode::OnAnimEnd(bool cancelled) {
    // Only the first call gets past this line. When a timeout has ended the swing, a late callback
    // from the clip changes nothing.
    if (std::exchange(mTriggerCount, afterAllEvents) == afterAllEvents) return;
    actionResult = ActionResult::Success;
    if (!cancelled && mAttacker && mAttacker->CanPerform()) mAttacker->Idle();
}

bool AttackNode::runHitGroups() {
    // With the count at 2, a group for 1 runs and a group for 3 isn't touched yet; after the
    // clip's end both run. Ended groups are only emptied here and erased after the loop, because
    // erasing inside it would upset the iteration.
    for (auto& [count, group] : mListParalleNode)
        if (count <= mTriggerCount && HasEnded(group->RunNode())) group.reset();
    std::erase_if(mListParalleNode, [](const auto& one) { return !one.second; });
    return mListParalleNode.empty();
}

ActionResult AttackNode::OnExcute() {
    // Run before the tests below, which return early, so that the steps advance even while the
    // clip has had no event.
    const bool stepsEnded = RunAll(mOnEnterListParalleNode);
    // There is an attacker whenever this holds: without one, OnEnter has already set the count to
    // afterAllEvents.
    if (mTriggerCount != afterAllEvents && engine::clock().time() - beginTime > longestSwing) {
        engine::error("the clip ", mAniName, " of fighter ", mAttacker->ID, " doesn't end");
        OnAnimEnd(false);
    }
    if (mTriggerCount < 1 || !runHitGroups() || !stepsEnded || !HasEnded(actionResult)) return ActionResult::Running;
    // The first time through, hasBack is false and the step back is added; the next time it is
    // true and the node ends. RawPos is the target's own cell, which it left a little when the
    // protector stepped in.
    if (!mHurter || !mProtector || std::exchange(hasBack, true)) return ActionResult::Success;

    Owned<ProtectNode> stepBack = NodePool::GetNode<ProtectNode>();
    stepBack->SetMover(mHurter, mHurter->RawPos);
    mOnEnterListParalleNode.push_back(std::move(stepBack));
    return ActionResult::Running;
}

void AttackNode::ResetData() {
    if (actionResult != ActionResult::Inactive && mAttacker && mAttacker->CanPerform()) mAttacker->Idle();
}

void RangeCheckAttackNode::OnEnter() {
    // The clip has to be swapped before the base class starts it. A clip other than the default
    // one is kept, even at distance 1.
    if (mAttacker && mHurter && mAniName == BattleConst::DEFAULT_ATK_ANIM &&
        BattleFormationHelper::GetDistance(*mAttacker, *mHurter) == 1)
        mAniName = "attack03";
    AttackNode::OnEnter();
}

}  // namespace game
