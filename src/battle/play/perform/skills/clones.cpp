// Skills that choose the moment at which their clones appear. The clones stand hidden on the field by then.
#include "battle/play/field/battle_actor.h"
#include "battle/play/field/battle_field_controller.h"
#include "battle/play/perform/action_tree.h"
#include "battle/play/perform/attacks/factories.h"
#include "battle/play/perform/bullets/bullet_nodes.h"
#include "battle/play/perform/row_effects.h"
#include "battle/play/perform/skills/skill_nodes.h"
#include "content/particle_pool.h"
#include "engine/base/clock.h"
#include "engine/scene/visuals.h"

namespace game {
namespace {

// Holds the creation back in createNode until a derived class calls DoCreateNode, at the moment
// that suits its show.
class CloneSkillNode : public SkillNodeBase {
public:
    using SkillNodeBase::SkillNodeBase;

    void AddActionListNode(ActionList& actions) override {
        // A single creation is enough to hold back the whole list, other actions included. A list
        // without one is handled as in any other skill.
        if (GetCreateActionNode(actions).empty())
            SkillNodeBase::AddActionListNode(actions);
        else
            createNode = QueueOf(actions);
        // Must stay below the building of the nodes, or it would copy the places left by an
        // earlier build. The copy keeps them for this skill when the shared list changes.
        thisClonePos = battleCtr.clonePos;  // filled while the creations were built
    }

protected:
    std::string Clip() const { return ClipOr("buff"); }

    // Gives null without a row, without a user or when effects are skipped, so callers have to
    // test the result. The sound is left out in these cases too.
    ParticleCtrl* ShowFirstReleaseEffect() const {
        const EffectData* effect = RowEffect::Row(BattleSkillFactor::GetFirstReleaseEffectId(mActor, &mSkill));
        if (!effect || !mActor || RowEffect::Skipped()) return nullptr;
        RowEffect::PlaySound(effect->sound);
        return RowEffect::CreateBeforeScenery(effect, mActor);
    }

    // The first call takes the node out of createNode, so a later one has no creation left to
    // start.
    void DoCreateNode() {
        DoTrigger(std::move(createNode));
        Succeed();
    }

    std::vector<engine::Vec3> thisClonePos;  // of their feet

private:
    NodePtr createNode;
};

// An illusion: the user trembles while a shadow runs toward the first clone. They appear when the clip ends.
class SingleCloneNode final : public CloneSkillNode {
public:
    using CloneSkillNode::CloneSkillNode;

private:
    static constexpr float TweenDuration = 0.3f;
    static constexpr float StraightLine = 0.1f, ObliqueLine = 0.15f;  // how fast the shadow slows down

    void OnEnter() override {
        // The model is put back before the clones appear, since the clip may end before the
        // trembling does.
        const auto appear = [this] {
            removeTweenPosition();
            DoCreateNode();
        };
        // The first callback starts the trembling within the clip, the second runs at its end.
        PlayCast({Clip(), [this] { shakeActor(); }, Cast::Then::Once, appear});
    }

    void shakeActor() {
        trembling_ = mActor ? mActor->Model() : nullptr;
        if (!trembling_) return;
        // Saved before OnStep first moves the model; this is the only record of where it belongs.
        noePosition = trembling_->position();
        trembleStart_ = engine::clock().time();
        ShowEffect();
        // The timer, the end of the clip and ResetData can each stop the trembling. Whichever
        // comes first restores the place, and the others find nothing to do.
        timer_.StartTimer(TweenDuration, TimeMode::Once, [this] { removeTweenPosition(); });
    }

    void OnStep() override {
        if (!trembling_) return;
        static const AnimationCurve jitter(
            {{0, 0.4f}, {0.2f, 0.5f}, {0.35f, 0.4f}, {0.5f, 0.5f}, {0.65f, 0.4f}, {0.8f, 0.5f}, {1, 0.4f}});
        const float turns = (engine::clock().time() - trembleStart_) / TweenDuration;
        // Runs from 0 to 1 and back again: 0.5 turns give 0.5, and 1.25 turns give 0.75.
        const float thereAndBack = 1 - std::abs(1 - std::fmod(turns, 2.f));
        // Always reckoned from the saved place, so the offsets don't add up. At 0.5 the curve
        // gives 0.5, which puts the model 0.125 off in x and z.
        trembling_->setPosition(noePosition + engine::Vec3(0.25f, 0, 0.25f) * jitter.Evaluate(thereAndBack));
    }

