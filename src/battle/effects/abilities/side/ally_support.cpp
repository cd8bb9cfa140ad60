/*
 * Lets a fighter add to what its allies do: it strengthens their attacks, answers for them when
 * they are attacked, or orders them to attack. The hooks fire for other soldiers' events, so they
 * first test side, distance and whether the owner can act, and only then change the damage, the
 * target or a buff. Some effects are borrowed from a partner ability, which does nothing here if
 * the owner lacks it. Attacks that the owner starts can raise the same events again, so run flags
 * mark them while they last.
 */
#include "battle/effects/abilities/side/ally_support.h"

#include "battle/effects/abilities/attack/multi_attacks.h"
#include "battle/effects/abilities/hit/on_hit_effects.h"
#include "battle/effects/abilities/hit/when_hit.h"
#include "battle/effects/abilities/rounds/round_entry.h"
#include "battle/effects/abilities/rounds/round_exit_strikes.h"

namespace Korvane {

void FireSwordAbilityImpact::AfterStartCombat() {
    if (const auto* flames = partner<FireHealAbilityImpact>())
        giveSilently(soldier, flames->GetBuffID(), NoCreator, cfg(countParam));
}

void FireSwordAbilityImpact::FireSword(KorBaseInfo& info) {
    // Keeps only swordsmen who have a target now; the target is looked up again when each one's
    // turn comes, since an earlier attack may have changed the field. Removing each after its
    // attack keeps the strongest from being ordered twice.
    Soldiers ready = only(side()->findable(CareerRace::jianshi),
                          [this](KorSoldier* s) { return s != soldier && s->FindAttackTarget(); });
    for (int32_t n = cfg(intParam); n > 0; --n) {
        KorSoldier* swordsman = GetBestSoldierByProperty(ready, PropertyType::PhysicalAttack, true);
        if (!swordsman) return;
        // Marks the attack as ordered, so that actionSoldierStartAttack shows this ability's name
        // on it. That hook clears the mark at once, so further attacks within the same round
        // attack show no name; the next swordsman sets it anew.
        Busy ordered(run(intParam));
        swordsman->PerformRoundAttack(swordsman->FindAttackTarget(), info, 100);
        ready.remove(swordsman);
    }
}

void FireSwordAbilityImpact::actionSoldierStartAttack(Attack& a) {
    if (run(intParam) && active()) showName(a.info.add(a.attacker)), run(intParam) = 0;
}

void WeiYanTwoBilityImpact::WeiYan(KorBaseInfo& info) {
    if (cfg(countParam) <= 0) return;
    Soldiers warriors = only(side()->findable(CareerRace::zhanshi), isReadyToAttack);
    // The negated attack sorts the strongest first: of 300, 500 and 400 with countParam 2, the 500
    // and the 400 attack.
    sortBy(combat(), warriors, [](KorSoldier* s) { return -s->GetProperty(PropertyType::PhysicalAttack); });
    warriors.cutTo(cfg(countParam));
    for (KorSoldier* s : warriors) attackOnce(s, info, 100);
}

void WeiYanTwoBilityImpact::actionZhuiJiaDamage(DamageStep& s) {
    // The share is of the attacker's own defense, not of this soldier's.
    if (s.isOnceAttack && isAllyNear(s.wd.attacker) && isEnemy(s.wd.targeter) && active())
        addTrueDamage(s, percent(s.wd.attacker->GetProperty(PropertyType::PhysicalDefense), cfg(rateParam)));
}

namespace {

// ---- With an ally's attack

// Gains by the ice of its side.
struct BingFengSixAbilityImpact : PassiveAbility {
    void actionSoldierEndAttack(Attack& a) override {
        if (isAllyNear(a.attacker) && active() && a.attacker->HasNatureDamage(a.info, SkillNature::ice))
            give(soldier, cfg(buffParam), a.info, Nameless);
    }
};

// Demons near it brand with its mark.
struct EngraveAbilityImpact : PassiveAbility {
    void actionSoldierAfterHurt(Hurt& h) override {
        if (!isOtherAllyNear(h.attacker) || !h.attacker->IsCareerRace(CareerRace::emo) || !active()) return;
        if (h.target->IsDie() || h.attacker->IsDie() || !IsProbability() || !h.isOnceAttack) return;
        // The chance is this ability's, but the number of stacks and the branding come from the
        // partner.
        if (auto* imprint = partner<ImprintAbilityImpact>())
            imprint->brand(h.target, imprint->stacksFor(h), *this, h.info);
    }
};

// Allies near it knock back as it does.
struct PigRoarAbilityImpact : PassiveAbility {
    void actionSoldierHitTarget(Hurt& h) override {
        if (!isAttack(h.wd) || !isAlly(h.attacker) || h.attacker == soldier || !active()) return;
        auto* jitui = partner<JiTuiAbilityImpact>();
        // A rangeParam of 0 still reaches the neighbours, because the range is at least 1.
        if (jitui && within(h.attacker, std::max(1, cfg(rangeParam))) && !h.target->IsDie() && IsProbability())
            jitui->JiTui(h.attacker, h.target, h.info);
    }
};

// The shots of angels near it scatter as its own do.
struct AngelWingAbilityImpact : PassiveAbility {
    void actionSoldierEndAttack(Attack& a) override {
        if (!isOtherAllyNear(a.attacker) || !a.attacker->IsCareerRace(CareerRace::tianshi)) return;
        auto* wings = a.attacker->AttackRange > 1 && active() ? partner<ZheYiAbilityImpact>() : nullptr;
        if (wings && IsProbability()) wings->ZheYi(a.attacker, a.target, a.info);
    }
};

// Its side's attacks hurt the poisoned more.
struct EQuTwoAbilityImpact : PoisonedGroundAbility {
    void actionSoldierEndAttack(Attack& a) override {
        if (isAlly(a.attacker) && isEnemy(a.target) && isPoisoned(a.target) && active() &&
            fitsRace(a.attacker, cfg(probabilityParam)))
            harm(a.target, ofAttack(cfg(rateParam)), a.info, a.attacker);
    }
};

// The shields of allies near it add to their attacks.
struct AnMianAbilityImpact : PassiveAbility {
    void actionSoldierAfterHurt(Hurt& h) override {
        if (h.attacker->sp <= 0 || !isAttack(h.wd) || h.wd.HasFlag(KorDamageFlag::dodge)) return;
        if (isAllyNear(h.attacker) && isEnemy(h.target) && !h.target->IsDie() && active())
            harm(h.target, percent(h.attacker->sp, cfg(rateParam)), h.info, h.attacker);
    }
};

// Heals an ally after its attack; twice as likely the one straight ahead.
struct YuanHuAbilityImpact : PassiveAbility {
    void actionSoldierEndAttack(Attack& a) override {
        KorSoldier* ally = a.attacker;
        if (!isAlly(ally) || ally == soldier || ally->IsDie() || !soldier->CanGoTurn()) return;
        // A chance of 20 becomes 41 for the ally ahead. It is rolled before distance and wounds
        // are tested, so reordering the next line would change how often a roll is made.
        int32_t chance = allyAhead() == ally ? 2 * sum(probabilityParam) + 1 : sum(probabilityParam);
        if (!IsProbabilityParam(chance) || !within(ally, cfg(rangeParam)) || !isHurt(ally)) return;
        heal(ally, ofAttack(cfg(rateParam)), act(a.info));
        fired();
    }
};

// ---- For an ally under attack

// Retaliates when one beside it has dodged.
struct BaoFuAbilityImpact : PassiveAbility {
    void actionSoldierDodge(Hurt& h) override {
        if (run(countParam) || h.target == soldier || !isAlly(h.target) || !within(h.target, 1)) return;
        if (!within(h.attacker, soldier->AttackRange) || !soldier->CanGoTurn() || h.attacker->IsDie()) return;
        // Two guards stop chains: run(countParam) blocks an answer during its own attack, and the
        // baofu limit travels with that attack, so a dodge of it isn't answered by another soldier
        // with this ability.
        if (h.limits.has(SkillLimit::baofu) || h.wd.HasFlag(KorDamageFlag::fanji)) return;
        Busy own(run(countParam));
        soldier->PerformOnceAbilityAttack(h.attacker, this, h.info,
                                          {.limits = h.limits.with(SkillLimit::baofu, h.info)});
        fired();
    }
};

// May take the attack meant for who stands at its left or right.
struct AncientTreeAbilityImpact : PassiveAbility {
    void OnstartChangeTarget(TargetChange& c) override {
        if (c.soldier == soldier || !isAlly(c.soldier) || !present() || !IsProbability()) return;
        if (!c.soldier->CanBeAttack() || (flank(2) != c.soldier && flank(6) != c.soldier)) return;
        c.target = soldier;
        AddBuff(c.info, nullptr);
    }

private:
    const KorSoldier* flank(int32_t turn) const {
        // The modulo wraps the turn round: with a dirCount of 8, dir 7 and turn 2 give 9 % 8 = 1.
        int32_t d = (soldier->dir + turn) % dirCount;
        return combat().GetSoldierByPos(soldier->PosRow() + dirRow[d], soldier->PosCol() + dirCol[d]);
    }
};

// An elf near it outlives a deadly blow. From then on only an attack harms it, and that one kills.
struct DelayDieAbilityImpact : PassiveAbility {
    void actionSoldierDelayHP(DamageStep& s) override {
        KorSoldier* elf = s.wd.targeter;
        if (!isAllyNear(elf) || !elf->IsCareerRace(CareerRace::jingling) || !active()) return;
        if (elf->HasBuff(cfg(buffParam))) return linger(s);
        const KorBuffImpact* delay = elf->GetBuffImpact(BuffType::DelayDamage);
        // The blow must exceed the HP: at 100 HP, 101 damage can start the delay and 100 can't. A
        // running DelayDamage buff rules it out, and the chance is rolled last.
        if ((delay && delay->Round() > 0) || s.wd.hp <= elf->hp || !IsProbability()) return;
        s.wd.SetFlag(KorDamageFlag2::daiding);
        give(elf, cfg(buffParam), s.info, Nameless);
    }

private:
    void linger(DamageStep& s) {
        if (s.wd.HasFlag(KorDamageFlag::dodge)) return;
        if (!isAttack(s.wd)) return s.wd.SetFlag(KorDamageFlag2::daiding);
        // Sets the damage to exactly the HP left, so even a weak attack takes all of it; the buff
        // goes with it, which ends the delay.
        s.wd.hp = s.wd.targeter->hp;
        s.wd.SetFlag(KorDamageFlag2::dead);
        take(s.wd.targeter, cfg(buffParam), s.info, NoAttacker);
    }
};

// Mounted, it shares in the healing of the side's ice dragon.
struct TelepathicAbilityImpact : PassiveAbility {
    Relay relay;

