// Listens to a battle and hands each callback on as its message:
//     struct Sender : BattleReporter<Sender> { template <class Ack> void Report(const Ack& ack) { send(ack); } };
// The result comes once, and nothing of the battle's course after it.
#pragma once
#include "battle/engine/api.h"
#include "battle/play/records/battle_acks.h"

namespace game {

template <class Receiver> class BattleReporter : public Korvane::KorListener {
public:
    using KorCombat = Korvane::KorCombat;
    using KorPlayer = Korvane::KorPlayer;
    using KorTeam = Korvane::KorTeam;
    using Rounds = Korvane::Rounds;

    void actionStartCombat(KorCombat& combat) override { course(NFMsg::KorCombatStartAck{combat.combatID}); }
    void actionTurnRound(KorCombat& combat, KorTeam& side, const Korvane::Cards& drawn,
                         const Korvane::List<Korvane::KorAttrChange>& changes) override {
        course(NewKorTurnRoundAck(combat, side, drawn, changes));
    }
    void actionGetSkillRound(KorCombat& combat, KorTeam& side, const Rounds& rounds) override {
        course(NewKorGetSkillRoundAck(combat, side, rounds));
    }
    void actionUseSkill(KorCombat& combat, Korvane::KorSkillImpact& card, KorPlayer& player,
                        const Rounds& rounds) override {
        course(NewKorUseSkillAck(combat, card, player, rounds));
    }
    void actionSkillRound(KorCombat& combat, KorPlayer& player, const Rounds& rounds) override {
        course(NewKorSkillRoundAck(combat, player, rounds));
    }
    void actionCombatRound(KorCombat& combat, const Rounds& rounds) override {
        course(NewKorCombatRoundAck(combat, rounds));
    }
    // When a spirit card decides the battle, the engine goes on with the round and reports a second time.
    void actionCombatResult(KorCombat& combat) override {
        if (!std::exchange(decided_, true)) report(NewKorCombatResultAck(combat));
    }

    void actionAotoChange(KorCombat& combat, KorPlayer& player, bool on) override {
        report(NewKorAotoAck(combat, player, on));
    }
    void actionSoldierInfo(KorCombat& combat, int64_t, Korvane::KorSoldier& soldier) override {
        report(NewKorSoldierAck(combat, soldier));
    }
    void actionSoldierPropertyInfo(KorCombat& combat, int64_t, Korvane::KorSoldier& soldier) override {
        report(NewKorSoldierPropertyAck(combat, soldier));
    }
    void actionAllSkillInfo(KorCombat& combat, KorTeam& side) override { report(NewTeamSkillAck(combat, side)); }
    void actionUseSkillTips(KorCombat& combat, KorTeam& side, Korvane::UseSkillFailedType reason) override {
        report(NewKorUseSkillTipAck(combat, side, reason));
    }

private:
    template <class Ack> void report(const Ack& ack) { static_cast<Receiver*>(this)->Report(ack); }
    template <class Ack> void course(const Ack& ack) {
        if (!decided_) report(ack);
    }
    bool decided_ = false;
};

}  // namespace game
