#include <gtest/gtest.h>

#include "tests/battle/engine/board.h"

namespace Korvane {
namespace {

using enum SoldierCamp;

const std::vector<std::string> surrounded{
    "........",  //
    ".abc....",  //
    ".d.e....",  //
    ".fgh....",  //
    "........",
};

TEST(EmptyCells, SomeSearchesPassFightersAndOthersStopAtThem) {
    Board b(surrounded);
    KorCombat& c = b.start().combat;
    EXPECT_EQ(b.place(c.GetEmptyMapGirdByPos(2, 2, 0)), "24");
    EXPECT_EQ(b.places(c.GetEmptyPosition(nullptr, 2, 2, 3)), "");
    EXPECT_EQ(b.place(c.GetEmptyMapGirdByPos(4, 0, 0)), "41");
    EXPECT_EQ(b.places(c.GetEmptyMapGirdByPos(4, 0, 0, 2, false)), "41 30 ");
    c.SetMapGrid(b.cell(2, 4), KorMapGirdType::fire, nullptr, b.info(), 3);
    EXPECT_EQ(b.place(c.GetEmptyMapGirdByPos(2, 2, 0, true)), "34");  // next, without terrain
    EXPECT_EQ(b.place(c.GetFarstEmptyPos(b['a'])), "07");
}

TEST(EmptyCells, AlongLines) {
    Board b({"........", "........", "a..b...C", "........", "........"});
    KorCombat& c = b.start().combat;
    EXPECT_EQ(b.place(c.GetEmptyMapGirdByDir(2, 0, 0)), "22");
    EXPECT_EQ(b.place(c.GetEmptyMapGirdByDir(2, 6, 0)), "26");  // blocked at once
    EXPECT_EQ(b.place(c.GetMapGirdByDir(2, 0, 0)), "27");
    EXPECT_EQ(c.GetGridEmptyOnLast(2, 0, 0), b.cell(2, 7));
    EXPECT_EQ(c.GetGridEmptyOnLast(5, 0, 0), nullptr);
    EXPECT_EQ(b.place(c.GetJiFeiEmptyPos(b['b'], 2, 3, 2)), "43");
    EXPECT_EQ(b.place(c.GetJiFeiEmptyPos(b['b'], 2, 3, 0)), "07");  // the edge is taken: a free cell of its column
    EXPECT_EQ(c.GetMapGirdByLine(2, 0, 0).size(), 7);
    EXPECT_EQ(c.GetMapGirdByLine(2, 7, 0).size(), 0);
    EXPECT_EQ(c.GetMapGirdByLine(2, 0, -1).size(), 0);
}

TEST(EmptyCells, LinesReachTheEndOfTallGrids) {
    Board b({"a..", "...", "...", "...", "...", "..."});
    EXPECT_EQ(b.start().combat.GetMapGirdByLine(0, 0, 2).size(), 5);
}

TEST(EmptyCells, ForRowsOfSummons) {
    Board b({"a..b", "CDEF", "GhIj"});
    KorCombat& c = b.start().combat;
    auto chosen = [&](const KorSoldier* s, int32_t count, bool own) {
        std::string places;
        for (KorMapGird* g : c.GetGridsNoClose(s, count, own, false)) places += b.place(g->mapPos) + " ";
        return places;
    };
    EXPECT_EQ(chosen(b['a'], 2, true), "01 02 ");
    EXPECT_EQ(chosen(b['a'], 2, false), "02 01 ");
    EXPECT_EQ(chosen(b['a'], 5, true), "01 02 ");  // no cell twice
    EXPECT_EQ(chosen(b['a'], 0, true), "");
    EXPECT_EQ(c.FindCanFenLiePos(b['h'], 1), b.cell(0, 1));
    c.SetMapGrid(b.cell(1, 3), KorMapGirdType::fire, nullptr, b.info(), 3);
    EXPECT_EQ(c.FindCanFenLiePos(b['h'], 1), b.cell(0, 2));  // beside the fire
}

TEST(EmptyCells, RingsAndHalves) {
    Board b({"........", "........", "...a....", "........", "........"});
    KorCombat& c = b.start().combat;
    EXPECT_EQ(c.GetRoundMapps(false).size(), 22);
    EXPECT_EQ(c.GetMapPosByWay(b['a'], true).size(), 4 * 5);
    EXPECT_EQ(c.GetMapPosByWay(b['a'], false).size(), 3 * 5);
    b['a']->SetDir(6);
    EXPECT_EQ(c.GetMapPosByWay(b['a'], true).size(), 2 * 8);
}

// The place for a bomb or a summon: most enemies around it; with none anywhere, the last free cell.
TEST(EmptyCells, BesideMostEnemies) {
    Board b({"......", "a..B..", "....C.", "......"});
    KorCombat& c = b.start().combat;
    KorTeam* left = b.left->winTeam;
    EXPECT_EQ(b.place(c.FimdMostEmptyMapGird(left, SkillType::ZhaoHuan)), "14");
    c.SetBombMapGrid(b.cell(1, 4), KorMapBombGirdType::xianjingbomb, b['a'], b.info(), 3);
    EXPECT_EQ(b.place(c.FimdMostEmptyMapGird(left, SkillType::TrapBomb)), "23");
    Board alone({"a..", "..."});
    EXPECT_EQ(alone.place(alone.start().combat.FimdMostEmptyMapGird(alone.left->winTeam, SkillType::ZhaoHuan)), "12");
}

TEST(Moves, WalkersTakeTheWayToTheNearestTarget) {
    Board b({"........", "........", "a.....B.", "........", "........"});
    KorCombat& c = b.start().combat;
    KorSoldier* target = nullptr;
    List<XyNode> path = c.found<XyNode>();
    EXPECT_EQ(b.place(c.GetMovePosition(b['a'], target, path)), "22");
    EXPECT_EQ(path.size(), 3);
    EXPECT_EQ(target, nullptr);  // still out of reach

    b['a']->MoveRange = 9;
    EXPECT_EQ(b.place(c.GetMovePosition(b['a'], target, path)), "25");
    EXPECT_EQ(target, b['B']);

    b['a']->MoveRange = -3;
    EXPECT_EQ(b.place(c.GetMovePosition(b['a'], target, path)), "20");

    b['a']->AttackRange = 6;
    EXPECT_EQ(c.GetMovePosition(b['a'], target, path), -1);  // it can attack from where it is
}

TEST(Moves, AssassinsJumpOverOthersAsFarAsTheyCan) {
    Board b({"........", "a.B.C...", "........"});
    b['a']->careerRace[0] = CareerRace::cike;
    KorCombat& c = b.start().combat;
    auto jump = [&] {
        KorSoldier* target = nullptr;
        List<XyNode> path = c.found<XyNode>();
        std::string place = b.place(c.GetMovePosition(b['a'], target, path));
        return place + b.name(target);
    };
    EXPECT_EQ(jump(), "15C");
    b.give('C', BuffType::Prison);
    EXPECT_EQ(jump(), "13B");  // prisoners don't count while others are free
    b.give('B', BuffType::Prison);
    EXPECT_EQ(jump(), "15C");
    c.place(b['a'], GetPosition(3, 1, 7));  // all enemies behind it
    EXPECT_EQ(jump(), "11B");
}

TEST(Fighters, AroundACell) {
    Board b({"a.B.c", ".....", "..d..", "....E", "f...."});
    KorCombat& c = b.start().combat;
    b.give('B', BuffType::YinShen);
    EXPECT_EQ(b.names(c.GetSoldierCamp(b['d'], 2, 2, 2, all)), "acdEf");
    EXPECT_EQ(b.names(c.GetSoldierCamp(b['d'], 2, 2, 2, enemy, true)), "BE");
    EXPECT_EQ(b.names(c.GetSoldierCamp(b['d'], -1, 1, 1, all, true)), "aB");  // the centre may lie outside
    EXPECT_EQ(b.names(c.GetSoldierCamp(b['d'], 2, 2, -1, all)), "");
    EXPECT_EQ(b.names(c.GetSoldierCampAll(b.right->winTeam, 0, 0, 9)), "aBcdEf");
    EXPECT_EQ(b.names(c.GetSoldierCampAll(b.left->winTeam, 0, 0, 9)), "acdEf");
    EXPECT_EQ(b.names(c.GetAttackSoldierCamp(b['d'], 2, 2, 9, all)), "Ecfa");
}

TEST(Fighters, FacingDecidesBetweenEquallyNearOnes) {
    Board b({"BCD..", "EaF..", "GHI..", "....."});
    KorCombat& c = b.start().combat;
    EXPECT_EQ(b.names(c.GetAttackSoldierCamp(b['a'], 1, 1, 1, enemy)), "FIDHCGBE");
    b['a']->SetDir(6);
    EXPECT_EQ(b.names(c.GetAttackSoldierCamp(b['a'], 1, 1, 1, enemy)), "CBDEGIFH");
}

TEST(Fighters, FarthestMayBeUntouchable) {
    Board b({"a...B..C"});
    KorCombat& c = b.start().combat;
    EXPECT_EQ(c.FindFarthestSoldier(b['a'], enemy), b['C']);
    b.give('C', BuffType::FouDing);
    EXPECT_EQ(c.FindFarthestSoldier(b['a'], enemy), nullptr);  // no second choice
    EXPECT_EQ(c.FindFurthestSoldier(b['a'], enemy), b['C']);
}

TEST(Fighters, DrawnAtRandom) {
    Board b({"a.BCD"});
    KorCombat& c = b.start().combat;
    uint32_t seed = c.randomSeed;
    EXPECT_EQ(c.GetRandomSoldierByCamp(b['a'], 0, 0, 1, enemy), nullptr);
    EXPECT_EQ(c.randomSeed, seed);  // from none: no draw
    EXPECT_EQ(c.GetRandomSoldiersByCamp(b['a'], 0, 0, 9, enemy, 5).size(), 3);
    for (int i = 0; i < 3; ++i) draw(seed, 0, 1);
    EXPECT_EQ(c.randomSeed, seed);

    b['B']->SetSoldierFlag(KorSoldierFlag::obstacle, true);  // can't be taken away: each draw is spent
    EXPECT_TRUE(c.GetRandomSoldiersByCamp(b['a'], 0, 2, 0, enemy, 3).empty());
    for (int i = 0; i < 3; ++i) draw(seed, 0, 1);
    EXPECT_EQ(c.randomSeed, seed);
}

TEST(Fighters, WhoIsAboutToAttack) {
    Board b({"........", "a.bB...C", "........"});
    KorCombat& c = b.start().combat;
    EXPECT_EQ(b.names(c.GetWillAttackMeSoldiers(b['b'])), "B");  // C can't come near enough
    b['C']->MoveRange = 4;
    EXPECT_EQ(b.names(c.GetWillAttackMeSoldiers(b['b'])), "BC");
    b['B']->SetSoldierFlag(KorSoldierFlag::obstacle, true);
    EXPECT_EQ(b.names(c.GetWillAttackMeSoldiers(b['b'])), "C");
}

// Who joins in when `a` has attacked `B`.
TEST(Fighters, TheNextToAttackTheSameTarget) {
    Board b({"..c..", "a.B.d", "..e.."});
    KorCombat& c = b.start().combat;
    auto next = [&] { return b.name(c.FindNearlySoldier(b['B'], 1, 2, b['a'])); };
    uint32_t seed = c.randomSeed;
    b['d']->AttackRange = 0;
    c.place(b['c'], GetPosition(3, 1, 1));  // right before it
    b['B']->SetDir(4);
    EXPECT_EQ(next(), 'c');
    EXPECT_EQ(c.randomSeed, seed);
    b['e']->careerRace.add(CareerRace::gebulin);  // a goblin in reach goes first
    EXPECT_EQ(next(), 'e');
    b['e']->AttackRange = 0;
    b['c']->AttackRange = 0;
    EXPECT_EQ(next(), '-');  // by chance among all that are near, but nobody reaches it
    EXPECT_NE(c.randomSeed, seed);
}

TEST(Fighters, WithTheLeastHp) {
    Board b({"a.BCD"});
    KorCombat& c = b.start().combat;
    b['B']->hp = 500, b['C']->hp = 300, b['D']->hp = 300;
    EXPECT_EQ(b.name(c.FindHpLeastSoldier(b['a'], 9, true)), 'C');
    EXPECT_EQ(b.name(c.FindHpLeastSoldier(b['a'], 2, true)), 'B');
    b.give('B', BuffType::DelayDamage);
    b['B']->GetBuffImpact(BuffType::DelayDamage)->SetParam(intParam, 300);  // still to come
    EXPECT_EQ(b.name(c.FindReallyHpLeastSoldier(b['a'], enemy, 9, true)), 'B');
}

TEST(Lines, FightersOnThem) {
    Board b({"..B..", ".....", "a.C.D", ".....", "..E.F"});
    KorCombat& c = b.start().combat;
    EXPECT_EQ(b.names(c.GetSoldiersByLine(b['a'], 2, 0, 0, enemy, 9)), "CD");
    EXPECT_EQ(b.names(c.GetSoldiersByLine(b['a'], 2, 0, 0, enemy, 2)), "C");
    EXPECT_EQ(b.names(c.GetSoldiersByLine(b['a'], 2, 0, 0, enemy, 1, true)), "C");  // its target instead
    EXPECT_EQ(b.names(c.GetSoldiersByLineOnSelf(b['a'], 2, 2, 0, enemy, 1)), "C");
    EXPECT_EQ(b.names(c.GetSoldiersByLineRow(b['a'], 2, 2, enemy)), "BCECD");  // the crossing one twice
    EXPECT_EQ(b.names(c.FindSoldierByShiZi(b['a'], b['C'], enemy, 9)), "CDEB");
    EXPECT_EQ(b.names(c.GetSoldierByDir(b['a'], 2, 2, enemy, 0)), "DF");
    EXPECT_EQ(b.names(c.GetSoldierByDir(b['a'], 2, 4, enemy, 0)), "");
    EXPECT_EQ(b.names(c.FindSoldierByShanXing(b['a'], 2, 0, enemy, 0, 99, false)), "CEBDF");
    EXPECT_EQ(b.names(c.FindSoldierByShanXing(b['a'], 2, 0, enemy, 0, 3, false)), "CEB");
    EXPECT_EQ(c.GetDirection(b['C'], b['a']->MapPos()), SoldierDirection::ahead);
    EXPECT_EQ(c.GetDirection(b['C'], b['B']->MapPos()), SoldierDirection::side);
    EXPECT_EQ(c.GetDirection(b['C'], b['F']->MapPos()), SoldierDirection::rear);
}

TEST(Lines, TheOneWithMostFighters) {
    Board b({"B....", ".....", "a.CD.", "E....", "F...."});
    KorCombat& c = b.start().combat;
    Soldiers list = c.found<KorSoldier*>();
    EXPECT_EQ(c.FindMostSoldierByLine(b['a'], 2, 0, enemy, list, {}, false, false), 0);  // the facing before its like
    EXPECT_EQ(b.names(list), "CD");
    EXPECT_EQ(c.FindMostSoldierByLine(b['a'], 2, 0, enemy, list, {}, false, false), -1);  // no longer one
    List<int32_t> skip = c.found<int32_t>();
    skip.add(0);
    list.clear();
    EXPECT_EQ(c.FindMostSoldierByLine(b['a'], 2, 0, enemy, list, skip, false, false), 2);

    int32_t dir = -1;
    list.clear();
    EXPECT_EQ(b.place(c.FindMostSoldiersLastEmpty(b['a'], 2, 0, 0, dir, enemy, list, false)), "24");
    EXPECT_EQ(b.names(list), "CD");  // behind E and F there is no room
    EXPECT_EQ(dir, 0);

    KorSoldier* first = nullptr;
    EXPECT_EQ(b.place(c.FindNearSoldierByLine(b['a'], 2, 0, enemy, first)), "21");
    EXPECT_EQ(first, b['C']);
}

}  // namespace
}  // namespace Korvane
