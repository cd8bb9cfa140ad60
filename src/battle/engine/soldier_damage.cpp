// The road of a damage or heal to a fighter's HP, and its death.
#include <algorithm>

#include "battle/engine/combat.h"
#include "battle/engine/rules.h"

namespace Korvane {

using enum PropertyType;

// ---- What changes a damage

static void capStatusDamage(KorSoldier* target, KorDamage& wd) {
    if (wd.attacker && wd.attacker->GetProperty(IgnoreYiChangDamageMaxValue) != 0) return;
    if (int32_t most = target->GetProperty(YiChangDamageMaxValue); most > 0) wd.hp = std::min(most, wd.hp);
}

// Attacker and target take turns. An insight only looks at what a damage would be.
static void modify(KorCombat& combat, KorSoldier* target, DamageStep& s, bool insight) {
    KorDamage& wd = s.wd;
    KorSoldier* attacker = wd.attacker;
    if (wd.HasFlag(KorDamageFlag::zhansha) || wd.HasFlag(KorDamageFlag2::tunshi) || wd.HasFlag(KorDamageFlag::jianshe))
        return;
    if (wd.HasFlag(KorDamageFlag::yichang)) {
        // Status damage ignores DamageAdd and DamageSub and looks at the target's own rate for it:
        // 200 at a rate of 2500 becomes 150.
        wd.hp = std::max(1, points(wd.hp, int64_t{10000} - target->GetProperty(YiChangDamageSubRate)));
        // takeDamage() applies this cap itself, after the career rates. An insight doesn't get
        // that far, so it is capped here.
        if (insight) capStatusDamage(target, wd);
        if (attacker) attacker->OnYiChangDamageAdd(s);
        target->OnYiChangDamageSub(s);
        return;
    }

    int64_t add = attacker ? attacker->GetProperty(DamageAdd) : 0;
    // A negative DamageSub adds 2000 to the factor at most. For 1000 with DamageAdd 1500 and
    // DamageSub -5000 the factor is 10000 + 1500 + 2000, which gives 1350. The 64-bit add keeps
    // the sum from overflowing.
    wd.hp = std::max(1, points(wd.hp, 10000 + add - std::max(-2000, target->GetProperty(DamageSub))));
    if (attacker) attacker->OnDamageAdd(s);
    target->OnDamageSub(s);
    if (attacker) attacker->OnNatureDamageAdd(s);
    target->OnNatureDamageSub(s);
    if (attacker) attacker->OnAttackRangeDamageAdd(s);
    target->OnAttackRangeDamageSub(s);
    if (attacker) attacker->OnSkillAbilityDamageAdd(s);
    target->OnSkillAbilityDamageSub(s);
    if (attacker) attacker->ZhenShiDamageAdd(s);
    combat.raise<&KorImpact::actionZhuiJiaDamage>(s);
    target->ZhenShiDamageSub(s);
    // A real damage goes on even with trueDamage at 0, because the hooks below may still put
    // something into the extra record.
    if (insight && s.trueDamage <= 0) {
        wd.hp = std::max(1, wd.hp);
        return;
    }

    // The extra isn't appended here, so it reaches the target as part of wd.hp: 500 and an extra
    // of 120 make 620. It passes the skill and ability hooks alone, with no skill in its step, and
    // skips the rates and the nature and range hooks.
    KorDamage& extra = s.info.make(target, attacker);
    extra.hp = s.trueDamage;
    DamageStep e{extra, s.info, nullptr, s.trueAbility};
    if (attacker) attacker->OnSkillAbilityDamageAdd(e);
    target->OnSkillAbilityDamageSub(e);
    wd.hp = std::max(1, wrapAdd(wd.hp, extra.hp));
}

// What a listener split off before the damage began: only the attacker has a say in it.
static int32_t splitOff(const DamageStep& s, int32_t value) {
    KorDamage& wd = s.info.make(s.wd.targeter, s.wd.attacker);
    wd.hp = value;
    wd.nature = s.wd.nature;
    wd.damageFlag = s.wd.damageFlag;
    wd.damageFlag2 = s.wd.damageFlag2;
    KorSoldier* attacker = wd.attacker;
    if (!attacker) return std::max(1, value);
    // A negative DamageAdd counts as 0 here: 200 stays 200 at -3000 and becomes 220 at 1000.
    wd.hp = std::max(1, points(value, int64_t{10000} + std::max(0, attacker->GetProperty(DamageAdd))));
    DamageStep step{wd, s.info, s.skill, s.ability};
    attacker->OnDamageAdd(step);
    attacker->OnNatureDamageAdd(step);
    attacker->OnSkillAbilityDamageAdd(step);
    attacker->OnAttackRangeDamageAdd(step);
    if (const KorDamage::Lists* given = wd.lists())  // this record is never told
        for (const KorBuffChange& change : given->buffs) s.wd.buffs().add(change);
    return wd.hp;
}

// Tells how much a listener took out of the amount first asked for: 500 cut to 300 gives 200, an
// untouched 500 gives 0. A difference counts as at least 1.
static int32_t partSplitOff(int32_t requested, int32_t left) {
    return left == requested ? 0 : std::max(1, wrapSub(requested, left));
}

// ---- HP

bool KorSoldier::isGone() const { return IsDie() && !combat().isOnGrid(this) && bookedPos < 0; }

// The one way in for both signs: a positive wd.hp hurts, a negative one heals, and zero takes the
// heal path. Obstacles can't be healed, and a fighter who is gone only by a record marked fuhuo.
void KorSoldier::OnDamage(KorDamage& wd, KorBaseInfo& info, DamageOrder order) {
    Level level(guard());
    if (!level || (wd.hp < 0 && IsObstacle())) return;
    if (wd.hp < 0 && isGone() && !wd.HasFlag(KorDamageFlag::fuhuo)) return;

    // Both are kept before the listeners run: requested shows what they split off, oldHp what was
    // lost in the end.
    int32_t oldHp = hp, requested = wd.hp;
    DamageStep s{wd, info, order.skill, order.ability, order.isOnceAttack, order.isOnceHurt};
    combat().raise<&KorImpact::actionSoldierBeforeOnDamage>(s);
    // Taken before HP changes, so that a fighter who is already dead doesn't die again.
    bool mayDie = !IsDie() && !order.fromdie;
    if (wd.hp > 0)
        takeDamage(s, partSplitOff(requested, wd.hp), order.frombear);
    else
        takeHeal(s, order.frombear);
    afterHpChange(s, oldHp, mayDie);
    // IsDie() is asked anew because the HP listeners in afterHpChange() may have brought HP back.
    if (mayDie && IsDie()) OnDie(wd.attacker, wd, info);
}

// Settles a damage in a fixed order: modifiers, the part split off, HP hooks, career and general
// rates, statistics, shield, HP. The target's hooks go to wd.targeter, while HP and shield are
// taken from this fighter.
void KorSoldier::takeDamage(DamageStep& s, int32_t apart, bool frombear) {
    KorDamage& wd = s.wd;
    KorSoldier* attacker = wd.attacker;
    KorSoldier* target = wd.targeter ? wd.targeter : this;
    modify(combat(), target, s, false);
    s.info.append(wd);
    if (apart >= 1) apart = splitOff(s, apart);
    OnCareerDamageSub(s);
    // The split part joins after the target's modifiers and career hooks, but still goes through
    // the rates and the shield below.
    wd.hp = wrapAdd(wd.hp, apart);
    if (attacker) attacker->OnCauseHP(s);
    bool devoured = wd.HasFlag(KorDamageFlag2::tunshi);
    if (!wd.HasFlag(KorDamageFlag::tonggui) && !wd.HasFlag(KorDamageFlag::zhansha) && !devoured && !frombear)
        target->OnBearHp(s);
    // The attacker's bonus against this career and this fighter's defence against the attacker's
    // career form one factor: 1500 against 500 turns 1000 into 1100.
    if (attacker)
        wd.hp = points(wd.hp, int64_t{10000} + attacker->GetProperty(GetCareerAtkAttribute(Career())) -
                                  GetProperty(GetCareerDefAttribute(attacker->Career())));
    if (wd.HasFlag(KorDamageFlag::yichang)) capStatusDamage(this, wd);
    // These rates come after the status cap, so the result may lie above it: 300 at the cap with
    // 2000 more becomes 360.
    int64_t all = int64_t{attacker ? attacker->GetProperty(AllDamageAdd) : 0} - GetProperty(AllDamageSub);
    wd.hp = std::max(1, wrapAdd(wd.hp, points(wd.hp, all)));
    if (attacker) {
        // Counted before the shield and the HP limit, so the statistic can exceed the HP really
        // lost. A summoned fighter's damage also counts for its Master.
        attacker->causeDamage = wrapAdd(attacker->causeDamage, wd.hp);
        if (KorSoldier* master = attacker->Master) master->causeDamage = wrapAdd(master->causeDamage, wd.hp);
    }
    if (!devoured) OnDelayHP(s);
    // Cleared after the statistics: a daiding damage is counted but takes neither shield nor HP.
    if (wd.HasFlag(KorDamageFlag2::daiding)) wd.hp = 0;

    bool dead = wd.HasFlag(KorDamageFlag2::dead);
    if (sp > 0 && wd.hp > 0 && !dead && !wd.HasFlag(KorDamageFlag2::ignoreSP)) takeFromShield(s);
    if (devoured || dead)
        hp = 0;
    else
        hp = std::min(fullHp(), std::max(0, wrapSub(hp, wd.hp)));
    // A record marked lingti leaves the fighter at 1 HP whatever the amount, unless it was
    // devoured or marked dead.
    if (wd.HasFlag(KorDamageFlag2::lingti) && !devoured && !dead) hp = 1;

    if (s.isOnceHurt && attacker && wd.targeter && !wd.HasFlag(KorDamageFlag::dodge) &&
        wd.HasFlag(KorDamageFlag2::normalAttack)) {
        Hurt h{attacker, wd.targeter, wd, s.info, s.skill, s.ability, nullptr, s.isOnceAttack, {}};
        attacker->OnHitTargetAddBuff(h);
    }
}

// Buffs may swallow a part first, then the shield pays what is left. With 500 coming, a buff
// taking 100 and 250 sp, 350 is shown as absorbed and 150 goes on to HP.
void KorSoldier::takeFromShield(DamageStep& s) {
    KorDamage& wd = s.wd;
    int32_t before = wd.hp;
    OnBearSP(s);
    int32_t absorbed = wrapSub(before, wd.hp);
    if (wd.hp > 0) {
        int32_t part = std::min(sp, wd.hp);
        absorbed = wrapAdd(absorbed, part);
        // A negative value isn't scaled by the shield recovery rate, so exactly this part is asked
        // for.
        AddSP(-part, s.info);
        wd.hp -= part;
    }
    if (absorbed > 0) {
        KorDamage& shown = s.info.add(this);
        shown.hp = absorbed;
        shown.SetFlag(KorDamageFlag2::xishou);
    }
    if (sp <= 0) OnPoDun(s);
}

// Amounts are negative throughout, and the healer's rate comes before the target's. A heal of -200
// at ZhiLiaoRate 2500 is -250, and HuiFuRate -5000 then leaves -125.
void KorSoldier::takeHeal(DamageStep& s, bool frombear) {
    KorDamage& wd = s.wd;
    KorSoldier* target = wd.targeter ? wd.targeter : this;
    s.info.append(wd);
    if (KorSoldier* healer = wd.attacker) {
        if (int64_t factor = int64_t{10000} + healer->GetProperty(ZhiLiaoRate); factor >= 1)
            wd.hp = points(wd.hp, factor);
        healer->OnCauseHP(s);
    }
    // When the target's rate turns the sign, a heal of 1 remains. An amount of zero stays zero.
    if (int32_t scaled = points(wd.hp, int64_t{10000} + target->GetProperty(HuiFuRate))) wd.hp = std::min(scaled, -1);
    if (!wd.HasFlag(KorDamageFlag::tonggui) && !wd.HasFlag(KorDamageFlag::zhansha) &&
        !wd.HasFlag(KorDamageFlag2::tunshi) && !frombear)
        target->OnBearHp(s);
    OnDelayHP(s);
    // LiuXue blocks the heal after the hooks have run, and a record says so if there was something
    // to heal. A fuhuo heal gets through.
    if (HasBuff(BuffType::LiuXue) && !wd.HasFlag(KorDamageFlag::fuhuo)) {
        if (wd.hp < 0) s.info.add(this).SetFlag(KorDamageFlag2::wufahuifu);
        wd.hp = 0;
    }
    if (wd.attacker) wd.attacker->healDamage = wrapSub(wd.attacker->healDamage, wd.hp);
    // Subtracting the negative amount in 64 bits can't overflow. With 900 HP, a heal of -250 and a
    // full 1000, HP stops at 1000 while healDamage grows by the whole 250.
    hp = std::max(0, std::min(fullHp(), cut(int64_t{hp} - wd.hp)));
    if (wd.HasFlag(KorDamageFlag2::lingti)) hp = 1;
}

// A positive amount is turned into a heal of 1, so a recovery can't enter OnDamage() as a hit.
void KorSoldier::OnRecovery(KorDamage& wd, KorBaseInfo& info, DamageOrder order) {
    if (wd.hp > 0) wd.hp = -1;
    OnDamage(wd, info, order);
}

// Takes HP directly, past the modifiers, the shield and the damage statistics. The HP listeners
// and death still follow as in OnDamage().
void KorSoldier::OnLoseHP(KorDamage& wd, KorBaseInfo& info, DamageOrder order) {
    Level level(guard());
    if (!level) return;
    info.append(wd);
    int32_t oldHp = hp;
    bool mayDie = !IsDie();
    hp = std::min(fullHp(), std::max(0, wrapSub(hp, wd.hp)));
    if (wd.HasFlag(KorDamageFlag2::lingti)) hp = 1;
    DamageStep s{wd, info, order.skill, order.ability};
    afterHpChange(s, oldHp, mayDie);
    if (mayDie && IsDie()) OnDie(wd.attacker, wd, info);
}

// Sets HP outright, without limits, listeners or death. A fighter who is gone keeps its HP, yet
// the record is still written and returned.
KorDamage& KorSoldier::ChangeHP(int32_t value, KorBaseInfo& info, DamageAction action) {
    if (!isGone()) hp = value;
    KorDamage& wd = info.make(this);
    if (action) action(wd);
    wd.changes().add({KorPropertyType::hp, hp});
    info.append(wd);
    return wd;
}

// Tells the host of a death that its own abilities will undo.
void KorSoldier::announceRevival(KorDamage& wd) {
    if (!AbilityEffect() || HasBuff(BuffType::PoLing) || wd.isQuietDeath()) return;
    // This ability hides FuHuo: once the fighter has it and isn't a lingti, the second branch
    // isn't tried, even if the parameter isn't 0.
    if (HasAbility(AbilityType::DieAddBusiBuffForMe) && !IsLingTi()) {
        if (GetAbilityImpact(AbilityType::DieAddBusiBuffForMe)->GetParam(intParam) == 0)
            wd.SetFlag(KorDamageFlag::sidou);
    } else if (const KorAbilityImpact* a = GetAbilityImpact(AbilityType::FuHuo); a && a->GetParam(countParam) == 0) {
        wd.SetFlag(KorDamageFlag::busi);
    }
}

// Shared ending of OnDamage() and OnLoseHP(), run before OnDie(). The death marks come first, so
// the listeners below find them on the record.
void KorSoldier::afterHpChange(DamageStep& s, int32_t oldHp, bool mayDie) {
    KorDamage& wd = s.wd;
    if (hp <= 0) {
        if (mayDie) announceRevival(wd);
        if (!canLianHun(wd, s.info)) s.info.add(this).SetFlag(KorDamageFlag2::lianhun);
    }
    const KorSoldier* target = wd.targeter ? wd.targeter : this;
    if (KorMapGird* cell = target->cell()) cell->OnCauseDamage(wd, s.info, cell->bombGridCreater);

    bool act = AbilityEffect();  // one ability always watches the HP
    abilityImps.walk<&KorImpact::OnHpChange>([&](KorAbilityImpact* a) {
        if (guard().stopped) return true;
        if (act || a->abilityType() == AbilityType::HpReduceAddBuff) guard().call(), a->OnHpChange(s);
        return false;
    });
    if (CanFind()) buffImps.tell<&KorImpact::OnHpChange>(guard(), s);
    side()->tellBuffs<&KorImpact::OnHpChange>(s);
    // Read after the listeners, so it is the net loss: 800 down to 500 gives 300, and a gain gives
    // 0.
    s.lostHp = std::max(0, wrapSub(oldHp, hp));
    combat().OnSoldierHpChange(s);
}

// ---- Death

void KorSoldier::OnDie(KorSoldier* attacker, KorDamage& wd, KorBaseInfo& info) {
    if (wd.isQuietDeath()) return;
    Death d{this, attacker, wd, info};
    tellAbilities<&KorImpact::OnDie>(d);
    // An ability may just have revived the fighter, in which case its buffs hear of no death.
    if (IsDie()) buffImps.tell<&KorImpact::OnDie>(guard(), d);
    // The battle has the last word: when it answers false, neither side gets MP.
    if (!IsDie() || !combat().OnSoldierDie(this, info, wd)) return;

    // A death brings both sides 1 MP.
    if (!Master) side()->AddMp(1, wd.attrs());
    if (!attacker) return;
    KorDamage& killer = info.make(attacker);
    if (wd.helpParam > 0) killer.helpParam = wd.helpParam;
    // The death of a fighter with a Master brings no MP, but the killer's record is still
    // appended.
    if (!Master) attacker->side()->AddMp(1, killer.attrs());
    info.append(killer);
}

// ---- Insight

KorDamage& KorSoldier::GetDongChaDamage(KorSoldier* attacker, KorBaseInfo& info, int32_t atkRate, PropertyAtkType type,
                                        bool ignorDodge, KorSkillImpact* skill) {
    KorDamage& wd = CalculationDamageNoDef(attacker, this, atkRate, type, ignorDodge, skill, info);
    OnDongChaDamage(wd, info);
    return wd;
}

// Follows the first steps of takeDamage() and stops before HP, shield, statistics and death,
// leaving the forecast in wd.hp. Zero and heals are left as the listeners made them. A change to
// the order there has to be repeated here.
void KorSoldier::OnDongChaDamage(KorDamage& wd, KorBaseInfo& info, DamageOrder order) {
    Level level(guard());
    if (!level || (wd.hp < 0 && IsObstacle())) return;
    int32_t requested = wd.hp;
    DamageStep s{wd, info, order.skill, order.ability, order.isOnceAttack, order.isOnceHurt};
    combat().raise<&KorImpact::actionSoldierBeforeOnDamage>(s);
    if (wd.hp <= 0) return;
    int32_t apart = partSplitOff(requested, wd.hp);
    modify(combat(), wd.targeter ? wd.targeter : this, s, true);
    if (apart >= 1) apart = splitOff(s, apart);
    OnCareerDamageSub(s);
    wd.hp = wrapAdd(wd.hp, apart);
}

// ---- What a record holds of this fighter's doing

template <class Test> static bool anyDamage(const KorBaseInfo& info, Test test) {
    for (const KorDamage* wd : info.damages)
        if (test(*wd)) return true;
    // Actions carry records of their own, so the search goes down into them and ends at the first
    // match.
    for (const KorAction* a : info.actions)
        if (anyDamage(a->info, test)) return true;
    return false;
}

bool KorSoldier::HasFlagDamage(const KorBaseInfo& info, KorDamageFlag flag) const {
    return anyDamage(info, [=, this](const KorDamage& wd) { return wd.attacker == this && wd.HasFlag(flag); });
}

bool KorSoldier::HasNatureDamage(const KorBaseInfo& info, SkillNature nature) const {
    return anyDamage(info, [=, this](const KorDamage& wd) { return wd.attacker == this && wd.nature == nature; });
}

}  // namespace Korvane
