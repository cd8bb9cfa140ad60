/*
 * Opens each package that was just written through the client's own engine and goes through its
 * entries one by one. check() first points the engine at the folder, read() then picks a reader by
 * the entry's name or its package, and judge() turns what was logged meanwhile into an exception.
 * The design tables come last and all at once.
 */
#include <cstdio>
#include <filesystem>
#include <stdexcept>

#include "content/loader_manager.h"
#include "engine/assets/files.h"
#include "engine/audio/audio.h"
#include "engine/base/log.h"
#include "engine/machine/machine.h"
#include "engine/scene/clips.h"
#include "engine/scene/world.h"
#include "engine/ui/view.h"
#include "tools/pack/check.h"
#include "ui/motion/curve_asset.h"

namespace pack {
namespace {

// A layout has the name of its view, perhaps with a number behind it, or another one begins with it.
void readLayout(const Packages& packages, const std::string& name) {
    const auto called = [&name](const std::string& view) { return name.starts_with(view); };
    if (std::ranges::any_of(engine::ui::viewClasses(), called)) {
        // Problems are only logged here; judge() throws the first of them once read() has
        // returned.
        for (const std::string& problem : engine::ui::checkView(name)) engine::error(problem);
        return;
    }
    // The quotes are part of the search, so that "Cell" isn't taken as named where only "CellBig"
    // is.
    for (const Entry& other : packages.at("resources"))
        if (other.bytes.find('"' + name + '"') != other.bytes.npos) return;
    engine::error("there is no window or cell ", name);
}

// A clip counts as there when one of the players has it. What is missing is printed, not logged,
// so judge() doesn't stop for it.
void tellMissingClips(const engine::Object& character, const std::string& file) {
    std::vector<engine::ClipPlayer*> players;
    character.collect(players, true);
    std::string missing;
    for (const char* clip : {"stand", "move", "attack01", "hit", "die", "win"})
        if (std::ranges::none_of(players, [clip](const auto* player) { return player->has(clip); }))
            missing += engine::join(missing.empty() ? "" : ", ", clip);
    if (!missing.empty()) std::printf("%s has no clip %s\n", file.c_str(), missing.c_str());
}

void read(const Packages& packages, engine::Package& package, const Entry& entry, engine::AudioOutput& sounds,
          const engine::LogCapture& log) {
    // The order of the branches matters: folder and package are asked before most extensions. The
    // tables of "config/configpackage" fit no branch and wait for the end of check().
    const std::filesystem::path file = entry.name;
    const std::string end = file.extension(), name = std::filesystem::path(file).replace_extension();
    if (entry.name.starts_with("Layout/")) {
        readLayout(packages, file.stem());
    } else if (entry.name.starts_with("Curves/") || package.name().starts_with("curves/")) {
        game::loadCurve(file.stem());
    } else if (end == ".png" || end == ".jpg") {
        package.texture(name);
    } else if (end == ".glb" || package.name().starts_with("uiprefab/")) {
        const engine::Handle<engine::Object> made = package.object(name);
        if (made && log.count("error: ") == 0 && package.name().starts_with("actor/"))
            tellMissingClips(*made, entry.file);
    } else if (end == ".material") {
        for (const auto& [property, picture] : package.material(name)->textures)
            if (!picture) engine::error("there is no picture beside it for ", property);
    } else if (end == ".machine") {
        engine::readMachine(entry.bytes, name);
    } else if (package.name().starts_with("music/")) {
        sounds.frame();  // forgets those of the packages before
        sounds.play(package.sound(name), false, 0);
    }
}

// Throws the first warning or error.
void judge(const std::string& file, const engine::LogCapture& log) {
    // Errors go first, even behind a warning: "warning: a", then "error: b" throws "b".
    for (const std::string_view mark : {"error: ", "warning: "}) {
        // The line break in front lets a mark on the very first line match like those on later
        // ones.
        const std::string text = "\n" + log.text();
        const std::size_t at = text.find("\n" + std::string(mark));
        if (at == text.npos) continue;
        const std::size_t from = at + 1 + mark.size();
        throw std::runtime_error(file + ": " + text.substr(from, text.find('\n', from) - from));
    }
}

}  // namespace

void check(const Packages& packages, const std::string& folder) {
    setenv("SDL_AUDIODRIVER", "dummy", 1);  // a sound is read when it is played
    const std::unique_ptr<engine::AudioOutput> sounds = engine::openAudio();
    engine::setPersistentFolder(folder);
    engine::setApplicationFolder(folder);
    // Layouts come out of the "resources" package too, so the written copy is tested and not the
    // source.
    engine::ui::setLayoutSource(
        [](std::string_view view) { return engine::resources().bytes(engine::join("Layout/", view)); });
    engine::World world;
    for (const auto& [name, entries] : packages) {
        const auto package = engine::openApplicationPackage(name);
        for (const Entry& entry : entries) {
            // A new capture for each entry, so that a message is blamed on the file that caused
            // it.
            const engine::LogCapture log;
            read(packages, *package, entry, *sounds, log);
            judge(entry.file, log);
        }
    }
    if (!packages.contains("config/configpackage")) return;
    const engine::LogCapture log;
    game::LoaderManager::Instance->StartLoadConfig();
    judge("tables", log);
}

}  // namespace pack
