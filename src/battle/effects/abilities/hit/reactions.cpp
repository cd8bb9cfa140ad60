// Abilities that answer what attacks leave behind: kills, lost and gained HP, dodges, buffs that come and go.
#include "battle/effects/abilities/passive_ability.h"
#include "battle/effects/buffs/shield_buffs.h"
#include "battle/effects/buffs/state_buffs.h"

namespace Korvane {
namespace {

// ---- The holder's kills. Despite their names, the first three pass over summons and clones.

struct KillSummonGetBuffAbilityImpact : PassiveAbility {
    // A holder that fell along with its victim gets nothing, so the buff isn't put on a dead
    // soldier.
    void OnKill(Hurt& h) override {
        if (isOriginal(h.target) && !soldier->IsDie()) give(soldier, cfg(buffParam), h.info, Nameless | After);
    }
};

struct KillSummonGetCardAbilityImpact : PassiveAbility {
    void OnKill(Hurt& h) override {
        // The card goes to the player and not to the soldier, so there is no check that the holder
        // outlived its victim. The MP reward below works the same way.
        if (isOriginal(h.target)) player()->AddNextSkill(cfg(intParam), h.info.add(soldier));
    }
};

struct KillSummonGetMPAbilityImpact : PassiveAbility {
    void OnKill(Hurt& h) override {
        if (isOriginal(h.target)) player()->AddMp(cfg(intParam), h.info.add(soldier).attrs());
    }
};

struct OnKIllHealAbilityImpact : PassiveAbility {
    void OnKill(Hurt& h) override {
        // Summons and clones count here, since isOriginal() isn't asked as it is in the three
        // above. The holder has to be alive: recovering HP on a dead one would be a revival by the
        // back door.
        if (soldier->IsDie()) return;
        cleanse(soldier, nullptr, h.info);
        recover(ofMaxHp(cfg(rateParam)), h.info);
    }
};

// ---- Anybody's HP

struct CureTeamHurtEnemyAbilityImpact : MagicAbility<> {
    void OnSoldierHpChange(DamageStep& s) override {
        // Negative hp means healing: -30 passes, while 0 or 30 ends here. The healing must come
        // from the holder and go to its own side; who else heals the side doesn't matter.
        if (run(intParam) || s.wd.hp >= 0 || s.wd.attacker != soldier || !isAlly(s.wd.targeter)) return;
        KorSoldier* target = randomEnemy(cfg(rangeParam));
        if (!target) return;
        // The strike changes HP too and can lead back into this method. The busy mark in
        // run(intParam) stays up until the strike is over and turns such nested calls away at the
        // first check. The target is drawn before the mark goes up, so finding no enemy leaves
        // nothing to undo.
        Busy own(run(intParam));
        strike(target, act(s.info, target));
    }
};

// Follows up a killing attack near it, its own too. Run-time countParam: follow-ups in a row.
struct LianZhanAbilityImpact : PassiveAbility {
    Soldiers soldiers;               // whom ...
    KorSoldier* attacker = nullptr;  // ... this one has hurt in the running attack

