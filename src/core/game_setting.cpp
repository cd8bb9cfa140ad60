/*
 * Keeps preferences in the settings store, works out their defaults and raises signals when they
 * change. Reading is not passive: a missing value is often written by its first read. Questions
 * silenced for a day or a week store a day number or an end time and compare it with the current
 * one, so nothing has to reset them. MainVersion compares the stored version with the built-in one
 * and clears some settings after an update.
 */
#include "core/game_setting.h"

#include <algorithm>
#include <charconv>
#include <ctime>

#include "engine/assets/settings.h"
#include "engine/base/log.h"
#include "engine/device/device_info.h"
#include "engine/scene/visuals.h"

namespace game::GameSetting {

// constinit has these signals ready before any static object is constructed, so subscribing that
// early works.
constinit engine::Action<LanguageType> actionDefaultLanguageChange;
constinit engine::Action<int> actionQulityLevelChange;
constinit engine::Action<float> actionSoundEffectChange, actionMusicBGMChange;
constinit engine::Action<bool> actionSoundEffectMuteChange, actionBGMMuteChange, actionCityUIShowChange,
    actionShowAdsChange, actionShowBoardChange, actionPrivacyPolicyChange, actionShowTaptapBtn,
    actionCombatJiaLanAutoChange, actionChallengeCombatAutoChange;

using engine::settings;

// ---- kinds of preferences

template <class T> Preference<T>::operator T() const {
    // Storing the default freezes it: once LanguagePackage has been read, a new device language no
    // longer changes it.
    if (!settings().has(key_)) settings().setInt(key_, int(computed_ ? computed_() : absent_));
    const int stored = settings().getInt(key_);
    if constexpr (std::is_same_v<T, bool>)
        return stored == 1;
    else
        return T(stored);
}
template <class T> void Preference<T>::operator=(T value) const {
    // This read may itself store the default, so assigning a value equal to the default raises no
    // signal.
    if (T(*this) == value) return;
    settings().setInt(key_, int(value));
    // Raised after storing, so a handler that reads the preference sees the new value.
    if (changed_) (*changed_)(value);
}
// The member bodies are in this source, so a Preference of another type needs its own line here to
// link.
template class Preference<bool>;
template class Preference<int>;
template class Preference<LanguageType>;

TextPreference::operator std::string() const {
    if (!settings().has(key_)) settings().setText(key_, "");
    return settings().getText(key_);
}
void TextPreference::operator=(const std::string& value) const {
    if (std::string(*this) != value) settings().setText(key_, value);
}

namespace {
// Days since 1970.
int serverDay() { return int(GameTime::CurrentTime() / GameTime::daySecond); }
int deviceDay() {
    const std::time_t now = std::time(nullptr);
    std::tm local{};
    localtime_r(&now, &local);
    // timegm reads the local fields as if they were UTC, so the day changes at local midnight. At
    // UTC+8, 20:00 UTC is 04:00 of the next day and counts as that day.
    return int(timegm(&local) / GameTime::daySecond);
}
// A version before this one kept the day of the month.
bool isStored(const char* key, int today) {
    constexpr int longestMonth = 31;
    if (!settings().has(key)) settings().setInt(key, 0);
    const int stored = settings().getInt(key);
    // Numbers above 31 can only be day counts. Smaller ones are compared with today's day of the
    // month, and 0, which means not set, matches none.
    if (stored > longestMonth) return stored == today;
    return stored == GameTime::dayOfMonth(GameTime::GetCurDataTime(std::int64_t(today) * GameTime::daySecond));
}
}  // namespace

// Stored is the day on which it was set to the other than `absent`. Where that is true, an older version stored the day
// of the month on which it was true: no day since 1970 is so small, so it counts as none.
TodayPreference::operator bool() const {
    // With `absent` true, setting false on day 20000 stores 20000: it reads false that day and
    // true from day 20001 on. With `absent` false the stored day is instead the one on which it
    // reads true.
    return absent_ ? settings().getInt(key_) != serverDay() : isStored(key_, serverDay());
}
void TodayPreference::operator=(bool value) const {
    if (bool(*this) != value) settings().setInt(key_, value != absent_ ? serverDay() : 0);
}

// ---- language, picture and sound

LanguageType DefaultLanguagePack() {
    const auto& [language, country] = std::tie(engine::deviceInfo().language, engine::deviceInfo().country);
    if (language == "zh")
        return country == "TW" || country == "HK" || country == "MO" ? LanguageType::ChineseTraditional
                                                                     : LanguageType::Chinese;
    if (language == "ja") return LanguageType::Japanese;
    if (language == "ko") return LanguageType::Korean;
    return LanguageType::English;
}

std::string DefaultPhoneCode() {
    // Goes by the language of the device, not by the one the player chose in LanguagePackage.
    switch (DefaultLanguagePack()) {
        case LanguageType::Chinese: return "CN";
        case LanguageType::ChineseTraditional: return "TW";
        case LanguageType::Japanese: return "JP";
        case LanguageType::Korean: return "KR";
        default: break;
    }
    const std::string& language = engine::deviceInfo().language;
    return language == "fr" ? "FR" : language == "it" ? "ITA" : "US";
}

int DefaultQulityLevel() {
    const engine::DeviceInfo& device = engine::deviceInfo();
    const bool fast = device.processorFrequency >= 2000000 && device.processorCount >= 4 &&
                      device.processor.find("MediaTek") == std::string::npos;
    // Memory of 2048 with a fast processor gives 2, and 1200 with several cores gives 1. At 1024
    // or less it is 0, however fast the processor is.
    if (device.memory >= 1536 && fast) return 2;
    if (device.memory <= 1024) return 0;
    return device.processorCount > 1 ? 1 : 0;
}

void SetInitQulity() {
    // Static, so that the subscription outlasts this call.
    static engine::Subscription following;
    following = actionQulityLevelChange.add(SetQualityLevel);
    // Asks has first because reading QulityLevel would store the default. This way an unset level
    // is worked out again at each start.
    SetQualityLevel(settings().has("TarnwickQualityLevel") ? int(QulityLevel) : DefaultQulityLevel());
}
void SetQualityLevel(int level) { engine::environment().quality = std::clamp(level, 0, 2); }

void SetShadowDistanceKingdom() { engine::environment().shadowDistance = 200; }
void SetShadowDistanceNormal() { engine::environment().shadowDistance = 40; }
void SetShadowDistanceRoam() { engine::environment().shadowDistance = 200; }

void SetSoundEffectVolume(float volume) {
    if (volume == SoundEffectVolume) return;
    settings().setFloat("TarnwickSoundEffectVolume", volume);
    actionSoundEffectChange(volume);
}
void SetBGMVolume(float volume) {
    if (volume == BGMVolume) return;
    settings().setFloat("TarnwickBGMVolume", volume);
    actionMusicBGMChange(volume);
}

// ---- reminders of the device: one bit a kind, from bit 1

namespace {
constexpr Preference<int> notificationTypes{"TarnwickvNotificstionTypeKey", 7};
// explore is 2 and power is 4, so the default of 7 has both on.
int bitOf(NotificstionMsgType type) { return 1 << (int(type) + 1); }
}  // namespace

bool GetNotification(NotificstionMsgType type) { return int(notificationTypes) & bitOf(type); }
void SetNotification(NotificstionMsgType type, bool on) {
    // Keeps the other bits: turning power off takes 7 to 3, where explore is still on.
    const int others = int(notificationTypes) & ~bitOf(type);
    notificationTypes = on ? others | bitOf(type) : others;
}

// ---- questions that aren't asked again

bool ForbidShowBoard() { return isStored("TarnwickShowBoard", deviceDay()); }
void SetForbidShowBoard(bool forbid) {
    if (ForbidShowBoard() == forbid) return;
    settings().setInt("TarnwickShowBoard", forbid ? deviceDay() : 0);
    actionShowBoardChange(forbid);
}

namespace {
// Stored as a text of 100-nanosecond steps since the year 1.
constexpr std::int64_t ticksPerSecond = 10'000'000, ticksBefore1970 = 621'355'968'000'000'000;
// Kept as text because such numbers are far beyond a 32-bit int.
std::int64_t ticksNow() { return ticksBefore1970 + GameTime::CurrentTime() * ticksPerSecond; }

std::string weeklyKey(WeeklyConfirmType type) {
    // In the order of WeeklyConfirmType, which indexes it unchecked: a new kind needs its name
    // here. Changing a name loses the stored answer.
    static constexpr const char* names[] = {"test",      "EndlessRoad",  "PubBuy",
                                            "MarketBuy", "KingdomEmpty", "KingdomFood"};
    return std::string("TarnwickWeeklyConfirms") + names[int(type)];
}
}  // namespace

bool GetForbidWeeklyConfirm(WeeklyConfirmType type) {
    const std::string key = weeklyKey(type);
    // A missing entry becomes the current time, which is not later than now and so reads as not
    // forbidden.
    if (!settings().has(key)) settings().setText(key, std::to_string(ticksNow()));
    const std::string stored = settings().getText(key);
    // Stays 0 if the text is no number, which also reads as not forbidden.
    std::int64_t until = 0;
    std::from_chars(stored.data(), stored.data() + stored.size(), until);
    return ticksNow() < until;
}
void SetForbidWeeklyConfirm(WeeklyConfirmType type, bool on) {
    if (GetForbidWeeklyConfirm(type) == on) return;
    // Days to the next Monday: Saturday (6) gives 1 + 1 = 2, Monday (1) gives 1 + 6 = 7. The
    // remainder lets Sunday be 0 or 7; both give 1.
    const int days = 1 + (7 - GameTime::dayOfWeek(GameTime::ServerDataTime())) % 7;
    const std::int64_t until = ticksNow() + (on ? days * GameTime::daySecond * ticksPerSecond : 0);
    settings().setText(weeklyKey(type), std::to_string(until));
}

bool AddAppReview() { return settings().getInt("TarnwickAddAppReviewFlag") > 0; }
void SetAddAppReview(bool added) { settings().setInt("TarnwickAddAppReviewFlag", added); }

int MercenaryDefaultLevel(int playerLevel) {
    // The fallback is one above the player's level so that a missing value fails the next test and
    // is stored like one that is too high. A stored 30 at level 25 becomes 25.
    const int stored = settings().getInt("mercenaryDefaultLevel", playerLevel + 1);
    if (stored <= playerLevel) return stored;
    SetMercenaryDefaultLevel(playerLevel);
    return playerLevel;
}
void SetMercenaryDefaultLevel(int level) { settings().setInt("mercenaryDefaultLevel", level); }

// ---- version

namespace {
void OnVersionUpdate() {
    // Once removed, these keys count as absent again.
    for (const char* key : {"TarnwickAdsTimeKey", "TarnwickBGMVolume", "TarnwickSoundEffectVolume"})
        settings().remove(key);
}
}  // namespace

int MainVersion() {
    constexpr const char* key = "TarnwickMainVersion";
    if (!settings().has(key)) {
        settings().setInt(key, clientVersion);
    } else if (settings().getInt(key) < clientVersion) {
        settings().setInt(key, clientVersion);
        settings().setInt("TarnwickSubVersion", 0);
        OnVersionUpdate();
    }
    return clientVersion;
}
int SubVersion() { return settings().getInt("TarnwickSubVersion"); }
void SetSubVersion(int version) {
    if (SubVersion() == version) return;
    settings().setInt("TarnwickSubVersion", version);
    // New content clears the same settings as a new client does; setting the same version again
    // does not get here.
    OnVersionUpdate();
}
int GameVersion() { return MainVersion() * 1000 + SubVersion(); }
std::string GameVersionStr() {
    // Read before SubVersion, because this call may reset the content version to 0.
    const int main = MainVersion();
    return engine::join("ver:", main / 100, ".", main % 100, ".", std::max(0, SubVersion()));
}

// ---- platform and store

GamePlatform ChannelType() {
    switch (channelCode()) {
        case 9: return GamePlatform::ALI;
        case 12: return GamePlatform::QIHOO;
        case 14: return GamePlatform::BAIDU;
        case 15: return GamePlatform::XIAOMI;
        case 17: return GamePlatform::VIVO;
        case 23: return GamePlatform::OPPO;
        case 24: return GamePlatform::HUAWEI;
        case 27: return GamePlatform::F399;
        case 32: return GamePlatform::YSDK;
        case 70: return GamePlatform::MEIZU;
        case 114: return GamePlatform::BILIBILI;
        // Unlisted codes end here, including the 0 that channelCode gives until it is replaced.
        default: return GamePlatform::AppSrore;
    }
}
std::string PaltformCode() {
    if constexpr (SERVER_PLATFORM != ServerPlatform::Android) return "0";
    GAME_PLATFORM = ChannelType();
    // The number of the enumeration, not the channel code: channel 24 is HUAWEI and gives "5".
    return std::to_string(int(GAME_PLATFORM));
}

}  // namespace game::GameSetting
