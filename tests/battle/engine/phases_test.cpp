// What the host sees: the ready handshake, card turns, rounds, the result.
#include <gtest/gtest.h>

#include "tests/battle/engine/board.h"

namespace Korvane {
namespace {

struct HitCard : KorSkillImpact {
    void OnUseSkill(CardUse& use) override {
        if (!use.user()) return;
        KorDamage& wd = use.info.make(use.user(), soldier);
        wd.hp = cfg(intParam);
        use.user()->OnDamage(wd, use.info);
    }
};

const Registry& phaseEffects() {
    static const Registry all = [] {
        Registry r;
        r.add<HitCard>(SkillType::Attack);
        return r;
    }();
    return all;
}

struct Phases : testing::Test, KorListener {
    Board b{{"a....B"}, phaseEffects()};
    KorCombat& combat = b.combat;
    KorSkillData card{.configID = 40,
                      .skillType = SkillType::Attack,
                      .targetType = SkillTargetType::OtherSide,
                      .CD = 2,
                      .costMp = 2,
                      .paramSet = {{intParam, 100}}};
    std::string log;
    bool answers = false;  // from inside the callbacks

    void start(int32_t turns = 3) {
        b['a']->skills.add(&card);
        for (KorPlayer* p : {b.left, b.right}) {
            p->winTeam->teamPropertySet = {
                {PropertyType::SkillRoundNum, 1}, {PropertyType::SkillRoundMp, 3}, {PropertyType::SkillMaxMp, 10}};
            for (KorSoldier* s : p->soldiers) s->moveRange = 0;
        }
        combat.maxTurn = turns;
        combat.listen(*this);
        b.start();
    }
    void ready() {
        combat.SetCombatReady(1);
        combat.SetCombatReady(2);
    }
    void round() {
        for (int64_t id : {1, 2, 1}) combat.SetUseSkillFinish(id);
        for (int64_t id : {1, 2}) combat.SetRoundFinish(id);
    }
    bool play(int64_t target, int32_t pos = -1) {
        return !b.left->skillImps.empty() && combat.UseSkill(1, b.left->skillImps[0]->id, target, pos);
    }

