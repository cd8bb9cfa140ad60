#include "shops/pages/shop_page.h"

#include "content/language_manager.h"
#include "core/session.h"
#include "player/team_manager.h"
#include "shops/shop_goods.h"
#include "ui/motion/slide.h"
#include "ui/notice/game_notice.h"
#include "ui/widget_helpers.h"

namespace game {

// ---- ShopPage

void ShopPage::OnInitPage() {
    PlaceX(mTrLeft, hiddenLeft);
    view.Bind(
        {mScroll, mTrSelect, labName, labDes, mLabType, {mSprIcon, mSprIconFrame, mSprRare}},
        [this](const GoodsPtr& goods) { OnClickItem(goods); },
        [this](const GoodsPtr& goods) { OnClickBuyItem(goods); });
}

void ShopPage::OnOpenPage() {
    view.Choose(nullptr);
    mScroll->ResetPosition();
    SlideX(mTrLeft, 0);
    PlaceX(mTrRight, hiddenRight);
    Query();
}

void ShopPage::OnClosePage() {
    SlideX(mTrLeft, hiddenLeft);
    SlideX(mTrRight, hiddenRight);
}

void ShopPage::OnUpdate() {
    if (Session::isUpdateFrame) ShowTime();
}

void ShopPage::ShowTime() {
    constexpr int refreshesIn = 410119;
    renewal_.Show(
        mLabTime, RenewalTime(), [this] { AskForRenewal(); },
        "[d0baa0]" + LanguageManager::GetLanguage(refreshesIn) + "[-][39e12f]", "[-]");
}

void ShopPage::RefreshUI() {
    std::vector<GoodsPtr> goods = Goods().All();
    std::ranges::stable_sort(goods, [this](const GoodsPtr& a, const GoodsPtr& b) { return Before(*a, *b); });
    view.ShowList(std::move(goods), true);
    if (Chosen())
        ShowTip();
    else
        ChooseFirst();
}

void ShopPage::ChooseFirst() { Choose(view.Listed().empty() ? nullptr : view.Listed().front()); }

void ShopPage::Choose(const GoodsPtr& goods) {
    view.Choose(goods);
    ShowTip();
}

void ShopPage::ShowTip() { SlideX(mTrRight, Chosen() ? 0 : hiddenRight()); }

void ShopPage::OnClickItem(const GoodsPtr& goods) { Choose(goods == Chosen() ? nullptr : goods); }

void ShopPage::OnClickBuyItem(const GoodsPtr& goods) { TryBuy(*goods, 1); }

void ShopPage::TryBuy(const ShopGoods& goods, int count) {
    const bool allowed = CanBuy(goods);
    GameUtils::PlaySound(allowed ? "ui_buy" : "click");
    if (allowed && count > 0) Buy(goods, count);
}

// ---- AmountShopPage

void AmountShopPage::OnOpenPage() {
    amountOf_ = 0;
    ShopPage::OnOpenPage();
}

// A list that comes late leaves the amount as it was chosen.
void AmountShopPage::ShowTip() {
    const int chosen = Chosen() ? Chosen()->ConfigID() : 0;
    if (std::exchange(amountOf_, chosen) == chosen && Chosen()) return mChooser->Follow(Chosen());
    mChooser->Show(Chosen());
    ShopPage::ShowTip();
}

void AmountShopPage::OnClickBuy() {
    if (!Chosen()) return;
    TryBuy(*Chosen(), mChooser->Count());
    if (!AmountOutlastsPurchase()) mChooser->Spend();
}

// ---- EventShopPage

engine::Subscription EventShopPage::FollowBalance(AttributeName currency) {
    return TeamManager::Instance->actionTeamPropertyChange.add([this, currency](AttributeName name, int, int) {
        if (name == currency) mChooser->Add(0);
    });
}

// ---- TileShopPage

bool TileShopPage::Before(const ShopGoods& a, const ShopGoods& b) const {
    const auto rank = [](const ShopGoods& goods) {
        return std::tuple(-int(goods.Quality()), goods.ItemType() != ItemSubType::Partner, goods.ConfigID());
    };
    return rank(a) < rank(b);
}

void TileShopPage::OnClickItem(const GoodsPtr& goods) {
    constexpr int soldOut = 3014;
    if (goods->SoldOut()) return GameNotice::ShowNotcie(soldOut);
    ShopPage::OnClickItem(goods);
}

}  // namespace game
