#include "sample/server/goddess/goddess.h"

#include "kit/arena/arena_wait_window.h"
#include "modes/goddess/goddess_manager.h"
#include "modes/goddess/goddess_window.h"
#include "modes/goddess/war/goddess_combat_end_window.h"
#include "modes/goddess/war/goddess_war_array_window.h"
#include "modes/goddess/war/goddess_war_over_window.h"
#include "modes/goddess/war/goddess_war_window.h"
#include "player/team_manager.h"
#include "sample/walks/formation/grid.h"
#include "sample/walks/support/fighting.h"
#include "sample/walks/support/walk.h"

namespace game {
namespace {

void endGoddessRound(sample::Play& play) {
    play.tap("GoddessWarWindow/endRound");
    play.frames(3);
    play.until([&] { return !play.window<GoddessWarWindow>().IsPlaying(); }, 30);
}

}  // namespace

WALK(GoddessFloorWon) {
    const GoddessManager& tower = *GoddessManager::Instance;
    tap("scene:goddess");
    tap("GoddessWarPage/sweep");
    station("PrizeWindow", "swept");
    seconds(0.6);
    tap(Vec2(40, 40));
    tap("floors/3");
    press("GoddessWarPage/abilityUI");
    station<GoddessAbilityWindow>("ability");
    release();
    UNTIL(!opened<GoddessAbilityWindow>());
    tap("GoddessWarPage/start");
    endGoddessRound(*this);
    station<GoddessWarWindow>("a mob");

    tap("trMapParent/304");
    const FormationUICtrl& grid = *window<GoddessWarArrayWindow>().mFormationUI;
    int cell = 0;
    for (const int hero : {1001, 1002, 1003, 1005, 1006, 1007})
        drag(engine::join("heroes/", hero), sample::gridCell(grid, ++cell));
    tap("GoddessWarArrayWindow/ok");
    UNTIL(seesNotice(3151));
    drag("heroes/1008", sample::gridCell(grid, 7));
    seconds(3);
    station("team");
    tap("GoddessWarArrayWindow/ok");
    sample::fightToEnd(*this);
    auto& attack = window<GoddessCombatEndWindow>();
    seconds(2);
    station("attack");
    MUST_EQ(attack.labTirePre->text() + attack.labTireAfter->text(), "01");
    MUST_EQ(attack.gridHpUI->object().children().size(), 7);
    tap("GoddessCombatEndWindow/close");

    endGoddessRound(*this);
    tap("trMapParent/306");
    MUST_EQ(station<GoddessWarArrayWindow>("tired").labTireIcon->text(), "1");
    tap("GoddessWarArrayWindow/ok");
    UNTIL(tower.war.dicMapTeam.at(1).MapPos() == 306);
    station("placed");
    tap("GoddessWarWindow/endRound");
    window<ArenaWaitWindow>();
    snapshot("clash");
    auto& defence = station<GoddessCombatEndWindow>("defence");
    MUST_EQ(defence.labTirePre->text() + defence.labTireAfter->text(), "12");
    tap("GoddessCombatEndWindow/close");
    MUST_EQ(station<GoddessWarOverWindow>("cleared").labReward->text(), "First-clear reward");
    tap("GoddessWarOverWindow/close");
    UNTIL(tower.MaxFloor == 3);
    station<GoddessWindow>("the next floor");
    MUST_EQ(tower.war.WarID, 0);
    tap("GoddessWarPage/start");
    UNTIL(sees("Goddess Tower 4"));
}

WALK(GoddessGivenUp) {
    const GoddessWar& war = GoddessManager::Instance->war;
    auto& record = player().of<sample::GoddessTower>();
    record.best = record.cleared = 3;
    tap("scene:goddess");
    tap("GoddessWarPage/start");
    endGoddessRound(*this);
    endGoddessRound(*this);
    tap("trMapParent/406");
    tap("GoddessMobTipUI#1");
    station("two mobs");
    tap(Vec2(900, 200));
    const int hp = war.GoddessHp;
    tap("GoddessWarWindow/endRound");
    UNTIL(war.GoddessHp < hp);
    seconds(0.3);
    snapshot("the statue is hit");
    tap("GoddessWarWindow/close");  // in the middle of the round

    UNTIL(sees("Continue"));
    tap("GoddessWarPage/start");
    station<GoddessWarWindow>("continued");
    MUST_EQ(war.GoddessHp, record.war.goddess_hp);
    MUST_EQ(war.MobGenCount, record.war.mob_killed);
    tap("GoddessWarWindow/giveUp");
    confirm();
    station<GoddessWarOverWindow>("given up");
    tap("GoddessWarOverWindow/close");

    const int points = TeamManager::Instance->GoddessPoint();
    tap("tabs/GoddessShop");
    UNTIL(sees("Reach Floor 4 to buy 2 more"));
    station("shop");
    tap("mTrBuy/buy");
    UNTIL(TeamManager::Instance->GoddessPoint() < points);
    tap("tabs/GoddessRank");
    tap("RankCell#1");
    MUST_EQ(station<GoddessWindow>("ranking").labLeftTop->text(), "Goddess Tower Ranking");
    tap("GoddessWindow/close");
    window("MainWindow");
}

}  // namespace game
