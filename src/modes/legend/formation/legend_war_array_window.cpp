#include "modes/legend/formation/legend_war_array_window.h"

#include "content/joined_words.h"
#include "content/language_manager.h"
#include "model/hero/partner_info.h"
#include "modes/legend/formation/legend_order_window.h"
#include "modes/legend/legend_contest_manager.h"
#include "modes/legend/legend_teams_view.h"
#include "ui/notice/game_notice.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(LegendWarArrayWindow)

void LegendWarArrayWindow::Open(std::int64_t pid) {
    UIManager::Instance()->OpenWindowByParam<LegendWarArrayWindow>({pid}, true);
}

void LegendWarArrayWindow::OnRegisterEvent() {
    ModeArrayWindow::OnRegisterEvent();
    whileOpen += LegendContestManager::Instance->OnFormationInfoUpdate.add(
        [this](bool isDef) { OnLegendContestFormationChanged(isDef); });
}

void LegendWarArrayWindow::Leave() { UIManager::Instance()->CloseWindow(this, true); }
int LegendWarArrayWindow::Limit() const { return LegendContestManager::Instance->CurPartnerLimit; }
void LegendWarArrayWindow::OnTeamShown() { sprTeam->setSprite(LegendTeamBadge(formationIndex)); }

HeroLook LegendWarArrayWindow::Look(const PartnerInfo& hero) const { return {.team = teams.TeamOf(hero.id)}; }

// ---- loading

void LegendWarArrayWindow::Load() {
    constexpr int defenceTitle = 65225, attackTitle = 65226, save = 95, challenge = 52, useDefence = 5420001;
    if (IsDef())
        SetCaptions(LanguageManager::GetLanguage(defenceTitle), save);
    else
        SetCaptions(LanguageManager::GetLanguage(attackTitle), challenge, useDefence);
    loadStored(IsDef());
}

void LegendWarArrayWindow::loadStored(bool isDef) {
    teams = {};
    for (int team = 1; const Positions& stored : LegendContestManager::Instance->GetMyFormations(isDef))
        teams.SetTeam(team++, stored);
}

void LegendWarArrayWindow::OnSecondButton() {
    loadStored(true);
    Refresh();
}

void LegendWarArrayWindow::OnLegendContestFormationChanged(bool isDef) {
    constexpr int formationSaved = 3062;
    if (isDef != IsDef()) return;
    if (!isDef && LegendContestManager::Instance->CurPid() == param_.pid) {
        Leave();
        return LegendContestManager::Instance->Challenge();
    }
    OnStored();
    GameNotice::ShowNotcie(formationSaved);
}

// ---- saving

LegendFormations LegendWarArrayWindow::working() const {
    LegendFormations formations;
    for (int team = 1; Positions & one : formations) one = teams.Team(team++);
    return formations;
}

std::string LegendWarArrayWindow::teamsSmallerThan(int heroes) const {
    std::string numbers;
    for (int team = 1; team <= TeamCount(); ++team)
        if (std::ssize(teams.Team(team)) < heroes)
            numbers += engine::join(numbers.empty() ? "" : GameUtils::Comma(), team);
    return numbers;
}

void LegendWarArrayWindow::Confirm() {
    constexpr int hasFreePlaces = 82, othersHaveCome = 3053, teamIsEmpty = 3353;
    if (!IsDef() && !LegendContestManager::Instance->GetPlayer(param_.pid)) {
        GameNotice::ShowNotcie(othersHaveCome);
        return Leave();
    }
    if (const std::string empty = teamsSmallerThan(1); !empty.empty())
        return GameNotice::ShowNotcie(teamIsEmpty, empty);
    const auto save = [pid = param_.pid, formations = working()] {
        LegendContestManager::Instance->ReqSaveFormation(pid, formations);
    };
    const std::string notFull = teamsSmallerThan(Limit());
    if (!IsDef() && !notFull.empty()) {
        GameNotice::ShowConfrimWindow(hasFreePlaces, save, {}, {notFull});
    } else {
        save();
        OnSent();
    }
}

void LegendWarArrayWindow::OnClickOrderBtn() {
    GameUtils::PlaySound("page");
    UIManager::Instance()->OpenWindowByParam<LegendOrderWindow>({IsDef(), working(), [self = Handle(this)] {
                                                                     if (self && self->HasOpen()) self->Reload();
                                                                 }});
}

}  // namespace game
