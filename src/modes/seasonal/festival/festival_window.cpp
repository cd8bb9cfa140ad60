/*
 * Opens the festival's window on the event or the shop page and keeps its title and two dots up to
 * date. A page change refreshes all of them, while a change of the team's festival attributes
 * refreshes the gift dot alone.
 */
#include "modes/seasonal/festival/festival_window.h"

#include "content/language_manager.h"
#include "doors/seasonal.h"
#include "kit/currency/currency_window.h"
#include "modes/seasonal/festival/festival_manager.h"
#include "player/city_event.h"
#include "player/team_manager.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(FestivalWindow)

void Door::OpenFestival() {
    UIManager::Instance()->OpenWindowByParam<FestivalWindow>(FestivalPageType::FestivalEvent, true);
}

void Door::OpenFestivalShop() {
    UIManager::Instance()->OpenWindowByParam<FestivalWindow>(FestivalPageType::FestivalShop, true);
}

void FestivalWindow::OnInitWindow() {
    SetUIFlag(UIFlagType::FullScreen);
    MyPageWindow::OnInitWindow();
}

void FestivalWindow::OnOperateRelatedWindow() { CurrencyWindow::OpenFor(*this, CurrencyType::Festival); }

void FestivalWindow::OnRegisterEvent() {
    // Without this the gift dot would stay as it was until the next page change.
    whileOpen += TeamManager::Instance->actionTeamPropertyChange.add([this](AttributeName name, int, int) {
        if (name == AttributeName::festival_gift || name == AttributeName::festival_cost_money) RefreshGiftDot();
    });
}

void FestivalWindow::OnRefreshPage() {
    // Picked by page number: 0 takes 410411 and 2 takes 410413. The order must follow
    // FestivalPageType, and a new page needs a title here, or at() throws.
    constexpr std::array titles{410411, 410412, 410413};
    mLabName->setText(LanguageManager::GetLanguage(titles.at(std::size_t(mNowPage))));
    // The dot stays hidden while its own page is open.
    mTrFlag2->setActive(GetCurrPage() != FestivalPageType::FestivalShop &&
                        TeamManager::Instance->GetDotShow(CityEventType::Festival));
    RefreshGiftDot();
}

void FestivalWindow::RefreshGiftDot() {
    mTrFlag->setActive(GetCurrPage() != FestivalPageType::FestivalGift && FestivalManager::Instance->CanReceiveGift());
}

void FestivalWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    UIManager::Instance()->CloseWindow(this, true);
}

}  // namespace game
