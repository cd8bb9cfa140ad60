// A projectile on its way. It decides nothing: it tells whom it passes through, and when it has arrived.
//     bullet_ = Bullet::NewBullet({.path = EffectPath("eff_arrow_bullet")}, to - from);
//     bullet_->Send(Bullet::BulletPathTrail::parabola, from, to, 0.5f, 5, {}, [this] { land(); });
// The flight ends, without a word, with this object.
#pragma once
#include <functional>
#include <optional>

#include "core/ease.h"
#include "core/timers.h"
#include "figures/body_bullet_set.h"

namespace game {

class Actor;
class BulletObjCtr;

struct BulletLook {
    std::string path;                     // of an effect in the particle pool; empty: it flies unseen
    std::optional<BodyBulletSet> body{};  // flies in its place
    float scale = 1;
    bool ignoreDirection = false;  // it isn't turned along its way
    // Straight flights only:
    engine::Vec3 offPos{0};  // x: it starts so much nearer to the end; y: and flies so much higher
    float waitTime = 0;      // real seconds before it moves
};

class Bullet : public engine::Tracked {
public:
    using Vec3 = engine::Vec3;
    using OnActor = std::function<void(Actor&)>;  // in every frame in which it touches one
    using Complete = std::function<void()>;
    enum class BulletPathTrail {
        line = 0,
        parabola = 1,
        wave = 2,            // swings sideways by up to `height` times the distance
        parabolaRotate = 3,  // tumbles, and takes one second whatever the speed
        cycle = 4,           // a line, after which it stays to be sent again
    };

    static std::unique_ptr<Bullet> NewBullet(const BulletLook& look, Vec3 direction);
    Bullet(const BulletLook& look, Vec3 direction);
    Bullet(const Bullet&) = delete;
    ~Bullet();

    // Speed: world units in a game second. Without a way to go, or without speed, it arrives within the call.
    void Send(BulletPathTrail type, Vec3 start, Vec3 end, float height, float speed, OnActor onActor,
              Complete complete);
    // Bows to the side by `offset`; `angle` turns the bow about the way.
    void SendCurve(Vec3 start, Vec3 end, float offset, float angle, float speed, OnActor onActor, Complete complete);
    void SetEaseType(Ease::Type ease) { mEase = ease; }  // of the flights that begin from now on
    void bulletEnd();                                    // it strikes where it is
    void Disappear();                                    // the same, and the flight stops
    engine::Object* Flying() const;                      // none: nothing is seen

    static Vec3 CalculateCubicBezierPoint(float t, Vec3 p0, Vec3 p1, Vec3 p2);

private:
    enum class Turn { Along, AlongWhenSlanted, Tumble };
    struct Flight {
        std::function<Vec3(float)> shape;  // the point at a share of the way
        float seconds;
        float radius = 0.05f;
        Turn turn = Turn::Along;
        float wait = 0;
        bool stays = false;
    };
    Flight straight(Vec3 start, Vec3 end, float height, float speed, bool stays) const;
    void fly(Flight flight, OnActor onActor, Complete complete);
    void beginCurve();
    void step(float share);
    void arrive();
    void stop();

    std::unique_ptr<BulletObjCtr> mBulletCtr;
    const Vec3 mOffPos;
    const float waitTime;
    const bool bIgnoreDirection;
    Ease::Type mEase = Ease::Type::Linear;
    Flight flight_{};
    OnActor onActor_;
    Complete complete_;
    std::int64_t mCurveId = 0;  // 0: it doesn't move
    TimerCtrl wait_;
};

}  // namespace game
