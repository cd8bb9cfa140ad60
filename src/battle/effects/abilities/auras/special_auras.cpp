#include "battle/effects/abilities/auras/special_auras.h"

#include "battle/effects/buffs/damage_buffs.h"
#include "battle/effects/buffs/immunity_buffs.h"

namespace Korvane {

void DuWangAbility::AfterStartCombat() {
    GuangHuanAbilityImpact::AfterStartCombat();
    run(countParam) = select(side()->soldiers, ofRace(CareerRace::cike)).size();
}

void DuWangAbility::actionYiChangDamageAdd(DamageStep& s) {
    if (present() && isEnemy(s.wd.targeter) && s.wd.HasFlag(KorDamageFlag2::zhongdu))
        s.wd.hp = wrapAdd(s.wd.hp, ofAttack(cfg(rateParam)));
}

namespace {

// An aura for the holder's own side, which leaves intParam free for something else.
struct SideAura : GuangHuanAbilityImpact {
    SoldierCamp GetCamp() override { return SoldierCamp::team; }
};

// One that may be configured without a buff, and then keeps no records.
struct OptionalAura : SideAura {
    void RefreshBuff(KorBaseInfo& info) override {
        if (cfg(buffParam) != 0) SideAura::RefreshBuff(info);
    }
};

// For envoys that are knights. The holder also shrugs off a part of what comes from the front.
struct WuLianAbilityImpact : OptionalAura {
    Soldiers receivers() override {
        return only(perhapsWithoutHolder(allies(cfg(rangeParam))), [](const KorSoldier* s) {
            return s->IsCareerRace(CareerRace::shizhe) && s->IsCareerRace(CareerRace::qishi);
        });
    }
    void ZhenShiDamageSub(DamageStep& s) override {
        if (s.wd.attacker && s.wd.hp > 0 &&
            combat().GetDirection(soldier, s.wd.attacker->MapPos()) == SoldierDirection::ahead)
            s.wd.hp -= cfg(intParam);
    }
};

// The firmament: for itself, and the knights that are worse off.
struct CangQiongAbilityImpact : GuangHuanAbilityImpact {
    Soldiers receivers() override {
        Soldiers list = only(candidates(), [this](KorSoldier* s) {
            return s->IsCareerRace(CareerRace::qishi) && s->HpPercent() < soldier->HpPercent();
        });
        list.add(soldier);
        return list;
    }
};

// Regeneration for assassins.
struct ZaiShengAbilityImpact : OptionalAura {
    Soldiers receivers() override {
        return only(cfg(rangeParam) == 0 ? listOf(soldier) : candidates(), ofRace(CareerRace::cike));
    }
};

// One buff in fog, another outside. It lists nobody, so it never takes back what it gave. Awake, fog near it lasts.
struct MoFeiAbilityImpact : SideAura {
    void RefreshBuff(KorBaseInfo& info) override {
        if (!present()) return;
        for (KorSoldier* s : allies(cfg(rangeParam))) {
            bool inFog = standsOn(s, KorMapGirdType::miwu);
            int32_t wanted = cfg(inFog ? intParam : buffParam), other = cfg(inFog ? buffParam : intParam);
            KorDamage* wd = s->HasBuff(other) ? &info.add(s) : nullptr;
            if (wd) strip(*wd, other, info);
            if (!s->HasBuff(wanted)) giveInto(wd ? *wd : info.add(s), wanted, info);
        }
    }
    void OnSetMapGrid(TerrainChange& c) override {
        if (IsAwake() && c.newtype == KorMapGirdType::miwu && distanceTo(c.grid->mapPos) <= cfg(rateParam))
            c.count += cfg(countParam);
    }
};

// For all behind the holder; awake, goblins get a second buff.
struct ArrayAbilityImpact : GuangHuanAbilityImpact {
    Soldiers GetTargets(int32_t, SoldierCamp camp) override {
        return combat().GetSoldierByDir(soldier, soldier->PosRow(), soldier->PosCol(), camp,
                                        soldier->IsLeftTeam ? 4 : 0);
    }
    Soldiers receivers() override { return only(without(candidates(), soldier), fittingRace(cfg(rateParam))); }
    void grant(KorDamage& wd, KorBaseInfo& info) override {
        giveInto(wd, cfg(buffParam), info);
        if (getsBoth(wd)) giveInto(wd, cfg(countParam), info);
    }
    void release(KorDamage& wd, KorBaseInfo& info) override {
        strip(wd, cfg(buffParam), info);
        if (getsBoth(wd)) strip(wd, cfg(countParam), info);
    }
    void RemoveAllBuffer(KorBaseInfo& info) override {
        dropAll(mBuffers, [&](KorSoldier* s) { release(info.add(s), info); });
    }
    void withdraw(KorBaseInfo& info) override {  // the other way round
        dropAll(mBuffers, [&](KorSoldier* s) {
            KorDamage& wd = info.add(s);
            if (getsBoth(wd)) strip(wd, cfg(countParam), info);
            strip(wd, cfg(buffParam), info);
        });
    }

private:
    bool getsBoth(const KorDamage& wd) const { return IsAwake() && wd.targeter->IsCareerRace(CareerRace::gebulin); }
};

// An aura that goes on while its holder's abilities are not in effect, and takes back only its own stack.
struct SteadyAura : GuangHuanAbilityImpact {
    void RefreshBuff(KorBaseInfo& info) override {
        if (soldier->CanFind()) refreshReceivers(info);
    }
    void release(KorDamage& wd, KorBaseInfo& info) override { strip(wd, cfg(buffParam), info, 1); }
};

// Lends the holder's armour against magic.
struct HolyShiedlAbilityImpact : SteadyAura {
    void grant(KorDamage& wd, KorBaseInfo& info) override {
        if (auto* lent = dynamic_cast<AddPropertyByOtherBuffImpact*>(giveInto(wd, cfg(buffParam), info)))
            lent->from = soldier;
    }
};

// Humans hurt it less. Awake, it frightens the enemies on the line it faces.
struct FearAbilityImpact : GuangHuanAbilityImpact {
    Soldiers receivers() override { return lineAhead(SoldierCamp::enemy, 10); }
    void RefreshBuff(KorBaseInfo& info) override {
        if (IsAwake()) GuangHuanAbilityImpact::RefreshBuff(info);
    }
    void OnDamageSub(DamageStep& s) override {
        if (isFrom(s.wd, CareerRace::renlei)) subPercent(s.wd, cfg(rateParam));
    }
};

// Hides allies by chance. Awake, it keeps the buff of intParam on the hidden, and its death leaves that behind.
struct ShadowGuardAbilityImpact : SideAura {
    void OnExitRound(KorRoundInfo& info) override {
        for (KorSoldier* s : soldier->around(cfg(rangeParam), SoldierCamp::team))
            if (IsProbability()) give(s, cfg(buffParam), info);
    }
    void RefreshBuff(KorBaseInfo& info) override {
        if (IsAwake()) GuangHuanAbilityImpact::RefreshBuff(info);
    }
    Soldiers receivers() override {
        return only(allies(cfg(countParam)), [this](const KorSoldier* s) { return s != soldier && s->IsYinShen(); });
    }
    void grant(KorDamage& wd, KorBaseInfo& info) override { giveInto(wd, cfg(intParam), info); }
    void release(KorDamage& wd, KorBaseInfo& info) override { strip(wd, cfg(intParam), info); }
    void withdraw(KorBaseInfo& info) override {
        dropAll(mBuffers, [&](KorSoldier* s) { release(info.add(s), info); });
    }
};

// Keeps a fire burning under its holder, and warms the more, the more fire is near.
struct QiHuoAbilityImpact : SteadyAura {
    KorMapGird* grid = nullptr;  // that it keeps burning

