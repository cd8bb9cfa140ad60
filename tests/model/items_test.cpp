#include "hero_world.h"
#include "model/item/equip_item_info.h"
#include "model/item/property_icon_info.h"
#include "model/item/reward_info.h"
#include "model/item/rune_suit.h"
#include "model/skill/ability_info.h"

namespace game {
namespace {

struct Items : HeroWorld {
    std::string list(const auto& icons) {
        std::string all;
        for (const auto& icon : icons) {
            const auto* item = dynamic_cast<const ItemInfo*>(icon.get());
            all += engine::join(all.empty() ? "" : " ", item ? std::to_string(item->ConfigId()) : icon->Icon(), "x",
                                icon->Count());
        }
        return all;
    }
};

TEST_F(Items, AreNamedFramedAndSortedByTheirKind) {
    texts({{.id = 1, .data = "{value} of {item}, {rune}"}, {.id = 2, .data = "Coal"}});
    const struct {
        int type;
        const char* frame;
        BagItemType tab;
        bool usable;
    } cases[] = {{9, "zbk-4", BagItemType::mat, false},          {12, "qiyue-k4", BagItemType::partner, false},
                 {13, "zbk-4", BagItemType::item, false},        {15, "zbk-4", BagItemType::item, true},
                 {18, "yp-k4", BagItemType::partnercard, false}, {23, "zbk-4", BagItemType::play, false},
                 {24, "zbbw-02", BagItemType::mat, false},       {26, "zbk-4", BagItemType::item, true},
                 {27, "zbk-4", BagItemType::mat, false}};
    std::vector<BagItemData> all{{.id = 1001, .nameLid = 2}};
    for (const auto& one : cases)
        all.push_back({.id = one.type,
                       .itemType = one.type,
                       .nameLid = 1,
                       .value = 1001,
                       .quality = 4,
                       .linkShop = "3,x,5",
                       .batchUse = 10});
    rows(all);
    load();
    for (const auto& one : cases) {
        const ItemInfoPtr item = ItemInfo::NewItemInfo(one.type, 3);
        item->runeType = 2;
        EXPECT_EQ(item->QualityIcon(), one.frame) << one.type;
        EXPECT_EQ(item->BagItemType(), one.tab) << one.type;
        EXPECT_EQ(item->CanUse(), one.usable) << one.type;
    }
    const ItemInfoPtr item = ItemInfo::NewItemInfo({.id = 5, .configID = 13, .num = 30});
    EXPECT_EQ(item->Name(), "1001 of Coal, rune");
    EXPECT_EQ(item->BatchUse(), 10);
    EXPECT_TRUE(item->HasLinkShop(5));
    EXPECT_EQ(ItemInfo::NewItemInfo(9, 1)->CommonType(), ComonIconInfoType::equip);
    EXPECT_EQ(PropertyIconInfo(AttributeName::money, 50).QualityIcon(), "item5");
    const engine::LogCapture log;
    EXPECT_FALSE(ItemInfo::NewItemInfo(7, 1));
    EXPECT_EQ(log.count("Can not find the itemid = 7"), 1);
}

TEST_F(Items, RewardsListEachThingOnce) {
    std::vector<BagItemData> all;
    for (const int id : {301, 302, 501, 502}) all.push_back({.id = id, .itemType = id < 500 ? 11 : 24});
    for (const int quality : {3, 5, 4})
        all.push_back({.id = 400 + quality, .itemType = 18, .quality = quality, .partnerId = 7});
    rows(all);
    rows<RewardData>(
        {{.id = 1, .teamexp = 5, .money = 50, .gold = 1000, .itemIds = "301,0,2;302,0,1;;9,0,1;301,0,3;302"},
         {.id = 2, .itemIds = "403,0,1;405,0,1;301,0,1;404,0,1", .runes = "501,0,3;501,0,5;502,0,2"}});
    load();
    const RewardPtr reward = RewardInfo::NewRewardInfo(1);
    EXPECT_EQ(list(reward->GetAwardItemList(2)), "daoju-zuanshix100 daoju-jinbix2000 301x10 302x2");
    EXPECT_EQ(list(reward->GetAwardItemList(5)), list(reward->GetAwardItemList(2)));
    EXPECT_EQ(list(reward->GetAwardItems()), "301x5 302x1");
    const RewardPtr drops = RewardInfo::NewRewardInfo(2);
    EXPECT_EQ(list(drops->GetAwardItemsRepeatCard()), "405x0 301x0 501x0 502x0");
    EXPECT_EQ(drops->GetRunes()[0]->RuneQuality(), 5);
}

TEST_F(Items, EquipmentGrowsWithItsLevels) {
    rows<BagItemData>(
        {{.id = 4, .itemType = 1, .equipType = 2, .propertyID = 1, .quality = 3, .abilitys = "1,2;9,1", .score = 1}});
    rows<AbilityData>({{.id = 1}});
    rows<AbilityRankData>({{.id = 102}});
    rows<PropertyData>({stats(1, {{PropertyType::Speed, 1}}), stats(2, {{PropertyType::Speed, 10}}),
                        stats(3, {{PropertyType::Speed, 100}})});
    rows<EquipData>({{.id = 200, .levelProperty = 2, .upProperty = 3, .levelScore = 7, .upScore = 7},
                     {.id = 205, .levelProperty = 2, .levelScore = 10},
                     {.id = 212, .upProperty = 3, .upScore = 100}});
    rows<EquipLevelData>({{.id = 6, .successRate = 40}});
    rows<EquipUpData>({{.id = 1, .maxLevel = 10}, {.id = 2, .maxLevel = 20, .needPlayerLevel = 30}});
    load();
    const engine::LogCapture missingAbility;
    const EquipPtr item = EquipItemInfo::NewEquipItemInfo({.id = 8, .pos = 3, .configID = 4, .level = 20512});
    EXPECT_EQ(item->FailCount(), 2);
    EXPECT_EQ(item->GetProperty().GetAttributeValue(PropertyType::Speed), 111);
    EXPECT_EQ(item->GetScore(), 111);
    EXPECT_EQ(item->ForgeRate(), 40);
    EXPECT_EQ(item->Abilitys().size(), 1u);
    item->UpdateForgeLevel(0);
    EXPECT_EQ(item->GetProperty().GetAttributeValue(PropertyType::Speed), 1);
    EXPECT_EQ(item->GetScore(), 1);
    item->SetForgeLevel(10);
    EXPECT_TRUE(item->IsMaxForge());
    EXPECT_FALSE(item->IsMaxUP());
    EXPECT_EQ(item->ForgeNextMaxLevel(), 20);
    EXPECT_EQ(item->UpNeedLevel(), 30);
}

TEST_F(Items, TheThirdAndTheSixthBestRuneSetASuit) {
    rows<BagItemData>({{.id = 70, .value = 1}});
    rows<RuneData>({{.id = 1, .suitAbility = "1,2"}});
    rows<RuneQualityData>({{.id = 1},
                           {.id = 2, .activeLevel = 2},
                           {.id = 3, .activeLevel = 3},
                           {.id = 4, .activeLevel = 4},
                           {.id = 5, .activeLevel = 5}});
    load();
    const auto worn = [](const std::vector<int>& qualities) {
        std::vector<RunePtr> all;
        for (const int quality : qualities)
            all.push_back(
                RuneItemInfo::NewRuneItemInfo({.config = 70, .type = int(all.size()) + 1, .quality = quality}));
        return all;
    };
    const struct {
        std::vector<int> qualities;
        int level1, level2, count;
    } cases[] = {{{5, 3}, 0, 0, 2}, {{4, 2, 3}, 2, 0, 3}, {{5, 5, 5, 4, 4, 2}, 5, 2, 6}, {{5, 4, 3, 2, 2, 0}, 3, 0, 5}};
    for (const auto& one : cases) {
        const RuneSuitLevel suit = GetRuneSuitLevel(worn(one.qualities));
        EXPECT_EQ(std::tuple(suit.level1, suit.level2, suit.count), std::tuple(one.level1, one.level2, one.count));
    }
    EXPECT_EQ(GetRuneSuitLevel(worn({5, 5, 2}), 3, 4).level1, 4);  // a better one in slot 3
    EXPECT_EQ(GetRuneSuitLevel(worn({5, 5}), 3, 4, 1).level1, 4);  // and where none was
    EXPECT_EQ(worn({0})[0]->QualityIcon(), "zbk-1");
}

}  // namespace
}  // namespace game
