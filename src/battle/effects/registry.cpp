/*
 * Builds the one table of all effects by letting a function of each family add its own entries.
 * These functions are declared here, not in headers, and allEffects runs them on its first call:
 * cards, then abilities, then buffs. A new family needs both a declaration and a place in one of
 * the lists below; with the declaration alone it would compile, but its effects would be missing
 * from battles.
 */
#include "battle/engine/registry.h"

#include "battle/effects/effects.h"

namespace Korvane {

// One function for each family, at the end of its file.
void addAttackCards(Registry&);
void addAreaCards(Registry&);
void addLineCards(Registry&);
void addSweepCards(Registry&);
void addSpecialAttackCards(Registry&);
void addBuffCards(Registry&);
void addSideBuffCards(Registry&);
void addSpecialBuffCards(Registry&);
void addHealingCards(Registry&);
void addMovementCards(Registry&);
void addTerrainCards(Registry&);
void addSummonCards(Registry&);
void addCloneCards(Registry&);
void addSpiritCards(Registry&);
void addHandCards(Registry&);

void addAbilities(Registry&);

void addAttributeBuffs(Registry&);
void addControlBuffs(Registry&);
void addChargeBuffs(Registry&);
void addLifeBuffs(Registry&);
void addImmunityBuffs(Registry&);
void addRoundTickBuffs(Registry&);
void addStateBuffs(Registry&);
void addShieldBuffs(Registry&);
void addDamageBuffs(Registry&);
void addOnAttackBuffs(Registry&);
void addWhenHitBuffs(Registry&);
void addEventBuffs(Registry&);
void addCardBuffs(Registry&);
void addCardPlayBuffs(Registry&);
void addAuraBuff(Registry&);

const Registry& allEffects() {
    // A static local is built once, even if several threads make the first call together. Later
    // calls only return the reference, which stays valid for the callers.
    static const Registry all = [] {
        Registry r;
        for (auto add : {addAttackCards, addAreaCards, addLineCards, addSweepCards, addSpecialAttackCards, addBuffCards,
                         addSideBuffCards, addSpecialBuffCards, addHealingCards, addMovementCards, addTerrainCards,
                         addSummonCards, addCloneCards, addSpiritCards, addHandCards})
            add(r);
        addAbilities(r);
        for (auto add : {addAttributeBuffs, addControlBuffs, addChargeBuffs, addLifeBuffs, addImmunityBuffs,
                         addRoundTickBuffs, addStateBuffs, addShieldBuffs, addDamageBuffs, addOnAttackBuffs,
                         addWhenHitBuffs, addEventBuffs, addCardBuffs, addCardPlayBuffs, addAuraBuff})
            add(r);
        return r;
    }();
    return all;
}

}  // namespace Korvane
