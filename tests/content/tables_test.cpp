#include <gtest/gtest.h>

#include "content/cells.h"
#include "content/language_manager.h"
#include "content/loader_manager.h"
#include "made_packages.h"
#include "sample/content.h"
#include "schema/tables/client_rows.wire.h"
#include "schema/tables/hero_rows.wire.h"
#include "schema/tables/kingdom_rows.wire.h"
#include "schema/tables/mercenary_rows.wire.h"
#include "schema/tables/shop_rows.wire.h"

namespace game {
namespace {

LoaderManager& tables = *LoaderManager::Instance;

template <class Row> std::string package(const std::vector<Row>& rows) {
    const wire::Member member{"rows", &wire::listOf<Row>, 1, 0, wire::Kind::Record, true};
    return wire::encode(wire::Type{"", &member, 1, wire::dropUnknown, sizeof rows, false, nullptr, nullptr, nullptr},
                        &rows);
}

TEST(DesignTables, KeepTheFirstRowOfAKeyAndGoOnAfterABadCell) {
    MadePackages packages;
    packages.all["config/configpackage"] = {
        {"PartnerFateRankTable", package<PartnerFateRankData>({{.id = 5, .score = 1, .needItem = "3001,2;;7;3002,1"},
                                                               {.id = 3, .needItem = "3001,many"},
                                                               {.id = 5, .score = 2}})},
        {"PropertyNameTable", package<PropertyNameData>({{.property = "Hp", .nameLid = 8}})},
        {"GameParamTable", package<GameParamData>({{.id = 1, .freeTiliTime = "12,14;;7", .achLimitLid = "100,x,200"},
                                                   {.id = 2, .freeTiliTime = "7,9", .maxLevel = 80}})}};
    for (int pass = 0; pass < 2; ++pass) {
        const engine::LogCapture log;
        bool loaded = false;
        ASSERT_TRUE(tables.StartLoadConfig([&] { loaded = true; }));
        EXPECT_TRUE(loaded);
        EXPECT_EQ(log.count("_path = PartnerFateRankTable has repetid = 5"), 1);
        EXPECT_EQ(log.count("PartnerFateRankTable, row 3: \"many\""), 1);
        EXPECT_EQ(log.count("LoadTable: PartnerTable == NULL"), 1);

        const auto rows = tables.GetAllConfigData<PartnerFateRankData>();
        ASSERT_EQ(rows.size(), 2u);
        EXPECT_EQ(rows[0].id, 5);
        EXPECT_EQ(&rows[0], tables.GetConfigData<PartnerFateRankData>(5));
        ASSERT_EQ(rows[0].mListNeedItem.size(), 2u);
        EXPECT_EQ(rows[0].mListNeedItem[1].first, 3002);
        EXPECT_EQ(rows[1].id, 3);

        EXPECT_EQ(tables.GetStringConfigData<PropertyNameData>("Hp")->nameLid, 8);
        EXPECT_FALSE(tables.GetStringConfigData<PropertyNameData>("hp"));
        EXPECT_FALSE(tables.GetConfigData<PropertyNameData>(0));
        EXPECT_FALSE(tables.GetConfigData<PartnerData>(1));

        EXPECT_EQ(GameParamData::Instance.maxLevel, 80);  // the last row
        ASSERT_EQ(GameParamData::Instance.freeVpList.size(), 1u);
        EXPECT_EQ(GameParamData::Instance.freeVpList[0].second, 9);
        EXPECT_EQ(tables.GetConfigData<GameParamData>(1)->achLimitLids, (std::vector{100, 200}));

        // What was dropped is back after the next load.
        EXPECT_TRUE(tables.RemoveConfigData<PartnerFateRankData>());
        EXPECT_FALSE(tables.RemoveConfigData<PartnerFateRankData>());
        EXPECT_TRUE(tables.GetAllConfigData<PartnerFateRankData>().empty());
    }
    packages.all.clear();
    EXPECT_FALSE(tables.StartLoadConfig([] { FAIL(); }));
    EXPECT_FALSE(tables.GetConfigData<PartnerFateRankData>(5));
}

TEST(DesignTables, CellsWithMarksOfTheirOwn) {
    MadePackages packages;
    packages.all["config/configpackage"] = {
        {"KingdomMapPosTable", package<KingdomMapPosData>({{.id = 1001, .road = "1002|0;1003;1005|0|9"}})},
        {"MercenaryTable", package<MercenaryData>({{.id = 1, .extraCoin = "0/0/5/8/10"}})}};
    ASSERT_TRUE(tables.StartLoadConfig());
    const auto& roads = tables.GetConfigData<KingdomMapPosData>(1001)->roadList;
    ASSERT_EQ(roads.size(), 2u);
    EXPECT_EQ(roads[1].first, 1005);
    EXPECT_EQ(tables.GetConfigData<MercenaryData>(1)->extraCoinList, (std::vector{0, 0, 5, 8, 10}));

    using Pairs = std::vector<std::pair<std::string, std::string>>;
    EXPECT_EQ(textPairs("b|1&a|2&&c&b|3", '&', '|'), (Pairs{{"b", "3"}, {"a", "2"}}));
}

TEST(Texts, BuiltInOnesBeatThoseOfThePackage) {
    MadePackages packages;
    packages.all["language/english"] = {
        {"GameLanguageTable",
         package<GameLanguageData>({{.id = 1, .data = "{0} / {1}"}, {.id = 50, .data = "easy||hard"}})},
        {"Other", "x"}};
    GameSetting::LanguagePackage = LanguageType::English;
    tables.ClearLanguage();
    EXPECT_EQ(LanguageManager::GetLanguage(1), "can not find the language id = 1");
    ASSERT_TRUE(tables.StartLoadLanguage());
    EXPECT_EQ(LanguageManager::GetLanguage(0), "");
    EXPECT_EQ(LanguageManager::GetLanguage(1), "{0} / {1}");
    EXPECT_EQ(LanguageManager::GetLanguage(1, 3, "ten"), "3 / ten");
    EXPECT_EQ(LanguageManager::GetMercenaryHard(1), "easy");
    EXPECT_EQ(LanguageManager::GetMercenaryHard(3), "hard");
    EXPECT_EQ(LanguageManager::GetMercenaryHard(4) + LanguageManager::GetMercenaryHard(0), "");

    const engine::LogCapture log;
    packages.all["language/english"]["GameLanguageTable"] =
        package<GameLanguageData>({{.id = 1, .data = "late"}, {.id = 2}});
    ASSERT_TRUE(tables.StartLoadLanguage());
    EXPECT_EQ(LanguageManager::GetLanguage(1), "{0} / {1}");
    EXPECT_EQ(log.count("_path = GameLanguageTable has repetid = 1"), 1);
    EXPECT_TRUE(tables.GetConfigData<GameLanguageData>(2));
}

TEST(Texts, PlaceholdersAreFilledIn) {
    const struct {
        const char *text, *filled;
    } cases[] = {
        {"{0} of {1}, {0}", "a of b, a"},
        {"{{0}}", "{0}"},
        {"{0,3}|{0,-3}|", "  a|a  |"},
        {"missing {2}.", "missing ."},
        {"{0:D2}{1,2:", "a{1,2:"},
        {"{name} {", "{name} {"},
        {"{99999999999999999999}", "{99999999999999999999}"},
    };
    for (const auto& one : cases) EXPECT_EQ(LanguageManager::Format(one.text, {"a", "b"}), one.filled) << one.text;
}

TEST(Sample, TheWholeWorldLoadsWithoutAWord) {
    const engine::TemporaryFolder folder;
    sample::useContent();
    const engine::LogCapture log;
    tables.LoadLoaclLanguage();
    EXPECT_EQ(LanguageManager::GetLanguage(1000018), "Accept");
    ASSERT_TRUE(tables.StartLoadLanguage());
    ASSERT_TRUE(tables.StartLoadConfig());
    EXPECT_EQ(log.count("error: "), 0) << log.text();
    EXPECT_TRUE(tables.GetConfigData<PartnerData>(1016));
}

}  // namespace
}  // namespace game
