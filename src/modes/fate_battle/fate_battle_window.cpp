/*
 * Holds the fate battle's three pages and decides which of them may be shown. The preparation is
 * open only during the battle time, while the shop and the ranking do not depend on it here. The
 * dates are tested on opening, on each update and when a page is refreshed, so the window leaves
 * the preparation by itself once the fights end.
 */
#include "modes/fate_battle/fate_battle_window.h"

#include "content/language_manager.h"
#include "kit/currency/currency_window.h"
#include "modes/fate_battle/fate_battle_manager.h"
#include "player/city_event.h"
#include "player/team_manager.h"
#include "ui/motion/slide.h"
#include "ui/notice/tips_window.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {
namespace {

constexpr int fateBattleText = 64801, fateShopText = 64803, fateRankingText = 65017, fateRulesText = 65021;

}  // namespace

DEFINE_VIEW(FateBattleWindow)

void FateBattleWindow::OnInitWindow() {
    SetUIFlag(UIFlagType::FullScreen);
    MyPageWindow::OnInitWindow();
}

void FateBattleWindow::OnOperateRelatedWindow() { CurrencyWindow::OpenFor(*this, CurrencyType::FateBattle); }

void FateBattleWindow::OnRegisterEvent() {
    whileOpen += TeamManager::Instance->actionRedDot.add([this] { RefreshDot(); });
}

void FateBattleWindow::OnOpenWindow() {
    const bool fights = FateBattleManager::Instance->dates.IsInBattleTime();
    // A recovered window keeps its page, unless that is the preparation and the fights are over.
    // One recovered on the ranking stays there; one recovered on the preparation then goes to the
    // shop.
    if (!IsRecovery() || (!fights && GetCurrPage() == FateBattlePageType::FateBattlePrepare))
        mNowPage = int(fights ? FateBattlePageType::FateBattlePrepare : FateBattlePageType::FateBattleShop);
    RefreshPage();
}

void FateBattleWindow::OnUpdate() {
    MyPageWindow::OnUpdate();
    const bool over = !FateBattleManager::Instance->dates.IsInBattleTime();
    // Runs the opening again, which now finds the fights over and turns to the shop. The page is
    // then no longer the preparation, so this does not repeat on the next update.
    if (over && GetCurrPage() == FateBattlePageType::FateBattlePrepare) OnOpenWindow();
}

void FateBattleWindow::OnRefreshPage() {
    using LanguageManager::GetLanguage;
    const FateBattleManager& fate = *FateBattleManager::Instance;
    const FateBattlePageType page = GetCurrPage();
    mListSimpleBtnUI.at(0)->object().setActive(fate.dates.IsInBattleTime());
    // Has to follow the hiding of the first tab, so that the grid is laid out for the tabs that
    // are left.
    mGridTabs->layout();
    labPageName->setText(page == FateBattlePageType::FateBattlePrepare ? GetLanguage(fateBattleText)
                         : page == FateBattlePageType::FateBattleShop
                             ? GetLanguage(fateShopText)
                             : GetLanguage(fateRankingText, fate.GetCopyName(fate.copyID)));
    trTip->setActive(page == FateBattlePageType::FateBattlePrepare);
    // Uses the width of the title just set, so it must come after setText: a title 200 wide puts
    // the tip at 329.
    PlaceX(trTip, float(labPageName->width() + 129));
    RefreshDot();
}

void FateBattleWindow::RefreshDot() {
    // The dot calls the player to the shop, so it is hidden while he is there.
    trRedDotShop->setActive(GetCurrPage() != FateBattlePageType::FateBattleShop &&
                            TeamManager::Instance->GetDotShow(CityEventType::FateBattle));
}

void FateBattleWindow::OnClickTip() {
    UIManager::Instance()->OpenWindow<TipsWindow>()->ShowTips(LanguageManager::GetLanguage(fateBattleText),
                                                              LanguageManager::GetLanguage(fateRulesText));
}

void FateBattleWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    UIManager::Instance()->CloseWindow(this, true);
}

}  // namespace game
