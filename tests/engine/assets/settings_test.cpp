/*
 * Writes settings into a temporary folder and reads them back through a second Settings object, as
 * after a restart. The shared settings() write into the persistent folder, so TemporaryFolder has
 * to be in place first. A damaged file is kept under another name and the object starts empty.
 */
#include "engine/assets/settings.h"

#include <gtest/gtest.h>

#include "engine/assets/temporary_folder.h"
#include "engine/base/log.h"

namespace engine {
namespace {

TEST(Settings, KeepValuesWithTheirKindOverARestart) {
    const TemporaryFolder folder;
    settings().setInt("level", -5);
    settings().setFloat("volume", 1.0f);
    settings().setText("names", "甲\n\"b\" \xff");
    settings().setInt("gone", 1);
    settings().remove("gone");
    settings().flush();

    Settings again;
    again.open(folder.path + "/settings.json");
    EXPECT_EQ(again.getInt("level"), -5);
    EXPECT_EQ(again.getFloat("level"), -5);
    EXPECT_EQ(again.getFloat("volume", 0.5f), 1.0f);
    // A float stays a float even when whole: 1.0 is not read as an int, so the default 7 comes
    // back.
    EXPECT_EQ(again.getInt("volume", 7), 7);
    // Seven bytes: three for the Chinese character, one for the line break, three for "b" with its
    // quotes. The last byte, \xff, is not valid UTF-8 and is not compared.
    EXPECT_EQ(again.getText("names").substr(0, 7), "甲\n\"b\"");
    EXPECT_FALSE(again.has("gone"));
    EXPECT_EQ(again.getText("none", "fallback"), "fallback");
}

TEST(Settings, ADamagedFileIsKeptAside) {
    const TemporaryFolder folder;
    const std::string file = folder.path + "/settings.json";
    const LogCapture log;
    for (const char* damaged : {"{\"level\": 5", "[]"}) {
        ASSERT_TRUE(writeFile(file, damaged));
        Settings all;
        all.open(file);
        EXPECT_FALSE(all.has("level"));
        all.setInt("level", 1);
    }
    EXPECT_EQ(readFile(file + ".damaged"), "{\"level\": 5");
    EXPECT_EQ(readFile(file + ".damaged2"), "[]");
    EXPECT_EQ(log.count("settings.json is damaged"), 2);
    EXPECT_TRUE(readFile(file)->find("\"level\": 1") != std::string::npos);
}

}  // namespace
}  // namespace engine
