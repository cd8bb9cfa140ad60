// The three routes of an attack: an effect at cells, a skill aimed at cells, and an attack on a target.
#include "battle/engine/core/effect_ids.h"
#include "battle/play/field/battle_actor.h"
#include "battle/play/field/battle_field_controller.h"
#include "battle/play/field/battle_searches.h"
#include "battle/play/perform/action_tree.h"
#include "battle/play/perform/attacks/attack_node.h"
#include "battle/play/perform/attacks/factories.h"
#include "battle/play/perform/attacks/thunder_nodes.h"
#include "battle/play/perform/battle_hurt_record.h"
#include "battle/play/perform/bullets/bullet_nodes.h"
#include "battle/play/perform/nodes/value_nodes.h"
#include "battle/play/perform/schedule/attack_outcome.h"
#include "content/particle_pool.h"
#include "model/hero/stat_kinds.h"
#include "model/rows.h"
#include "schema/tables/battle_rows.wire.h"

namespace game {

namespace {

constexpr int withoutCardShift = 10000;  // an attack that no card made has its action row so much higher
constexpr int lineSkillId = 316, turningThunderSkillId = 811;
constexpr int bulletAttack = 1, thunderAttack = 2;  // attackType of a model
constexpr float throwHeight = 2, delayedBombSpeed = 6;

bool isOfType(const SkillData* skill, SkillType type) { return skill && SkillType(skill->skillType) == type; }

// Line attacks bring cells with them but still go the way of an attack on a target:
// PerformActionAttack keeps them off the route at cells, and choreography hands the cells to their
// node. Skill 316 counts by its id, whatever its type; a null skill never counts.
bool IsLineAttackSkill(const SkillData* skill) {
    using enum SkillType;
    static constexpr SkillType lines[] = {AttackLine, HuoYanFengBao, BingZhuiShu, MagicArrow, GodKill, YinLeiShu};
    return skill && (skill->id == lineSkillId || std::ranges::count(lines, SkillType(skill->skillType)) > 0);
}

// A zero or negative delay, or a null node, comes back unchanged, so no wait is ever wrapped
// around nothing.
NodePtr delayed(float seconds, NodePtr node) {
    if (seconds <= 0 || !node) return node;
    return Sequence(WaitGameTimeNode(seconds), std::move(node));
}

// Null when there are no effects, which explosionOf passes on as "no explosion". Effects without
// cells give an empty parallel instead, which is not null.
NodePtr onEachCell(const std::vector<int>& effects, const std::vector<int>& cells) {
    if (effects.empty()) return nullptr;
    Owned<ParallelNode> all = ParallelNode::Get();
    for (const int cell : cells) all->AddNode(GetPosShowEffectNode(effects, cell));
    return all;
}

// ---- Things thrown at a cell. None when there is nothing to throw.

Owned<CommonBulletNode> thrownEffect(int effect, bool ignoreDirection) {
    const EffectData* look = effect != 0 ? row<EffectData>(effect) : nullptr;
    if (!look) return nullptr;
    Owned<CommonBulletNode> bullet = NodePool::GetNode<CommonBulletNode>();
    bullet->SetBullet(EffectPath(look->path), {}, ignoreDirection);
    return bullet;
}

// The bullet of the owner's body goes before the actor's bullet effect. ignoreDirection matters
// just for the second; a body bullet is set up without it.
Owned<CommonBulletNode> ownBullet(const BattleActor& actor, bool ignoreDirection) {
    const std::optional<BodyBulletSet> body = actor.OwnerActor() ? actor.OwnerActor()->GetBodyBullet() : std::nullopt;
    if (!body) return thrownEffect(actor.BulletEffectId(), ignoreDirection);
    Owned<CommonBulletNode> bullet = NodePool::GetNode<CommonBulletNode>();
    bullet->SetBullet(*body);
    return bullet;
}

// Null passes straight through, so the result of thrownEffect or ownBullet can be handed in
// untested, but the caller must still expect null back.
Owned<CommonBulletNode> aimed(Owned<CommonBulletNode> bullet, const BattleActor& actor, int cell,
                              Bullet::BulletPathTrail trail = Bullet::BulletPathTrail::parabolaRotate) {
    if (!bullet) return nullptr;
    bullet->SetBulletEndPos(actor.Model(), CellPoint(cell));
    bullet->SetBulletPathTrail(trail, throwHeight);
    return bullet;
}

// A basic attack throws the actor's own bullet from its shooting place on a plain parabola. A
// skill whose action names no bullet throws the same bullet on the rotating one. A skill that
// names one throws that, and if its effect row is missing the result is null: there is no falling
// back to the actor's own bullet.
Owned<CommonBulletNode> bulletAtCell(BattleActor& actor, const SkillData* skill, int cell) {
    if (!skill) {
        Owned<CommonBulletNode> shot = aimed(ownBullet(actor, false), actor, cell, Bullet::BulletPathTrail::parabola);
        if (shot) shot->SetActorPlace(ActorPlace::shoot, &actor);
        return shot;
    }
    const SkillActionData* action = BattleSkillFactor::GetAction(skill);
    if (!action || action->bulletEffectID == 0) return aimed(ownBullet(actor, true), actor, cell);
    Owned<CommonBulletNode> thrown = aimed(thrownEffect(action->bulletEffectID, false), actor, cell);
    if (thrown && isOfType(skill, SkillType::YinBaoBomb)) thrown->SetSpeed(delayedBombSpeed);
    return thrown;
}

// ---- At cells

void InternalOnlyPosAtk(BattleSchedule& schedule, NFMsg::MsgActionAttack& attack, BattleQueueNode& queue) {
    AttackOutcome outcome(schedule, attack);
    outcome.claim.cells.AddAll(attack.effectReleasePos);
    // The effect on the cells depends on the hits: when Queue returns null, nothing at all is
    // queued.
    if (NodePtr hits = outcome.Queue({}))
        queue.Add(Parallel(onEachCell({attack.effectID}, attack.effectReleasePos), std::move(hits)), outcome.claim);
}

// Explosions: they throw nothing, and with an effect to show their user doesn't move either.
bool GetIfOnlyEffect(const SkillData* skill) {
    return isOfType(skill, SkillType::HuoBao) || isOfType(skill, SkillType::ChongFengZiBao);
}

// Null means "no explosion", and the caller then lets the user swing. HuoBao shows its release
// effects, while ChongFengZiBao shows its bullet effect where it stands instead of throwing it.
// Either may lack an effect and so end up as a swing.
NodePtr explosionOf(const SkillData* skill, const std::vector<int>& cells) {
    const SkillActionData* action = BattleSkillFactor::GetAction(skill);
    if (!action || !GetIfOnlyEffect(skill)) return nullptr;
    if (isOfType(skill, SkillType::HuoBao)) return onEachCell(action->ReleaseEffectIDs, cells);
    return action->bulletEffectID != 0 ? onEachCell({action->bulletEffectID}, cells) : nullptr;
}

void InternalPosAtkAndPosSkill(BattleSchedule& schedule, NFMsg::MsgActionAttack& attack, BattleActor& actor,
                               const SkillData* skill, BattleQueueNode& queue) {
    const std::vector<int>& cells = attack.effectReleasePos;
    // The cells also go into the field controller's shared list, as swing does with the cell of a
    // bomb.
    std::ranges::copy(cells, std::back_inserter(schedule.battleCtr.logicPosTab));
    AttackOutcome outcome(schedule, attack);
    outcome.claim.cells.AddAll(cells);
    outcome.CheckAddtionAbility();
    // Without damages there is nothing to time against the swing, so whatever else the attack
    // brings starts at once.
    const float delay = outcome.HasDamages() ? BattleSkillFactor::GetDamageDelay(skill) : 0;
    NodePtr hits = outcome.Queue({});
    // An explosion takes the whole performance: the delay covers effect and hits together, and the
    // return skips the swing, the bullets and the release effects of abilities.
    if (NodePtr explosion = explosionOf(skill, cells))
        return queue.Add(delayed(delay, Sequence(std::move(explosion), std::move(hits))), outcome.claim);

    Owned<ParallelNode> bullets = ParallelNode::Get();
    if (hits && !GetIfOnlyEffect(skill))
        for (const int cell : cells) bullets->AddNode(bulletAtCell(actor, skill, cell));
    // cells[0] needs a non-empty list. PerformActionAttack ensures that by removing negative cells
    // before it chooses this route. No target is passed; the first cell is the point given to the
    // swing.
    Owned<AttackNode> swing = actor.GetSkillNode(
        nullptr, skill, true, schedule.battleCtr.GetBattleActor(attack.protector), CellPoint(cells[0]));
    // The flight of the bullets takes the place of the damage delay: the hits follow them in
    // sequence. With nothing in the air the hits wait for the delay instead.
    if (bullets->GetChirdList().empty())
        swing->AddNode(delayed(delay, std::move(hits)));
    else
        swing->AddNode(Sequence(std::move(bullets), std::move(hits)));

    Owned<ParallelNode> releases = ParallelNode::Get();
    for (const AbilityPerformAddtion& addition : outcome.additions)
        releases->AddNode(onEachCell(BattleAbilityFactory::GetReleaseEffectId(addition.ability), cells));
    // Release effects come before the swing here, whereas an attack on a target plays them
    // alongside it.
    queue.Add(Sequence(std::move(releases), std::move(swing)), outcome.claim);
}

// ---- On a target

class TargetAttack {
public:
    // One object serves one attack. target_ can be null, and the branches in swing test it before
    // they choose a form that needs a victim.
    TargetAttack(BattleSchedule& schedule, NFMsg::MsgActionAttack& attack, BattleActor& actor, const SkillData* skill)
        : schedule_(schedule),
          field_(schedule.battleCtr),
          attack_(attack),
          actor_(actor),
          target_(field_.GetBattleActor(attack.targeter)),
          skill_(skill),
          actionType_(BattleSkillFactor::GetActionType(skill)),
          effects_{BattleSkillFactor::GetDamageEffectId(&actor, skill),
                   BattleSkillFactor::GetHealEffectId(&actor, skill)},
          outcome_(schedule, attack) {}

