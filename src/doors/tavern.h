// The tavern and its expeditions.
#pragma once
#include "doors/fwd.h"

namespace NFMsg {
struct ExploreAwardAck;
}

namespace game::Door {

void OpenPub();
void OpenExplorePrize(const NFMsg::ExploreAwardAck& ack);
LoadingWatcher GetPubLoadingProcess();
void OpenExplore();

}  // namespace game::Door
