/*
 * Lists the gifts for team levels and lets the player take those already reached. OnOpenPage
 * builds and sorts the list; a click asks the player's gifts for the reward, and the change of
 * free_gift_flag then leads to OnTaken, which redraws the cells or hands over to the window.
 */
#include "tasks/rewards/free_gift_page.h"

#include "content/language_manager.h"
#include "model/rows.h"
#include "player/player_gifts.h"
#include "player/team_manager.h"
#include "schema/tables/shop_rows.wire.h"
#include "tasks/task_looks.h"
#include "ui/notice/game_notice.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(FreeGiftUI)
DEFINE_VIEW(FreeGiftPage)

static bool isLocked(const LevelFreeGiftData& gift) { return gift.needLevel > TeamManager::Instance->Level(); }
// A locked gift doesn't count as taken, whatever its flag says.
static bool isTaken(const LevelFreeGiftData& gift) {
    return !isLocked(gift) && TeamManager::Instance->gifts->HasFreeGiftFlag(gift.id);
}

void FreeGiftUI::OnShow(const LevelFreeGiftData* const& gift) {
    constexpr int levelText = 46;
    mLabLevel->setText(LanguageManager::GetLanguage(levelText, gift->needLevel));
    mTrBtn->setActive(!isTaken(*gift));
    mTrRecive->setActive(isTaken(*gift));
    GameUtils::setGrey(mTrBtn, isLocked(*gift));
    mReward->Show(gift->reward);
}

void FreeGiftUI::OnClickGift() {
    constexpr int levelTooLow = 121;
    GameUtils::PlaySound("click");
    if (isLocked(*Data())) return GameNotice::ShowNotcie(levelTooLow);
    if (!isTaken(*Data())) TeamManager::Instance->gifts->FreeGiftBuy(Data()->id);
}

void FreeGiftPage::OnRegisterEvent() {
    whileOpen += TeamManager::Instance->actionTeamPropertyChange.add([this](AttributeName name, int, int) {
        if (name == AttributeName::free_gift_flag) OnTaken();
    });
}

void FreeGiftPage::OnOpenPage() {
    // Gifts beyond the highest team level are left out, as they could not be reached.
    std::vector<const LevelFreeGiftData*> gifts;
    for (const LevelFreeGiftData& gift : LoaderManager::Instance->GetAllConfigData<LevelFreeGiftData>())
        if (gift.needLevel <= TeamManager::Instance->MaxLevel()) gifts.push_back(&gift);
    // Gifts to take come first (false, false), then locked ones (false, true), then taken ones
    // (true, false).
    std::ranges::stable_sort(gifts, {},
                             [](const LevelFreeGiftData* gift) { return std::pair(isTaken(*gift), isLocked(*gift)); });
    scroll->ShowList(gifts);
}

void FreeGiftPage::OnTaken() {
    // The list isn't sorted again here, so a gift just taken keeps its place until the page is
    // next opened.
    if (!TeamManager::Instance->gifts->BuyAllFreeGift()) return scroll->RefreshCurrent(true);
    // The copy keeps the function alive if the call replaces the member.
    if (const auto leave = callbackRefresh) leave();
}

}  // namespace game
