// Abilities that keep buffs off their holder.
#include "battle/effects/abilities/passive_ability.h"

namespace Korvane {
namespace {

template <BuffType refused> struct ImmuneAbility : PassiveAbility {
    bool CanAddBuff(BuffGate& g) override { return g.buff.buffType != refused || refuse(g); }
};
struct CanNotAddChenMoAbilityImpact : ImmuneAbility<BuffType::ChenMo> {};
struct BingShiAbilityImpact : ImmuneAbility<BuffType::BingDong> {};
struct MianYiMinMieAbilityImpact : ImmuneAbility<BuffType::MinMie> {};

// Dragon wings: never stunned, and nothing shows it.
struct LongYiAbilityImpact : PassiveAbility {
    bool CanAddBuff(BuffGate& g) override { return g.buff.buffType != BuffType::XuanYun; }
};

// Against all statuses (intParam 0), or those that take control (1).
struct MianYiAbilityImpact : PassiveAbility {
    bool CanAddBuff(BuffGate& g) override {
        BuffType type = g.buff.buffType;
        bool immune =
            (cfg(intParam) == 0 && IsYiChangBuffType(type)) || (cfg(intParam) == 1 && IsControlBuffType(type));
        return !immune || refuse(g);
    }
};

// The first few statuses of a battle bounce off.
struct MianYiYiChangBuffAbilityImpact : PassiveAbility {
    virtual bool holds() { return true; }

    bool CanAddBuff(BuffGate& g) override {
        if (!IsYiChangBuffType(g.buff.buffType) || run(countParam) >= cfg(countParam) || !holds()) return true;
        ++run(countParam);
        return refuse(g);
    }
};

// The same, but only the first for certain.
struct ManHuangTwoAbilityImpact : MianYiYiChangBuffAbilityImpact {
    bool holds() override { return run(countParam) == 0 || IsProbability(); }
};

// In fire no buff reaches it, not even a good one.
struct FireMianYiStateAbilityImpact : PassiveAbility {
    bool CanAddBuff(BuffGate& g) override { return !standsOn(soldier, KorMapGirdType::fire) || refuse(g); }
};

}  // namespace

void addImmunityAbilities(Registry& r) {
    r.add<CanNotAddChenMoAbilityImpact>(AbilityType::CanNotAddChenMo);
    r.add<BingShiAbilityImpact>(AbilityType::BingShi);
    r.add<MianYiMinMieAbilityImpact>(AbilityType::MianYiMinMie);
    r.add<LongYiAbilityImpact>(AbilityType::LongYi);
    r.add<MianYiAbilityImpact>(AbilityType::MianYi);
    r.add<MianYiYiChangBuffAbilityImpact>(AbilityType::MianYiYiChangBuff);
    r.add<ManHuangTwoAbilityImpact>(AbilityType::ManHuangTwo);
    r.add<FireMianYiStateAbilityImpact>(AbilityType::FireMianYiState);
}

}  // namespace Korvane
