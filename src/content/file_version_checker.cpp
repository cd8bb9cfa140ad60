#include "content/file_version_checker.h"

#include <filesystem>

#include "core/logging.h"
#include "engine/assets/files.h"
#include "engine/base/log.h"
#include "wire/cut.h"
#include "wire/number.h"

namespace game {

using wire::cut;

namespace {

// Packages are written to and read from below the cache folder, so their names must stay there.
bool staysInside(std::string_view dir) {
    if (dir.empty() || dir.front() == '/' || dir.find_first_of(std::string_view("\\:\0", 3)) != dir.npos) return false;
    while (!dir.empty())
        if (const std::string_view part = cut(dir, '/'); part.empty() || part == "." || part == "..") return false;
    return true;
}

}  // namespace

std::string AssetConst::CACHE_FILE_ROOT() { return engine::persistentFolder() + "/xq7cache/"; }
std::string AssetConst::CACHE_VER_FILE() { return engine::persistentFolder() + "/" + SCAN_FILE_NAME; }

std::optional<VersionTable> readVersions(std::string_view text, int* badLines) {
    VersionTable all;
    while (!text.empty()) {
        std::string_view line = cut(text, '\n');
        if (!line.empty() && line.back() == '\r') line.remove_suffix(1);
        if (line.empty()) continue;
        const std::string whole(line);
        VersionFileInfo info;
        info.dir = cut(line, ',');
        if (!staysInside(info.dir)) {
            Debuger::LogError("version table: no package can be called " + info.dir);
            return std::nullopt;
        }
        const bool numbers =
            wire::readNumber(cut(line, ','), info.version) && wire::readNumber(cut(line, ','), info.size);
        info.md5 = cut(line, ',');
        info.islocal = cut(line, ',') == "1";
        if (!numbers || info.md5.size() != 32 || line.empty()) {
            Debuger::LogError("version table, bad line: " + whole);
            if (badLines) ++*badLines;
            continue;
        }
        info.bUse = cut(line, ',') == "1";
        all.insert_or_assign(info.dir, info);
    }
    return all;
}

void FileVersionChecker::ReadSaveTable() {
    const auto text = engine::readFile(AssetConst::CACHE_VER_FILE());
    int badLines = 0;
    auto table = readVersions(text.value_or(""), &badLines);
    damaged_ = !text || !table || badLines;
    mSaveTable = std::move(table).value_or(VersionTable());
}

bool FileVersionChecker::merge(const VersionTable& shipped) {
    bool changed = false;
    for (const auto& [dir, info] : shipped) {
        const auto old = mSaveTable.find(dir);
        if (!info.bUse || (old != mSaveTable.end() && old->second.version >= info.version)) continue;
        mSaveTable[dir] = info;
        changed = true;
    }
    return changed;
}

const VersionFileInfo* FileVersionChecker::GetUpdateInfo(const std::string& package) const {
    const auto found = mUpdateTable.find(package);
    return found == mUpdateTable.end() ? nullptr : &found->second;
}
const VersionFileInfo* FileVersionChecker::GetVersionFileInfo(const std::string& package) const {
    if (const VersionFileInfo* info = GetUpdateInfo(package)) return info;
    const auto found = mSaveTable.find(package);
    return found == mSaveTable.end() ? nullptr : &found->second;
}
void FileVersionChecker::TouchNetInfo(const VersionFileInfo& downloaded) {
    VersionFileInfo& info = mSaveTable[downloaded.dir];
    info = downloaded;
    info.islocal = false;
}
bool FileVersionChecker::IsLocalFile(const std::string& package) const {
    const auto found = mSaveTable.find(package);
    return found == mSaveTable.end() || found->second.UseLocal();
}

void FileVersionChecker::SaveNetInfoTab() const {
    std::string text;
    for (const auto& [dir, info] : mSaveTable)
        text += engine::join(dir, ",", info.version, ",", info.size, ",", info.md5, ",", int(info.islocal), ",",
                             int(info.bUse), "\n");
    engine::writeFile(AssetConst::CACHE_VER_FILE(), text);
}

void FileVersionChecker::ClearCacheFile() {
    std::error_code ignored;
    std::filesystem::remove(AssetConst::CACHE_VER_FILE(), ignored);
    std::filesystem::remove_all(AssetConst::CACHE_FILE_ROOT(), ignored);
}

}  // namespace game