    // Swaps the default list for one that draws on the battle's memory, before an attack can fill
    // it.
    void OnInit() override { soldiers = Soldiers(combat().memory()); }
    void actionSoldierStartAttack(Attack& a) override {
        // A configured range of 0 counts as 1. An attacker out of range is stored as null, which
        // switches off the recording below and also drops the victims of the attack before.
        watch(within(a.attacker, cfg(rangeParam) ? cfg(rangeParam) : 1) ? a.attacker : nullptr);
    }
    void OnSoldierHpChange(DamageStep& s) override {
        // Positive hp is damage, so allies healed during the attack stay out. The list is later
        // asked just whether somebody in it is dead, so a victim recorded twice does no harm.
        if (attacker && s.wd.hp > 0 && s.wd.attacker == attacker) soldiers.add(s.wd.targeter);
    }
    void actionSoldierEndAttackTwo(Attack& a) override {
        // Leaving here keeps the count of follow-ups as it is. The watch may stay set too, but the
        // next attack to start replaces it.
        if (a.attacker != attacker || !active() || isEnemy(attacker) || !soldier->CanGoTurn()) return;
        // With countParam 2, a kill at count 0 or 1 earns a follow-up and raises the count. A kill
        // at count 2 earns none and sets it back to 0, as does an attack without a kill or without
        // a target to go on with. After that a new row can begin.
        bool earned = anyOf(soldiers, isDead) && run(countParam) < cfg(countParam);
        if (KorSoldier* target = earned ? soldier->FindAttackTarget() : nullptr)
            followUp(target, a.info);
        else
            run(countParam) = 0;
        watch(nullptr);
    }

private:
    // The list and the attacker change together, so the victims in it belong to the one attacker
    // being watched.
    void watch(KorSoldier* s) {
        soldiers.clear();
        attacker = s;
    }
    void followUp(KorSoldier* target, KorBaseInfo& info) {
        // The count rises before the attack. If the follow-up kills and is answered while
        // PerformAttack() still runs, that nested answer sees the new count and the row stays
        // bounded.
        ++run(countParam);
        auto& action = info.act<KorActionAbility>(soldier, target, this);
        // The follow-up can happen in the middle of an attack that the holder itself is making.
        // Its own action takes the place of the running one and the old one is put back
        // afterwards. A return added between the two would leave the holder pointing at the wrong
        // action.
        KorAction* outer = std::exchange(soldier->nowAttackAction, &action);
        soldier->PerformAttack(target, action.info, {.count = 0, .rate = cfg(rateParam)});
        soldier->nowAttackAction = outer;
        fired();
    }
};

// Thunder near it leaves two buffs.
struct MaBiAbilityImpact : PassiveAbility {
    void OnSoldierHpChange(DamageStep& s) override {
        KorSoldier* target = s.wd.targeter;
        // Whose thunder it was isn't asked, and neither is how much HP it took. What counts is the
        // nature of the damage and that the target is of the camp the holder attacks at this
        // moment.
        if (s.wd.nature != SkillNature::thunder || !soldier->IsCamp(target, soldier->AttackSoldierCamp())) return;
        if (!within(target, cfg(rangeParam)) || !IsProbability()) return;
        // Both buffs travel in one damage record, which is appended once it holds them both.
        // intParam is the ID of the second buff here, not a number to reckon with.
        KorDamage& wd = s.info.make(target, soldier);
        for (ParamType which : {buffParam, intParam}) giveInto(wd, cfg(which), s.info);
        s.info.append(wd);
    }
};

// Banks the blood that allies pay for their attacks.
struct TeenAbility : PassiveAbility {
    void OnSoldierHpChange(DamageStep& s) override {
        KorSoldier* ally = s.wd.targeter;
        if (!s.wd.HasFlag(KorDamageFlag::suming) || !isAlly(ally) || ally->IsDie()) return;
        // The range is exclusive: with rangeParam 3 an ally at distance 2 counts, one at distance
        // 3 doesn't.
        if (soldier->GetDistance(ally) >= cfg(rangeParam)) return;
        // The HP actually lost plus a share of the ally's attack. If 12 HP were lost and the share
        // comes to 8, 20 is banked. A sum of 0 or less banks nothing and doesn't even give the
        // buff.
        int32_t blood = s.lostHp + percent(ally->GetProperty(PropertyType::PhysicalAttack), cfg(rateParam));
        if (blood <= 0) return;
        // The blood is kept in the buff itself, so the buff has to be there first. If none
        // results, or one of another class, the cast yields null and the blood is not banked.
        if (auto* bank = dynamic_cast<XueQiBuffImpact*>(giveInto(s.wd, cfg(buffParam), s.info, NoCause)))
            bank->AddXueQi(blood, abilityData->configID, s.wd);
    }
};

// What poison takes from an enemy goes to one of the side, the holder first.
struct XuMingAbilityImpact : PassiveAbility {
    void OnSoldierHpChange(DamageStep& s) override {
        if (!s.wd.HasFlag(KorDamageFlag2::zhongdu) || !isEnemy(s.wd.targeter)) return;
        // The camp is seen from the victim, so its enemies are the holder's side. The poison may
        // be anybody's; the attacker isn't checked.
        Soldiers near = s.wd.targeter->around(cfg(rangeParam), SoldierCamp::enemy, true);
        // The holder comes first if it is near and lacks HP. Otherwise the draw is among all those
        // near, without a look at their HP, so it can fall on one who is at full health.
        KorSoldier* fed = near.has(soldier) && soldier->hp < soldier->MaxHp() ? soldier : pick(near);
        // The amount is negated because hurting by a negative amount heals: a share of 15 taken by
        // the poison is passed on as -15.
        if (fed) hurt(fed, -percent(s.wd.hp, cfg(rateParam)), s.info);
    }
};

// ---- Hits, dodges and critical hits

// Its thunder charges the side.
struct XingLeiAbilityImpact : PassiveAbility {
    void OnAfterHurt(Hurt& h) override {
        if (!isMagic(h.wd) || h.wd.nature != SkillNature::thunder) return;
        // The parameters serve other ends than their names suggest: rateParam says which races are
        // fitting, and countParam is the ID of the second buff, which the holder alone gets when
        // awake.
        giveAll(only(allies(cfg(rangeParam)), fittingRace(cfg(rateParam))), cfg(buffParam), h.info, NoCause);
        if (IsAwake()) give(soldier, cfg(countParam), h.info, NoCause);
    }
};

// Its fire splashes.
struct YangYanSixAbilityImpact : PassiveAbility {
    void OnAfterHurt(Hurt& h) override {
        // Splash damage is fire by the same attacker and would splash again. The jianshe flag
        // marks it and stops it here; without that, two neighbours would pass the splash to each
        // other without end.
        if (h.wd.nature != SkillNature::fire || h.wd.attacker != soldier || h.wd.HasFlag(KorDamageFlag::jianshe))
            return;
        // A splash does at least 1, even if the share comes to 0 or the hit took no HP.
        int32_t splash = std::max(1, percent(h.wd.hp, cfg(rateParam)));
        // The splash is always fire, but counts as magic only if the hit that caused it was. The
        // answer is copied into the lambda, so it doesn't depend on the hit's record any more.
        auto mark = [magic = isMagic(h.wd)](KorDamage& wd) {
            wd.nature = SkillNature::fire;
            wd.SetFlag(KorDamageFlag::jianshe);
            if (magic) wd.SetFlag(KorDamageFlag::magic);
        };
        for (KorSoldier* s : without(h.target->around(1, SoldierCamp::team), h.target))
            hurtAsAbility(s, splash, h.info, mark);
    }
};

struct DodgeAddBuffAbilityImpact : PassiveAbility {
    void OnDodge(Hurt& h) override { give(soldier, cfg(buffParam), h.info, NoAttacker | After); }
};

// The same, and it shows.
struct DogeAddBuffAbilityImpact : DodgeAddBuffAbilityImpact {
    void OnDodge(Hurt& h) override {
        DodgeAddBuffAbilityImpact::OnDodge(h);
        fired();
    }
};

// For the side's archers.
struct CombatSoldierCritAddBuffAbilityImpact : PassiveAbility {
    void OnCombatSoldierHurtsCrit(KorSoldier* attacker, KorBaseInfo& info) override {
        // The archer is the attacker, and it gets the buff. The holder needn't be one itself.
        if (isAlly(attacker) && within(attacker, cfg(rangeParam)) && attacker->IsCareerRace(CareerRace::gongjianshou))
            give(attacker, cfg(buffParam), info, After);
    }
};

// Gains when its plain attacks leave a status.
struct ZuiYuanSixAbilityImpact : PassiveAbility {
    void HitTargetOnAddBuff(HitBuff& b) override {
        // The buff is null when the hit left none behind, so it is tested before isStatus() looks
        // into it.
        if (b.buff && isPlainAttack(b.wd) && isStatus(b.buff)) give(soldier, cfg(buffParam), b.info, Nameless | After);
    }
};

// ---- The holder's buffs

// Gains when a status comes, and when it goes.
struct GetNegativeAddBuffAbilityImpact : PassiveAbility {
    void OnBuffChange(BuffChange& c) override {
        // There is no test of isAdd, so coming and going both count. The test of the cause leaves
        // out the buff given here: if that is itself a status, it would otherwise answer itself
        // again and again.
        if (isStatus(c.buff) && c.cause != this) gainInto(c.wd, cfg(buffParam), c.info, NoCreator);
    }
};

// Gains with every good status.
struct HuanHuaAbilityImpact : PassiveAbility {
    void OnBuffChange(BuffChange& c) override {
        if (!c.isAdd || c.buff->buffClass() != BuffClass::state || c.cause == this || soldier->IsDie()) return;
        // With info.absent set no buff is given, yet the ability still shows itself through
        // fired().
        if (!c.info.absent) gainInto(c.wd, cfg(buffParam), c.info);
        fired();
    }
};

// Statuses enrage it.
struct KuangBaoTwoAbilityImpact : PassiveAbility {
    void OnBuffChange(BuffChange& c) override {
        if (c.isAdd && isStatus(c.buff) && c.cause != this) give(soldier, cfg(buffParam), c.info, Nameless);
    }
};

// Good statuses last longer.
struct PhoenixAbilityImpact : PassiveAbility {
    void OnBuffChange(BuffChange& c) override {
        if (c.buff->buffClass() == BuffClass::state) c.buff->SetRound(c.buff->Round() + cfg(intParam));
    }
};

// Insight: more attack for each good status.
struct WuXingAbilityImpact : PassiveAbility {
    void OnBuffChange(BuffChange& c) override {
        // The bonus is worked out anew from the current count at each change and replaces the old
        // value, so additions and removals can't make it drift. With 3 good statuses and rateParam
        // 5 it is 3 * 5 * 100 = 1500.
        propertySet.SetAttributeValue(PropertyType::PhysicalAttackRate,
                                      soldier->GetPositiveCount() * cfg(rateParam) * 100);
        if (c.isAdd && c.buff->buffClass() == BuffClass::state) fired();
    }
};

// Gains by negative buffs; awake, it takes those meant for its allies upon itself.
struct WangFouAbilityImpact : PassiveAbility {
    void OnInit() override { taking = List<int32_t>(combat().memory()); }
    void OnBuffChange(BuffChange& c) override {
        if (c.isAdd && c.buff->buffClass() == BuffClass::state_negative && c.cause != this && !soldier->IsDie())
            gainInto(c.wd, cfg(buffParam), c.info);
    }
    bool actionBeforeAddBuff(BuffGate& g) override {
        // Returning true lets the buff go on to its target, false keeps it from the ally. Without
        // a damage record there is no telling whom the buff is meant for, so such a buff passes.
        if (g.buff.negative != BuffClass::state_negative || !g.wd || !IsAwake()) return true;
        const KorSoldier* ally = g.wd->targeter;
        if (!isAlly(ally) || ally == soldier || !within(ally, cfg(rangeParam)) || taking.has(g.buff.configID))
            return true;
        // The ID is on the list just while the holder is being given the buff. If another holder's
        // gate sends it back meanwhile, the ID is found above and the buff passes. Other IDs can
        // still be taken in between. Since pop() takes off the last entry, nothing may return
        // between add() and pop(). The buff still counts as coming from the original attacker.
        taking.add(g.buff.configID);
        giveFor(g.wd->attacker, soldier, g.buff.configID, g.info, NoCause);
        taking.pop();
        return false;
    }

private:
    List<int32_t> taking;  // right now: two holders would hand a buff back and forth
};

// A wandering soul returns to the cell it left, and blesses those around.
struct HunQingAbilityImpact : PassiveAbility {
    void OnBuffChange(BuffChange& c) override {
        if (c.isAdd || c.buff->buffType() != BuffType::YouHun || !soldier->CanWalk()) return;
        const auto* trail = side()->GetBuffImpact<YouHunTeamBuffImpact>();
        // Nothing happens if the holder already stands on that cell or if somebody else does now.
        if (!trail || trail->lastPos == soldier->MapPos() || !combat().IsEmptyPosition(trail->lastPos)) return;
        fired();
        // The blessing depends on the move: if shift() brings no move, nobody gets anything. What
        // follows is recorded under the move's info and not under that of the buff's removal.
        if (KorActionMove* move = shift(soldier, trail->lastPos, KorMoveFlag::transferTwo, c.info)) HunQing(move->info);
    }
    void HunQing(KorBaseInfo& info) {
        giveAll(allies(cfg(rangeParam)), cfg(buffParam), info);
        if (IsAwake()) handOut(cfg(rateParam), info);

        // probabilityParam is a range here and not a chance.
        Soldiers afflicted = only(allies(cfg(probabilityParam)), isAfflicted), chosen = combat().found<KorSoldier*>();
        // An afflicted holder is chosen first and leaves the list, so it can't be drawn a second
        // time. With countParam 3 it takes one place and two others are drawn; with 0 it is left
        // out as well. The cleansing waits until all are chosen.
        if (cfg(countParam) > 0 && afflicted.remove(soldier)) chosen.add(soldier);
        forDrawn(std::move(afflicted), cfg(countParam) - chosen.size(), [&](KorSoldier* s) { chosen.add(s); });
        for (KorSoldier* s : chosen) cleanse(s, soldier, info, cfg(intParam));
    }
};

}  // namespace

// The classes above sit in an unnamed namespace, so other sources reach them just through the type
// registered here. A new ability needs its line in this list.
void addReactionAbilities(Registry& r) {
    r.add<KillSummonGetBuffAbilityImpact>(AbilityType::KillSummonGetBuff);
    r.add<KillSummonGetCardAbilityImpact>(AbilityType::KillSummonGetCard);
    r.add<KillSummonGetMPAbilityImpact>(AbilityType::KillSummonGetMP);
    r.add<OnKIllHealAbilityImpact>(AbilityType::OnKIllHeal);
    r.add<CureTeamHurtEnemyAbilityImpact>(AbilityType::CureTeamHurtEnemy);
    r.add<LianZhanAbilityImpact>(AbilityType::LianZhan);
    r.add<MaBiAbilityImpact>(AbilityType::MaBi);
    r.add<TeenAbility>(AbilityType::Teen);
    r.add<XuMingAbilityImpact>(AbilityType::XuMing);
    r.add<XingLeiAbilityImpact>(AbilityType::XingLei);
    r.add<YangYanSixAbilityImpact>(AbilityType::YangYanSix);
    r.add<DodgeAddBuffAbilityImpact>(AbilityType::DodgeAddBuff);
    // One letter apart from the type before it: this one also calls fired(), the other gives its
    // buff silently.
    r.add<DogeAddBuffAbilityImpact>(AbilityType::DogeAddBuff);
    r.add<CombatSoldierCritAddBuffAbilityImpact>(AbilityType::CombatSoldierCritAddBuff);
    r.add<ZuiYuanSixAbilityImpact>(AbilityType::ZuiYuanSix);
    r.add<GetNegativeAddBuffAbilityImpact>(AbilityType::GetNegativeAddBuff);
    r.add<HuanHuaAbilityImpact>(AbilityType::HuanHua);
    r.add<KuangBaoTwoAbilityImpact>(AbilityType::KuangBaoTwo);
    r.add<PhoenixAbilityImpact>(AbilityType::Phoenix);
    r.add<WuXingAbilityImpact>(AbilityType::WuXing);
    r.add<WangFouAbilityImpact>(AbilityType::WangFou);
    r.add<HunQingAbilityImpact>(AbilityType::HunQing);
}

}  // namespace Korvane
