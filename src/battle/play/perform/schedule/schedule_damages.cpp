// All that one damage record shows, and how the records of a list play together.
#include "battle/play/field/battle_actor.h"
#include "battle/play/field/battle_field_controller.h"
#include "battle/play/perform/attacks/factories.h"
#include "battle/play/perform/battle_const.h"
#include "battle/play/perform/nodes/anim_nodes.h"
#include "battle/play/perform/nodes/card_nodes.h"
#include "battle/play/perform/nodes/value_nodes.h"
#include "battle/play/perform/schedule/performances.h"
#include "battle/play/screen/team_mp_change.h"
#include "model/rows.h"
#include "model/skill/skill_rules.h"

namespace game {

namespace {

// Effect rows
constexpr int blockEffect = 22, healEffect = 611;
constexpr int preyEffect = 714, hunterEffect = 715;  // liequ: life is taken from one and goes to the other
constexpr int refractionEffect = 423, manaCrystalEffect = 71;

// A damage on a fighter that is on the field.
class HurtPerformance {
public:
    // The action row is consulted only if helpParam2 repeats the ability's id, and then its
    // non-zero effects replace the ability's own. With 30 on the ability, an action with 45 gives
    // 45 and one with 0 leaves 30. Without an ability both stay 0. `effects` is kept as a copy
    // because carriedHurt may change it.
    HurtPerformance(const BattleDamage& damage, BattleActor& target, HitEffects effects)
        : damage_(damage),
          target_(target),
          attacker_(BattleFieldController::Inst().GetBattleActor(damage.attacker)),
          ability_(damage.abilityId != 0 ? row<AbilityData>(damage.abilityId) : nullptr),
          effects_(effects) {
        if (!ability_) return;
        abilityBullet_ = ability_->bulletEffectID;
        abilityEffect_ = ability_->damageEffectID;
        const auto* action = damage.helpParam2 == damage.abilityId ? row<SkillActionData>(ability_->actionID) : nullptr;
        if (action && action->bulletEffectID != 0) abilityBullet_ = action->bulletEffectID;
        if (action && action->damageEffectID != 0) abilityEffect_ = action->damageEffectID;
    }

    // In the order in which the tallybook has to hear of them.
    NodePtr Build(std::int64_t attacker, NodePtr aftermath) {
        // Each part is built in a statement of its own, since C++ leaves the order in which
        // arguments of one call are evaluated open. carriedHurt also has to run before effectId,
        // because it can clear effects_.damage and supplies the effect that goes with the hurt.
        NodePtr changes = propertyChanges();
        CarriedHurt hurt = carriedHurt();
        Owned<ParallelNode> blow = Parallel(std::move(hurt.node));
        if (ability_ && damage_.Has(KorDamageFlag2::floatflag))
            blow->AddNode(FloatNode(target_, *ability_, engine::Vec3(direction(), 0)));
        NodePtr buffs = damage_.buffs.empty() ? nullptr : target_.GetBuffsNode(damage_.buffs);
        if (damage_.EndsSpirit())  // only without that body the blow can kill
            changes = Sequence(std::move(changes), std::move(buffs));
        else
            blow->AddNode(std::move(buffs));
        if (damage_.Has(KorDamageFlag::chaofeng) && attacker_ && attacker_ != &target_)  // taunted
            blow->AddNode(DirChange2ActorNode(target_, *attacker_));
        // Property changes are finished before the blow starts, and MP, cells and cards change
        // only after it.
        NodePtr all = Sequence(std::move(changes), std::move(blow), std::move(aftermath));

        NodePtr effect =
            BattleSkillFactor::GetDamageEffectNode(attacker, &target_, effectId(attacker, hurt.damageEffectId));
        if (!effect) return all;
        // Without a carrier the effect starts together with the whole sequence. With one it hangs
        // on the carrier and plays as part of it.
        if (!hurt.carrier) return Parallel(std::move(all), std::move(effect));
        hurt.carrier->AddNode(std::move(effect));
        return all;
    }

private:
    // Direction on the ground from attacker to target, with height left out: from (1, 0, 1) to (4,
    // 2, 5) the way is (3, 2, 4), which gives (0.6, 0.8). The second component is z, not y. Zero
    // without an attacker.
    engine::Vec2 direction() const {
        if (!attacker_) return engine::Vec2(0);
        const engine::Vec3 way = target_.GetPos(ActorPlace::center) - attacker_->GetPos(ActorPlace::center);
        const engine::Vec3 level = engine::normalized({way.x, 0, way.z});
        return {level.x, level.z};
    }

