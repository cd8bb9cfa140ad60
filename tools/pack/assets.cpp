/*
 * Gathers source files into packages, a map from package names to entries with name, bytes and
 * path. addAssets and addResources walk a folder, find the package and name for each file and add
 * it once checkedBytes has accepted its contents. addDependencies compares its list with the
 * packages that exist, so it must run after they are filled. The first problem ends the work with
 * an exception that names the file.
 */
#include "tools/pack/assets.h"

#include <nlohmann/json.hpp>
#include <set>
#include <stdexcept>

#include "engine/assets/files.h"
#include "engine/base/json.h"
#include "engine/base/log.h"
#include "tools/pack/sheets.h"

namespace pack {
namespace {

namespace fs = std::filesystem;

[[noreturn]] void refuse(const fs::path& file, const std::string& reason) {
    throw std::runtime_error(file.string() + ": " + reason);
}

// In the order of their names, so that the same files give the same bytes.
std::set<fs::path> filesBelow(const fs::path& folder) {
    std::set<fs::path> all;
    // A missing folder counts as empty. The dot hides only the file that has it, not the files in
    // a folder so named.
    if (!fs::exists(folder)) return all;
    for (const auto& entry : fs::recursive_directory_iterator(folder))
        if (entry.is_regular_file() && !entry.path().filename().string().starts_with('.')) all.insert(entry.path());
    return all;
}

std::string endingOf(const fs::path& file) {
    const std::string ending = lower(file.extension().string());
    return ending == ".jpeg" ? ".jpg" : ending;
}

// What the folders below assets/ hold.
const std::map<std::string, std::string_view> kinds = {
    {"actor", ".glb"},           {"curves", ".json"},         {"material", ".material .png .jpg"},
    {"music", ".ogg .wav .mp3"}, {"prefabs", ".glb"},         {"preview", ".glb"},
    {"scene", ".glb"},           {"tutorialfsm", ".machine"}, {"uiatlas", ".png .jpg .json"},
    {"uiprefab", ".json"},       {"uitexure", ".png .jpg"}};

std::string checkedBytes(const fs::path& file, std::string_view endings) {
    // An .mp3 isn't listed, so for it the ending alone decides.
    static const std::map<std::string, std::string_view> beginnings = {
        {".png", "\x89PNG"}, {".jpg", "\xff\xd8"}, {".ogg", "OggS"}, {".wav", "RIFF"}, {".glb", "glTF"}};
    const auto bytes = engine::readFile(file.string());
    if (!bytes) refuse(file, "can't be read");
    const std::string ending = endingOf(file);
    // The blanks on both sides demand a whole ending: .jp isn't found in ".png .jpg".
    if (ending.empty() || (" " + std::string(endings) + " ").find(" " + ending + " ") == std::string::npos)
        refuse(file, engine::join("this folder holds only ", endings));
    if (ending == ".json" || ending == ".material" || ending == ".machine") {
        try {
            [[maybe_unused]] const auto parsed = engine::readJson(*bytes);
        } catch (const nlohmann::json::exception& problem) {
            refuse(file, problem.what());
        }
    } else if (const auto kind = beginnings.find(ending);
               kind != beginnings.end() && !bytes->starts_with(kind->second)) {
        refuse(file, "it is no " + ending + " file");
    }
    return *bytes;
}

// By its file's name, behind the prefix.
void addEntry(std::vector<Entry>& to, const std::string& prefix, const fs::path& file, std::string_view endings) {
    // Names are compared without their ending, so a.png and a.json can't lie in the same folder of
    // one atlas.
    const std::string asset = prefix + file.stem().string();
    for (const Entry& other : to)
        if (fs::path(other.name).replace_extension() == asset) refuse(file, other.file + " has the same name");
    to.push_back({asset + endingOf(file), checkedBytes(file, endings), file.string()});
}

// Where the client looks for a file: the package, and the folder that belongs to the asset's name.
struct Place {
    std::string package, folder;
};
// A file is a package of its own. Only sprites share that of their atlas, materials that of their folder, and previews
// one for all.
Place placeOf(const fs::path& relative) {
    const auto first = relative.begin(), second = std::next(first);
    const std::string kind = lower(first->string());
    // Takes off the kind as it is spelt on disk: Actor/Hero/Body.glb leaves Hero/Body, and the
    // package becomes actor/hero/body.
    const fs::path inside = fs::path(relative).replace_extension().lexically_relative(*first);
    if (kind == "preview") return {"preview/actor_preview", ""};
    if (kind == "music") return {"music/" + inside.generic_string(), ""};  // these keep their capitals
    const bool shared = kind == "uiatlas" || kind == "material";
    if (!shared) return {lower(kind + "/" + inside.generic_string()), ""};
    // A file directly below the kind has no folder to name its package; the empty name makes
    // addAssets refuse it.
    if (!inside.has_parent_path()) return {};
    // uiatlas/Main/Icons/a.png gives the package uiatlas/main and the folder Icons/, which keeps
    // its capitals. For uiatlas/Main/a.png the relative path is a dot, which means no folder.
    const std::string folder = inside.parent_path().lexically_relative(*second).generic_string();
    return {kind + "/" + lower(second->string()), folder == "." ? "" : folder + "/"};
}

}  // namespace

void addAssets(Packages& packages, const fs::path& folder) {
    for (const fs::path& file : filesBelow(folder)) {
        const fs::path relative = file.lexically_relative(folder);
        const auto kind = kinds.find(lower(relative.begin()->string()));
        const Place place = placeOf(relative);
        if (kind == kinds.end() || place.package.empty()) refuse(file, "it lies in no folder that says what it is");
        // A comma, tab or line break would cut the name apart in the list that addDependencies
        // reads.
        if (place.package.find_first_of(",:\\\t\n") != place.package.npos)
            refuse(file, "no package can be called " + place.package);
        addEntry(packages[place.package], place.folder, file, kind->second);
    }
}

void addResources(Packages& packages, const fs::path& folder, const std::string& prefix) {
    // Folders below this one don't enter the name, so two files of one name clash under the same
    // prefix wherever they lie.
    for (const fs::path& file : filesBelow(folder)) addEntry(packages["resources"], prefix, file, ".json");
}

void refuseStrays(const fs::path& source) {
    static const std::set<std::string> packed = {"tables", "texts", "layouts", "curves", "assets"};
    std::string endings = " .tsv ";
    for (const auto& [kind, its] : kinds) endings += std::string(its) + " ";
    // Only endings from the list count, so other files and those without an ending may lie
    // anywhere. The top folder must match in its capitals too.
    for (const fs::path& file : filesBelow(source))
        if (!packed.contains(file.lexically_relative(source).begin()->string()) && file.has_extension() &&
            endings.find(" " + endingOf(file) + " ") != endings.npos)
            refuse(file, "it lies in no folder that is packed");
}

void addDependencies(Packages& packages, const fs::path& file) {
    // Without the file the entry is still made, with an empty text.
    const std::string text = fs::exists(file) ? readText(file.string()) : "";
    for (std::string line : cut(text, '\n')) {
        if (line.empty()) continue;
        if (std::ranges::count(line, '\t') != 1) refuse(file, "one tab must stand in \"" + line + "\"");
        // With the tab turned into a comma, one loop checks the names on both sides of it.
        std::ranges::replace(line, '\t', ',');
        for (const std::string& package : cut(line, ','))
            if (!packages.contains(package)) refuse(file, "there is no package " + package);
    }
    // Stores the text as it was read, since the tabs were replaced in copies of the lines. An
    // earlier package of this name is replaced.
    packages["vortal"] = {{"dependencies", text, file.string()}};
}

}  // namespace pack
