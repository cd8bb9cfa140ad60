#include "modes/tower/pages/jialan_shop_page.h"

#include "content/language_manager.h"
#include "modes/tower/jialan_window.h"

namespace game {

DEFINE_VIEW(JiaLanShopUI)
DEFINE_VIEW(JiaLanShopPage)

static const JiaLanShopInfo& towerGoods(const ShopGoods& goods) { return static_cast<const JiaLanShopInfo&>(goods); }

void JiaLanShopPage::OnRegisterEvent() {
    whileOpen += JiaLanManager::Instance->actionLoadShop.add([this] { RefreshUI(); });
}

const GoodsList& JiaLanShopPage::Goods() const { return JiaLanManager::Instance->ShopList; }
void JiaLanShopPage::Query() { JiaLanManager::Instance->QueryShop(); }
void JiaLanShopPage::Buy(const ShopGoods& goods, int count) {
    JiaLanManager::Instance->ShopBuy(goods.ConfigID(), count);
}
std::int64_t JiaLanShopPage::RenewalTime() const { return JiaLanManager::Instance->RefreshTime(); }
void JiaLanShopPage::AskForRenewal() {
    JiaLanManager::Instance->JiaLanQuery();
    Query();
}

bool JiaLanShopPage::Before(const ShopGoods& a, const ShopGoods& b) const {
    const auto rank = [](const ShopGoods& one) {
        return std::tuple(towerGoods(one).PriceType, one.Quality(), one.ConfigID());
    };
    return rank(a) > rank(b);
}

void JiaLanShopPage::ChooseFirst() {
    if (JiaLanStage::itemId < 1) return EventShopPage::ChooseFirst();
    const auto linked = std::ranges::find(view.Listed(), JiaLanStage::itemId, &ShopGoods::ItemID);
    if (linked == view.Listed().end()) return;
    JiaLanStage::itemId = 0;
    Choose(*linked);
}

void JiaLanShopPage::ShowTip() {
    using LanguageManager::GetLanguage;
    constexpr int buyFromText = 410723, buyMoreText = 410730;
    EventShopPage::ShowTip();
    const JiaLanManager& tower = *JiaLanManager::Instance;
    const JiaLanData* now = Chosen() && towerGoods(*Chosen()).TotalCount == 0 ? tower.MaxLevelData() : nullptr;
    const JiaLanData* next = now ? tower.GetShopData() : nullptr;
    const bool barred = now && now->buyCount <= 0;
    const std::string floor = next ? JiaLanManager::GetLayerStr(next->id) : "";
    mTrBuy->setActive(!barred);
    mLabTip->setText(next && barred ? GetLanguage(buyFromText, floor) : "");
    mLabTip2->setText(next && !barred ? GetLanguage(buyMoreText, floor, next->buyCount - now->buyCount) : "");
}

}  // namespace game
