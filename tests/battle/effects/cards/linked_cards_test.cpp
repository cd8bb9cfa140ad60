// Cards that act on what others have prepared: chance seldom brings the two together.
#include <gtest/gtest.h>

#include "tests/battle/effects/play_board.h"

namespace Korvane {
namespace {

TEST(LinkedCards, ABlastSetsOffTheSidesOilWhoseCardComesBack) {
    PlayBoard b({"ab.C"});
    b.start();
    b.inDeck('b', b.row(1, SkillType::SetMapOil, {{awakeParam, 1}}));
    // From cell 0 a rangeParam of 2 ends at cell 2; the oil on cell 1 carries the blast on to the
    // fire under 'C' on cell 3. Oil and fire were laid by 'b', who is credited with the 90
    // although 'a' played.
    b.combat.SetMapGrid(b.cell(0, 1), KorMapGirdType::oil, b['b'], b.info(), 3);
    b.combat.SetMapGrid(b.cell(0, 3), KorMapGirdType::fire, b['b'], b.info(), 3);
    const ParamSet params{{rateParam, 100}, {rangeParam, 2}, {awakeParam, 1}, {probabilityParam, 10}};
    KorSkillImpact& blast = b.card('a', SkillType::HuoBao, params);
    b.play('a', blast);  // reaches the fire only from the oil
    EXPECT_EQ(b['C']->hp, 910);
    EXPECT_EQ(b['b']->causeDamage, 90);
    EXPECT_EQ(b.cell(0, 1)->gridType, KorMapGirdType::none);
    EXPECT_EQ(b.hand(b.left), "1");
    EXPECT_EQ(b.hits(b.play('b', blast)), "C99");
}

TEST(LinkedCards, GasLeapsOnlyFromThePoisonedAndToTheHealthy) {
    PlayBoard b({"aBCD.."});
    b.start();
    int32_t poison = b.define(BuffType::ZhongDu);
    b.put(b['C'], poison);
    KorSkillImpact& gas =
        b.card('a', SkillType::GasBomb, {{intParam, poison}, {countParam, 2}, {probabilityParam, 100}});
    // In the first play 'B' is still healthy, so nothing leaps and nothing is drawn. In the second
    // the gas leaps from 'B', poisoned by then, past the ill 'C' to 'D'.
    for (bool leapt : {false, true}) {
        b.play('a', gas);
        EXPECT_EQ(b['D']->HasBuff(poison), leapt);
        EXPECT_EQ(b.draws(), leapt ? 2 : 0);
    }
}

TEST(LinkedCards, TheSpreadGivesOneStackOfEachIll) {
    PlayBoard b({"aBC.D."});
    b.start();
    int32_t ill = b.define(BuffType::ZhongDu, {{overlyingParam, 3}}, BuffClass::state_negative);
    b.put(b['B'], ill, 3)->mCreater = b['a'];
    b.put(b['B'], b.define(BuffType::ShuXing));
    b.play('a', b.card('a', SkillType::KuoSan, {{rangeParam, 1}}));
    // Must hold before element 0 is read below. Only the negative buff spreads, with one stack of
    // the three and its creator kept.
    ASSERT_EQ(b['C']->buffImps.size(), 1);
    EXPECT_EQ(b['C']->GetBuffOverlyingByConifg(ill), 1);
    EXPECT_EQ(b['C']->buffImps[0]->mCreater, b['a']);
    EXPECT_TRUE(b['D']->buffImps.empty());
}

TEST(LinkedCards, DemonsGoForTheMostMarked) {
    PlayBoard b({"aB", "bC"});
    b['a']->careerRace.add(CareerRace::emo);
    b.start();
    int32_t mark = b.define(BuffType::DemonMark, {{overlyingParam, 5}});
    // 'C' bears two marks to the one on 'B' and takes both strikes, though 'B' stands right beside
    // the demon 'a'.
    b.put(b['B'], mark, 1), b.put(b['C'], mark, 2);
    EXPECT_EQ(b.hits(b.play('b', b.card('b', SkillType::DemonDance, {{rateParam, 100}}))), "C90 C180");
}

TEST(LinkedCards, AWoundBleedsAgainUnderTheNextCutAndFeedsTheDrinker) {
    PlayBoard b({"aB"});
    b.start();
    b['a']->hp = 500;
    b.put(b['a'], b.define(BuffType::DieXue, {{rateParam, 200}}));
    int32_t wound = b.define(BuffType::LiuXue, {{rateParam, 50}});
    KorSkillImpact& cut = b.card('a', SkillType::DieYingZhan, {{rateParam, 100}, {buffParam, wound}});
    EXPECT_EQ(b.hits(b.play('a', cut)), "B90");
    EXPECT_EQ(b.hits(b.play('a', cut)), "B90 B45");
    // Nothing is drunk yet when the wounded enters its round. The drinker is paid in its own
    // AfterEnterRound(), 200% of 90, so the two calls have to come in this order.
    b['B']->EnterRound(b.round());
    EXPECT_EQ(b['a']->hp, 500);
    b['a']->AfterEnterRound(b.round());
    EXPECT_EQ(b['a']->hp, 500 + 2 * 90);
}

TEST(LinkedCards, StrikesLeftOverBecomeCards) {
    PlayBoard b({"aB.C"});
    const KorSkillData& row = b.row(1, SkillType::LunHui, {{rateParam, 600}, {countParam, 4}, {rangeParam, 1}});
    // Added before start(), so that the fighter has the card as skillImps[0] afterwards.
    b['a']->skills.add(&row);
    b.start();
    b.put(b['C'], b.define(BuffType::CiKeMark));
    // The marked 'C' is struck although 'B' is nearer. Two of the four strikes kill it, 2 * 540 =
    // 1080, and the two left over become two cards of row 1.
    EXPECT_EQ(b.hits(b.play('a', *b['a']->skillImps[0])), "C540 C540");
    EXPECT_EQ(b.hand(b.left), "11");
}

TEST(LinkedCards, TheNestOpensTheQueensHolesInTheFirstRoundOnly) {
    for (auto [round, after] : {std::pair{1, "a.?.?B"}, {2, "a....B"}}) {
        PlayBoard b({"a....B"});
        b['a']->modelID = insectQueenModel;
        b.start();
        b.inDeck('a', b.row(1, SkillType::ChongDong, {{intParam, 5}, {countParam, 2}}));
        // The countParam of 2 in the deck's card makes two newcomers, and the rate of 50 here
        // raises their HP from 1000 to 1500. In round 2 the loop below finds 'a' alone.
        b.put(&b.side(), b.define(BuffType::Chong, {{probabilityParam, 2}, {rateParam, 50}}));
        b.combat.combatRound = round;
        b.side().tellBuffs<&KorImpact::OnEnterRound>(b.round());
        EXPECT_EQ(b.picture(), after);
        for (KorSoldier* s : b.side().soldiers) {
            EXPECT_EQ(s->MaxHp(), s == b['a'] ? 1000 : 1500);
            EXPECT_EQ(s->cell()->gridType == KorMapGirdType::chongdong, s != b['a']);
        }
    }
}

TEST(LinkedCards, ASpiritPrefersTheNestsEggUnlessAPlayerLeadsIt) {
    for (bool byPlayer : {false, true}) {
        PlayBoard b({"a..B..C."});
        b.start();
        b.put(&b.side(), b.define(BuffType::YouHunTeam));
        b.put(b.side().enemy(), b.define(BuffType::Chong));
        b.put(b['C'], b.define(BuffType::BugEgg, {{intParam, 100}}));
        KorSkillData& row = b.row(1, SkillType::YouHun, {{rateParam, 100}});
        row.targetType = SkillTargetType::EmptyPosition;
        // Position 2, beside 'B', stands for the player's choice and outweighs the egg; with -1
        // the spirit goes for 'C', who bears it.
        ASSERT_TRUE(b.combat.UseSkill(1, b.inHand('a', row).id, -1, byPlayer ? 2 : -1, 0, false, true));
        EXPECT_EQ(b[byPlayer ? 'B' : 'C']->hp, 910);
    }
}

}  // namespace
}  // namespace Korvane
