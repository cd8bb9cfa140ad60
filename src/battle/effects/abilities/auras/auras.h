// Auras keep a buff on everyone of a camp who stands within an area around their holder.
#pragma once
#include "battle/effects/abilities/passive_ability.h"
#include "battle/effects/aura.h"

namespace Korvane {

struct GuangHuanAbilityImpact : PassiveAbility {
    Soldiers mBuffers;  // who has the buff from this aura

    virtual int32_t AddBuffOverlying() { return 1; }
    virtual SoldierCamp GetCamp() { return static_cast<SoldierCamp>(cfg(intParam)); }
    virtual Soldiers GetTargets(int32_t range, SoldierCamp camp);
    void RefreshBuff(KorBaseInfo& info) override;      // gives and takes the difference
    void RemoveAllBuffer(KorBaseInfo& info) override;  // takes it from all

    bool IsGuangHuanAbility() override { return true; }
    void OnInit() override { mBuffers = Soldiers(combat().memory()); }
    void AfterStartCombat() override { RefreshBuff(combat().noRecord()); }
    void OnBeforeEnterRound(KorRoundInfo& info) override { RefreshBuff(info); }
    void OnDie(Death& d) override { RemoveAllBuffer(d.info); }
    void OnCombatSoldierDie(Death& d) override { RefreshBuff(d.info); }
    void actionSoldierMove(Move& m) override { RefreshBuff(m.info); }
    void actionSoldierEnterBattle(Spawn& s) override { RefreshBuff(s.info); }
    void actionSoldierFuHuoClearBuff(KorSoldier*, KorBaseInfo& info) override;

protected:
    // The steps of a refresh, for auras that vary them. Each fighter touched has one record.
    virtual Soldiers receivers();  // the targets without the holder, if so configured, and of the configured race
    virtual void grant(KorDamage& wd, KorBaseInfo& info) { giveInto(wd, cfg(buffParam), info, {}, AddBuffOverlying()); }
    virtual void release(KorDamage& wd, KorBaseInfo& info) { strip(wd, cfg(buffParam), info); }  // it has left the area
    virtual void withdraw(KorBaseInfo& info) { RemoveAllBuffer(info); }                          // the aura has stopped

    Soldiers refreshReceivers(KorBaseInfo& info);  // answers them
    Soldiers candidates() { return GetTargets(cfg(rangeParam), GetCamp()); }
    Soldiers perhapsWithoutHolder(Soldiers list);
    static void strip(KorDamage& wd, int32_t buffID, KorBaseInfo& info, int32_t count = -1);
};

}  // namespace Korvane
