// Abilities that make their holder's hits heavier, or lighter.
#include "battle/engine/combat.h"
#include "battle/engine/rules.h"

namespace Korvane {
namespace {

using enum PropertyType;

struct DamageAddAbilityImpact : KorAbilityImpact {
    void OnDamageAdd(DamageStep& s) override { addPercent(s.wd, cfg(rateParam)); }
    void OnYiChangDamageAdd(DamageStep& s) override { addPercent(s.wd, cfg(intParam)); }
};

// Harder on the poisoned.
struct DuXinAbilityImpact : KorAbilityImpact {
    void OnDamageAdd(DamageStep& s) override {
        const KorSoldier* target = s.wd.targeter;
        if (!target->IsDie() && target->HasBuff(BuffType::ZhongDu)) addPercent(s.wd, cfg(rateParam));
    }
};

// Gravity: harder the farther the target.
struct ZhongLiAbilityImpact : KorAbilityImpact {
    void OnDamageAdd(DamageStep& s) override {
        int32_t d = soldier->GetDistance(s.wd.targeter);
        if (d > 1) addPercent(s.wd, d * cfg(rateParam));
    }
};

// Weaker the farther the target.
struct QiangShiAbilityImpact : KorAbilityImpact {
    void OnDamageAdd(DamageStep& s) override {
        addPercent(s.wd, -soldier->GetDistance(s.wd.targeter) * cfg(rateParam));
    }
};

// Harder the more HP the target has lost.
struct BuDaoAbilityImpact : KorAbilityImpact {
    void OnDamageAdd(DamageStep& s) override {
        KorSoldier* target = s.wd.targeter;
        int32_t lost = ratio(int64_t{target->MaxHp() - target->hp} * 100, target->MaxHp());
        addPercent(s.wd, cfg(rateParam) * ratio(lost, cfg(intParam)));
    }
};

struct HuoYaoAbilityImpact : KorAbilityImpact {
    void OnNatureDamageAdd(DamageStep& s) override {
        if (s.wd.nature == SkillNature::fire) addPercent(s.wd, cfg(rateParam));
    }
};

// True damage, counted as the ability's.
struct TrueDamageAbility : KorAbilityImpact {
    void add(DamageStep& s, int32_t amount) {
        s.trueAbility = this;
        s.trueDamage = wrapAdd(s.trueDamage, amount);
    }
    static bool isStroke(const KorDamage& wd) {  // of an attack, not thrown back
        return wd.HasFlag(KorDamageFlag2::normalAttack) && wd.hp > 0 && !wd.HasFlag(KorDamageFlag::fanshang);
    }
};

struct AttackAddSpeedDamageAbilityImpact : TrueDamageAbility {
    void ZhenShiDamageAdd(DamageStep& s) override {
        if (!isStroke(s.wd)) return;
        int32_t speed = soldier->GetProperty(Speed);
        int32_t times = speed > s.wd.targeter->GetProperty(Speed) ? 2 : 1;
        add(s, percent(speed, int64_t{cfg(rateParam)} * times));
    }
};

struct HuFaAbilityImpact : TrueDamageAbility {
    void ZhenShiDamageAdd(DamageStep& s) override {
        if (isStroke(s.wd)) add(s, percent(soldier->GetProperty(MagicDefense), cfg(rateParam)));
    }
};

struct GuDingDamageAddAbilityImplement : TrueDamageAbility {
    void ZhenShiDamageAdd(DamageStep& s) override {
        if (s.isOnceAttack) add(s, percent(s.wd.targeter->MaxHp(), cfg(rateParam)));
    }
};

// Harder the more HP the holder has lost.
struct ZhanLuTwoAbilityImpact : TrueDamageAbility {
    void ZhenShiDamageAdd(DamageStep& s) override {
        if (s.isOnceAttack && !s.wd.HasFlag(KorDamageFlag::fanshang))
            add(s, percent(soldier->MaxHp() - soldier->hp, cfg(rateParam)));
    }
};

}  // namespace

void addDamageIncreaseAbilities(Registry& r) {
    r.add<DamageAddAbilityImpact>(AbilityType::DamageAdd);
    r.add<DuXinAbilityImpact>(AbilityType::DuXin);
    r.add<ZhongLiAbilityImpact>(AbilityType::ZhongLi);
    r.add<QiangShiAbilityImpact>(AbilityType::QiangShi);
    r.add<BuDaoAbilityImpact>(AbilityType::BuDao);
    r.add<HuoYaoAbilityImpact>(AbilityType::HuoYao);
    r.add<AttackAddSpeedDamageAbilityImpact>(AbilityType::AttackAddSpeedDamage);
    r.add<HuFaAbilityImpact>(AbilityType::HuFa);
    r.add<GuDingDamageAddAbilityImplement>(AbilityType::GuDingDamageAdd);
    r.add<ZhanLuTwoAbilityImpact>(AbilityType::ZhanLuTwo);
}

}  // namespace Korvane
