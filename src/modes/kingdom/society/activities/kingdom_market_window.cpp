#include "modes/kingdom/society/activities/kingdom_market_window.h"

#include <algorithm>

#include "content/language_manager.h"
#include "core/scene_helpers.h"
#include "core/session.h"
#include "doors/kingdom.h"
#include "kit/currency/currency_window.h"
#include "modes/kingdom/kingdom_manager.h"
#include "modes/kingdom/society/kingdom_markets.h"
#include "modes/kingdom/society/kingdom_widgets.h"
#include "modes/kingdom/week.h"
#include "player/team_manager.h"
#include "schema/tables/kingdom_rows.wire.h"
#include "ui/motion/slide.h"
#include "ui/notice/game_notice.h"
#include "ui/notice/help.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {
namespace {

constexpr float goodsHidden = -940, detailsHidden = 660;
constexpr int needsLevelText = 410141, strongholdShopText = 65255;

KingdomMarkets& kingdomMarkets() { return *KingdomManager::Instance->markets; }

const KingdomMarketInfo* ofKingdom(const GoodsPtr& goods) {
    return dynamic_cast<const KingdomMarketInfo*>(goods.get());
}
const StrongholdMarketInfo* ofStronghold(const GoodsPtr& goods) {
    return dynamic_cast<const StrongholdMarketInfo*>(goods.get());
}

std::vector<GoodsPtr> inFullRows(std::vector<GoodsPtr> goods) {
    constexpr int columns = 5, leastRows = 3;
    goods.resize(std::size_t(Utils::GetRowLimitCount(int(goods.size()), columns, leastRows)));
    return goods;
}

CurrencyType barOf(KingdomMarketWindow::Page page) {
    return page == KingdomMarketWindow::Page::kingdom ? CurrencyType::KingdomMarket : CurrencyType::Stronghold;
}

}  // namespace

DEFINE_VIEW(KingdomMarketUI)
DEFINE_VIEW(StrongholdMarketCell)
DEFINE_VIEW(KingdomMarketWindow)

using LanguageManager::GetLanguage;

void Door::OpenKingdomMarket() { UIManager::Instance()->OpenWindowByParam<KingdomMarketWindow>({}, true); }

// ---- the tiles

void KingdomMarketUI::OnShow(const GoodsPtr& goods) {
    constexpr int needsShopLevelText = 65254;
    const KingdomMarketInfo* info = ofKingdom(goods);
    const bool locked = info && info->IsLocked(), offered = info && !locked;
    mSprGround->setSprite(locked ? "ybzl-sdd2" : "ybzl-sdd");
    mLabLock->setText(locked ? GetLanguage(needsShopLevelText, info->NeedLevel) : "");
    tr->setActive(offered);
    offered ? GoodsTile::OnShow(goods) : RefreshSelect();
}

void StrongholdMarketCell::OnShow(const GoodsPtr& goods) {
    constexpr int rankText = 92, lastRank = 3;
    const StrongholdMarketInfo* info = ofStronghold(goods);
    tr->setActive(info);
    mLabNeedLevel->object().setActive(info && !info->LevelAllows());
    mLabNeedRank->object().setActive(info && info->NeedRank < lastRank);
    if (!info) return RefreshSelect();
    mLabNeedLevel->setText(GetLanguage(needsLevelText, info->NeedLevel));
    mLabNeedRank->setText(GetLanguage(rankText, info->NeedRank));
    GoodsTile::OnShow(goods);
    if (!info->RankAllows()) GameUtils::setGrey(tr, true);
}

// ---- the window

void KingdomMarketWindow::OnInitWindow() {
    SetUIFlag(UIFlagType::FullScreen);
    PlaceX(mTrLeft, goodsHidden);
    PlaceX(mTrRight, detailsHidden);
    const auto tapped = [this](const GoodsPtr& goods) { OnClickItem(goods); };
    const GoodsIconWidgets icon{mSprIcon, mSprIconFrame, mSprRare};
    kingdomView_.Bind({mScroll, nullptr, labName, labDes, mLabType, icon}, tapped);
    strongholdView_.Bind({mScrollStronghold, nullptr, labName, labDes, mLabType, icon}, tapped);
}

void KingdomMarketWindow::OnOperateRelatedWindow() { CurrencyWindow::OpenFor(*this, barOf(curPage)); }

void KingdomMarketWindow::OnRegisterEvent() {
    whileOpen += kingdomMarkets().actionLoadMarket.add([this] { RefreshShop(); });
    whileOpen += kingdomMarkets().actionQueryStrongholdMarket.add([this] { RefreshStrongholdShop(); });
    whileOpen += TeamManager::Instance->actionTeamPropertyChange.add([this](AttributeName name, int, int) {
        if (name == AttributeName::stronghold_point) RefreshDot();
    });
}

void KingdomMarketWindow::OnOpenWindow() {
    SlideX(mTrLeft, 0);
    mScroll->ResetPosition();
    query(curPage);
}

void KingdomMarketWindow::OnCloseWindow() {
    kingdomView_.Choose(nullptr);
    mChooser->Show(nullptr);
    PlaceX(mTrLeft, goodsHidden);
    PlaceX(mTrRight, detailsHidden);
}

