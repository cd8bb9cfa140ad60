// A passive ability that fires by itself, at a fighter or at a cell.
#include "battle/engine/core/effect_ids.h"
#include "battle/play/field/battle_actor.h"
#include "battle/play/field/battle_field_controller.h"
#include "battle/play/field/battle_formation_helper.h"
#include "battle/play/perform/action_tree.h"
#include "battle/play/perform/attacks/attack_node.h"
#include "battle/play/perform/attacks/factories.h"
#include "battle/play/perform/attacks/thunder_nodes.h"
#include "battle/play/perform/bullets/bullet_nodes.h"
#include "battle/play/perform/effect_show_nodes.h"
#include "battle/play/perform/schedule/attack_outcome.h"
#include "model/rows.h"
#include "model/skill/skill_rules.h"

namespace game {

namespace {

// Plays one ability record, through one of its two public methods. The constructor collects the
// fighters of the damages into the claim; the methods widen it, build the nodes and hand both to
// the queue. As the claim is moved out and the record's lists are used up, an object serves for
// one call.
class AbilityPerformance {
public:
    AbilityPerformance(BattleSchedule& schedule, NFMsg::MsgActionAbility& action)
        : schedule_(schedule),
          action_(action),
          actor_(schedule.battleCtr.GetBattleActor(action.soldier)),
          target_(schedule.battleCtr.GetBattleActor(action.targeter)),
          ability_(action.abilityId != 0 ? row<AbilityData>(action.abilityId) : nullptr),
          damages_(BattleDamage::ModifyDamages(action.damages)) {
        GetDamageListRelation(damages_, claim_.actors);
    }

    void PerformActionAbiity(BattleQueueNode& queue) {
        if (!actor_) return AddBareRecord(schedule_, action_.soldier, action_.damages, action_.actions, queue);
        RecordFacing(*actor_, BattleFormationHelper::HomeCourtDir(action_.soldierDir));
        claim_.actors.AddAll(std::array{action_.soldier, action_.targeter});
        Owned<AbilityNodeBase> own;
        // Only a fighter that can perform is asked for a node of the ability's own, and the answer
        // may be null; in both cases the general build below takes over.
        if (actor_->CanPerform()) own = BattleAbilityFactory::GetPerformNode(schedule_, actor_, ability_);
        if (own) {
            ClaimActions(action_.actions, claim_, true);
            own->AddDamageListNode(damages_, action_.actions);
            // Tested after the damages are added, since they can take creations out of the list.
            if (!action_.actions.empty()) own->AddActionListNode(action_.actions);
            return queue.Add(std::move(own), std::move(claim_));
        }

        HitEffects effects = hitEffects();
        // An effect bullet without a hit effect of its own uses that of the fighter.
        if (effects.damage == 0 && carrier() == AbilityBulletType::EffectBullet)
            effects.damage = actor_->DamageEffecId();
        Owned<BattleQueueNode> hits = BattleQueueNode::Get();
        schedule_.AddDamageListNode(action_.soldier, damages_, *hits, action_.actions, effects);
        addInnerActions(*hits);
        // A YanHuoSix or a record without an ability row gets no swing: its hits follow the
        // release effects directly. swingWith relies on this, as it reads ability_ untested.
        const bool animated = ability_ && !is(AbilityType::YanHuoSix);
        const std::vector<int>& release = BattleAbilityFactory::GetReleaseEffectId(ability_);
        finish(Sequence(release.empty() ? nullptr : actor_->GetAbilityEffectNode(release),
                        animated ? swingWith(std::move(hits)) : std::move(hits)),
               queue);
    }

    // Its owner isn't claimed: it may be doing something else, or be dead.
    void PerformActionPosAbiity(BattleQueueNode& queue) {
        Owned<BattleQueueNode> hits = BattleQueueNode::Get();
        addInnerActions(*hits);
        ActionList played;
        // When the inner actions are already in the hits, the damages get an empty list; when they
        // come last, the real one, so that a creation can still be taken from it. A ZiBao shows
        // its damage effect on the cell, so its hits go without one.
        schedule_.AddDamageListNode(action_.soldier, damages_, *hits, actionsComeLast() ? action_.actions : played,
                                    is(AbilityType::ZiBao) ? HitEffects{} : hitEffects());
        NodePtr body = Sequence(effectOnCell(), std::move(hits));
        // The effect and the hits hang on the bullet and play when it reaches the target, and the
        // bullet hangs on the swing. The test of actor_ is needed because swing uses it untested.
        if (is(AbilityType::NianYa) && actor_ && target_ && ability_->bulletEffectID != 0) {
            Owned<ActorBulletNode> bullet = actor_->GetBulletNode(target_, ability_->bulletEffectID);
            bullet->AddNode(target_, std::move(body));
            Owned<AttackNode> throwing = swing(nullptr);
            throwing->AddNode(std::move(bullet));
            body = std::move(throwing);
        }
        finish(std::move(body), queue);
    }

private:
    bool is(AbilityType type) const { return ability_ && AbilityType(ability_->abilityType) == type; }
    bool actionsComeLast() const { return ability_ && AppendType(*ability_); }
    AbilityBulletType carrier() const {
        return ability_ ? AbilityBulletType(ability_->bulletEffectType) : AbilityBulletType::Normal;
    }
    HitEffects hitEffects() const {
        return {BattleAbilityFactory::GetDamageEffectId(ability_), BattleAbilityFactory::GetHealEffectId(ability_)};
    }

