#include "battle/engine/registry.h"

namespace Korvane {

// One function for each family, at the end of its file.
void addPartnerAbilities(Registry&);
void addChainLightningAbilities(Registry&);
void addEndOfAttackAbilities(Registry&);
void addExtraAttackAbilities(Registry&);
void addAuraAbilities(Registry&);
void addCountedBuffAbilities(Registry&);
void addSpecialAuraAbilities(Registry&);
void addDamageIncreaseAbilities(Registry&);
void addOwnDeathAbilities(Registry&);
void addReincarnationAbilities(Registry&);
void addOnHitBuffAbilities(Registry&);

void addAbilities(Registry& r) {
    addPartnerAbilities(r);
    addChainLightningAbilities(r);
    addEndOfAttackAbilities(r);
    addExtraAttackAbilities(r);
    addAuraAbilities(r);
    addCountedBuffAbilities(r);
    addSpecialAuraAbilities(r);
    addDamageIncreaseAbilities(r);
    addOwnDeathAbilities(r);
    addReincarnationAbilities(r);
    addOnHitBuffAbilities(r);
}

}  // namespace Korvane
