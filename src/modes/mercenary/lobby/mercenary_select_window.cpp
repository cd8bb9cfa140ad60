/*
 * Shows the lobby and its front page, from which the player enters a normal, an endless or a pair
 * run. The window picks its title by the page in front, while the front page works out on opening
 * what the endless run still waits for and which notice dots to light. Windows that were entered
 * from here come back through ReturnFrom.
 */
#include "modes/mercenary/lobby/mercenary_select_window.h"

#include "content/language_manager.h"
#include "content/time_texts.h"
#include "core/game_setting.h"
#include "core/game_time.h"
#include "doors/mercenary_lobby.h"
#include "kit/currency/currency_window.h"
#include "modes/mercenary/lobby/mercenary_ready_window.h"
#include "modes/mercenary/lobby/run_start.h"
#include "modes/mercenary/pair/hall/mercenary_online_window.h"
#include "player/city_event.h"
#include "player/endless_state.h"
#include "player/team_manager.h"
#include "ui/notice/game_notice.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(MercenarySelectWindow)
DEFINE_VIEW(MercenaryPrePage)

void Door::OpenMercenarySelect() { UIManager::Instance()->OpenWindow<MercenarySelectWindow>(true); }
void Door::OpenMercenaryShop() {
    UIManager::Instance()->OpenWindowByParam<MercenarySelectWindow>(MercenaryPrePageType::Gshop, true);
}

void MercenarySelectWindow::ReturnFrom(MyWindow& window) {
    GameUtils::PlaySound("click");
    UIManager::Instance()->CloseWindow(&window, true);
    // The lobby may still be open beneath the window just closed, so it is opened again only when
    // it is not.
    if (!UIManager::Instance()->IsOpen<MercenarySelectWindow>()) Door::OpenMercenarySelect();
}

void MercenarySelectWindow::OnInitWindow() {
    SetUIFlag(UIFlagType::FullScreen);
    MyPageWindow::OnInitWindow();
}

void MercenarySelectWindow::OnOperateRelatedWindow() { CurrencyWindow::OpenFor(*this, CurrencyType::Gcoin); }

void MercenarySelectWindow::OnRefreshPage() {
    constexpr std::array titles{47001, 156, 155, 157};
    // The page number is the index, so page 2 takes text 155. A negative number turns huge in the
    // cast and fails the test too.
    if (std::size_t(mNowPage) < titles.size())
        mLabName->setText(LanguageManager::GetLanguage(titles[std::size_t(mNowPage)]));
}

void MercenarySelectWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    UIManager::Instance()->CloseWindow(this, true);
}

// ---- the front page

static std::int64_t untilEndlessOpens() {
    // Above zero while the endless run is still closed, zero or less once its time has come.
    return TeamManager::Instance->endless->OpenEndlessTime - GameTime::CurrentTime();
}

void MercenaryPrePage::OnOpenPage() {
    constexpr int textOpensIn = 410526, textNeedsBonds = 410707;
    const TeamManager& team = *TeamManager::Instance;
    const std::int64_t wait = untilEndlessOpens();
    const int bonds = team.RaisedFateCount();
    mLabTip->object().setActive(wait > 0 || bonds < bondsForEndless);
    // The time goes before the bonds: the bond count, joined as bonds/bondsForEndless, is shown
    // only when no waiting time is left.
    mLabTip->setText(wait > 0
                         ? LanguageManager::GetLanguage(textOpensIn, GameUtils::GetShopTime(wait))
                         : LanguageManager::GetLanguage(textNeedsBonds, engine::join(bonds, "/", bondsForEndless)));
    // The width is read after setText because the backdrop follows the length of the text, with 38
    // to spare.
    if (GameSetting::LanguagePackage != LanguageType::Chinese) bk->setWidth(mLabTip->width() + 38);
    mTrDot1->setActive(team.GetDotShow(CityEventType::MercNormalNotice));
    mTrDot2->setActive(team.GetDotShow(CityEventType::MercEndlessNotice));
}

void MercenaryPrePage::OnClickNormal() {
    GameUtils::PlaySound("click");
    UIManager::Instance()->OpenWindowByParam<MercenaryReadyWindow>({.remembered = IsRunUnderWay()}, true);
}

void MercenaryPrePage::OnClickEndless() {
    constexpr int noticeNotOpen = 42;
    GameUtils::PlaySound("click");
    // Only the opening time stops the click here; the bond count in the tip is not tested.
    if (untilEndlessOpens() > 0) return GameNotice::ShowNotcie(noticeNotOpen);
    Door::OpenMercenaryEndless();
}

void MercenaryPrePage::OnClickPair() {
    GameUtils::PlaySound("click");
    UIManager::Instance()->OpenWindow<MercenaryOnlineWindow>(true);
}

}  // namespace game
