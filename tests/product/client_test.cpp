// The product, which has nothing of the sample in it, against the stand-alone local server.
#include <gmock/gmock.h>
#include <sys/file.h>

#include "engine/assets/temporary_folder.h"
#include "tests/product/program.h"

namespace {

TEST(Product, GetsFromItsStartToTheQuestionAboutTheDownload) {
    // The product's ports are settled when it is built, so runs on one machine take turns.
    const int turn =
        open((std::filesystem::temp_directory_path() / "client-ports.lock").c_str(), O_CREAT | O_CLOEXEC, 0666);
    ASSERT_EQ(flock(turn, LOCK_EX), 0);
    const engine::TemporaryFolder home;
    Program server({"sample/local_server"}, home.path + "/server.log");
    ASSERT_TRUE(server.prints("port")) << server.output();

    setenv("XDG_DATA_HOME", home.path.c_str(), 1);
    setenv("SDL_VIDEODRIVER", "offscreen", 1);
    setenv("SDL_AUDIODRIVER", "dummy", 1);
    engine::writeFile(home.path + "/client/settings.json", R"({"KorvanePrivacyPolicy": 1})");
    Program client({"src/client"}, home.path + "/client.log");
    ASSERT_TRUE(client.prints("The launch waits for the player")) << client.output();
    EXPECT_THAT(client.output(), testing::ContainsRegex("notice 90000[01]")) << server.output();
    EXPECT_EQ(client.end(SIGTERM), 0) << client.output();
    EXPECT_EQ(server.end(SIGTERM), 0);
    close(turn);
}

}  // namespace
