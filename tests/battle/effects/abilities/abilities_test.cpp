// Fighters here have 1000 HP and hit for 90. A plain hit draws twice, an ability's hit once, its magic not at all.
#include <gtest/gtest.h>

#include <set>

#include "tests/battle/effects/abilities/ability_board.h"

namespace Korvane {
namespace {

using enum AbilityType;

constexpr Parameter warriors{intParam, static_cast<int32_t>(CareerRace::zhanshi)}, mobs{intParam, AbilityBoard::mob};

TEST(Abilities, AllHaveTheirClass) {
    const std::set classless{Property,        Assist,           ChenFu,
                             PveAssist,       Goddness_TwoTurn, Goddness_DoubleDamage,
                             Goddness_FullHp, Goddness_NotPiLao};
    for (int32_t i = 0; i < abilityTypeCount; ++i)
        EXPECT_NE(allEffects().has(AbilityType{i}), classless.contains(AbilityType{i})) << i;
}

// A demon three cells away deals 101 to a fighter that has 450 HP left.
TEST(Abilities, ChangeADamage) {
    constexpr auto fire = SkillNature::fire, ice = SkillNature::ice, thunder = SkillNature::thunder;
    struct Case {
        char holder;
        AbilityType type;
        ParamSet params;
        int32_t dealt;
        SkillNature nature = SkillNature::normal;
        int32_t draws = 0;
    };
    const Case cases[] = {
        {'a', DamageAdd, {half}, 151},
        {'a', ZhongLi, {{rateParam, 11}}, 134},
        {'a', QiangShi, {{rateParam, 11}}, 68},
        {'a', QiangShi, {half}, 1},
        {'a', BuDao, {{rateParam, 30}, {intParam, 10}}, 252},
        {'a', BuDao, {{rateParam, 30}}, 101},  // steps of 0
        {'a', QiangXi, {half}, 151},
        {'a', DuXin, {half}, 101},
        {'a', HuoYao, {half}, 151, fire},
        {'a', HuoYao, {half}, 101, ice},
        {'a', LeiGuangTwo, {half}, 151, thunder},
        {'a', DongXin, {half}, 101, ice},  // no magic
        {'a', Mount, {half}, 151, ice},
        {'a', MagicOpera, {half, {intParam, 30}}, 70, fire},
        {'a', MagicOpera, {half, {intParam, 30}}, 151, ice},
        {'a', BuXiang, {{intParam, 100}, {rateParam, 200}}, 193, thunder, 1},  // the first draw is at 92 %
        {'a', NatureDamageAddSub, {half, {intParam, 2}}, 151, ice},
        {'a', NatureDamageAddSub, {half}, 101},
        {'a', HurtAddBuff, {}, 101, fire, 1},
        {'B', NatureDamageAddSub, {half, {intParam, 2}, {countParam, 1}}, 51, ice},
        {'B', BaTi, {half}, 51, thunder},
        {'B', ReducePropertyDamage, {half, {intParam, 1}}, 50, fire},
        {'B', ReducePropertyDamage, {half}, 50},
        {'B', ReduceDemonDamage, {half}, 51},
        {'B', SupressTheSoul, {half}, 101},
        {'B', ReduceAttackDamage, {half}, 101},
        {'B', WangQuan, {half}, 51},
        {'B', CangQiongTwo, {half}, 50},
        {'B', NoKnight, {half}, 50},
        {'B', WuLian, {{intParam, 30}}, 71},
        {'B', NaiDa, {{rateParam, 10}, {intParam, 50}, {countParam, 10}}, 50},
        {'B', NaiDa, {{rateParam, 11}, {intParam, 50}, {countParam, 10}}, 90},
        {'B', BeHitReduceDamage, {half, always}, 50, fire, 1},
        {'B', BeHitReduceDamage, {half, {probabilityParam, 92}}, 101, fire, 1},
        {'B', KuiWei, {{rateParam, 10}, {intParam, 20}}, 81},  // its first hook has shown the kind to the second
        {'B', KuiWei, {{intParam, 20}}, 101},
    };
    for (const Case& c : cases) {
        SCOPED_TRACE(&c - cases);
        AbilityBoard b({"a..B"});
        b['a']->attackRange = 3;
        b['a']->careerRace.add(CareerRace::emo);
        b.can(c.holder, c.type, c.params);
        b.start();
        b['B']->hp = 450;
        b.damage('B', 101, 'a', [&](KorDamage& wd) { wd.nature = c.nature; });
        EXPECT_EQ(450 - b['B']->hp, c.dealt);
        EXPECT_EQ(b.draws(), c.draws);
    }
}

struct Story {
    char holder;
    AbilityType type;
    ParamSet params;
    const char *hits, *marks;
    int32_t draws;
    int32_t times = 1;
    const char* picture = nullptr;  // afterwards; null: as before
};

// `happen` prepares the fighters, lets things happen so many times, and answers the record.
template <size_t n, class Happen>
void expectStories(const std::vector<std::string>& picture, const Story (&stories)[n], Happen happen) {
    for (const Story& s : stories) {
        SCOPED_TRACE(testing::Message() << "story " << &s - stories << ", type " << static_cast<int32_t>(s.type));
        AbilityBoard b(picture);
        b.can(s.holder, s.type, s.params);
        b.start();
        std::string before = b.picture();
        EXPECT_EQ(b.hits(happen(b, s.times)), s.hits);
        EXPECT_EQ(b.marks(), s.marks);
        EXPECT_EQ(b.draws(), s.draws);
        EXPECT_EQ(b.picture(), s.picture ? s.picture : before);
    }
}

KorBaseInfo& aAttacksB(AbilityBoard& b, int32_t times) { return b.attack('a', 'B', times); }

TEST(Abilities, ActInTheirHoldersAttack) {
    const Story stories[] = {
        {'a', DistanceAddDamage, {half}, "B135", "", 2},
        {'a', LianDao, {{intParam, 20}}, "B108", "", 2},
        {'a', MoHuiTwo, {{rateParam, 60}}, "B54", "", 1},
        {'a', GuDingDamageAdd, {{rateParam, 5}}, "B140", "", 2},
        {'a', AttackAlone, {{rateParam, 10}, beside}, "B120", "", 2},
        {'a', GuanChuan, {{rateParam, 20}}, "B90 C72", "", 4},
        {'a', DuBao, {always}, "B90", "", 3},  // the draw comes before it looks for poison
        // More hits
        {'a', AttackTwice, {half}, "B90 B45", "", 5},  // without a chance it is certain, but draws
        {'a', AttackTwice, {half, {probabilityParam, 1}}, "B90", "", 3},
        {'a', TouJi, {half, always}, "B90 D45", "", 7},
        {'a', SwordMaster, {half}, "B90 B45", "", 3},
        {'a', MultiAttack, {half}, "B90 D45", "", 5},
        {'a', DuoFa, {half, always}, "B90 D45", "", 5},
        {'a', Suppress, {half}, "B90", "", 2},
        {'a', AttackRange, {half, always}, "B90 B45 D45", "", 3},
        {'a', AttackAddJian, {half, always}, "B90 B45 D45", "", 5},
        {'a', AttackAddSkill, {half, always}, "B90 B45 C45 D45", "", 3},
        {'a', AttackExDamage, {half, always}, "B90 B45 B90", "", 5, 2},
        {'a', ShortAttackLine, {half, always}, "B90 C45", "", 4},
        {'a', ChangMao, {half, {countParam, 2}}, "B90 C45", "", 4},
        {'a', ChangMao, {half, {countParam, 2}, always}, "B90 C45 B90 C45", "", 7},
        {'a', HitYiChangDamageUp, {{rateParam, 5}}, "B90 B50", "", 2},
        {'a', JiTui, {{rateParam, 10}, always}, "B90 B100", "", 3},
        {'a', RangeAttackBackTarget, {{rateParam, 10}, always}, "B90 B100", "", 3},
        {'a', PeiYang, {{rateParam, 30}, {countParam, 3}}, "B90 C30 D30 B30", "", 2},
        {'a', AttackReduceHp, {{rateParam, 10}}, "B90 a100 B90 a90", "a2", 4, 2},
        {'a', AttackReduceHpTwo, {half, {intParam, 10}}, "B90 a100 B45", "a1", 2},
        // Buffs
        {'a', HitAddBuff, {always}, "B90", "B1", 3},
        {'a', HitAddBuff, {always, {rateParam, 99}}, "B90", "", 3},
        {'a', ZiDie, {}, "B90", "B1", 2},
        {'a', FuShe, {awake}, "B90 B90", "B1", 6, 2},
        {'a', ZhenLieSix, {}, "B90 B90", "B1", 5, 2},
        {'a', ManHeng, {always}, "B90", "", 2},
        {'a', ShenTou, {always, beside}, "B90", "B1 C1 D1", 3},
        {'a', JianMo, {always, awake, beside, {countParam, 100}}, "B90 B90", "B3 C1 D1", 9, 2},
        {'a', YiYan, {always, awake, beside, {countParam, 100}, {intParam, 5}}, "B90 B90", "B2 C1 D1", 9, 2},
        {'a', KuanShu, {}, "B90", "B1", 3},
        {'a', Imprint, {always}, "B90", "B2", 3},
        {'a', ZhiZhuo, {}, "B90 B90 B90", "a2", 6, 3},
        {'a', ZhenLieTwo, {}, "B90 B90", "a1", 4, 2},
        {'a', MonsterKuangRe, {{countParam, 3}}, "B90 B90", "a1", 4, 2},
        {'a', AttackMoveBack, {{countParam, 1}, {rateParam, AbilityBoard::mark}}, "B90", "a1", 2},
        {'a', CreateBomb, {always, beside}, "B90", "", 4},  // the pick is overruled, but made
    };
    expectStories({"baBC.", "..D.."}, stories, aAttacksB);
}

TEST(Abilities, AnswerAnAttack) {
    const Story stories[] = {
        {'B', FeiXiang, {{countParam, 100}}, "", "", 1},
        {'B', FeiXiang, {{rateParam, 100}}, "B90", "", 2},
        {'B', EndAttackFanJi, {half, always}, "B90 a45", "", 5},
        {'B', ThunderBack, {half, always}, "B90 a45", "", 3},
        {'B', LuanWu, {half, always}, "B90 a45", "", 4},
        {'B', JingJiSix, {half, beside}, "B90 a45", "", 3},
        {'B', BeHitAddHp, {always, {intParam, 5}}, "B90 B-50", "", 3},
        {'B', XianZu, {always, {rateParam, 10}, {countParam, 2}}, "B90 B81 B72 B72", "", 12, 4},
        {'B', Predict, {half}, "B90 B45 B90", "", 6, 3},
        {'B', BeHitDamageSub, {half}, "B90 B45 B90", "B1", 6, 3},
        {'B', DuTi, {always, {countParam, 3}}, "B90", "b1 a1", 4},
        {'B', QunCi, {always}, "B90", "a1", 3},
        {'B', Silent, {always}, "B90", "a1", 3},
        {'B', LeiTingSix, {}, "B90 B90", "B1", 4, 2},
        {'B', HpReduceAddBuff, {{rateParam, 90}}, "B90", "", 2},
        {'B', HpReduceAddBuff, {{rateParam, 90}}, "B90 B90 B90", "B1", 6, 3},
        {'B', BloodBattle, {{rateParam, 5}}, "B90 B90", "B3", 4, 2},
        {'B', ReCheng, {{intParam, 5}}, "B90 B90", "B3", 4, 2},
        {'B', LoseHpToAddBuff, {{intParam, 5}}, "B90", "", 2},
        {'B', BloodBattle, {}, "B90", "", 2},  // steps of 0
        {'B', ReCheng, {}, "B90", "", 2},
        {'B', BeBitBack, {always}, "B90", "", 3, 1, "ba.B./..D.C"},
        {'a', JiTui, {always, {intParam, 3}}, "B90", "", 3, 1, "ba..B/..D.C"},
        {'D', AncientTree, {always}, "D90", "D1", 3},
        {'C', AncientTree, {always}, "B90", "", 3},
        {'b', YuanHu, {always, half, beside}, "B90", "", 3},  // unhurt, after the draw
        {'b', OutRangeEnemyBeHit, {beside}, "B90 B90", "B1", 4, 2},
    };
    expectStories({"baB..", "..D.C"}, stories, aAttacksB);
}

// 'b' has half of its HP, 'c' 800.
TEST(Abilities, ActAsRoundsBeginAndEnd) {
    const Story stories[] = {
        {'a', AddHp, {half, {intParam, 5}, beside}, "b-55 c-55", "", 0},
        {'a', ZhiLiao, {half, beside, {probabilityParam, 1}}, "b-50", "", 0},
        {'a', ZhiLiao, {half, beside, {probabilityParam, 3}, warriors, {countParam, 25}}, "b-62 c-62", "", 0},
        {'a', Hug, {beside}, "", "b1 c1", 0},
        {'a', MoHen, {beside}, "", "b1 a1 c1", 0},
        {'a', ShadowGuard, {beside}, "", "", 3},
        {'a', DaiMing, {}, "", "b1 a1 c1", 0},
        {'a', TurnAddBuffLong, {{intParam, 3}}, "", "a2", 0, 8},
        {'a', GetBigger, {{intParam, 2}}, "", "a3", 0, 7},
        {'a', XianZhi, {{intParam, 2}}, "", "a1", 0},
        {'a', XianZhi, {{intParam, 2}}, "", "", 0, 2},
        {'a', Dominate, {}, "", "", 0},
        {'a', CoolBody, {{countParam, 1}, {intParam, 1}}, "", "B2", 4, 3},
        {'a', ShiDu, {always, {countParam, 5}}, "", "B1 C1 D1", 4},
        {'a', TurnAttack, {always, {countParam, 3}}, "", "", 2, 2},
        {'a', EnterRoundHurtEnemy, {half}, "B45", "", 1},
        {'a', ExitRoundDoHurt, {half, beside}, "B1", "", 1},
        {'a', ExitRoundAttack, {half}, "B45", "", 0},
        {'a', ActionAgain, {{intParam, 50}}, "B45", "", 2},
        {'a', Assistant, {half, {intParam, 1}}, "B45 B45", "", 6, 3},
        {'a', LongRange, {half, {countParam, 2}}, "D45", "", 1},
        {'a', TanXi, {half, beside}, "", "", 0},
        {'a', TanXi, {half, beside, {intParam, 1}, awake}, "B45 B45", "", 0},
        {'a', BingZhui, {half, always, {intParam, 1}, awake}, "B45 B45", "B1", 1},
        {'a', XuanWo, {}, "", "", 0, 1, "baB../cD.C."},
        {'a', Lead, {{rateParam, 5000}}, "D50 C50", "", 0, 1, ".baB./.c.CD"},
        {'a', ZhaoHuan, {mobs, {countParam, 2}}, "", "", 0, 3, "baB../c.?CD"},
        {'a', ZhaoHuan, {mobs, {countParam, 1}, {rangeParam, 9}}, "", "", 0, 1, "baB?\?/c?\?CD"},
        {'a', ZhaoHuan, {mobs}, "", "", 0, 3},          // a period of 0
        {'a', ZhaoHuan, {{countParam, 1}}, "", "", 0},  // an unknown mob
        {'a', CallDragon, {}, "", "", 0},
        {'a', CallDragon, {mobs, {countParam, 2}, {rateParam, 2}}, "", "", 0, 4, "baB../c?\?CD"},
    };
    expectStories({"baB..", "c..CD"}, stories, [](AbilityBoard& b, int32_t rounds) -> KorBaseInfo& {
        b['b']->hp = 500, b['c']->hp = 800;
        b.combat.combatRound = 0;
        KorRoundInfo& record = b.round();
        for (; rounds > 0; --rounds) b.passRound('a', record);
        return record;
    });
}

// 'a', at half of its HP, goes three cells from 'b' to 'c' and 'B'.
TEST(Abilities, AnswerAMove) {
    constexpr const char* arrived = "...aB/b.c..";
    const Story stories[] = {
        {'a', MoveAddBuff, {}, "", "a3", 0, 1, arrived},
        {'a', MoveAddBuff, {{intParam, 2}}, "", "a2", 0, 1, arrived},
        {'a', ShuiSheng, {}, "", "a3", 0, 1, arrived},
        {'a', MoveAddHp, {{rateParam, 2}, {intParam, 5}}, "a-75", "", 0, 1, arrived},
        {'a', XiuFu, {half, awake, beside, {intParam, 2}}, "a-50 c-50", "", 1, 1, arrived},
        {'a', QiShi, {}, "", "a1 b1 c1", 0, 1, arrived},
        {'a', LiHun, {}, "", "B1", 0, 1, arrived},
        {'a', YuHun, {}, "", "b1", 0, 1, arrived},
        {'a', CatchHit, {half, beside}, "B45", "B1", 1, 1, arrived},
        {'a', PoisonGas, {beside, {countParam, 3}}, "", "B1", 1, 1, arrived},
        {'a', GuangHuan, {beside}, "", "a1 c1", 0, 1, arrived},
        {'a', GuangHuan, {beside, {intParam, 2}, {countParam, 1}}, "", "B1 c1", 0, 1, arrived},
        {'a', GuangHuan, {beside, {probabilityParam, 1}}, "", "b1", 0, 1, arrived},  // the ring outside
        {'a', BingJing, {beside}, "", "", 0, 1, arrived},
        {'a', Array, {}, "", "b1 c1", 0, 1, arrived},
        {'a', Fear, {awake}, "", "B1", 0, 1, arrived},
        {'a', ShengGuang, {}, "", "a2", 0, 1, arrived},
        {'b', BuJi, {half, beside}, "a-50 b-50", "", 0, 1, arrived},
        {'B', FirstHand, {half, always}, "a45", "a1", 2, 1, arrived},
        {'B', ResetPos, {{countParam, 1}}, "", "a1", 0},
        {'B', ResetPos, {}, "", "a1", 0, 1, arrived},
    };
    expectStories({"a...B", "b.c.."}, stories, [](AbilityBoard& b, int32_t) -> KorBaseInfo& {
        for (char name : {'a', 'b', 'c'}) b[name]->hp = 500;
        return b.move('a', 0, 3);
    });
}

// 'B' has 50 HP left when 'a' attacks it.
TEST(Abilities, AnswerADeath) {
    constexpr const char* gone = "a.C/...";
    const Story stories[] = {
        {'B', FuHuo, {{rateParam, 30}}, "B90 B-300", "", 2},
        {'B', SiDou, {}, "B90 B-1", "B1", 2},
        {'B', SiDou, {}, "B90 B-1 B90", "B1", 4, 2, gone},
        {'B', AlmostDie, {}, "B1 a90", "B1", 2},
        {'B', DieBomb, {beside, {rateParam, 10}}, "B90 a100", "", 2, 1, gone},
        {'B', DieHurtOther, {{rateParam, 10}}, "B90 a100", "", 3, 1, gone},
        {'B', DieAddBuff, {}, "B90", "C1", 3, 1, gone},
        {'B', DieAddBuffRange, {beside, always}, "B90", "a1", 3, 1, gone},
        {'B', ZiBao, {half, beside, {intParam, 20}}, "B90 a45 C-20", "a1", 2, 1, gone},
        {'B', BackToEgg, {mobs}, "B90", "", 2, 1, "a?C/..."},
        {'B', LoseHpToAddBuff, {{intParam, 25}}, "B90", "B4", 2, 1, gone},
        {'B', LoseHpToAddBuff, {}, "B90", "", 2, 1, gone},  // steps of 0
        {'C', DieAddProperty, {}, "B90", "C1", 2, 1, gone},
        {'a', KillSummonGetBuff, {}, "B90", "a1", 2, 1, gone},
        {'a', OnKIllHeal, {{rateParam, 10}}, "B90 a-100", "", 2, 1, gone},
        {'a', SoulBoom, {half, beside, {countParam, 25}}, "B90 a-10 C20", "a1", 2, 1, gone},
    };
    expectStories({"aBC", "..."}, stories, [](AbilityBoard& b, int32_t times) -> KorBaseInfo& {
        b['B']->hp = 50, b['a']->hp = b['C']->hp = 500;
        return b.attack('a', 'B', times);
    });
}

// The holder is offered a poison, a stun and a burn.
TEST(Abilities, RefuseStatuses) {
    struct Case {
        AbilityType type;
        ParamSet params;
        const char* taken;
        int32_t draws = 0;
    };
    const Case cases[] = {
        {PoisonHeal, {}, "-++"},
        {LongYi, {}, "+-+"},
        {LengHuo, {}, "++-"},
        {MianYi, {}, "---"},
        {MianYi, {{intParam, 1}}, "+-+"},
        {MianYi, {{intParam, 2}}, "+++"},
        {MianYiYiChangBuff, {{countParam, 2}}, "--+"},
        {ManHuangTwo, {{countParam, 2}}, "-++", 2},
        {ManHuangTwo, {{countParam, 2}, always}, "--+", 1},
    };
    for (const Case& c : cases) {
        AbilityBoard b({"aB"});
        b.can('a', c.type, c.params);
        b.start();
        std::string taken;
        for (BuffType status : {BuffType::ZhongDu, BuffType::XuanYun, BuffType::ZhuoShao}) {
            taken += b.put(b['a'], b.define(status)) ? '+' : '-';
            b['a']->ClearAllState(b.info().add(b['a']), b.info());  // some statuses keep others off
        }
        EXPECT_EQ(taken, c.taken) << "case " << &c - cases;
        EXPECT_EQ(b.draws(), c.draws) << "case " << &c - cases;
    }
}

// Four draws in four rounds, each of the holder's fire blast. What comes with them is told by its price: the blast's
// is 4.
TEST(Abilities, AddToTheDraw) {
    struct Case {
        AbilityType type;
        ParamSet params;
        const char* more;
    };
    const Case cases[] = {
        {Wash, {{intParam, 1}, {countParam, 2}}, "00////"},
        {Wash, {{intParam, 2}, {countParam, 2}}, "////"},
        {Infinite, {{rateParam, 1}, {countParam, 3}, {intParam, 1}}, "/3//3/"},
        {BugBoom, {{countParam, 1}, {intParam, 2}}, "4///4/"},
        {BugQween, {awake, {intParam, 1}}, "4////"},
        {Understand, {always}, "0/0/0/0/"},
    };
    for (const Case& c : cases) {
        AbilityBoard b({"abc.", "...B"});
        KorSkillData& blast = b.row(1, SkillType::LieYanBaoPo);
        blast.costMp = 4;
        b['a']->skills.add(&blast);
        for (char name : {'a', 'b', 'c'}) b[name]->careerRace.add(CareerRace::chongzu);
        b.can('a', c.type, c.params);
        b.start();
        std::string prices;
        for (b.combat.combatRound = 1; b.combat.combatRound <= 4; ++b.combat.combatRound, prices += '/') {
            Cards drawn(b.combat.memory()), more(b.combat.memory());
            drawn.add(b['a']->skillImps[0]);
            b['a']->OnSkillRoundGetSkill(drawn, more);
            for (KorSkillImpact* card : more) prices += std::to_string(card->CostMp());
        }
        EXPECT_EQ(prices, c.more) << "case " << &c - cases;
    }
}

}  // namespace
}  // namespace Korvane
