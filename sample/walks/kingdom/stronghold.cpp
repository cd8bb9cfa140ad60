#include "formation/window/array_window.h"
#include "model/hero/partner_info.h"
#include "modes/kingdom/society/activities/kingdom_market_window.h"
#include "modes/kingdom/stronghold/map/stronghold_dialogs.h"
#include "modes/kingdom/stronghold/map/stronghold_member_window.h"
#include "modes/kingdom/stronghold/map/stronghold_window.h"
#include "modes/kingdom/stronghold/towers/stronghold_array_window.h"
#include "modes/kingdom/stronghold/towers/stronghold_formation_window.h"
#include "modes/kingdom/stronghold/towers/stronghold_tower_window.h"
#include "player/city_event.h"
#include "player/team_manager.h"
#include "sample/server/kingdom/kingdom.h"
#include "sample/walks/formation/grid.h"
#include "sample/walks/support/fighting.h"
#include "sample/walks/support/walk.h"

namespace game {

WALK_FROM_START(KingdomStronghold) {
    sample::makeKing(player(), server().clock);
    signIn();
    tap("MainWindow/kingdom");
    tap("KingdomWindow/KingdomEvent");
    tap("KingdomEventPage/stronghold");
    tap("StrongholdWindow/defence");
    const auto& editor = window<StrongholdArrayWindow>();
    drag("StrongholdArrayWindow/heroes/1015", sample::gridCell(*editor.mFormationUI, 2));
    drag("StrongholdArrayWindow/heroes/1011", sample::gridCell(*editor.mFormationUI, 12));
    station("defence");
    tap("StrongholdArrayWindow/ok");

    tap("StrongholdWindow/towers/3");
    tap("TowerFormationUI#0");
    tap("TowerSelectFormationUI#2");
    station<StrongholdFormationWindow>("offered");
    swipe("TowerSelectFormationUI#3", {0, 200});
    tap("text:Rowan");
    tap("StrongholdFormationWindow/ok");
    UNTIL(sees("Withdraw") && sees("Rowan"));
    station<StrongholdTowerWindow>("own-tower");
    tap("StrongholdTowerWindow/close");
    tap("StrongholdWindow/sign");
    station<StrongholdConfirmWindow>("sign-up");
    tap("StrongholdConfirmWindow/ok");
    UNTIL(sees("First battle ends in"));
    station("fighting");

    tap("StrongholdWindow/towers/13");
    station<StrongholdTipWindow>("undefended");
    tap("StrongholdTipWindow/ok");
    UNTIL(sees("Tower captured!"));
    snapshot("captured");
    UNTIL(!sees("Tower captured!") && sees("x13"));
    tap("StrongholdWindow/towers/14");
    UNTIL(sees("still protected. You can attack from them"));
    tap("StrongholdTipWindow/ok");
    tap("StrongholdWindow/members");
    station<StrongholdMemberWindow>("members");
    tap(Vec2(1000, 690));
    UNTIL(!opened<StrongholdMemberWindow>());

    tap("StrongholdWindow/towers/30");
    station<StrongholdTowerWindow>("enemy-tower");
    tap("StrongholdTowerWindow/ok");
    const auto& attackers = window<ArrayWindow>();
    int cell = 0;
    for (const int hero : {1015, 1011, 1005, 1006, 1007})
        drag(engine::join("ArrayWindow/heroes/", hero), sample::gridCell(*attackers.mFormationUI, cell++));
    station("attackers");
    tap("ArrayWindow/ok");
    sample::fightToEnd(*this);
    station<StrongholdRewardWindow>("result");
    MUST(sees("Rank 1"));
    MUST_EQ(TeamManager::Instance->GetPartnerByConfigID(1015)->StrongholdFlag(), 1);
    tap("StrongholdRewardWindow/ok");
    tap("StrongholdTowerWindow/close");
    station("over");

    tap("StrongholdWindow/shop");
    station<KingdomMarketWindow>("market");
    tap("KingdomMarketWindow/buy");
    UNTIL(TeamManager::Instance->StrongholdPoint() == 540);
    tap("KingdomMarketWindow/close");
    tap("StrongholdWindow/close");
    UNTIL(canTap("KingdomEventPage/stronghold"));
    MUST(!TeamManager::Instance->IsActivityOpen(CityEventType::Stronghold));
}

}  // namespace game