    // The steps play one after another in the order of the record. Kinds the switch doesn't list
    // add nothing, just like maxHP. The result is null if no step was made.
    NodePtr propertyChanges() {
        using Korvane::KorPropertyType;
        NodePtr changes;
        const auto then = [&changes](NodePtr next) {
            changes = SequenceNode::AppandSequence(std::move(changes), std::move(next));
        };
        for (const NFMsg::MsgPropertyChange& change : damage_.changes) {
            const int value = change.value;
            switch (KorPropertyType(change.pty)) {
                case KorPropertyType::attackRange: then(target_.GetAttackRangeChangeNode(value)); break;
                case KorPropertyType::changeModel: then(target_.GetModelChangeNode(value != 0, nullptr, 0, 0)); break;
                // A transformation comes as two of these: the config id, then the model.
                case KorPropertyType::modelID:
                    // This replaces the chain instead of extending it. For the values 900 and then
                    // 35, the first pass builds a node with 900 and 0; the second finds that node,
                    // builds one with 35 and 900, and drops the first. Any step put before a
                    // modelID change is dropped the same way.
                    changes = target_.GetModelChangeNode(value != 0, attacker_, value,
                                                         changes ? damage_.changes[0].value : 0);
                    break;
                case KorPropertyType::maxHP: break;
                case KorPropertyType::hp: then(target_.GetChangeHPNode(value)); break;
                case KorPropertyType::xueqiHp: then(target_.GetChangeXueQiHPNode(value)); break;
            }
        }
        return changes;
    }

    // The first match wins, so the order of the tests is the order of precedence for a record with
    // several flags. With no attacker on the field the target stands in as the source, except for
    // the dead drain, which needs a real one.
    CarriedHurt carriedHurt() {
        const Hurt hurt{damage_.damageFlag, damage_.damageFlag2, damage_.hp, direction()};
        BattleActor& from = attacker_ ? *attacker_ : target_;
        if (attacker_ && ability_ && IsDeadDrainAbility(*ability_))
            return target_.GetDeadDrainHurtNode(from, abilityBullet_, hurt);
        if (damage_.Has(KorDamageFlag::liushi)) return target_.GetLiushiHurtNode(from, hurt);
        if (damage_.Has(KorDamageFlag::zheyi))
            return damage_.helpParam != 0 ? target_.GetDuoFaHurtNode(from, hurt) : target_.GetZheYiHurtNode(from, hurt);
        if (damage_.Has(KorDamageFlag::zheguang)) return target_.GetEffectHurtNode(from, refractionEffect, hurt);
        if (damage_.Has(KorDamageFlag2::thunder)) return target_.GetThunderHurtNode2(from, hurt);
        // The roles are swapped here: the attacker builds the node and the target is its argument.
        if (damage_.Has(KorDamageFlag2::dianqiu)) return from.GetDianQiuHurtNode(target_, hurt);
        // Shows just the team's count, with no hurt on the fighter.
        if (damage_.Has(KorDamageFlag2::lianxie))
            return {ChangeTeamBuffCountUINode(target_.IsMyTeam, damage_.helpParam)};
        if (damage_.Has(KorDamageFlag2::hudunzhi)) effects_.damage = 0;  // its value is the shield's
        // The last value is the effect that belongs to this hurt; effectId prefers it to those of
        // the ability and the skill.
        return {target_.GetHurtNode(hurt), nullptr, damage_.Has(KorDamageFlag2::mojing) ? manaCrystalEffect : 0};
    }

