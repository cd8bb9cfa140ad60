// Formations and lineups.
#pragma once
#include "doors/fwd.h"

namespace NFMsg {
struct QueryPlayerFormatnionAck;
}

namespace engine {
class Object;
}

namespace game::Door {

void RecycleFormationPreview(engine::Object& set);  // takes the heroes off its grid

void OpenLineup();
void OpenLineupBelief();  // the newcomer's choice of a career
void OpenRecommendedFormations(bool usenode);
void OpenPlayerFormation(const NFMsg::QueryPlayerFormatnionAck& ack);  // another player's

}  // namespace game::Door
