#include "start/console/console_commands.h"

#include <gtest/gtest.h>

#include "engine/base/log.h"

namespace game {

TEST(Console, OffersAndRunsWhatFits) {
    static std::string did;
    static const ConsoleCommand give("Give", {"item", "count"}, [](int item, std::optional<int> count) {
        did = engine::join(item, "x", count.value_or(1));
        return item != 0;
    });
    static const ConsoleCommand giveText("Give", {"name"}, [](const std::string& name) { did = name; });

    using Options = std::vector<std::string>;
    EXPECT_EQ(ConsoleCommand::Options("t"), (Options{"test ", "test1 ", "test2 ", "test3 "}));
    EXPECT_EQ(ConsoleCommand::Options("test "), Options{"test "});
    EXPECT_EQ(ConsoleCommand::Options("GIVE 7"), (Options{"give (Int32)item (Int32)count ", "give (String)name "}));
    EXPECT_EQ(ConsoleCommand::Options("give 7 x"), Options{});
    EXPECT_EQ(ConsoleCommand::Options(""), Options{});

    const struct {
        const char *input, *did, *log;
    } cases[] = {
        {"give 7 3", "7x3", "success\n"},
        {"Give  7", "7x1", "success\n"},
        {"give sword", "sword", "success\n"},
        {"give 0", "0x1", "error\n"},
        {"test 5", "", ""},
        {"unknown", "", ""},
        {"Test", "", "error: ==Debug Test\nsuccess\n"},
    };
    for (const auto& one : cases) {
        did.clear();
        const engine::LogCapture log;
        ConsoleCommand::Run(one.input);
        EXPECT_EQ(did, one.did) << one.input;
        EXPECT_EQ(log.text(), one.log) << one.input;
    }
}

}  // namespace game
