// Fighting a dragon, and summoning new ones.
#include "sample/server/city/dragons.h"

#include "city/scene/camera_rotate.h"
#include "city/scene/city_actor_ctrl.h"
#include "doors/dragons.h"
#include "modes/dragons/world_boss_end_window.h"
#include "modes/dragons/world_boss_window.h"
#include "sample/walks/support/fighting.h"
#include "sample/walks/support/walk.h"

namespace game {

WALK(CityDragonFight) {
    // Turns the city away from where it started, so that the later comparison shows the view being
    // kept through the battle and not merely reset.
    swipe(Vec3(-3, 0, 0), {-120, 0});
    UNTIL(CameraRotate::Instance->CityUIShow());
    const engine::Quat turned = CameraRotate::Instance->object().localRotation();
    tap("WorldBossNameUI");
    MUST_EQ(station<WorldBossWindow>("dragon").mLabHP->text(), "87.5%");
    seconds(1);
    snapshot("at-rest");
    tap("WorldBossWindow/fight");
    station("ArrayWindow", "formation");
    tap("ArrayWindow/ok");
    sample::awaitOwnTurn(*this);
    station("battle");
    sample::fightToEnd(*this);
    station<WorldBossEndWindow>("result");
    tap("WorldBossEndWindow/close");

    WorldBossWindow& dragon = station<WorldBossWindow>("back");
    // The fight began at 87.5%, so anything below 0.875 is damage that was done and kept.
    MUST(dragon.mSliHP->value() < 0.875f);
    // One of three tries is spent, and the wait before the next has begun; that is why the second
    // tap on fight brings just a notice.
    MUST(dragon.mLabLeftCount->text().ends_with("2/3"));
    MUST(dragon.mLabCombatCD->object().active());
    MUST(CameraRotate::Instance->object().localRotation() == turned);
    tap("WorldBossWindow/fight");
    UNTIL(seesNotice(45));
    tap("WorldBossWindow/close");
}

WALK(CityDragonSlain) {
    // Leaves the dragon so little life that one fight is enough to slay it.
    player().of<sample::Dragons>().all.at(0).state.hprate = 1;
    tap(CityActorCtrl::Instance->dragons.All().at(0).mActor);
    tap("WorldBossWindow/fight");
    tap("ArrayWindow/ok");
    sample::fightToEnd(*this);
    tap("WorldBossEndWindow/close");
    station("PrizeWindow", "spoils");
    tap(Vec2(40, 40));
    UNTIL(!opened("PrizeWindow"));
    // Unlike after a fight that the dragon survives, its window does not come back, and its name
    // is gone from the city.
    MUST(opened("MainWindow") && !opened<WorldBossWindow>() && !canTap("WorldBossNameUI"));

    Door::OpenSinDragon();
    UNTIL(sees("has appeared in the city"));
    // The new dragon is the last of the three, at index 2, and must start with full life.
    MUST_EQ(CityActorCtrl::Instance->dragons.All().size(), 3);
    seconds(3);
    station("three");
    tap(CityActorCtrl::Instance->dragons.All().at(2).mActor);
    MUST_EQ(station<WorldBossWindow>("fresh").mLabHP->text(), "100%");
}

}  // namespace game
