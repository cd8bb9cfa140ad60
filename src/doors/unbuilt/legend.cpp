#include "doors/legend.h"

#include "doors/unbuilt/unbuilt.h"

namespace game {

UNBUILT("LegendContestManager")
UNBUILT("BattleType::legend_contest")

}  // namespace game
