// Abilities that need a scene of their own. 'a' holds the ability; everybody has 1000 HP and hits for 90.
#include <gtest/gtest.h>

#include "battle/effects/abilities/partners.h"
#include "tests/battle/effects/scenes.h"

namespace Korvane {
namespace {

using enum AbilityType;
using enum CareerRace;

// The comma operator runs start() to its end before marks() is read, so the text shows what the
// start of the battle alone has handed out. Most one-line helpers and scenes here lean on that
// left-to-right order.
std::string begin(B& b) { return b.start(), b.marks(); }
// The battle begins in formation: a first move shows all who watch where they stand in the picture.
std::string settle(B& b) { return b.start(), b.move('D', 1, 5), b.marks(); }
// The marks a scene expects from this helper come from what pass() reports, not from a separate
// marks() call. Whatever start() produced has to be read apart if a scene needs it.
std::string beginAndPass(B& b) { return b.start(), pass(b); }
// Moves 'a' from row 0, column 1 to row 1, column 1, straight across to the other row, and returns
// what that move caused as text. Start comes first, so the ability is already in play when the
// step is made.
std::string beginAndMove(B& b) {
    b.start();
    return told(b, b.move('a', 1, 1));
}
// The target is fixed to 'B'. 'b' stands right next to it, but 'a' is two columns away, which is
// why scenes calling this with 'a' first set its attackRange to 2.
std::string attackBy(B& b, char by) { return told(b, b.attack(by, 'B')); }
// Puts a new card in the hand of 'a' and uses it at once. The result of use() is returned so that
// a scene can print it, as MingXiang does. Call it after start().
bool play(B& b, std::initializer_list<KorSkillFlag> flags = {}, SkillType type = SkillType::AddBuff) {
    KorSkillImpact& card = b.inHand('a', b.row(1, type));
    // Flags go on before use(), because abilities that react to the use look at the card at that
    // moment.
    for (KorSkillFlag f : flags) card.SetFlag(f);
    return b.use(card, 'a');
}
// Looks for the bomb on cells whose ground type is none, so a bomb lying on fire or other ground
// is not what this asks for.
std::string bombs(B& b) { return cells(b, KorMapGirdType::none, KorMapBombGirdType::yinbaobomb); }

// Runs one scene: builds a new battle, gives 'a' the ability, lets the scene act, then compares
// its text and the number of random draws. A new B per call means scenes share no battle state and
// can be reordered. The scene is a plain function pointer, so a lambda passed here must capture
// nothing. The parameter play hides the helper play() above.
void expectScene(AbilityType type, const ParamSet& params, const char* what, int32_t draws, std::string (*play)(B&)) {
    // Every scene fails on the same two lines below, so the trace adds the number of the ability
    // type to tell them apart.
    SCOPED_TRACE(static_cast<int32_t>(type));
    // Cells are addressed as row, column from zero: 'a' is at 0,1, 'b' at 0,2, 'B' at 0,3, 'D' at
    // 0,5 and 'C' at 1,3. Expected texts name cells the same way, so "13" is the cell of 'C'.
    // Changing this board shifts nearly every expectation below.
    B b({"cabB.D", "...C.."});
    // The ability is given before the scene calls start(), and scenes that hand out a second one
    // keep to the same order.
    b.can('a', type, params);
    // The scene has to run before the draws are read. Both checks are non-fatal, so a wrong text
    // still lets the draw count be reported.
    EXPECT_EQ(play(b), what);
    EXPECT_EQ(b.draws(), draws);
}
// Leaving out the count still checks it: the scene must then use exactly zero random draws. An
// ability that begins to roll dice needs the longer form.
void expectScene(AbilityType type, const ParamSet& params, const char* what, std::string (*play)(B&)) {
    expectScene(type, params, what, 0, play);
}

TEST(Scenes, Auras) {
    // all() ends each piece with a semicolon, so "c1 a1 b1;;" is the marks followed by an empty
    // list of fire cells: the fire under 'a' is gone after the pass. The pieces sit in a braced
    // list, which C++ evaluates left to right, so pass() is sure to run before cells().
    expectScene(JiangWen, {beside, {intParam, 1}}, "c1 a1 b1;;", 1, [](B& b) {
        b.start();
        lay(b, 'a', KorMapGirdType::fire);
        return all({pass(b), cells(b, KorMapGirdType::fire)});
    });
    expectScene(Wall, {}, "a1", settle);
    // The same formation as the scene above, but awake and with a count the mark reaches the
    // neighbours 'c' and 'b' too, not just the holder.
    expectScene(Wall, {awake, {countParam, 1}}, "c1 a1 b1", settle);
    expectScene(Guard, {}, "c1 a1", settle);
    // Setting probabilityParam to 1 swaps the ally that is marked: 'b' at column 2 instead of 'c'
    // at column 0.
    expectScene(Guard, {{probabilityParam, 1}}, "a1 b1", settle);
    // Both 'B' and 'D' are ailing, but 'D' is four columns from 'a' and the range is 2, so the
    // mark lands on 'B' alone.
    expectScene(Special, {{rangeParam, 2}, {intParam, 1}}, "B1",
                [](B& b) { return b.start(), ail(b, "BD"), b.marks(); });
    expectScene(Power, {beside, {intParam, 1}, {countParam, mark}}, "D2",
                [](B& b) { return b.start(), b.move('D', 1, 2), b.marks(); });
    // Half of the 200 attack given to 'a' is 100, and it comes on top of the usual 90 of 'b',
    // which makes 190. The attack value is raised before the start, and settle() is run for its
    // effect while its text is dropped.
    expectScene(Destroy, {beside, {buffParam, Tables::buffId(BuffType::AddChunCui)}}, "B190", 2, [](B& b) {
        b.define(BuffType::AddChunCui, {half});
        b['a']->propertySet[PropertyType::PhysicalAttack] = 200;
        return settle(b), attackBy(b, 'b');
    });
    expectScene(NewMoonTwo, {beside}, "c2 a2 b2", [](B& b) { return are(b, "bc", jingling), begin(b); });
    // 'b' and 'c' are both qishi but just 'b' is hurt, and 'c' ends without a mark.
    expectScene(CangQiong, {beside}, "a1 b1", [](B& b) {
        are(b, "bc", qishi);
        b.start();
        hurt(b, "b");
        b.move('D', 1, 5);
        return b.marks();
    });
    expectScene(ZaiSheng, {beside}, "b1", [](B& b) { return are(b, "b", cike), begin(b); });
    // intParam carries the id of a second buff, which is why define() is given mark + 100
    // explicitly. 'b' stands in miwu and gets that buff, while 'c' and 'a' get the ordinary mark,
    // so the two lists never overlap.
    expectScene(MoFei, {beside, {intParam, mark + 100}}, "c1 a1;b1;", [](B& b) {
        int32_t fog = b.define(BuffType::JiLi, {}, BuffClass::state, mark + 100);
        b.start();
        lay(b, 'b', KorMapGirdType::miwu);
        b.move('D', 1, 5);
        return all({b.marks(), b.marks(fog)});
    });
    // Moving 'b' to 1,4 takes it away from 'a', and the mark stays with 'c' and 'a'.
    expectScene(HolyShied, {beside}, "c1 a1", [](B& b) { return b.start(), b.move('b', 1, 4), b.marks(); });
    // 'a' steps to 1,1 and back to 0,1, then the countdown of each of the two cells is read: 1 for
    // the cell it stands on again, 0 for the one it left. Fire lies on both and on 1,2.
    expectScene(QiHuo, {beside}, "1;0;01 11 12;", [](B& b) {
        b.start();
        b.move('a', 1, 1);
        b.move('a', 0, 1);
        return all({number(b.cell(0, 1)->ProhibitCountDown), number(b.cell(1, 1)->ProhibitCountDown),
                    cells(b, KorMapGirdType::fire)});
    });
    // The flags are set in the callback that shapes the damage. A blow of 100 with both flags
    // comes out as 100 plus half, 150.
    expectScene(DuWang, {half}, "150", [](B& b) {
        b.start();
        return number(b.damage('B', 100, 'b', [](KorDamage& wd) {
                           wd.SetFlag(KorDamageFlag::yichang), wd.SetFlag(KorDamageFlag2::zhongdu);
                       }).hp);
    });
    expectScene(JiXie, {beside, {intParam, mark + 100}}, "b1",
                [](B& b) { return b.start(), lay(b, 'b', KorMapGirdType::eye), b.marks(); });
    // 'B' and 'C' are both hidden, and after the pass just 'B' still is, so one hiding buff was
    // taken away. marks(hidden) reads that buff by the id ail() returned, apart from the default
    // mark.
    expectScene(WeiDeng, {awake, {countParam, 5}, {intParam, 1}, {rangeParam, 0}}, "a1;B1;", 1, [](B& b) {
        b.start();
        int32_t hidden = ail(b, "BC", BuffType::YinShen);
        return all({pass(b), b.marks(hidden)});
    });
    // 'b' is the one jianshi and gets two stacks where the others get one.
    expectScene(ZhiBa, {awake, beside, {intParam, mark}}, "c1 a1 b2",
                [](B& b) { return are(b, "b", jianshi), begin(b); });
}

TEST(Scenes, CountedBuffs) {
    // Three enemies suffer ChanRao, yet 'a' has two stacks: 'B' and 'C' are in range 2, 'D' at 1,5
    // is not.
    expectScene(ChanGen, {{rangeParam, 2}}, "a2",
                [](B& b) { return b.start(), ail(b, "BCD", BuffType::ChanRao), b.move('D', 1, 5), b.marks(); });
    // 'a' bleeds here as well and the count stays at two, so its own wound adds no stack.
    expectScene(XueQiTwo, {{rangeParam, 2}}, "a2",
                [](B& b) { return b.start(), ail(b, "aBCD", BuffType::LiuXue), b.move('D', 1, 5), b.marks(); });
    expectScene(ButterFly, {{countParam, 2}}, "a3",
                [](B& b) { return b.start(), ail(b, "aBCD", BuffType::LiuXue), b.move('D', 1, 5), b.marks(); });
    // The master is set before begin(), because the mark is read straight after the start with no
    // later event to refresh it.
    expectScene(Demons, {beside}, "a1", [](B& b) { return b['b']->Master = b['a'], begin(b); });
    // All three allies are gebulin and the holder has two stacks: the others count, it does not
    // count itself.
    expectScene(BaoTuan, {beside}, "a2", [](B& b) { return are(b, "abc", gebulin), begin(b); });
    expectScene(GroupsPower, {beside}, "a1", [](B& b) { return are(b, "ab", gebulin), begin(b); });
    expectScene(WeiYan, {beside, {intParam, 1}, {rateParam, static_cast<int32_t>(jingling)}}, "a1",
                [](B& b) { return are(b, "ab", jingling), begin(b); });
    // While 'b' with the yanmo flag lives, 'a' is marked; its death removes the mark. It also
    // heals 'c' by 10 percent of 1000 HP, from the 500 that hurt() left to 600. The first marks()
    // must stay ahead of dies().
    expectScene(FireBathTwo, {beside, {countParam, 1}, {rateParam, 10}}, "a1;ca.B.D/...C..;;600;", [](B& b) {
        b['b']->SetSoldierFlag(KorSoldierFlag::yanmo, true);
        b.start();
        hurt(b, "c");
        return all({b.marks(), dies(b, 'b'), b.marks(), number(b['c']->hp)});
    });
}

TEST(Scenes, RoundsAndAttacks) {
    expectScene(TurnAddBuffRandom, {always}, "B1", 2, beginAndPass);
    // useRound is set to 0 by hand after the card is in the deck, so the -2 read after one pass is
    // entirely the work of rateParam 2.
    expectScene(Refresh, {{countParam, 1}, {rateParam, 2}}, "-2", 1, [](B& b) {
        are(b, "b", jingling);
        b.start();
        KorSkillImpact& card = b.inDeck('b', b.row(1, SkillType::AddBuff));
        card.useRound = 0;
        pass(b);
        return number(card.useRound);
    });
    // The eyes open on 0,3 and 1,3, the cells of 'B' and 'C'. 'B' then attacks from such a cell
    // and is marked for it.
    expectScene(KaiYan, {{rateParam, 2}, {countParam, 3}}, "03 13;B1;", 2, [](B& b) {
        b.start();
        pass(b);
        b.attack('B', 'b');
        return all({cells(b, KorMapGirdType::eye), b.marks()});
    });
    // Both 'a' and 'b' bleed, but the pass clears the holder alone. 'b' is there to show that the
    // clearing does not spread.
    expectScene(ClearNegativeBuff, {}, "b1", [](B& b) {
        b.start();
        int32_t wound = ail(b, "ab", BuffType::LiuXue);
        return pass(b), b.marks(wound);
    });
    // The full hit on 'B' is followed by half of it, 45, on 'C'. The range has to be set before
    // start().
    expectScene(ZheYi, {always, half, {countParam, 1}}, "B90 C45", 4,
                [](B& b) { return b['a']->attackRange = 2, b.start(), attackBy(b, 'a'); });
    // The property counts in hundredths of a percent, so a rate of 5 reads as 500. ChangeModel is
    // set after the start, which means the value is worked out when it is asked for.
    expectScene(YouMing, {{rateParam, 5}}, "500", [](B& b) {
        b.start();
        b['a']->ChangeModel = 1;
        return number(b['a']->GetProperty(PropertyType::MagicDefenseSubRate));
    });
    // Two other gebulin at 7 each give 14; the holder is gebulin too and adds nothing for itself.
    expectScene(TanLan, {{intParam, 7}}, "14", [](B& b) {
        are(b, "abc", gebulin);
        return b.start(), number(b['a']->GetProperty(PropertyType::PhysicalDefense));
    });
    expectScene(JiLing, {{intParam, 7}}, "700", [](B& b) {
        are(b, "bc", gebulin), are(b, "ab", gongjianshou);
        return b.start(), number(b['a']->GetProperty(PropertyType::Dodge));
    });
    // The eye under 'a' adds a second blow: after the normal 90, 'B' and 'C' each take half, 45.
    expectScene(LeiHong, {half, beside}, "B90 B45 C45", 2, [](B& b) {
        b['a']->attackRange = 2;
        b.start();
        lay(b, 'a', KorMapGirdType::eye);
        return attackBy(b, 'a');
    });
    // The bomb is laid on the cell of 'B' and set off by hand. One info goes through both calls,
    // so told() can report the whole chain. 'B' and 'C' take 45, and fire covers columns 2 to 4 of
    // both rows, which is the bomb's cell and those around it.
    expectScene(LevelUp, {half, beside, always}, "B45 C45;02 03 04 12 13 14;", 5, [](B& b) {
        b.can('a', CreateBomb, {half});
        b.start();
        KorBaseInfo& info = b.info();
        b.combat.SetBombMapGrid(b['B']->cell(), KorMapBombGirdType::maifubomb, b['a'], info, 3);
        b['B']->cell()->MaiFuBombBoom(b['a'], b['B'], info, false, false);
        return all({told(b, info), cells(b, KorMapGirdType::fire)});
    });
}

TEST(Scenes, CardsAndMp) {
    expectScene(MoJingTwo, {{countParam, 3}}, "3", [](B& b) {
        b.start();
        b.left->MoJingOnGetSkill(&b.inDeck('a', b.row(1, SkillType::AddBuff)), b.info().attrs);
        return number(b.left->mp);
    });
    expectScene(RoundGetMP, {{intParam, 2}}, "2", [](B& b) { return b.start(), number(b.left->GetExtraMP(1)); });
    expectScene(RoundGetCard, {{intParam, 2}}, "2",
                [](B& b) { return b.start(), number(b.left->GetExtraSkillImpact(1)); });
    // The cost of 7 is written to the row before the card is made from it. OnSkillRoundGetSkill
    // fills the empty list more, so it has to come before more[0] is read. The drawn card then
    // costs 2 and the added one 4.
    expectScene(OpenShield, {{countParam, 1}}, "2;4;", 1, [](B& b) {
        b.start();
        KorSkillData& shield =
            b.row(1, SkillType::AddBuff, {{buffParam, b.define(BuffType::ShuXing, {{removeParam, 1}})}});
        shield.costMp = 7;
        Cards drawn(b.combat.memory()), more(b.combat.memory());
        drawn.add(&b.inDeck('a', shield));
        b['a']->OnSkillRoundGetSkill(drawn, more);
        CardGain gain{drawn[0], b.info(), b.info().add(b['a'])};
        b['a']->OnTeamGetSkill(gain);
        return all({number(drawn[0]->CostMp()), number(more[0]->CostMp())});
    });
    expectScene(UseSkillAddBuff, {}, "a1", 1, [](B& b) { return b.start(), play(b), b.marks(); });
    expectScene(MoDao, {awake, beside, {countParam, 2}, {rateParam, mark}}, "c1 a1 b1", 3,
                [](B& b) { return b.start(), play(b), b.marks(); });
    // Two passes build two stacks; the card is then used successfully, which prints 1, and the
    // stacks are gone. The three pieces must be evaluated in this order.
    expectScene(MingXiang, {half}, "a2;1;;", 1, [](B& b) {
        b.start();
        pass(b), pass(b);
        return all({b.marks(), number(play(b)), b.marks()});
    });
    expectScene(ShenYuan, {}, "B1", 3,
                [](B& b) { return b.start(), play(b, {KorSkillFlag::xiaohuiByUse}), b.marks(); });
    expectScene(CausePower, {}, "a1", 1,
                [](B& b) { return b.start(), play(b, {KorSkillFlag::xiaohuiByUse}), b.marks(); });
    expectScene(Asters, {}, "", 1, [](B& b) { return b.start(), play(b), b.marks(); });
    // The same ability as the scene above, now with a card carrying xiaohuiByUse, which is what
    // earns the mark.
    expectScene(Asters, {}, "a1", 1, [](B& b) { return b.start(), play(b, {KorSkillFlag::xiaohuiByUse}), b.marks(); });
    // Half of the usual 90 is 45, and 1000 less 45 leaves 955. The range of 2 lets 'a' reach 'B'.
    expectScene(Drive, {half}, "955", 2, [](B& b) {
        b['a']->attackRange = 2;
        b.start();
        play(b, {KorSkillFlag::xiaohuiByUse});
        return number(b['B']->hp);
    });
    // The buff is put on the side, not on a soldier, and the mark on 'a' lives exactly as long as
    // it does. The first text is stored before RemoveBuff, since a later marks() would no longer
    // show it.
    expectScene(Creed, {}, "a1;;", [](B& b) {
        b.start();
        int32_t id = b.define(BuffType::ShuXing, {{roundParam, 90}});
        KorBaseInfo& info = b.info();
        KorDamage& wd = info.add(nullptr);
        b.side().AddBuff(nullptr, id, 1, &wd, nullptr, info, true);
        std::string with = b.marks();
        b.side().RemoveBuff(id, -1, wd, nullptr, info);
        return all({with, b.marks()});
    });
    // Both 'a' and 'b' are down to 500, but only 'b' is fashi, so it gains 50 and 'a' stays as it
    // was.
    expectScene(LightTwo, {half}, "500;550;", [](B& b) {
        are(b, "bc", fashi);
        b.start();
        hurt(b, "ab");
        b.put(&b.side(), b.define(BuffType::ShuXing, {{roundParam, 91}}));
        return all({number(b['a']->hp), number(b['b']->hp)});
    });
    expectScene(BugPower, {always, {intParam, 3}}, "3", 2,
                [](B& b) { return b.start(), play(b, {}, SkillType::BugEgg), number(b.left->mp); });
    // Using the card takes the blessing from 'C' and leaves a mark on 'D'. The two lists are read
    // by different buff ids.
    expectScene(YuSheng, {{countParam, 2}}, "D1;;", 3, [](B& b) {
        b.start();
        int32_t blessing = b.define(BuffType::JiLi);
        b.put(b['C'], blessing);
        return play(b), all({b.marks(), b.marks(blessing)});
    });
    expectScene(SkillCount, {{countParam, 2}}, "2",
                [](B& b) { return b.start(), number(b.side().GetProperty(nullptr, PropertyType::SkillRoundNum)); });
    expectScene(BaoShi, {}, "2",
                [](B& b) { return b.can('b', BaoShi), b.start(), number(b.side().GetBuffOverlyingByConifg(mark)); });
    // Two holders give one stack on the side, where BaoShi just above gives two with the same
    // setup. The second holder is what makes the difference visible.
    expectScene(KorTeamOnlyOne, {}, "1", [](B& b) {
        return b.can('b', KorTeamOnlyOne), b.start(), number(b.side().GetBuffOverlyingByConifg(mark));
    });
}

// Writes the speed and then a plus if 'a' can walk, or a minus if not: "30-" is speed without
// leave to move.
std::string speedAndWalk(B& b) {
    return number(b['a']->GetProperty(PropertyType::Speed)) + (b['a']->CanWalk() ? "+" : "-");
}
// Reads speed and walking before and after one pass, with the round counter pinned to 1 after
// start() so that abilities counting rounds begin from a known place. Its text already ends in a
// semicolon, which matters when it is nested in another all().
std::string speedOverARound(B& b) {
    // The outer stats is the table in b.tables, the inner one the id that scenes pass in
    // propertyParam or countParam. The row is filled before start(), ahead of any ability reading
    // it.
    b.tables.stats[stats][PropertyType::Speed] = 30;
    b.start();
    b.combat.combatRound = 1;
    return all({speedAndWalk(b), pass(b), speedAndWalk(b)});
}

TEST(Scenes, DeathsAndNewcomers) {
    expectScene(TurnProperty, {{intParam, 1}, {rangeParam, 2}, {propertyParam, stats}}, "30+;;0+;", speedOverARound);
    // Without intParam the order turns round: the bonus is missing in the first reading and there
    // in the second.
    expectScene(TurnProperty, {{rangeParam, 2}, {propertyParam, stats}}, "0+;;30+;", speedOverARound);
    expectScene(JianShouTwo, {{intParam, 1}, {countParam, stats}}, "30-;;0+;", speedOverARound);
    // The helper's text "0+;;0+;" gets a semicolon of its own, the empty pass adds another, and
    // then come "30+" and the range 2. The speed therefore appears one round later than the helper
    // alone could show.
    expectScene(LongBao, {{intParam, 2}, {propertyParam, stats}}, "0+;;0+;;;30+;2;", [](B& b) {
        return all({speedOverARound(b), pass(b), speedAndWalk(b), number(b['a']->AttackRange)});
    });
    // 'c' must die before 'a': the death of the holder brings it back on the cell of 'a' at 0,1,
    // with 30 percent of 1000 HP, 300. Its race is written straight to the first slot.
    expectScene(BanSheng, {{rateParam, 30}}, ".cbB.D/...C..;c1;300;", [](B& b) {
        b['c']->careerRace[0] = jianshi;
        b.start();
        dies(b, 'c');
        return all({dies(b, 'a'), b.marks(), number(b['c']->hp)});
    });
    expectScene(TeamBuffEffect, {}, "1;c.bB.D/...C..;0;", [](B& b) {
        b.start();
        auto stacks = [&] { return number(b.side().GetBuffOverlyingByConifg(mark)); };
        return all({stacks(), dies(b, 'a'), stacks()});
    });
    // A question mark in the picture is a soldier without a letter of its own. Two appear, at 0,1
    // where 'a' died and at 1,5, and the chongdong ground lies on the same two cells.
    expectScene(BugDieBomb, {{intParam, mob}, {countParam, 2}, {rateParam, 3}}, "c?bB.D/...C.?;01 15;", 2, [](B& b) {
        return b.start(), all({dies(b, 'a'), cells(b, KorMapGirdType::chongdong)});
    });
    expectScene(DeadClone, {{countParam, 1}, {rangeParam, mark}}, "c.bB.D/..?C..;2;", [](B& b) {
        b.start();
        return all({dies(b, 'a'), number(b.cell(1, 2)->soldier->GetBuffOverlyingByConifg(mark))});
    });
    // 'B' carries JiSheng when it dies. One newcomer takes its cell at 0,3 and the other stands at
    // 1,4, two in all as countParam asks.
    expectScene(MiShu, {{intParam, mob}, {countParam, 2}}, "cab?.D/...C?.",
                [](B& b) { return b.start(), ail(b, "B", BuffType::JiSheng), dies(b, 'B'); });
    expectScene(NvWang, {{rateParam, mark}}, "a2", [](B& b) {
        for (char name : {'b', 'c'}) b[name]->SetSoldierFlag(KorSoldierFlag::zhizhu, true);
        return beginAndPass(b);
    });
    // ZhaoHuan supplies a summoned soldier on 1,2 for this ability to act on. Its 1000 HP rise by
    // half to 1500.
    expectScene(ZaiETwo, {half}, "1500", [](B& b) {
        b.can('a', ZhaoHuan, {{intParam, mob}, {countParam, 1}});
        beginAndPass(b);
        return number(b.cell(1, 2)->soldier->hp);
    });
    expectScene(XianZhaoTwo, {}, "B90", 2, [](B& b) {
        b['a']->attackRange = 2;
        b.can('a', ZhaoHuan, {{intParam, mob}, {countParam, 1}});
        return beginAndPass(b);
    });
    // The newcomer is made in steps: created, flagged as yanmo, and then announced through
    // OnCreateSoldier, so the flag is there when abilities hear of it. The same info is passed
    // along so that told() sees what followed.
    expectScene(FireBath, {half, {countParam, 3}}, "B45, a1", [](B& b) {
        b['a']->attackRange = 2;
        b.start();
        KorBaseInfo& info = b.info();
        Soldiers made(b.combat.memory());
        made.add(b.combat.CreateSoldier(b['b'], b.cell(1, 2)->mapPos, mob));
        made[0]->SetSoldierFlag(KorSoldierFlag::yanmo, true);
        b.combat.OnCreateSoldier(b['b'], made, CreatType::normal, info);
        made[0]->OnDamage(b.info().make(made[0]), info);
        return told(b, info);
    });
    expectScene(ChongDieAddMP, {always, {countParam, 2}}, "3", 1,
                [](B& b) { return are(b, "b", chongzu), b.start(), dies(b, 'b'), number(b.left->mp); });
    // The card data joins the skills of 'a' before the start, so there is something to draw when
    // 'b' dies. The hand then holds one card, and its cost has dropped from 3 to 2.
    expectScene(YouQueen, {always, {intParam, 1}, {countParam, 1}}, "1;2;", 1, [](B& b) {
        are(b, "b", shushi);
        KorSkillData& data = b.row(1, SkillType::AddBuff);
        data.costMp = 3;
        b['a']->skills.add(&data);
        b.start();
        dies(b, 'b');
        return all({b.hand(b.left), number(b.left->skillImps[0]->CostMp())});
    });
    expectScene(CallDragonTwo, {}, "a1", [](B& b) { return b.can('b', BingJing), b.start(), dies(b, 'b'), b.marks(); });
    // 'b' and 'c' are both poisoned and the death of 'B' cures one of them, leaving 'c'.
    expectScene(EnemyDieClearNegative, {}, "c1", 1, [](B& b) {
        b.start();
        int32_t poison = ail(b, "bc");
        return dies(b, 'B'), b.marks(poison);
    });
}

// Fetches the ability object on 'a' so that a scene can call its entry point directly. The pointer
// is dereferenced unchecked, so Partner must match the type given to expectScene.
template <class Partner> Partner& partner(B& b) { return *b['a']->GetAbilityImpact<Partner>(); }
// Keeps the order of the names. The list is built on the battle's memory, so use it while b is
// alive.
Soldiers these(B& b, std::string_view names) {
    Soldiers list(b.combat.memory());
    for (char name : names) list.add(b[name]);
    return list;
}

TEST(Scenes, Partners) {
    expectScene(FuWei, {}, "a1 b1",
                [](B& b) { return b.start(), partner<FuWeiAbilityImpact>(b).FuWei(b['b'], b.info()), b.marks(); });
    expectScene(QinShi, {always}, "B1 C1", 2, [](B& b) {
        return b.start(), partner<QinShiAbilityImpact>(b).QinShi(b['b'], these(b, "BC"), b.info()), b.marks();
    });
    expectScene(HunZhan, {half}, "B45 C45, B1 C1", 2, [](B& b) {
        b.start();
        KorBaseInfo& info = b.info();
        partner<HunZhanAbilityImpact>(b).HunZhan(b['b'], info);
        return told(b, info);
    });
    expectScene(JuZhong, {half, beside}, "B90", 2, [](B& b) {
        are(b, "bc", gebulin);
        b['b']->propertySet[PropertyType::PhysicalAttack] = 200;
        b.start();
        KorBaseInfo& info = b.info();
        partner<JuZhongAbilityImpact>(b).JuZhong(info);
        return told(b, info);
    });
    // 'a', 'b' and 'c' are poisoned and 'b' bleeds too. Afterwards just 'c' is still poisoned and
    // nobody bleeds, so 'b' lost both ailments.
    expectScene(HunLi, {beside, {countParam, 1}}, "a1;c1;;", [](B& b) {
        b.start();
        int32_t poison = ail(b, "abc"), wound = ail(b, "b", BuffType::LiuXue);
        KorBaseInfo& info = b.info();
        partner<HunLiAbilityImpact>(b).HunLi(info.add(b['a']), info);
        return all({b.marks(), b.marks(poison), b.marks(wound)});
    });
    expectScene(NewMoon, {beside}, "b1;b1;", [](B& b) {
        are(b, "b", jingling);
        b.start();
        int32_t poison = ail(b, "ab");
        partner<NewMoonAbilityImpact>(b).OnGetAbility(b.info());
        return all({b.marks(), b.marks(poison)});
    });
}

TEST(Scenes, MovesAndGround) {
    // On fire a rate of 1 doubles the attack of 100 to 200; stepping off to 1,1 brings it back.
    // The value is asked for anew each time, hence the lambda.
    expectScene(InFireAddDamage, {{intParam, static_cast<int32_t>(PropertyType::PhysicalAttack)}, {rateParam, 1}},
                "200;;100;", [](B& b) {
                    b.start();
                    lay(b, 'a', KorMapGirdType::fire);
                    auto attack = [&] { return number(b['a']->GetProperty(PropertyType::PhysicalAttack)); };
                    return all({attack(), told(b, b.move('a', 1, 1)), attack()});
                });
    expectScene(QiFei, {}, "b1", [](B& b) {
        // Just the first element spells out std::pair. The element type of the list is deduced
        // from it, so whichever entry stands first must keep the name.
        for (auto [name, speed] : {std::pair{'B', 90}, {'D', 20}, {'C', 10}, {'a', 20}, {'b', 30}})
            b[name]->propertySet[PropertyType::Speed] = speed;
        return beginAndMove(b);
    });
    expectScene(NoMoveAddBuff, {{intParam, -1}}, "a1;b1;a1;a1;", [](B& b) {
        b.start();
        int32_t cramp = ail(b, "ab", BuffType::MaBi);
        return all({pass(b), b.marks(cramp), told(b, b.move('a', 1, 1)), pass(b)});
    });
    expectScene(Ghost, {{countParam, 1}}, "a1;;", 1, [](B& b) {
        b.start();
        int32_t poison = ail(b, "a");
        return b.move('a', 1, 1), all({b.marks(), b.marks(poison)});
    });
    expectScene(YouZu, {}, "a1", beginAndMove);
    expectScene(ZouWei, {awake, {rateParam, mark}}, "a2", beginAndMove);
    // The first move costs 'B' 45; the move back in the same round does nothing, in line with
    // countParam 1.
    expectScene(QiDong, {half, {rangeParam, 2}, {countParam, 1}}, "B45;;", 2, [](B& b) {
        are(b, "abc", jianshi);
        b.start();
        return all({told(b, b.move('a', 1, 1)), told(b, b.move('a', 0, 1))});
    });
    expectScene(AddAttackRange, {{intParam, 2}}, "4",
                [](B& b) { return b['a']->attackRange = 2, b.start(), number(b['a']->AttackRange); });
    expectScene(PoZhenTwo, {{intParam, 2}}, "4",
                [](B& b) { return b['a']->attackRange = 2, b.start(), number(b['a']->AttackRange); });
    expectScene(CanNotBeTakenAway, {}, "0", [](B& b) { return b.start(), number(b['a']->CanBeTakenAway()); });
    expectScene(FenJin, {}, "a2", [](B& b) { return b.start(), lay(b, 'a', KorMapGirdType::fire), pass(b); });
    expectScene(FireDog, {awake, {countParam, mark}}, "a2",
                [](B& b) { return b.start(), lay(b, 'a', KorMapGirdType::fire), pass(b); });
    // The same fire without awake gives one stack, against two in the scene above.
    expectScene(FireDog, {}, "a1", [](B& b) { return b.start(), lay(b, 'a', KorMapGirdType::fire), pass(b); });
    // The blow of 100 is struck twice, before and after 'a' receives YinShen, and the second comes
    // to 120. The braced list keeps ail() between the two hits.
    expectScene(JiFengTwo, {half, {intParam, 1}}, "3;100;a1;120;", [](B& b) {
        b['a']->propertySet[PropertyType::Speed] = 40;
        b.start();
        auto hit = [&] { return number(b.damage('B', 100, 'a').hp); };
        return all({number(b['a']->MoveRange), hit(), b.marks(ail(b, "a", BuffType::YinShen)), hit()});
    });
    expectScene(DianQiu, {half}, "3;B90 B45, a1;", 3, [](B& b) {
        b['a']->attackRange = 2;
        b.start();
        b.put(b['a'], b.define(BuffType::JiLi));
        return all({number(b['a']->AttackRange), attackBy(b, 'a')});
    });
    // Against a target standing on fire the usual 90 grows by 30 to 120.
    expectScene(ImmortalFlame, {{rateParam, 30}, {countParam, 2}, {rangeParam, 2}, {intParam, 2}}, "B120;5;", 2,
                [](B& b) {
                    b.start();
                    lay(b, 'B', KorMapGirdType::fire);
                    return all({attackBy(b, 'b'), number(b['B']->cell()->GetParam(countParam))});
                });
    // Healing is written as negative damage. Here countParam is a flat 40 HP, whereas FireRecovery
    // below takes 5 percent of 1000, 50.
    expectScene(YanQuan, {{countParam, 40}}, "a-40",
                [](B& b) { return b.start(), hurt(b, "a"), lay(b, 'a', KorMapGirdType::fire), pass(b); });
    expectScene(FireRecovery, {{rateParam, 5}}, "a-50",
                [](B& b) { return b.start(), hurt(b, "a"), lay(b, 'a', KorMapGirdType::fire), pass(b); });
    // No fire is laid by the scene, unlike in the two above, and 'a' still recovers its 5 percent.
    expectScene(YanJiang, {always, beside, {intParam, 1}, {countParam, 3}, {rateParam, 5}}, "a-50", 2,
                [](B& b) { return b.start(), hurt(b, "a"), pass(b); });
    expectScene(FireMianYiState, {}, "",
                [](B& b) { return b.start(), lay(b, 'a', KorMapGirdType::fire), b.put(b['a'], mark), b.marks(); });
    // 'a' and 'b' are both given the buff and just 'b' has it afterwards: the holder is immune.
    expectScene(BingShi, {}, "b1", [](B& b) { return b.start(), b.marks(ail(b, "ab", BuffType::BingDong)); });
    expectScene(MianYiMinMie, {}, "b1", [](B& b) { return b.start(), b.marks(ail(b, "ab", BuffType::MinMie)); });
}

TEST(Scenes, AlliesAndWatchers) {
    // A dodge of 10000 is a full 100 percent, so 'B' misses 'b' and no b90 is told. 'a' answers
    // with half a hit, and needs range 2 to reach 'B'.
    expectScene(BaoFu, {half}, "B45", 2, [](B& b) {
        b['a']->attackRange = 2;
        b['b']->propertySet[PropertyType::Dodge] = 10000;
        b.start();
        return told(b, b.attack('B', 'b'));
    });
    expectScene(BingFengSix, {beside}, "a1", 2, [](B& b) {
        b.start();
        b['b']->PerformOnceAttack(b['B'], b.info(), {.onDamage = [](KorDamage& wd) { wd.nature = SkillNature::ice; }});
        return b.marks();
    });
    // A blow of 2000 would kill 'b' but comes out as 0 and leaves a mark, and the next 100 is 0 as
    // well. When 'B' then attacks, 'b' loses its whole 1000 at once. Each step depends on the one
    // before it.
    expectScene(DelayDie, {always, beside}, "0;b1;0;b1000;", 3, [](B& b) {
        are(b, "b", jingling);
        b.start();
        auto hit = [&](int32_t amount) { return number(b.damage('b', amount).hp); };
        return all({hit(2000), b.marks(), hit(100), told(b, b.attack('B', 'b'))});
    });
    expectScene(Engrave, {always, beside}, "B90, B2", 3,
                [](B& b) { return are(b, "b", emo), b.can('a', Imprint), b.start(), attackBy(b, 'b'); });
    expectScene(AngelWing, {always, beside}, "B90 D45", 5, [](B& b) {
        are(b, "b", tianshi);
        b['b']->attackRange = 2;
        b.can('a', ZheYi, {half, {countParam, 1}});
        return b.start(), attackBy(b, 'b');
    });
    // The second hit is 50, not 45: half is not taken from the 90 that the first hit dealt.
    expectScene(EQuTwo, {half}, "B90 B50", 2, [](B& b) { return b.start(), ail(b, "B"), attackBy(b, 'b'); });
    expectScene(AnMian, {half, beside}, "B90 B50", 2,
                [](B& b) { return b.start(), b['b']->AddSP(100, b.info()), attackBy(b, 'b'); });
    expectScene(JieZhen, {half, beside}, "b90 b-50, b1", 3,
                [](B& b) { return are(b, "b", mushi), b.start(), told(b, b.attack('B', 'b')); });
    // Both hits are turned to ice in the damage callback, and sp is read once after the second, so
    // 60 is the sum after the pair.
    expectScene(IceShield, {half, {intParam, 6}, {rangeParam, 2}}, "60", [](B& b) {
        b.start();
        auto ice = [](KorDamage& wd) { wd.nature = SkillNature::ice; };
        for (int32_t i = 0; i < 2; ++i)
            b['b']->PerformHurtAttack(b['B'], b.info(),
                                      {.skill = &b.inDeck('b', b.row(1, SkillType::AddBuff, {{rateParam, 100}})),
                                       .onDamage = ice,
                                       .type = PropertyAtkType::Magic});
        return number(b['a']->sp);
    });
    // 'b' falls to 500 first, and the ailment that follows brings 50 back.
    expectScene(JiuCuo, {half, beside}, "550",
                [](B& b) { return b.start(), hurt(b, "b"), ail(b, "b"), number(b['b']->hp); });
    expectScene(IceHeart, {}, "a1", [](B& b) { return b.start(), ail(b, "bB", BuffType::BingDong), b.marks(); });
    // 'B' poisons 'b', and in the end both carry the poison: it lands on its target and on its
    // giver.
    expectScene(ReWrite, {always, beside}, "b1 B1", 2, [](B& b) {
        b.start();
        int32_t poison = ail(b, "");
        KorBaseInfo& info = b.info();
        b['b']->AddBuff(b['B'], poison, 1, &info.add(b['b']), nullptr, info);
        return b.marks(poison);
    });
    // At 500 of 1000 HP 'a' is below the 60 percent line, so it recovers 10 percent, 100.
    expectScene(FuSuTwo, {{rateParam, 60}, {countParam, 10}}, "a-100",
                [](B& b) { return b.start(), hurt(b, "a"), pass(b); });
    expectScene(BuXiu, {}, "b1", [](B& b) { return are(b, "bc", fashi), b.start(), hurt(b, "c"), pass(b); });
    // The text of the first pass is dropped on purpose: the mark expected after a thunder hit is
    // the one told by the second.
    expectScene(ZiTong, {}, "a1", [](B& b) {
        b.start();
        b.damage('B', 10, 'a', [](KorDamage& wd) { wd.nature = SkillNature::thunder; });
        pass(b);
        return pass(b);
    });
    // With two ailments on 'a' and intParam 1, one is removed. The poison stays and the bleeding
    // goes.
    expectScene(ExitRemoveDeBuff, {{intParam, 1}}, "a1;;", 1, [](B& b) {
        b.start();
        int32_t poison = ail(b, "a"), wound = ail(b, "a", BuffType::LiuXue);
        return pass(b), all({b.marks(poison), b.marks(wound)});
    });
}

TEST(Scenes, RoundEntriesAndExits) {
    // Static for two reasons: a soldier keeps a pointer to it, and a lambda without captures can
    // still name it.
    static const KorAbilityData art{
        .configID = 9, .abilityType = AddBuff, .paramSet = {{buffParam, mark}}, .IsInitialAbility = true};
    expectScene(TurnAddProperty, {}, "a1", beginAndPass);
    expectScene(TurnAddBuff, {always, {intParam, 1}}, "B1", 2, beginAndPass);
    expectScene(HouYuan, {awake, half}, "b-50, b1", [](B& b) { return b.start(), hurt(b, "b"), pass(b); });
    // 'B' is jianshi too but stands on the other side, and the holder is not counted, so 'b' and
    // 'c' make two.
    expectScene(JianHun, {}, "a2", [](B& b) { return are(b, "abcB", jianshi), beginAndPass(b); });
    expectScene(KuangRe, {{intParam, mark}}, "b2", 1, beginAndPass);
    expectScene(RandomJingHua, {always, beside, {countParam, 1}}, "b1", 2, [](B& b) {
        b.start();
        int32_t poison = ail(b, "abc");
        return pass(b), b.marks(poison);
    });
    // 'b', the one fashi, ends with the 10 of countParam, while 'a' and 'c' have 50.
    expectScene(QiDun, {half, beside, {countParam, 10}, {intParam, static_cast<int32_t>(fashi)}}, "50;10;50;",
                [](B& b) {
                    are(b, "b", fashi);
                    beginAndPass(b);
                    return all({number(b['a']->sp), number(b['b']->sp), number(b['c']->sp)});
                });
    expectScene(SpiritDieGetAbility, {half, {rangeParam, 2}}, "c-50, c1 a1 b1", 2, [](B& b) {
        are(b, "bc", jingling);
        b['b']->abilitys.add(&art);
        b.start();
        hurt(b, "c");
        return pass(b);
    });
    // 'b', a summoned chongzu, is consumed with its full 1000 HP, and 'a' recovers 10 percent of
    // that, 100.
    expectScene(TunShi, {beside, {rateParam, 10}}, "b1000 a-100, a1", 1, [](B& b) {
        are(b, "bc", chongzu);
        b['b']->SetSoldierFlag(KorSoldierFlag::summon, true);
        b.start();
        hurt(b, "a");
        return pass(b);
    });
    // 'C' and 'D' die first so that 'B' is the last enemy left and both half hits must fall on it.
    expectScene(QiLing, {half, {intParam, 5}}, "B45 B45", 4, [](B& b) {
        b['a']->attackRange = 2;
        b.start();
        dies(b, 'C'), dies(b, 'D');
        return pass(b);
    });
    expectScene(EQu, {half, always, beside, {countParam, 9}, {intParam, 3}}, "03 11 13;B45;", 5, [](B& b) {
        b['a']->attackRange = 2;
        b.start();
        ail(b, "BD");
        return all({cells(b, KorMapGirdType::duye), pass(b)});
    });
    expectScene(NianYa, {half, beside}, "B45 C45", [](B& b) {
        b.start();
        lay(b, 'a', KorMapGirdType::eye);
        b['a']->curTargerSoldier = b['B'];
        return pass(b);
    });
    expectScene(KuiLeiAttack, {half, always}, "B45, B1", 2, [](B& b) {
        b.start();
        lay(b, 'B', KorMapGirdType::eye);
        lay(b, 'b', KorMapGirdType::eye);
        return pass(b);
    });
    // The picture shows where 'a' ended: from 0,1 it has gone past 'B' to 0,4.
    expectScene(KuangWuTwo, {}, "a1;c.bBaD/...C..;", [](B& b) { return all({beginAndPass(b), b.picture()}); });
    expectScene(PreSet, {{intParam, 2}}, "04 14", [](B& b) {
        b.start();
        b.inDeck('a', b.row(1, SkillType::YinBaoBomb, {{countParam, 3}}));
        pass(b), pass(b);
        return bombs(b);
    });
    // Bombs lie at 1,2 and 1,5. With countParam 1 a single one goes off, the one at 1,2, hitting
    // 'B' and 'C' for 45 each, and the list read after the pass still has 15.
    expectScene(EnterRoundAttackBomb, {{countParam, 1}}, "B45 C45;15;", 3, [](B& b) {
        b.start();
        b.inDeck('b', b.row(1, SkillType::YinBaoBomb, {half}));
        for (int32_t col : {2, 5})
            b.combat.SetBombMapGrid(b.cell(1, col), KorMapBombGirdType::yinbaobomb, b['b'], b.info(), 3);
        return all({pass(b), bombs(b)});
    });
}

}  // namespace
}  // namespace Korvane
