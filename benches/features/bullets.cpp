// What bullets in flight cost: each of them looks for fighters in its way in every frame.
#include "battle/play/field/battle_actor.h"
#include "battle/play/field/battle_field_controller.h"
#include "battle/play/perform/bullets/bullet_nodes.h"
#include "benches/measure.h"
#include "engine/base/clock.h"
#include "sample/walks/support/play.h"
#include "schema/battle.wire.h"
#include "ui/motion/curve.h"

namespace game {
namespace {

void measureBullets() {
    constexpr int fighters = 20, bullets = 40;
    sample::Play play;
    play.signIn();
    BattleFieldController& field = BattleFieldController::Inst();
    field.mField = &engine::create("field").add<BattleField>();
    field.mField->InitBattleField(5, 8);
    for (int i = 0; i < fighters; ++i)
        field.CreateBattleActor({.soldierID = i + 1, .configID = 1001, .hp = 1, .maxhp = 1}, 2 * i);

    std::vector<NodePtr> flying;
    for (int i = 0; i < bullets; ++i) {
        Owned<ActorBulletNode> bullet = NodePool::GetNode<ActorBulletNode>();
        bullet->SetBullet(nullptr);
        // Fighters are numbered from 1. Bullet 0 flies from fighter 1 to 10, bullet 15 from 16
        // round to 5. The offset of 9 is less than the number of fighters, so no bullet is aimed
        // at its own shooter, and each fighter shoots two.
        bullet->SetBulletPath(field.GetBattleActor(i % fighters + 1), field.GetBattleActor((i + 9) % fighters + 1));
        bullet->SetSpeed(0.2f);  // all are under way until the end
        flying.push_back(std::move(bullet));
    }
    // The clock moves by a thirtieth of a second before the curves and bullets run, so they see
    // the new time. The 200 frames make up almost seven seconds of flight.
    const auto frame = [&] {
        engine::clock().advance(1. / 30);
        engine::clock().nextFrame();
        Curve::Tick();
        RunAll(flying);
    };
    report("bullets_40_frame", medianMs(200, frame), "ms");
    // The bullets were given fighters of this field as their ends, so they are let go before the
    // field is cleared.
    flying.clear();
    field.BattleClear();
}

const Bench bulletsInFlight("bullets", measureBullets);

}  // namespace
}  // namespace game
