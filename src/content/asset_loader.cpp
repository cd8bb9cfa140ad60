#include "content/asset_loader.h"

#include <cerrno>
#include <cstring>
#include <filesystem>

#include "content/bundle_load_helper.h"
#include "content/loader_manager.h"
#include "core/build_settings.h"
#include "core/game_setting.h"
#include "core/logging.h"
#include "engine/assets/files.h"
#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/scene/world.h"
#include "wire/number.h"

namespace game {

DEFINE_COMPONENT(AssetLoader)
namespace {

std::string cacheFile(const VersionFileInfo& info) { return AssetConst::CACHE_FILE_ROOT() + info.dir; }
// A transfer goes beside the copy in use, which stays whole if it fails.
std::string arrivingFile(const VersionFileInfo& info) { return cacheFile(info) + ".new"; }

// A slow line is no reason to begin again: while something arrives it may take its time, and pause for minutes.
constexpr engine::HttpLimits patient{.seconds = 0, .stallSeconds = 300};

// "151001,content.example.com,0,<MD5 of the server's table>"
struct Version {
    int number = -1;  // main version * 1000 + content version; negative: no good answer
    std::string root, notice, digest;

    explicit Version(const std::optional<std::string>& answer) {
        std::vector<std::string> fields;
        std::string_view rest = answer ? std::string_view(*answer) : "";
        while (!rest.empty()) {
            const std::string_view field = rest.substr(0, rest.find(','));
            fields.emplace_back(field);
            rest.remove_prefix(std::min(rest.size(), field.size() + 1));
        }
        if (fields.size() < 4) return;
        const int value = wire::readNumber<int>(fields[0]).value_or(0);
        if (value <= 0) return;
        number = value;
        root = fields[1];
        notice = fields[2] == "0" ? "" : fields[2];
        digest = fields[3].substr(0, 32);
    }
};

// Those texts come when the player picks their language.
bool ofAnotherLanguage(std::string_view package) {
    return package.starts_with("language/") && package != LoaderManager::LanguagePackage();
}

}  // namespace

void AssetLoader::onCreated() {
    Instance = this;
    if (!object().parent()) engine::surviveSceneChange(object());
}
void AssetLoader::onPaused(bool paused) {
    if (paused) SaveNetInfoTab();
}
void AssetLoader::SaveNetInfoTab() const {
    if (mDownloadCheck) mDownloadCheck->SaveNetInfoTab();
}
bool AssetLoader::IsLocalFile(const std::string& package) {
    return !Instance || !Instance->mDownloadCheck || Instance->mDownloadCheck->IsLocalFile(package);
}
std::string AssetLoader::NetDownloaPath() const { return "http://" + mRootPath + "/xq7/StreamingAssets/android/"; }

// ---- the version check

void AssetLoader::FetchAnew(const std::string& package) {
    damaged_.insert(package);
    // Where one is gone the system may have cleared them all.
    if (!IsLocalFile(package) && !std::filesystem::exists(AssetConst::CACHE_FILE_ROOT() + package))
        FileVersionChecker::ClearCacheFile();
}

void AssetLoader::QueryVersion(VersionReply reply) {
    askVersion({{"version", std::to_string(GameSetting::MainVersion())},
                {"paltform", GameSetting::PaltformCode()},
                {"language", std::to_string(int(LanguageType(GameSetting::LanguagePackage)))}},
               std::move(reply));
}

void AssetLoader::UpdateAssetSize(Checked onComplete) {
    stopRoutines();
    start(OnUpdateAssetSize(std::move(onComplete)));
}

engine::Routine AssetLoader::OnUpdateAssetSize(Checked onComplete) {
    mDownloadCheck = std::make_unique<FileVersionChecker>();
    mDownloadCheck->ReadSaveTable();
    // Without a sound table of its own the device can't know that it has what it once downloaded. The table is soon
    // written anew, so the doubt is kept in the version, until a download has succeeded.
    if (mDownloadCheck->damaged() && GameSetting::SubVersion() > 0) GameSetting::SetSubVersion(0);
    BundleLoadHelper::GetInst().ForgetManifest();  // it may have been read from the application, before any check

    // The answer may come after this check was given up, so it goes where only this check looks.
    struct Answer {
        bool arrived = false;
        std::optional<std::string> text;
    };
    const auto answer = std::make_shared<Answer>();
    QueryVersion([answer](std::optional<std::string> text) {
        answer->arrived = true;
        answer->text = std::move(text);
    });
    co_await engine::Until{[&answer] { return answer->arrived; }};

    const Version server(answer->text);
    actionGetVersion(answer->text && server.notice.empty());
    if (!server.notice.empty()) {
        actionVersionNotice(server.notice);
        co_return;
    }
    if (server.number < 0) {
        Debuger::LogError("no version from the server");
        co_return onComplete(VersionResult::Error, 0, {});
    }
    serverSubVersion = server.number % 1000;
    mRootPath = server.root;
    if (GameSetting::MainVersion() < server.number / 1000) co_return onComplete(VersionResult::BinaryUpdate, 0, {});

    const auto shipped = readVersions(engine::readApplicationFile(AssetConst::SCAN_FILE_NAME).value_or(""));
    if (shipped && mDownloadCheck->merge(*shipped)) {
        mDownloadCheck->SaveNetInfoTab();
        BundleLoadHelper::GetInst().ForgetManifest();  // while we waited, it may have been read from the cache
    }

    if (GameSetting::SubVersion() == serverSubVersion && damaged_.empty())
        co_return onComplete(VersionResult::NoUpdate, 0, {});

    // The number keeps caches on the way from answering.
    const auto table =
        engine::httpGet(engine::join(NetDownloaPath(), AssetConst::SCAN_FILE_NAME,
                                     "?version=", engine::clock().realtime(), engine::clock().frameCount()),
                        patient);
    co_await engine::Until{[&table] { return table->done(); }};
    std::optional<VersionTable> newest;
    if (!table->failed() && engine::md5(table->bytes()) == server.digest) newest = readVersions(table->bytes());
    if (!newest) {
        Debuger::LogError(table->address() + "  Download Server VersionTable Error: " + table->error());
        co_return onComplete(VersionResult::VersionError, 0, {});
    }
    mDownloadCheck->mUpdateTable = std::move(*newest);

    std::vector<std::string> packages;
    std::int64_t size = 0;
    for (const auto& [dir, info] : mDownloadCheck->mUpdateTable) {
        const auto old = mDownloadCheck->mSaveTable.find(dir);
        const bool isNew = old == mDownloadCheck->mSaveTable.end() || old->second.version < info.version;
        if (!info.bUse || ofAnotherLanguage(dir) || !(isNew || damaged_.contains(dir))) continue;
        packages.push_back(dir);
        size += info.size;
    }
    onComplete(VersionResult::ResUpdate, size, std::move(packages));
}

// ---- the download

void AssetLoader::UpdateVersion(std::vector<std::string> packages, std::function<void(float)> progress,
                                std::function<void(EResult)> complete) {
    struct Batch {
        std::size_t count, loaded = 0;
        float sum = 0;
        std::function<void(float)> progress;
        std::function<void(EResult)> complete;
    };
    const auto batch = std::make_shared<Batch>(Batch{packages.size(), 0, 0, std::move(progress), std::move(complete)});
    for (const std::string& package : packages) {
        const VersionFileInfo* known = mDownloadCheck ? mDownloadCheck->GetUpdateInfo(package) : nullptr;
        if (!known) {
            Debuger::LogError("Download: " + package + " is not in the server's table");
            batch->complete(EResult::Failed);
            return;
        }
        const VersionFileInfo info = *known;
        DownLoad(
            info, -1,
            [this, info, batch](EResult result) {
                if (result == EResult::Success) {
                    mDownloadCheck->TouchNetInfo(info);
                    damaged_.erase(info.dir);
                }
                SaveNetInfoTab();  // what is there needn't come again, even if the application ends now
                if (result == EResult::Success && ++batch->loaded < batch->count) return;
                if (result == EResult::Success) {
                    BundleLoadHelper::GetInst().ForgetManifest();
                    actionUpdated();
                }
                batch->complete(result == EResult::Success ? result : EResult::Failed);
            },
            [batch, last = 0.0f](float now) mutable {
                batch->sum += now - std::exchange(last, now);
                if (batch->progress) batch->progress(batch->sum / float(batch->count));
            });
    }
}

void AssetLoader::DownLoad(const VersionFileInfo& info, float seconds, std::function<void(EResult)> complete,
                           std::function<void(float)> progress) {
    DownloadInfo* one = nullptr;
    for (const auto* list : {&pendingDownloads, &processingDownloads})
        for (const auto& old : *list)
            if (old->versionNumInfo.dir == info.dir) one = old.get();
    if (one) {
        if (one->timeout > 0 && (seconds <= 0 || seconds > one->timeout)) one->timeout = seconds;
    } else {
        auto made = std::make_unique<DownloadInfo>();
        one = made.get();
        one->versionNumInfo = info;
        one->timeout = seconds;
        if (int(processingDownloads.size()) < MaxDownloads) {
            begin(*one);
            processingDownloads.push_back(std::move(made));
        } else {
            pendingDownloads.push_back(std::move(made));
        }
    }
    if (complete) one->onComplete.push_back(std::move(complete));
    if (progress) one->onProgressUpdate.push_back(std::move(progress));
}

void AssetLoader::begin(DownloadInfo& info) {
    info.beginTick = engine::clock().realtime();
    info.req = nullptr;  // before the next one opens the same file
    const VersionFileInfo& package = info.versionNumInfo;
    engine::HttpLimits promised = patient;
    promised.bytes = std::max<std::int64_t>(package.size, 1);
    info.req = engine::httpGetFile(NetDownloaPath() + package.dir, arrivingFile(package), promised);
}

// Puts the arrived file in the place of the old one, if it is what the table promised.
bool AssetLoader::keep(const DownloadInfo& info) const {
    const std::string arrived = arrivingFile(info.versionNumInfo);
    if (engine::md5OfFile(arrived) == info.versionNumInfo.md5) {
        if (engine::replaceFile(cacheFile(info.versionNumInfo), arrived)) return true;
        Debuger::LogError("Download: " + info.versionNumInfo.dir + " ERROR, " + std::strerror(errno));
    } else {
        Debuger::LogError("Download: " + info.versionNumInfo.dir + " MD5 ERROR !!");
    }
    std::error_code ignored;
    std::filesystem::remove(arrived, ignored);
    return false;
}

void AssetLoader::end(std::unique_ptr<DownloadInfo> info, EResult result) {
    info->req = nullptr;
    if (result == EResult::Success && !keep(*info)) result = EResult::Failed;
    for (const auto& call : info->onComplete) {
        try {
            call(result);
        } catch (const std::exception& problem) {
            Debuger::LogError("Download: " + info->versionNumInfo.dir + ": " + problem.what());
        }
    }
    if (result == EResult::Success)
        for (const auto& call : info->onProgressUpdate) call(1);
}

void AssetLoader::onUpdate() {
    for (std::size_t at = 0; at < processingDownloads.size();) {
        DownloadInfo& info = *processingDownloads[at];
        const bool late = info.timeout > 0 && engine::clock().realtime() - info.beginTick >= info.timeout;
        if (!info.req->done() && !late) {
            for (const auto& call : info.onProgressUpdate) call(info.req->progress());
            ++at;
            continue;
        }
        auto ended = std::move(processingDownloads[at]);
        processingDownloads.erase(processingDownloads.begin() + std::ptrdiff_t(at));
        const std::string& name = ended->versionNumInfo.dir;
        if (!ended->req->done()) {
            Debuger::LogWarning("Failed to download " + name + ", Time Out.");
            end(std::move(ended), EResult::TimeOut);
        } else if (!ended->req->failed()) {
            end(std::move(ended), EResult::Success);
        } else if (ended->retry-- > 0) {
            pendingDownloads.push_back(std::move(ended));
        } else {
            Debuger::LogError("Failed to download " + name + ", " + ended->req->error());
            end(std::move(ended), EResult::Failed);
        }
    }
    if (!pendingDownloads.empty() && int(processingDownloads.size()) < MaxDownloads) {
        processingDownloads.push_back(std::move(pendingDownloads.front()));
        pendingDownloads.pop_front();
        begin(*processingDownloads.back());
    }
}

}  // namespace game
