// The general shop, a page of the mercenary lobby.
#include "kit/currency/currency_tip_window.h"
#include "modes/mercenary/lobby/mercenary_select_window.h"
#include "player/team_manager.h"
#include "sample/walks/support/walk.h"
#include "shops/pages/gshop_page.h"
#include "shops/shop_goods.h"

namespace game {

WALK(ShopGeneral) {
    tap("scene:mercenary");
    tap("tabs/Gshop");
    auto& page = dynamic_cast<GShopPage&>(*window<MercenarySelectWindow>().GetCurPage());
    UNTIL(sees("Refreshes in: "));
    station("goods");

    tap("GshopUI#4");
    const int item = page.Chosen()->ItemID(), price = page.Chosen()->Price();
    const int owned = TeamManager::Instance->GetItemCountByConfigID(item);
    tap("mChooser/max");
    tap("mTrBuy/buy");
    UNTIL(page.Chosen()->SoldOut());
    MUST_EQ(TeamManager::Instance->GetItemCountByConfigID(item), owned + 10);
    MUST_EQ(TeamManager::Instance->Gcoin(), 3000 - 10 * price);
    station("sold-out");
    tap("GshopUI#4");
    UNTIL(seesNotice(3014));

    tap("currencyUI3");
    station<CurrencyTipWindow>("tips");
    tap("CurrencyTipWindow/close");
}

}  // namespace game
