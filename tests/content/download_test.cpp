#include <gtest/gtest.h>

#include "content/asset_loader.h"
#include "content/bundle_load_helper.h"
#include "core/game_setting.h"
#include "engine/assets/temporary_folder.h"
#include "engine/base/log.h"
#include "engine/scene/world.h"
#include "sample/content.h"
#include "sample/server/local_server.h"
#include "sample/server/web.h"

namespace game {
namespace {

// What the content server answers in place of the sample's own files, by name.
std::map<std::string, std::string> served;
std::map<std::string, int> asked;
const sample::WebAnswer content("made/xq7/StreamingAssets/android/", [](const sample::WebRequest& request) {
    const std::string name = request.path.substr(std::strlen("made/xq7/StreamingAssets/android/"));
    ++asked[name];
    const auto found = served.find(name);
    return found == served.end() ? std::nullopt : std::optional(found->second);
});

class Download : public testing::Test {
protected:
    Download() {
        sample::useContent();
        served.clear();
        asked.clear();
        world_.onStep(engine::World::Step::Input, [] { engine::pollHttp(20); });
        AssetLoader::askVersion = [this](std::vector<engine::HttpField> form, AssetLoader::VersionReply reply) {
            form_ = std::move(form);
            reply(answer_);
        };
    }
    std::string line(const std::string& package, int version, const std::string& bytes) {
        served[package] = bytes;
        return engine::join(package, ",", version, ",", bytes.size(), ",", engine::md5(bytes), ",0,1\n");
    }
    void offer(int version, const std::string& table) {
        served["ver.txt"] = table;
        answer_ = engine::join(version, ",127.0.0.1:", server_.webPort(), "/made,0,", engine::md5(table));
    }
    VersionResult check() {
        std::optional<VersionResult> result;
        loader_.UpdateAssetSize([&](VersionResult got, std::int64_t size, std::vector<std::string> packages) {
            result = got;
            size_ = size;
            packages_ = std::move(packages);
        });
        for (int frame = 0; frame < 500 && !result; ++frame) world_.frame();
        return result.value_or(VersionResult(-1));
    }
    std::vector<AssetLoader::EResult> download() {
        std::vector<AssetLoader::EResult> results;
        loader_.UpdateVersion(
            packages_, [&](float part) { progress_ = part; },
            [&](AssetLoader::EResult one) { results.push_back(one); });
        for (int frame = 0; frame < 500 && results.empty(); ++frame) world_.frame();
        for (int frame = 0; frame < 20; ++frame) world_.frame();
        return results;
    }
    std::string cached(const std::string& package) {
        return engine::readFile(AssetConst::CACHE_FILE_ROOT() + package).value_or("-");
    }

