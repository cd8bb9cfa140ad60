// Asks the server for the newest content, and downloads what is missing or old.
#pragma once
#include <deque>
#include <functional>
#include <memory>
#include <set>
#include <string>
#include <vector>

#include "content/file_version_checker.h"
#include "engine/base/signal.h"
#include "engine/http/http.h"
#include "engine/scene/component.h"

namespace game {

enum class VersionResult {
    Error = 0,  // the version service gave no answer
    NoUpdate = 1,
    ResUpdate = 2,     // packages to download; there may be none
    BinaryUpdate = 3,  // the application itself is too old
    VersionError = 4,  // the server's table didn't arrive, or isn't the one that was announced
};

class AssetLoader : public engine::Component {
public:
    DECLARE_COMPONENT(AssetLoader)
    static inline engine::Handle<AssetLoader> Instance;
    enum class EResult { Unknown = -1, Success = 0, Failed = 1, TimeOut = 2 };
    VALUE(int, MaxDownloads, 10)  // at the same time

    // ---- the version check

    // Posts the form to the version service, "xq7/xq7_get_version.php?", and hands over its answer; none when it
    // failed. The web services set it.
    using VersionReply = std::function<void(std::optional<std::string> answer)>;
    static inline std::function<void(std::vector<engine::HttpField> form, VersionReply reply)> askVersion;
    static void QueryVersion(VersionReply reply);  // asks it for this client

    using Checked = std::function<void(VersionResult result, std::int64_t size, std::vector<std::string> packages)>;
    void UpdateAssetSize(Checked onComplete);  // a new check ends the one before it
    engine::Action<bool> actionGetVersion;     // whether the version service answered, without an error of its own
    // The service's word to the player, such as the end of a maintenance. The check ends with it and never completes.
    engine::Action<std::string> actionVersionNotice;
    // The device's copy is missing or damaged: the next check lists the package, whatever its version.
    void FetchAnew(const std::string& package);
    int serverSubVersion = 0;
    std::string NetDownloaPath() const;  // where the server's packages lie

    // ---- the download

    // Progress is the part done, 0 to 1. A package that can't be had calls `complete` with Failed; more may follow.
    void UpdateVersion(std::vector<std::string> packages, std::function<void(float)> progress,
                       std::function<void(EResult)> complete);

    // Newer packages have arrived: who keeps something made of the old ones lets it go.
    static inline engine::Action<> actionUpdated;

    // One package. A second request for it joins the first. Without a limit the time is 0 or less.
    void DownLoad(const VersionFileInfo& info, float seconds, std::function<void(EResult)> complete,
                  std::function<void(float)> progress);

    // Whether a package is read from the application, not from the download cache. So it is before the first check.
    static bool IsLocalFile(const std::string& package);
    void SaveNetInfoTab() const;
    FileVersionChecker* checker() const { return mDownloadCheck.get(); }

    void onCreated() override;
    void onUpdate() override;
    void onPaused(bool paused) override;

private:
    struct DownloadInfo {
        VersionFileInfo versionNumInfo;
        std::vector<std::function<void(EResult)>> onComplete;
        std::vector<std::function<void(float)>> onProgressUpdate;
        std::unique_ptr<engine::HttpRequest> req;
        int retry = 3;
        double beginTick = 0;  // real time
        float timeout = -1;    // seconds
    };
    engine::Routine OnUpdateAssetSize(Checked onComplete);
    void begin(DownloadInfo& info);
    void end(std::unique_ptr<DownloadInfo> info, EResult result);
    bool keep(const DownloadInfo& info) const;

    std::unique_ptr<FileVersionChecker> mDownloadCheck;
    std::set<std::string> damaged_;
    std::string mRootPath;
    std::deque<std::unique_ptr<DownloadInfo>> processingDownloads, pendingDownloads;
};

}  // namespace game
