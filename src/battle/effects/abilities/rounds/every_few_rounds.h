// Abilities that act as a round begins or ends, and then rest for some rounds.
#pragma once
#include "battle/effects/abilities/passive_ability.h"

namespace Korvane {

// Acts at the first call it gets. The run-time intParam is what is left of its rest.
struct XRoundAbility : PassiveAbility {
    virtual bool DoSomething(KorBaseInfo& info) = 0;  // false: it tries again next time

protected:
    void countRound(KorBaseInfo& info);
};
struct EnterXRoundAbility : XRoundAbility {
    void OnEnterRound(KorRoundInfo& info) override { countRound(info); }
};
struct ExitXRoundAbility : XRoundAbility {
    void OnExitRound(KorRoundInfo& info) override { countRound(info); }
};

// Grows; grown up, its explosion reaches farther.
struct GetBiggerAbilityImpact : EnterXRoundAbility {
    static constexpr AbilityType type = AbilityType::GetBigger;
    int32_t ZiBaoExRange = 0;

    bool DoSomething(KorBaseInfo& info) override;
};

// May curse a random enemy every round.
struct TurnAddBuffRandomAbilityImpact : PassiveAbility {
    void DoEffect(KorBaseInfo& info);
    void OnEnterRound(KorRoundInfo& info) override;

protected:
    void curse(KorSoldier* enemy, KorBaseInfo& info);
};

}  // namespace Korvane
