// Which version of every content package there is: in the application, on the device, on the server. Each of the three
// is a table, a line a package: dir,version,size,md5,islocal,bUse.
#pragma once
#include <cstdint>
#include <map>
#include <optional>
#include <string>
#include <string_view>

namespace game {

namespace AssetConst {
inline const std::string SCAN_FILE_NAME = "ver.txt";
std::string CACHE_FILE_ROOT();  // the download cache, with a "/" at its end
std::string CACHE_VER_FILE();
}  // namespace AssetConst

struct VersionFileInfo {
    std::string dir;  // the package's name
    int version = 0;
    std::int64_t size = 0;
    std::string md5;       // of the package's file
    bool islocal = false;  // the application's own copy is the valid one
    bool bUse = false;     // others are never compared nor downloaded
    bool UseLocal() const { return islocal || !bUse; }
};
using VersionTable = std::map<std::string, VersionFileInfo>;

// Lines that don't read are left out, and counted. None: a package's name leads out of the cache; such a table must not
// be used at all.
std::optional<VersionTable> readVersions(std::string_view text, int* badLines = nullptr);

class FileVersionChecker {
public:
    // The device's table. Damaged: it was missing, or had lines that don't read.
    void ReadSaveTable();
    bool damaged() const { return damaged_; }
    // Takes over what the application brought with it and is newer. True when that changed anything.
    bool merge(const VersionTable& shipped);
    VersionTable mSaveTable, mUpdateTable;

    const VersionFileInfo* GetUpdateInfo(const std::string& package) const;       // the server's
    const VersionFileInfo* GetVersionFileInfo(const std::string& package) const;  // else the device's
    void TouchNetInfo(const VersionFileInfo& downloaded);
    bool IsLocalFile(const std::string& package) const;
    void SaveNetInfoTab() const;

    static void ClearCacheFile();  // all that was ever downloaded

private:
    bool damaged_ = false;
};

}  // namespace game
