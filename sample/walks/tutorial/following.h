// A player who does only what the tutorial asks, besides closing pop-ups and ending turns.
#pragma once
#include "sample/walks/support/play.h"

namespace sample {

// `pictures`: the name of the stations, one for each thing the guide says; empty: none. `inAHurry`: wherever the guide
// leaves him free, the player presses on before the arrow comes.
void followTutorial(Play& play, const std::function<bool()>& until, std::string_view pictures = {},
                    bool inAHurry = false);

// Does the next thing that is asked for. False: nothing is.
bool followHint(Play& play, std::string_view pictures = {});

engine::Vec2 arrowTip();  // of the overlay, as a pixel
bool arrowShows();

}  // namespace sample
