/*
 * Narrows a pool of heroes by quality and career and keeps the state of the buttons that choose
 * them. Init wires both button rows and resets them; a click first updates the selection and then
 * calls changed_, upon which the owner is expected to call Apply for the new list.
 */
#include "modes/mercenary/lobby/pool/pool_filter.h"

#include "content/hero_lookups.h"
#include "content/language_manager.h"
#include "kit/heroes/explore_inclination_ui.h"
#include "model/rows.h"
#include "schema/tables/hero_rows.wire.h"

namespace game {

std::vector<const PartnerData*> FilterPool(const std::vector<int>& heroes, int quality, int career) {
    std::vector<const PartnerData*> kept;
    for (const int config : heroes) {
        // Ids without a row are left out, so the result can be shorter than the pool even with no
        // filter.
        const auto* hero = expectedRow<PartnerData>(config);
        if (hero && (quality < 1 || hero->quality == quality) && IsOfCareer(*hero, career)) kept.push_back(hero);
    }
    // Negating the quality puts high ones first while ids still rise: quality 5 id 7, quality 5 id
    // 12, then quality 4 id 3.
    std::ranges::sort(kept, {}, [](const PartnerData* hero) { return std::pair(-hero->quality, hero->id); });
    return kept;
}

void WireCareerButtons(const std::vector<Handle<CareerRaceUI>>& buttons, const std::function<void(int)>& chosen) {
    // Stops at the shorter of the two lists; buttons beyond the known careers stay unwired.
    for (std::size_t i = 0; i < std::min(buttons.size(), std::size(GameUtils::openCareer)); ++i) {
        buttons[i]->SetInfo("", 0, GameUtils::openCareer[i]);
        buttons[i]->actionClickChoose = chosen;
    }
}

void PoolFilter::Init(const std::vector<Handle<CareerRaceUI>>& careers, const std::vector<Handle<SimpleBtn>>& qualities,
                      int firstQuality, std::function<void()> changed) {
    careers_ = careers;
    firstQuality_ = firstQuality;
    changed_ = std::move(changed);
    // The callbacks keep this pointer, so the filter must stay at its address after Init.
    WireCareerButtons(careers, [this](int career) { OnChooseCareer(career); });
    qualities_.Init(qualities, ChoiceTabs::quality, firstQuality, [this](int quality) {
        qualities_.Select(quality);
        changed_();
    });
    qualities_.Caption([](int quality) { return quality > 0 ? LanguageManager::GetQualityDes(quality) : ""; });
    Reset();
}

void PoolFilter::Reset() {
    qualities_.Select(firstQuality_);
    selectCareer(CareerRaceUI::all);
}

void PoolFilter::selectCareer(int career) {
    nowCareer = career;
    for (const auto& button : careers_) button->RefreshSelect(career);
}

void PoolFilter::OnChooseCareer(int career) {
    // Nothing would change, so the owner is not made to rebuild its list.
    if (career == CareerRaceUI::all && nowCareer == CareerRaceUI::all) return;
    // A second click on the chosen career takes it back to all: from 3, a click on 3 gives all and
    // a click on 5 gives 5.
    selectCareer(career == nowCareer ? CareerRaceUI::all : career);
    changed_();
}

}  // namespace game
