// Taking n percent off and leaving 100 - n percent round differently: each buff has its own way.
#include "battle/effects/buffs/damage_buffs.h"

namespace Korvane {

void AddChunCuiBuffImpact::ZhenShiDamageAdd(DamageStep& s) {
    if (!s.isOnceAttack) return;
    s.trueAbility = ability;
    if (!from) return;
    int32_t base = cfg(intParam) != 0 ? from->sp : from->GetProperty(PropertyType::PhysicalAttack);
    s.trueDamage = wrapAdd(s.trueDamage, percent(base, cfg(rateParam)));
}

namespace {

// ---- By nature

// Fire, ice or thunder, as the intParam says.
bool isOfItsNature(const KorImpact& buff, const KorDamage& wd) {
    return wd.nature != SkillNature::normal && static_cast<int32_t>(wd.nature) == buff.cfg(intParam);
}

template <int32_t sign> struct NatureTaken : KorBuffImpact {
    void OnNatureDamageSub(DamageStep& s) override {
        if (isOfItsNature(*this, s.wd)) addPercent(s.wd, sign * cfg(rateParam));
    }
};

struct AddNatureDamageBuffImpact : KorBuffImpact {
    void OnNatureDamageAdd(DamageStep& s) override {
        if (isOfItsNature(*this, s.wd))
            s.wd.hp = wrapAdd(s.wd.hp, wrapMul(percent(s.wd.hp, cfg(rateParam)), Overlying()));
    }
};

template <class Base, ParamType rate> struct StrongerThunder : Base {
    void OnNatureDamageAdd(DamageStep& s) override {
        if (s.wd.nature == SkillNature::thunder) Base::addPercent(s.wd, this->cfg(rate));
    }
};

// Scorched.
struct ZhuoXinBuffImpact : ShuXingBuffImpact {
    void OnNatureDamageSub(DamageStep& s) override {
        if (s.wd.nature == SkillNature::fire) s.wd.hp = percent(s.wd.hp, int64_t{100} + cfg(rateParam));
    }
};

// The ice seal: weaker ice, but its hits may freeze.
struct BingFengBuffImpact : KorBuffImpact {
    void OnNatureDamageAdd(DamageStep& s) override {
        if (s.wd.nature == SkillNature::ice) addPercent(s.wd, -cfg(rateParam));
    }
    void OnHitTargetAddBuff(Hurt& h) override {
        if (IsProbability()) soldier->HitTargetOnAddBuff(give(h.target, cfg(buffParam), h.info, NoCause), h);
    }
};

// ---- Dealt

// A block that weakens its holder's own melee blows.
struct GeDangBuffImpact : KorBuffImpact {
    void OnProcessKorDamage(Hurt& h) override {
        KorDamage& wd = h.wd;
        if (wd.HasFlag(KorDamageFlag::dodge) || wd.hp <= 0 || wd.HasFlag(KorDamageFlag::magic) || !wd.attacker) return;
        if (!IsProbability() || (h.skill && h.skill->cfg(rangeParam) > 1) || wd.attacker->AttackRange > 1) return;
        wd.hp = std::max(1, percent(wd.hp, int64_t{100} - sum(rateParam)));
        wd.SetFlag(KorDamageFlag::gedang);
    }
};

// From another dimension: each damage by chance between two rates.
struct YiCiYuanBuffImpact : ShuXingBuffImpact {
    void OnDamageAdd(DamageStep& s) override {
        s.wd.hp = percent(s.wd.hp, combat().Random(cfg(intParam), cfg(rateParam)));
    }
};

// Attacks on the poisoned.
struct DuXinBuffImpact : KorBuffImpact {
    void OnDamageAdd(DamageStep& s) override {
        const KorSoldier* target = s.wd.targeter;
        if (s.wd.HasFlag(KorDamageFlag2::normalAttack) && target && !target->IsDie() &&
            target->HasBuff(BuffType::ZhongDu))
            addPercent(s.wd, cfg(rateParam));
    }
};

// Pursuit: true damage on plain attacks, more at close quarters.
struct ZhuiJiaDamageBuffImpact : FighterBuff {
    void ZhenShiDamageAdd(DamageStep& s) override {
        if (!s.wd.HasFlag(KorDamageFlag2::putongAttack)) return;
        int32_t rate = cfg(rateParam);
        if (soldier->GetDistance(s.wd.targeter) == 1) rate = wrapAdd(rate, percent(rate, cfg(countParam)));
        s.trueDamage = wrapAdd(s.trueDamage, percent(soldier->GetProperty(PropertyType::PhysicalAttack), rate));
    }
};

// Cards played on its holder may fail.
template <class Base> struct Fumbling : Base {
    int32_t UseSkillMayFail() override { return this->cfg(rateParam); }
};

// ---- Taken

// Against ranged attackers.
template <class Base, bool damageOnly> struct Barrier : Base {
    void OnAttackRangeDamageSub(DamageStep& s) override {
        if (s.wd.attacker && s.wd.attacker->AttackRange > 1 && (!damageOnly || s.wd.hp > 0))
            s.wd.hp = percent(s.wd.hp, int64_t{100} - this->cfg(rateParam));
    }
};

struct DamageSubBuffImpact : KorBuffImpact {
    void OnDamageSub(DamageStep& s) override { addPercent(s.wd, wrapMul(-Overlying(), cfg(rateParam))); }
    void OnYiChangDamageSub(DamageStep& s) override { addPercent(s.wd, wrapMul(-Overlying(), cfg(intParam))); }
};

// Splits a part off before the damage sets out. That part comes back past the holder's other reductions. The server does
// the same.
struct PercentDamageSubBuffImplement : FighterBuff {
    void actionSoldierBeforeOnDamage(DamageStep& s) override {
        if (s.wd.targeter == soldier && !soldier->IsDie() && s.wd.hp > 0 && !s.wd.HasFlag(KorDamageFlag::yichang))
            addPercent(s.wd, -cfg(rateParam));
    }
};

// Demons take more.
struct MoHunBuffImpact : KorBuffImpact {
    void OnDamageSub(DamageStep& s) override {
        if (s.wd.targeter && s.wd.targeter->IsCareerRace(CareerRace::emo)) addPercent(s.wd, cfg(rateParam));
    }
};

struct BeZhongDuDamageUpBuffImpact : ShuXingBuffImpact {
    void OnYiChangDamageSub(DamageStep& s) override {
        if (s.wd.HasFlag(KorDamageFlag2::zhongdu)) addPercent(s.wd, cfg(rateParam));
    }
};

// One career of the side takes less from another.
struct CareerDamageSubBuffImpact : KorBuffImpact {
    void OnCareerDamageSub(DamageStep& s) override {
        auto is = [this](const KorSoldier* who, ParamType career) {
            return who && who->IsCareerRace(static_cast<CareerRace>(cfg(career)));
        };
        if (is(s.wd.targeter, intParam) && is(s.wd.attacker, rangeParam)) addPercent(s.wd, -cfg(rateParam));
    }
};

// ---- Bonds of a side

// What abilities do to its envoys, and further to those that are wandering souls.
struct YouHunJiBanBuffImpact : KorBuffImpact {
    void OnSkillAbilityDamageSub(DamageStep& s) override {
        const KorSoldier* target = s.wd.targeter;
        if (s.ability && target && target->IsCareerRace(CareerRace::shizhe))
            addPercent(s.wd, wrapAdd(cfg(intParam), target->IsCareerRace(CareerRace::youhun) ? cfg(rateParam) : 0));
    }
};

// Helps one career of the side, by which half of the grid the attacker or the target stands in.
using Party = KorSoldier* KorDamage::*;
struct HalfBond : ShuXingBuffImpact {
    bool holds(const KorSoldier* member, const KorSoldier* located, bool inOwnHalf) {
        CareerRace career = EffectCareer();
        if (!member || !located || (career != CareerRace::None && !member->IsCareerRace(career))) return false;
        bool left = located->MapPos() < combat().mapRowCount * combat().mapColCount / 2;
        return (left == side()->isLeft) == inOwnHalf;
    }
};
template <Party located> struct AttackBond : HalfBond {
    void OnDamageAdd(DamageStep& s) override {
        if (holds(s.wd.attacker, s.wd.*located, true)) addPercent(s.wd, cfg(rateParam));
    }
};
template <Party located, bool inOwnHalf> struct DefenceBond : HalfBond {
    void OnDamageSub(DamageStep& s) override {
        if (holds(s.wd.targeter, s.wd.*located, inOwnHalf)) addPercent(s.wd, -cfg(rateParam));
    }
};

}  // namespace

void addDamageBuffs(Registry& r) {
    r.add<AddChunCuiBuffImpact>(BuffType::AddChunCui);
    r.add<AddPropertyByOtherBuffImpact>(BuffType::AddPropertyByOther);
    r.add<NatureTaken<-1>>(BuffType::ReduceNatureDamage);
    r.add<NatureTaken<+1>>(BuffType::SubNatureDamage);  // a weakness, for all its name
    r.add<AddNatureDamageBuffImpact>(BuffType::AddNatureDamage);
    r.add<StrongerThunder<ShuXingBuffImpact, rateParam>>(BuffType::AddThunderDamage);
    r.add<StrongerThunder<KorBuffImpact, intParam>>(BuffType::ThunderArea);
    r.add<ZhuoXinBuffImpact>(BuffType::ZhuoXin);
    r.add<BingFengBuffImpact>(BuffType::BingFeng);
    r.add<GeDangBuffImpact>(BuffType::GeDang);
    r.add<YiCiYuanBuffImpact>(BuffType::YiCiYuan);
    r.add<DuXinBuffImpact>(BuffType::DuXin);
    r.add<ZhuiJiaDamageBuffImpact>(BuffType::ZhuiJiaDamage);
    r.add<Fumbling<KorBuffImpact>>(BuffType::UseSkillMayFail);
    r.add<Fumbling<ShuXingBuffImpact>>(BuffType::Blind);
    r.add<Barrier<KorBuffImpact, false>>(BuffType::PingZhang);
    r.add<Barrier<ShuXingBuffImpact, true>>(BuffType::MagicShield);
    r.add<Barrier<KorBuffImpact, true>>(BuffType::CangQiong);
    r.add<DamageSubBuffImpact>(BuffType::DamageSub);
    r.add<PercentDamageSubBuffImplement>(BuffType::PercentDamageSub);
    r.add<MoHunBuffImpact>(BuffType::MoHun);
    r.add<BeZhongDuDamageUpBuffImpact>(BuffType::BeZhongDuDamageUp);
    r.add<CareerDamageSubBuffImpact>(BuffType::CareerDamageSub);
    r.add<YouHunJiBanBuffImpact>(BuffType::YouHunJiBan);
    r.add<AttackBond<&KorDamage::attacker>>(BuffType::JianShiJiBan);
    r.add<AttackBond<&KorDamage::targeter>>(BuffType::SheShouJiBan);
    r.add<DefenceBond<&KorDamage::targeter, true>>(BuffType::CiKeJiBan);
    r.add<DefenceBond<&KorDamage::attacker, true>>(BuffType::FaShiJiBan);
    r.add<DefenceBond<&KorDamage::attacker, false>>(BuffType::ShuShiJiBan);
}

}  // namespace Korvane
