#include "shops/pages/amount_chooser.h"

#include <charconv>

#include "content/attribute_texts.h"
#include "core/text_format.h"
#include "shops/shop_goods.h"
#include "ui/change_colors.h"
#include "ui/notice/currency_shortage.h"
#include "ui/notice/game_notice.h"
#include "ui/widget_helpers.h"
#include "ui/widgets/long_press_helper.h"

namespace game {

DEFINE_VIEW(AmountChooser)

void AmountChooser::onCreated() {
    LongPressHelper::Get(mGoAdd, [this](Node&, int step) { Add(step); });
    LongPressHelper::Get(mGoSub, [this](Node&, int step) { Add(-step); });
}

void AmountChooser::Show(GoodsPtr goods) {
    amount_.BeginAnew();
    Follow(std::move(goods));
}

void AmountChooser::Follow(GoodsPtr goods) {
    goods_ = std::move(goods);
    if (!goods_) return showCount();
    labPrice->setText(goods_->Cost());
    for (const auto& icon : mSprPrices) icon->setSprite(GameUtils::GetAttributeIcon(goods_->Currency()));
    const bool same = amount_->goods == goods_->ConfigID() && amount_->currency == goods_->Currency();
    if (!same || amount_->spent) amount_ = {goods_->ConfigID(), goods_->Currency()};
    Clamp();
}

void AmountChooser::Spend() { amount_->spent = true; }

int AmountChooser::Count() const { return goods_ && !goods_->SoldOut() ? std::max(amount_->count, 1) : 0; }

void AmountChooser::SetCount(int count) {
    amount_->count = count;
    amount_->spent = false;
    showCount();
}

void AmountChooser::showCount() {
    const int count = Count();
    const std::int64_t total = count ? std::int64_t(count) * goods_->Cost() : 0;
    mInputNum->setQuietly(std::to_string(count));
    mLabSumPrice->setText(Utils::WithThousands(total));
    mLabSumPrice->setColor(count && goods_->Balance() < total ? lossColor : Color());
}

void AmountChooser::Add(int step) {
    constexpr int soldOut = 3014, notSoMany = 3016;
    if (!goods_) return;
    const std::int64_t wanted = std::int64_t(Count()) + step;
    if (step > 0) {
        if (goods_->SoldOut()) return GameNotice::ShowNotcie(soldOut);
        if (goods_->Balance() < wanted * goods_->Cost()) return GameUtils::OnCurrencyNotEnough(goods_->Currency());
        if (goods_->LeftCount() > 0 && wanted > goods_->LeftCount()) return GameNotice::ShowNotcie(notSoMany);
    }
    SetCount(int(std::min<std::int64_t>(wanted, std::numeric_limits<int>::max())));
}

int AmountChooser::Affordable() const {
    if (goods_->Cost() > 0) return goods_->Balance() / goods_->Cost();
    return freeGoodsOneByOne ? 1 : std::numeric_limits<int>::max();
}

int AmountChooser::Most() const {
    constexpr int withoutEnd = 99;
    const int stock = goods_->LeftCount() < 0 ? withoutEnd : goods_->LeftCount();
    return std::min(stock, Affordable());
}

void AmountChooser::Clamp() {
    if (!goods_) return;
    const int inStock = goods_->LeftCount() < 0 ? Count() : std::min(Count(), goods_->LeftCount());
    amount_->count = std::min(inStock, Affordable());
    showCount();
}

void AmountChooser::OnClickMin() {
    if (!goods_) return;
    GameUtils::PlaySound("click");
    SetCount(1);
}

void AmountChooser::OnClickMax() {
    if (!goods_) return;
    GameUtils::PlaySound("click");
    if (CanBuy(*goods_)) SetCount(Most());
}

void AmountChooser::OnInputChange() {
    const std::string typed = mInputNum->text();
    if (typed.empty()) return;
    int count = Count();  // stays when the number is too long to read
    std::from_chars(typed.data(), typed.data() + typed.size(), count);
    SetCount(count);
}

}  // namespace game