    void actionSoldierBeforeOnDamage(DamageStep& s) override {
        const KorSoldier* dragon = s.wd.targeter;
        // Healing arrives here as negative damage, so zero or more is ignored.
        if (s.wd.hp >= 0 || !soldier->HasChangeModel() || !isAlly(dragon) || !active()) return;
        if (!dragon->HasAbility(AbilityType::BingJing) || dragon->HasBuff(BuffType::LiuXue)) return;
        // Widened to 64 bits before the sign is turned, as the lowest int32_t has no positive
        // counterpart. With -200 and rateParam 50 the share is -100, turned into a heal of 100.
        relay.pass(-int64_t{s.wd.hp}, [&] { heal(soldier, -percent(s.wd.hp, cfg(rateParam)), s.info); });
    }
};

}  // namespace

void addAllySupportAbilities(Registry& r) {
    r.add<FireSwordAbilityImpact>(AbilityType::FireSword);
    r.add<WeiYanTwoBilityImpact>(AbilityType::WeiYanTwo);
    r.add<BingFengSixAbilityImpact>(AbilityType::BingFengSix);
    r.add<EngraveAbilityImpact>(AbilityType::Engrave);
    r.add<PigRoarAbilityImpact>(AbilityType::PigRoar);
    r.add<AngelWingAbilityImpact>(AbilityType::AngelWing);
    r.add<EQuTwoAbilityImpact>(AbilityType::EQuTwo);
    r.add<AnMianAbilityImpact>(AbilityType::AnMian);
    r.add<YuanHuAbilityImpact>(AbilityType::YuanHu);
    r.add<BaoFuAbilityImpact>(AbilityType::BaoFu);
    r.add<AncientTreeAbilityImpact>(AbilityType::AncientTree);
    r.add<DelayDieAbilityImpact>(AbilityType::DelayDie);
    r.add<TelepathicAbilityImpact>(AbilityType::Telepathic);
}

}  // namespace Korvane
