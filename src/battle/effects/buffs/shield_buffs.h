// Buffs between a damage and the HP: shields, links, wards, refraction.
#pragma once
#include "battle/effects/buffs/attribute_buffs.h"

namespace Korvane {

// Banked blood. It takes the place of the HP when a hit would kill.
struct XueQiBuffImpact : FighterBuff {
    int32_t LoseHP = 0;
    int32_t abilityID = 0;  // that banked it

    void AddXueQi(int32_t value, int32_t ability, KorDamage& wd);
    void OnBearHp(DamageStep& s) override;
};

// Refraction: a part of each hit goes to the enemies around instead.
struct ZheGuangBuffImpact : KorBuffImpact {
    void OnDamageSub(DamageStep& s) override;
    void OnBeHit(Hurt& h) override;
};

// The same with a store that absorbs damage (the run-time intParam), and gone when that is used up. No type selects it.
struct ZheGuangWithHpBuffImpact : ZheGuangBuffImpact {
    void OnBearHp(DamageStep& s) override;
    void OnBeHit(Hurt& h) override;
};

}  // namespace Korvane
