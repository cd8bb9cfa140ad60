// Buffs that keep a state through a round, or act for many fighters at once.
#pragma once
#include "battle/effects/buffs/attribute_buffs.h"

namespace Korvane {

// Lone wolf: a buff for each warrior of the side that has no other warrior near.
struct DuLangBuffImpact : KorBuffImpact {
    void OperaBuff(KorBaseInfo& info);

    void OnEnterRound(KorRoundInfo& info) override { OperaBuff(info); }
    void OnCombatSoldierDie(Death& d) override { OperaBuff(d.info); }
    void actionSoldierMove(Move& m) override { OperaBuff(m.info); }
    void actionSoldierEnterBattle(Spawn& s) override { OperaBuff(s.info); }
};

// A demon's hit on the marked is followed by a magic one, stronger with each stack. One stack fades every round.
struct DemonMarkBuffImpact : FighterBuff {
    KorAbilityImpact* ability = nullptr;  // that marked it last

    void OnAfterBeHurt(Hurt& h) override;
    void OnExitRound(KorRoundInfo& info) override { take(soldier, BuffID(), info, After | NoAttacker, 1); }
};

// What the side's spirit cards remember until the round ends.
struct YouHunTeamBuffImpact : KorBuffImpact {
    KorSoldier* lastTarget = nullptr;
    int32_t lastPos = -1;  // where the last spirit came from

    void OnExitRound(KorRoundInfo&) override { lastTarget = nullptr, lastPos = -1; }
};

inline constexpr int32_t usualLimitPerRound = 3;

// How many heals its holder may still give in this round.
struct JieZhenCountBuffImpact : KorBuffImpact {
    int32_t Count = usualLimitPerRound;

    bool CanJieZhen() const { return Count > 0; }
    void OnInit() override { Count = cfg(countParam) != 0 ? cfg(countParam) : usualLimitPerRound; }
    void OnExitRound(KorRoundInfo&) override { OnInit(); }
};

// Its holder is a wind: it blows along the line with the most enemies and hurts them with the card that made it.
struct WindBuffImpact : FighterStatsBuff {
    KorSkillImpact* skill = nullptr;

    void DoEffect(KorSkillImpact* card, KorBaseInfo& info);
    void actionOnExitRound(KorRoundInfo& info) override;

private:
    KorBaseInfo& DoFly(KorBaseInfo& info, int32_t rate);  // answers the record of its last move
    KorBaseInfo& gust(int32_t over, const Soldiers& victims, int32_t rate, KorBaseInfo& info, Func<int32_t()> rest);
};

}  // namespace Korvane
