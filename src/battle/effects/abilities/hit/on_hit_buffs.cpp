// Abilities that put buffs on whom their holder hits, or on who hits it.
#include "battle/effects/abilities/passive_ability.h"
#include "battle/effects/buffs/round_tick_buffs.h"

namespace Korvane {
namespace {

// Answers hits by giving configured buffs: for most types here to the one struck, at times also to
// its group or to the holder, and for the last two to enemies that hit the holder or are near it
// as a round begins. A hit normally enters through OnHitTargetAddBuff, passes checks such as death
// and a roll, and ends in inflict or a direct give; separate damage callbacks add the bonuses.
// Numbers read with cfg are configuration, while those under run are state kept between callbacks,
// so intParam in one is unrelated to intParam in the other. addOnHitBuffAbilities ties the
// concrete types to their AbilityType.
struct OnHitAbility : PassiveAbility {
protected:
    // The configured buff to whom the hit struck; the holder's other abilities learn of it.
    void inflict(Hurt& h, GiveFlag how = After) {
        // Types that call give directly skip HitTargetOnAddBuff, so swapping one way for the other
        // changes which abilities react.
        soldier->HitTargetOnAddBuff(give(h.target, cfg(buffParam), h.info, how), h);
    }
    // Some buffs come only on top of another.
    bool isPrepared(const KorSoldier* target) const { return cfg(rateParam) == 0 || target->HasBuff(cfg(rateParam)); }
    // Neither rolls nor checks for death; callers do both first. With rateParam 0 no earlier buff
    // is needed, otherwise a target without it gets nothing and fired() is not reached.
    void inflictIfPrepared(Hurt& h) {
        if (!isPrepared(h.target)) return;
        inflict(h);
        fired();
    }
    // Callers that must not treat the target as its own neighbour filter it out themselves, as
    // YiYan and ChiYan do.
    Soldiers groupOf(const KorSoldier* target, bool invisibleToo = false) const {
        return target->around(cfg(rangeParam), SoldierCamp::team, invisibleToo);
    }
};

// ---- By chance

struct HitAddBuffAbilityImpact : OnHitAbility {
    void OnHitTargetAddBuff(Hurt& h) override {
        if (h.target->IsDie() || !IsProbabilityParam(chance(h.target))) return;
        // Runs after the roll but before the check for the required buff, so what an override
        // gives here does not depend on that buff.
        OnProbability(h);
        inflictIfPrepared(h);
    }
    virtual int32_t chance(const KorSoldier*) { return sum(probabilityParam); }
    virtual void OnProbability(Hurt&) {}
};

// More for those who are full of darkness.
struct AnMieAbilityImpact : HitAddBuffAbilityImpact {
    // Looks at the stack before this hit's own buff is given, so what the hit is about to add does
    // not count yet.
    void OnProbability(Hurt& h) override {
        if (IsAwake() && isFull(h.target->GetBuffImpact(BuffType::AnMie)))
            give(h.target, cfg(countParam), h.info, NoCause);
    }
};

// Gains by attacking summons and clones.
struct ShengHenAbilityImpact : HitAddBuffAbilityImpact {
    // Needs no roll and does not ask whether the chance buff was given.
    void OnEndAttack(Attack& a) override {
        if (isEnemy(a.target) && a.target->IsCalled()) give(soldier, cfg(countParam), a.info, Nameless);
    }
};

// Begins the battle in fog.
struct MoHeiAbilityImpact : HitAddBuffAbilityImpact {
    void AfterStartCombat() override {
        // The order matters: while the ability is not awake, firstTime is not even asked, so the
        // one use is not spent.
        if (!IsAwake() || !firstTime(intParam)) return;
        KorBaseInfo& info = combat().offRecord();
        for (KorMapGird* cell : cellsAround(cfg(rangeParam))) {
            // A cell that refuses the change gets neither the parameter nor the buff.
            if (!combat().SetMapGrid(cell, KorMapGirdType::miwu, soldier, info, cfg(countParam))) continue;
            // The cell keeps the id of the same buff that an enemy already standing there receives
            // on the next line.
            cell->SetParam(buffParam, cfg(intParam));
            if (isEnemy(cell->soldier)) give(cell->soldier, cfg(intParam), info, After | FromNobody);
        }
    }
};

// Drives spirits back into their bodies.
struct ZhanLingAbilityImpact : HitAddBuffAbilityImpact {
    void OnStartAttack(Attack& a) override { banishSpirit(a.target, a.info); }
};

// Awake, likelier on all but bosses.
template <ParamType more> struct SparesBossesAbility : HitAddBuffAbilityImpact {
    // With a sum of 30 and a configured extra of 20, an awake holder rolls against 50 for an
    // ordinary target and against 30 for a boss.
    int32_t chance(const KorSoldier* target) override {
        return sum(probabilityParam) + (IsAwake() && !target->HasSoldierFlag(KorSoldierFlag::boss) ? cfg(more) : 0);
    }
};
// The template argument names the configuration slot of the extra chance, which differs between
// these two abilities.
struct DongJieAbilityImpact : SparesBossesAbility<intParam> {};    // freezes
struct RaoLuanAbilityImpact : SparesBossesAbility<countParam> {};  // confuses

// The poisoned blade; awake, one more buff on the poisoned.
struct DuRenAbilityImpact : OnHitAbility {
    // One roll covers both buffs. The extra one needs poison but not the required buff, and it is
    // given first, so poison brought by the main buff cannot earn it on the same hit.
    void OnHitTargetAddBuff(Hurt& h) override {
        if (h.target->IsDie() || !IsProbability()) return;
        KorDamage& wd = h.info.add(h.target, soldier);
        if (IsAwake() && isPoisoned(h.target)) giveInto(wd, cfg(countParam), h.info);
        if (!isPrepared(h.target)) return;
        soldier->HitTargetOnAddBuff(giveInto(wd, cfg(buffParam), h.info), h);
        fired();
    }
};

// Radiation. Awake, the first time is certain.
struct FuSheAbilityImpact : OnHitAbility {
    void OnHitTargetAddBuff(Hurt& h) override {
        // Goes on if the roll succeeds, or if the holder is awake and run(intParam) is still 0.
        if (h.target->IsDie() || (!IsProbability() && (!IsAwake() || run(intParam)))) return;
        inflictIfPrepared(h);
        // Set on any pass, even when the required buff was missing or the holder was not awake, so
        // the certain first time is then used up.
        run(intParam) = 1;
    }
};

// A bite whose wound remembers the heaviest hit.
struct SiYaoAbilityImpact : OnHitAbility {
    void OnHitTargetAddBuff(Hurt& h) override {
        if (h.wd.hp <= 0 || h.target->IsDie() || !IsProbability()) return;
        KorBuffImpact* wound = give(h.target, cfg(buffParam), h.info);
        // give can come back without a buff; then there is nothing to deepen or announce, and
        // fired() is not reached.
        if (!wound) return;
        fired();
        // Done before the holder's other abilities are told, so they meet the wound already
        // deepened. With h.wd.hp at 40 and run(intParam) at 5, it passes 45.
        deepenWound(wound, h.wd.hp + run(intParam));
        soldier->HitTargetOnAddBuff(wound, h);
    }
};

struct StandFireAbilityImpact : OnHitAbility {
    // The holder's own cell counts here, not the target's. The buff goes into the record of the
    // hit itself instead of a new one.
    void OnHitTargetAddBuff(Hurt& h) override {
        if (standsOn(soldier, KorMapGirdType::fire) && IsProbability())
            soldier->HitTargetOnAddBuff(giveInto(h.wd, cfg(buffParam), h.info), h);
    }
};

// For those who stand in fire.
struct YanYunAbilityImpact : OnHitAbility {
    void OnHitTargetAddBuff(Hurt& h) override {
        // Here it is the target's cell that counts, and no roll is made unless the target is alive
        // and in fire.
        if (!h.target->IsDie() && standsOn(h.target, KorMapGirdType::fire) && IsProbability()) inflict(h);
    }
};

// ---- Always

struct ZiDieAbilityImpact : OnHitAbility {
    void OnHitTargetAddBuff(Hurt& h) override { inflict(h); }
};

// For demons.
struct XiaoMoAbilityImpact : OnHitAbility {
    void OnHitTargetAddBuff(Hurt& h) override {
        // Given directly, so HitTargetOnAddBuff is not called for it.
        if (h.target->IsCareerRace(CareerRace::emo)) give(h.target, cfg(buffParam), h.info, After);
    }
};

// Its hits set the ground on fire.
struct AttackChangeMapTypeAbilityImpact : OnHitAbility {
    void OnHitTargetAddBuff(Hurt& h) override {
        KorDamage& wd = h.info.make(h.target, soldier);
        soldier->HitTargetOnAddBuff(giveInto(wd, cfg(buffParam), h.info), h);
        // Appended only after HitTargetOnAddBuff has run, so anything that call appends to h.info
        // comes ahead of this record.
        h.info.append(wd);
    }
    // Independent of the buff above: only the fire needs an attack and a roll.
    void OnHitTarget(Hurt& h) override {
        if (!isAttack(h.wd) || !IsProbability()) return;
        lay(h.target->cell(), KorMapGirdType::fire, cfg(countParam), h.info);
        fired();
    }
};

// ---- Hit or dodged

struct HitOrMissAbility : OnHitAbility {
    // Reached only for a living target, so overrides need no death check. Override this rather
    // than OnHitTargetAddBuff, or that check is lost.
    virtual void HitAddBuff(Hurt& h) = 0;

