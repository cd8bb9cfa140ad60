/*
 * Builds the displays of a cast's hits ahead of time and lets them go piece by piece while the
 * user's clip plays. Displays whose fighter is on the field wait under that fighter, the others in
 * a list for the end. Releasing a node moves it to the trigger list, which OnExcute runs frame by
 * frame; a second list runs beside it and only delays the finish. Once success is stored and the
 * trigger list is empty, whatever still waits is released, so a hit the show had no cue for still
 * plays. Damages go in before actions, because a damage may take its target's creation out of the
 * action list.
 */
#include "battle/play/perform/attacks/skill_node_base.h"

#include "battle/play/field/battle_actor.h"
#include "battle/play/field/battle_field_controller.h"
#include "battle/play/field/battle_formation_helper.h"
#include "battle/play/perform/attacks/attack_node.h"
#include "battle/play/perform/attacks/factories.h"
#include "battle/play/perform/bullets/bullet_nodes.h"
#include "battle/play/perform/row_effects.h"
#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "model/rows.h"

namespace game {

CastNode::CastNode(BattleSchedule& schedule, BattleActor* actor, HitEffects effects, Join join)
    : schedule(schedule), battleCtr(schedule.battleCtr), mActor(actor), effects(effects), join_(join) {}

// ---- while it is built

void CastNode::AddDamageListNode(const DamageList& damages, ActionList& actions) {
    for (const BattleDamage& damage : damages) {
        NodePtr display = CreateAndDisplay(damage, actions, effects);
        // Looked up only after the display is built, because a target created by this same cast
        // may not be found before its creation was taken. Asked earlier, the display could slip
        // into the list that plays after the show.
        BattleActor* target = ActorOf(damage.targeter);
        if (!target)
            noTargetNode.push_back(std::move(display));
        else if (join_ == Join::InTurn)
            actorDamagePerform.AddAfter(target, std::move(display));
        else
            actorDamagePerform.AddBeside(target, std::move(display));
    }
}

void CastNode::AddActionListNode(ActionList& actions) {
    if (!actions.empty()) noTargetNode.push_back(QueueOf(actions));
}

NodePtr CastNode::Display(const BattleDamage& damage, HitEffects shown) {
    return schedule.PerformDamage(GetActionActorId(), damage, shown);
}

NodePtr CastNode::CreateAndDisplay(const BattleDamage& damage, ActionList& actions, HitEffects shown) {
    NodePtr creation = schedule.TakeCreation(damage, actions);
    // With a creation the two run in sequence, so that the hit can't play on a fighter who hasn't
    // appeared yet.
    if (!creation) return Display(damage, shown);
    return Sequence(std::move(creation), Display(damage, shown));
}

NodePtr CastNode::QueueOf(ActionList& actions) {
    Owned<BattleQueueNode> queue = BattleQueueNode::Get();
    schedule.AddActionListNode(actions, *queue);
    return queue;
}

NodePtr CastNode::QueueOf(NFMsg::BattleAction& action) {
    Owned<BattleQueueNode> queue = BattleQueueNode::Get();
    schedule.AddActionNode(action, *queue);
    return queue;
}

BattleActor* CastNode::ActorOf(std::int64_t soldier) const {
    return soldier != 0 ? battleCtr.GetBattleActor(soldier) : nullptr;
}

std::int64_t CastNode::GetActionActorId() const { return mActor ? mActor->ID : 0; }

// ---- the user

bool CastNode::CanAct() const { return mActor && mActor->CanPerform(); }

void CastNode::Idle() const {
    if (CanAct()) mActor->Idle();
}

void CastNode::Face(const BattleActor* target) const {
    // Without a user or a model nothing turns. The vector runs from the user to the target, not
    // the other way round.
    if (Actor* model = mActor ? mActor->OwnerActor() : nullptr)
        model->RotateTo(target ? target->GetBasePostion() - mActor->GetBasePostion()
                               : BattleFormationHelper::Dir2Vector(mActor->Dir));
}

void CastNode::PlayCast(Cast cast) {
    // An empty clip counts as finished at once, so a user who can't act still gets both callbacks
    // and the show goes on.
    if (!CanAct()) cast.clip.clear();
    PlayClip(std::move(cast));
}

void CastNode::PlayClip(Cast cast) {
    constexpr float longestClip = 10;
    cast_ = std::move(cast);
    // Set before the early exit below, because endCast does nothing while the deadline is 0, and
    // the callbacks would then never come.
    castDeadline_ = engine::clock().time() + longestClip;
    Actor* model = mActor ? mActor->OwnerActor() : nullptr;
    // Passed as cancelled, since no clip was started that the idle pose would have to follow.
    if (cast_.clip.empty() || !model || !model->working()) return endCast(true);

    const auto onEvent = weak([this](std::string_view) { releaseCast(); });
    const auto onEnd = weak([this](bool cancelled) { endCast(cancelled); });
    if (cast_.then == Cast::Then::Once)
        model->PlayAnimOnce(cast_.clip, BattleConst::DEFAULT_ANIM_SPEED, onEvent, onEnd);
    else
        model->PlayAnim(cast_.clip, BattleConst::DEFAULT_ANIM_SPEED, onEvent, onEnd);
}

void CastNode::releaseCast() {
    // The callback is emptied before it is called, so a clip with several events, or an end that
    // follows an event, releases only once.
    if (const auto release = std::exchange(cast_.release, {})) release();
}

// A clip that was cancelled has made room for another one, which the idle pose must not cut short.
void CastNode::endCast(bool cancelled) {
    // The deadline doubles as the mark that an end is still due. Clearing it here makes a second
    // call return, such as the clip's own end arriving after the time limit has already ended the
    // cast.
    if (std::exchange(castDeadline_, 0) == 0) return;
    if (!cancelled && cast_.then == Cast::Then::Idle) Idle();
    // Comes before the end callback and also for a cancelled clip, so hits tied to an event that
    // never fired are still released.
    releaseCast();
    if (cast_.end) cast_.end();
}

void CastNode::ResetData() {
    // A node reset in the middle of a clip returns its user to the idle pose, but calls neither
    // callback. Held clips and those played once are left alone.
    if (castDeadline_ != 0 && cast_.then == Cast::Then::Idle) Idle();
}

// ---- what plays

void CastNode::DoTrigger(NodePtr node) {
    // Null is dropped here, so callers can pass on a result without checking it.
    if (node) mListTrigger.push_back(std::move(node));
}

void CastNode::RunBeside(NodePtr node) { mDamageTrigger.push_back(std::move(node)); }

bool CastNode::Release(const BattleActor* actor) {
    // Has to be asked before Take, which removes the display.
    const bool waited = actorDamagePerform.Has(actor);
    DoTrigger(actorDamagePerform.Take(actor));
    return waited;
}

void CastNode::ReleaseAll() {
    for (NodesByActor::Entry& display : actorDamagePerform.TakeAll()) DoTrigger(std::move(display.node));
}

void CastNode::DoAllNoTargetNode() {
    // The list is emptied as it is read, so a second call adds nothing.
    for (NodePtr& node : std::exchange(noTargetNode, {})) DoTrigger(std::move(node));
}

void CastNode::Fail() {
    actionResult = ActionResult::Failure;
    // The result is discarded, which destroys the waiting displays. Nodes released earlier still
    // play out, because complete looks at the trigger list before it looks at the stored result.
    actorDamagePerform.TakeAll();
}

ActionResult CastNode::OnExcute() {
    // A clip started at game time 100 is given up once the clock passes 110. It then ends like one
    // that played through, idle pose and callbacks included.
    if (castDeadline_ != 0 && engine::clock().time() > castDeadline_) {
        engine::error("the clip ", cast_.clip, " of fighter ", GetActionActorId(), " doesn't end");
        endCast(false);
    }
    // Runs ahead of complete, so nodes released in this step already play in the same frame.
    if (actionResult != ActionResult::Failure) OnStep();
    const ActionResult result = complete();
    // Both lists advance in each frame, and even a failure is reported only when the nodes beside
    // the show are done.
    return RunAll(mDamageTrigger) ? result : ActionResult::Running;
}

ActionResult CastNode::complete() {
    if (!mListTrigger.empty()) {
        RunAll(mListTrigger);
        // Running is returned even if the last node has just finished; the end is decided in a
        // later frame, after OnStep has had another turn.
        return ActionResult::Running;
    }
    if (actionResult != ActionResult::Success) return actionResult;
    ReleaseAll();  // what the show had no moment for
    DoAllNoTargetNode();
    // If the two calls above released something, it needs more frames. When it has drained,
    // nothing waits any longer and this line gives Success.
    return mListTrigger.empty() ? ActionResult::Success : ActionResult::Running;
}

// ---- skills

static HitEffects hitEffectsOf(const SkillCast& cast) {
    // The user's own effect steps in only when the action row has 0: a row of 0 and a user's 12
    // give 12, a row of 30 gives 30. The heal effect has no such fallback.
    const int own = cast.user ? cast.user->DamageEffecId() : 0;
    return {cast.action.damageEffectID != 0 ? cast.action.damageEffectID : own, cast.action.healEffectID};
}

SkillNodeBase::SkillNodeBase(const SkillCast& cast)
    : CastNode(cast.schedule, cast.user, hitEffectsOf(cast), Join::InTurn),
      mSkill(cast.skill),
      actiondata(cast.action),
      mTargetID(cast.target),
      mProtectorID(cast.protector) {}

void SkillNodeBase::SetPos(const std::vector<int>& positions) {
    releaseEffectPos.insert(releaseEffectPos.end(), positions.begin(), positions.end());
}

bool SkillNodeBase::IsPositioned(const DamageList& damages) const {
    // Takes both cells and at least one damage marked by this skill; damages of other origin alone
    // don't count.
    return releaseEffectPos.size() >= 2 && std::ranges::any_of(damages, [this](const auto& one) { return IsOwn(one); });
}

Owned<ContainerNode> SkillNodeBase::Swing(BattleActor* target) const {
    // Without a user the caller still gets a container, empty but ready to take nodes.
    if (!mActor) return ParallelNode::Get();
    return mActor->GetSkillNode(target, &mSkill, target != nullptr, ActorOf(mProtectorID), {});
}

std::string SkillNodeBase::ClipOr(const char* otherwise) const {
    return actiondata.aniName.empty() ? otherwise : actiondata.aniName;
}

void SkillNodeBase::ShowReleaseEffects() const {
    if (!mActor) return;
    for (const int id : actiondata.ReleaseEffectIDs) RowEffect::CreateBeforeScenery(RowEffect::Row(id), mActor);
}

NodePtr SkillNodeBase::PrepareEffect(const DamageList& damages) const {
    return mActor ? schedule.GetPrepareEffect(&mSkill, *mActor, damages, nullptr) : nullptr;
}

const EffectData* SkillNodeBase::BulletRow() const {
    return RowEffect::Row(BattleSkillFactor::GetBulletEffectId(mActor, &mSkill));
}

float SkillNodeBase::BulletSpeed() const {
    return actiondata.skillBulletSpeed != 0 ? actiondata.skillBulletSpeed : BattleConst::DEFAULT_BULLET_SPEED;
}

void SkillNodeBase::DressBullet(CommonBulletNode& bullet) const {
    const std::string path = RowEffect::PoolPath(BulletRow());
    bullet.SetBullet(path);
    // The user's own bullet body is used only when the effect row yields no path.
    if (path.empty() && mActor && mActor->OwnerActor()) bullet.SetBodyBullet(mActor->OwnerActor()->GetBodyBullet());
    bullet.SetSpeed(BulletSpeed());
}

// ---- abilities

AbilityNodeBase::AbilityNodeBase(const AbilityCast& cast)
    : CastNode(cast.schedule, cast.owner,
               {BattleAbilityFactory::GetDamageEffectId(&cast.ability),
                BattleAbilityFactory::GetHealEffectId(&cast.ability)},
               Join::Together),
      mAbility(cast.ability),
      action(row<SkillActionData>(cast.ability.actionID)) {}

}  // namespace game
