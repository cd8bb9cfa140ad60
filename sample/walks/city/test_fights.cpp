// Battles that count for nothing.
#include "city/scene/city_actor_ctrl.h"
#include "city/test_fight/test_end_window.h"
#include "city/test_fight/test_window.h"

#include "sample/walks/support/fighting.h"
#include "sample/walks/support/walk.h"

namespace game {

WALK(CityTestFights) {
    tap(CityActorCtrl::Instance->herald.Figure().mActor);
    station("invitation");
    tap("test");
    station<TestWindow>("no-defence");
    tap("TestWindow/attack");
    UNTIL(seesNotice(136));

    const auto fightAndReturn = [this](const char* button) {
        tap(button);
        tap("ArrayWindow/ok");
        sample::fightToEnd(*this);
        tap("TestEndWindow/close");
        window("MainWindow");
    };
    fightAndReturn("TestWindow/practice");

    tap("TestWindow/defence");
    tap("ArrayWindow/ok");
    MUST(!station<TestWindow>("defence").mSprCombat->grey());
    fightAndReturn("TestWindow/attack");
}

}  // namespace game
