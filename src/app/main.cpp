// client [--auto] [--shots FOLDER]
#include <chrono>
#include <cstdio>
#include <cstring>
#include <optional>
#include <thread>

#include "app/demo.h"
#include "app/road.h"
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
#include "engine/ui/screen.h"
#include "sample/content.h"
#include "sample/standins/pictures.h"
#include "sample/standins/standins.h"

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

    std::optional<game::Walker> walker;
    if (walks) walker.emplace(options.pictures);
    {
        engine::World world;
        ui::makeRoot();
        ui::listenTo(window.input);
        window.input.resized = [](int width, int height) { engine::renderer().resize(width, height); };
        world.onStep(engine::World::Step::Draw, [&] {
            engine::renderer().frame();
            engine::renderer().present(window.width(), window.height());
            engine::audio().frame();
        });
        while (world.running() && !(walker && walker->done())) {
            const auto next = std::chrono::steady_clock::now() + std::chrono::microseconds(walks ? 1000 : 33333);
            if (!window.poll()) world.quit();
            if (walker) {
                walker->frame();
                engine::clock().advance(1 / 30.0);
            } else {
                game::demo::show("maincity");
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
