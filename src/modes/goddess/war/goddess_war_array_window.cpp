/*
 * Lets the player edit his teams and send one into the war. The parameter decides the purpose: a
 * cell without a mob means placing, a mob means attacking, neither means editing. Load fills the
 * working teams from the stored ones, Refusal keeps heroes of the war in their places while he
 * edits, and CheckSaveFormation sends the teams that differ from what is stored. Confirm runs that
 * check first and then sends the shown team. Answers about placed teams arrive while the window is
 * open and may close it or switch the shown team.
 */
#include "modes/goddess/war/goddess_war_array_window.h"

#include <ranges>

#include "content/language_manager.h"
#include "model/hero/partner_info.h"
#include "modes/goddess/goddess_manager.h"
#include "player/team_manager.h"
#include "schema/tables/client_rows.wire.h"
#include "ui/notice/game_notice.h"

namespace game {

DEFINE_VIEW(GoddessWarArrayWindow)

void GoddessWarArrayWindow::OnSetWndParamList(const WndParam& param) {
    param_ = param.as<Param>();
    // A given team wins over the search for a free one. With neither a team nor a cell,
    // formationIndex stays as it was.
    if (param_.team > 0 || param_.mappos > 0) formationIndex = param_.team > 0 ? param_.team : FreeTeam();
}

void GoddessWarArrayWindow::OnRegisterEvent() {
    ModeArrayWindow::OnRegisterEvent();
    whileOpen += GoddessManager::Instance->onGoddessSetTeamAck.add([this] {  // of a team that was placed before
        // Tested before anything is redrawn: once a team stands on the cell, there is nothing left
        // to place here.
        if (IsCellTaken()) return Close();
        // The shown team may be the one that has just been placed, so a free one is looked for
        // again.
        if (param_.mappos > 0) formationIndex = FreeTeam();
        Refresh();  // what is edited stays
    });
}

void GoddessWarArrayWindow::OnOpenWindow() {
    ModeArrayWindow::OnOpenWindow();
    if (IsRecovery()) IsCellTaken() ? Close() : OnStored();  // the war may have gone on
}

void GoddessWarArrayWindow::Load() {
    constexpr int title = 65283, defendText = 410250, attackText = 52, saveText = 95;
    const GoddessManager& tower = *GoddessManager::Instance;
    // Starts from the same formations that CheckSaveFormation compares with later, so a team that
    // isn't edited isn't sent.
    for (const auto& [index, team] : tower.war.dicMapTeam) teams.SetTeam(index, tower.TeamFormation(team));
    SetCaptions(LanguageManager::GetLanguage(title), param_.mobID == 0 ? defendText : attackText, saveText);
}

// ---- teams

int GoddessWarArrayWindow::FreeTeam() const {
    const auto isAway = [](int index) {
        const GoddessTeam* team = GoddessManager::Instance->war.GetTeamByIndex(index);
        return team && team->IsInWar();
    };
    // A team the war has no entry for counts as free. The shown team is preferred: if 3 is shown
    // and free, it stays 3 even though 1 is free as well.
    if (!isAway(formationIndex)) return formationIndex;
    for (int index = 1; index <= GoddessWar::teamCount; ++index)
        if (!isAway(index)) return index;
    // With every team in the war the shown one is returned all the same, so a caller can't take
    // the result as free; OnTeamShown tests it again.
    return formationIndex;
}

bool GoddessWarArrayWindow::IsCellTaken() const {
    return param_.mappos > 0 &&
           std::ranges::any_of(GoddessManager::Instance->war.dicMapTeam | std::views::values,
                               [this](const GoddessTeam& team) { return team.MapPos() == param_.mappos; });
}

int GoddessWarArrayWindow::TeamCount() const { return GoddessWar::teamCount; }

TeamTab GoddessWarArrayWindow::Tab(int team) const {
    TeamTab tab = ModeArrayWindow::Tab(team);
    // The mark depends on the heroes' own flags, not on what has been edited in the window.
    tab.marked = std::ranges::any_of(
        Heroes(), [team](const PartnerPtr& hero) { return hero->GoddessTeam() == team && hero->GoddessFlag() > 0; });
    return tab;
}

void GoddessWarArrayWindow::OnTeamShown() {
    constexpr int fatigueText = 65294;
    const GoddessTeam* team = GoddessManager::Instance->war.GetTeamByIndex(formationIndex);
    // The button needs a cell that no team stands on and a shown team that isn't in the war.
    // Opened only to edit, with mappos 0, the window doesn't offer it.
    trOK->setActive(param_.mappos >= 1 && !IsCellTaken() && (!team || !team->IsInWar()));
    // Fatigue times the penalty of one point: were that 5, a fatigue of 3 would give 15. The text
    // takes the number twice.
    const int penalty = team ? team->Tire() * GameParamData::Instance.piLaoPenalty : 0;
    labTire->object().setActive(team && team->Tire() > 0);
    labTire->setText(LanguageManager::GetLanguage(fatigueText, penalty, penalty));
    labTireIcon->setText(team ? team->Tire() : 0);
}

// ---- heroes

bool GoddessWarArrayWindow::Before(const PartnerInfo& a, const PartnerInfo& b) const {
    // Pairs compare by their first part, then by the second: flag 0 in team 2 comes before flag 1
    // in team 1. Strength decides only between equal pairs.
    const auto rank = [this](const PartnerInfo& hero) { return std::pair(hero.GoddessFlag(), teams.TeamOf(hero.id)); };
    return rank(a) != rank(b) ? rank(a) < rank(b) : StrongerFirst(a, b);
}

HeroLook GoddessWarArrayWindow::Look(const PartnerInfo& hero) const {
    HeroLook look = ModeArrayWindow::Look(hero);
    look.grey = hero.GoddessFlag() > 0;
    // The bar takes a fraction and the label whole percent: 4250 becomes 0.425 and 42%.
    look.hp = float(hero.GoddessHp()) / 10000;
    look.status = engine::join(hero.GoddessHp() / 100, "%");
    return look;
}

// Returns 0 if the move is allowed, otherwise the number of the notice that says why not. The
// order of the tests decides which reason is given.
int GoddessWarArrayWindow::Refusal(const PartnerInfo& hero, int cell) const {
    constexpr int teamIsInTheWar = 3383, hasFallen = 3058, boundElsewhere = 3159, boundHere = 3380;
    const GoddessTeam* team = GoddessManager::Instance->war.GetTeamByIndex(formationIndex);
    const std::vector<PartnerPtr> stored = team ? team->Placed() : std::vector<PartnerPtr>();
    // The first placed hero stands for the whole team: if he is flagged, heroes of other teams
    // can't join. The test for empty has to come before front().
    if (!stored.empty() && stored.front()->GoddessFlag() > 0 && hero.GoddessTeam() != formationIndex)
        return teamIsInTheWar;
    // A fallen hero can't be put on the grid, but he can still be taken off it.
    if (hero.GoddessHp() <= 0 && cell != FormationSet::offGrid) return hasFallen;
    if (hero.GoddessFlag() == 0) return 0;
    // A flagged hero may change his cell within his own team, but may neither leave the grid nor
    // be used in another team.
    return teams.TeamOf(hero.id) != formationIndex ? boundElsewhere : cell == FormationSet::offGrid ? boundHere : 0;
}

bool GoddessWarArrayWindow::MayAdopt(const PartnerInfo& hero) const { return hero.GoddessFlag() == 0; }

// ---- saving

bool GoddessWarArrayWindow::CheckSaveFormation() {
    constexpr std::size_t fewestHeroes = 7;
    constexpr int tooFewHeroes = 3151;
    // Only the shown team is reported as too small. Others with fewer than seven heroes are passed
    // over below without a notice and aren't sent.
    if (Working().size() < fewestHeroes) {
        GameNotice::ShowNotcie(tooFewHeroes);
        return false;
    }
    GoddessManager& tower = *GoddessManager::Instance;
    for (const auto& [index, stored] : tower.war.dicMapTeam)
        if (const Positions& edited = teams.Team(index);
            edited.size() >= fewestHeroes && !FormationSet::Same(edited, tower.TeamFormation(stored)))
            tower.GoddessSaveTeam(index, edited);
    return true;
}

void GoddessWarArrayWindow::Confirm() {
    // An empty team ends here without a notice, as the test for it comes before the check that
    // would show one.
    if (Working().empty() || !CheckSaveFormation()) return;
    if (param_.mobID < 1)
        GoddessManager::Instance->GoddessSetTeam(formationIndex, param_.mappos, Working());
    else
        GoddessManager::Instance->GoddessCombat(formationIndex, param_.mobID, Working());
    Close();
}

}  // namespace game
