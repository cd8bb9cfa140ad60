/*
 * Runs the window of free gifts, with a tab for each kind that giftsLeft finds. Tabs, dots and the
 * next page are worked out anew from the team's state. A page that has run out calls the function
 * from GetPageParams, which moves on to the first kind left or closes the window.
 */
#include "tasks/rewards/free_gift_window.h"

#include "content/language_manager.h"
#include "player/player_gifts.h"
#include "player/player_services.h"
#include "player/team_manager.h"
#include "ui/items/icon_grid.h"
#include "ui/notice/pop_queue.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(FreeGiftBtnUI)
DEFINE_VIEW(FreeGiftWindow)

namespace {

// Opens the window straight at the version gift; the params it is given are not used.
const GameNotice::PopShow versionGiftPopUp{
    PopShowType::VersionGiftPage, GameNotice::Anywhere, [](const WndParam&) -> MyWindow* {
        return UIManager::Instance()->OpenWindowByParam<FreeGiftWindow>(FreeGiftPageType::VersionGift);
    }};

bool sevenGiftRuns() {
    return TeamManager::Instance->SevenGiftCount() >= 1 && TeamManager::Instance->SevenGiftCount() <= 7;
}

// The order here is the order of the tabs, and the first entry is the page shown when another runs
// out.
std::vector<FreeGiftPageType> giftsLeft() {
    const TeamManager& team = *TeamManager::Instance;
    std::vector<FreeGiftPageType> left;
    if (sevenGiftRuns()) left.push_back(FreeGiftPageType::SevenGift);
    if (!team.gifts->BuyAllFreeGift()) left.push_back(FreeGiftPageType::FreeGift);
    if (team.services->version_flag > 0) left.push_back(FreeGiftPageType::VersionGift);
    return left;
}

bool giftWaits(FreeGiftPageType type) {
    const TeamManager& team = *TeamManager::Instance;
    switch (type) {
        case FreeGiftPageType::SevenGift: return sevenGiftRuns() && team.SevenGiftFlag() == 0;
        case FreeGiftPageType::FreeGift: return team.gifts->HasFreeGift();
        case FreeGiftPageType::ShareGift: return !team.HasTeamFlag(TeamFlag::weekShare);
        // Only a flag of 1 gives a dot, while any flag above 0 keeps the tab: at 2 the tab stays
        // without a dot.
        case FreeGiftPageType::VersionGift: return team.services->version_flag == 1;
    }
    return false;
}

}  // namespace

void Door::OpenFreeGift(FreeGiftPageType page) { UIManager::Instance()->OpenWindowByParam<FreeGiftWindow>(page); }

void FreeGiftBtnUI::RefreshSelect(FreeGiftPageType current) {
    // Indexed by the page type's number, so the order must follow the enum.
    constexpr std::array names{65249, 410618, 410767, 410811};
    mLabName->setText(LanguageManager::GetLanguage(names[std::size_t(mType)]));
    ShowSelected(mType == current);
    mTrDot->setActive(giftWaits(mType));
}

void FreeGiftWindow::OnRegisterEvent() {
    whileOpen +=
        TeamManager::Instance->actionTeamPropertyChange.add([this](AttributeName, int, int) { RefreshSelect(); });
}

WndParam FreeGiftWindow::GetPageParams() {
    return std::function<void()>([this] {
        const auto left = giftsLeft();
        if (left.empty()) return Close();
        // The tabs are rebuilt before the switch because ShowPage returns at once when the first
        // kind left is already on show.
        RefreshBtns();
        ShowPage(left.front());
    });
}

void FreeGiftWindow::RefreshBtns() {
    const auto left = giftsLeft();
    GameUtils::RefreshCells<FreeGiftBtnUI>(*this, mGrid, left.size(), mListGiftBtnUI, 1,
                                           [&](FreeGiftBtnUI& tab, std::size_t i) {
                                               tab.mType = left[i];
                                               // The type is read from the tab at the click, so a
                                               // tab that was given another type opens the right
                                               // page.
                                               tab.actionClickBtn = [this, &tab] {
                                                   GameUtils::PlaySound("page");
                                                   ShowPage(tab.mType);
                                               };
                                           });
    // Names, selection and dots depend on mType, so they are set after the cells have got theirs.
    RefreshSelect();
}

void FreeGiftWindow::RefreshSelect() {
    for (const auto& tab : mListGiftBtnUI) tab->RefreshSelect(GetCurrPage());
}

void FreeGiftWindow::ShowPage(FreeGiftPageType type) {
    if (type == GetCurrPage()) return;
    // The page has to be set before the refresh, which works for the current page.
    mNowPage = int(type);
    RefreshPage();
}

void FreeGiftWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    Close();
}

}  // namespace game
