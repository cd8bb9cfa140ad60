#include "items/sources/item_window.h"
#include "kit/arena/arena_wait_window.h"
#include "modes/arena/hub/sports_shop_page.h"
#include "modes/arena/ladder/arena_challenge.h"
#include "modes/arena/ladder/arena_combat_page.h"
#include "modes/arena/ladder/arena_end_window.h"
#include "modes/arena/ladder/arena_window.h"
#include "player/team_manager.h"
#include "sample/server/stock.h"
#include "sample/walks/support/fighting.h"
#include "sample/walks/support/sports.h"
#include "sample/walks/support/walk.h"
#include "shops/shop_goods.h"
#include "social/profile/others/player_partner_window.h"
#include "ui/notice/tips_window.h"

namespace game {

WALK(ArenaClimb) {
    const TeamManager& team = *TeamManager::Instance;
    tap("scene:arena");
    station<SportsWindow>("hub");
    tap("SportsWindow/rules");
    station<TipsWindow>("rules");
    tap(Vec2(40, 400));
    sample::enterSport(*this, SportsType::Arena);
    station<ArenaWindow>("opponents");
    MUST(!sees("Fenwick") && sees("Sorrel"));

    tap("ArenaCombatPage/refresh");
    UNTIL(seesNotice(3053) && !sees("Sorrel") && sees("Free: 9/10"));
    tap("ArenaCombatPage/opponent#3");
    station("chosen");
    const int honor = team.Honor();
    const std::string promised =
        dynamic_cast<ArenaCombatPage&>(*window<ArenaWindow>().GetCurPage()).mLabWinPoint->text();
    tap("ArenaCombatPage/challenge");
    station("ArrayWindow", "attack");
    tap("ArrayWindow/ok");
    sample::fightToEnd(*this);
    auto& result = station<ArenaEndWindow>("won");
    MUST(!result.mTrVedio->active());
    MUST_EQ(team.Honor(), honor + std::stoi(promised));
    tap("ArenaEndWindow/close");

    auto& page = dynamic_cast<ArenaCombatPage&>(*station<ArenaWindow>("risen").GetCurPage());
    MUST_EQ(page.mLabRank->text(), "18");
    MUST_EQ(page.mLabWinCount->text(), "1");
    tap("ArenaWindow/ArenaRank");
    tap("ArenaRankUI#3/like");
    UNTIL(sees("2/3"));
    station("ranking");
    tap("ArenaRankUI#1");
    station("ranked-player");
    tap("ArenaWindow/close");
    window<SportsWindow>();
    tap("SportsWindow/close");
    UNTIL(opened("MainWindow") && !opened<SportsWindow>());
}

WALK(ArenaRevenge) {
    sample::enterSport(*this, SportsType::Arena);
    tap("ArenaCombatPage/skip");
    tap("ArenaWindow/ArenaHistory");
    UNTIL(canTap("ArenaHistoryPage/statistics"));
    station("history");
    tap("ArenaHistoryPage/statistics");
    station("SoldierSettlementWindow", "statistics");
    tap("SoldierSettlementWindow/close");
    tap("ArenaHistoryPage/mListFormationUI#0");
    station<PlayerPartnerWindow>("his-hero");
    tap("PlayerPartnerWindow/close");

    tap("ArenaHistoryUI/revenge");
    tap("ArrayWindow/ok");
    station<ArenaEndWindow>("skipped");
    MUST_EQ(sent<NFMsg::ArenaCombatReq>().at(0).skip, 1);
    MUST(!opened<ArenaWaitWindow>());
    tap("ArenaEndWindow/replay");
    window("BattleWindow");
    sample::fightToEnd(*this);
    window<ArenaWindow>();
    UNTIL(canTap("ArenaHistoryUI#2"));
    station("avenged");
    MUST(!canTap("ArenaHistoryUI/revenge"));
}

WALK_FROM_START(ArenaAllUsedUp) {
    auto& state = player().of<sample::PlayerState>();
    state.attribute(AttributeName::arena_daycount) = 5;
    state.attribute(AttributeName::arena_refresh_count) = 10;
    state.attribute(AttributeName::arena_money_count) = 29;
    state.stack(arenaTicket).num = 1;
    signIn();
    sample::enterSport(*this, SportsType::Arena);
    tap("ArenaCombatPage/refresh");
    UNTIL(sees("0/30"));
    MUST_EQ(TeamManager::Instance->Money(), 4990);
    tap("ArenaCombatPage/refresh");
    UNTIL(seesNotice(3019));

    tap("ArenaCombatPage/opponent#0");  // new ones have come, and nobody is chosen
    tap("ArenaCombatPage/skip");
    station("tickets");
    tap("ArenaCombatPage/challenge");
    tap("ArrayWindow/ok");
    tap("ArenaEndWindow/close");
    tap("ArenaCombatPage/opponent#0");
    tap("ArenaCombatPage/challenge");
    station<ItemWindow>("no-ticket");
    tap("ItemWindow/close");
    sample::Stock stock(*server().sessions().front());
    stock.set(AttributeName::arena_challenge_cd, int(server().clock.now()) + 5);
    stock.give(arenaTicket, 1);
    UNTIL(TeamManager::Instance->GetItemCountByConfigID(arenaTicket) == 1);
    tap("ArenaCombatPage/challenge");
    UNTIL(seesNotice(3072));

    seconds(5);
    ArenaManager::Instance->SendArenaCombatReq(0, 1);  // against nobody: it has no answer
    seconds(4);
    station<ArenaWaitWindow>("waiting");
    UNTIL(!opened<ArenaWaitWindow>());
    MUST(!opened<ArenaEndWindow>());
}

WALK(ArenaHonorShop) {
    const TeamManager& team = *TeamManager::Instance;
    tap("scene:arena");
    tap("SportsWindow/SportsShop");
    tap("ArenaShopUI#4");
    const GoodsPtr goods = dynamic_cast<SportsShopPage&>(*window<SportsWindow>().GetCurPage()).Chosen();
    const int honor = team.Honor(), owned = team.GetItemCountByConfigID(goods->ItemID());
    tap("SportsShopPage/mGoAdd");
    tap("SportsShopPage/mGoAdd");
    station("three");
    tap("SportsShopPage/buy");
    UNTIL(team.GetItemCountByConfigID(goods->ItemID()) == owned + 3);
    MUST_EQ(team.Honor(), honor - 3 * goods->Price());
    station("bought");
}

}  // namespace game
