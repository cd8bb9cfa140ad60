// Buffs that need a scene of their own. Everybody has 1000 HP and hits for 90.
#include <gtest/gtest.h>

#include "battle/effects/buffs/event_buffs.h"
#include "tests/battle/effects/scenes.h"

namespace Korvane {
namespace {

using Type = BuffType;
using enum CareerRace;

// A scene sets one thing going (an attack, a card, a heal, the end of a round) and returns as text
// what came of it, so that a whole course of events can be compared with one string. The text has
// the hits, then a comma, then the marks held: "B90, a1" is 90 damage to 'B' and one mark on 'a'.
class BuffScene : public AbilityBoard {
public:
    BuffScene() : AbilityBoard({"cbaB.D", "...C.."}) {}
    // Null until expectScene has put the buff, so a scene's preparation before the start can't use
    // it.
    KorBuffImpact* its = nullptr;

    std::string attack(int32_t times = 1) { return told(*this, AbilityBoard::attack('a', 'B', times)); }
    std::string exitRound(char name) {
        KorRoundInfo& record = round();
        (*this)[name]->ExitRound(record);
        return told(*this, record);
    }
    template <auto hook> std::string ofSide() {
        KorRoundInfo& record = round();
        side().tellBuffs<hook>(record);
        return told(*this, record);
    }
    std::string stat(char name, PropertyType type) { return number((*this)[name]->GetProperty(type)); }
    // Magic, by a card.
    std::string magic() {
        KorSkillData& bolt = row(1, SkillType::Attack, {{rateParam, 100}});
        bolt.propertyAtkType = PropertyAtkType::Magic;
        return told(*this, play('a', inDeck('a', bolt)));
    }
    std::string heal(char name, char by) {
        KorBaseInfo& record = info();
        KorDamage& wd = record.make((*this)[name], (*this)[by]);
        wd.hp = -100;
        wd.targeter->OnRecovery(wd, record);
        return told(*this, record);
    }
};
using S = BuffScene;

// '=' is the side of 'a'.
void expectScene(
    char holder, Type type, ParamSet params, const char* what, std::string (*tell)(S&),
    void (*before)(S&) = [](S&) {}) {
    // The scenes fail at the same line below, so the trace says which buff type it was.
    SCOPED_TRACE(static_cast<int32_t>(type));
    // A scene that names no buff to give gets the mark, which is what the strings count.
    if (params[buffParam] == 0) params[buffParam] = mark;
    S s;
    // A buff that points its propertyParam at this row adds 100 attack, which lifts a hit from 90
    // to 180.
    s.tables.stats[stats][PropertyType::PhysicalAttack] = 100;
    // Abilities and stats that must be there when the fight begins are set here; the buff under
    // test comes after the start.
    before(s);
    s.start();
    // Nine stacks are asked for, but the buff's overlyingParam caps them, as the "B2" of
    // StartAttackAddBuff shows. The cast gives both branches of the choice one pointer type.
    s.its = s.put(holder == '=' ? static_cast<KorBuffUser*>(&s.side()) : s[holder], s.define(type, params), 9);
    EXPECT_EQ(tell(s), what);
}

// What is left to the holder: to walk, be moved, use cards, take its turn, attack, be carried off.
TEST(BuffScenes, TakeAway) {
    // Each string lists what is still allowed; a missing letter is what the buff forbids. ShuXing
    // with "wmctak" forbids nothing, while WangQu leaves being moved and attacking.
    const std::pair<Type, const char*> cases[] = {
        {Type::ShuXing, "wmctak"}, {Type::MaBi, "mctak"},     {Type::ChanShen, "mctak"}, {Type::JianShou, "mctak"},
        {Type::ChanRao, "ctak"},   {Type::BuDong, "ctak"},    {Type::Prison, "ctk"},     {Type::ChenMo, "wmtak"},
        {Type::HunLuan, "wmtak"},  {Type::MinMie, "wmtak"},   {Type::QianFu, "wmtak"},   {Type::IsClone, "wmtak"},
        {Type::BugEgg, "wmtak"},   {Type::XuLi, "wmak"},      {Type::XuLiBuff, "wmak"},  {Type::DaiDing, "wmak"},
        {Type::XuanYun, "mak"},    {Type::BingDong, "mak"},   {Type::ShiHua, "mak"},     {Type::LongXi, "mak"},
        {Type::MoTong, "mak"},     {Type::YiJieZhiMen, "ak"}, {Type::BuSi, "wmcta"},     {Type::SiGe, "wmta"},
        {Type::WangQu, "ma"},
    };
    for (auto [type, left] : cases)
        expectScene('b', type, {}, left, [](S& s) {
            const KorSoldier* b = s['b'];
            std::string able;
            for (auto [name, can] : {std::pair{'w', b->CanWalk()},
                                     {'m', b->CanBeMove()},
                                     {'c', b->CanUseSkill()},
                                     {'t', b->CanGoTurn()},
                                     {'a', b->CanAttack()},
                                     {'k', b->CanBeTakenAway()}})
                if (can) able += name;
            return able;
        });
}

TEST(BuffScenes, InAnAttack) {
    auto attack = [](S& s) { return s.attack(); };
    for (Type type : {Type::AttackAddBuff, Type::LengXue, Type::EndAttackAddBuff, Type::AttackAddAttack, Type::MiYing})
        expectScene('a', type, {always}, "B90, a1", attack);
    expectScene('a', Type::HitAddTargetBuff, {always}, "B90, B1", attack);
    expectScene('a', Type::HitAddTargetBuff, {always, {rateParam, mark + 100}}, "B90", attack);
    expectScene('a', Type::StartAttackAddBuff, {{overlyingParam, 2}}, "B90, B2", attack);
    expectScene('B', Type::BeHitAddBuff, {always, beside, {targetParam, 1}}, "B90, a1", attack);
    expectScene('B', Type::BeHitAddBuff, {always, {targetParam, 1}}, "B90", attack);
    expectScene('a', Type::HitBuff, {{propertyParam, stats}}, "B180;B90;", [](S& s) {
        return all({s.attack(), s.attack()});
    });
    // While charging, the holder's attack yields nothing, and neither does the round's end, hence
    // the two leading semicolons. Then comes one hit of 180, after which it is 90 again.
    expectScene('a', Type::XuLiBuff, {{propertyParam, stats}}, ";;B180;B90;", [](S& s) {
        return all({s.attack(), s.exitRound('a'), s.attack(), s.attack()});
    });
    // This buff and the next two gather one mark per attack and differ in the timing:
    // AttackAddAttack loses them at the round's end, QiangYing brings them at that point, and
    // MiYing loses them when its holder moves.
    expectScene('a', Type::AttackAddAttack, {}, "B90 B90, a2;;", [](S& s) {
        return all({s.attack(2), s.exitRound('a')});
    });
    expectScene('a', Type::QiangYing, {}, "B90 B90;a2;", [](S& s) { return all({s.attack(2), s.exitRound('a')}); });
    expectScene('a', Type::MiYing, {}, "B90 B90, a2;;", [](S& s) {
        return all({s.attack(2), told(s, s.move('a', 1, 2))});
    });
    // Half of the magic hit's 90 goes on to 'C', who stands right below 'B'; a plain attack does
    // not spread.
    expectScene('a', Type::MagicJianShe, {half}, "B90;B90 C45;", [](S& s) { return all({s.attack(), s.magic()}); });
    // The plain attack stays at 90 and leaves no mark. For the card, 5 percent more than 90 is
    // 94.5, of which the fraction is dropped.
    expectScene('a', Type::MoFaChongJi, {always, {intParam, 5}}, "B90;B94, B1;", [](S& s) {
        return all({s.attack(), s.magic()});
    });
    // An envoy spreads it, but not with the first attack on its holder.
    expectScene('B', Type::ZhanLing, {always, beside}, "B1;B1 C1;", [](S& s) {
        are(s, "a", shizhe);
        // The comma runs the attack first and then counts the stacks of the buff itself, not of
        // the usual mark.
        auto possessed = [&] { return s.attack(), s.marks(s.its->BuffID()); };
        return all({possessed(), possessed()});
    });
    expectScene('=', Type::ShangJin, {{intParam, 3}}, "1;5;", [](S& s) {  // any death brings 1
        auto bounty = [&](char prey) {
            s[prey]->hp = 50;
            return s.AbilityBoard::attack('a', prey), number(s.left->mp);
        };
        std::string none = bounty('B');
        // MP adds up over both deaths: 1 for 'B', then 1 for 'C' and 3 more because the killer now
        // is a cike, which makes 5.
        s['a']->careerRace[0] = cike;
        return all({none, bounty('C')});
    });
}

TEST(BuffScenes, RoundsAndSides) {
    expectScene('a', Type::BuffRange, {beside}, "b1 a1", [](S& s) { return pass(s); });
    expectScene('=', Type::EnterroundAddBuff, {}, "c1 b1 a1",
                [](S& s) { return s.ofSide<&KorImpact::OnEnterRound>(); });
    expectScene('=', Type::KuiLei, {{rateParam, 2}}, "01", [](S& s) {
        are(s, "b", kuilei);
        return s.ofSide<&KorImpact::OnEnterRound>(), cells(s, KorMapGirdType::eye);
    });
    // All but the strongest on the grid.
    expectScene(
        '=', Type::BugsTime, {}, "a1", [](S& s) { return are(s, "ab", chongzu), s.ofSide<&KorImpact::OnExitRound>(); },
        [](S& s) { s['b']->propertySet[PropertyType::PhysicalAttack] = 200; });
    // Ten percent of 1000 HP is drained from 'C' and goes to 'b' as a heal, recorded in full
    // although 'b' has lost nothing.
    expectScene('=', Type::ShiZu, {{rateParam, 10}}, "C100#7001 b-100#7001",
                [](S& s) { return are(s, "b", shizu), s.ofSide<&KorImpact::OnExitRound>(); });
    expectScene(
        '=', Type::YouHunPowerTeam, {}, "0",
        [](S& s) {
            KorAbilityImpact* soul = s['b']->GetAbilityImpact(AbilityType::YouHun);
            // A count other than zero has to be there first, or the reset would not show.
            soul->run(intParam) = 3;
            return s.ofSide<&KorImpact::OnEnterRound>(), number(soul->run(intParam));
        },
        [](S& s) { s.can('b', AbilityType::YouHun); });
    expectScene('a', Type::DaiDing, {}, "1;0;", [](S& s) {
        std::string waits = number(s['a']->HasBuff(Type::DaiDing));
        return s['a']->BeforeEnterRound(s.round()), all({waits, number(s['a']->HasBuff(Type::DaiDing))});
    });
    expectScene('a', Type::YinLiu, {{roundParam, 2}, {intParam, 3}}, "0;3;", [](S& s) {
        auto mp = [&] { return s.exitRound('a'), number(s['a']->recoveryMp); };
        return all({mp(), mp()});
    });
    // A good state of one round lasts 1 + 2 = 3, a negative one keeps its single round.
    expectScene('=', Type::YongHeng, {{countParam, 2}}, "3;1;", [](S& s) {
        auto rounds = [&](Type type, BuffClass kind) {
            return number(s.put(s['b'], s.define(type, {{roundParam, 1}}, kind))->Round());
        };
        return all({rounds(Type::JiLi, BuffClass::state), rounds(Type::MaBi, BuffClass::state_negative)});
    });
    expectScene('=', Type::QiShiJiBan, {{rateParam, 10}}, "100;0;", [](S& s) {
        are(s, "b", qishi);
        // Called by hand, as the buff was put on after the start had passed. The knight's shield
        // is 10 percent of 1000 HP; 'a' is no knight and gets none.
        s.its->AfterStartCombat();
        return all({number(s['b']->sp), number(s['a']->sp)});
    });
    // Only the first wait is shorter.
    expectScene(
        '=', Type::LongJiBan, {{rateParam, 1}}, "a1;a1;a2;",
        [](S& s) {
            return all({pass(s), pass(s), pass(s)});
        },
        [](S& s) {
            // The ability marks its holder every second round. With the wait cut by one, marks
            // come in rounds 1 and 3, hence 1, 1, 2.
            s.can('a', AbilityType::TurnAddBuffLong, {{intParam, 2}});
        });
    expectScene(
        'a', Type::JieZhenCount, {{countParam, 1}}, "a90 a-50;a90;;a90 a-50;",
        [](S& s) {
            are(s, "a", mushi);
            // countParam allows one heal a round: the second attack goes unhealed, and the round's
            // end, which is the empty third answer, renews it.
            auto struck = [&] { return told(s, s.AbilityBoard::attack('B', 'a')); };
            return all({struck(), struck(), s.exitRound('a'), struck()});
        },
        [](S& s) {
            s.can('b', AbilityType::JieZhen, {half, beside});
        });
    // At its coming and its going, more for an envoy.
    for (auto [race, shield] : {std::pair{zhanshi, "100;200;"}, {shizhe, "200;400;"}}) {
        // Built by hand because expectScene takes plain function pointers, so its lambdas can't
        // capture the race or the expected shield.
        S s;
        are(s, "a", race);
        s.start();
        int32_t id = s.define(Type::ShiZheShield, {{rateParam, 10}, {intParam, 20}});
        s.put(s['a'], id);
        // rateParam gives 10 percent of 1000 HP, intParam 20 percent to an envoy; removal adds the
        // same again, so 100 becomes 200 and 200 becomes 400.
        std::string first = number(s['a']->sp);
        s['a']->RemoveBuff(id, -1, s.info().add(s['a']), nullptr, s.info());
        EXPECT_EQ(all({first, number(s['a']->sp)}), shield);
    }
}

TEST(BuffScenes, DeathsHealsAndNewcomers) {
    for (Type type : {Type::NvShen, Type::TeamCureAddProperty})
        expectScene('=', type, {}, "b-100, b1", [](S& s) { return hurt(s, "b"), s.heal('b', 'c'); });
    // The holder's own heal strikes enemies for half its 100; a heal by 'c' does not. 'D' stands
    // three cells from 'a' and is spared.
    expectScene('a', Type::GetHpHurtRound, {half, {rangeParam, 2}}, "b-100;b-100 B50 C50;", [](S& s) {
        return hurt(s, "b"), all({s.heal('b', 'c'), s.heal('b', 'a')});
    });
    expectScene('a', Type::OnKillHurtOther, {{rateParam, 30}}, "700",
                [](S& s) { return dies(s, 'B'), number(s['C']->hp); });
    expectScene('=', Type::RongYao, {{intParam, 2}, {countParam, 1}}, "1;4;1;", [](S& s) {
        are(s, "b", qishi);
        // The deck needs a card for countParam to draw. MP is 1 after the death of 'c'; the
        // knight's death brings 1 and 2 more, so 4, and that card.
        s.inDeck('a', s.row(1, SkillType::AddBuff));
        dies(s, 'c');
        std::string before = number(s.left->mp);
        return dies(s, 'b'), all({before, number(s.left->mp), s.hand(s.left)});
    });
    expectScene('=', Type::CeHuaPower, {}, "c1", [](S& s) {
        dies(s, 'c');
        s.combat.FuHuoSoldier(CreatType::fuhuo, s['a'], s['c'], 100, 0, 0, s.info());
        return s.marks();
    });
    // A linked soul's death, but never a swallowed one's.
    for (bool swallowed : {false, true}) {
        S s;
        s.start();
        s.put(&s.side(), s.define(Type::Machanics, {always}));
        KorBaseInfo& record = s.info();
        KorDamage& wd = record.make(s['B'], s['a']);
        wd.hp = 2000;
        if (swallowed) wd.SetFlag(KorDamageFlag2::tunshi);
        s['B']->OnDamage(wd, record);
        EXPECT_EQ(std::any_of(record.damages.begin(), record.damages.end(),
                              [](const KorDamage* d) { return d->HasFlag(KorDamageFlag2::lianhun); }),
                  !swallowed);
    }
}

TEST(BuffScenes, Numbers) {
    expectScene('a', Type::ChunCuiDamage, {{rateParam, 30}}, "30",
                [](S& s) { return s.stat('a', PropertyType::ChunCuiDamage); });
    expectScene('=', Type::ColdSun, {{intParam, 5}, {rateParam, 50}}, "500;0;150;", [](S& s) {
        are(s, "a", emo), are(s, "b", machanics);
        return all({s.stat('a', PropertyType::Critical), s.stat('b', PropertyType::Critical),
                    s.stat('b', PropertyType::PhysicalAttack)});
    });
    // With intParam 0 the buff still brings one action more, 1 + 1 = 2; with 2 it is 1 + 2 = 3.
    for (auto [more, actions] : {std::pair{0, "2"}, {2, "3"}})
        expectScene('a', Type::ExtraAction, {{intParam, more}}, actions,
                    [](S& s) { return number(s['a']->GetActionCount()); });
    expectScene(
        'a', Type::DoubleEnterround, {}, "a2", [](S& s) { return pass(s); },
        [](S& s) { s.can('a', AbilityType::TurnAddBuff, {always}); });
    expectScene('B', Type::BeZhongDuDamageUp, {half}, "150;100;", [](S& s) {
        auto status = [&](bool poison) {
            return number(s.damage('B', 100, 'a', [=](KorDamage& wd) {
                               // Both damages are of this kind, so the poison flag alone makes the
                               // difference between 150 and 100.
                               wd.SetFlag(KorDamageFlag::yichang);
                               if (poison) wd.SetFlag(KorDamageFlag2::zhongdu);
                           }).hp);
        };
        return all({status(true), status(false)});
    });
    expectScene(
        '=', Type::YouHunJiBan, {{intParam, 20}, {rateParam, 30}}, "100;120;150;",
        [](S& s) {
            KorAbilityImpact* any = s['B']->GetAbilityImpact(AbilityType::Wall);
            auto borne = [&] {
                KorBaseInfo& record = s.info();
                KorDamage& wd = record.make(s['b'], s['B']);
                wd.hp = 100;
                s['b']->OnDamage(wd, record, {.ability = any});
                return number(wd.hp);
            };
            // A braced list is evaluated from left to right, so each change of race falls between
            // two measurements: 100 plain, 120 for an envoy, and 150 = 100 + 20 + 30 once youhun
            // is set.
            return all({borne(), (are(s, "b", shizhe), borne()), (are(s, "b", youhun), borne())});
        },
        [](S& s) { s.can('B', AbilityType::Wall); });
}

TEST(BuffScenes, CardsAndMp) {
    expectScene('=', Type::AddSkillCost, {{intParam, 2}}, "5", [](S& s) {
        KorSkillData& row = s.row(1, SkillType::AddBuff);
        return row.costMp = 3, number(s.inDeck('a', row).CostMp());
    });
    expectScene('=', Type::MagicShieldTeam, {}, ";b1;", [](S& s) {
        are(s, "b", fashi);
        auto comes = [&](CareerRace career) {
            KorSkillData& row = s.row(1, SkillType::AddBuff);
            row.needCareer = career;
            CardGain gain{&s.inDeck('a', row), s.info(), s.info().add(s['a'])};
            return s.side().OnTeamGetSkill(gain), s.marks();
        };
        return all({comes(zhanshi), comes(fashi)});
    });
    // Not for the card that brought it.
    expectScene('a', Type::JieNeng, {always, half}, "0;2;", [](S& s) {
        s['a']->careerRace[0] = fashi;
        auto mpAfter = [&](int32_t id) {
            // Two different cards are needed: the first play counts as the one that brought the
            // buff and returns nothing, the second returns half of its 4 MP.
            KorSkillData& row = s.row(id, SkillType::AddBuff);
            row.costMp = 4;
            return s.use(s.inHand('a', row), 'a'), number(s.left->mp);
        };
        return all({mpAfter(1), mpAfter(2)});
    });
    expectScene('=', Type::ProhibitXiaoHuiCard, {}, "2", [](S& s) {
        s.put(&s.side(), s.define(Type::YeHuo));
        KorSkillImpact& played = s.inHand('a', s.row(1, SkillType::AddBuff));
        s.inHand('a', s.row(2, SkillType::AddBuff));
        return s.use(played, 'a'), s.hand(s.left);
    });
    expectScene('a', Type::PingFan, {}, "0;1;", [](S& s) {
        // The state that comes later drives PingFan out and stays itself.
        s.put(s['a'], s.define(Type::MinMie));
        return all({number(s['a']->HasBuff(Type::PingFan)), number(s['a']->HasBuff(Type::MinMie))});
    });
}

}  // namespace
}  // namespace Korvane
