#include "modes/mercenary/lobby/pool/pool_marks.h"

#include <algorithm>

#include "model/rows.h"
#include "player/team_manager.h"
#include "schema/tables/hero_rows.wire.h"
#include "schema/tables/mercenary_rows.wire.h"

namespace game {

static int qualityOfHero(int hero) {
    const auto* data = expectedRow<PartnerData>(hero);
    return data ? data->quality : 0;
}

void PoolMarks::Load(const std::vector<int>& heroes) {
    lastLimits = heroes;  // they may be the marks themselves
    std::erase_if(lastLimits, [](int hero) { return qualityOfHero(hero) == 0; });
    loaded_ = true;
    Revert();
}

bool PoolMarks::HasChanged() const { return !std::ranges::is_permutation(limitList, lastLimits); }
bool PoolMarks::Has(int hero) const { return std::ranges::count(limitList, hero) > 0; }
int PoolMarks::CountOf(int quality) const { return int(std::ranges::count(limitList, quality, qualityOfHero)); }

int PoolMarks::CapOf(int quality) const {
    const auto* data = expectedRow<MercenaryData>(level);
    if (!data) return 0;
    const bool privileged = TeamManager::Instance->HasTeamFlag(TeamFlag::buyMercenary);
    const std::vector<int>& caps = privileged ? data->kingLimitList : data->partnerLimitList;
    return quality >= 1 && quality <= int(caps.size()) ? caps[std::size_t(quality - 1)] : 0;
}

bool PoolMarks::Toggle(int hero) {
    if (std::erase(limitList, hero)) return true;
    const int quality = qualityOfHero(hero);
    if (CountOf(quality) >= CapOf(quality)) return false;
    limitList.push_back(hero);
    return true;
}

std::optional<int> PoolMarks::QualityOverCap() const {
    for (const int hero : limitList)
        if (const int quality = qualityOfHero(hero); CountOf(quality) > CapOf(quality)) return quality;
    return {};
}

}  // namespace game
