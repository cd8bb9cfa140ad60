// One hit: whom it reaches, its damage, and what follows it.
#include "battle/engine/search.h"

namespace Korvane {

// Carries one hit from choosing who takes it to the follow-ups: rate and type, calculation, marks,
// HP, then the listeners. The record returned belongs to the one really hit, who may be a
// bodyguard.
KorDamage& KorSoldier::hurt(KorSoldier* target, KorBaseInfo& info, const HurtOrder& order, bool several) {
    Level level(guard());
    // Too deep in nested calls: the caller still gets a record, but nothing was calculated or done
    // with it.
    if (!level) return info.make(target, this);

    // A bodyguard beside the attacker takes it in the target's place.
    KorSoldier* guard = nullptr;
    // The first match in search order is taken. The local guard hides the method of that name from
    // here on, which is why Level had to be set up above.
    eachSoldier(combat(), {combat(), PosRow(), PosCol(), 1}, target->side(), SoldierCamp::team, [&](KorSoldier* s) {
        if (!guard && s->HasBuff(BuffType::ShareHp) && s->CanFind() && !s->IsYinShen()) guard = s;
    });
    KorSoldier* hurter = guard ? guard : target;

    KorSkillImpact* skill = order.skill;
    KorAbilityImpact* ability = order.ability;
    bool own = !order.isFenLie && (skill || ability);  // a split hit is a plain one
    // Starts as a plain attack, and a card or ability then replaces type and rate. A card rate of
    // 150 under an order of 80 gives 120.
    BeforeHurt before{this,  hurter,  info,       GetPropertyAtkType(), order.rate,
                      skill, ability, order.buff, order.isOnceAttack};
    if (own && skill) {
        before.atkType = skill->skillData->propertyAtkType;
        before.rate = percent(skill->GetAtkRate(hurter), order.rate);
    } else if (own) {
        before.atkType = ability->AtkType();
        before.rate = percent(ability->sum(rateParam), order.rate);
    }
    // Physical in the order means no wish, so it can't force a physical hit on a magic card.
    if (order.type != PropertyAtkType::Physical) before.atkType = order.type;
    // Both fighters may still change rate and type, because the calculation reads them from before
    // afterwards.
    OnBeforeHit(before);
    hurter->OnBeforeBeHit(before);

    KorDamage& wd = CalculationDamage(this, hurter, before.rate, before.atkType, own, skill, info);
    Hurt h{this, hurter, wd, info, skill, ability, order.buff, order.isOnceAttack, order.limits};
    hurter->OnAfterCalculateDamage(h);
    if (hurter != target) wd.SetFlag(KorDamageFlag::shares);
    // The ability's nature wins when both are given, and own guarantees that at least one is
    // there.
    if (wd.HasFlag(KorDamageFlag::magic) && own)
        wd.nature = ability ? ability->abilityNature() : skill->skillData->skillNature;
    if (skill && !wd.HasFlag(KorDamageFlag::dodge)) skill->OnProcessKorDamage(h);
    // Must come before the fenlie test: PerformHurtByFenLie() sets that flag through this
    // callback.
    if (order.onDamage) order.onDamage(wd);
    if (!wd.HasFlag(KorDamageFlag::fenlie)) OnProcessKorDamage(h);
    // These marks have to stand before OnDamage(), since takeDamage() reads normalAttack. In a hit
    // on several targets without card or ability, no finer kind is set.
    if (order.isOnceAttack) {
        wd.SetFlag(KorDamageFlag2::normalAttack);
        if (skill)
            wd.SetFlag(KorDamageFlag2::skillAttack);
        else if (ability)
            wd.SetFlag(KorDamageFlag2::abilityAttack);
        else if (!several)
            wd.SetFlag(order.buff ? KorDamageFlag2::otherAttack : KorDamageFlag2::putongAttack);
    }
    hurter->OnDamage(wd, info,
                     {.skill = skill, .ability = ability, .isOnceAttack = order.isOnceAttack, .isOnceHurt = true});

    // A dodged hit has also gone through OnDamage(), but from here it gets its own listeners and
    // no OnHitTarget() or OnBeHit().
    if (wd.HasFlag(KorDamageFlag::dodge)) {
        OnHurtResult(h);
        hurter->OnDodge(h);
        combat().raise<&KorImpact::actionSoldierDodge>(h);
    } else {
        // Kept before the hit listeners run, as they may move the target.
        hurter->beforeHurtPos = hurter->mMapPos;
        OnHitTarget(h);
        OnHurtResult(h);
        hurter->OnBeHit(h);
        if (wd.HasFlag(KorDamageFlag::crit)) {
            if (!several) IsCrit = true;
            OnCrit(h);
            if (skill) skill->OnCrit(h);
        }
    }
    hurter->OnAfterBeHurt(h);
    OnAfterHurt(h);
    // Comes last, so that the ordinary listeners have finished before the kill is told.
    if (hurter->IsDie()) OnKill(h);
    return wd;
}

KorDamage& KorSoldier::PerformHurtAttack(KorSoldier* target, KorBaseInfo& info, HurtOrder order) {
    return hurt(target, info, order, false);
}

// Hits the targets one after the other and returns their records in the same order. The order is a
// copy, so clearing its single-hit fields doesn't touch the caller's.
List<KorDamage*> KorSoldier::PerformHurtAttacks(const Soldiers& targets, KorBaseInfo& info, HurtOrder order) {
    order.isFenLie = false;
    order.buff = nullptr;
    order.type = PropertyAtkType::Physical;
    List<KorDamage*> results = combat().found<KorDamage*>();
    for (KorSoldier* s : targets) results.add(&hurt(s, info, order, true));
    return results;
}

// The two fighters beside the one ahead take a part of a melee hit.
KorDamage& KorSoldier::PerformHurtByFenLie(KorSoldier* target, KorBaseInfo& info, HurtOrder order) {
    KorDamage& wd = PerformHurtAttack(target, info, order);
    bool magic = order.skill && order.skill->skillData->propertyAtkType == PropertyAtkType::Magic;
    if (AttackRange != 1 || magic || wd.HasFlag(KorDamageFlag::dodge)) return wd;
    // Turns ten-thousandths into percent for the order: 3500 becomes 35, and anything under 100
    // becomes 0 and splits nothing.
    int32_t rate = GetProperty(PropertyType::FenLieRate) / 100;
    if (rate <= 0) return wd;
    // The neighbours are looked up after the main hit, so its results already count.
    for (KorSoldier* s : GetFenLieSoldier())
        PerformHurtAttack(s, info,
                          {.ability = order.ability,
                           .rate = rate,
                           .onDamage = [](KorDamage& split) { split.SetFlag(KorDamageFlag::fenlie); },
                           .limits = order.limits,
                           .isOnceAttack = order.isOnceAttack,
                           .isFenLie = true});
    return wd;
}

Soldiers KorSoldier::GetFenLieSoldier() {
    Soldiers list = combat().found<KorSoldier*>();
    // One step to either side of the direction faced: with dirCount at 8, dir 2 gives 3 and 1.
    for (int32_t turn : {1, 7}) {
        int32_t d = (dir + turn) % dirCount;
        KorSoldier* s = combat().GetSoldierByPos(PosRow() + dirRow[d], PosCol() + dirCol[d]);
        if (s && s->CanBeAttack() && IsCamp(s, SoldierCamp::enemy)) list.add(s);
    }
    return list;
}

void KorSoldier::OnHitTarget(Hurt& h) {
    tell<&KorImpact::OnHitTarget>(h);
    side()->tellBuffs<&KorImpact::OnHitTarget>(h);
    combat().raise<&KorImpact::actionSoldierHitTarget>(h);
    // wd.hp is now what got past the shield, so a fully absorbed hit neither drains nor splashes.
    if (h.wd.HasFlag(KorDamageFlag::magic) || h.wd.hp <= 0) return;

    if (int32_t steal = GetProperty(PropertyType::XiXueRate); steal > 0 && !IsDie()) {
        KorDamage& heal = h.info.make(this);
        heal.SetFlag(KorDamageFlag::xixue);
        // Draining gives at least 1, negative because it is a heal: 400 at a rate of 1500 gives
        // -60.
        heal.hp = -std::max(1, points(h.wd.hp, steal));
        OnRecovery(heal, h.info);
        // Blood of the poisoned is poison.
        KorDamage& wd = h.info.add(this);
        if (const KorBuffImpact* poison = h.target->GetBuffImpact(BuffType::ZhongDu))
            AddBuff(h.target, poison->BuffID(), 1, &wd, nullptr, h.info);
    }

    // A splash doesn't splash again.
    if (h.wd.HasFlag(KorDamageFlag::jianshe)) return;
    int32_t splash = GetProperty(PropertyType::JianSheRate);
    // The extra is added to the rate, not multiplied: 2000 and 1000 make 3000, so a hit of 500
    // splashes 150.
    splash = wrapAdd(splash, GetExtraJianSheRate(splash, h.wd));
    if (splash <= 0) return;
    int32_t damage = std::max(1, points(h.wd.hp, splash));
    for (KorSoldier* s :
         combat().GetSoldierCamp(h.target, h.target->PosRow(), h.target->PosCol(), 1, SoldierCamp::team)) {
        if (s == h.target) continue;
        KorDamage& wd = h.info.make(s, this);
        wd.hp = damage;
        // The mark makes modify() leave the amount alone, since it was taken from a damage already
        // modified. Going straight to OnDamage() also skips dodge, crit and the hit listeners.
        wd.SetFlag(KorDamageFlag::jianshe);
        s->OnDamage(wd, h.info);
    }
}

}  // namespace Korvane
