/*
 * Containers that time their hits to lightning. Each notes its start time in OnEnter, and OnExcute
 * then compares the clock with its waits and runs the grouped hits to their end. Bolts share one
 * lightning effect kept by the field controller: SetPath loads it if it isn't there, and OnEnter
 * draws with it.
 */
#include "battle/play/perform/attacks/thunder_nodes.h"

#include "battle/engine/core/effect_ids.h"
#include "battle/play/field/battle_actor.h"
#include "battle/play/field/battle_field_controller.h"
#include "battle/play/field/battle_searches.h"
#include "battle/play/perform/attacks/thunder_bullet_ctrl.h"
#include "battle/play/perform/row_effects.h"
#include "engine/base/clock.h"
#include "engine/base/log.h"

namespace game {

void ThunderNodeBase::AddNode(NodePtr node) {
    if (!hits_.AddToFirst(std::move(node))) engine::error("can not add no target Thunder");
}

// ---- a strike

void BattleThunderNode::SetSkill(const SkillData* skill) {
    isCross_ = skill && Korvane::SkillType(skill->skillType) == Korvane::SkillType::ShiZiAttack;
}

void BattleThunderNode::OnEnter() {
    mStartTime = engine::clock().time();
    // Without an effect row both waits are off, and the hits start at once.
    bEffectWait = setEffect && setEffect->delay > 0;
    bDamageWait = setEffect && setEffect->damageDelay > 0;
    if (!bEffectWait) DoEffect();
    if (!bDamageWait) hits_.StartAll();
}

ActionResult BattleThunderNode::OnExcute() {
    const float elapsed = engine::clock().time() - mStartTime;
    // The row's delays count from the start too, not from the end of this wait: with a wait of 1
    // second and a delay of 0.4, the effect shows right after the wait.
    if (elapsed < mTime) return ActionResult::Running;
    if (bDamageWait && elapsed > setEffect->damageDelay) {
        bDamageWait = false;
        hits_.StartAll();
    }
    if (bEffectWait && elapsed > setEffect->delay) {
        bEffectWait = false;
        DoEffect();
    }
    // Run stands first so that the hits advance in each frame. A delay still pending keeps the
    // node alive even when no hit is left.
    return hits_.Run() || bDamageWait || bEffectWait ? ActionResult::Running : ActionResult::Success;
}

void BattleThunderNode::DoEffect() const {
    // Ahead of the checks, so the sound is played even where the effect is skipped.
    RowEffect::PlaySound(thunderSound);
    if (RowEffect::Skipped() || !targetActor || !setEffect) return;
    // On an inactive target only an effect that isn't attached to it can show.
    if (!targetActor->IsActive() && EffectAttach(setEffect->attachType) != EffectAttach::NoAttach) return;
    ParticleCtrl* shown = RowEffect::Create(setEffect, targetActor, sendActor ? sendActor->ID : 0);
    if (!shown || !isCross_) return;
    constexpr int crossRange = 2;
    const bool diagonal = BattleFormationHelper::FindSoldierByShiZi(*targetActor, crossRange);
    shown->object().setRotation(engine::fromEuler({0, diagonal ? 45 : 0, 0}));
}

// ---- a bolt

static ThunderBulletCtrl* lightningOfBattle() {
    const ParticleLoan& effect = BattleFieldController::Inst().thunderBulletCtrl;
    return effect ? effect->object().get<ThunderBulletCtrl>() : nullptr;
}

void ThunderBulletNode::SetPath(BattleActor* actor, BattleActor* target) {
    constexpr int boltEffect = 550;
    startActor = actor;
    endActor = target;
    ParticleLoan& effect = BattleFieldController::Inst().thunderBulletCtrl;
    // Later bolts reuse the loaded effect.
    if (effect) return;
    effect = RowEffect::Hold(RowEffect::Row(boltEffect), nullptr);
    if (ThunderBulletCtrl* lightning = lightningOfBattle())
        lightning->Init();
    else
        effect.Revert();
}

void ThunderBulletNode::OnEnter() {
    startTime = engine::clock().time();
    ThunderBulletCtrl* lightning = lightningOfBattle();
    // The delay then keeps its 0.5 seconds, so the hits still land, only without a visible bolt.
    if (!lightning || !startActor || !endActor) return;
    lightning->CallLightning(startActor->GetPos(ActorPlace::center), endActor->GetPos(ActorPlace::center));
    delayTime = lightning->GrowthMultiplier;
}

ActionResult ThunderBulletNode::OnExcute() {
    if (engine::clock().time() - startTime < delayTime) return ActionResult::Running;
    // This line is reached in each frame after the delay; emptying the callback first makes it
    // fire once.
    if (const auto arrived = std::exchange(bulletMoveEnd, {})) arrived();
    hits_.StartAll();
    return hits_.Run() ? ActionResult::Running : ActionResult::Success;
}

}  // namespace game
