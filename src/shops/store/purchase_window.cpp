/*
 * Runs the store window, which shows one page at a time. The Door functions are the ways in: each
 * puts a page, an id or a follow-up into a Param, which OnSetWndParamList stores and RefreshUI
 * then acts on. RefreshUI does the switching both at opening and after a click on a tab. The
 * follow-up waits in actionOnCard until OnCloseWindow runs it.
 */
#include "shops/store/purchase_window.h"

#include <strings.h>

#include "content/language_manager.h"
#include "core/build_settings.h"
#include "core/generator_type.h"
#include "core/outside_links.h"
#include "doors/shops.h"
#include "figures/preview_utils.h"
#include "kit/currency/currency_window.h"
#include "kit/entrances.h"
#include "kit/unlocks.h"
#include "player/team_manager.h"
#include "shops/store/store_card_page.h"
#include "shops/store/store_clothes_page.h"
#include "ui/help/buy_report_window.h"
#include "ui/notice/game_notice.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(PurchaseWindow)

namespace {

// `name` finds the panel as well as the tab, so both must be called after it; `title` is a
// language id.
struct StorePage {
    PurchaseWndType type;
    const char* name;
    int title;
};
// RefreshUI looks up its title here and uses the result untested, so a page type that can be shown
// needs a row.
constexpr StorePage storePages[] = {{PurchaseWndType::card, "card", 250},
                                    {PurchaseWndType::grow, "grow", 251},
                                    {PurchaseWndType::gift, "gift", 251},
                                    {PurchaseWndType::ticket, "ticket", 410504},
                                    {PurchaseWndType::clothes, "clothes", 410343}};

void openStore(PurchaseWindow::Param param) {
    UIManager::Instance()->OpenWindowByParam<PurchaseWindow>(std::move(param), true);
}

}  // namespace

void Door::OpenPurchase() { openStore({}); }
// `closed` runs whenever the store closes, whether or not a reward was claimed.
void Door::OpenCardReward(const std::function<void()>& closed) { openStore({.actionOnCard = closed}); }
void Door::OpenTicketShop() { openStore({PurchaseWndType::ticket}); }
void Door::OpenGift(int gift) { openStore({PurchaseWndType::gift, gift}); }
// The entrance takes a function without arguments, so this one fixes the pack to 1.
static void openFirstGift() { Door::OpenGift(1); }
static const Entrance giftEntrance{LinkType::GiftBag, openFirstGift};

void Door::OpenClothesShop(int skin) { openStore({PurchaseWndType::clothes, skin}); }

void PurchaseWindow::OnInitWindow() {
    SetUIFlag(UIFlagType::FullScreen);
    for (const StorePage& page : storePages) {
        Node* panel = object().find(page.name);
        // A panel that isn't found is entered as well, as an empty handle; that is why later loops
        // test `panel` first.
        mDicTran[page.type] = panel;
        if (auto* view = panel ? panel->get<MyPage>() : nullptr) view->InitPage();
        for (const auto& tab : mListTab) {
            // Upper and lower case don't matter here: a tab called "Gift" belongs to the page
            // "gift".
            if (strcasecmp(tab->object().name().c_str(), page.name) != 0) continue;
            mDicBtnUI[page.type] = tab;
            TouchListener::of(tab->object()).click = [this, type = page.type](Node&) { ChangePage(type); };
        }
    }
    // The card panel and its StoreCardPage must exist, as nothing tests them here. The closing is
    // left to a timer, so that the window doesn't close inside the very click that made the claim.
    mDicTran.at(PurchaseWndType::card)->get<StoreCardPage>()->allClaimed = [this] {
        timers_.StartTimer(1, TimeMode::Once, [this] { CloseStore(); });
    };
}

void PurchaseWindow::OnSetWndParamList(const WndParam& param) {
    const Param& wanted = param.as<Param>();
    // A page that isn't in the table falls back to the cards.
    mPurchaseWndType = mDicTran.contains(wanted.page) ? wanted.page : PurchaseWndType::card;
    wantedId_ = wanted.id;
    // An opening without a follow-up leaves an earlier one in place: after OpenCardReward and then
    // OpenGift, closing the store still runs the first caller's function.
    if (wanted.actionOnCard) actionOnCard = wanted.actionOnCard;
    timers_.StopAll();  // a claim closes only the opening that it was made in
}

