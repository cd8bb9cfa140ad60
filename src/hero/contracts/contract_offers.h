// What the shops of hero contracts and of hero cards share: the cell, the countdown and the purchase.
#pragma once
#include "shops/shop_goods.h"
#include "ui/countdown.h"
#include "ui/widgets/scroll_cell.h"

namespace game {

class ContractCell : public ScrollCell<GoodsPtr> {
public:
    DECLARE_VIEW(ContractCell)
    UI(Sprite, mSprIcon)
    UI(Sprite, mSprRare)
    UI(Label, mLabCost)
    UI(Label, mLabCount)
    UI(Sprite, mSprCost)
    UI(Node, mTrNone)  // sold out
    UI_ON(OnClickItem)
    engine::ui::Callback<const GoodsPtr&> actionClickItem;
    void OnShow(const GoodsPtr& offer) override;
};

// In OnUpdate: the countdown to new offers, and the question for them.
void ShowRefreshTime(Countdown& renewal, engine::ui::Label& label, std::int64_t refreshTime, const Countdown::Ask& ask);

ItemInfoPtr HeroCoin();                                              // what the tavern's contracts cost
std::string PriceIcon(AttributeName currency);                       // none: the hero coin's
bool CanBuyContract(const ShopGoods& offer);                         // tells the player why not
void AskAndBuy(const ShopGoods& offer, std::function<void()> send);  // after that check and a question

}  // namespace game
