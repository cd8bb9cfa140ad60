#include "doors/tutorial.h"
#include "campaign/map/adventure_camera.h"
#include "campaign/map/adventure_map_window.h"
#include "campaign/roam/roam_manager.h"
#include "city/hud/main_window.h"
#include "core/generator_type.h"
#include "engine/machine/machine.h"
#include "formation/window/array_window.h"
#include "net/proto_buff_util.h"
#include "player/team_manager.h"
#include "sample/server/account/newcomer.h"
#include "sample/server/campaign/roaming.h"
#include "sample/server/local_server.h"
#include "sample/server/player_state.h"
#include "sample/walks/support/fighting.h"
#include "sample/walks/tutorial/following.h"
#include "schema/campaign.wire.h"
#include "schema/hero.wire.h"
#include "schema/tutorial.wire.h"
#include "start/launch/confirm_protocol_window.h"
#include "start/stage/exits.h"
#include "start/stage/loading_window.h"
#include "support/game.h"
#include "tutorial/tutorial_manager.h"
#include "tutorial/tutorial_window.h"

namespace game {
namespace {

struct TutorialStory : GameAtStart {
    // A newcomer who has a name, and stands at this step of the first group.
    void arriveAt(int step, std::set<int> finishedPoints = {}) {
        sample::makeNewcomer(player());
        state().user.name = "Hazel";
        state().user.guide = std::to_string(step);
        state().end.map_type = step < 8 ? 1 : 0;
        player().of<sample::Roaming>().finished = std::move(finishedPoints);
        signIn();
    }
    void restart() {
        GameUtils::GotoLogin();
        window<ConfirmProtocolWindow>();
        EXPECT_FALSE(Door::IsUIAllowModel());
        signIn();
    }
    void follow(const std::function<bool()>& until) { sample::followTutorial(*this, until); }
    sample::PlayerState& state() { return player().of<sample::PlayerState>(); }
};

TEST_F(TutorialStory, OnlyWhatTheArrowPointsAtReactsAndARestartGoesOnFromThere) {
    arriveAt(3);
    UNTIL(sample::arrowShows());
    tap("NewRoamMapWindow/bag");
    frames(5);
    EXPECT_FALSE(UIManager::Instance()->FindWindow("BagWindow"));

    follow([this] { return opened<ArrayWindow>() && sample::arrowShows(); });
    restart();
    follow([] { return RoamManager::Instance->IsFinishEvent(103); });
    EXPECT_EQ(sent<NFMsg::RoamMapReq>().size(), 3u) << "no point was done twice";
}

TEST_F(TutorialStory, ARestartOnTheCampaignsMapLeadsThereAgain) {
    arriveAt(9);
    follow([this] { return canTap("AdventurePageUI/fight"); });
    restart();
    follow([] { return Door::IsTutorialEnd(30); });
    EXPECT_EQ(state().user.ad_level, 10101);
}

TEST_F(TutorialStory, AfterASkipThePlayerIsFreeAndTheLessonOnHeroesStillComes) {
    arriveAt(3, {101, 102, 103, 104, 107, 109, 110});
    tap("TutorialWindow/skip");
    confirm();
    UNTIL(state().user.guide.starts_with("31|103"));
    EXPECT_FALSE(Door::IsUIAllowModel());
    AdventureCamera::Inst->CameraDrag({1e4f, 0});
    frames(2);
    EXPECT_TRUE(canTap("NewRoamMapWindow/110")) << "some place stays in sight";
    tap("NewRoamMapWindow/action");
    UNTIL(opened<MainWindow>() && !opened<LoadingWindow>());
    seconds(3);
    EXPECT_FALSE(opened<TutorialWindow>());

    receive(NFMsg::UserAttrAck{.id = player01, .attr = int(AttributeName::adventure_level), .value = 10101});
    UNTIL(sample::arrowShows());
    EXPECT_EQ(state().user.guide, "31|104|154|312");
}

TEST_F(TutorialStory, WhatLiesOverTheGuidesPlaceCanBeClosed) {
    arriveAt(31);
    tap("MainWindow/sign");
    window("SignWindow");
    receive(NFMsg::UserAttrAck{.id = player01, .attr = int(AttributeName::adventure_level), .value = 10101});
    UNTIL(sample::arrowShows());
    tap("SignWindow/close");
    UNTIL(!opened("SignWindow"));
    tap("MainWindow/sign");
    seconds(1);
    EXPECT_FALSE(opened("SignWindow"));
    tap("MainWindow/hero");
    window("PartnerBookWindow");
}

TEST_F(TutorialStory, ALookAtTheBattlesStatisticsDoesNotEndTheRoad) {
    arriveAt(3, {101, 102});
    follow([this] { return canTap("RoamMapEndWindow/statistics"); });
    tap("RoamMapEndWindow/statistics");
    seconds(3);
    EXPECT_FALSE(sample::arrowShows()) << "it would point at what lies below";
    tap("SoldierSettlementWindow/close");
    follow([] { return RoamManager::Instance->IsFinishEvent(104); });
}

TEST_F(TutorialStory, TheLessonOnHeroesEndsWhenNoneCanBeRaised) {
    arriveAt(31);
    for (auto& hero : state().partners)
        receive(NFMsg::PartnerAttrAck{.id = hero.id, .attr = int(AttributeName::level), .value = 4});
    receive(NFMsg::UserAttrAck{.id = player01, .attr = int(AttributeName::adventure_level), .value = 10101});
    receive(NFMsg::UserAttrAck{.id = player01, .attr = int(AttributeName::level), .value = 4});
    follow([this] { return state().user.guide == "31|127|154|312"; });
    EXPECT_TRUE(opened("PartnerWindow"));
    EXPECT_TRUE(sent<NFMsg::PartnerUpgradeReq>().empty());
    EXPECT_FALSE(Door::IsUIAllowModel());
}

TEST_F(TutorialStory, WhoLeavesTheTonicsIsLedBackToThem) {
    arriveAt(31);
    receive(NFMsg::UserAttrAck{.id = player01, .attr = int(AttributeName::adventure_level), .value = 10101});
    receive(NFMsg::UserAttrAck{.id = player01, .attr = int(AttributeName::level), .value = 4});
    follow([this] { return opened("PartnerAddExpWindow") && sample::arrowShows(); });
    tap("PartnerAddExpWindow/close");
    follow([this] { return state().user.guide == "31|127|154|312"; });
    EXPECT_EQ(sent<NFMsg::PartnerUpgradeReq>().size(), 1u);
}

TEST_F(TutorialStory, ASkippedRowDoesNotComeBackWithTheNextOpening) {
    arriveAt(2);
    tap("TutorialWindow/skip");
    confirm();
    UIManager::Instance()->OpenWindow<TutorialWindow>();
    frames(3);
    EXPECT_FALSE(opened<TutorialWindow>()->leftNode->active());
}

struct Tutorial : Game {
    // The state that a machine with this one action is in after some frames: the event it sent, or "wait".
    std::string eventOf(const std::string& action, const std::function<void()>& meanwhile = {}) {
        auto& machine = engine::create("machine").add<engine::ActionMachine>();
        machine.setTemplate(engine::readMachine(R"({"start": "wait", "on": {"yes": "yes", "no": "no"}, "states": {
            "yes": {}, "no": {}, "wait": {"actions": [{"class": )" +
                                                    action + "}]}}}",
                                                "test"));
        frames(2);
        if (meanwhile) meanwhile();
        frames(2);
        const std::string state = machine.state();
        machine.leave();
        return state;
    }
};

TEST_F(Tutorial, AnUnconfirmedListIsSentAgainAndWinsAtTheNextSignIn) {
    TutorialListStore store;
    store.SendTutorialList({103, 2});
    store.AckTutorialList("1|103");
    seconds(5.5);
    store.Tick();
    frames(2);
    ASSERT_EQ(sent<NFMsg::GuideReq>().size(), 2u);
    EXPECT_EQ(sent<NFMsg::GuideReq>()[1].info, "2|103");

    const auto chosen = [](const std::string& ofServer) {
        TutorialListStore next;
        next.InitLocalList(ofServer);
        return TutorialListStore::ListToString(next.GetLocalTutorialList());
    };
    EXPECT_EQ(chosen("1|103"), "2|103");
    EXPECT_EQ(chosen("3||103"), "3|103");
    store.AckTutorialList("103|2");
    EXPECT_EQ(chosen("1|103"), "1|103");
}

TEST_F(Tutorial, TheFirstGroupThatDiffersDecidesWhichListIsAhead) {
    EXPECT_EQ(TutorialManager::CompareList({2, 103}, {2, 103}), 0);
    EXPECT_EQ(TutorialManager::CompareList({3, 103}, {2, 127}), 1);
    EXPECT_EQ(TutorialManager::CompareList({3}, {3, 103}), -1);
    EXPECT_EQ(TutorialManager::CompareList({3, 103}, {3}), 1);
}

TEST_F(Tutorial, AHookedWidgetEndsTheStepOnceAndStillDoesItsWork) {
    const std::string bag = "UIRoot(Clone)/MainWindow(Clone)/mWdRightBottom/dock/mTrBottomRightBtns/bag";
    TutorialWindow& overlay = *UIManager::Instance()->OpenWindow<TutorialWindow>();
    overlay.ShowMask(MaskType::Hole, "", "10,20,300,100");
    overlay.ShowMask(MaskType::Hole, "", "1.5,2,3,4");
    EXPECT_EQ(overlay.Hole(), engine::Vec4(10, 20, 300, 100));
    int ends = 0;
    overlay.FinishSetting(bag, [&ends] { ++ends; });
    tap("MainWindow/bag");
    tap("BagWindow/close");
    tap("MainWindow/bag");
    UNTIL(canTap("BagWindow/close"));
    EXPECT_EQ(ends, 1);
}

TEST_F(Tutorial, TheArrowTurnsWithTheCity) {
    TutorialWindow& overlay = *UIManager::Instance()->OpenWindow<TutorialWindow>();
    overlay.JiantouTo("UIRoot(Clone)/MainWindow(Clone)/mTrLabels/adventure");
    const Vec2 before = sample::arrowTip();
    swipe(Vec2(640, 300), {200, 0});
    EXPECT_GT(sample::arrowTip().x, before.x + 10);
}

TEST_F(Tutorial, ChecksSendTheEventThatFitsTheGame) {
    const std::pair<const char*, const char*> cases[] = {
        {R"("CheckTutorialLevel", "Level": 40, "Exist": "yes")", "wait"},  // for a second
        {R"("CheckTutorialLevel", "Level": 40, "FrameUpdate": false, "Exist": "yes", "Equip": "no")", "yes"},
        {R"("CheckTutorialLevel", "Level": 40, "WaitCheckTime": 0, "NeedEquip": true, "Exist": "yes", "Equip": "no")",
         "no"},
        {R"("CheckAdventureProcess", "ChapterId": 2, "AdventureId": 1, "LessThan": "yes", "GreaterThan": "no")", "yes"},
        {R"("CheckAdventureProcess", "ChapterId": 1, "AdventureId": 4, "Equal": "yes")", "yes"},
        {R"("CheckTutorialAttribute", "Attr": 7, "Value": 121, "LessThan": "yes")", "yes"},
        {R"("CheckTutorialItem", "ItemId": 15, "Count": 9999, "Exist": "yes", "NotExist": "no")", "no"},
        {R"("CheckTutorialPartner", "PartnerId": 1001, "PartnerLevel": 30, "Exist": "yes")", "yes"},
        {R"("CheckTutorialPartner", "PartnerId": 1004, "Exist": "yes", "NotExist": "no")", "no"},
        {R"("CheckTutorialUIView", "windowName": "MainWindow", "uiPath": "nothing", "NotExist": "no")", "no"},
        {R"("TutorialCheckFormation", "Ready": "yes", "NoReady": "no")", "wait"},
        {R"("TutorialLuxiyaFormation", "UIFinish": "yes")", "yes"},
    };
    for (const auto& [action, event] : cases) EXPECT_EQ(eventOf(action), event) << action;

    const auto hearing = [this](int value) {
        return eventOf(R"("CheckGeneratorTypeAction", "Type": 22, "Va": 3, "Ready": "yes", "LessThan": "no")",
                       [value] { EventGenerator::FireEvent(GeneratorType::EarlyGoalStart, value); });
    };
    EXPECT_EQ(hearing(0) + hearing(2) + hearing(3), "waitnoyes");
    EXPECT_EQ(eventOf(R"("CheckTutorialClick", "Path": "mail", "Exist": "yes")", [this] { tap("scene:mail"); }), "yes");
}

TEST_F(Tutorial, AGuardTakesAWrongHeroOffTheScriptedCell) {
    const ArrayWindow& window = *ArrayWindow::Open({});
    frames(3);
    eventOf(
        R"("TutorialAllowFormationOnly", "InMercenary": false, "PosPartnerPair": "1,1001;2,1005", "FrameUpdate": false)");
    EXPECT_EQ(window.GetPartnerInFormation().size(), 2u);
    EXPECT_EQ(std::ranges::count(window.GetPartnerInFormation(), 2, &NFMsg::MsgFormationPos::pos), 0);
}

}  // namespace
}  // namespace game
