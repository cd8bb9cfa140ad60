/*
 * Lets the computer play the cards of the left side and checks which cards it plays, in what
 * order, and whom it aims at. Hand is both the board and its own listener: play() gives a command,
 * the command's event starts the card turn, and each card used adds its number to a string. The
 * tests compare that string, so a card's number is simply its place in the order of creation. The
 * last test leaves the turn out and asks GetAITarget directly, with a fixed list of candidates.
 */
#include <gtest/gtest.h>

#include <deque>

#include "tests/battle/engine/board.h"

namespace Korvane {
namespace {

// The computer's card turn of the left side. Played cards are named by their config id.
struct Hand : Board, KorListener {
    // The 100 in SkillMaxMp leaves room for the MP that play() hands out.
    explicit Hand(const std::vector<std::string>& picture) : Board(picture) {
        combat.listen(*this);
        combat.maxTurn = 20;
        combat.teamList[0]->teamPropertySet[PropertyType::SkillMaxMp] = 100;
    }
    KorSkillImpact* card(char owner, KorSkillData data) {
        // Numbers start at 1 and must stay below 10, since play() writes them one after the other
        // without a gap.
        data.configID = static_cast<int32_t>(datas.size()) + 1;
        KorSkillImpact* c = combat.effects.GetSkillImp((*this)[owner], nullptr, datas.emplace_back(std::move(data)));
        left->skillImps.add(c);
        return c;
    }
    // Sets up the same round and stage each time but keeps the cards, so a second call shows what
    // the first one left over.
    std::string play(int32_t mp) {
        played.clear();
        left->mp = mp;
        combat.combatRound = 1;
        combat.combatStage = KorCombatSatge::useSkill;
        // The flag is flipped rather than set, so that every call is a real change and raises the
        // event that starts the turn.
        combat.SetAoto(right->playerID, !right->aoto);  // a turn runs within a command, which keeps what searches find
        return played;
    }
    void actionAotoChange(KorCombat&, KorPlayer&, bool) override { OnAiUseSkill(*left); }
    void actionUseSkill(KorCombat&, KorSkillImpact& c, KorPlayer&, const Rounds&) override {
        played += std::to_string(c.ConfigID());
    }

    // A deque, because adding at its end leaves the earlier elements where they are, and the cards
    // made from them go on using their data.
    std::deque<KorSkillData> datas;
    std::string played;
};

KorSkillData onOwnSide(int32_t order, SkillClass c = SkillClass::attack, int32_t mp = 0) {
    return {.targetType = SkillTargetType::OwnSide, .aiOrder = order, .skillClass = c, .costMp = mp};
}

// Card 4 has the topskill flag and goes first despite its order of 1. Card 5 is held back by
// suoding. Card 6 takes 4 of the 5 MP, so card 7 with its cost of 2 is passed over. Cards 3 and 2
// share order 5, where assist precedes attack, and card 1 ends the turn.
TEST(Autoplay, PlaysInItsOrderWhatItCanAfford) {
    Hand h({"a.B"});
    h.start();
    h.card('a', onOwnSide(1));
    h.card('a', onOwnSide(5, SkillClass::attack));
    h.card('a', onOwnSide(5, SkillClass::assist));
    h.card('a', onOwnSide(1))->SetFlag(KorSkillFlag::topskill);
    h.card('a', onOwnSide(9))->SetFlag(KorSkillFlag::suoding);
    h.card('a', onOwnSide(8, SkillClass::attack, 4));
    h.card('a', onOwnSide(7, SkillClass::attack, 2));
    EXPECT_EQ(h.play(5), "46321");  // the last one's 2 MP are gone
    // The played cards do not come again, card 5 is still held back, and card 7 still costs too
    // much.
    EXPECT_EQ(h.play(0), "");
}

// Card 1 is of the type that plainEffects() makes never legal, and card 3 needs a career that
// neither fighter has. Both come early in the order, so the turn would end with nothing played if
// a refusal stopped it.
TEST(Autoplay, GoesOnToTheNextCardWhenOneIsRefused) {
    Hand h({"a.B"});
    h.start();
    KorSkillData refused = onOwnSide(9), nobody = onOwnSide(8);
    refused.skillType = SkillType::KingPower;
    nobody.targetType = SkillTargetType::OwnSide_Career;
    nobody.needCareer = CareerRace::fashi;
    h.card('a', refused);
    h.card('a', onOwnSide(5));
    h.card('a', nobody);
    h.card('a', onOwnSide(1));
    EXPECT_EQ(h.play(0), "24");
}

TEST(Autoplay, PicksATargetByTheCardsWay) {
    Board b({"a.b.c", ".....", "D...."});
    auto stat = [&](char who, PropertyType type, int32_t v) { b[who]->propertySet[type] = v; };
    // Together 150, more than the 120 of the others. Without the pure damage 'a' has only 50 and
    // comes last.
    stat('a', PropertyType::PhysicalAttack, 50), stat('a', PropertyType::ChunCuiDamage, 100);
    stat('b', PropertyType::PhysicalAttack, 120), stat('b', PropertyType::Speed, 3);
    stat('c', PropertyType::PhysicalAttack, 120), stat('c', PropertyType::MaxHp, 2000);
    b['a']->combatPos = 2, b['c']->combatPos = 0;
    b.start();
    // Set after start(), which fills everyone's HP up to the maximum.
    b['b']->hp = 100;
    // Takes 'c' out of the choice among short-range attackers, though its attack equals that of
    // 'b'.
    b['c']->AttackRange = 3;
    b['c']->SetSoldierFlag(KorSoldierFlag::summon, true);
    struct {
        SkillAiType type;
        CareerRace career;
        char expected;
    } cases[] = {
        {SkillAiType::atk_highest, CareerRace::None, 'a'},
        {SkillAiType::atk_highest, CareerRace::cike, 'b'},  // no pure damage; of two the first
        {SkillAiType::atk_lower, CareerRace::None, 'b'},
        {SkillAiType::shortatk_highest, CareerRace::cike, 'b'},
        {SkillAiType::speed_highest, CareerRace::None, 'b'},
        {SkillAiType::maxhp_higher, CareerRace::None, 'c'},
        {SkillAiType::hp_lower, CareerRace::None, 'b'},
        {SkillAiType::hp_highest, CareerRace::None, 'a'},  // not the summon
        {SkillAiType::hp_highest_by_pos, CareerRace::None, 'c'},
        {SkillAiType::be_attacker_most, CareerRace::None, 'a'},
        {SkillAiType::be_attacker_mostAbility, CareerRace::None, '-'},
        {SkillAiType::hasenemy_atk_highest, CareerRace::None, '-'},
        {SkillAiType{}, CareerRace::None, 'a'},
    };
    for (auto& c : cases) {
        SCOPED_TRACE(static_cast<int>(c.type));
        KorSkillData data{.needCareer = c.career, .aiType = c.type};
        KorSkillImpact* card = b.combat.effects.GetSkillImp(b['a'], nullptr, data);
        Soldiers list = b.combat.found<KorSoldier*>();
        // The order of the list decides between equals: 'b' and 'c' both have an attack of 120,
        // and 'b' is found first.
        for (char who : {'a', 'b', 'c'}) list.add(b[who]);
        EXPECT_EQ(b.name(GetAITarget(list, *card)), c.expected);
    }
}

}  // namespace
}  // namespace Korvane
