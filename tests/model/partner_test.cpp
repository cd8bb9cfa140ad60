#include "battle/engine/core/effect_ids.h"
#include "hero_world.h"
#include "model/hero/advancement.h"
#include "model/hero/awakening.h"
#include "model/hero/level_up_choice.h"
#include "model/item/equip_item_info.h"
#include "model/skill/ability_info.h"
#include "schema/hero.wire.h"
#include "schema/mercenary.wire.h"
#include "schema/pair_run.wire.h"

namespace game {
namespace {

struct Partner : HeroWorld {
    Partner() {
        rows<GameParamData>({{.id = 1, .maxLevel = 80}});
        rows<ModelData>({{.id = 5, .attackRange = 3, .moveRange = 2}, {.id = 6, .attackRange = 1}});
        rows<PartnerData>({{.id = 1001,
                            .modelID = 5,
                            .changeModelID = 6,
                            .quality = 2,
                            .equips = "50",
                            .abilitys = "1,2,3",
                            .upAbility = 4,
                            .upCost = "101,2;102,3",
                            .up2Ability = 5,
                            .up2Cost = "101,20",
                            .skills = "1",
                            .fates = "1",
                            .partnerContract = 90,
                            .levelUpReward = "1,1,1",
                            .starUpReward = "1,1"}});
        rows<PartnerUpData>({{.id = 1, .maxLevel = 60}, {.id = 3, .maxLevel = 80}});
        rows<PartnerLevelData>({{.id = 9, .exp = 900}, {.id = 10, .exp = 1000}, {.id = 11, .exp = 1100}});
        rows<PartnerStarData>({{.id = 2, .exp = 3}});
        rows<PartnerFateData>({{.id = 1, .partner = "1001"}});
        rows<PartnerFateRankData>({{.id = 101, .needItem = "90,2"}});
        rows<PartnerAwakeData>(
            {{.id = 100100, .type = 1, .configID = 6, .cost = "101,2", .needLevel = 10, .needGold = 5},
             {.id = 100104, .type = 2, .configID = 1}});
        rows<PartnerCardData>({{.id = 100101, .needCard = "7,8,9", .threeStarAbility = 6}});
        rows<PartnerClothesData>({{.id = 9, .modelID = 6}});
        std::vector<AbilityData> abilities;
        std::vector<AbilityRankData> ranks;
        for (int id = 1; id <= 7; ++id) {
            abilities.push_back({.id = id, .maxLevel = 5});
            for (int level = 1; level <= 5; ++level)
                ranks.push_back({.id = id * 100 + level, .needGold = 10 * level, .intParam = 1});
        }
        abilities[6].abilityType = int(AbilityType::AddAttackRange);
        rows(abilities);
        rows(ranks);
        rows<SkillData>({{.id = 1}});
        rows<SkillRankData>({{.id = 101}});
        rows<BagItemData>({{.id = 15, .value = 300},
                           {.id = 16, .value = 500},
                           {.id = 17, .value = 5000},
                           {.id = 50, .itemType = 1, .abilitys = "7,1", .nextCombin = 51},
                           {.id = 51, .itemType = 1, .bagCombin = 1},
                           {.id = 101, .itemType = 11},
                           {.id = 102, .itemType = 11},
                           {.id = 203, .itemType = 18, .value = 3, .quality = 2, .partnerId = 7},
                           {.id = 204, .itemType = 18, .value = 4, .quality = 2, .partnerId = 7},
                           {.id = 205, .itemType = 18, .value = 2, .quality = 3, .partnerId = 7}});
        rows<BagCombinData>({{.id = 1, .mats = "101,2", .needLevel = 5}});
        load();
        record = {.id = 7, .configID = 1001, .level = 10, .star = 1};
        hero = PartnerInfo::NewPartnerInfo(record);
        heroes = {hero};
    }
    int abilityLevel(int config) const {
        const AbilityPtr ability = hero->GetAbilityInfo(config);
        return ability ? ability->Level() : 0;
    }
    bool CanCombinItem(int item, int count) override { return item == 101 && count <= combinable; }
    ItemPtr GetOptionalItemByMat(const IItemInfo& material) const override {
        return packs && material.ConfigId() != 102 ? ItemInfo::NewItemInfo(16, packs) : nullptr;
    }
    NFMsg::MsgPartner record;
    PartnerPtr hero;
    int combinable = 0, packs = 0;
};

TEST_F(Partner, FollowsItsRecords) {
    hero->UpdateMsg({.id = 7,
                     .configID = 1001,
                     .level = 2045,
                     .exp = 3,
                     .star = 4,
                     .explore_team_count = 203,
                     .cloth = 9,
                     .awake_flag = 0b10001});
    EXPECT_EQ(hero->Level(), 45);
    EXPECT_EQ(hero->PartnerProgress(), 2);
    EXPECT_EQ(hero->ExploreTeam(), 2);
    EXPECT_EQ(hero->ExploreCount(), 3);
    EXPECT_EQ(hero->ModelID(), 6);
    EXPECT_EQ(abilityLevel(6), 1);
    EXPECT_EQ(hero->GetSkillInfoList(false).size(), 1u);
    EXPECT_EQ(hero->GetSkillInfoList(true).size(), 2u);
    EXPECT_EQ(abilityLevel(5), 0);  // a jump over a step grants nothing

    EXPECT_EQ(hero->VortalWarFormationDef(), -1);
    hero->SetVortalWarFormationDef(0);
    EXPECT_EQ(hero->GetPartnerAttribute(AttributeName::vortalwar_partner_array_def), 1);
    const engine::LogCapture log;
    EXPECT_FALSE(PartnerInfo::NewPartnerInfo(0, 9));
    hero->SetCloth(8);
    EXPECT_EQ(hero->ModelID(), 5);
    EXPECT_EQ(log.count("Can not find the PartnerData id = 9") + log.count("can not find PartnerCloth id = 8"), 2);
}

TEST_F(Partner, MayBelongToOthersOrToAMode) {
    const PartnerPtr lent = PartnerInfo::NewPartnerInfo(
        NFMsg::MsgFriendPartner{.id = 8, .configID = 1001, .level = 1061, .star = 3, .playerName = "Ann", .cloth = 9});
    EXPECT_TRUE(lent->IsFriend() && lent->canUse);
    EXPECT_EQ(lent->UpQualityIcon(), "jjpzk-02");
    EXPECT_EQ(lent->ModelID(), 6);

    const PartnerPtr rebuilt = PartnerInfo::NewPartnerInfo(
        NFMsg::MsgMercenaryParnter{.configID = 1001, .level = 4, .equips = {{.pos = 2, .configID = 50}}});
    EXPECT_EQ(rebuilt->GetEquip(2)->partnerInfo, rebuilt.get());

    const PartnerPtr paired = PartnerInfo::NewPartnerInfo(
        NFMsg::PmPartner{.id = 9, .configid = 1001, .abilityGirds = {{.index = 1, .level = 4}}, .level = 2});
    std::vector<std::pair<AttributeName, int>> heard;
    const auto subscription = paired->actionAttributeChange.add(
        [&](ActorInfo&, AttributeName name, int, int now) { heard.emplace_back(name, now); });
    paired->UpdatePmAbilityGird({.index = 2, .level = 5});
    EXPECT_EQ(paired->GetPmAbilityLevel(1) + paired->GetPmAbilityLevel(2), 9);
    EXPECT_EQ(heard, (std::vector{std::pair(AttributeName::hp, 2)}));
}

TEST_F(Partner, LearnsWithItsAdvancementsAndAwakenings) {
    record.level = 60;
    hero->UpdateMsg(record);
    record.level = 1060;
    hero->UpdateMsg(record);
    EXPECT_EQ(abilityLevel(4), 1);
    record.level = 2070;
    hero->UpdateMsg(record);
    EXPECT_EQ(abilityLevel(5), 2);
    hero->SetAwakeFlag(0b10001);
    EXPECT_EQ(abilityLevel(6), 1);
}

TEST_F(Partner, AnnouncesEveryWrite) {
    std::vector<std::pair<int, int>> writes;
    const auto subscription = hero->actionAttributeChange.add(
        [&](ActorInfo&, AttributeName, int old, int now) { writes.emplace_back(old, now); });
    hero->SetStar(1);
    hero->SetStar(3);
    EXPECT_EQ(writes, (std::vector<std::pair<int, int>>{{1, 1}, {1, 3}}));
}

TEST_F(Partner, WearsEquipmentUntilItIsGone) {
    const EquipPtr first = EquipItemInfo::NewEquipItemInfo(50), second = EquipItemInfo::NewEquipItemInfo(50);
    int changes = 0;
    const auto subscription = hero->actionPartnerEquipChange.add([&](PartnerInfo&, int) { ++changes; });
    hero->SetEquip(first, 1);
    hero->SetEquip(first, 1);
    EXPECT_EQ(changes, 1);
    EXPECT_EQ(hero->AttackRange(), 4);
    EXPECT_EQ(hero->ChangeAttackRange(), 1);  // hand to hand
    hero->SetEquip(second, 1);
    EXPECT_FALSE(first->partnerInfo);
    hero->RemoveEquip(first, 1);
    EXPECT_EQ(hero->GetEquip(1), second);
    heroes.clear();
    hero = nullptr;
    EXPECT_FALSE(second->partnerInfo);
}

TEST_F(Partner, FullCardGroupsGrantAnAbility) {
    for (const auto& [grid, card] : std::map<int, int>{{0, 203}, {1, 205}, {2, 204}}) hero->SetPartnerCard(grid, card);
    EXPECT_EQ(abilityLevel(6), 2);
    const AbilityPtr ability = hero->GetAbilityInfo(6);
    hero->SetPartnerCard(1, 203);
    EXPECT_EQ(ability->Level(), 3);
    EXPECT_EQ(hero->GetAbilityInfo(6), ability);

    const struct {
        int star, bag;
        bool better;
    } cases[] = {{1, 204, false}, {2, 203, false}, {2, 204, true}, {2, 205, false}};
    for (const auto& one : cases) {
        hero->SetStar(one.star);
        bag = {{one.bag, 1}};
        EXPECT_EQ(hero->GetCardCanUpByGrid(0), one.better) << one.star << " " << one.bag;
    }
    hero->SetPartnerCard(0, 0);
    EXPECT_EQ(abilityLevel(6), 0);
    EXPECT_TRUE(hero->GetCardCanUpByGrid(0));
}

TEST_F(Partner, KnowsWhichStepsAreOpen) {
    const auto at = [this](int word, int star = 1) {
        hero->SetLevel(word);
        hero->SetPartnerProgress(word / 1000);
        hero->SetStar(star);
    };
    at(1060);
    EXPECT_EQ(hero->MaxLevel(), 60);  // step 1 has no row
    at(2080);
    EXPECT_FALSE(hero->CanProgress());
    GameParamData::Instance.maxLevel = 90;
    EXPECT_TRUE(hero->CanProgress());

    at(60);
    EXPECT_FALSE(hero->CanJJ());
    bag = {{101, 2}, {102, 3}};
    EXPECT_TRUE(hero->CanJJ());
    at(59);
    EXPECT_FALSE(hero->CanJJ());

    at(10);
    bag = {{15, 2}};
    EXPECT_FALSE(hero->GetLevelCanUp());
    bag = {{15, 2}, {16, 1}};
    EXPECT_TRUE(hero->GetLevelCanUp());
    level = 10;
    EXPECT_FALSE(hero->GetLevelCanUp());

    bag = {{90, 2}};
    EXPECT_FALSE(hero->CanStarUp());
    EXPECT_FALSE(hero->CanFateUp());
    mercenaryLevel = 3;
    EXPECT_TRUE(hero->CanFateUp());
    bag = {{90, 3}};
    EXPECT_TRUE(hero->CanStarUp());
    hero->playerName = "somebody";
    EXPECT_FALSE(hero->CanStarUp());
    hero->playerName = "";

    hero->UpdateAbility(1, 1);
    EXPECT_FALSE(hero->CanAbilityUp());
    gold = 10;
    EXPECT_TRUE(hero->CanAbilityUp());
    hero->UpdateAbilityMsg({.id = 77, .configID = 1, .level = 1});  // by which it is raised
    EXPECT_EQ(hero->GetAbilityInfo(1)->id, 77);

    const EquipPtr worn = EquipItemInfo::NewEquipItemInfo(50);
    bag = {{101, 1}};
    EXPECT_FALSE(hero->CanCombin(*worn));
    combinable = 1;
    EXPECT_TRUE(hero->CanCombin(*worn));
}

TEST_F(Partner, TakesEachGrowthRewardOnce) {
    using enum PartnerGrowRewardPageType;
    hero->SetLevel(30);
    hero->LvRewardStates = 1;  // nothing taken yet
    EXPECT_TRUE(hero->CanGetCertainGrowReward(PartnerGrowRewardPageType::level, 0));
    hero->UpdateRewardStates({.rewardType = 0, .adoptStates = 0b110});
    EXPECT_FALSE(hero->CanGetCertainGrowReward(PartnerGrowRewardPageType::level, 1));
    EXPECT_TRUE(hero->CanGetCertainGrowReward(PartnerGrowRewardPageType::level, 2));
    EXPECT_FALSE(hero->CanGetCertainGrowReward(PartnerGrowRewardPageType::level, 3));
    EXPECT_FALSE(hero->CanGetGrowRewardByType(star));
    hero->SetStar(2);
    EXPECT_TRUE(hero->CanGetGrowRewardByType(star));
}

TEST_F(Partner, AwakensInOrderAndForItsPrice) {
    gold = 4;
    bag = {{101, 1}};
    EXPECT_EQ(CanAwake(*hero, 100204), AwakeAnswer::no);
    EXPECT_EQ(CanAwake(*hero, 100100), AwakeAnswer::gold);
    gold = 5;
    EXPECT_EQ(CanAwake(*hero, 100100), AwakeAnswer::items);
    bag = {{101, 2}};
    EXPECT_EQ(CanAwake(*hero, 100100), AwakeAnswer::yes);
    EXPECT_EQ(CanAwake(*hero, 100104), AwakeAnswer::order);
    hero->SetAwakeFlag(0b10);
    EXPECT_EQ(CanAwake(*hero, 100104), AwakeAnswer::yes);
}

TEST_F(Partner, IsFedUpToTheNextLevelAtATime) {
    hero->SetExp(100);
    level = 12;
    bag = {{15, 2}, {16, 9}};
    LevelUpChoice choice(hero);
    EXPECT_TRUE(choice.AddItem(16));  // 900 are missing: two of 500
    LevelUpChoice::Reached reached = choice.GetPartnerLevelCount();
    EXPECT_EQ(reached.level, 11);
    EXPECT_EQ(reached.exp, 100);
    EXPECT_TRUE(choice.AddItem(15));  // both there are
    EXPECT_FALSE(choice.AddItem(15));
    EXPECT_TRUE(choice.SubItem(15));
    EXPECT_TRUE(choice.AddItem(16));
    reached = choice.GetPartnerLevelCount();
    EXPECT_EQ(reached.level, 12);
    EXPECT_TRUE(reached.isMaxLevel);
    EXPECT_EQ(reached.tooMuch, 300);
    EXPECT_FALSE(choice.AddItem(16));
    const std::vector<IntPair> sent = choice.Take();
    ASSERT_EQ(sent.size(), 2u);
    EXPECT_EQ(sent[0].second, 4);
    EXPECT_TRUE(choice.Take().empty());
}

TEST_F(Partner, AdvancesWithWhatPacksHold) {
    bag = {{101, 1}, {102, 1}};
    packs = 5;
    Advancement next(*hero);
    ASSERT_EQ(next.fromPacks.size(), 1u);
    EXPECT_EQ(next.fromPacks[0]->ConfigId(), 101);
    EXPECT_EQ(next.fromPacks[0]->Count(), 1);
    EXPECT_EQ(next.missing->ConfigId(), 101);
    bag[101] = 2;
    next = Advancement(*hero);
    EXPECT_TRUE(next.fromPacks.empty());
    EXPECT_EQ(next.missing->ConfigId(), 102);
    bag[102] = 3;
    EXPECT_FALSE(Advancement(*hero).missing);
}

}  // namespace
}  // namespace game