    // A skill with a node of its own is played by that node; everything else goes through swing,
    // which is also the one place where `turns` counts. The claim is handed over after the body is
    // built, because choreography still adds the actions to it.
    void Perform(bool turns, BattleQueueNode& queue) {
        Owned<SkillNodeBase> own;
        if (actor_.CanPerform())  // a card may outlive its fighter; then only what it does is seen
            own = BattleSkillFactor::GetPerformNode(schedule_, &actor_, skill_, attack_.targeter, attack_.protector,
                                                    attack_.count);
        NodePtr body = own ? choreography(std::move(own)) : swing(turns);
        queue.Add(std::move(body), outcome_.claim);
    }

private:
    NodePtr choreography(Owned<SkillNodeBase> node) {
        if (IsLineAttackSkill(skill_)) node->SetPos(attack_.effectReleasePos);
        // Must stay ahead of AddDamageListNode, which is handed the same actions; whether any are
        // there for the node itself is tested only after that call.
        const bool creates = !GetCreateActionNode(outcome_.actions).empty();
        node->AddDamageListNode(outcome_.damages, outcome_.actions);
        if (outcome_.actions.empty()) return node;

        ClaimActions(outcome_.actions, outcome_.claim);
        if (isOfType(skill_, SkillType::Illusion) && creates) shakeOffEnemies();
        // The flag on the shared field controller has to be set before AddActionListNode is
        // called, and clearCloneData follows directly after that call. Without actions neither
        // step is reached.
        if (isOfType(skill_, SkillType::Illusion) || isOfType(skill_, SkillType::TheDemonTime))
            field_.IsCloneSkill = true;
        node->AddActionListNode(outcome_.actions);
        field_.clearCloneData();
        return node;
    }

