// The legend contest.
#pragma once
#include "doors/fwd.h"

namespace game::Door {

// ---- for the tasks
void OpenLegendContest();  // on its page of fights, or tells that a defence has to be set first

}  // namespace game::Door
