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
    goods_ = std::move(goods);
    if (goods_) {
        labPrice->setText(goods_->Cost());
        for (const auto& icon : mSprPrices) icon->setSprite(GameUtils::GetAttributeIcon(goods_->Currency()));
    }
    SetCount(1);
}

void AmountChooser::Follow(GoodsPtr goods) {
    const bool same =
        goods && goods_ && goods->ConfigID() == goods_->ConfigID() && goods->Currency() == goods_->Currency();
    if (!same || spent_) return Show(std::move(goods));
    goods_ = std::move(goods);
    Clamp();
}

void AmountChooser::SetCount(int count) {
    spent_ = false;
    mNowCount = goods_ && !goods_->SoldOut() ? std::max(count, 1) : 0;
    const std::int64_t total = mNowCount ? std::int64_t(mNowCount) * goods_->Cost() : 0;
    mInputNum->setQuietly(std::to_string(mNowCount));
    mLabSumPrice->setText(Utils::WithThousands(total));
    mLabSumPrice->setColor(mNowCount && goods_->Balance() < total ? lossColor : Color());
}

void AmountChooser::Add(int step) {
    constexpr int soldOut = 3014, notSoMany = 3016;
    if (!goods_) return;
    const std::int64_t wanted = std::int64_t(mNowCount) + step;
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
    const int inStock = goods_->LeftCount() < 0 ? mNowCount : std::min(mNowCount, goods_->LeftCount());
    const bool spent = spent_;
    SetCount(std::min(inStock, Affordable()));
    spent_ = spent;  // the player didn't choose it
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
    int count = mNowCount;  // stays when the number is too long to read
    std::from_chars(typed.data(), typed.data() + typed.size(), count);
    SetCount(count);
}

}  // namespace game
