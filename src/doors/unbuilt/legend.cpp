#include "doors/legend.h"

#include "doors/unbuilt/unbuilt.h"

namespace game {

// Queries and opens for the legend contest log an error, and the two subscriptions drop their
// callbacks, so nothing reports back after a query.
UNBUILT("LegendContestManager")
UNBUILT("BattleType::legend_contest")

void Door::QueryLegendContest() { Unbuilt::Called(); }
engine::Subscription Door::OnLegendContestLoaded(std::function<void()>) { return {}; }
engine::Subscription Door::OnLegendDefenceNotSet(std::function<void()>) { return {}; }
void Door::OpenLegendContest() { Unbuilt::Called(); }
void Door::OpenLegendDefence() { Unbuilt::Called(); }

}  // namespace game
