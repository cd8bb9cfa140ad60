// From the sign-in into the city, where the player finds what is his.
#include <gtest/gtest.h>

#include "city/hud/main_window.h"
#include "player/team_manager.h"
#include "schema/login.wire.h"
#include "start/main_game.h"
#include "support/client.h"
#include "ui/notice/confirm_window.h"
#include "ui/ui_manager.h"

namespace game {

TEST(Town, ShowsThePlayerUntilTheServerEndsIt) {
    Client client;
    client.pumpsTimers = false;
    MainGame::Create();
    client.frames(3);
    client.loadContent();
    client.server().run([&client] { client.server().player(10002); });  // no newcomer
    Session::accountUserID = 10002;
    MainGame::Instance->Connect("127.0.0.1", client.server().gamePort());
    ASSERT_TRUE(client.until([] { return UIManager::Instance()->IsOpen<MainWindow>(); }));
    client.frames(10);
    const MainWindow& window = *UIManager::Instance()->FindWindow<MainWindow>();
    EXPECT_EQ(window.labName->text(), "Test");
    EXPECT_EQ(window.labLevel->text(), "30");

    // Another scene and back: the same window, without being asked for.
    TeamManager::Instance->ChangeStage(StageType::TownStage);
    ASSERT_TRUE(client.until([] { return !UIManager::Instance()->IsOpen<MainWindow>(); }));
    ASSERT_TRUE(client.until([] { return UIManager::Instance()->IsOpen<MainWindow>(); }));

    // Until the server ends it.
    client.server().run([&client] { client.server().sessions().at(0)->send(NFMsg::KickLogoutAck{}); });
    ASSERT_TRUE(client.until([] { return UIManager::Instance()->IsOpen<ConfirmWindow>(); }));
    client.frames(10);
    UIManager::Instance()->FindWindow<ConfirmWindow>()->OnOk();
    EXPECT_TRUE(client.until([] { return GetCurStageType() == StageType::LaunchStage; }));
    EXPECT_FALSE(UIManager::Instance()->IsOpen<MainWindow>());
}

}  // namespace game
