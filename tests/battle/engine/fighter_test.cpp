// Worked numbers of one fighter: stats, HP, shield, damage on its way, buffs.
#include <gtest/gtest.h>

#include "tests/battle/engine/board.h"

namespace Korvane {
namespace {

using enum PropertyType;
using Stats = std::vector<std::pair<PropertyType, int32_t>>;

void set(KorSoldier* s, const Stats& stats) {
    for (auto [type, value] : stats) s->propertySet[type] = value;
}

TEST(Fighter, AddsUpItsStats) {
    struct {
        Stats stats;
        PropertyType type;
        int32_t expected;
    } cases[] = {
        {{{PhysicalAttack, -50}}, PhysicalAttack, 1},
        {{{PhysicalAttack, 1000}, {PhysicalAttackRate, 2500}}, PhysicalAttack, 1250},
        {{{PhysicalAttack, 1000}, {PhysicalAttackRate, -15000}}, PhysicalAttack, 1},
        {{{MaxHp, 0}}, MaxHp, 0},
        {{{MaxHp, 2'000'000'000}, {MaxHpRate, 100}}, MaxHp, 2'020'000'000},
        {{{Speed, -7}}, Speed, -7},
    };
    for (auto& c : cases) {
        Board b({"a.B"});
        set(b['a'], c.stats);
        b.start();
        EXPECT_EQ(b['a']->GetProperty(c.type), c.expected);
    }
}

struct SpeedForCareer : KorBuffImpact {
    static constexpr bool forCareer = true;
    void OnUpdateOverlying() override { propertySet.SetAttributeValue(Speed, 10 * Overlying()); }
};

TEST(Fighter, BuffsFollowTheirStacksAndSidesTheirCareers) {
    Board b({"a.B"});
    Registry r;
    r.add<SpeedForCareer>(BuffType::ShuXing);
    Tables tables;
    tables.buffs[7] = {.configID = 7, .buffType = BuffType::ShuXing, .paramSet = {{overlyingParam, 3}, {intParam, 2}}};
    KorCombat combat(1, tables, r);
    KorSoldier& s = combat.AddSoldier(combat.AddPlayer(combat.AddTeam(1, true), 1));
    combat.AddSoldier(combat.AddPlayer(combat.AddTeam(2, false), 2));
    s.careerRace.add(CareerRace::jianshi);
    ASSERT_TRUE(combat.InitCombat());
    KorBaseInfo& info = combat.offRecord();
    auto change = [&](KorBuffUser* to, int32_t count) {
        KorDamage& wd = info.make(nullptr);
        if (count > 0)
            to->AddBuff(nullptr, 7, count, &wd, nullptr, info);
        else
            to->RemoveBuff(7, -count, wd, nullptr, info);
        return wd.buffs().back().addCount;
    };
    EXPECT_EQ(change(&s, 2), 2);
    EXPECT_EQ(s.GetProperty(Speed), 20);
    EXPECT_EQ(change(&s, 2), 1);  // three at the most
    EXPECT_EQ(change(&s, 2), 0);
    EXPECT_EQ(s.GetProperty(Speed), 30);
    EXPECT_EQ(change(&s, -1), -1);
    EXPECT_EQ(s.GetProperty(Speed), 20);
    change(s.side(), 1);
    EXPECT_EQ(s.GetProperty(Speed), 30);
    s.careerRace[0] = CareerRace::qishi;
    EXPECT_EQ(s.GetProperty(Speed), 20);
}

TEST(Fighter, KeepsItsHpUnderTheCap) {
    Board b({"a.B"});
    b.start();
    KorSoldier* s = b['a'];
    KorBaseInfo& info = b.info();
    s->SetHpCap(300, nullptr, info);
    EXPECT_EQ(s->hp, 700);
    ASSERT_EQ(info.damages.size(), 2);
    EXPECT_TRUE(info.damages[1]->HasFlag(KorDamageFlag2::shangzhi2));
    s->SetHpCap(-300, nullptr, info);
    EXPECT_EQ(s->hp, 700);
    s->SetHpCap(5000, nullptr, info);
    EXPECT_EQ(s->hpCap, 1000);
    EXPECT_EQ(s->hp, 0);
}

TEST(Fighter, GainsShieldPoints) {
    struct {
        int32_t rate, before, add, after;
    } cases[] = {
        {0, 0, 100, 100}, {5000, 0, 100, 150}, {-20000, 0, 100, 1}, {0, 30, -50, 0}, {10000, 0, 300'000, 600'000}};
    for (auto& c : cases) {
        Board b({"a.B"});
        set(b['a'], {{HuDunHuiFuRate, c.rate}, {MaxHp, 1'000'000}});
        b.start();
        b['a']->sp = c.before;
        EXPECT_EQ(b['a']->AddSP(c.add, b.info())->hp, c.after);
        EXPECT_EQ(b['a']->sp, c.after);
    }
}

// What an amount comes to before it reaches the HP, and the HP after it. Fighters start with 1000 HP.
TEST(Fighter, TakesDamageAndHealing) {
    struct {
        const char* what;
        int32_t hp;
        int32_t flags, flags2;
        Stats target, attacker;
        int32_t applied, left;
    } cases[] = {
        {"plain", 100, 0, 0, {}, {}, 100, 900},
        {"attacker's bonus", 100, 0, 0, {}, {{DamageAdd, 5000}}, 150, 850},
        {"defence no worse than -20 %", 100, 0, 0, {{DamageSub, -9000}}, {}, 120, 880},
        {"all damage", 100, 0, 0, {{AllDamageSub, 1000}}, {}, 90, 910},
        {"against a career", 100, 0, 0, {{ZhanShiDefenseRate, 1000}}, {{ZhanShiAttackRate, 3000}}, 120, 880},
        {"status", 100, 131072, 0, {{YiChangDamageSubRate, 2500}}, {}, 75, 925},
        {"status, capped", 100, 131072, 0, {{YiChangDamageSubRate, 2500}, {YiChangDamageMaxValue, 50}}, {}, 50, 950},
        {"spirit", 5000, 0, 2, {}, {}, 5000, 1},
        {"devoured", 1, 0, 1, {}, {}, 1, 0},
        {"at least 1", 1, 0, 0, {{AllDamageSub, 20000}}, {}, 1, 999},
        {"healing", -100, 0, 0, {}, {{ZhiLiaoRate, 5000}}, -150, 650},
        {"healing scaled to nothing", -1, 0, 0, {{HuiFuRate, -5000}}, {}, -1, 501},
        {"healing turned round", -100, 0, 0, {{HuiFuRate, -20000}}, {}, -1, 501},
    };
    for (auto& c : cases) {
        Board b({"a.B"});
        set(b['a'], c.target);
        set(b['B'], c.attacker);
        b.start();
        if (c.hp < 0) b['a']->hp = 500;
        KorDamage& wd = b.info().make(b['a'], b['B']);
        wd.hp = c.hp;
        wd.damageFlag = c.flags;
        wd.damageFlag2 = c.flags2;
        b['a']->OnDamage(wd, b.info());
        EXPECT_EQ(wd.hp, c.applied) << c.what;
        EXPECT_EQ(b['a']->hp, c.left) << c.what;
    }
}

TEST(Fighter, ShieldTakesTheFirstPart) {
    Board b({"a.B"});
    b.start();
    b['a']->sp = 100;
    KorBaseInfo& info = b.info();
    KorDamage& wd = info.make(b['a'], b['B']);
    wd.hp = 130;
    b['a']->OnDamage(wd, info);
    EXPECT_EQ(wd.hp, 30);
    EXPECT_EQ(b['a']->hp, 970);
    EXPECT_EQ(b['a']->sp, 0);
}

TEST(Fighter, BleedingOrGoneItIsPastHealing) {
    Board b({"a.B"});
    b.start();
    KorSoldier* s = b['a'];
    auto heal = [&](int32_t flags = 0) {
        KorDamage& wd = b.info().make(s);
        wd.hp = -10;
        wd.damageFlag = flags;
        s->OnRecovery(wd, b.info());
        return int32_t{s->hp};
    };
    s->hp = 500;
    b.give('a', BuffType::LiuXue);
    EXPECT_EQ(heal(), 500);
    KorDamage& blow = b.info().make(s, b['B']);
    blow.hp = 5000;
    s->OnDamage(blow, b.info());
    EXPECT_TRUE(s->IsDie());
    EXPECT_EQ(b.cell(0, 0)->soldier, nullptr);
    EXPECT_EQ(heal(), 0);
}

TEST(Fighter, ABlowTellsOfADeathThatWillBeUndone) {
    enum Way { Hit, PlainLoss, Devoured, Detonated, NoDeathFollows };
    constexpr auto revival = AbilityType::FuHuo, spirit = AbilityType::DieAddBusiBuffForMe;
    constexpr auto busi = static_cast<int32_t>(KorDamageFlag::busi), sidou = static_cast<int32_t>(KorDamageFlag::sidou);
    const struct {
        AbilityType type;
        Way way;
        bool spent, soulBroken;
        int32_t flag;
    } cases[] = {
        {revival, Hit, false, false, busi},
        {revival, PlainLoss, false, false, busi},
        {revival, Hit, true, false, 0},
        {revival, PlainLoss, false, true, 0},
        {revival, Devoured, false, false, 0},
        {revival, Detonated, false, false, 0},
        {revival, NoDeathFollows, false, false, 0},
        {spirit, Hit, false, false, sidou},
        {spirit, PlainLoss, false, false, sidou},
        {spirit, PlainLoss, true, false, 0},
        {spirit, Hit, false, true, 0},
        {spirit, Devoured, false, false, 0},
    };
    for (const auto& c : cases) {
        Board b({"a.B"});
        KorAbilityData ability{.abilityType = c.type};
        b['a']->abilitys.add(&ability);
        b.start();
        if (c.spent) b['a']->abilityImps[0]->SetParam(c.type == revival ? countParam : intParam, 1);
        if (c.soulBroken) b.give('a', BuffType::PoLing);
        KorBaseInfo& info = b.info();
        KorDamage& wd = info.make(b['a'], b['B']);
        wd.hp = 5000;
        if (c.way == Devoured) wd.SetFlag(KorDamageFlag2::tunshi);
        if (c.way == Detonated) wd.SetFlag(KorDamageFlag2::yinbao);
        if (c.way == PlainLoss)
            b['a']->OnLoseHP(wd, info);
        else
            b['a']->OnDamage(wd, info, {.fromdie = c.way == NoDeathFollows});
        EXPECT_EQ(wd.damageFlag, c.flag) << "case " << &c - cases;
    }
}

TEST(Fighter, ComesBackToTheNearestFreeCell) {
    Board b({"ab.", "..B"});
    b.start();
    KorSoldier* s = b['a'];
    KorDamage& blow = b.info().make(s);
    blow.hp = 5000;
    s->OnDamage(blow, b.info());
    b.combat.place(b['b'], 0);
    EXPECT_EQ(b.combat.CreateSoldier(b['b'], 0, 5), nullptr);  // nobody is made where somebody stands
    ASSERT_TRUE(b.combat.FuHuoSoldier(CreatType::fuhuo, nullptr, s, 100, 0, 0, b.info()));
    EXPECT_EQ(s->hp, 100);
    EXPECT_NE(s->MapPos(), 0);
    EXPECT_EQ(s->cell()->soldier, s);
    EXPECT_EQ(b.cell(0, 0)->soldier, b['b']);
}

}  // namespace
}  // namespace Korvane