    void addInnerActions(BattleQueueNode& hits) {
        // In that case finish adds them behind the entry, with claims of their own; otherwise they
        // play inside this entry, whose claim must cover their fighters.
        if (actionsComeLast()) return;
        ClaimActions(action_.actions, claim_);
        schedule_.AddActionListNode(action_.actions, hits);
    }

    void finish(NodePtr body, BattleQueueNode& queue) {
        queue.Add(std::move(body), std::move(claim_));
        if (actionsComeLast()) schedule_.AddActionListNode(action_.actions, queue);
    }

    Owned<AttackNode> swing(BattleActor* protector) const {
        return actor_->GetAbilityNode(target_, ability_, action_.soldierDir != -1, engine::Vec3(0), protector);
    }

    NodePtr swingWith(NodePtr hits) const {
        Owned<AttackNode> node = swing(schedule_.battleCtr.GetBattleActor(action_.protector));
        node->AddNode(carried(std::move(hits)));
        if (target_ && (is(AbilityType::RandomJingHua) || is(AbilityType::FuSuSix)))  // they cleanse
            node->AddNode(RowEffectOn(target_, ability_->damageEffectID));
        // For an effect bullet this look is the bullet itself, set in carried, and isn't shown on
        // the fighter as well.
        if (carrier() != AbilityBulletType::EffectBullet && !is(AbilityType::AnMian))
            node->AddNode(RowEffectOn(actor_, BattleAbilityFactory::GetBulletEffectId(ability_)));
        return node;
    }

    NodePtr carried(NodePtr hits) const {
        // The hits are hung on what carries them to the target. Without a target, or with a Normal
        // carrier, they come back as they are and hang on the swing itself.
        if (target_ && carrier() == AbilityBulletType::Thunder) {
            Owned<BattleThunderNode> thunder = actor_->GetThunderNode(target_, *ability_);
            thunder->AddNode(target_, std::move(hits));
            return thunder;
        }
        if (!target_ || (carrier() != AbilityBulletType::Bullet && carrier() != AbilityBulletType::EffectBullet))
            return hits;
        Owned<ActorBulletNode> bullet = actor_->GetBulletNode(target_, nullptr);
        if (const int look = BattleAbilityFactory::GetBulletEffectId(ability_);
            look != 0 && carrier() == AbilityBulletType::EffectBullet) {
            bullet->SetBullet(row<EffectData>(look));
            bullet->SetBodyBullet({});
        }
        bullet->AddNode(target_, std::move(hits));
        return bullet;
    }

    NodePtr effectOnCell() const {
        if (!ability_) return nullptr;
        const int cell = action_.effectReleasePos;
        if (is(AbilityType::ZiBao)) return GetPosShowEffectNode({ability_->damageEffectID}, cell);  // blows itself up
        // Needs the target and a row for the action; if either is lacking, the release effects are
        // shown on the cell as for other abilities.
        if (const auto* spike =
                is(AbilityType::BingZhui) && target_ ? row<SkillActionData>(ability_->actionID) : nullptr)
            return ParticleNode({spike->bulletEffectID}, BattleFormationHelper::HomeCourtPos(cell), action_.targeter);
        return GetPosShowEffectNode(ability_->ReleaseEffectIDs, cell);
    }

    BattleSchedule& schedule_;
    NFMsg::MsgActionAbility& action_;
    BattleActor *const actor_, *const target_;
    const AbilityData* const ability_;
    const DamageList damages_;
    Claim claim_{.lockNext = BattleConst::DEFAULT_LOCK_NEXT_TIME};
};

}  // namespace

void PerformActionAbilitys(BattleSchedule& schedule, NFMsg::MsgActionAbility& action, BattleQueueNode& queue) {
    // Lives only for this call, so the nodes it builds must not keep a reference to it.
    AbilityPerformance performance(schedule, action);
    // Cell 0 counts as a cell, so just a negative position means an ability at a fighter.
    if (action.effectReleasePos < 0)
        performance.PerformActionAbiity(queue);
    else
        performance.PerformActionPosAbiity(queue);
}

}  // namespace game
