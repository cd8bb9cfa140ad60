// pack SOURCE TARGET [OLD_TABLE]: turns a folder of content into the packages that the client reads, with their version
// table "ver.txt". Given the table of the last release, what has changed since gets a higher version.
// docs/content.md says what may lie in SOURCE.
#include <cstdio>
#include <stdexcept>

#include "engine/assets/archive.h"
#include "engine/assets/files.h"
#include "engine/base/log.h"
#include "tools/pack/assets.h"
#include "tools/pack/check.h"
#include "tools/pack/sheets.h"
#include "wire/number.h"

namespace pack {
namespace {

struct Release {
    int version = 0;
    std::string md5;
};
using Releases = std::map<std::string, Release>;

// A line a package: name, version, size, MD5, whether it comes with the application, whether it is in use.
Releases readReleases(const std::string& file) {
    const auto text = engine::readFile(file);
    if (!text) throw std::runtime_error("can't read " + file);
    Releases all;
    for (const std::string& line : cut(*text, '\n')) {
        if (line.empty()) continue;
        const std::vector<std::string> cells = cut(line, ',');
        const auto version = cells.size() == 6 ? wire::readNumber<int>(cells[1]) : std::nullopt;
        if (!version) throw std::runtime_error(file + ": no line of a version table: " + line);
        all[cells[0]] = {*version, cells[3]};
    }
    return all;
}

Packages gather(const std::string& source) {
    Packages packages;
    if (std::filesystem::exists(source + "/tables")) addTables(packages, source + "/tables");
    if (std::filesystem::exists(source + "/texts")) addTexts(packages, source + "/texts");
    addResources(packages, source + "/layouts", "Layout/");
    addResources(packages, source + "/curves", "Curves/");
    addAssets(packages, source + "/assets");
    refuseStrays(source);
    addDependencies(packages, source + "/dependencies.txt");
    return packages;
}

// Packages of files that are no longer there: the next application would bring them along.
void removeOthers(const Packages& packages, const std::filesystem::path& target) {
    for (const std::string& line : cut(engine::readFile(target / "ver.txt").value_or(""), '\n'))
        if (const std::string name = cut(line, ',')[0]; !name.empty() && !packages.contains(name))
            std::filesystem::remove(target / name);
}

// Beside the last release, which stays whole until all of the new one has been read.
void write(const Packages& packages, const std::string& target, Releases before) {
    const std::string fresh = target + ".new/";
    std::string table;
    for (const auto& [name, entries] : packages) {
        std::vector<std::pair<std::string, std::string>> files;
        for (const Entry& entry : entries) files.emplace_back(entry.name, entry.bytes);
        const std::string bytes = engine::makeArchive(files), md5 = engine::md5(bytes);
        if (!engine::writeFile(fresh + name, bytes)) throw std::runtime_error("can't write " + fresh + name);
        if (name == "resources") continue;  // changes only with the application
        const Release& last = before[name];
        table += engine::join(name, ",", last.version + (last.md5 != md5), ",", bytes.size(), ",", md5, ",1,1\n");
    }
    check(packages, fresh);
    for (const auto& [name, entries] : packages) {
        std::filesystem::create_directories(std::filesystem::path(target + "/" + name).parent_path());
        std::filesystem::rename(fresh + name, target + "/" + name);
    }
    std::filesystem::remove_all(fresh);
    removeOthers(packages, target);
    if (!engine::writeFile(target + "/ver.txt", table)) throw std::runtime_error("can't write " + target + "/ver.txt");
}

}  // namespace
}  // namespace pack

int main(int count, char** words) try {
    if (count != 3 && count != 4) throw std::runtime_error("pack SOURCE TARGET [OLD_TABLE]");
    if (!std::filesystem::is_directory(words[1]))
        throw std::runtime_error(engine::join("there is no folder ", words[1]));
    pack::Releases before = count == 4 ? pack::readReleases(words[3]) : pack::Releases();
    pack::write(pack::gather(words[1]), std::filesystem::path(words[2]).lexically_normal(), std::move(before));
    return 0;
} catch (const std::exception& problem) {
    if (count > 2) std::filesystem::remove_all(std::string(words[2]) + ".new");
    std::fprintf(stderr, "error: %s\n", problem.what());
    return 1;
}
