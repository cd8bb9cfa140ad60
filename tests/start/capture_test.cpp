#include <gtest/gtest.h>

#include <filesystem>

#include "core/generator_type.h"
#include "engine/base/log.h"
#include "engine/render/renderer.h"
#include "start/console/debug_console.h"
#include "start/main_game.h"
#include "start/outside/screen_capture.h"
#include "support/client.h"
#include "ui/ui_manager.h"

namespace game {

struct Capture : testing::Test {
    Capture() {
        client.pumpsTimers = false;
        engine::renderer().resize(64, 36);
        MainGame::Create();
        client.frames(3);
    }
    Client client;
};

TEST_F(Capture, OnlyTheLatestSharedPictureIsKept) {
    std::string told;
    EventListener share;
    share.RegisterEvent(GeneratorType::CaptureScreen, [&](bool begins) { told += begins ? "[" : "]"; });
    std::vector<std::string> files;
    for (int i = 0; i < 2; ++i) {
        MainGame::Instance->start(CaptureScreen("UIPrefab/CaptureScreenUI", [&](const std::string& file) {
            told += "!";
            files.push_back(file);
        }));
        client.frames(2);
    }
    EXPECT_EQ(told, "[]![]!");
    ASSERT_EQ(files.size(), 2u);
    EXPECT_FALSE(std::filesystem::exists(files[0]));
    EXPECT_EQ(engine::readFile(files[1])->substr(1, 3), "PNG");
}

TEST_F(Capture, TheConsoleListsAndRunsCommands) {
    MainGame::Instance->OnKey("F2");
    client.frames(2);
    auto* console = UIManager::Instance()->FindWindow<DebugConsole>();
    ASSERT_TRUE(console);
    console->inputField->setText("test2");
    EXPECT_EQ(console->options->text(), "test2 \n");
    const engine::LogCapture log;
    console->inputField->submitted(console->inputField->text());
    EXPECT_EQ(log.count("==Debug Test2"), 1);
}

}  // namespace game
