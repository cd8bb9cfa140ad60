// Services of other makers that a build may contain. Each class here is the twin of a build without that service: it
// answers as if nobody had it. A build with one sets its own, before the application object is made:
//     outside().channel = std::make_unique<StoreChannel>();
// They answer on the main thread.
#pragma once
#include <chrono>
#include <functional>
#include <map>
#include <memory>
#include <string>

namespace game {

// ---- the store's own accounts; answers go to EventHandle
struct ChannelUser {
    std::string userId, userName, token;  // the token never reaches a log
};
struct ChannelRole {  // the player, as the store wants to know him
    std::string serverName, serverID, gameRoleName, gameRoleID, gameRoleBalance, vipLevel, gameRoleLevel, partyName,
        roleCreateTime;
};
enum class ChannelRoleEvent { Created, Entered, Updated };
enum class ChannelFunction { UserCenter, Forum, CustomerCenter, PauseGame, CustomerService };
class ChannelService {
public:
    virtual ~ChannelService() = default;
    virtual bool present() const { return false; }
    virtual void init() {}
    virtual void login() {}
    virtual void logout() {}
    virtual int channelType() const { return 0; }
    virtual std::string userId() const { return {}; }
    virtual void tellRole(ChannelRoleEvent, const ChannelRole&) {}
    virtual bool hasExitDialog() const { return false; }
    virtual void exit();  // ends the game
    virtual bool supports(ChannelFunction) const { return false; }
    virtual void call(ChannelFunction, const ChannelRole&) {}
    virtual void showToolbar(bool) {}
    virtual void checkContextCompat() {}  // asks the player for the permissions that the build needs
};

// ---- codes by text message
class PhoneCodeService {
public:
    virtual ~PhoneCodeService() = default;
    virtual void send(const std::string& /*phone*/, const std::string& /*country*/) {}
    virtual void check(const std::string& /*phone*/, const std::string& /*country*/, const std::string& /*code*/,
                       std::function<void(bool right)> answer) {
        answer(false);
    }
};

// ---- what players do, in numbers
class AnalyticsService {
public:
    virtual ~AnalyticsService() = default;
    virtual void start(const std::string& /*application*/, const std::string& /*channel*/,
                       const std::string& /*version*/) {}
    virtual void setAccount(std::int64_t) {}
    virtual void setServer(const std::string&) {}
    virtual void setPlayer(const std::string& /*name*/) {}
    virtual void setLevel(int) {}
};

// ---- reminders while the game isn't in front
struct NotificationChannel {
    std::string id, name, description;
    int importance = 4;  // high
    int lockScreen = 1;  // shown there
    bool bypassDnd = false, badge = true, lights = true, vibration = false;
};
class NotificationService {
public:
    virtual ~NotificationService() = default;
    virtual void cancelAll() {}
    virtual void registerChannel(const NotificationChannel&) {}
    virtual void schedule(const std::string& /*channel*/, const std::string& /*title*/, const std::string& /*text*/,
                          std::chrono::local_seconds /*at*/) {}
};

// ---- social networks
enum class SharePlatform {
    SinaWeibo = 1,
    QZone = 6,
    Facebook = 10,
    Twitter = 11,
    Mail = 18,
    WeChat = 22,
    WeChatMoments = 23,
    QQ = 24,
    Line = 42,
    KakaoTalk = 44,
};
enum class ShareState { Success = 1, Fail = 2, Cancel = 3 };
using ShareResult = std::map<std::string, std::string>;
struct ShareContent {
    std::string image;  // a file, or an address
    std::string title, text, comment, link;
    int contentType = 4;
    std::string mail;  // of all recipients
};
class SocialService {
public:
    using Answer =
        std::function<void(int request, ShareState state, SharePlatform platform, const ShareResult& result)>;
    virtual ~SocialService() = default;
    virtual void start(Answer /*shared*/, Answer /*signedIn*/) {}  // the player has consented to its privacy policy
    virtual bool hasClient(SharePlatform) const { return false; }
    virtual void share(SharePlatform, const ShareContent&) {}
    virtual bool signedIn(SharePlatform) const { return false; }
    virtual ShareResult signInTable(SharePlatform) const { return {}; }
    virtual void signIn(SharePlatform) {}
};

struct OutsideServices {
    std::unique_ptr<ChannelService> channel = std::make_unique<ChannelService>();
    std::unique_ptr<PhoneCodeService> phoneCodes = std::make_unique<PhoneCodeService>();
    std::unique_ptr<AnalyticsService> analytics = std::make_unique<AnalyticsService>();
    std::unique_ptr<NotificationService> notifications = std::make_unique<NotificationService>();
    std::unique_ptr<SocialService> social = std::make_unique<SocialService>();
};
OutsideServices& outside();

}  // namespace game
