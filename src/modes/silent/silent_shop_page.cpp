#include "modes/silent/silent_shop_page.h"

#include "content/language_manager.h"
#include "modes/silent/silent_manager.h"
#include "player/team_manager.h"
#include "schema/tables/silent_rows.wire.h"
#include "shops/shop_manager.h"

namespace game {
namespace {

const SilentShopInfo& silentOffer(const ShopGoods& goods) { return static_cast<const SilentShopInfo&>(goods); }

bool waitsForFirstAllowance(const SilentShopInfo& offer) {
    const SilentData* reached = SilentManager::Instance->MaxLevelData();
    return offer.TotalCount() <= 0 && reached && reached->buyCount == 0;
}

// None: it may be bought.
std::optional<std::string> refusalOf(const SilentShopInfo& offer) {
    constexpr int needsLevel = 24, needsFloor = 410724;
    if (offer.NeedLevel() > TeamManager::Instance->Level())
        return LanguageManager::GetLanguage(needsLevel, offer.NeedLevel());
    if (!waitsForFirstAllowance(offer)) return {};
    const SilentData* first = SilentManager::Instance->GetShopData();
    return first ? LanguageManager::GetLanguage(needsFloor, first->id) : "";
}

std::string nextAllowance(const SilentShopInfo& offer) {
    constexpr int moreAtFloor = 410730, floorName = 410628;
    const SilentData* reached = SilentManager::Instance->MaxLevelData();
    const SilentData* next = SilentManager::Instance->GetShopData();
    if (offer.TotalCount() != 0 || !reached || !next) return "";
    return LanguageManager::GetLanguage(moreAtFloor, LanguageManager::GetLanguage(floorName, next->id),
                                        next->buyCount - reached->buyCount);
}

}  // namespace

DEFINE_VIEW(SilentShopPage)

void SilentShopPage::OnRegisterEvent() {
    whileOpen += ShopManager::Instance->actionLoadSilentShop.add([this] { RefreshUI(); });
}

const GoodsList& SilentShopPage::Goods() const { return ShopManager::Instance->SilentShopList(); }
void SilentShopPage::Query() {
    SilentManager::Instance->QuerySilent();  // what may be bought, and paid
    ShopManager::Instance->QuerySilentShop();
}

void SilentShopPage::Buy(const ShopGoods& goods, int count) {
    ShopManager::Instance->BuySilentShop(goods.ConfigID(), count);
}

bool SilentShopPage::Before(const ShopGoods& a, const ShopGoods& b) const {
    const auto rank = [](const SilentShopInfo& offer) {
        const bool barred = offer.NeedLevel() > TeamManager::Instance->Level() || offer.SoldOut();
        const bool unpayable = waitsForFirstAllowance(offer) || offer.Price() > offer.Balance();
        return std::tuple(barred, unpayable, -int(offer.Quality()), -offer.ConfigID());
    };
    return rank(silentOffer(a)) < rank(silentOffer(b));
}

void SilentShopPage::OnClickBuyItem(const GoodsPtr& goods) {
    refusalOf(silentOffer(*goods)) ? Choose(goods) : AmountShopPage::OnClickBuyItem(goods);  // the details say why
}

std::int64_t SilentShopPage::RenewalTime() const { return ShopManager::Instance->SilentShopTime(); }

void SilentShopPage::ShowTip() {
    AmountShopPage::ShowTip();
    if (!Chosen()) return;
    const std::optional<std::string> refusal = refusalOf(silentOffer(*Chosen()));
    mTrBuy->setActive(!refusal);
    mLabTip->setText(refusal.value_or(""));
    mLabTip->object().setActive(refusal && !refusal->empty());
    mSprTip->setWidth(mLabTip->width() + 50);
    mLabTip2->setText(refusal ? "" : nextAllowance(silentOffer(*Chosen())));
}

}  // namespace game
