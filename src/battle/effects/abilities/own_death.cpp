// Abilities that answer their holder's death, once in a battle.
#include "battle/engine/combat.h"

namespace Korvane {
namespace {

// Revives its holder where it lies.
struct FuHuoAbilityImpact : KorAbilityImpact {
    void OnDie(Death& d) override {
        if (run(countParam) || soldier->HasBuff(BuffType::PoLing)) return;
        run(countParam) = 1;
        KorDamage& wd = d.info.make(soldier, soldier);
        wd.SetFlag(KorDamageFlag::fuhuo);
        wd.hp = -percent(soldier->MaxHp(), cfg(rateParam));
        soldier->ClearAllState(wd, d.info);
        soldier->OnRecovery(wd, d.info, {.ability = this});
        soldier->OnEnterMapGird(soldier->MapPos(), d.info);
        combat().OnSoldierFuHuoClearBuff(soldier, d.info);
    }
};

}  // namespace

void addOwnDeathAbilities(Registry& r) { r.add<FuHuoAbilityImpact>(AbilityType::FuHuo); }

}  // namespace Korvane
