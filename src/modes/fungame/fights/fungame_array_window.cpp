#include "modes/fungame/fights/fungame_array_window.h"

#include "content/language_manager.h"
#include "content/loader_manager.h"
#include "model/hero/partner_info.h"
#include "modes/fungame/draft/fungame_partner_windows.h"
#include "modes/fungame/fungame_manager.h"
#include "ui/mode_widgets.h"
#include "ui/notice/tips_window.h"
#include "ui/ui_manager.h"

namespace game {

DEFINE_VIEW(FunGameArrayWindow)

void FunGameArrayWindow::OnInitWindow() {
    ModeArrayWindow::OnInitWindow();
    SetUIFlag(UIFlagType::Independent);
}

void FunGameArrayWindow::OnRegisterEvent() {
    ModeArrayWindow::OnRegisterEvent();
    whileOpen += FunGameManager::Instance->actionFormationUpdate.add([this](bool attack) {
        if (attack == param_.isAttack) OnStored();
    });
}

TeamTab FunGameArrayWindow::Tab(int) const {
    constexpr int arenaText = 410777, attackText = 410784, defenceText = 410250;
    return {JoinTitle(arenaText, param_.isAttack ? attackText : defenceText)};
}

void FunGameArrayWindow::Load() {
    constexpr int challengeText = 52, saveText = 100000099, useDefenceText = 5440010;
    teams.SetTeam(1, FunGameManager::Instance->Formation(param_.isAttack));
    SetCaptions(Tab(1).name, param_.isAttack ? challengeText : saveText, param_.isAttack ? useDefenceText : 0);
}

void FunGameArrayWindow::Confirm() {
    if (RefusesEmpty()) return;
    if (param_.callback) param_.callback(Working());
    Close();
}

void FunGameArrayWindow::OnSecondButton() {
    teams.SetTeam(1, FunGameManager::Instance->Formation(false));
    Refresh();
}

int FunGameArrayWindow::Limit() const { return FunGameManager::Instance->MaxFormationCount(); }
bool FunGameArrayWindow::ShowsSizeTip() const { return FunGameManager::Instance->StartDay() < 4; }

void FunGameArrayWindow::ShowSizeTip() {
    constexpr int title = 410726, dayText = 410788;
    std::string lines;
    int most = Limit();
    for (const FunCompetitionData& day : LoaderManager::Instance->GetAllConfigData<FunCompetitionData>()) {
        if (day.maxPartner <= most) continue;
        most = day.maxPartner;
        lines += (lines.empty() ? "" : "\n") + LanguageManager::GetLanguage(dayText, day.id, most);
    }
    UIManager::Instance()->OpenWindow<TipsWindow>()->ShowTips(LanguageManager::GetLanguage(title), lines);
}

std::vector<PartnerPtr> FunGameArrayWindow::Heroes() const {
    std::vector<PartnerPtr> heroes;
    for (const FunGameInfoPtr& entry : FunGameManager::Instance->GetPartnerList()) heroes.push_back(entry->mPartner);
    return heroes;
}

PartnerPtr FunGameArrayWindow::FindHero(std::int64_t id) const { return FunGameManager::Instance->GetPartner(id); }

bool FunGameArrayWindow::Before(const PartnerInfo& a, const PartnerInfo& b) const {
    const auto rank = [this](const PartnerInfo& hero) {
        return std::tuple(teams.TeamOf(hero.id), hero.Quality(), -hero.ConfigID());
    };
    return rank(a) > rank(b);
}

void FunGameArrayWindow::OnClickPartner(const PartnerPtr& hero) {
    UIManager::Instance()->OpenWindowByParam<FunGamePartnerWindow>(hero);
}

void FunGameArrayWindow::ShowLineups(LineupStrip& strip, const std::vector<PartnerPtr>& heroes, bool effects) {
    strip.Show(heroes, effects, true, 5);
}

}  // namespace game
