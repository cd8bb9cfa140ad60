/*
 * Adapts the shared formation window to the fate battle. Load puts the manager's formation in as
 * team 1, and Confirm writes the edited one back and starts the fight.
 */
#include "modes/fate_battle/fate_battle_array_window.h"

#include "content/language_manager.h"
#include "model/hero/partner_info.h"
#include "modes/fate_battle/fate_battle_manager.h"

namespace game {

DEFINE_VIEW(FateBattleArrayWindow)

void FateBattleArrayWindow::OnInitWindow() {
    ModeArrayWindow::OnInitWindow();
    SetUIFlag(UIFlagType::Independent);
    filter.secondTapClears = false;
}

void FateBattleArrayWindow::Load() {
    constexpr int title = 64801, challenge = 52;
    teams.SetTeam(1, FateBattleManager::Instance->formation);
    SetCaptions(LanguageManager::GetLanguage(title), challenge);
}

void FateBattleArrayWindow::Confirm() {
    if (RefusesEmpty()) return;
    // Must be stored before the request, which takes the formation from the manager.
    FateBattleManager::Instance->formation = Working();
    FateBattleManager::Instance->ReqFateBattleStart();
    Close();
}

TeamTab FateBattleArrayWindow::Tab(int) const {
    return {FateBattleManager::GetCopyName(FateBattleManager::Instance->copyID)};
}

// Larger ranks come first, so heroes in the team precede those outside it, if TeamOf gives the
// latter a smaller number. The strict comparison returns false for equals, as sorting requires.
bool FateBattleArrayWindow::Before(const PartnerInfo& a, const PartnerInfo& b) const {
    const auto rank = [this](const PartnerInfo& hero) {
        return std::tuple(teams.TeamOf(hero.id), hero.Quality(), -hero.Level());
    };
    return rank(a) > rank(b);
}

HeroLook FateBattleArrayWindow::Look(const PartnerInfo& hero) const {
    // Compares the ConfigID, not the id: a second copy of a hero already in the team looks placed
    // too. Positions for which no hero is found are passed over.
    return {.placed = std::ranges::any_of(Working(), [&](const NFMsg::MsgFormationPos& one) {
                const PartnerPtr placed = FindHero(one.partnerid);
                return placed && placed->ConfigID() == hero.ConfigID();
            })};
}

}  // namespace game
