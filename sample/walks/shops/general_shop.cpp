// The general shop's page by itself, with the bar that its host brings.
#include "kit/currency/currency_tip_window.h"
#include "kit/currency/currency_window.h"
#include "player/team_manager.h"
#include "sample/walks/support/walk.h"
#include "shops/pages/gshop_page.h"
#include "shops/shop_goods.h"

namespace game {

WALK(ShopGeneral) {
    window("MainWindow").Close();
    auto& page = *ui::openView("GShopPage", ui::root())->get<GShopPage>();
    page.InitPage();
    page.OpenPage();
    UIManager::Instance()->OpenWindowByParam<CurrencyWindow>(CurrencyType::PmGcoin);
    UNTIL((page.OnUpdate(), sees("Refreshes in: ")));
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