void KingdomMarketWindow::OnUpdate() {
    constexpr int refreshesInText = 410119;
    if (!Session::isUpdateFrame) return;
    const std::int64_t renewal = curPage == Page::kingdom ? kingdomMarkets().MarketTime() : nextWeek;
    renewal_.Show(
        labTime, renewal, [this] { query(curPage); }, "[d0baa0]" + GetLanguage(refreshesInText) + "[-][39e12f]", "[-]");
}

// ---- the pages

void KingdomMarketWindow::query(Page page) {
    constexpr int kingdomShopText = 45029;
    curPage = page;
    nextWeek = NextMonday();
    page == Page::kingdom ? kingdomMarkets().QueryMarket() : kingdomMarkets().StrongholdMarketQuery();
    nameLabel->setText(page == Page::kingdom
                           ? GetLanguage(kingdomShopText, KingdomManager::Instance->Limits().shopLevel)
                           : GetLanguage(strongholdShopText));
    PlaceHelpAfter(tipTrans, *nameLabel);
    RefreshDot();
    SlideX(mTrRight, detailsHidden);
}

void KingdomMarketWindow::OnClickKingdomPage() {
    GameUtils::PlaySound("page");
    query(Page::kingdom);
}

void KingdomMarketWindow::OnClickStrongholdPage() {
    GameUtils::PlaySound("page");
    query(Page::stronghold);
}

void KingdomMarketWindow::showPage(Page page) {
    curPage = page;
    trKingdomPage->setActive(page == Page::kingdom);
    trStrongholdPage->setActive(page == Page::stronghold);
    RefreshPageBtns();
    RefreshDot();
    if (auto* bar = UIManager::Instance()->FindWindow<CurrencyWindow>()) bar->SetType(barOf(page));
}

void KingdomMarketWindow::RefreshShop() {
    if (curPage != Page::kingdom) return;
    showPage(Page::kingdom);
    const std::vector<GoodsPtr> goods = kingdomMarkets().MarketList();
    kingdomView_.ShowList(inFullRows(goods), false);
    const auto first =
        std::ranges::find_if(goods, [](const GoodsPtr& one) { return !one->SoldOut() && !ofKingdom(one)->IsLocked(); });
    if (!kingdomView_.Chosen() && first != goods.end()) kingdomView_.Choose(*first);
    ShowTip();
}

void KingdomMarketWindow::RefreshStrongholdShop() {
    if (curPage != Page::stronghold) return;
    showPage(Page::stronghold);
    const std::vector<GoodsPtr> goods = kingdomMarkets().StrongholdMarketList();
    strongholdView_.ShowList(inFullRows(goods), false);
    const auto first = std::ranges::find_if(goods, &StrongholdMarketInfo::RankAllows, ofStronghold);
    if (!strongholdView_.Chosen() && first != goods.end()) strongholdView_.Choose(*first);
    ShowTip();
}

void KingdomMarketWindow::RefreshPageBtns() {
    for (std::size_t i = 0; i < mSprPageBtns.size(); ++i)
        mSprPageBtns[i]->setSprite(Page(i + 1) == curPage ? "ybpj-an2" : "ybpj-an1");
}

void KingdomMarketWindow::RefreshDot() { trDot->setActive(kingdomMarkets().ShowStrongholdShopDot()); }

// ---- the chosen goods

void KingdomMarketWindow::OnClickItem(const GoodsPtr& goods) {
    constexpr int soldOut = 3014;
    if (!goods || std::ranges::count(view().Listed(), goods) == 0) return;  // the page is about to turn
    if (ofKingdom(goods) && ofKingdom(goods)->IsLocked()) return;           // its tile says what it needs
    if (goods->SoldOut()) return GameNotice::ShowNotcie(soldOut);
    view().Choose(goods == view().Chosen() ? nullptr : goods);
    ShowTip();
}

void KingdomMarketWindow::ShowTip() {
    const GoodsPtr goods = view().Chosen();
    SlideX(mTrRight, goods ? 0 : detailsHidden);
    mChooser->Follow(goods);
    if (!goods) return;
    const StrongholdMarketInfo* gated = ofStronghold(goods);
    const bool tooYoung = gated && !gated->LevelAllows();
    mTrBuy->setActive(!tooYoung);
    mLabNeedLevel->setText(tooYoung ? GetLanguage(needsLevelText, gated->NeedLevel) : "");
    GameUtils::setGrey(mTrBuyBtn, gated && !gated->RankAllows());
}

void KingdomMarketWindow::OnClickBuy() {
    const GoodsPtr goods = view().Chosen();
    if (!goods) return;
    const StrongholdMarketInfo* gated = ofStronghold(goods);
    const bool closed = gated && !gated->SoldOut() && !gated->RankAllows();
    if (closed || !CanBuy(*goods)) return GameUtils::PlaySound("click");
    GameUtils::PlaySound("ui_buy");
    if (gated)
        kingdomMarkets().StrongholdMarketBuyReq(goods->ConfigID(), mChooser->Count());
    else
        kingdomMarkets().BuyMarket(goods->ConfigID(), mChooser->Count());
    mChooser->Spend();
}

void KingdomMarketWindow::OnClickTip() {
    curPage == Page::kingdom ? ShowHelp(410450, 45060) : ShowHelp(strongholdShopText, 45085);
}

void KingdomMarketWindow::OnClickClose() { CloseAndGoBack(*this); }

}  // namespace game
