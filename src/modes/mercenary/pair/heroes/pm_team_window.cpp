#include "modes/mercenary/pair/heroes/pm_team_window.h"

#include "content/hero_lookups.h"
#include "model/hero/partner_info.h"
#include "modes/mercenary/pair/heroes/pm_partner_window.h"
#include "modes/mercenary/pair/pair_mercenary_manager.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(PmTeamUI)
DEFINE_VIEW(PmTeamWindow)

void PmTeamUI::SetPartner(const PartnerPtr& hero) {
    mPartnerInfo = hero;
    mTrRoot->setActive(hero != nullptr);
    if (!hero) return;
    sprIcon->setSprite(hero->Icon());
    sprRare->setSprite(hero->QualityIcon());
    labLevel->setText(std::max(hero->Level(), 1));
    const std::vector<int> lineups = hero->GetCareerRaces(true);
    for (std::size_t i = 0; i < mSprRaces.size(); ++i) {
        mSprRaces[i]->object().setActive(i < lineups.size());
        if (i < lineups.size()) mSprRaces[i]->setSprite(GameUtils::GetCareerRaceIcon(lineups[i]));
    }
    mTrHasArray->setActive(hero->Formation() >= 0);
}

void PmTeamUI::OnClickPartner() {
    GameUtils::PlaySound("ui_toggle");
    if (const PartnerPtr hero = mPartnerInfo) actionClickPartner(hero);
}

// The one whose window is open; 0: none.
static std::int64_t pairHeroInView() {
    const auto* window = UIManager::Instance()->FindWindow<PmPartnerWindow>();
    return window && window->HasOpen() && window->Hero() ? window->Hero()->id : 0;
}

void PmTeamWindow::OnInitWindow() {
    for (const auto& cell : mPartnerList)
        cell->actionClickPartner = [this](const PartnerPtr& hero) {
            if (hero->id != pairHeroInView()) UIManager::Instance()->OpenWindowByParam<PmPartnerWindow>(hero, true);
            RefreshPartners();
        };
}

void PmTeamWindow::OnRegisterEvent() {
    PairMercenaryManager& pair = *PairMercenaryManager::Instance;
    whileOpen += pair.actionPartnerChange.add([this](const PartnerPtr&, bool) { RefreshPartners(); });
    whileOpen += pair.actionPartnerLevelUp.add([this](std::int64_t, std::int64_t) { RefreshPartners(); });
    whileOpen += pair.actionPartnerAttributeChange.add([this](PartnerInfo&, AttributeName name, int, int) {
        if (name == AttributeName::formation || name == AttributeName::level) RefreshPartners();
    });
}

void PmTeamWindow::RefreshPartners() {
    const std::vector<PartnerPtr> heroes = PairMercenaryManager::Instance->GetPartnerList();
    mTrSelect->setActive(false);
    for (std::size_t i = 0; i < mPartnerList.size(); ++i) {
        mPartnerList[i]->SetPartner(i < heroes.size() ? heroes[i] : nullptr);
        if (i >= heroes.size() || heroes[i]->id != pairHeroInView()) continue;
        mTrSelect->setActive(true);
        mTrSelect->setLocalPosition(mPartnerList[i]->object().localPosition());
    }
}

}  // namespace game
