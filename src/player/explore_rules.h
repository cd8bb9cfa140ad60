// Who may go on an expedition, how many run at once, what they risk and what haste costs.
#pragma once
#include "player/explore_state.h"

namespace game::ExploreRules {

using Heroes = std::vector<PartnerPtr>;
inline constexpr std::size_t teamSize = 8;
inline constexpr int certain = 100;  // percent

bool IsBusy(const PartnerInfo&hero), IsTired(const PartnerInfo&hero), MayGo(const PartnerInfo&hero);

struct Queues {
    int running = 0;       // also those that wait to be collected
    int open = 0;          // the rows stand in ascending order
    int heroesToNext = 0;  // that the player still needs for one more; 0: all are open
    bool HasRoom() const { return running < open; }
};
Queues CountQueues();

struct Chances {  // percent, not capped
    int success = 0, doubled = 0;
    bool Certain() const { return success >= certain && doubled >= certain; }
};
Chances ChancesOf(const ExploreInfo& offer, const Heroes& team);  // with the player's own bonus

Heroes Candidates(const ExploreInfo& offer);               // all own heroes, the most useful first
Heroes PickHeroes(const ExploreInfo& offer, Heroes team);  // who should join this team, in their order

int FinishCost(std::int64_t secondsLeft);  // money, by the hour that is begun

}  // namespace game::ExploreRules