    // They can't tell it from its illusion.
    void shakeOffEnemies() const {
        BattleHurtRecord& record = field_.GetHurtRecord();
        // Enemies whose recorded target is somebody else keep it; just the records that point at
        // this actor are removed.
        for (const BattleActor* enemy : field_.GetAliveActorSide(!actor_.IsMyTeam))
            if (record.GetTargetSoldier(enemy->ID) == actor_.ID) record.RemoveTargetSoldier(enemy->ID);
    }

    NodePtr swing(bool turns) {
        // Built before the branches below turn the damages into hits, because GetPrepareEffect may
        // choose its fighters from outcome_.damages.
        NodePtr prepare = schedule_.GetPrepareEffect(skill_, actor_, outcome_.damages, target_);
        outcome_.CheckAddtionAbility();
        if (const AbilityPerformAddtion* bomb = outcome_.Bomb()) field_.logicPosTab.push_back(bomb->effectPos);
        Owned<ParallelNode> releases = ParallelNode::Get();
        for (const AbilityPerformAddtion& addition : outcome_.additions)
            if (const std::vector<int>& effects = BattleAbilityFactory::GetReleaseEffectId(addition.ability);
                !effects.empty())
                releases->AddNode(actor_.GetAbilityEffectNode(effects));

        Owned<AttackNode> node =
            actor_.GetSkillNode(target_, skill_, turns, field_.GetBattleActor(attack_.protector), engine::Vec3(0));
        NodePtr turn, beside;
        // The order of the tests decides. Thunder and bullets need a target and otherwise end in
        // hit, as does a bullet attack with multiHit set. ImmediatelyThunder works without one.
        // For a basic attack the model decides: attackType 2 with a target goes to strike, 1 to
        // shoot, and another value to hit unless the actor is transforming.
        if (target_ && (actionType_ == SkillActionType::Thunder || actionType_ == SkillActionType::SelfThunder ||
                        attacksAsModel(thunderAttack))) {
            strike(*node);
        } else if (actionType_ == SkillActionType::ImmediatelyThunder) {
            turn = turnToMostEnemies();
            // With no target the actor itself is both struck and victim, so the hits still have
            // something to hang on. This thunder runs beside the swing and is not part of its
            // node.
            beside = thunderWithHits(target_ ? *target_ : actor_, target_ ? target_ : &actor_);
        } else if (target_ && !outcome_.multiHit && shoots()) {
            shoot(*node);
        } else {
            hit(*node);
        }
        // The turn, if there is one, is over before anything else starts. Then swing, thunder and
        // the prepare effect run together, with the release effects following the prepare effect.
        return Sequence(std::move(turn), Parallel(std::move(node), std::move(beside),
                                                  Sequence(std::move(prepare), std::move(releases))));
    }