    Soldiers receivers() override { return only(candidates(), fittingRace(cfg(rateParam))); }
    void RefreshBuff(KorBaseInfo& info) override {
        if (!soldier->CanFind()) return;
        refreshReceivers(info);
        int32_t fires = countTerrain(KorMapGirdType::fire, cfg(rangeParam));
        for (const KorSoldier* s : mBuffers)
            if (auto* warmth = buffOf<ReduceZhuoShaoRateBuffImpact>(s, BuffType::ReduceZhuoShaoRate))
                warmth->count = fires;
    }
    void AfterStartCombat() override {
        GuangHuanAbilityImpact::AfterStartCombat();
        grid = soldier->cell();
        hold(true);
        ignite(grid, combat().offRecord());
    }
    void actionSoldierMove(Move& m) override {
        if (!active()) return;
        RefreshBuff(m.info);
        if (m.soldier == soldier) carryTo(combat().GetKorMapGird(m.nowpos), m.info);
    }
    void OnExitRound(KorRoundInfo& info) override { carryTo(soldier->cell(), info); }
    void actionSoldierUseSkill(CardPlay& p) override {
        if (!active() || !grid) return;
        if (soldier->cell() && soldier->cell() != grid)
            carryTo(soldier->cell(), p.info);
        else
            hold(false);
    }
    void actionMapGirdChange(KorMapGird* cell, KorBaseInfo& info) override {
        if (!active()) return;
        if (cell == grid && cell->gridType != KorMapGirdType::fire) ignite(cell, info);
        RefreshBuff(info);
    }

private:
    void ignite(KorMapGird* cell, KorBaseInfo& info) { lay(cell, KorMapGirdType::fire, cfg(countParam), info); }
    void hold(bool on) {
        if (!grid) return;
        grid->ProhibitCountDown = on;
        grid->ProhibitCountDownType = on ? KorMapGirdType::fire : KorMapGirdType::none;
    }
    void carryTo(KorMapGird* cell, KorBaseInfo& info) {
        if (cell == grid || !soldier->cell()) return;
        hold(false);
        ignite(cell, info);
        grid = cell;
        hold(true);
    }
};

// Machinery: the buff of intParam in its area, and that of buffParam on eye cells there. Leaving the area takes only
// the first, the aura's end only the second.
struct JiXieAbilityImpact : SideAura {
    Soldiers mBuffers2;  // who was found on an eye

