// The legend contest.
#pragma once
#include "doors/fwd.h"

namespace game::Door {

// ---- for the tasks
void QueryLegendContest();
engine::Subscription OnLegendContestLoaded(std::function<void()> then);
engine::Subscription OnLegendDefenceNotSet(std::function<void()> then);  // the other answer to that query
void OpenLegendContest();                                                // on its page of fights
void OpenLegendDefence();                                                // its formation

}  // namespace game::Door
