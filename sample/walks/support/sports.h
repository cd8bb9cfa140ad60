// The way into the competitive modes, for their walks.
#pragma once
#include "modes/arena/hub/sports_window.h"

namespace sample {

class Play;

// From the city, or from the hub's carousel: brings the mode's banner to the middle, and taps it there.
void enterSport(Play& play, game::SportsType mode);

}  // namespace sample
