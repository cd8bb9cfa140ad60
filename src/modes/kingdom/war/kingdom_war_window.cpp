#include "modes/kingdom/war/kingdom_war_window.h"

#include "content/language_manager.h"
#include "core/session.h"
#include "doors/kingdom_map.h"
#include "figures/preview_utils.h"
#include "kit/currency/currency_window.h"
#include "modes/kingdom/society/kingdom_widgets.h"
#include "modes/kingdom/war/kingdom_war.h"
#include "player/city_event.h"
#include "player/team_manager.h"
#include "ui/await_answer.h"
#include "ui/notice/help.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {
namespace {

using WarPage = KingdomWarPageType;
constexpr int warTitle = 45032;

WarPage firstWarPage() {
    return KingdomWar::Instance().IsMatched() ? WarPage::KingdomWarMain : WarPage::KingdomWarSign;
}
WarPage tabOf(WarPage page) { return page == WarPage::KingdomWarSign ? WarPage::KingdomWarMain : page; }

}  // namespace

DEFINE_VIEW(KingdomWarWindow)

void KingdomWarWindow::Show() { UIManager::Instance()->OpenWindowByParam<KingdomWarWindow>(firstWarPage(), true); }

void Door::OpenKingdomWar() {
    AwaitAnswer(KingdomWar::Instance().actionQueryWar, KingdomWarWindow::Show);
    KingdomWar::Instance().QueryKingdomWar();
}

void Door::OpenKingdomWarSpoil() {
    AwaitAnswer(KingdomWar::Instance().actionQueryWar,
                [] { UIManager::Instance()->OpenWindowByParam<KingdomWarWindow>(WarPage::KingdomWarSpoil, true); });
    KingdomWar::Instance().QueryKingdomWar();
}

void KingdomWarWindow::OnInitWindow() {
    MyPageWindow::OnInitWindow();
    SetUIFlag(UIFlagType::FullScreen);
}

void KingdomWarWindow::OnOperateRelatedWindow() { CurrencyWindow::OpenFor(*this, CurrencyType::Kingdom); }

void KingdomWarWindow::OnRegisterEvent() {
    PreviewUtils::Instance().WindowActiveLight(*this, true);
    whileOpen += KingdomWar::Instance().actionQueryWar.add([this] {
        const KingdomWar& war = KingdomWar::Instance();
        // The end of a war stays in view, unless it came while the connection was lost.
        const bool follows = GetCurrPage() == WarPage::KingdomWarSign || !war.told.IsFresh();
        if (follows && tabOf(GetCurrPage()) == WarPage::KingdomWarMain) showPage(firstWarPage());
    });
}

void KingdomWarWindow::OnUnRegisterEvent() {
    MyPageWindow::OnUnRegisterEvent();
    PreviewUtils::Instance().WindowActiveLight(*this, false);
}

void KingdomWarWindow::OnOpenWindow() {
    if (IsRecovery() && GetCurrPage() == WarPage::KingdomWarMain) mNowPage = int(firstWarPage());
    MyPageWindow::OnOpenWindow();
    query = false;
    if (IsRecovery()) KingdomWar::Instance().QueryKingdomWar();  // somebody may have signed the kingdom up
}

void KingdomWarWindow::OnUpdate() {
    MyPageWindow::OnUpdate();
    if (!Session::isUpdateFrame || query || !KingdomWar::Instance().IsMatchingOver()) return;
    query = true;
    KingdomWar::Instance().QueryKingdomWar();
}

// ---- pages

void KingdomWarWindow::showPage(KingdomWarPageType page) {
    if (page == GetCurrPage()) return;
    mNowPage = int(page);
    RefreshPage();
}

void KingdomWarWindow::OnClickChangePage(Node& button) {
    GameUtils::PlaySound("page");
    const WarPage tab = tabOf(engine::ui::TouchListener::of(button).param(GetCurrPage()));
    if (tab != tabOf(GetCurrPage())) showPage(tab == WarPage::KingdomWarMain ? firstWarPage() : tab);
}

void KingdomWarWindow::OnRefreshPage() {
    constexpr std::array titles{warTitle, 45033, 120, 45034};
    const WarPage tab = tabOf(GetCurrPage());
    for (const auto& button : mListSimpleBtnUI)
        button->RefreshSelect(tabOf(engine::ui::TouchListener::of(button->object()).param<WarPage>()) == tab);
    mLabName->setText(LanguageManager::GetLanguage(titles.at(std::size_t(tab))));
    mTrDot->setActive(TeamManager::Instance->GetDotShow(CityEventType::KingdomSpoil) &&
                      tab != WarPage::KingdomWarSpoil);
    PlaceHelpAfter(tipTrans, *mLabName);
}

// ---- buttons

void KingdomWarWindow::OnClickTip() { ShowHelp(warTitle, 45062); }
void KingdomWarWindow::OnClickClose() { CloseAndGoBack(*this); }

}  // namespace game