    // From the strongest claim to the weakest: the flags of the record, the hurt's own effect, the
    // ability, ice, and last the effects of the attack. A blocked hit shows 22 even if its ability
    // has an effect of its own. 0 when nothing applies.
    int effectId(std::int64_t attacker, int ofCarrier) const {
        if (damage_.Has(KorDamageFlag::gedang)) return blockEffect;
        if (damage_.Has(KorDamageFlag::zhiliao)) return healEffect;
        // Compared with the id given to Build, not with the attacker named in the record: a
        // targeter equal to that id gets 715, another gets 714.
        if (damage_.Has(KorDamageFlag::liequ)) return damage_.targeter == attacker ? hunterEffect : preyEffect;
        if (ofCarrier != 0) return ofCarrier;
        if (abilityEffect_ != 0) return abilityEffect_;
        if (damage_.Has(KorDamageFlag2::ice)) return BattleConst::ICEMapDamage_EFFECT;
        // A taunt shows the damage effect even when it takes no HP. The shield flag has cleared
        // effects_.damage already if carriedHurt got as far as the plain hurt. Records that left
        // it earlier, such as zheyi, still have the value, and for them a normal attack on a
        // shield is silenced here.
        if (effects_.damage != 0 && (damage_.hp > 0 || damage_.Has(KorDamageFlag::chaofeng)))
            return damage_.Has(KorDamageFlag2::hudunzhi) && damage_.Has(KorDamageFlag2::normalAttack) ? 0
                                                                                                      : effects_.damage;
        return damage_.hp <= 0 ? effects_.heal : 0;
    }

