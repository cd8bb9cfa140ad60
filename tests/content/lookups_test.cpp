// What the common look-ups make of the sample world.
#include <gtest/gtest.h>

#include "content/attribute_texts.h"
#include "content/battle_lookups.h"
#include "content/chat_text.h"
#include "content/hero_lookups.h"
#include "content/language_manager.h"
#include "content/time_texts.h"
#include "core/battle_type.h"
#include "schema/tables/battle_rows.wire.h"
#include "schema/tables/hero_rows.wire.h"
#include "schema/tables/item_rows.wire.h"
#include "support/client.h"

namespace game {

struct Lookups : testing::Test {
    Lookups() { client.loadContent(); }
    template <class Row> static Row row(int id) { return *LoaderManager::Instance->GetConfigData<Row>(id); }
    Client client;
};

TEST_F(Lookups, TimesAreShortTexts) {
    using namespace GameUtils;
    const struct {
        int seconds;
        const char *shop, *format, *complete, *complete2, *lasting, *day, *simple;
    } cases[] = {
        {5, "00:05", "5s", "1m", "1m", "1h", "1h", "00:00:05"},
        {65, "01:05", "1m", "1m", "1m", "1h", "1h", "00:01:05"},
        {3599, "59:59", "59m", "59m", "59m", "1h", "1h", "00:59:59"},
        {3600, "1h 1m", "1h", "1h 1m", "1h", "1h", "1h", "01:00:00"},
        {7260, "2h 1m", "2h 1m", "2h 1m", "2h", "2h", "2h", "02:01:00"},
        {86400, "1d", "24h", "24h 1m", "24h", "1d 1h", "1d", "24:00:00"},
        {180000, "2d 2h", "50h", "50h 1m", "50h", "2d 2h", "2d", "50:00:00"},
    };
    for (const auto& one : cases) {
        EXPECT_EQ(GetShopTime(one.seconds), one.shop);
        EXPECT_EQ(GetFormatTime(one.seconds), one.format);
        EXPECT_EQ(GetCompleteTime(one.seconds), one.complete);
        EXPECT_EQ(GetCompleteTime2(one.seconds), one.complete2);
        EXPECT_EQ(GetLongTime(one.seconds), one.lasting);
        EXPECT_EQ(GetDayLongTime(one.seconds), one.day);
        EXPECT_EQ(GetSimpleTime(one.seconds), one.simple);
    }
}

TEST_F(Lookups, AttributesHaveIconsAndNames) {
    EXPECT_EQ(GameUtils::GetAttributeIcon(AttributeName::gold), "daoju-jinbi");
    EXPECT_EQ(GameUtils::GetAttributeName(AttributeName::gold), "Gold");
    EXPECT_EQ(GameUtils::GetAttributeName(AttributeName::kingdom_prestige), "Weekly Prestige");
    EXPECT_EQ(GameUtils::GetAttributeName(AttributeName::peak_coin), "peak_coin");
    EXPECT_EQ(GameUtils::GetAttributeName(AttributeName(40)), "40");
    EXPECT_EQ(GameUtils::GetAttributeIcon(AttributeName::peak_coin), "");
    EXPECT_EQ(GameUtils::GetAttributeDes(AttributeName::g_coin), "g_coin");
}

TEST_F(Lookups, HeadsAndHeroes) {
    EXPECT_EQ(GameUtils::GetHeadIcon(0), GameUtils::GetHeadIcon(1));
    EXPECT_EQ(GameUtils::GetHeadIcon(5001), "w-" + GameUtils::GetModelIcon(5001));  // no such head, but such a model
    EXPECT_EQ(GameUtils::GetHeadIcon(999999), "");
    EXPECT_EQ(GameUtils::GetModelDataByIcon(2)->id, 1002);
    EXPECT_EQ(GameUtils::GetPartnerIconFrame(1004), "txk-3");
    EXPECT_EQ(GameUtils::GetPartnerName(999999), "");

    BagItemData card;
    card.partnerId = 1001;
    card.value = 1;
    EXPECT_EQ(GameUtils::GetDataString("partnerCard", card), GameUtils::GetPartnerName(1001));
    EXPECT_EQ(GameUtils::GetDataString("career", card), GameUtils::GetCareerRaceName(1));
    EXPECT_EQ(GameUtils::GetDataString("L_100", card), "Gold");
    EXPECT_EQ(GameUtils::GetDataString("L_x", card), "L_x");
}

TEST_F(Lookups, BondsWithHeroesOutsideTheGameDisappear) {
    const auto hasBond = [](int hero, int bond) {
        const std::vector<int> bonds = row<PartnerData>(hero).protectFates;
        return std::find(bonds.begin(), bonds.end(), bond) != bonds.end();
    };
    const PartnerFateData bond = row<PartnerFateData>(1);
    auto* ignored = const_cast<PartnerData*>(LoaderManager::Instance->GetConfigData<PartnerData>(bond.partnerList[0]));
    ASSERT_FALSE(ignored->protectFates.empty());
    const int gone = ignored->protectFates[0], other = row<PartnerFateData>(gone).partnerList[1];
    ASSERT_TRUE(hasBond(other, gone));
    ignored->ignore = 1;
    GameUtils::InitHeroLookups();
    EXPECT_FALSE(hasBond(other, gone));
    EXPECT_EQ(GameUtils::FindCardIDs(999999), nullptr);
    ASSERT_TRUE(GameUtils::FindCardIDs(1001));
    EXPECT_EQ(row<BagItemData>(GameUtils::FindCardIDs(1001)->at(0)).partnerId, 1001);
}

TEST_F(Lookups, ABattleIsShownByItsBossOrItsMostFrequentModel) {
    const auto head = [](std::vector<int> mobs, BattleType type = BattleType::adventure) {
        CombatData combat;
        combat.battleType = int(type);
        for (const int mob : mobs) combat.ProtectMobs.push_back({1, mob});
        return GameUtils::GetHeadIcon(combat);
    };
    int boss = 0;
    for (const MobData& mob : LoaderManager::Instance->GetAllConfigData<MobData>())
        if (mob.boss == 1) boss = mob.id;
    ASSERT_NE(boss, 0);
    EXPECT_EQ(head({5001, 5001, boss}), row<MobData>(boss).modelID);
    EXPECT_EQ(head({5001, 5002, 5002, 999999}), row<MobData>(5002).modelID);
    const engine::LogCapture log;
    EXPECT_EQ(head({}), 0);
    EXPECT_EQ(log.count("_combatData = "), 1);

    CombatData nowhere;
    EXPECT_EQ(GameUtils::CombatScene(nowhere), "scene01");
    EXPECT_EQ(GameUtils::MapColCount(nowhere), 8);
}

TEST_F(Lookups, ChatLines) {
    using GameUtils::ChatParts;
    const struct {
        const char *json, *name;
        ChatParts parts;
    } lines[] = {
        {R"([{"Text":"hi"},{"Face":3}])", "Bram", {{"Text", "Bram"}, {"Text", "hi"}, {"Face", "3"}}},
        {"hello", "Bram: ", {{"Text", "Bram: hello"}}},
        {R"([{"Text":[["x"]]}])", "", {{"Text", "..."}}},
        {"[1]", "", {{"Text", "..."}}},
        {R"([{"Text":"\\ud83d \ud83d\ude00 \uDE00 \ud83d"}])", "", {{"Text", "\\ud83d 😀  "}}},
    };
    for (const auto& one : lines) EXPECT_EQ(GameUtils::ResolveJson(one.json, one.name), one.parts) << one.json;
    EXPECT_EQ(GameUtils::ResolveJson(std::string(1'000'000, 'a')), (ChatParts{{"Text", "..."}}));

    EXPECT_TRUE(GameUtils::IsMaskWord("an admin here"));
    EXPECT_FALSE(GameUtils::IsMaskWord("an a dmin"));
    EXPECT_EQ(GameUtils::ChangeMaskWord("good day & luck"), "good day & luck");
    EXPECT_EQ(GameUtils::ChangeMaskWord("I am ad min\u3000admin!"), "Iam**!");
}

}  // namespace game
