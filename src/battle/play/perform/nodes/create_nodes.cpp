/*
 * Shows a hidden fighter, or brings back one that the field knows, when its turn in the sequence
 * comes. The lambdas hold the fighter by reference, so it must outlive the nodes; the other
 * arguments are copied. Nothing on the field changes while the nodes are being made.
 */
#include "battle/play/perform/nodes/create_nodes.h"

#include "battle/play/field/battle_actor.h"
#include "battle/play/field/battle_field_controller.h"
#include "battle/play/field/battle_formation_helper.h"
#include "battle/play/perform/composite_nodes.h"
#include "core/game_setting.h"
#include "engine/scene/tween.h"
#include "model/rows.h"
#include "schema/tables/skill_rows.wire.h"

namespace game {

namespace {

constexpr int BANSHEN_EFFECT_ID = 136;  // bansheng: brought back by its companion

void showRowOn(BattleActor& actor, int effectId) {
    if (GameSetting::IsEffectSkip) return;
    if (const EffectData* effect = row<EffectData>(effectId))
        BattleFieldController::Inst().CreateEffectParticle(&actor, *effect);
}

}  // namespace

NodePtr BattleCreateNode(BattleActor& actor, bool doScale) {
    constexpr float seedScale = 0.1f, growSeconds = 1;
    NodePtr appear = InstantNode([=, &actor] {
        BattleFieldController& field = BattleFieldController::Inst();
        actor.ShowActor(true);
        field.CreateActorUI(actor);
        field.ReAddActorOnPos(actor);
        if (!doScale || !actor.Model()) return;
        // Starts at a tenth of its size and grows to ScaleVector in one second. The wait added
        // below has the same length, so the next node finds the fighter at full size.
        actor.Model()->setLocalScale(engine::Vec3(seedScale));
        engine::tween::scale(*actor.Model(), actor.ScaleVector(), growSeconds);
    });
    if (!doScale) return appear;
    return Sequence(std::move(appear), WaitGameTimeNode(growSeconds));
}

NodePtr BattleReCreateNode(BattleActor& actor, const ReCreation& how) {
    return InstantNode([&actor, how] {
        BattleFieldController& field = BattleFieldController::Inst();
        // Has to come before InitData, while the fighter still carries the data of its old cell.
        // BattleBegin comes after it, because it reads RawPos.
        field.RemoveActorOnPos(actor);
        actor.InitData(BattleFormationHelper::HomeCourtPos(how.pos), how.hp, how.maxHp, how.hpcap, how.sp, how.xueqi);
        actor.BattleBegin(field.GetFieldPos(actor.RawPos));
        actor.InitDir(BattleFormationHelper::HomeCourtDir(how.dir));
        actor.Rebirth();
        if (how.createType == Korvane::CreatType::bansheng) showRowOn(actor, BANSHEN_EFFECT_ID);
    });
}

NodePtr RebirthNode(BattleActor& target, int effectId) {
    return InstantNode([&target, effectId] {
        showRowOn(target, effectId);
        target.Rebirth();
    });
}

}  // namespace game
