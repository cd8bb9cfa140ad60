#include "battle/play/control/combat_manager.h"
#include "core/battle_type.h"
#include "core/game_setting.h"
#include "kit/arena/arena_wait_window.h"
#include "model/hero/partner_info.h"
#include "modes/eternal/eternal_array_rules.h"
#include "modes/eternal/eternal_manager.h"
#include "modes/eternal/map/ecity_map_manager.h"
#include "modes/eternal/map/ecity_select_window.h"
#include "modes/eternal/map/eternal_combat_window.h"
#include "modes/eternal/results/eternal_result_window.h"
#include "modes/eternal/results/eternal_results.h"
#include "modes/eternal/science/eternal_science_window.h"
#include "player/team_manager.h"
#include "sample/server/eternal/expedition.h"
#include "sample/server/hero/heroes.h"
#include "sample/walks/eternal/expedition_steps.h"
#include "sample/walks/support/fighting.h"
#include "support/game.h"

namespace game {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

struct EternalTest : Game {
    EternalManager& eternal = *EternalManager::Instance;
    ECityMapManager& map = *ECityMapManager::Instance;
    NFMsg::MsgEternalCity& run() { return *player().of<sample::EternalRecords>().run; }
    static const PartnerInfo& hero(int config) { return *TeamManager::Instance->GetPartnerByConfigID(config); }
    std::string pieceAt(GirdNode cell) const {
        const auto found = std::ranges::find(map.GetGirdLine(), cell, &IGirdLine::Node);
        return found == map.GetGirdLine().end() ? "none" : engine::join(found->SpriteName(), "/", found->GetRotation());
    }
};

TEST_F(EternalTest, RoadsTakeTheShapeOfAllThatPassTheirCell) {
    map.CreatMap(1, 1, 1);
    const std::pair<GirdNode, const char*> cases[] = {
        {{1, 3}, "P1/0"},   {{2, 3}, "P1/0"},   {{4, 4}, "P1/90"},  {{4, 5}, "P2/0"}, {{4, 1}, "P2/90"},
        {{7, 5}, "P2/270"}, {{7, 1}, "P2/180"}, {{4, 3}, "P3/180"}, {{7, 3}, "P3/0"}, {{5, 3}, "none"}};
    for (const auto& [cell, piece] : cases) EXPECT_EQ(pieceAt(cell), piece) << cell.Row << "," << cell.Col;
    map.CreatMap(1, 2, 2);
    EXPECT_EQ(pieceAt({28, 2}), "P2/180") << "the road to the last checkpoint bends below it";
    EXPECT_EQ(pieceAt({23, 4}), "none");
}

TEST_F(EternalTest, TeamsPassOnlyFinishedCheckpointsAndTakeTheFirstShortestWay) {
    sample::resumeExpedition(*this, 2);
    const auto reaching = [&](int number) { return map.CanMoveTeam(*map.GetGirdInfoByRealID(number)); };
    EXPECT_THAT(reaching(2), ElementsAre(2, 3));
    EXPECT_THAT(reaching(4), ElementsAre(1, 2, 3));
    EXPECT_THAT(reaching(5), ElementsAre());
    const auto passes = [&](GirdNode cell) { return std::ranges::count(map.GetTeamDirPath(2, {10, 3}), cell); };
    map.GetGirdInfoByRealID(4)->IsFinish = true;
    EXPECT_EQ(passes({7, 1}), 2);
    map.GetGirdInfoByRealID(3)->IsFinish = true;
    EXPECT_EQ(passes({7, 1}), 0);
    EXPECT_EQ(passes({7, 5}), 2);

    receive(NFMsg::EternalAddHpAck{.teamid = 3, .result = NFMsg::EternalResult{.nextid = 1111, .teamid = 3}});
    EXPECT_TRUE(eternal.needMovePath.empty()) << "without a road it is placed";
    EXPECT_EQ(eternal.GetTeamByIndex(3).mGirdNode.Row, 29);
}

TEST_F(EternalTest, OneFightIsAskedForAtATimeAndARefusalEndsTheWait) {
    sample::resumeExpedition(*this, 1);
    eternal.SendEnterCombat({1102, 2}, 1);  // team 2 has nobody
    eternal.SendEnterCombat({1102, 2}, 1);
    frames(3);
    EXPECT_EQ(sent<NFMsg::EternalCombatReq>().size(), 1u);
    eternal.SendEnterCombat({1102, 1}, 3);
    frames(3);
    EXPECT_TRUE(map.GetGirdInfoByRealID(2)->IsFinish);
    EXPECT_FALSE(opened<EternalResultWindow>()) << "a fight that is paid away has no items to show";
    EXPECT_EQ(eternal.EternalMaxLevel(), 1001);
}

TEST_F(EternalTest, ASkippedFightShowsItsResultAlsoAfterOneThatWasPlayed) {
    sample::resumeExpedition(*this, 7);
    eternal.SendEnterCombat({1108, 1}, 1);
    sample::fightToEnd(*this);
    const CombatManager& battle = *CombatManager::Instance;
    EXPECT_THAT(battle.GetCombatName(*battle.Combat()), HasSubstr("(Normal) 1-8"));
    tap("EternalResultWindow/close");
    sample::awaitExpeditionMap(*this);
    GameSetting::EternalJumpCombat = true;
    eternal.SendEnterCombat({1111, 1}, 1);
    window<ArenaWaitWindow>();
    window<EternalResultWindow>();
    eternal.EternalDiff = 2;
    EXPECT_FALSE(eternal.IsJump()) << "not on the highest difficulty";
}

TEST_F(EternalTest, AReconnectionLoadsTheRunAsTheServerHasItAndNothingElse) {
    sample::resumeExpedition(*this, 3);
    map.GetGirdInfoByRealID(4)->RandomEvent = 5;
    player().of<sample::EternalRecords>().run.reset();
    sample::beginEternalRun(player(), 1).items.resize(1);  // on the other variant of the map
    sample::cutConnection(*this);
    UNTIL(eternal.EternalMap() == 22);
    EXPECT_EQ(map.NowPassCount(), 0);
    EXPECT_EQ(map.GetGirdInfo(1104)->RandomEvent, 0);
    EXPECT_EQ(eternal.GetItemCountByConfigID(1521), 0);
    EXPECT_FALSE(eternal.ActionMute());
    EXPECT_EQ(window<EternalCombatWindow>().mFinalItemUIList[1]->labNum->text(), "0");
}

TEST_F(EternalTest, AClosedMapIsDrawnAnewForOtherHalves) {
    sample::resumeExpedition(*this, 1);
    EternalCombatWindow& shown = window<EternalCombatWindow>();
    shown.Close();
    run().leftset = run().rightset = 2;
    receive(NFMsg::LoadEternalAck{.eternal = run()});
    Eternal::ReturnToMap();
    const auto roads = std::ranges::count_if(shown.mTraRoot->children(), [](const auto* node) {
        return node->active() && node->name().starts_with("Line");
    });
    EXPECT_EQ(roads, std::ssize(map.GetGirdLine()));
}

TEST_F(EternalTest, RecordsAreReadAsChaptersOfTheirDifficulty) {
    const TeamManager& team = *TeamManager::Instance;
    receive(NFMsg::EternalQueryRecordAck{
        .records = {{1, 6, 7}, {2, 3, 9}, {3, 0, 0}}, .maxlevel1 = 50007, .maxlevel2 = 60003});
    EXPECT_EQ(team.EternalMaxLevel(), 5007);
    EXPECT_EQ(team.EternalMaxLevel2(), 1003);
    EXPECT_EQ(team.EternalMaxLevel3(), 0);
    EXPECT_EQ(eternal.NowChapter(), 2);
    eternal.EternalRecordList.pop_back();
    EXPECT_EQ(eternal.NowChapter(), 5);
    eternal.EternalRecordList.clear();
    EXPECT_EQ(eternal.NowChapter(), 0);
}

TEST_F(EternalTest, AnAnswerNeedsItsPrice) {
    sample::resumeExpedition(*this, 1, [](NFMsg::MsgEternalCity& run) {
        run.sourceStone = 10;
        run.items.resize(1);  // only healing
    });
    using enum ECitySelect;
    const std::tuple<ECitySelect, int, bool> cases[] = {
        {FANGSHI, 1, true},    {FANGSHI, 2, false},  {FANGSHI, 3, false},    {RANDOMONE, 2, false},
        {RANDOMTWO, 1, false}, {RANDOMTWO, 2, true}, {RANDOMTHREE, 1, true}, {RANDOMFOUR, 1, true},
        {RANDOMFIVE, 1, true}, {RANDOMSIX, 1, true}, {XIAODUI, 1, false}};
    for (const auto& [question, option, accepted] : cases) {
        int answer = 0;
        UIManager::Instance()->OpenWindowByParam<EcitySelectWindow>(
            {[&](int chosen, int) { answer = chosen; }, question});
        tap(engine::join("EcitySelectWindow/", option));
        EXPECT_EQ(answer, accepted ? option : 0) << int(question) << "/" << option;
    }
    check();
}

TEST_F(EternalTest, AnEventsTextNamesWhatItCostOrBrought) {
    EXPECT_THAT(Eternal::GetRamDes(1, 1, false, 0), HasSubstr("20%"));
    EXPECT_THAT(Eternal::GetRamDes(4, 1, false, 0), HasSubstr("30%"));
    EXPECT_THAT(Eternal::GetRamDes(4, 1, true, 0), HasSubstr("unharmed"));
    EXPECT_THAT(Eternal::GetRamDes(4, 2, false, 0), HasSubstr("10%"));
    EXPECT_THAT(Eternal::GetRamDes(6, 1, true, 4), HasSubstr(" 4 "));
    EXPECT_EQ(Eternal::GetRamDes(9, 1, true, 0), "");
}

TEST_F(EternalTest, ALevelStaysOutOfReachAfterAnotherRoomsUpdate) {
    sample::resumeExpedition(*this, 1, [](NFMsg::MsgEternalCity& run) { run.holyWater = 100; });
    tap("EternalCombatWindow/rooms");
    tap("EternalScienceWindow/shop");
    EXPECT_TRUE(seesNotice(3262));
    tap("EternalScienceWindow/stone/level3");
    eternal.EternalRoomUnlock(EternalRoom::Stone);
    seconds(0.5);
    EXPECT_FALSE(canTap("EternalScienceWindow/upgrade"));
    eternal.EternalRoomUnlock(EternalRoom::Stone);
    tap("EternalScienceWindow/upgrade");
    UNTIL(eternal.HolyWater() == 50);
    EXPECT_THAT(window<EternalScienceWindow>().mSciencePanel->mLabEarning->text(), HasSubstr(" 6 "));
}

TEST_F(EternalTest, ATeamTakesFiveLivingHeroesWhoBelongToNoOther) {
    sample::resumeExpedition(*this, 1, [](NFMsg::MsgEternalCity& run) {
        for (auto& one : run.partners) {
            if (one.partnerid == sample::heroId(1006)) one.hp = 0;
            if (one.partnerid == sample::heroId(1007)) one.teamid = 2;
            if (one.partnerid == sample::heroId(1008)) one.pos = int(EternalRoom::Medical);
        }
    });
    const auto rules = std::make_shared<EternalArrayRules>();
    rules->Begin({.battleType = BattleType::eternal, .formationIndex = 1});
    constexpr int free = 0, taken = 2;
    const std::array<int, 3> cases[] = {{1006, taken, 3058}, {1007, taken, 3063}, {1009, free, 3015},
                                        {1009, taken, 0},    {1001, free, 0},     {1008, taken, 3078}};
    for (const auto& [config, cell, notice] : cases)
        EXPECT_EQ(rules->MayPlace(hero(config), cell).notice, notice) << config;

    const std::vector<PartnerPtr> listed = rules->SourceHeroes();
    EXPECT_EQ(listed[4]->EternalTeamIdx(), 1);
    EXPECT_EQ(listed[8]->ConfigID(), 1007);
    EXPECT_EQ(listed[9]->ConfigID(), 1006);
    EXPECT_FALSE(rules->CheckNormalChange());
    rules->Move(hero(1009), taken);
    EXPECT_TRUE(rules->CheckNormalChange());
    rules->Confirm();
    UNTIL(hero(1009).EternalTeamIdx() == 1 && hero(1001).EternalTeamIdx() == 0);
}

}  // namespace
}  // namespace game
