#include "core/stage_type.h"
#include "modes/kingdom/war/formations/kingdom_war_array_window.h"
#include "modes/kingdom/war/formations/kingdom_war_formation_window.h"
#include "modes/kingdom/war/kingdom_war_window.h"
#include "modes/kingdom/war/roads/kingdom_war_combat_tip.h"
#include "modes/kingdom/war/roads/kingdom_war_result_window.h"
#include "modes/kingdom/war/roads/kingdom_war_road_tip.h"
#include "modes/kingdom/war/roads/kingdom_war_situation_tip.h"
#include "sample/server/kingdom/kingdom.h"
#include "sample/walks/formation/grid.h"
#include "sample/walks/support/fighting.h"
#include "sample/walks/support/walk.h"

namespace game {

WALK_FROM_START(KingdomWarOfThreeRoads) {
    sample::makeKing(player(), server().clock);
    signIn();
    tap("MainWindow/kingdom");
    tap("KingdomWindow/KingdomEvent");
    tap("KingdomEventPage/war");
    auto& warWindow = station<KingdomWarWindow>("sign-up");
    tap("KingdomWarSignPage/sign");
    UNTIL(sees("Signed up"));
    station("signed");
    UNTIL(warWindow.GetCurrPage() == KingdomWarPageType::KingdomWarMain);
    station("matched");

    tap("KingdomWarMainPage/array");
    tap("KingdomWarFormationWindow/add");
    auto& editor = window<KingdomWarArrayWindow>();
    for (int cell = 1; const int hero : {1001, 1005, 1007, 1011, 1015})
        drag(engine::join("heroes/", hero), sample::gridCell(*editor.mFormationUI, cell++));
    station("editor");
    tap("KingdomWarArrayWindow/ok");
    tap("KingdomWarSelectWindow/ok");
    UNTIL(seesNotice(3210));
    tap("KingdomWarSelectWindow/KingdomWarTeamUI#0");
    station("choice");
    tap("KingdomWarSelectWindow/ok");
    const KingdomWar& war = KingdomWar::Instance();
    UNTIL(war.GetWarFormationRoad(1) == 1 && !opened<KingdomWarSelectWindow>());
    station("upper-road");
    tap("KingdomWarFormationWindow/close");

    UNTIL(canTap("fight1"));
    station("fighting");
    tap("KingdomWarMainPage/own1");
    station<KingdomWarRoadTip>("tower");
    MUST(sees("Teams: 1, heroes: 5"));
    tap("KingdomWarRoadTip/close");
    for (int road = 1; road <= 2; ++road) {
        tap("KingdomWarMainPage/situation");
        UNTIL(war.Road(road).situation != WarSituation::undecided);
        station<KingdomWarSituationTip>("situation");
        tap("KingdomWarSituationTip/close");
        UNTIL(!opened<KingdomWarSituationTip>());
    }
    seconds(2);
    station("two-roads-decided");
    tap("KingdomWarMainPage/situation");
    station<KingdomWarResultWindow>("result");
    tap("KingdomWarResultWindow/close");

    tap("KingdomWarWindow/KingdomWarRank");
    station("ranking");
    tap("KingdomWarPlayerRankUI#1");
    station("fighter");
    tap("KingdomWarWindow/KingdomWarReward");
    station("rewards");
    tap("KingdomWarWindow/KingdomWarSpoil");
    UNTIL(canTap("mTrRight/wish"));
    station("spoils");
    tap("mTrRight/wish");
    tap("mTip/wish");
    UNTIL(sees("Wish (1/2)"));
    station("wished");
    tap("mTip/close");

    tap("KingdomWarWindow/KingdomWarMain");
    tap("KingdomWarMainPage/records");
    station<KingdomWarCombatTip>("records");
    tap("KingdomWarCombatTip/enemy");
    UNTIL(sent<NFMsg::KingdomWarVideoReq>().size() == 2);
    tap("KingdomWarCombatUI#0/play");
    sample::fightToEnd(*this);
    station("replay-over");
    UNTIL(GetCurStageType() == StageType::TownStage);
}

}  // namespace game