    void OnHitTargetAddBuff(Hurt& h) override {
        if (!h.target->IsDie()) HitAddBuff(h);
    }
    void OnHurtResult(Hurt& h) override {
        // Sends a dodged attack down the same path as a landed one. The dodge flag keeps landed
        // hits out, which would otherwise be handled a second time.
        if (h.wd.HasFlag(KorDamageFlag::dodge) && isAttack(h.wd)) OnHitTargetAddBuff(h);
    }
};

struct NoMatterHitAddBuffAbilityImpact : HitOrMissAbility {
    void HitAddBuff(Hurt& h) override {
        if (!IsProbability()) return;
        // With a required buff configured, the gift goes through inflict and is announced to the
        // holder's other abilities; without one, it is given directly and is not.
        if (cfg(rateParam) != 0) return inflictIfPrepared(h);
        give(h.target, cfg(buffParam), h.info, After);
        fired();
    }
};

// Awake, its buff may spread from one who has it already.
struct YiYanAbilityImpact : HitOrMissAbility {
    void HitAddBuff(Hurt& h) override {
        // Tested before the target's own roll, so a buff gained from this hit can spread only from
        // a later one. The spread stands even if that roll then fails.
        if (IsAwake() && h.target->HasBuff(cfg(buffParam)) && IsProbabilityParam(cfg(countParam)))
            forDrawn(without(groupOf(h.target), h.target), cfg(intParam),
                     [&](KorSoldier* s) { give(s, cfg(buffParam), h.info, NoAttacker | NoCause); });
        if (!IsProbability()) return;
        give(h.target, cfg(buffParam), h.info, After);
        fired();
    }
};

// ---- On those around the target too

// Red flame. Awake, the target's burn leaps on.
struct ChiYanAbilityImpact : OnHitAbility {
    void OnHitTargetAddBuff(Hurt& h) override {
        // Comes before the death check, so a burn still on a target that has died can leap too. It
        // is passed on in the name of whoever lit it, not of the holder.
        if (const KorBuffImpact* burn = IsAwake() ? h.target->GetBuffImpact(BuffType::ZhuoShao) : nullptr)
            forDrawn(without(groupOf(h.target), h.target), cfg(countParam),
                     [&](KorSoldier* s) { giveFor(burn->mCreater, s, burn->BuffID(), h.info, After); });
        if (h.target->IsDie() || !IsProbability()) return;
        inflict(h);
        fired();
    }
};

// Silence. Awake, it spreads from one who is silent already.
struct JianMoAbilityImpact : OnHitAbility {
    void OnHitTargetAddBuff(Hurt& h) override {
        if (h.target->IsDie()) return;
        // Each soldier in the group gets its own roll against countParam, separate from the roll
        // for the target below.
        if (IsAwake() && h.target->HasBuff(cfg(buffParam)))
            for (KorSoldier* s : groupOf(h.target))
                if (IsProbabilityParam(cfg(countParam))) give(s, cfg(buffParam), h.info, After);
        if (IsProbability()) inflictIfPrepared(h);
    }
};

// Awake only: from the poisoned to their group.
struct KangTiAbilityImpact : OnHitAbility {
    void OnHitTargetAddBuff(Hurt& h) override {
        if (!IsAwake() || !isPoisoned(h.target)) return;
        // The target is not taken out of the group, and each soldier is rolled for separately.
        for (KorSoldier* s : groupOf(h.target))
            if (IsProbability()) give(s, cfg(buffParam), h.info);
    }
};

// Seeps into the target's whole group.
struct ShenTouAbilityImpact : OnHitAbility {
    void OnHitTargetAddBuff(Hurt& h) override {
        // A single roll decides for the whole group, invisible members included. Only the target
        // goes through inflict, so HitTargetOnAddBuff is not called for its neighbours.
        if (!IsProbability()) return;
        for (KorSoldier* s : groupOf(h.target, true))
            if (s == h.target)
                inflict(h);
            else
                give(s, cfg(buffParam), h.info, After);
    }
};

// ---- With more damage

// Absorbs souls: hits the marked harder.
struct AbsorbSoulAbilityImpact : OnHitAbility {
    void OnHitTargetAddBuff(Hurt& h) override {
        // The empty braces replace the default After with no flag at all.
        if (!h.target->IsDie() && IsProbability()) inflict(h, {});
    }
    void OnDamageAdd(DamageStep& s) override {
        if (isAttack(s.wd) && s.wd.targeter->HasBuff(BuffType::DemonMark)) addPercent(s.wd, cfg(rateParam));
    }
};

// Steel: true damage from its own defence, and a buff on the softer.
struct ManHengAbilityImpact : OnHitAbility {
    void OnHitTargetAddBuff(Hurt& h) override {
        constexpr auto defence = PropertyType::PhysicalDefense;
        // Equal defence is not enough: 120 against 120 gives nothing, 121 against 120 goes on.
        if (soldier->GetProperty(defence) <= h.target->GetProperty(defence)) return;
        bool certain = IsAwake() && run(intParam) == 0;  // the first time in a battle
        if (!certain && !IsProbability()) return;
        inflict(h);
        fired();
        // Marked only while awake and only after the buff was tried, so successes before waking
        // leave the certain one unspent.
        if (IsAwake()) run(intParam) = 1;
    }
    // Applies to every attack while the ability gets this callback, whether or not the target's
    // defence is lower.
    void ZhenShiDamageAdd(DamageStep& s) override {
        if (isAttack(s.wd)) addTrueDamage(s, ofStat(PropertyType::PhysicalDefense, cfg(rateParam)));
    }
};

// Breaks formations: harder on shields.
struct PoZhenSixAbilityImpact : OnHitAbility {
    void OnHitTargetAddBuff(Hurt& h) override {
        if (IsProbability()) inflict(h);
    }
    void OnDamageAdd(DamageStep& s) override {
        // Unlike the ZhenLieSix version, this does not ask what kind of damage it is.
        if (s.wd.targeter->sp > 0) addPercent(s.wd, cfg(rateParam));
    }
};

// The same with plain attacks only, and the first time for certain.
struct ZhenLieSixAbilityImpact : OnHitAbility {
    void OnHitTargetAddBuff(Hurt& h) override {
        if (!isPlainAttack(h.wd) || (run(intParam) && !IsProbability())) return;
        // Leaves before the flag is set, so a first plain hit that ends in a death does not use up
        // the certain one.
        if (soldier->IsDie() || h.target->IsDie()) return;
        KorBuffImpact* buff = give(h.target, cfg(buffParam), h.info, After);
        // Set before the others are told, so if their reactions lead to another plain hit, that
        // one has to roll.
        run(intParam) = 1;
        soldier->HitTargetOnAddBuff(buff, h);
    }
    void OnDamageAdd(DamageStep& s) override {
        if (isPlainAttack(s.wd) && s.wd.targeter->sp > 0) addPercent(s.wd, cfg(rateParam));
    }
};

// Strikes first at whoever comes within reach.
struct FirstHandAbilityImpact : OnHitAbility {
    void actionSoldierMove(Move& m) override {
        if (active() && cameIntoReach(m)) Attack(m.soldier, m.info);
    }
    void actionSoldierEnterBattle(Spawn& spawn) override {
        // Everyone who enters is passed on, allies too; Attack sorts out enemies, reach and
        // whether the holder can strike.
        if (active())
            for (KorSoldier* s : spawn.soldiers) Attack(s, spawn.info);
    }
    void actionOnComeBack(KorSoldier* s, KorBaseInfo& info) override { Attack(s, info); }
    void OnHitTargetAddBuff(Hurt& h) override {
        // The flag is up only during a strike begun by Attack below, so the holder's ordinary hits
        // give nothing. It is cleared after the first hit, which leaves one roll per strike
        // however many hits follow.
        if (run(intParam) == 1 && IsProbability()) inflict(h, {});
        run(intParam) = 0;
    }

private:
    void Attack(KorSoldier* s, KorBaseInfo& info) {
        if (!isEnemy(s) || !within(s, soldier->AttackRange) || !soldier->CanAttackTargetSoldier(s)) return;
        // Marks the strike as this ability's own, which is how OnHitTargetAddBuff recognises it;
        // it must be in place before attackByName.
        Busy own(run(intParam));
        attackByName(s, info);
    }
};

// ---- On who hits the holder

struct BeHitAddBuffAbilityImpact : PassiveAbility {
    void OnBeHit(Hurt& h) override {
        if (!isAttack(h.wd) || !IsProbability()) return;
        // A nonzero intParam limits the answer to close-range attacks; with 0, attacks from any
        // distance count.
        if (cfg(intParam) && !IsCloseRangeAttack(h.attacker, soldier, h.wd)) return;
        give(h.attacker, cfg(buffParam), h.info);
        fired();
    }
};

// Begins the battle by marking who stands before it, and some more.
struct PanZhiAbilityImpact : BeHitAddBuffAbilityImpact {
    void OnBeforeEnterRound(KorRoundInfo& info) override {
        if (!firstTime(intParam)) return;
        Soldiers marked = lineAhead(SoldierCamp::enemy, cfg(rangeParam));
        marked.cutTo(1);
        // The number to draw is worked out before the callback starts adding. With countParam 3,
        // one enemy ahead leaves two to draw, and none ahead leaves three.
        forDrawn(enemies(cfg(rangeParam)), cfg(countParam) - marked.size(), [&](KorSoldier* s) { marked.add(s); });
        giveAll(marked, cfg(buffParam), info, NoCause);
    }
};

}  // namespace

// HitAddBuff and BeHitAddBuff are registered as abilities of their own and also serve as bases, so
// a change to either reaches its subclasses as well.
void addOnHitBuffAbilities(Registry& r) {
    r.add<HitAddBuffAbilityImpact>(AbilityType::HitAddBuff);
    r.add<AnMieAbilityImpact>(AbilityType::AnMie);
    r.add<ShengHenAbilityImpact>(AbilityType::ShengHen);
    r.add<MoHeiAbilityImpact>(AbilityType::MoHei);
    r.add<ZhanLingAbilityImpact>(AbilityType::ZhanLing);
    r.add<DongJieAbilityImpact>(AbilityType::DongJie);
    r.add<RaoLuanAbilityImpact>(AbilityType::RaoLuan);
    r.add<DuRenAbilityImpact>(AbilityType::DuRen);
    r.add<FuSheAbilityImpact>(AbilityType::FuShe);
    r.add<SiYaoAbilityImpact>(AbilityType::SiYao);
    r.add<StandFireAbilityImpact>(AbilityType::StandFire);
    r.add<YanYunAbilityImpact>(AbilityType::YanYun);
    r.add<ZiDieAbilityImpact>(AbilityType::ZiDie);
    r.add<XiaoMoAbilityImpact>(AbilityType::XiaoMo);
    r.add<AttackChangeMapTypeAbilityImpact>(AbilityType::AttackChangeMapType);
    r.add<NoMatterHitAddBuffAbilityImpact>(AbilityType::NoMatterHitAddBuff);
    r.add<YiYanAbilityImpact>(AbilityType::YiYan);
    r.add<ChiYanAbilityImpact>(AbilityType::ChiYan);
    r.add<JianMoAbilityImpact>(AbilityType::JianMo);
    r.add<KangTiAbilityImpact>(AbilityType::KangTi);
    r.add<ShenTouAbilityImpact>(AbilityType::ShenTou);
    r.add<AbsorbSoulAbilityImpact>(AbilityType::AbsorbSoul);
    r.add<ManHengAbilityImpact>(AbilityType::ManHeng);
    r.add<PoZhenSixAbilityImpact>(AbilityType::PoZhenSix);
    r.add<ZhenLieSixAbilityImpact>(AbilityType::ZhenLieSix);
    r.add<FirstHandAbilityImpact>(AbilityType::FirstHand);
    r.add<BeHitAddBuffAbilityImpact>(AbilityType::BeHitAddBuff);
    r.add<PanZhiAbilityImpact>(AbilityType::PanZhi);
}

}  // namespace Korvane
