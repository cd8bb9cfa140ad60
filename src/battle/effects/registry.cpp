#include "battle/engine/registry.h"

#include "battle/effects/effects.h"

namespace Korvane {

// One function for each family, at the end of its file.
void addAttackCards(Registry&);
void addBuffCards(Registry&);
void addTerrainCards(Registry&);
void addSummonCards(Registry&);
void addHealingCards(Registry&);

void addAbilities(Registry&);

void addAttributeBuffs(Registry&);
void addControlBuffs(Registry&);
void addRoundTickBuffs(Registry&);

const Registry& allEffects() {
    static const Registry all = [] {
        Registry r;
        for (auto add : {addAttackCards, addBuffCards, addTerrainCards, addSummonCards, addHealingCards, addAbilities,
                         addAttributeBuffs, addControlBuffs, addRoundTickBuffs})
            add(r);
        return r;
    }();
    return all;
}

}  // namespace Korvane
