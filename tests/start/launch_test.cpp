// The road from the first start to the sign-in.
#include <gtest/gtest.h>

#include "account/notices/board_window.h"
#include "content/asset_loader.h"
#include "core/build_settings.h"
#include "engine/base/log.h"
#include "schema/tables/client_rows.wire.h"
#include "schema/tables/hero_rows.wire.h"
#include "start/launch/confirm_protocol_window.h"
#include "start/launch/launch_window.h"
#include "start/main_game.h"
#include "start/stage/exits.h"
#include "start/stage/stage.h"
#include "support/client.h"
#include "ui/notice/confirm_window.h"
#include "ui/ui_manager.h"

namespace game {

struct Launch : testing::Test {
    Launch() {
        client.server();
        client.pumpsTimers = false;
        MainGame::Create();
    }
    template <class W> static W* open() {
        W* window = UIManager::Instance()->FindWindow<W>();
        return window && window->HasOpen() ? window : nullptr;
    }
    // The text of the next question, which is answered with yes.
    std::string nextQuestion() {
        std::string text;
        if (!client.until([] { return open<ConfirmWindow>(); })) return text;
        client.frames(2);
        text = open<ConfirmWindow>()->mLabInfo->text();
        text = text.substr(text.find(']') + 1);  // its colour
        open<ConfirmWindow>()->OnOk();
        return text;
    }
    static std::string notice(int id) {
        const std::string text = LoaderManager::Instance->GetConfigData<GameNoticeData>(id)->info;
        return text.substr(0, text.find('{')) + (text.find('{') == text.npos ? "[-]" : "");
    }
    Client client;
};

TEST_F(Launch, AsksForConsentAndLoadsEverything) {
    client.frames(5);
    ASSERT_TRUE(open<LaunchWindow>());
    ASSERT_TRUE(open<ConfirmProtocolWindow>());
    open<ConfirmProtocolWindow>()->OnClickOK();
    EXPECT_EQ(nextQuestion(), notice(900007));
    EXPECT_FALSE(GameSetting::FirstOpenProtocol);
    EXPECT_TRUE(nextQuestion().starts_with(notice(engine::onLocalNetwork() ? 900001 : 900000)));
    ASSERT_TRUE(client.until([] { return GetCurStageType() == StageType::LoginStage; }));
    EXPECT_EQ(GameSetting::SubVersion(), 1);
    EXPECT_GT(LoaderManager::Instance->GetConfigDataCount<PartnerData>(), 0);
    client.frames(3);
    EXPECT_FALSE(open<LaunchWindow>());
}

TEST_F(Launch, TheFirstStartAsksForTheConsentOfItsStore) {
    GameSetting::GAME_PLATFORM = GamePlatform::TapTap;  // as in a process that has yet to ask for it
    const auto channel = std::exchange(GameSetting::channelCode, [] { return 12; });
    client.frames(5);
    const auto& text = *open<ConfirmProtocolWindow>()->mLabList[2];
    EXPECT_TRUE(client.until([&] { return text.text().find(buildSettings().quickPrivacy) != std::string::npos; }));
    GameSetting::channelCode = channel;
}

TEST_F(Launch, ARefusalEndsTheGame) {
    client.frames(5);
    open<ConfirmProtocolWindow>()->OnClickClose();
    EXPECT_FALSE(client.world.running());
}

TEST_F(Launch, TheBackKeyAsksBeforeAnythingIsDownloaded) {
    client.frames(5);
    MainGame::Instance->OnKey("AC Back");
    EXPECT_EQ(nextQuestion(), notice(54));
    EXPECT_FALSE(client.world.running());
}

// The player is never left with a screen on which nothing happens any more.
TEST_F(Launch, AClosedServiceSaysWhyAndIsAskedAgain) {
    GameSetting::KorvanePrivacyPolicy = true;
    const auto service = AssetLoader::askVersion;
    AssetLoader::askVersion = [](auto, auto reply) { reply("151001,content.example,Back at noon,0"); };
    ASSERT_TRUE(client.until([] { return open<BoardWindow>(); }));  // with what the notices say
    EXPECT_EQ(nextQuestion(), "Back at noon[-]");
    AssetLoader::askVersion = [](auto, auto reply) { reply(std::nullopt); };
    const engine::LogCapture log;
    open<BoardWindow>()->Close();
    ASSERT_TRUE(client.until([] { return open<BoardWindow>(); }));
    AssetLoader::askVersion = service;
    EXPECT_EQ(nextQuestion(), notice(900004));
    EXPECT_TRUE(nextQuestion().starts_with(notice(engine::onLocalNetwork() ? 900001 : 900000)));
    EXPECT_FALSE(open<BoardWindow>());
}

TEST_F(Launch, AnOldApplicationIsSentToItsStoreUntilItIsUpdated) {
    GameSetting::KorvanePrivacyPolicy = true;
    const auto channel = std::exchange(GameSetting::channelCode, [] { return 24; });
    AssetLoader::askVersion = [](auto, auto reply) { reply("152000,content.example,0,0"); };
    client.frames(5);
    for (const std::size_t times : {1, 2}) {
        EXPECT_EQ(nextQuestion(), notice(900002));
        EXPECT_EQ(client.opened.size(), times);
    }
    GameSetting::channelCode = channel;
}

TEST_F(Launch, DamagedTablesAreFetchedAnew) {
    GameSetting::KorvanePrivacyPolicy = true;
    const auto running = [] { return GetCurStageType() == StageType::LoginStage; };
    const auto agreeing = [&] {
        if (auto* question = open<ConfirmWindow>()) question->OnOk();
        return running();
    };
    ASSERT_TRUE(client.until(agreeing));
    const std::string file = AssetConst::CACHE_FILE_ROOT() + "config/configpackage";
    std::string hole = *engine::readFile(file);
    std::fill_n(hole.begin() + std::ssize(hole) / 2, 4096, '\0');
    for (const std::string& damaged : {std::string("PK"), std::string(), hole}) {
        engine::writeFile(file, damaged);
        const engine::LogCapture log;
        client.frames(30);
        GameUtils::GotoLogin();
        EXPECT_EQ(nextQuestion(), notice(900008)) << damaged.size();
        EXPECT_TRUE(client.until(agreeing));
        EXPECT_EQ(log.count("has repetid"), 0);
        EXPECT_GT(LoaderManager::Instance->GetConfigDataCount<PartnerData>(), 0);
    }
}

TEST_F(Launch, AFailedDownloadAsksOnceAndStartsOver) {
    GameSetting::KorvanePrivacyPolicy = true;
    client.frames(5);
    EXPECT_FALSE(open<ConfirmProtocolWindow>());
    ASSERT_TRUE(client.until([] { return open<ConfirmWindow>(); }));
    client.stopServer();
    const engine::LogCapture log;
    nextQuestion();
    EXPECT_EQ(nextQuestion(), notice(900004));
    EXPECT_EQ(nextQuestion(), notice(900004));  // now the version service is silent
    EXPECT_EQ(log.count("UpdateVersion = Failed"), 1);
    client.server();
    EXPECT_TRUE(client.until([] {
        if (auto* question = open<ConfirmWindow>()) question->OnOk();
        return GetCurStageType() == StageType::LoginStage;
    }));
}

}  // namespace game
