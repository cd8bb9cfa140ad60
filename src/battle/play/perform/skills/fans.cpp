// Skills that send many bullets at once: onto every cell of a sector, or in a fan all around the user.
#include "battle/play/field/battle_actor.h"
#include "battle/play/field/battle_field_controller.h"
#include "battle/play/field/battle_searches.h"
#include "battle/play/perform/battle_const.h"
#include "battle/play/perform/bullets/bullet.h"
#include "battle/play/perform/row_effects.h"
#include "battle/play/perform/skills/skill_nodes.h"
#include "content/particle_pool.h"
#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/base/random.h"
#include "engine/scene/tween.h"

namespace game {
namespace {

// Stars rain on the sector that holds most enemies. Who is missed by all of them is hit when the last has landed.
class SectorBulletAttackNode final : public SkillNodeBase {
public:
    using SkillNodeBase::SkillNodeBase;

private:
    static constexpr int BULLET_EFFECT = 219, HIT_EFFECT = 220;
    static constexpr float arcHeight = 2;

    void OnEnter() override {
        if (!CanAct()) return Fail();
        Face(nullptr);
        if (const EffectData* star = RowEffect::Row(BULLET_EFFECT)) RowEffect::PlaySound(star->sound);
        PlayCast({BattleConst::DEFAULT_ATK_ANIM, [this] { DoSkill(); }, Cast::Then::Once});
    }

    // Sends one bullet to each cell of the chosen sector, with or without an enemy on it. Hits
    // come from the actors that a bullet meets on its way, not from the enemies list.
    void DoSkill() {
        BattleActors enemies;
        const int dir = BattleFormationHelper::FindMostSoldierByShanXing(*mActor, mActor->RawPos, enemies);
        const std::vector<engine::Object*> cells = BattleFormationHelper::FindTransformByShanXing(dir, mActor->RawPos);
        // Set to the full number before the first bullet leaves. Counted up in the loop, it could
        // reach 0 early if a bullet ended at once.
        flying_ = cells.size();
        // Without cells no bullet would ever report its landing, so the skill is ended by hand.
        if (cells.empty()) return OnAllBulletEnd();
        const BulletLook star{RowEffect::PoolPath(RowEffect::Row(BULLET_EFFECT))};
        const engine::Vec3 start = mActor->GetBulletPos();
        for (const engine::Object* cell : cells) {
            const engine::Vec3 end = cell->position();
            // The node keeps the bullets because their callbacks use this. Being held by pointer,
            // they stay in place when the vector grows.
            bullets_.push_back(Bullet::NewBullet(star, end - start));
            bullets_.back()->Send(
                Bullet::BulletPathTrail::parabola, start, end, arcHeight, BattleConst::DEFAULT_BULLET_SPEED,
                [this](Actor& model) { Release(BattleActor::Of(&model)); }, [this, end] { OnBulletEnd(end); });
        }
    }

    void OnBulletEnd(engine::Vec3 point) {
        constexpr float shareUnseen = 0.0001f;
        const EffectData* impact = RowEffect::Row(HIT_EFFECT);
        // About one landing in ten thousand shows no impact.
        if (engine::random().range(0.f, 1.f) > shareUnseen && impact && !RowEffect::Skipped())
            RowEffect::MoveTo(
                battleCtr.CreateEffectParticle(nullptr, impact->path, EffectPlace::fullscreen, EffectRotation::World,
                                               EffectAttach::NoAttach, impact->hideBackground != 0),
                point);
        // Counted whether or not the impact was shown; otherwise the skill would never end with
        // effects skipped.
        if (--flying_ == 0) OnAllBulletEnd();
    }

    // Reached once, from the last landing or from an empty sector. What no bullet has released is
    // released here.
    void OnAllBulletEnd() {
        ReleaseAll();
        DoAllNoTargetNode();
        Succeed();
    }

    std::vector<std::unique_ptr<Bullet>> bullets_;
    std::size_t flying_ = 0;
};

float degreesBetween(engine::Vec3 a, engine::Vec3 b) {
    // Rounding can push the product of two equal directions slightly above 1, where acos gives no
    // number. The clamp prevents that, and the result lies between 0 and 180 without telling the
    // side.
    return glm::degrees(std::acos(std::clamp(glm::dot(engine::normalized(a), engine::normalized(b)), -1.f, 1.f)));
}

// An arrow of the fan: at an even pace along a smooth way, looking at its end.
class FanArrowNode final : public PerformNode {
public:
    static constexpr float speed = BattleConst::DEFAULT_BULLET_SPEED;
    FanArrowNode(const EffectData* effect, std::vector<engine::Vec3> way) : mEffect(effect), way_(std::move(way)) {}

private:
    // Needs a way of at least two points, since the arrow is turned toward the second.
    void OnEnter() override {
        float seconds = 0;
        // The time comes from the straight legs between the points: legs of 2 and 3 take 5 / speed
        // seconds, even if the curve drawn through them is longer.
        for (std::size_t i = 1; i < way_.size(); ++i) seconds += glm::distance(way_[i - 1], way_[i]) / speed;
        // Set whether or not a particle can be shown, so the hits that follow the arrow come at
        // the same moment either way.
        arrival_ = engine::clock().time() + seconds;
        if (const std::string path = RowEffect::PoolPath(mEffect); !path.empty())
            particle = ParticlePool::Instance().Show(path, way_[0]);
        if (!particle) return;
        particle->object().lookAt(way_[1]);
        flight_ = &engine::tween::path(particle->object(), way_, seconds, 1).ease([](float share) { return share; });
    }

    ActionResult OnExcute() override {
        if (!particle && flight_) flight_->kill();  // it has ended by itself, and is somebody else's now
        return engine::clock().time() < arrival_ ? ActionResult::Running : ActionResult::Success;
    }

