#include "sample/walks/kingdom/map.h"
#include "core/game_setting.h"
#include "core/generator_type.h"
#include "engine/text/literal.h"
#include "formation/window/array_window.h"
#include "model/hero/partner_info.h"
#include "model/rows.h"
#include "modes/kingdom/kingdom_manager.h"
#include "modes/kingdom/map/dialogs/copy_openner_window.h"
#include "modes/kingdom/map/dialogs/kingdom_combat_end_window.h"
#include "modes/kingdom/map/kingdom_map.h"
#include "modes/kingdom/map/map_roads.h"
#include "modes/kingdom/map/scene/kingdom_camera.h"
#include "modes/kingdom/map/scene/kingdom_way_system.h"
#include "modes/kingdom/map/window/kingdom_main_window.h"
#include "player/team_manager.h"
#include "sample/server/hero/heroes.h"
#include "sample/server/kingdom/map.h"
#include "sample/server/refusals.h"
#include "sample/walks/support/fighting.h"
#include "schema/hero.wire.h"
#include "schema/tables/kingdom_rows.wire.h"
#include "support/game.h"

namespace game {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

// Rows are the tests' own: each runs in a process by itself.
template <class Row> Row& editable(int id) { return const_cast<Row&>(*row<Row>(id)); }

struct KingdomMapState : Game {
    KingdomMap& map = KingdomMap::Instance();
    static NFMsg::KingdomMapTeam team(std::int64_t id, std::int64_t onMap) {
        return {.id = id, .pos = int(onMap % 100) * 1000 + 1, .mapID = onMap};
    }
    static NFMsg::KingdomMapTeamData own(std::int64_t id, std::int64_t onMap) { return {.id = id, .map_id = onMap}; }
};

TEST_F(KingdomMapState, PathsTakeTheFewestRoadsAndRespectTheirDirection) {
    EXPECT_THAT(MapRoads::FindPath(1001, 1005), ElementsAre(1001, 1002, 1003, 1004, 1005));  // as short as over 1008
    EXPECT_THAT(MapRoads::FindPath(1006, 1003), ElementsAre(1006, 1007, 1003));
    EXPECT_THAT(MapRoads::FindPath(1001, 1001), IsEmpty());
    EXPECT_THAT(MapRoads::FindPath(1001, 11002), IsEmpty());
    EXPECT_THAT(MapRoads::FindPath(77, 1001), IsEmpty());
    editable<KingdomMapPosData>(1002).roadList.clear();
    EXPECT_TRUE(MapRoads::IsNearbyPos(1001, 1002) && MapRoads::IsNearbyPos(1002, 1002));
    EXPECT_FALSE(MapRoads::IsNearbyPos(1002, 1001));
}

TEST_F(KingdomMapState, ASnapshotDropsOnlyItsOwnMapsMissingTeamsAndTheSelectionStaysValid) {
    receive(NFMsg::KingdomMapAck{.id = 711, .teams = {team(3, 711)}, .myteams = {own(1, 701), own(3, 711)}});
    EXPECT_EQ(map.Select_ID, 3);
    receive(NFMsg::KingdomMapAck{
        .id = 701, .teams = {team(1, 701), team(2, 701)}, .myteams = {own(1, 701), own(2, 701), own(3, 711)}});
    EXPECT_EQ(map.Select_ID, 3);
    receive(NFMsg::RemoveKingdomMapTeamDataAck{.id = 3});
    EXPECT_EQ(map.Select_ID, 1);
    receive(NFMsg::KingdomMapAck{.id = 701, .teams = {team(2, 701)}, .myteams = {own(2, 701)}});
    EXPECT_TRUE(!map.GetTeam(1) && map.GetTeam(3));
    EXPECT_EQ(map.Select_ID, 2);
    receive(NFMsg::RemoveKingdomMapTeamAck{.id = 2});
    EXPECT_EQ(map.Select_ID, 0);
}

TEST_F(KingdomMapState, AMobListsEachRewardOnceAndOneWithoutARowIsLeftOut) {
    editable<KingdomGenMobData>(1).rewardList = {37003, 37004};  // both give gold and item 78
    receive(NFMsg::KingdomMapAck{.id = 701, .mobs = {{.id = 1, .configid = 1}, {.id = 2, .configid = 99}}});
    EXPECT_FALSE(map.GetMob(2));
    EXPECT_THAT(log().text(), testing::HasSubstr("Can not find the KingdomGenMobData = 99"));
    std::vector<int> counts;
    for (const IconPtr& icon : map.GetMob(1)->RewardList()) counts.push_back(icon->Count());
    EXPECT_THAT(counts, ElementsAre(7500, 20, 0, 0, 0, 0, 0));
}

struct KingdomMapWindow : GameAtStart {
    KingdomMainWindow& hud = sample::enterKingdomMapWithTeam(*this, {MapItem::revival, MapItem::food});
    KingdomMap& map = KingdomMap::Instance();
    const std::int64_t team = map.Select_ID;

