/*
 * Tries single attack cards on tiny boards and checks how often they strike, at what rate, where
 * the target ends up and whom they choose. counts joins the count of each attack action in a
 * round, so one string shows the number of strikes and their numbering.
 */
#include <gtest/gtest.h>

#include "tests/battle/effects/effect_board.h"

namespace Korvane {
namespace {

std::string counts(const KorBaseInfo& info) {
    std::string s;
    for (const KorAction* a : info.actions)
        if (a->ActionType == KorActionType::attack) s += std::to_string(static_cast<const KorActionAttack*>(a)->count);
    return s;
}

TEST(AttackCards, AttackAsOftenAsTheySay) {
    // A countParam of -1 or 0 still gives one attack; 3 gives three, numbered 1 to 3.
    for (auto [count, expected] : {std::pair{-1, "1"}, {0, "1"}, {3, "123"}}) {
        EffectBoard b({"a.", ".B"});
        b.start();
        EXPECT_EQ(counts(b.play('a', b.card('a', SkillType::Attack, {{countParam, count}, {rateParam, 1}}))), expected);
    }
}

TEST(AttackCards, ExecuteTheWeak) {
    EffectBoard b({"a.", ".B"});
    b.start();
    b['B']->hp = 350;
    KorSkillImpact& card =
        b.card('a', SkillType::ZhiMingAttack,
               {{rateParam, 100}, {intParam, 10}, {rangeParam, 5}, {countParam, 50}, {awakeParam, 1}});
    // 350 HP is 35 percent, 15 below countParam 50: three steps of rangeParam 5, each worth
    // intParam 10, so 100 + 30. Poison then makes it half as much again, 195.
    EXPECT_EQ(card.GetAtkRate(b['B']), 130);
    b.buff(BuffType::ZhongDu);
    b.give('B', BuffType::ZhongDu);
    EXPECT_EQ(card.GetAtkRate(b['B']), 195);
}

TEST(AttackCards, KnockBackOrAgainstWhatIsBehind) {
    for (bool wall : {false, true}) {
        EffectBoard b({wall ? "aBC" : "aB."});
        b.start();
        int32_t before = b['B']->hp;
        KorRoundInfo& info = b.play('a', b.card('a', SkillType::JiTui, {{probabilityParam, 100}, {rangeParam, 50}}));
        ASSERT_EQ(counts(info), "1");
        EXPECT_EQ(b.place(b['B']->MapPos()), wall ? "01" : "02");
        // With C behind it B cannot move and loses rangeParam 50 percent of its 1000 HP on top, so
        // the loss reaches 500 only then.
        EXPECT_EQ(before - b['B']->hp >= 500, wall);
    }
}

TEST(AttackCards, SnipeTheFarthestWithoutReach) {
    EffectBoard b({"a.B.C"});
    b.start();
    b.play('a', b.card('a', SkillType::JuJi, {{rateParam, 100}}));
    EXPECT_EQ(b['B']->hp, 1000);
    EXPECT_LT(b['C']->hp, 1000);
}

}  // namespace
}  // namespace Korvane
