#include "model/formation/lineup_info.h"

#include "hero_world.h"
#include "model/formation/formation_info.h"
#include "schema/lineup_rules.h"

namespace game {
namespace {

struct Lineup : HeroWorld {
    Lineup() {
        texts({{.id = 1, .data = "{Count} {Career}: {PhysicalAttack}%, {buff2_Property}"},
               {.id = 2, .data = "Knights"},
               {.id = 3, .data = "{intParam}{+}{Speed}"},
               {.id = 4, .data = "speed"}});
        rows<LineupData>({{.id = 1, .nameLid = 2, .maxLevel = 8, .needCount = "2,4,6", .upDesLid = "3"},
                          {.id = 105, .maxLevel = 1, .only = 1},
                          {.id = 2, .maxLevel = 1}});
        rows<LineupPropertyData>({{.id = 101, .buffID = "11,12", .desLid = 1},
                                  {.id = 102, .buffID = "12,12"},
                                  {.id = 106, .buffFir = "13"},
                                  {.id = 108, .buffFir = "0,13", .buffSec = "12,0", .buffThr = "11,11"},
                                  {.id = 201},
                                  {.id = 10501}});
        rows<BuffData>({{.id = 11, .buffParam = 13, .propertyParam = 1},
                        {.id = 12, .propertyParam = 2},
                        {.id = 13, .intParam = 7, .propertyParam = 3}});
        rows<PropertyData>({stats(1, {{PropertyType::PhysicalAttack, 500}}),
                            stats(2, {{PropertyType::PhysicalAttack, 800}}), stats(3, {{PropertyType::Speed, -50}})});
        rows<PropertyNameData>({{.property = "PhysicalAttack", .perRate = 100},
                                {.property = "Speed", .nameLid = 4, .perRate = 10, .isRateProperty = 1}});
        load();
    }
};

TEST_F(Lineup, GradesCountHeroes) {
    const struct {
        int id, count;
        bool ignoreOnlyDevil;
        int grade, linecount;
    } cases[] = {{1, 1, false, -1, 77}, {1, 3, false, 0, 2},     {1, 5, false, 1, 4},  {1, 9, false, 2, 6},
                 {105, 1, false, 0, 1}, {105, 2, false, -1, 77}, {105, 2, true, 0, 2}, {2, 2, true, -1, 77}};
    for (const auto& one : cases) {
        int linecount = 77;
        EXPECT_EQ(LineupInfo::NewLineupInfo(one.id, 1)->GetGrade(one.count, linecount, one.ignoreOnlyDevil), one.grade);
        EXPECT_EQ(linecount, one.linecount) << one.id << " with " << one.count;
    }
}

TEST_F(Lineup, LevelsAddBuffsAndSayWhat) {
    const LineupPtr first = LineupInfo::NewLineupInfo(1, -3);
    EXPECT_EQ(first->Level(), 1);
    EXPECT_EQ(first->GetBuffIDSetByGrade(1), 12);
    EXPECT_EQ(first->GetBuffIDSetByGrade(-1) + first->GetBuffIDSetByGrade(2), 0);
    EXPECT_TRUE(GetUpBuffIDsByGrade(*first->Rows().level, 0).empty());
    EXPECT_EQ(first->GetPropertyDes(0, false, "[c]", "[d]"), "[d]2[-] [d]Knights[-]: [c]5[-]%, [d]speed [c]-5%[-][-]");
    EXPECT_EQ(first->GetPropertyDes(0, true, "", "").substr(0, 30), "2 Knights: [016b06]5(+3)[-]%, ");
    EXPECT_EQ(first->GetUpPropertyDes(1, false, "", "", 0), "7+-5");
    const LineupPtr last = LineupInfo::NewLineupInfo(1, 99);
    EXPECT_EQ(last->Level(), 8);
    EXPECT_EQ(GetUpBuffIDsByGrade(*last->Rows().level, 0), (std::vector{12, 11}));
}

TEST_F(Lineup, FormationsHoldTenAndSendHeroesToTheirCells) {
    rows<PartnerData>({{.id = 1001}});
    load();
    const engine::LogCapture noModel;
    heroes = {PartnerInfo::NewPartnerInfo(3, 1001)};
    NFMsg::MsgFormation msg{.idx = 2, .name = "wall"};
    for (int i = 0; i < 12; ++i) msg.pos.push_back({.pos = i, .partnerid = i});
    const FormationInfo formation(msg);
    EXPECT_EQ(formation.mListPos.size(), 10u);
    EXPECT_EQ(formation.GetMsg().idx, 2);
    EXPECT_EQ(formation.GetPartners(), heroes);
    EXPECT_EQ(heroes[0]->Formation(), 3);
    EXPECT_EQ(FormationInfo::cell(4, 3), 19);
}

}  // namespace
}  // namespace game
