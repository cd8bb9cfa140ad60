// Buffs that change stats. Most buffs do, beside what else they are for.
#pragma once
#include "battle/engine/combat.h"

namespace Korvane {

struct ShuXingBuffImpact : KorBuffImpact {
    void OnInit() override { OnUpdateOverlying(); }
    static constexpr bool forCareer = true;
    void OnUpdateOverlying() override;  // as many times the configured stats as there are stacks
};

// Buffs that act through their holder, without stats and with them.
using FighterBuff = OnFighter<KorBuffImpact>;
using FighterStatsBuff = OnFighter<ShuXingBuffImpact>;

// Of the revival abilities: who has already been given up for another.
struct LunHuiTeamBuffImpact : KorBuffImpact {
    Soldiers targets;

    void OnInit() override { targets = Soldiers(combat().memory()); }
    void AddTarget(KorSoldier* s) { targets.add(s); }
    bool Contains(KorSoldier* s) const { return targets.has(s); }
};

struct LongJiBanBuffImpact : ShuXingBuffImpact {
    int32_t ReduceRound() const { return cfg(rateParam); }  // what dragons act every so many rounds, they do sooner
};

}  // namespace Korvane
