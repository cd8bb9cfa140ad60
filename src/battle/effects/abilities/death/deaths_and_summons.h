// Abilities that watch others die and come.
#pragma once
#include "battle/effects/abilities/passive_ability.h"

namespace Korvane {

// The spider queen: a stack of the buff of rateParam for each spider of her side, dead ones too.
struct NvWangAbilityImpact : PassiveAbility {
    static constexpr AbilityType type = AbilityType::NvWang;

    void NvWang(KorBaseInfo& info);  // she has summoned

    void OnEnterRound(KorRoundInfo& info) override { countSpiders(info); }
    void OnExitRound(KorRoundInfo& info) override { countSpiders(info); }
    void OnCombatSoldierDie(Death& d) override { countSpiders(d.info); }
    void actionSoldierEnterBattle(Spawn& s) override { countSpiders(s.info); }
    void actionSoldierUseSkill(CardPlay& p) override;

private:
    void countSpiders(KorBaseInfo& info);
};

}  // namespace Korvane
