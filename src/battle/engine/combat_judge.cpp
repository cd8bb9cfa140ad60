// Victory, surrender, automatic play.
#include "battle/engine/search.h"

namespace Korvane {

void KorCombat::JudgeCombatResult(bool report) {
    if (winResult != KorResult::none || combatStage == KorCombatSatge::ready) return;
    // With maxTurn 30, round 30 is still judged by who lives; StartUseSkill raises the count to 31
    // and the limit decides.
    if (combatRound > maxTurn)
        judgeLimit();
    else
        judgeLiving();
    if (report && winResult != KorResult::none) tellHost(&KorListener::actionCombatResult, *this);
}

void KorCombat::judgeLimit() {
    if (winType == CombatWinType::turnover) {
        winResult = KorResult::alldie;
        for (const KorTeam* t : teamList)
            if (t->teamID >= 1) {
                winTeamID = t->teamID;
                break;
            }
        return;
    }
    // The larger share of HP left, the dead included, without those that came during the battle.
    int64_t best = -1;
    // Shares are in ten-thousandths: 300 of 900 gives 3333, 250 of 700 gives 3571 and wins. Only a
    // larger share replaces the best, so a tie goes to the earlier team. A side without any max HP
    // gets 0, which still beats the starting -1.
    for (const KorTeam* t : teamList) {
        int64_t hp = 0, most = 0;
        for (const Soldiers* list : {&t->soldiers, &t->utilsSoldiers})
            for (KorSoldier* s : *list)
                if (!s->IsCalled() && !s->IsObstacle()) hp += s->hp, most += s->MaxHp();
        int64_t share = most == 0 ? 0 : hp * 10000 / most;
        if (share > best) best = share, winTeamID = t->teamID;
    }
    winResult = KorResult::turnout;
    if (winTeamID == 0) winTeamID = teamList[0]->teamID;
}

void KorCombat::judgeLiving() {
    // Once both sides were found alive this returns at once, which also skips the sweep of the
    // dead below. Whatever changes who counts must clear the flag, as SoldierLeaveOrEnterCombat
    // does.
    if (judged) return;
    auto counts = [this](const KorSoldier* s) {
        return winType != CombatWinType::killboss || s->soldierType != SoldierType::mob ||
               s->HasSoldierFlag(KorSoldierFlag::boss);
    };
    bool lives[2];
    for (int32_t i : {0, 1}) {
        // Fighters off the grid keep their side in the battle too.
        const Soldiers& away = teamList[i]->utilsSoldiers;
        lives[i] = std::any_of(away.begin(), away.end(), counts);
    }
    eachPlace(*this, Area(*this), teamList[0], SoldierCamp::all, [&](int32_t place) {
        const KorSoldier* s = fighterAt(place);
        // A place packs row and column: if rowBits() were 4, place 37 would be row 2, column 5.
        int32_t row = place >> rowBits();
        if (s->IsDie())  // the dead leave the grid here
            stand(GetKorMapGird(row, place - (row << rowBits())), nullptr);
        else if (counts(s) && !s->HasBuff(BuffType::WangQu) && !s->IsObstacle())
            lives[s->side() == teamList[1]] = true;
    });
    judged = lives[0] && lives[1];
    if (judged) return;
    winResult = KorResult::alldie;
    // The flag serves as index: the second side wins if it lives, otherwise the first, even when
    // nobody is left.
    winTeamID = teamList[lives[1]]->teamID;
}

void KorCombat::GiveUp(int64_t teamID) {
    if (teamID < 1 || !FindTeam(teamID) || winResult != KorResult::none || combatStage == KorCombatSatge::ready) return;
    Control call(*this);
    // Set before the host is told; from here JudgeCombatResult returns early and can't overwrite
    // it.
    winResult = KorResult::giveup;
    if (const KorTeam* other = FindEnemy(teamID)) winTeamID = other->teamID;
    tellHost(&KorListener::actionCombatResult, *this);
}

void KorCombat::SetAoto(int64_t playerID, bool on) {
    KorPlayer* p = FindPlayer(playerID);
    if (!p || p->aoto == on) return;
    Control call(*this);
    p->aoto = on;
    // Switched on in the middle of the player's own turn, the cards are played and the turn is
    // finished at once. The host hears of the switch after all that.
    if (on && combatStage == KorCombatSatge::useSkill && p->winTeam == GetNowUseSkillTeam()) {
        OnAiUseSkill(*p);
        SetUseSkillFinish(playerID);
    }
    tellHost(&KorListener::actionAotoChange, *this, *p, on);
}

void KorCombat::SetOffLine(int64_t playerID, bool offline) {
    KorPlayer* p = FindPlayer(playerID);
    if (!p || p->offline == offline) return;
    Control call(*this);
    p->offline = offline;
    // Coming back needs nothing more. Leaving does the step the current stage expects, so the
    // other players aren't kept waiting.
    if (!offline || winResult != KorResult::none) return;
    // What the battle waits for from this player.
    if (combatStage == KorCombatSatge::ready)
        SetCombatReady(playerID);
    else if (combatStage == KorCombatSatge::round)
        SetRoundFinish(playerID);
    else if (p->winTeam == GetNowUseSkillTeam())
        SetUseSkillFinish(playerID);
}

}  // namespace Korvane
