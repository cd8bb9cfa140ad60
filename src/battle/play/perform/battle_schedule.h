// Turns the records of a battle into performances, plays them, and tells the field when one has ended.
// Its sources are in schedule/: rounds, actions, attacks, abilities, damages.
#pragma once
#include "battle/play/perform/battle_damage.h"
#include "battle/play/perform/battle_queue_node.h"

namespace game {

struct SkillData;

// Effect rows shown on those who are hurt, and on those who are healed. 0: none.
struct HitEffects {
    int damage = 0, heal = 0;
};

class BattleSchedule {
public:
    explicit BattleSchedule(BattleFieldController& controller) : battleCtr(controller) {}

    // ---- For the field. The end of a performance is the last thing a call does: it may destroy the schedule.

    void Update();  // once a frame
    void MainRoundBegin(std::vector<NFMsg::MsgKorRoundInfo> infos);
    void SkillRoundBegin(const std::vector<NFMsg::MsgKorRoundInfo>& infos);  // what drawing cards set off
    void UseSkillAddCurrNode(NodePtr node);                                  // before the card's own performance
    void AppendSkillUse(int skillCfgId, const NFMsg::KorUseSkillAck& ack);
    void AppendSkillEnd(const NFMsg::KorSkillRoundAck& ack);
    void BattleEnd(bool success);
    bool IsInBattlePerform() const { return currNode != nullptr; }
    void CancelAll();

    // ---- For the nodes of skills and abilities, while they are built. Building uses records up: a creation that is
    // played ahead of a damage leaves its list. No node keeps a reference to a record.

    void AddActionListNode(ActionList& actions, BattleQueueNode& queue);
    void AddActionNode(NFMsg::BattleAction& action, BattleQueueNode& queue);
    BattleActor* GetActionActor(const NFMsg::BattleAction& action) const;

    // "Creation first": when the target isn't on the field or is dead by now, and one of the actions (at any depth)
    // creates it, takes that action out and gives its performance. The target then has an actor. Otherwise none.
    NodePtr TakeCreation(const BattleDamage& damage, ActionList& actions);
    // All that one record shows. Never none. Books the hit points at once, so the order of the calls matters.
    NodePtr PerformDamage(std::int64_t attacker, const BattleDamage& damage, HitEffects effects = {});
    // The damages of one target one after the other, each behind its creation; the targets side by side.
    // Adds those concerned to `targets`.
    NodePtr PerformDamageList(std::int64_t attacker, const DamageList& damages, ActionList& actions, HitEffects effects,
                              ActorSet& targets);
    // The same as one entry of a queue.
    void AddDamageListNode(std::int64_t attacker, const DamageList& damages, BattleQueueNode& queue,
                           ActionList& actions, HitEffects effects = {});

    // The release effect of a skill, on its user, its target or all it hurts. May be none.
    NodePtr GetPrepareEffect(const SkillData* skill, BattleActor& mainActor, const DamageList& damages,
                             BattleActor* target);
    static bool IsCritAction(std::int64_t mainTarget, const DamageList& damages);

    BattleFieldController& battleCtr;

private:
    using Ending = void (BattleSchedule::*)();
    void play(Owned<BattleQueueNode> queue, Ending ending);
    void playWithin(NodePtr node, Claim claim, Ending ending);
    void OnMainRoundEnd();
    void OnSkillUseEnd();
    void OnSkillPerformRoundEnd();
    void OnGetSKillROundEnd();
    void OnWinPerformEnd();

    void AddRoundActionNode(NFMsg::MsgKorRoundInfo& info, BattleQueueNode& queue);
    void AddGetSkillRoundDamageNode(const NFMsg::MsgKorRoundInfo& info, BattleQueueNode& queue);
    void addCardRecord(int skillCfgId, NFMsg::MsgKorRoundInfo& info, BattleQueueNode& queue, Claim& claim);
    bool PreReactAddDamageList(const NFMsg::MsgKorRoundInfo& info, const DamageList& damages, BattleQueueNode& queue);
    void AddAttrListNode(const std::vector<NFMsg::MsgAttrChange>& attrs, BattleQueueNode& queue);
    void PerformActionMove(NFMsg::MsgActionMove& move, BattleQueueNode& queue);
    void PerfromActionCreate(NFMsg::MsgActionCreate& create, BattleQueueNode& queue);

    void ResetTallybooks();
    void ClearTallybooks();
    void BeginFreezeCheck();
    void EndFreezeCheck() { mBeginTime = 0; }
    void FreezeCheck();

    ThingNode mThingNode;
    BattleQueueNode* currNode = nullptr;  // the performance under way; the root owns it
    double mBeginTime = 0;                // game time since which it is watched; 0: it isn't
};

}  // namespace game
