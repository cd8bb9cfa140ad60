// Buffs that take something away: the turn, cards, walking, being moved, being seen.
#include "battle/effects/buffs/attribute_buffs.h"
#include "battle/engine/rules.h"

namespace Korvane {
namespace {

bool isOneOf(BuffType type, std::initializer_list<BuffType> list) {
    return std::find(list.begin(), list.end(), type) != list.end();
}

// Paralysis.
struct MaBiBuffImpact : KorBuffImpact {
    bool ProhibitWalk() override { return true; }
};

// Stun.
struct XuanYunBuffImpact : KorBuffImpact {
    bool ProhibitGoTurn() override { return true; }
    bool ProhibitUseSkill() override { return true; }
    bool ProhibitWalk() override { return true; }
    bool CanAddBuff(BuffGate& g) override { return !isOneOf(g.buff.buffType, {BuffType::HunLuan, BuffType::ChenMo}); }
};

// Silence.
struct ChenMoBuffImpact : ShuXingBuffImpact {
    bool ProhibitUseSkill() override { return true; }
    bool CanAddBuff(BuffGate& g) override { return !isOneOf(g.buff.buffType, {BuffType::XuanYun, BuffType::HunLuan}); }
};

// Confusion: the holder attacks its own side.
struct HunLuanBuffImpact : KorBuffImpact {
    bool ProhibitUseSkill() override { return true; }
    bool CanAddBuff(BuffGate& g) override { return !isOneOf(g.buff.buffType, {BuffType::XuanYun, BuffType::ChenMo}); }
};

// Stealth. The first attack costs its stats.
struct YinShenBuffImpact : ShuXingBuffImpact {
    bool IsYinShen() override { return true; }
    bool CanAddBuff(BuffGate& g) override { return !IsSingleBuff(g.buff.buffType); }
    void OnEndAttack(Attack&) override { propertySet.Clear(); }
    void OnBuffRound(KorDamage&, KorBaseInfo&) override {
        if (Round() <= 0 && soldier->HasBuff(BuffType::AttackStillYinShen)) SetRound(1);
    }
};

// Freeze. Fire hurts less.
struct BingDongBuffImpact : KorBuffImpact {
    bool ProhibitGoTurn() override { return true; }
    bool ProhibitUseSkill() override { return true; }
    bool ProhibitWalk() override { return true; }
    bool CanAddBuff(BuffGate& g) override {
        return !isOneOf(g.buff.buffType, {BuffType::ZhongDu, BuffType::ZhuoShao, BuffType::ShiHua});
    }
    void OnNatureDamageSub(DamageStep& s) override {
        if (s.wd.nature == SkillNature::fire) s.wd.hp = percent(s.wd.hp, cfg(rateParam));
    }
};

// Petrify.
struct ShiHuaBuffImpact : ShuXingBuffImpact {
    bool ProhibitGoTurn() override { return true; }
    bool ProhibitUseSkill() override { return true; }
    bool ProhibitWalk() override { return true; }
    bool CanAddBuff(BuffGate& g) override {
        return !isOneOf(g.buff.buffType, {BuffType::ZhongDu, BuffType::ZhuoShao, BuffType::BingDong});
    }
};

// Rooted.
struct BuDongBuffImpact : ShuXingBuffImpact {
    bool ProhibitWalk() override { return true; }
    bool ProhibitBeMove() override { return true; }
};

// Annihilation: its abilities rest, and it withers.
struct MinMieBuffImpact : KorBuffImpact {
    bool ProhibitUseSkill() override { return true; }
    void OnEnterRound(KorRoundInfo& info) override {
        if (!soldier->IsDie())
            harm(soldier, wrapMul(percent(soldier->MaxHp(), cfg(rateParam)), Overlying()), info, mCreater);
    }
};

// Cards of the side cost more.
struct AddSkillCostBuffImpact : KorBuffImpact {
    int32_t AddSkillCost() override { return cfg(intParam); }
};

// Bound to the spot.
struct ChanShenBuffImpact : KorBuffImpact {
    bool ProhibitWalk() override { return true; }
};

struct PrisonBuffImpact : KorBuffImpact {
    bool ProhibitAttack() override { return true; }
    bool ProhibitBeMove() override { return true; }
    bool ProhibitWalk() override { return true; }
};

}  // namespace

void addControlBuffs(Registry& r) {
    r.add<MaBiBuffImpact>(BuffType::MaBi);
    r.add<XuanYunBuffImpact>(BuffType::XuanYun);
    r.add<ChenMoBuffImpact>(BuffType::ChenMo);
    r.add<HunLuanBuffImpact>(BuffType::HunLuan);
    r.add<YinShenBuffImpact>(BuffType::YinShen);
    r.add<BingDongBuffImpact>(BuffType::BingDong);
    r.add<ShiHuaBuffImpact>(BuffType::ShiHua);
    r.add<BuDongBuffImpact>(BuffType::BuDong);
    r.add<MinMieBuffImpact>(BuffType::MinMie);
    r.add<AddSkillCostBuffImpact>(BuffType::AddSkillCost);
    r.add<ChanShenBuffImpact>(BuffType::ChanShen);
    r.add<PrisonBuffImpact>(BuffType::Prison);
}

}  // namespace Korvane
