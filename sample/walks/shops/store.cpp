// A round through the store, and the small gifts beside it.
#include "doors/items.h"
#include "doors/shops.h"
#include "kit/currency/currency_tip_window.h"
#include "kit/currency/currency_window.h"
#include "model/item/item_info.h"
#include "player/player_looks.h"
#include "player/team_manager.h"
#include "sample/server/city/dragons.h"
#include "sample/server/hero/skins.h"
#include "sample/walks/support/walk.h"
#include "schema/player.wire.h"
#include "shops/gifts/cd_key_window.h"
#include "shops/gifts/vp_window.h"
#include "shops/store/purchase_window.h"
#include "shops/store/store_ticket_page.h"
#include "shops/store/turntable_window.h"
#include "ui/notice/toasts.h"

namespace game {

WALK_FROM_START(ShopStore) {
    player().of<sample::Skins>().owned.clear();
    player().of<sample::Dragons>().came = true;  // and has left
    signIn();
    const TeamManager& team = *TeamManager::Instance;
    const auto takePrize = [this](std::string_view name) {
        station("PrizeWindow", name);
        seconds(0.6);
        tap(Vec2(40, 40));
        UNTIL(!opened("PrizeWindow"));
        UNTIL(!GameNotice::StopItemNotice());
    };

    Door::OpenItem(ItemInfo::NewItemInfo(2003, 1));
    tap("text:Gift pack");
    station<PurchaseWindow>("gift-packs");
    tap("GiftUI3/mTrBuy");
    UNTIL(seesNotice(3042));
    tap("GiftUI3/slot");
    seconds(2);
    station("careers");
    tap("GiftUI3/mSprCareer");
    const int contracts = team.GetItemCountByConfigID(2001);
    tap("GiftUI3/mTrBuy");
    takePrize("pack");
    MUST_EQ(team.GetItemCountByConfigID(2001), contracts + 5);

    tap("currencyUI3");
    station<CurrencyTipWindow>("money");
    tap("CurrencyTipWindow/close");

    tap("tabs/ticket");
    tap("TicketShopUI#1");
    tap("mGoAdd");
    tap("mGoAdd");
    station("tickets");
    // The price that stands there has the discount in it already.
    MUST(!window<PurchaseWindow>().object().getInChildren<TicketShopUI>()->mLabFullPrice->object().active());
    const int tickets = team.Ticket();
    tap("mTrBuyBtn");
    UNTIL(sees("Left: 17"));
    MUST_EQ(team.Ticket(), tickets - 3 * 6);

    swipe("TicketShopUI#7", {0, 200});
    tap("text:Dragon Call");
    seconds(2);
    station("summon");
    MUST(sees("There is no dragon in the city."));

    tap("ticket/wheel");
    station<TurntableWindow>("wheel");
    tap("btnStart");
    tap("TurntableWindow/close");
    MUST(opened<TurntableWindow>());
    takePrize("spun");
    station("stopped");
    tap("TurntableWindow/close");

    tap("tabs/clothes");
    station("skins");
    tap("clothes/mTrBuy");
    UNTIL(canTap("PartnerGetWindow/ok"));
    MUST(team.looks->GetCloth(sent<NFMsg::BuyClothesReq>().at(0).cloth));
    seconds(1.5);
    tap("PartnerGetWindow/ok");
    UNTIL(sees("Unlocked"));

    tap("tabs/card");
    tap("mSeasonCard");
    seconds(3);
    station("cards");
    const int money = team.Money();
    tap("mMonthCard/mTrBtn");
    UNTIL(!opened<PurchaseWindow>());
    MUST_EQ(team.Money(), money + 100);
}

WALK(ShopSmallGifts) {
    const TeamManager& team = *TeamManager::Instance;
    const int stamina = team.Vp(), gold = team.Gold();
    tap("MainWindow/stamina");
    station<VPWindow>("free-stamina");
    MUST(sees("00:00-18:00, 18:00-24:00"));
    tap("VPWindow/mTrBtn");
    UNTIL(sees("1/2") && !canTap("VPWindow/mTrBtn"));
    MUST_EQ(team.Vp(), stamina + 30);
    tap("VPWindow/close");

    Door::OpenCdKey();
    type("mInput", "  ");
    tap("CdKeyWindow/use");
    UNTIL(seesNotice(1025));
    type("mInput", "WELCOME ");
    seconds(3);
    station<CdKeyWindow>("gift-code");
    tap("CdKeyWindow/use");
    UNTIL(team.Gold() == gold + 10000);
}

}  // namespace game
