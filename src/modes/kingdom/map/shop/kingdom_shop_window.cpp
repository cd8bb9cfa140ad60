#include "modes/kingdom/map/shop/kingdom_shop_window.h"

#include "content/language_manager.h"
#include "core/session.h"
#include "kit/currency/currency_window.h"
#include "modes/kingdom/kingdom_manager.h"
#include "modes/kingdom/map/shop/expedition_shop.h"
#include "modes/kingdom/society/kingdom_widgets.h"
#include "ui/motion/slide.h"
#include "ui/widget_helpers.h"

namespace game {
namespace {

constexpr float shopPanelHidden = 900;

ExpeditionShop& expeditionShop() { return *KingdomManager::Instance->shop; }

void buyOne(const GoodsPtr& goods) {
    GameUtils::PlaySound("click");
    if (!CanBuy(*goods)) return;
    GameUtils::PlaySound("ui_buy");
    expeditionShop().ExpeditionShopBuy(goods->ConfigID());
}

}  // namespace

DEFINE_VIEW(KingdomShopWindow)

void KingdomShopWindow::OnInitWindow() {
    SetUIFlag(UIFlagType::FullScreen);
    hidePanels();
    const auto choose = [this](const GoodsPtr& goods) {
        view_.Choose(goods == view_.Chosen() ? nullptr : goods);
        ShowTip();
    };
    view_.Bind({mScroll, mTrSelect, labName, labDes, mLabType, {mSprIcon, mSprIconFrame, mSprRare}}, choose, buyOne);
}

void KingdomShopWindow::hidePanels() {
    PlaceX(mTrLeft, -shopPanelHidden);
    PlaceX(mTrRight, shopPanelHidden);
}

void KingdomShopWindow::OnOperateRelatedWindow() { CurrencyWindow::OpenFor(*this, CurrencyType::KingdomShop); }

void KingdomShopWindow::OnRegisterEvent() {
    whileOpen += expeditionShop().actionLoadShop.add([this] { OnRefreshShop(); });
}

void KingdomShopWindow::OnOpenWindow() {
    SlideX(mTrLeft, 0);
    if (!IsRecovery()) mScroll->ResetPosition();
    expeditionShop().QueyExpeditionShop();
}

void KingdomShopWindow::OnRefreshShop() {
    std::vector<GoodsPtr> goods = expeditionShop().ShopList.All();
    std::ranges::sort(goods, {}, [](const GoodsPtr& one) { return std::pair(-int(one->Quality()), one->ConfigID()); });
    view_.ShowList(std::move(goods), false);
    if (view_.Undecided() && !view_.Listed().empty()) view_.Choose(view_.Listed().front());
    ShowTip();
}

void KingdomShopWindow::ShowTip() { SlideX(mTrRight, view_.Chosen() ? 0 : shopPanelHidden); }

void KingdomShopWindow::OnUpdate() {
    if (!Session::isUpdateFrame) return;
    renewal_.Show(
        mLabRefreshCd, expeditionShop().shop_time, [] { expeditionShop().QueyExpeditionShop(); },
        "[dbdbdb]" + LanguageManager::GetLanguage(410119) + "[-][ffd394]", "[-]");
}

void KingdomShopWindow::OnClickClose() { CloseAndGoBack(*this); }

}  // namespace game