    engine::TemporaryFolder folder_;
    sample::LocalServer server_;
    engine::World world_;
    AssetLoader& loader_ = engine::create("AssetLoader").add<AssetLoader>();
    std::vector<engine::HttpField> form_;
    std::optional<std::string> answer_;
    std::int64_t size_ = 0;
    std::vector<std::string> packages_;
    float progress_ = 0;
};
using Results = std::vector<AssetLoader::EResult>;

TEST_F(Download, BringsWhatIsNewerAndReadsItFromThenOn) {
    std::string table =
        "config/configpackage,1,5,00000000000000000000000000000000,0,1\nunused,9,5," + std::string(32, '0') + ",0,0\n";
    for (int i = 0; i < 25; ++i) table += line(engine::join("music/song", i), 2, engine::join("song ", i));
    offer(151001, table);
    EXPECT_TRUE(AssetLoader::IsLocalFile("music/song1"));
    EXPECT_EQ(check(), VersionResult::ResUpdate);
    EXPECT_EQ(form_[0].value, "151");
    EXPECT_EQ(packages_.size(), 25u);
    EXPECT_EQ(size_, 10 * 6 + 15 * 7);
    EXPECT_EQ(download(), Results{AssetLoader::EResult::Success});
    EXPECT_FLOAT_EQ(progress_, 1);
    EXPECT_EQ(cached("music/song24"), "song 24");
    EXPECT_FALSE(AssetLoader::IsLocalFile("music/song24"));
    EXPECT_TRUE(AssetLoader::IsLocalFile("config/configpackage"));

    // The next start asks for nothing, and opens no package.
    GameSetting::SetSubVersion(loader_.serverSubVersion);
    asked.clear();
    EXPECT_EQ(check(), VersionResult::NoUpdate);
    EXPECT_TRUE(asked.empty());

    // Without a sound table of its own the client can't be sure, and looks.
    engine::writeFile(AssetConst::CACHE_VER_FILE(), "music/song1,two\n");
    EXPECT_EQ(check(), VersionResult::ResUpdate);
    EXPECT_EQ(packages_.size(), 25u);
    // The player declines. The table on the device is sound again, and still the packages are missing.
    EXPECT_EQ(check(), VersionResult::ResUpdate);
    EXPECT_EQ(packages_.size(), 25u);
}

TEST_F(Download, KeepsNoteOfEachPackageAtOnce) {
    offer(151001, line("a", 1, "a") + line("b", 1, "b"));
    ASSERT_EQ(check(), VersionResult::ResUpdate);
    loader_.MaxDownloads = 1;
    loader_.UpdateVersion(packages_, nullptr, nullptr);
    for (int frame = 0; frame < 500 && cached("a") == "-"; ++frame) world_.frame();
    EXPECT_EQ(cached("b"), "-");
    EXPECT_TRUE(engine::readFile(AssetConst::CACHE_VER_FILE()).value_or("").starts_with("a,1,"));
}

TEST_F(Download, RefusesMoreBytesThanWerePromised) {
    served["a"] = "far too much";
    offer(151001, "a,1,5," + engine::md5(served["a"]) + ",0,1\n");
    const engine::LogCapture log;
    ASSERT_EQ(check(), VersionResult::ResUpdate);
    EXPECT_EQ(download(), Results{AssetLoader::EResult::Failed});
    EXPECT_EQ(cached("a"), "-");
}

TEST_F(Download, KeepsTheOldCopyWhenTheNewOneIsBroken) {
    offer(151001, line("a", 1, "old a") + line("b", 1, "old b"));
    check();
    download();
    offer(151002, line("a", 2, "new a") + line("b", 2, "new b") + line("c", 2, "new c"));
    served["a"] = "wrong";
    served.erase("c");
    const engine::LogCapture log;
    ASSERT_EQ(check(), VersionResult::ResUpdate);
    EXPECT_EQ(download(), (Results{AssetLoader::EResult::Failed, AssetLoader::EResult::Failed}));
    EXPECT_EQ(log.count("Download: a MD5 ERROR !!"), 1);
    EXPECT_EQ(log.count("Failed to download c"), 1);
    EXPECT_EQ(asked["c"], 4);
    EXPECT_EQ(cached("a"), "old a");
    EXPECT_EQ(cached("b"), "new b");
    ASSERT_EQ(check(), VersionResult::ResUpdate);
    EXPECT_EQ(packages_, (std::vector<std::string>{"a", "c"}));
}

TEST_F(Download, ChecksWhatTheServerSays) {
    const engine::LogCapture log;
    for (const char* answer : {"", "151001,host,0", "no,host,0,x", "0,host,0,x"}) {
        answer_ = answer;
        EXPECT_EQ(check(), VersionResult::Error) << answer;
    }
    answer_.reset();
    EXPECT_EQ(check(), VersionResult::Error);
    answer_ = "152000,host,0,x";
    EXPECT_EQ(check(), VersionResult::BinaryUpdate);

    for (const char* dir : {"../settings.json", "/etc/passwd", "a/../../b", "a//b", "..", "c:/x", "a\\b"}) {
        offer(151001, line(dir, 1, "x"));
        EXPECT_EQ(check(), VersionResult::VersionError) << dir;
    }
    offer(151001, line("a", 1, "x"));
    served["ver.txt"] += "\n";
    EXPECT_EQ(check(), VersionResult::VersionError);

    std::string notice;
    const auto listening = loader_.actionVersionNotice.add([&](const std::string& text) { notice = text; });
    answer_ = "151001,host,Back at noon,x";
    EXPECT_EQ(check(), VersionResult(-1));
    EXPECT_EQ(notice, "Back at noon");
}

}  // namespace
}  // namespace game
