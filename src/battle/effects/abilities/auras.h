// Auras keep a buff on everyone of a camp who stands within an area around their holder.
#pragma once
#include "battle/engine/combat.h"

namespace Korvane {

struct GuangHuanAbilityImpact : KorAbilityImpact {
    Soldiers mBuffers;  // who has the buff from this aura

    virtual int32_t AddBuffOverlying() { return 1; }
    virtual SoldierCamp GetCamp() { return static_cast<SoldierCamp>(cfg(intParam)); }
    virtual Soldiers GetTargets(int32_t range, SoldierCamp camp);
    void RefreshBuff(KorBaseInfo& info) override;      // gives and takes the difference
    void RemoveAllBuffer(KorBaseInfo& info) override;  // takes it from all

    bool IsGuangHuanAbility() override { return true; }
    void OnInit() override { mBuffers = Soldiers(combat().memory()); }
    void AfterStartCombat() override { RefreshBuff(combat().offRecord()); }
    void OnBeforeEnterRound(KorRoundInfo& info) override { RefreshBuff(info); }
    void OnDie(Death& d) override { RemoveAllBuffer(d.info); }
    void OnCombatSoldierDie(Death& d) override { RefreshBuff(d.info); }
    void actionSoldierMove(Move& m) override { RefreshBuff(m.info); }
    void actionSoldierEnterBattle(Spawn& s) override { RefreshBuff(s.info); }
    void actionSoldierFuHuoClearBuff(KorSoldier*, KorBaseInfo& info) override;
};

}  // namespace Korvane
