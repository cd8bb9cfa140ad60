// Abilities that act while an attack is set up: on its numbers, on the holder's buffs, or from its target outwards.
#include "battle/effects/abilities/partners.h"
#include "battle/effects/buffs/round_tick_buffs.h"

namespace Korvane {
namespace {

// ---- Extra attack, rate and dodge

struct AttackAddDamageAbilityImpact : PassiveAbility {
    int32_t GetExtraAtk(KorSkillImpact* card, KorDamage&) override { return card ? cfg(intParam) : 0; }
};

// The goblins' bane.
struct KeXingAbilityImpact : PassiveAbility {
    int32_t GetExtraAtk(KorSkillImpact*, KorDamage& wd) override {
        return wd.targeter->IsCareerRace(CareerRace::gebulin) ? cfg(intParam) : 0;
    }
};

// The scythe reaps all but envoys.
struct LianDaoAbilityImpact : PassiveAbility {
    int32_t GetExtraAtk(KorSkillImpact*, KorDamage& wd) override { return reaps(wd) ? cfg(intParam) : 0; }
    int32_t GetExtraProperty(PropertyType type, KorSkillImpact*, KorDamage& wd) override {
        return type == PropertyType::Critical && reaps(wd) ? cfg(countParam) * 100 : 0;
    }
    static bool reaps(const KorDamage& wd) { return !wd.targeter->IsCareerRace(CareerRace::shizhe); }
};

// Harder while unseen.
struct YinGongAbilityImpact : PassiveAbility {
    int32_t GetExtraAtk(KorSkillImpact*, KorDamage&) override {
        return soldier->IsYinShen() ? ofAttack(cfg(rateParam)) + cfg(intParam) : 0;
    }
};

struct DistanceAddDamageAbilityImpact : PassiveAbility {
    void OnStartAttack(Attack& a) override {
        propertySet.SetAttributeValue(PropertyType::PhysicalAttackRate,
                                      cfg(rateParam) * soldier->GetDistance(a.target) * 100);
    }
    void OnEndAttack(Attack&) override { propertySet.Clear(); }
};

// Flight: dodges more, at one rate for shots and another for blows.
struct FeiXiangAbilityImpact : PassiveAbility {
    void OnBeforeBeHit(BeforeHurt& h) override {
        propertySet.SetAttributeValue(PropertyType::Dodge, bonus(h.attacker));
    }
    void OnAfterCalculateDamage(Hurt& h) override {
        propertySet.SubAttributeValue(PropertyType::Dodge, bonus(h.attacker));
    }
    int32_t bonus(const KorSoldier* attacker) const {
        return cfg(attacker->AttackRange > 1 ? rateParam : countParam) * 100;
    }
};

// For the time of a hit, a stack for each cell between it and the attacker.
struct DodgeAbilityImpact : PassiveAbility {
    void OnBeforeBeHit(BeforeHurt& h) override {
        if (int32_t between = soldier->GetDistance(h.attacker) - 1; between > 0)
            give(soldier, cfg(buffParam), h.info, After, between);
    }
    void OnAfterBeHurt(Hurt& h) override {
        if (soldier->HasBuff(cfg(buffParam))) take(soldier, cfg(buffParam), h.info, After);
    }
};

// Its plain attacks are magic, at a rate of their own.
struct MoHuiTwoAbilityImpact : PassiveAbility {
    PropertyAtkType GetPropertyAtkType() override { return PropertyAtkType::Magic; }
    void OnStartAttack(Attack& a) override {
        if (a.plain()) a.rate = std::max(a.rate, cfg(rateParam));
    }
    void OnBeforeHit(BeforeHurt& h) override {
        if (!h.skill && !h.ability && !h.buff && h.rate == 100) h.rate = cfg(rateParam);
    }
};

// ---- Buffs around the holder's attacks

// Gains by attacking the weaker.
struct HitAtkAbilityImpact : PassiveAbility {
    void OnStartAttack(Attack& a) override {
        if (ofAttack(100) > a.target->GetProperty(PropertyType::PhysicalAttack))
            give(soldier, cfg(buffParam), a.info, After);
    }
};

struct ZhenLieTwoAbilityImpact : PassiveAbility {
    bool isFirstTime = false;  // it has had its buff

