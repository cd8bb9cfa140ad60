/*
 * Steps in between a damage and the HP it would cost. The handlers lower or cancel the hp carried
 * by a DamageStep, or turn a hit, a heal or a change of shield points into shields, bursts, shared
 * damage or other buffs. What must last from one call to the next sits in the run-time parameters,
 * read with run(), or in the banked blood's own fields, while cfg() gives the configured numbers.
 * Links and mirrors send damage on through OnDamage of other fighters, so they flag it to keep it
 * from being sent on again.
 */
#include "battle/effects/buffs/shield_buffs.h"

#include "battle/engine/rules.h"

namespace Korvane {

// Adds to the bank but keeps just the latest ability. The change it records is the new total, not
// the step: 30 banked and 20 more records 50.
void XueQiBuffImpact::AddXueQi(int32_t value, int32_t ability, KorDamage& wd) {
    LoseHP = wrapAdd(LoseHP, value);
    abilityID = ability;
    wd.changes().add({KorPropertyType::xueqiHp, LoseHP});
}

void XueQiBuffImpact::OnBearHp(DamageStep& s) {
    if (s.wd.hp <= soldier->hp || LoseHP <= 0) return;
    s.wd.hp = 0;
    // The bank is emptied before ChangeHP runs, so a further hit raised from inside it finds
    // LoseHP at 0 and passes the guard above. The callback removes the buff on the same damage
    // that reports the bank as 0.
    soldier->ChangeHP(std::exchange(LoseHP, 0), s.info, [this, &s](KorDamage& wd) {
        wd.SetFlag(KorDamageFlag2::floatflag);
        wd.helpParam = -abilityID;
        wd.changes().add({KorPropertyType::xueqiHp, 0});
        soldier->RemoveBuff(BuffID(), -1, wd, nullptr, s.info);
    });
}

void ZheGuangBuffImpact::OnDamageSub(DamageStep& s) {
    s.wd.hp = percent(s.wd.hp, int64_t{100} - cfg(rateParam));
    s.wd.SetFlag(KorDamageFlag::zheguang);
}

void ZheGuangBuffImpact::OnBeHit(Hurt& h) {
    // The hp seen here has already been cut by OnDamageSub, so the full hit is worked back from
    // it. At a rate of 30 a hit of 200 arrives as 140, 140 * 100 / 70 gives 200 again, and 60 is
    // refracted.
    int32_t whole = ratio(int64_t{h.wd.hp} * 100, int64_t{100} - cfg(rateParam));
    int32_t refracted = percent(whole, cfg(rateParam));
    Soldiers near = soldier->around(cfg(rangeParam), soldier->AttackSoldierCamp());
    // The refracted part is split evenly and the remainder is dropped: 60 over 7 enemies is 8
    // each. With nobody near, the loop doesn't run and nothing is divided by zero.
    for (KorSoldier* s : near)
        harm(s, refracted / near.size(), h.info, soldier, [](KorDamage& wd) { wd.SetFlag(KorDamageFlag::fanshang); });
}

void ZheGuangWithHpBuffImpact::OnBearHp(DamageStep& s) {
    if (run(intParam) <= 0 || s.wd.hp <= 0) return;
    int32_t absorbed = std::min(run(intParam), s.wd.hp);
    s.wd.hp -= absorbed;
    run(intParam) -= absorbed;
    // Only marks the store as used up. The buff must outlive this step, since OnBeHit still has to
    // refract the hit before it takes the buff away.
    if (run(intParam) == 0) run(countParam) = 1;
}

void ZheGuangWithHpBuffImpact::OnBeHit(Hurt& h) {
    ZheGuangBuffImpact::OnBeHit(h);
    if (run(countParam) == 1) take(soldier, BuffID(), h.info, FromNobody);
}

namespace {

// A magic shield. When it breaks or ends, all shield points gained under it burst over the enemies around.
struct MoFaDunBuffImpact : FighterBuff {
    void OnBuffChange(BuffChange& c) override {
        // Changes of other buffs arrive here too, hence the comparison with this.
        if (c.buff == this && c.isAdd)
            soldier->AddSP(percent(soldier->GetProperty(PropertyType::PhysicalAttack), cfg(intParam)), c.info);
    }
    void OnSPChange(ShieldChange& c) override {
        // Sums gains only, so points lost to damage don't shrink the burst: 100 gained, 70 lost
        // and 30 gained make 130.
        if (c.value > 0) run(intParam) = wrapAdd(run(intParam), c.value);
    }
    void OnPoDun(DamageStep& s) override {
        // Bursts before the removal. A second burst from OnBuffRemove then finds the sum at 0 and
        // does nothing.
        burst(s.info);
        soldier->RemoveBuff(BuffID(), -1, s.wd, nullptr, s.info);
    }
    void OnBuffRemove(KorDamage&, KorBaseInfo& info) override { burst(info); }

private:
    void burst(KorBaseInfo& info) {
        int32_t gained = run(intParam);
        if (gained <= 0 || cfg(rangeParam) <= 0) return;
        // Each enemy is dealt the whole sum, not a share of it.
        for (KorSoldier* s : soldier->around(cfg(rangeParam), SoldierCamp::enemy))
            s->OnDamage(CalculationDamageValue(soldier, s, gained, PropertyAtkType::Magic, nullptr, info), info);
        run(intParam) = 0;
    }
};

// A shield at each of its changes, larger for envoys.
struct ShiZheShieldBuffImpact : FighterBuff {
    void OnBuffChange(BuffChange& c) override {
        // Unlike the magic shield it doesn't ask for isAdd, so any reported change of this buff
        // gives a shield, not just its arrival.
        if (c.buff == this) shield(c.info);
    }
    void OnBuffRemove(KorDamage&, KorBaseInfo& info) override { shield(info); }

private:
    void shield(KorBaseInfo& info) {
        int32_t rate = cfg(soldier->IsCareerRace(CareerRace::shizhe) ? intParam : rateParam);
        soldier->AddSP(percent(soldier->MaxHp(), rate), info);
    }
};

// The conductor: stronger thunder, and a shield from the HP it loses.
struct DaoTiHuDunBuffImpact : FighterBuff {
    void OnNatureDamageAdd(DamageStep& s) override {
        if (s.wd.nature == SkillNature::thunder) addPercent(s.wd, cfg(intParam));
    }
    void OnHpChange(DamageStep& s) override {
        // A positive hp is a loss and a negative one a heal, so healing gives no shield. A loss of
        // 200 at a rate of 25 gives 50.
        if (s.wd.hp > 0) soldier->AddSP(percent(s.wd.hp, cfg(rateParam)), s.info);
    }
};

// The side's knights begin with a shield.
struct QiShiJiBanBuffImpact : ShuXingBuffImpact {
    void AfterStartCombat() override {
        for (KorSoldier* s : side()->findable(CareerRace::qishi))
            s->AddSP(percent(s->MaxHp(), cfg(rateParam)), combat().noRecord());
    }
};

// All linked fighters of a side feel what one of them suffers.
struct LianJieBuffImpact : FighterStatsBuff {
    void OnBearHp(DamageStep& s) override {
        // Damage passed along a link carries the lianjie flag and stops here. Without that check
        // two linked fighters would hand the same damage back and forth.
        if (s.wd.hp <= 0 || s.wd.HasFlag(KorDamageFlag::lianjie)) return;
        for (KorSoldier* other : soldier->around(99, SoldierCamp::team)) {
            if (other == soldier || !other->HasBuff(BuffType::LianJie)) continue;
            // Each linked fighter takes the full percentage, and the first one's own hit isn't
            // reduced: 100 at a rate of 30 costs it 100 and every other 30.
            KorDamage& wd = CalculationYiChangDamage(mCreater, other, percent(s.wd.hp, cfg(rateParam)), s.info);
            wd.SetFlag(KorDamageFlag::lianjie);
            other->OnDamage(wd, s.info, {.frombear = true});
        }
    }
};

// The magic mirror takes a share off magic attacks. With its ability, those around bear that share.
struct BeHitShareDamageBuffImpact : FighterStatsBuff {
    void OnBearHp(DamageStep& s) override {
        KorDamage& hit = s.wd;
        if (hit.hp <= 0 || !hit.HasFlag(KorDamageFlag::magic) || !hit.HasFlag(KorDamageFlag2::normalAttack) ||
            hit.HasFlag(KorDamageFlag::fanshang) || hit.HasFlag(KorDamageFlag::yichang))
            return;
        int32_t share = percent(hit.hp, cfg(rateParam));
        // The share comes off the hit even without the ability, in which case nobody bears it. At
        // a rate of 25 a hit of 200 leaves 150, and with the ability two others take 25 each.
        hit.hp = wrapSub(hit.hp, share);
        if (!soldier->GetAbilityImpact(AbilityType::MoJingSix)) return;
        Soldiers near = soldier->around(cfg(rangeParam), camp(), true);
        near.remove(soldier);
        for (KorSoldier* other : near) {
            KorDamage& wd = s.info.make(other, hit.attacker);
            wd.hp = share / near.size();
            // This flag also makes another mirror's OnBearHp pass the damage by, so a share isn't
            // shared again.
            wd.SetFlag(KorDamageFlag::fanshang);
            wd.SetFlag(KorDamageFlag::magic);
            wd.SetFlag(KorDamageFlag2::mojing);
            other->OnDamage(wd, s.info);
        }
    }

private:
    SoldierCamp camp() const {
        // A configured number that names neither enemy nor all falls back to the team.
        auto named = static_cast<SoldierCamp>(cfg(intParam));
        return named == SoldierCamp::enemy || named == SoldierCamp::all ? named : SoldierCamp::team;
    }
};

// Cancels so many damages.
struct MianYiDamageBuffImpact : FighterBuff {
    void OnBearHp(DamageStep& s) override {
        if (s.wd.hp <= 0) return;
        s.wd.hp = 0;
        s.wd.SetFlag(KorDamageFlag2::mianyi);
        // Counts upwards to the configured limit: with 3, the third cancelled damage also removes
        // the buff. Damage already at 0 returned above and uses up nothing.
        if (++run(intParam) >= cfg(intParam)) take(soldier, BuffID(), s.info, FromNobody);
    }
};

// A buff for who is healed. The goddess passes over the dead.
template <bool livingOnly> struct BuffForHealed : KorBuffImpact {
    void OnHpChange(DamageStep& s) override {
        KorSoldier* healed = s.wd.targeter;
        if (s.wd.hp < 0 && healed && !(livingOnly && healed->IsDie())) give(healed, cfg(buffParam), s.info, FromNobody);
    }
};

}  // namespace

void addShieldBuffs(Registry& r) {
    r.add<XueQiBuffImpact>(BuffType::XueQi);
    r.add<ZheGuangBuffImpact>(BuffType::ZheGuang);
    r.add<MoFaDunBuffImpact>(BuffType::MoFaDun);
    r.add<ShiZheShieldBuffImpact>(BuffType::ShiZheShield);
    r.add<DaoTiHuDunBuffImpact>(BuffType::DaoTiHuDun);
    r.add<QiShiJiBanBuffImpact>(BuffType::QiShiJiBan);
    r.add<LianJieBuffImpact>(BuffType::LianJie);
    r.add<BeHitShareDamageBuffImpact>(BuffType::BeHitShareDamage);
    r.add<MianYiDamageBuffImpact>(BuffType::MianYiDamage);
    r.add<BuffForHealed<true>>(BuffType::NvShen);
    r.add<BuffForHealed<false>>(BuffType::TeamCureAddProperty);
}

}  // namespace Korvane
