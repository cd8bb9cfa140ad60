// Actions by their kind, and the two kinds that are plain: moves and creations.
#include "battle/play/field/battle_actor.h"
#include "battle/play/field/battle_field_controller.h"
#include "battle/play/field/battle_formation_helper.h"
#include "battle/play/perform/action_tree.h"
#include "battle/play/perform/attacks/protect_node.h"
#include "battle/play/perform/battle_const.h"
#include "battle/play/perform/effect_show_nodes.h"
#include "battle/play/perform/moves/move_nodes.h"
#include "battle/play/perform/schedule/performances.h"
#include "engine/base/log.h"
#include "model/rows.h"
#include "schema/tables/skill_rows.wire.h"

namespace game {

namespace {

using Korvane::CreatType;
using Korvane::KorMoveFlag;

// The registry follows the playback, so who stands on a cell is known only when the move's turn has come.
NodePtr whenItPlays(std::function<NodePtr()> make) {
    // An instant node builds the move on its turn and appends it to the sequence that holds both,
    // so it plays right after. The raw pointer holds because the sequence owns the node that uses
    // it.
    Owned<SequenceNode> later = SequenceNode::Get();
    later->AddNode(InstantNode([sequence = later.get(), make = std::move(make)] { sequence->AddNode(make()); }));
    return later;
}

// A living one, if there is one.
BattleActor* otherOn(int cell, const BattleActor& mover) {
    // A living fighter found first stays; a dead one is replaced by the next match. With dead D
    // before living L the answer is L, with two dead it is the later one, and with nobody else on
    // the cell it is null.
    BattleActor* found = nullptr;
    for (const std::unique_ptr<BattleActor>& actor : BattleFieldController::Inst().actorTab())
        if (actor->RawPos == cell && actor.get() != &mover && actor->IsActive() && (!found || found->IsDead()))
            found = actor.get();
    return found;
}

NodePtr moveNodeOf(BattleActor& actor, const NFMsg::MsgActionMove& move) {
    // The record numbers cells as the engine does, while the nodes take them as the player sees
    // them, so the path is converted too.
    const int cell = BattleFormationHelper::HomeCourtPos(move.targerPos);
    switch (KorMoveFlag(move.moveFlag)) {
        case KorMoveFlag::move: {
            std::vector<int> path = BattleFormationHelper::HomeCourtPosList(move.path);
            // The recorded path is completed by the target cell: 3, 4 with target 5 becomes 3, 4,
            // 5. An empty path stays empty.
            if (!path.empty()) path.push_back(cell);
            return actor.GetMoveNode(cell, move.soldierDir, std::move(path));
        }
        case KorMoveFlag::jump: return actor.GetJumpNode(cell);
        case KorMoveFlag::transfer: return actor.GetTeletportNode(cell);
        case KorMoveFlag::jitui: return actor.GetFlybackNode(cell);
        case KorMoveFlag::chongfeng: return actor.GetDashNode(cell);
        case KorMoveFlag::jifei: return BattleJumpFlyNode(actor, cell, move.soldierDir);
        case KorMoveFlag::chetui: return actor.GetSkillbackNode(cell);
        case KorMoveFlag::chuantou: return actor.GetPreMoveNode(cell);
        case KorMoveFlag::changesoldier:
            return whenItPlays(
                [&actor, cell] { return BattleActor::GetChangeSoldierNode(&actor, otherOn(cell, actor), cell); });
        case KorMoveFlag::changepos:
            return whenItPlays([&actor, cell] {
                // RawPos is read when the node plays, so it is the cell on which the fighter
                // stands by then.
                return BattleActor::GetChangePosNode(&actor, otherOn(cell, actor), cell, actor.RawPos);
            });
        case KorMoveFlag::nochangepos:
            return whenItPlays(
                [&actor, cell] { return BattleActor::GetNoChangePosNode(&actor, otherOn(cell, actor)); });
        case KorMoveFlag::protect: {
            Owned<ProtectNode> step = NodePool::GetNode<ProtectNode>();
            step->SetMover(&actor, cell);
            return step;
        }
        case KorMoveFlag::transferTwo: return actor.GetTeletportTwoNode(cell);
        case KorMoveFlag::youhunmove: return actor.GetYouHunTeletportNode(cell);
        case KorMoveFlag::windMove: return WindMoveNode(actor, cell);
        case KorMoveFlag::justShow: return JustShowMoveNode(actor, cell);
    }
    return actor.GetFlybackNode(cell);
}

// Who is pushed goes at once, and a dash or a retreat holds nobody back.
Claim claimOf(const NFMsg::MsgActionMove& move) {
    Claim claim{.actors = {move.soldier}};
    claim.cells.AddAll(move.path);
    claim.cells.Add(move.targerPos);
    const auto flag = KorMoveFlag(move.moveFlag);
    // A transfer without a path is treated like a push; one with a path waits like an ordinary
    // move.
    claim.notWait = flag == KorMoveFlag::jitui || flag == KorMoveFlag::jifei || flag == KorMoveFlag::youhunmove ||
                    (flag == KorMoveFlag::transfer && move.path.empty());
    // So a plain move waits and locks the next for the default time, a chongfeng or chetui waits
    // without that lock, and a jitui does neither.
    if (!claim.notWait && flag != KorMoveFlag::chongfeng && flag != KorMoveFlag::chetui)
        claim.lockNext = BattleConst::DEFAULT_LOCK_NEXT_TIME;
    return claim;
}

NodePtr summoningEffect(CreatType type, int engineCell) {
    if (type == CreatType::clone) return nullptr;
    const int effect = type == CreatType::DieCreat   ? BattleConst::SUMMON_EFFECT_ID2
                       : type == CreatType::huanpeng ? BattleConst::HUPENG_EFFECT_ID
                                                     : BattleConst::SUMMON_EFFECT_ID;
    return NodePool::GetNode<EffectShowNode>(row<EffectData>(effect), CellPoint(engineCell));
}

// What traps on its cell took from it as it came.
int lostToTraps(std::int64_t soldier, const ActionList& actions) {
    constexpr int ofShield = int(KorDamageFlag2::xishou) | int(KorDamageFlag2::hudunzhi);
    int lost = 0;
    for (const NFMsg::BattleAction& action : actions) {
        // Soldier 0 stands for a trap. The attack of a fighter is passed over with all that is
        // nested in it.
        if (!action.attack || action.attack->soldier != 0) continue;
        // Positive hp is a loss here: 30, then 20 with a shield flag, then -5 add up to 30.
        for (const NFMsg::MsgKorDamage& damage : action.attack->damages)
            if (damage.targeter == soldier && damage.hp > 0 && !(damage.damageFlag2 & ofShield)) lost += damage.hp;
        lost += lostToTraps(soldier, action.attack->actions);
    }
    return lost;
}

// Its actor is made now, hidden, so that the records that follow find it.
NodePtr appearanceOf(const NFMsg::MsgKorSoldier& soldier, CreatType type, bool isMyTeam) {
    BattleFieldController& field = BattleFieldController::Inst();
    // A fighter already on the field is used again with the values of the record, so that no
    // second actor is made for the same id.
    if (BattleActor* known = field.GetBattleActor(soldier.soldierID)) {
        known->masterID = soldier.master;
        return known->GetReCreateNode(soldier.combatPos, soldier.hp, soldier.maxhp, soldier.dir, int(type),
                                      soldier.hpcap, soldier.sp, soldier.xueqi);
    }
    BattleActor* actor = field.BattlePreCreateActor(soldier);
    if (!actor) return nullptr;
    actor->IsMyTeam = isMyTeam;
    if (type != CreatType::clone) {
        actor->IsSummon = true;
        return actor->GetCreateNode(type == CreatType::DieCreat);
    }
    // A clone isn't marked as a summon and gets a look of its own; its position is noted only if
    // IsCloneSkill is set.
    actor->IsClone = true;
    if (Actor* model = actor->OwnerActor()) model->SetRenderState(RendererState::Clone);
    if (field.IsCloneSkill) field.clonePos.push_back(actor->GetBasePostion());
    return actor->GetCreateCloneNode(false);
}

// What the dead gain while another takes their place is the other's: an egg's shell is recorded under who laid it.
void passGainsOn(NFMsg::MsgActionCreate& create, const BattleActor* creator) {
    // Applies only with a single newcomer, since with two there would be no telling whose the gain
    // is.
    if (!creator || !creator->IsTallybookDead() || create.creaters.size() != 1) return;
    const auto isGain = [](const NFMsg::MsgBuffChange& change) { return change.buffCount > 0; };
    // The damage moves as a whole: one that gives 1 stack of a buff and takes 1 of another goes to
    // the newcomer with both.
    for (NFMsg::MsgKorDamage& damage : create.damages)
        if (damage.targeter == create.soldier && std::ranges::any_of(damage.buffs, isGain))
            damage.targeter = create.creaters[0].soldierID;
}

// A newcomer is pictured with the stacks that its creation gives, which are still to be seen. Losses come later.
void takeBackGains(const std::vector<NFMsg::MsgBuffChange>& changes, std::vector<NFMsg::MsgKorBuff>& buffs) {
    // 3 stacks with a change of +2 are pictured as 1, and the change brings the other 2 when it
    // plays. A change of -1 counts as 0, and a buff left at 0 is removed below.
    for (NFMsg::MsgKorBuff& buff : buffs)
        for (const NFMsg::MsgBuffChange& change : changes)
            if (change.buffId == buff.buffId) buff.buffCount -= std::max(change.buffCount, 0);
    std::erase_if(buffs, [](const NFMsg::MsgKorBuff& buff) { return buff.buffCount < 1; });
}

// Those it has from the start, or has kept through its death: all that the creation doesn't record as given.
NodePtr buffsBroughtBy(const NFMsg::MsgKorSoldier& soldier, const NFMsg::MsgActionCreate& create) {
    std::vector<NFMsg::MsgKorBuff> buffs = soldier.buffList;
    for (const NFMsg::MsgKorDamage& damage : create.damages) takeBackGains(damage.buffs, buffs);
    BattleActor* actor = BattleFieldController::Inst().GetBattleActor(soldier.soldierID);
    if (!actor || buffs.empty()) return nullptr;
    // The list is captured by value, since the local one is gone when the node plays.
    return InstantNode([actor, buffs] { actor->UpdataBuff(buffs); });
}

}  // namespace

void BattleSchedule::AddActionListNode(ActionList& actions, BattleQueueNode& queue) {
    for (NFMsg::BattleAction& action : actions) AddActionNode(action, queue);
}

void BattleSchedule::AddActionNode(NFMsg::BattleAction& action, BattleQueueNode& queue) {
    // The first part that is set decides the kind; an action with none of the four adds nothing.
    if (action.attack)
        PerformActionAttack(*this, action.attack.edit(), queue);
    else if (action.ability)
        PerformActionAbilitys(*this, action.ability.edit(), queue);
    else if (action.create)
        PerfromActionCreate(action.create.edit(), queue);
    else if (action.move)
        PerformActionMove(action.move.edit(), queue);
}

BattleActor* BattleSchedule::GetActionActor(const NFMsg::BattleAction& action) const {
    return battleCtr.GetBattleActor(SoldierOf(action));
}

void BattleSchedule::PerformActionMove(NFMsg::MsgActionMove& move, BattleQueueNode& queue) {
    if (BattleActor* actor = battleCtr.GetBattleActor(move.soldier)) {
        RecordFacing(*actor, BattleFormationHelper::HomeCourtDir(move.soldierDir));
        queue.Add(moveNodeOf(*actor, move), claimOf(move));
    } else {
        engine::warn("fighter ", move.soldier, " moves but isn't on the field");
    }
    // Stands outside the test, so the damages and actions of the move play even when the mover
    // isn't on the field. Otherwise they come behind the move itself.
    AddBareRecord(*this, move.soldier, move.damages, move.actions, queue);
}

void BattleSchedule::PerfromActionCreate(NFMsg::MsgActionCreate& create, BattleQueueNode& queue) {
    const BattleActor* creator = battleCtr.GetBattleActor(create.soldier);
    // The newcomers are still made then, but not as members of the player's team.
    if (!creator) engine::error("召唤者不存在，无法判断阵营");  // no creator, so no telling the side
    const auto type = CreatType(create.creattype);
    Claim claim{.actors = {create.soldier}};
    Owned<ParallelNode> all = ParallelNode::Get();
    for (NFMsg::MsgKorSoldier& soldier : create.creaters) {
        // With 70 hp in the record, 30 lost, maxhp 100 and hpcap 10 the newcomer appears with
        // min(100, 90) = 90, and the trap's damage comes off when it plays.
        if (const int lost = lostToTraps(soldier.soldierID, create.actions))  // they are still to be seen
            soldier.hp = std::min(soldier.hp + lost, soldier.maxhp - soldier.hpcap);
        // Made in a statement of its own, since the order in which arguments are evaluated isn't
        // fixed and buffsBroughtBy must find the actor.
        NodePtr appearance = appearanceOf(soldier, type, creator && creator->IsMyTeam);
        all->AddNode(
            Sequence(summoningEffect(type, soldier.combatPos), std::move(appearance), buffsBroughtBy(soldier, create)));
        claim.actors.Add(soldier.soldierID);  // one that is revived too: the blow that kills it may be under way still
        battleCtr.logicPosTab.push_back(soldier.combatPos);
    }
    queue.Add(std::move(all), std::move(claim));
    // Must come before AddBareRecord, which reads the targets that this changes.
    passGainsOn(create, creator);
    AddBareRecord(*this, create.soldier, create.damages, create.actions, queue);
}

NodePtr BattleSchedule::TakeCreation(const BattleDamage& damage, ActionList& actions) {
    const std::int64_t target = damage.targeter;
    const BattleActor* actor = battleCtr.GetBattleActor(target);
    // A target that is alive in the tallybook has no creation to wait for; a missing or dead one
    // may have.
    if (target == 0 || (actor && !actor->IsTallybookDead())) return nullptr;
    for (const NFMsg::MsgActionCreate* create : GetCreateActionNode(actions)) {
        if (std::ranges::count(create->creaters, target, &NFMsg::MsgKorSoldier::soldierID) == 0) continue;
        // Taken out, so that the creation isn't played again with the remaining actions. The loop
        // returns after this, so the pointers collected before the removal aren't used again.
        NFMsg::BattleAction taken = *RemoveCreateActionNode(actions, create);
        // The gains of this damage come off the newcomer's stacks, as they show when the damage
        // plays after the creation.
        for (NFMsg::MsgKorSoldier& soldier : taken.create.edit().creaters)
            takeBackGains(damage.buffs, soldier.buffList);
        Owned<BattleQueueNode> queue = BattleQueueNode::Get();
        AddActionNode(taken, *queue);
        return queue;
    }
    return nullptr;
}

void AddBareRecord(BattleSchedule& schedule, std::int64_t attacker, const std::vector<NFMsg::MsgKorDamage>& damages,
                   ActionList& actions, BattleQueueNode& queue) {
    // The damages go first and can take creations out of the list; what is left of the actions
    // follows.
    schedule.AddDamageListNode(attacker, BattleDamage::ModifyDamages(damages), queue, actions);
    schedule.AddActionListNode(actions, queue);
}

void RecordFacing(BattleActor& actor, int dir) {
    if (dir >= 0) actor.SetDir(dir);
}

engine::Vec3 CellPoint(int engineCell) {
    const engine::Object* point =
        BattleFieldController::Inst().GetFieldPos(BattleFormationHelper::HomeCourtPos(engineCell));
    return point ? point->position() : engine::Vec3(0);
}

NodePtr GetPosShowEffectNode(const std::vector<int>& effects, int engineCell) {
    if (effects.empty()) return nullptr;
    // The point is read while the node is built, not when it plays.
    return NodePool::GetNode<EffectShowNodeEx>(effects, CellPoint(engineCell));
}

NodePtr RowEffectOn(BattleActor* actor, int effect) {
    const EffectData* shown = effect != 0 ? row<EffectData>(effect) : nullptr;
    if (!shown) return nullptr;
    return NodePool::GetNode<EffectShowNode>(shown, actor);
}

}  // namespace game
