#include "battle/effects/abilities/auras/special_auras.h"

namespace Korvane {

void DuWangAbility::AfterStartCombat() {
    GuangHuanAbilityImpact::AfterStartCombat();
    run(countParam) = select(side()->soldiers, ofRace(CareerRace::cike)).size();
}

void DuWangAbility::actionYiChangDamageAdd(DamageStep& s) {
    if (present() && isEnemy(s.wd.targeter) && s.wd.HasFlag(KorDamageFlag2::zhongdu))
        s.wd.hp = wrapAdd(s.wd.hp, ofAttack(cfg(rateParam)));
}

void addSpecialAuraAbilities(Registry& r) { r.add<DuWangAbility>(AbilityType::DuWang); }

}  // namespace Korvane
