// Abilities that act on a damage or heal when its numbers are settled, and on the HP it leaves.
#include "battle/effects/abilities/passive_ability.h"
#include "battle/effects/buffs/round_tick_buffs.h"

namespace Korvane {
namespace {

// ---- Stacks by the HP lost

struct LostHpStacksAbility : PassiveAbility {
protected:
    // Works the stack count out from the HP lost at this moment, rather than adding to an earlier
    // one: with 40 percent lost and a step of 10, it asks for 4 stacks. The caller names the
    // parameter that holds the step.
    int32_t follow(ParamType step, KorBaseInfo& info) {
        return stacksTo(cfg(buffParam), ratio(lostPercent(soldier), cfg(step)), info);
    }
};

struct BloodBattleAbilityImpact : LostHpStacksAbility {
    // This one keeps its step in rateParam, while the others built on the same base use intParam.
    void OnHpChange(DamageStep& s) override { follow(rateParam, s.info); }
};

// Zeal.
struct ReChengAbilityImpact : LostHpStacksAbility {
    // A holder that enters with HP missing gets its stacks at once, without waiting for the first
    // change.
    void OnInit() override { refresh(combat().offRecord()); }
    void OnHpChange(DamageStep& s) override { refresh(s.info); }
    void refresh(KorBaseInfo& info) {
        // The ability shows itself only when follow reports a positive result, not with every
        // change of HP.
        if (follow(intParam, info) > 0) fired();
    }
};

// Only while its holder is dead.
struct LoseHpToAddBuffAbilityImpact : LostHpStacksAbility {
    void OnHpChange(DamageStep& s) override {
        if (soldier->IsDie()) follow(intParam, s.info);
    }
};

// ---- When the holder is hurt

// Once, when it is low; also while its abilities are not in effect.
struct HpReduceAddBuffAbilityImpact : PassiveAbility {
    // Covers a holder that is already low when the battle starts, as no change of HP would
    // announce it.
    void AfterStartCombat() override { check(combat().noRecord()); }
    void OnHpChange(DamageStep& s) override { check(s.info); }
    void check(KorBaseInfo& info) {
        // With 200 most HP and rateParam 30, the line is at 60: exactly 60 isn't low yet, 59 is.
        // The mark in countParam is never cleared here, so a later recovery doesn't bring a second
        // buff.
        if (run(countParam) || soldier->hp >= ofMaxHp(cfg(rateParam))) return;
        give(soldier, cfg(buffParam), info, Nameless | After);
        run(countParam) = 1;
    }
};

struct LowHPMianYiAbilityImpact : PassiveAbility {
    void OnHpChange(DamageStep& s) override {
        // firstTime comes last, so the single use is spent only when HP is really below the line.
        if (soldier->hp >= ofMaxHp(cfg(rateParam)) || !firstTime(intParam)) return;
        KorDamage& wd = s.info.make(soldier);
        // Both buffs go into one damage record, which is appended after they are in it.
        for (ParamType which : {buffParam, countParam}) giveInto(wd, cfg(which), s.info, NoCreator);
        s.info.append(wd);
    }
};

// Wilder with every damage.
struct ManHuangSixAbilityImpact : PassiveAbility {
    void OnHpChange(DamageStep& s) override {
        // A positive hp is damage and a negative one a heal, so healing gives nothing. Neither
        // does the damage that kills the holder.
        if (s.wd.hp > 0 && !soldier->IsDie()) give(soldier, cfg(buffParam), s.info, Nameless | After);
    }
};

struct SilentAbilityImpact : PassiveAbility {
    void OnHpChange(DamageStep& s) override {
        // Damage without an attacker has nobody to answer to, so the chance isn't rolled for it.
        if (s.wd.hp > 0 && s.wd.attacker && IsProbability()) give(s.wd.attacker, cfg(buffParam), s.info);
    }
};

// Strikes back at the end of a round in which it was hurt.
struct FanZhiAbilityImpact : PassiveAbility {
    void OnHpChange(DamageStep& s) override {
        // Only notes the hurt; the strike waits for OnExitRound. Several hurts in a round still
        // make one strike, and none is noted while DelayDamage is on the holder.
        if (s.wd.hp > 0 && !soldier->HasBuff(BuffType::DelayDamage)) run(intParam) = 1;
    }
    void OnExitRound(KorRoundInfo& info) override {
        // A target is looked for only if the holder was hurt and is able to act.
        if (KorSoldier* target = run(intParam) && soldier->CanGoTurn() ? soldier->FindAttackTarget() : nullptr) {
            soldier->PerformOnceAbilityAttack(target, this, info);
            fired();
        }
        // Cleared after the strike, so damage suffered during it doesn't arm the next round. It is
        // cleared without a strike too, so an unused hurt isn't carried over.
        run(intParam) = 0;
    }
};

// Thorns: for the attacker when it is near, else for another.
struct JingJiSixAbilityImpact : PassiveAbility {
    void OnHpChange(DamageStep& s) override {
        KorSoldier* attacker = s.wd.attacker;
        if (!attacker || s.wd.hp <= 0 || attacker->IsDie() || !isAttack(s.wd)) return;
        // Thorns must not answer damage that was itself thrown back, or two holders could go on
        // hurting each other. Status damage is left out too.
        if (isThrownBack(s.wd) || s.wd.HasFlag(KorDamageFlag::yichang)) return;
        auto whole = [](const KorSoldier* enemy) { return !enemy->HasBuff(BuffType::LiuXue); };
        // An attacker out of reach is replaced by an enemy in range, preferably one that doesn't
        // have LiuXue yet. With nobody in range, pick gives null and no thorns are dealt.
        KorSoldier* victim =
            within(attacker, cfg(rangeParam)) ? attacker : pick(preferring(enemies(cfg(rangeParam)), whole));
        if (!victim) return;
        const KorDamage& thorns =
            harm(victim, percent(s.wd.hp, cfg(rateParam)), s.info, soldier, flagged(KorDamageFlag::fanshang));
        // The wound is deepened by what the thorns dealt, so this has to follow harm.
        if (IsProbability()) deepenWound(give(victim, cfg(buffParam), s.info, NoCause | After), thorns.hp);
    }
};

// Fate: every attack costs it blood. Awake, it outlives a few deadly blows.
struct AttackReduceHpAbilityImpact : PassiveAbility {
    void OnEndAttack(Attack& a) override {
        KorDamage& price = bloodPrice(cfg(rateParam), a.info);
        // The price goes through OnDamage like other damage, and the buff is then put into the
        // same record.
        soldier->OnDamage(price, a.info);
        giveInto(price, cfg(buffParam), a.info);
    }
    void OnDelayHp(DamageStep& s) override {
        // The shield counts as life here: with 20 HP and 10 shield, a blow of 50 is deadly, one of
        // 25 is not. After intParam rescues, such blows go through.
        if (!IsAwake() || s.wd.hp <= soldier->hp + soldier->sp || run(intParam) >= cfg(intParam)) return;
        showName(s.wd);
        // The blow is lowered to 1 rather than to nothing.
        s.wd.hp = 1;
        ++run(intParam);
    }
};

// The side's thunder heals it or charges it; the charges absorb damage.
struct DianLiuAbilityImpact : PassiveAbility {
    void OnSoldierHpChange(DamageStep& s) override {
        // This hears of HP changes of other soldiers as well, so it has to check that the thunder
        // came from its own side and from near enough.
        if (s.wd.nature != SkillNature::thunder || !isAlly(s.wd.attacker) || !within(s.wd.attacker, cfg(rangeParam)))
            return;
        fired();
        // An even chance: either a heal by a share of the damage or one more charge, never both.
        if (random(2) == 0)
            heal(soldier, percent(s.wd.hp, cfg(rateParam)), s.info);
        else
            give(soldier, cfg(buffParam), s.info, After);
    }
    void OnBearHp(DamageStep& s) override {
        const KorBuffImpact* charges = s.wd.hp > 0 ? soldier->GetBuffImpactByConifg(cfg(buffParam)) : nullptr;
        if (!charges) return;
        KorDamage& absorbed = s.info.add(soldier);
        // The stacks multiply the MagicDefense and countParam takes its percentage: with a defence
        // of 30, two charges and countParam 50, it absorbs 30. Nothing here uses up the charges.
        absorbed.hp = percent(ofStat(PropertyType::MagicDefense, 100 * charges->Overlying()), cfg(countParam));
        absorbed.SetFlag(KorDamageFlag2::xishou);
        s.wd.hp -= absorbed.hp;
    }
};

// ---- When the holder is healed

// Awake only: gains when somebody heals it.
struct XinLingAbilityImpact : PassiveAbility {
    void OnBearHp(DamageStep& s) override {
        // For a heal, attacker is whoever healed. Healing without one gives no buff.
        if (IsAwake() && s.wd.hp < 0 && s.wd.attacker) gainInto(s.wd, cfg(buffParam), s.info, FromNobody);
    }
};

// Healing beyond its HP becomes a shield.
struct HuaDunSixAbilityImpact : PassiveAbility {
    void OnBearHp(DamageStep& s) override {
        if (s.wd.hp >= 0 || soldier->HasBuff(BuffType::LiuXue)) return;
        // The room left is the most HP, less what is cut from it, less the present HP. With 100,
        // 10 and 70 there is room for 20, so a heal of 30 leaves 10 for the shield, of which
        // rateParam percent is kept.
        int32_t beyond = -s.wd.hp - (soldier->MaxHp() - soldier->hpCap - soldier->hp);
        if (beyond > 0) soldier->AddSP(percent(beyond, cfg(rateParam)), s.info);
    }
};

// When it heals itself, an enemy beside it suffers; awake, all of them.
struct HealHurtRoundAbilityImpact : PassiveAbility {
    void OnHpChange(DamageStep& s) override {
        // The healing must come from the holder, and if an ability is behind it, that ability must
        // be its own too.
        if (s.wd.hp >= 0 || s.wd.attacker != soldier || (s.ability && s.ability->soldier != soldier)) return;
        Soldiers beside = soldier->around(1, SoldierCamp::enemy, true);
        if (beside.empty()) return;
        if (!IsAwake()) beside = listOf(pick(beside));
        // The heal is negative, hence the sign. Each enemy takes the full amount: with rateParam
        // 50, a heal of 40 costs each one 20, not a split of it.
        int32_t amount = percent(-s.wd.hp, cfg(rateParam));
        for (KorSoldier* enemy : beside) harm(enemy, amount, s.info, soldier);
    }
};

// Revival: its healing cleanses, and every round's end clears the ground and closes its wounds.
struct FuSuSixAbilityImpact : PassiveAbility {
    void OnHpChange(DamageStep& s) override {
        if (s.wd.hp >= 0 || soldier->IsDie() || !IsProbability()) return;
        Soldiers afflicted = only(allies(cfg(rangeParam)), isAfflicted);
        // The draw only settles whether anybody is afflicted and who is next in line; the holder
        // goes first if it is afflicted itself.
        if (KorSoldier* drawn = pick(afflicted))
            cleanse(afflicted.has(soldier) ? soldier : drawn, soldier, act(s.info), cfg(countParam));
    }
    void actionOnExitRound(KorRoundInfo& info) override {
        if (soldier->IsDie()) return;
        // The chance covers only the clearing of one cell. The wound below is closed at every
        // round's end without a roll.
        if (IsProbabilityParam(cfg(rateParam)))
            if (KorMapGird* cell = pick(only(cellsAround(1), hasTerrain))) clearTerrain(cell, info);
        if (const KorBuffImpact* wound = soldier->GetBuffImpact(BuffType::LiuXue))
            take(soldier, wound->BuffID(), info, After);
    }
};

// ---- What the holder deals and heals

struct ZhiLiaoRateAbilityImpact : PassiveAbility {
    void OnCauseHP(DamageStep& s) override {
        // Raising a negative number makes the heal bigger: with rateParam 20, -50 becomes -60.
        if (s.wd.hp < 0) addPercent(s.wd, cfg(rateParam));
    }
};

struct LeaderAbilityImpact : PassiveAbility {
    void OnCauseHP(DamageStep& s) override {
        // The counterpart for damage: heals are left alone and don't roll the chance.
        if (s.wd.hp <= 0 && IsProbability()) addPercent(s.wd, cfg(rateParam));
    }
};

// With any physical damage.
struct HurtAddBuffAbilityImpact : PassiveAbility {
    void OnCauseHP(DamageStep& s) override {
        // Only heals are turned away by the first test, so a physical hit that ends at 0 may still
        // give the buff.
        if (s.wd.hp < 0 || s.wd.HasFlag(KorDamageFlag::yichang) || isMagic(s.wd)) return;
        // Being awake adds rateParam to the chance: 20 becomes 50 with a rateParam of 30.
        if (IsProbabilityParam(sum(probabilityParam) + (IsAwake() ? cfg(rateParam) : 0)))
            give(s.wd.targeter, cfg(buffParam), s.info);
    }
};

// Lives on the damage of its statuses.
struct YichangRecoverHPAbilityImpact : PassiveAbility {
    void OnCauseHP(DamageStep& s) override {
        // The holder is the one who dealt the status damage, and it must still live to be healed
        // by it.
        if (s.wd.HasFlag(KorDamageFlag::yichang) && !soldier->IsDie())
            heal(soldier, percent(s.wd.hp, cfg(rateParam)), s.info);
    }
};

// Acts once more at every round's end, and its fire heartens the side.
struct ActionAgainAbilityImpact : PassiveAbility {
    void OnCauseHP(DamageStep& s) override {
        if (s.wd.hp <= 0 || s.wd.nature != SkillNature::fire) return;
        // Here rateParam picks a race and isn't a percentage.
        Soldiers heartened = only(allies(cfg(rangeParam)), fittingRace(cfg(rateParam)));
        // A positive countParam means the others only, without the holder.
        if (cfg(countParam) > 0) heartened.remove(soldier);
        giveAll(heartened, cfg(buffParam), s.info);
        fired();
    }
    void OnExitRound(KorRoundInfo& info) override { soldier->ActionOnce(info, cfg(intParam)); }
};

// Insight: a share of each attack ignores defence.
struct DongChaSixAbilityImpact : PassiveAbility {
    // Keeps the rate of the hit for OnCauseHP, which needs it to work out the same hit again
    // without defence.
    void OnBeforeHit(BeforeHurt& h) override { run(intParam) = h.rate; }
    void OnCauseHP(DamageStep& s) override {
        if (!isAttack(s.wd)) return;
        bool magic = isMagic(s.wd);
        PropertyType defence = magic ? PropertyType::MagicDefense : PropertyType::PhysicalDefense;
        // The target's defence is measured against a share of the holder's own, in the kind that
        // fits the damage. The result decides which of two shares ignores defence.
        bool armoured = s.wd.targeter->GetProperty(defence) > ofStat(defence, cfg(intParam));
        int32_t share = cfg(armoured ? rateParam : countParam);
        subPercent(s.wd, share);
        const KorDamage& bare = s.wd.targeter->GetDongChaDamage(soldier, s.info, run(intParam), PropertyAtkType{magic},
                                                                s.skill || s.ability, s.skill);
        // The share just taken off comes back from the bare damage. With a hit of 100, a share of
        // 30 and a bare damage of 150, the result is 70 + 45 = 115.
        s.wd.hp += percent(bare.hp, share);
    }
};

// What a killing blow has left over heals the holder and bursts around the target. Run-time intParam: the target's HP
// before the blow.
struct SoulBoomAbilityImpact : PassiveAbility {
    KorSoldier* targeter = nullptr;

