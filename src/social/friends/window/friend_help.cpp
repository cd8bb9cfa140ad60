/*
 * Lets the player choose the heroes he lends: the tab shows the chosen ones in slots, the side
 * page lists all his heroes that pass the filter. A tap reaches OnClickHelpPartner, which toggles
 * the hero in HelpHeroes and redraws both views. Nothing is sent until OnClickSendHelpPartner.
 * While the choice is locked, neither tapping a hero nor the button that opens the page has an
 * effect beyond a notice.
 */
#include "social/friends/window/friend_help.h"

#include "content/language_manager.h"
#include "core/text_format.h"
#include "model/hero/partner_info.h"
#include "player/team_manager.h"
#include "social/friends/friend_manager.h"
#include "social/friends/help_heroes.h"
#include "social/friends/window/friend_window.h"
#include "ui/notice/game_notice.h"
#include "ui/widget_helpers.h"

namespace game {
namespace {

HelpHeroes& helpHeroes() { return *FriendManager::Instance->help; }

// Shows the notice itself, so callers need only return on true.
bool refusedAsLocked() {
    constexpr int notYet = 15;
    const bool locked = helpHeroes().SecondsLocked() > 0;
    if (locked) GameNotice::ShowNotcie(notYet);
    return locked;
}

}  // namespace

DEFINE_VIEW(FriendHelpPage)
DEFINE_VIEW(FriendHelpTab)

// ---- FriendHelpPage

void FriendHelpPage::OnInitPage() {
    FriendSidePage::OnInitPage();
    filter_.Init(mListCareerUI, [this] { RefreshPartners(); });
    // actionClickPartner is read at the moment of the tap, so it may be assigned after the cells
    // are wired.
    mScrollPartner->WireCells<ArrayPartnerUI>([this](ArrayPartnerUI& cell) {
        cell.actionClickPartner = [this](const PartnerPtr& hero) { actionClickPartner(hero); };
    });
}

void FriendHelpPage::OnOpenPage() {
    FriendSidePage::OnOpenPage();
    RefreshPartners();
}

void FriendHelpPage::OnChooseRace() { filter_.ChooseRaces(); }

void FriendHelpPage::RefreshPartners() {
    std::vector<PartnerPtr> heroes = TeamManager::Instance->GetPartnerList();
    filter_.Apply(heroes);
    // Descending by the whole tuple: true ranks above false, so a lent hero of level 10 comes
    // before an unlent one of level 80. Equal heroes keep the order they had after the filter.
    std::ranges::stable_sort(heroes, std::greater(), [](const PartnerPtr& hero) {
        return std::tuple(helpHeroes().IsInFriendHelp(hero->id), hero->Level(), hero->Star(), hero->Quality());
    });
    mScrollPartner->ShowList(heroes);
}

// ---- FriendHelpTab

void FriendHelpTab::OnInitPage() {
    const auto tapped = [this](const PartnerPtr& hero) { OnClickHelpPartner(hero); };
    for (const auto& slot : mListHelpUI) {
        slot->SetBJSpr("txk-di");
        slot->actionClickPartner = tapped;
    }
}

void FriendHelpTab::OnRegisterEvent() {
    whileOpen += helpHeroes().actionQueryHelpList.add([this] { RefreshHelpListUI(helpHeroes().Lent()); });
}

void FriendHelpTab::OnOpenPage() {
    const auto* window = object().getInParents<FriendWindow>();
    // An ordinary opening discards a choice that was not saved; a window being recovered keeps it.
    if (!window || !window->IsRecovery()) helpHeroes().DropChoice();
    RefreshHelpListUI(helpHeroes().Lent());
    // The known list is drawn first; the answer redraws it through actionQueryHelpList.
    helpHeroes().QueryFriendHelpList();
}

void FriendHelpTab::OnUpdate() {
    constexpr int changeAgainIn = 5290059;
    const std::int64_t left = helpHeroes().SecondsLocked();
    mLabCD->setText(left > 0 ? LanguageManager::GetLanguage(changeAgainIn, Utils::GetNormalCDString(int(left))) : "");
}

void FriendHelpTab::RefreshHelpListUI(const std::vector<PartnerPtr>& heroes) {
    for (std::size_t i = 0; i < mListHelpUI.size(); ++i) {
        // Slots past the end get no hero: with two lent, slots 2 and 3 are emptied.
        mListHelpUI[i]->SetData(int(i), i < heroes.size() ? heroes[i] : nullptr, true);
        mListHelpUI[i]->SetAttive(i < heroes.size());
        for (Node* mark : {mListHelpUI[i]->mTrFlag.get(), mListHelpUI[i]->mTrHasArray.get(),
                           &mListHelpUI[i]->mSliHP->object(), &mListHelpUI[i]->mLabTeam->object()})
            mark->setActive(false);
    }
}

void FriendHelpTab::OnClickHelpPartner(const PartnerPtr& hero) {
    constexpr int lendsEnough = 20;
    // The lock is tested first, so its notice appears even with the page closed. Otherwise a tap
    // in a slot counts only while the page is open.
    if (refusedAsLocked() || window().Page() != FriendPageType::helpPage) return;
    if (!helpHeroes().Toggle(hero)) return GameNotice::ShowNotcie(lendsEnough);
    // The page puts lent heroes first, so its order changes with each toggle.
    window().mHelpPage->RefreshPartners();
    RefreshHelpListUI(helpHeroes().Lent());
}

void FriendHelpTab::OnClickSetHelpPartner() {
    GameUtils::PlaySound("page");
    if (refusedAsLocked()) return;
    window().ShowPage(window().Page() == FriendPageType::helpPage ? FriendPageType::none : FriendPageType::helpPage);
}

void FriendHelpTab::OnClickSendHelpPartner() {
    GameUtils::PlaySound("click");
    // If the choice equals the saved one, nothing is sent and the pages stay open.
    if (helpHeroes().SendSetFriendHelpPartner()) window().CloseAllPage();
}

}  // namespace game
