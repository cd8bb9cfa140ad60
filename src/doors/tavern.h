// The tavern and its expeditions.
#pragma once
#include "doors/fwd.h"

namespace NFMsg {
struct ExploreAwardAck;
}

namespace game {
enum class ContractTipType { PubSelect = 0, TeamCopy = 1 };  // whose contracts
}

namespace game::Door {

void OpenPub();
void OpenExplorePrize(const NFMsg::ExploreAwardAck& ack);
LoadingWatcher GetPubLoadingProcess();
void OpenExplore();
void OpenContractTip(ContractTipType type);
void SetTavernLight(bool on);  // off while previews bring their own; nothing outside the tavern

}  // namespace game::Door
