#include "modes/vortal/vortal_war_array_window.h"

#include "content/language_manager.h"
#include "model/hero/partner_info.h"
#include "modes/vortal/vortal_war_manager.h"
#include "ui/notice/game_notice.h"

namespace game {

DEFINE_VIEW(VortalWarArrayWindow)

static int vortalTeamSize(int team) { return Vortal::GetArrayPartnerCount(team - 1); }

void VortalWarArrayWindow::OnRegisterEvent() {
    ModeArrayWindow::OnRegisterEvent();
    whileOpen += VortalWarManager::Instance->actionRefreshBattle.add([this] {
        if (param_.IsDef && HasMoves()) unfinishedDefence_ = teams;  // a fight that the player didn't begin
        Close();
    });
}

void VortalWarArrayWindow::Load() {
    constexpr int defenceTitle = 410125, attackTitle = 410126, saveText = 95, challenge = 52, useDefence = 5420001;
    if (param_.IsDef)
        SetCaptions(LanguageManager::GetLanguage(defenceTitle), saveText);
    else
        SetCaptions(LanguageManager::GetLanguage(attackTitle), challenge, useDefence);

    if (!param_.IsDef) unfinishedDefence_.reset();
    if (unfinishedDefence_) {
        teams = *unfinishedDefence_;
        return;
    }
    for (int team = 1; const Positions& saved : VortalWarManager::Instance->GetAllFormationInfo(param_.IsDef))
        teams.SetTeam(team++, saved);
}

void VortalWarArrayWindow::Leave() {
    unfinishedDefence_.reset();
    if (param_.IsDef && !VortalWarManager::Instance->CheckFormationIsFull(true)) unfinishedDefence_ = teams;
    Close();
}

void VortalWarArrayWindow::OnSecondButton() {
    VortalWarManager& war = *VortalWarManager::Instance;
    war.SetFormation(war.GetAllFormationInfo(true), false);
    Reload();
}

// ---- saving

int VortalWarArrayWindow::firstShortTeam() const {
    for (int team = 1; team <= TeamCount(); ++team)
        if (std::ssize(teams.Team(team)) < vortalTeamSize(team)) return team;
    return 0;
}

void VortalWarArrayWindow::Confirm() {
    constexpr int hasFreePlaces = 82, formationsNeedHeroes = 83;
    for (int team = 1; team <= TeamCount(); ++team)
        if (teams.Team(team).empty()) return GameNotice::ShowNotcie(formationsNeedHeroes, "");

    const int shortTeam = firstShortTeam();
    const auto isFree = [this](const PartnerPtr& hero) { return teams.TeamOf(hero->id) == 0; };
    if (shortTeam == 0 || std::ranges::none_of(Heroes(), isFree)) return save();
    const auto saveAnyway = [self = Handle(this)] {
        if (self && self->HasOpen()) self->save();
    };
    GameNotice::ShowConfrimWindow(hasFreePlaces, saveAnyway, {}, {Tab(shortTeam).name});
}

void VortalWarArrayWindow::save() {
    unfinishedDefence_.reset();
    VortalWarManager::Formations formations;
    for (int team = 1; Positions & one : formations) one = teams.Team(team++);
    VortalWarManager::Instance->SetFormation(formations, param_.IsDef);
    const std::function<void()> saved = std::exchange(param_.actionClickOK, nullptr);
    Close();
    if (saved) saved();
}

// ---- teams and heroes

int VortalWarArrayWindow::TeamCount() const { return Vortal::battleTypes; }
TeamTab VortalWarArrayWindow::Tab(int team) const { return {Vortal::GetBattleTypeName(team - 1)}; }
int VortalWarArrayWindow::Limit() const { return vortalTeamSize(formationIndex); }

// Those on the grid, then those of the other teams from the largest down, then the free ones.
bool VortalWarArrayWindow::Before(const PartnerInfo& a, const PartnerInfo& b) const {
    const auto rank = [this](const PartnerInfo& hero) {
        const int team = teams.TeamOf(hero.id);
        return std::pair(team == formationIndex, team);
    };
    return rank(a) != rank(b) ? rank(a) > rank(b) : StrongerFirst(a, b);
}

HeroLook VortalWarArrayWindow::Look(const PartnerInfo& hero) const {
    const int team = teams.TeamOf(hero.id);
    return {.team = team == 0 ? 0 : vortalTeamSize(team)};
}

}  // namespace game
