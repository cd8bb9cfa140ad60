// Fighters here have 1000 HP and hit for 90. A card's hit draws once, a plain one twice.
#include <gtest/gtest.h>

#include "battle/effects/buffs/life_buffs.h"
#include "battle/effects/buffs/state_buffs.h"
#include "battle/effects/cards/special_attack_cards.h"
#include "battle/effects/cards/special_buff_cards.h"
#include "tests/battle/effects/play_board.h"

namespace Korvane {
namespace {

using Type = SkillType;
using Rows = std::vector<std::string>;

// The set comes by value, so the case's own params stay as written. A rate left out reads as 0 and
// becomes 100, the full 90; a given one is kept, so 600 still makes 540.
ParamSet atFullRate(ParamSet params) {
    if (params[rateParam] == 0) params[rateParam] = 100;
    return params;
}

// Assist and PveAssist are expected to have no class: ThatNoTypeSelects borrows both for a
// registry of its own. A new skill type fails here until a class is registered for it.
TEST(Cards, AllHaveTheirClass) {
    for (int32_t i = 0; i < skillTypeCount; ++i)
        EXPECT_EQ(allEffects().has(Type{i}), Type{i} != Type::Assist && Type{i} != Type::PveAssist) << i;
}

// Every case plays one card of 'a' on 'a' itself and compares the whole text of hits(), so the
// order of the targets counts as much as the amounts. A record's own damages come before those of
// its nested actions.
TEST(Cards, HitWhomTheySayInTheirOrder) {
    struct Case {
        Type type;
        ParamSet params;
        Rows rows;
        const char* hits;
        // Counted from seed 0 up to the battle's present seed, which pins how much chance a card
        // uses up; -1 leaves the count unchecked.
        int32_t draws;
    };
    // Amounts grow from the base of 90. ShijianZhiYi with intParam 20 adds 20% a strike: 90, 108,
    // 126. At a rate of 600 two strikes make 1080, more than the 1000 HP, so no third follows.
    // ChongFeng with intParam 10 runs three cells and hits for 90 * 1.3 = 117.
    const Case cases[] = {
        {Type::AttackLine, {}, {"a.BC", "D..."}, "B90 C90", 2},
        {Type::AttackLine, {}, {"a...", "..B."}, "", 0},
        {Type::MagicArrow, {}, {"a...", "..B."}, "B90", 1},
        {Type::MagicArrow, {{awakeParam, 1}, {probabilityParam, 50}}, {"a.BC"}, "B90 C135", 2},
        {Type::HuoYanFengBao, {}, {"a.BC"}, "C90 B90", 2},
        {Type::StarWheel, {}, {"a.BC"}, "B90#1 C90#1 C90#2 B90#2", 4},
        {Type::GodKill, {}, {"a.B.", "...C", "D..."}, "B90#1 D90#2 C90#3", 3},
        {Type::HaoHanXingChen, {}, {"...B", "Da.C"}, "C90 B90", 2},
        {Type::AttackSelfRange, {{rangeParam, 1}}, {"aB.D", "C..."}, "B90 C90", 2},
        {Type::AttackRange, {{rangeParam, 1}}, {"aBC.D"}, "B90 C90", 2},
        {Type::ShiZiAttack, {{rangeParam, 1}}, {".CF.", "aBD.", "...."}, "B90 D90 C90", 3},
        {Type::AttackLineRow, {}, {".C..", "aBD."}, "C90 B90", 2},
        {Type::AttackMap, {}, {"a..B"}, "B90", 4 + 2},
        {Type::Gamma, {}, {"B..aC."}, "C90 B90", 2},
        // The draw that finds only the target itself is spent.
        {Type::AttackTanShe, {{countParam, 2}, {rangeParam, 1}, {probabilityParam, 50}}, {"aB.."}, "B135#1", 2},
        {Type::AttackTanShe, {{countParam, 2}, {rangeParam, 1}}, {"aBC."}, "B90#1 C90#2 B90#3", -1},
        {Type::ShijianZhiYi, {{countParam, 3}, {intParam, 20}, {rangeParam, 1}}, {"aB"}, "B90 B108 B126", 6},
        {Type::ShijianZhiYi, {{countParam, 3}, {rateParam, 600}, {rangeParam, 1}}, {"aB"}, "B540 B540", 4},
        {Type::ZhuiJian, {{countParam, 1}, {intParam, 50}, {rangeParam, 5}}, {"a.BC"}, "C135#1", 2},
        {Type::ZhuiJian, {{countParam, 2}, {rateParam, 2000}, {rangeParam, 1}}, {"aB"}, "B1800#1 B1800#1", 4},
        {Type::AttackRandomCount, {{countParam, 3}}, {"a..B"}, "B90", 2},
        {Type::ZhiCaiZhiQiang, {{intParam, 99}}, {"aB"}, "B90", 1},
        {Type::ZhiCaiZhiQiang, {{intParam, 100}}, {"aB"}, "B1000", 1},
        {Type::JueDou, {}, {"aB"}, "B90 a90", 4},
        {Type::Burn, {{rateParam, 10}, {countParam, 2}}, {"a..B"}, "B100#1", 2},
        {Type::HuoBao, {{rangeParam, 1}, {countParam, 1}, {intParam, 2}}, {"aB.C"}, "B90", 1},
        {Type::YinBao, {{rateParam, 50}}, {"aB.C"}, "a1000 B500", 0},
        {Type::ChongFeng, {{intParam, 10}}, {"a...B"}, "B117", 1},
        {Type::ChongFengZiBao, {}, {"a..B"}, "a1000 B90", 1},
        {Type::ShengYu, {{rateParam, 50}, {intParam, 30}, {rangeParam, 1}}, {"aB.C"}, "a-30 B50", 0},
        {Type::ZhiLiaoBo, {{countParam, 3}, {intParam, 250}, {rangeParam, 1}}, {"ab.C"}, "b-200 a-400 b-800", 0},
        {Type::ZhiLiaoBo, {{countParam, 3}, {intParam, 80}, {rangeParam, 1}}, {"ab.C"}, "", 0},
    };
    for (const Case& c : cases) {
        SCOPED_TRACE("case " + std::to_string(&c - cases));
        // Each case needs a fresh board: HP lost and draws made would otherwise add up from one
        // case to the next.
        PlayBoard b(c.rows);
        b.start();
        EXPECT_EQ(b.hits(b.play('a', b.card('a', c.type, atFullRate(c.params)))), c.hits);
        EXPECT_TRUE(c.draws < 0 || b.draws() == c.draws) << b.draws();
    }
}

TEST(Cards, MoveAndBringFighters) {
    // The table needs the id before a board exists, so it is fixed here and not left to define(),
    // which would choose one by type.
    constexpr int32_t gate = 7;
    struct Case {
        Type type;
        ParamSet params;
        const char *before, *after;
        // Becomes the attackRange of 'a'. With a reach of 2, MoveBack leaves 'a' two cells from
        // 'B'.
        int32_t reach = 1;
    };
    const Case cases[] = {
        {Type::ChongFeng, {}, "a...B", "...aB"},
        {Type::ChongFeng, {}, "a..bB.", "..abB."},  // a friend hides the enemy: it only runs
        {Type::JiFeiRang, {}, "a.B..", ".a..B"},
        {Type::DieYingZhan, {}, "a.B.", "..Ba"},
        {Type::DieYingZhan, {}, "a.Bb", "a.Bb"},
        {Type::TiaoYue, {}, "a..B", "..aB"},
        {Type::ShanXian, {}, "..aB", "a..B", 2},
        {Type::MoveBack, {}, "..aB", ".a.B", 2},
        {Type::HuoYanFengBao, {}, "a.BC.", "a..BC"},
        {Type::QuZhu, {}, "aB.", ".aB"},
        {Type::QuZhuTwo, {}, "aB", "aB"},
        {Type::Prison, {}, "a.B..", "a...B"},
        {Type::FuLu, {}, "a...B", "aB...", 4},
        {Type::FuLu, {}, "a.b.B", "a.bB.", 4},
        {Type::BugEgg, {{countParam, 2}, {intParam, 5}}, "a...B", "a??.B"},
        {Type::ZhaoHuanRound, {{countParam, 3}, {rangeParam, 1}, {rateParam, 5}}, ".a..B", "?a?.B"},
        {Type::TheDemonTime, {{countParam, 1}}, "a.B.", "a.B?"},
        {Type::Illusion, {{probabilityParam, 50}}, "a..B", "?a.B"},
        {Type::Illusion, {{probabilityParam, -50}}, "a..B", "a?.B"},
        {Type::YiJieZhiMen, {{intParam, 1}, {buffParam, gate}}, "a.B.", "a..."},
        {Type::YiJieZhiMen, {{intParam, 1}}, "a.B.", "a.B."},  // without the buff nothing would bring it back
    };
    for (const Case& c : cases) {
        PlayBoard b({c.before});
        // Defined in every case, though only the first YiJieZhiMen row names it in buffParam. So
        // the second shows that a card must name the buff: its being in the tables is not enough.
        b.define(BuffType::YiJieZhiMen, {}, BuffClass::faculty, gate);
        b['a']->attackRange = c.reach;
        b.start();
        b.play('a', b.card('a', c.type, c.params));
        EXPECT_EQ(b.picture(), c.after) << "case " << &c - cases;
    }
}

// The wall stands on the side of 'a'. Magic hits 'B' for 90 on the way out and, at the wall's rate
// of 50, for 45 on the way back; physical attacks must not return.
TEST(Cards, MagicComesBackFromTheWall) {
    const std::pair<Type, const char*> cases[] = {{Type::AttackLine, "B90 B45#3"},
                                                  {Type::BingZhuiShu, "B90 B45#3"},
                                                  {Type::HuoYanFengBao, "B90 B45#3"},
                                                  {Type::GodKill, "B90#1 B45#3"}};
    for (auto [type, hits] : cases) {
        PlayBoard b({"a.B.."});
        b.start();
        b.put(&b.side(), b.define(BuffType::MagicWall, {{rateParam, 50}}));
        KorSkillData& row = b.row(3, type, atFullRate({}));
        row.propertyAtkType = PropertyAtkType::Magic;
        EXPECT_EQ(b.hits(b.play('a', b.inDeck('a', row))), hits) << static_cast<int>(type);
        // The row is the entry in the tables itself, so this changes the data from which the next
        // inDeck() makes its card. The wall stays in place for both plays.
        row.propertyAtkType = PropertyAtkType::Physical;
        // A space separates two changes of HP, so a text without one holds no second hit.
        EXPECT_EQ(b.hits(b.play('a', b.inDeck('a', row))).find(' '), std::string::npos);
    }
}

// Two pairs stand three rows apart, so the losses show where the extra shot went. With
// MoFaYongDong 'B' is struck twice, 180, and 'C' not at all; with SheShouLingYu 'C' beside the
// second friend loses HP too. A mushi gains nothing from MoFaYongDong and stays at 90.
TEST(Cards, TheSideLetsMagesAndArchersShootMore) {
    struct Case {
        Type type;
        CareerRace career;
        BuffType grant;
        int32_t lostByB, lostByC;
    };
    const Case cases[] = {{Type::AttackLine, CareerRace::fashi, BuffType::MoFaYongDong, 180, 0},
                          {Type::AttackRange, CareerRace::fashi, BuffType::MoFaYongDong, 180, 0},
                          {Type::AttackRange, CareerRace::mushi, BuffType::MoFaYongDong, 90, 0},
                          {Type::AttackLine, CareerRace::gongjianshou, BuffType::SheShouLingYu, 90, 90},
                          {Type::StarWheel, CareerRace::gongjianshou, BuffType::SheShouLingYu, 180, 180},
                          {Type::AttackSelfRange, CareerRace::jianshi, BuffType::SheShouLingYu, 90, 90}};
    for (const Case& c : cases) {
        PlayBoard b({"aB", "..", "..", "bC"});
        // Both friends get the career, since 'b' has to qualify as the second shooter.
        for (char s : {'a', 'b'}) b[s]->careerRace[0] = c.career;
        b.start();
        b.put(&b.side(), b.define(c.grant, {{probabilityParam, 100}}));
        KorSkillData& row = b.row(3, c.type, atFullRate({{rangeParam, 1}}));
        row.needCareer = c.career;
        b.play('a', b.inDeck('a', row));
        EXPECT_EQ(1000 - b['B']->hp, c.lostByB) << "case " << &c - cases;
        EXPECT_EQ(1000 - b['C']->hp, c.lostByC) << "case " << &c - cases;
    }
}

TEST(Cards, TheStarWheelSweepsOnceMoreEachTime) {
    PlayBoard b({"a.B.", "...C"});
    b.start();
    // One card object serves both plays, as the change from the first to the second is what
    // counts. The second goes on past the row of 'B' and reaches 'C' in passes 3 and 4.
    KorSkillImpact& wheel = b.card('a', Type::StarWheel, atFullRate({}));
    b.play('a', wheel);
    EXPECT_EQ(b.hits(b.play('a', wheel)), "B90#1 B90#2 C90#3 C90#4");
}

TEST(Cards, BuffWhomTheySay) {
    // The first id always goes in through buffParam. The second goes through whichever param the
    // type reads for a further buff: buffParamEx, rateParam or intParam.
    constexpr int32_t first = 1, second = 2;
    struct Case {
        Type type;
        ParamSet params;
        const char *withFirst, *withSecond;  // 'b' is a knight; '=' is the own side, '!' the enemy's
    };
    const Case cases[] = {
        {Type::AddBuffByCareer, {{rangeParam, 3}, {countParam, 4}, {buffParamEx, second}}, "b", "a"},
        {Type::FanJi, {{rangeParam, 3}}, "b", ""},
        {Type::DaoTiHuDun, {{rangeParam, 1}, {intParam, 2}, {buffParamEx, second}}, "abC", ""},
        {Type::MoTong, {{rangeParam, 3}}, "a", ""},
        {Type::ShouHu, {{rangeParam, 3}, {rateParam, second}, {awakeParam, 1}}, "ab", "a"},
        {Type::HongLian, {{rateParam, second}}, "a", "a"},
        {Type::AddBuffToTarget, {{rangeParam, 1}}, "C", ""},
        {Type::KongJu, {{rangeParam, 1}}, "CD", ""},
        {Type::AddBuffByEnemy, {{rangeParam, 1}, {awakeParam, 1}, {countParam, 5}}, "CD", ""},
        {Type::GasBomb, {{rangeParam, 1}, {intParam, second}}, "CD", "CD"},
        {Type::ChaoFeng, {{rateParam, second}, {awakeParam, 1}}, "a", "C"},
        {Type::BiHu, {}, "ab", ""},
        {Type::JingHua, {}, "a", ""},
        {Type::TeamSkillJingHua, {}, "", ""},
        {Type::JianZhen, {{intParam, second}}, "C", ""},
        {Type::BingZhen, {{rangeParam, 2}}, "CD", ""},
        {Type::AddTeamBuff, {{targetParam, 2}}, "=", ""},
        {Type::TeamSkillAddTeamBuff, {{targetParam, 1}}, "!", ""},
    };
    for (const Case& c : cases) {
        // From 'a' it is one cell to 'b' and 'C', two to 'D' and four to 'E'. No case expects 'E',
        // so its letter would show a buff that went too far.
        PlayBoard b({"baCD.E"});
        b['b']->careerRace[0] = CareerRace::qishi;
        // Both have the same type, for which define() would choose the same id twice; the second
        // would then replace the first.
        for (int32_t id : {first, second}) b.define(BuffType::ShuXing, {}, BuffClass::state, id);
        b.start();
        ParamSet params = c.params;
        params[buffParam] = first;
        b.play('a', b.card('a', c.type, params));
        auto holders = [&](int32_t id) {
            // The enemy's side is asked only if the own one lacks the buff, so '!' also says that
            // the own side has none.
            std::string s = b.side().HasBuff(id) ? "=" : b.side().enemy()->HasBuff(id) ? "!" : "";
            // Letters come in this fixed order, not in that of the board, where 'b' stands before
            // 'a'. Expected texts must follow it.
            for (char name : std::string("abCDE"))
                if (b[name]->HasBuff(id)) s += name;
            return s;
        };
        EXPECT_EQ(holders(first), c.withFirst) << "case " << &c - cases;
        EXPECT_EQ(holders(second), c.withSecond) << "case " << &c - cases;
    }
}

TEST(Cards, CleansingTakesTheBadFromFriendsAndTheGoodFromEnemies) {
    PlayBoard b({"a.BC"});
    int32_t good = b.define(BuffType::ShuXing), bad = b.define(BuffType::MaBi, {}, BuffClass::state_negative);
    b.start();
    for (char s : {'a', 'B'}) b.put(b[s], good), b.put(b[s], bad);
    b.put(b['C'], b.define(BuffType::Wind, {}, BuffClass::faculty));
    KorSkillImpact& card = b.card('a', Type::JingHua);
    // 'B' is an enemy with a good buff too, yet the choice has to fall on 'C', whom this card
    // kills. It is asked before the plays below, while all three still hold their buffs.
    EXPECT_EQ(card.OnAiChooseTarget(nullptr)->tarSoldier, b['C']);
    for (char s : {'a', 'B', 'C'}) b.play(s, card);
    EXPECT_TRUE(b['a']->HasBuff(good) && !b['a']->HasBuff(bad));
    EXPECT_TRUE(!b['B']->HasBuff(good) && b['B']->HasBuff(bad));
    EXPECT_TRUE(b['C']->IsDie());
}

TEST(Cards, ChangeTheHand) {
    struct Case {
        Type type;
        ParamSet params;
        const char* after;  // of "1234", of which 2 and 4 are for archers; new ones are 9
    };
    const Case cases[] = {
        {Type::AllIn, {{countParam, 2}}, "99"},
        {Type::AllIn, {{rateParam, 3}, {countParam, 1}}, "139"},
        {Type::AllInTwo, {{rateParam, 3}, {countParam, 1}}, "13999"},
        {Type::BurnSkillGetSkill, {}, "2499"},
        {Type::Hatch, {{countParam, 2}}, "123499"},
        {Type::GetOneSkillImpact, {}, "1234"},  // only as a side's card
    };
    for (const Case& c : cases) {
        PlayBoard b({"aB"});
        b.start();
        // The intParam of 9 below names this row, so it has to be in the tables before a card is
        // played.
        b.row(9, Type::Attack);
        for (int32_t id = 1; id <= 4; ++id) {
            KorSkillData& row = b.row(id, Type::Attack);
            row.needCareer = id % 2 ? CareerRace::zhanshi : CareerRace::gongjianshou;
            b.inHand('a', row);
        }
        ParamSet params = c.params;
        params[intParam] = 9;
        // Card 5 is in the hand as well and must leave it when played: no expected text holds a 5.
        // AllIn with countParam 2 drops all four others and brings two 9s; with rateParam 3 only
        // the archers' 2 and 4 go, and one 9 comes.
        EXPECT_TRUE(b.use(b.inHand('a', b.row(5, c.type, params)), 'a'));
        EXPECT_EQ(b.hand(b.left), c.after) << "case " << &c - cases;
    }
}

TEST(Cards, TheLockTakesTheDearest) {
    PlayBoard b({"aB"});
    b.start();
    // In this order neither the first two nor the last two are the dearest pair, 5 and 3, so the
    // lock has to compare prices. The cost doubles as the id, which the check below relies on.
    for (int32_t cost : {2, 5, 1, 3}) {
        KorSkillData& row = b.row(cost, Type::Attack);
        row.costMp = cost;
        b.inHand('B', row);
    }
    b.play('a', b.card('a', Type::SuoDing, {{countParam, 2}, {intParam, 1}}));
    for (const KorSkillImpact* card : b.right->skillImps)
        EXPECT_EQ(card->HasFlag(KorSkillFlag::suoding), card->ConfigID() >= 3);
}

TEST(Cards, ComeSoonerForMoreHeads) {
    struct Case {
        Type type;
        ParamSet params;
        int32_t wait;  // of 5, in a side of five warriors
    };
    const Case cases[] = {{Type::AddSelfBuffByTeam, {{intParam, 2}}, 3},
                          {Type::AddTeamBuffByTeam, {{intParam, 2}, {countParam, 1}}, 2},
                          {Type::DuLang, {{intParam, 6}}, 6},
                          {Type::DemonArea, {}, 4},
                          {Type::BiHu, {}, 5}};
    for (const Case& c : cases) {
        PlayBoard b({"abcde....F"});
        // Added behind the first career, so 'b' remains one of the five warriors and is also the
        // one emo, for whom DemonArea waits 4 instead of 5.
        b['b']->careerRace.add(CareerRace::emo);
        b.start();
        KorSkillData& row = b.row(1, c.type, c.params);
        row.initCD = 5;
        EXPECT_EQ(b.inDeck('a', row).InitCD(), c.wait) << "case " << &c - cases;
    }
}

TEST(Cards, SummonsChangeTheirOwnPrice) {
    PlayBoard b({"a......B"});
    b.start();
    KorSkillImpact& series = b.inHand('a', b.row(1, Type::ZhaoHuanAddSkill, {{intParam, 5}, {rangeParam, 2}}));
    KorSkillData& row = b.row(2, Type::ZhaoHuan, {{intParam, 5}});
    row.costMp = 3;
    KorSkillImpact& swarm = b.inDeck('a', row);
    std::string prices;
    // The loop ends with the first refused play, so three pairs mean three summons. The series
    // costs 2, then 4, then 0. The swarm, which just lies in the deck, falls from 3 to 2 and 1 and
    // stays there.
    for (int32_t pos = 1; b.use(series, 'a', pos); ++pos)
        prices += std::to_string(series.CostMp()) + std::to_string(swarm.CostMp()) + " ";
    EXPECT_EQ(prices, "22 41 01 ");
    EXPECT_EQ(swarm.GetCD(), 1);
}

TEST(Cards, AnAwakenedTrapMayBringASecond) {
    PlayBoard b({"a..B"});
    b.start();
    // Only columns 1 and 2 are free, so the second trap can go to just one cell, whatever is
    // drawn.
    KorSkillData& row = b.row(1, Type::TrapBomb, {{awakeParam, 1}, {intParam, 100}, {rangeParam, 1}, {countParam, 2}});
    row.targetType = SkillTargetType::EmptyPosition;
    ASSERT_TRUE(b.use(b.inHand('a', row), 0, 1));
    for (int32_t col : {1, 2}) EXPECT_EQ(b.cell(0, col)->bombGridType, KorMapBombGirdType::xianjingbomb);
    EXPECT_EQ(b.draws(), 2);
}

TEST(Cards, TheBladeClosesTheEyesThatServedIt) {
    PlayBoard b({"a...", ".B.."});
    b.start();
    // The eye belongs to 'a'. The blade must strike 'B' once, leave 'a' on the eye's cell and
    // clear the eye from it.
    b.combat.SetMapGrid(b.cell(0, 3), KorMapGirdType::eye, b['a'], b.info(), 3);
    EXPECT_EQ(b.hits(b.play('a', b.card('a', Type::JianRen, atFullRate({{countParam, 2}})))), "B90");
    EXPECT_EQ(b.picture(), "...a/.B..");
    EXPECT_EQ(b.cell(0, 3)->gridType, KorMapGirdType::none);
}

TEST(Cards, AShapeLastsAsLongAsItsBuff) {
    PlayBoard b({"aB"});
    b['a']->modelID = 1, b['B']->modelID = 2;
    b.start();
    // With a roundParam of 1 the shape ends at the first ExitRound(), called by hand below.
    KorSkillImpact& card =
        b.card('a', Type::Transform, {{buffParam, b.define(BuffType::Transforming, {{roundParam, 1}})}});
    b.play('a', card);
    EXPECT_EQ(b['a']->Career(), CareerRace::zhanshi);  // not of itself
    // The card is still one of 'a', so 'a' takes the model of the target: 1 becomes 2.
    b.play('B', card);
    EXPECT_EQ(b['a']->modelID, 2);
    b['a']->ExitRound(b.round());
    EXPECT_EQ(b['a']->modelID, 1);
}

// ---- Nobody ends on another's cell, or acts from outside the grid

TEST(Cards, NoSwapOntoWhoTookTheDeadTargetsPlace) {
    // 1000 damage kills 'B', and 'C' gets its cell 1. The move is still aimed at the dead 'B'; a
    // swap would put 'a' on the cell that 'C' now holds.
    PlayBoard b({"aB.C"});
    b.start();
    b.damage('B', 1000);
    b.combat.place(b['C'], 1);
    b['a']->Displace(b['B'], 2, KorMoveFlag::move, b.info());
    EXPECT_EQ(b.picture(), "aC..");
}

TEST(Cards, AMasterTakesInItsCloneOnlyIfBothAreThere) {
    enum Hindrance { none, spiritClone, banishedMaster };
    // Unhindered, the master ends on its clone's cell and the clone dies. If the clone bears SiGe
    // or the master is off the grid, the clone must live and stay where it is.
    for (auto [hindrance, after] : {std::pair{none, "..aB"}, {spiritClone, "a.?B"}, {banishedMaster, "..?B"}}) {
        PlayBoard b({"a..B"});
        b.start();
        KorSoldier* clone = b.combat.CloneSoldier(b['a'], 2, 0);
        KorSkillImpact& card = b.inHand('a', b.row(1, Type::Illusion));
        if (hindrance == spiritClone) b.put(clone, b.define(BuffType::SiGe));
        if (hindrance == banishedMaster) {
            b.combat.SoldierLeaveOrEnterCombat(-1, true, b['a'], KorMoveFlag::transfer, b.info());
            b.put(b['a'], b.define(BuffType::YiJieZhiMen));
            EXPECT_FALSE(b.use(card, 'a'));  // nor is a card played on the banished
        }
        // use() finds its target by letter and the clone has none, so the play goes by the
        // soldier's id.
        b.combat.UseSkill(1, card.id, clone->soldierID, -1, 0, false, true);
        EXPECT_EQ(b.picture(), after);
        EXPECT_EQ(clone->IsDie(), hindrance == none);
    }
}

// The side's YouHunTeam buff keeps the last cell and the last target, which the tests read or set
// through memory. 'D', made a fashi, is the soft target; 'C' stands in front as the guard.
struct SpiritCard : testing::Test {
    PlayBoard b{{"ba..C.D."}};
    KorSkillImpact* card = nullptr;
    YouHunTeamBuffImpact* memory = nullptr;

