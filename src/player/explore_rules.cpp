/*
 * Works out the rules of expeditions from the heroes, the slots and the config tables, and keeps
 * no state of its own. MayGo joins the tests for busy and tired heroes; PickHeroes relies on it
 * and on ChancesOf to fill a team step by step, while Candidates merely sorts by the same tests
 * and leaves nobody out.
 */
#include "player/explore_rules.h"

#include <algorithm>

#include "model/hero/partner_info.h"
#include "model/rows.h"
#include "player/team_manager.h"
#include "schema/tables/client_rows.wire.h"
#include "schema/tables/tavern_rows.wire.h"

namespace game::ExploreRules {

bool IsBusy(const PartnerInfo& hero) { return hero.ExploreTeam() > 0; }
bool IsTired(const PartnerInfo& hero) { return hero.ExploreCount() >= hero.ExploreHP(); }
bool MayGo(const PartnerInfo& hero) { return !IsBusy(hero) && !IsTired(hero); }

Queues CountQueues() {
    const TeamManager& team = *TeamManager::Instance;
    Queues queues;
    for (const auto& [index, offer] : team.explore->GetExploreDic()) queues.running += offer->Ongoing();
    for (const ExploreQueueData& queue : LoaderManager::Instance->GetAllConfigData<ExploreQueueData>()) {
        // With rows that ask for 0, 10 and 20 heroes and a player who has 12, two queues are open
        // and heroesToNext is 8, from the first row that is out of reach.
        const int lacking = queue.partnerCount - team.GetPartnerCount();
        if (lacking <= 0)
            ++queues.open;
        else if (queues.heroesToNext == 0)
            queues.heroesToNext = lacking;
    }
    return queues;
}

Chances ChancesOf(const ExploreInfo& offer, const Heroes& team) {
    return {offer.GetSeuccessRate(team), offer.GetDoubleRate(team) + TeamManager::Instance->ExploreRate()};
}

Heroes Candidates(const ExploreInfo& offer) {
    Heroes all = TeamManager::Instance->GetPartnerList();
    std::ranges::stable_sort(all, {}, [&](const PartnerPtr& hero) {
        // False sorts before true, so rested and free heroes lead; the minus puts higher quality
        // first.
        return std::tuple(IsTired(*hero), IsBusy(*hero), -hero->Quality(), !hero->IsCareerRaces(offer.career),
                          hero->ConfigID());
    });
    return all;
}

// Once success is certain, only those who raise the other chance are worth their place.
static PartnerPtr AddPartner(const ExploreInfo& offer, const Heroes& team) {
    const Chances chances = ChancesOf(offer, team);
    if (chances.Certain()) return {};
    const Heroes free = TeamManager::Instance->GetPartnerList([&](const PartnerInfo& hero) {
        return MayGo(hero) && std::ranges::find(team, &hero, &PartnerPtr::get) == team.end() &&
               (chances.success < certain || hero.IsCareerRaces(offer.career));
    });
    if (free.empty()) return {};
    return std::ranges::min(free, {}, [&](const PartnerPtr& hero) {
        // Among equals in quality and favour, the hero with the fewest expeditions goes, which
        // spreads the tiredness.
        return std::tuple(-hero->Quality(), !hero->IsCareerRaces(offer.career), hero->ExploreCount());
    });
}

Heroes PickHeroes(const ExploreInfo& offer, Heroes team) {
    Heroes picked;
    // Each pick joins the local copy of the team, so the next round counts its chances and can't
    // choose it again.
    while (team.size() < teamSize) {
        const PartnerPtr next = AddPartner(offer, team);
        if (!next) break;
        team.push_back(next);
        picked.push_back(next);
    }
    return picked;
}

int FinishCost(std::int64_t secondsLeft) {
    constexpr int hour = 3600;
    // Rounds up to whole hours: 1 to 3600 seconds cost one hour, 3601 cost two, and zero or less
    // costs nothing.
    return int((std::max<std::int64_t>(secondsLeft, 0) + hour - 1) / hour) * GameParamData::Instance.exploreSpeedCost;
}

}  // namespace game::ExploreRules
