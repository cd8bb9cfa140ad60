// Heroes, what they wear, what lies in the bag, and what the player has saved.
#include "content/language_manager.h"
#include "core/generator_type.h"
#include "model/formation/formation_info.h"
#include "model/formation/lineup_info.h"
#include "model/hero/partner_info.h"
#include "model/item/equip_item_info.h"
#include "model/item/rune_item_info.h"
#include "model/skill/skill_info.h"
#include "player/partner_returns.h"
#include "player/rune_sets.h"
#include "player/rune_store.h"
#include "player/store.h"
#include "schema/bag.wire.h"
#include "schema/formation.wire.h"
#include "schema/gear.wire.h"
#include "schema/hero.wire.h"

namespace game {
namespace {

// Plays the server towards the player's store: acks go in through says(), and the tests read back
// heroes, equipment, runes, items, formations and skills, or listen to the store's actions. The
// fixture begins with heroes 1 and 2, and its helpers build the acks for gear, where partner 0
// means that nobody wears the piece. Much here rests on one rule: an ack with a known id changes
// the object that is there, and one with a new id adds an object.
constexpr int weapon = 4011, betterWeapon = 4012, runeItem = 5001;

struct Roster : Store {
    Roster() {
        says(NFMsg::LoadPartnerAck{
            .partners = {{.id = 1, .configID = 1001, .level = 10}, {.id = 2, .configID = 1002, .level = 20}}});
    }
    // The id must be in the store, for nothing checks the pointer before it is followed.
    PartnerInfo& hero(int id) { return *team.GetPartner(id); }
    // Sent again with the same id, this moves the piece to another hero instead of adding a second
    // one.
    void equip(std::int64_t id, int config, int slot, int partner) {
        says(
            NFMsg::EquipAck{.equip = NFMsg::MsgEquip{.id = id, .pos = slot, .configID = config, .partnerid = partner}});
    }
    // The ack says add even when the id is known, and then the rune only moves. Taking one away
    // needs an ack with add = false.
    void rune(std::int64_t id, int slot, int partner, int quality = 5) {
        says(NFMsg::RuneAck{
            .rune = NFMsg::MsgRune{.id = id, .config = runeItem, .type = slot, .partner = partner, .quality = quality},
            .add = true});
    }
};

TEST_F(Roster, HeroesStayTheSameObjects) {
    std::vector<std::string> story;
    team.actionPartnerChange.listen([&](const PartnerPtr& one, bool added) {
        story.push_back((added ? "came " : "went ") + std::to_string(one->id));
    });
    // Only stars go into the story, since the acks below carry other attributes too, such as the
    // level.
    team.actionPartnerAttributeChange.listen([&](PartnerInfo& one, AttributeName name, int old, int now) {
        if (name == AttributeName::star) story.push_back(engine::join(one.id, " star ", old, " ", now));
    });
    // This pointer keeps hero 1 alive after RemovePartner(), and its level of 11 at the end shows
    // that the ack changed this very object.
    const PartnerPtr first = team.GetPartner(1);
    says(NFMsg::PartnerAck{.partner = NFMsg::MsgPartner{.id = 1, .configID = 1001, .level = 11, .star = 2}});
    says(NFMsg::PartnerAck{.partner = NFMsg::MsgPartner{.id = 3, .configID = 1003, .level = 1, .star = 1}});
    says(NFMsg::PartnerAttrAck{.id = 3, .attr = int(AttributeName::star), .value = 4});
    {
        const engine::LogCapture log;
        // Hero 9 is unknown: the ack is logged and leaves no trace in the story.
        says(NFMsg::PartnerAttrAck{.id = 9, .attr = int(AttributeName::star), .value = 4});
        EXPECT_NE(log.text().find("Can not find the partnerid = 9"), std::string::npos);
    }
    team.RemovePartner(1);
    first->SetStar(5);  // nobody hears it any more
    EXPECT_EQ(first->Level(), 11);
    EXPECT_EQ(story, (std::vector<std::string>{"1 star 0 2", "came 3", "3 star 1 4", "went 1"}));
    EXPECT_TRUE(team.IsNewPartner(1003));
    ASSERT_EQ(team.GetPartnerList().size(), 2u);
    EXPECT_EQ(team.GetPartnerList()[0]->id, 2);
}

TEST_F(Roster, EachPieceOfEquipmentIsWornOnce) {
    const int bare = hero(1).GetProperty(PropertyType::PhysicalAttack);
    equip(10, weapon, 1, 1);
    const int armed = hero(1).GetProperty(PropertyType::PhysicalAttack);
    EXPECT_GT(armed, bare);

    // The same piece anew, now on another hero: the first one is bare again.
    equip(10, weapon, 1, 2);
    EXPECT_EQ(hero(1).GetProperty(PropertyType::PhysicalAttack), bare);
    EXPECT_FALSE(hero(1).GetEquip(1));
    EXPECT_EQ(team.GetEquip(10)->partnerInfo.get(), &hero(2));

    // PutEquip() takes piece 10 away from hero 2 by itself, so it is still worn once and the bag
    // stays empty.
    team.PutEquip(10, 1, 1);
    EXPECT_EQ(hero(1).GetProperty(PropertyType::PhysicalAttack), armed);
    EXPECT_TRUE(team.GetBagEquips().empty());
    // Piece 11 arrives in the bag and then takes slot 1, which sends piece 10 back to the bag.
    equip(11, betterWeapon, 1, 0);
    team.PutEquip(11, 1, 1);
    EXPECT_EQ(team.GetBagEquips(), std::vector{team.GetEquip(10)});

    // Whoever leaves takes nothing along.
    team.RemovePartner(1);
    EXPECT_EQ(team.GetBagEquips().size(), 2u);
    // This ack destroys the piece, whereas the hero's leaving only put it into the bag.
    says(NFMsg::RemoveEquipAck{.equip = 10});
    EXPECT_EQ(team.GetAllEquips().size(), 1u);
}

TEST_F(Roster, StacksTellHowMuchTheyChanged) {
    std::vector<int> changes;
    team.actionItemUpdate.listen([&](const ItemInfoPtr&, int amount) { changes.push_back(amount); });
    const auto stack = [this](int id, int count) {
        says(NFMsg::ItemAck{.item = NFMsg::MsgItem{.id = id, .configID = 15, .num = count}});
    };
    stack(1, 5);
    stack(2, 7);
    // 3 after 5 is a change of -2. The same count once more is no change, so nobody is told.
    stack(1, 3);
    stack(1, 3);
    EXPECT_EQ(team.GetItemCountByConfigID(15), 10);
    // With two stacks of one kind, the first one answers.
    EXPECT_EQ(team.GetItemByConfigID(15)->id, 1);
    // The emptied stack is reported as -1, although it held 3, and leaves the list. A count of 0
    // for the unknown stack 3 reports nothing.
    stack(1, 0);
    stack(3, 0);
    EXPECT_EQ(changes, (std::vector{5, 7, -2, -1}));
    EXPECT_EQ(team.GetItemCountByConfigID(15), 7);
    EXPECT_EQ(team.GetItemList().size(), 1u);
}

TEST_F(Roster, OnlyAListThatCameCanLeaveSomethingOut) {
    const auto stack = [](int id) { return NFMsg::MsgItem{.id = id, .configID = 15, .num = 5}; };
    // Goes through a reconnection with just the given lists, then counts the items, the equipment
    // and the runes that are left. The counts are taken after the end ack, which closes the
    // sign-in.
    const auto signsInAgain = [this](const auto&... lists) {
        EventGenerator::FireEvent(GeneratorType::ReConnectBegin);
        (says(lists), ...);
        says(NFMsg::LoadUserEndAck{});
        return std::tuple(team.GetItemList().size(), team.GetAllEquips().size(), team.runes->GetRuneList().size());
    };
    for (const int id : {1, 2}) says(NFMsg::ItemAck{.item = stack(id)}), equip(id, weapon, 1, id), rune(id, 1, id);
    // No list came at all, so nothing is dropped.
    EXPECT_EQ(signsInAgain(), std::tuple(2, 2, 2));
    // The two item lists count as one: item 1 is in neither and goes, item 2 stays and item 3 is
    // new. No equipment list came, so both pieces stay, while the empty rune list clears the
    // runes.
    EXPECT_EQ(signsInAgain(NFMsg::LoadItemAck{{stack(2)}}, NFMsg::LoadItemAck{{stack(3)}}, NFMsg::LoadRuneAck{}),
              std::tuple(2, 2, 0));
    EXPECT_FALSE(team.GetItem(1));
}

TEST_F(Roster, RunesCountForWhoeverWearsThem) {
    // Three runes make a suit here, even though the third has quality 4 and the others 5.
    for (int slot = 1; slot <= 3; ++slot) rune(slot, slot, 1, slot == 3 ? 4 : 5);
    EXPECT_EQ(team.runes->GetRunesByPartner(1).size(), 3u);
    EXPECT_EQ(team.runes->GetRuneByPartner(1, 2)->ID, 2);
    EXPECT_GT(team.runes->GetPartnerRuneSuitLevel(1).level1, 0);
    const int suited = hero(1).GetScore(), plain = hero(2).GetScore();
    // Rune 3 moves to hero 2, and the two left on hero 1 no longer make a suit. The list still has
    // 3 runes because the id was known.
    rune(3, 3, 2);
    EXPECT_LT(hero(1).GetScore(), suited);
    EXPECT_EQ(team.runes->GetPartnerRuneSuitLevel(1).level1, 0);
    EXPECT_GE(hero(2).GetScore(), plain);
    EXPECT_EQ(team.runes->GetRuneList().size(), 3u);

    const RunePtr blue = [this] {
        rune(4, 4, 0, 3);
        return team.runes->GetRune(4);
    }();
    EXPECT_EQ(RuneStore::GetRuneDecomposedItemInfo(*blue)->count, 24);
    std::vector<std::int64_t> rolled;
    team.runes->actionRuneReset.listen([&](const RunePtr& one, bool) { rolled.push_back(one->ID); });
    // Each id equals its config, so the listener's record tells which of the two resets was
    // announced.
    for (const int config : {int(runeItem), 999999}) {  // the other is no item
        const engine::LogCapture log;
        says(NFMsg::RuneResetAck{.rune = NFMsg::MsgRune{.id = config, .config = config}, .reset = true});
    }
    EXPECT_EQ(rolled, std::vector<std::int64_t>{runeItem});
    // The id alone is enough to take a rune away.
    says(NFMsg::RuneAck{.rune = NFMsg::MsgRune{.id = 3}, .add = false});
    EXPECT_TRUE(team.runes->GetRunesByPartner(2).empty());
}

TEST_F(Roster, RuneSetsGoByTheirIndex) {
    const auto indices = [this] {
        std::string all;
        for (const auto& set : team.runeSets->runeSetList()) all += std::to_string(set.index) + set.setName + " ";
        return all;
    };
    // A set that the server did not send is named by this text followed by its index.
    const auto name = [](int index) { return engine::join(LanguageManager::GetLanguage(65206), index); };
    // Index 11 is left out. Index 6 is kept without filling 4 and 5, but 1 and 3 get default sets,
    // so the list runs 1, 2, 3, 6 and not in the order of arrival.
    says(NFMsg::QueryRuneSetsAck{
        .sets = {{.index = 6, .setName = "six"}, {.index = 2, .runes = {7}, .setName = "two"}, {.index = 11}}});
    EXPECT_EQ(indices(), engine::join("1", name(1), " 2two 3", name(3), " 6six "));
    EXPECT_TRUE(team.runeSets->IsInRuneSet(7));

    int heard = 0;
    team.runeSets->actionRuneOperate.listen([&](const NFMsg::MsgRuneSet&) { ++heard; });
    // Set 6 is known and takes over rune 8. Set 4 is not in the list, so its ack changes nothing
    // and nobody hears of it.
    says(NFMsg::RuneSetOperateAck{.set = NFMsg::MsgRuneSet{.index = 6, .runes = {8}}});
    says(NFMsg::RuneSetOperateAck{.set = NFMsg::MsgRuneSet{.index = 4, .runes = {9}}});
    EXPECT_TRUE(team.runeSets->IsInRuneSet(8));
    EXPECT_FALSE(team.runeSets->IsInRuneSet(9));
    EXPECT_EQ(heard, 1);
}

TEST_F(Roster, FormationsGoByTheirIndexToo) {
    // Index 0 is not kept, while index 1 can be found although the server sent nothing for it.
    says(NFMsg::LoadFormationAck{.formations = {{.idx = 12, .name = "far"}, {.idx = 0, .name = "none"}}});
    says(NFMsg::FormationAck{
        .formation = NFMsg::MsgFormation{.idx = 12, .name = "farther", .pos = {{.pos = 3, .partnerid = 2}}}});
    EXPECT_EQ(team.GetFormationByIndex(12)->name, "farther");
    // Only place 3 is filled, and the result has no gaps for the others.
    EXPECT_EQ(team.GetCombatPartners(*team.GetFormationByIndex(12)), std::vector{team.GetPartner(2)});
    EXPECT_EQ(team.GetFormationByIndex(1)->name, "");
    EXPECT_FALSE(team.GetFormationByIndex(0));
    const auto count = int(team.GetAllFormationInfo().size());
    // This is two more than there are now, so the list has to grow up to index count + 2.
    team.SetArrayPosCount(count + 2);
    EXPECT_EQ(team.GetAllFormationInfo().back().index, count + 2);
}

TEST_F(Roster, SkillsAndLineupsAppearWhenAskedFor) {
    const auto skills = team.GetAllSkill();
    ASSERT_FALSE(skills.empty());
    const int id = skills[0]->ConfigID();
    // The skills are there before the server speaks of them; its list sets the level in the same
    // object.
    says(NFMsg::LoadSkillAck{.skills = {{.configID = id, .level = 3}}});
    EXPECT_EQ(skills[0]->Level(), 3);
    EXPECT_EQ(team.GetSkillInfo(id), skills[0]);

    int lineups = 0;
    team.actionLineupInfoUpdate.listen([&](const LineupPtr&) { ++lineups; });
    const int career = hero(1).Career();
    // The first call makes the lineup and tells the listener; the second gets the same object
    // without a notice.
    EXPECT_EQ(team.GetLineupInfo(career), team.GetLineupInfo(career));
    EXPECT_EQ(lineups, 1);
    for (const auto& [lineup, count] : team.GetAllLineups(team.GetPartnerList())) EXPECT_GT(count, 0) << lineup;
}

TEST_F(Roster, ADismissedHeroGivesBackWhatWasSpent) {
    PartnerInfo& one = hero(1);
    one.SetLevel(1);
    const auto exp = [&one](int value) {
        one.SetExp(value);
        return PartnerReturns::GetParnterFireLevel(one);
    };
    using Amounts = PartnerReturns::Amounts;
    // The amounts fit 5000 experience for item 17 and 1000 for item 15, the larger one first:
    // 16400 gives 3 x 5000, then 1 x 1000, and the last 400 are lost. So 999 gives nothing.
    EXPECT_EQ(exp(999), Amounts());
    EXPECT_EQ(exp(4999), (Amounts{{15, 4}}));
    EXPECT_EQ(exp(5999), (Amounts{{17, 1}}));
    EXPECT_EQ(exp(16400), (Amounts{{15, 1}, {17, 3}}));

    equip(10, weapon, 1, 1);
    equip(11, weapon, 1, 2);
    int gold = 0;
    // What the unforged weapon gives back is the measure for the forged one. The gold comes out
    // through the second argument.
    const Amounts none = PartnerReturns::GetParnterFireForge(one, gold);
    int forgeGold = 0;
    one.GetEquip(1)->UpdateForgeLevel(200);
    EXPECT_NE(PartnerReturns::GetParnterFireForge(one, forgeGold), none);
    EXPECT_GT(forgeGold, gold);
    EXPECT_FALSE(PartnerReturns::GetParnterFireMat(one).empty());
    // Unlike RemovePartner(), this destroys what hero 1 wears instead of moving it to the bag.
    // Piece 11 on hero 2 stays.
    team.returns->ClearPartnerEquip(1);
    EXPECT_EQ(team.GetAllEquips(), std::vector{team.GetEquip(11)});
}

TEST_F(Roster, AForgeHoldsTheNoticesForWhoShowsIt) {
    equip(10, weapon, 1, 1);
    // Declared before the subscription, so it outlives the listener that writes to it.
    engine::Subscription hold;
    const auto window = team.returns->actionPartnerForge.add([&hold](std::int64_t, int, bool) {
        // Notices are already held while the listener runs. It takes a hold of its own, which is
        // still in force when the ack has been dealt with.
        EXPECT_TRUE(GameNotice::StopNotice());
        hold = GameNotice::HoldNotices();
    });
    // The 305 in the ack makes forge level 3.
    says(NFMsg::PartnerEquipForgeAck{.partnerid = 1, .pos = 1, .success = true, .level = 305});
    EXPECT_EQ(team.GetEquip(10)->ForgeLevel(), 3);
    EXPECT_TRUE(GameNotice::StopNotice());
    hold.end();
    EXPECT_FALSE(GameNotice::StopNotice());
}

}  // namespace
}  // namespace game
