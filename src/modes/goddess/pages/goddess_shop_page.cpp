#include "modes/goddess/pages/goddess_shop_page.h"

#include "content/language_manager.h"
#include "modes/goddess/goddess_manager.h"

namespace game {

DEFINE_VIEW(GoddessShopPage)

void GoddessShopPage::OnRegisterEvent() {
    whileOpen += GoddessManager::Instance->onGoddessShopBuyAck.add([this] { RefreshUI(); });
    whileOpen += GoddessManager::Instance->onGoddessShopAck.add([this] { RefreshUI(); });
}

const GoodsList& GoddessShopPage::Goods() const { return GoddessManager::Instance->ShopList; }
void GoddessShopPage::Query() { GoddessManager::Instance->GoddessShop(); }
void GoddessShopPage::Buy(const ShopGoods& goods, int count) {
    GoddessManager::Instance->ShopBuy(goods.ConfigID(), count);
}
std::int64_t GoddessShopPage::RenewalTime() const { return GoddessManager::Instance->RefreshTime; }
void GoddessShopPage::AskForRenewal() {
    GoddessManager::Instance->QueryGoddess();
    Query();
}

bool GoddessShopPage::Before(const ShopGoods& a, const ShopGoods& b) const {
    return std::pair(a.Quality(), a.ConfigID()) > std::pair(b.Quality(), b.ConfigID());
}

void GoddessShopPage::ShowTip() {
    using LanguageManager::GetLanguage;
    constexpr int buyMoreText = 410730, floorText = 410628;
    AmountShopPage::ShowTip();
    const GoddessManager& tower = *GoddessManager::Instance;
    const bool byFloors = Chosen() && static_cast<const GoddessShopInfo&>(*Chosen()).TotalCount < 1;
    const GoddessData* next = byFloors ? tower.GetShopData() : nullptr;
    mLabTip2->setText(next ? GetLanguage(buyMoreText, GetLanguage(floorText, next->id),
                                         next->buyCount - tower.MaxLevelData()->buyCount)
                           : "");
}

}  // namespace game
