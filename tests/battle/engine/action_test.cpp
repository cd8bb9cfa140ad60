// Actions, attacks and changes of identity, where one thing happens inside another.
#include <gtest/gtest.h>

#include "tests/battle/engine/board.h"

namespace Korvane {
namespace {

// Steps in for its neighbour 'a'. When it is hit there, it may be pushed away and lose its cell to the attacker.
struct Bodyguard : KorBuffImpact {
    // The test fighters use their drawn letter as soldierID, so this effect protects 'a' and no
    // one else.
    void OnstartChangeTarget(TargetChange& c) override {
        if (c.soldier->soldierID == 'a') c.target = soldier;
    }
    // Runs while the protector still stands in for 'a', so both moves happen inside an attack that
    // has not ended. Each is chosen through a run value, where 0 means no move, so position 0
    // cannot be named as a destination.
    void OnBeHit(Hurt& h) override {
        // Read before the moves below, since being pushed away would change it.
        at = soldier->MapPos();
        // The push has to come before the attacker's jump. In the case {5, 4, 5} the guard is out
        // of the way at 5 when the attacker takes cell 4, the guard's home.
        if (int32_t to = run(intParam)) soldier->PerformMove(to, KorMoveFlag::jitui, {}, h.info, h.attacker);
        if (int32_t home = run(rangeParam)) h.attacker->PerformMove(home, KorMoveFlag::jump, {}, h.info);
    }
    int32_t at = -1;  // where it was hit
};
struct Stun : KorBuffImpact {
    bool ProhibitGoTurn() override { return true; }
};
// Acts again inside its own attack, once.
struct Again : KorAbilityImpact {
    void OnEndAttack(Attack& a) override {
        // The inner action attacks too and so comes back to this hook. The count, held by Busy for
        // the length of the call, stops it there, which gives two attacks in all instead of an
        // endless chain.
        if (run(countParam)) return;
        Busy own(run(countParam));
        soldier->ActionOnce(a.info, 100);
        // Read after the inner action has ended but while the outer one is still running. This is
        // the only moment that shows whether the inner action used up the buff.
        stunned = soldier->HasBuff(BuffType::ChenMo);
    }
    bool stunned = false;
};
struct Memory : KorAbilityImpact {
    // Copies what but not heard, so a copy keeps what it was told and counts its moves from zero.
    // The cast is unchecked, so the source has to be a Memory as well.
    void CopyFrom(const KorAbilityImpact& from) override { what = static_cast<const Memory&>(from).what; }
    void actionSoldierMove(Move&) override { ++heard; }
    int32_t what = 0, heard = 0;
};
struct Piercing : KorAbilityImpact {
    bool LineAttack(KorSkillImpact*) override { return true; }
};
// Hits in its own way.
struct Scratch : KorAbilityImpact {
    void OnStartAttack(Attack& a) override {
        // The lambda is run by the attack after this hook has returned and reads this effect's own
        // intParam. Two Scratch effects on one fighter therefore hurt by different amounts.
        a.alsoHurt(
            [this](KorSoldier* s, KorSkillImpact*, KorBaseInfo&, int32_t rate) { s->hp -= rate + cfg(intParam); });
    }
};

// Built once on first use and then shared by the boards of these tests. A test that relies on
// another buff, ability or card type has to add it here first.
const Registry& actionEffects() {
    static const Registry all = [] {
        Registry r;
        r.add<Bodyguard>(BuffType::BiHu);
        r.add<Stun>(BuffType::XuanYun);
        r.add<KorBuffImpact>(BuffType::ChenMo);
        r.add<Again>(AbilityType::ActionAgain);
        r.add<Memory>(AbilityType::Accompany);
        r.add<Piercing>(AbilityType::ShortAttackLine);
        r.add<Scratch>(AbilityType::MultiAttack);
        r.add<KorSkillImpact>(SkillType::Attack);
        return r;
    }();
    return all;
}

// Positions count down the columns. With two rows 'a' is at 0, 'B' at 1, 'b' at 4, and 5 is the
// free cell below 'b'.
TEST(Attack, AProtectorTakesTheHitAndGoesHome) {
    struct Case {
        int32_t pushedTo, attackerTo, endsAt;
    };
    // Not pushed, the guard walks back to 4. Pushed to 5, it still returns to 4, as that cell is
    // free. If the attacker has jumped to 4 meanwhile, the guard stays at 5.
    for (auto [pushedTo, attackerTo, endsAt] : {Case{0, 0, 4}, {5, 0, 4}, {5, 4, 5}}) {
        Board b({"a.b", "B.."}, actionEffects());
        b.start();
        b.give('b', BuffType::BiHu);
        auto* guard = b['b']->GetBuffImpact<Bodyguard>();
        guard->run(intParam) = pushedTo;
        guard->run(rangeParam) = attackerTo;
        KorBaseInfo& info = b.info();
        KorActionAttack* attack = b['B']->PerformOnceAttack(b['a'], info);
        ASSERT_TRUE(attack);
        EXPECT_EQ(attack->protecter, b['b']);
        // The guard was hit on the cell of 'a', not on its own, so it really changed places for
        // the blow.
        EXPECT_EQ(guard->at, b['a']->MapPos());
        EXPECT_LT(b['b']->hp, 1000);
        EXPECT_EQ(b['a']->hp, 1000);
        // The attacker's target remains the one it aimed at, although another fighter took the
        // damage.
        EXPECT_EQ(b['B']->curTargerSoldier, b['a']);
        EXPECT_EQ(b['b']->MapPos(), endsAt);
        // The way home is the last recorded action and carries the protect flag. Where home is
        // taken there is no such move, so the last action is a different one.
        EXPECT_EQ(static_cast<KorActionMove*>(attack->info.actions.back())->moveFlag == KorMoveFlag::protect,
                  endsAt == 4);
        // Two fighters shared a cell during the attack, so both cells must name their own occupant
        // again afterwards.
        EXPECT_EQ(b['b']->cell()->soldier, b['b']);
        EXPECT_EQ(b['a']->cell()->soldier, b['a']);
        EXPECT_EQ(b['a']->Protector, nullptr);
    }
}

// 'a' attacks along a line and 'B' in the plain way. Both must give up without a target, and
// before they write anything into the record.
TEST(Attack, OnNobodyLeavesNoRecord) {
    Board b({"aB"}, actionEffects());
    KorAbilityData line{.abilityType = AbilityType::ShortAttackLine};
    b['a']->abilitys.add(&line);
    b.start();
    KorBaseInfo& info = b.info();
    EXPECT_EQ(b['a']->PerformOnceAttack(nullptr, info), nullptr);
    EXPECT_EQ(b['B']->PerformOnceAttack(nullptr, info), nullptr);
    EXPECT_TRUE(info.IsEmpty());
}

// With two rows position 1 is row 1, column 0, where 'b' stands. The move is refused while 'b' has
// HP and succeeds once it has none.
TEST(Move, NeverEndsOnALivingFighter) {
    Board b({"aB", "b."});
    b.start();
    EXPECT_EQ(b['a']->PerformMove(1, KorMoveFlag::chetui, {}, b.info()), nullptr);
    EXPECT_EQ(b.cell(1, 0)->soldier, b['b']);
    b['b']->hp = 0;
    EXPECT_NE(b['a']->PerformMove(1, KorMoveFlag::chetui, {}, b.info()), nullptr);
}

// The product 300,000 * (10,000 + 10,000) is 6,000,000,000, which in 32 bits wraps to
// 1,705,032,704. Divided by 10,000 and rounded up that gives the reported 170,504, while MaxHp()
// itself yields the true 600,000.
TEST(Fighter, IsReportedWithAProductThatWraps) {
    Board b({"aB"});
    b['a']->propertySet = {{PropertyType::MaxHp, 300'000}, {PropertyType::MaxHpRate, 10'000}};
    b.start();
    EXPECT_EQ(b['a']->GetVerificationProperty(PropertyType::MaxHp), 170'504);
    EXPECT_EQ(b['a']->MaxHp(), 600'000);
}

// Each effect adds its own way of hurting, and a later one does not push out an earlier one. At
// rate 100 they take 100 + 1 and 100 + 20, which leaves 779 of 1000 HP.
TEST(Attack, EveryEffectThatReplacesTheHurtActs) {
    Board b({"aB"}, actionEffects());
    KorAbilityData one{.abilityType = AbilityType::MultiAttack, .paramSet = {{intParam, 1}}}, two = one;
    two.paramSet[intParam] = 20;
    for (KorAbilityData* data : {&one, &two}) b['a']->abilitys.add(data);
    b.start();
    b['a']->PerformOnceAttack(b['B'], b.info());
    EXPECT_EQ(b['B']->hp, 1000 - 101 - 120);
}

// The buff lasts one action, and that action contains a second one. It must still be there after
// the inner action and be gone after the outer one, so only the outermost action may count it
// down.
TEST(Action, ABuffsLastActionLastsThroughActionsInsideIt) {
    Board b({"a.B"}, actionEffects());
    b.tables.buffs[9] = {.configID = 9,
                         .buffType = BuffType::ChenMo,
                         .roundType = BuffRoundType::action,
                         .paramSet = {{overlyingParam, 1}, {roundParam, 1}}};
    KorAbilityData again{.abilityType = AbilityType::ActionAgain};
    b['a']->abilitys.add(&again);
    b['a']->buffs.add(9);
    // 'B' is two cells away, so the range is raised to let 'a' attack from where it stands.
    b['a']->attackRange = 2;
    b.start();
    KorRoundInfo& info = b.combat.newRound(b['a'], KorRoundInfoType::actionRound);
    b['a']->ActionRound(info);
    EXPECT_EQ(b['a']->AttackCount, 2);
    EXPECT_TRUE(b['a']->GetAbilityImpact<Again>()->stunned);
    EXPECT_FALSE(b['a']->HasBuff(BuffType::ChenMo));
}

// The buff lasts two actions. The first two rounds bring no attack but still count it down, so the
// third one attacks.
TEST(Action, AStunnedFighterOnlyLosesABuffRound) {
    Board b({"a.B"}, actionEffects());
    b.tables.buffs[9] = {.configID = 9,
                         .buffType = BuffType::XuanYun,
                         .roundType = BuffRoundType::action,
                         .paramSet = {{overlyingParam, 1}, {roundParam, 2}}};
    b['a']->buffs.add(9);
    b['a']->attackRange = 2;
    b.start();
    for (int32_t attacks : {0, 0, 1}) {
        b['a']->ActionRound(b.combat.newRound(b['a'], KorRoundInfoType::actionRound));
        EXPECT_EQ(b['a']->AttackCount, attacks);
    }
}

// With -1 as overlyingParam the same buff twice makes two separate effects instead of one with two
// stacks.
TEST(Buffs, OfIndependentOnesTheExpiredGoes) {
    Board b({"a.B"}, actionEffects());
    b.tables.buffs[9] = {
        .configID = 9, .buffType = BuffType::ChenMo, .paramSet = {{overlyingParam, -1}, {roundParam, 3}}};
    b.start();
    KorSoldier* s = b['a'];
    KorBuffImpact* first = s->AddBuff(nullptr, 9, 1, nullptr, nullptr, b.info());
    KorBuffImpact* second = s->AddBuff(nullptr, 9, 1, nullptr, nullptr, b.info());
    ASSERT_NE(first, second);
    // The later one is shortened to a single round, so the test would notice if the oldest or the
    // first in the list were removed instead.
    second->SetRound(1);
    s->OnBuffRound(BuffRoundType::turn, b.info().make(s), b.info());
    ASSERT_EQ(s->buffImps.size(), 1);
    EXPECT_EQ(s->buffImps[0], first);
}

// 'a' first lays its identity down in a spare fighter, then takes that of 'B', and at the end gets
// its own back. The order matters, because taking over replaces what 'a' had.
TEST(Identity, IsTakenOverAndGivenBack) {
    Board b({"a.B"}, actionEffects());
    KorAbilityData memory{.abilityType = AbilityType::Accompany};
    KorSkillData card{.configID = 5, .skillType = SkillType::Attack};
    b['a']->skills.add(&card);
    b['B']->abilitys.add(&memory);
    b['B']->careerRace[0] = CareerRace::fashi;
    b['B']->attackRange = 3;
    b['B']->modelID = 77;
    b.start();
    b['B']->GetAbilityImpact<Memory>()->what = 42;
    KorSkillImpact* own = b['a']->skillImps[0];

    KorSoldier& kept = b.combat.NewSoldier(*b.left);
    kept.SetSoldierData(b['a'], b.info(), true);
    b['a']->SetSoldierData(b['B'], b.info(), false);
    EXPECT_EQ(b['a']->Career(), CareerRace::fashi);
    EXPECT_EQ(b['a']->AttackRange, 3);
    EXPECT_EQ(b['a']->modelID, 77);
    EXPECT_TRUE(b['a']->skillImps.empty());
    EXPECT_EQ(b['a']->GetAbilityImpact<Memory>()->what, 42);
    // The careers must have been copied: a change to 'a' may not reach 'B'.
    b['a']->careerRace.add(CareerRace::emo);
    EXPECT_FALSE(b['B']->IsCareerRace(CareerRace::emo));

    b['a']->SetSoldierData(&kept, b.info(), true);
    EXPECT_EQ(b['a']->Career(), CareerRace::zhanshi);
    EXPECT_TRUE(b['a']->abilityImps.empty());
    ASSERT_EQ(b['a']->skillImps.size(), 1);
    // The very same card object comes back, not a new one made from the same data.
    EXPECT_EQ(b['a']->skillImps[0], own);

    kept.SetSoldierData(b['B'], b.info(), true);  // who only keeps an identity hears nothing
    b['a']->PerformMove(0, KorMoveFlag::move, {}, b.info());
    // Only this move is heard, as the one before asks for cell 0, where 'a' already stands.
    b['a']->PerformMove(1, KorMoveFlag::move, {}, b.info());
    EXPECT_EQ(b['B']->GetAbilityImpact<Memory>()->heard, 1);
    EXPECT_EQ(kept.GetAbilityImpact<Memory>()->heard, 0);
}

}  // namespace
}  // namespace Korvane
