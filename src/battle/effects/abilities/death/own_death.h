// Abilities that answer their holder's death.
#pragma once
#include "battle/effects/abilities/passive_ability.h"

namespace Korvane {

// The wandering soul: every few rounds it leaves its body and hands its player a card, which its death takes back.
// Run-time countParam: round ends until the first time; intParam: until the next.
struct YouHunAbilityImpact : PassiveAbility {
    static constexpr AbilityType type = AbilityType::YouHun;

    void ResetRound() { run(intParam) = 0; }  // it wanders again at the next round's end
    void RemoveBuff(KorBaseInfo& info);       // back in its body

    void OnInit() override { run(countParam) = cfg(rateParam); }
    void OnExitRound(KorRoundInfo& info) override;
    void OnDie(Death& d) override;

private:
    void DoSomething(KorBaseInfo& info);
    void handOutCard(KorBaseInfo& info);
};

}  // namespace Korvane
