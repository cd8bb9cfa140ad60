#include "battle/effects/buffs/event_buffs.h"

namespace Korvane {

bool MachanicsBuffImpact::CanLianHun(Death& d) {
    bool linked = d.soldier->IsDie() && IsProbability() && !d.soldier->IsClone() && !d.wd.isQuietDeath();
    return canLianHun = !linked;
}

namespace {

// ---- Deaths

// Takes an enemy along.
struct TongGuiBuffImpact : FighterBuff {
    void OnDie(Death& d) override {
        if (soldier->HasBuff(BuffType::PoLing)) return;
        KorSoldier* enemy =
            combat().GetRandomSoldierByCamp(soldier, soldier->PosRow(), soldier->PosCol(), 99, SoldierCamp::enemy);
        if (!enemy) return;
        KorDamage& wd = d.info.make(enemy, soldier);
        wd.hp = enemy->hp;
        wd.SetFlag(KorDamageFlag::tonggui);
        enemy->OnDamage(wd, d.info, {.fromdie = true});
    }
};

// The purge: its holder bursts, once.
struct SuQingBuffImpact : FighterBuff {
    void OnDie(Death& d) override {
        if (std::exchange(run(intParam), 1)) return;
        for (KorSoldier* s : soldier->around(cfg(rangeParam), SoldierCamp::enemy, true))
            harm(s, soldier->MaxHp(), d.info, soldier);
    }
};

// Glory: a fallen knight brings its side MP and cards.
struct RongYaoBuffImpact : KorBuffImpact {
    void OnCombatSoldierDie(Death& d) override {
        if (d.soldier->side() != side() || d.soldier->soldierType != SoldierType::partner ||
            !d.soldier->IsCareerRace(CareerRace::qishi))
            return;
        side()->AddMp(cfg(intParam), d.wd.attrs());
        side()->GetCombatSkill(cfg(countParam), d.info);
    }
};

// Each death among the enemies hurts another of them.
struct OnKillHurtOtherBuffImpact : KorBuffImpact {
    void OnCombatSoldierDie(Death& d) override {
        if (d.soldier->side() == side()) return;
        Soldiers left = d.soldier->side()->findable();
        if (left.empty()) return;
        KorSoldier* victim = drawFrom(left);
        KorDamage& wd = d.info.make(victim, soldier);
        wd.SetFlag(KorDamageFlag::zhansha);
        wd.hp = percent(victim->MaxHp(), cfg(rateParam));
        victim->OnDamage(wd, d.info);
    }
};

// ---- Heals, buffs, newcomers

// The holder's heals hurt the enemies around the healed.
struct GetHpHurtRoundBuffImpact : FighterBuff {
    void OnSoldierHpChange(DamageStep& s) override {
        KorSoldier* healed = s.wd.targeter;
        if (s.wd.hp >= 0 || s.wd.attacker != soldier || !soldier->IsCamp(healed, SoldierCamp::team)) return;
        for (KorSoldier* enemy : healed->around(cfg(rangeParam), SoldierCamp::enemy, true))
            harm(enemy, percent(-int64_t{s.wd.hp}, cfg(rateParam)), s.info, soldier);
    }
};

// The darkest hour: each negative buff on the side brings another.
struct ZhiAnShiKeBuffImpact : ShuXingBuffImpact {
    void actionSoldierAddBuff(BuffChange& c) override {
        if (!c.isAdd || c.buff->buffClass() != BuffClass::state_negative || c.soldier->side() != side() ||
            c.soldier->IsDie() || c.buff->BuffID() == cfg(buffParam) || adding)
            return;
        Busy own(adding);  // or two of them feed each other for ever
        c.soldier->AddBuff(nullptr, cfg(buffParam), 1, &c.wd, this, c.info);
    }

private:
    int32_t adding = 0;
};

// Gains with every neighbour's gain, but for those that its own kind gave.
struct AroundUpBuffAddBuffBuffImpact : FighterBuff {
    void actionSoldierAddBuff(BuffChange& c) override {
        if (!c.isAdd || c.buff->buffClass() != BuffClass::state || c.soldier == soldier ||
            c.soldier->side() != side() || !soldier->CanFind() || soldier->GetDistance(c.soldier) > cfg(rangeParam) ||
            (c.cause && c.cause->impactClass == impactClass) || adding)
            return;
        Busy own(adding);  // the gain can come back by way of another buff
        give(soldier, cfg(buffParam), c.info, NoCreator | NoAttacker);
    }

private:
    int32_t adding = 0;
};

// A buff for each real fighter of the side that comes or comes back.
struct CeHuaPowerBuffImpact : KorBuffImpact {
    void actionSoldierEnterBattle(Spawn& spawn) override {
        for (KorSoldier* s : spawn.soldiers)
            if (s->side() == side() && !s->IsCalled()) give(s, cfg(buffParam), spawn.info, FromNobody);
    }
};

// ---- Answers

// Pure damage from the attack stat.
struct ChunCuiDamageBuffImpact : KorBuffImpact {
    static constexpr PropertyTypes workedOut{PropertyType::ChunCuiDamage};
    int32_t GetProperty(KorSoldier* s, PropertyType, SoldierPropertyType part) override {
        return s ? percent(s->GetProperty(PropertyType::PhysicalAttack, part), cfg(rateParam)) : 0;
    }
};

// The same for demons. It rests during the hit of a demon mark.
struct EmoBuffImpact : ShuXingBuffImpact {
    static constexpr PropertyTypes workedOut{PropertyType::ChunCuiDamage};
    int32_t GetProperty(KorSoldier* s, PropertyType type, SoldierPropertyType part) override {
        if (s && s->IsCareerRace(CareerRace::emo) && run(intParam) != 1)
            return percent(s->GetProperty(PropertyType::PhysicalAttack, part), cfg(rateParam));
        return propertySet.GetAttributeValue(type);
    }
};

// The cold sun has a gift for each of three races. The awakened ability that gives it sets the first.
struct ColdSunBuffImpact : KorBuffImpact {
    static constexpr PropertyTypes workedOut{PropertyType::DamageAdd, PropertyType::Critical,
                                             PropertyType::PhysicalAttackRate};
    int32_t GetProperty(KorSoldier* s, PropertyType type, SoldierPropertyType) override {
        auto gift = [=](CareerRace race, int32_t rate) { return s && s->IsCareerRace(race) ? wrapMul(rate, 100) : 0; };
        switch (type) {
            case PropertyType::DamageAdd: return run(awakeParam) > 0 ? gift(CareerRace::mohunzhe, run(countParam)) : 0;
            case PropertyType::Critical: return gift(CareerRace::emo, cfg(intParam));
            case PropertyType::PhysicalAttackRate: return gift(CareerRace::machanics, cfg(rateParam));
            default: return 0;
        }
    }
};

// Eternity: the side's good buffs last longer.
struct YongHengBuffImpact : KorBuffImpact {
    int32_t BuffMaxRoundEX(KorBuffImpact& buff) override {
        return buff.buffClass() == BuffClass::state ? cfg(countParam) : 0;
    }
};

struct ExtraActionBuffImpact : KorBuffImpact {
    int32_t GetActionCount() override { return std::max(1, cfg(intParam)); }
};

struct DoubleEnterroundBuffImpact : KorBuffImpact {
    int32_t GetExEnterroundTime() override { return std::max(1, cfg(countParam)); }
};

}  // namespace

void addEventBuffs(Registry& r) {
    r.add<MachanicsBuffImpact>(BuffType::Machanics);
    r.add<TongGuiBuffImpact>(BuffType::TongGui);
    r.add<SuQingBuffImpact>(BuffType::SuQing);
    r.add<RongYaoBuffImpact>(BuffType::RongYao);
    r.add<OnKillHurtOtherBuffImpact>(BuffType::OnKillHurtOther);
    r.add<GetHpHurtRoundBuffImpact>(BuffType::GetHpHurtRound);
    r.add<ZhiAnShiKeBuffImpact>(BuffType::ZhiAnShiKe);
    r.add<AroundUpBuffAddBuffBuffImpact>(BuffType::AroundUpBuffAddBuff);
    r.add<CeHuaPowerBuffImpact>(BuffType::CeHuaPower);
    r.add<ChunCuiDamageBuffImpact>(BuffType::ChunCuiDamage);
    r.add<EmoBuffImpact>(BuffType::Emo);
    r.add<ColdSunBuffImpact>(BuffType::ColdSun);
    r.add<YongHengBuffImpact>(BuffType::YongHeng);
    r.add<ExtraActionBuffImpact>(BuffType::ExtraAction);
    r.add<DoubleEnterroundBuffImpact>(BuffType::DoubleEnterround);
}

}  // namespace Korvane
