/*
 * The pub and exploring log an error when opened, and the award passed in is ignored.
 */
#include "doors/tavern.h"

#include "doors/unbuilt/unbuilt.h"

namespace game {

UNBUILT("PubStage")

void Door::OpenPub() { Unbuilt::Called(); }
void Door::OpenExplorePrize(const NFMsg::ExploreAwardAck&) { Unbuilt::Called(); }
LoadingWatcher Door::GetPubLoadingProcess() { return {}; }
void Door::OpenExplore() { Unbuilt::Called(); }

}  // namespace game
