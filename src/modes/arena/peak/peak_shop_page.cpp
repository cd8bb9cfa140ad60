#include "modes/arena/peak/peak_shop_page.h"

#include "content/language_manager.h"
#include "doors/arena.h"
#include "modes/arena/peak/peak_games.h"
#include "modes/arena/peak/peak_manager.h"
#include "modes/arena/peak/peak_window.h"
#include "shops/shop_manager.h"
#include "ui/motion/slide.h"
#include "ui/notice/game_notice.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(PeakShopUI)
DEFINE_VIEW(PeakShopPage)

void PeakShopUI::OnShow(const GoodsPtr& goods) {
    GoodsCell::OnShow(goods);
    mLabPrice->setText(goods->Price());
    const bool reduced = goods->Discount() != 100;
    PlaceY(&mLabPrice->object(), reduced ? 11 : 0);
    mLabDiscount->object().setActive(reduced);
    mLabDiscount->setText(goods->DisCountPrice());
    GameUtils::setGrey(mTrBtn, !Door::IsPeakEnded());
}

void PeakShopPage::OnRegisterEvent() {
    whileOpen += ShopManager::Instance->actionLoadPeak.add([this] { OnQueryPeakShop(); });
}

void PeakShopPage::OnQueryPeakShop() {
    constexpr int notRunning = 3045, openFromTo = 181;
    const PeakManager& peak = *PeakManager::Instance;
    if (peak.IsBetweenSeasons()) {
        GameNotice::ShowNotcie(notRunning);
        UIManager::Instance()->CloseWindow<PeakWindow>(true);
        return;
    }
    const std::string days = PeakDays(peak.Season().regular_time, peak.Season().show_time, "-");
    mLabTime->setText("[dbdbdb]" + LanguageManager::GetLanguage(openFromTo, "[ffd394]" + days + "[-]") + "[-]");
    RefreshUI();
}

const GoodsList& PeakShopPage::Goods() const { return ShopManager::Instance->PeakShopList(); }
void PeakShopPage::Query() { ShopManager::Instance->QueryPeakShop(); }
void PeakShopPage::Buy(const ShopGoods& goods, int count) {
    ShopManager::Instance->BuyPeakShop(goods.ConfigID(), count);
}

bool PeakShopPage::Before(const ShopGoods& a, const ShopGoods& b) const {
    return a.Quality() != b.Quality() ? a.Quality() > b.Quality() : a.ConfigID() < b.ConfigID();
}

void PeakShopPage::OnClickItem(const GoodsPtr& goods) {
    constexpr int soldOut = 3014;
    if (goods->SoldOut()) return GameNotice::ShowNotcie(soldOut);
    ShopPage::OnClickItem(goods);
}

void PeakShopPage::OnClickBuyItem(const GoodsPtr& goods) {
    constexpr int notYet = 3044;
    if (goods->SoldOut() || Door::IsPeakEnded()) return ShopPage::OnClickBuyItem(goods);
    GameUtils::PlaySound("click");
    GameNotice::ShowNotcie(notYet);
}

}  // namespace game