    void ResetData() override {
        // The motion is stopped before the particle goes back, or it would go on moving an object
        // that the pool may have lent out again.
        if (flight_) flight_->kill();
        particle.Revert();
    }

    const EffectData* mEffect;
    const std::vector<engine::Vec3> way_;
    double arrival_ = 0;
    ParticleLoan particle;
    engine::Handle<engine::tween::Motion> flight_;
};

// Leaves along its direction and curves onto the target; the farther off it started, the wider.
NodePtr OneBulletInMultipleNode(const EffectData* effect, engine::Vec3 from, engine::Vec3 direction, engine::Vec3 to) {
    constexpr float gentleAngle = 72, wideRun = 2.5f;
    // The middle point lies this far out along the direction, which is expected to have length 1.
    // For a target 6 away, an angle of 30 gives 3, and an angle of 100 gives the fixed 2.5.
    const float run = degreesBetween(direction, to - from) < gentleAngle ? glm::distance(from, to) / 2 : wideRun;
    return NodePool::GetNode<FanArrowNode>(effect, std::vector{from, from + direction * run, to});
}

// Flies straight out and vanishes.
NodePtr DummyBulletInMultipleNode(const EffectData* effect, engine::Vec3 from, engine::Vec3 direction) {
    constexpr float DEFAULT_FLY_TIME = 1.5f;
    // FanArrowNode divides the length by the same speed, so a decoy flies for exactly 1.5 seconds.
    const engine::Vec3 to = from + direction * FanArrowNode::speed * DEFAULT_FLY_TIME;
    return NodePool::GetNode<FanArrowNode>(effect, std::vector{from, to});
}

// Each record that changes hit points is one arrow; decoys fill the fan up to five.
class MultipleBulletAttackNode final : public SkillNodeBase {
public:
    using SkillNodeBase::SkillNodeBase;

    // Records without hit points go with the arrow before them, whoever their target is. For hp 0,
    // 30, 0, 20 the first goes to noTargetNode, the 30 and the next 0 share an arrow, and the 20
    // gets a second one.
    void AddDamageListNode(const DamageList& damages, ActionList&) override {
        for (const BattleDamage& damage : damages) {
            if (damage.hp != 0)
                HitDamages.push_back({damage.targeter, Parallel(Display(damage, {effects.damage}))});
            else if (HitDamages.empty())
                noTargetNode.push_back(Display(damage, {}));
            else
                HitDamages.back().damagePerform->AddNode(Display(damage, {}));
        }
    }

private:
    static constexpr int Multiple_EffectCount = 5, arrowEffect = 429;
    struct DamageResultBlock {
        // Kept as an id and looked up only in OnEnter, which has to cope with a target that can't
        // be found.
        std::int64_t target;
        Owned<ParallelNode> damagePerform;
    };

    std::vector<engine::Vec3> fanDirections() const {
        // At least five slots and never fewer than hits, so takeNearest can't run out of
        // directions.
        const int count = std::max(int(HitDamages.size()), Multiple_EffectCount);
        std::vector<engine::Vec3> all;
        for (int slot = 0; slot < count; ++slot)
            all.push_back(engine::fromEuler({0, slot * 360 / count, 0}) *
                          BattleFormationHelper::Dir2Vector(mActor->Dir));
        return all;
    }

    // Needs at least one free direction. Hits choose in the order of their records, so a later one
    // may have to take a slot farther from its target.
    static engine::Vec3 takeNearest(std::vector<engine::Vec3>& free, engine::Vec3 wanted) {
        const auto slot =
            std::ranges::min_element(free, {}, [=](engine::Vec3 one) { return degreesBetween(one, wanted); });
        // Copied before erase makes the iterator invalid.
        const engine::Vec3 taken = *slot;
        free.erase(slot);
        return taken;
    }

    void OnEnter() override {
        if (!CanAct()) return Fail();
        Face(nullptr);
        const EffectData* arrow = RowEffect::Row(arrowEffect);
        const engine::Vec3 center = mActor->GetPos(ActorPlace::center);
        std::vector<engine::Vec3> free = fanDirections();
        Owned<ContainerNode> swing = Swing();
        for (DamageResultBlock& hit : HitDamages) {
            const BattleActor* target = ActorOf(hit.target);
            if (!target) {
                engine::error("not find target:", hit.target);
                // The hits of a missing target are not shown. Its slot stays free, so a decoy can
                // take it.
                continue;
            }
            const engine::Vec3 direction = takeNearest(free, target->GetBasePostion() - mActor->GetBasePostion());
            const engine::Vec3 end = target->GetPos(RowEffect::PlaceOn(arrow, ActorPlace::center));
            // The hits follow their own arrow in sequence, so each target is hurt when its arrow
            // arrives and not when the last one does.
            swing->AddNode(
                Sequence(OneBulletInMultipleNode(arrow, center, direction, end), std::move(hit.damagePerform)));
        }
        // With three hits on known targets, the two directions left get decoys. From five hits on
        // there are none.
        if (HitDamages.size() < Multiple_EffectCount)
            for (const engine::Vec3 direction : free)
                swing->AddNode(DummyBulletInMultipleNode(arrow, center, direction));
        DoTrigger(Sequence(mActor->GetPrepareEffectNode(&mSkill), std::move(swing)));
        Succeed();
    }

    std::vector<DamageResultBlock> HitDamages;
};

}  // namespace

SkillNodePtr NewSectorBulletAttackNode(const SkillCast& cast) {
    return NodePool::GetNode<SectorBulletAttackNode>(cast);
}
SkillNodePtr NewMultipleBulletAttackNode(const SkillCast& cast) {
    return NodePool::GetNode<MultipleBulletAttackNode>(cast);
}

}  // namespace game
