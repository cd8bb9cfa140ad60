#include "tools/pack/assets.h"

#include <nlohmann/json.hpp>
#include <set>
#include <stdexcept>

#include "engine/assets/files.h"
#include "engine/base/json.h"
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
    if (!fs::exists(folder)) return all;
    for (const auto& entry : fs::recursive_directory_iterator(folder))
        if (entry.is_regular_file() && !entry.path().filename().string().starts_with('.')) all.insert(entry.path());
    return all;
}

std::string checkedBytes(const fs::path& file) {
    static const std::map<std::string, std::string_view> beginnings = {
        {".png", "\x89PNG"}, {".jpg", "\xff\xd8"}, {".ogg", "OggS"}, {".wav", "RIFF"}, {".mp3", ""}, {".glb", "glTF"}};
    const auto bytes = engine::readFile(file.string());
    if (!bytes) refuse(file, "can't be read");
    const std::string ending = file.extension().string();
    if (ending == ".json" || ending == ".material" || ending == ".machine") {
        try {
            [[maybe_unused]] const auto parsed = engine::readJson(*bytes);
        } catch (const nlohmann::json::exception& problem) {
            refuse(file, problem.what());
        }
    } else if (const auto kind = beginnings.find(ending); kind == beginnings.end()) {
        refuse(file, "no asset has the ending \"" + ending + "\"");
    } else if (!bytes->starts_with(kind->second)) {
        refuse(file, "it is no " + ending + " file");
    }
    return *bytes;
}

void addEntry(Entries& to, const std::string& name, const fs::path& file) {
    const auto sameAsset = [&](const auto& entry) {
        return fs::path(entry.first).replace_extension() == fs::path(name).replace_extension();
    };
    if (std::ranges::any_of(to, sameAsset)) refuse(file, "another file has the same name");
    to.emplace_back(name, checkedBytes(file));
}

// A file is a package of its own. Only the sprites of an atlas, and materials, share the package of their folder.
std::string packageOf(const fs::path& relative) {
    const bool shared = *relative.begin() == "uiatlas" || *relative.begin() == "material";
    std::string name = (shared ? relative.parent_path() : fs::path(relative).replace_extension()).generic_string();
    for (char& letter : name) letter = letter >= 'A' && letter <= 'Z' ? char(letter - 'A' + 'a') : letter;
    return name;
}

}  // namespace

void addAssets(Packages& packages, const fs::path& folder) {
    for (const fs::path& file : filesBelow(folder)) {
        const std::string package = packageOf(file.lexically_relative(folder));
        if (package.find('/') == package.npos) refuse(file, "it lies in no folder that says what it is");
        if (package.find_first_of(",:\\\t\n") != package.npos) refuse(file, "no package can be called " + package);
        addEntry(packages[package], file.filename().string(), file);
    }
}

void addResources(Packages& packages, const fs::path& folder, const std::string& prefix) {
    for (const fs::path& file : filesBelow(folder))
        addEntry(packages["resources"], prefix + file.filename().string(), file);
}

void addDependencies(Packages& packages, const fs::path& file) {
    const std::string text = engine::readFile(file.string()).value_or("");
    for (std::string line : cut(text, '\n')) {
        if (line.empty()) continue;
        if (std::ranges::count(line, '\t') != 1) refuse(file, "one tab must stand in \"" + line + "\"");
        std::ranges::replace(line, '\t', ',');
        for (const std::string& package : cut(line, ','))
            if (!packages.contains(package)) refuse(file, "there is no package " + package);
    }
    packages["vortal"] = {{"dependencies", text}};
}

}  // namespace pack
