// Buffs that answer deaths, newcomers and other buffs, or only the engine's questions.
#pragma once
#include "battle/effects/buffs/attribute_buffs.h"

namespace Korvane {

// Of a side: by chance a death is a linked soul's, and abilities that count deaths pass over it.
struct MachanicsBuffImpact : ShuXingBuffImpact {
    bool canLianHun = true;  // false from that verdict until the sides have heard of the death

    bool CanLianHun(Death& d) override;
    void OnCombatSoldierDie(Death&) override { canLianHun = true; }
};

}  // namespace Korvane