    void OnStartAttack(Attack&) override { targeter = nullptr; }
    // Forgetting the target here keeps a later death from being taken for this attack's kill.
    void OnEndAttack(Attack&) override { targeter = nullptr; }
    void OnDamageAdd(DamageStep& s) override {
        if (!isAttack(s.wd)) return;
        targeter = s.wd.targeter;
        // Noted before the blow lands, as the HP is gone once the target is dead. For a LingTi it
        // is 0, so the whole blow counts as left over.
        run(intParam) = targeter->IsLingTi() ? 0 : targeter->hp;
    }
    void OnCauseHP(DamageStep& s) override {
        // A LingTi bursts with each attack that hits it, without having to die.
        if (isAttack(s.wd) && s.wd.targeter->IsLingTi()) HurtRound(s.wd, s.info);
    }
    void OnCombatSoldierDie(Death& d) override {
        // Only the death of the noted target at the holder's own hand counts. Matching d.soldier
        // first also keeps a null targeter from being used.
        if (d.soldier == targeter && !soldier->IsDie() && targeter->IsDie() && d.wd.attacker == soldier)
            HurtRound(d.wd, d.info);
    }

private:
    void HurtRound(const KorDamage& blow, KorBaseInfo& info) {
        // A blow of 80 on a target with 30 HP leaves 50. With countParam 40 and rateParam 60, the
        // holder recovers 20 and each enemy near the target takes 30.
        int32_t overkill = blow.hp - run(intParam);
        giveInto(recover(percent(overkill, cfg(countParam)), info), cfg(buffParam), info, NoCreator);
        Soldiers near = only(enemiesAround(blow.targeter, cfg(rangeParam)),
                             [&](const KorSoldier* s) { return s != blow.targeter && !s->IsLingTi(); });
        for (KorSoldier* s : near)
            if (!s->IsDie()) hurt(s, percent(overkill, cfg(rateParam)), info, flagged(KorDamageFlag::zhansha));
    }
};

}  // namespace

// LostHpStacksAbility isn't listed, since it is only the base of three that are.
void addHpAndShieldAbilities(Registry& r) {
    r.add<BloodBattleAbilityImpact>(AbilityType::BloodBattle);
    r.add<ReChengAbilityImpact>(AbilityType::ReCheng);
    r.add<LoseHpToAddBuffAbilityImpact>(AbilityType::LoseHpToAddBuff);
    r.add<HpReduceAddBuffAbilityImpact>(AbilityType::HpReduceAddBuff);
    r.add<LowHPMianYiAbilityImpact>(AbilityType::LowHPMianYi);
    r.add<ManHuangSixAbilityImpact>(AbilityType::ManHuangSix);
    r.add<SilentAbilityImpact>(AbilityType::Silent);
    r.add<FanZhiAbilityImpact>(AbilityType::FanZhi);
    r.add<JingJiSixAbilityImpact>(AbilityType::JingJiSix);
    r.add<AttackReduceHpAbilityImpact>(AbilityType::AttackReduceHp);
    r.add<DianLiuAbilityImpact>(AbilityType::DianLiu);
    r.add<XinLingAbilityImpact>(AbilityType::XinLing);
    r.add<HuaDunSixAbilityImpact>(AbilityType::HuaDunSix);
    r.add<HealHurtRoundAbilityImpact>(AbilityType::HealHurtRound);
    r.add<FuSuSixAbilityImpact>(AbilityType::FuSuSix);
    r.add<ZhiLiaoRateAbilityImpact>(AbilityType::ZhiLiaoRate);
    r.add<LeaderAbilityImpact>(AbilityType::Leader);
    r.add<HurtAddBuffAbilityImpact>(AbilityType::HurtAddBuff);
    r.add<YichangRecoverHPAbilityImpact>(AbilityType::YichangRecoverHP);
    r.add<ActionAgainAbilityImpact>(AbilityType::ActionAgain);
    r.add<DongChaSixAbilityImpact>(AbilityType::DongChaSix);
    r.add<SoulBoomAbilityImpact>(AbilityType::SoulBoom);
}

}  // namespace Korvane
