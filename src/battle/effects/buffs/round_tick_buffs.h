// Buffs that act when a round begins or ends.
#pragma once
#include "battle/effects/buffs/attribute_buffs.h"

namespace Korvane {

// Every round, each stack costs a share of the most HP.
template <class Base> struct Withering : OnFighter<Base> {
    void OnEnterRound(KorRoundInfo& info) override {
        if (!this->soldier->IsDie()) wither(info);
    }

protected:
    void wither(KorBaseInfo& info) {
        int32_t each = percent(this->soldier->MaxHp(), this->cfg(rateParam));
        this->harm(this->soldier, wrapMul(each, this->Overlying()), info, this->mCreater);
    }
};

// Parasite.
struct JiShengBuffImpact : Withering<ShuXingBuffImpact> {
    void CalculationJiShengDamage(KorBaseInfo& info) { wither(info); }
};

// Bleeding: at every round and every move. Who opens the wound sets its depth, the run-time intParam.
struct LiuXueBuffBuffImpact : FighterBuff {
    void OnAttack(KorBaseInfo& info, bool isMove);  // bleeds once
    void OnEnterRound(KorRoundInfo& info) override { OnAttack(info, false); }
    void OnMove(Move& m) override { OnAttack(m.info, true); }
};

// A wound bleeds as much as the heaviest hit on it. Null: it was refused.
inline void deepenWound(KorBuffImpact* wound, int32_t amount) {
    if (wound && wound->run(intParam) < amount) wound->run(intParam) = amount;
}

// Acts in the first round it sees, and again each time it has waited `intParam` rounds.
struct XRoundBuff : KorBuffImpact {
    virtual void DoSomething(KorBaseInfo& info) = 0;

protected:
    void countRound(KorBaseInfo& info);
};
struct EnterXRoundBuff : XRoundBuff {
    void OnEnterRound(KorRoundInfo& info) override { countRound(info); }
};
struct ExitXRoundBuff : XRoundBuff {
    void OnExitRound(KorRoundInfo& info) override { countRound(info); }
};

}  // namespace Korvane
