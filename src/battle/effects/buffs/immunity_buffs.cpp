// Buffs that keep other buffs off their holder.
#include "battle/effects/buffs/immunity_buffs.h"

namespace Korvane {
namespace {

// The answer to a buff; a refusal shows as "immune".
bool immuneIf(bool refused, BuffGate& g) {
    if (refused && g.wd) g.wd->SetFlag(KorDamageFlag2::mianyi);
    return !refused;
}

// For what a ward does to itself. When a buff comes silently, nobody sees that either.
KorDamage& wardRecord(BuffGate& g) { return g.wd ? *g.wd : g.info.make(g.soldier); }

constexpr bool isSilence(BuffType type) { return type == BuffType::ChenMo; }

template <class Base, bool refuses(BuffType)> struct ImmuneTo : Base {
    bool CanAddBuff(BuffGate& g) override { return immuneIf(refuses(g.buff.buffType), g); }
};

// Lets in only the classes of a mask.
struct ResistBuffImpact : ShuXingBuffImpact {
    bool CanAddBuff(BuffGate& g) override {
        auto bit = static_cast<uint32_t>(g.buff.negative);
        return bit < 31 && (cfg(intParam) >> bit & 1);
    }
};

struct MianYiStateBuffImpact : ShuXingBuffImpact {
    bool CanAddBuff(BuffGate& g) override { return g.buff.negative != BuffClass::state; }
};

// Cleanses when it comes, then keeps off abnormal statuses (0) or control (1).
struct MianYiBuffImpact : FighterStatsBuff {
    void OnBuffChange(BuffChange& c) override {
        if (c.buff == this) soldier->RemoveBuff(BuffClass::state_negative, c.wd, this, c.info);
    }
    bool CanAddBuff(BuffGate& g) override {
        BuffType type = g.buff.buffType;
        return immuneIf(cfg(intParam) == 0 ? IsYiChangBuffType(type) : cfg(intParam) == 1 && IsControlBuffType(type),
                        g);
    }
};

// Plainness: direct cards can't aim at its holder. It gives way to annihilation.
struct PingFanBuffImpact : FighterBuff {
    bool CanAddBuff(BuffGate& g) override {
        if (g.buff.buffType == BuffType::MinMie) soldier->RemoveBuff(BuffType::PingFan, wardRecord(g), this, g.info);
        return true;
    }
};

// A ward against one negative buff.
struct MianYiOnceBuffBuffImpact : FighterBuff {
    bool CanAddBuff(BuffGate& g) override {
        if (immuneIf(g.buff.negative == BuffClass::state_negative, g)) return true;
        soldier->RemoveBuff(BuffID(), -1, wardRecord(g), nullptr, g.info);
        return false;
    }
};

// No negative buff twice in a round.
struct NoSameNegativeBuffBuffImpact : KorBuffImpact {
    List<int32_t> buffs;

    void OnInit() override { buffs = List<int32_t>(combat().memory()); }
    void OnExitRound(KorRoundInfo&) override { buffs.clear(); }
    void OnBuffChange(BuffChange& c) override {
        if (c.isAdd && c.buff->buffClass() == BuffClass::state_negative) buffs.add(c.buff->BuffID());
    }
    bool CanAddBuff(BuffGate& g) override { return immuneIf(buffs.has(g.buff.configID), g); }
};

}  // namespace

bool ReduceZhuoShaoRateBuffImpact::CanAddBuff(BuffGate& g) {
    return immuneIf(g.buff.buffType == BuffType::BingDong && IsProbabilityParam(wrapMul(count, cfg(rateParam))), g);
}

void ReduceZhuoShaoRateBuffImpact::OnNatureDamageSub(DamageStep& s) {
    if (s.wd.nature == SkillNature::ice) s.wd.hp = wrapSub(s.wd.hp, wrapMul(percent(s.wd.hp, cfg(intParam)), count));
}

void addImmunityBuffs(Registry& r) {
    r.add<ImmuneTo<ShuXingBuffImpact, IsYiChangBuffType>>(BuffType::BiHu);
    r.add<ImmuneTo<KorBuffImpact, IsYiChangBuffType>>(BuffType::FouDing);
    r.add<ImmuneTo<KorBuffImpact, isSilence>>(BuffType::CanNotAddChenMo);
    r.add<ResistBuffImpact>(BuffType::Resist);
    r.add<MianYiStateBuffImpact>(BuffType::MianYiState);
    r.add<MianYiBuffImpact>(BuffType::MianYi);
    r.add<PingFanBuffImpact>(BuffType::PingFan);
    r.add<MianYiOnceBuffBuffImpact>(BuffType::MianYiOnceBuff);
    r.add<NoSameNegativeBuffBuffImpact>(BuffType::NoSameNegativeBuff);
    r.add<ReduceZhuoShaoRateBuffImpact>(BuffType::ReduceZhuoShaoRate);
}

}  // namespace Korvane
