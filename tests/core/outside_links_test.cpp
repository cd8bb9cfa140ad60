/*
 * Checks which addresses the game passes on to the system, using a replacement for
 * engine::openAddress that records them instead of opening anything. The channel code decides
 * which store an update goes to, and storeIsThere decides whether the replacement accepts store
 * addresses. The world is needed because an update with nowhere to go ends the game, which shows
 * in world.running().
 */
#include "core/outside_links.h"

#include <gtest/gtest.h>

#include "core/build_settings.h"
#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/device/device_info.h"
#include "engine/scene/world.h"

namespace game {

struct Links : testing::Test {
    Links() {
        engine::clock().useTestClock();
        // The address is recorded before the answer is given, so refused ones appear in the list
        // too.
        engine::openAddress = [this](const std::string& address) {
            opened.push_back(address);
            return storeIsThere || !address.starts_with("market:");
        };
    }
    ~Links() override {
        // The channel is a shared function, so it goes back to 0 for the tests that follow.
        GameSetting::channelCode = [] { return 0; };
    }
    engine::World world;
    std::vector<std::string> opened;
    bool storeIsThere = true;
};

TEST_F(Links, AnUpdateComesFromTheStoreItsPageOrNowhere) {
    GameSetting::channelCode = [] { return 23; };
    GameUtils::GoAppStoreUpdate();
    EXPECT_EQ(opened, std::vector<std::string>{"market://details?id=com.halvorn.Tarnwick.nearme.gamecenter"});
    storeIsThere = false;
    opened.clear();
    GameUtils::GoAppStoreUpdate();
    // A refused store address would be in the list as well, so only the last entry is compared:
    // the store's web page.
    EXPECT_EQ(opened.back(), buildSettings().storePages.at(GamePlatform::OPPO));
    EXPECT_TRUE(world.running());

    GameSetting::channelCode = [] { return 14; };  // no package, no page
    GameUtils::GoAppStoreUpdate();
    EXPECT_FALSE(world.running());
}

TEST_F(Links, AddressesFromOutsideOpenOnlyWebPages) {
    const engine::LogCapture log;
    for (const char* address : {"file:///etc/passwd", "intent://x", "/bin/sh", "http", "x:http://a", " https://a", ""})
        EXPECT_FALSE(GameUtils::OpenWebPage(address)) << address;
    for (const char* address : {"http://a/", "HTTPS://b/"}) EXPECT_TRUE(GameUtils::OpenWebPage(address));
    // Capitals in the scheme are accepted and passed on unchanged, and none of the refused
    // addresses reached the system.
    EXPECT_EQ(opened, (std::vector<std::string>{"http://a/", "HTTPS://b/"}));
}

TEST_F(Links, OnePageInTwoSeconds) {
    // Moves away from the clock's start, so the first page is not mistaken for one that follows
    // too soon.
    engine::clock().advance(100);
    GameUtils::LoginKtPlay("https://example.com/a");
    engine::clock().advance(1.5);
    GameUtils::LoginKtPlay("https://example.com/b");
    // The third call comes 2.5 seconds after the first but only 1 after the second, so an ignored
    // call does not restart the wait.
    engine::clock().advance(1);
    GameUtils::LoginKtPlay("https://example.com/c");
    EXPECT_EQ(opened, (std::vector<std::string>{"https://example.com/a", "https://example.com/c"}));
}

}  // namespace game
