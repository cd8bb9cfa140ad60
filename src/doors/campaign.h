// The campaign and the roaming map.
#pragma once
#include "doors/fwd.h"

namespace NFMsg {
struct AdventureCombatResultAck;
}

namespace game::Door {

void OpenCampaign();  // in the mode that was chosen last
void OpenAdventureEnd(const NFMsg::AdventureCombatResultAck& ack);
LoadingWatcher GetAdventureLoadingProcess();
int AdventureStars(int mode);  // for the modes see TeamManager::GetPassAdventure

}  // namespace game::Door
