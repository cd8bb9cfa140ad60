// The weekday trials.
#pragma once
#include <optional>

#include "doors/fwd.h"
#include "engine/base/math.h"

namespace game {

// A trial, as a place that gives an item.
struct TrialSource {
    int id = 0;
    std::string name;
    bool running = false, limited = false;
    int showLevel = 0;  // of the player
};

}  // namespace game

namespace game {
// A trial, as an entry among the city's events.
struct TrialEntry {
    std::string name, icon;
    int maturityTime = 0;  // server seconds; 0 unless it runs
};
}  // namespace game

namespace game::Door {

void OpenBrave();
void OpenTrial(int trial);
std::optional<TrialSource> FindTrialSource(int trial);  // none: it has no row
void QueryBrave();
engine::Subscription OnBraveLoaded(std::function<void()> then);

// ---- for the city
bool AreTrialsOpen();                                      // their window
std::optional<TrialEntry> FindTrialEntry(int trial);       // none: it has no row
std::optional<engine::Vec3> NextTrialEventPos(int trial);  // its place in the trials' window; none unless that is open

// ---- for the tasks
void RefreshTrials();  // asks for them if none is known, or if the last query is a minute old
bool HoldsAnyTrial();
bool HoldsTrial(int trial);  // the server has listed it
void OpenBraveAt(int level, int trial);

}  // namespace game::Door
