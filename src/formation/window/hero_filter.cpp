#include "formation/window/hero_filter.h"

#include "content/hero_lookups.h"
#include "doors/hero.h"
#include "model/hero/partner_info.h"
#include "player/team_manager.h"
#include "player/window_memory.h"
#include "ui/widget_helpers.h"

namespace game {

void HeroFilter::Init(const std::vector<engine::Handle<CareerRaceUI>>& buttons, std::function<void()> changed) {
    buttons_ = buttons;
    changed_ = std::move(changed);
    for (std::size_t i = 0; i < std::min(buttons_.size(), std::size(GameUtils::openCareer)); ++i) {
        buttons_[i]->SetInfo("", 0, GameUtils::openCareer[i]);
        buttons_[i]->actionClickChoose = [this](int career) { OnChooseCareer(career); };
    }
    RefreshCareer();
}

void HeroFilter::RefreshCareer() const {
    for (const auto& button : buttons_) button->RefreshSelect(mCareer);
}

void HeroFilter::OnChooseCareer(int career) {
    GameUtils::PlaySound("page");
    if (career == mCareer) {
        // "All" tapped once more lists all races too: another list may have filtered some out.
        std::vector<int>& races = TeamManager::Instance->memory->partnerBookRace;
        if (career == CareerRaceUI::all ? std::exchange(races, {}).empty() : !secondTapClears) return;
        career = CareerRaceUI::all;
    }
    SetCareer(career);
    changed_();
}

void HeroFilter::SetCareer(int career) {
    TeamManager::Instance->memory->partnerBookCareer = mCareer = career;
    RefreshCareer();
}

void HeroFilter::ChooseRaces() {
    GameUtils::PlaySound("click");
    Door::OpenSelectRace([this, windowLives = buttons_.at(0)] {
        if (windowLives) changed_();
    });
}

void HeroFilter::Apply(std::vector<PartnerPtr>& heroes) const {
    const std::vector<int>& races = TeamManager::Instance->memory->partnerBookRace;
    std::erase_if(heroes, [&](const PartnerPtr& hero) {
        if (!races.empty() && std::ranges::none_of(races, [&](int race) { return hero->IsCareerRaces(race); }))
            return true;
        return mCareer == CareerRaceUI::other ? hero->IsMainCareers() : mCareer > 0 && !hero->IsCareerRaces(mCareer);
    });
}

}  // namespace game
