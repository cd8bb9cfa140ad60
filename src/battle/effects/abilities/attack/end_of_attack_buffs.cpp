/*
 * Answers the end of an attack, dealt or suffered, by giving or taking buffs, healing, or adding
 * SP. Each hook tests the attack and then acts at once, writing into the record that came with the
 * event. The buff itself is mostly the only memory; where a round must be remembered,
 * run(intParam) holds it and the exit of the round settles it. One ability can also be set off
 * directly by others, while the rest work through their hooks once registered.
 */
#include "battle/effects/abilities/attack/end_of_attack_buffs.h"

#include "battle/effects/abilities/rounds/round_exit_strikes.h"

namespace Korvane {

void MoHuiSixAbilityImpact::OnMoHuiSix(KorBaseInfo& info) {
    Soldiers near = soldier->around(cfg(rangeParam), SoldierCamp::team);
    // A positive intParam leaves the holder itself out of the blessing.
    if (cfg(intParam) > 0) near.remove(soldier);
    giveAll(near, cfg(buffParam), info, After);
}

void MoHuiSixAbilityImpact::OnEndAttack(Attack& a) {
    // Searches the attack's record for magic damage of the holder, so it depends on that damage
    // having been recorded before this hook runs. The attack need not be a plain one.
    if (soldier->HasFlagDamage(a.info, KorDamageFlag::magic)) OnMoHuiSix(a.info);
}

namespace {

// ---- The holder's own attacks

// Doom of demons; the fighter also seeks them out.
struct EYunAbilityImpact : PassiveAbility {
    void OnEndAttack(Attack& a) override {
        if (!a.hit || !a.target->IsCareerRace(CareerRace::emo)) return;
        give(soldier, cfg(buffParam), a.info, NoAttacker | After);
        fired();
    }
};

// Any attack will do, hit or miss, plain or not, as long as the holder outlives it.
struct HitAddBuffForMeAbilityImpact : PassiveAbility {
    void OnEndAttack(Attack& a) override {
        if (!soldier->IsDie()) give(soldier, cfg(buffParam), a.info, After);
    }
};

// Gains by hitting the afflicted.
struct ShuLiAbilityImpact : PassiveAbility {
    void OnEndAttack(Attack& a) override {
        if (!a.hit || !a.target->HasNegativeBuff()) return;
        give(soldier, cfg(buffParam), a.info);
        fired();
    }
};

// Momentum that lasts for a round.
struct TuiJinAbilityImpact : PassiveAbility {
    void OnEndAttack(Attack& a) override {
        if (!a.plain()) return;
        give(soldier, cfg(buffParam), a.info, NoAttacker | After);
        fired();
    }
    void OnExitRound(KorRoundInfo& info) override {
        // Looked for first, so a round without a plain attack takes nothing away.
        if (soldier->HasBuff(cfg(buffParam))) take(soldier, cfg(buffParam), info, NoAttacker);
    }
};

// A rage that is spent attack by attack.
struct MonsterKuangReAbilityImpact : PassiveAbility {
    // The full supply is given at the start, into a record that isn't kept. With a countParam of
    // 3, the ends of three attacks use it up, and later ones find no stack to take.
    void OnInit() override { give(soldier, cfg(buffParam), combat().noRecord(), NoAttacker, cfg(countParam)); }
    void OnEndAttack(Attack& a) override {
        if (soldier->GetBuffOverlyingByConifg(cfg(buffParam)) > 0) take(soldier, cfg(buffParam), a.info, NoAttacker, 1);
    }
};

// A holder that died before its attack ended, for instance by a counter, is not healed.
struct EndAttackAbilityImpact : PassiveAbility {
    void OnEndAttack(Attack& a) override {
        if (a.plain() && !soldier->IsDie()) heal(soldier, ofAttack(cfg(rateParam)), a.info);
    }
};

// Fortifies itself; awake, a fallen knight brings a card.
struct JiaGuAbilityImpact : PassiveAbility {
    void OnEndAttack(Attack& a) override {
        if (!a.plain()) return;
        // Measured by the HP it has now, so a wounded holder gains less.
        soldier->AddSP(percent(soldier->hp, cfg(rateParam)), a.info, true);
        fired();
    }
    void OnCombatSoldierDie(Death& d) override {
        if (IsAwake() && isAlly(d.soldier) && d.soldier->IsCareerRace(CareerRace::qishi))
            handOut(cfg(intParam), d.info);
    }
};

// The king of beasts.
struct ShouWangAbilityImpact : PassiveAbility {
    // Asks for neither a hit nor a plain attack: every attack of the holder feeds the beasts in
    // range.
    void OnEndAttack(Attack& a) override {
        giveAll(only(allies(cfg(rangeParam)), ofRace(CareerRace::yeshou)), cfg(buffParam), a.info, After);
    }
};

// ---- Attacks on the holder

struct ZuRenAbilityImpact : PassiveAbility {
    void OnEndBeAttack(Attack& a) override { give(soldier, cfg(buffParam), a.info, After); }
};

// Holds firmer with each hit of a round.
struct JianShouSixAbilityImpact : PassiveAbility {
    void OnEndBeAttack(Attack& a) override {
        if (a.hit) give(soldier, cfg(buffParam), a.info, Nameless | After);
    }
    void OnExitRound(KorRoundInfo& info) override {
        if (!soldier->IsDie()) take(soldier, cfg(buffParam), info, NoAttacker);
    }
};

// Battle fury grows with each round in which it is hit, and ends with the first in which it isn't.
struct ZhanLuSixAbilityImpact : PassiveAbility {
    // Only notes the hit. However many land in a round, the exit of the round gives one stack: hit
    // in rounds one and two but not in three, the holder has one, then two, then none.
    void OnEndBeAttack(Attack& a) override {
        if (a.hit) run(intParam) = 1;
    }
    void OnExitRound(KorRoundInfo& info) override {
        if (soldier->IsDie()) return;
        if (run(intParam))
            give(soldier, cfg(buffParam), info, Nameless | After);
        else
            stacksTo(cfg(buffParam), 0, info, NoAttacker);
        // Cleared after it was read, so the next round starts without a hit.
        run(intParam) = 0;
    }
};

// Devours one of its brood when it is low, a few times a round.
struct SelfInsuranceAbilityImpact : PassiveAbility {
    void OnExitRound(KorRoundInfo&) override { run(intParam) = 0; }
    void OnEndBeAttack(Attack& a) override {
        // The limit is at least one use a round, even with an intParam of zero or less. HP must be
        // at or below the threshold.
        if (soldier->hp > ofMaxHp(cfg(rateParam)) || run(intParam) >= std::max(1, cfg(intParam))) return;
        auto* maw = partner<TunShiAbilityImpact>();
        // Without the devouring ability nothing happens and no use is spent.
        if (!maw) return;
        // Counted before devouring, so an attack set off by it already sees the use as spent. A
        // failed attempt costs a use too, and brings the buff instead.
        ++run(intParam);
        if (!maw->TunShi(a.info)) give(soldier, cfg(buffParam), a.info, Nameless);
    }
};

}  // namespace

// Ties each ability to its type; one without a line here is never created through the registry.
void addEndOfAttackBuffAbilities(Registry& r) {
    r.add<MoHuiSixAbilityImpact>(AbilityType::MoHuiSix);
    r.add<EYunAbilityImpact>(AbilityType::EYun);
    r.add<HitAddBuffForMeAbilityImpact>(AbilityType::HitAddBuffForMe);
    r.add<ShuLiAbilityImpact>(AbilityType::ShuLi);
    r.add<TuiJinAbilityImpact>(AbilityType::TuiJin);
    r.add<MonsterKuangReAbilityImpact>(AbilityType::MonsterKuangRe);
    r.add<EndAttackAbilityImpact>(AbilityType::EndAttack);
    r.add<JiaGuAbilityImpact>(AbilityType::JiaGu);
    r.add<ShouWangAbilityImpact>(AbilityType::ShouWang);
    r.add<ZuRenAbilityImpact>(AbilityType::ZuRen);
    r.add<JianShouSixAbilityImpact>(AbilityType::JianShouSix);
    r.add<ZhanLuSixAbilityImpact>(AbilityType::ZhanLuSix);
    r.add<SelfInsuranceAbilityImpact>(AbilityType::SelfInsurance);
}

}  // namespace Korvane
