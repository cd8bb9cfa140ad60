#include "modes/seasonal/words/ziji_shop_page.h"

#include "content/language_manager.h"
#include "modes/seasonal/event_shop_infos.h"
#include "modes/seasonal/words/ziji_manager.h"
#include "player/team_manager.h"
#include "schema/tables/city_rows.wire.h"
#include "ui/notice/game_notice.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(ZijiShopUI)
DEFINE_VIEW(ZijiShopPage)

static bool isOwnedLook(const ZijiShopInfo& offer) {
    return offer.IsLook() && TeamManager::Instance->HasMainCityFlag(offer.ShopType);
}

void ZijiShopUI::OnInit() {
    mCityUI->actionClickCity2 = [this] {
        if (actionClickItem) actionClickItem(GoodsPtr(Data()));
    };
}

void ZijiShopUI::OnShow(const GoodsPtr& goods) {
    GoodsCell::OnShow(goods);
    const ZijiShopInfo& offer = ZijiShopInfo::Of(*goods);
    mCityUI->object().setActive(offer.IsLook());
    if (offer.IsLook()) mCityUI->SetInfo(offer.ShopType, offer.Cost(), offer.PriceType);
}

void ZijiShopPage::OnRegisterEvent() {
    whileOpen += ZijiManager::Instance->actionLoadShop.add([this] { RefreshUI(); });
    whileOpen += FollowBalance(AttributeName::money);
    whileOpen += TeamManager::Instance->actionItemUpdate.add([this](const ItemInfoPtr&, int) { mChooser->Add(0); });
}

void ZijiShopPage::OnOpenPage() {
    DiscountShopPage::OnOpenPage();
    RefreshUI();  // the query may be held back
}

const GoodsList& ZijiShopPage::Goods() const { return ZijiManager::Instance->ShopList; }
void ZijiShopPage::Query() { ZijiManager::Instance->QueryShop(); }

void ZijiShopPage::ShowTip() {
    constexpr int buy = 1, bought = 410617;
    DiscountShopPage::ShowTip();
    if (!Chosen()) return;
    const ZijiShopInfo& offer = ZijiShopInfo::Of(*Chosen());
    labBuyBtn->setText(LanguageManager::GetLanguage(isOwnedLook(offer) ? bought : buy));
    if (offer.IsLook()) showLook(offer.ShopType);
}

void ZijiShopPage::showLook(int look) {
    constexpr int cityLook = 410806, aboutCityLooks = 410807;
    const auto* data = row<MainCityData>(look);
    mSprIcon->setSprite(data ? data->icon : "");
    mSprIconFrame->setSprite("");
    labName->setText(LanguageManager::GetLanguage(cityLook));
    labDes->setText(LanguageManager::GetLanguage(aboutCityLooks));
    mLabType->setText("");
}

void ZijiShopPage::OnClickBuyOffer() {
    constexpr int alreadyOwned = 3356;
    if (!Chosen() || Chosen()->SoldOut() || !isOwnedLook(ZijiShopInfo::Of(*Chosen()))) return OnClickBuy();
    GameUtils::PlaySound("click");
    GameNotice::ShowNotcie(alreadyOwned);
}

void ZijiShopPage::Buy(const ShopGoods& goods, int count) {
    constexpr int buyTheLook = 3337;
    const auto buy = [offer = goods.ConfigID(), count] { ZijiManager::Instance->ShopBuy(offer, count); };
    if (!ZijiShopInfo::Of(goods).IsLook()) return buy();
    GameNotice::ShowConfrimWindow(buyTheLook, buy, {}, {std::to_string(goods.DisCountPrice())});
}

}  // namespace game