    void OnInit() override {
        GuangHuanAbilityImpact::OnInit();
        mBuffers2 = Soldiers(combat().memory());
    }
    void actionMapGirdChange(KorMapGird*, KorBaseInfo& info) override { RefreshBuff(info); }
    Soldiers GetTargets(int32_t range, SoldierCamp) override { return allies(range); }
    void grant(KorDamage& wd, KorBaseInfo& info) override {
        giveInto(wd, cfg(intParam), info);
        if (standsOn(wd.targeter, KorMapGirdType::eye)) giveInto(wd, cfg(buffParam), info);
    }
    void release(KorDamage& wd, KorBaseInfo& info) override { strip(wd, cfg(intParam), info); }
    void RefreshBuff(KorBaseInfo& info) override {
        if (!present()) return RemoveAllBuffer(info);
        Soldiers targets = refreshReceivers(info);
        dropLeavers(mBuffers2, targets, [&](KorSoldier* s) { release(info.add(s), info); });
        for (KorSoldier* s : targets) {
            if (!standsOn(s, KorMapGirdType::eye) || mBuffers2.has(s)) continue;
            giveInto(info.add(s), cfg(buffParam), info);
            mBuffers2.add(s);
        }
    }
    void RemoveAllBuffer(KorBaseInfo& info) override {
        GuangHuanAbilityImpact::RemoveAllBuffer(info);
        dropAll(mBuffers2, [&](KorSoldier* s) { strip(info.add(s), cfg(buffParam), info); });
    }
};

// A lamp. Awake, it shows up hidden enemies.
struct WeiDengAbilityImpact : SideAura {
    Soldiers receivers() override { return only(candidates(), fittingRace(cfg(rateParam))); }
    void OnEnterRound(KorRoundInfo& info) override {
        if (!IsAwake()) return;
        Soldiers hidden = only(soldier->around(cfg(countParam), SoldierCamp::enemy, true), holding(BuffType::YinShen));
        forDrawn(std::move(hidden), cfg(intParam), [&](KorSoldier* s) {
            KorDamage& wd = info.make(s, soldier);
            s->RemoveBuff(BuffType::YinShen, wd, this, info);
            info.append(wd);
        });
    }
};

// Supremacy. Awake, swordsmen get a second buff, and keep it.
struct ZhiBaAbilityImpact : SideAura {
    void grant(KorDamage& wd, KorBaseInfo& info) override {
        giveInto(wd, cfg(buffParam), info);
        if (IsAwake() && wd.targeter->IsCareerRace(CareerRace::jianshi)) giveInto(wd, cfg(intParam), info);
    }
};

}  // namespace

void addSpecialAuraAbilities(Registry& r) {
    r.add<DuWangAbility>(AbilityType::DuWang);
    r.add<WuLianAbilityImpact>(AbilityType::WuLian);
    r.add<CangQiongAbilityImpact>(AbilityType::CangQiong);
    r.add<ZaiShengAbilityImpact>(AbilityType::ZaiSheng);
    r.add<MoFeiAbilityImpact>(AbilityType::MoFei);
    r.add<ArrayAbilityImpact>(AbilityType::Array);
    r.add<HolyShiedlAbilityImpact>(AbilityType::HolyShied);
    r.add<FearAbilityImpact>(AbilityType::Fear);
    r.add<ShadowGuardAbilityImpact>(AbilityType::ShadowGuard);
    r.add<QiHuoAbilityImpact>(AbilityType::QiHuo);
    r.add<JiXieAbilityImpact>(AbilityType::JiXie);
    r.add<WeiDengAbilityImpact>(AbilityType::WeiDeng);
    r.add<ZhiBaAbilityImpact>(AbilityType::ZhiBa);
}

}  // namespace Korvane
