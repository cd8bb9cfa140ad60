// client [--auto] [--shots FOLDER]
#include <unistd.h>

#include <chrono>
#include <cstdio>
#include <cstring>
#include <filesystem>
#include <optional>
#include <thread>

#include "app/road.h"
#include "core/build_settings.h"
#include "engine/assets/files.h"
#include "engine/assets/package.h"
#include "engine/assets/settings.h"
#include "engine/audio/audio.h"
#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/device/window.h"
#include "engine/http/http.h"
#include "engine/render/renderer.h"
#include "engine/scene/world.h"
#include "engine/ui/input.h"
#include "sample/content.h"
#include "sample/server/local_server.h"
#include "sample/standins/pictures.h"
#include "sample/standins/standins.h"
#include "start/main_game.h"

namespace {

struct Options {
    bool walks = false;  // plays the road by itself
    std::string pictures;
};

std::optional<Options> read(int count, char** words) {
    Options options;
    for (int i = 1; i < count; ++i) {
        if (!std::strcmp(words[i], "--auto"))
            options.walks = true;
        else if (!std::strcmp(words[i], "--shots") && i + 1 < count)
            options.pictures = words[++i];
        else
            return std::nullopt;
    }
    return options;
}

// The game's services, on this machine.
void use(const sample::LocalServer& server) {
    game::BuildSettings& build = game::buildSettings();
    build.gameServerWebPort = server.webPort();
    build.platformWeb = "http://127.0.0.1:" + std::to_string(server.webPort()) + "/";
    build.testWeb = build.boardWeb = build.platformWeb;
}

// The road begins with a player who has never been here.
struct NewPlayer {
    std::filesystem::path folder = std::filesystem::temp_directory_path() / ("new_player_" + std::to_string(getpid()));
    NewPlayer() { engine::setPersistentFolder(folder); }
    ~NewPlayer() {
        std::error_code ignored;
        std::filesystem::remove_all(folder, ignored);
    }
};

int play(const Options& options) {
    engine::Window window("Client", 1280, 720);
    const bool walks = options.walks || !window.visible();
    if (walks && !options.walks) engine::info("There is no display here, so the client plays by itself: see --auto");

    engine::setRenderer(engine::makeRenderer());
    engine::setAudio(engine::openAudio());
    engine::renderer().resize(window.width(), window.height());
    sample::useContent();
    engine::setStandIns(sample::standIn);
    ui::setSpriteSource(sample::makeSprite);
    if (walks) engine::clock().useTestClock();  // its frames take the same game time on any machine

    const sample::LocalServer server;
    use(server);
    std::optional<NewPlayer> newPlayer;
    std::optional<game::Walker> walker;
    if (walks) {
        newPlayer.emplace();
        walker.emplace(options.pictures);
    }
    {
        engine::World world;
        ui::listenTo(window.input);
        window.input.resized = [](int width, int height) { engine::renderer().resize(width, height); };
        window.input.paused = [&world](bool paused) { world.pause(paused); };
        window.input.key = [widgets = window.input.key](const std::string& key) {
            widgets(key);
            game::MainGame::Instance->OnKey(key);
        };
        world.onStep(engine::World::Step::Draw, [&] {
            engine::renderer().frame();
            engine::renderer().present(window.width(), window.height());
            engine::audio().frame();
        });
        game::MainGame::Create();
        while (world.running() && !(walker && walker->done())) {
            const auto next = std::chrono::steady_clock::now() + std::chrono::microseconds(walks ? 1000 : 33333);
            if (!window.poll()) world.quit();
            if (walker) {
                walker->frame();
                engine::clock().advance(1 / 30.0);
            }
            engine::pollHttp();
            world.frame();
            engine::settings().flush();
            window.swap();
            std::this_thread::sleep_until(next);
        }
    }
    engine::setAudio(nullptr);
    engine::setRenderer(nullptr);
    return walker && !(walker->done() && !walker->failed()) ? 1 : 0;
}

}  // namespace

int main(int count, char** words) {
    const auto options = read(count, words);
    if (!options) {
        std::fputs("./run [--auto] [--shots FOLDER]\n", stderr);
        return 2;
    }
    try {
        return play(*options);
    } catch (const std::exception& error) {
        engine::error("The client can't start: ", error.what());
        return 1;
    }
}