    const BattleDamage& damage_;
    BattleActor& target_;
    BattleActor* const attacker_;
    const AbilityData* const ability_;
    HitEffects effects_;
    int abilityBullet_ = 0, abilityEffect_ = 0;
};

// What a record does to MP, cells and the hand.
NodePtr aftermathOf(const BattleDamage& damage) {
    Owned<SequenceNode> steps = Sequence(GetPerformAttrNode(damage.attrs));
    for (const NFMsg::MsgMapInfo& cell : damage.maps) steps->AddNode(BattleMapChangeNode(cell));
    // Entries with a negative cell or less than one round left are passed over.
    for (const NFMsg::MsgMapGridRoundInfo& cell : damage.mapRound)
        if (cell.pos >= 0 && cell.round >= 1) steps->AddNode(BattleMapGridRoundChangeNode(cell.pos, cell.round));
    steps->AddNode(BattleSkillCardAdd(damage));
    steps->AddNode(BattleSkillCardChange(damage));
    return steps;
}

// Used when the targeter is not on the field: what concerns the team, the cells and the hand must
// still be shown. Buffs with teamId 0 belong to no team and are skipped.
NodePtr sidePerformance(const BattleDamage& damage) {
    Owned<SequenceNode> steps = SequenceNode::Get();
    for (const NFMsg::MsgBuffChange& change : damage.buffs)
        if (change.teamId != 0) steps->AddNode(ChangeTeamBuffNode(change));
    // There is no fighter to tell the side from, so helpParam2 does: above 0 stands for the
    // player's own team. The count is in helpParam, as in carriedHurt.
    if (damage.Has(KorDamageFlag2::lianxie))
        steps->AddNode(ChangeTeamBuffCountUINode(damage.helpParam2 > 0, damage.helpParam));
    steps->AddNode(aftermathOf(damage));
    return steps;
}

}  // namespace

NodePtr BattleSchedule::PerformDamage(std::int64_t attacker, const BattleDamage& damage, HitEffects effects) {
    // Looked up while the nodes are being built, not while they play, so a fighter must be on the
    // field before its damage gets here.
    BattleActor* target = battleCtr.GetBattleActor(damage.targeter);
    if (!target) return sidePerformance(damage);
    return HurtPerformance(damage, *target, effects).Build(attacker, aftermathOf(damage));
}

// Only MP changes of the player's own team make a step; others are passed over. Null comes back
// just for an empty list, so a list with nothing to show gives an empty sequence.
NodePtr GetPerformAttrNode(const std::vector<NFMsg::MsgAttrChange>& attrs) {
    if (attrs.empty()) return nullptr;
    Owned<SequenceNode> changes = SequenceNode::Get();
    for (const NFMsg::MsgAttrChange& change : attrs)
        if (change.attr == int(Korvane::AttributeName::mp) && change.teamid != -1 &&
            BattleFieldController::IsMyTeam(change.teamid))
            changes->AddNode(TeamMpChange(change.value));
    return changes;
}

// Each targeter has one sequence, and the sequences run side by side. Damages on 5, 8 and 5 make
// two chains: both records of 5 play in their order while that of 8 runs alongside. chains_ holds
// plain pointers; the nodes belong to `all`.
void DamageChains::Add(std::int64_t attacker, const BattleDamage& damage, HitEffects effects, ActionList& actions) {
    auto chain = std::ranges::find(chains_, damage.targeter, &std::pair<std::int64_t, SequenceNode*>::first);
    if (chain == chains_.end()) {
        Owned<SequenceNode> fresh = SequenceNode::Get();
        chain = chains_.emplace(chain, damage.targeter, fresh.get());
        all->AddNode(std::move(fresh));
        targets.Add(damage.targeter);
    }
    // Taken before TakeCreation so that fighters it appends can be told apart: if the table grows
    // from 6 to 8, entries 6 and 7 become targets too. This relies on new fighters going to the
    // end of the table.
    const std::size_t known = schedule_.battleCtr.actorTab().size();
    chain->second->AddNode(schedule_.TakeCreation(damage, actions));
    for (const auto& created : std::span(schedule_.battleCtr.actorTab()).subspan(known)) targets.Add(created->ID);
    // Must follow TakeCreation, since PerformDamage looks its target up at once and the target may
    // be the fighter just created.
    chain->second->AddNode(schedule_.PerformDamage(attacker, damage, effects));
}

NodePtr BattleSchedule::PerformDamageList(std::int64_t attacker, const DamageList& damages, ActionList& actions,
                                          HitEffects effects, ActorSet& targets) {
    DamageChains chains(*this);
    for (const BattleDamage& damage : damages) chains.Add(attacker, damage, effects, actions);
    targets.AddAll(chains.targets);
    return std::move(chains.all);
}

void BattleSchedule::AddDamageListNode(std::int64_t attacker, const DamageList& damages, BattleQueueNode& queue,
                                       ActionList& actions, HitEffects effects) {
    if (damages.empty()) return;
    Claim claim;
    // Kept apart from the call below, because building the hurts is what fills claim.actors, and
    // the claim is moved away there.
    NodePtr hurts = PerformDamageList(attacker, damages, actions, effects, claim.actors);
    queue.Add(std::move(hurts), std::move(claim));
}

// The action's releaseEffectTarget decides who shows it: 1 the target, 2 every damaged fighter
// still found on the field, and any other value, or no action at all, the attacker.
NodePtr BattleSchedule::GetPrepareEffect(const SkillData* skill, BattleActor& mainActor, const DamageList& damages,
                                         BattleActor* target) {
    constexpr int onTarget = 1, onAllHurt = 2;
    const SkillActionData* action = BattleSkillFactor::GetAction(skill);
    const int where = action ? action->releaseEffectTarget : 0;
    if (where == onAllHurt) {
        Owned<ParallelNode> effects = ParallelNode::Get();
        for (const std::int64_t id : BattleDamage::GetDamageTargets(damages))
            if (BattleActor* hurt = battleCtr.GetBattleActor(id)) effects->AddNode(hurt->GetPrepareEffectNode(skill));
        return effects;
    }
    if (where != onTarget) return mainActor.GetPrepareEffectNode(skill);
    // An attack without a target of its own falls back on the first fighter in its damages. If
    // that one isn't on the field either, there is no effect.
    if (!target) target = battleCtr.GetBattleActor(BattleDamage::GetFristTarget(damages));
    return target ? target->GetPrepareEffectNode(skill) : nullptr;
}

// A critical hit on somebody other than the main target doesn't count, and an empty list gives
// false.
bool BattleSchedule::IsCritAction(std::int64_t mainTarget, const DamageList& damages) {
    return std::ranges::any_of(damages, [mainTarget](const BattleDamage& damage) {
        return damage.targeter == mainTarget && damage.Has(KorDamageFlag::crit);
    });
}

}  // namespace game
