// The rules of single records. What all have in common, whole battles show.
#include <gtest/gtest.h>

#include "battle/engine/core/effect_ids.h"
#include "battle/play/records/battle_acks.h"
#include "battle/play/records/damage_flags.h"
#include "battle/play/records/state_records.h"
#include "battle/play/records/step_records.h"
#include "tests/battle/engine/board.h"

namespace game {
namespace {

using namespace Korvane;

// Flat records as their values, in the order of the message's members.
template <class Record> std::string text(const Record& record) { return wire::encodeText(Record::wireType, &record); }
// Each record ends in a semicolon, so records of 1 2 and 3 4 read " 1 2; 3 4;", and an empty list
// gives an empty string.
template <class Record> std::string text(const std::vector<Record>& records) {
    std::string s;
    for (const Record& r : records) s += text(r) + ";";
    return s;
}
std::string text(const std::vector<int32_t>& numbers) {
    std::string s;
    for (int32_t n : numbers) s += " " + std::to_string(n);
    return s;
}

// Two fighters against one, with cards and buffs for whoever needs them. Fighters have their letters as ids.
class Records : public testing::Test {
protected:
    // Skills and abilities go in before the start, and the tests then find them by position:
    // strike and guard are a.skillImps[0] and [1], rally is player.teamSkillImps[0], support is
    // a.abilityImps[0].
    Records() {
        board.tables.addBuff(BuffType::ShuXing, 5);
        a.skills.add(&strike), a.skills.add(&guard);
        b.skills.add(&strike);
        side.skills.add(&rally);
        a.abilitys.add(&support);
        board.start();
    }
    // Takes a side as well as a fighter, since both are buff users; no giver is named.
    KorBuffImpact* buff(KorBuffUser& on, int32_t stacks) {
        return on.AddBuff(nullptr, Tables::buffId(BuffType::ShuXing), stacks, nullptr, nullptr, board.info());
    }

