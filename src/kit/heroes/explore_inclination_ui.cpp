/*
 * Fills a hero's cell in a catalogue and answers the questions by which such a list is filtered:
 * whether the player's level is too low for expeditions to bring the hero, and whether it belongs
 * to a career.
 */
#include "kit/heroes/explore_inclination_ui.h"

#include "content/hero_lookups.h"
#include "content/language_manager.h"
#include "model/rows.h"
#include "player/team_manager.h"
#include "schema/tables/battle_rows.wire.h"
#include "schema/tables/hero_rows.wire.h"
#include "ui/widget_helpers.h"
#include "ui/widgets/career_race_ui.h"

namespace game {

DEFINE_VIEW(ExploreInclinationUI)

bool IsLockedForExpeditions(const PartnerData& hero) { return TeamManager::Instance->Level() < hero.exploreNeedLevel; }

// Careers 1 to 8 are the main ones, so a model of career 9 or 0 counts as `other`. A hero without
// a model row matches nothing, not even `all`.
bool IsOfCareer(const PartnerData& hero, int career) {
    constexpr int lastMainCareer = 8;
    const auto* model = expectedRow<ModelData>(hero.modelID);
    if (!model) return false;
    if (career == CareerRaceUI::other) return model->career < 1 || model->career > lastMainCareer;
    return career == CareerRaceUI::all || model->career == career;
}

void ExploreInclinationUI::OnShow(const PartnerData* const& hero) {
    constexpr int textFromLevel = 252;
    mSprIcon->setSprite(GameUtils::GetModelIcon(hero->modelID));
    mSprRare->setSprite(engine::join("txk-", hero->quality));
    mTrFlag->setActive(IsSelect && IsSelect(hero->id));
    // Everything below concerns the level label alone. With a need of 12, a player at level 10
    // sees it and one at 12 does not.
    if (!mLabLevel) return;
    mLabLevel->object().setActive(ofExpeditions && IsLockedForExpeditions(*hero));
    mLabLevel->setText(LanguageManager::GetLanguage(textFromLevel, hero->exploreNeedLevel));
}

void ExploreInclinationUI::OnClickPartner() {
    GameUtils::PlaySound("click");
    if (actionClickPartner) actionClickPartner(*Data());
}

}  // namespace game
