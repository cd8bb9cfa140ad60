// Buffs of those who are not quite alive, not quite there, not quite themselves, or not dead for good.
#pragma once
#include "battle/effects/buffs/attribute_buffs.h"

namespace Korvane {

// An egg. When it runs out the egg is gone and the fighter that laid it stands in its place.
struct BugEggBuffImpact : FighterStatsBuff {
    KorSoldier* target = nullptr;

    bool ProhibitUseSkill() override { return true; }
    void OnDamageSub(DamageStep& s) override { s.wd.hp = percent(s.wd.hp, cfg(intParam)); }
    void OnBuffRound(KorDamage&, KorBaseInfo& info) override;
};

// Its holder has another's shape until it runs out.
struct TransformingBuffImpact : FighterBuff {
    KorSoldier* targetSoldier = nullptr;  // keeps the holder's own identity

    bool CanAddBuff(BuffGate& g) override { return g.buff.buffType != BuffType::Transforming; }
    void OnBuffRound(KorDamage&, KorBaseInfo& info) override;
};

// One of two sons. It brings its brother back; when both are dead, their master returns or inherits.
struct DoubleAliveBuffImpact : FighterStatsBuff {
    KorSoldier* doubleAliveSoldier = nullptr;
    KorSoldier* master = nullptr;
    int32_t awake = 0;
    const KorSkillData* data = nullptr;  // awake: the card that a revival brings

    void OnCombatSoldierDie(Death& d) override;
    void OnExitRound(KorRoundInfo& info) override;
    void OnDie(Death& d) override;
};

// Fallen elves that may come back: no clones, no summons.
Soldiers fallenElves(const KorTeam& side);

// Brings back as many of them as the buff says, beside an elf that gathers spirits or anywhere. `reviver` names who
// does it for each; it may name a new place to gather at.
void reviveElves(KorBuffImpact& spiritTime, KorBaseInfo& info, Func<KorSoldier*(KorSoldier*& gatherer)> reviver);

}  // namespace Korvane
