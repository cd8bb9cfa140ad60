// Whom a fighter attacks, and how one attack runs.
#include "battle/engine/search.h"
#include "battle/engine/target_rules.h"

namespace Korvane {

// ---- Choosing a target

Soldiers KorSoldier::attackable(int32_t range) {
    return combat().GetAttackSoldierCamp(this, PosRow(), PosCol(), range, AttackSoldierCamp());
}

// Tries in turn the special way, a favoured prey, the current target and the nearest one. The
// special way is final: if it names nobody, the others are not tried.
KorSoldier* KorSoldier::FindAttackTarget(KorSkillImpact* skill, int32_t range) {
    if (IsSpecialFindTarget(skill))
        return SpecialWayGetTarget(this, PosRow(), PosCol(), AttackRange, AttackSoldierCamp());
    if (KorSoldier* marked = FindCiKeMarkAttack()) return marked;

    bool direct = skill && IsDirectSkillType(skill->skillType());
    auto refuses = [=](const KorSoldier* s) { return direct && isWarded(*s); };
    // The current target is kept as long as it can be attacked, even if another is nearer. If it
    // is warded against a direct skill the answer is null, not a substitute.
    if (combat().CanAttack(this, curTargerSoldier, AttackSoldierCamp(), skill))
        return refuses(curTargerSoldier) ? nullptr : curTargerSoldier;
    // Zero stands for the fighter's own AttackRange.
    if (range == 0) range = AttackRange;
    KorSoldier* near = combat().nearestAttackable(this, range, AttackSoldierCamp());
    if (!near || refuses(near)) return nullptr;
    // BiaoJi passes over a LingTi: if the nearest is one, the first other fighter in range is
    // taken, or nobody.
    if (!skill || skill->skillType() != SkillType::BiaoJi || !near->IsLingTi()) return near;
    for (KorSoldier* s : attackable(range))
        if (!s->IsLingTi()) return s;
    return nullptr;
}

// The one with the most stacks of a mark, of equal ones the first.
KorSoldier* KorSoldier::mostMarked(BuffType mark, int32_t range) {
    // A quick look over the whole grid spares the search by range when nobody bears the mark.
    bool any = false;
    eachSoldier(combat(), Area(combat()), side(), AttackSoldierCamp(), [&](KorSoldier* s) { any |= s->HasBuff(mark); });
    if (!any) return nullptr;
    KorSoldier* best = nullptr;
    int32_t most = 0;
    // The comparison is strict and starts from zero: stacks of 2, 3 and 3 give the second fighter,
    // and one without stacks is not chosen.
    for (KorSoldier* s : attackable(range))
        if (int32_t stacks = s->GetBuffOverlyingByType(mark); stacks > most) best = s, most = stacks;
    return best;
}

KorSoldier* KorSoldier::FindCiKeMarkAttack() {
    const KorAbilityImpact* hunter = GetAbilityImpact(AbilityType::EYun);
    const Urges urges{.assassin = IsCareerRace(CareerRace::cike),
                      .marks = AbilityEffect() && HasAbility(AbilityType::AttackDemonMark),
                      .demons = hunter != nullptr,
                      .awake = hunter && hunter->IsAwake(),
                      .isPartner = soldierType == SoldierType::partner};
    // The two searches are handed over as functions, so they run when the rule calls them and not
    // beforehand.
    return favouriteTarget(
        urges, AttackRange, [this](BuffType mark, int32_t range) { return mostMarked(mark, range); },
        [this] { return attackable(AttackRange); },
        [](const KorSoldier* s) {
            return PreyKind{s->IsCareerRace(CareerRace::emo), s->IsClone(), s->HasSoldierFlag(KorSoldierFlag::summon)};
        });
}

bool KorSoldier::IsSpecialFindTarget(KorSkillImpact* skill) {
    return AbilityEffect() && abilityImps.anyTrue<&KorImpact::IsSpecialFindTarget>(skill);
}

KorSoldier* KorSoldier::SpecialWayGetTarget(KorSoldier* s, int32_t row, int32_t col, int32_t range, SoldierCamp camp) {
    KorSoldier* target = nullptr;
    if (AbilityEffect())
        abilityImps.walk<&KorImpact::SpecialWayGetTarget>([&](KorAbilityImpact* a) {
            // The first ability to name somebody ends the walk; the later ones are not asked.
            return (target = a->SpecialWayGetTarget(s, row, col, range, camp)) != nullptr;
        });
    return target;
}

bool KorSoldier::IsLineAttack(KorSkillImpact* skill) {
    return AbilityEffect() && abilityImps.anyTrue<&KorImpact::LineAttack>(skill);
}

// Extra attacks on top of the normal one: a sum of 2 makes three.
int32_t KorSoldier::GetAttackCount() { return wrapAdd(1, sum<&KorImpact::GetAttackCount>()); }

// ---- Attacking

void Attack::alsoHurt(HurtHandle more) {
    struct Both {
        HurtHandle first, second;
    };
    if (hurt)
        hurt = [both = info.arena->make<Both>(Both{hurt, more})](KorSoldier* s, KorSkillImpact* card,
                                                                 KorBaseInfo& record, int32_t percent) {
            both->first(s, card, record, percent);
            both->second(s, card, record, percent);
        };
    else
        hurt = more;
}

static constexpr int32_t lineEffect = 316;  // how the host shows attacks along a line

void KorSoldier::PerformRoundAttack(KorSoldier* target, KorBaseInfo& info, int32_t atkRate) {
    if (!target || !CanGoTurn() || !CanAttack()) return;
    SetDir(Korvane::GetDir(this, target));
    for (int32_t i = 1, n = GetAttackCount(); i <= n && !guard().stopped; ++i) {
        // Asked again before each attack, because the one before may have killed either of them.
        // The remaining attacks then lapse; no new target is looked for.
        if (!combat().CanAttack(this, target, AttackSoldierCamp()) || IsDie()) return;
        PerformOnceAttack(target, info, {.count = i, .rate = atkRate});
    }
}

// Wraps PerformAttack in an attack action and decides whether it strikes one target or a line. An
// attack with a skill does not need CanAttack, an ordinary one does.
KorActionAttack* KorSoldier::PerformOnceAttack(KorSoldier* target, KorBaseInfo& info, AttackOrder order) {
    Level level(guard());
    if (!level || !target || !CanGoTurn() || (!order.skill && !CanAttack())) return nullptr;
    KorActionAttack* action = order.action;
    if (action) {
        // An action the caller has made is entered now and keeps its own count; order.count is
        // written to a new one only.
        info.actions.add(action);
    } else {
        action = &info.act<KorActionAttack>(this, target, order.skill);
        action->count = order.count;
    }
    // Hooks can start another attack inside this one, so the outer action is remembered and put
    // back at the end.
    KorAction* outer = std::exchange(nowAttackAction, action);

    bool archer =
        Career() == CareerRace::gongjianshou && side()->HasBuff(BuffType::ShiKong) && !order.skill && !order.hurt;
    // The archer's shot goes along the line wherever the target stands, while an ability's line
    // attack also needs the target to pass IsSomeLine.
    if (archer || (IsLineAttack(order.skill) && IsSomeLine(this, target))) {
        action->skillCfgID = lineEffect;
        // Changed in a copy, because the wall's throw and the report after the attack still need
        // the order without the line's hurt handle.
        AttackOrder line = order;
        line.hurt = [this](KorSoldier*, KorSkillImpact* skill, KorBaseInfo& record, int32_t rate) {
            OnPerformRoundAttackHurtAttack(skill, record, rate);
        };
        PerformAttack(target, action->info, line);
        if (HasAbility(AbilityType::MoHuiTwo) && side()->HasBuff(BuffType::MagicWall))
            hitAgainstWall(target, *action, order);
    } else {
        PerformAttack(target, action->info, order);
    }

    Attack a{this,    target,  action->info, order.count, order.rate,    order.skill,
             nullptr, nullptr, order.limits, order.hurt,  order.onDamage};
    // Gives the hooks the record around the action as well as the action's own.
    a.outer = &info;
    OnAfterOnceAttack(a);
    nowAttackAction = outer;
    return action;
}

// Everybody on the line ahead; with nobody there, whom the fighter would attack anyway.
void KorSoldier::OnPerformRoundAttackHurtAttack(KorSkillImpact* skill, KorBaseInfo& info, int32_t rate) {
    Soldiers line = combat().GetSoldiersByLine(this, PosRow(), PosCol(), dir, AttackSoldierCamp(), 99, true);
    if (line.empty()) return;
    // The current action may also be an ability action, so its type is checked before the cast.
    // The shown target becomes the first fighter on the line.
    if (nowAttackAction && nowAttackAction->ActionType == KorActionType::attack)
        static_cast<KorActionAttack*>(nowAttackAction)->targeter = line[0];
    // A hit can bring about the death of somebody further along, so IsDie is asked right before
    // each one.
    for (KorSoldier* s : line)
        if (!s->IsDie()) PerformHurtByFenLie(s, info, {.skill = skill, .rate = rate, .isOnceAttack = true});
}

// The side's magic wall throws a line attack back from the grid's edge, at a rate of its own.
void KorSoldier::hitAgainstWall(KorSoldier* target, KorActionAttack& first, const AttackOrder& order) {
    KorMapGird* edge = combat().GetGridEmptyOnLast(target->PosRow(), target->PosCol(), dir);
    if (!edge) return;
    Soldiers line = combat().found<KorSoldier*>();
    // A target under HunLuan turns the search for the way back to the team camp.
    SoldierCamp camp = target->HasBuff(BuffType::HunLuan) ? SoldierCamp::team : SoldierCamp::enemy;
    int32_t back = combat().FindMostSoldierByLine(this, edge->PosRow(), edge->PosCol(), camp, line, {}, true, false);
    if (line.empty()) return;
    auto& second = first.info.act<KorActionAttack>(this, line[0], order.skill);
    second.skillCfgID = lineEffect;
    AttackOrder again = order;
    // Capturing the local list by reference works because PerformAttack calls the handle before
    // this method returns.
    again.hurt = [this, &line](KorSoldier*, KorSkillImpact* skill, KorBaseInfo& record, int32_t rate) {
        // Looked up at the moment of the hit: if the wall has gone since the throw began, the full
        // rate applies.
        const KorBuffImpact* wall = side()->GetBuffImpact(BuffType::MagicWall);
        int32_t less = wall ? percent(rate, wall->cfg(rateParam)) : rate;
        for (KorSoldier* s : line)
            if (!s->IsDie())
                PerformHurtByFenLie(s, record,
                                    {.skill = skill,
                                     .rate = less,
                                     .onDamage = [](KorDamage& wd) { wd.helpParam2 = lineEffect; },
                                     .isOnceAttack = true});
    };
    PerformAttack(line[0], second.info, again);
    // The order counts: first the edge cell, then the position the line search returned.
    second.effectShowPos.add(edge->mapPos);
    second.effectShowPos.add(back);
}

// The ability's counterpart to PerformOnceAttack, without line attacks and without
// OnAfterOnceAttack. It overwrites any ability already in the order.
KorActionAbility* KorSoldier::PerformOnceAbilityAttack(KorSoldier* target, KorAbilityImpact* ability, KorBaseInfo& info,
                                                       AttackOrder order) {
    Level level(guard());
    if (!level || !target || !CanGoTurn() || !CanAttack()) return nullptr;
    auto& action = info.act<KorActionAbility>(this, target, ability);
    KorAction* outer = std::exchange(nowAttackAction, &action);
    order.ability = ability;
    PerformAttack(target, action.info, order);
    nowAttackAction = outer;
    return &action;
}

// A protector takes the covered fighter's position, but the cells keep whom they have.
void KorSoldier::standIn(KorSoldier* protector) {
    Protector = protector;
    // The home is noted once, so covering again while away does not lose it. From home 4 a
    // protector covers at 7 and then at 9: oldPos stays 4, the inner attack sends it back to 7,
    // and the outer one to 4, which clears oldPos.
    if (protector->oldPos < 0) protector->oldPos = protector->mMapPos;
    protector->SetMapPos(mMapPos);
}

// Home, or to the one it covered before this one.
static void goBack(KorSoldier* protector, int32_t pos) {
    protector->SetMapPos(pos);
    if (pos == protector->oldPos) protector->oldPos = -1;
}

// A protector that was moved meanwhile stands on a cell of its own. False: it stays there.
static bool comeHome(KorSoldier* protector) {
    KorCombat& c = protector->combat();
    // Cleared even if the protector cannot return, so the way home is tried once.
    int32_t home = std::exchange(protector->strayedFrom, -1);
    if (home < 0 || protector->IsDie() || !c.isOnGrid(protector) || c.isTaken(home, protector)) return false;
    c.place(protector, home);
    return true;
}

// Runs one attack from the start hooks through cover and damage to the end hooks. A protector, if
// one steps in, takes the hit and is sent home at the end.
void KorSoldier::PerformAttack(KorSoldier* target, KorBaseInfo& info, AttackOrder order) {
    Level level(guard());
    if (!level || !target) return;
    IsCrit = false;
    SetDir(Korvane::GetDir(this, target));
    Attack a{this,          target,     info,         order.count, order.rate,    order.skill,
             order.ability, order.buff, order.limits, order.hurt,  order.onDamage};
    // Runs before the damage, so what a hook changes in a, such as the rate or the hurt handle,
    // takes effect below. A changed target does not, since it is set again after the cover is
    // settled.
    OnStartAttack(a);

    TargetChange change{target, this, info, target->Protector};
    // A protector still covering this target from an attack around this one goes home first, so
    // that a new one can be chosen from a clear state.
    if (KorSoldier* left = change.target; left && (left->oldPos >= 0 || left->strayedFrom >= 0)) {
        if (left->oldPos >= 0)
            goBack(left, left->oldPos);
        else
            comeHome(left);
        change.target = target->Protector = nullptr;
    }
    if (!order.skill || IsDirectSkillType(order.skill->skillType())) {
        // The target's own impacts choose first, and the rest of the combat is asked only if they
        // name nobody. Skills that are not direct skip both, so nobody steps in.
        target->OnBeattackChangeTarget(change);
        if (!change.target) combat().raise<&KorImpact::OnstartChangeTarget>(change);
    }
    KorSoldier* protector = change.target;
    // Must be read before standIn changes it, because goBack needs the position held before this
    // cover.
    int32_t from = protector ? protector->mMapPos : -1;
    if (protector) {
        target->standIn(protector);
        if (nowAttackAction && nowAttackAction->ActionType == KorActionType::attack)
            static_cast<KorActionAttack*>(nowAttackAction)->protecter = protector;
        if (nowAttackAction && nowAttackAction->ActionType == KorActionType::ability)
            static_cast<KorActionAbility*>(nowAttackAction)->protecter = protector;
    }

    a.target = protector ? protector : target;
    if (a.hurt) {
        a.hurt(a.target, a.skill, info, a.rate);
        // A hurt handle returns nothing, so the attack counts as a hit; without one, a dodge
        // decides.
        a.hit = true;
    } else {
        const KorDamage& wd = PerformHurtByFenLie(a.target, info,
                                                  {.skill = a.skill,
                                                   .ability = a.ability,
                                                   .rate = a.rate,
                                                   .onDamage = a.onDamage,
                                                   .limits = a.limits,
                                                   .isOnceAttack = order.isOnceAttack,
                                                   .buff = a.buff});
        a.hit = !wd.HasFlag(KorDamageFlag::dodge);
    }
    OnEndAttack(a);
    a.target->OnEndBeAttack(a);
    // Remembers the one aimed at, not the protector who took the blow, so the next search keeps to
    // the same target.
    curTargerSoldier = lastAttackSoldier = target;
    // The flag is cleared as it is read, before the hooks run, so a crit is reported once.
    if (std::exchange(IsCrit, false)) {
        OnOnceAttackCrit(a);
        combat().OnSoldierHurtsCrit(this, info);
    }
    if (!protector) return;
    target->Protector = nullptr;
    // If oldPos is still set, the protector has not been moved meanwhile and just gets its former
    // position back. Otherwise comeHome tries its cell, and if it stays where it is, no protect
    // move is recorded.
    if (protector->oldPos >= 0)
        goBack(protector, from);
    else if (!comeHome(protector))
        return;
    info.act<KorActionMove>(protector, protector->mMapPos, KorMoveFlag::protect);
}

void KorSoldier::OnEndAttack(Attack& a) {
    // Counted before any hook runs, so the hooks see this attack included. Hit buffs run down
    // next, then the fighter, its side and the whole combat are told, the last in two separate
    // passes.
    ++AttackCount;
    tickBuffs(BuffRoundType::hit, a.info);
    tell<&KorImpact::OnEndAttack>(a);
    side()->tellBuffs<&KorImpact::OnCombatSoldierEndAttack>(a);
    combat().raise<&KorImpact::actionSoldierEndAttack>(a);
    combat().raise<&KorImpact::actionSoldierEndAttackTwo>(a);
}

}  // namespace Korvane
