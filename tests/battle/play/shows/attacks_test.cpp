// Swings, bullets and lightning: what plain attacks are made of.
#include "battle/play/perform/attacks/attack_node.h"
#include "battle/play/perform/attacks/protect_node.h"
#include "battle/play/perform/attacks/thunder_bullet_ctrl.h"
#include "battle/play/perform/attacks/thunder_nodes.h"
#include "battle/play/perform/bullets/bullet_nodes.h"
#include "battle/play/perform/effect_show_nodes.h"
#include "battle/play/shows/field.h"
#include "content/particle_pool.h"

namespace game::shows {
namespace {

using engine::Vec3;
using Trail = Bullet::BulletPathTrail;

// The swings built here are loaded but not yet run, so a test can still change or interrupt one
// before it hands it to play().
struct ShowsAttack : OnField {
    NodePtr hurt(Fighter target) { return schedule.PerformDamage(user, hit(target)); }
    // The hurt node goes in as a child of the swing, so the swing decides when the damage shows.
    // With a protector given, that fighter steps in front of the target.
    Owned<AttackNode> swingAt(Fighter target, const char* clip, BattleActor* protector = nullptr) {
        Owned<AttackNode> swing = NodePool::GetNode<AttackNode>();
        swing->SetAttacker(&actor(user), &actor(target), clip, protector);
        swing->SetRotationTo(true);
        swing->AddNode(hurt(target));
        return swing;
    }
};

TEST_F(ShowsAttack, HitsAtTheClipsEventOrAtOnceWithoutAClip) {
    const Seen seen = play(swingAt(ally, "attack01"));
    // about() accepts from 1.1 frames early to 5.1 frames late, so for the event at 0.4 this means
    // 0.363 to 0.57 seconds.
    EXPECT_THAT(seen.first(ally), about(clipEvent));
    EXPECT_THAT(seen.end, about(2 * clipEvent));
    // User stands on cell 7 and ally on cell 9, in the same column, so a user turned to its target
    // looks straight along the rows.
    EXPECT_NEAR(actor(user).Model()->forward().z, -1, 0.001f);

    // With no clip to wait for, the hit has to land in the very first RunNode, which play()
    // records as time 0.
    EXPECT_EQ(play(swingAt(near, "none")).first(near), 0);
    check();
}

TEST_F(ShowsAttack, GivesUpAClipThatNeverEnds) {
    Owned<AttackNode> swing = swingAt(near, "attack01");
    // The first run starts the clip and registers its callback. Clearing the callback before that
    // would remove nothing, and the swing would end normally.
    swing->RunNode();
    actor(user).OwnerActor()->ClearAnimCallback("attack01");
    // play() stops after 280 frames, about 9.3 seconds, which is less than a clip is given. Most
    // of the wait therefore passes here, and play() sees just the end of it.
    seconds(9.5);
    EXPECT_EQ(play(std::move(swing)).result, ActionResult::Success);
    EXPECT_EQ(actor(near).Hp, fullHp - 10);
    EXPECT_EQ(log().count("doesn't end"), 1);
}

TEST_F(ShowsAttack, AProtectorStepsInAndTheTargetComesBack) {
    Vec3 atTheHit{0};
    play(swingAt(near, "attack01", &actor(far)), [&](float now) {
        // Each frame overwrites the last, so what remains is the target's place shortly after the
        // hit and before it walks back.
        if (now < clipEvent + 2 * frame) atTheHit = actor(near).GetBasePostion();
    });
    EXPECT_TRUE(engine::near(atTheHit, cell(17) + Vec3(0.25f, 0, 0)));
    // The protector is still beside the target's cell when the swing is over; the swing takes just
    // the target home.
    EXPECT_TRUE(engine::near(actor(far).GetBasePostion(), cell(17) - Vec3(0.25f, 0, 0)));
    EXPECT_TRUE(engine::near(actor(near).GetBasePostion(), cell(17)));
    EXPECT_FALSE(actor(near).OwnerActor()->HasBuffEffect() || actor(far).OwnerActor()->HasBuffEffect());
}

TEST_F(ShowsAttack, AMoveEndsAlsoWhenItsModelIsStoppedOrItHasNoCell) {
    Owned<ProtectNode> glide = NodePool::GetNode<ProtectNode>();
    glide->SetMover(&actor(near), 22);
    // Stopping the motions in each frame must end the glide early instead of leaving it waiting
    // for an arrival. The logical cell is still updated, as the next line checks.
    EXPECT_LT(play(std::move(glide), [this](float) { actor(near).OwnerActor()->StopMotions(); }).end, 0.2f);
    EXPECT_EQ(actor(near).RawPos, 22);

    EXPECT_EQ(play(WindMoveNode(actor(far), -1)).result, ActionResult::Success);
    play(WindMoveNode(actor(far), 32));
    EXPECT_TRUE(engine::near(actor(far).GetBasePostion(), {9, 0, 0}));
}

TEST_F(ShowsAttack, EachFlightHasItsShapeAndItsTime) {
    // The flights cover 10 units, so speed 5 takes 2 seconds and speed 10 takes 1; parabolaRotate
    // is given speed 0 and still takes 1. The height passed to Send is 2, which lifts the start's
    // 5 to an apex of 7 except for wave, which stays level, and parabolaRotate, which goes
    // slightly above.
    const Vec3 start(0, 5, 0), end(10, 5, 0);
    const struct {
        Trail trail;
        float speed, seconds, apex;
        Vec3 last;
    } flights[] = {
        {Trail::line, 5, 2, 7, end + Vec3(0, 2, 0)},
        {Trail::parabola, 10, 1, 7, end},
        {Trail::parabolaRotate, 0, 1, 7.04f, end + Vec3(0, 0.15f, 0)},
        {Trail::wave, 10, 1, 5, end + Vec3(0, 0, -1)},
        {Trail::cycle, 5, 2, 7, end + Vec3(0, 2, 0)},
    };
    for (const auto& flight : flights) {
        SCOPED_TRACE(int(flight.trail));
        // What is left of this one after it has struck shows where it was.
        const auto bullet = Bullet::NewBullet({EffectPath("eff_fire_bullet")}, end - start);
        // Taken before Send, because Flying() returns null after the arrival for all trails but
        // cycle, while the end position is still to be read.
        const engine::Object& flying = *bullet->Flying();
        int arrivals = 0;
        // This local hides the fixture's seconds() inside the loop, so time is advanced with
        // frames(). The limit of 5 seconds keeps a bullet that doesn't arrive from hanging the
        // test.
        float seconds = 0, apex = 0;
        bullet->Send(flight.trail, start, end, 2, flight.speed, {}, [&] { ++arrivals; });
        for (; arrivals == 0 && seconds < 5; seconds += frame, frames()) apex = std::max(apex, flying.position().y);
        EXPECT_THAT(seconds, about(flight.seconds));
        EXPECT_NEAR(apex, flight.apex, 0.02f);
        EXPECT_LT(glm::distance(flying.position(), flight.last), 0.001f);
        EXPECT_EQ(bullet->Flying() != nullptr, flight.trail == Trail::cycle);
    }
}

TEST_F(ShowsAttack, ABulletArrivesAtOnceWithoutSpeedAndNeverOnceItIsGone) {
    int arrivals = 0;
    // The handle is local to the lambda, so the bullet is let go as soon as Send returns. An
    // arrival can then be counted just when it happens inside Send itself, as it does at speed 0.
    const auto send = [&](float speed, float wait) {
        auto bullet = Bullet::NewBullet({.path = EffectPath("eff_arrow_bullet"), .waitTime = wait}, {1, 0, 0});
        bullet->Send(Trail::line, Vec3(0), {1, 0, 0}, 0, speed, {}, [&] { ++arrivals; });
    };
    send(0, 0);
    EXPECT_EQ(arrivals, 1);
    send(5, 0);
    send(5, 0.2f);
    // Long enough for both: one unit at speed 5 takes 0.2 seconds, and the second bullet waits
    // another 0.2 first.
    seconds(1);
    EXPECT_EQ(arrivals, 1);
}

TEST_F(ShowsAttack, AThrownBodyPartComesBackAndItsCopiesDoNotStay) {
    constexpr int slinger = 5006;
    NFMsg::MsgKorSoldier soldier = soldierOn(12, newcomer, slinger);
    soldier.soldierType = 1;
    const Actor& model = *field.CreateBattleActor(soldier, 12)->OwnerActor();
    const engine::Object& slot = *model.GetBodyBullet()->Slot;
    // The first pass throws the part itself, which leaves its slot empty; the second throws a
    // copy, and the original stays in the slot.
    for (const bool copy : {false, true}) {
        Owned<ActorBulletNode> bullet = NodePool::GetNode<ActorBulletNode>();
        bullet->SetBodyBullet(copy ? model.GetNewBodyBullet() : model.GetBodyBullet());
        bullet->SetBulletPath(&actor(newcomer), &actor(far));
        play(std::move(bullet), [&](float now) {
            // The exact comparison is sound because play() computes this time as 1 * frame.
            if (now == frame) {
                EXPECT_EQ(slot.childCount(), copy ? 1 : 0);
            }
        });
        // Both passes must end alike: one part in the slot, at its origin. A copy left behind
        // would make it two.
        seconds(0.5);
        ASSERT_EQ(slot.childCount(), 1);
        EXPECT_EQ(slot.child(0)->localPosition(), Vec3(0));
    }
    check();
}

TEST_F(ShowsAttack, AStrikeWaitsForBothItsEffectAndItsHits) {
    const struct {
        float wait, delay, damageDelay, hit, end;
    } strikes[] = {{0.3f, 0, 0, 0.3f, 0.5f}, {0, 0.1f, 0.5f, 0.5f, 0.7f}, {0, 1, 0, 0, 1}};
    // In these rows the hit comes after wait plus damageDelay, and the end is the later of hit +
    // 0.2 and delay. The second gives a hit at 0.5 and an end at 0.7; in the third the effect's
    // delay of 1 outlasts a hit at 0.
    for (const auto& one : strikes) {
        lineUp();
        // The strike keeps a pointer to this row, so it has to outlive the node, which play()
        // releases before the iteration ends.
        const EffectData look{.path = "eff_spark", .damageDelay = one.damageDelay, .delay = one.delay};
        Owned<BattleThunderNode> strike = NodePool::GetNode<BattleThunderNode>();
        strike->SetTarget(&actor(user), &actor(near));
        strike->SetEffect(&look);
        strike->SetWaitTime(one.wait);
        strike->AddNode(&actor(near), hurt(near));
        const Seen seen = play(std::move(strike));
        EXPECT_THAT(seen.first(near), about(one.hit));
        EXPECT_THAT(seen.end, about(one.end));
    }
}

TEST_F(ShowsAttack, ABurstSpreadsItsBoltsOverItsDuration) {
    auto& lightning = engine::create("lightning").add<ThunderBulletCtrl>();
    const std::vector<engine::Bolt> bolts = lightning.Burst(Vec3(0), Vec3(1), 7);
    // Three bolts share 0.53 seconds, about 0.177 each. The last one's life may differ by a fifth,
    // and the gap between the last two may be 0.4 to 1.2 lives.
    const float life = 0.53f / 3;
    ASSERT_EQ(bolts.size(), 3);
    EXPECT_EQ(bolts[0].delay, 0);
    EXPECT_FLOAT_EQ(bolts[1].life, life);
    EXPECT_NEAR(bolts[2].life, life, 0.2f * life);
    EXPECT_NEAR(bolts[2].delay - bolts[1].delay, 0.8f * life, 0.4f * life);
}

TEST_F(ShowsAttack, AnEffectWithoutALifetimeDoesNotStayWhenNobodyHoldsIt) {
    constexpr int lastingAura = 1038;
    // The node is released when play() returns, and from then on nothing holds the effect. It may
    // still be there at once, but not 1.2 seconds later.
    play(NodePool::GetNode<EffectShowNode>(row<EffectData>(lastingAura), &actor(user)));
    EXPECT_TRUE(actor(user).Model()->getInChildren<ParticleCtrl>());
    seconds(1.2);
    EXPECT_FALSE(actor(user).Model()->getInChildren<ParticleCtrl>());
}

TEST_F(ShowsAttack, AListOfEffectsShowsEachOnceAndSkipsWhatIsMissing) {
    constexpr int cast = 1013, unknown = 999999;
    // The repeated id must give one effect, and the unknown one a single log line without stopping
    // the rest.
    play(NodePool::GetNode<EffectShowNodeEx>(std::vector{cast, unknown, cast}, &actor(user)));
    std::vector<ParticleCtrl*> shown;
    actor(user).Model()->collect(shown);
    EXPECT_EQ(shown.size(), 1);
    EXPECT_EQ(log().count("not find effect id:999999"), 1);
}

}  // namespace
}  // namespace game::shows
