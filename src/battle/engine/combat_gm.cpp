/*
 * Debug builds can force a buff or an hp change on one fighter, or on the living of its side,
 * during the card phase. The changes go into an action round record, which the host is told as the
 * play of a blank card, so it needs no message of its own. A result is told only after that
 * record.
 */
#ifndef NDEBUG
#include "battle/engine/combat.h"

namespace Korvane {

void KorCombat::GMTest(int64_t soldierID, int32_t buffID, int32_t hpRate, int32_t teamBuffID, int32_t teamHpRate) {
    KorSoldier* one = FindSoldier(soldierID);
    if (combatStage != KorCombatSatge::useSkill || winResult != KorResult::none || !one) return;
    Control call(*this);
    JudgeCombatResult(false);
    Rounds rounds(records);
    KorRoundInfo& info = *rounds.add(&newRound(nullptr, KorRoundInfoType::actionRound));
    auto each = [&](bool all, auto change) {
        if (!all) return change(one);
        const Soldiers& side = one->side()->soldiers;
        for (int32_t i = 0; i < side.size(); ++i)
            if (!side[i]->IsDie()) change(side[i]);
    };
    // The team value wins: with buffID 7 and teamBuffID 9 only buff 9 is added, to the whole side.
    if (int32_t buff = teamBuffID ? teamBuffID : buffID)
        each(teamBuffID, [&](KorSoldier* s) {
            KorDamage& wd = info.add(s);
            KorBuffImpact* made = s->AddBuff(nullptr, buff, 1, &wd, nullptr, info);
            if (made && !teamBuffID && made->GetParam(intParam) < wd.hp) made->SetParam(intParam, wd.hp);
        });
    if (int32_t rate = teamHpRate ? teamHpRate : hpRate)
        each(teamHpRate, [&](KorSoldier* s) {
            KorDamage& wd = info.make(s);
            wd.hp = percent(s->MaxHp(), rate);
            if (rate > 0)
                s->OnDamage(wd, info);
            else
                s->OnRecovery(wd, info);
        });
    // Static because the card keeps a pointer to it.
    static const KorSkillData none;
    KorSkillImpact* card = arena.make<KorSkillImpact>();
    card->skillData = &none;
    tellHost(&KorListener::actionUseSkill, *this, *card, *one->player(), rounds);
    if (winResult != KorResult::none) tellHost(&KorListener::actionCombatResult, *this);
}

}  // namespace Korvane
#endif
