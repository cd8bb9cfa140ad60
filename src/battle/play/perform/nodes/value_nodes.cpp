/*
 * Puts single recorded values on a fighter, a team or a cell. The work is done when a node runs,
 * on the state it finds then, with two exceptions at building time: ChangeHPNode writes the
 * tallybook, and BattleMapChangeNode takes its number. Fighters are held by reference and must
 * outlive the nodes.
 */
#include "battle/play/perform/nodes/value_nodes.h"

#include "battle/play/field/battle_actor.h"
#include "battle/play/field/battle_field_controller.h"
#include "battle/play/field/battle_formation_helper.h"
#include "battle/play/perform/hurt_data.h"
#include "battle/play/perform/perform_node.h"
#include "content/language_manager.h"
#include "schema/battle.wire.h"
#include "schema/tables/skill_rows.wire.h"

namespace game {

NodePtr BattleHPChange(BattleActor& actor, int change) {
    return InstantNode([&actor, change] { actor.DoHPChange(change); });
}

NodePtr ChangeHPNode(BattleActor& actor, int hp) {
    // Written while the sequence is built, so the tallybook runs ahead of the fighter's shown hit
    // points until the node runs.
    actor.mTallybook.SetHp(hp);
    return InstantNode([&actor, hp] { actor.ChangeHP(hp); });
}

NodePtr ChangeXueQiHPNode(BattleActor& actor, int hp) {
    return InstantNode([&actor, hp] { actor.ChangeXueQiHP(hp); });
}

NodePtr SPNode(BattleActor& actor, int sp) {
    return InstantNode([&actor, sp] {
        constexpr int shieldText = 410833;
        // Must come before the assignment, as the text shows the difference: from 30 to 50 a 20
        // rises. A fall from 50 to 30 is stored without a text.
        if (sp > actor.SP)
            BattleFieldController::Inst().ShowActorHurt(
                actor, {sp - actor.SP, LanguageManager::GetLanguage(shieldText), HurtShowType::HuDun});
        actor.SP = sp;
        actor.RefreshUI();
    });
}

NodePtr FloatNode(BattleActor& actor, const AbilityData& ability, engine::Vec3 dir) {
    // Copies just the name's id, so the ability row isn't needed later; the text is looked up when
    // it is shown.
    return InstantNode([&actor, name = ability.nameLID, dir] {
        BattleFieldController::Inst().ShowActorHurt(actor,
                                                    {0, LanguageManager::GetLanguage(name), HurtShowType::Float, dir});
    });
}

NodePtr BattleAttackRangeChangeNode(BattleActor& actor, int range) {
    return InstantNode([&actor, range] { actor.SetAttackRange(range); });
}

// Some effects take a buff off one fighter in the record of another.
static BattleActor& holderOf(std::int64_t buffId, BattleActor& recorded) {
    const auto holds = [buffId](const BattleActor& one) {
        return std::ranges::count(one.mBuffTab, buffId, &BattleBuffInst::ID) > 0;
    };
    // The recorded fighter comes first, then the rest of the field. If nobody holds the buff, as
    // with one newly given, the change goes to the recorded fighter.
    if (!holds(recorded))
        for (const auto& other : BattleFieldController::Inst().actorTab())
            if (holds(*other)) return *other;
    return recorded;
}

NodePtr ChangeActorBuffNode(BattleActor& actor, const NFMsg::MsgBuffChange& change) {
    // The holder is sought when the node runs, because earlier nodes may have given or taken
    // buffs.
    return InstantNode([&actor, change] { holderOf(change.buffId, actor).OnChangeBuff(change); });
}

NodePtr ChangeTeamBuffNode(const NFMsg::MsgBuffChange& change) {
    return InstantNode([change] { BattleFieldController::Inst().OnChangeBuff(change); });
}

NodePtr ChangeTeamBuffCountUINode(bool isMyTeam, int count) {
    return InstantNode([=] { BattleFieldController::Inst().OnChangeBuffUICount(isMyTeam, count); });
}

NodePtr BattleModelChangeNode(BattleActor& actor, bool changeFlg, BattleActor* attacker, int modelID, int configID) {
    return InstantNode([=, &actor] { actor.DoModelChange(changeFlg, attacker, modelID, configID); });
}

NodePtr BattleModelScaleChange(BattleActor& actor, float scale, bool grow) {
    constexpr float seconds = 0.3f;
    return InstantNode([=, &actor] { actor.DoModelScaleChange(scale, grow, seconds); });
}

NodePtr BattleRotateChangeNode(BattleActor& actor, int dir) {
    return InstantNode([&actor, dir] { actor.DoRotateTo(dir); });
}

// Each record tells the whole state of its cell. One that waits for a blow must not undo a later one that didn't.
NodePtr BattleMapChangeNode(const NFMsg::MsgMapInfo& cell) {
    static std::int64_t recorded = 0;
    static std::map<int, std::int64_t> newestShown;  // by cell
    // Numbers follow the order in which nodes are made, so they must be made in the order of the
    // records. Both statics outlast a battle, which does no harm: the count only grows, so new
    // numbers beat any old entry.
    return InstantNode([cell, number = ++recorded] {
        // If records 1 and 2 concern the same cell and 2 is shown first, the entry is 2, and 1
        // returns here when its blow lands. A cell not seen before starts at 0, below every
        // number.
        if (number < newestShown[cell.pos]) return;
        newestShown[cell.pos] = number;
        // The map above is keyed by the engine's cell number; only the field needs the player's
        // view of it.
        BattleFieldController::Inst().CreateMapField(BattleFormationHelper::HomeCourtPos(cell.pos), cell.mapType,
                                                     cell.bombMapType, cell.mapGridFlag, cell.round);
    });
}

NodePtr BattleMapGridRoundChangeNode(int mapPos, int round) {
    return InstantNode(
        [=] { BattleFieldController::Inst().RefreshGridRoundUI(BattleFormationHelper::HomeCourtPos(mapPos), round); });
}

}  // namespace game
