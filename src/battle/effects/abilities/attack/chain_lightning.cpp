// Lightning that leaps on from whom a plain attack hits.
#include <algorithm>

#include "battle/engine/combat.h"

namespace Korvane {
namespace {

struct AttackTanSheThunderAbilityImpact : KorAbilityImpact {
    PropertyAtkType AtkType() override { return PropertyAtkType::Magic; }
    void OnCauseHP(DamageStep& s) override {
        int32_t attack = soldier->GetProperty(PropertyType::PhysicalAttack, SoldierPropertyType::original);
        if (s.ability == this) s.wd.hp = std::max(s.wd.hp, percent(attack, 10));
    }
    void OnHitTarget(Hurt& h) override {
        if (!IsProbability() || !h.wd.HasFlag(KorDamageFlag2::putongAttack)) return;
        KorBaseInfo& info = h.info.act<KorActionAbility>(soldier, nullptr, this, -99).info;
        if (h.target->IsDie())
            mark(info.add(h.target, soldier), 1);
        else
            strike(h.target, 1, info);
        KorSoldier* next = leap(h.target);
        for (int32_t left = cfg(countParam), n = 2; left > 0 && n < 72 && next && !next->IsDie(); ++n) {
            strike(next, n, info);
            if (!next->HasSoldierFlag(KorSoldierFlag::summon)) --left;
            next = leap(next);
        }
    }

private:
    static void mark(KorDamage& wd, int32_t number) { wd.nature = SkillNature::thunder, wd.helpParam = number; }
    void strike(KorSoldier* s, int32_t number, KorBaseInfo& info) {
        soldier->PerformHurtAttack(s, info, {.ability = this, .onDamage = [=](KorDamage& wd) { mark(wd, number); }});
    }
    KorSoldier* leap(KorSoldier* from) {
        Soldiers near = from->around(cfg(rangeParam), SoldierCamp::team);
        near.remove(from);
        return near.empty() ? nullptr : near[random(near.size())];
    }
};

}  // namespace

void addChainLightningAbilities(Registry& r) {
    r.add<AttackTanSheThunderAbilityImpact>(AbilityType::AttackTanSheThunder);
    r.add<AttackTanSheThunderAbilityImpact>(AbilityType::LeiGuangSix);
}

}  // namespace Korvane
