#include "hero/contracts/contract_offers.h"

#include "content/attribute_texts.h"
#include "content/language_manager.h"
#include "core/session.h"
#include "doors/items.h"
#include "model/item/item_info.h"
#include "schema/tables/client_rows.wire.h"
#include "ui/change_colors.h"
#include "ui/notice/currency_shortage.h"
#include "ui/notice/game_notice.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(ContractCell)

void ContractCell::OnShow(const GoodsPtr& offer) {
    mSprIcon->setSprite(offer->Icon());
    mSprRare->setSprite(offer->QualityIcon());
    mTrNone->setActive(offer->SoldOut());
    mLabCost->setText(offer->Price());
    mLabCost->setColor(offer->Balance() < offer->Price() ? lossColor : engine::Color());
    mLabCount->setText(offer->Stock());
    mLabCount->setColor(offer->SoldOut() ? lossColor : engine::Color());
    mSprCost->setSprite(PriceIcon(offer->Currency()));
}

void ContractCell::OnClickItem() {
    GameUtils::PlaySound("click");
    actionClickItem(GoodsPtr(Data()));
}

void ShowRefreshTime(Countdown& renewal, engine::ui::Label& label, std::int64_t refreshTime,
                     const Countdown::Ask& ask) {
    constexpr int textRefreshesIn = 410119;
    if (!Session::isUpdateFrame) return;
    renewal.Show(&label, refreshTime, ask, "[ebebeb]" + LanguageManager::GetLanguage(textRefreshesIn) + "[-][eacda7]",
                 "[-]");
}

ItemInfoPtr HeroCoin() { return ItemInfo::NewItemInfo(GameParamData::Instance.partnerCoin, 1); }

std::string PriceIcon(AttributeName currency) {
    if (currency != AttributeName::None) return GameUtils::GetAttributeIcon(currency);
    const ItemInfoPtr coin = HeroCoin();
    return coin ? coin->Icon() : "";
}

bool CanBuyContract(const ShopGoods& offer) {
    constexpr int soldOut = 3016, notEnough = 3035;
    if (offer.SoldOut()) {
        GameNotice::ShowNotcie(soldOut);
    } else if (offer.Balance() >= offer.Price()) {
        return true;
    } else if (offer.Currency() != AttributeName::None) {
        GameUtils::OnCurrencyNotEnough(offer.Currency());
    } else if (const ItemInfoPtr coin = HeroCoin()) {
        GameNotice::ShowNotcie(notEnough, coin->Name());
        Door::OpenItem(coin);
    }
    return false;
}

void AskAndBuy(const ShopGoods& offer, std::function<void()> send) {
    constexpr int reallyBuy = 3100;
    if (!CanBuyContract(offer)) return;
    const auto buy = [send = std::move(send)] {
        GameUtils::PlaySound("ui_buy");
        send();
    };
    GameNotice::ShowConfrimWindow(reallyBuy, buy, {}, {offer.Name()});
}

}  // namespace game
