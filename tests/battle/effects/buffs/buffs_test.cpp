// Fighters here have 1000 HP and hit for 90. A plain hit draws twice.
#include <gtest/gtest.h>

#include "battle/effects/buffs/card_buffs.h"
#include "battle/effects/buffs/damage_buffs.h"
#include "battle/effects/buffs/immunity_buffs.h"
#include "battle/effects/buffs/life_buffs.h"
#include "battle/effects/buffs/on_attack_buffs.h"
#include "battle/effects/buffs/shield_buffs.h"
#include "tests/battle/effects/play_board.h"

namespace Korvane {
namespace {

using Type = BuffType;

TEST(Buffs, AllHaveTheirClass) {
    // Goes through the type numbers, so a new type without a class fails here. The two exceptions
    // must stay without one; the last test below borrows JiaSuo for a class that it registers
    // itself.
    for (int32_t i = 0; i < buffTypeCount; ++i)
        EXPECT_EQ(allEffects().has(Type{i}), Type{i} != Type::MultiAttack && Type{i} != Type::JiaSuo) << i;
}

TEST(Buffs, ThatNeedAFighterLendASideOnlyTheirStats) {
    PlayBoard b({"aB"});
    b.tables.stats[1] = {{PropertyType::PhysicalAttack, 20}};
    b.start();
    // The buff lies on the side: 'a' gets the 20 attack of stats row 1 (100 + 20), while rateParam
    // has no effect on its HP as the round begins.
    b.put(&b.side(), b.define(Type::JiSheng, {{propertyParam, 1}, {rateParam, 10}}));
    b.side().tellBuffs<&KorImpact::OnEnterRound>(b.round());
    EXPECT_EQ(b['a']->GetProperty(PropertyType::PhysicalAttack), 120);
    EXPECT_EQ(b['a']->hp, 1000);
}

// ---- Damage

// A ranged demon in its own half deals 101 to a fighter in the other half.
TEST(Buffs, ChangeADamage) {
    constexpr auto fire = SkillNature::fire, ice = SkillNature::ice, thunder = SkillNature::thunder;
    struct Case {
        char holder;
        Type type;
        ParamSet params;
        int32_t dealt;
        SkillNature nature = SkillNature::normal;
    };
    // 101 tells two ways of cutting 30 percent apart: keeping 70 percent gives 70.7, cut to 70,
    // while taking off 30.3, cut to 30, leaves 71. Where stacks are added up, three of
    // AddNatureDamage make 101 + 90 = 191, and four of DamageSub would take 120, but 1 damage is
    // left. A clone multiplies instead: half of half of 101 is 25.
    const Case cases[] = {
        {'B', Type::PingZhang, {}, 70},
        {'B', Type::MagicShield, {}, 70},
        {'B', Type::DamageSub, {}, 71},
        {'B', Type::DamageSub, {{overlyingParam, 2}}, 41},
        {'B', Type::DamageSub, {{overlyingParam, 4}}, 1},
        {'B', Type::ZheGuang, {}, 70},
        {'B', Type::PercentDamageSub, {}, 101},  // what it splits off comes back
        {'B', Type::ZhuoXin, {}, 131, fire},
        {'B', Type::ZhuoXin, {}, 101, ice},
        {'B', Type::ReduceNatureDamage, {{intParam, 2}}, 71, ice},
        {'B', Type::ReduceNatureDamage, {{intParam, 0}}, 101},
        {'B', Type::SubNatureDamage, {{intParam, 3}}, 131, thunder},
        {'B', Type::FireShield, {{intParam, 50}}, 51, fire},
        {'B', Type::BugEgg, {{intParam, 50}}, 50},
        {'B', Type::IsClone, {{intParam, 50}, {overlyingParam, 2}}, 25},
        {'B', Type::MoHun, {}, 101},
        {'B', Type::MianYiDamage, {}, 1},
        {'B', Type::CareerDamageSub, {{intParam, 1}, {rangeParam, 105}}, 71},
        {'B', Type::CareerDamageSub, {{intParam, 105}, {rangeParam, 1}}, 101},
        {'B', Type::CiKeJiBan, {}, 71},
        {'B', Type::CiKeJiBan, {{intParam, 5}}, 101},
        {'B', Type::FaShiJiBan, {}, 101},
        {'B', Type::ShuShiJiBan, {}, 71},
        {'a', Type::JianShiJiBan, {}, 131},
        {'a', Type::SheShouJiBan, {}, 101},
        {'a', Type::AddNatureDamage, {{intParam, 1}, {overlyingParam, 3}}, 191, fire},
        {'a', Type::AddThunderDamage, {}, 131, thunder},
        {'a', Type::ThunderArea, {{intParam, 10}}, 111, thunder},
        {'a', Type::BingFeng, {}, 71, ice},
        {'a', Type::IsClone, {{overlyingParam, 2}}, 9},
        {'a', Type::YiCiYuan, {{intParam, 20}}, 29},  // the first draw is at 92 %
    };
    for (const Case& c : cases) {
        PlayBoard b({"a..B"});
        b['a']->attackRange = 3;
        b['a']->careerRace.add(CareerRace::emo);
        b.start();
        ParamSet params = c.params;
        params[rateParam] = 30;
        // Nine stacks are asked for; the overlyingParam of the case caps them, and without it one
        // is left.
        b.put(b[c.holder], b.define(c.type, params), 9);
        b.damage('B', 101, 'a', [&](KorDamage& wd) { wd.nature = c.nature; });
        EXPECT_EQ(1000 - b['B']->hp, c.dealt) << "case " << &c - cases;
        // YiCiYuan rolls its rate between 20 and 30 percent; the others must not touch the random
        // numbers. The comparison turns into 1 or 0 draws.
        EXPECT_EQ(b.draws(), c.type == Type::YiCiYuan) << "case " << &c - cases;
    }
}

// 'a' attacks 'B' as often as it says.
TEST(Buffs, ActInAnAttack) {
    struct Case {
        char holder;
        Type type;
        ParamSet params;
        const char* hits;
        int32_t draws;
        int32_t attacks = 1;
    };
    // Hits are listed in order, 90 being the plain one. ZheTian keeps 80 percent each time: 90,
    // 72, 57. MaxDamage lets through 10 percent of 1000 HP in all: 90, the remaining 10, then the
    // least damage of 1. ZheGuang with 40 takes 36 off 'B' and splits it evenly between 'b' and
    // 'a'. Effects that are attacks of their own, such as FanJi and LianJi, cost two more draws; a
    // plain reflection like FanShang costs none.
    const Case cases[] = {
        {'B', Type::FanShang, {{rateParam, 50}}, "B90 a45", 2},
        {'B', Type::FanShangJinZhan, {{rateParam, 50}}, "B90 a45", 2},
        {'B', Type::ZheGuang, {{rateParam, 40}, {rangeParam, 2}}, "B54 b18 a18", 2},
        {'B', Type::ZheGuang, {{rateParam, 100}, {rangeParam, 1}}, "B1 a1", 2},
        {'B', Type::JingJi, {{rateParam, 30}, {probabilityParam, 100}}, "B90 a27", 4},
        {'B', Type::LeSuo, {{rateParam, 30}}, "B90 B30", 2},
        {'B', Type::ZhenDui, {{rateParam, 30}}, "B90 B300", 2},
        {'B', Type::FanJi, {{rateParam, 50}}, "B90 a45", 4},
        {'B', Type::ThunderOutfit, {{rateParam, 50}, {probabilityParam, 100}, {countParam, 2}}, "B90 b45 a45", 9},
        {'B', Type::DemonMark, {{overlyingParam, 3}}, "B90 B270", 3},
        {'B', Type::ZheTian, {{rateParam, 20}}, "B90 B72 B57", 6, 3},
        {'B', Type::MaxDamage, {{rateParam, 10}}, "B90 B10 B1", 6, 3},
        {'B', Type::MianYiDamage, {{intParam, 2}}, "B1 B1 B90", 6, 3},
        {'a', Type::GeDang, {{rateParam, 30}, {probabilityParam, 100}}, "B63", 3},
        {'a', Type::ZhuiJiaDamage, {{rateParam, 20}, {countParam, 50}}, "B120", 2},
        {'a', Type::LianJi, {{rateParam, 50}}, "B90 B45", 4},
        {'a', Type::LiuShi, {{rateParam, 50}}, "B90 B45", 3},
        {'a', Type::AngelLing, {{rateParam, 50}, {rangeParam, 1}, {countParam, 2}}, "B90 B45 B45 B90", 8, 2},
        {'a', Type::Emo, {{rateParam, 30}}, "B120", 2},
        {'=', Type::GeBuLin, {{rateParam, 50}}, "B90 B45", 4},
    };
    for (const Case& c : cases) {
        PlayBoard b({"baB."});
        // 'b' stands two cells from 'B' and has to reach it to join in for GeBuLin, for which both
        // are made goblins.
        b['b']->attackRange = 2;
        for (char s : {'a', 'b'}) b[s]->careerRace.add(CareerRace::gebulin);
        b['a']->careerRace.add(CareerRace::emo);
        b.start();
        b.put(c.holder == '=' ? static_cast<KorBuffUser*>(&b.side()) : b[c.holder], b.define(c.type, c.params), 9);
        KorBaseInfo& info = b.info();
        for (int32_t i = 0; i < c.attacks; ++i) b['a']->PerformRoundAttack(b['B'], info, 100);
        EXPECT_EQ(b.hits(info), c.hits) << "case " << &c - cases;
        // The count of draws catches an effect that rolls where it should not, even if the hits
        // come out right.
        EXPECT_EQ(b.draws(), c.draws) << "case " << &c - cases;
    }
}

TEST(Buffs, ACounterAttackIsNotCountered) {
    PlayBoard b({"aB"});
    b.start();
    // Both hold the buff. 'B' answers with 45, and if 'a' answered that in turn, the two would go
    // on striking back.
    for (char s : {'a', 'B'}) b.put(b[s], b.define(Type::FanJi, {{rateParam, 50}}));
    EXPECT_EQ(b.hits(b['a']->PerformOnceAttack(b['B'], b.info())->info), "B90 a45");
}

// 50 % for one demon and three candidates is 150 %: then 50 %, then none. The second's draw is 1.
TEST(Buffs, FearSpreadsToTheMostFrightenedFirst) {
    PlayBoard b({".C", "aB", ".D"});
    b['a']->careerRace.add(CareerRace::emo);
    b.start();
    int32_t fear = b.define(Type::Fear, {{intParam, 50}, {rangeParam, 1}, {overlyingParam, 5}});
    // One stack beforehand puts 'B' ahead of 'C' and 'D', who have none; a second one on top makes
    // the expected 2.
    b.put(b['B'], fear);
    b['a']->PerformOnceAttack(b['B'], b.info());
    for (auto [name, stacks] : {std::pair{'B', 2}, {'C', 1}, {'D', 0}})
        EXPECT_EQ(b[name]->GetBuffOverlyingByConifg(fear), stacks) << name;
    EXPECT_EQ(b.draws(), 2 + 3);
}

TEST(Buffs, PlunderMovesAttackFromTargetToHolder) {
    PlayBoard b({"aB"});
    b.start();
    int32_t loot = b.define(Type::LieQuProperty);
    // One buff serves both as the gain of the holder and as the loss of the target. The first hit
    // moves 10 percent of 100, the second 10 percent of the 90 left: 100 + 10 + 9 = 119 and 100 -
    // 10 - 9 = 81.
    b.put(b['a'], b.define(Type::LieQu, {{rateParam, 10}, {buffParam, loot}, {intParam, loot}}));
    for (int i = 0; i < 2; ++i) b['a']->PerformOnceAttack(b['B'], b.info());
    EXPECT_EQ(b['a']->GetProperty(PropertyType::PhysicalAttack), 119);
    EXPECT_EQ(b['B']->GetProperty(PropertyType::PhysicalAttack), 81);
}

TEST(Buffs, AMagicShieldBurstsOnceWithAllItGained) {
    PlayBoard b({"aB"});
    b.start();
    b.put(b['a'], b.define(Type::MoFaDun, {{intParam, 100}, {rangeParam, 1}}));
    // The shield of 100 grows to 150. Of the 200 damage it takes 150, so 'a' loses 50, and the
    // burst deals those 150 to 'B'.
    b['a']->AddSP(50, b.info());
    b.damage('a', 200);
    EXPECT_EQ(b['a']->hp, 950);
    EXPECT_EQ(b['B']->hp, 850);
    EXPECT_FALSE(b['a']->HasBuff(Type::MoFaDun));
}

TEST(Buffs, LinksDoNotChain) {
    PlayBoard b({"abc..D"});
    b.start();
    // 'a' takes its 100 in full and hands half on to 'b'. Were the 50 linked again, 'a' would fall
    // below 900. 'c' holds no link and is left alone.
    for (char s : {'a', 'b'}) b.put(b[s], b.define(Type::LianJie, {{rateParam, 50}}));
    b.damage('a', 100);
    EXPECT_EQ((std::array<int32_t, 3>{b['a']->hp, b['b']->hp, b['c']->hp}), (std::array{900, 950, 1000}));
}

// ---- Who refuses whom

TEST(Buffs, RefuseOthers) {
    enum Answer { taken, refused, immune };
    constexpr auto good = BuffClass::state, bad = BuffClass::state_negative;
    struct Case {
        Type held;
        ParamSet params;
        Type comes;
        BuffClass kind;
        // The same buff comes twice in a row, which shows wards that wear out and bans that begin
        // with the first copy: MianYiOnceBuff is immune and then takes it, NoSameNegativeBuff
        // takes it and is then immune.
        Answer first, second;
    };
    const Case cases[] = {
        {Type::ZhongDu, {}, Type::ShiHua, bad, refused, refused},
        {Type::BingDong, {}, Type::ZhuoShao, bad, refused, refused},
        {Type::ShiHua, {}, Type::XuanYun, bad, taken, taken},
        {Type::XuanYun, {}, Type::ChenMo, bad, refused, refused},
        {Type::XuLi, {{intParam, 1}}, Type::ZhongDu, bad, refused, refused},
        {Type::XuLi, {}, Type::ZhongDu, bad, taken, taken},
        {Type::BuSi, {}, Type::ShuXing, good, refused, refused},
        {Type::IsClone, {}, Type::LiuXue, bad, refused, refused},
        {Type::HuDun, {}, Type::ChanRao, bad, taken, refused},
        {Type::BiHu, {}, Type::MaBi, bad, immune, immune},
        {Type::BiHu, {}, Type::ShuXing, bad, taken, taken},
        {Type::FouDing, {}, Type::MaBi, bad, immune, immune},
        {Type::CanNotAddChenMo, {}, Type::ChenMo, bad, immune, immune},
        {Type::MianYi, {{intParam, 0}}, Type::ZhongDu, bad, immune, immune},
        {Type::MianYi, {{intParam, 1}}, Type::ZhongDu, bad, taken, taken},
        {Type::MianYi, {{intParam, 1}}, Type::XuanYun, bad, immune, immune},
        {Type::MianYi, {{intParam, 2}}, Type::XuanYun, bad, taken, taken},
        {Type::MianYiState, {}, Type::ShuXing, good, refused, refused},
        {Type::Resist, {{intParam, 0b01}}, Type::ShuXing, good, taken, taken},
        {Type::Resist, {{intParam, 0b01}}, Type::ShuXing, bad, refused, refused},
        {Type::MianYiOnceBuff, {}, Type::ShuXing, bad, immune, taken},
        {Type::NoSameNegativeBuff, {}, Type::ShuXing, bad, taken, immune},
        {Type::NoSameNegativeBuff, {}, Type::ShuXing, good, taken, taken},
    };
    for (const Case& c : cases) {
        PlayBoard b({"aB"});
        b.start();
        b.put(b['a'], b.define(c.held, c.params, BuffClass::faculty));
        int32_t id = b.define(c.comes, {}, c.kind);
        for (Answer expected : {c.first, c.second}) {
            // Each attempt needs a fresh record, or the mianyi flag of the first would still be
            // there for the second.
            KorDamage& wd = b.info().add(b['a']);
            bool added = b['a']->AddBuff(nullptr, id, 1, &wd, nullptr, b.info());
            EXPECT_EQ(added                                ? taken
                      : wd.HasFlag(KorDamageFlag2::mianyi) ? immune
                                                           : refused,
                      expected)
                << "case " << &c - cases;
        }
    }
}

TEST(Buffs, AWardIsSpentAlsoWithoutARecord) {
    PlayBoard b({"aB"});
    b.start();
    b.put(b['a'], b.define(Type::MianYiOnceBuff));
    b.define(Type::MaBi, {}, BuffClass::state_negative);
    b.give('a', Type::MaBi);
    // Empty says two things: the ward was used up, and MaBi did not get in.
    EXPECT_TRUE(b['a']->buffImps.empty());
}

// ---- Rounds

// HP of 'a', which begins at 500, after each of four rounds; '+' while it holds the gift.
TEST(Buffs, CountDown) {
    constexpr int32_t gift = 5;
    struct Case {
        Type type;
        ParamSet params;
        const char* story;
    };
    // YiYan takes 5 percent of 1000 HP for each of two stacks, 100 a round, and is over after two
    // rounds. From the same params YiChangDamage takes 50 a round, so stacks don't count there.
    // The gift lasts one round, which is why a '+' is gone again in the next. BuSi and the clone
    // end with the death of their holder.
    const Case cases[] = {
        {Type::YiYan, {{roundParam, 2}, {rateParam, 5}, {overlyingParam, 2}}, "400 300 300 300"},
        {Type::YiChangDamage, {{roundParam, 2}, {rateParam, 5}, {overlyingParam, 2}}, "450 400 400 400"},
        {Type::LongXi, {{roundParam, 3}, {rateParam, 10}}, "600 700 700 700"},  // gone before its last exit
        {Type::XuLi, {{roundParam, 2}}, "500 500+ 500 500"},
        {Type::QianFu, {{roundParam, 3}}, "500 500 500+ 500"},
        {Type::ShuBei, {{intParam, 2}, {probabilityParam, 100}}, "500+ 500 500 500+"},
        {Type::BuSi, {{roundParam, 2}}, "500 0 0 0"},
        {Type::IsClone, {{roundParam, 3}}, "500 500 0 0"},
        {Type::YiJieZhiMen, {{countParam, 2}, {rateParam, 10}, {intParam, 1}}, "500 400+ 400 400"},
        {Type::YiJieZhiMen, {{countParam, 2}, {rateParam, 10}, {overlyingParam, 2}}, "500 400 300 300"},
    };
    for (const Case& c : cases) {
        PlayBoard b({"a..B"});
        b['a']->careerRace.add(CareerRace::shubei);
        b.start();
        // Half HP leaves room both for heals and for losses.
        b['a']->hp = 500;
        ParamSet params = c.params;
        params[buffParam] = b.define(Type::ShuXing, {{roundParam, 1}}, BuffClass::state, gift);
        b.put(b['a'], b.define(c.type, params), 9);
        std::string story;
        for (int round = 0; round < 4; ++round) {
            // The story is written after the exit, so a gift that comes and goes within a round
            // stays unseen.
            b['a']->EnterRound(b.round());
            b['a']->ExitRound(b.round());
            story += (round ? " " : "") + std::to_string(b['a']->hp) + (b['a']->HasBuff(gift) ? "+" : "");
        }
        EXPECT_EQ(story, c.story) << "case " << &c - cases;
        EXPECT_EQ(b.side().soldiers.size(), 1) << "case " << &c - cases;
    }
}

TEST(Buffs, RadianceOutlastsItsCountDownForOneMoreAction) {
    PlayBoard b({"aB"});
    b.start();
    b.put(b['a'], b.define(Type::HuiYao, {{roundParam, 1}}));
    b['a']->ActionRound(b.round());
    b['a']->ExitRound(b.round());
    // 180 is two hits of 90, although the action was called once.
    EXPECT_EQ(b['B']->hp, 1000 - 180);
    EXPECT_FALSE(b['a']->HasBuff(Type::HuiYao));
}

TEST(Buffs, FollowWhoMoves) {
    PlayBoard b({"a.b....C"});
    b.start();
    int32_t alone = b.define(Type::HuDun), near = b.define(Type::ShuXing, {{overlyingParam, 5}});
    b.put(&b.side(), b.define(Type::DuLang, {{countParam, 1}, {buffParam, alone}}));
    b.put(b['a'], b.define(Type::GuangHuan, {{rangeParam, 1}, {countParam, 1}, {buffParam, near}}));
    // A stack of its own lets the test see that leaving the aura takes back one stack and not the
    // whole buff.
    b.put(b['b'], near);
    // From cell 2 'b' goes to 3, 1 and 2, while 'a' stays on 0. On cell 1 it is within the aura's
    // range, which gives 2 stacks, and 'a' is then not alone and loses the other buff.
    for (auto [pos, stacks] : {std::pair{3, 1}, {1, 2}, {2, 1}}) {
        b['b']->PerformMove(pos, KorMoveFlag::move, {}, b.info());
        EXPECT_EQ(b['b']->GetBuffOverlyingByConifg(near), stacks);
        EXPECT_EQ(b['a']->HasBuff(alone), pos > 1);
    }
}

TEST(Buffs, ThreeWindsARoundEachBlowingAtOnce) {
    PlayBoard b({"...B", ".a..", "...."});
    b.start();
    KorSkillImpact& card = b.card(
        'a', SkillType::Wind,
        {{intParam, 11}, {rateParam, 100}, {countParam, b.define(Type::MaxWind)}, {buffParam, b.define(Type::Wind)}});
    // A wind strikes in the play that brings it. The fourth play finds three winds already there,
    // so no hit on 'B' starts its record.
    for (int i = 1; i <= 4; ++i) EXPECT_EQ(b.hits(b.play('a', card)).starts_with("B"), i <= 3) << i;
    EXPECT_EQ(b.side().soldiers.size(), 4);
}

// ---- Deaths

TEST(Buffs, AnswerTheirHoldersDeath) {
    struct Case {
        Type type;
        ParamSet params;
        int32_t own, enemy, draws;
    };
    // 'B' is three cells away, which decides the two SuQing cases: range 2 misses it, range 3
    // kills it. FuHuo returns 30 percent of 1000 HP, and SiGe keeps its holder at 1.
    const Case cases[] = {{Type::FuHuo, {{rateParam, 30}}, 300, 1000, 0},
                          {Type::SiGe, {}, 1, 1000, 0},
                          {Type::TongGui, {}, 0, 0, 1},
                          {Type::SuQing, {{rangeParam, 2}}, 0, 1000, 0},
                          {Type::SuQing, {{rangeParam, 3}}, 0, 0, 0}};
    for (const Case& c : cases) {
        PlayBoard b({"a..B"});
        b.start();
        b.put(b['a'], b.define(c.type, c.params));
        b.damage('a', 5000);
        EXPECT_EQ((std::array<int32_t, 3>{b['a']->hp, b['B']->hp, b.draws()}), (std::array{c.own, c.enemy, c.draws}))
            << "case " << &c - cases;
    }
}

TEST(Buffs, TheDeadStayDeadUnderASpiritBody) {
    PlayBoard b({"aB"});
    b.start();
    b.damage('a', 5000);
    EXPECT_FALSE(b.put(b['a'], b.define(Type::SiGe)));
}

TEST(Buffs, ElvesComeBackByBuffAndByCard) {
    for (bool byCard : {false, true}) {
        PlayBoard b({"abcd...E"});
        for (char s : {'b', 'c', 'd'}) b[s]->careerRace.add(CareerRace::jingling);
        b.start();
        for (char s : {'b', 'c', 'd'}) b.damage(s, 5000);
        int32_t time = b.define(Type::SpiritTime, {{countParam, 2}, {rateParam, 40}, {intParam, 1}});
        b.play('a', b.card('a', SkillType::SpiritTime, {{buffParam, time}, {awakeParam, byCard}}));
        // As a buff it needs two rounds, each bringing one elf back; as an awakened card it does
        // both at once, so no round is told.
        for (int round = 0; round < 2 && !byCard; ++round) b.side().tellBuffs<&KorImpact::OnExitRound>(b.round());
        // The draws decide which two return, hence the sum: 2 * 400.
        EXPECT_EQ(b['b']->hp + b['c']->hp + b['d']->hp, 800);
        EXPECT_EQ(b.draws(), 4);
    }
}

// ---- Buffs whose fields another effect fills

TEST(LinkedBuffs, AnEggHatchesItsLayer) {
    PlayBoard b({"ab.C"});
    b.start();
    b.damage('a', 5000);
    // The test itself fills in the layer. After one round the egg gives way to 'a', who takes the
    // cell of 'b' with 40 percent of 1000 HP.
    b.put<BugEggBuffImpact>(b['b'], b.define(Type::BugEgg, {{roundParam, 1}, {rateParam, 40}}))->target = b['a'];
    b['b']->ExitRound(b.round());
    EXPECT_EQ(b.picture(), ".a.C");
    EXPECT_EQ(b['a']->hp, 400);
}

TEST(LinkedBuffs, SonsBringBackEachOtherOrTheirMasterOrLeaveItACard) {
    for (bool masterLives : {false, true}) {
        PlayBoard b({"mab..C"});
        b['m']->skills.add(&b.row(7, SkillType::Attack));
        b.tables.skills[7].costMp = 3;
        b.start();
        int32_t heritage = b.define(Type::DoubleSon, {{intParam, 7}});
        int32_t id =
            b.define(Type::DoubleAlive, {{countParam, 2}, {rateParam, 40}, {intParam, 60}, {buffParam, heritage}});
        for (auto [son, brother] : {std::pair{'a', 'b'}, {'b', 'a'}}) {
            auto* bond = b.put<DoubleAliveBuffImpact>(b[son], id);
            bond->doubleAliveSoldier = b[brother], bond->master = b['m'];
        }
        b.damage('b', 5000);
        // countParam is 2: nothing after the first round, then 'b' is back with 40 percent.
        for (int32_t hp : {0, 400}) {
            b['a']->ExitRound(b.round());
            EXPECT_EQ(b['b']->hp, hp);
        }
        // What the death of both sons brings depends on the master: a dead one returns with 60
        // percent of its HP, a living one keeps its 1000 and a card can be drawn, free although
        // its row costs 3.
        if (!masterLives) b.damage('m', 5000);
        b.damage('a', 5000), b.damage('b', 5000);
        EXPECT_EQ(b['m']->hp, masterLives ? 1000 : 600);
        Cards drawn = b.left->GetRoundSkill(b.info().attrs);
        ASSERT_EQ(drawn.size(), masterLives);
        EXPECT_TRUE(drawn.empty() || drawn[0]->CostMp() == 0);
    }
}

TEST(LinkedBuffs, BankedBloodReplacesTheHpOnce) {
    PlayBoard b({"aB"});
    b.start();
    // At 100 HP the hit of 150 would kill; the bank of 300 takes the place of the HP and 299 are
    // left. The next deadly hit finds no bank any more.
    b.put<XueQiBuffImpact>(b['a'], b.define(Type::XueQi))->AddXueQi(300, 7, b.info().add(b['a']));
    for (auto [damage, left] : {std::pair{900, 100}, {150, 299}, {300, 0}}) {
        b.damage('a', damage);
        EXPECT_EQ(b['a']->hp, left);
    }
}

TEST(LinkedBuffs, LendAnothersStats) {
    PlayBoard b({"baC."});
    b['a']->propertySet[PropertyType::Critical] = 10000;
    // The lender's stats differ from those of 'a', so the source of each number is plain.
    // AddChunCui adds 10 percent of 300, and 90 + 30 = 120. The heal of 60 is 20 percent of 300.
    // Half of the defense of 80 is the 40.
    b['b']->propertySet = {
        {PropertyType::MaxHp, 1}, {PropertyType::PhysicalAttack, 300}, {PropertyType::PhysicalDefense, 80}};
    b.start();
    b.put<AddChunCuiBuffImpact>(b['a'], b.define(Type::AddChunCui, {{rateParam, 10}}))->SetFrom(b['b'], nullptr);
    b.put<FemaleEmperorBuffImpact>(b['a'], b.define(Type::FemaleEmperor, {{rateParam, 20}}))->emperor = b['b'];
    b.put<AddPropertyByOtherBuffImpact>(b['a'], b.define(Type::AddPropertyByOther, {{rateParam, 50}}))->from = b['b'];
    EXPECT_EQ(b.hits(b['a']->PerformOnceAttack(b['C'], b.info())->info), "C120 a-60");
    EXPECT_EQ(b['a']->GetExMagicDefense(), 40);
}

TEST(LinkedBuffs, TheMirrorPassesItsShareOnOnlyWithItsAbility) {
    for (bool able : {false, true}) {
        PlayBoard b({"bac..D"});
        if (able) b.ability('a', AbilityType::MoJingSix);
        b.start();
        b.put(b['a'], b.define(Type::BeHitShareDamage, {{rateParam, 30}, {rangeParam, 1}}));
        // Thirty percent of the 100 is taken off 'a'. With the ability those 30 are split between
        // the two neighbours, so 'b' loses 15; without it they are gone.
        b.damage('a', 100, 'D', [](KorDamage& wd) {
            wd.SetFlag(KorDamageFlag::magic);
            wd.SetFlag(KorDamageFlag2::normalAttack);
        });
        EXPECT_EQ(b['a']->hp, 930);
        EXPECT_EQ(b['b']->hp, able ? 985 : 1000);
    }
}

TEST(LinkedBuffs, TheFireShieldStrikesOnlyWithItsAbility) {
    for (bool able : {false, true}) {
        PlayBoard b({"aB"});
        if (able) b.ability('a', AbilityType::YanHuoSix, {{rateParam, 200}});
        b.start();
        KorRoundInfo& info = b.round();
        // The hook is called straight on the buff. 25 percent of a hit of 90, doubled by the
        // ability's 200 percent, is 45.
        b.put(b['a'], b.define(Type::FireShield, {{rateParam, 25}}))->OnEnterRound(info);
        EXPECT_EQ(b.hits(info), able ? "B45" : "");
        EXPECT_EQ(b['a']->HasNatureDamage(info, SkillNature::fire), able);
    }
}

TEST(LinkedBuffs, WarmthCountsItsFires) {
    for (auto [count, frozen, dealt] : {std::tuple{0, true, 109}, {2, false, 89}}) {
        PlayBoard b({"aB"});
        b.start();
        int32_t id = b.define(Type::ReduceZhuoShaoRate, {{rateParam, 50}, {intParam, 10}});
        // Each fire counts for 10 less ice damage and 50 percent against freezing: two make 109 -
        // 20 = 89 and 100 percent. With none, one draw is made all the same.
        b.put<ReduceZhuoShaoRateBuffImpact>(b['a'], id)->count = count;
        EXPECT_EQ(b.damage('a', 109, 'B', [](KorDamage& wd) { wd.nature = SkillNature::ice; }).hp, dealt);
        EXPECT_EQ(b.put(b['a'], b.define(Type::BingDong)) != nullptr, frozen);
        EXPECT_EQ(b.draws(), 1);
    }
}

TEST(LinkedBuffs, PoisonOnAllBringsTheCardBackDearer) {
    PlayBoard b({"a.BC"});
    b.start();
    int32_t watch = b.define(Type::PoisonKill, {{countParam, 1}, {intParam, 2}}), poison = b.define(Type::ZhongDu);
    KorSkillImpact& card = b.inDeck('a', b.row(1, SkillType::PoisonKill, {{buffParam, watch}}));
    b.put(b['B'], poison);
    for (int32_t price : {2, 4}) {
        // In the second pass this shows that the extra poisoning after the play brought nothing
        // back; the round's end then allows it again.
        EXPECT_EQ(b.hand(b.left), "");
        b.put(b['C'], poison);
        EXPECT_EQ(card.CostMp(), price);
        EXPECT_TRUE(b.use(card, 'a'));
        b.put(b['C'], poison);  // once a round
        b.side().tellBuffs<&KorImpact::OnExitRound>(b.round());
    }
}

TEST(LinkedBuffs, ThePactDrawsForItsVictim) {
    PlayBoard b({"aB"});
    b.start();
    int32_t delay = b.define(Type::DelayDamage, {{roundParam, 1}});
    KorSkillData& pact = b.row(1, SkillType::ShiYanZhiYue, {{buffParam, delay}, {awakeParam, 1}, {rateParam, 1}});
    b.play('B', b.inDeck('a', pact));
    // The damage is put off, so there is no death to draw for yet; it falls due as the victim's
    // round ends.
    b.damage('B', 5000);
    EXPECT_EQ(b.hand(b.left), "");
    b['B']->ExitRound(b.round());
    EXPECT_EQ(b.hand(b.left), "1");
}

TEST(LinkedBuffs, PunishmentCostsMpWhileAPunisherLives) {
    PlayBoard b({"ab.C"});
    b.start();
    b.right->mp = 5;
    b.put<ChengJieSixBuffImpact>(&b.side(), b.define(Type::ChengJieSix, {{intParam, 2}}))->targets.add(b['a']);
    // A card is destroyed on each side, and the enemy pays for its own: 5 - 2 = 3.
    for (char owner : {'a', 'C'})
        b[owner]->player()->SetSkillFlag(&b.inHand(owner, b.row(1, SkillType::Attack)), KorSkillFlag::xiaohui, true,
                                         b.info());
    EXPECT_EQ(b.right->mp, 3);
    b.damage('a', 5000);
    EXPECT_FALSE(b.side().HasBuff(Type::ChengJieSix));
}

// ---- Cards and MP

TEST(CardBuffs, GiveEveryFewRounds) {
    // The digits are the gifts of rounds 1 to 7. MP comes as 5 in round 1 and as 2 in rounds 4 and
    // 7, cards come two at a time in rounds 3 and 6. A period of 0 means no repetition, and the 5
    // of the first round stays.
    for (auto [period, mp, cards] : {std::tuple{3, "5002002", "0020020"}, {0, "5000000", "0000000"}}) {
        PlayBoard b({"aB"});
        b.start();
        for (Type type : {Type::WuNiang, Type::ZhuJiao})
            b.put(&b.side(), b.define(type, {{probabilityParam, 5}, {intParam, 2}, {rateParam, period}}));
        for (int32_t round = 1; round <= 7; ++round) {
            EXPECT_EQ(b.left->GetExtraMP(round), mp[round - 1] - '0');
            EXPECT_EQ(b.left->GetExtraSkillImpact(round), cards[round - 1] - '0');
        }
    }
}

// In round 1 the hand holds a mage's card that is dealt then; one more and a warrior's wait.
struct FirstRound : testing::Test {
    PlayBoard b{{"aB"}};

