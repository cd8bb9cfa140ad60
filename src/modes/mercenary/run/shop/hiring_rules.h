// Whether a hero on offer may be hired, or bought as one more copy of its contract.
#pragma once

namespace game {

class MercenaryManager;
struct PartnerData;

// The values are those of the notices that say so.
enum class HireRefusal {
    None = 0,
    HighestLevel = 3005,
    NoCoin = 3035,
    TeamIsFull = 3038,
    EnoughContracts = 3051,
    ContractBagIsFull = 3060,
};
HireRefusal RefusalToHire(const MercenaryManager& run, const PartnerData& offer);

}  // namespace game
