// Abilities that put buffs on whom their holder hits, or on who hits it.
#include "battle/engine/combat.h"
#include "battle/engine/rules.h"

namespace Korvane {
namespace {

struct HitAddBuffAbilityImpact : KorAbilityImpact {
    void OnHitTargetAddBuff(Hurt& h) override {
        if (h.target->IsDie() || !IsProbability()) return;
        // rateParam holds the ID of a buff that the target must already have; 0 asks for none.
        if (int32_t need = cfg(rateParam); need && !h.target->HasBuff(need)) return;
        // The outcome of give() is handed on to the holder, so that its abilities that answer
        // buffs left by hits learn of it.
        soldier->HitTargetOnAddBuff(give(h.target, cfg(buffParam), h.info, After), h);
        fired();
    }
};

struct BeHitAddBuffAbilityImpact : KorAbilityImpact {
    void OnBeHit(Hurt& h) override {
        if (!h.wd.HasFlag(KorDamageFlag2::normalAttack) || !IsProbability()) return;
        // Any intParam other than 0 limits the answer to attackers who struck from close by.
        if (cfg(intParam) && !IsCloseRangeAttack(h.attacker, soldier, h.wd)) return;
        give(h.attacker, cfg(buffParam), h.info);
        fired();
    }
};

// Absorbs souls: hits the marked harder.
struct AbsorbSoulAbilityImpact : KorAbilityImpact {
    void OnHitTargetAddBuff(Hurt& h) override {
        if (h.wd.HasFlag(KorDamageFlag2::normalAttack) && !h.target->IsDie() && IsProbability())
            soldier->HitTargetOnAddBuff(give(h.target, cfg(buffParam), h.info), h);
    }
    void OnDamageAdd(DamageStep& s) override {
        // The bonus looks for DemonMark on the target and not for who put it there, so marks left
        // by others count as well.
        if (s.wd.HasFlag(KorDamageFlag2::normalAttack) && s.wd.targeter->HasBuff(BuffType::DemonMark))
            addPercent(s.wd, cfg(rateParam));
    }
};

// Its hits set the ground on fire.
struct AttackChangeMapTypeAbilityImpact : KorAbilityImpact {
    void OnHitTargetAddBuff(Hurt& h) override {
        if (!h.wd.HasFlag(KorDamageFlag2::normalAttack)) return;
        // Fire on the ground depends on a roll, this buff doesn't. The record is made first
        // because AddBuff() writes into it, and is appended after the holder has been told.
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
        // Equal defence isn't enough: 50 against 50 gives nothing, 51 against 50 does.
        if (soldier->GetProperty(defence) <= h.target->GetProperty(defence)) return;
        // Awake, the first hit on a softer target skips the roll. Hits on harder targets return
        // above and don't use this up. Once the note is set below, the later ones have to roll
        // like those of a holder that isn't awake.
        bool certain = IsAwake() && run(intParam) == 0;  // the first time in a battle
        if (!certain && !IsProbability()) return;
        soldier->HitTargetOnAddBuff(give(h.target, cfg(buffParam), h.info, After), h);
        fired();
        if (IsAwake()) run(intParam) = 1;
    }
    void ZhenShiDamageAdd(DamageStep& s) override {
        if (!s.wd.HasFlag(KorDamageFlag2::normalAttack)) return;
        s.trueAbility = this;
        // Adds to the true damage already gathered in this step instead of replacing it. This
        // needs neither a roll nor a softer target.
        s.trueDamage =
            wrapAdd(s.trueDamage, percent(soldier->GetProperty(PropertyType::PhysicalDefense), cfg(rateParam)));
    }
};

// Strikes first at whoever comes within reach.
struct FirstHandAbilityImpact : KorAbilityImpact {
    void actionSoldierMove(Move& m) override {
        // Only crossing into reach counts. With an AttackRange of 2, a move from distance 3 to 2
        // is struck, one from 2 to 1 or from 4 to 3 isn't.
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
        // run(intParam) is 1 during a first strike and 0 otherwise, so ordinary attacks don't
        // leave the buff. It is cleared after the first hit whether or not the roll succeeded, so
        // a strike of several hits has one chance.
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
        // Has to be set before the attack, which reads it in OnHitTargetAddBuff. It is cleared
        // again afterwards for the case that no hit landed; otherwise the next ordinary attack
        // would pass for a first strike.
        run(intParam) = 1;
        if (KorActionAbility* action = soldier->PerformOnceAbilityAttack(s, this, info)) FloatAbility(action->info);
        run(intParam) = 0;
    }
};

}  // namespace

void addOnHitBuffAbilities(Registry& r) {
    r.add<HitAddBuffAbilityImpact>(AbilityType::HitAddBuff);
    r.add<BeHitAddBuffAbilityImpact>(AbilityType::BeHitAddBuff);
    r.add<AbsorbSoulAbilityImpact>(AbilityType::AbsorbSoul);
    r.add<AttackChangeMapTypeAbilityImpact>(AbilityType::AttackChangeMapType);
    r.add<ManHengAbilityImpact>(AbilityType::ManHeng);
    r.add<FirstHandAbilityImpact>(AbilityType::FirstHand);
}

}  // namespace Korvane
