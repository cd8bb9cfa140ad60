// Buffs that act when a round begins or ends, or when their own rounds count down.
#include "battle/effects/buffs/round_tick_buffs.h"

#include "battle/effects/buffs/immunity_buffs.h"
#include "battle/effects/cards/buff_cards.h"

namespace Korvane {

void LiuXueBuffBuffImpact::OnAttack(KorBaseInfo& info, bool isMove) {
    if (soldier->IsDie()) return;
    int32_t amount = wrapMul(percent(sum(intParam), cfg(rateParam)), Overlying());
    int32_t applied = harm(soldier, amount, info, mCreater).hp;
    combat().raise<&KorImpact::actionSoldierHPChangeByBuff>(soldier, BuffType::LiuXue, applied, info, isMove);
}

void XRoundBuff::countRound(KorBaseInfo& info) {
    if (run(intParam) > 0) {
        --run(intParam);
        return;
    }
    DoSomething(info);
    run(intParam) = cfg(intParam);
}

namespace {

// ---- Damage and healing over time

// Poison. Shields don't help.
struct ZhongDuBuffImpact : FighterBuff {
    bool CanAddBuff(BuffGate& g) override { return !isRivalStatus(g, buffType()); }
    void OnEnterRound(KorRoundInfo& info) override {
        if (soldier->IsDie()) return;
        int32_t each = wrapAdd(percent(soldier->MaxHp(), cfg(rateParam)), cfg(intParam));
        harm(soldier, wrapMul(each, Overlying()), info, mCreater, [](KorDamage& wd) {
            wd.SetFlag(KorDamageFlag2::ignoreSP);
            wd.SetFlag(KorDamageFlag2::zhongdu);
        });
    }
};

// Burn.
struct ZhuoShaoBuffImpact : FighterBuff {
    bool CanAddBuff(BuffGate& g) override { return !isRivalStatus(g, buffType()); }
    void OnEnterRound(KorRoundInfo& info) override {
        if (soldier->IsDie()) return;
        int32_t each = wrapAdd(percent(soldier->hp, cfg(rateParam)), cfg(intParam));
        harm(soldier, wrapMul(each, Overlying()), info, mCreater);
    }
};

// Withers until a card is played on its holder.
struct YiYanBuffImpact : Withering<KorBuffImpact> {
    void UseSkill(CardPlay& p) override { take(soldier, BuffID(), p.info, NoAttacker | NoCause); }
};

// The cuts of a sword array: every round, and on stepping into one.
struct YiChangDamageBuffImpact : FighterStatsBuff {
    void OnEnterRound(KorRoundInfo& info) override { cutHolder(info); }
    void OnMove(Move& m) override {
        if (inArray(m.nowpos) && !inArray(m.oldpos)) cutHolder(m.info);
    }

private:
    void cutHolder(KorBaseInfo& info) {
        if (!soldier->IsDie()) harm(soldier, percent(soldier->MaxHp(), cfg(rateParam)), info, mCreater);
    }
    bool inArray(int32_t pos) const {
        const KorMapGird* cell = combat().GetKorMapGird(pos);
        return cell && !cell->mListJIanshen.empty() && cell->mListJIanshen[0]->mType == KorMapGirdExType::jianzhen;
    }
};

struct AddHpBuffImpact : FighterBuff {
    void OnEnterRound(KorRoundInfo& info) override {
        if (soldier->IsDie()) return;
        heal(soldier, percent(soldier->MaxHp(), cfg(rateParam)), info,
             [this](KorDamage& wd) { wd.attacker = mCreater ? mCreater : soldier; });
    }
};

// Regrowth: the hits of one round are counted in stacks, and heal at the start of the next.
struct ZaiShengBuffImpact : FighterBuff {
    void OnBeHit(Hurt& h) override {
        if (h.wd.HasFlag(KorDamageFlag2::normalAttack))
            soldier->AddBuff(nullptr, cfg(buffParam), 1, &h.wd, nullptr, h.info);
    }
    void OnEnterRound(KorRoundInfo& info) override {
        int32_t hits = soldier->GetBuffOverlyingByConifg(cfg(buffParam));
        if (soldier->IsDie() || hits <= 0) return;
        int32_t amount = percent(wrapMul(hits, soldier->GetProperty(PropertyType::PhysicalAttack)), cfg(rateParam));
        soldier->RemoveBuff(cfg(buffParam), -1, heal(soldier, amount, info), nullptr, info);
    }
};

// What happens to the HP happens all at once when it runs out.
struct DelayDamageBuffImpact : FighterStatsBuff {
    void OnDelayHp(DamageStep& s) override {
        if (s.wd.hp == 0 || Round() <= 0) return;
        s.wd.SetFlag(KorDamageFlag::dalay);
        run(intParam) = wrapAdd(run(intParam), std::exchange(s.wd.hp, 0));
    }
    void OnBuffRound(KorDamage&, KorBaseInfo& info) override {
        if (Round() > 0) return;
        KorDamage& wd = info.make(soldier);
        wd.hp = run(intParam);
        wd.SetFlag(KorDamageFlag::zhansha);
        soldier->OnDamage(wd, info);
        if (!soldier->IsDie() || !mCreater) return;
        if (auto* pact = mCreater->GetSkillImpact<ShiYanZhiYueSkillImpact>()) pact->AddSkill(info);
    }
};

// ---- Limits of one round

// Each hit since the last count-down is weaker than the one before.
struct ZheTianBuffImpact : ShuXingBuffImpact {
    void OnBuffRound(KorDamage&, KorBaseInfo&) override { run(intParam) = 0; }
    void OnBearDamageBefore(DamageStep& s) override {
        int32_t earlier = run(intParam)++;
        if (earlier < 1) return;
        // The one rule in floating point. A loop, since pow() differs between libraries.
        const float factor = static_cast<float>(wrapSub(100, cfg(rateParam))) / 100.0f;
        double power = 1;
        for (int32_t i = 0; i < earlier; ++i) power *= factor;
        double left = power * s.wd.hp;
        s.wd.hp = left >= 1 ? static_cast<int32_t>(std::min<double>(left, INT32_MAX)) : 1;
    }
};

// No more than a share of the most HP in one round.
struct MaxDamageBuffImplement : FighterBuff {
    void OnBeforeEnterRound(KorRoundInfo&) override { run(intParam) = 0; }
    void OnBearHp(DamageStep& s) override {
        if (s.wd.hp <= 0) return;
        int32_t borne = run(intParam) = wrapAdd(run(intParam), s.wd.hp);
        int32_t most = percent(soldier->MaxHp(), cfg(rateParam));
        if (borne > most) s.wd.hp = wrapSub(s.wd.hp, wrapSub(borne, most));
    }
};

// ---- Handing out

// MP for the side when it runs out.
struct YinLiuBuffImpact : FighterStatsBuff {
    void OnBuffRound(KorDamage&, KorBaseInfo&) override {
        if (Round() == 0) soldier->recoveryMp = wrapAdd(soldier->recoveryMp, cfg(intParam));
    }
};

// Another buff for everyone near.
struct BuffRangeBuffImpact : FighterBuff {
    void OnEnterRound(KorRoundInfo& info) override {
        if (cfg(buffParam) == 0 || soldier->IsDie()) return;
        if (cfg(rangeParam) == 0)
            give(soldier, cfg(buffParam), info, NoAttacker | NoCause);
        else
            for (KorSoldier* s : soldier->around(cfg(rangeParam), static_cast<SoldierCamp>(cfg(intParam)), true))
                give(s, cfg(buffParam), info, NoAttacker | NoCause);
    }
};

struct RoundAddBuffBuffImpact : FighterBuff {
    void OnEnterRound(KorRoundInfo& info) override {
        if (!soldier->IsDie()) give(soldier, cfg(buffParam), info, NoAttacker | NoCause);
    }
};

// Another buff for the whole side.
struct EnterroundAddBuffBuffImpact : KorBuffImpact {
    void OnEnterRound(KorRoundInfo& info) override {
        side()->eachLiving([&](KorSoldier* s) { give(s, cfg(buffParam), info, After | FromNobody); });
    }
};

// A stack for each attack, until the round ends.
struct AttackAddAttackBuffImpact : FighterBuff {
    void OnEndAttack(Attack& a) override { give(soldier, cfg(buffParam), a.info, FromNobody); }
    void OnExitRound(KorRoundInfo& info) override {
        if (!soldier->IsDie() && soldier->HasBuff(cfg(buffParam))) take(soldier, cfg(buffParam), info, FromNobody);
    }
};

// Stats that stay until they have served one attack.
struct HitBuffBuffImplement : FighterStatsBuff {
    void OnInit() override { run(intParam) = 1; }
    void OnEndAttack(Attack& a) override {
        if (--run(intParam) == 0) take(soldier, BuffID(), a.info, FromNobody);
    }
    void OnBuffRound(KorDamage&, KorBaseInfo&) override { SetRound(std::max(1, Round())); }
};

// Counts the attacks of a round and settles them at its end. It outlasts its count-down to do so once more.
struct CountingAttacks : FighterStatsBuff {
    void OnEndAttack(Attack&) override { ++attacks(); }
    void OnBuffRound(KorDamage&, KorBaseInfo&) override {
        if (Round() > 0) return;
        expired() = 1;
        SetRound(1);
    }

protected:
    int32_t& attacks() { return run(intParam); }
    int32_t& expired() { return run(countParam); }
};

// Toughness: a stack for each attack.
struct QiangYingBuffImpact : CountingAttacks {
    void OnExitRound(KorRoundInfo& info) override {
        if (soldier->IsDie() || (attacks() <= 0 && !expired())) return;
        KorDamage& wd = info.add(soldier);
        if (attacks() > 0) soldier->AddBuff(nullptr, cfg(buffParam), attacks(), &wd, nullptr, info);
        if (expired()) soldier->RemoveBuff(BuffID(), -1, wd, nullptr, info);
        attacks() = 0;
    }
};

// Radiance: who has attacked acts once more.
struct HuiYaoBuffImpact : CountingAttacks {
    void OnExitRound(KorRoundInfo& info) override {
        if (attacks() > 0) soldier->ActionOnce(info, 100);
        attacks() = 0;
        if (std::exchange(expired(), 0)) take(soldier, BuffID(), info, FromNobody);
    }
};

// Stats for the first rounds of a battle.
struct TurnPropertyBuffImpact : KorBuffImpact {
    static constexpr bool forCareer = true;
    void AfterStartCombat() override {
        propertySet.SetAttributeProtectSet(combat().host.GetPropertySet(cfg(propertyParam)));
    }
    void OnExitRound(KorRoundInfo&) override {
        if (combat().combatRound >= cfg(rangeParam)) propertySet.Clear();
    }
};

struct ShuBeiBuffImpact : ExitXRoundBuff {
    void DoSomething(KorBaseInfo& info) override {
        for (KorSoldier* s : side()->findable(CareerRace::shubei))
            if (IsProbability()) give(s, cfg(buffParam), info, FromNobody);
    }
};

// An eye opens under every puppet.
struct KuiLeiBuffImpact : EnterXRoundBuff {
    void DoSomething(KorBaseInfo& info) override {
        for (KorSoldier* s : side()->findable(CareerRace::kuilei))
            if (KorMapGird* cell = s->cell()) combat().SetMapGrid(cell, KorMapGirdType::eye, s, info, cfg(rateParam));
    }
};

}  // namespace

void addRoundTickBuffs(Registry& r) {
    r.add<ZhongDuBuffImpact>(BuffType::ZhongDu);
    r.add<ZhuoShaoBuffImpact>(BuffType::ZhuoShao);
    r.add<LiuXueBuffBuffImpact>(BuffType::LiuXue);
    r.add<JiShengBuffImpact>(BuffType::JiSheng);
    r.add<YiYanBuffImpact>(BuffType::YiYan);
    r.add<YiChangDamageBuffImpact>(BuffType::YiChangDamage);
    r.add<AddHpBuffImpact>(BuffType::AddHp);
    r.add<ZaiShengBuffImpact>(BuffType::ZaiSheng);
    r.add<DelayDamageBuffImpact>(BuffType::DelayDamage);
    r.add<ZheTianBuffImpact>(BuffType::ZheTian);
    r.add<MaxDamageBuffImplement>(BuffType::MaxDamage);
    r.add<YinLiuBuffImpact>(BuffType::YinLiu);
    r.add<BuffRangeBuffImpact>(BuffType::BuffRange);
    r.add<RoundAddBuffBuffImpact>(BuffType::RoundAddBuff);
    r.add<EnterroundAddBuffBuffImpact>(BuffType::EnterroundAddBuff);
    r.add<AttackAddAttackBuffImpact>(BuffType::AttackAddAttack);
    r.add<HitBuffBuffImplement>(BuffType::HitBuff);
    r.add<QiangYingBuffImpact>(BuffType::QiangYing);
    r.add<HuiYaoBuffImpact>(BuffType::HuiYao);
    r.add<TurnPropertyBuffImpact>(BuffType::TurnProperty);
    r.add<ShuBeiBuffImpact>(BuffType::ShuBei);
    r.add<KuiLeiBuffImpact>(BuffType::KuiLei);
}

}  // namespace Korvane
