// The player's bonds (fates), as the runs see them.
#pragma once
#include "model/hero/partner_fate_info.h"

namespace game {

inline bool IsFateReached(const PartnerFateInfo& fate, int difficulty) { return fate.level >= difficulty - 1; }

// In the order of their lists: the highest first, then those of fewer heroes.
std::vector<FatePtr> AllFates();
std::vector<FatePtr> FatesToReach(int difficulty);

}  // namespace game
