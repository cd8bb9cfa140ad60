// Buffs that change the numbers of a damage.
#pragma once
#include "battle/effects/buffs/attribute_buffs.h"

namespace Korvane {

// True damage on each attack, from another fighter's attack or shield.
struct AddChunCuiBuffImpact : KorBuffImpact {
    KorSoldier* from = nullptr;
    KorAbilityImpact* ability = nullptr;  // which the damage counts for

    void SetFrom(KorSoldier* source, KorAbilityImpact* credit) { from = source, ability = credit; }
    void ZhenShiDamageAdd(DamageStep& s) override;
};

// Another fighter's armour counts against magic.
struct AddPropertyByOtherBuffImpact : KorBuffImpact {
    KorSoldier* from = nullptr;

    int32_t GetExMagicDefense() override {
        return from ? percent(from->GetProperty(PropertyType::PhysicalDefense), cfg(rateParam)) : 0;
    }
};

}  // namespace Korvane
