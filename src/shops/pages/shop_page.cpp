#include "shops/pages/shop_page.h"

#include "content/language_manager.h"
#include "core/session.h"
#include "core/sign_in_reset.h"
#include "doors/shops.h"
#include "player/team_manager.h"
#include "shops/shop_goods.h"
#include "ui/motion/slide.h"
#include "ui/notice/game_notice.h"
#include "ui/widget_helpers.h"

namespace game {

static int soughtGoods = 0;
static const SignInReset forgetsWhatWasSought([] { soughtGoods = 0; });
void Door::SeekGoods(int item) { soughtGoods = item; }

// ---- ShopPage

void ShopPage::OnInitPage() {
    PlaceX(mTrLeft, hiddenLeft);
    PlaceX(mTrRight, hiddenRight);
    view.Bind(
        {mScroll, mTrSelect, labName, labDes, mLabType, {mSprIcon, mSprIconFrame, mSprRare}},
        [this](const GoodsPtr& goods) { OnClickItem(goods); },
        [this](const GoodsPtr& goods) { OnClickBuyItem(goods); });
}

void ShopPage::OnOpenPage() {
    SlideX(mTrLeft, 0);
    if (!IsRecovery()) {
        mScroll->ResetPosition();
        sought_ = std::exchange(soughtGoods, 0);
    }
    ShowTip();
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
    view.ShowList(std::move(goods), false);
    ShowTip();
    if (view.Undecided() && !view.Listed().empty()) ChooseFirst();
}

void ShopPage::ChooseFirst() {
    const auto& goods = view.Listed();
    const auto sought = std::ranges::find_if(
        goods, [this](const GoodsPtr& one) { return sought_ != 0 && one && one->ItemID() == sought_; });
    Choose(sought == goods.end() ? goods.front() : *sought);
}

void ShopPage::Choose(const GoodsPtr& goods) {
    view.Choose(goods);
    ShowTip();
}

void ShopPage::ShowTip() { SlideX(mTrRight, Chosen() ? 0 : hiddenRight()); }

void ShopPage::OnClickItem(const GoodsPtr& goods) { Choose(goods == Chosen() ? nullptr : goods); }

void ShopPage::OnClickBuyItem(const GoodsPtr& goods) { TryBuy(*goods, 1); }

bool ShopPage::TryBuy(const ShopGoods& goods, int count) {
    const bool allowed = CanBuy(goods);
    GameUtils::PlaySound(allowed ? "ui_buy" : "click");
    if (allowed && count > 0) Buy(goods, count);
    return allowed;
}

// ---- AmountShopPage

void AmountShopPage::Choose(const GoodsPtr& goods) {
    mChooser->Show(goods);
    ShopPage::Choose(goods);
}

void AmountShopPage::ShowTip() {
    mChooser->Follow(Chosen());
    ShopPage::ShowTip();
}

void AmountShopPage::OnClickBuy() {
    const GoodsPtr goods = Chosen();
    if (goods && TryBuy(*goods, mChooser->Count()) && !AmountOutlastsPurchase()) mChooser->Spend();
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
