/*
 * Draws a hero's stars, head and race badges, and counts the contracts it needs. The counts build
 * on each other: summoning adds up the cost of each initial star, and ContractProgress picks
 * between that sum and the cost of the next star.
 */
#include "kit/heroes/hero_badges.h"

#include "core/quality.h"
#include "engine/base/log.h"
#include "kit/lineups/races_window.h"
#include "model/hero/partner_info.h"
#include "model/rows.h"
#include "player/team_manager.h"
#include "schema/tables/hero_rows.wire.h"

namespace game {

// The hero is asked for at each press, so the badges can be wired once, before one is shown. A
// badge past the end of its races does nothing.
void WireRaceBadges(GameUtils::Sprites badges, std::function<PartnerPtr()> hero, int count) {
    for (std::size_t i = 0; i < badges.size(); ++i)
        engine::ui::TouchListener::of(badges[i]->object()).press = [=](engine::ui::Node&, bool down) {
            const PartnerPtr shown = hero();
            const std::vector<int> races = shown ? shown->GetCareerRaces(true) : std::vector<int>();
            if (i < races.size()) RacesWindow::Press(down, races[i], count);
        };
}

// Must come before Show, which copies this first star.
void StarColumn::Init(engine::ui::Node* first) {
    stars = {first};
    first->setActive(false);
}

// Stars are added when needed and afterwards only hidden. Show(3) after Init makes two copies and
// puts the three at 0, -44 and -88.
void StarColumn::Show(int count) {
    constexpr float apart = 44;
    while (int(stars.size()) < std::min(count, maxHeroStars))
        stars.emplace_back(&engine::copy(*stars[0], stars[0]->parent()));
    for (std::size_t i = 0; i < stars.size(); ++i) {
        stars[i]->setActive(int(i) < count);
        stars[i]->setLocalPosition({0, -apart * float(i), 0});
    }
}

engine::ui::Node* StarColumn::Star(int index) const {
    return index >= 0 && index < int(stars.size()) ? stars[std::size_t(index)].get() : nullptr;
}

void HeroHead::Show(const PartnerInfo& hero) const {
    if (icon) icon->setSprite(hero.Icon());
    if (rare) rare->setSprite(hero.QualityIcon());
    if (upRare) upRare->setSprite(hero.UpQualityIcon());
    if (!name) return;
    name->setText(hero.Name());
    name->setColor(GameUtils::GetQualityColor(QualityType(hero.Quality())));
}

// PartnerStarData is read by two keys: here by quality for the initial stars, in ContractsForStar
// by star for the cost.
int InitialStars(int quality) {
    const auto* data = row<PartnerStarData>(quality);
    return data ? data->initStar : 0;
}

int ContractsForStar(int star) {
    const auto* data = row<PartnerStarData>(star);
    return data ? data->exp : 0;
}

// A quality that starts with 3 stars costs the contracts of stars 3, 2 and 1 together; one without
// a row costs 0.
int ContractsToSummon(int quality) {
    int sum = 0;
    for (int star = InitialStars(quality); star >= 1; --star) sum += ContractsForStar(star);
    return sum;
}

ContractProgress::ContractProgress(const PartnerInfo& hero)
    : held(TeamManager::Instance->GetItemCountByConfigID(hero.Contract())) {
    // An id below 1 marks a hero that is not owned. At the highest star neither case applies and
    // `needed` stays 0, so Share gives 1 and Enough is true.
    if (hero.id < 1)
        needed = ContractsToSummon(hero.Quality());
    else if (hero.Star() < maxHeroStars)
        needed = ContractsForStar(hero.Star() + 1);
}

std::string ContractProgress::Text() const { return engine::join(held, "/", needed); }

}  // namespace game
