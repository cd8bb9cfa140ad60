/*
 * Ties a bullet's flight to the hits it carries. OnEnter of each node works out both points and
 * calls Launch; the bullet then reports fighters on its way to OnHitActor and its end to OnArrive,
 * which sets the result that lets the node finish. An OnEnter that launches nothing must therefore
 * call OnArrive itself.
 */
#include "battle/play/perform/bullets/bullet_nodes.h"

#include "battle/play/field/battle_actor.h"
#include "battle/play/perform/row_effects.h"
#include "content/particle_pool.h"
#include "engine/base/log.h"

namespace game {

static std::string actorBulletPath(const EffectData* effect) {
    return EffectPath(effect && !effect->path.empty() ? effect->path : "xiaoyanqiu_bullet");
}

void BulletBaseNode::AddNode(NodePtr node) {
    if (!hits_.AddToFirst(std::move(node))) engine::error("can not add no target bullet!");
}

void BulletBaseNode::SetBulletPathTrail(BulletPathTrail trail, float height) {
    mBulletPathTrail = trail;
    // Only a height of exactly 0 is replaced, and only here: SetHeight called afterwards takes 0
    // as it is.
    mHeight = trail == BulletPathTrail::parabola && height == 0 ? BattleConst::DEFAULT_PARABOLIC_HEIGHT : height;
}

void BulletBaseNode::Launch(Vec3 start, Vec3 end) {
    // Replaces the bullet of an earlier launch, which ends that flight. Without a way to go,
    // OnArrive runs before Send returns.
    mBullet = Bullet::NewBullet(look_, end - start);
    Send(start, end);
    mBullet->SetEaseType(mEaseType);
}

void BulletBaseNode::Send(Vec3 start, Vec3 end) {
    const auto passes = [this](Actor& model) {
        // A model may belong to no fighter of the battle; such a one is passed by.
        if (BattleActor* actor = BattleActor::Of(&model)) OnHitActor(*actor);
    };
    mBullet->Send(mBulletPathTrail, start, end, mHeight, mSpeed, passes, [this] { OnArrive(); });
}

void BulletBaseNode::Hit(HitGroups& groups, BattleActor& actor) const {
    // The bullet can report the same fighter frame after frame, so the explosion hangs on the
    // answer of Start.
    if (groups.Start(&actor) && !mExplodenName.empty())
        ParticlePool::Instance().Show(EffectPath(mExplodenName), ExplosionPoint(actor));
}

void BulletBaseNode::OnArrive() {
    // Starts the hits of those the bullet didn't touch, without an explosion. OnExcute asks the
    // hits first, so the success set here counts once none is running.
    hits_.StartAll();
    actionResult = ActionResult::Success;
}

engine::Vec3 BulletBaseNode::ExplosionPoint(const BattleActor& actor) const {
    return actor.GetBasePostion() + Vec3(0, 1.5f, 0);
}

// ---- between points

void CommonBulletNode::SetBullet(const std::string& bulletName, std::string explosionName, bool ignoreDirection) {
    look_.path = bulletName.empty() ? BattleConst::DEFAULT_BULLET_PATH : bulletName;
    look_.ignoreDirection = ignoreDirection;
    mExplodenName = std::move(explosionName);
}

void CommonBulletNode::SetBullet(const BodyBulletSet& body, std::string explosionName, bool ignoreDirection) {
    // The empty name puts the default effect beneath the body, to be shown if the body is taken
    // away later.
    SetBullet("", std::move(explosionName), ignoreDirection);
    SetBodyBullet(body);
}

void CommonBulletNode::SetBulletPath(Vec3 start, Vec3 end, Vec3 offPos, float height) {
    mStartPos = start;
    mEndPos = end;
    look_.offPos = offPos;
    mHeight = height;
}

void CommonBulletNode::SetBulletPath(engine::Object* beginTran, Vec3 vector, Vec3 offPos, float height) {
    const Vec3 now = beginTran ? beginTran->position() : Vec3(0);  // serves if the object is gone by then
    SetBulletPath(now, now + vector, offPos, height);
    mBeginTran = beginTran;
    moveVector = vector;
}

void CommonBulletNode::SetBulletEndPos(engine::Object* beginTran, Vec3 endPos, Vec3 offPos, float height) {
    SetBulletPath(beginTran, moveVector, offPos, height);
    // Kept twice: mEndPos serves if the object is gone at the start, the other if it is still
    // there.
    mEndPos = mTransformEndPos = endPos;
}

void CommonBulletNode::SetActorPlace(ActorPlace place, BattleActor* actor) {
    place_ = place;
    battleActor = actor;
}

void CommonBulletNode::OnEnter() {
    // Points are taken afresh, as the object may have moved since the path was set. With a vector
    // of (0, 0, 5) and an object now at (3, 0, 0), the bullet flies to (3, 0, 5). The fighter's
    // point counts only while the object exists.
    if (mBeginTran) {
        mStartPos = battleActor ? battleActor->GetPos(place_) : mBeginTran->position();
        mEndPos = mTransformEndPos != Vec3(0) ? mTransformEndPos : mStartPos + moveVector;
    }
    Launch(mStartPos, mEndPos);
}

// ---- between fighters

void ActorBulletNode::SetBullet(const EffectData* effect, const EffectData* explosion, bool ignoreDirection) {
    look_.path = actorBulletPath(effect);
    look_.ignoreDirection = ignoreDirection;
    mPlace = RowEffect::PlaceOn(effect, ActorPlace::bottom);
    mBulletSound = effect ? effect->sound : "";
    // The row's value is both switch and height: 0 flies a line, anything else a parabola of that
    // height. This overwrites an earlier trail or height, so set those after the bullet.
    mHeight = effect ? effect->isParabolic : 0;
    mBulletPathTrail = mHeight != 0 ? BulletPathTrail::parabola : BulletPathTrail::line;
    mExplodenName = explosion ? explosion->path : "";
    mExplosionActorPlace = RowEffect::PlaceOn(explosion, ActorPlace::center);
}

void ActorBulletNode::OnEnter() {
    // With a fighter missing nothing flies or sounds, but the hits still play and the node can
    // end.
    if (!sendActor || !targetActor) return OnArrive();
    RowEffect::PlaySound(mBulletSound);
    if (sendActor != targetActor) return Launch(sendActor->GetPos(mStartPlace), targetActor->GetPos(mPlace));
    // Called before OnArrive so that the explosion can show, which OnArrive alone would leave out.
    OnHitActor(*targetActor);
    OnArrive();
}

engine::Vec3 ActorBulletNode::ExplosionPoint(const BattleActor& actor) const {
    return actor.GetPos(mExplosionActorPlace);
}

void ActorEffectDrainNode::SetBullet(const EffectData* effect, bool ignoreDirection) {
    look_.path = actorBulletPath(effect);
    look_.ignoreDirection = ignoreDirection;
    mPlace = RowEffect::PlaceOn(effect, ActorPlace::center);
}

void ActorEffectDrainNode::OnEnter() {
    if (!beginActor || !endActor) return OnArrive();
    // Set on entering, so it replaces a trail or height given from outside.
    SetBulletPathTrail(BulletPathTrail::wave, 0.3f);
    Launch(beginActor->GetPos(ActorPlace::center), endActor->GetPos(mPlace));
}

}  // namespace game
