/*
 * Runs the hero book: it gathers the hero table, has BookEntries filter and order it, and gives
 * the result to the scroll view. Career comes from filter_, the races from the window memory and
 * the order from GameSetting::BookSort. Changes to heroes or items only set flags, which OnUpdate
 * turns into a refresh. The sort page slides in and out, and choosing an order stores it, rebuilds
 * the list and closes the page.
 */
#include "hero/book/partner_book_window.h"

#include "content/language_manager.h"
#include "content/loader_manager.h"
#include "core/battle_type.h"
#include "core/game_setting.h"
#include "core/stage_type.h"
#include "doors/campaign.h"
#include "doors/hero.h"
#include "formation/window/array_window.h"
#include "kit/currency/currency_window.h"
#include "kit/entrances.h"
#include "model/hero/partner_info.h"
#include "player/player_requests.h"
#include "player/team_manager.h"
#include "player/window_memory.h"
#include "schema/tables/hero_rows.wire.h"
#include "ui/motion/slide.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(PartnerBookWindow)

static constexpr float sortPageClosed = -150;

void Door::OpenPartnerBook() { UIManager::Instance()->OpenWindow<PartnerBookWindow>(true); }
static const Entrance bookEntrance{LinkType::PartnerBook, Door::OpenPartnerBook};

void PartnerBookWindow::OnInitWindow() {
    SetUIFlag(UIFlagType::FullScreen);
    filter_.Init(mListCareerUI, [this] { RefreshPartner(true); });
    PlaceY(mTrSortPage, sortPageClosed);
    // Button i stands for mode i + 1, since the stored modes start at 1. RefreshSort relies on the
    // same offset.
    for (std::size_t i = 0; i < mSortBtns.size(); ++i)
        TouchListener::of(*mSortBtns[i]).click = [this, i](Node&) { OnChooseSort(int(i) + 1); };
}

void PartnerBookWindow::OnOperateRelatedWindow() {
    if (!Door::CheckRoamMap(false)) CurrencyWindow::OpenFor(*this, CurrencyType::GoldAndMoney);
}

void PartnerBookWindow::OnRegisterEvent() {
    TeamManager& team = *TeamManager::Instance;
    // Only marks the list, so that many changes between two updates cost a single rebuild.
    whileOpen += team.actionPartnerChange.add([this](const PartnerPtr&, bool) { listStale_ = true; });
    whileOpen += team.actionItemUpdate.add([this](const ItemInfoPtr&, int) { cellsStale_ = true; });
}

void PartnerBookWindow::OnOpenWindow() {
    RefreshPartner(false);
    RefreshSort();
}

void PartnerBookWindow::OnUpdate() {
    // The flag is cleared before the refresh runs, so a change reported during it is kept for the
    // next update.
    if (std::exchange(listStale_, false)) RefreshPartner(false);
    // Item changes don't pass through BookEntries, so the locked heroes keep their places until
    // the list is next rebuilt.
    if (std::exchange(cellsStale_, false)) mScroll->RefreshCurrent(true);
}

void PartnerBookWindow::OnCloseWindow() {
    // Undoes a SetDragEnable(false) that may still be in force, so the list can be scrolled when
    // the window opens again.
    SetDragEnable(true);
    sortOpen_ = false;
    PlaceY(mTrSortPage, sortPageClosed);
}

void PartnerBookWindow::RefreshPartner(bool fromStart) {
    std::vector<const PartnerData*> heroes;
    for (const PartnerData& data : LoaderManager::Instance->GetAllConfigData<PartnerData>()) heroes.push_back(&data);
    // In the roam stage only the player's own heroes are listed, so the divider and the locked
    // ones fall away.
    const auto entries = BookEntries(heroes, {.career = filter_.Career(),
                                              .races = TeamManager::Instance->memory->partnerBookRace,
                                              .ownedOnly = GetCurStageType() == StageType::RoamStage});
    trNoPartner->setActive(entries.empty());
    mScroll->ShowList(entries, fromStart);
}

std::string PartnerBookWindow::GetFirstPartnerConfig() const {
    for (const auto& cell : mScroll->cells()) {
        const auto* entry = cell ? cell->Data().as<BookItemInfo>() : nullptr;
        const PartnerPtr hero = entry ? TeamManager::Instance->GetPartnerByConfigID(entry->partnerid) : nullptr;
        // The equipment map can hold slots with nothing in them, so the items are tested and not
        // the size of the map. The id returned is also the object name that
        // PartnerBookItemUI::OnShow gives the cell.
        if (hero && std::ranges::any_of(hero->GetEquips(), [](const auto& slot) { return slot.second != nullptr; }))
            return std::to_string(entry->partnerid);
    }
    return {};
}

// ---- the order

void PartnerBookWindow::RefreshSort() {
    constexpr int beforeFirstCaption = 410372;
    // A stored mode outside 1 to 3 is shown as the nearest valid one, which also keeps the button
    // index in range. Mode 1 takes caption 410373 and button 0.
    const int mode = std::clamp<int>(GameSetting::BookSort, 1, int(mSortBtns.size()));
    mLabSort->setText(LanguageManager::GetLanguage(beforeFirstCaption + mode));
    PlaceY(mTrSelectSort, mSortBtns[std::size_t(mode - 1)]->localPosition().y + 1);
}

void PartnerBookWindow::ShowSortPage(bool show) {
    sortOpen_ = show;
    RefreshSort();
    SlideY(mTrSortPage, show ? 0 : sortPageClosed);
}

void PartnerBookWindow::OnClickSort() {
    GameUtils::PlaySound("page");
    ShowSortPage(!sortOpen_);
}

void PartnerBookWindow::OnChooseSort(int mode) {
    GameUtils::PlaySound("click");
    // Choosing the order already in use changes nothing and leaves the page open.
    if (mode == GameSetting::BookSort) return;
    // Has to be stored before ShowSortPage, whose RefreshSort reads it for the caption and the
    // mark.
    GameSetting::BookSort = mode;
    RefreshPartner(false);
    ShowSortPage(false);
}

// ---- other buttons

void PartnerBookWindow::OnChooseRace() { filter_.ChooseRaces(); }

void PartnerBookWindow::OnClickArray() {
    constexpr int textSave = 95;
    GameUtils::PlaySound("click");
    if (Door::CheckRoamMap(true)) return;
    ArrayWindow::Open({.formationType = FormationType::adventure,
                       .battleType = BattleType::adventure,
                       .challengeLanId = textSave,
                       .callbackOK = [](const FormationInfo& formation, int) {
                           // The formation window doesn't close by itself on OK here; the callback
                           // sends the formation and then closes it.
                           TeamManager::Instance->requests->SendFormation(formation);
                           UIManager::Instance()->CloseWindow<ArrayWindow>();
                       }});
}

void PartnerBookWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    // The races live in the window memory and would outlast this window, so they are cleared along
    // with the career. This happens only on this button: OnCloseWindow leaves both filters as they
    // are.
    filter_.SetCareer(CareerRaceUI::all);
    TeamManager::Instance->memory->partnerBookRace.clear();
    UIManager::Instance()->CloseWindow(this, true);
}

}  // namespace game
