#include "modes/seasonal/festival/festival_pages.h"
#include "modes/seasonal/festival/festival_window.h"
#include "player/team_manager.h"
#include "sample/server/seasonal/seasons.h"
#include "sample/walks/seasonal/pages.h"
#include "sample/walks/support/walk.h"
#include "schema/seasonal.wire.h"
#include "shops/shop_goods.h"

namespace game {

WALK(FestivalGifts) {
    tap("MainWindow/events/Festival");
    auto& festival = station<FestivalWindow>("hero");
    MUST_EQ(sample::shownPage<FestivalEventPage>(festival).mLabPartnerCount->text(), "10/10");
    MUST(canTap("FestivalEventPage/dungeon") && !festival.mTrFlag->active());

    const int money = TeamManager::Instance->Money();
    tap("tabs/FestivalShop");
    auto& shop = sample::shownPage<FestivalShopPage>(festival);
    UNTIL(shop.Chosen() && shop.Chosen()->ConfigID() == 4);  // the first by its order
    tap(shop.mChooser->mGoAdd);
    tap(shop.mChooser->mGoAdd);
    tap("mTrBuy/buy");
    UNTIL(shop.Chosen()->LeftCount() == 2);
    MUST_EQ(TeamManager::Instance->Money(), money - 3 * 112);
    MUST_EQ(shop.mChooser->Count(), 2);
    MUST(festival.mTrFlag->active());
    station("shop");

    tap("tabs/FestivalGift");
    station("gifts");
    MUST(!festival.mTrFlag->active() && festival.mTrFlag2->active() && sees("336/1000"));
    tap("FestivalGiftUI#0/claim");
    UNTIL(TeamManager::Instance->FestivalGiftFlag(1));
    MUST_EQ(sent<NFMsg::FestivalGiftReq>().at(0).config, 101);
    station("claimed");
    MUST(!canTap("FestivalGiftUI/claim"));
    tap("FestivalWindow/close");
    station("MainWindow", "city");
}

WALK_FROM_START(FestivalLastDays) {
    player().of<sample::Seasons>().end = server().clock.now() - 60;
    signIn();
    tap("MainWindow/events/Festival");
    MUST_EQ(window<FestivalWindow>().GetCurrPage(), FestivalPageType::FestivalShop);
    tap("tabs/FestivalEvent");
    station("ended");
    MUST(sees("Ended") && !canTap("FestivalEventPage/dungeon"));
    tap("FestivalEventPage/summon");
    UNTIL(TeamManager::Instance->GetPartnerByConfigID(1014));
}

}  // namespace game
