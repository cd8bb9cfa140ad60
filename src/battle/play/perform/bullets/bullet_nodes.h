// Nodes that fly one bullet and carry hits. A fighter's hits start when the bullet passes through it, at the latest on
// arrival; the node ends when they all have played.
#pragma once
#include "battle/play/perform/battle_const.h"
#include "battle/play/perform/bullets/bullet.h"
#include "battle/play/perform/hit_groups.h"
#include "model/hero/effect_places.h"

namespace game {

struct EffectData;

class BulletBaseNode : public ContainerNode {
public:
    using Vec3 = engine::Vec3;
    using BulletPathTrail = Bullet::BulletPathTrail;

    void AddNode(BattleActor* sceneObj, NodePtr node) { hits_.Add(sceneObj, std::move(node)); }
    void AddNode(NodePtr node) override;  // to the first fighter's

    void SetBodyBullet(std::optional<BodyBulletSet> body) { look_.body = std::move(body); }  // none: the effect again
    void SetBulletPathTrail(BulletPathTrail trail, float height);                            // a parabola is never flat
    void SetSpeed(float speed) { mSpeed = speed; }
    void SetHeight(float height) { mHeight = height; }
    void SetWaitTime(float realSeconds) { look_.waitTime = realSeconds; }
    void SetEase(Ease::Type ease) { mEaseType = ease; }  // of a flight that waits; any other has begun too early for it
    void SetScale(float scale) { look_.scale = scale; }

protected:
    void Launch(Vec3 start, Vec3 end);
    void Send(Vec3 start, Vec3 end);  // the same bullet once more
    void Hit(HitGroups& groups, BattleActor& actor) const;
    virtual void OnHitActor(BattleActor& actor) { Hit(hits_, actor); }
    virtual void OnArrive();
    virtual Vec3 ExplosionPoint(const BattleActor& actor) const;
    ActionResult OnExcute() override { return hits_.Run() ? ActionResult::Running : actionResult; }

    BulletLook look_;
    std::string mExplodenName;  // an effect's name, shown on each fighter that it hits on its way
    BulletPathTrail mBulletPathTrail = BulletPathTrail::line;
    float mHeight = 0, mSpeed = BattleConst::DEFAULT_BULLET_SPEED;
    Ease::Type mEaseType = Ease::Type::Linear;
    HitGroups hits_;
    std::unique_ptr<Bullet> mBullet;
};

// Between two points.
class CommonBulletNode : public BulletBaseNode {
public:
    // A path in the particle pool; empty: the usual rocket.
    void SetBullet(const std::string& bulletName, std::string explosionName = {}, bool ignoreDirection = false);
    void SetBullet(const BodyBulletSet& body, std::string explosionName = {}, bool ignoreDirection = false);

    void SetBulletPath(Vec3 start, Vec3 end, Vec3 offPos = Vec3(0), float height = 0);
    // From where an object stands when the bullet leaves: so far, or to that point.
    void SetBulletPath(engine::Object* beginTran, Vec3 vector, Vec3 offPos = Vec3(0), float height = 0);
    void SetBulletEndPos(engine::Object* beginTran, Vec3 endPos, Vec3 offPos = Vec3(0), float height = 0);
    void SetActorPlace(ActorPlace place, BattleActor* actor);  // from this point in place of the object

protected:
    void OnEnter() override;
    Vec3 mStartPos{0}, mEndPos{0};

private:
    engine::Handle<engine::Object> mBeginTran;
    Vec3 mTransformEndPos{0}, moveVector{0};  // the end, unless it is zero
    BattleActor* battleActor = nullptr;
    ActorPlace place_ = ActorPlace::center;
};

// From a point of one fighter to a point of another. To itself nothing flies, and the hits start at once.
class ActorBulletNode : public BulletBaseNode {
public:
    // Look, shape, sound and the point that it flies to come from the row. Without one: a plain ball to the feet.
    void SetBullet(const EffectData* effect, const EffectData* explosion = nullptr, bool ignoreDirection = false);
    void SetBulletPath(BattleActor* startActor, BattleActor* target) { sendActor = startActor, targetActor = target; }
    void SetStartPlace(ActorPlace place) { mStartPlace = place; }

protected:
    void OnEnter() override;
    Vec3 ExplosionPoint(const BattleActor& actor) const override;

private:
    BattleActor *sendActor = nullptr, *targetActor = nullptr;
    ActorPlace mStartPlace = ActorPlace::shoot, mPlace = ActorPlace::center, mExplosionActorPlace = ActorPlace::center;
    std::string mBulletSound;
};

// Waves from one fighter to another; its hits start only on arrival.
class ActorEffectDrainNode : public BulletBaseNode {
public:
    void SetBullet(const EffectData* effect, bool ignoreDirection = false);
    void SetBulletPath(BattleActor* begin, BattleActor* end) { beginActor = begin, endActor = end; }

protected:
    void OnEnter() override;
    void OnHitActor(BattleActor&) override {}

private:
    BattleActor *beginActor = nullptr, *endActor = nullptr;
    ActorPlace mPlace = ActorPlace::center;
};

}  // namespace game
