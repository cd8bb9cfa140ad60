// The weekday trials.
#pragma once
#include <optional>

#include "doors/fwd.h"

namespace game {

// A trial, as a place that gives an item.
struct TrialSource {
    int id = 0;
    std::string name;
    bool running = false, limited = false;
    int showLevel = 0;  // of the player
};

}  // namespace game

namespace game::Door {

void OpenBrave();
void OpenTrial(int trial);
std::optional<TrialSource> FindTrialSource(int trial);  // none: it has no row
void QueryBrave();
engine::Subscription OnBraveLoaded(std::function<void()> then);

}  // namespace game::Door
