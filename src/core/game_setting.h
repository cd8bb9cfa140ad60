// The player's preferences and the client's version. A preference reads and is written like a plain value:
//     if (GameSetting::SkipArenaCombat) ...
//     GameSetting::CityUIShow = false;          // stored; raises actionCityUIShowChange
#pragma once
#include <string>

#include "core/game_time.h"
#include "engine/base/signal.h"

namespace game {

enum class ServerPlatform { Editor = 0, Ios = 1, Android = 2 };
enum class GamePlatform {  // the store this build comes from
    AppSrore = 0,
    Test = 1,
    TapTap = 2,
    Review = 3,
    GooglePlay = 4,
    HUAWEI = 5,
    OPPO = 6,
    YSDK = 7,
    ALI = 8,
    BAIDU = 9,
    VIVO = 10,
    XIAOMI = 11,
    QIHOO = 12,
    F399 = 13,
    MEIZU = 14,
    BILIBILI = 15,
};
enum class LanguageType { Chinese = 1, ChineseTraditional = 2, English = 3, Japanese = 4, Korean = 5, German = 6 };
enum class NotificstionMsgType { explore = 0, power = 1 };
enum class WeeklyConfirmType { test, EndlessRoad, PubBuy, MarketBuy, KingdomEmpty, KingdomFood };

namespace GameSetting {

// ---- kinds of preferences; each says what an absent one reads as, and the first read stores that

template <class T> class Preference {  // bool, int or an enumeration
public:
    constexpr Preference(const char* key, T absent, const engine::Action<T>* changed = nullptr)
        : key_(key), absent_(absent), changed_(changed) {}
    constexpr Preference(const char* key, T (*absent)(), const engine::Action<T>* changed = nullptr)
        : key_(key), computed_(absent), changed_(changed) {}
    operator T() const;
    void operator=(T value) const;  // an equal value changes nothing

private:
    const char* key_;
    T absent_{};
    T (*computed_)() = nullptr;
    const engine::Action<T>* changed_;
};

class TextPreference {
public:
    constexpr explicit TextPreference(const char* key) : key_(key) {}
    operator std::string() const;
    void operator=(const std::string& value) const;

private:
    const char* key_;
};

// What it is set to holds for the rest of the server's day. Then it is `absent` again.
class TodayPreference {
public:
    constexpr explicit TodayPreference(const char* key, bool absent = false) : key_(key), absent_(absent) {}
    operator bool() const;
    void operator=(bool value) const;

private:
    const char* key_;
    bool absent_;
};

// ---- who wants to know of a change
extern engine::Action<LanguageType> actionDefaultLanguageChange;
extern engine::Action<int> actionQulityLevelChange;
extern engine::Action<float> actionSoundEffectChange, actionMusicBGMChange;
extern engine::Action<bool> actionSoundEffectMuteChange, actionBGMMuteChange, actionCityUIShowChange,
    actionShowAdsChange, actionShowBoardChange, actionPrivacyPolicyChange, actionShowTaptapBtn,
    actionCombatJiaLanAutoChange, actionChallengeCombatAutoChange;

// ---- language, picture and sound
LanguageType DefaultLanguagePack();  // by the language of the device
std::string DefaultPhoneCode();      // the same as a row of PhoneCodeData: "CN", "US"...
inline constexpr Preference<LanguageType> LanguagePackage{"TarnwickDefineLanguage", DefaultLanguagePack,
                                                          &actionDefaultLanguageChange};
int DefaultQulityLevel();  // by what the device can do
inline constexpr Preference<int> QulityLevel{"TarnwickQualityLevel", DefaultQulityLevel, &actionQulityLevelChange};
void SetInitQulity();             // applies the stored or default level, and later changes
void SetQualityLevel(int level);  // applies without storing
void SetShadowDistanceKingdom();
void SetShadowDistanceNormal();
void SetShadowDistanceRoam();

// The volumes always read as full; a change is stored and raised, that is all.
inline constexpr float SoundEffectVolume = 1, BGMVolume = 1;
void SetSoundEffectVolume(float volume);
void SetBGMVolume(float volume);
inline constexpr Preference<bool> SoundEffectMute{"TarnwickSoundEffectMute", false, &actionSoundEffectMuteChange};
inline constexpr Preference<bool> BGMMute{"TarnwickBGMMute", false, &actionBGMMuteChange};

// ---- what is shown
inline constexpr Preference<bool> CityUIShow{"TarnwickCityUIShowKey", true, &actionCityUIShowChange};
inline constexpr Preference<bool> ShowAds{"TarnwickShowAds", true, &actionShowAdsChange};
inline constexpr Preference<bool> ShowTaptapBtn{"ShowTaptapBtn", true, &actionShowTaptapBtn};
inline constexpr Preference<int> BookSort{"TarnwickPartnerBookSort", 1};
inline constexpr Preference<bool> FateShowUnlock{"TarnwickFateShowUnlock", false};
inline constexpr Preference<bool> ShieldFate{"TarnwickShieldFate", true};
inline constexpr TextPreference TeamCopySelect{"TarnwickTeamCopySelect"};

// ---- reminders of the device
inline constexpr Preference<bool> NotificationShow{"TarnwickvNotificstionShowKey", true};
inline constexpr TextPreference NotificationSave{"TarnwickNotificationSave"};
bool GetNotification(NotificstionMsgType type);
void SetNotification(NotificstionMsgType type, bool on);

// ---- battles that are skipped, or go on by themselves
inline constexpr Preference<bool> IsEffectSkip{"TarnwickShowEffectSkip", false};
inline constexpr Preference<bool> SkipArenaCombat{"TarnwickSkipArenaCombat", false};
inline constexpr Preference<bool> SkipFunGameombat{"TarnwickSkipFunGameCombat", false};
inline constexpr Preference<bool> SkipKingdomCombat{"TarnwickSkipKingdomCombat", false};
inline constexpr Preference<bool> SkipSilentCombat{"TarnwickSkipSilentCombat", false};
inline constexpr Preference<bool> EternalJumpCombat{"TarnwickEternalJumpCombat", false};
inline constexpr Preference<bool> ShowOriginAuto{"TarnwickShowOriginAuto", false};
inline constexpr Preference<bool> CombatJiaLanAuto{"TarnwickCombatJiaLanAuto", false, &actionCombatJiaLanAutoChange};
inline constexpr Preference<bool> ChallengeCombatAuto{"TarnwickChallengeCombatAuto", false,
                                                      &actionChallengeCombatAutoChange};

// ---- questions that aren't asked again today
inline constexpr TodayPreference ForbidShowItemConfirm{"TarnwickShowItemConfirm"};
inline constexpr TodayPreference ForbidShowContractConfirm{"TarnwickShowContractConfirm"};
inline constexpr TodayPreference ForbidShowPmConfirm{"TarnwickShowPmConfirm"};
inline constexpr TodayPreference ForbidShowPubConfirm{"TarnwickShowPubConfirm"};
inline constexpr TodayPreference ForbidShowMapConfirm{"TarnwickShowMapConfirm"};
inline constexpr TodayPreference ForbidFoodConfirm{"TarnwickFoodConfirm"};
inline constexpr TodayPreference ForbidShowRuneConfirm{"TarnwickShowRuneShopConfirm"};
inline constexpr TodayPreference ForbidShowTaskDot{"TarnwickShowTaskDot"};
inline constexpr TodayPreference ShowRuneResetConfirm{"TarnwickShowRuneResetConfirm", true};
inline constexpr TodayPreference ShowRuneReplaceConfirm{"TarnwickShowRuneReplaceConfirm", true};
inline constexpr Preference<bool> ShowForgeConfirmWnd{"TarnwickShowForgeConfirmWnd", false};
bool ForbidShowBoard();  // this one goes by the date of the device
void SetForbidShowBoard(bool forbid);
bool GetForbidWeeklyConfirm(WeeklyConfirmType type);
void SetForbidWeeklyConfirm(WeeklyConfirmType type, bool on);  // until next Monday, at this time of day

// ---- consent
inline constexpr Preference<bool> FirstOpenProtocol{"FirstOpenProtocol", true};  // never confirmed on this device
inline constexpr Preference<bool> KorvanePrivacyPolicy{"KorvanePrivacyPolicy", false, &actionPrivacyPolicyChange};

bool AddAppReview();
void SetAddAppReview(bool added);
// The start difficulty of the mercenary run: the stored one, at most the player's own level.
int MercenaryDefaultLevel(int playerLevel);
void SetMercenaryDefaultLevel(int level);

// ---- version
inline constexpr int littleClientVersion = 4, clientVersion = 151;
int MainVersion();  // a version that is new on this device resets what belonged to the old one
int SubVersion();   // of the content
void SetSubVersion(int version);
int GameVersion();             // 151007
std::string GameVersionStr();  // "ver:1.51.7"

// ---- platform and store
inline constexpr ServerPlatform SERVER_PLATFORM = ServerPlatform::Android;  // Linux runs the same code
inline GamePlatform GAME_PLATFORM = GamePlatform::TapTap;
inline constexpr bool ChannelShowAds = false;
inline int (*channelCode)() = [] { return 0; };  // asks the channel service
GamePlatform ChannelType();
std::string PaltformCode();  // also sets GAME_PLATFORM

}  // namespace GameSetting

}  // namespace game
