// A player's hands on the eternal expedition, for its walks and tests.
#pragma once
#include "sample/walks/support/play.h"
#include "schema/eternal.wire.h"

namespace game {
class EternalCombatWindow;
}

namespace sample {

game::EternalCombatWindow& awaitExpeditionMap(Play& play);  // until no team walks
// From the city onto the first map. Team 1 has five heroes, and has passed all up to the checkpoint of this number.
void resumeExpedition(Play& play, int reached, const std::function<void(NFMsg::MsgEternalCity&)>& change = {});
void sendTeam(Play& play, int checkpoint, int team = 1);

}  // namespace sample
