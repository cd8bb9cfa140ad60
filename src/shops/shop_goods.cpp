/*
 * Gives shop entries their item's looks and the player's balance, and keeps them in lists that are
 * searched by id. An entry joins its shop terms to an item made when it is constructed. Loading a
 * list replaces its entries, while a purchase changes the stock of one in place. The check before
 * a purchase relies on the virtual stock, cost and balance, so a shop changes its outcome by
 * overriding those.
 */
#include "shops/shop_goods.h"

#include <algorithm>

#include "model/item/item_info.h"
#include "player/team_manager.h"
#include "ui/notice/currency_shortage.h"
#include "ui/notice/game_notice.h"

namespace game {

// The item may come out null; the getters below don't check, so HasItem() must be asked first, as
// MakeGoods does.
ShopGoods::ShopGoods(const Terms& terms, int count)
    : count(count), terms_(terms), item_(ItemInfo::NewItemInfo(terms.item, 1)) {}

int ShopGoods::Balance() const { return TeamManager::Instance->GetTeamAttribute(Currency()); }

std::string ShopGoods::Name() const { return item_->Name(); }
std::string ShopGoods::Des() const { return item_->Des(); }
std::string ShopGoods::Icon() const { return item_->Icon(); }
ItemSubType ShopGoods::ItemType() const { return item_->ItemType(); }
int ShopGoods::Value() const { return item_->Value(); }
QualityType ShopGoods::Quality() const { return item_->Quality(); }
std::string ShopGoods::IconFrame() const { return item_->IconFrame(); }

std::string ShopGoods::Stock() const { return LeftCount() < 0 ? "∞" : std::to_string(LeftCount()); }

std::string ShopGoods::QualityIcon() const {
    if (ItemType() == ItemSubType::Partner) return FrameOf("qiyue-k");
    return FrameOf(ItemType() == ItemSubType::PartnerCard ? "yp-k" : "zbk-");
}

void GoodsList::Load(const std::vector<NFMsg::MsgShopItem>& items, const Make& make) {
    Clear();
    for (const NFMsg::MsgShopItem& one : items)
        if (GoodsPtr goods = make(one)) Add(std::move(goods));
}

// With duplicate ids the first entry wins.
GoodsPtr GoodsList::Find(int id) const {
    const auto found = std::ranges::find(all_, id, &ShopGoods::ConfigID);
    return found == all_.end() ? nullptr : *found;
}

GoodsPtr GoodsList::SetLeft(int id, int left) {
    const GoodsPtr goods = Find(id);
    if (goods) goods->SetLeftCount(left);
    return goods;
}

bool GoodsList::HasInStock(int item) const {
    return std::ranges::any_of(all_,
                               [item](const GoodsPtr& one) { return one->ItemID() == item && !one->SoldOut(); });
}

bool CanBuy(const ShopGoods& goods) {
    constexpr int soldOut = 3014;
    // Stock comes before money, so a sold-out entry never leads to the shortage message. Unlimited
    // stock is -1 and passes.
    if (goods.SoldOut())
        GameNotice::ShowNotcie(soldOut);
    else if (goods.Balance() < goods.Cost())
        GameUtils::OnCurrencyNotEnough(goods.Currency());
    else
        return true;
    return false;
}

}  // namespace game
