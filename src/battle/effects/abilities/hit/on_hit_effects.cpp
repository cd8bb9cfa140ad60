#include "battle/effects/abilities/hit/on_hit_effects.h"

#include "battle/effects/abilities/field/movement.h"
#include "battle/effects/abilities/partners.h"

namespace Korvane {

void JiTuiAbilityImpact::OnHitTarget(Hurt& h) {
    if (isAttack(h.wd) && IsProbability()) JiTui(soldier, h.target, h.info);
}

void JiTuiAbilityImpact::JiTui(KorSoldier* attacker, KorSoldier* pushed, KorBaseInfo& info) {
    if (!pushed->CanBeMove()) return;
    int32_t pos = landing(attacker, pushed);
    if (pos < 0) return collide(pushed, info);
    KorActionMove* move = pushed->PerformMove(pos, KorMoveFlag::jitui, {}, info, attacker);
    if (!move) return;
    fired();
    if (auto* charge = partner<TuJinAbilityImpact>()) charge->TuJin(move->info);
    if (auto* tide = partner<ShuiShengAbilityImpact>()) tide->ShuiSheng(move->info);
}

// The last empty cell of the slide; -1: the first is blocked.
int32_t JiTuiAbilityImpact::landing(const KorSoldier* attacker, const KorSoldier* pushed) const {
    int32_t left = cfg(intParam) == 0 ? 1 : cfg(intParam), pos = -1;
    eachOnRay(combat(), pushed->PosRow(), pushed->PosCol(), GetDir(attacker, pushed), 1, [&](const KorMapGird* cell) {
        if (left-- <= 0 || !cell->IsEmpty()) return true;
        pos = cell->mapPos;
        return false;
    });
    return pos;
}

void JiTuiAbilityImpact::collide(KorSoldier* pushed, KorBaseInfo& info) {
    harm(pushed, percent(pushed->MaxHp(), cfg(rateParam)), info, soldier);
    // Awake, it earns what the buff of its regeneration aura hands out.
    const KorAbilityImpact* aura = IsAwake() ? partner(AbilityType::ZaiSheng) : nullptr;
    if (const KorBuffData* regeneration = aura ? combat().host.GetBuff(aura->cfg(buffParam)) : nullptr)
        give(soldier, regeneration->paramSet.GetAttributeValue(buffParam), info);
}

namespace {

// ---- Critical hits

// Falls back after a critical hit; one with a card brings another card.
struct CritBackAbilityImpact : PassiveAbility {
    void OnHitTarget(Hurt& h) override {
        if (!h.wd.HasFlag(KorDamageFlag::crit)) return;
        fallBack(h.info);
        if (h.skill && h.skill->skillType() != SkillType::BiaoJi)
            if (KorSkillImpact* card = handOutOwn(cfg(intParam), h.info)) card->mpEx = cfg(countParam);
        fired();
    }

protected:
    void fallBack(KorBaseInfo& info) {
        if (int32_t pos = combat().GetBackLastGridByRange(soldier); pos >= 0 && soldier->CanWalk())
            shift(soldier, pos, KorMoveFlag::chetui, info);
        give(soldier, cfg(buffParam), info, After);
    }
};

// Every critical hit brings the card, and one that kills another attack. Run-time intParam: the last hit was critical;
// countParam: the attack is due.
struct CritBackAttackAgainAbilityImpact : CritBackAbilityImpact {
    void OnHitTarget(Hurt& h) override {
        run(intParam) = h.wd.HasFlag(KorDamageFlag::crit);
        if (!run(intParam)) return;
        fallBack(h.info);
        handOutOwn(cfg(intParam), h.info);
        fired();
    }
    void OnKill(Hurt&) override {
        if (run(intParam)) run(countParam) = 1;
    }
    void OnEndAttack(Attack& a) override {
        run(intParam) = 0;
        if (std::exchange(run(countParam), 0)) attackOnce(soldier, a.info, cfg(rateParam));
        run(intParam) = run(countParam) = 0;
    }
};

// ---- On others than the target

// A shock leaps from the paralysed.
struct DianJiAbilityImpact : PassiveAbility {
    void OnHitTarget(Hurt& h) override {
        if (!isAttack(h.wd) || !h.target->HasBuff(BuffType::MaBi)) return;
        for (KorSoldier* s : without(preyAround(h.target, cfg(rangeParam)), h.target))
            if (IsProbability()) give(s, cfg(buffParam), h.info, After);
    }
};

// The treant: its blows splash from the poisoned, and theirs hurt it less.
struct ShuRenAbilityImpact : PassiveAbility {
    void OnBeforeHit(BeforeHurt& h) override { run(intParam) = isPoisoned(h.target); }
    void OnHitTarget(Hurt& h) override {
        if (!isAttack(h.wd) || isMagic(h.wd) || !run(intParam)) return;
        sign(h.wd);
        fired();
        int32_t splash = std::max(1, percent(h.wd.hp, cfg(rateParam)));
        for (KorSoldier* s : without(h.target->around(cfg(rangeParam), SoldierCamp::team), h.target))
            hurt(s, splash, h.info, flagged(KorDamageFlag::jianshe));
    }
    void OnDamageSub(DamageStep& s) override {
        if (s.wd.attacker && isPoisoned(s.wd.attacker)) subPercent(s.wd, cfg(intParam));
    }
};

// The fate of kin: an attack's first hit echoes on the target's race. Run-time intParam: it is still to come;
// countParam: the echo's true damage; rateParam: an echo is on its way.
struct ZuYunAbilityImpact : PassiveAbility {
    void OnStartAttack(Attack&) override { run(intParam) = 1; }
    void OnHitTarget(Hurt& h) override {
        if (h.wd.hp <= 0 || !std::exchange(run(intParam), 0)) return;
        Soldiers kin = only(h.target->side()->findable(),
                            [&](const KorSoldier* s) { return s != h.target && s->IsSameRace(h.target); });
        run(countParam) = percent(h.wd.hp, cfg(rateParam));
        sortBy(combat(), kin, [this](const KorSoldier* s) { return soldier->GetDistance(s); });
        kin.cutTo(std::max(0, cfg(countParam)));
        for (KorSoldier* s : kin) {
            Busy echo(run(rateParam));
            hurtAsAbility(s, 1, h.info);
        }
    }
    void actionZhuiJiaDamage(DamageStep& s) override {
        if (!run(rateParam) || !active()) return;
        int32_t echo = run(countParam);
        addTrueDamage(s, echo + (isSummon(s.wd.targeter) ? percent(echo, cfg(intParam)) : 0));
    }
};

// The sword's eye: opens one under itself, and strikes all around from it.
struct JianFengAbilityImpact : PassiveAbility {
    void OnExitRound(KorRoundInfo& info) override {
        if (!standsOn(soldier, KorMapGirdType::eye))
            return lay(soldier->cell(), KorMapGirdType::eye, cfg(countParam), info);
        fired();
        Busy own(run(intParam));
        strikeAll(enemies(cfg(rangeParam)), act(info));
    }
    void OnHitTarget(Hurt& h) override {
        if (run(intParam)) giveInto(h.wd, cfg(buffParam), h.info, NoCause);
    }
};

// ---- On the target and the holder

// Executes summoned goblins, and gains by hitting any.
struct GeShaAbilityImpact : PassiveAbility {
    void OnProcessKorDamage(Hurt& h) override {
        bool dodged = h.wd.HasFlag(KorDamageFlag::dodge);
        if (!dodged && !h.target->IsDie() && h.target->IsCareerRace(CareerRace::gebulin) && isSummon(h.target))
            execute(h.wd);
    }
    void OnHitTarget(Hurt& h) override {
        if (h.target->IsCareerRace(CareerRace::gebulin)) give(soldier, cfg(buffParam), h.info, After);
    }
};

struct HitYiChangDamageUpAbilityImpact : PassiveAbility {
    void OnHitTarget(Hurt& h) override {
        if (isAttack(h.wd) && !h.target->IsDie()) harm(h.target, ofMaxHp(cfg(rateParam)), h.info, soldier);
    }
};

// Every kill makes it stronger for good; the host keeps the tally beyond the battle.
struct KillingAddAttackAbilityImpact : PassiveAbility {
    void OnHitTarget(Hurt& h) override {
        if (soldier->IsDie() || h.skill || !h.target->IsDie() || h.target->IsCalled()) return;
        KorDamage& soul = h.info.add(soldier);
        soul.SetFlag(KorDamageFlag2::mohun);
        sign(soul);
        soldier->propertySet.AddAttributeValue(PropertyType::PhysicalAttack, cfg(intParam));
        fired();
        combat().tellHost(&KorListener::KillingResult, soldier->soldierID, 1);
    }
};

// Cold fire: it never burns, its plain attacks are fire, and its cards' and abilities' fire is hotter.
struct LengHuoAbilityImpact : PassiveAbility {
    bool CanAddBuff(BuffGate& g) override { return g.buff.buffType != BuffType::ZhuoShao || refuse(g); }
    void OnBeforeHit(BeforeHurt& h) override {
        if (!h.skill && !h.ability && !h.buff) h.atkType = PropertyAtkType::Magic;
    }
    void OnProcessKorDamage(Hurt& h) override {
        if (!h.skill && !h.ability && !h.wd.HasFlag(KorDamageFlag::dodge)) h.wd.nature = SkillNature::fire;
    }
    void OnHitTarget(Hurt& h) override {
        if (!h.skill && h.wd.nature == SkillNature::fire)
            side()->OnSoldierUseNature(soldier, SkillNature::fire, h.info);
    }
    void OnNatureDamageAdd(DamageStep& s) override {
        SkillNature ofCard = s.skill ? s.skill->skillData->skillNature : SkillNature::normal;
        if ((s.ability ? s.ability->abilityNature() : ofCard) == SkillNature::fire) scale(s.wd, 100 + cfg(intParam));
    }
};

// Gains by hitting the bleeding.
struct XueQiSixAbilityImpact : PassiveAbility {
    void OnHitTarget(Hurt& h) override {
        if (h.target->HasBuff(BuffType::LiuXue)) give(soldier, cfg(buffParam), h.info, Nameless | After);
    }
};

}  // namespace

void addOnHitEffectAbilities(Registry& r) {
    r.add<JiTuiAbilityImpact>(AbilityType::JiTui);
    r.add<CritBackAbilityImpact>(AbilityType::CritBack);
    r.add<CritBackAttackAgainAbilityImpact>(AbilityType::CritBackAttackAgain);
    r.add<DianJiAbilityImpact>(AbilityType::DianJi);
    r.add<ShuRenAbilityImpact>(AbilityType::ShuRen);
    r.add<ZuYunAbilityImpact>(AbilityType::ZuYun);
    r.add<JianFengAbilityImpact>(AbilityType::JianFeng);
    r.add<GeShaAbilityImpact>(AbilityType::GeSha);
    r.add<HitYiChangDamageUpAbilityImpact>(AbilityType::HitYiChangDamageUp);
    r.add<KillingAddAttackAbilityImpact>(AbilityType::KillingAddAttack);
    r.add<LengHuoAbilityImpact>(AbilityType::LengHuo);
    r.add<XueQiSixAbilityImpact>(AbilityType::XueQiSix);
}

}  // namespace Korvane
