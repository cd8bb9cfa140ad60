// The mercenary lobby, and all that comes before a normal run.
#include "modes/mercenary/lobby/fates/fate_select_window.h"
#include "modes/mercenary/lobby/mercenary_drop_window.h"
#include "modes/mercenary/lobby/mercenary_ready_window.h"
#include "modes/mercenary/lobby/mercenary_select_window.h"
#include "modes/mercenary/lobby/pool/mercenary_king_window.h"
#include "player/team_manager.h"
#include "sample/server/hero/heroes.h"
#include "sample/server/mercenary/run.h"
#include "sample/walks/support/walk.h"

namespace game {

WALK(MercenaryLobby) {
    tap("scene:mercenary");
    station<MercenarySelectWindow>("front");
    MUST(sees("0/3"));

    tap("tabs/MercenaryHistory");
    UNTIL(sees("1240"));
    station("history");
    tap("MercenaryHistoryPage/delete");
    UNTIL(!sees("1240") && !canTap("MercenaryHistoryPage/delete"));  // the run before it isn't chosen by itself

    tap("tabs/MercenaryEquip");
    station("equipment");
    tap("MercenaryEquipPage/combination");
    tap("MercenaryEquipPage/products/0");
    UNTIL(canTap("MercenaryEquipPage/materials/1"));
    station("recipe");

    tap("tabs/Gshop");
    station("shop");
    tap("MercenarySelectWindow/close");
    UNTIL(canTap("MainWindow/bag"));
}

WALK_FROM_START(MercenaryPreparation) {
    player().of<sample::Bonds>().all = {{.configID = 1, .level = 4}, {.configID = 3, .level = 1}};
    signIn();
    tap("scene:mercenary");
    tap("MercenaryPrePage/normal");
    MUST_EQ(station<MercenaryReadyWindow>("start").Level(), 5);
    tap("MercenaryStartPage/difficulty");
    seconds(0.7);
    snapshot("difficulties");
    tap("MercenaryStartPage/difficulties/2");
    UNTIL(window<MercenaryReadyWindow>().Level() == 4);

    tap("MercenaryStartPage/drops");
    station<MercenaryDropWindow>("drops");
    tap("MercenaryDropWindow/close");

    tap("tabs/MercenaryFate");
    station("bonds");
    tap("tabs/MercenaryRank");
    UNTIL(canTap("MercenaryRankUI#1"));
    station("ranking");
    tap("MercenaryRankUI#1");
    UNTIL(canTap("MercenaryRankPage/addFriend"));
    station("record");

    tap("tabs/MercenaryStart");
    tap("MercenaryStartPage/start");
    tap("FateSelectWindow/list/MercenaryFateItemUI#0");
    tap("FateSelectWindow/list/MercenaryFateItemUI#2");
    station<FateSelectWindow>("chosen-bonds");
    tap("FateSelectWindow/close");

    tap("MercenaryStartPage/pool");
    tap("MercenaryKingWindow/qualities/3");
    tap("MercenaryKingUI#0/mark");
    station<MercenaryKingWindow>("pool");
    tap("MercenaryKingWindow/save");
    UNTIL(player().of<sample::Mercenaries>().keptOut[4].size() == 1);
    tap("MercenaryKingWindow/close");

    const int gold = TeamManager::Instance->Gold();
    tap("MercenaryStartPage/sweep");
    UNTIL(sees("+4000"));
    station("swept");
    MUST_EQ(TeamManager::Instance->Gold(), gold + 4000);
    tap("MercenaryRewardWindow/close");
    UNTIL(sees("9/10"));
    tap("MercenaryReadyWindow/close");
    tap("MercenarySelectWindow/close");
    UNTIL(canTap("MainWindow/bag"));
}

}  // namespace game
