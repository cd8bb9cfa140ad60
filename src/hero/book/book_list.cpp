/*
 * Turns the hero table into the flat list of entries that the book scrolls through. Each row is
 * dropped if it is ignored, has no model or fails the filter; the rest are split into owned and
 * locked heroes, sorted separately and joined with a divider between them. The order of entries
 * matters, because two of them make a row and fillers keep the rows aligned.
 */
#include "hero/book/book_list.h"

#include "content/hero_lookups.h"
#include "kit/heroes/hero_badges.h"
#include "model/hero/partner_info.h"
#include "model/rows.h"
#include "player/partner_returns.h"
#include "player/team_manager.h"
#include "schema/tables/hero_rows.wire.h"

namespace game {
namespace {

bool passesBookFilter(const ModelInfo& model, const BookFilter& filter) {
    // This career means every model outside the main careers, and the chosen races are not applied
    // to it.
    if (filter.career == int(CareerRace::cunming)) return !model.IsMainCareers();
    const auto has = [&](int careerRace) { return model.IsCareerRaces(careerRace); };
    return (filter.races.empty() || std::ranges::any_of(filter.races, has)) && (!filter.career || has(filter.career));
}

// Sorts those first who are nearest to being summoned.
struct LockedRank {
    // Fields are compared in this order, and false sorts before true. Counts and quality are
    // stored negated so that larger ones come first: of two heroes who both lack contracts, one
    // with 8 held (-8) precedes one with 5 (-5). The id settles what is left.
    bool lacksContracts;
    int fewerHeld, lowerQuality, career, id;
    auto operator<=>(const LockedRank&) const = default;
};

}  // namespace

std::vector<BookItemInfo> BookEntries(std::span<const PartnerData* const> heroes, const BookFilter& filter) {
    TeamManager& team = *TeamManager::Instance;
    std::unordered_map<int, PartnerPtr> roster;
    for (const PartnerPtr& hero : team.GetPartnerList()) roster.emplace(hero->ConfigID(), hero);

    std::vector<PartnerPtr> owned;
    std::vector<LockedRank> locked;
    for (const PartnerData* data : heroes) {
        if (data->ignore == 1) continue;
        const ModelPtr model = ModelInfo::NewModelInfo(data->modelID);
        if (!model || !passesBookFilter(*model, filter)) continue;
        if (const auto own = roster.find(data->id); own != roster.end()) {
            owned.push_back(own->second);
        } else if (!filter.ownedOnly) {
            const int held = team.GetItemCountByConfigID(data->partnerContract);
            locked.push_back(
                {held < ContractsToSummon(data->quality), -held, -data->quality, model->Career(), data->id});
        }
    }
    team.returns->PartnerListSort(owned);
    std::ranges::sort(locked);

    std::vector<BookItemInfo> entries;
    for (const PartnerPtr& hero : owned) entries.push_back({BookItemUIType::UnlockedBookUI, hero->ConfigID()});
    // Five owned heroes get one filler, so the divider starts at index 6, on a new row. Line and
    // LineEmpty then fill that row, and the locked heroes begin at index 8.
    if (owned.size() % 2) entries.push_back({BookItemUIType::BookEmpty});
    if (!locked.empty()) entries.insert(entries.end(), {{BookItemUIType::Line}, {BookItemUIType::LineEmpty}});
    for (const LockedRank& hero : locked) entries.push_back({BookItemUIType::LockedBookUI, hero.id});
    return entries;
}

}  // namespace game
