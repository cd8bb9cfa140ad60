// A model's life, points, clips and movement.
#include "figures/actor.h"

#include "core/scene_helpers.h"
#include "engine/base/clock.h"
#include "engine/scene/tween.h"
#include "figures/actor_pool.h"

namespace game {

DEFINE_COMPONENT(Actor)

namespace {

constexpr float walkSpeed = 4, jumpSpeed = 8, jumpHeight = 1.3f, jumpSlope = 5;

// Goes from `from` towards `to` by at most `most`. A rest that fits in the step returns `to`
// itself, so the caller lands exactly and can compare for equality. With 10 units left and a step
// of 2, it adds 0.2 of the difference.
engine::Vec3 moveTowards(engine::Vec3 from, engine::Vec3 to, float most) {
    const float way = glm::distance(from, to);
    return way <= most ? to : from + (to - from) * (most / way);
}

}  // namespace

void Actor::onCreated() {
    // A template without a clip player gets an empty "body" child with one, so that modelRoot and
    // AniCtr are set before Reset and the clip methods use them.
    auto* player = object().getInChildren<engine::ClipPlayer>(true);
    if (!player) player = &engine::create("body", &object()).add<engine::ClipPlayer>();  // it will stand still
    modelRoot = &player->object();
    AniCtr = &ActorAnimation::Create(*player, *this);
    Reset();
    object().getOrAdd<engine::Body>();
    // A box that the template brought along keeps its own size; the default one below is for
    // models without any.
    if (boxCollider) return;
    auto& box = object().getOrAdd<engine::BoxCollider>();
    box.center = Vec3(0, 0.25f, 0);
    box.size = Vec3(0.5f);
    box.trigger = true;
    boxCollider = &box;
}

void Actor::Reset() { modelRoot->setLocalEuler(Vec3(0)); }

// StopMotions drops the move's callbacks and AniCtr->Clear drops the clip's, so neither is called.
// PrefabName stays, because the object remains a copy of the same template while it waits in the
// pool.
void Actor::Clear() {
    StopMotions();
    ClearAllEffect();
    AniCtr->Clear();
    owner = nullptr;
}

engine::Object& Actor::GetPointTrans(ActorPlace place) const {
    // Takes the first point that exists, then the root. There is one fallback and no chain: a
    // weapon point falls back to shoot and then to the root, without trying center.
    const auto first = [this](engine::Object* point, engine::Object* other = nullptr) -> engine::Object& {
        return point ? *point : other ? *other : object();
    };
    switch (place) {
        case ActorPlace::center: return first(ActorPoints.center);
        case ActorPlace::top: return first(ActorPoints.top);
        case ActorPlace::shoot: return first(ActorPoints.shoot, ActorPoints.center);
        case ActorPlace::ui: return first(ActorPoints.ui, ActorPoints.top);
        case ActorPlace::weapon: return first(ActorPoints.weapon, ActorPoints.shoot);
        default: return object();
    }
}

std::optional<BodyBulletSet> Actor::GetBodyBullet() const {
    return BodyBullet.BulletInst ? std::optional(BodyBullet) : std::nullopt;
}

// Changes a copy, so BodyBullet itself keeps its settings. For ModelID 12 the revert path becomes
// "12*weapon".
std::optional<BodyBulletSet> Actor::GetNewBodyBullet() const {
    std::optional<BodyBulletSet> set = GetBodyBullet();
    if (!set) return set;
    set->RotReset = false;
    set->needRevert = true;
    set->revertPath = std::to_string(ModelID) + "*weapon";
    return set;
}

// ---- clips

void Actor::PlayAnim(PlayAnimInfo info) { AniCtr->PlayAnimation(std::move(info)); }

void Actor::PlayAnim(std::string name, float speed, AnimEvent event, AnimFinish finish) {
    // The braces fill PlayAnimInfo by position, so a change to the order of its fields must be
    // repeated here and in PlayAnimOnce.
    PlayAnim({std::move(name), speed, false, engine::WrapMode::Clip, std::move(event), std::move(finish)});
}

void Actor::PlayAnimOnce(std::string name, float speed, AnimEvent event, AnimFinish finish) {
    PlayAnim({std::move(name), speed, false, engine::WrapMode::Once, std::move(event), std::move(finish)});
}

void Actor::PlayAnimLoop(std::string name, float speed) {
    PlayAnim(PlayAnimInfo{.name = std::move(name), .speed = speed, .warp = engine::WrapMode::Loop});
}

void Actor::Idle() {
    // A pending FreezeAfter would otherwise stop the idle clip that starts here.
    freezeTimer_.StopAll();
    AniCtr->SetFreeze(false);
    PlayAnim(PlayAnimInfo{.name = GetIdleName(), .crossFade = true, .warp = engine::WrapMode::Loop});
}

void Actor::Freeze() {
    // The flag goes up before StopAll, which may run a finish callback. If that callback calls
    // Idle, the model stays unfrozen; in the other order it would be frozen again with its idle
    // clip playing.
    AniCtr->SetFreeze(true);
    AniCtr->StopAll();
}

void Actor::FreezeAfter(float realSeconds) {
    // The handle covers an actor that is gone by the time the timer fires. Idle and StopMotions
    // stop the timer earlier.
    freezeTimer_.StartTimer(realSeconds, TimeMode::Once, [self = engine::Handle<Actor>(this)] {
        if (self) self->Freeze();
    });
}

void Actor::SetAniIdle(const std::string& name) {
    // Must be read before SetIdleName, since GetIdleName gives the new name afterwards. With no
    // live request CurrAnimation is the idle name, so a resting model switches at once, while a
    // busy one finishes its clip first.
    const bool idles = CurrAnimation() == GetIdleName();
    AniCtr->SetIdleName(name.empty() ? ActorAnimation::IDLE_DEFAULT_NAME : name);
    if (idles) Idle();
}

std::shared_ptr<const engine::Clip> Actor::LoadAnimClip(const std::string& name) const {
    // Without a prefab name there is no package to ask. ActorAnimation doesn't remember such a
    // miss, so the clip can still be found once the pool has set the name.
    return PrefabName.empty() ? nullptr : ActorPool::Instance().LoadActorClip(PrefabName, name);
}

// ---- movement

void Actor::beginMove(ActorMoveType type, Vec3 target, bool forward, Callback end, Callback cancel) {
    // The old move's cancel callback runs before the new fields are written, so whatever it
    // changes in them, this request wins.
    TryMoveCancel();
    currMove = type;
    mMoveTarget = target;
    bForwardMove = forward;
    mMoveCB = std::move(end);
    mMoveCancel = std::move(cancel);
    if (forward) PlayAnim("move");
}

void Actor::MoveTo(Vec3 target, Callback end, Callback cancel) {
    beginMove(ActorMoveType::Move, target, true, std::move(end), std::move(cancel));
}

void Actor::MovePath(std::vector<Vec3> points, Callback end, Callback cancel) {
    // An empty path becomes the model's own position: it arrives in the next update, and `end` is
    // still called.
    if (points.empty()) points.push_back(object().position());
    beginMove(ActorMoveType::Path, points.front(), true, std::move(end), std::move(cancel));
    // The points are moved away only after beginMove has been given the first of them.
    mMovePath = std::move(points);
    mPathIndex = 0;
}

void Actor::TranslateTo(Vec3 target, Callback end, Callback cancel) {
    beginMove(ActorMoveType::Move, target, false, std::move(end), std::move(cancel));
}

void Actor::JumpTo(Vec3 target, Callback end, Callback cancel) {
    beginMove(ActorMoveType::Jump, target, false, std::move(end), std::move(cancel));
    mJumpBeginPos = object().position();
    // Maps the share of the ground distance covered to a height: the start's y at 0, jumpHeight at
    // 0.5, the target's y at 1. The middle key is a world height, not a rise above the start.
    curve.keys = {
        {0, mJumpBeginPos.y, jumpSlope, jumpSlope}, {0.5f, jumpHeight}, {1, target.y, -jumpSlope, -jumpSlope}};
}

void Actor::TryMoveCancel() {
    // The callback is taken out before it is called, so it can't run twice, even if it starts
    // another move.
    if (mMoveCB && mMoveCancel) std::exchange(mMoveCancel, nullptr)();
}

void Actor::OnMoveEnd() {
    // The finished move is wiped before the callback runs, so `end` can start the next one without
    // being cancelled or overwritten by this one.
    currMove = ActorMoveType::None;
    mMoveCancel = nullptr;
    if (const Callback arrived = std::exchange(mMoveCB, nullptr)) arrived();
}

void Actor::StopMotions() {
    currMove = ActorMoveType::None;
    mMoveCB = mMoveCancel = nullptr;
    mSpecialSpeed = 0;
    freezeTimer_.StopAll();
    // Tweens may run on the root or on modelRoot, which turns separately, so both are cleared.
    engine::tween::kill(object());
    engine::tween::kill(*modelRoot);
}

void Actor::RotateTo(Vec3 direction) {
    direction = Utils::Flatten(direction);
    // A zero direction, as when the model already stands on its target, gives no heading, so the
    // old rotation stays.
    if (!engine::near(direction, Vec3(0))) object().setRotation(engine::lookRotation(direction));
}

void Actor::onUpdate() {
    if (currMove == ActorMoveType::Jump)
        stepJump();
    else if (currMove != ActorMoveType::None)
        stepWalk();
}

void Actor::stepWalk() {
    const Vec3 from = object().position();
    if (bForwardMove) RotateTo(mMoveTarget - from);
    const float speed = mSpecialSpeed != 0 ? mSpecialSpeed : walkSpeed;
    // At the usual speed a frame of 0.05 seconds moves the model 0.2 units.
    const Vec3 to = moveTowards(from, mMoveTarget, speed * engine::clock().deltaTime());
    object().setPosition(to);
    if (glm::distance(to, mMoveTarget) >= 0.01f) return;
    // A path of three points goes through index 0, 1 and 2 and then ends. At most one point is
    // reached per frame, and what is left of the step is not carried over to the next.
    if (currMove == ActorMoveType::Path && mPathIndex + 1 < mMovePath.size())
        mMoveTarget = mMovePath[++mPathIndex];
    else
        OnMoveEnd();
}

// Progress is measured on the ground and the height comes from the curve. With 4 units in total
// and 3 remaining, the curve is read at 0.25. mSpecialSpeed has no effect here.
void Actor::stepJump() {
    const Vec3 goal = Utils::Flatten(mMoveTarget);
    const Vec3 to = moveTowards(Utils::Flatten(object().position()), goal, jumpSpeed * engine::clock().deltaTime());
    const float total = glm::distance(Utils::Flatten(mJumpBeginPos), goal), remaining = glm::distance(to, goal);
    // The exact comparison works because moveTowards returns the goal itself on the last step. A
    // total of 0, a jump straight up or down, must end here, before the division below.
    if (remaining == 0 || total == 0) {
        object().setPosition(mMoveTarget);
        return OnMoveEnd();
    }
    object().setPosition({to.x, curve.Evaluate((total - remaining) / total), to.z});
}

}  // namespace game
