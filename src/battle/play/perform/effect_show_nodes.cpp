#include "battle/play/perform/effect_show_nodes.h"

#include "battle/play/field/battle_actor.h"
#include "battle/play/field/battle_field_controller.h"
#include "battle/play/perform/row_effects.h"
#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "model/rows.h"

namespace game {

static void showRowAt(const EffectData* effect, BattleActor* target, engine::Vec3 point, std::int64_t other = 0) {
    ParticleCtrl* shown = RowEffect::Show(effect, target, other);
    if (point != engine::Vec3(0)) RowEffect::MoveTo(shown, point);
}

static const EffectData* listedEffect(int id) {
    const auto* effect = row<EffectData>(id);
    if (!effect && id != 0) engine::error("not find effect id:", id);
    return effect;
}

void EffectShowNode::OnEnter() { mDelayBeingTime = engine::clock().time(); }

ActionResult EffectShowNode::OnExcute() {
    if (HasEnded(actionResult)) return actionResult;
    const float delay = effectCfg ? effectCfg->delay : 0;
    if (delay > 0 && engine::clock().time() - mDelayBeingTime <= delay) return ActionResult::Running;
    showRowAt(effectCfg, target, targetPos, otherTarget);
    return actionResult = ActionResult::Success;
}

void EffectShowNodeEx::AddEffect(const std::vector<int>& effects) {
    for (const int id : effects)
        if (const EffectData* effect = listedEffect(id); effect && std::ranges::count(effectCfgs, effect) == 0)
            effectCfgs.push_back(effect);
}

void EffectShowNodeEx::OnEnter() { mDelayBeingTime = engine::clock().time(); }

ActionResult EffectShowNodeEx::OnExcute() {
    const float passed = engine::clock().time() - mDelayBeingTime;
    const auto isDue = [passed](const EffectData* effect) { return passed >= effect->delay; };
    for (const EffectData* effect : effectCfgs)
        if (isDue(effect)) showRowAt(effect, target, targetPos);
    std::erase_if(effectCfgs, isDue);
    return effectCfgs.empty() ? ActionResult::Success : ActionResult::Running;
}

NodePtr ParticleNode(std::vector<int> effects, int cell, std::int64_t target) {
    return InstantNode([effects = std::move(effects), cell, target] {
        const BattleFieldController& field = BattleFieldController::Inst();
        BattleActor* actor = field.GetBattleActor(target);
        const engine::Object* point = field.GetFieldPos(cell);
        if (RowEffect::Skipped() || !actor || !point) return;
        for (const int id : effects)
            if (ParticleCtrl* shown = RowEffect::Show(listedEffect(id), actor)) {
                RowEffect::MoveTo(shown, point->position());
                shown->object().lookAt(actor->GetBasePostion());
            }
    });
}

}  // namespace game
