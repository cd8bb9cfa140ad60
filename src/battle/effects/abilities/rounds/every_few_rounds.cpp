/*
 * Carries out abilities whose work is tied to the start or end of a round. Those built on
 * XRoundAbility go through countRound, which calls DoSomething when the ability isn't resting and
 * starts the rest on true. TurnAddBuffRandomAbilityImpact and its child roll or act without that
 * rest. cfg() reads the settings and run() the state that changes in battle, so one parameter name
 * can mean two different things. The function at the end binds each class to its AbilityType.
 */
#include "battle/effects/abilities/rounds/every_few_rounds.h"

#include "battle/effects/abilities/partners.h"
#include "battle/effects/abilities/side/ally_support.h"

namespace Korvane {

// The rest is loaded only after DoSomething returned true. A false leaves run(intParam) as it was,
// so the ability stays ready for the next round.
void XRoundAbility::countRound(KorBaseInfo& info) {
    if (!rests() && DoSomething(info)) run(intParam) = cfg(intParam);
}

// With cfg(countParam) 3, the first two calls only give the buff and the third sets ZiBaoExRange
// to 1. Later calls still give the buff but leave the range at 1.
bool GetBiggerAbilityImpact::DoSomething(KorBaseInfo& info) {
    give(soldier, cfg(buffParam), info, NoAttacker);
    if (++run(countParam) >= cfg(countParam)) ZiBaoExRange = 1;
    return true;
}

void TurnAddBuffRandomAbilityImpact::OnEnterRound(KorRoundInfo& info) {
    if (!soldier->IsDie() && IsProbability()) DoEffect(info);
}

// Neither rolls nor checks that the holder lives: OnEnterRound does both, so a direct caller gets
// a certain curse if there is an enemy.
void TurnAddBuffRandomAbilityImpact::DoEffect(KorBaseInfo& info) {
    if (KorSoldier* enemy = randomEnemy(100)) curse(enemy, info);
}

void TurnAddBuffRandomAbilityImpact::curse(KorSoldier* enemy, KorBaseInfo& info) {
    give(enemy, cfg(buffParam), info);
    fired();
    if (auto* tangle = partner<ChanShenAbilityImpact>()) tangle->ChanShen(enemy, info);
}

namespace {

Soldiers drawEnemies(const KorSoldier* of, int32_t range, int32_t draws) {
    return of->combat().GetRandomSoldiersByCamp(of, of->PosRow(), of->PosCol(), range, SoldierCamp::enemy, draws);
}

// Also opens the battle with several curses.
struct ShuShiEYunAbilityImpact : TurnAddBuffRandomAbilityImpact {
    void OnBeforeEnterRound(KorRoundInfo& info) override {
        // Set after the loop even if nobody was drawn, so the opening happens once. Its curses
        // skip the roll that the round-by-round curse needs.
        if (run(intParam)) return;
        for (KorSoldier* enemy : drawEnemies(soldier, 100, cfg(countParam))) curse(enemy, info);
        run(intParam) = 1;
    }
};

// ---- As a round begins

// The strongest of the side gets a free attack.
struct AssistantAbilityImpact : EnterXRoundAbility {
    bool DoSomething(KorBaseInfo& info) override {
        // The choice is limited to soldiers ready to attack. If there are none, the false result
        // keeps the ability from resting.
        KorSoldier* champion = pick(GetBestSoldiersByProperty(
            side()->select(isReadyToAttack), PropertyType::PhysicalAttack, true, {.includeChunCui = true}));
        if (!champion) return false;
        act(info);
        attackOnce(champion, info, cfg(rateParam));
        return true;
    }
};

// Chills an enemy in reach.
struct CoolBodyAbilityImpact : EnterXRoundAbility {
    bool DoSomething(KorBaseInfo& info) override {
        KorSoldier* enemy = pick(drawEnemies(soldier, soldier->AttackRange, cfg(countParam)));
        if (enemy) give(enemy, cfg(buffParam), info);
        // The pointer becomes the result: with nobody in reach it is null, hence false, and no
        // rest starts.
        return enemy;
    }
};

// Throws enemies that step into its reach back to where they came from, and rests after a round with a throw.
// Run-time countParam: throws left; rateParam: it has thrown in this round.
struct ResetPosAbilityImpact : EnterXRoundAbility {
    void AfterStartCombat() override { run(countParam) = cfg(countParam); }
    // Returns false so that countRound doesn't start the rest; the throw and the round's end do
    // that themselves. Round 1 is left out because AfterStartCombat has loaded the throws already.
    bool DoSomething(KorBaseInfo&) override {
        if (combat().combatRound != 1) run(countParam) = cfg(countParam);
        return false;
    }
    void actionSoldierMove(Move& m) override {
        if (!isEnemy(m.soldier) || !cameIntoReach(m) || !active() || m.soldier->MapPos() == m.oldpos) return;
        // A throw needs the old cell to be free. Otherwise, or with no throws left, the intruder
        // still gets the buff and no throw is spent.
        bool wayBack = m.soldier->cell() && !combat().isTaken(m.oldpos, m.soldier);
        if (run(countParam) <= 0 || !wayBack) {
            give(m.soldier, cfg(buffParam), m.info);
            return;
        }
        // Count and flag change before the shift, so they are up to date for whatever the shift
        // sets off. With two throws, the second brings the count to 0 and starts the rest at once.
        --run(countParam);
        run(rateParam) = 1;
        give(m.soldier, cfg(buffParam), recordOf(shift(m.soldier, m.oldpos, KorMoveFlag::chetui, m.info), m.info));
        if (run(countParam) <= 0) run(intParam) = cfg(intParam);
    }
    void OnExitRound(KorRoundInfo&) override {
        // Reads and clears the flag in one step. Throws not used in that round are forfeited, and
        // the rest is set to its full length again.
        if (std::exchange(run(rateParam), 0)) run(intParam) = cfg(intParam), run(countParam) = 0;
    }
};

// Opens eyes under the enemies, and marks those who attack from one.
struct KaiYanAbilityImpact : EnterXRoundAbility {
    bool DoSomething(KorBaseInfo& info) override {
        // One budget for both calls of open. With 5 and three bare cells under enemies, three eyes
        // go there and two to the emptiest cells.
        int32_t left = cfg(rateParam);
        auto open = [&](const Cells& cells) {
            for (int32_t i = 0; i < cells.size() && left > 0; ++i, --left)
                lay(cells[i], KorMapGirdType::eye, cfg(countParam), info);
        };
        open(bareUnderEnemies());
        if (left > 0) open(combat().FimdSortMostEmptyMapGird(side()));
        return true;
    }
    void actionSoldierEndAttack(Attack& a) override {
        if (standsOn(a.attacker, KorMapGirdType::eye) && isEnemy(a.attacker) && !a.attacker->IsDie() && active())
            give(a.attacker, cfg(buffParam), a.info, NoCause);
    }

private:
    Cells bareUnderEnemies() const {  // the most crowded first
        Cells cells = combat().found<KorMapGird*>();
        for (const KorSoldier* s : enemies(10))
            if (standsOn(s, KorMapGirdType::none)) cells.add(s->cell());
        sortBy(combat(), cells, [this](const KorMapGird* cell) {
            int32_t crowd =
                countSoldiers(combat(), {combat(), cell->PosRow(), cell->PosCol(), 1}, {side(), SoldierCamp::enemy});
            // Crowd outweighs position, which only breaks ties. If maxCells were 100, cell 30 with
            // a crowd of 3 gives -270 and sorts before cell 5 with a crowd of 2, at -195.
            return cell->mapPos - crowd * maxCells;
        });
        return cells;
    }
};

// ---- As a round ends

// The elves' cards are ready sooner.
struct RefreshAbilityImpact : ExitXRoundAbility {
    bool DoSomething(KorBaseInfo&) override {
        for (KorSkillImpact* card : player()->GetRandomInCDSkill(cfg(countParam), true, listOf(CareerRace::jingling)))
            card->useRound -= cfg(rateParam);
        return true;
    }
};

// True whatever cleanse found, so the rest starts even if there was nothing to remove.
struct ClearNegativeBuffAbility : ExitXRoundAbility {
    bool DoSomething(KorBaseInfo& info) override {
        cleanse(soldier, nullptr, info);
        return true;
    }
};

// Leads the advance: everybody moves one column towards the enemy's end, and enemies that can't are crushed.
struct LeadAbilityImpact : ExitXRoundAbility {
    bool DoSomething(KorBaseInfo& info) override {
        if (soldier->IsDie() || soldier->IsCalled()) return false;
        KorBaseInfo& advance = act(info);
        FloatAbility(advance);
        Soldiers all = everybody();
        // The force is worked out once, before anybody moves, so each crushed enemy meets the same
        // value.
        int32_t forward = soldier->IsLeftTeam ? 1 : -1, force = ofStat(PropertyType::PhysicalDefense, cfg(rateParam));
        sortBy(combat(), all, [=](const KorSoldier* s) { return -forward * s->MapPos(); });  // the foremost make room
        for (KorSoldier* s : all) {
            const KorMapGird* next = combat().GetKorMapGird(s->PosRow(), s->PosCol() + forward);
            // There is no next cell at the board's edge. An enemy there, or one blocked or
            // unmovable, is crushed; one of the holder's own side just stays.
            if (next && next->IsEmpty() && (isEnemy(s) ? s->CanBeMove() : s->CanWalk()))
                shift(s, next->mapPos, KorMoveFlag::jitui, advance);
            else if (isEnemy(s))
                crush(s, force, advance.act<KorActionMove>(s, s->MapPos(), KorMoveFlag::jitui).info);
        }
        if (auto* majesty = partner<WeiYanTwoBilityImpact>()) majesty->WeiYan(info);
        return true;
    }

private:
    void crush(KorSoldier* s, int32_t force, KorBaseInfo& info) {
        harm(s, force, info, soldier, [whole = IsAwake() && s->IsCalled()](KorDamage& wd) {
            if (!whole) return;
            // For a called soldier, when the holder is awake, the damage is raised to at least its
            // HP: 40 against 70 HP becomes 70, while 90 stays 90.
            wd.hp = std::max<int32_t>(wd.hp, wd.targeter->hp);
            wd.SetFlag(KorDamageFlag::zhansha);
            wd.SetFlag(KorDamageFlag2::tunshi);
        });
    }
};

}  // namespace

// The classes in the unnamed namespace can't be reached from other files, so a new one must be
// added here to be registered.
void addEveryFewRoundsAbilities(Registry& r) {
    r.add<GetBiggerAbilityImpact>(AbilityType::GetBigger);
    r.add<TurnAddBuffRandomAbilityImpact>(AbilityType::TurnAddBuffRandom);
    r.add<ShuShiEYunAbilityImpact>(AbilityType::ShuShiEYun);
    r.add<AssistantAbilityImpact>(AbilityType::Assistant);
    r.add<CoolBodyAbilityImpact>(AbilityType::CoolBody);
    r.add<ResetPosAbilityImpact>(AbilityType::ResetPos);
    r.add<KaiYanAbilityImpact>(AbilityType::KaiYan);
    r.add<RefreshAbilityImpact>(AbilityType::Refresh);
    r.add<ClearNegativeBuffAbility>(AbilityType::ClearNegativeBuff);
    r.add<LeadAbilityImpact>(AbilityType::Lead);
}

}  // namespace Korvane
