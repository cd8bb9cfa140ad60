// The silent tower and the heaven exploration.
#pragma once
#include "doors/fwd.h"

namespace game::Door {

bool HasSilentRun();       // one is under way
bool SilentRewardWaits();  // floors whose reward wasn't taken
LoadingWatcher GetSilentLoadingProcess();
int SilentShopFirstAllowance();  // while no floor allows purchases yet: how many the first will; else 0
void OpenSilent();               // on the start page or the heaven page, as it was left
void OpenSilentStart();
void OpenSilentShop();
std::vector<PartnerPtr> SilentPartners();  // the heroes of the run
int SilentStatRate(int rate);              // what the run adds, in ten thousandths; by the PropertyType of a rate

}  // namespace game::Door