    // A basic attack goes by its model's attackType. A skill does so only if its action type is
    // Normal and useModelAttackType agrees.
    bool attacksAsModel(int attackType) const {
        const bool asModel =
            !skill_ || (actionType_ == SkillActionType::Normal && BattleSkillFactor::useModelAttackType(skill_));
        return asModel && actor_.GetAttackType() == attackType;
    }
    bool isTransforming() const { return actor_.ReadyToChangeModel && !actor_.HasChangeModel; }
    bool shoots() const {
        return actionType_ == SkillActionType::Bullet || actionType_ == SkillActionType::ActorBulletLine ||
               attacksAsModel(bulletAttack) || isTransforming();
    }

    NodePtr turnToMostEnemies() const {
        // Needs a skill, since skill_ is read without a test. Skills other than 811 get null and
        // keep their facing.
        if (skill_->id != turningThunderSkillId) return nullptr;
        return BattleRotateChangeNode(actor_,
                                      BattleFormationHelper::GetMostSoldiersDirection(actor_, !actor_.IsMyTeam));
    }

    // It comes down on `struck`; without a victim it carries nothing.
    NodePtr thunderWithHits(BattleActor& struck, BattleActor* victim) {
        // `struck` and `victim` can differ: for SelfThunder the bolt comes down on the attacker
        // while the hits belong to the target.
        Owned<BattleThunderNode> thunder =
            actor_.GetThunderNode(&struck, skill_, BattleSkillFactor::GetDamageDelay(skill_));
        if (!victim) return thunder;
        if (NodePtr hits = outcome_.Queue(effects_)) thunder->AddNode(victim, std::move(hits));
        outcome_.AddAbilityEffectPerform(*thunder, actor_, victim);
        return thunder;
    }

    void strike(AttackNode& node) {
        BattleActor& struck = actionType_ == SkillActionType::SelfThunder ? actor_ : *target_;
        // With damages, the hits and ability effects ride on the thunder. Without any, the thunder
        // goes bare and the swing carries them instead.
        if (outcome_.HasDamages()) return node.AddNode(thunderWithHits(struck, target_));
        node.AddNode(thunderWithHits(struck, nullptr));
        outcome_.AddAbilityEffectPerform(node, actor_, target_);
        node.AddNode(outcome_.Queue({}));
    }