    void SetUp() override {
        b.start();
        b.combat.combatRound = 1;
        for (int32_t id : {1, 2}) b.row(id, SkillType::AddBuff).needCareer = CareerRace::fashi;
        b.inHand('a', b.tables.skills[1]).SetFlag(KorSkillFlag::firstGet);
        b.inDeck('a', b.tables.skills[2]).SetFlag(KorSkillFlag::topskill);
        b.row(3, SkillType::AddBuff).costMp = 4;
        b.inDeck('a', b.tables.skills[3]);
    }
};

TEST_F(FirstRound, TheAgeOfMagicDrawsUntilAnotherCareerComes) {
    b.put(&b.side(), b.define(Type::MagicCentury));
    Rounds rounds(b.combat.memory());
    b.side().OnAfterGetSkill(rounds);
    // Card 2 is kept and the draw goes on; card 3 is no mage's, ends it and turns into its cost of
    // 4 MP.
    EXPECT_EQ(b.hand(b.left), "12");
    EXPECT_EQ(b.left->mp, 4);
    EXPECT_FALSE(b.combat.guard.met);
}

TEST_F(FirstRound, TheChainDrawsOnlyWhatIsNotInTheHand) {
    b.put(&b.side(), b.define(Type::UseSkillGetSkill, {{intParam, 1}}));
    // The hand would look the same if card 1 had been replaced by a new one, so its id is kept for
    // comparison.
    int64_t held = b.left->skillImps[0]->id;
    b.row(4, SkillType::AddBuff).needCareer = CareerRace::fashi;
    ASSERT_TRUE(b.use(b.inHand('a', b.tables.skills[4]), 'a'));
    EXPECT_EQ(b.hand(b.left), "12");
    EXPECT_EQ(b.left->skillImps[0]->id, held);
    EXPECT_FALSE(b.side().HasBuff(Type::UseSkillGetSkill));
}

// 'a', a priest like 'b', plays an attack card twice.
TEST(CardBuffs, AnswerAPlay) {
    struct Case {
        char holder;
        Type type;
        ParamSet params;
        int32_t lostByA, lostByC;
    };
    // Two cards hit for 90 each, so 180 is the plain loss of 'C'. One card repeated makes 270,
    // both repeated 360. FuJi answers with 45 for each enemy card, 90 in all, and lets a play of
    // its own side pass. YeHuo costs 10 percent of 1000 HP a card. Blind and UseSkillMayFail at
    // 100 percent stop both.
    const Case cases[] = {{'a', Type::DirectSkillUseAgain, {{intParam, 1}}, 0, 270},
                          {'b', Type::MoFang, {{probabilityParam, 100}}, 0, 360},
                          {'C', Type::FuJi, {{rateParam, 50}}, 90, 180},
                          {'b', Type::FuJi, {{rateParam, 50}}, 0, 180},
                          {'a', Type::YeHuo, {{rateParam, 10}}, 200, 180},
                          {'a', Type::Blind, {{rateParam, 100}}, 0, 0},
                          {'a', Type::UseSkillMayFail, {{rateParam, 100}}, 0, 0}};
    for (const Case& c : cases) {
        PlayBoard b({"aC", "b."});
        for (char s : {'a', 'b'}) b[s]->careerRace[0] = CareerRace::mushi;
        b.start();
        b.put(b[c.holder], b.define(c.type, c.params));
        for (int32_t id : {1, 2}) b.use(b.inHand('a', b.row(id, SkillType::Attack, {{rateParam, 100}})), 'a');
        EXPECT_EQ(1000 - b['a']->hp, c.lostByA) << "case " << &c - cases;
        EXPECT_EQ(1000 - b['C']->hp, c.lostByC) << "case " << &c - cases;
    }
}

TEST(CardBuffs, TheDemonsDiscountSwingsBack) {
    PlayBoard b({"a.BC"});
    b['a']->careerRace.add(CareerRace::emo);
    b.start();
    KorSkillData& row = b.row(1, SkillType::Attack);
    row.costMp = 3, row.initCD = 9;
    KorSkillImpact& card = b.inDeck('a', row);
    int32_t mark = b.define(Type::DemonMark);
    b.put(&b.side(), b.define(Type::DemonArea, {{intParam, 2}, {rateParam, 1}, {buffParam, mark}}));
    // The discount gives 3 - 2 = 1 in the first round and is gone in the second.
    for (int32_t price : {1, 3}) {
        b.side().tellBuffs<&KorImpact::OnEnterRound>(b.round());
        EXPECT_EQ(card.CostMp(), price);
    }
    EXPECT_TRUE(b['C']->HasBuff(mark) && !b['B']->HasBuff(mark));
    EXPECT_EQ(b.draws(), 2);
}

TEST(CardBuffs, AKnightsShieldCardComesBackOnceARound) {
    PlayBoard b({"aB"});
    b.start();
    b.row(9, SkillType::Attack);
    b.put(&b.side(), b.define(Type::ShieldArea, {{intParam, 9}}));
    KorSkillData& row = b.row(1, SkillType::FangYuHuDun, {{buffParam, b.define(Type::HuDun, {{removeParam, 1}})}});
    row.needCareer = CareerRace::qishi;
    KorSkillImpact& shield = b.inHand('a', row);
    // The first play brings card 9 and the shield card back. The second brings another 9, while
    // the shield card stays away.
    for (const char* hand : {"91", "99"}) {
        b.use(shield, 'a');
        EXPECT_EQ(b.hand(b.left), hand);
    }
}

// ---- Buffs that would feed each other for ever

TEST(Buffs, NeighboursDoNotFeedEachOther) {
    PlayBoard b({"abc..D"});
    b.start();
    // The limit is high enough that a loop would show as many stacks instead of being hidden by
    // the cap.
    int32_t gain = b.define(Type::ShuXing, {{overlyingParam, 99}});
    int32_t id = b.define(Type::AroundUpBuffAddBuff, {{rangeParam, 2}, {buffParam, gain}}, BuffClass::faculty);
    b.put(b['a'], id), b.put(b['b'], id);
    b.put(b['c'], gain);
    // 'a' and 'b' each answer the gain of 'c' once; what they get from it is no cause for the
    // other.
    for (char s : {'a', 'b', 'c'}) EXPECT_EQ(b[s]->GetBuffOverlyingByConifg(gain), 1);
}

TEST(Buffs, ANeighbourIgnoresItsOwnGainComingBackThroughTheDarkestHour) {
    PlayBoard b({"abc..D"});
    b.start();
    int32_t good = b.define(Type::ShuXing, {{overlyingParam, 99}});
    int32_t bad = b.define(Type::ShuXing, {{overlyingParam, 99}}, BuffClass::state_negative, 1);
    int32_t id = b.define(Type::AroundUpBuffAddBuff, {{rangeParam, 2}, {buffParam, bad}}, BuffClass::faculty);
    b.put(b['a'], id), b.put(b['b'], id);
    // The hours answer a negative state with the good one, which is what the neighbours watch for.
    // So a gain can travel round through the hours and come back to its source.
    for (int32_t hour : {11, 12})
        b.put(&b.side(), b.define(Type::ZhiAnShiKe, {{buffParam, good}}, BuffClass::faculty, hour));
    b.put(b['c'], good);
    // Once for c, and twice for what the two hours gave the other holder.
    for (char s : {'a', 'b'}) EXPECT_EQ(b[s]->GetBuffOverlyingByConifg(bad), 3);
}

TEST(Buffs, TwoDarkestHoursEnd) {
    PlayBoard b({"aB"});
    b.start();
    for (int32_t id : {1, 2}) {
        b.define(Type::ShuXing, {{overlyingParam, 99}}, BuffClass::state_negative, id);
        b.put(&b.side(), b.define(Type::ZhiAnShiKe, {{buffParam, id}}, BuffClass::faculty, 10 + id));
    }
    b.put(b['a'], b.define(Type::MaBi, {}, BuffClass::state_negative));
    // One stack comes in answer to MaBi, the second in answer to the other hour's gift, which is
    // negative too, and there the exchange stops.
    for (int32_t id : {1, 2}) EXPECT_EQ(b['a']->GetBuffOverlyingByConifg(id), 2);
}

TEST(Buffs, TheRefractionThatNoTypeSelectsEndsWithItsStore) {
    Registry own;
    // A registry of its own lends the class to a type that has none in the common one.
    own.add<ZheGuangWithHpBuffImpact>(Type::JiaSuo);
    Board b({"aB"}, own);
    b.start();
    b.give('B', Type::JiaSuo);
    // The store is 30: it takes 30 off the 90, leaving 60 damage, and the buff goes when the store
    // is empty.
    b['B']->buffImps[0]->run(intParam) = 30;
    b['a']->PerformOnceAttack(b['B'], b.info());
    EXPECT_EQ(b['B']->hp, 940);
    EXPECT_TRUE(b['B']->buffImps.empty());
}

}  // namespace
}  // namespace Korvane
