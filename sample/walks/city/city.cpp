// The city: turning it, its people, its market, its news.
#include "doors/city.h"
#include "city/events/event_window.h"
#include "city/overview/play_preview_window.h"
#include "city/scene/camera_rotate.h"
#include "city/scene/city_actor_ctrl.h"
#include "player/city_event.h"
#include "player/player_services.h"
#include "player/team_manager.h"
#include "sample/server/city/city.h"
#include "sample/server/player_state.h"
#include "sample/walks/support/walk.h"
#include "shops/market/market_window.h"
#include "shops/shop_infos.h"
#include "ui/notice/toasts.h"
#include "ui/notice/weekly_confirm_window.h"

namespace game {

WALK(CityStroll) {
    station("MainWindow", "city");
    // The swipes add up: 500 one way, then 1000 back past the start, so that both sides are seen.
    // The 333 after the loop turns part of the way back.
    for (const float way : {500.f, -1000.f}) {
        bool hidden = false;
        // Listens during one pass only. It is declared after the flag it writes to, so it is
        // destroyed before it.
        const auto names = GameSetting::actionCityUIShowChange.add([&](bool shown) { hidden |= !shown; });
        swipe(Vec3(-3, 0, 0), {way, 0});
        // The labels may be back by now, so the flag remembers that they were hidden at some time
        // during the swipe.
        MUST(hidden);
        UNTIL(sees("Tavern"));
        station(way > 0 ? "left" : "right");
    }
    swipe(Vec3(-3, 0, 0), {333, 0});
    UNTIL(CameraRotate::Instance->CityUIShow());

    // Read before the tap, as the gift must add exactly 500. The person at index 1 has reward flag
    // 2.
    const int gold = TeamManager::Instance->Gold();
    tap(CityActorCtrl::Instance->npcs.All().at(1).mActor);
    UNTIL(TeamManager::Instance->services->HasNpcRewardFlag(2));
    MUST_EQ(TeamManager::Instance->Gold(), gold + 500);
    MUST(!GameNotice::StopItemNotice());
    station("gift");

    tap("MainWindow/fold");
    UNTIL(!canTap("MainWindow/bag"));
    tap("MainWindow/fold");
    UNTIL(canTap("MainWindow/bag"));
}

WALK_FROM_START(CityLocked) {
    // Set before signing in. Level 4 is below both limits checked here, 15 and 30.
    player().of<sample::PlayerState>().user.level = 4;
    signIn();
    UNTIL(sees("Goddess Tower  Lv. 30"));
    tap("scene:goddess");
    UNTIL(sees("unlocks at level 30"));
    station("building");
    tap("MainWindow/kingdom");
    UNTIL(sees("Reach level 15"));
}

WALK(CityMarket) {
    TeamManager& team = *TeamManager::Instance;
    tap("scene:market");
    MarketWindow& market = station<MarketWindow>("goods");

    // Kept past the refresh, where a different object in the same place proves that the goods have
    // changed.
    const MarketItemPtr good = market.mMarketItemUIList[0]->info;
    const int gold = team.Gold(), owned = team.GetItemCountByConfigID(good->ItemID());
    tap("MarketWindow/good1");
    station<WeeklyConfirmWindow>("question");
    tap("WeeklyConfirmWindow/ok");
    UNTIL(sees("Sold out"));
    MUST_EQ(team.Gold(), gold - good->Price());
    MUST_EQ(team.GetItemCountByConfigID(good->ItemID()), owned + good->ItemCount());

    tap("MarketWindow/good9");  // any locked one offers the next
    UNTIL(sees("Unlock place 6"));
    confirm();
    // Place 6 has index 5, although place 9 was the one tapped.
    UNTIL(market.mMarketItemUIList[5]->mTrItem->active());
    station("six");

    tap("MarketWindow/refresh");
    seconds(0.5);
    snapshot("flipping");
    // The cards turn one after another: after half a second the first already shows its new good,
    // while the sixth still has the old name, which must have changed a second later.
    MUST(market.mMarketItemUIList[0]->info != good && !market.mMarketItemUIList[0]->mTrNone->active());
    const std::string last = market.mMarketItemUIList[5]->mLabName->text();
    seconds(1);
    MUST(market.mMarketItemUIList[5]->mLabName->text() != last);
    MUST(market.mLabRefreshTime->object().active());
    station("refreshed");

    tap("MarketWindow/close");
    UNTIL(opened("MainWindow") && sees("Tavern"));
}

WALK_FROM_START(CityNews) {
    // With no events at sign-in, the one received next is new and gets announced.
    player().of<sample::CityEvents>().list.clear();
    signIn();
    receive(NFMsg::EventQueryAck{{{.type = int(CityEventType::Peak), .show = 1}}});
    station<EventWindow>("announced");
    // The button joins the column only after the announcement is closed and has flown there.
    MUST(!canTap("MainWindow/events/Peak"));
    tap("EventWindow/close");
    seconds(0.4);
    snapshot("flight");
    UNTIL(!opened<EventWindow>() && canTap("MainWindow/events/Peak"));
    station("in-the-column");
}

WALK(CityOverview) {
    Door::OpenPlayPreview();
    station<PlayPreviewWindow>("first");
    swipe("PlayCellUI#3", {-800, 0});
    station("further");
}

}  // namespace game
