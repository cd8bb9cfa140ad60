// Cards that need a scene of their own. 'a' plays them; everybody has 1000 HP and hits for 90.
#include <gtest/gtest.h>

#include "tests/battle/effects/scenes.h"

namespace Korvane {
namespace {

using Type = SkillType;
using enum CareerRace;

// Holds one card for a on a fixed board. The row is made at once, the card itself only on the
// first call of card(), so until then a scene can still change data, the tables or the soldiers.
class CardScene : public AbilityBoard {
public:
    // Small letters are the left side, capitals the right. B stands in front of a, C in the row
    // below B and D two cells behind B, which decides whom a card with beside also reaches.
    CardScene(Type type, const ParamSet& params) : AbilityBoard({"cbaB.D", "...C.."}), data(row(1, type, params)) {
        data.aiType = SkillAiType::atk_highest;
    }
    KorSkillImpact& card() { return made ? *made : *(made = &inDeck('a', data)); }
    std::string play() { return told(*this, AbilityBoard::play('a', card())); }

    KorSkillData& data;

private:
    KorSkillImpact* made = nullptr;
};
using S = CardScene;

std::string justPlay(S& s) { return s.start(), s.play(); }

// Runs one scene on a board of its own. params comes by value because defaults are written into
// it; tell is a plain function pointer, so the lambdas passed here cannot capture anything.
void expectScene(Type type, ParamSet params, const char* what, std::string (*tell)(S&) = justPlay) {
    // All scenes fail at the same EXPECT_EQ below, so the type's number is what tells them apart.
    SCOPED_TRACE(static_cast<int32_t>(type));
    // A rate or buff of 0 counts as not given and is replaced, so a scene cannot ask for 0 through
    // here.
    for (auto [param, usual] : {std::pair{rateParam, 100}, {buffParam, mark}})
        if (params[param] == 0) params[param] = usual;
    S s(type, params);
    EXPECT_EQ(tell(s), what);
}

// A letter with a number is damage before the comma and stacks of a buff after it; all() closes
// each part with a semicolon. Against the usual 90, a hit of 45 is half and 135 is half as much
// again.
TEST(CardScenes, Attacks) {
    const Parameter hitOne{targetParam, 1}, more{intParam, 50};
    expectScene(Type::DaJi, {always}, "B90, a1");
    expectScene(Type::DaJi, {always, hitOne}, "B90, B1");
    // The parts inside the braces are evaluated from left to right, so the first play happens
    // before B falls ill. As plain function arguments their order would be open.
    expectScene(Type::CuiDuJian, {{intParam, 150}}, "B90;B135;", [](S& s) {
        return s.start(), all({s.play(), (ail(s, "B"), s.play())});
    });
    expectScene(Type::ThunderHit, {{intParam, 150}}, "B90;B135;", [](S& s) {
        return s.start(), all({s.play(), (ail(s, "B", BuffType::MaBi), s.play())});
    });
    expectScene(Type::ZhongJi, {awake}, "B90;B90, B1;", [](S& s) {
        return s.start(), all({s.play(), (ail(s, "B"), s.play())});
    });
    // Two attacks take 2 MP each from the right side: 5 - 2 * 2 = 1.
    expectScene(Type::AttackReduceMp, {awake, {intParam, 2}, {countParam, 2}}, "B90 B90;1;", [](S& s) {
        s.start();
        s.right->mp = 5;
        return all({s.play(), number(s.right->mp)});
    });
    // Armed by the card, the mark rewards that very hit.
    expectScene(Type::BiaoJi, {awake, always, {buffParam, Tables::buffId(BuffType::CiKeMark)}}, "B90, a1;B90, a2;",
                [](S& s) {
                    s.define(BuffType::CiKeMark, {{buffParam, mark}});
                    are(s, "a", cike);
                    return s.start(), all({s.play(), told(s, s.attack('a', 'B'))});
                });
    // HP is asked for as well because the told hits do not add up to the loss: they sum to 135 for
    // B and 90 for C, while B loses 90 and C 45.
    expectScene(Type::CauseAttack, {awake, beside, {countParam, 50}}, "B90 B45 C45 C45;910;955;", [](S& s) {
        return s.start(), all({s.play(), number(s['B']->hp), number(s['C']->hp)});
    });
    expectScene(Type::CritAttackRange, {beside, more, {propertyParam, stats}}, "B90 C45;0;", [](S& s) {
        s.tables.stats[stats][PropertyType::Critical] = 10000;
        return s.start(), all({s.play(), number(s['a']->GetProperty(PropertyType::Critical))});
    });
    // An attack of 100 hits for 90, so with 100 more it hits for 180; afterwards the soldier is
    // back at 100.
    expectScene(Type::PropertyAttack, {{propertyParam, stats}}, "B180;100;", [](S& s) {
        s.tables.stats[stats][PropertyType::PhysicalAttack] = 100;
        return s.start(), all({s.play(), number(s['a']->GetProperty(PropertyType::PhysicalAttack))});
    });
    // 50 percent of the shield of 100 is added to the damage as it stands: 90 + 50. A raise of the
    // hit by 50 percent would give 135.
    expectScene(Type::EatShield, {more}, "B140",
                [](S& s) { return s.start(), s['a']->AddSP(100, s.info()), s.play(); });
    expectScene(Type::FengMoZhan, {awake, always, beside, {countParam, 2}}, "B90, B1 C1");
    // Here probabilityParam gives the number of stacks, not a chance.
    expectScene(Type::HuoYan, {hitOne, {probabilityParam, 3}}, "B90, B3");
    // As far as the grid goes, or beside who stands there.
    expectScene(Type::JiFei, {awake, always}, "B90, B1;cba..D/...C.B;", [](S& s) {
        return s.start(), all({s.play(), s.picture()});
    });
    expectScene(Type::JianDao, {awake, more}, "B90 B45",
                [](S& s) { return s['a']->propertySet[PropertyType::Speed] = 10, justPlay(s); });
    expectScene(Type::ShiHuaZhiChui, {awake, always, more}, "B135, B1",
                [](S& s) { return s.start(), s.put(s['a'], s.define(BuffType::KuangRe)), s.play(); });
    expectScene(Type::AttackWeakSoldier, {}, "C90", [](S& s) { return s.start(), hurt(s, "C"), s.play(); });
    // B has 50 HP and dies of the 90, so only C gets the buff; the last part shows card 1 in the
    // hand after the play.
    expectScene(Type::DemonCut, {awake, beside}, "B90 C90, C1;1;", [](S& s) {
        s.start();
        s['B']->hp = 50;
        return all({s.play(), s.hand(s.left)});
    });
    expectScene(Type::HuoYanLuanWu, {{rangeParam, 2}}, "B90 B90",
                [](S& s) { return s.start(), s['b']->SetSoldierFlag(KorSoldierFlag::yanmo, true), s.play(); });
    expectScene(Type::TianJiangBingShuang, {awake}, "B90 C90 D90;;B1;", [](S& s) {
        s.start();
        lay(s, 'b', KorMapGirdType::fire);
        // One of these two buffs has to go. Joining the marks of both lets either be the one that
        // stays, since B1 reads the same for each.
        int32_t first = s.define(BuffType::JiLi), second = s.define(BuffType::ShuXing);
        for (int32_t id : {first, second}) s.put(s['B'], id);
        return all({s.play(), cells(s, KorMapGirdType::fire), s.marks(first) + s.marks(second)});
    });
    expectScene(Type::YinLeiShu, {hitOne}, "B90 D90, B1",
                [](S& s) { return s.start(), lay(s, 'B', KorMapGirdType::eye, 'a'), s.play(); });
}

// A side's attack card gives its buff to who was hit only below 0: above, to whom that one would attack.
TEST(CardScenes, AttacksOfASide) {
    expectScene(Type::TeamSkillAttack, {always}, "B90, a1");
    expectScene(Type::TeamSkillAttack, {always, {targetParam, -1}}, "B90, B1");
    expectScene(Type::TeamSkillAttack, {always, {targetParam, 1}}, "B90, a1");
    // One number says how often it attacks and how much each fire adds.
    expectScene(Type::AroundFireAddDamage, {beside, {countParam, 3}}, "B94 B94 B94", [](S& s) {
        s.start();
        for (char under : {'a', 'C'}) lay(s, under, KorMapGirdType::fire);
        return s.play();
    });
}

TEST(CardScenes, BuffsAndHeals) {
    for (Type type : {Type::YinLiu, Type::TeamSkillAddBuff, Type::ExtraActionRound, Type::BuDong, Type::KuangNu})
        expectScene(type, {}, "a1");
    for (Type type : {Type::AddBuffEX, Type::AddSoldiersBuff}) expectScene(type, {}, "c1 b1 a1");
    expectScene(Type::AddOtherBuff, {}, "B1");
    expectScene(Type::TeamSkillAddBuff, {{targetParam, 1}}, "B1");
    expectScene(Type::BuDong, {awake, beside}, "b1 a1");
    expectScene(Type::KuangNu, {awake, {rangeParam, 2}}, "c1", [](S& s) { return are(s, "c", jianshi), justPlay(s); });
    expectScene(Type::QiangNu, {{intParam, 2}}, "a1;3;", [](S& s) {
        s['a']->skills.add(&s.data);
        return s.start(), all({s.play(), number(s['a']->AttackRange)});
    });
    // A minus is healing: b, hurt to 500, gains 50 and ends at 550. The empty part is its ailment,
    // which is gone.
    expectScene(Type::AddTeamHp, {half}, "c-50 b-50 a-50, c1 b1 a1;;550;", [](S& s) {
        s.start();
        hurt(s, "cba");
        int32_t ill = ail(s, "b");
        return all({s.play(), s.marks(ill), number(s['b']->hp)});
    });
    expectScene(Type::XinYang, {half}, "a-50, a1;;550;", [](S& s) {
        s.start();
        hurt(s, "ba");
        int32_t wound = ail(s, "a", BuffType::LiuXue);
        return all({s.play(), s.marks(wound), number(s['a']->hp)});
    });
    expectScene(Type::EternalLight, {awake, half}, "c-50 b-50 a-50 C1000, c1 b1 a1;-101;", [](S& s) {
        s.start();
        s['C']->SetSoldierFlag(KorSoldierFlag::summon, true);
        s.card().useRound = 5;
        return all({s.play(), number(s.card().useRound)});
    });
    // countParam 2 lengthens the good buff from 1 round to 3. The negative one stays at 1, and the
    // one defined without rounds stays at 0.
    expectScene(Type::YongHeng, {{countParam, 2}}, "3;1;0;", [](S& s) {
        s.start();
        KorBuffImpact* good = s.put(s['b'], s.define(BuffType::JiLi, {{roundParam, 1}}));
        KorBuffImpact* bad = s.put(s['b'], s.define(BuffType::MaBi, {{roundParam, 1}}, BuffClass::state_negative));
        KorBuffImpact* lasting = s.put(s['b'], s.define(BuffType::ShuXing));
        s.play();
        return all({number(good->Round()), number(bad->Round()), number(lasting->Round())});
    });
    expectScene(Type::YouHunPower, {}, "0", [](S& s) {
        s.can('b', AbilityType::YouHun);
        s.start();
        KorAbilityImpact* soul = s['b']->GetAbilityImpact(AbilityType::YouHun);
        soul->run(intParam) = 3;
        s.play();
        return number(soul->run(intParam));
    });
}

// Cells are told as row then column, counted from 0: 03 is under B and 13 under C. In a picture a
// slash parts the rows.
TEST(CardScenes, GroundAndNewcomers) {
    expectScene(Type::ChangeGird, {beside, {intParam, 6}, {countParam, 2}}, "B1 C1;01 02 03 11 12 13;", [](S& s) {
        return s.start(), all({s.play(), cells(s, KorMapGirdType::eye)});
    });
    expectScene(Type::SetMapIce, {{countParam, 3}}, "B1;03;", [](S& s) {
        return s.start(), all({s.play(), cells(s, KorMapGirdType::ice)});
    });
    // a moves from 02 to the eye laid at 04 and loses its ailment, hence the empty part.
    expectScene(Type::AoYou, {}, "a1;;cb.BaD/...C..;", [](S& s) {
        s.start();
        int32_t ill = ail(s, "a");
        s.combat.SetMapGrid(s.cell(0, 4), KorMapGirdType::eye, s['a'], s.info(), 3);
        return all({s.play(), s.marks(ill), s.picture()});
    });
    expectScene(Type::ZhaoHuanByPos, {{intParam, mob}}, "cbaB.D/?..C..", [](S& s) {
        s.start();
        s.left->skillImps.add(&s.card());
        return s.use(s.card(), 'a', 1), s.picture();
    });
    expectScene(Type::ZhaoHuanAtOwnSide, {always, {intParam, mob}, {countParam, 2}}, "5",
                [](S& s) { return justPlay(s), number(s.side().soldiers.size()); });
}

// A hand is told by the row ids of its cards. The card under test is row 1, so the others start at
// 2.
TEST(CardScenes, Hands) {
    expectScene(Type::GetSkillImpact, {{countParam, 1}}, "2", [](S& s) {
        s.start();
        s.card().useRound = 0;  // it waits itself
        s.inDeck('b', s.row(2, Type::AddBuff));
        return s.play(), s.hand(s.left);
    });
    // Only the card still in the deck comes 2 rounds nearer; the held one keeps its 5.
    expectScene(Type::ReduceAllSkillCD, {{intParam, 2}}, "3;5;", [](S& s) {
        s.start();
        KorSkillImpact &waiting = s.inDeck('b', s.row(2, Type::AddBuff)),
                       &held = s.inHand('b', s.row(3, Type::AddBuff));
        waiting.useRound = held.useRound = 5;
        s.play();
        return all({number(waiting.useRound), number(held.useRound)});
    });
    // The blades cost 6 and 4, and intParam 4 still admits a cost of 4: the hand keeps 3 and 2 and
    // gains a second 2.
    expectScene(Type::ZhuJian, {{intParam, 4}}, "322", [](S& s) {
        for (int32_t id : {3, 2}) {  // the first is too dear
            KorSkillData& blade = s.row(id, Type::Attack);
            blade.needCareer = jianshi, blade.costMp = 2 * id;
            s['b']->skills.add(&blade);
        }
        s.start();
        // b's skillImps come from its skills at the start, so the rows have to be added before it
        // and the cards collected after it.
        for (KorSkillImpact* blade : s['b']->skillImps) s.left->skillImps.add(blade);
        return s.play(), s.hand(s.left);
    });
    for (Type junk : {Type::ChengJie, Type::Weak})
        expectScene(junk, {}, "0", [](S& s) {
            s.start();
            s.left->teamSkillImps.add(&s.card());
            return s.play(), number(s.left->teamSkillImps.size());
        });
    expectScene(Type::NvShenZhiLi, {{intParam, 1}}, "1",
                [](S& s) { return s.data.costMp = 4, s.start(), number(s.card().CostMp()); });
}

TEST(CardScenes, ChoicesOfTheComputer) {
    expectScene(Type::KingPower, {}, "0;1;", [](S& s) {
        s.start();
        return all({number(s.card().CanUseByAI()), (are(s, "c", machanics), number(s.card().CanUseByAI()))});
    });
    expectScene(Type::ShiZheShield, {}, "b;-;", [](S& s) {
        are(s, "b", shizhe);
        s.start();
        auto chosen = [&] {
            auto choice = s.card().OnAiChooseTarget(nullptr);
            return std::string(1, s.name(choice ? choice->tarSoldier : nullptr));
        };
        // b is chosen while it lacks the MoFaDun; once it has that buff no target is left, which
        // shows as a dash.
        return all({chosen(), (s.put(s['b'], s.define(BuffType::MoFaDun)), chosen())});
    });
}

// Each type is built asleep and awake, and the flag has to follow awakeParam both times. S is made
// directly, without the usual rate and buff of expectScene, as no card is played.
TEST(CardScenes, OnlyTheAwakenedComeFirst) {
    for (auto [type, flag] : {std::pair{Type::ShangJin, KorSkillFlag::firstGet},
                              {Type::NvShen, KorSkillFlag::topskill},
                              {Type::NvShenZhiLi, KorSkillFlag::topskill},
                              {Type::SetMapIce, KorSkillFlag::topskill},
                              {Type::HuoYanLuanWu, KorSkillFlag::topskill},
                              {Type::ZhaoHuanAtOwnSide, KorSkillFlag::firstGetUse}})
        for (int32_t isAwake : {0, 1}) {
            S s(type, {{awakeParam, isAwake}});
            s.start();
            EXPECT_EQ(s.card().HasFlag(flag), isAwake) << static_cast<int32_t>(type);
        }
}

}  // namespace
}  // namespace Korvane
