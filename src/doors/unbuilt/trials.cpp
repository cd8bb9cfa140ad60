/*
 * Trials are closed and none is held, so lookups find nothing; opening one logs an error.
 */
#include "doors/trials.h"

#include "doors/unbuilt/unbuilt.h"

namespace game {

UNBUILT("BraveManager")
UNBUILT("BattleType::brave")

void Door::OpenBrave() { Unbuilt::Called(); }
void Door::OpenTrial(int) { Unbuilt::Called(); }
std::optional<TrialSource> Door::FindTrialSource(int) { return {}; }
// Does nothing and logs nothing, unlike the open commands, so repeated calls leave the log quiet.
void Door::QueryBrave() {}
engine::Subscription Door::OnBraveLoaded(std::function<void()>) { return {}; }

bool Door::AreTrialsOpen() { return false; }
std::optional<TrialEntry> Door::FindTrialEntry(int) { return {}; }
std::optional<engine::Vec3> Door::NextTrialEventPos(int) { return {}; }

// Silent as well; there is no trial state to refresh.
void Door::RefreshTrials() {}
bool Door::HoldsAnyTrial() { return false; }
bool Door::HoldsTrial(int) { return false; }
void Door::OpenBraveAt(int, int) { Unbuilt::Called(); }

}  // namespace game
