/*
 * Checks the stored settings, the defaults taken from the device, and the server clock, by writing
 * values and reading them back. The fixture starts each test with an empty folder and the server
 * time on a known Wednesday, so a test does not see what another one stored. Some tests write raw
 * keys through engine::settings() to stand for data left by another version, then read them
 * through GameSetting. Others move the server time forward and expect a stored answer to lapse.
 */
#include "core/game_setting.h"

#include <gtest/gtest.h>

#include <filesystem>

#include "engine/assets/files.h"
#include "engine/assets/settings.h"
#include "engine/base/clock.h"
#include "engine/device/device_info.h"

namespace game {

// 2024-05-01 was a Wednesday.
constexpr std::int64_t wednesday = 1714557600;  // 10:00

struct Settings : testing::Test {
    Settings() {
        const testing::TestInfo* info = testing::UnitTest::GetInstance()->current_test_info();
        // The folder bears the test's name, so two tests of this fixture running side by side in
        // separate processes do not delete each other's files.
        folder = std::filesystem::temp_directory_path() / (std::string("settings_") + info->name());
        // A run that was cut short may have left its folder behind, so it is emptied before the
        // engine is pointed at it.
        std::filesystem::remove_all(folder);
        engine::setPersistentFolder(folder);
        // The server time runs on from this clock's counter, so the clock is switched before the
        // time is set.
        engine::clock().useTestClock();
        setTime(wednesday);
    }
    ~Settings() override { std::filesystem::remove_all(folder); }
    static void setTime(std::int64_t seconds) { GameTime::SetCurrentServerTime(seconds * 1000); }
    std::filesystem::path folder;
};

TEST_F(Settings, FreshInstall) {
    EXPECT_TRUE(GameSetting::FirstOpenProtocol);
    EXPECT_FALSE(GameSetting::KorvanePrivacyPolicy);
    EXPECT_TRUE(GameSetting::GetNotification(NotificstionMsgType::power));
    EXPECT_EQ(GameSetting::BookSort, 1);
    EXPECT_EQ(GameSetting::GameVersion(), 151000);
    EXPECT_EQ(GameSetting::GameVersionStr(), "ver:1.51.0");
    // The test has written nothing itself, yet the key exists by now: reading a setting can store
    // its default.
    EXPECT_TRUE(engine::settings().has("TarnwickPartnerBookSort"));
}

TEST_F(Settings, OnlyAChangeIsStoredAndRaised) {
    int raised = 0;
    const auto listening = GameSetting::actionCityUIShowChange.add([&](bool) { ++raised; });
    // True is already the value, so this assignment raises nothing; the change to false below
    // raises the action once.
    GameSetting::CityUIShow = true;
    EXPECT_EQ(raised, 0);
    GameSetting::CityUIShow = false;
    EXPECT_EQ(raised, 1);
    EXPECT_FALSE(GameSetting::CityUIShow);

    GameSetting::SetNotification(NotificstionMsgType::explore, false);
    EXPECT_FALSE(GameSetting::GetNotification(NotificstionMsgType::explore));
    EXPECT_TRUE(GameSetting::GetNotification(NotificstionMsgType::power));
}

TEST_F(Settings, ANewVersionResetsWhatBelongedToTheOld) {
    engine::settings().setInt("TarnwickMainVersion", 150);
    engine::settings().setInt("TarnwickSubVersion", 9);
    engine::settings().setText("TarnwickAdsTimeKey", "1");
    // The stored 150 is older than 151, so the sub-version 9 falls back to 0 and the result is 151
    // * 1000 + 0. The same step drops the advertisement key.
    EXPECT_EQ(GameSetting::GameVersion(), 151000);
    EXPECT_FALSE(engine::settings().has("TarnwickAdsTimeKey"));
    GameSetting::SetSubVersion(7);
    EXPECT_EQ(GameSetting::GameVersionStr(), "ver:1.51.7");
    // A stored main version above the program's own is neither returned nor overwritten: the
    // answer stays 151 and the 152 stays in place.
    engine::settings().setInt("TarnwickMainVersion", 152);
    EXPECT_EQ(GameSetting::MainVersion(), 151);
    EXPECT_EQ(engine::settings().getInt("TarnwickMainVersion"), 152);
}

TEST_F(Settings, QuestionsStayAwayForTheDayOrTheWeek) {
    GameSetting::ForbidShowItemConfirm = true;
    EXPECT_TRUE(GameSetting::ForbidShowItemConfirm);
    // The test's date is the 1st, so this 1 would look like "already answered today" if it were
    // still compared with the day of the month. The question must show all the same.
    engine::settings().setInt("TarnwickShowRuneReplaceConfirm", 1);  // the day of the month, of an older version
    EXPECT_TRUE(GameSetting::ShowRuneResetConfirm && GameSetting::ShowRuneReplaceConfirm);
    GameSetting::ShowRuneResetConfirm = false;
    EXPECT_FALSE(GameSetting::ShowRuneResetConfirm);
    // Exactly one day later, still at 10:00, both answers have lapsed. Note the opposite senses:
    // Forbid... is set to true to silence a question, Show... to false.
    setTime(wednesday + GameTime::daySecond);
    EXPECT_FALSE(GameSetting::ForbidShowItemConfirm);
    EXPECT_TRUE(GameSetting::ShowRuneResetConfirm);

    // Set on Wednesday the answer holds 5 days, on Sunday (4 days on) 1 day, and on Monday itself
    // (5 days on) a full 7, not 0.
    const struct {
        int daysFromWednesday, suppressedDays;
    } cases[] = {{0, 5}, {4, 1}, {5, 7}};  // until the next Monday at the same time
    for (const auto& [from, days] : cases) {
        const std::int64_t set = wednesday + from * GameTime::daySecond;
        setTime(set);
        GameSetting::SetForbidWeeklyConfirm(WeeklyConfirmType::PubBuy, true);
        // The last second still counts as suppressed; the very next one does not.
        setTime(set + days * GameTime::daySecond - 1);
        EXPECT_TRUE(GameSetting::GetForbidWeeklyConfirm(WeeklyConfirmType::PubBuy)) << from;
        setTime(set + days * GameTime::daySecond);
        EXPECT_FALSE(GameSetting::GetForbidWeeklyConfirm(WeeklyConfirmType::PubBuy)) << from;
    }
}

TEST_F(Settings, DefaultsFollowTheDevice) {
    // deviceInfo() returns a reference to shared state, so it is copied here and put back at the
    // end, or later tests would run on the last row's device.
    const engine::DeviceInfo before = engine::deviceInfo();
    // The first two rows differ only in country and processor, and the quality drops from 2 to 1.
    // Italian and German have no expected pack of their own and get English, and the last row's
    // country ends up with the phone code "US".
    const struct {
        engine::DeviceInfo device;
        int quality;
        LanguageType language;
        const char* phone;
    } cases[] = {
        {{"zh", "CN", 4096, "Kirin", 8, 2400000}, 2, LanguageType::Chinese, "CN"},
        {{"zh", "TW", 4096, "MediaTek MT6765", 8, 2400000}, 1, LanguageType::ChineseTraditional, "TW"},
        {{"it", "IT", 1024, "Kirin", 8, 2400000}, 0, LanguageType::English, "ITA"},
        {{"de", "DE", 1200, "", 1, 0}, 0, LanguageType::English, "US"},
    };
    for (const auto& one : cases) {
        engine::deviceInfo() = one.device;
        EXPECT_EQ(GameSetting::DefaultQulityLevel(), one.quality) << one.device.language;
        EXPECT_EQ(GameSetting::DefaultLanguagePack(), one.language) << one.device.language;
        EXPECT_EQ(GameSetting::DefaultPhoneCode(), one.phone) << one.device.language;
    }
    engine::deviceInfo() = before;
}

TEST_F(Settings, MercenaryLevelIsNeverAboveThePlayers) {
    EXPECT_EQ(GameSetting::MercenaryDefaultLevel(5), 5);
    GameSetting::SetMercenaryDefaultLevel(2);
    EXPECT_EQ(GameSetting::MercenaryDefaultLevel(5), 2);
    // Asking with a player level of 1 also lowers the stored 2 to 1, which is why the next call
    // with 5 gives 1 and not 2.
    EXPECT_EQ(GameSetting::MercenaryDefaultLevel(1), 1);
    EXPECT_EQ(GameSetting::MercenaryDefaultLevel(5), 1);
}

TEST_F(Settings, ServerClockFollowsTheDevicesCounter) {
    GameTime::SetCurrentServerTime(1'700'000'000'123);
    // 123 ms + 750 ms is still inside the first second; another 1750 ms makes 2623 ms, which whole
    // seconds cut to 2.
    engine::clock().advance(0.75);
    EXPECT_EQ(GameTime::CurrentTime(), 1'700'000'000);
    engine::clock().advance(1.75);
    EXPECT_EQ(GameTime::CurrentTime(), 1'700'000'002);
    EXPECT_EQ(GameTime::CurrentMilliTime(), 1'700'000'002'623);

    engine::clock().timeScale = 2;
    GameTime::StopGame(true);
    // The second stop must not remember the 0 as the scale to return to, or the game would stay
    // frozen after it is resumed.
    GameTime::StopGame(true);
    EXPECT_EQ(engine::clock().timeScale, 0);
    GameTime::StopGame(false);
    GameTime::StopGame(false);
    EXPECT_EQ(engine::clock().timeScale, 2);
}

}  // namespace game
