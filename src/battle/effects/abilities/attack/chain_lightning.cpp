// Lightning that leaps on from whom a plain attack hits.
#include "battle/effects/abilities/passive_ability.h"

namespace Korvane {
namespace {

struct AttackTanSheThunderAbilityImpact : MagicAbility<> {
    void OnCauseHP(DamageStep& s) override {
        int32_t attack = soldier->GetProperty(PropertyType::PhysicalAttack, SoldierPropertyType::original);
        if (s.ability == this) s.wd.hp = std::max(s.wd.hp, percent(attack, 10));
    }
    void OnHitTarget(Hurt& h) override {
        if (!IsProbability() || !isPlainAttack(h.wd)) return;
        KorBaseInfo& info = act(h.info);
        if (h.target->IsDie())
            mark(info.add(h.target, soldier), 1);
        else
            bolt(h.target, 1, info);
        KorSoldier* next = leap(h.target);
        for (int32_t left = cfg(countParam), n = 2; left > 0 && n < 72 && next && !next->IsDie(); ++n) {
            bolt(next, n, info);
            if (!isSummon(next)) --left;
            next = leap(next);
        }
    }

private:
    static void mark(KorDamage& wd, int32_t number) { wd.nature = SkillNature::thunder, wd.helpParam = number; }
    void bolt(KorSoldier* s, int32_t number, KorBaseInfo& info) {
        strike(s, info, [=](KorDamage& wd) { mark(wd, number); });
    }
    KorSoldier* leap(KorSoldier* from) { return pick(without(from->around(cfg(rangeParam), SoldierCamp::team), from)); }
};

}  // namespace

void addChainLightningAbilities(Registry& r) {
    r.add<AttackTanSheThunderAbilityImpact>(AbilityType::AttackTanSheThunder);
    r.add<AttackTanSheThunderAbilityImpact>(AbilityType::LeiGuangSix);
}

}  // namespace Korvane