    const int32_t buffId = Tables::buffId(BuffType::ShuXing);
    KorSkillData strike{.configID = 51, .initCD = 3}, guard{.configID = 52}, rally{.configID = 53, .initCD = 5};
    KorAbilityData support{.configID = 81, .abilityType = AbilityType::YuanHu};
    // The order of these members matters: the board comes after the data its fighters point to,
    // and before the references below, which are bound from it one after the other.
    Board board{{"ab..", "...A"}};
    KorCombat& combat = board.combat;
    KorSoldier &a = *board['a'], &b = *board['b'], &enemy = *board['A'];
    KorPlayer& player = *board.left;
    KorTeam& side = *player.winTeam;
};

TEST_F(Records, CellsAreListedForTerrainOrABomb) {
    EXPECT_TRUE(NewKorCombatInfo(combat).girds.empty());

    KorMapGirdEx swords{.mType = KorMapGirdExType::jianzhenshow}, ice{.mType = KorMapGirdExType::bingzhen};
    // Every cell gets a bomb maker, both params and both marks, so the expected text shows what is
    // dropped. The 3 rounds are told for cell 2 alone, the count of 2 nowhere, and cell 4 isn't
    // listed although it bears marks.
    auto set = [&](int32_t pos, KorMapGirdType terrain, KorMapBombGirdType bomb) {
        KorMapGird* cell = combat.GetKorMapGird(pos);
        cell->gridType = terrain, cell->bombGridType = bomb;
        // Cell 2 has no terrain, so its maker reads 0 even though its bomb has one. The 97 of
        // cells 1 and 3 is the letter 'a'.
        if (terrain != KorMapGirdType::none) cell->gridCreater = &a;
        cell->bombGridCreater = &enemy;
        cell->SetParam(countParam, 2), cell->SetParam(roundParam, 3);  // of the terrain, of the bomb
        cell->mListJIanshen.add(&swords), cell->mListJIanshen.add(&ice);
    };
    set(1, KorMapGirdType::oil, KorMapBombGirdType::none);
    set(2, KorMapGirdType::none, KorMapBombGirdType::yinbaobomb);
    set(3, KorMapGirdType::fire, KorMapBombGirdType::maifubomb);
    set(4, KorMapGirdType::none, KorMapBombGirdType::none);
    // Cell, terrain, marks, who made the terrain, rounds, bomb: row by row, and even cells are the first row.
    EXPECT_EQ(text(NewKorCombatInfo(combat).girds), " 2 0 6 0 3 3; 1 5 6 97 0 0; 3 2 6 97 0 1;");
}

TEST_F(Records, SnapshotShowsSidesFightersAndHands) {
    KorBuffImpact *ofSide = buff(side, 1), *ofFighter = buff(b, 2);
    // The numbers differ from one field to the next, so a value that lands in the wrong member
    // can't pass unnoticed.
    b.configID = 11, b.soldierType = SoldierType::mob, b.clothesID = 12, b.modelID = 13, b.ChangeModel = 14;
    b.hp = 15, b.hpCap = 16, b.sp = 17, b.AttackRange = 18, b.soldierFlag = 64, b.dir = 6;
    b.Master = &a, b.curTargerSoldier = &enemy;
    combat.place(&b, 5);
    KorSkillImpact *own = a.skillImps[0], *ofSideCard = player.teamSkillImps[0];
    // The hand mixes a fighter's card with one of the side, because the two differ in the owner
    // they report.
    player.skillImps.add(own), player.skillImps.add(ofSideCard);
    own->mpEx = -1, own->SetFlag(KorSkillFlag::suoding);
    player.mp = 4, player.headID = 9, player.aoto = true;

    NFMsg::KorCombatInfo info = NewKorCombatInfo(combat);
    ASSERT_EQ(info.teams.size(), 2u);
    EXPECT_EQ(text(info.abilityList), " " + std::to_string(a.abilityImps[0]->id) + " 81 97;");
    const NFMsg::MsgKorTeam& left = info.teams[0];
    EXPECT_EQ(text(left.buffs), text(std::vector{NFMsg::MsgKorBuff{ofSide->id, buffId, 1, 1}}));
    const NFMsg::MsgKorPlayer& p = left.players.at(0);
    EXPECT_TRUE(p.id == 1 && p.mp == 4 && p.head == 9 && p.aoto);
    // After the two ids come the owner, the flag and mpEx. The fighter's card gives 97, 1 and -1;
    // the side's card belongs to no fighter and has 0 in all three.
    EXPECT_EQ(text(p.skills),
              text(std::vector<NFMsg::MsgKorSkill>{{own->id, 51, 97, 1, -1}, {ofSideCard->id, 53, 0, 0, 0}}));
    // Comparing encoded bytes checks the whole message at once: a member filled in but not named
    // here would fail it. The 1000 of maxhp is the board's own value, not one set above.
    EXPECT_EQ(wire::encode(p.soldiers.at(1)),
              wire::encode(NFMsg::MsgKorSoldier{.soldierID = 'b',
                                                .configID = 11,
                                                .soldierType = 1,
                                                .combatPos = 5,
                                                .hp = 15,
                                                .maxhp = 1000,
                                                .dir = 6,
                                                .lTar = 'A',
                                                .range = 18,
                                                .buffList = {{ofFighter->id, buffId, 2, 1}},
                                                .cModle = 14,
                                                .clothesID = 12,
                                                .modelID = 13,
                                                .soldierFlag = 64,
                                                .hpcap = 16,
                                                .master = 'a',
                                                .sp = 17}));
}

TEST_F(Records, CardListLeavesOutHandsAndTheDead) {
    // Guard goes to the hand and b dies, which leaves strike of a and the side's rally as the two
    // cards to list.
    player.skillImps.add(a.skillImps[1]);
    b.hp = 0;
    // One round has passed, so an initCD of 3 leaves 2 rounds to wait and one of 5 leaves 4.
    combat.combatRound = 1;
    // Id, config id, rounds until it is ready, fighter.
    EXPECT_EQ(text(NewTeamSkillAck(combat, side).skills),
              text(std::vector<NFMsg::MsgShowSkill>{{a.skillImps[0]->id, 51, 2, 'a'},
                                                    {player.teamSkillImps[0]->id, 53, 4, 0}}));
}

TEST_F(Records, StatsAreThoseWithANameAndAValue) {
    // These five hold a value and must still be missing from the list, which shows that having a
    // value isn't enough.
    for (int32_t nameless : {16, 18, 41, 54, 59}) a.propertySet[PropertyType{nameless}] = 7;
    // A negative value is left out like an absent one, while the 8 set below appears as stat 75.
    // The other four entries come with the board's fighter.
    a.propertySet[PropertyType::Dodge] = -7;
    a.propertySet[PropertyType::ShuShiDefenseRate] = 8;
    EXPECT_EQ(text(NewKorSoldierPropertyAck(combat, a).properts), " 1 1000; 3 100; 5 1; 10 1; 75 8;");
}

TEST_F(Records, StatisticsSkipClonesAndVerificationAllButHeroes) {
    a.configID = 1, a.causeDamage = 10, a.bearDamage = 20, a.healDamage = 30;
    KorSoldier &clone = combat.NewSoldier(player), &gone = combat.NewSoldier(player);
    // A master is what marks a clone. It is put in both lists of the side, so it has to be skipped
    // in each, while the other fighter in utilsSoldiers is still counted.
    clone.Master = &a;
    gone.configID = 3;
    b.configID = 2, b.soldierType = SoldierType::mob;
    side.soldiers.add(&clone);
    side.utilsSoldiers.add(&gone), side.utilsSoldiers.add(&clone);
    // Config id and soldier type come first, then damage caused, damage borne and healing.
    EXPECT_EQ(text(NewMsgTeamSettlementInfo(side).infos), " 1 0 10 20 30; 2 1 0 0 0; 3 0 0 0 0;");

    side.soldiers.remove(&clone);
    // The rate counts in ten-thousandths: 1000 with a rate of 2500 is 1000 * 1.25, the 1250 that
    // ends the partner's record.
    a.propertySet = {{PropertyType::MaxHp, 1000},
                     {PropertyType::MaxHpRate, 2500},
                     {PropertyType::PhysicalAttack, 300},
                     {PropertyType::PhysicalDefense, 200},
                     {PropertyType::MagicDefense, 100}};
    // A dead enemy is still reported, with its 0 hp. Fighter b is a mob on the player's side and
    // appears in neither list.
    enemy.hp = 0;
    NFMsg::MsgComabtVerification report = GetVerification(combat, 1, 77);
    EXPECT_EQ(report.randomSeed, 77);
    EXPECT_EQ(text(report.partners), " 97 300 200 100 1250;");
    EXPECT_EQ(text(report.mobs), " 65 0;");
}

TEST_F(Records, DamageCarriesEveryChange) {
    KorBuffImpact *ofSide = buff(side, 1), *ofFighter = buff(a, 2);
    KorDamage& damage = board.info().add(nullptr);
    // A damage with nothing set must add nothing of its own, such as an id for a missing fighter.
    EXPECT_EQ(wire::encode(NewMsgKorDamage(damage)), wire::encode(NFMsg::MsgKorDamage{}));

    damage.targeter = &a, damage.attacker = &enemy;
    damage.hp = -1, damage.damageFlag = 2, damage.damageFlag2 = 3, damage.helpParam = 4, damage.helpParam2 = 5;
    damage.buffs().add({ofSide, 1}), damage.buffs().add({ofFighter, -2});
    damage.attrs().add({Korvane::AttributeName::mp, &player, 3});
    // A change without a player is sent with -1 as its owner, where the one above has the player's
    // id, 1.
    damage.attrs().add({Korvane::AttributeName::mp, nullptr, 4});
    damage.maps().add({1, KorMapGirdType::ice, KorMapBombGirdType::maifubomb, 8, &enemy, 2});
    // A cell that has become empty is told here, though a snapshot leaves such cells out: the
    // client has to learn that something went away.
    damage.maps().add({2, KorMapGirdType::none, KorMapBombGirdType::none, 0, nullptr, 0});
    damage.mapRound().add({6, 1});
    damage.changes().add({KorPropertyType::maxHP, 900});
    damage.addCard().add(a.skillImps[0]);
    damage.cardchanges().add(player.teamSkillImps[0]);
    auto card = [](const KorSkillImpact* c, int64_t owner) { return NFMsg::MsgKorSkill{c->id, c->ConfigID(), owner}; };
    EXPECT_EQ(wire::encode(NewMsgKorDamage(damage)),
              wire::encode(NFMsg::MsgKorDamage{.targeter = 'a',
                                               .attacker = 'A',
                                               .hp = -1,
                                               .damageFlag = 2,
                                               .helpParam = 4,
                                               .buffs = {{ofSide->id, buffId, 1, 1}, {ofFighter->id, buffId, -2, 0}},
                                               .attrs = {{83, 3, 1}, {83, 4, -1}},
                                               .maps = {{1, 7, 8, 'A', 2, 1}, {2, 0, 0, 0, 0, 0}},
                                               .changes = {{3, 900}},
                                               .cards = {card(a.skillImps[0], 'a')},
                                               .cardchanges = {card(player.teamSkillImps[0], 0)},
                                               .damageFlag2 = 3,
                                               .mapRound = {{6, 1}},
                                               .helpParam2 = 5}));
}

TEST_F(Records, ActionsHaveRulesOfTheirOwn) {
    KorBaseInfo& info = board.info();
    a.dir = b.dir = 3;
    List<XyNode> way(combat.memory());
    // The expected paths belong to ways of 0, 1, 2, 3 and 4 nodes. Both ends are dropped, so up to
    // two nodes nothing is left, three leave the middle one, and four leave " 1 2".
    for (const char* between : {"", "", "", " 1", " 1 2"}) {
        EXPECT_EQ(text(NewMsgKorAction(info.act<KorActionMove>(&a, 9, KorMoveFlag::jump, way)).move->path), between);
        way.add({way.size(), 2});
    }

    // Who steps in for another keeps facing as it does.
    EXPECT_EQ(NewMsgKorAction(info.act<KorActionAbility>(&a, &b, a.abilityImps[0])).ability->soldierDir, -1);
    // Without an ability the fighter's own direction is sent.
    EXPECT_EQ(NewMsgKorAction(info.act<KorActionAbility>(&a, &b, nullptr)).ability->soldierDir, 3);

    KorActionAttack& attack = info.act<KorActionAttack>(&a, &enemy, a.skillImps[0], 7);
    attack.protecter = &b, attack.count = 2;
    attack.effectShowPos.add(4), attack.effectShowPos.add(5);
    NFMsg::MsgActionAttack shown{.soldier = 'a',
                                 .soldierDir = 3,
                                 .targeter = 'A',
                                 .skillId = a.skillImps[0]->id,
                                 .skillCfgId = 51,
                                 .count = 2,
                                 .effectReleasePos = {4, 5},
                                 .effectID = 7,
                                 .protector = 'b'};
    EXPECT_EQ(wire::encode(*NewMsgKorAction(attack).attack), wire::encode(shown));
    // A skillCfgID set on the action takes the place of the card's 51, while skillId still names
    // the card. The expected record changes in the same statement, so the comparison can be
    // repeated.
    attack.skillCfgID = shown.skillCfgId = 99;
    EXPECT_EQ(wire::encode(*NewMsgKorAction(attack).attack), wire::encode(shown));
}

// Two fighters who strike back at each other for ever.
TEST_F(Records, EndlessNestingDoesNotFillTheMemory) {
    KorRoundInfo& step = combat.newRound(&a, KorRoundInfoType::actionRound);
    KorBaseInfo* info = &step;
    constexpr int levels = 250;
    // Each attack is made inside the one before it, so the chain is 250 levels deep with one
    // action on each.
    for (int i = 0; i < levels; ++i) info = &info->act<KorActionAttack>(&a, &enemy, nullptr).info;

    NFMsg::MsgKorRoundInfo record = NewMsgKorRoundInfo(step);
    // The bound is 2 MiB, about 8 KiB a level. A record that held its nested actions twice would
    // double with each level and go far beyond it.
    EXPECT_LT(wire::encode(record).size(), 2u << 20);
    int deep = 0;
    // Walks down the first action of each level until a list is empty; reaching 250 shows that the
    // chain was not cut short to save room.
    for (const auto* actions = &record.actions; !actions->empty(); actions = &actions->at(0).attack->actions) ++deep;
    EXPECT_EQ(deep, levels);
}

TEST(DamageFlags, ChangeOnlyTheirOwnBits) {
    // With 31 bits set, a change to any other bit shows in the result. Taking 1 away clears just
    // the lowest bit, the one of dodge.
    constexpr int32_t all = 0x7fffffff;
    EXPECT_FALSE(HasFlag(all - 1, KorDamageFlag::dodge));
    EXPECT_TRUE(HasFlag(all, KorDamageFlag::fanji));
    EXPECT_EQ(ClearFlag(all, KorDamageFlag::crit), all - 2);
    EXPECT_EQ(SetFlag(1, KorDamageFlag::crit), 3);
    // Starting from 0, only the bits of xishou are set, so this holds because noxishou is tested
    // on a bit that xishou sets.
    EXPECT_TRUE(HasFlag2(SetFlag2(0, KorDamageFlag2::xishou), KorDamageFlag2::noxishou));
    // 268435456 is 2 to the power of 28, a single bit, so clearing it is the same as subtracting
    // it.
    EXPECT_EQ(ClearFlag2(all, KorDamageFlag2::ice), all - 268435456);
}

}  // namespace
}  // namespace game
