/*
 * Saves a small message through the real file code and loads it back while the files are damaged,
 * the account changes or the folder is blocked. A save first lands in a file marked "~$", and a
 * successful load leaves only the unmarked one, which serves as the fallback for later damage. The
 * fixture sets the global folder, account and player before each test, and the helpers rely on
 * them.
 */
#include <gtest/gtest.h>

#include <filesystem>

#include "core/session.h"
#include "engine/assets/files.h"
#include "engine/base/log.h"
#include "net/proto_buff_util.h"
#include "schema/tutorial.wire.h"

using namespace game;
using NFMsg::TutorialSaveData;

namespace {

class SaveFiles : public testing::Test {
protected:
    SaveFiles() {
        engine::setPersistentFolder(folder_);
        Session::accountUserID = 5;
        ProtoBuffUtil::PlayerId = 9;
    }
    ~SaveFiles() override { std::filesystem::remove_all(folder_); }

    static bool save(int step) {
        return ProtoBuffUtil::PBSerialize("tutorial", TutorialSaveData{.currIds = {step}}, true);
    }
    // Returns 0 when nothing could be loaded, so the tests save steps from 1 up.
    static int load() {
        const auto saved = ProtoBuffUtil::PBDeSerialize<TutorialSaveData>("tutorial", true);
        return saved ? saved->currIds.at(0) : 0;
    }
    static std::string file(const char* before) {
        return ProtoBuffUtil::GetPath(true) + before + ProtoBuffUtil::GetHashKey("tutorial") + ".data";
    }

    engine::LogCapture log;
    // The process id keeps test programs that run at the same time out of each other's files.
    const std::string folder_ = testing::TempDir() + "save_files_" + std::to_string(getpid());
};

TEST_F(SaveFiles, KeepTheNewestGoodCopy) {
    EXPECT_EQ(load(), 0);
    EXPECT_TRUE(save(1));
    EXPECT_TRUE(save(2));
    EXPECT_EQ(load(), 2);
    EXPECT_FALSE(std::filesystem::exists(file("~$")));

    save(3);
    std::string bytes = *engine::readFile(file("~$"));
    // One byte short, doubled and plain rubbish: each must be rejected, logged once and answered
    // with the older step 2.
    for (const std::string& damaged : {bytes.substr(0, bytes.size() - 1), bytes + bytes, std::string(8, 'x')}) {
        engine::writeFile(file("~$"), damaged);
        EXPECT_EQ(load(), 2);
    }
    EXPECT_EQ(log.count("tutorial  "), 3);

    engine::writeFile(file(""), "damaged");
    EXPECT_EQ(load(), 0);
    EXPECT_TRUE(std::filesystem::exists(file("")));  // it may be repaired yet
}

TEST_F(SaveFiles, BelongToOneAccount) {
    save(1);
    const std::string mine = file("~$");
    Session::accountUserID = 6;
    EXPECT_EQ(load(), 0);
    EXPECT_NE(std::filesystem::path(file("~$")).filename(), std::filesystem::path(mine).filename());
}

TEST_F(SaveFiles, ReportAFolderThatCannotBeMade) {
    // A plain file takes the name of account 5's folder, so the folder can't be created.
    engine::writeFile(folder_ + "/5", "in the way");
    EXPECT_FALSE(save(1));
    EXPECT_EQ(log.count("can't write"), 1);
}

}  // namespace
