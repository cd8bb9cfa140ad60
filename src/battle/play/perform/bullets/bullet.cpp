/*
 * Moves a projectile along a shape, a function from the share of the way (0 to 1) to a point. Send
 * and SendCurve choose the shape and hand it to fly, which waits if asked and then starts a curve
 * that calls step as it runs and arrive at its end. A new flight first stops the one under way,
 * whose completion is then not called.
 */
#include "battle/play/perform/bullets/bullet.h"

#include "battle/play/perform/bullets/bullet_obj_ctr.h"
#include "core/animation_curve.h"
#include "engine/base/random.h"
#include "engine/physics/cast.h"
#include "figures/actor.h"
#include "ui/motion/curve.h"

namespace game {
namespace {

using Shape = std::function<engine::Vec3(float)>;
constexpr engine::Vec3 worldUp{0, 1, 0};

float flightSeconds(engine::Vec3 start, engine::Vec3 end, float speed) {
    return speed > 0 && !engine::near(start, end) ? glm::distance(start, end) / speed : 0;
}

Shape bowed(engine::Vec3 start, engine::Vec3 control, engine::Vec3 end) {
    return [=](float share) { return Bullet::CalculateCubicBezierPoint(share, start, control, end); };
}

Shape waving(engine::Vec3 start, engine::Vec3 end, float height) {
    // The reach grows with the way: a distance of 10 and a height of 0.3 let the first swing go up
    // to 3 to either side. The second is at most half as wide as the first. Both are drawn once,
    // so the path stays fixed during the flight.
    const float reach = glm::distance(start, end) * height;
    const float first = engine::random().range(-reach, reach);
    const float second = engine::random().range(0.f, std::abs(first) / 2);
    AnimationCurve swing({{0, 0, 1, 1}, {0.25f, first}, {0.8f, -second}, {1, 1, 1, 1}});
    swing.SmoothTangents(1);
    swing.SmoothTangents(2);
    const engine::Vec3 side = engine::normalized(glm::cross(worldUp, end - start));
    return [=](float share) { return glm::mix(start, end, share) + swing.Evaluate(share) * side; };
}

}  // namespace

std::unique_ptr<Bullet> Bullet::NewBullet(const BulletLook& look, Vec3 direction) {
    return std::make_unique<Bullet>(look, direction);
}

Bullet::Bullet(const BulletLook& look, Vec3 direction)
    : mBulletCtr(BulletObjCtr::CreateBulletObj(look)),
      mOffPos(look.offPos),
      waitTime(look.waitTime),
      bIgnoreDirection(look.ignoreDirection) {
    mBulletCtr->SetRotation(engine::lookRotation(bIgnoreDirection ? Vec3(0) : direction));
}

Bullet::~Bullet() { stop(); }

Bullet::Vec3 Bullet::CalculateCubicBezierPoint(float t, Vec3 p0, Vec3 p1, Vec3 p2) {
    // At the middle this gives a quarter of each end and half of p1, so the curve goes only half
    // as far out as its control point.
    return (1 - t) * (1 - t) * p0 + 2 * (1 - t) * t * p1 + t * t * p2;
}

// ---- shapes

void Bullet::Send(BulletPathTrail type, Vec3 start, Vec3 end, float height, float speed, OnActor onActor,
                  Complete complete) {
    // Doubled because the curve reaches half of it: with a height of 0.5 the control point lies 1
    // above the middle and the bullet passes 0.5 above it.
    const Vec3 control = (start + end) / 2.f + 2 * height * worldUp;
    const float seconds = flightSeconds(start, end, speed);
    const auto flight = [&]() -> Flight {
        // Has to come before the switch, since a tumbling flight has a fixed second and would
        // otherwise play on the spot.
        if (engine::near(start, end)) return {.seconds = 0};
        switch (type) {
            case BulletPathTrail::parabola: return {bowed(start, control, end), seconds};
            case BulletPathTrail::wave: return {waving(start, end, height), seconds};
            case BulletPathTrail::parabolaRotate:
                return {.shape = bowed(start, control, end + 0.15f * worldUp), .seconds = 1, .turn = Turn::Tumble};
            default: return straight(start, end, height, speed, type == BulletPathTrail::cycle);
        }
    };
    fly(flight(), std::move(onActor), std::move(complete));
}

Bullet::Flight Bullet::straight(Vec3 start, Vec3 end, float height, float speed, bool stays) const {
    // The time is taken from the shortened way: 10 units with an offset of 2 at speed 4 last 2
    // seconds. The height lifts the whole line evenly, both ends included.
    start += engine::normalized(end - start) * mOffPos.x;
    const Vec3 lift = (height + mOffPos.y) * worldUp;
    return {.shape = [=](float share) { return start + (end - start) * share + lift; },
            .seconds = flightSeconds(start, end, speed),
            .radius = 0.1f,
            .turn = stays ? Turn::Along : Turn::AlongWhenSlanted,
            .wait = waitTime,
            .stays = stays};
}

void Bullet::SendCurve(Vec3 start, Vec3 end, float offset, float angle, float speed, OnActor onActor,
                       Complete complete) {
    const Vec3 way = engine::normalized(end - start);
    // An angle of 0 bows level to the side of the way. The control point lies at the full offset,
    // so an offset of 2 takes the bullet 1 away from the line at half way.
    const Vec3 bow = engine::normalized(glm::angleAxis(glm::radians(angle), way) * glm::cross(way, worldUp));
    fly({bowed(start, (start + end) / 2.f + bow * offset, end), flightSeconds(start, end, speed)}, std::move(onActor),
        std::move(complete));
}

// ---- the flight

void Bullet::fly(Flight flight, OnActor onActor, Complete complete) {
    stop();
    if (flight.seconds <= 0) {
        // The completion may destroy this bullet, so the handle is asked before a member is
        // touched again. The shape isn't used here and may be empty.
        const engine::Handle<Bullet> self(this);
        if (complete) complete();
        if (self) bulletEnd();
        return;
    }
    flight_ = std::move(flight);
    onActor_ = std::move(onActor);
    complete_ = std::move(complete);
    mBulletCtr->PrepareBegin(flight_.shape(0));
    if (flight_.wait > 0)
        wait_.StartTimer(flight_.wait, TimeMode::Once, [this] { beginCurve(); });
    else
        beginCurve();
}

void Bullet::beginCurve() {
    // A new id for each flight tells a late call of an earlier curve from the present one. The
    // handle is tested first, so nothing is read from a bullet that is gone.
    mCurveId = Curve::GenerInstanceID();
    // A curve that is started within the service's own tick can't be removed before the next one.
    const auto current = [self = engine::Handle<Bullet>(this), id = mCurveId] { return self && self->mCurveId == id; };
    Curve::StartCurve(
        mCurveId, mEase, 0.f, 1.f, flight_.seconds,
        [this, current](float share) {
            if (current()) step(share);
        },
        [this, current] {
            if (current()) arrive();
        });
}

void Bullet::step(float share) {
    // The old position must be read before the new one is set: the stretch between them gives both
    // the rotation and the sweep below.
    const Vec3 from = mBulletCtr->BulletPostion(), to = flight_.shape(share), way = to - from;
    mBulletCtr->SetPositoin(to);

    // Slanted means moving on all three axes. A plain line that runs level, such as (1, 0, 2),
    // therefore keeps the rotation it was created with.
    const bool moved = way != Vec3(0), slanted = way.x != 0 && way.y != 0 && way.z != 0;
    if (flight_.turn == Turn::Tumble) {
        if (moved) mBulletCtr->SetRotation(engine::fromEuler({0, 0, -360 * share}));
    } else if (!bIgnoreDirection && (flight_.turn == Turn::Along ? moved : slanted)) {
        mBulletCtr->SetRotation(engine::lookRotation(way));
    }

    if (!onActor_) return;
    // Sweeps the whole stretch of this frame, so a fast bullet doesn't jump over a fighter between
    // two positions. One fighter can be reported in several frames. The callback must not destroy
    // the bullet, as the loop goes on using it.
    for (const engine::Hit& hit : engine::sweepSphere({from, way}, flight_.radius, glm::length(way)))
        if (Actor* actor = hit.collider->object().get<Actor>()) onActor_(*actor);
}

void Bullet::arrive() {
    mCurveId = 0;
    if (!flight_.stays) bulletEnd();
    // Moved into a local first, so the function being called survives if the bullet is destroyed
    // or sent again. The id is cleared above for the same reason: a new flight then finds no curve
    // to remove.
    if (const Complete complete = std::exchange(complete_, {})) complete();  // may send it again, or destroy it
}

void Bullet::stop() {
    // A flight is either waiting or on its curve, so both are ended. A second call does nothing
    // more.
    wait_.StopAll();
    if (mCurveId) Curve::RemoverCurve(std::exchange(mCurveId, 0));
}

void Bullet::bulletEnd() { mBulletCtr->BulletEnd(); }

void Bullet::Disappear() {
    bulletEnd();
    stop();
}

engine::Object* Bullet::Flying() const { return mBulletCtr->Flying(); }

}  // namespace game
