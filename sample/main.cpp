// The program of ./run: the client with the local server, the stand-ins and the walks around it.
#include <sys/wait.h>
#include <unistd.h>

#include <cstdio>
#include <cstring>
#include <optional>

#include "app/frame_loop.h"
#include "content/plain_packages.h"
#include "engine/base/log.h"
#include "engine/device/device_info.h"
#include "engine/render/renderer.h"
#include "engine/ui/atlas.h"
#include "sample/content.h"
#include "sample/server/local_server.h"
#include "sample/standins/pictures.h"
#include "sample/walks/support/walk.h"
#include "wire/number.h"

namespace {

// The walk that is played when --auto names none, and when there is no display.
constexpr const char* road = "NewPlayer";

struct Options {
    // Without a value the client is played by hand, provided there is a display.
    std::optional<std::string> walk;
    std::string pictures;
    int width = 1280, height = 720;
    double late = 0;       // seconds
    std::string language;  // "en" or "zh"; empty: the device's, but English for a walk
};

bool readSize(const char* word, Options& into) {
    // Both numbers must be read and be positive. Five digits at most keep them within an int. A
    // refused word may already have changed the options, which read then throws away.
    return std::sscanf(word, "%5dx%5d", &into.width, &into.height) == 2 && into.width > 0 && into.height > 0;
}

bool readLanguage(const char* word, Options& into) {
    into.language = word;
    return into.language == "en" || into.language == "zh";
}

std::optional<Options> read(int count, char** words) {
    Options options;
    for (int i = 1; i < count; ++i) {
        // A word that begins with a dash is the next option and not a value, so \"--auto --shots
        // out\" plays the default walk. Size, delay and language are checked first, and i passes
        // their value only if it is good; otherwise the chain ends in nullopt.
        const bool hasValue = i + 1 < count && words[i + 1][0] != '-';
        if (!std::strcmp(words[i], "--auto"))
            options.walk = hasValue ? words[++i] : road;
        else if (!std::strcmp(words[i], "--shots") && hasValue)
            options.pictures = words[++i];
        else if (!std::strcmp(words[i], "--size") && hasValue && readSize(words[i + 1], options))
            ++i;
        else if (!std::strcmp(words[i], "--late") && hasValue && wire::readNumber(words[i + 1], options.late))
            ++i;
        else if (!std::strcmp(words[i], "--language") && hasValue && readLanguage(words[i + 1], options))
            ++i;
        else
            return std::nullopt;
    }
    return options;
}

int walk(const std::string& name, game::Display& display, const Options& options) {
    // Where nobody watches, only the frames that are kept are drawn.
    sample::Play::options = {.display = display.window.visible() ? &display : nullptr,
                             .pictures = options.pictures,
                             .width = options.width,
                             .height = options.height,
                             .chinese = options.language == "zh",
                             .late = options.late};
    // A walk doesn't depend on the device's language: it is English unless zh was asked for.
    engine::deviceInfo().language = sample::Play::options.chinese ? "zh" : "en";
    try {
        // An unknown name makes at throw, which guarded catches. Only a Failure of the walk itself
        // is reported here.
        sample::Walk::all().at(name)()->play();
        engine::info("Walked: ", name);
        return 0;
    } catch (const sample::Failure& failure) {
        engine::error(name, ": ", failure.what());
        return 1;
    }
}

int play(const Options& options) {
    // The display comes first, because whether its window is visible decides between playing by
    // hand and walking.
    game::Display display(options.width, options.height);
    game::UseContentPackages();
    ui::setSpriteSource(sample::makeSprite);
    if (options.walk) return walk(*options.walk, display, options);
    if (!display.window.visible()) {
        engine::info("There is no display here, so the client plays by itself: see --auto");
        return walk(road, display, options);
    }
    if (!options.language.empty()) engine::deviceInfo().language = options.language;
    sample::useContent();
    // Must outlive Run, since the client is pointed at its port.
    const sample::LocalServer server;
    sample::useServer(server);
    game::FrameLoop(&display).Run();
    return 0;
}

int guarded(const Options& options) {
    // Turns an exception into exit code 1, which walkSeveral can also count when it happens in a
    // child.
    try {
        return play(options);
    } catch (const std::exception& error) {
        engine::error("The client can't go on: ", error.what());
        return 1;
    }
}

void listWalks() {
    for (const auto& [name, make] : sample::Walk::all()) std::puts(name.c_str());
}

// The walks whose names begin alike, each in a process and with a folder of its own.
int walkSeveral(const Options& options) {
    int played = 0, failed = 0;
    for (const auto& [name, make] : sample::Walk::all()) {
        // The name serves as a beginning: \"New\" chooses NewPlayer and whatever else starts so.
        if (*options.walk != "all" && !name.starts_with(*options.walk)) continue;
        Options one = options;
        one.walk = name;
        // Each walk gets a subfolder, out/NewPlayer for instance. Without a folder the name stays
        // empty, so that no pictures are asked for.
        if (!one.pictures.empty()) one.pictures += "/" + name;
        const pid_t child = fork();
        // The child must end here, or it would go on with the loop and fork for the remaining
        // walks itself.
        if (child == 0) std::exit(guarded(one));
        // Stays -1 if fork fails, so a walk that never started counts as failed. Waiting at once
        // means that the walks run one after another.
        int status = -1;
        if (child > 0) waitpid(child, &status, 0);
        ++played;
        failed += status != 0;
    }
    // 0 if all passed and 1 if one failed. A name that fits nothing gives 2, like wrong usage in
    // main.
    if (played) return failed ? 1 : 0;
    engine::error("There is no walk ", *options.walk, ", only:");
    listWalks();
    return 2;
}

}  // namespace

int main(int count, char** words) {
    // Handled before read, which doesn't know this option and would refuse it.
    if (count == 3 && !std::strcmp(words[1], "--layout")) {
        const std::string layout = ui::plainLayout(words[2]);
        if (layout.empty()) engine::error("no window or cell is called ", words[2]);
        // True becomes exit code 1: the output failed, or there was no layout.
        return std::puts(layout.c_str()) < 0 || layout.empty();
    }
    const auto options = read(count, words);
    if (!options) {
        std::fputs(
            "./run [--auto [WALK | all | help]] [--shots FOLDER] [--size WxH] [--language en | zh] [--late SECONDS]\n"
            "./run --layout WINDOW\n",
            stderr);
        return 2;
    }
    if (options->walk == "help") return listWalks(), 0;
    // A full name plays in this process, even if other names begin with it. \"all\" or a mere
    // beginning goes to walkSeveral.
    return options->walk && !sample::Walk::all().contains(*options->walk) ? walkSeveral(*options) : guarded(*options);
}
