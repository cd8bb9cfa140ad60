// The run's model, and the rules that need no window.
#include "model/item/equip_item_info.h"
#include "model/rows.h"
#include "modes/mercenary/run/events/mercenary_event_b_window.h"
#include "modes/mercenary/run/gear/combine_choice.h"
#include "modes/mercenary/run/shop/hiring_rules.h"
#include "modes/mercenary/run/team/endless_choices.h"
#include "modes/mercenary/run/team/team_slots.h"
#include "modes/mercenary/run_fixture.h"
#include "player/team_manager.h"
#include "schema/tables/hero_rows.wire.h"
#include "schema/tables/pair_run_rows.wire.h"

namespace game {
namespace {

using testing::ElementsAre;

struct MercenaryRules : InARun {};

TEST_F(MercenaryRules, TakesOnlyTheAnswersOfItsOwnRun) {
    enter();
    receive(NFMsg::MercenaryAttrAck{78, int(AttributeName::hp), 1});
    receive(NFMsg::MercenaryPartnerDropAck{78, bram});
    receive(NFMsg::MercenaryCombatEndAck{.mercenaryId = 78, .unlock_skill = {106}});
    EXPECT_EQ(run.Hp(), 30);
    EXPECT_TRUE(run.GetPartner(bram));
    EXPECT_EQ(run.mercenaryID, 77);
    EXPECT_TRUE(run.IsUnlockSkill(106));  // what is unlocked holds for all runs
    EXPECT_FALSE(run.IsUnlockSkill(112));

    for (const int hp : {23, 23, 25}) receive(NFMsg::MercenaryAttrAck{77, int(AttributeName::hp), hp});
    EXPECT_EQ(run.subHp, 7);
    for (const int slot : {-1, 7, 2}) receive(NFMsg::MercenaryShopBuyAck{77, slot, 1});
    receive(NFMsg::MercenaryShopBuyAck{77, 3, 0});
    EXPECT_THAT(run.ShopOffers(), ElementsAre(0, archer, 0, mage, 1011));
}

TEST_F(MercenaryRules, AnEndlessRunHasItsOwnNameLevelsAndEnemies) {
    told.isEndless = 1;
    told.endless_level = 3;
    told.star_property = 312;
    enter();
    using Score = MercenaryInfinityScoreData;
    EXPECT_EQ(run.EndlessHard, 6);
    EXPECT_THAT(run.GetEndlessMobProperty(),
                ElementsAre(row<Score>(3)->propertyAtk, row<Score>(1)->propertyHp, row<Score>(2)->propertyDef));
    EXPECT_EQ(run.GetMercenaryName(), "Mercenary Run (Endless 3)");
    EXPECT_EQ(run.GetMercenaryName(row<MercenaryData>(3)), "Mercenary Run (Hard)");
    EXPECT_FALSE(run.IsPartnerMaxLevel(3));

    const struct {
        int round, passed, items;
        bool asks;
    } cases[] = {{3, 5, 0, true},   {3, 4, 0, false},  {12, 20, 0, false}, {7, 0, 1, true},
                 {15, 0, 1, false}, {14, 0, 1, false}, {8, 20, 1, false}};
    for (const auto& [round, passed, items, asks] : cases) {
        run.SetTeamAttribute(AttributeName::round, round);
        TeamManager::Instance->SetTeamAttribute(AttributeName::mercenary_endless_level, passed);
        run.AddItem({.id = EndlessItem::victory, .configID = EndlessItem::victory, .num = items});
        EXPECT_EQ(MercenarySkipWindow::HasChoice(), asks) << "round " << round << ", level " << passed;
    }
}

TEST_F(MercenaryRules, SaysWhyAHeroCannotBeHired) {
    using enum HireRefusal;
    told.isEndless = 1;  // where the third level takes two contracts
    enter();
    const PartnerData& offer = *row<PartnerData>(bram);
    const struct {
        int level, held, coin, room;
        HireRefusal refusal;
    } cases[] = {{1, 0, 2, 7, None},
                 {1, 0, 1, 7, NoCoin},
                 {4, 0, 9, 7, HighestLevel},
                 {3, 2, 9, 7, EnoughContracts},
                 {3, 0, 9, 0, ContractBagIsFull},
                 {3, 1, 9, 0, None}};
    for (const auto& [level, held, coin, room, refusal] : cases) {
        run.GetPartner(bram)->SetLevel(level);
        run.AddItem({.id = 5, .configID = offer.partnerContract, .num = held});
        run.SetTeamAttribute(AttributeName::mercenary_coin, coin);
        run.SetTeamAttribute(AttributeName::partner_cap, room);
        EXPECT_EQ(RefusalToHire(run, offer), refusal) << "level " << level << ", contracts " << held;
    }

    for (int config = 1002; config <= 1010; ++config)
        run.AddPartner(sample::makeHero(config, config, 1, 1), PartnerPlace::mercenary);
    EXPECT_EQ(RefusalToHire(run, *row<PartnerData>(1011)), TeamIsFull);
    EXPECT_EQ(RefusalToHire(run, *row<PartnerData>(archer)), None);
}

TEST_F(MercenaryRules, ARecipeTakesLoosePiecesAndWaitsForWornOnes) {
    constexpr int tooth = 38005, hat = 38003;
    hire(archer);
    told.equips = {{1, 5, tooth, bram}, {2, 0, tooth}, {3, 0, tooth}, {4, 3, hat, archer}};
    enter();
    const EquipRecipe necklace{3805, 38015, {tooth, tooth, hat}};
    CombineChoice choice;
    choice.Fill(necklace, run, run.GetEquip(1));
    EXPECT_THAT(choice.Ids(), ElementsAre(1, 2));
    EXPECT_FALSE(choice.Matches());
    EXPECT_FALSE(choice.Add(run.GetEquip(2)));
    EXPECT_TRUE(choice.Add(run.GetEquip(4)));
    EXPECT_TRUE(choice.Matches());

    choice.Fill(necklace, run);
    choice.Add(run.GetEquip(1));  // three pieces, but not the right ones
    EXPECT_FALSE(choice.Matches());
    choice.Fill({1, 38015, {tooth, tooth}}, run, run.GetEquip(4));  // it has no use for the hat
    EXPECT_THAT(choice.Ids(), ElementsAre(2, 3));
}

TEST_F(MercenaryRules, HeroesKeepTheirSlotsAndAFullTeamHasRoomForAnExchange) {
    std::vector<PartnerPtr> heroes;
    for (int config = 1001; config <= 1010; ++config) heroes.push_back(PartnerInfo::NewPartnerInfo(config, config));
    TeamSlots slots;
    heroes[5]->SetFormation(3);
    slots.Update(heroes);
    slots.Sort();
    const std::vector<PartnerPtr> before = slots.Padded();
    EXPECT_EQ(before[0], heroes[5]);
    EXPECT_EQ(slots.NeighbourOf(*before[0]), before[1]);
    EXPECT_EQ(slots.NeighbourOf(*before[4]), before[3]);

    heroes[5] = PartnerInfo::NewPartnerInfo(1011, 1011);
    slots.Update(heroes);
    EXPECT_EQ(slots.Padded().front(), before[1]);
    EXPECT_EQ(slots.Padded().back(), heroes[5]);
    slots.Update({});
    EXPECT_EQ(slots.Padded(), std::vector<PartnerPtr>(10));
}

TEST(MercenaryReels, ShowThePrizeAsOftenAsTheServerSays) {
    EXPECT_THAT(ReelStops(TreasurePrize::Gold, 1, 0), ElementsAre(-120, 0, -240));
    EXPECT_THAT(ReelStops(TreasurePrize::Gcoin, 2, 1), ElementsAre(-240, -240, -120));
    EXPECT_THAT(ReelStops(TreasurePrize::Money, 3, 0), ElementsAre(0, 0, 0));
}

}  // namespace
}  // namespace game