    void shoot(AttackNode& node) {
        Owned<ActorBulletNode> bullet = actor_.GetBulletNode(target_, BattleSkillFactor::GetAction(skill_));
        if (actionType_ == SkillActionType::ActorBulletLine) bullet->SetStartPlace(ActorPlace::bottom);
        // An actor in the middle of a transformation hits with the damage effect of the model it
        // is turning into. This has to happen before effects_ is used below; the heal effect stays
        // as it was.
        if (const ModelData* next = isTransforming() ? row<ModelData>(actor_.mChangeModelId) : nullptr)
            effects_.damage = next->damageEffectID;

        const AbilityPerformAddtion* bomb = outcome_.HasDamages() ? outcome_.Bomb() : nullptr;
        // Queue gets a plain pointer to this second queue, so ownership may pass to the node only
        // after that call. In the sequence at the end it comes after the thrown bomb, so its
        // contents wait for the flight.
        Owned<BattleQueueNode> bombQueue = bomb ? BattleQueueNode::Get() : nullptr;
        node.AddNode(outcome_.TakePreActionDamages(effects_));
        if (NodePtr hits = outcome_.Queue(effects_, bombQueue.get())) bullet->AddNode(target_, std::move(hits));
        outcome_.AddAbilityEffectPerform(*bullet, actor_, target_);
        node.AddNode(std::move(bullet));
        if (bomb) node.AddNode(Sequence(aimed(ownBullet(actor_, true), actor_, bomb->effectPos), std::move(bombQueue)));
    }

    void hit(AttackNode& node) {
        // The else belongs to a missing action: a basic attack shows the actor's bullet effect
        // unless multiHit is set, while a skill without an action shows neither.
        if (const SkillActionData* action = BattleSkillFactor::GetAction(skill_))
            node.AddNode(RowEffectOn(&actor_, action->bulletEffectID));
        else if (!skill_ && !outcome_.multiHit)
            node.SetEffect(row<EffectData>(actor_.BulletEffectId()));
        const float delay = outcome_.HasDamages() ? BattleSkillFactor::GetDamageDelay(skill_) : 0;
        node.AddNode(outcome_.TakePreActionDamages(effects_));
        outcome_.AddAbilityEffectPerform(node, actor_, target_);
        // Just these hits wait for the damage delay. The pre-action damages and the ability
        // effects were added without it.
        node.AddNode(delayed(delay, outcome_.Queue(effects_)));
    }

    // Members are initialised in the order of declaration, and target_ is looked up through
    // field_, so field_ must stay above it.
    BattleSchedule& schedule_;
    BattleFieldController& field_;
    const NFMsg::MsgActionAttack& attack_;
    BattleActor& actor_;
    BattleActor* const target_;
    const SkillData* const skill_;
    const SkillActionType actionType_;
    HitEffects effects_;
    AttackOutcome outcome_;
};

}  // namespace

void PerformActionAttack(BattleSchedule& schedule, NFMsg::MsgActionAttack& attack, BattleQueueNode& queue) {
    // Removed from the message itself, before the route is chosen: {-1, 14} becomes {14} and stays
    // an attack at cells, while {-1} becomes empty and goes to the target route.
    std::erase_if(attack.effectReleasePos, [](int cell) { return cell < 0; });
    const bool atCells = !attack.effectReleasePos.empty();
    if (atCells && attack.soldier == 0 && attack.effectID != 0 && attack.skillCfgId == 0)
        return InternalOnlyPosAtk(schedule, attack, queue);

    std::optional<SkillData> shifted;
    const SkillData* skill = attack.skillCfgId != 0 ? row<SkillData>(attack.skillCfgId) : nullptr;
    if (skill && attack.skillId == 0) {
        // The shift goes into a copy so that the shared table row stays as it is: an actionID of
        // 52 becomes 10052 for this attack alone. `skill` then points into `shifted`, so it is
        // valid only until this function returns.
        skill = &shifted.emplace(*skill);
        shifted->actionID += withoutCardShift;
    }
    BattleActor* actor = schedule.battleCtr.GetBattleActor(attack.soldier);
    // An attack at cells whose soldier is not found also takes the second route, where its damages
    // and actions are still recorded.
    if (actor && atCells && !IsLineAttackSkill(skill))
        InternalPosAtkAndPosSkill(schedule, attack, *actor, skill, queue);
    else
        InternalAtkAndSkill(schedule, attack, BattleFormationHelper::HomeCourtDir(attack.soldierDir), skill, queue);
}

void InternalAtkAndSkill(BattleSchedule& schedule, NFMsg::MsgActionAttack& attack, int dir, const SkillData* skill,
                         BattleQueueNode& queue) {
    BattleActor* actor = schedule.battleCtr.GetBattleActor(attack.soldier);
    // With no attacker to show, the damages and actions must still take effect, so they are queued
    // bare.
    if (!actor) return AddBareRecord(schedule, attack.soldier, attack.damages, attack.actions, queue);
    RecordFacing(*actor, dir);
    // A dir of -1 means the attacker doesn't turn.
    TargetAttack(schedule, attack, *actor, skill).Perform(dir != -1, queue);
}

}  // namespace game
