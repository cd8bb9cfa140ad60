/*
 * Gathers what an attack does when it hits and turns it into queue entries. The constructor starts
 * the claim with the attacker and the fighters of its damages; CheckAddtionAbility then moves
 * riding abilities from the actions to the additions and widens the claim. TakePreActionDamages
 * splits off the early hits, so it must run before Queue, which puts the remaining damages and
 * actions in order. The actions are a reference into the attack's record, so that record must
 * outlive the object and is used up by it.
 */
#include "battle/play/perform/schedule/attack_outcome.h"

#include "battle/engine/core/effect_ids.h"
#include "battle/play/field/battle_actor.h"
#include "battle/play/perform/action_tree.h"
#include "battle/play/perform/attacks/factories.h"
#include "battle/play/perform/attacks/thunder_nodes.h"
#include "model/hero/stat_kinds.h"
#include "model/rows.h"

namespace game {

namespace {

// All but those with a performance of their own.
bool IsAdditionAbility(AbilityType type) {
    using enum AbilityType;
    static constexpr AbilityType apart[] = {
        LianZhan,    ZiBao,     BaoFu,   LuanWu, YuanHu,        MultiAttack, TunShi,   DuoFa, AttackTanSheThunder,
        LeiGuangSix, MoJingSix, DianQiu, JiuCuo, FemaleEmperor, SwordQi,     Suppress, Lead,  LunHui,
        LeiHong};
    return std::ranges::count(apart, type) == 0;
}

bool isMultiHit(AbilityType type) {
    return type == AbilityType::MultiAttack || type == AbilityType::DuoFa || type == AbilityType::Suppress;
}

bool throwsBomb(const AbilityPerformAddtion& addition) {
    return AbilityType(addition.ability->abilityType) == AbilityType::CreateBomb;
}

}  // namespace

AttackOutcome::AttackOutcome(BattleSchedule& schedule, NFMsg::MsgActionAttack& attack)
    : damages(BattleDamage::ModifyDamages(attack.damages)),
      actions(attack.actions),
      claim{.actors = {attack.soldier}, .lockNext = BattleConst::DEFAULT_LOCK_NEXT_TIME},
      schedule_(schedule),
      attacker_(attack.soldier),
      target_(attack.targeter) {
    GetDamageListRelation(damages, claim.actors);
}

void AttackOutcome::CheckAddtionAbility() {
    for (const NFMsg::BattleAction& action : actions) {
        const AbilityData* ability = action.ability ? row<AbilityData>(action.ability->abilityId) : nullptr;
        if (action.create || (action.ability && !ability)) return;  // then everything plays in its order
        multiHit = multiHit || (ability && isMultiHit(AbilityType(ability->abilityType)));
    }
    // The list is emptied and refilled in order. With a riding ability that holds action x,
    // followed by a LianZhan, it ends as x, LianZhan; x isn't looked at again, so an ability
    // nested in it stays an action.
    for (NFMsg::BattleAction& action : std::exchange(actions, {})) {
        const AbilityData* ability = action.ability ? row<AbilityData>(action.ability->abilityId) : nullptr;
        if (!ability || !IsAdditionAbility(AbilityType(ability->abilityType))) {
            actions.push_back(std::move(action));
            continue;
        }
        NFMsg::MsgActionAbility& record = action.ability.edit();
        additions.push_back({ability, BattleDamage::ModifyDamages(record.damages), record.effectReleasePos});
        GetDamageListRelation(additions.back().damages, claim.actors);
        std::ranges::move(record.actions, std::back_inserter(actions));
    }
}

const AbilityPerformAddtion* AttackOutcome::Bomb() const {
    const auto bomb = std::ranges::find_if(additions, throwsBomb);
    return bomb == additions.end() ? nullptr : &*bomb;
}

bool AttackOutcome::HasDamages() const {
    return !damages.empty() || std::ranges::any_of(additions, [](const AbilityPerformAddtion& addition) {
        return !throwsBomb(addition) && !addition.damages.empty();
    });
}

NodePtr AttackOutcome::TakePreActionDamages(HitEffects effects) {
    const DamageList early = BattleDamage::GetDamageFilter(damages, BattleDamage::PreActionDamageFlag, target_);
    if (early.empty()) return nullptr;
    // Both filters use the same flag and target, so a damage goes either with the early ones or
    // into the rest, and Queue doesn't play it twice.
    damages = BattleDamage::GetDamageFilterExcept(damages, BattleDamage::PreActionDamageFlag, target_);
    return schedule_.PerformDamageList(attacker_, early, actions, effects, claim.actors);
}

NodePtr AttackOutcome::Queue(HitEffects effects, BattleQueueNode* bombQueue) {
    if (damages.empty() && additions.empty() && actions.empty()) return nullptr;
    // Claimed while the list is whole, since adding the damages can take the creation of a target
    // out of it.
    ClaimActions(actions, claim);
    Owned<BattleQueueNode> queue = BattleQueueNode::Get();
    // Without additions the attack's damages go in plainly. With additions and no bomb queue both
    // share one entry; with a bomb queue the attack's own stay here and only the additions' go
    // there.
    if (additions.empty() || bombQueue)
        schedule_.AddDamageListNode(attacker_, damages, *queue, actions, effects);
    else
        AddAbilityDamagePerform(*queue, damages, effects);
    if (bombQueue) AddAbilityDamagePerform(*bombQueue, {}, effects);
    schedule_.AddActionListNode(actions, *queue);
    return queue;
}

// The entry claims every fighter of the attack, so what the attack sets off waits until these damages have played.
void AttackOutcome::AddAbilityDamagePerform(BattleQueueNode& queue, const DamageList& normal, HitEffects effects) {
    // One set of chains serves both, so a fighter hit by the attack and by an addition takes the
    // blows in turn: with a damage on A and an addition on A and B, A's two follow each other
    // while B's plays beside them.
    DamageChains chains(schedule_);
    for (const BattleDamage& damage : normal) chains.Add(attacker_, damage, effects, actions);
    for (const AbilityPerformAddtion& addition : additions) {
        const HitEffects own{BattleAbilityFactory::GetDamageEffectId(addition.ability),
                             BattleAbilityFactory::GetHealEffectId(addition.ability)};
        for (const BattleDamage& damage : addition.damages) chains.Add(attacker_, damage, own, actions);
    }
    queue.Add(std::move(chains.all), {.actors = claim.actors});
}

void AttackOutcome::AddAbilityEffectPerform(ContainerNode& container, BattleActor& actor, BattleActor* target) const {
    for (const AbilityPerformAddtion& addition : additions) {
        const int look = BattleAbilityFactory::GetBulletEffectId(addition.ability);
        if (look == 0) continue;
        // A thunder runs from the actor to the target; any other look is shown on the actor, and
        // one without a row adds nothing.
        if (AbilityBulletType(addition.ability->bulletEffectType) == AbilityBulletType::Thunder)
            container.AddNode(actor.GetThunderNode(target, *addition.ability));
        else if (NodePtr effect = RowEffectOn(&actor, look))
            container.AddNode(std::move(effect));
    }
}

}  // namespace game
