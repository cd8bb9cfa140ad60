#include "battle/engine/api.h"
#include "battle/engine/core/effect_ids.h"
#include "battle/play/control/combat_manager.h"
#include "battle/play/control/local/local_battle.h"
#include "battle/play/results/result_widgets.h"
#include "battle/play/results/settlement_partner_ui.h"
#include "content/battle_lookups.h"
#include "core/battle_type.h"
#include "model/formation/formation_info.h"
#include "model/hero/partner_info.h"
#include "model/rows.h"
#include "model/skill/ability_info.h"
#include "player/team_manager.h"
#include "sample/server/battle/sides.h"
#include "schema/tables/battle_rows.wire.h"
#include "schema/tables/skill_rows.wire.h"
#include "support/game.h"

namespace game {
namespace {

using testing::ElementsAre;

struct CombatFighters : Game {
    static PartnerPtr hero(int config) { return TeamManager::Instance->GetPartnerByConfigID(config); }
    // Each test has a process, and so tables, of its own.
    template <class Row> static Row& edit(int id) { return const_cast<Row&>(*row<Row>(id)); }

    Korvane::KorCombat& build(int combatRow, const std::vector<PartnerPtr>& heroes,
                              BattleType type = BattleType::adventure, const FormationInfo* enemy = nullptr) {
        NFMsg::MsgCombat message = sample::clientCombat(player(), combatRow);
        message.battleType = int(type);
        message.mobs.push_back({.id = 77, .config = 5001, .pos = 19});  // where the row has nobody
        battle = std::make_unique<LocalBattle>(*CombatManager::Instance, message, true);
        MUST(battle->Build(*row<CombatData>(combatRow), heroes, enemy));
        return battle->combat;
    }
    template <class Member> static auto each(const Korvane::Soldiers& soldiers, Member member) {
        std::vector<std::int64_t> values;
        for (const Korvane::KorSoldier* soldier : soldiers) values.push_back(soldier->*member);
        return values;
    }
    std::unique_ptr<LocalBattle> battle;
};

TEST_F(CombatFighters, TheRowSaysWhoStandsWhere) {
    constexpr int withPlayerMobs = 9022, onWideField = 9021, versusFormation = 1;
    using Korvane::KorSoldier;
    const auto side = [](Korvane::KorCombat& combat, int index) -> Korvane::KorPlayer& {
        return *combat.teamList[index]->player[0];
    };
    hero(1001)->SetFormation(6);

    Korvane::KorCombat& lesson = build(withPlayerMobs, {hero(1001)});
    EXPECT_THAT(each(side(lesson, 0).soldiers, &KorSoldier::soldierID), ElementsAre(-3, -13, -12));
    EXPECT_THAT(each(side(lesson, 1).soldiers, &KorSoldier::configID), ElementsAre(5011, 5011, 5056, 5012));
    EXPECT_TRUE(side(lesson, 1).soldiers[2]->HasSoldierFlag(Korvane::KorSoldierFlag::obstacle));

    EXPECT_THAT(each(side(build(onWideField, {hero(1001)}), 0).soldiers, &KorSoldier::combatPos), ElementsAre(9));

    const FormationInfo mirror({{.pos = 2, .partnerid = hero(1001)->id}});
    EXPECT_THAT(
        each(side(build(versusFormation, {hero(1001)}, BattleType::test, &mirror), 1).soldiers, &KorSoldier::soldierID),
        ElementsAre(-hero(1001)->id));
}

// It takes a boss, or one monster that is there more often than any other.
TEST_F(CombatFighters, EverySideOfMonstersInTheSampleHasAPortrait) {
    for (const CombatData& combat : LoaderManager::Instance->GetAllConfigData<CombatData>())
        EXPECT_TRUE(combat.ProtectMobs.empty() || GameUtils::GetHeadIcon(combat) != 0) << "combat row " << combat.id;
}

TEST_F(CombatFighters, AssistsStrengthenAnAbilityAndAreNoneThemselves) {
    constexpr int areaAbility = 32, assist = 56, combatRow = 101;
    edit<AbilityData>(assist).assistAbilityID = areaAbility;
    edit<AbilityRankData>(areaAbility * 100 + 1).protectSet = {{int(ParamType::probabilityParam), 30}};
    edit<AbilityRankData>(assist * 100 + 1).protectSet = {{int(ParamType::probabilityParam), 7}};
    const PartnerPtr one = PartnerInfo::NewPartnerInfo(2000001, 1001);
    one->RemoveAllAbilityInfo();
    one->UpdateAbility(areaAbility, 1);
    one->UpdateAbility(assist, 1);

    const struct {
        AbilityType assistType;
        BattleType battle;
        int chance;
    } cases[] = {{AbilityType::Assist, BattleType::arena, 37},
                 {AbilityType::PveAssist, BattleType::adventure, 37},
                 {AbilityType::PveAssist, BattleType::arena, 30}};
    for (const auto& expected : cases) {
        edit<AbilityData>(assist).abilityType = int(expected.assistType);
        const auto& abilities = build(combatRow, {one}, expected.battle).FindSoldier(one->id)->abilitys;
        ASSERT_EQ(abilities.size(), 1);
        EXPECT_EQ(abilities[0]->paramSet.GetAttributeValue(ParamType::probabilityParam), expected.chance);
        EXPECT_EQ(abilities[0]->paramSet.GetAttributeValue(ParamType::probabilityHelpParam), 30);
    }
}

TEST_F(CombatFighters, ACallerBringsTheThreeWeakestArchersWhoStayedAtHome) {
    const std::vector<PartnerPtr> all = TeamManager::Instance->GetPartnerList();
    for (const PartnerPtr& one : all) edit<ModelData>(one->ModelID()).career = int(CareerRace::gongjianshou);
    std::vector<PartnerPtr> byPower = all;
    std::ranges::sort(byPower, {}, [](const PartnerPtr& one) { return std::pair(one->GetScore(), one->ConfigID()); });
    const PartnerPtr caller = byPower[1];
    caller->SetFormation(2);
    edit<AbilityData>(caller->GetAbilityInfoList().at(0)->ConfigId()).abilityType = int(AbilityType::HuanPeng);

    const auto called = [&](BattleType type) {
        return each(build(101, {caller}, type).teamList[0]->player[0]->substitutes, &Korvane::KorSoldier::soldierID);
    };
    EXPECT_THAT(called(BattleType::adventure), ElementsAre(byPower[0]->id, byPower[2]->id, byPower[3]->id));
    EXPECT_THAT(called(BattleType::teach), ElementsAre());
}

// ---- After the battle

TEST_F(CombatFighters, AHerosBarFillsLevelByLevel) {
    const PartnerPtr one = PartnerInfo::NewPartnerInfo(0, 1001);
    one->SetLevel(6);
    one->SetExp(10);
    const int need5 = one->GetNormalLevelUpNeedExp(5), need6 = one->GetNormalLevelUpNeedExp(6);
    ui::Grid& grid = engine::create("grid").add<ui::Grid>();
    auto& cell = *GetNewUI<SettlementPartnerUI>(*UIManager::Instance(), &grid.object(), SettlementPartnerUI::kind);

    ShowExpHeroes(&grid, cell, {one, nullptr, hero(1002)}, 10 + need5 / 2);
    EXPECT_EQ(grid.cells().size(), 2u);
    EXPECT_EQ(cell.mLabLevel->text(), "5");
    EXPECT_NEAR(cell.mSliExp->value(), 0.5f, 0.01f);
    seconds(1.2);
    EXPECT_EQ(cell.mLabLevel->text(), "6");
    EXPECT_TRUE(cell.mTrLevelUp->active());
    seconds(2);
    EXPECT_FLOAT_EQ(cell.mSliExp->value(), 10.0f / float(need6));
    EXPECT_FALSE(cell.mTrLevelUp->active());

    ShowExpHeroes(&grid, cell, {one}, 1000000);
    EXPECT_EQ(grid.cells().size(), 1u);
    EXPECT_EQ(cell.mLabLevel->text(), "1");
}

TEST_F(CombatFighters, TheNextFightIsDueOnceAfterFourSecondsWithNothingInFront) {
    AutoNext next;
    next.Start();
    std::vector<int> dueInFrame;
    for (int frame = 0; frame < 200; ++frame, frames())
        if (next.Due(frame < 30, nullptr)) dueInFrame.push_back(frame);
    EXPECT_THAT(dueInFrame, ElementsAre(testing::AllOf(testing::Ge(145), testing::Le(154))));
}

}  // namespace
}  // namespace game
