// Buffs that act when their holder attacks, hits or kills.
#pragma once
#include "battle/effects/buffs/attribute_buffs.h"

namespace Korvane {

// The empress heals her subject at each of its critical hits.
struct FemaleEmperorBuffImpact : FighterStatsBuff {
    KorSoldier* emperor = nullptr;

    void OnCrit(Hurt& h) override;
};

}  // namespace Korvane
