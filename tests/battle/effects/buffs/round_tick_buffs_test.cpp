/*
 * Checks buffs that act as their bearer enters a round: each is defined before the start, given
 * after it, then set off by enterRound.
 */
#include <gtest/gtest.h>

#include "tests/battle/effects/effect_board.h"

namespace Korvane {
namespace {

void enterRound(EffectBoard& b, char name) {
    b[name]->EnterRound(b.combat.newRound(b[name], KorRoundInfoType::enterRound));
}

TEST(RoundTickBuffs, PoisonHurtsByItsStacks) {
    EffectBoard b({"a.B"});
    b.buff(BuffType::ZhongDu, {{overlyingParam, 3}, {rateParam, 5}, {intParam, 1}});
    b.start();
    b.give('a', BuffType::ZhongDu, 2);
    enterRound(b, 'a');
    // Rate 5 of 1000 HP is 50, plus 1, so two stacks cost 102 and leave 898.
    EXPECT_EQ(b['a']->hp, 1000 - 2 * (50 + 1));
}

TEST(RoundTickBuffs, EndWhenTheyHandOutThemselves) {
    EffectBoard b({"a.B"});
    int32_t own = Tables::buffId(BuffType::RoundAddBuff);
    // The buff hands out its own id, so the guard has to stop it, at exactly maxBuffs.
    b.buff(BuffType::RoundAddBuff, {{overlyingParam, -1}, {buffParam, own}});
    b.start();
    b.give('a', BuffType::RoundAddBuff);
    enterRound(b, 'a');
    EXPECT_TRUE(b.combat.guard.met);
    EXPECT_EQ(b['a']->buffImps.size(), Runaway::maxBuffs);
}

}  // namespace
}  // namespace Korvane
