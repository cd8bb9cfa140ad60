#include "hero/contracts/card_shop_window.h"

#include "content/chat_text.h"
#include "doors/hero.h"
#include "kit/currency/currency_tip_window.h"
#include "kit/currency/currency_window.h"
#include "model/hero/partner_info.h"
#include "model/item/item_info.h"
#include "player/team_manager.h"
#include "schema/tables/hero_rows.wire.h"
#include "shops/shop_manager.h"
#include "ui/change_colors.h"
#include "ui/chat_line.h"
#include "ui/motion/slide.h"
#include "ui/notice/tips_window.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(CardContractUI)
DEFINE_VIEW(CardTipUI)
DEFINE_VIEW(CardShopWindow)

static constexpr float halfOutOfSight = 900;

static int careerOnCard(const CardContractInfo& offer) {
    const auto* hero = row<PartnerData>(offer.PartnerID());
    const ModelPtr model = hero ? ModelInfo::NewModelInfo(hero->modelID) : nullptr;
    return model ? model->Career() : 0;
}

void Door::OpenCardShop(int partner) { UIManager::Instance()->OpenWindowByParam<CardShopWindow>(partner); }

void CardContractUI::OnShow(const GoodsPtr& offer) {
    ContractCell::OnShow(offer);
    mSprStar->setSprite(engine::join("yp-x", offer->Value()));
    mTrSelect->setActive(IsSelect && IsSelect(*offer));
}

void CardContractUI::OnClickTip() {
    GameUtils::PlaySound("ui_buy");
    const GoodsPtr offer = Data();
    if (auto* tips = UIManager::Instance()->OpenWindow<TipsWindow>()) tips->ShowTips(offer->Name(), offer->Des());
}

void CardTipUI::OnShow(const CardTipInfo& tip) {
    group->ClearData();
    GameUtils::CardInfoGroup(*group, GameUtils::ResolveJson(tip.content), tip.number, tip.spriteName);
    if (!tip.spriteName.empty()) PlaceY(dot, -12.5f);
}

float CardTipUI::GetHeight(const CardTipInfo& tip) {
    OnShow(tip);
    return float(group->height() + 50);
}

void CardShopWindow::OnInitWindow() {
    SetUIFlag(UIFlagType::Independent);
    mScroll->WireCells<CardContractUI>([this](CardContractUI& cell) {
        cell.IsSelect = [this](const ShopGoods& offer) { return offer.ConfigID() == selected_.id(); };
        cell.actionClickItem = [this](const GoodsPtr& offer) {
            if (offer->ConfigID() == selected_.id()) return;
            selected_ = offer->ConfigID();
            RefreshRightUI(true);
        };
    });
}

void CardShopWindow::OnRegisterEvent() {
    whileOpen += ShopManager::Instance->actionLoadCardContract.add([this] { RefreshShop(); });
    whileOpen +=
        TeamManager::Instance->actionTeamPropertyChange.add([this](AttributeName, int, int) { RefreshPrice(); });
}

void CardShopWindow::OnOpenWindow() {
    UIManager& windows = *UIManager::Instance();
    if (!mLastType && windows.IsOpen<CurrencyWindow>())
        mLastType = windows.FindWindow<CurrencyWindow>()->GetWndParamList().as<CurrencyType>();
    CurrencyWindow::OpenFor(*this, CurrencyType::CardGoldMoney);
    PlaceX(mTrLeftPage, -halfOutOfSight);
    PlaceX(mTrRightPage, halfOutOfSight);
    SlideX(mTrLeftPage, 0);
    arrived_ = false;
    mLabRefreshTime->setText("");
    mScroll->ResetPosition();
    ShopManager::Instance->QueryCardContract();
}

void CardShopWindow::OnUpdate() {
    ShopManager& shops = *ShopManager::Instance;
    if (arrived_)
        ShowRefreshTime(renewal_, *mLabRefreshTime, shops.CardContractRefreshTime(),
                        [&shops] { shops.QueryCardContract(); });
}

void CardShopWindow::OnCloseWindow() {
    const std::optional<CurrencyType> before = std::exchange(mLastType, std::nullopt);
    if (auto* bar = before ? UIManager::Instance()->FindWindow<CurrencyWindow>() : nullptr) bar->SetType(*before);
}

GoodsPtr CardShopWindow::Selected() const { return ShopManager::Instance->CardContractList().Find(selected_.id()); }

void CardShopWindow::RefreshShop() {
    arrived_ = true;
    auto offers = ShopManager::Instance->CardContractList().Entries();
    std::ranges::sort(offers, {}, [](const auto& one) {
        return std::tuple(careerOnCard(*one), -int(one->Quality()), one->ConfigID());
    });
    mScroll->ShowList(std::vector<GoodsPtr>(offers.begin(), offers.end()), false);
    const int hero = std::exchange(mSelectPartner, 0);
    if (const auto wanted = std::ranges::find(offers, hero, &CardContractInfo::PartnerID);
        hero > 0 && wanted != offers.end()) {
        selected_ = (*wanted)->ConfigID();
        mScroll->MoveTo(GoodsPtr(*wanted));
    }
    selected_.In(offers, &CardContractInfo::ConfigID);
    RefreshRightUI(false);
}

void CardShopWindow::RefreshPrice() {
    const GoodsPtr offer = Selected();
    if (!offer) return;
    mSprCoin->setSprite(PriceIcon(offer->Currency()));
    mLabMoney->setText(offer->Price());
    mLabMoney->setColor(offer->Balance() < offer->Price() ? lossColor : Color());
}

void CardShopWindow::RefreshRightUI(bool fromStart) {
    const GoodsPtr offer = Selected();
    SlideX(mTrRightPage, offer ? 0 : halfOutOfSight);
    if (!offer) return;
    RefreshPrice();
    mScroll->RefreshCurrent(true);
    mScroll2->ShowList(CardShopNeeds(*ItemInfo::NewItemInfo(offer->ItemID(), 1)), fromStart);
}

void CardShopWindow::OnClickBuy() {
    GameUtils::PlaySound("click");
    if (const GoodsPtr offer = Selected())
        AskAndBuy(*offer, [id = offer->ConfigID()] { ShopManager::Instance->BuyCardContract(id); });
}

void CardShopWindow::OnClickCoin() {
    GameUtils::PlaySound("click");
    UIManager::Instance()->OpenWindowByParam<CurrencyTipWindow>(AttributeName::card_point);
}

void CardShopWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    SlideX(mTrRightPage, halfOutOfSight);
    SlideX(mTrLeftPage, -halfOutOfSight, [this] { Close(); });
}

}  // namespace game
