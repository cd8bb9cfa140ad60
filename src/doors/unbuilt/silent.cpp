/*
 * No silent run exists, so its partners are an empty list, its rates and allowance 0 and no reward
 * waits; opening the run or its shop logs an error.
 */
#include "doors/silent.h"

#include "doors/unbuilt/unbuilt.h"

namespace game {

UNBUILT("SilentManager")
UNBUILT("SilentStage")
UNBUILT("BattleType::silent")
UNBUILT("BattleType::endless_journey")

bool Door::HasSilentRun() { return false; }
bool Door::SilentRewardWaits() { return false; }
LoadingWatcher Door::GetSilentLoadingProcess() { return {}; }
int Door::SilentShopFirstAllowance() { return 0; }
void Door::OpenSilent() { Unbuilt::Called(); }
std::vector<PartnerPtr> Door::SilentPartners() { return {}; }
int Door::SilentStatRate(int) { return 0; }
void Door::OpenSilentShop() { Unbuilt::Called(); }

}  // namespace game
