// Into the game, and back into it when the connection is lost.
#include <gmock/gmock.h>

#include "content/asset_loader.h"
#include "core/game_time.h"
#include "core/generator_type.h"
#include "net/msg_manager.h"
#include "net/network_manager.h"
#include "player/team_manager.h"
#include "schema/login.wire.h"
#include "schema/tables/client_rows.wire.h"
#include "start/main_game.h"
#include "start/stage/game_entry.h"
#include "start/stage/loading_window.h"
#include "start/stage/stage.h"
#include "support/client.h"
#include "tests/support/closed_doors.h"
#include "ui/notice/confirm_window.h"
#include "ui/ui_manager.h"
#include "ui/wait_for_loading_window.h"

namespace game {

struct Connection : testing::Test {
    Connection() {
        client.pumpsTimers = false;
        MainGame::Create();
        client.frames(3);
        client.loadContent();  // the launch would do it later
        Session::accountUserID = 10001;
        MainGame::Instance->Connect("127.0.0.1", client.server().gamePort());
    }
    bool inTown() {
        return client.until([] { return GetCurStageType() == StageType::TownStage && !GameUtils::IsBlockingClick(); });
    }
    void cutCable() {
        client.server().run([this] {
            for (sample::Session* session : client.server().sessions()) session->ending = true;
        });
    }
    Client client;
};

TEST(FirstStageTest, AnInterruptedModeGoesOn) {
    using enum StageType;
    ClosedDoors doors;
    for (const int map : {0, 2, 3}) EXPECT_EQ(FirstStage(map), TownStage) << map;
    EXPECT_EQ(FirstStage(1), RoamStage);
    doors.hasMercenaryRun = doors.hasSilentRun = true;
    EXPECT_EQ(FirstStage(2), MercenaryStage);
    EXPECT_EQ(FirstStage(3), SilentStage);
    EXPECT_EQ(FirstStage(0), TownStage);

    // Each of these goes before those above it.
    doors.isInChristmasMatch = true;
    EXPECT_EQ(FirstStage(0), ChristmasStage);
    doors.hasPairMercenaryRun = true;
    EXPECT_EQ(FirstStage(0), PmStage);
    doors.isOnKingdomMap = true;
    EXPECT_EQ(FirstStage(0), std::nullopt);
    doors.kingdomMapStage = KingdomStage;
    EXPECT_EQ(FirstStage(0), KingdomStage);
    doors.hasCompetitionMatch = true;
    EXPECT_EQ(FirstStage(0), CompetitionStage);
}

TEST_F(Connection, ANewPlayerIsLeftToTheTutorial) {
    ClosedDoors doors;
    doors.isTutorialEnd = false;
    ASSERT_TRUE(client.until([&] { return !doors.knocks.empty(); }));
    EXPECT_EQ(doors.knocks, std::vector<std::string>{"TryAddTutorial"});
    EXPECT_NE(currentStage()->nextStage(), StageType::TownStage);
}

TEST_F(Connection, SigningInLeadsToTheCity) {
    ASSERT_TRUE(inTown());
    EXPECT_NEAR(double(GameTime::CurrentTime()), double(client.server().clock.now()), 100);
    EXPECT_EQ(Session::accountPlayerID, 10001);
    EXPECT_EQ(Session::WWWCenterIP(), buildSettings().platformWeb);

    // On to the next scene: nothing of the old one is seen any more.
    client.frames(20);
    const engine::Handle<Stage> before = Stage::curstage();
    TeamManager::Instance->ChangeStage(StageType::TownStage);
    EXPECT_TRUE(client.until([&] {
        EXPECT_TRUE(UIManager::Instance()->IsOpen<LoadingWindow>());
        return Stage::curstage() != before;
    }));
    EXPECT_TRUE(UIManager::Instance()->IsOpen<LoadingWindow>());
    EXPECT_TRUE(inTown());
}

TEST_F(Connection, ALostOneIsRestored) {
    ASSERT_TRUE(inTown());
    int again = 0;
    EventListener events;
    events.RegisterEvent(GeneratorType::ReConnectEnd, [&] { ++again; });
    cutCable();
    const auto waiting = [] { return UIManager::Instance()->IsOpen<WaitForLoadingWindow>(); };
    ASSERT_TRUE(client.until(waiting));
    ASSERT_TRUE(client.until([&] { return again == 1 && !waiting(); }));
    EXPECT_TRUE(NetworkManager::Instance().Connected());
    EXPECT_EQ(GetCurStageType(), StageType::TownStage);
}

TEST_F(Connection, ASignInAfterAFailedRestoringStartsAnew) {
    ASSERT_TRUE(inTown());
    int restored = 0;
    EventListener events;
    events.RegisterEvent(GeneratorType::ReConnectEnd, [&] { ++restored; });
    const engine::Handle<Stage> before = Stage::curstage();
    MainGame::Instance->Reconnect();  // given up before it has succeeded
    NetworkManager::Instance().DisconnectToServer();
    MainGame::Instance->Connect("127.0.0.1", client.server().gamePort());
    EXPECT_TRUE(client.until([&] { return Stage::curstage() != before; }));
    EXPECT_EQ(restored, 0);
}

TEST_F(Connection, ARefusedVersionAsksForTheRightUpdate) {
    ASSERT_TRUE(inTown());
    client.frames(60);  // the end of the loading closes windows
    constexpr int newContent = 1067, newApplication = 900002;
    const std::pair<std::optional<std::string>, int> cases[] = {{"151002,host,0,x", newContent},
                                                                {"152000,host,0,x", newApplication},
                                                                {"151x,host", newApplication},
                                                                {std::nullopt, newApplication}};
    for (const auto& [answer, notice] : cases) {
        AssetLoader::askVersion = [answer = answer](auto, AssetLoader::VersionReply reply) { reply(answer); };
        MsgManager::Instance->actionAccountFail(NFMsg::AccountFailAck{.ret = 3});
        client.frames(3);
        ConfirmWindow* question = UIManager::Instance()->FindWindow<ConfirmWindow>();
        ASSERT_TRUE(question && question->HasOpen()) << answer.value_or("no answer");
        EXPECT_THAT(question->mLabInfo->text(),
                    testing::HasSubstr(LoaderManager::Instance->GetConfigData<GameNoticeData>(notice)->info))
            << answer.value_or("no answer");
        UIManager::Instance()->CloseWindow<ConfirmWindow>();
        client.frames(3);
    }
}

// Another device signed in with the same account: going back would throw that one out.
TEST_F(Connection, AKickedPlayerGoesBackToTheSignIn) {
    ASSERT_TRUE(inTown());
    client.server().run([this] {
        for (sample::Session* session : client.server().sessions()) {
            session->send(NFMsg::KickLogoutAck{});
            session->ending = true;
        }
    });
    const auto asks = [] { return UIManager::Instance()->IsOpen<ConfirmWindow>(); };
    ASSERT_TRUE(client.until(asks));
    client.frames(60);
    EXPECT_FALSE(UIManager::Instance()->IsOpen<WaitForLoadingWindow>());
    EXPECT_FALSE(NetworkManager::Instance().Connected());
    UIManager::Instance()->FindWindow<ConfirmWindow>()->OnOk();
    EXPECT_TRUE(client.until([] { return GetCurStageType() == StageType::LaunchStage; }));
}

}  // namespace game
