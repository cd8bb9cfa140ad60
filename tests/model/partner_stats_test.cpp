#include "battle/engine/core/effect_ids.h"
#include "hero_world.h"
#include "model/item/equip_item_info.h"
#include "model/skill/ability_info.h"
#include "schema/tables/kingdom_rows.wire.h"
#include "schema/tables/pair_run_rows.wire.h"

namespace game {
namespace {

using enum PropertyType;

// Each source gives a power of ten, so that a sum tells where it comes from.
struct PartnerStats : HeroWorld {
    PartnerStats() {
        rows<ModelData>({{.id = 5, .attackRange = 1, .moveRange = 2, .career = 3}});
        rows<PartnerData>({{.id = 1001,
                            .modelID = 5,
                            .quality = 2,
                            .propertyID = 1,
                            .levelProperty = 2,
                            .pmPropertyID = 1,
                            .pmlevelProperty = 2,
                            .starProperty = "3,3",
                            .abilitys = "1,2,3",
                            .upProperty = 4,
                            .upScore = 4,
                            .up2Property = 4,
                            .up2Score = 40,
                            .up3Property = 4,
                            .up3Score = 400,
                            .skills = "1",
                            .fates = "1"}});
        rows<PropertyData>(
            {stats(1, {{MaxHp, 1}, {PhysicalAttack, 1000}}), stats(2, {{PhysicalDefense, 250}, {Speed, -7}}),
             stats(3, {{MaxHp, 10}}), stats(4, {{MaxHp, 100}}), stats(5, {{MaxHp, 1000}}), stats(6, {{MaxHp, 10'000}}),
             stats(7, {{MaxHp, 100'000}}), stats(8, {{MaxHp, 1'000'000}}), stats(9, {{MaxHp, 10'000'000}}),
             stats(10, {{MaxHp, 100'000'000}}), stats(11, {{PhysicalAttackRate, 2550}})});
        rows<PropertyNameData>(
            {{.property = "maxHp", .show = 1}, {.property = "Speed"}, {.property = "PhysicalDefense", .show = 2}});
        rows<PartnerFateData>({{.id = 1, .partner = "1001"}});
        rows<PartnerFateRankData>({{.id = 102, .propertyID = 5, .score = 5}});
        rows<BagItemData>({{.id = 50, .itemType = 1, .equipType = 1, .propertyID = 6, .abilitys = "4,1", .score = 6},
                           {.id = 60, .itemType = 18, .propertyID = 7, .value = 2, .score = 7},
                           {.id = 70, .itemType = 24, .value = 1}});
        rows<RuneData>({{.id = 1, .suitAbility = "1,1"}});
        rows<PartnerAwakeData>(
            {{.id = 100102, .configID = 8, .score = 8}, {.id = 100103, .type = 1, .configID = 3, .score = 80}});
        rows<KingdomTechRankData>({{.id = 30402, .property = 9, .score = 9}});
        rows<AbilityData>({{.id = 1},
                           {.id = 2, .abilityType = int(AbilityType::TurnProperty)},
                           {.id = 3, .abilityType = int(AbilityType::LongBao)},
                           {.id = 4}});
        rows<AbilityRankData>({{.id = 101, .propertyParam = 10, .score = 10},
                               {.id = 201, .propertyParam = 10, .score = 1},
                               {.id = 301, .propertyParam = 10},
                               {.id = 401, .propertyParam = 10}});
        rows<PartnerClothesData>({{.id = 9, .modelID = 5, .propertyID = 11}});
        rows<PartnerLevelData>({{.id = 31, .mercenaryUp = 500, .score = "0,1000"}, {.id = 30, .mercenaryUp = 900}});
        rows<PartnerStarData>({{.id = 3, .score = "0,2000"}});
        rows<PairMercenarySkillData>({{.id = 31, .attrLevel = 200}});
        rows<SkillData>({{.id = 1}});
        rows<SkillRankData>({{.id = 101, .score = 10'000}});
        load();
    }
    PartnerPtr hero(PartnerPlace place, int level = 1) {
        PartnerPtr made = PartnerInfo::NewPartnerInfo(7, 1001, place);
        made->SetLevel(level);
        return made;
    }
    static int hp(const PartnerPtr& hero) { return hero->GetProperty(MaxHp); }
};

TEST_F(PartnerStats, GrowWithTheLevel) {
    const struct {
        PartnerPlace place;
        int level, defense, speed;
    } cases[] = {
        {PartnerPlace::normal, 1, 0, 0},
        {PartnerPlace::normal, 4, 7, 0},
        {PartnerPlace::normal, 2031, 75, -2},
        {PartnerPlace::mercenary, 31, 2250, -63},
        {PartnerPlace::mercenary, 30, 0, 0},  // no row of level 29
        {PartnerPlace::pair_mercenary, 31, 500, -14},
    };
    for (const auto& one : cases) {
        const PartnerPtr grown = hero(one.place, one.level);
        EXPECT_EQ(grown->GetProperty(PhysicalDefense), one.defense) << one.level;
        EXPECT_EQ(grown->GetProperty(Speed), one.speed) << one.level;
    }
}

TEST_F(PartnerStats, ComeFromEverythingAHeroHas) {
    const PartnerPtr normal = hero(PartnerPlace::normal);
    EXPECT_EQ(hp(normal), 11);
    normal->SetStar(7);  // two stars have a row
    EXPECT_EQ(hp(normal), 21);
    normal->SetPartnerProgress(2);
    EXPECT_EQ(hp(normal), 221);
    fates[1]->PropertyLevel = 2;
    normal->SetEquip(std::make_shared<EquipItemInfo>(*LoaderManager::Instance->GetConfigData<BagItemData>(50)), 1);
    EXPECT_EQ(hp(normal), 11'221);
    normal->SetPartnerCard(0, 60);
    EXPECT_EQ(hp(normal), 111'221);
    normal->SetAwakeFlag(0b1100);
    EXPECT_EQ(hp(normal), 1'111'221);
    doors.kingdomTechLevels[304] = 2;
    normal->UpdatePropertyChange();
    EXPECT_EQ(hp(normal), 11'111'221);

    for (const int ability : {1, 2, 3}) normal->UpdateAbility(ability, 1);
    normal->UpdatePropertyChange();
    EXPECT_EQ(hp(normal), 111'111'221);
    EXPECT_EQ(normal->GetProperty(MaxHp, PropertyPart::pvp, PropertySetType::bianshen), 211'111'221);

    // A look counts in some battles only.
    normal->SetCloth(9);
    EXPECT_EQ(normal->GetProperty(PhysicalAttack), 1000);
    EXPECT_EQ(normal->GetProperty(PhysicalAttack, PropertyPart::pve), 1255);
    EXPECT_EQ(normal->GetProtectPropertySet(PropertyPart::pve).GetAttributeValue(PhysicalAttack), 125);

    normal->SetLevel(31);
    normal->SetStar(3);
    EXPECT_EQ(normal->GetScore(), 13'000 + 44 + 5 + 6 + 7 + 88 + 9 + 11);
}

TEST_F(PartnerStats, OfAShownKindLeaveOutItsAbilities) {
    const PartnerPtr shown = PartnerInfo::NewConfigPartner(1001, 2);
    EXPECT_TRUE(shown->GetAbilityInfo(1));
    EXPECT_EQ(hp(shown), 21);
    frame();
    EXPECT_EQ(hp(shown), 21);
}

TEST_F(PartnerStats, DependOnWhoseHeroItIs) {
    fates[1] = PartnerFateInfo::NewPartnerFateInfo(1);
    fates[1]->PropertyLevel = 2;
    const auto equipped = [this](PartnerPlace place) {
        const PartnerPtr made = hero(place);
        made->SetPartnerProgress(1);
        for (const int slot : {1, 2})
            made->SetEquip(std::make_shared<EquipItemInfo>(*LoaderManager::Instance->GetConfigData<BagItemData>(50)),
                           slot);
        return hp(made);
    };
    EXPECT_EQ(equipped(PartnerPlace::normal), 21'111);
    EXPECT_EQ(equipped(PartnerPlace::mercenary), 11'011);
    EXPECT_EQ(equipped(PartnerPlace::fungame), 20'111);
    EXPECT_EQ(equipped(PartnerPlace::pair_mercenary), 20'001);
    doors.isMercenaryRunEndless = true;
    EXPECT_EQ(equipped(PartnerPlace::mercenary), 10'001);
}

TEST_F(PartnerStats, RunesCountWithTheirSuit) {
    rows<RuneQualityData>({{.id = 5, .activeLevel = 1}, {.id = 2, .score = 50}});
    load();
    for (int type = 1; type <= 3; ++type)
        runes[7].push_back(RuneItemInfo::NewRuneItemInfo(
            {.id = type,
             .config = 70,
             .type = type,
             .partner = 7,
             .quality = 5,
             .property = {{.property = int(MaxHp), .value = 2}, {.property = int(MaxHp), .value = 3}},
             .score = 7}));
    const PartnerPtr normal = hero(PartnerPlace::normal);
    EXPECT_EQ(hp(normal), 11 + 3 * 5 + 100'000'000);
    normal->SetLevel(30);
    const engine::LogCapture log;
    EXPECT_EQ(normal->GetScore(), 10'000 + 3 * 7 + 3 * 50);  // no score for level 30 and star 1
    EXPECT_EQ(normal->GetScore(), 10'171);
    EXPECT_LE(log.count("PartnerLevelData"), 1) << log.text();
}

TEST_F(PartnerStats, AreAnnouncedOnceAFrame) {
    const PartnerPtr normal = hero(PartnerPlace::normal);
    std::vector<std::tuple<PropertyType, int, int>> changes;
    const auto subscription = normal->actionPropertyChange.add(
        [&](ActorInfo&, PropertyType kind, int old, int now) { changes.emplace_back(kind, old, now); });
    for (const int star : {2, 1, 2}) normal->SetStar(star);
    EXPECT_TRUE(changes.empty());
    frame();
    EXPECT_EQ(changes, (std::vector{std::tuple(MaxHp, 0, 21)}));
    changes.clear();
    for (const int star : {1, 2}) normal->SetStar(star);
    frame();
    EXPECT_TRUE(changes.empty());
    normal->SetLevel(31);
    frame();
    EXPECT_EQ(changes, (std::vector{std::tuple(PhysicalDefense, 0, 75)}));
}

}  // namespace
}  // namespace game
