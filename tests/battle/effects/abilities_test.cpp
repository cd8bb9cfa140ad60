/*
 * Plays out two abilities on small text boards: lightning that leaps from fighter to fighter, and
 * a rebirth that lets another fighter die in place of the holder. A board gets its abilities
 * before it is started; after that an attack or a hand-made damage goes in, and the test reads the
 * records or the HP left behind.
 */
#include <gtest/gtest.h>

#include "tests/battle/effects/effect_board.h"

namespace Korvane {
namespace {

// Numbers of the lightning hits, with whom they struck.
std::string lightning(EffectBoard& b, const KorBaseInfo& info) {
    std::string s;
    for (const KorDamage* wd : info.damages)
        if (wd->nature == SkillNature::thunder) s += std::to_string(wd->helpParam) + b.name(wd->targeter) + " ";
    // Nested actions come after the damages of their parent, so the string follows the leaps in
    // depth.
    for (const KorAction* a : info.actions) s += lightning(b, a->info);
    return s;
}

TEST(ChainLightning, LeapsOnWithinTheSide) {
    EffectBoard b({"aB.", "b.C"});
    b.ability('a', AbilityType::AttackTanSheThunder,
              {{probabilityParam, 100}, {rateParam, 1}, {countParam, 3}, {rangeParam, 2}});
    b.start();
    KorBaseInfo& info = b.info();
    b['a']->PerformOnceAttack(b['B'], info);
    EXPECT_EQ(lightning(b, info), "1B 2C 3B 4C ");
}

struct Reincarnation : testing::Test {
    EffectBoard b{{"a.b.", "cB.."}};

    void SetUp() override {
        int32_t side = b.buff(BuffType::LunHuiTeam);
        b.ability('a', AbilityType::LunHui, {{intParam, 1}, {rateParam, 30}, {rangeParam, side}});
        b.start();
        b['c']->hp = 400;
    }
    void hit(int32_t damage) {
        KorBaseInfo& info = b.info();
        KorDamage& wd = info.make(b['a']);
        wd.hp = damage;
        b['a']->OnDamage(wd, info);
    }
};

TEST_F(Reincarnation, TheWeakestDiesInstead) {
    hit(999);
    EXPECT_EQ(b['a']->hp, 1);
    // The 1 HP left makes this hit deadly, and 'a' rises with the 400 HP of 'c'.
    hit(1);
    EXPECT_EQ(b['a']->hp, 400);
    EXPECT_TRUE(b['c']->IsDie());
    EXPECT_FALSE(b['b']->IsDie());
}

TEST_F(Reincarnation, OnceARound) {
    hit(1000);
    hit(1000);
    EXPECT_TRUE(b['a']->IsDie());
    EXPECT_EQ(b['b']->hp, 1000);
}

TEST_F(Reincarnation, NotForBrokenSouls) {
    b.buff(BuffType::PoLing);
    b.give('a', BuffType::PoLing);
    hit(1000);
    EXPECT_TRUE(b['a']->IsDie());
}

}  // namespace
}  // namespace Korvane
