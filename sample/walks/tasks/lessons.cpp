#include "battle/play/control/combat_manager.h"
#include "battle/play/screen/battle_window.h"
#include "player/team_manager.h"
#include "sample/walks/support/fighting.h"
#include "sample/walks/support/walk.h"
#include "tasks/lessons/teach_end_window.h"
#include "tasks/task_window.h"

namespace game {
namespace {

// Lessons have no auto button.
void endTurnsUntilResult(sample::Play& play) {
    play.until(
        [&] {
            const auto* battle = play.opened<BattleWindow>();
            if (battle && battle->roundBtn->enabled() && play.canTap(battle->roundBtn)) play.tap(battle->roundBtn);
            return play.opened<TeachEndWindow>();
        },
        300, "the lesson's end");
}

}  // namespace

WALK(LessonWonAndWatched) {
    tap("MainWindow/task");
    tap("tabs/TeachTask");
    station("lessons");
    MUST(!canTap("TeachItemUI9402/fight") && !canTap("TeachItemUI9401/watch"));
    const int money = TeamManager::Instance->Money();
    tap("TeachItemUI9401/fight");
    endTurnsUntilResult(*this);
    MUST_EQ(station<TeachEndWindow>("won").mLabExp->text(), "20");
    MUST_EQ(TeamManager::Instance->Money(), money + 20);

    tap("TeachEndWindow/again");
    UNTIL(!opened<TeachEndWindow>());
    endTurnsUntilResult(*this);
    MUST(!station<TeachEndWindow>("won again").mTrCoins->active());
    tap("TeachEndWindow/close");

    station<TaskWindow>("the next is open");
    UNTIL(canTap("TeachItemUI9402/fight") && !canTap("TeachItemUI9401/fight"));
    tap("TeachItemUI9401/watch");
    station<BattleWindow>("demonstration");
}

WALK(LessonLost) {
    tap("MainWindow/task");
    tap("tabs/TeachTask");
    tap("TeachItemUI9401/fight");
    sample::awaitOwnTurn(*this);
    tap("BattleWindow/surrender");
    confirm();
    station<TeachEndWindow>("lost");
    MUST(!sent<NFMsg::TeachResultReq>().at(0).win);
    tap("TeachEndWindow/close");
    station<TaskWindow>("to be tried again");
    UNTIL(canTap("TeachItemUI9401/fight") && canTap("TeachItemUI9401/watch") && !canTap("TeachItemUI9402/fight"));
}

}  // namespace game