    void setTeam(int attribute, int value) {
        receive(NFMsg::KingdomMapTeamAttrAck{.id = team, .attr = attribute, .value = value});
    }
    MapMobPtr mobAt(int pos, int kind, int hp = 10000) {
        receive(
            NFMsg::AddKingdomMapMobAck{.mob = NFMsg::KingdomMapMob{.id = 900 + kind, .configid = kind, .pos = pos}});
        hud.mobPanel->OnClickMob({map.GetMob(900 + kind)}, pos);
        receive(NFMsg::KingdomMapMobDataAck{.mob = NFMsg::KingdomMapMobData{.id = 900 + kind, .hp = hp}});
        seconds(0.5);
        return map.GetMob(900 + kind);
    }
    std::size_t fights() { return frames(2), sent<NFMsg::KingdomExpeditionCombatReq>().size(); }
};

TEST_F(KingdomMapWindow, ANewHeroWhoWaitsForTheMapIsShownAboveIt) {
    TeamManager::Instance->ChangeStage(StageType::KingdomStage);
    sample::Heroes(*server().sessions().back()).give(1004);
    window("PartnerTextureWindow");
    seconds(1);
    tap("PartnerTextureWindow/behind");
    window("PartnerGetWindow");
}

TEST_F(KingdomMapWindow, ATeamEatsOnlyWhenItsFoodFallsShortAndStopsWithoutAny) {
    GameSetting::SetForbidWeeklyConfirm(WeeklyConfirmType::KingdomFood, true);
    const auto walk = [this](int food, int to) {
        setTeam(135, food);
        hud.commands->MoveTo(to);
        confirm();
        seconds(1.2);
        return sent<NFMsg::KingdomExpeditionUseItemReq>().size();
    };
    EXPECT_EQ(walk(4, 1002), 0);
    EXPECT_EQ(walk(3, 1001), 1);
    EXPECT_EQ(map.SelectedTeam()->Pos(), 1001);
    EXPECT_EQ(walk(3, 1003), 1);  // the first step of an auto path
    EXPECT_TRUE(seesNotice(3137));
    EXPECT_FALSE(map.IsAotoMove());
    EXPECT_EQ(sent<NFMsg::KingdomExpeditionMoveReq>().size(), 2);
}

using KingdomMapRoad = GameAtStart;
TEST_F(KingdomMapRoad, AStepThatTakesTwoMealsIsTaken) {
    const KingdomMainWindow& hud = sample::enterKingdomMapWithTeam(*this, {MapItem::food, MapItem::food});
    GameSetting::SetForbidWeeklyConfirm(WeeklyConfirmType::KingdomFood, true);
    editable<KingdomMapPosData>(1002).food = 35;
    hud.commands->MoveTo(1003);
    std::string& refused = server().common.of<sample::Refusals>().kind;
    refused = NFMsg::KingdomExpeditionMoveReq::wireType.id;
    confirm();
    frames(3);
    refused.clear();
    confirm();
    UNTIL(KingdomMap::Instance().SelectedTeam()->Pos() == 1002);
}

TEST_F(KingdomMapWindow, AWalkThatWasRefusedAStepGoesOnWhenItsTargetIsTappedAgain) {
    std::string& refused = server().common.of<sample::Refusals>().kind;
    refused = NFMsg::KingdomExpeditionMoveReq::wireType.id;
    tap("points/3/point");
    confirm();
    seconds(1);
    refused.clear();
    tap("points/3/point");
    confirm();
    UNTIL(map.SelectedTeam()->Pos() == 1002);
}

TEST_F(KingdomMapWindow, ASecondTapOnTheTargetDuringAStepLeadsNobodyBack) {
    server().lateness = 0.3;
    tap("points/3/point");
    confirm();
    seconds(0.1);
    tap("points/3/point");
    confirm();
    UNTIL(map.SelectedTeam()->Pos() == 1003);
}

TEST_F(KingdomMapWindow, StaysUnderAnOpenWindowAfterALostConnection) {
    UIManager::Instance()->Open("MailWindow");
    sample::cutConnection(*this);
    UNTIL(opened("WaitForLoadingWindow"));
    UNTIL(!opened("WaitForLoadingWindow"));
    seconds(1);
    EXPECT_TRUE(canTap("MailWindow/close"));
}

TEST_F(KingdomMapWindow, WhatOthersHaveBeatenDuringALostConnectionIsGone) {
    std::vector<sample::MapMob>& mobs = player().of<sample::KingdomMaps>().maps.at(map.MapID).mobs;
    for (const bool away : {false, true}) {  // as in a fight
        if (away) TeamManager::Instance->ChangeStage(StageType::TownStage);
        UNTIL(canTap(away ? "KingdomWindow/close" : "KingdomMainWindow/city"));
        const std::int64_t beaten = mobs[away].seen.id;
        MUST(map.GetMob(beaten));
        mobs[away].hp = 0;
        sample::cutConnection(*this);
        UNTIL(opened("WaitForLoadingWindow"));
        UNTIL(!opened("WaitForLoadingWindow"));
        if (away) map.ReturnFromBattle();
        UNTIL(!map.GetMob(beaten) && canTap("KingdomMainWindow/city"));
        EXPECT_EQ(map.Select_ID, team);
    }
}

TEST_F(KingdomMapWindow, WhoDeclinesAStepEndsTheWalk) {
    hud.commands->MoveTo(1003);
    EXPECT_TRUE(map.IsAotoMove());
    tap("ConfirmWindow/mTrCancel");
    UNTIL(!map.IsAotoMove());
    EXPECT_TRUE(sent<NFMsg::KingdomExpeditionMoveReq>().empty());
}

TEST_F(KingdomMapWindow, AFightIsRefusedOrAskedAboutAndOnlyAWeakerMobIsSkipped) {
    GameSetting::SkipKingdomCombat = true;
    hud.commands->ChallengeMob(mobAt(1002, 1, 0));
    UNTIL(seesNotice(3135));
    const MapMobPtr strong = mobAt(1002, 3);
    receive(NFMsg::KingdomMapMobAttrAck{.id = strong->ID(), .attr = 81, .value = 1});
    hud.commands->ChallengeMob(strong);
    UNTIL(seesNotice(3173));
    hud.commands->MoveTo(1002);
    UNTIL(seesNotice(3175));

    receive(NFMsg::KingdomMapMobAttrAck{.id = strong->ID(), .attr = 81, .value = 0});
    hud.commands->ChallengeMob(strong);
    EXPECT_EQ(fights(), 0);
    confirm();
    ASSERT_EQ(fights(), 1);
    hud.commands->ChallengeMob(mobAt(1001, 2));
    ASSERT_EQ(fights(), 2);
    EXPECT_EQ(sent<NFMsg::KingdomExpeditionCombatReq>()[0].skip, 0);
    EXPECT_EQ(sent<NFMsg::KingdomExpeditionCombatReq>()[1].skip, 1);
}

TEST_F(KingdomMapWindow, ATeamWithoutHitPointsIsRevivedWhileItCanBeAndThenRecalled) {
    const PartnerPtr fallen = TeamManager::Instance->GetPartner(map.SelectedTeam()->data_msg->pos.at(3).partnerid);
    fallen->SetKingdomHP(0);
    setTeam(134, 0);
    hud.commands->MoveTo(1002);
    confirm();
    UNTIL(!map.SelectedTeam()->FindItem(MapItem::revival));
    EXPECT_EQ(sent<NFMsg::KingdomExpeditionUseItemReq>().at(0).target, fallen->id);
    setTeam(134, 0);
    hud.commands->MoveTo(1002);
    confirm();
    UNTIL(map.GetTeamDataCount() == 0);
}

TEST_F(KingdomMapWindow, AMoveToAPointThatTheSceneLacksArrivesAtOnce) {
    setTeam(52, 1003);
    EXPECT_TRUE(hud.IsMoving());
    UNTIL(!hud.IsMoving());
    EXPECT_LT(glm::distance(KingdomWaySystem::Inst->GetAgentPosition(),
                            KingdomWaySystem::Inst->FindWayPoint("3")->Point->position()),
              1);
    EXPECT_THAT(map.mListPointCanMove, ElementsAre("2", "4", "7"));
    setTeam(52, 1099);
    EXPECT_FALSE(hud.IsMoving() || map.SelectedTeam()->IsMoving);
}

TEST_F(KingdomMapWindow, ADraggedCameraStaysAndItsPointsComeAndGo) {
    EXPECT_TRUE(canTap("points/1/KingdomPointTeamUI") && !canTap("points/10/KingdomPointMobUI"));
    KingdomCamera::Inst->CameraDrag({900, 0});
    seconds(2);
    EXPECT_TRUE(!canTap("points/1/KingdomPointTeamUI") && canTap("points/10/KingdomPointMobUI"));
    KingdomCamera::Inst->CameraDrag({5000, 5000});
    EXPECT_NEAR(KingdomCamera::Inst->object().position().z, 119 - std::tan(glm::radians(50.f)) * 75, 0.01);
    hud.LookAtSelected();
    UNTIL(canTap("points/1/KingdomPointTeamUI"));
}

TEST_F(KingdomMapWindow, TheMobPanelKeepsNothingOfTheMobBefore) {
    const auto shown = [](const engine::ui::Grid& grid) {
        return std::ranges::count_if(grid.object().children(), &engine::Object::active);
    };
    mobAt(1002, 1);
    EXPECT_EQ(shown(*hud.mobPanel->mGridMob1), 2);
    editable<KingdomGenMobData>(2).rewardList = {37002};
    mobAt(1002, 2, 5);
    EXPECT_EQ(shown(*hud.mobPanel->mGridMob1), 0);
    EXPECT_EQ(hud.mobPanel->mLabBossHp->text(), "0%");
    receive(NFMsg::RemoveKingdomMapMobAck{.id = 902});
    EXPECT_FALSE(hud.mobPanel->IsIn() || hud.mTrBk->active());
}

TEST_F(KingdomMapWindow, AFormationThatIsAwayIsLockedAndATeamOnTheMapLosesNobody) {
    const PartnerPtr hero = TeamManager::Instance->GetPartner(map.SelectedTeam()->data_msg->pos.at(0).partnerid);
    TeamManager::Instance->SetTeamAttribute(AttributeName::kingdom_map_reward, true);
    tap("KingdomMainWindow/expedition");
    ArrayRules* rules = &window<ArrayWindow>().Rules();
    frames(2);
    EXPECT_EQ(rules->FormationIndex(), 2);
    EXPECT_TRUE(rules->Look(*hero).grey);
    rules->Switch(*map.GetFormationByIndex(1));
    EXPECT_EQ(rules->MayPlace(*hero, 19).notice, 3282);
    tap("ArrayWindow/close");

    tap("KingdomTeamUI#0");
    tap("KingdomMainWindow/array");
    rules = &window<ArrayWindow>().Rules();
    EXPECT_EQ(rules->SourceHeroes().size(), 7);
    EXPECT_EQ(rules->MayRemove(*hero).notice, 3150);
    rules->Rename("[ff0000]Red");
    tap("ArrayWindow/ok");
    UNTIL(map.SelectedTeam()->msg.teamname == "[ff0000]Red");
    EXPECT_EQ(sent<NFMsg::KingdomMapFormationSetReq>().size(), 1);  // that of sending it
    EXPECT_TRUE(sees(engine::literal("[ff0000]Red")));
}

TEST_F(KingdomMapWindow, ATiredHeroIsNotSent) {
    const PartnerPtr tired = TeamManager::Instance->GetPartner(map.SelectedTeam()->data_msg->pos.at(6).partnerid);
    map.ExpeditionBack(team);
    tap("KingdomRewardWindow/close");
    TeamManager::Instance->SetTeamAttribute(AttributeName::kingdom_map_reward, true);
    tap("KingdomMainWindow/expedition");
    const ArrayRules* rules = &window<ArrayWindow>().Rules();
    frames(2);
    receive(NFMsg::PartnerAttrAck{.id = tired->id, .attr = int(AttributeName::kingdom_pilao), .value = 1});
    EXPECT_TRUE(rules->Look(*tired).grey && rules->Look(*tired).status == "Tired");
    EXPECT_EQ(rules->MayPlace(*tired, 19).notice, 3159);
    tap("ArrayWindow/ok");
    UNTIL(seesNotice(3291));
    tap("ArrayWindow/close");
    tap("KingdomMainWindow/expedition");
    rules = &window<ArrayWindow>().Rules();
    frames(2);
    EXPECT_EQ(rules->WorkingFormation().mListPos.size(), 6);
}

TEST_F(KingdomMapWindow, ThePageOfSuppliesGivesNoMoreThanTheBagHoldsAndTheTeamCarries) {
    MapTeamPanel& panel = *hud.teamPanel;
    panel.BeginExpedition();
    panel.ShowItemPage(true);
    seconds(1);
    const auto pick = [this](const char* item, int times) {
        for (int i = 0; i < times; ++i) tap(item);
    };
    const auto packed = [&panel] {
        return std::ranges::count_if(panel.mFinalItemUIList, [](const auto& icon) { return bool(icon->info()); });
    };
    pick("mTrLeft/mItemUIList#0", 10);  // the bag has nine left
    UNTIL(seesNotice(3035));
    EXPECT_EQ(packed(), 9);
    EXPECT_EQ(panel.mItemUIList[0]->mLabCount->text(), "0");
    pick("mTrLeft/mItemUIList#1", 2);
    UNTIL(seesNotice(3146));
    EXPECT_EQ(packed(), 10);
    tap("team/items/1");
    EXPECT_EQ(packed(), 9);
    EXPECT_EQ(panel.mItemUIList[0]->mLabCount->text(), "1");
}

TEST_F(KingdomMapWindow, ALostFightLooksWonAgainstABossAndItsWindowLeavesOnceOnAnAutoPath) {
    ShowKingdomFightEnd({.win = 0, .isBoss = 1});
    auto& end = window<KingdomCombatEndWindow>();
    seconds(3);
    EXPECT_TRUE(end.HasOpen() && end.mTrFail->active());
    tap("KingdomCombatEndWindow/close");

    int left = 0;
    EventListener bus;
    bus.RegisterEvent(GeneratorType::KingdomAotoPath, [&left] { ++left; });
    map.SetAotoTargetPos(1005);
    ShowKingdomFightEnd(
        {.win = 0, .kingdom_glory = 9, .reward = {{.config = 78, .num = 5}, {.config = 78, .num = 7}}, .isBoss = 4});
    seconds(4);
    EXPECT_TRUE(end.HasOpen() && end.mTrWin->active() && sees("Battle Over"));
    EXPECT_EQ(end.mLabCoin->text(), "7");
    seconds(2);
    EXPECT_EQ(left, 1);
}

TEST_F(KingdomMapWindow, ATeamOnTheOtherMapTakesNoOrdersAndItsButtonLeadsBack) {
    const auto standsIn = [](StageType stage) { return GetCurStageType() == stage && !GameUtils::IsBlockingClick(); };
    map.QueryOpenMap(kingdomCopyMap);
    UNTIL(standsIn(StageType::KingdomShikongStage));
    tap("points/2/point");
    UNTIL(seesNotice(3375));
    tap("KingdomTeamUI#0");
    UNTIL(standsIn(StageType::KingdomStage));
    tap("points/2/point");
    confirm();
    UNTIL(map.SelectedTeam()->Pos() == 1002);
}

TEST_F(KingdomMapWindow, NobodyIsTakenToACopyThatAnotherMemberOpens) {
    const auto queries = [this] { return frames(2), sent<NFMsg::QueyKingdomMapReq>().size(); };
    const auto before = queries();
    receive(NFMsg::OpenKingdomMapAck{.map = NFMsg::MsgKingdomMap{kingdomCopyMap, server().clock.now() + 3600, 1}});
    EXPECT_EQ(queries(), before);
    tap("KingdomMainWindow/switch");
    EXPECT_EQ(queries(), before + 1);
}

TEST_F(KingdomMapWindow, TheCopyNeedsRankAndFundsAndIsWhereABrokenOffFightReturnsTo) {
    KingdomManager& kingdom = *KingdomManager::Instance;
    tap("KingdomMainWindow/switch");
    for (const auto [post, money, notice] : {std::array{10, 90000, 3373}, {1, 4999, 3207}, {2, 7999, 3374}}) {
        TeamManager::Instance->SetKingdomPost(post);
        kingdom.SetAttribute(AttributeName::kingdom_money, money);
        tap("CopyOpennerWindow/open");
        UNTIL(seesNotice(notice));
    }
    kingdom.SetAttribute(AttributeName::kingdom_money, 8000);
    tap("CopyOpennerWindow/open");
    const auto standsInCopy = [] {
        return GetCurStageType() == StageType::KingdomShikongStage && !GameUtils::IsBlockingClick();
    };
    until(standsInCopy);

    seconds(1);
    ShowKingdomFightEnd({.win = 2});
    confirm();
    seconds(3);
    until(standsInCopy);
    receive(NFMsg::OpenKingdomMapAck{.map = NFMsg::MsgKingdomMap{.config = 11}});
    UNTIL(GetCurStageType() == StageType::TownStage);
}

}  // namespace
}  // namespace game
