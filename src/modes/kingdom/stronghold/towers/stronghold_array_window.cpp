#include "modes/kingdom/stronghold/towers/stronghold_array_window.h"

#include "content/language_manager.h"
#include "model/hero/partner_info.h"
#include "modes/kingdom/stronghold/stronghold_manager.h"
#include "schema/tables/kingdom_rows.wire.h"
#include "ui/notice/game_notice.h"
#include "ui/ui_manager.h"

namespace game {

DEFINE_VIEW(StrongholdArrayWindow)

bool StrongholdArrayWindow::CheckMayEdit() {
    constexpr int warHasBegun = 3246;
    if (StrongholdWar().HasBegun()) GameNotice::ShowNotcie(warHasBegun);
    return !StrongholdWar().HasBegun();
}

void StrongholdArrayWindow::OnInitWindow() {
    ModeArrayWindow::OnInitWindow();
    SetUIFlag(UIFlagType::FullScreen);
}

void StrongholdArrayWindow::OnRegisterEvent() {
    ModeArrayWindow::OnRegisterEvent();
    whileOpen += StrongholdWar().actionQueryFormation.add([this] { OnStored(); });
}

void StrongholdArrayWindow::OnOpenWindow() {
    StrongholdWar().LoadFormation();
    ModeArrayWindow::OnOpenWindow();
}

void StrongholdArrayWindow::Load() {
    constexpr int title = 410603, save = 95;
    SetCaptions(LanguageManager::GetLanguage(title), save);
    for (const auto& [index, stored] : StrongholdWar().FormationDic())
        if (index >= 1 && index <= TeamCount()) teams.SetTeam(index, stored.pos);
}

void StrongholdArrayWindow::Confirm() {
    if (!CheckMayEdit()) return;
    std::map<int, Positions> defences;
    for (int team = 1; team <= TeamCount(); ++team) defences[team] = teams.Team(team);
    StrongholdWar().SetFormation(defences);
    Leave();
}

void StrongholdArrayWindow::Leave() { UIManager::Instance()->CloseWindow(this, true); }

int StrongholdArrayWindow::TeamCount() const { return StrongholdParamData::Instance.DefenseMaxNum; }

TeamTab StrongholdArrayWindow::Tab(int team) const {
    TeamTab tab = ModeArrayWindow::Tab(team);
    if (const int tower = StrongholdWar().GetFormationTower(team)) tab.note = std::to_string(tower);
    return tab;
}

bool StrongholdArrayWindow::MayAdopt(const PartnerInfo& hero) const {
    return hero.KingdomPilao() == 0 && hero.KingdomTeam() == 0;
}

}  // namespace game
