#include "modes/kingdom/war/formations/kingdom_war_array_window.h"

#include "content/language_manager.h"
#include "model/hero/partner_info.h"
#include "modes/kingdom/war/kingdom_war.h"
#include "ui/notice/game_notice.h"

namespace game {

DEFINE_VIEW(KingdomWarArrayWindow)

void KingdomWarArrayWindow::OnRegisterEvent() {
    ModeArrayWindow::OnRegisterEvent();
    whileOpen += KingdomWar::Instance().actionWarFormationChange.add([this](int) {
        constexpr int saved = 3062;
        GameNotice::ShowNotcie(saved);
        if (std::exchange(saving_, false) && !HasMoves()) Close();
    });
}

void KingdomWarArrayWindow::Load() {
    constexpr int warTitle = 45032, save = 95;
    for (const KingdomWarFormationInfo& formation : KingdomWar::Instance().WarFormationList())
        teams.SetTeam(formation.index, formation.mListPos);
    SetCaptions(LanguageManager::GetLanguage(warTitle), save);
    saving_ = false;
}

void KingdomWarArrayWindow::Confirm() {
    saving_ = true;
    KingdomWar::Instance().SetKingdomWarFormation(teams.Teams());
    OnSent();
}

int KingdomWarArrayWindow::TeamCount() const { return KingdomWar::formationCount; }

bool KingdomWarArrayWindow::MayAdopt(const PartnerInfo& hero) const {
    return hero.KingdomPilao() == 0 && hero.KingdomTeam() == 0;
}

}  // namespace game
