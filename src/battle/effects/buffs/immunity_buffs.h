// Who refuses whom.
#pragma once
#include "battle/effects/buffs/attribute_buffs.h"
#include "battle/engine/rules.h"

namespace Korvane {

inline bool isOneOf(const BuffGate& g, std::initializer_list<BuffType> types) {
    return std::find(types.begin(), types.end(), g.buff.buffType) != types.end();
}

// Poison, burn, freeze and petrify keep each other out.
inline bool isRivalStatus(const BuffGate& g, BuffType held) {
    return g.buff.buffType != held && IsSingleBuff(g.buff.buffType);
}

// Warmth: against freezing and ice, `count` times over.
struct ReduceZhuoShaoRateBuffImpact : KorBuffImpact {
    int32_t count = 0;  // set by the aura that gives it

    bool CanAddBuff(BuffGate& g) override;
    void OnNatureDamageSub(DamageStep& s) override;
};

}  // namespace Korvane
