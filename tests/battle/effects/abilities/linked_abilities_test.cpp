// Abilities that call each other, or need more of a scene than a table gives.
#include <gtest/gtest.h>

#include "battle/effects/buffs/life_buffs.h"
#include "tests/battle/effects/abilities/ability_board.h"

namespace Korvane {
namespace {

// Numbers of the lightning hits, with whom they struck.
std::string lightning(EffectBoard& b, const KorBaseInfo& info) {
    std::string s;
    for (const KorDamage* wd : info.damages)
        if (wd->nature == SkillNature::thunder) s += std::to_string(wd->helpParam) + b.name(wd->targeter) + " ";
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

TEST(LateReincarnation, RisesAfterTheHitInsteadOfTheAttack) {
    for (bool late : {false, true}) {
        AbilityBoard b({"abB."});
        const KorAbilityData data{.configID = 1,
                                  .abilityType = AbilityType::LunHui,
                                  .paramSet = {{intParam, 1}, {buffParam, AbilityBoard::mark}}};
        if (!late) b['b']->abilitys.add(&data);
        b.start();
        if (late) b['b']->GainAbility(data, b.info());
        b['b']->ExitRound(b.round());
        b['b']->hp = 1;
        std::string afterTheHit;
        auto hit = [&](KorSoldier* target, KorSkillImpact*, KorBaseInfo& info, int32_t) {
            b['B']->PerformHurtAttack(target, info, {.isOnceAttack = true});
            afterTheHit = b.marks();
        };
        b['B']->PerformOnceAttack(b['b'], b.info(), {.hurt = hit});
        EXPECT_EQ(afterTheHit, late ? "b1" : "");
        EXPECT_EQ(b.marks(), "b1");
    }
}

// ---- On one holder

TEST(LinkedAbilities, TheFrenzyStrengthensOnlyTheSweep) {
    AbilityBoard b({"aB"});
    b.can('a', AbilityType::AttackAddJian, {{probabilityParam, 100}, {rateParam, 50}});
    b.can('a', AbilityType::KuangWuSix, {{rateParam, 100}});
    b.can('a', AbilityType::ZhenShe);
    b.start();
    EXPECT_EQ(b.hits(b.attack('a', 'B', 2)), "B90 B90 B90 B90");
    EXPECT_EQ(b.marks(), "B2");
}

TEST(LinkedAbilities, PoisonBurstsForItsRoundsLeftAndScatters) {
    AbilityBoard b({"aBC."});
    b.can('a', AbilityType::DuBao, {{probabilityParam, 100}});
    b.can('a', AbilityType::DuSan, {{rangeParam, 1}, {countParam, 2}});
    b.start();
    int32_t poison = b.define(BuffType::ZhongDu, {{rateParam, 2}, {intParam, 5}, {roundParam, 3}, {overlyingParam, 5}});
    b.put(b['B'], poison, 5);
    EXPECT_EQ(b.hits(b.attack('a', 'B')), "B75 B90");
    EXPECT_EQ(b.marks(poison), "B2");
    EXPECT_EQ(b.marks(), "C1");
}

TEST(LinkedAbilities, DivineSwordsAreGatheredAndFlyWithACard) {
    AbilityBoard b({"aB"});
    b.can('a', AbilityType::ShenJian, {{rateParam, 50}});
    b.can('a', AbilityType::AngelPower, {{countParam, 2}});
    b.start();
    b.attack('a', 'B');
    EXPECT_EQ(b.marks(), "a3");
    ASSERT_TRUE(b.use(b.inHand('a', b.row(1, SkillType::AddBuff)), 'a'));
    EXPECT_EQ(b['B']->hp, 1000 - 90 - 3 * 45);
    EXPECT_EQ(b.marks(), "");
}

TEST(LinkedAbilities, OneDeathSpendsBothWaysBack) {
    AbilityBoard b({"aB"});
    b.can('a', AbilityType::FuHuo, {{rateParam, 30}, {awakeParam, 1}});
    b.can('a', AbilityType::SiDou, {{buffParam, -1}});
    b.can('a', AbilityType::TianQi);
    b.start();
    b.damage('a', 1000);
    EXPECT_EQ(b['a']->hp, 301);
    EXPECT_EQ(b.marks(), "a1");
    b.damage('a', 1000);
    EXPECT_TRUE(b['a']->IsDie());
}

TEST(LinkedAbilities, NobodyComesBackOntoItsOwnEgg) {
    for (AbilityType type : {AbilityType::FuHuo, AbilityType::SiDou, AbilityType::DieAddBusiBuffForMe}) {
        AbilityBoard b({"aB"});
        b.can('a', AbilityType::BackToEgg, {{intParam, AbilityBoard::mob}});
        b.can('a', type, {{rateParam, 30}, {buffParam, b.define(BuffType::SiGe)}});
        b.start();
        b.damage('a', 1000);
        EXPECT_TRUE(b['a']->IsDie()) << static_cast<int32_t>(type);
        EXPECT_EQ(b.picture(), "?B");
    }
}

// A limit that one follow-up adds to an attack's list is seen by the hooks after it; a list made for it is its own.
TEST(LinkedAbilities, FollowUpsShareTheLimitsOfTheirAttack) {
    for (bool hasList : {false, true}) {
        AbilityBoard b({"aB"});
        b.can('a', AbilityType::RunHua, {{rateParam, 50}});
        b.start();
        b['a']->GetAbilityImpact(AbilityType::RunHua)->run(intParam) = 1;  // it has moved
        KorBaseInfo& info = b.info();
        SkillLimits limits = hasList ? SkillLimits().with(SkillLimit::baofu, info) : SkillLimits();
        b['a']->PerformOnceAttack(b['B'], info, {.limits = limits});
        EXPECT_EQ(b.hits(info), "B90 B45");
        EXPECT_EQ(limits.has(SkillLimit::gebulin), hasList);
    }
}

TEST(LinkedAbilities, WhatIsGivenWithoutARecordIsNotAnswered) {
    AbilityBoard b({"aB"});
    int32_t blessing = b.define(BuffType::ShuXing);
    b.can('a', AbilityType::HuanHua);
    b.can('a', AbilityType::GuangHuan, {{buffParam, blessing}});
    b.start();
    EXPECT_EQ(b.marks(blessing), "a1");
    EXPECT_EQ(b.marks(), "");
    b.put(b['a'], blessing);
    EXPECT_EQ(b.marks(), "a1");
}

TEST(LinkedAbilities, OnlyALastingBuffOfTheSideIsCelebrated) {
    for (int32_t rounds : {90, 91}) {
        AbilityBoard b({"aB"});
        b['a']->careerRace.add(CareerRace::fashi);
        b['a']->skills.add(&b.row(1, SkillType::AddBuff));
        b.can('a', AbilityType::Light, {{rateParam, 50}});
        b.can('a', AbilityType::CreateFire, {{intParam, 2}, {probabilityParam, 100}, {countParam, 1}});
        b.start();
        b['a']->hp = 500;
        b.put(&b.side(), b.define(BuffType::ShuXing, {{roundParam, rounds}}));
        bool lasting = rounds > 90;
        EXPECT_EQ(b['a']->hp, lasting ? 550 : 500);
        EXPECT_EQ(b.left->mp, lasting ? 2 : 0);
        EXPECT_EQ(b.hand(b.left), lasting ? "1" : "");
    }
}

// 'B' executes 'b', a summoned goblin like 'a', which avenges it; or 'b' dies in the place of 'a'.
TEST(LinkedAbilities, GoblinsStandInForEachOther) {
    for (char struck : {'b', 'a'}) {
        AbilityBoard b({"aB", "b."});
        for (char name : {'a', 'b'}) b[name]->careerRace.add(CareerRace::gebulin);
        b['b']->SetSoldierFlag(KorSoldierFlag::summon, true);
        b.can('a', AbilityType::ChuFa, {{awakeParam, 1}, {rangeParam, 1}, {rateParam, 50}});
        b.can('a', AbilityType::Reflection, {{awakeParam, 1}, {intParam, 1}, {rateParam, 90}});
        b.can('B', AbilityType::GeSha);
        b.start();
        b['a']->hp = 1, b['b']->hp = 400;
        b.attack('B', struck);
        EXPECT_TRUE(b['b']->IsDie());
        EXPECT_EQ(b['a']->hp, struck == 'a' ? 400 : 1);
        EXPECT_EQ(b['B']->hp, 955);
    }
}

// ---- Chains that must end

TEST(Chains, TwoProtectorsDoNotHandABuffBackAndForth) {
    AbilityBoard b({"abcB.."});
    for (char name : {'a', 'b'}) b.can(name, AbilityType::WangFou, {{awakeParam, 1}, {rangeParam, 2}});
    b.start();
    int32_t poison = b.define(BuffType::ZhongDu, {}, BuffClass::state_negative);
    b.put(b['c'], poison);
    EXPECT_EQ(b.marks(poison), "b1");
    EXPECT_EQ(b.marks(), "b1");
    EXPECT_FALSE(b.combat.guard.met);
}

TEST(Chains, ShieldsPassOnOnlyWhileTheyShrink) {
    struct Case {
        int32_t rate, a, b;
    };
    for (Case c : {Case{50, 100 + 25 + 6 + 1, 50 + 12 + 3}, Case{100, 200, 100}, Case{200, 500, 200}}) {
        AbilityBoard b({"abB."});
        for (char name : {'a', 'b'}) {
            b[name]->careerRace.add(CareerRace::shizhe);
            b.can(name, AbilityType::ShiQi, {{rateParam, c.rate}});
        }
        b.start();
        b['a']->AddSP(100, b.info());
        EXPECT_EQ(b['a']->sp, c.a) << c.rate;
        EXPECT_EQ(b['b']->sp, c.b) << c.rate;
        EXPECT_FALSE(b.combat.guard.met);
    }
}

TEST(Chains, ARiderThatIsItsOwnDragonSharesItsHealingOnlyWhileThatShrinks) {
    for (auto [rate, healed] : {std::pair{50, 8 + 4 + 2 + 1}, {100, 16}}) {
        AbilityBoard b({"aB"});
        b.can('a', AbilityType::Mount);
        b.can('a', AbilityType::BingJing);
        b.can('a', AbilityType::Telepathic, {{rateParam, rate}});
        b.start();
        b.passRound('a', b.round());
        b['a']->hp = 100;
        b.damage('a', -8);
        EXPECT_EQ(b['a']->hp, 100 + healed);
        EXPECT_FALSE(b.combat.guard.met);
    }
}

// ---- One fighter to a cell

TEST(Moves, NobodyIsThrownBackOntoAnother) {
    AbilityBoard b({"abB."});
    b.can('a', AbilityType::TouXi, {{buffParam, -1}});
    b.can('B', AbilityType::ResetPos, {{countParam, 1}});
    b.start();
    b['a']->ActionOnce(b.info(), 100);  // each comes into its reach from the cell that the other has taken
    EXPECT_EQ(b.picture(), "abB.");
    EXPECT_EQ(b.marks(), "a1 b1");
    EXPECT_EQ(b['B']->GetAbilityImpact(AbilityType::ResetPos)->run(countParam), 1);
}

TEST(Moves, ARaiderBorrowsAnAllysCellForOneBlow) {
    AbilityBoard b({"abB."});
    b.can('a', AbilityType::TouXi);
    b.can('b', AbilityType::ShengGuang);  // counts at every move: both must be on the grid
    b.start();
    KorBaseInfo& info = b.info();
    b['a']->ActionOnce(info, 100);
    EXPECT_EQ(b.hits(info), "B90");
    EXPECT_EQ(b.marks(), "a1 b2");
    EXPECT_EQ(b.picture(), "abB.");
}

TEST(Moves, ARaiderThatFallsDoesNotCostItsAllyACell) {
    AbilityBoard b({"abB."});
    b.can('a', AbilityType::TouXi);
    b.can('B', AbilityType::ThunderBack, {{probabilityParam, 100}, {rateParam, 5000}});
    b.start();
    b['a']->ActionOnce(b.info(), 100);
    EXPECT_EQ(b.picture(), "b.B.");
}

// ---- Newcomers

TEST(Newcomers, ASpiritComesOnceForTwoWhoCallIt) {
    AbilityBoard b({"a.....", "b....B", "......"});
    for (char name : {'a', 'b'}) b.can(name, AbilityType::GuLing, {{intParam, 5}, {probabilityParam, 50}});
    KorSoldier& spirit = b.substitute(CareerRace::jingling, 5);
    b.start();
    EXPECT_EQ(std::ranges::count(b.side().soldiers, &spirit), 1);
    EXPECT_EQ(spirit.hp, 500);
}

TEST(Newcomers, AFriendsMobStartsTwiceAndASubstituteOnce) {
    AbilityBoard b({"a..B"});
    const KorAbilityData art{.configID = 2, .abilityType = AbilityType::ZiDie};
    b.tables.mobAbility = &art;
    b.substitute(CareerRace::gongjianshou).abilitys.add(&art);
    b.can('a', AbilityType::HuanPeng,
          {{intParam, 2}, {countParam, 1}, {rangeParam, AbilityBoard::mob}, {probabilityParam, 100}});
    b.start();
    b.passRound('a', b.round());
    EXPECT_EQ(b.picture(), "a..B");
    b.passRound('a', b.round());
    ASSERT_EQ(b.picture(), "a?\?B");
    EXPECT_EQ(b.cell(0, 1)->soldier->abilityImps.size(), 1);
    EXPECT_EQ(b.cell(0, 2)->soldier->abilityImps.size(), 2);
}

TEST(Newcomers, ASingleSonHasItsBuffButNoLink) {
    for (int32_t younger : {AbilityBoard::mob, -1}) {
        AbilityBoard b({"a..B"});
        b.can('a', AbilityType::Master,
              {{countParam, AbilityBoard::mob}, {rateParam, younger}, {buffParam, b.define(BuffType::DoubleAlive)}});
        b.start();
        b.passRound('a', b.round());
        const auto* link = b.cell(0, 1)->soldier->GetBuffImpact<DoubleAliveBuffImpact>();
        ASSERT_TRUE(link);
        EXPECT_EQ(link->doubleAliveSoldier, b.cell(0, 2)->soldier);
        EXPECT_EQ(link->master, younger > 0 ? b['a'] : nullptr);
    }
}

TEST(Newcomers, ThoseWithoutACellOrARowAreLeftOut) {
    AbilityBoard b({"aB."});
    b.can('a', AbilityType::FenLie, {{probabilityParam, 100}, {rangeParam, 2}, {intParam, -1}});
    b.can('a', AbilityType::ZhaoHuan, {{countParam, 1}, {intParam, AbilityBoard::mob}});
    b.can('a', AbilityType::ZaiESix, {{probabilityParam, 100}});
    b.start();
    b.attack('a', 'B');
    EXPECT_EQ(b.side().soldiers.size(), 1);
    b.passRound('a', b.round());
    EXPECT_EQ(b.side().soldiers.size(), 2);
}

// ---- What isn't there

TEST(Gaps, APeriodOfZeroNeverComes) {
    for (int32_t period : {1, 0}) {
        AbilityBoard b({"abB."});
        for (char name : {'a', 'b'}) b[name]->careerRace.add(CareerRace::fashi);
        b['a']->careerRace.add(CareerRace::mushi);
        int32_t lesson = b.define(BuffType::ShuXing);
        b.can('a', AbilityType::DaoShi, {{countParam, period}, {buffParam, lesson}});
        b.can('a', AbilityType::MuYu, {{countParam, period}});
        b.can('a', AbilityType::FengNeng, {{countParam, period}, {intParam, 3}});
        b.can('a', AbilityType::ChengJieTwo, {{countParam, period}, {intParam, 1}});
        b.can('a', AbilityType::XueGe, {{intParam, 50 * period}, {buffParam, b.define(BuffType::JiLi)}});
        b.row(1, SkillType::AddBuff).needCareer = CareerRace::mushi;
        b.start();
        EXPECT_EQ(b.marks(lesson), period ? "a1 b1" : "");

        b.left->AddSkillImpactBySkill(1, b.info(), 1, {});
        EXPECT_EQ(b.left->mp, 3 * period);
        ASSERT_TRUE(b.use(b.inHand('a', b.tables.skills[1]), 'a'));
        EXPECT_EQ(b.marks(), period ? "a1 b1" : "");

        b['a']->hp = 500;
        for (int32_t i = 0; i < 2; ++i) b.passRound('a', b.round());
        EXPECT_EQ(b['a']->HasBuff(BuffType::JiLi), period != 0);
        Cards drawn(b.combat.memory());
        b['a']->GetAbilityImpact(AbilityType::ChengJieTwo)->OnEnemyGetSkillImpact(drawn, 2, b.right);
        EXPECT_EQ(drawn.size(), period);
    }
}

TEST(Gaps, ASidesBlastCostsItsDrawButIsNotCopied) {
    AbilityBoard b({"aB"});
    b.can('a', AbilityType::Understand, {{probabilityParam, 100}});
    b.start();
    Cards drawn(b.combat.memory()), more(b.combat.memory());
    drawn.add(allEffects().GetSkillImp(nullptr, &b.side(), b.row(1, SkillType::LieYanBaoPo)));
    b['a']->OnSkillRoundGetSkill(drawn, more);
    EXPECT_TRUE(more.empty());
    EXPECT_EQ(b.draws(), 1);
}

// Nobody is on the holder's lines or near enough for the first icicle, but the wall it faces has one beside it.
TEST(Gaps, AnIcicleComesBackThoughNoneWasThrown) {
    AbilityBoard b({"a............", "............B"});
    b.can('a', AbilityType::BingZhui, {{rateParam, 100}, {intParam, 1}});
    b.start();
    b.put(&b.side(), b.define(BuffType::MagicWall, {{rateParam, 50}}));
    KorRoundInfo& record = b.round();
    b.passRound('a', record);
    EXPECT_EQ(b.hits(record), "B45");
}

}  // namespace
}  // namespace Korvane
