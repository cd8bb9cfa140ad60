#include "battle/engine/core/effect_ids.h"
#include "hero_world.h"
#include "model/hero/stat_texts.h"
#include "model/skill/ability_info.h"
#include "model/skill/buff_info.h"

namespace game {
namespace {

using enum PropertyType;

struct Descriptions : HeroWorld {
    // Text 1 is the one that is tried.
    void load(const char* text) {
        texts({{.id = 1, .data = text},
               {.id = 2, .data = "attack"},
               {.id = 3, .data = "crit"},
               {.id = 4, .data = "Burn"},
               {.id = 5, .data = "hurts {buff_Property}"},
               {.id = 6, .data = "harmful"},
               {.id = 953, .data = "for {0} round|for {0} rounds"}});
        HeroWorld::load();
    }
    Descriptions() {
        rows<PropertyNameData>({{.property = "PhysicalAttack", .nameLid = 2},
                                {.property = "Critical", .nameLid = 3, .perRate = 100, .isRateProperty = 1}});
        rows<PropertyData>({stats(1, {{PhysicalAttack, 100}, {Critical, 500}}), stats(2, {{PhysicalAttack, -50}}),
                            stats(3, {{Critical, 99}, {Speed, 1}, {PhysicalAttack, 1}})});
        rows<BuffData>({{.id = 11,
                         .negative = 1,
                         .rateParam = 8,
                         .buffParam = 12,
                         .roundParam = 3,
                         .propertyParam = 1,
                         .desLanID = 5,
                         .nameLanID = 4},
                        {.id = 12, .rateParam = 9, .roundParam = 1, .propertyParam = 2},
                        {.id = 13, .desLanID = 1}});
        rows<BuffLabelData>({{.id = 7, .nameLID = 4}, {.id = 1001, .nameLID = 6}});
        rows<SkillData>({{.id = 1, .desLID = 1}});
        rows<SkillRankData>({{.id = 101, .intParam = 30, .buffParam = 11, .propertyParam = 2}});
        rows<ModelData>({{.id = 5}});
        rows<PartnerData>({{.id = 1001, .modelID = 5}});
        rows<AbilityData>({{.id = 1, .desLID = 1},
                           {.id = 2, .abilityType = int(AbilityType::Assist), .assistAbilityID = 1},
                           {.id = 3, .abilityType = int(AbilityType::AbilityEx)}});
        rows<AbilityRankData>({{.id = 101, .probabilityParam = 80, .intParam = 10, .buffParam = 11, .propertyParam = 1},
                               {.id = 201, .intParam = 5, .buffParamEx = 12},
                               {.id = 301}});
        rows<AbilityRankExData>({{.id = 101, .probabilityParam = 30, .intParam = 5}});
    }
};

TEST_F(Descriptions, OfSkillsFillInNumbersAndBuffs) {
    const struct {
        const char *text, *filled;
    } cases[] = {
        {"{intParam}%", "[c]30[-]%"},
        {"{buff_Property}", "[d]attack [c]+100[-], crit [c]+5%[-][-]"},
        {"{buff_round}", "[d]for [c]3[-] rounds[-]"},
        {"{buff_rateParam}, {buff2_rateParam}, {buff_Critical}", "[c]8[-], [c]9[-], [c]5[-]"},
        {"{buff2_Property}", "[d]attack [c]-50[-][-]"},
        {"{buff}", "[d]Burnhurts attack [c]+100[-], crit [c]+5%[-][-]"},
        {"{negative} {PhysicalAttack}", "[c]harmful[-] [c]-50[-]"},
        {"{label_7} {label_8}", "[c]Burn[-] label_8"},
        {"{dual_rateParam_buff}", "[c]8[-]"},
        {"{buffEX_Property} {other}", "[d]buffEX_Property[-] [c]other[-]"},
    };
    for (const auto& one : cases) {
        load(one.text);
        EXPECT_EQ(SkillInfo::NewSkillInfo(1, 1)->GetDes("[c]", "[d]"), one.filled) << one.text;
    }
}

TEST_F(Descriptions, OfAbilitiesShowWhatAssistsThem) {
    load("{probabilityParam}{%} {intParam} {buff_PhysicalAttack} {buff_Property} {buff_round}");
    const PartnerPtr hero = PartnerInfo::NewPartnerInfo(1, 1001);
    hero->UpdateAbility(1, 1);
    EXPECT_EQ(hero->GetAbilityInfo(1)->Des(), "80% 10 100 attack +100, crit +5% for 3 rounds");
    EXPECT_EQ(RoundsText(1, "1"), "for 1 round");
    hero->UpdateAbility(3, 1);  // extends the others
    hero->UpdateAbility(2, 1);
    hero->UpdateAbilityProperty();
    EXPECT_EQ(hero->GetAbilityInfo(1)->Des(),
              "100% [f846ff]20[-] [f846ff]50[-] attack [f846ff]+50[-], crit [f846ff]+5%[-] for [f846ff]4[-] rounds");
    EXPECT_EQ(hero->GetAbilityInfo(1)->GetParam(ParamType::intParam), 15);
}

TEST_F(Descriptions, OfBuffsLeaveOutStatsThatAreNotThere) {
    load("{rateParam}{Property}{roundParam}");
    EXPECT_EQ(BuffInfo::NewBuffInfo(13)->GetDes({}), "0roundParam");
}

TEST_F(Descriptions, OfStatsEndWhereOneIsNotShown) {
    load("");
    EXPECT_EQ(GameUtils::GetPropertyDes(1), "attack +100, crit +5%");
    EXPECT_EQ(GameUtils::GetPropertyDesLow(2), "attack -50");
    EXPECT_EQ(GameUtils::GetPropertyDes(3), "crit -0%, ");
    EXPECT_EQ(GameUtils::GetPropertyDes(99), "");
    EXPECT_EQ(GameUtils::GetPropertyDesDic(2)[0].second, -50);
    EXPECT_EQ(GameUtils::GetProperty(Critical, -1250), -12);
    EXPECT_EQ(GameUtils::GetProperty(Speed, 1250), 1250);
}

}  // namespace
}  // namespace game
