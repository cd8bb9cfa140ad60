// Abilities that make their holder's hits heavier, or lighter.
#include "battle/effects/abilities/passive_ability.h"

namespace Korvane {
namespace {

// ---- By the target

struct DamageAddAbilityImpact : PassiveAbility {
    void OnDamageAdd(DamageStep& s) override { addPercent(s.wd, cfg(rateParam)); }
    void OnYiChangDamageAdd(DamageStep& s) override { addPercent(s.wd, cfg(intParam)); }
};

// Harder on the poisoned.
struct DuXinAbilityImpact : PassiveAbility {
    void OnDamageAdd(DamageStep& s) override {
        if (!s.wd.targeter->IsDie() && isPoisoned(s.wd.targeter)) addPercent(s.wd, cfg(rateParam));
    }
};

// Gnaws at the afflicted.
struct CanShiAbilityImpact : PassiveAbility {
    void OnDamageAdd(DamageStep& s) override {
        if (s.wd.hp <= 0 || s.wd.targeter->IsDie() || !s.wd.targeter->HasNegativeBuff()) return;
        addPercent(s.wd, cfg(rateParam));
        if (IsAwake()) give(soldier, cfg(buffParam), s.info, FromNobody);
    }
};

// Gravity: harder the farther the target.
struct ZhongLiAbilityImpact : PassiveAbility {
    void OnDamageAdd(DamageStep& s) override {
        int32_t d = soldier->GetDistance(s.wd.targeter);
        if (d > 1) addPercent(s.wd, d * cfg(rateParam));
    }
};

// Weaker the farther the target.
struct QiangShiAbilityImpact : PassiveAbility {
    void OnDamageAdd(DamageStep& s) override { subPercent(s.wd, soldier->GetDistance(s.wd.targeter) * cfg(rateParam)); }
};

// Harder the more HP the target has lost.
struct BuDaoAbilityImpact : PassiveAbility {
    void OnDamageAdd(DamageStep& s) override {
        addPercent(s.wd, cfg(rateParam) * ratio(lostPercent(s.wd.targeter), cfg(intParam)));
    }
};

// An assault: harder on anyone but whom it attacked last. Awake, such hits shield it.
struct QiangXiAbilityImpact : PassiveAbility {
    void OnDamageAdd(DamageStep& s) override {
        run(intParam) = s.wd.targeter != soldier->curTargerSoldier;
        if (run(intParam)) addPercent(s.wd, cfg(rateParam));
    }
    void OnSoldierHpChange(DamageStep& s) override {
        if (s.wd.attacker == soldier && run(intParam) && IsAwake())
            soldier->AddSP(percent(s.wd.hp, cfg(countParam)), s.info);
    }
};

// Its attacks run through a line, weaker with each whom they pierce.
struct GuanChuanAbilityImpact : PassiveAbility {
    bool LineAttack(KorSkillImpact* card) override { return !card; }
    bool IsSpecialFindTarget(KorSkillImpact* card) override { return !card; }
    KorSoldier* SpecialWayGetTarget(KorSoldier* s, int32_t row, int32_t col, int32_t range, SoldierCamp camp) override {
        return combat().FindNearSoldierPosBy8Way(s, row, col, range, camp);
    }
    void OnStartAttack(Attack&) override { run(countParam) = 0; }
    void OnDamageAdd(DamageStep& s) override { subPercent(s.wd, run(countParam)++ * cfg(rateParam)); }
};

// Strengthens the sweeps of the holder's other abilities: see Frenzy.
struct KuangWuSixAbilityImpact : PassiveAbility {
    void OnDamageAdd(DamageStep& s) override {
        if (run(intParam) > 0) addPercent(s.wd, cfg(rateParam));
    }
};

// ---- By nature

// Gunpowder.
struct HuoYaoAbilityImpact : PassiveAbility {
    void OnNatureDamageAdd(DamageStep& s) override {
        if (s.wd.nature == SkillNature::fire) addPercent(s.wd, cfg(rateParam));
    }
};

template <SkillNature nature> struct NatureRaisedAbility : PassiveAbility {
    void OnNatureDamageAdd(DamageStep& s) override {
        if (s.wd.hp > 0 && s.wd.nature == nature) addPercent(s.wd, cfg(rateParam));
    }
};
struct YangYanTwoAbilityImpact : NatureRaisedAbility<SkillNature::fire> {};
struct LeiGuangTwoAbilityImpact : NatureRaisedAbility<SkillNature::thunder> {};

// A frozen heart.
struct DongXinAbilityImpact : PassiveAbility {
    void OnNatureDamageAdd(DamageStep& s) override {
        if (s.wd.nature == SkillNature::ice && isMagic(s.wd) && !s.wd.targeter->IsDie())
            addPercent(s.wd, cfg(rateParam));
    }
};

// Weaker fire, stronger ice.
struct MagicOperaAbilityImpact : PassiveAbility {
    void OnNatureDamageAdd(DamageStep& s) override {
        if (s.wd.nature == SkillNature::fire) scale(s.wd, 100 - cfg(intParam));
        if (s.wd.nature == SkillNature::ice) scale(s.wd, 100 + cfg(rateParam));
    }
};

// Its thunder is a gamble; awake, the paralysed always get the worst.
struct BuXiangAbilityImpact : PassiveAbility {
    void OnNatureDamageAdd(DamageStep& s) override {
        if (s.wd.nature != SkillNature::thunder) return;
        bool certain = IsAwake() && s.wd.targeter->HasBuff(BuffType::MaBi);
        scale(s.wd, certain ? cfg(rateParam) : combat().Random(cfg(intParam), cfg(rateParam)));
    }
};

// Stronger thunder, and its lightning balls heal it.
struct ElectricHealAbilityImpact : PassiveAbility {
    void OnNatureDamageAdd(DamageStep& s) override {
        if (s.wd.nature == SkillNature::thunder) addPercent(s.wd, cfg(intParam));
    }
    void OnExitRound(KorRoundInfo& info) override {
        const KorBuffImpact* balls = soldier->GetBuffImpact(BuffType::DianQiu);
        if (balls && soldier->needsHealing()) heal(soldier, ofAttack(cfg(rateParam)) * balls->Overlying(), info);
    }
};

// Stronger ice; after some rounds it mounts its dragon.
struct MountAbilityImpact : PassiveAbility {
    void OnNatureDamageAdd(DamageStep& s) override {
        if (s.wd.nature == SkillNature::ice) addPercent(s.wd, cfg(rateParam));
    }
    void OnEnterRound(KorRoundInfo& info) override {
        if (KorDamage* change = transformWhenDue(info))
            soldier->PerformPropertyChange(KorPropertyType::changeModel, 1, change->changes());
    }
};

// ---- True damage

// A hit of an attack that does damage and isn't thrown back.
bool isStroke(const KorDamage& wd) { return isAttack(wd) && wd.hp > 0 && !isThrownBack(wd); }

// Twice as much on the slower.
struct AttackAddSpeedDamageAbilityImpact : PassiveAbility {
    void ZhenShiDamageAdd(DamageStep& s) override {
        if (!isStroke(s.wd)) return;
        int32_t speed = soldier->GetProperty(PropertyType::Speed);
        int32_t times = speed > s.wd.targeter->GetProperty(PropertyType::Speed) ? 2 : 1;
        addTrueDamage(s, percent(speed, int64_t{cfg(rateParam)} * times));
    }
};

struct HuFaAbilityImpact : PassiveAbility {
    void ZhenShiDamageAdd(DamageStep& s) override {
        if (isStroke(s.wd)) addTrueDamage(s, ofStat(PropertyType::MagicDefense, cfg(rateParam)));
    }
};

struct GuDingDamageAddAbilityImplement : PassiveAbility {
    void ZhenShiDamageAdd(DamageStep& s) override {
        if (s.isOnceAttack) addTrueDamage(s, percent(s.wd.targeter->MaxHp(), cfg(rateParam)));
    }
};

// Harder the more HP the holder has lost.
struct ZhanLuTwoAbilityImpact : PassiveAbility {
    void ZhenShiDamageAdd(DamageStep& s) override {
        if (s.isOnceAttack && !isThrownBack(s.wd))
            addTrueDamage(s, percent(soldier->MaxHp() - soldier->hp, cfg(rateParam)));
    }
};

// Harder for each cell around the target that holds none of its side.
struct AttackAloneAbilityImpact : PassiveAbility {
    void ZhenShiDamageAdd(DamageStep& s) override {
        if (!s.isOnceAttack) return;
        int32_t lonely = 0;
        eachCell(combat(), {combat(), s.wd.targeter->PosRow(), s.wd.targeter->PosCol(), cfg(rangeParam)},
                 [&](const KorMapGird* cell) { lonely += cell->IsEmpty() || isAlly(cell->soldier); });
        addTrueDamage(s, ofAttack(cfg(rateParam)) * lonely);
    }
};

struct AttackCloneDamageUpAbilityImplement : PassiveAbility {
    void ZhenShiDamageAdd(DamageStep& s) override {
        if (s.wd.targeter->IsCalled() && (s.skill || s.isOnceAttack))
            addTrueDamage(s, ofStat(PropertyType::PhysicalDefense, cfg(rateParam)));
    }
};

// By how much more armour it has.
struct GreatePowerTwoAbilityImpact : PassiveAbility {
    void ZhenShiDamageAdd(DamageStep& s) override {
        if (!s.isOnceAttack || isThrownBack(s.wd) || !isPlainAttack(s.wd)) return;
        constexpr auto armour = PropertyType::PhysicalDefense;
        if (int32_t more = soldier->GetProperty(armour) - s.wd.targeter->GetProperty(armour); more > 0)
            addTrueDamage(s, percent(more, cfg(rateParam)));
    }
};

// Harder on those whose most HP is cut.
struct ShangZhanAbilityImpact : PassiveAbility {
    void ZhenShiDamageAdd(DamageStep& s) override {
        if (isAttack(s.wd) && s.wd.targeter->hpCap > 0) addTrueDamage(s, ofAttack(cfg(rateParam)));
    }
};

// Throws a part of its shield into the blow.
struct SacrificeAbilityImpact : PassiveAbility {
    void ZhenShiDamageAdd(DamageStep& s) override {
        if (s.skill || !isAttack(s.wd)) return;
        int32_t thrown = percent(soldier->sp, cfg(rateParam));
        soldier->AddSP(-thrown, s.info, true);
        s.trueDamage += thrown;
    }
};

// Ashes: summons near fire are executed.
struct HuiJinAbilityImpact : PassiveAbility {
    void OnProcessKorDamage(Hurt& h) override {
        if (!h.target->IsDie() && isSummon(h.target) && countTerrain(KorMapGirdType::fire, cfg(rangeParam), h.target))
            execute(h.wd);
    }
    void ZhenShiDamageAdd(DamageStep& s) override {
        const KorSoldier* target = s.wd.targeter;
        if (s.isOnceAttack && !target->IsDie() && (cfg(intParam) <= 0 || standsOn(target, KorMapGirdType::fire)))
            addTrueDamage(s, ofAttack(cfg(rateParam)));
    }
};

// Revenge for what the last round cost it. Run-time intParam: its HP at that round's end; rateParam: the revenge;
// countParam: it is still to be taken.
struct FuChouAbilityImpact : PassiveAbility {
    void OnInit() override { run(intParam) = soldier->hp; }
    void OnExitRound(KorRoundInfo&) override {
        int32_t lost = std::exchange(run(intParam), soldier->hp) - soldier->hp;
        run(rateParam) = percent(std::max(0, lost), cfg(rateParam));
        run(countParam) = 1;
    }
    void ZhenShiDamageAdd(DamageStep& s) override {
        if (!isAttack(s.wd) || isThrownBack(s.wd) || !std::exchange(run(countParam), 0)) return;
        addTrueDamage(s, run(rateParam));
        fired();
    }
};

}  // namespace

void addDamageIncreaseAbilities(Registry& r) {
    r.add<DamageAddAbilityImpact>(AbilityType::DamageAdd);
    r.add<DuXinAbilityImpact>(AbilityType::DuXin);
    r.add<CanShiAbilityImpact>(AbilityType::CanShi);
    r.add<ZhongLiAbilityImpact>(AbilityType::ZhongLi);
    r.add<QiangShiAbilityImpact>(AbilityType::QiangShi);
    r.add<BuDaoAbilityImpact>(AbilityType::BuDao);
    r.add<QiangXiAbilityImpact>(AbilityType::QiangXi);
    r.add<GuanChuanAbilityImpact>(AbilityType::GuanChuan);
    r.add<KuangWuSixAbilityImpact>(AbilityType::KuangWuSix);
    r.add<HuoYaoAbilityImpact>(AbilityType::HuoYao);
    r.add<YangYanTwoAbilityImpact>(AbilityType::YangYanTwo);
    r.add<LeiGuangTwoAbilityImpact>(AbilityType::LeiGuangTwo);
    r.add<DongXinAbilityImpact>(AbilityType::DongXin);
    r.add<MagicOperaAbilityImpact>(AbilityType::MagicOpera);
    r.add<BuXiangAbilityImpact>(AbilityType::BuXiang);
    r.add<ElectricHealAbilityImpact>(AbilityType::ElectricHeal);
    r.add<MountAbilityImpact>(AbilityType::Mount);
    r.add<AttackAddSpeedDamageAbilityImpact>(AbilityType::AttackAddSpeedDamage);
    r.add<HuFaAbilityImpact>(AbilityType::HuFa);
    r.add<GuDingDamageAddAbilityImplement>(AbilityType::GuDingDamageAdd);
    r.add<ZhanLuTwoAbilityImpact>(AbilityType::ZhanLuTwo);
    r.add<AttackAloneAbilityImpact>(AbilityType::AttackAlone);
    r.add<AttackCloneDamageUpAbilityImplement>(AbilityType::AttackCloneDamageUp);
    r.add<GreatePowerTwoAbilityImpact>(AbilityType::GreatePowerTwo);
    r.add<ShangZhanAbilityImpact>(AbilityType::ShangZhan);
    r.add<SacrificeAbilityImpact>(AbilityType::Sacrifice);
    r.add<HuiJinAbilityImpact>(AbilityType::HuiJin);
    r.add<FuChouAbilityImpact>(AbilityType::FuChou);
}

}  // namespace Korvane