    void SetUp() override {
        b['D']->careerRace[0] = CareerRace::fashi;
        b.start();
        memory = b.put<YouHunTeamBuffImpact>(&b.side(), b.define(BuffType::YouHunTeam));
        KorSkillData& row = b.row(1, Type::YouHun, {{rateParam, 200}});
        row.targetType = SkillTargetType::EmptyPosition;
        card = &b.inHand('a', row);
    }
};

TEST_F(SpiritCard, GoesForTheSoftBeforeTheGuard) {
    // With -1 for both target and position the card chooses for itself. 'a' leaves cell 1, which
    // memory keeps, for cell 5 beside 'D' and hits at a rate of 200 for 180.
    ASSERT_TRUE(b.combat.UseSkill(1, card->id, -1, -1, 0, false, true));
    EXPECT_EQ(b.picture(), "b...CaD.");
    EXPECT_EQ(b['D']->hp, 1000 - 180);
    EXPECT_EQ(memory->lastPos, 1);
}

TEST_F(SpiritCard, NeverLandsOnAnother) {
    EXPECT_FALSE(b.use(*card, 0, 0));
    b.combat.place(b['C'], 2);
    // The remembered target now stands beside 'a'. Cell 0 is still held by 'b', yet this play is
    // accepted: 'a' keeps its cell and hits 'C' from there.
    memory->lastTarget = b['C'];
    ASSERT_TRUE(b.use(*card, 'a', 0));  // the computer's last resort
    EXPECT_EQ(b.picture(), "baC...D.");
    EXPECT_EQ(b['C']->hp, 1000 - 180);
}

// Each type is tried as a card of the side, on cell 1 with 'B' two cells away and a rangeParam of
// 1. Nobody may move, arrive or die. Where AddSkillImpactBySkill() answers null, nothing is
// played.
TEST(Cards, AreSpentWithoutWhomTheyNeed) {
    for (int32_t i = 0; i < skillTypeCount; ++i) {
        PlayBoard b({"a..B"});
        b.start();
        KorSkillData& row = b.row(1, Type{i}, {{intParam, 1}, {countParam, 1}, {rangeParam, 1}});
        row.targetType = SkillTargetType::ByPositon;
        if (const KorSkillImpact* ofSide = b.left->AddSkillImpactBySkill(row, b.info())) b.use(*ofSide, 0, 1);
        EXPECT_EQ(b.picture(), "a..B") << i;
    }
}

// A card that can't be played there must not leave its search behind.
TEST(Cards, DoNotSearchForAUserWhoTakesNoCards) {
    PlayBoard b({"a..B"});
    b.start();
    b.put(b['B'], b.define(BuffType::ChenMo));
    // A copy, since the comparison below needs the list as it was before the question.
    const DirList before = b.combat.mFindDir;
    EXPECT_FALSE(b.card('a', Type::ChongFeng).CanUseSkillSoldier(b['B']));
    EXPECT_EQ(b.combat.mFindDir, before);
}

TEST(Cards, ThatNoTypeSelects) {
    // The two types without a class in allEffects() serve here to reach two card classes through a
    // separate registry.
    Registry own;
    own.add<LianXieZhanSkillImpact>(Type::Assist);
    own.add<ShuangShengSkillImpact>(Type::PveAssist);
    PlayBoard b({"baC."});
    b.start();
    b.row(9, Type::Attack);
    b.play('a', *own.GetSkillImp(b['a'], nullptr, b.row(1, Type::Assist, atFullRate({{intParam, 9}}))));
    EXPECT_EQ(b['C']->hp, 910);
    EXPECT_EQ(b.hand(b.left), "9");
    const KorSkillData& twins = b.row(2, Type::PveAssist, {{buffParam, b.define(BuffType::DoubleAlive)}});
    // A card of 'a' played on 'b' must give both the buff, each pointing to the other.
    b.play('b', *own.GetSkillImp(b['a'], nullptr, twins));
    EXPECT_EQ(b['a']->GetBuffImpact<DoubleAliveBuffImpact>()->doubleAliveSoldier, b['b']);
    EXPECT_EQ(b['b']->GetBuffImpact<DoubleAliveBuffImpact>()->doubleAliveSoldier, b['a']);
}

}  // namespace
}  // namespace Korvane
