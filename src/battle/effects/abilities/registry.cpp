/*
 * Fills one registry with all ability families by calling a function for each. The functions are
 * declared here by hand instead of through headers, so this list is the only link between a family
 * and the registry. Each must be defined in namespace Korvane with the same signature, outside any
 * unnamed namespace, or the program won't link.
 */
#include "battle/engine/registry.h"

namespace Korvane {

// One function for each family, at the end of its file.
void addPartnerAbilities(Registry&);
void addAttackSetupAbilities(Registry&);
void addChainLightningAbilities(Registry&);
void addEndOfAttackAbilities(Registry&);
void addEndOfAttackBuffAbilities(Registry&);
void addExtraAttackAbilities(Registry&);
void addMultiAttackAbilities(Registry&);
void addAuraAbilities(Registry&);
void addCountedBuffAbilities(Registry&);
void addSpecialAuraAbilities(Registry&);
void addDamageIncreaseAbilities(Registry&);
void addDamageReductionAbilities(Registry&);
void addHpAndShieldAbilities(Registry&);
void addImmunityAbilities(Registry&);
void addDeathAndSummonAbilities(Registry&);
void addOwnDeathAbilities(Registry&);
void addReincarnationAbilities(Registry&);
void addCellAndRangeAbilities(Registry&);
void addMovementAbilities(Registry&);
void addHurtResultAbilities(Registry&);
void addOnHitBuffAbilities(Registry&);
void addOnHitEffectAbilities(Registry&);
void addReactionAbilities(Registry&);
void addWhenHitAbilities(Registry&);
void addEveryFewRoundsAbilities(Registry&);
void addRoundEntryAbilities(Registry&);
void addRoundEntryStrikeAbilities(Registry&);
void addRoundExitAbilities(Registry&);
void addRoundExitStrikeAbilities(Registry&);
void addAllySupportAbilities(Registry&);
void addBattleStartAbilities(Registry&);
void addCardAndMpAbilities(Registry&);
void addSideReactionAbilities(Registry&);
void addWatcherAbilities(Registry&);

// The same registry is passed by reference through every call, so the entries of all families
// gather in it. It must be complete before abilities are looked up by type.
void addAbilities(Registry& r) {
    addPartnerAbilities(r);
    addAttackSetupAbilities(r);
    addChainLightningAbilities(r);
    addEndOfAttackAbilities(r);
    addEndOfAttackBuffAbilities(r);
    addExtraAttackAbilities(r);
    addMultiAttackAbilities(r);
    addAuraAbilities(r);
    addCountedBuffAbilities(r);
    addSpecialAuraAbilities(r);
    addDamageIncreaseAbilities(r);
    addDamageReductionAbilities(r);
    addHpAndShieldAbilities(r);
    addImmunityAbilities(r);
    addDeathAndSummonAbilities(r);
    addOwnDeathAbilities(r);
    addReincarnationAbilities(r);
    addCellAndRangeAbilities(r);
    addMovementAbilities(r);
    addHurtResultAbilities(r);
    addOnHitBuffAbilities(r);
    addOnHitEffectAbilities(r);
    addReactionAbilities(r);
    addWhenHitAbilities(r);
    addEveryFewRoundsAbilities(r);
    addRoundEntryAbilities(r);
    addRoundEntryStrikeAbilities(r);
    addRoundExitAbilities(r);
    addRoundExitStrikeAbilities(r);
    addAllySupportAbilities(r);
    addBattleStartAbilities(r);
    addCardAndMpAbilities(r);
    addSideReactionAbilities(r);
    // A new family needs both a declaration above and a call here. A forgotten call still compiles
    // and links, but the family's types stay unregistered.
    addWatcherAbilities(r);
}

}  // namespace Korvane
