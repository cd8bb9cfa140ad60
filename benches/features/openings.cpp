// The first opening of each window that a walk shows, with its data and without drawing: from the moment its layout is
// asked for to the end of that frame. Each walk has a process of its own, so nothing is warm from the one before.
// Windows that come up behind the loading screen share their frame with a whole scene, and are left out.
#include <sys/wait.h>
#include <unistd.h>

#include "benches/measure.h"
#include "engine/assets/package.h"
#include "engine/scene/world.h"
#include "engine/ui/paint.h"
#include "engine/ui/view.h"
#include "sample/standins/standins.h"
#include "sample/walks/support/walk.h"
#include "start/stage/loading_window.h"

namespace {

bool namesWindow(std::string_view view) {
    return view.ends_with("Window") || view.ends_with("WIndow") || view.ends_with("Wnd");
}

// Painting a stand-in or composing its tune takes far longer than all else in an opening, and is no work of the product.
std::optional<ui::SpritePicture> blankSprite(std::string_view, std::string_view name) {
    const ui::SpritePicture standIn = ui::standIn(name);
    auto blank = std::make_shared<engine::Texture>();
    blank->width = standIn.width;
    blank->height = standIn.height;
    blank->pixels.resize(std::size_t(standIn.width * standIn.height) * 4);
    return ui::spriteOf(std::move(blank), standIn.border);
}

class BlankPackage final : public engine::Package {
    using Package::Package;
    std::shared_ptr<engine::Texture> makeTexture(std::string_view asset) override {
        auto blank = std::make_shared<engine::Texture>();
        blank->name = asset;
        blank->width = blank->height = 8;
        blank->pixels.resize(8 * 8 * 4);
        return blank;
    }
    std::unique_ptr<engine::Sound> makeSound(std::string_view asset) override {
        auto silence = std::make_unique<engine::Sound>();
        silence->name = asset;
        return silence;
    }
};
std::unique_ptr<engine::Package> blankStandIn(const std::string& package) {
    if (package.starts_with("uitexure/") || package.starts_with("music/"))
        return std::make_unique<BlankPackage>(package);
    return sample::standIn(package);
}

// Writes a line for each opening: window, milliseconds.
void timeOpenings(sample::Walk::Make make, std::FILE* out) {
    std::string opening;
    double start = 0;
    ui::setSpriteSource(blankSprite);
    const auto walk = make();
    engine::setStandIns(blankStandIn);
    ui::setLayoutSource([&](std::string_view view) {
        if (opening.empty() && namesWindow(view) && !walk->opened<game::LoadingWindow>()) {
            opening = view;
            start = threadMs();
        }
        return engine::resources().bytes("Layout/" + std::string(view));
    });
    engine::world().onStep(engine::World::Step::End, [&] {
        if (!opening.empty()) std::fprintf(out, "%s %f\n", opening.c_str(), threadMs() - start);
        opening.clear();
    });
    walk->play();
}

const Bench openingsBench("openings", [] {
    constexpr std::size_t named = 8;
    std::FILE* lines = std::tmpfile();
    for (const auto& [name, make] : sample::Walk::all()) {
        if (fork() == 0) {
            timeOpenings(make, lines);
            std::exit(0);
        }
        int status = -1;
        wait(&status);
        if (status != 0) std::fprintf(stderr, "The walk %s fails; its windows may be missing\n", name.c_str());
    }

    std::map<std::string, std::vector<double>> byWindow;
    std::rewind(lines);
    char window[100];
    for (double ms = 0; std::fscanf(lines, "%99s %lf", window, &ms) == 2;) byWindow[window].push_back(ms);
    std::vector<std::pair<double, std::string>> slowest;
    for (const auto& [name, times] : byWindow) slowest.emplace_back(percentile(times, 50), name);
    std::ranges::sort(slowest, std::greater());
    report("openings.windows", double(slowest.size()), "windows");
    slowest.resize(std::min(named, slowest.size()));
    for (const auto& [ms, name] : slowest) report(("openings." + name).c_str(), ms, "ms");
});

}  // namespace
