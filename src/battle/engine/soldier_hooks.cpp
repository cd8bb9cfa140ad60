// How hooks are passed on where more than the fighter's own abilities and buffs are asked, in this order: its abilities
// while they act, its buffs while it can be found, its side's buffs, the card in play, the battle's event.
#include "battle/engine/combat.h"

namespace Korvane {

Runaway& KorSoldier::guard() const { return combat().guard; }

void KorSoldier::AfterStartCombat() { tell<&KorImpact::AfterStartCombat>(); }

// ---- Attacks

void KorSoldier::OnStartAttack(Attack& a) {
    tell<&KorImpact::OnStartAttack>(a);
    combat().raise<&KorImpact::actionSoldierStartAttack>(a);
}

// Abilities are asked in turn until one names a target, and a target already set is kept.
void KorSoldier::OnBeattackChangeTarget(TargetChange& c) {
    if (!c.target && AbilityEffect())
        abilityImps.walk<&KorImpact::OnBeattackChangeTarget>(
            [&](KorAbilityImpact* a) { return a->OnBeattackChangeTarget(c), c.target != nullptr; });
}

// The dead hear nothing of the end of an attack.
void KorSoldier::OnEndBeAttack(Attack& a) {
    if (!IsDie()) tell<&KorImpact::OnEndBeAttack>(a);
}

void KorSoldier::OnComBatSoldierHurtsCrit(KorSoldier* attacker, KorBaseInfo& info) {
    if (!IsDie()) tell<&KorImpact::OnCombatSoldierHurtsCrit>(attacker, info);
}

// ---- Hits

PropertyAtkType KorSoldier::GetPropertyAtkType() {
    PropertyAtkType type = PropertyAtkType::Physical;
    // The answer is stored on the way, so the first one other than Physical stops the walk and
    // stays in type. If none differs, Physical remains.
    auto ask = [&](KorImpact* e) { return (type = e->GetPropertyAtkType()) != PropertyAtkType::Physical; };
    if (AbilityEffect() && abilityImps.walk<&KorImpact::GetPropertyAtkType>(ask)) return type;
    if (CanFind()) buffImps.walk<&KorImpact::GetPropertyAtkType>(ask);
    return type;
}

// Runs before the HP is touched, so listeners can still change the record that OnDamage() will
// settle.
void KorSoldier::OnProcessKorDamage(Hurt& h) {
    tell<&KorImpact::OnProcessKorDamage>(h);
    side()->tellBuffs<&KorImpact::OnProcessKorDamage>(h);
}

// Two separate rounds: OnBeHit is passed to the abilities and buffs before any of them gets
// OnAfterBeHit. Buffs that last for a number of hurts are ticked after both.
void KorSoldier::OnBeHit(Hurt& h) {
    tell<&KorImpact::OnBeHit>(h);
    tell<&KorImpact::OnAfterBeHit>(h);
    tickBuffs(BuffRoundType::hurt, h.info);
}

void KorSoldier::OnAfterHurt(Hurt& h) {
    tellAbilities<&KorImpact::OnAfterHurt>(h);
    // JieZhen belongs to the one who was hit, so it is fetched from the target and not found among
    // this fighter's abilities.
    if (KorSoldier* hurt = h.wd.targeter; hurt && !guard().stopped)
        if (KorAbilityImpact* a = hurt->GetTeamOnlyAbility(AbilityType::JieZhen)) a->AfterHurt(h);
    combat().raise<&KorImpact::actionSoldierAfterHurt>(h);
}

void KorSoldier::OnKill(Hurt& h) {
    tell<&KorImpact::OnKill>(h);
    side()->tellBuffs<&KorImpact::OnKill>(h);
    // The card comes last, and no longer once the guard has stopped the battle's hooks.
    if (h.skill && !guard().stopped) h.skill->OnKill(h);
}

// Called from takeDamage() after HP has changed but before the HP listeners and death.
void KorSoldier::OnHitTargetAddBuff(Hurt& h) {
    tell<&KorImpact::OnHitTargetAddBuff>(h);
    if (h.skill && !guard().stopped) h.skill->OnHitTargetAddBuff(h);
}

void KorSoldier::HitTargetOnAddBuff(KorBuffImpact* buff, Hurt& h) {
    struct HitBuff b {
        buff, h.skill, h.info, h.wd
    };
    tellAbilities<&KorImpact::HitTargetOnAddBuff>(b);
}

// The answers are added up, and OnHitTarget() puts the sum on top of the given rate.
int32_t KorSoldier::GetExtraJianSheRate(int32_t rate, KorDamage& wd) {
    return sum<&KorImpact::GetExtraJianSheRate>(rate, wd);
}

// ---- Damage

int32_t KorSoldier::GetExtraAtk(KorSkillImpact* skill, KorDamage& wd) {
    return sum<&KorImpact::GetExtraAtk>(skill, wd);
}

// Buffs aren't asked here, and abilities that don't act give 0.
int32_t KorSoldier::GetExtraProperty(PropertyType type, KorSkillImpact* skill, KorDamage& wd) {
    return AbilityEffect() ? abilityImps.sum<&KorImpact::GetExtraProperty>(type, skill, wd) : 0;
}

int32_t KorSoldier::GetExMagicDefense() { return sum<&KorImpact::GetExMagicDefense>(); }

// A tonggui damage gives the fighter no chance to react beforehand.
void KorSoldier::OnBearDamageBefore(DamageStep& s) {
    if (!s.wd.HasFlag(KorDamageFlag::tonggui)) tell<&KorImpact::OnBearDamageBefore>(s);
}

void KorSoldier::OnYiChangDamageAdd(DamageStep& s) {
    tell<&KorImpact::OnYiChangDamageAdd>(s);
    combat().raise<&KorImpact::actionYiChangDamageAdd>(s);
}

// The side's buffs come after the fighter's own, so they work on an amount already changed.
void KorSoldier::OnDamageAdd(DamageStep& s) {
    tell<&KorImpact::OnDamageAdd>(s);
    side()->tellBuffs<&KorImpact::OnDamageAdd>(s);
}

void KorSoldier::OnDamageSub(DamageStep& s) {
    tell<&KorImpact::OnDamageSub>(s);
    // The side's buffs don't learn what kind of hit it was.
    bool once = std::exchange(s.isOnceAttack, false), hurt = std::exchange(s.isOnceHurt, false);
    side()->tellBuffs<&KorImpact::OnDamageSub>(s);
    // The same step goes on to later hooks, and takeDamage() still reads isOnceHurt, so both marks
    // must be put back.
    s.isOnceAttack = once, s.isOnceHurt = hurt;
}

void KorSoldier::OnNatureDamageAdd(DamageStep& s) {
    tell<&KorImpact::OnNatureDamageAdd>(s);
    side()->tellBuffs<&KorImpact::OnNatureDamageAdd>(s);
}

void KorSoldier::OnSkillAbilityDamageSub(DamageStep& s) {
    tell<&KorImpact::OnSkillAbilityDamageSub>(s);
    side()->tellBuffs<&KorImpact::OnSkillAbilityDamageSub>(s);
}

// A mojing record gets nothing added. Otherwise the card adds its share after the abilities and
// buffs.
void KorSoldier::ZhenShiDamageAdd(DamageStep& s) {
    if (s.wd.HasFlag(KorDamageFlag2::mojing)) return;
    tell<&KorImpact::ZhenShiDamageAdd>(s);
    if (s.skill && !guard().stopped) s.skill->ZhenShiDamageAdd(s);
}

// Used by real damage and by insight alike, so a listener here must not count on HP being taken
// afterwards.
void KorSoldier::OnCareerDamageSub(DamageStep& s) {
    buffImps.tell<&KorImpact::OnCareerDamageSub>(guard(), s);  // findable or not
    side()->tellBuffs<&KorImpact::OnCareerDamageSub>(s);
}

// A single refusal from a buff of either team is enough. afterHpChange() asks this when HP has
// reached 0 and marks the fighter lianhun on a refusal.
bool KorSoldier::canLianHun(KorDamage& wd, KorBaseInfo& info) {
    Death d{this, wd.attacker, wd, info};
    for (KorTeam* t : combat().teamList)
        if (!t->buffImps.allTrue<&KorImpact::CanLianHun>(d)) return false;
    return true;
}

// ---- HP and shield

void KorSoldier::OnCauseHP(DamageStep& s) {
    tell<&KorImpact::OnCauseHP>(s);
    // Size and guard are read again on each turn, because a hook may change the list or stop the
    // battle's hooks.
    for (int32_t i = 0; i < skillPropertyImps.size() && !guard().stopped; ++i) skillPropertyImps[i]->OnCauseHP(s);
}

// The last chance to change the amount before it reaches shield or HP. Both takeDamage() and
// takeHeal() call it, so wd.hp may have either sign.
void KorSoldier::OnDelayHP(DamageStep& s) {
    tellAbilities<&KorImpact::OnDelayHp>(s);
    buffImps.tell<&KorImpact::OnDelayHp>(guard(), s);  // findable or not
    combat().raise<&KorImpact::actionSoldierDelayHP>(s);
}

// Listeners lower wd.hp to absorb damage, and takeFromShield() works out their share from the
// difference.
void KorSoldier::OnBearSP(DamageStep& s) {
    if (CanFind()) buffImps.tell<&KorImpact::OnBearSP>(guard(), s);
}

// Called by AddSP() with the shield already changed.
void KorSoldier::OnSPChange(ShieldChange& c) {
    tell<&KorImpact::OnSPChange>(c);
    combat().raise<&KorImpact::actionSpChange>(c);
}

void KorSoldier::OnPoDun(DamageStep& s) {
    if (!CanFind()) return;
    Level level(guard());
    // A copy, the last one first: a buff removed on the way is still told.
    List<KorBuffImpact*> held = combat().found<KorBuffImpact*>();
    for (KorBuffImpact* b : buffImps) held.add(b);
    // Three buffs are told in the order 2, 1, 0. One added on the way isn't in the copy and hears
    // nothing.
    for (int32_t i = held.size(); i-- > 0 && !guard().stopped;) held[i]->OnPoDun(s);
}

// ---- Moves and cells

void KorSoldier::OnMove(Move& m) {
    // A negative position is off the board, so coming from there or going there doesn't count as a
    // move.
    if (m.oldpos < 0 || m.nowpos < 0) return;
    tell<&KorImpact::OnMove>(m);
    combat().raise<&KorImpact::actionSoldierMove>(m);
}

// The cell does the work, and a position without a cell does nothing.
void KorSoldier::OnEnterMapGird(int32_t pos, KorBaseInfo& info) {
    if (KorMapGird* cell = combat().GetKorMapGird(pos)) cell->OnSoldierEnter(this, info);
}

void KorSoldier::OnLeaveMapGird(int32_t pos, KorBaseInfo& info) {
    if (KorMapGird* cell = combat().GetKorMapGird(pos)) cell->OnSoldierLeave(this, info);
}

void KorSoldier::OnEnterGrid(KorMapGird* grid, KorBaseInfo& info) {
    tellAbilities<&KorImpact::OnEnterGrid>(grid, info);
    // The cell may add to the attack range, so it is worked out again after the abilities have
    // reacted.
    RefreshAttackRange(info);
}

// ---- Buffs

KorBuffImpact* KorSoldier::GetBuffImp(const KorBuffData& buff, KorSoldier* creater) {
    return combat().effects.GetBuffImp(this, nullptr, buff, creater);
}

void KorSoldier::OnBuffChange(BuffChange& c) {
    tell<&KorImpact::OnBuffChange>(c);
    combat().raise<&KorImpact::actionSoldierAddBuff>(c);
}

// Asked from the fighter outwards, and the first refusal ends it: who is gone, own buffs,
// abilities, then the battle.
bool KorSoldier::CanAddBuff(BuffGate& g) {
    // A spirit body counts as alive, and who is gone has no cell to live on.
    if ((g.buff.buffType == BuffType::SiGe || g.buff.buffType == BuffType::WangQu) && isGone()) return false;
    if (CanFind() && !buffImps.allTrue<&KorImpact::CanAddBuff>(g)) return false;
    if (AbilityEffect() && !abilityImps.allTrue<&KorImpact::CanAddBuff>(g)) return false;
    return combat().actionBeforeAddBuff(g);
}

int32_t KorSoldier::BuffMaxRoundEX(KorBuffImpact& buff) const { return side()->BuffMaxRoundEX(buff); }

// ---- Cards and newcomers

void KorSoldier::UseSkill(CardPlay& play) {
    // Counted before the listeners run, so one that reads SkillCount finds this card included.
    ++SkillCount;
    // Buffs come before abilities here, unlike in the other hooks.
    if (CanFind()) buffImps.tell<&KorImpact::UseSkill>(guard(), play);
    tellAbilities<&KorImpact::UseSkill>(play);
    side()->tellBuffs<&KorImpact::UseSkill>(play);
}

// Turns the summed chance of failing into what is left of 100: answers of 10 and 20 give 70.
int32_t KorSoldier::UseSkillMayFail() { return wrapSub(100, sum<&KorImpact::UseSkillMayFail>()); }

int32_t KorSoldier::GetExtraMP(int32_t round) { return sum<&KorImpact::GetExtraMP>(round); }

int32_t KorSoldier::GetExtraSkillImpact(int32_t round) { return sum<&KorImpact::GetExtraSkillImpact>(round); }

void KorSoldier::OnPlayerUseSkillXiaoHui(CardLoss& c) {
    if (!IsDie() && !IsObstacle()) tellAbilities<&KorImpact::OnPlayerUseSkillXiaoHui>(c);
}

// The result is at least 1, so abilities adding up to 0 or to 1 make no difference, while 3 gives
// 3.
int32_t KorSoldier::GetDuoFaCount() {
    return AbilityEffect() ? std::max(1, abilityImps.sum<&KorImpact::GetDuoFaCount>()) : 1;
}

// The cell is entered first, so the newcomer's abilities already find its effects in place.
void KorSoldier::OnCreateSoldier(KorBaseInfo& info) {
    OnEnterMapGird(MapPos(), info);
    tellAbilities<&KorImpact::OnSoldierCreat>(info);
}

}  // namespace Korvane
