#include "items/runes/rune_shop_window.h"

#include "content/attribute_texts.h"
#include "content/language_manager.h"
#include "core/game_setting.h"
#include "doors/gear.h"
#include "items/runes/rune_tip_window.h"
#include "kit/currency/currency_tip_window.h"
#include "kit/items/item_confirm_window.h"
#include "kit/items/item_looks.h"
#include "model/item/item_info.h"
#include "player/rune_store.h"
#include "player/team_manager.h"
#include "shops/shop_manager.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(RuneShopUI)
DEFINE_VIEW(RuneShopWindow)

void Door::OpenRuneShop() { UIManager::Instance()->OpenWindow<RuneShopWindow>(); }

void RuneShopUI::OnShow(const GoodsPtr& offer) {
    mSprIcon->setSprite(offer->Icon());
    mSprRare->setSprite(engine::join("zbk-", int(offer->Quality())));
    ShowQualityName(*mLabName, offer->Name(), int(offer->Quality()));
    mSprCost->setSprite(GameUtils::GetAttributeIcon(AttributeName::rune_point));
    ShowPrice(*mLabCost, offer->Price(), offer->Balance());
    mLabCount->setText(offer->Stock());
    mTrSoldOut->setActive(offer->SoldOut());
}

static ItemPtr itemOfRuneOffer(const ShopGoods& offer) {
    const ItemInfoPtr item = ItemInfo::NewItemInfo(offer.ItemID(), 1);
    if (item->ItemType() == ItemSubType::Rune) item->SetRune(int(offer.Quality()), 0, 0, 0);
    return item;
}

void RuneShopUI::OnClickRune() {
    GameUtils::PlaySound("click");
    const ItemPtr item = itemOfRuneOffer(*Data());
    item->ItemType() == ItemSubType::Rune ? Door::ShowRune(*item) : ShowIconTip(item);
}

void RuneShopUI::OnClickBuy() {
    GameUtils::PlaySound("click");
    const GoodsPtr offer = Data();
    if (!CanBuy(*offer)) return;
    const auto buy = [id = offer->ConfigID()] {
        GameUtils::PlaySound("ui_buy");
        ShopManager::Instance->BuyRuneShop(id);
    };
    if (GameSetting::ForbidShowRuneConfirm) return buy();
    GameNotice::ShowItemConfrimWindow({.type = ConfirmType::RuneShop,
                                       .item = itemOfRuneOffer(*offer),
                                       .currency = AttributeName::rune_point,
                                       .price = offer->Price(),
                                       .actionOk = buy});
}

void RuneShopWindow::OnRegisterEvent() {
    whileOpen += ShopManager::Instance->actionLoadRuneShop.add([this](std::int64_t rune) { OnLoadRuneShop(rune); });
    whileOpen += TeamManager::Instance->actionTeamPropertyChange.add([this](AttributeName name, int, int now) {
        if (name == AttributeName::rune_point) mLabCoin->setText(now);
    });
}

void RuneShopWindow::OnOpenWindow() {
    mLabTime->setText("");
    mSprCoin->setSprite(GameUtils::GetAttributeIcon(AttributeName::rune_point));
    mLabCoin->setText(TeamManager::Instance->RunePoint());
    ShopManager::Instance->QueryRuneShop();
}

void RuneShopWindow::OnLoadRuneShop(std::int64_t bought) {
    if (const RunePtr rune = TeamManager::Instance->runes->GetRune(bought))
        UIManager::Instance()->OpenWindowByParam<RuneTipWindow>({rune});
    std::vector<GoodsPtr> offers = ShopManager::Instance->RuneShopList().All();
    std::ranges::sort(offers, {}, [](const GoodsPtr& one) { return std::pair(-int(one->Quality()), one->ConfigID()); });
    mScroll->ShowList(offers, false);
}

void RuneShopWindow::OnUpdate() {
    constexpr int refreshesIn = 410119;
    ShopManager& shops = *ShopManager::Instance;
    renewal_.Show(
        mLabTime, shops.RuneShopRefreshTime(), [&shops] { shops.QueryRuneShop(); },
        "[ebebeb]" + LanguageManager::GetLanguage(refreshesIn) + "[-][eacda7]", "[-]");
}

void RuneShopWindow::OnClickCoin() {
    GameUtils::PlaySound("click");
    UIManager::Instance()->OpenWindowByParam<CurrencyTipWindow>(AttributeName::rune_point);
}

void RuneShopWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    Close();
}

}  // namespace game
