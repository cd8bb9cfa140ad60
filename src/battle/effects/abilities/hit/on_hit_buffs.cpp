// Abilities that put buffs on whom their holder hits, or on who hits it.
#include <utility>

#include "battle/engine/combat.h"
#include "battle/engine/rules.h"

namespace Korvane {
namespace {

struct HitAddBuffAbilityImpact : KorAbilityImpact {
    void OnHitTargetAddBuff(Hurt& h) override {
        if (h.target->IsDie() || !IsProbability()) return;
        OnProbability(h);
        if (int32_t need = cfg(rateParam); need && !h.target->HasBuff(need)) return;
        soldier->HitTargetOnAddBuff(give(h.target, cfg(buffParam), h.info, After), h);
        fired();
    }
    virtual void OnProbability(Hurt&) {}
};

// More for those who are full of darkness.
struct AnMieAbilityImpact : HitAddBuffAbilityImpact {
    void OnProbability(Hurt& h) override {
        const KorBuffImpact* mark = h.target->GetBuffImpact(BuffType::AnMie);
        if (IsAwake() && mark && mark->Overlying() == mark->MaxOverlying())
            give(h.target, cfg(countParam), h.info, NoCause);
    }
};

// Gains by attacking summons and clones.
struct ShengHenAbilityImpact : HitAddBuffAbilityImpact {
    void OnEndAttack(Attack& a) override {
        if (soldier->IsCamp(a.target, SoldierCamp::enemy) &&
            (a.target->HasSoldierFlag(KorSoldierFlag::summon) || a.target->IsClone()))
            give(soldier, cfg(countParam), a.info, NoCreator | NoAttacker);
    }
};

// Begins the battle in fog.
struct MoHeiAbilityImpact : HitAddBuffAbilityImpact {
    void AfterStartCombat() override {
        if (!IsAwake() || std::exchange(run(intParam), 1)) return;
        KorBaseInfo& info = combat().offRecord();
        for (KorMapGird* cell : combat().GetMapGirdRange(soldier->PosRow(), soldier->PosCol(), cfg(rangeParam))) {
            if (!combat().SetMapGrid(cell, KorMapGirdType::miwu, soldier, info, cfg(countParam))) continue;
            cell->SetParam(buffParam, cfg(intParam));
            if (soldier->IsCamp(cell->soldier, SoldierCamp::enemy))
                give(cell->soldier, cfg(intParam), info, After | NoAttacker | NoCreator | NoCause);
        }
    }
};

// Drives spirits back into their bodies.
struct ZhanLingAbilityImpact : HitAddBuffAbilityImpact {
    void OnStartAttack(Attack& a) override {
        if (!a.target->IsLingTi()) return;
        KorDamage& wd = a.info.add(a.target, soldier);
        for (BuffType type : {BuffType::SiGe, BuffType::WangQu}) a.target->RemoveBuff(type, wd, this, a.info);
    }
};

struct BeHitAddBuffAbilityImpact : KorAbilityImpact {
    void OnBeHit(Hurt& h) override {
        if (!h.wd.HasFlag(KorDamageFlag2::normalAttack) || !IsProbability()) return;
        if (cfg(intParam) && !IsCloseRangeAttack(h.attacker, soldier, h.wd)) return;
        give(h.attacker, cfg(buffParam), h.info);
        fired();
    }
};

// Begins the battle by marking who stands before it, and some more.
struct PanZhiAbilityImpact : BeHitAddBuffAbilityImpact {
    void OnBeforeEnterRound(KorRoundInfo& info) override {
        if (std::exchange(run(intParam), 1)) return;
        Soldiers marked = combat().GetSoldiersByLine(soldier, soldier->PosRow(), soldier->PosCol(), soldier->GetDir(),
                                                     SoldierCamp::enemy, cfg(rangeParam));
        marked.cutTo(1);
        Soldiers near = soldier->around(cfg(rangeParam), SoldierCamp::enemy);
        for (int32_t n = cfg(countParam) - marked.size(); n > 0 && !near.empty(); --n) marked.add(drawFrom(near));
        for (KorSoldier* s : marked) give(s, cfg(buffParam), info, NoCause);
    }
};

// Absorbs souls: hits the marked harder.
struct AbsorbSoulAbilityImpact : KorAbilityImpact {
    void OnHitTargetAddBuff(Hurt& h) override {
        if (h.wd.HasFlag(KorDamageFlag2::normalAttack) && !h.target->IsDie() && IsProbability())
            soldier->HitTargetOnAddBuff(give(h.target, cfg(buffParam), h.info), h);
    }
    void OnDamageAdd(DamageStep& s) override {
        if (s.wd.HasFlag(KorDamageFlag2::normalAttack) && s.wd.targeter->HasBuff(BuffType::DemonMark))
            addPercent(s.wd, cfg(rateParam));
    }
};

// Its hits set the ground on fire.
struct AttackChangeMapTypeAbilityImpact : KorAbilityImpact {
    void OnHitTargetAddBuff(Hurt& h) override {
        if (!h.wd.HasFlag(KorDamageFlag2::normalAttack)) return;
        KorDamage& wd = h.info.make(h.target, soldier);
        soldier->HitTargetOnAddBuff(h.target->AddBuff(soldier, cfg(buffParam), 1, &wd, this, h.info), h);
        h.info.append(wd);
    }
    void OnHitTarget(Hurt& h) override {
        if (!h.wd.HasFlag(KorDamageFlag2::normalAttack) || !IsProbability()) return;
        combat().SetMapGrid(combat().GetKorMapGird(h.target->MapPos()), KorMapGirdType::fire, soldier, h.info,
                            cfg(countParam));
        fired();
    }
};

// Steel: true damage from its own defence, and a buff on the softer.
struct ManHengAbilityImpact : KorAbilityImpact {
    void OnHitTargetAddBuff(Hurt& h) override {
        constexpr auto defence = PropertyType::PhysicalDefense;
        if (soldier->GetProperty(defence) <= h.target->GetProperty(defence)) return;
        bool certain = IsAwake() && run(intParam) == 0;  // the first time in a battle
        if (!certain && !IsProbability()) return;
        soldier->HitTargetOnAddBuff(give(h.target, cfg(buffParam), h.info, After), h);
        fired();
        if (IsAwake()) run(intParam) = 1;
    }
    void ZhenShiDamageAdd(DamageStep& s) override {
        if (!s.wd.HasFlag(KorDamageFlag2::normalAttack)) return;
        s.trueAbility = this;
        s.trueDamage =
            wrapAdd(s.trueDamage, percent(soldier->GetProperty(PropertyType::PhysicalDefense), cfg(rateParam)));
    }
};

// Strikes first at whoever comes within reach.
struct FirstHandAbilityImpact : KorAbilityImpact {
    void actionSoldierMove(Move& m) override {
        if (ready(m.soldier) && distance(m.oldpos) > soldier->AttackRange && distance(m.nowpos) <= soldier->AttackRange)
            strike(m.soldier, m.info);
    }
    void actionSoldierEnterBattle(Spawn& spawn) override {
        for (KorSoldier* s : spawn.soldiers)
            if (ready(s)) strike(s, spawn.info);
    }
    void actionOnComeBack(KorSoldier* s, KorBaseInfo& info) override {
        if (soldier->IsCamp(s, SoldierCamp::enemy)) strike(s, info);
    }
    void OnHitTargetAddBuff(Hurt& h) override {
        if (!h.wd.HasFlag(KorDamageFlag2::normalAttack)) return;
        if (run(intParam) == 1 && IsProbability())
            soldier->HitTargetOnAddBuff(give(h.target, cfg(buffParam), h.info), h);
        run(intParam) = 0;
    }

private:
    bool ready(KorSoldier* s) const {
        return !soldier->IsDie() && soldier->AbilityEffect() && soldier->IsCamp(s, SoldierCamp::enemy);
    }
    int32_t distance(int32_t pos) const { return GetDistance(combat().mapRowCount, pos, soldier->MapPos()); }
    void strike(KorSoldier* s, KorBaseInfo& info) {
        if (!soldier->CanAttackTargetSoldier(s)) return;
        run(intParam) = 1;
        if (KorActionAbility* action = soldier->PerformOnceAbilityAttack(s, this, info)) FloatAbility(action->info);
        run(intParam) = 0;
    }
};

}  // namespace

void addOnHitBuffAbilities(Registry& r) {
    r.add<HitAddBuffAbilityImpact>(AbilityType::HitAddBuff);
    r.add<AnMieAbilityImpact>(AbilityType::AnMie);
    r.add<ShengHenAbilityImpact>(AbilityType::ShengHen);
    r.add<MoHeiAbilityImpact>(AbilityType::MoHei);
    r.add<ZhanLingAbilityImpact>(AbilityType::ZhanLing);
    r.add<BeHitAddBuffAbilityImpact>(AbilityType::BeHitAddBuff);
    r.add<PanZhiAbilityImpact>(AbilityType::PanZhi);
    r.add<AbsorbSoulAbilityImpact>(AbilityType::AbsorbSoul);
    r.add<AttackChangeMapTypeAbilityImpact>(AbilityType::AttackChangeMapType);
    r.add<ManHengAbilityImpact>(AbilityType::ManHeng);
    r.add<FirstHandAbilityImpact>(AbilityType::FirstHand);
}

}  // namespace Korvane
