// Abilities that act when their holder moves, by its own will or not.
#pragma once
#include "battle/effects/abilities/passive_ability.h"

namespace Korvane {

// The tide rises with each cell it moves, and with each enemy it knocks back.
struct ShuiShengAbilityImpact : PassiveAbility {
    static constexpr AbilityType type = AbilityType::ShuiSheng;

    void ShuiSheng(KorBaseInfo& info, int32_t stacks = 1) { give(soldier, cfg(buffParam), info, NoAttacker, stacks); }
    void OnMove(Move& m) override {
        if (int32_t cells = cellsMoved(m)) ShuiSheng(m.info, cells);
    }
};

}  // namespace Korvane
