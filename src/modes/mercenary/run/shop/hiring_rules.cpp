#include "modes/mercenary/run/shop/hiring_rules.h"

#include "model/hero/partner_info.h"
#include "model/rows.h"
#include "modes/mercenary/run/mercenary_manager.h"
#include "schema/tables/hero_rows.wire.h"

namespace game {

static int contractsToReach(int top, int level) {
    int sum = 0;
    for (; level < top; ++level)
        if (const auto* step = row<PartnerLevelData>(level)) sum += step->mercenaryExp;
    return sum;
}

HireRefusal RefusalToHire(const MercenaryManager& run, const PartnerData& offer) {
    using enum HireRefusal;
    const PartnerPtr owned = run.GetPartnerByConfigID(offer.id);
    const int level = owned ? std::max(1, owned->Level()) : 1, held = run.GetItemCountByConfigID(offer.partnerContract);
    if (run.IsPartnerMaxLevel(level)) return HighestLevel;
    if (held >= 1 && held >= contractsToReach(run.TopPartnerLevel(), level)) return EnoughContracts;
    if (!owned && run.GetPartnerCount() >= MercenaryManager::maxHeroes) return TeamIsFull;
    if (run.MercenaryCoin() < run.HirePrice(offer)) return NoCoin;
    const bool needsRoom = owned && held + 1 < owned->GetLevelUpNeedExp();  // else the copy is used at once
    return needsRoom && run.IsContractBagFull() ? ContractBagIsFull : None;
}

}  // namespace game
