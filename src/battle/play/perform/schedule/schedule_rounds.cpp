// The performances that the field asks for, and their ends.
#include "battle/play/control/history/battle_debug_recorder.h"
#include "battle/play/field/battle_actor.h"
#include "battle/play/field/battle_field_controller.h"
#include "battle/play/perform/action_tree.h"
#include "battle/play/perform/attacks/factories.h"
#include "battle/play/perform/battle_const.h"
#include "battle/play/perform/nodes/anim_nodes.h"
#include "battle/play/perform/nodes/hit_damage_node.h"
#include "battle/play/perform/schedule/performances.h"
#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "model/rows.h"

namespace game {

// ---- The root

void BattleSchedule::Update() {
    // The time check comes first, so a performance past the limit is reported even if the nodes
    // would finish it in this very call.
    FreezeCheck();
    mThingNode.OnExcute();
}

// Hands the queue over to mThingNode and keeps a plain pointer to it, through which playWithin and
// SkillRoundBegin can add to a performance that is still running. The pointer must not be used
// once the queue has ended or been cancelled.
void BattleSchedule::play(Owned<BattleQueueNode> queue, Ending ending) {
    currNode = queue.get();
    mThingNode.ExecuteNode(std::move(queue), [this, ending] {
        // The pointer and the time check are settled before the ending runs. An ending that starts
        // the next performance must find currNode null, or it would add to the queue that has just
        // finished, and a check it begins must not be ended by the old performance.
        currNode = nullptr;
        EndFreezeCheck();
        (this->*ending)();
    });
}

// As part of the performance under way, or else as one of its own.
void BattleSchedule::playWithin(NodePtr node, Claim claim, Ending ending) {
    // While something is playing, the node joins it and the ending passed here is dropped. A card
    // played during the main round therefore closes with OnMainRoundEnd, and OnSkillUseEnd isn't
    // called for it.
    if (currNode) return currNode->Add(std::move(node), std::move(claim));
    Owned<BattleQueueNode> queue = BattleQueueNode::Get();
    queue->Add(std::move(node), std::move(claim));
    play(std::move(queue), ending);
}

// Calls no ending itself: the tallybooks stay as they are and the controller is told nothing from
// here.
void BattleSchedule::CancelAll() {
    currNode = nullptr;
    mThingNode.Cancel();
    EndFreezeCheck();
}

// A begin time of 0 means that nothing is being timed. Calling this again during a performance
// starts the count anew.
void BattleSchedule::BeginFreezeCheck() { mBeginTime = engine::clock().time(); }

void BattleSchedule::FreezeCheck() {
    constexpr float longestPerformance = 90;
    // Begun at 100, a performance still passes at 190 and is reported at 191.
    if (mBeginTime == 0 || engine::clock().time() - mBeginTime <= longestPerformance) return;
    // Ending the check before the report keeps the message from being repeated on each update. The
    // performance itself is left running.
    EndFreezeCheck();
    BattleDebugRecorder::Inst().DebugPrint("a performance doesn't end: ");
}

// Only actors that are both active and alive start a performance with a reset tallybook.
void BattleSchedule::ResetTallybooks() {
    for (BattleActor* actor : battleCtr.GetAllActor())
        if (actor->IsActive() && !actor->IsDead()) actor->ResetTallybook();
}

// Wider than the reset: an actor is passed over only if it is inactive, dead and dead in its
// tallybook as well. One that died during the performance but is still active gets cleared.
void BattleSchedule::ClearTallybooks() {
    for (BattleActor* actor : battleCtr.GetAllActor())
        if (actor->IsActive() || !actor->IsDead() || !actor->IsTallybookDead()) actor->ClearTallybook();
}

// ---- The action round, and the end of a card turn

void BattleSchedule::MainRoundBegin(std::vector<NFMsg::MsgKorRoundInfo> infos) {
    // An unfinished performance is only logged here and the round goes on, whereas AppendSkillEnd
    // gives up in the same case.
    if (currNode) engine::error("prev battle node not end!!!");
    ResetTallybooks();
    Owned<BattleQueueNode> queue = BattleQueueNode::Get();
    for (NFMsg::MsgKorRoundInfo& info : infos) AddRoundActionNode(info, *queue);
    // Begun before play, so that a queue which ended at once would also end the check.
    BeginFreezeCheck();
    play(std::move(queue), &BattleSchedule::OnMainRoundEnd);
}

void BattleSchedule::OnMainRoundEnd() {
    // Cleared before the controller is told, so that a round it starts in reply doesn't have its
    // fresh tallybooks wiped afterwards.
    ClearTallybooks();
    battleCtr.OnMainRoundEnd();
}

void BattleSchedule::AppendSkillEnd(const NFMsg::KorSkillRoundAck& ack) {
    constexpr float pause = 0.1f;
    battleCtr.logicPosTab.clear();
    // The whole answer is dropped if something is still playing: no nodes are built and
    // OnSkillPerformRoundEnd isn't called. The logic positions have been cleared by then.
    if (currNode) return engine::error("skill end append error");
    ResetTallybooks();
    Owned<BattleQueueNode> queue = BattleQueueNode::Get();
    queue->Add(WaitTimeNode(pause), {.lockNext = pause});
    // Each record is copied because ack is const and AddRoundActionNode wants one it can change.
    for (NFMsg::MsgKorRoundInfo info : ack.infos) AddRoundActionNode(info, *queue);
    play(std::move(queue), &BattleSchedule::OnSkillPerformRoundEnd);
}

void BattleSchedule::OnSkillPerformRoundEnd() {
    ClearTallybooks();
    battleCtr.OnSkillPerformRoundEnd();
}

// A spirit whose time is up at its turn acts once more before it falls, and a healing in that action saves it.
static BattleActor* putOffSpiritsDeath(const NFMsg::MsgKorRoundInfo& info, DamageList& damages) {
    // Returns the actor whose death is put off, or null if there is none. It must run before the
    // damage nodes are built, since they are made from the records it flags.
    if (Korvane::KorRoundInfoType(info.infoType) != Korvane::KorRoundInfoType::actionRound) return nullptr;
    const auto end = std::ranges::find_if(damages, [&info](const BattleDamage& damage) {
        return damage.targeter == info.rounder && damage.hp > 0 && damage.EndsSpirit();
    });
    if (end == damages.end()) return nullptr;
    // The flag goes into the caller's working list; info.damages stays as it came.
    end->damageFlag = SetFlag(end->damageFlag, KorDamageFlag::busi);
    return BattleFieldController::Inst().GetBattleActor(info.rounder);
}

// Fills the queue in a fixed order: early damages, the other damages, actions, attribute changes
// and last the spirit's delayed death, which has to come after the action that may heal it.
void BattleSchedule::AddRoundActionNode(NFMsg::MsgKorRoundInfo& info, BattleQueueNode& queue) {
    DamageList damages = BattleDamage::ModifyDamages(info.damages);
    BattleActor* lastActing = putOffSpiritsDeath(info, damages);
    AddDamageListNode(info.rounder, BattleDamage::SplitPreDamage(damages), queue, info.actions);
    // PreReactAddDamageList returns true when it has queued the damages itself. Adding them again
    // would show each hit twice.
    if (!PreReactAddDamageList(info, damages, queue)) AddDamageListNode(info.rounder, damages, queue, info.actions);
    AddActionListNode(info.actions, queue);
    AddAttrListNode(info.attrs, queue);
    if (lastActing) queue.Add(PutOffDeathNode(*lastActing), {.actors = {info.rounder}});
}

// A buff that hurts those around its holder shows itself first.
bool BattleSchedule::PreReactAddDamageList(const NFMsg::MsgKorRoundInfo& info, const DamageList& damages,
                                           BattleQueueNode& queue) {
    BattleActor* actor = battleCtr.GetBattleActor(info.rounder);
    std::int64_t buff = 0;
    // The actor is tested before HasRangeBuff is called on it, and that call also fills in the
    // buff whose node is fetched below.
    if (damages.empty() || Korvane::KorRoundInfoType(info.infoType) != Korvane::KorRoundInfoType::enterRound ||
        !actor || !actor->HasRangeBuff(buff))
        return false;
    // The record's actions are queued separately by AddRoundActionNode, so an empty list is passed
    // in their place.
    ActionList noCreations;
    ActorSet targets;
    // Fetched in a statement of its own so that it comes before PerformDamageList. Within one
    // call, C++ leaves the order of the arguments open.
    NodePtr aura = actor->GetRangeBuffNode(buff);
    queue.Add(Sequence(std::move(aura), PerformDamageList(info.rounder, damages, noCreations, {}, targets)),
              {.actors = {info.rounder}});
    return true;
}

void BattleSchedule::AddAttrListNode(const std::vector<NFMsg::MsgAttrChange>& attrs, BattleQueueNode& queue) {
    queue.Add(GetPerformAttrNode(attrs));
}

// ---- Drawing cards

void BattleSchedule::SkillRoundBegin(const std::vector<NFMsg::MsgKorRoundInfo>& infos) {
    // Without a single damage, or without records at all, nothing is played and OnGetSkillRoundEnd
    // isn't called from here.
    if (std::ranges::all_of(infos, [](const NFMsg::MsgKorRoundInfo& info) { return info.damages.empty(); })) return;
    if (currNode) {
        engine::warn("prev battle node not end!!!");
        // The records join the running performance, whose tallybooks are not reset midway and
        // whose own ending will close them.
        for (const NFMsg::MsgKorRoundInfo& info : infos) AddGetSkillRoundDamageNode(info, *currNode);
        return;
    }
    ResetTallybooks();
    Owned<BattleQueueNode> queue = BattleQueueNode::Get();
    for (const NFMsg::MsgKorRoundInfo& info : infos) AddGetSkillRoundDamageNode(info, *queue);
    play(std::move(queue), &BattleSchedule::OnGetSKillROundEnd);
}

void BattleSchedule::OnGetSKillROundEnd() {
    ClearTallybooks();
    battleCtr.OnGetSkillROundEnd();
}

// What happens to the hand comes last, card by card.
void BattleSchedule::AddGetSkillRoundDamageNode(const NFMsg::MsgKorRoundInfo& info, BattleQueueNode& queue) {
    if (info.damages.empty()) return;
    DamageChains chains(*this);
    Owned<SequenceNode> cards = SequenceNode::Get();
    ActionList noCreations;
    // For the records hit A, card, hit B, both hits go into the chains and the card waits in its
    // own sequence until the chains are through.
    for (const BattleDamage& damage : BattleDamage::ModifyDamages(info.damages)) {
        if (damage.Has(KorDamageFlag2::card))
            cards->AddNode(PerformDamage(damage.attacker, damage));
        else
            chains.Add(damage.attacker, damage, {}, noCreations);
    }
    // Only the targets in the chains are claimed; those of the card records are not.
    queue.Add(Sequence(std::move(chains.all), std::move(cards)), {.actors = chains.targets});
}

// ---- A played card

void BattleSchedule::UseSkillAddCurrNode(NodePtr node) {
    playWithin(std::move(node), {.lockNext = BattleConst::DEFAULT_LOCK_NEXT_TIME}, &BattleSchedule::OnSkillUseEnd);
}

void BattleSchedule::AppendSkillUse(int skillCfgId, const NFMsg::KorUseSkillAck& ack) {
    battleCtr.logicPosTab.clear();
    ResetTallybooks();
    Claim claim{.lockNext = BattleConst::DEFAULT_LOCK_NEXT_TIME};
    // All records go into one inner queue, which enters the performance as a single entry. Its
    // claim must therefore be complete, with the actors of every record, before playWithin is
    // called.
    Owned<BattleQueueNode> stage = BattleQueueNode::Get();
    for (NFMsg::MsgKorRoundInfo info : ack.infos) addCardRecord(skillCfgId, info, *stage, claim);
    // If another performance is running, its time is counted afresh from this card.
    BeginFreezeCheck();
    playWithin(std::move(stage), std::move(claim), &BattleSchedule::OnSkillUseEnd);
}

void BattleSchedule::OnSkillUseEnd() {
    ClearTallybooks();
    battleCtr.OnSkillPerformEnd();
}

// Adds the actors of one record to the shared claim, then queues it in one of three ways: bare, as
// a cast by its user, or as a card of the side.
void BattleSchedule::addCardRecord(int skillCfgId, NFMsg::MsgKorRoundInfo& info, BattleQueueNode& queue, Claim& claim) {
    const DamageList damages = BattleDamage::ModifyDamages(info.damages);
    claim.actors.Add(info.rounder);
    GetDamageListRelation(damages, claim.actors);
    ClaimActions(info.actions, claim);

    const SkillData* skill = row<SkillData>(skillCfgId);
    const BattleActor* user = battleCtr.GetBattleActor(info.rounder);
    const bool failed = std::ranges::any_of(
        damages, [](const BattleDamage& damage) { return damage.Has(KorDamageFlag2::useskillfail); });
    // A record with actions goes in bare whether or not its user is found. A failed card without
    // actions or user falls through to the side's branch.
    if (!info.actions.empty() || (failed && user)) {
        AddBareRecord(*this, info.rounder, info.damages, info.actions, queue);
    } else if (user) {  // it casts the card itself
        NFMsg::MsgActionAttack cast{.soldier = info.rounder, .targeter = info.target, .damages = info.damages};
        InternalAtkAndSkill(*this, cast, user->Dir, skill, queue);
    } else {  // a card of the side
        // The action may be missing. The damages are then queued without hit effects, and in both
        // cases with 0 as the attacker.
        const SkillActionData* action = BattleSkillFactor::GetAction(skill);
        AddDamageListNode(0, damages, queue, info.actions,
                          action ? HitEffects{action->damageEffectID, action->healEffectID} : HitEffects{});
    }
    AddAttrListNode(info.attrs, queue);
}

// ---- The end

void BattleSchedule::BattleEnd(bool success) {
    for (const std::unique_ptr<BattleActor>& actor : battleCtr.actorTab())
        if (actor->IsActive()) actor->DestoryActorUI();
    Claim claim{.lockNext = BattleConst::DEFAULT_LOCK_NEXT_TIME};
    Owned<ParallelNode> cheers = ParallelNode::Get();
    for (BattleActor* winner : battleCtr.GetSideActor(success)) {
        // Winners that can't perform neither cheer nor enter the claim.
        if (!winner->CanPerform()) continue;
        cheers->AddNode(winner->GetWinNode());
        claim.actors.Add(winner->ID);
    }
    // Runs beside the cheers, not after them, and is there even if no winner can perform.
    cheers->AddNode(BattleResultNode(success));
    playWithin(std::move(cheers), std::move(claim), &BattleSchedule::OnWinPerformEnd);
}

void BattleSchedule::OnWinPerformEnd() { battleCtr.OnWinPerformEnd(); }

}  // namespace game
