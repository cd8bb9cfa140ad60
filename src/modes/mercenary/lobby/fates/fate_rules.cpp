#include "modes/mercenary/lobby/fates/fate_rules.h"

#include <algorithm>

#include "player/team_manager.h"

namespace game {

std::vector<FatePtr> AllFates() {
    std::vector<FatePtr> fates = TeamManager::Instance->GetPartnerFateList();
    std::ranges::sort(fates, {}, [](const FatePtr& fate) {
        return std::tuple(-fate->level, fate->Partners().size(), fate->ConfigID());
    });
    return fates;
}

std::vector<FatePtr> FatesToReach(int difficulty) {
    std::vector<FatePtr> fates = AllFates();
    std::erase_if(fates, [=](const FatePtr& fate) { return IsFateReached(*fate, difficulty); });
    return fates;
}

}  // namespace game
