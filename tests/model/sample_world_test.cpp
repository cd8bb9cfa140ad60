// The models on the sample world: every hero, item, skill, ability and lineup there can be made and described.
#include <gtest/gtest.h>

#include "content/loader_manager.h"
#include "engine/assets/temporary_folder.h"
#include "engine/base/log.h"
#include "model/formation/lineup_info.h"
#include "model/hero/partner_info.h"
#include "model/item/item_info.h"
#include "model/item/reward_info.h"
#include "model/skill/ability_info.h"
#include "model/skill/skill_info.h"
#include "sample/content.h"
#include "schema/tables/hero_rows.wire.h"
#include "schema/tables/item_rows.wire.h"
#include "schema/tables/lineup_rows.wire.h"
#include "schema/tables/skill_rows.wire.h"

namespace game {
namespace {

TEST(SampleWorld, HasAllThatItsModelsNeed) {
    const engine::TemporaryFolder folder;
    sample::useContent();
    LoaderManager& tables = *LoaderManager::Instance;
    const engine::LogCapture log;
    tables.LoadLoaclLanguage();
    ASSERT_TRUE(tables.StartLoadLanguage() && tables.StartLoadConfig());

    std::string all;
    for (const PartnerData& row : tables.GetAllConfigData<PartnerData>()) {
        const PartnerPtr hero = PartnerInfo::NewConfigPartner(row.id, 5);
        hero->SetLevel(3090);
        hero->SetPartnerProgress(3);
        hero->SetAwakeFlag(0xfff);
        EXPECT_GT(hero->MaxHp(), 0) << row.id;
        EXPECT_GT(hero->GetScore(), 0) << row.id;
        all += hero->Name();
        for (const SkillPtr& skill : hero->GetSkillInfoList(true)) all += skill->Name();
    }
    for (const BagItemData& row : tables.GetAllConfigData<BagItemData>()) {
        const ItemInfoPtr item = ItemInfo::NewItemInfo(row.id, 1);
        all += item->Name() + item->Des();
    }
    for (const AbilityData& row : tables.GetAllConfigData<AbilityData>())
        for (int level = 1; level <= row.maxLevel; ++level) {
            const AbilityPtr ability = AbilityInfo::NewAbilityInfo(row.id, level);
            all += ability->Name() + ability->Des();
        }
    for (const SkillData& row : tables.GetAllConfigData<SkillData>())
        for (int level = 1; level <= row.maxLevel; ++level) all += SkillInfo::NewSkillInfo(row.id, level)->Des();
    for (const LineupData& row : tables.GetAllConfigData<LineupData>())
        for (int level = 1; level <= row.maxLevel; ++level) {
            const LineupPtr lineup = LineupInfo::NewLineupInfo(row.id, level);
            for (int grade = 0; grade < lineup->propertyCount(); ++grade)
                all += lineup->GetPropertyDes(grade, true, "", "");
        }
    for (const RewardData& row : tables.GetAllConfigData<RewardData>())
        RewardInfo::NewRewardInfo(row.id)->GetAwardItems();
    EXPECT_EQ(log.count("error: ") + log.count("has no row"), 0) << log.text();
    EXPECT_EQ(all.find("can not find"), std::string::npos) << all.substr(all.find("can not find"), 200);
    EXPECT_EQ(all.find("Param"), std::string::npos) << all.substr(all.find("Param") - 20, 200);
}

}  // namespace
}  // namespace game
