// The action round: everybody enters it, acts and leaves it, in orders that decide fights.
#include "battle/engine/combat.h"
#include "battle/engine/core/sort.h"

namespace Korvane {

bool KorCombat::IsAllFinishRound() const {
    return std::all_of(teamList.begin(), teamList.end(), [](const KorTeam* t) { return t->IsFinish(); });
}

void KorCombat::SetRoundFinish(int64_t playerID) {
    KorPlayer* p = FindPlayer(playerID);
    // StartRound clears isReady, so here it means that the player is done with watching the round.
    // The last one opens the next card phase.
    if (combatStage != KorCombatSatge::round || winResult != KorResult::none || !p || p->isReady) return;
    Control call(*this);
    p->isReady = true;
    if (IsAllReady()) StartUseSkill();
}

namespace {

// A fighter with what decides when it acts.
struct PlaceInRound {
    KorSoldier* soldier;
    int64_t haste;  // its speed, above all speeds for those that act first
    // Position 6 gives 12 for the first side and 13 for the second, position 7 gives 14: the side
    // only matters at equal positions.
    int64_t place;
};

}  // namespace

// The fastest first, of equal ones the foremost, of those the first side's.
static void sortByTurn(const List<KorTeam*>& sides, Soldiers& soldiers, List<PlaceInRound> turns, bool withFirst) {
    for (KorSoldier* s : soldiers) {
        int64_t first = withFirst && s->HasAbility(AbilityType::ActionRoundFirst);
        // The bonus of 2^33 is wider than the whole 32-bit range, so even a negative speed with
        // the ability beats the highest without it.
        turns.add({s, (first << 33) + s->GetProperty(PropertyType::Speed),
                   int64_t{s->combatPos} * 2 + (s->side() != sides[0])});
    }
    listSort(turns, [](const PlaceInRound& a, const PlaceInRound& b) {
        return a.haste != b.haste ? order(b.haste, a.haste) : order(a.place, b.place);
    });
    for (int32_t i = 0; i < turns.size(); ++i) soldiers[i] = turns[i].soldier;
}

void KorCombat::StartRound() {
    Rounds rounds(records);
    auto undecided = [this] { return winResult == KorResult::none; };
    // One step with its record; what it told counts for the result. A record that stayed empty serves the next step.
    KorRoundInfo* next = nullptr;
    // Doesn't ask whether the battle is decided; callers that must stop then check it themselves.
    auto step = [&](KorSoldier* rounder, KorRoundInfoType type, auto&& what) {
        // Scratch memory used in a step is released at its end; what has to last longer comes from
        // records.
        ArenaScope scope(scratch);
        KorRoundInfo* info = std::exchange(next, nullptr);
        if (info)
            info->rounder = rounder, info->infoType = type;
        else
            info = &newRound(rounder, type);
        what(*info);
        // An empty record was never added to the rounds, so it can be handed to the next step with
        // a new rounder and type.
        if (info->IsEmpty()) return void(next = info);
        info->RemoveEmptyDamage();  // now, while it is at hand
        rounds.add(info);
        // Judged silently, because the host must get the round's records before the result.
        JudgeCombatResult(false);
    };
    auto each = [&](const Soldiers& soldiers, KorRoundInfoType type, auto&& what) {
        for (KorSoldier* s : soldiers) {
            // Once the battle is decided, the fighters still waiting don't get their step.
            if (!undecided()) return;
            step(s, type, [&](KorRoundInfo& info) { what(s, info); });
        }
    };
    using enum KorRoundInfoType;

    // Spirit cards go first, before the stage changes and before the fighters are listed, so that
    // any they bring take part in this round.
    for (KorTeam* t : teamList)
        for (KorPlayer* p : t->player) {
            KorRoundInfo& info = newRound(nullptr, enterRound);
            OnAiUseYouHunSkill(*p, info);
            info.RemoveEmptyDamage();
            rounds.add(&info);
        }

    combatStage = KorCombatSatge::round;
    // Cleared here so that SetRoundFinish can gather the players' answers to this round.
    for (KorTeam* t : teamList) t->SetPlayerReady(false);
    Soldiers soldiers(records);
    for (const KorMapGird* cell : cells)
        if (cell->soldier && !cell->IsEmpty()) soldiers.add(cell->soldier);
    // The banished go through the round's steps too. The list is fixed from here on: later
    // arrivals wait for the next round.
    for (const KorTeam* t : teamList) soldiers.addAll(t->utilsSoldiers);
    // Entering and leaving go by speed alone; ActionRoundFirst only matters for acting.
    sortByTurn(teamList, soldiers, found<PlaceInRound>(), false);

    for (KorMapGird* cell : cells)
        if (!cell->isBare())
            step(nullptr, enterRound, [&](KorRoundInfo& info) {
                cell->EnterRound(info);
                cell->RoundChange(info);
            });
    // Separate passes: everyone has finished BeforeEnterRound before the team buffs and the first
    // EnterRound run.
    each(soldiers, enterRound, [](KorSoldier* s, KorRoundInfo& info) { s->BeforeEnterRound(info); });
    for (KorTeam* t : teamList)
        if (undecided())
            step(nullptr, enterRound, [&](KorRoundInfo& info) { t->tellBuffs<&KorImpact::OnEnterRound>(info); });
    each(soldiers, enterRound, [](KorSoldier* s, KorRoundInfo& info) { s->EnterRound(info); });
    each(soldiers, enterRound, [](KorSoldier* s, KorRoundInfo& info) { s->AfterEnterRound(info); });

    Soldiers acting = soldiers.copy(records);  // in an order of its own: speeds have changed
    sortByTurn(teamList, acting, found<PlaceInRound>(), true);
    each(acting, actionRound, [](KorSoldier* s, KorRoundInfo& info) { s->ActionRound(info); });
    for (KorTeam* t : teamList) {
        // Asked once for each side with the buff, so if both have it and the battle is still open,
        // the goblins get two extra turns.
        if (!undecided() || !t->HasBuff(BuffType::GeBuLinMoment)) continue;
        // The goblins of both sides act again, whatever becomes of the battle.
        Soldiers goblins(records);
        // The dead are left out when the list is made, not again before each act.
        for (KorSoldier* s : soldiers)
            if (!s->IsDie() && s->IsCareerRace(CareerRace::gebulin)) goblins.add(s);
        for (KorSoldier* s : goblins) step(s, actionRound, [&](KorRoundInfo& info) { s->ActionRound(info); });
    }

    for (KorTeam* t : teamList) {
        if (!undecided()) break;
        step(nullptr, exitRound, [&](KorRoundInfo& info) {
            t->tellBuffs<&KorImpact::OnExitRound>(info);
            KorDamage& wd = info.make(nullptr);
            t->OnBuffRound(BuffRoundType::turn, wd, info);
            info.appendFilled(wd);
            for (KorPlayer* p : t->player) p->OnExitRound(info);
        });
    }
    // This step and the next run even when the battle is decided, unlike the ones around them.
    step(nullptr, exitRound, [&](KorRoundInfo& info) { raise<&KorImpact::actionOnExitRound>(info); });
    step(nullptr, exitRound, [&](KorRoundInfo& info) {
        for (KorMapGird* cell : cells)
            if (!cell->isBare()) cell->AfterRound(info);
    });
    each(soldiers, exitRound, [](KorSoldier* s, KorRoundInfo& info) {
        s->ExitRound(info);
        // The fighter's mp recovery goes to its side and into the same record as its exit.
        if (s->recoveryMp > 0) s->side()->AddMp(s->recoveryMp, info.attrs);
    });
    for (KorTeam* t : teamList) {
        if (!undecided()) break;
        // Reverted last, so that the exit steps still work with the changed buffs.
        t->RevertBuffs();
        for (KorSoldier* s : t->soldiers) s->RevertBuffs();
    }

    // The spirit card records were added without a look at whether they hold anything; the empty
    // ones go here.
    rounds.removeIf([](const KorRoundInfo* r) { return r->IsEmpty(); });
    tellHost(&KorListener::actionCombatRound, *this, rounds);
    if (!undecided()) tellHost(&KorListener::actionCombatResult, *this);
}

}  // namespace Korvane