    void actionStartCombat(KorCombat&) override { log += "start "; }
    void actionTurnRound(KorCombat&, KorTeam& t, const Cards& drawn, const List<KorAttrChange>&) override {
        log += "turn" + std::to_string(t.teamID) + ":" + std::to_string(drawn.size()) + " ";
        if (answers) combat.SetUseSkillFinish(t.player[0]->playerID);
    }
    void actionUseSkill(KorCombat&, KorSkillImpact&, KorPlayer&, const Rounds&) override { log += "card "; }
    void actionCombatRound(KorCombat&, const Rounds&) override {
        log += "round ";
        if (answers) round();
    }
    void actionCombatResult(KorCombat& c) override { log += "won" + std::to_string(c.winTeamID) + " "; }
};

TEST_F(Phases, SidesTakeTurnsToOpenARound) {
    start();
    combat.SetCombatReady(1);
    EXPECT_EQ(log, "");
    EXPECT_FALSE(combat.SetUseSkillFinish(1));
    combat.SetCombatReady(2);
    EXPECT_EQ(log, "start turn1:1 ");
    EXPECT_FALSE(combat.SetUseSkillFinish(2));  // not its turn
    log.clear();
    round();
    EXPECT_EQ(log, "turn2:0 round turn2:0 ");
    EXPECT_EQ(combat.GetNowUseSkillTeam()->teamID, 2);
}

// Both have all their HP when the limit is passed: the first side wins. A host that answers from inside the callbacks
// hears of it once for each round that the deciding one lies in.
TEST_F(Phases, RoundsMayNest) {
    answers = true;
    start(2);
    ready();
    EXPECT_EQ(combat.winResult, KorResult::turnout);
    EXPECT_EQ(log, "start turn1:1 turn2:0 round turn2:0 turn1:0 round won1 won1 won1 ");
}

TEST_F(Phases, CardsCostAndCoolDown) {
    start(9);
    ready();
    EXPECT_FALSE(play('B'));  // 1 MP in the first round
    round();
    combat.SetUseSkillFinish(2);
    int64_t id = b.left->skillImps[0]->id;
    EXPECT_EQ(b.left->mp, 3);
    EXPECT_FALSE(play('a'));
    EXPECT_FALSE(play(999));
    EXPECT_FALSE(play('B', 77));
    b.left->skillImps[0]->SetFlag(KorSkillFlag::suoding);
    EXPECT_FALSE(play('B'));
    b.left->skillImps[0]->RemoveFlag(KorSkillFlag::suoding);
    EXPECT_TRUE(play('B'));
    EXPECT_EQ(b.left->mp, 1);
    EXPECT_EQ(b['B']->hp, 900);
    EXPECT_FALSE(combat.UseSkill(1, id, 'B', -1));
    EXPECT_EQ(combat.GetSkillCD(id, 'a', 0), 2);
    combat.SetUseSkillFinish(1);
    for (int64_t player : {1, 2}) combat.SetRoundFinish(player);
    EXPECT_TRUE(b.left->skillImps.empty());  // round 3
    round();
    EXPECT_EQ(combat.GetSkillCD(id, 'a', 0), 0);
}

// The screen says 0 for "no fighter".
TEST_F(Phases, CardsOnCellsNeedNoFighter) {
    card.targetType = SkillTargetType::EmptyPosition;
    card.costMp = 0;
    start();
    ready();
    EXPECT_FALSE(play(999, 3));
    EXPECT_TRUE(play(0, 3));
}

TEST_F(Phases, EndsWithTheLastFighterOrASurrender) {
    card.paramSet[intParam] = 5000;
    card.costMp = 0;
    start();
    ready();
    combat.GiveUp(77);
    EXPECT_EQ(combat.winResult, KorResult::none);
    EXPECT_TRUE(play('B'));
    EXPECT_EQ(combat.winResult, KorResult::alldie);
    EXPECT_EQ(combat.winTeamID, 1);
    combat.GiveUp(1);
    EXPECT_EQ(combat.winTeamID, 1);
    EXPECT_FALSE(combat.SetUseSkillFinish(1));
}

#ifndef NDEBUG
TEST_F(Phases, CanBeChangedByHand) {
    start();
    combat.GMTest('B', 0, 10, 0, 0);
    EXPECT_EQ(b['B']->hp, 1000);  // not before the first turn
    ready();
    log.clear();
    combat.GMTest('B', 0, 10, 0, 0);
    combat.GMTest('B', 0, 0, 0, 20);
    combat.GMTest('B', 0, -5, 0, 0);
    EXPECT_EQ(b['B']->hp, 750);
    EXPECT_EQ(log, "card card card ");
}
#endif

TEST_F(Phases, AnAbsentPlayerHoldsNothingUp) {
    start();
    combat.SetOffLine(2, true);
    combat.SetCombatReady(1);
    combat.SetUseSkillFinish(1);
    EXPECT_EQ(log, "start turn1:1 turn2:0 round ");
    combat.SetAoto(1, true);
    combat.SetRoundFinish(1);
    EXPECT_EQ(combat.combatRound, 2);
    EXPECT_EQ(combat.combatStage, KorCombatSatge::round);
}

TEST(SetUp, GivesEveryoneACellOfItsOwn) {
    Tables tables;
    for (auto [rows, cols, sides] : {std::tuple{0, 8, 2}, {5, 17, 2}, {5, 8, 1}, {5, 8, 3}}) {
        KorCombat c(1, tables, plainEffects());
        c.mapRowCount = rows, c.mapColCount = cols;
        for (int i = 0; i < sides; ++i) c.AddPlayer(c.AddTeam(i + 1, !i), i + 1);
        EXPECT_FALSE(c.InitCombat());
        c.SetCombatReady(1);
        EXPECT_EQ(c.combatRound, 0);
    }
    KorCombat c(1, tables, plainEffects());
    c.mapRowCount = 2, c.mapColCount = 2;
    KorPlayer& p = c.AddPlayer(c.AddTeam(1, true), 1);
    c.AddPlayer(c.AddTeam(2, true), 2);
    for (int32_t pos : {1, 1, -4}) {
        KorSoldier& s = c.AddSoldier(p);
        s.combatPos = pos;
        s.soldierID = -500;
    }
    ASSERT_TRUE(c.InitCombat());
    EXPECT_FALSE(c.teamList[1]->isLeft);
    ASSERT_EQ(p.soldiers.size(), 2);  // no room for the third
    EXPECT_EQ(p.soldiers[0]->MapPos(), 1);
    EXPECT_EQ(p.soldiers[1]->MapPos(), 0);
    EXPECT_LT(c.GetInstance(), -500);
}

}  // namespace
}  // namespace Korvane
