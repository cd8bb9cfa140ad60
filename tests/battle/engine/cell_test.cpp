/*
 * Checks what terrain and bombs do to a cell and to those who stand on it or enter it. Field adds
 * short ways to lay them and to let rounds pass. Mostly the tests call a cell's own hooks directly
 * (EnterRound, OnSoldierEnter, AfterRound) instead of playing turns, so nothing happens on the
 * other cells unless the effect itself reaches them. Results are read from the cell's type and
 * parameters, from the fighters' buffs and from wounded(), which relies on the 1000 HP that every
 * drawn fighter starts with.
 */
#include <gtest/gtest.h>

#include "tests/battle/engine/board.h"

namespace Korvane {
namespace {

using enum KorMapGirdType;
using KorMapBombGirdType::maifubomb, KorMapBombGirdType::xianjingbomb, KorMapBombGirdType::yinbaobomb;
// The plain name none already belongs to the terrain through the using enum above, so the bombs'
// own needs another name.
constexpr auto noBomb = KorMapBombGirdType::none;

// The combat looks this id up by itself when duye catches someone, so the entry in the tables must
// have exactly this number.
constexpr int32_t poison = 2;

struct Field : Board {
    explicit Field(const std::vector<std::string>& picture) : Board(picture) {
        tables.buffs[poison] = {.configID = poison, .buffType = BuffType::ZhongDu, .paramSet = {{overlyingParam, 9}}};
    }
    // The result tells whether the cell accepted the terrain. For a refused one the old terrain
    // and its count stay as they were.
    bool lay(int32_t row, int32_t col, KorMapGirdType type, char by, int32_t count) {
        return combat.SetMapGrid(cell(row, col), type, (*this)[by], info(), count);
    }
    bool bomb(int32_t row, int32_t col, KorMapBombGirdType type, char by, int32_t count) {
        return combat.SetBombMapGrid(cell(row, col), type, (*this)[by], info(), count);
    }
    // Lets rounds begin for this one cell only. Neither fighters nor other cells take part.
    void rounds(int32_t row, int32_t col, int32_t n) {
        while (n--) cell(row, col)->EnterRound(info());
    }
    // Only the address is kept, so the data must live as long as the fighter may use it. Call it
    // before start().
    void ability(char who, const KorAbilityData& data) { (*this)[who]->abilitys.add(&data); }
    // Lists the left side first, and within a side the order in which fighters were added.
    std::string wounded() {
        std::string s;
        for (KorTeam* t : combat.teamList)
            for (KorSoldier* f : t->soldiers)
                if (f->hp < 1000) s += name(f);
        return s;
    }
};

TEST(Terrain, WhatACellAccepts) {
    Field b({"a...B"});
    b.start();
    EXPECT_TRUE(b.lay(0, 1, fire, 'a', 3));
    EXPECT_FALSE(b.lay(0, 1, fire, 'B', 9));  // the other side's
    EXPECT_FALSE(b.lay(0, 1, oil, 'a', 9));
    // Still 3: neither refused attempt with 9 has touched the count. The same side may renew its
    // own fire, as the next line shows.
    EXPECT_EQ(b.cell(0, 1)->GetParam(countParam), 3);
    EXPECT_TRUE(b.lay(0, 1, fire, 'a', 5));

    // A count of -1 closes the cell to five kinds of terrain and to traps, but not to ice.
    b.cell(0, 2)->SetParam(countParam, -1);  // sealed
    for (KorMapGirdType type : {duye, fire, miwu, chongdong, oil}) EXPECT_FALSE(b.lay(0, 2, type, 'a', 1));
    EXPECT_FALSE(b.bomb(0, 2, xianjingbomb, 'a', 1));
    EXPECT_TRUE(b.lay(0, 2, ice, 'a', 1));
}

// Laid for 3 rounds, it is there after two and gone with the third. One who enters from its own
// side neither suffers nor uses it up, while the first enemy gets the buff and ends it at once.
TEST(Terrain, PoisonLastsUntilItsTimeOrItsFirstVictim) {
    Field b({"a...B"});
    b.start();
    b.lay(0, 1, duye, 'a', 3);
    b.rounds(0, 1, 2);
    EXPECT_EQ(b.cell(0, 1)->gridType, duye);
    b.rounds(0, 1, 1);
    EXPECT_EQ(b.cell(0, 1)->gridType, none);

    b.lay(0, 2, duye, 'a', 3);
    b.cell(0, 2)->OnSoldierEnter(b['a'], b.info());
    EXPECT_EQ(b.cell(0, 2)->gridType, duye);
    b.cell(0, 2)->OnSoldierEnter(b['B'], b.info());
    EXPECT_TRUE(b['B']->HasBuff(poison));
    EXPECT_EQ(b.cell(0, 2)->gridType, none);
}

// Fire laid by 'a' lowers the defense of the right side alone, and the eye laid by 'B' quickens
// the right side alone. So fire works against the enemies of its creator and the eye for his
// friends.
TEST(Terrain, HelpsOrHarmsWhoStandsOnIt) {
    Field b({"aB"});
    b.tables.stats[1821] = {{PropertyType::PhysicalDefense, -50}};
    b.tables.stats[1801] = {{PropertyType::Speed, 7}};
    b.start();
    b.lay(0, 0, fire, 'a', 3);
    b.lay(0, 1, eye, 'B', 3);
    const KorTeam *left = b.left->winTeam, *right = b.right->winTeam;
    EXPECT_EQ(b.cell(0, 0)->GetProperty(PropertyType::PhysicalDefense, left), 0);
    EXPECT_EQ(b.cell(0, 0)->GetProperty(PropertyType::PhysicalDefense, right), -50);
    EXPECT_EQ(b.cell(0, 1)->GetProperty(PropertyType::Speed, left), 0);
    EXPECT_EQ(b.cell(0, 1)->GetProperty(PropertyType::Speed, right), 7);
}

TEST(Terrain, AnEyeGivesBackWhatItLentAPuppet) {
    Field b({"a.B"});
    b['a']->careerRace.add(CareerRace::kuilei);
    b['a']->attackRange = 3;
    b.tables.addBuff(BuffType::ShuXing);
    b.start();
    // Must be set before the eye is laid, because the fighter already standing there gets the buff
    // at that very moment.
    b.cell(0, 0)->SetParam(buffParam, Tables::buffId(BuffType::ShuXing));
    b.lay(0, 0, eye, 'a', 2);
    EXPECT_TRUE(b['a']->HasBuff(BuffType::ShuXing));
    EXPECT_EQ(b['a']->AttackRange, 4);
    // The eye ends with its second round and takes back both the buff and the extra cell of range,
    // 4 to 3. Without that the puppet would keep them for good.
    b.rounds(0, 0, 2);
    EXPECT_FALSE(b['a']->HasBuff(BuffType::ShuXing));
    EXPECT_EQ(b['a']->AttackRange, 3);
}

TEST(Terrain, HolesBringInsectsWhereThereIsRoom) {
    Field b({"a...B"});
    b.start();
    b.combat.SetMapGrid(b.cell(0, 1), chongdong, b['a'], b.info(), 2, 77);
    b.rounds(0, 1, 1);  // a new hole opens at the next round
    KorSoldier* made = b.cell(0, 1)->soldier;
    ASSERT_TRUE(made);
    EXPECT_EQ(made->configID, 77);
    EXPECT_EQ(made->side(), b['a']->side());
    // Four rounds go by, but the first insect still stands on the hole, so the left side stays at
    // two fighters.
    b.rounds(0, 1, 4);  // taken: nobody comes
    EXPECT_EQ(b.left->soldiers.size(), 2);
    // With one row a position is simply the column, so this clears the hole. Two more rounds then
    // bring exactly one further insect.
    b.combat.place(made, 2);
    b.rounds(0, 1, 2);
    EXPECT_EQ(b.left->soldiers.size(), 3);
}

// The ice lies beside 'B', not under it. Ice damage by its creator carries it over to the victim's
// cell, but only when the damage is magic as well.
TEST(Terrain, IceSpreadsUnderWhomItHurts) {
    Field b({"a.B.C"});
    b.start();
    b.lay(0, 1, ice, 'a', 4);
    b.cell(0, 1)->SetParam(rateParam, 60);
    b.cell(0, 1)->SetParam(intParam, 5);
    KorDamage& wd = b.info().make(b['B'], b['a']);
    wd.nature = SkillNature::ice;
    b.cell(0, 2)->OnCauseDamage(wd, b.info(), nullptr);
    EXPECT_EQ(b.cell(0, 2)->gridType, none);  // not magic
    wd.SetFlag(KorDamageFlag::magic);
    b.cell(0, 2)->OnCauseDamage(wd, b.info(), nullptr);
    EXPECT_EQ(b.cell(0, 2)->gridType, ice);
    EXPECT_EQ(b.cell(0, 2)->gridCreater, b['a']);
    EXPECT_EQ(b.cell(0, 2)->GetParam(rateParam), 60);
    // The new ice lasts 5, taken from the intParam of the ice it came from, not from that one's
    // own count of 4. The rate of 60 is passed on unchanged.
    EXPECT_EQ(b.cell(0, 2)->GetParam(countParam), 5);
    b.cell(0, 2)->AfterRound(b.info());
    EXPECT_EQ(b.wounded(), "B");
}

TEST(Terrain, ArraysActAsOftenAsTheyCount) {
    Field b({"a.B"});
    // Up to 9 stacks are allowed, so that the three expected below are not cut off by the limit.
    b.tables.addBuff(BuffType::ShuXing, 9);
    b.start();
    KorMapGird* cell = b.cell(0, 2);
    int32_t buff = Tables::buffId(BuffType::ShuXing);
    // Acts once at the moment it is added and then in each of 2 rounds, which makes 1 + 2 = 3
    // stacks. The third round removes the array together with all the stacks it gave.
    cell->AddObject(b['a'], KorMapGirdExType::jianzhen, b.info(), 0, buff, 2, 0);
    EXPECT_EQ(b['B']->GetBuffOverlyingByConifg(buff), 1);
    EXPECT_EQ(cell->GetFlag(), 1);
    b.rounds(0, 2, 2);
    EXPECT_EQ(b['B']->GetBuffOverlyingByConifg(buff), 3);
    b.rounds(0, 2, 1);
    EXPECT_EQ(b['B']->GetBuffOverlyingByConifg(buff), 0);
    EXPECT_EQ(cell->GetFlag(), 0);
}

TEST(Bombs, ARefusedOneLeavesTheOtherAlone) {
    Field b({"a.B"});
    b.start();
    b.bomb(0, 1, yinbaobomb, 'a', 3);
    EXPECT_FALSE(b.bomb(0, 1, xianjingbomb, 'a', 9));
    EXPECT_EQ(b.cell(0, 1)->GetParam(roundParam), 3);
    // Nobody stands there, yet a cell with a bomb does not count as empty.
    EXPECT_FALSE(b.combat.IsEmptyPosition(0, 1));
}

TEST(Bombs, DelayedOneHitsAllAroundAtItsTime) {
    Field b({"a....", ".BCD.", "....."});
    b.start();
    b.bomb(1, 1, yinbaobomb, 'a', 3);
    b.rounds(1, 1, 2);
    KorBaseInfo& info = b.info();
    // Only writes the remaining time, 3 - 2 = 1 round, into the record. It does not count down
    // itself, so the bomb goes off with the next EnterRound and not here.
    b.cell(1, 1)->RoundChange(info);
    ASSERT_EQ(info.damages.size(), 1);
    EXPECT_EQ(info.damages[0]->mapRound()[0].round, 1);
    EXPECT_EQ(b.wounded(), "");
    b.rounds(1, 1, 1);
    // The bomb lies under 'B' and reaches its neighbour 'C', but not 'D' two cells away. Its
    // creator's side is spared.
    EXPECT_EQ(b.wounded(), "BC");
    EXPECT_EQ(b.cell(1, 1)->bombGridType, noBomb);
}

TEST(Bombs, TrapsWaitForEnemiesAndVanishAfterTheirTime) {
    Field b({"a...B"});
    b.start();
    b.bomb(0, 2, xianjingbomb, 'a', 2);
    b.cell(0, 2)->OnSoldierEnter(b['a'], b.info());
    EXPECT_EQ(b.cell(0, 2)->bombGridType, xianjingbomb);
    b.cell(0, 2)->OnSoldierEnter(b['B'], b.info());
    EXPECT_EQ(b.wounded(), "B");
    EXPECT_EQ(b.cell(0, 2)->bombGridType, noBomb);

    b.bomb(0, 3, xianjingbomb, 'a', 2);
    // Healed by hand, so that wounded() shows only what the second trap does. That one runs out
    // after two rounds without hurting anyone.
    b['B']->hp = 1000;
    b.rounds(0, 3, 2);
    EXPECT_EQ(b.wounded(), "");
    EXPECT_EQ(b.cell(0, 3)->bombGridType, noBomb);
}

// The bomb under 'B' lights the oil in columns 1 to 3, all laid by its own side, and so reaches
// 'C' on column 3. It stops at column 4, where the oil belongs to 'B', and 'D' stays unhurt.
TEST(Bombs, FireRunsThroughTheOilOfTheirSide) {
    KorAbilityData createBomb{.configID = 1, .abilityType = AbilityType::CreateBomb, .paramSet = {{rateParam, 100}}};
    Field b({"a.......", "B..C..D."});
    b.ability('a', createBomb);
    b.start();
    for (int32_t col : {1, 2, 3}) b.lay(1, col, oil, 'a', 9);
    b.lay(1, 5, oil, 'B', 9);
    b.lay(1, 4, oil, 'B', 9);
    b.bomb(1, 0, maifubomb, 'a', 1);
    b.rounds(1, 0, 1);
    EXPECT_EQ(b.wounded(), "BC");
    EXPECT_EQ(b.cell(1, 3)->gridType, none);
    EXPECT_EQ(b.cell(1, 4)->gridType, oil);  // the other side's
}

// The same bomb as above, but 'a' lacks CreateBomb: its time passes, and it neither goes off nor
// vanishes. Once it has no creator, the next round clears it away.
TEST(Bombs, BuriedOnesNeedTheAbility) {
    Field b({"a.B"});
    b.start();
    b.bomb(0, 2, maifubomb, 'a', 1);
    b.rounds(0, 2, 2);
    EXPECT_EQ(b.wounded(), "");
    EXPECT_EQ(b.cell(0, 2)->bombGridType, maifubomb);
    b.cell(0, 2)->bombGridCreater = nullptr;
    b.rounds(0, 2, 1);
    EXPECT_EQ(b.cell(0, 2)->bombGridType, noBomb);
}

}  // namespace
}  // namespace Korvane
