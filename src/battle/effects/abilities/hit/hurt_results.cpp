#include "battle/effects/abilities/hit/hurt_results.h"

#include "battle/effects/abilities/partners.h"
#include "battle/effects/buffs/round_tick_buffs.h"

namespace Korvane {

void ShenJianAbilityImpact::AddShenJian(KorBaseInfo& info) {
    give(soldier, cfg(buffParam), info, After);
    if (auto* dawn = partner<PoXiaoAbilityImpact>()) dawn->PoXiao(info, 1);
}

void ShenJianAbilityImpact::OnCrit(Hurt& h) {
    if (IsAwake() && isPlainAttack(h.wd)) run(countParam) = 1;
}

void ShenJianAbilityImpact::OnEndAttack(Attack& a) {
    if (!a.plain()) return;
    if (a.hit) AddShenJian(a.info);
    if (run(countParam)) AddShenJian(a.info);
    run(countParam) = 0;
}

void ShenJianAbilityImpact::UseSkill(CardPlay& p) {
    const KorBuffImpact* swords = soldier->GetBuffImpactByConifg(cfg(buffParam));
    if (!soldier->IsDie() && swords && swords->Overlying() > 0) ReleaseShenJian(*swords, p.info);
}

void ShenJianAbilityImpact::ReleaseShenJian(const KorBuffImpact& swords, KorBaseInfo& info) {
    constexpr int32_t allSpent = 100;  // for the host
    auto& volley = info.act<KorActionAbility>(soldier, nullptr, this);
    for (int32_t i = 0; i < swords.Overlying(); ++i) {
        KorSoldier* target = randomEnemy(99);
        if (!target) break;
        if (!volley.targeter) volley.targeter = target;
        strike(target, act(volley.info, target));
    }
    KorDamage& spent = volley.info.make(soldier, soldier);
    soldier->RemoveBuff(cfg(buffParam), -1, spent, this, volley.info);
    spent.helpParam = allSpent;
    volley.info.append(spent);
    fired();
}

namespace {

// ---- Before and behind

// Where one fighter stands as another sees it.
SoldierDirection standing(const KorSoldier* s, const KorSoldier* seenBy) {
    return s->combat().GetDirection(seenBy, s->MapPos());
}

// Vengeance: for the time of a hit, one buff when it is struck from the front and one when it strikes from behind.
struct BaoChouAbilityImpact : PassiveAbility {
    void OnBeforeBeHit(BeforeHurt& h) override {
        if (standing(h.attacker, soldier) == SoldierDirection::ahead) give(soldier, cfg(rateParam), h.info);
    }
    void OnAfterBeHurt(Hurt& h) override { giveBack(cfg(rateParam), h.info); }
    void OnBeforeHit(BeforeHurt& h) override {
        if (standing(soldier, h.target) == SoldierDirection::rear) give(soldier, cfg(buffParam), h.info, After);
    }
    void OnHurtResult(Hurt& h) override { giveBack(cfg(buffParam), h.info); }

private:
    void giveBack(int32_t buffID, KorBaseInfo& info) {
        if (soldier->HasBuff(buffID)) take(soldier, buffID, info, After, 1);
    }
};

// The backstab. Awake, from behind it also pierces armour. What a blow without a result leaves of that stays, as on the
// server.
struct BeiCiAbilityImpact : PassiveAbility {
    void OnDamageAdd(DamageStep& s) override {
        if (standing(soldier, s.wd.targeter) == SoldierDirection::ahead) return;
        s.wd.SetFlag(KorDamageFlag::beici);
        scale(s.wd, 100 + cfg(rateParam));
        fired();
    }
    void OnBeforeHit(BeforeHurt& h) override {
        if (!IsAwake() || standing(soldier, h.target) != SoldierDirection::rear) return;
        propertySet.AddAttributeValue(PropertyType::PhysicalDefenseSubRate, cfg(countParam) * 100);
        run(intParam) = 1;
    }
    void OnHurtResult(Hurt&) override {
        if (std::exchange(run(intParam), 0))
            propertySet.SubAttributeValue(PropertyType::PhysicalDefenseSubRate, cfg(countParam) * 100);
    }
};

// ---- More hits

// A burst of magic around the holder after a plain attack; awake, likelier after a critical hit.
struct AttackRangeAbilityImpact : MagicAbility<> {
    void OnStartAttack(Attack& a) override {
        if (a.plain()) run(intParam) = 0;
    }
    void OnCrit(Hurt&) override { run(intParam) = 1; }
    void OnEndAttack(Attack& a) override {
        int32_t more = IsAwake() && run(intParam) ? cfg(countParam) : 0;
        if (a.plain() && IsProbabilityParam(sum(probabilityParam) + more)) strikeAll(prey(1), act(a.info, a.target));
    }
};

// The long spear pierces the line behind its target, which may earn another attack. Run-time rangeParam: it is
// piercing; intParam: the attack is due; countParam: it is being made.
struct ChangMaoAbilityImpact : PassiveAbility {
    void OnHurtResult(Hurt& h) override {
        if (run(rangeParam)) return;
        for (int32_t i = 1; i <= cfg(countParam); ++i) {
            int32_t d = GetDir(soldier, h.target);
            int32_t row = h.target->PosRow() + i * dirRow[d], col = h.target->PosCol() + i * dirCol[d];
            if (combat().IsEmptyPosition(row, col)) continue;
            KorSoldier* behind = combat().GetSoldierByPos(row, col);
            if (!soldier->IsCamp(behind, soldier->AttackSoldierCamp())) return;
            pierce(behind, h.info);
            if (!run(countParam) && IsProbability()) run(intParam) = 1;
        }
    }
    void OnEndAttack(Attack& a) override {
        if (!std::exchange(run(intParam), 0)) return;
        Busy own(run(countParam));
        soldier->PerformOnceAttack(a.target, a.info);
    }

private:
    void pierce(KorSoldier* s, KorBaseInfo& info) {
        Busy own(run(rangeParam));
        strike(s, info);
    }
};

// Sets off the target's parasite; awake, it avenges the summons of its own kind.
struct ChuFaAbilityImpact : PassiveAbility {
    void OnHurtResult(Hurt& h) override {
        if (h.target->IsDie() || !h.target->HasBuff(BuffType::JiSheng) || !IsProbability()) return;
        if (auto* parasite = h.target->GetBuffImpact<JiShengBuffImpact>()) parasite->CalculationJiShengDamage(h.info);
    }
    void OnCombatSoldierDie(Death& d) override {
        if (!IsAwake() || !isAlly(d.soldier) || !isSummon(d.soldier) || d.soldier->modelID != soldier->modelID) return;
        if (within(d.soldier, cfg(rangeParam))) attackOnce(soldier, d.info, cfg(rateParam) ? cfg(rateParam) : 100);
    }
};

// A scream: harder on the afflicted, and awake it rings through their group.
struct JianJiaoAbilityImpact : PassiveAbility {
    void OnBeforeHit(BeforeHurt&) override { run(intParam) = 0; }
    int32_t GetExtraAtk(KorSkillImpact*, KorDamage& wd) override {
        if (!wd.targeter->HasNegativeBuff()) return 0;
        run(intParam) = 1;
        return cfg(intParam);
    }
    void OnHurtResult(Hurt& h) override {
        if (!IsAwake() || !run(intParam)) return;
        for (KorSoldier* s : h.target->around(cfg(rangeParam), SoldierCamp::team))
            harm(s, percent(s->MaxHp(), cfg(rateParam)), h.info, soldier);
    }
};

// Splits off flame demons, the likelier the more fire is near. Awake, they take the blows meant for it.
struct FenLieAbilityImpact : PassiveAbility {
    bool CanFenLie() {
        run(probabilityParam) = countTerrain(KorMapGirdType::fire, cfg(rangeParam)) * cfg(rateParam);
        return IsProbability();
    }
    void OnHurtResult(Hurt& h) override {
        if (!isPlainAttack(h.wd) || !CanFenLie()) return;
        const KorMapGird* cell = combat().FindCanFenLiePos(soldier, cfg(rangeParam));
        KorSoldier* copy = cell ? combat().CreateSoldier(soldier, cell->mapPos, cfg(intParam)) : nullptr;
        if (!copy) return;
        Soldiers made = listOf(copy);
        combat().OnCreateSoldier(soldier, made, CreatType::normal, h.info);
        fired();
    }
    void OnBeattackChangeTarget(TargetChange& c) override {
        if (IsAwake())
            c.target =
                pick(only(allies(cfg(rangeParam)), [](const KorSoldier* s) { return isFlameDemon(s) && isSummon(s); }));
    }
};

// ---- Buffs

// Takes control: one buff for the poisoned, another for the rest.
struct CaoZongAbilityImpact : PassiveAbility {
    void OnHurtResult(Hurt& h) override {
        if (!isAttack(h.wd)) return;
        bool poisoned = isPoisoned(h.target);
        if (IsProbabilityParam(poisoned ? sum(probabilityParam) : cfg(intParam)))
            give(h.target, cfg(poisoned ? buffParam : rateParam), h.info, After);
    }
};

// Absolution strips the target's good statuses: as many stacks of each as it has rounds left.
struct KuanShuAbilityImpact : PassiveAbility {
    void OnHurtResult(Hurt& h) override {
        if (!isPlainAttack(h.wd)) return;
        if (IsProbability()) {
            List<KorBuffImpact*> good = h.target->GetClassBuffs(BuffClass::state);
            for (const KorBuffImpact* b : good) take(h.target, b->BuffID(), h.info, NoAttacker, b->Round());
            if (!good.empty()) fired();
        }
        give(h.target, cfg(buffParam), h.info, Nameless | After);
    }
};

// Ordinary: a state that comes back when its abilities do.
struct PingFanAbilityImpact : PassiveAbility {
    void OnInit() override { give(soldier, cfg(buffParam), combat().noRecord(), NoAttacker); }
    void OnCrit(Hurt& h) override {
        if (IsAwake()) give(h.target, cfg(countParam), h.info);
    }
    void OnBuffChange(BuffChange& c) override {
        if (c.buff->buffType() == BuffType::MinMie && !c.isAdd && !soldier->HasBuff(BuffType::PingFan))
            gainInto(c.wd, cfg(buffParam), c.info, NoCreator);
    }
};

// Proof against poison, and stronger for the time of a hit on the poisoned.
struct PoisonHealAbilityImpact : PassiveAbility {
    bool CanAddBuff(BuffGate& g) override { return g.buff.buffType != BuffType::ZhongDu || refuse(g); }
    void OnBeforeHit(BeforeHurt& h) override {
        if (isPoisoned(h.target)) give(soldier, cfg(buffParam), h.info, NoAttacker);
    }
    void OnHurtResult(Hurt& h) override { take(soldier, cfg(buffParam), h.info, NoAttacker); }
};

// Awake only: gains by critical attacks.
struct QiangGongAbility : PassiveAbility {
    void OnOnceAttackCrit(Attack& a) override {
        if (IsAwake()) give(soldier, cfg(buffParam), a.info, FromNobody);
    }
};

}  // namespace

void addHurtResultAbilities(Registry& r) {
    r.add<ShenJianAbilityImpact>(AbilityType::ShenJian);
    r.add<BaoChouAbilityImpact>(AbilityType::BaoChou);
    r.add<BeiCiAbilityImpact>(AbilityType::BeiCi);
    r.add<AttackRangeAbilityImpact>(AbilityType::AttackRange);
    r.add<ChangMaoAbilityImpact>(AbilityType::ChangMao);
    r.add<ChuFaAbilityImpact>(AbilityType::ChuFa);
    r.add<JianJiaoAbilityImpact>(AbilityType::JianJiao);
    r.add<FenLieAbilityImpact>(AbilityType::FenLie);
    r.add<CaoZongAbilityImpact>(AbilityType::CaoZong);
    r.add<KuanShuAbilityImpact>(AbilityType::KuanShu);
    r.add<PingFanAbilityImpact>(AbilityType::PingFan);
    r.add<PoisonHealAbilityImpact>(AbilityType::PoisonHeal);
    r.add<QiangGongAbility>(AbilityType::QiangGong);
}

}  // namespace Korvane