    void OnStartAttack(Attack& a) override {
        if (isFirstTime) return;
        give(soldier, cfg(buffParam), a.info, Nameless | After);
        isFirstTime = true;
    }
};

// Gathers strength in a round without an attack.
struct GreatePowerSixAbilityImpact : PassiveAbility {
    void OnStartAttack(Attack&) override { ++run(countParam); }
    void OnExitRound(KorRoundInfo& info) override {
        if (soldier->IsDie()) return;
        if (run(countParam) <= 0) give(soldier, cfg(buffParam), info, Nameless | After);
        run(countParam) = 0;
    }
};

// Persistence: stacks for staying with one target.
struct ZhiZhuoAbilityImpact : PassiveAbility {
    void OnStartAttack(Attack& a) override {
        if (a.target == soldier->curTargerSoldier)
            give(soldier, cfg(buffParam), a.info);
        else
            take(soldier, cfg(buffParam), a.info);
    }
};

// The same; awake, half of the stacks come back after a change of target.
struct ZhiZhuoAddDamageAbilityImpact : PassiveAbility {
    void OnStartAttack(Attack& a) override {
        if (a.target == soldier->lastAttackSoldier)
            gain(1, a.info);
        else
            lose(a.info);
    }
    void OnBeforeHit(BeforeHurt& h) override {
        if (h.isOnceAttack && h.target != soldier->lastAttackSoldier) lose(h.info);
    }
    void OnEndAttack(Attack& a) override {
        if (IsAwake() && run(intParam) > 0 && a.target != soldier->lastAttackSoldier) gain(run(intParam), a.info);
    }

private:
    void gain(int32_t stacks, KorBaseInfo& info) {
        give(soldier, cfg(buffParam), info, NoAttacker, stacks);
        fired();
    }
    void lose(KorBaseInfo& info) {
        const KorBuffImpact* held = soldier->GetBuffImpactByConifg(cfg(buffParam));
        if (!held) return;
        run(intParam) = held->Overlying() / 2;
        take(soldier, cfg(buffParam), info, NoAttacker);
    }
};

// An attack from the side or from behind heartens the assassins.
struct BeiCiAddBuffAbilityImpact : PassiveAbility {
    void OnStartAttack(Attack&) override { run(countParam) = soldier->IsYinShen(); }
    void OnEndAttack(Attack& a) override {
        if (combat().GetDirection(a.target, soldier->MapPos()) == SoldierDirection::ahead) return;
        giveAll(only(allies(cfg(rangeParam)), ofRace(CareerRace::cike)), cfg(buffParam), a.info);
        if (IsAwake() && !run(countParam)) give(soldier, cfg(countParam), a.info);
    }
};

// ---- From the target outwards

// Bursts the target's poison: all that it would still do comes at once.
struct DuBaoAbilityImpact : PassiveAbility {
    void OnStartAttack(Attack& a) override {
        KorSoldier* target = a.target;
        if (!IsProbability() || target->IsDie() || !isPoisoned(target)) return;
        List<KorBuffImpact*> poisons = combat().found<KorBuffImpact*>();
        int32_t amount = 0;
        for (KorBuffImpact* b : target->buffImps) {
            if (b->buffType() != BuffType::ZhongDu) continue;
            poisons.add(b);
            amount += (ofMaxHp(b->cfg(rateParam)) + b->cfg(intParam)) * b->Round();
        }
        KorDamage& burst = harm(target, amount, a.info, soldier, [](KorDamage& wd) {
            wd.SetFlag(KorDamageFlag2::ignoreSP);
            wd.SetFlag(KorDamageFlag2::zhongdu);
        });
        KorDamage& spent = a.info.add(target);
        for (const KorBuffImpact* b : poisons) target->RemoveBuff(b->BuffID(), b->Round(), spent, this, a.info);
        fired();
        if (auto* scatter = partner<DuSanAbilityImpact>()) scatter->DuSan(target, a.info);
        if (IsAwake()) giveInto(burst, cfg(buffParam), a.info);
    }
};

// Attacking the burning sets the ground around the holder on fire.
struct FenTianAbilityImpact : PassiveAbility {
    void OnStartAttack(Attack& a) override {
        if (!a.target->HasBuff(BuffType::ZhuoShao) || !IsProbability()) return;
        forDrawn(only(cellsAround(cfg(rangeParam)), isEmpty), cfg(intParam),
                 [&](KorMapGird* cell) { lay(cell, KorMapGirdType::fire, cfg(countParam), a.info); });
    }
};

// Thorns: the target's bleeding spreads.
struct JingJiTwoAbilityImpact : PassiveAbility {
    void OnStartAttack(Attack& a) override {
        const KorBuffImpact* wound = a.target->GetBuffImpact(BuffType::LiuXue);
        if (!wound) return;
        for (KorSoldier* s : enemiesAround(a.target, cfg(rangeParam))) {
            if (!IsProbability()) continue;
            KorDamage& wd = a.info.make(s, wound->mCreater);
            KorBuffImpact* spread = s->AddBuff(wound->mCreater, wound->BuffID(), 1, &wd, this, a.info);
            deepenWound(spread, wound->GetParam(intParam));
            if (spread) a.info.append(wd);
        }
    }
};

// Drives spirits back into their bodies. The envoys near it mark whom they hit, and a second mark leaps on.
struct ZhanLingTwoAbilityImpact : PassiveAbility {
    void OnStartAttack(Attack& a) override { banishSpirit(a.target, a.info); }
    void actionSoldierHitTarget(Hurt& h) override {
        if (!isAlly(h.attacker) || !within(h.attacker, cfg(rangeParam))) return;
        if (!h.attacker->IsCareerRace(CareerRace::shizhe) || !isAttack(h.wd) || h.attacker->IsCalled()) return;
        if (h.target->IsDie() || !IsProbability()) return;
        int32_t mark = cfg(buffParam);
        bool again = h.target->HasBuff(mark);
        give(h.target, mark, h.info);
        if (!again) return;
        Soldiers unmarked = only(h.target->around(cfg(intParam), SoldierCamp::team),
                                 [=](const KorSoldier* s) { return !s->HasBuff(mark); });
        if (KorSoldier* next = pick(preferring(std::move(unmarked), isOriginal))) give(next, mark, h.info);
    }
};

// Warms up with the side's fire, cools down with its ice.
struct ShengWenAbilityImpact : PassiveAbility {
    void actionSoldierUseSkill(CardPlay& p) override {
        if (present() && isAlly(p.soldier)) OnNatureAttack(p.soldier, p.skill->skillData->skillNature, p.info);
    }
    void OnNatureAttack(KorSoldier*, SkillNature nature, KorBaseInfo& info) override {
        if (soldier->IsDie()) return;
        if (nature == SkillNature::fire)
            give(soldier, cfg(buffParam), act(info), NoAttacker | After);
        else if (nature == SkillNature::ice)
            take(soldier, cfg(buffParam), info, NoAttacker | After, cfg(intParam));
        else
            return;
        fired();
    }
};

}  // namespace

void addAttackSetupAbilities(Registry& r) {
    r.add<AttackAddDamageAbilityImpact>(AbilityType::AttackAddDamage);
    r.add<KeXingAbilityImpact>(AbilityType::KeXing);
    r.add<LianDaoAbilityImpact>(AbilityType::LianDao);
    r.add<YinGongAbilityImpact>(AbilityType::YinGong);
    r.add<DistanceAddDamageAbilityImpact>(AbilityType::DistanceAddDamage);
    r.add<FeiXiangAbilityImpact>(AbilityType::FeiXiang);
    r.add<DodgeAbilityImpact>(AbilityType::Dodge);
    r.add<MoHuiTwoAbilityImpact>(AbilityType::MoHuiTwo);
    r.add<HitAtkAbilityImpact>(AbilityType::HitAtk);
    r.add<ZhenLieTwoAbilityImpact>(AbilityType::ZhenLieTwo);
    r.add<GreatePowerSixAbilityImpact>(AbilityType::GreatePowerSix);
    r.add<ZhiZhuoAbilityImpact>(AbilityType::ZhiZhuo);
    r.add<ZhiZhuoAddDamageAbilityImpact>(AbilityType::ZhiZhuoAddDamage);
    r.add<BeiCiAddBuffAbilityImpact>(AbilityType::BeiCiAddBuff);
    r.add<DuBaoAbilityImpact>(AbilityType::DuBao);
    r.add<FenTianAbilityImpact>(AbilityType::FenTian);
    r.add<JingJiTwoAbilityImpact>(AbilityType::JingJiTwo);
    r.add<ZhanLingTwoAbilityImpact>(AbilityType::ZhanLingTwo);
    r.add<ShengWenAbilityImpact>(AbilityType::ShengWen);
}

}  // namespace Korvane
