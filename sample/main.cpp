// The program of ./run: the client with the local server, the stand-ins and the walks around it.
#include <sys/wait.h>
#include <unistd.h>

#include <cstdio>
#include <cstring>
#include <optional>

#include "app/frame_loop.h"
#include "content/plain_packages.h"
#include "engine/base/log.h"
#include "engine/render/renderer.h"
#include "engine/ui/atlas.h"
#include "sample/content.h"
#include "sample/server/local_server.h"
#include "sample/standins/pictures.h"
#include "sample/walks/support/walk.h"

namespace {

constexpr const char* road = "NewPlayer";

struct Options {
    std::optional<std::string> walk;
    std::string pictures;
};

std::optional<Options> read(int count, char** words) {
    Options options;
    for (int i = 1; i < count; ++i) {
        const bool hasValue = i + 1 < count && words[i + 1][0] != '-';
        if (!std::strcmp(words[i], "--auto"))
            options.walk = hasValue ? words[++i] : road;
        else if (!std::strcmp(words[i], "--shots") && hasValue)
            options.pictures = words[++i];
        else
            return std::nullopt;
    }
    return options;
}

int walk(const std::string& name, game::Display& display, const std::string& pictures) {
    // Where nobody watches, only the frames that are kept are drawn.
    sample::Play::options = {.display = display.window.visible() ? &display : nullptr, .pictures = pictures};
    try {
        sample::Walk::all().at(name)()->play();
        engine::info("Walked: ", name);
        return 0;
    } catch (const sample::Failure& failure) {
        engine::error(name, ": ", failure.what());
        return 1;
    }
}

int play(const Options& options) {
    game::Display display;
    game::UseContentPackages();
    ui::setSpriteSource(sample::makeSprite);
    if (options.walk) return walk(*options.walk, display, options.pictures);
    if (!display.window.visible()) {
        engine::info("There is no display here, so the client plays by itself: see --auto");
        return walk(road, display, options.pictures);
    }
    sample::useContent();
    const sample::LocalServer server;
    sample::useServer(server);
    game::FrameLoop(&display).Run();
    return 0;
}

int guarded(const Options& options) {
    try {
        return play(options);
    } catch (const std::exception& error) {
        engine::error("The client can't go on: ", error.what());
        return 1;
    }
}

// The walks whose names begin alike, each in a process and with a folder of its own.
int walkSeveral(const Options& options) {
    int played = 0, failed = 0;
    for (const auto& [name, make] : sample::Walk::all()) {
        if (*options.walk != "all" && !name.starts_with(*options.walk)) continue;
        const pid_t child = fork();
        if (child == 0) std::exit(guarded({name, options.pictures.empty() ? "" : options.pictures + "/" + name}));
        int status = -1;
        if (child > 0) waitpid(child, &status, 0);
        ++played;
        failed += status != 0;
    }
    if (played) return failed ? 1 : 0;
    engine::error("There is no walk ", *options.walk, ", only:");
    for (const auto& [name, make] : sample::Walk::all()) engine::info("    ", name);
    return 2;
}

}  // namespace

int main(int count, char** words) {
    const auto options = read(count, words);
    if (!options) {
        std::fputs("./run [--auto [WALK | all]] [--shots FOLDER]\n", stderr);
        return 2;
    }
    return options->walk && !sample::Walk::all().contains(*options->walk) ? walkSeveral(*options) : guarded(*options);
}