    // Clearing trembling_ while reading it makes repeated calls harmless and stops OnStep from
    // moving the model again.
    void removeTweenPosition() {
        if (engine::Object* model = std::exchange(trembling_, nullptr)) model->setPosition(noePosition);
    }

    void ShowEffect() const {
        ParticleCtrl* shown = ShowFirstReleaseEffect();
        if (!shown) return;
        engine::Object& effect = shown->object();
        if (!thisClonePos.empty()) effect.lookAt(thisClonePos.front());
        // Only the turn about the vertical axis is kept, so the effect stays upright even if the
        // clone stands higher or lower.
        const float yaw = engine::toEuler(effect.rotation()).y;
        effect.setRotation(engine::fromEuler({0, yaw, 0}));
        const engine::Object* shadow = effect.find("Shadow");
        // The test is against 0 and not 1 because in C++ -45 % 2 is -1, and that direction is
        // diagonal too.
        const bool diagonal = std::lround(yaw) % 2 != 0;  // 45, 135, ...: it has farther to go
        // The diagonal gets the smaller damping, 0.1 against 0.15, which lets the shadow run
        // farther. The constants' names suggest the reverse.
        if (auto* particles = shadow ? shadow->get<engine::ParticleSystem>() : nullptr)
            particles->damping = diagonal ? StraightLine : ObliqueLine;
    }

    void ResetData() override {
        // A skill reset in the middle of the trembling would otherwise leave the model off its
        // place.
        removeTweenPosition();
        CloneSkillNode::ResetData();
    }

    engine::Handle<engine::Object> trembling_;
    // Holds a valid place only while trembling_ is set.
    engine::Vec3 noePosition{0};
    double trembleStart_ = 0;
    TimerCtrl timer_;
};

// A bullet is thrown to each clone's place. They all appear when the first one lands.
class CreateCloneNode final : public CloneSkillNode {
public:
    using CloneSkillNode::CloneSkillNode;

private:
    static constexpr float flyTime = 1, height = 1;

    void OnEnter() override {
        // Creates instead of failing: the clones already stand hidden on the field and must appear
        // even if the user can't act.
        if (!CanAct()) return DoCreateNode();
        ShowFirstReleaseEffect();
        PlayCast({Clip(), [this] { SetBullet(); }, Cast::Then::Once});
    }

    void SetBullet() {
        // Without a place no bullet would ever land, and landing is what makes the clones appear.
        if (thisClonePos.empty()) return DoCreateNode();
        // The place is captured by value, since the landing comes long after this loop has ended.
        for (const engine::Vec3 place : thisClonePos)
            DoTrigger(Sequence(ParabolaBulletNode(place), InstantNode([this, place] { land(place); })));
    }

    NodePtr ParabolaBulletNode(engine::Vec3 place) const {
        const EffectData* look = RowEffect::Row(actiondata.bulletEffectID);
        const engine::Vec3 start = mActor->GetPos(ActorPlace::center);
        Owned<CommonBulletNode> bullet = NodePool::GetNode<CommonBulletNode>();
        bullet->SetBullet(look ? RowEffect::PoolPath(look) : EffectPath("eff_emoshike_bullet"));
        bullet->SetBulletPath(start, place);
        bullet->SetBulletPathTrail(Bullet::BulletPathTrail::parabola, height);
        // Every flight lasts one second whatever its length: 4 units are flown at a speed of 4.
        // The bullets therefore land together.
        bullet->SetSpeed(glm::distance(start, place) / flyTime);
        return bullet;
    }

    // Runs once for each bullet. Each landing shows its own effect, but only the first still finds
    // the creation in createNode. Skipped effects don't hold it up.
    void land(engine::Vec3 place) {
        if (!RowEffect::Skipped()) ParticlePool::Instance().Show(EffectPath("eff_emoshike_appear"), place);
        DoCreateNode();
    }
};

}  // namespace

SkillNodePtr NewSingleCloneNode(const SkillCast& cast) { return NodePool::GetNode<SingleCloneNode>(cast); }
SkillNodePtr NewCreateCloneNode(const SkillCast& cast) { return NodePool::GetNode<CreateCloneNode>(cast); }

}  // namespace game
