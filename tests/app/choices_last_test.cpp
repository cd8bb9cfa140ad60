// The player has chosen something, and then looks aside, fights a battle or loses the connection. When he is back, it
// is still chosen, and his buttons act on it. Each page has forgotten it in its own way.
#include "doors/hero.h"
#include "doors/shops.h"
#include "formation/lineups/lineup_window.h"
#include "items/bag/bag_window.h"
#include "modes/arena/ladder/arena_combat_page.h"
#include "modes/arena/ladder/arena_window.h"
#include "modes/legend/formation/legend_war_array_window.h"
#include "modes/legend/legend_contest_combat_page.h"
#include "modes/legend/legend_contest_window.h"
#include "modes/mercenary/lobby/mercenary_ready_window.h"
#include "modes/mercenary/lobby/mercenary_select_window.h"
#include "modes/mercenary/lobby/records/mercenary_history_page.h"
#include "player/team_manager.h"
#include "sample/walks/contests/teams.h"
#include "sample/walks/support/sports.h"
#include "schema/shops.wire.h"
#include "shops/pages/gshop_page.h"
#include "shops/store/store_clothes_page.h"
#include "shops/store/store_ticket_page.h"
#include "support/game.h"
#include "tests/app/mishaps.h"

namespace game {
namespace {

struct ChoicesLast : Game {
    Line line{*this};

    template <class Page> Page& page() {
        std::vector<Page*> pages;
        ui::root()->collect(pages, true);
        return *pages.at(0);
    }
    void lookAside(std::string_view destroyed = {}) {
        UIManager& windows = *UIManager::Instance();
        windows.OpenWindow<BagWindow>(true);
        seconds(1);
        if (MyWindow* window = windows.FindWindow(destroyed)) windows.DistoryWindow(window);
        windows.CloseWindow<BagWindow>(true);
        seconds(1.5);
    }
    void lasts(std::string_view window, const std::function<std::string()>& chosen) {
        seconds(1.5);
        const std::string before = chosen();
        lookAside();
        EXPECT_EQ(chosen(), before) << window << " after a look aside";
        lookAside(window);  // as a battle does to all of them
        EXPECT_EQ(chosen(), before) << window << " after a battle";
        line.cut(Line::Loss::Requests);
        line.awaitRestored();
        seconds(1.5);
        EXPECT_EQ(chosen(), before) << window << " after a lost connection";
    }
};

TEST_F(ChoicesLast, InShopsWithTheAmount) {
    TeamManager::Instance->SetGcoin(100000);
    tap("scene:mercenary");
    tap("tabs/Gshop");
    tap("GshopUI#2");
    tap(page<GShopPage>().mChooser->mGoAdd);
    tap(page<GShopPage>().mChooser->mGoAdd);
    lasts("MercenarySelectWindow", [this] {
        return engine::join(page<GShopPage>().labName->text(), " x", page<GShopPage>().mChooser->Count());
    });
    const int chosen = page<GShopPage>().Chosen()->ConfigID();
    tap("GShopPage/buy");
    UNTIL(!sent<NFMsg::GshopBuyReq>().empty());
    EXPECT_EQ(sent<NFMsg::GshopBuyReq>()[0].shopPos, chosen);
    EXPECT_EQ(sent<NFMsg::GshopBuyReq>()[0].buyCount, 3);
}

TEST_F(ChoicesLast, InTheStore) {
    Door::OpenPurchase();
    tap("tabs/ticket");
    tap("TicketShopUI#1");
    tap("mGoAdd");
    lasts("PurchaseWindow", [this] {
        const StoreTicketPage& tickets = page<StoreTicketPage>();
        return engine::join(tickets.labName->text(), " x", tickets.mChooser->Count());
    });
    Door::OpenClothesShop(4);
    tap("PurchaseClothesUI#1");
    lasts("PurchaseWindow", [this] { return page<StoreClothesPage>().mLabName->text(); });
}

TEST_F(ChoicesLast, WhereAMissingPieceIsFound) {
    Door::OpenPartner(TeamManager::Instance->GetPartnerByConfigID(1001));
    tap("PartnerWindow/slots/2");
    tap("equipment/wear");
    tap("equipment/source");
    lasts("PartnerWindow", [this] { return engine::join(canTap("equipment/source"), canTap("text:Challenge")); });
}

TEST_F(ChoicesLast, AmongOpponents) {
    sample::enterSport(*this, SportsType::Arena);
    tap("ArenaCombatPage/opponent#2");
    lasts("ArenaWindow", [this] { return page<ArenaCombatPage>().mLabOtherName->text(); });
    receive(NFMsg::ArenaRefreshAck{.teams = {{.id = 77, .name = "Ann"}}});
    seconds(1);
    EXPECT_FALSE(canTap("ArenaCombatPage/challenge")) << "he is gone, and nobody else is chosen";
    UIManager::Instance()->CloseWindow<ArenaWindow>(true);

    sample::enterSport(*this, SportsType::Legend);
    confirm();
    sample::fillTeams(*this, window<LegendWarArrayWindow>(), sample::legendTeams);
    tap("LegendWarArrayWindow/order");
    tap("LegendOrderWindow/down1");
    tap("LegendOrderWindow/ok");
    UNTIL(seesNotice(3062));
    tap("LegendWarArrayWindow/close");
    sample::enterSport(*this, SportsType::Legend);
    tap("LegendContestCombatPage/opponent2");
    tap(page<LegendContestCombatPage>().mTeams->mChoice->mListSimpleBtn[1]);
    lasts("LegendContestWindow", [this] {
        const LegendContestCombatPage& legend = page<LegendContestCombatPage>();
        return engine::join(legend.labName->text(), ", team ", legend.mTeams->mChoice->Selected());
    });
}

TEST_F(ChoicesLast, InTheRunsLobby) {
    tap("scene:mercenary");
    tap("tabs/MercenaryHistory");
    tap("MercenaryHistoryUI#1");
    lasts("MercenarySelectWindow", [this] { return page<MercenaryHistoryPage>().mRecord->labList.back()->text(); });

    tap("tabs/MercenaryPre");
    tap("MercenaryPrePage/normal");
    tap("MercenaryStartPage/difficulty");
    tap("MercenaryStartPage/difficulties/2");
    lasts("MercenaryReadyWindow", [this] { return std::to_string(window<MercenaryReadyWindow>().Level()); });
}

TEST_F(ChoicesLast, AmongGrowthTasks) {
    tap("MainWindow/events/UpTask");
    tap("ProgressRewardWindow/gridTaskBtns/1");
    lasts("ProgressRewardWindow", [this] { return engine::join(sees("Win 5 trials of the highest kind.")); });
}

TEST_F(ChoicesLast, AmongLineups) {
    tap("MainWindow/lineup");
    tap("LineupUI#2");
    tap("LineupWindow/preview");
    lasts("LineupWindow",
          [this] { return window<LineupWindow>().mLabDes->text() + " " + window<LineupWindow>().labNextLv->text(); });
}

}  // namespace
}  // namespace game