void PurchaseWindow::OnOperateRelatedWindow() { CurrencyWindow::OpenFor(*this, CurrencyType::Purchase); }

void PurchaseWindow::OnRegisterEvent() {
    RegisterEvent(GeneratorType::UnreadStatusChanged, [this](bool unread) { mTrSupportDot->setActive(!unread); });
    PreviewUtils::Instance().WindowActiveLight(*this, true);
}

void PurchaseWindow::OnUnRegisterEvent() {
    // RefreshUI has closed the pages that were left earlier; this closes the one still showing.
    for (const auto& [type, panel] : mDicTran)
        if (auto* page = panel ? panel->get<MyPage>() : nullptr; page && page->IsOpen) page->ClosePage();
    PreviewUtils::Instance().WindowActiveLight(*this, false);
}

void PurchaseWindow::OnOpenWindow() {
    mLabTitle->object().setName("open");
    mTrSupport->setActive(GameSetting::ChannelType() == GamePlatform::OPPO);
    RefreshUI();
}

void PurchaseWindow::OnCloseWindow() {
    mLabTitle->object().setName("css");
    timers_.StopAll();
    wantedId_ = 0;
    // The member is emptied before the call, so the function runs once, and if it opens the store
    // again with a new follow-up, that one isn't wiped. It comes last, when timers and id are
    // already reset.
    if (const auto next = std::exchange(actionOnCard, nullptr)) next();
}

void PurchaseWindow::RefreshUI() {
    // From gift to ticket, the gift page is closed and hidden and the ticket panel made active;
    // only after the loop is the ticket page opened, on a panel that already shows.
    for (const auto& [type, panel] : mDicTran) {
        auto* page = panel ? panel->get<MyPage>() : nullptr;
        if (page && page->IsOpen && type != mPurchaseWndType) page->ClosePage();
        engine::ui::setActive(panel, type == mPurchaseWndType);
    }
    for (const auto& [type, tab] : mDicBtnUI) tab->RefreshSelect(type == mPurchaseWndType);
    mLabTitle->setText(
        LanguageManager::GetLanguage(std::ranges::find(storePages, mPurchaseWndType, &StorePage::type)->title));

    // The id serves one showing only. After OpenGift(6) the gift page gets 6; when the player
    // changes tabs and comes back, it gets 0.
    const int wanted = std::exchange(wantedId_, 0);
    const Node* panel = mDicTran[mPurchaseWndType];
    if (auto* page = panel ? panel->get<MyPage>() : nullptr) page->OpenPage(wanted);
    // The currency bar is a window of its own and may not be there; its type follows the page.
    if (auto* bar = UIManager::Instance()->FindWindow<CurrencyWindow>())
        bar->SetType(mPurchaseWndType == PurchaseWndType::clothes ? CurrencyType::Purchase
                                                                  : CurrencyType::MoneyAndTicket);
}

// Serves clicks on tabs. A page named at opening arrives through OnSetWndParamList instead and
// doesn't pass the unlock test here.
void PurchaseWindow::ChangePage(PurchaseWndType page) {
    GameUtils::PlaySound("page");
    if (page == mPurchaseWndType) return;
    if (page == PurchaseWndType::clothes && !CheckUnlocked(FunType::clothes)) return;
    mPurchaseWndType = page;
    RefreshUI();
}

void PurchaseWindow::OnClickReport() {
    GameUtils::PlaySound("click");
    UIManager::Instance()->OpenWindow<BuyReportWindow>();
}

void PurchaseWindow::OnClickPrivacy() {
    GameUtils::PlaySound("click");
    GameUtils::OpenWebPage(buildSettings().privacyPage);
}

void PurchaseWindow::OnClickServiceGuide() {
    GameUtils::PlaySound("click");
    GameUtils::OpenWebPage(buildSettings().serviceGuidePage);
}

void PurchaseWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    CloseStore();
}

// Shared by the close button and the timer that follows the last claim.
void PurchaseWindow::CloseStore() { UIManager::Instance()->CloseWindow(this, true); }

}  // namespace game
