#include "account/account_manager.h"

#include <ranges>

#include "account/notices/account_notice_window.h"
#include "account/outside/outside_services.h"
#include "account/phone_bind.h"
#include "account/reply.h"
#include "account/web_loader.h"
#include "core/build_settings.h"
#include "core/event_bus.h"
#include "core/generator_type.h"
#include "core/logging.h"
#include "core/session.h"
#include "engine/assets/settings.h"
#include "engine/scene/world.h"
#include "ui/notice/last_word.h"
#include "ui/ui_manager.h"

namespace game {

static AccountInfo infoOf(const AccountLocalData& remembered) {
    return {.AccountName = remembered.account,
            .Password = AccountLocalStore::Decrypt(remembered.psw, remembered.account).value_or(""),
            .bPhoneBind = remembered.bPhone,
            .bTemp = remembered.guest,
            .bRealId = remembered.rId,
            .protocol = remembered.protocol};
}

AccountManager& AccountManager::GetInst() { return engine::world().part<AccountManager>(); }

AccountManager::AccountManager() {
    if (const AccountLocalData* last = mLocalStore.GetLast()) mCurrAccount = infoOf(*last);
}

void AccountManager::post(std::string path, std::vector<engine::HttpField> form,
                          std::function<void(const std::string* reply)> onReply) {
    if (WebLoader::Instance->FindWebLoaderInfo(path)) return;  // one account at a time
    WebLoader::Instance->DownLoadPlatform(
        std::move(path), 0, std::move(form),
        [onReply = std::move(onReply)](WWWFormResult result, const engine::HttpRequest&, const std::string& text) {
            onReply(result == WWWFormResult::success ? &text : nullptr);
        });
}

// ---- signing in

static constexpr const char* loginPath = "xq7/xq7_login.php?";
bool AccountManager::IsSigningIn() { return WebLoader::Instance->FindWebLoaderInfo(loginPath); }

void AccountManager::Login(const std::string& account, const std::string& password, bool bGuest, Callback callback,
                           ErrorCallback errorCallback) {
    wanted_ = {
        {.AccountName = account, .Password = password, .bTemp = bGuest}, std::move(callback), std::move(errorCallback)};
    if (!IsSigningIn()) signIn();
}

void AccountManager::signIn() {
    post(loginPath,
         {{"account", wanted_.typed.AccountName},
          {"password", wanted_.typed.Password},
          {"version", std::to_string(GameSetting::GameVersion())},
          {"paltform", GameSetting::PaltformCode()},
          {"language", WebLoader::language()}},
         [this, sent = wanted_.typed](const std::string* text) {
             const AccountInfo& typed = wanted_.typed;
             if (typed.AccountName != sent.AccountName || typed.Password != sent.Password) return signIn();
             const auto wanted = std::exchange(wanted_, {});
             if (!text) return wanted.errorCallback(AccountError::Connect_Error);
             onLogin(Pieces(*text, '|'), sent, wanted.callback, wanted.errorCallback);
             firstLogin = false;
         });
}

static void turnAway() {
    constexpr int turnedAway = 138;
    GameNotice::ShowLastWord(turnedAway, [] { engine::world().quit(); });
}

static EventListener minorsHour;  // of the account that signed in last

// "id|server|phone|command|real name|real name needed|...|age", "-1|days" or an error.
void AccountManager::onLogin(const Pieces& reply, AccountInfo typed, const Callback& callback,
                             const ErrorCallback& errorCallback) {
    const std::int64_t first = reply.number(0);
    if (reply.size() < 3 || first == 0) {
        if (first == 0) return errorCallback(AccountError::Server_NotMatch);
        if (first != -1) return errorCallback(AccountError::Unkown);
        return onPendingDeletion(typed.AccountName, reply.number(1));
    }
    typed.uid = first;
    typed.bPhoneBind = reply.flag(2);
    typed.bRealId = reply.flag(4);
    SaveAccount(std::move(typed));
    SaveServerInfo(reply[1]);
    if (mCurrServer && mSelectServer && mCurrServer->ServerId == mSelectServer->ServerId) mSelectServer = mCurrServer;
    callback();
    Session::ServerCmd = reply[3] == "1";
    if (reply.size() > 5) Session::RealIdCheck = reply[5] == "1";
    startAnalytics();

    if (GameSetting::GAME_PLATFORM != GamePlatform::HUAWEI) return;
    minorsHour.UnRegisterAll();
    if (reply.size() >= 5 && reply.number(4, -1) != 1) return turnAway();
    if (reply.size() < 8) return;
    // The hour is the game server's, which has yet to tell it.
    minorsHour.RegisterEvent(GeneratorType::FirstConnectEnd, [age = reply.number(7, -1)] {
        if (!IsPlayableTime(age)) turnAway();
    });
}

void AccountManager::startAnalytics() const {
    constexpr const char* channels[] = {"AppSrore", "Test", "TapTap", "Review",  "GooglePlay", "HUAWEI",
                                        "OPPO",     "YSDK", "ALI",    "BAIDU",   "VIVO",       "XIAOMI",
                                        "QIHOO",    "F399", "MEIZU",  "BILIBILI"};
    AnalyticsService& analytics = *outside().analytics;
    analytics.start(buildSettings().analyticsId, channels[int(GameSetting::GAME_PLATFORM)],
                    GameSetting::GameVersionStr());
    analytics.setAccount(mCurrAccount->uid);
    analytics.setServer(GetLastServer() ? GetLastServer()->ServerName : "0");
}

void AccountManager::onPendingDeletion(const std::string& account, std::int64_t days) {
    if (days < 1 || days > 15) return;
    saveAgain();
    if (firstLogin) return actionSignInAgain();
    constexpr int keepNotice = 3364;
    GameNotice::ShowConfrimWindow(
        keepNotice,
        [this, account] {
            RequireCancelLogOffAccount(
                account,
                [this] {
                    UIManager::Instance()->OpenWindow<AccountNoticeWindow>();
                    actionSignInAgain();
                },
                [](AccountError) {});
        },
        [] { engine::world().quit(); }, {account, std::to_string(days)});
}

bool AccountManager::IsPlayableTime(std::int64_t age) {
    if (age > 17) return true;
    const DateTime now = GameTime::ServerDataTime();
    constexpr int sunday = 0, friday = 5, saturday = 6, evening = 20;
    const int day = GameTime::dayOfWeek(now);
    const auto hour = std::chrono::floor<std::chrono::hours>(now - std::chrono::floor<std::chrono::days>(now));
    return (day == friday || day == saturday || day == sunday) && hour.count() == evening;
}

// ---- accounts on this device

void AccountManager::SaveAccount(AccountInfo account) {
    Session::accountUserID = account.uid;
    Session::SetGameServerID(account.AccountName);
    const AccountLocalData* known = mLocalStore.GetAccountLocalData(account.AccountName);
    account.protocol = known && known->protocol;
    if (mCurrAccount && mCurrAccount->AccountName != account.AccountName && mCurrAccount->uid != account.uid)
        mSelectServer = nullptr;  // it was another player's choice
    mCurrAccount = std::move(account);
    mLocalStore.SaveData(mCurrAccount->AccountName, mCurrAccount->Password, mCurrAccount->bPhoneBind,
                         mCurrAccount->bTemp, mCurrAccount->bRealId);
}

void AccountManager::saveAgain() {
    if (mCurrAccount) SaveAccount(*mCurrAccount);
}

void AccountManager::RealIdCheckEnd() {
    if (!mCurrAccount) return;
    mCurrAccount->bRealId = true;
    mLocalStore.SaveDataRealId(mCurrAccount->AccountName, true);
}

void AccountManager::SaveProtocol() {
    if (!mCurrAccount) return;
    mCurrAccount->protocol = GameSetting::KorvanePrivacyPolicy;
    mLocalStore.SaveProtocol(mCurrAccount->AccountName);
}

std::vector<AccountInfo> AccountManager::GetCacheAccounts() const {
    std::vector<AccountInfo> accounts;
    for (const AccountLocalData& one : std::views::reverse(mLocalStore.GetList())) accounts.push_back(infoOf(one));
    return accounts;
}

// ---- game servers

void AccountManager::RequestServerList(ErrorCallback callback) {
    serverListWaits_.push_back(std::move(callback));
    if (serverListWaits_.size() > 1) return;  // under way
    post("xq7/xq7_server_list.php",
         {{"version", std::to_string(GameSetting::GameVersion())},
          {"account", std::to_string(Session::accountUserID)},
          {"paltform", GameSetting::PaltformCode()},
          {"language", WebLoader::language()}},
         [this](const std::string* text) {
             const Pieces reply(text ? *text : "", '|');
             const bool arrived = reply.size() >= 2;
             if (arrived) onServerList(reply[1]);
             for (const ErrorCallback& wait : std::exchange(serverListWaits_, {}))
                 if (wait) wait(arrived ? AccountError::NoError : AccountError::Server_List_Error);
         });
}

void AccountManager::onServerList(const std::string& records) {
    mServerList.clear();
    for (const std::string& record : Pieces(records, ';')) {
        if (record.empty()) continue;
        const ServerPtr server = ServerInfo::Create(record);
        if (!server) continue;
        mServerList.push_back(server);
        for (ServerPtr* held : {&mCurrServer, &mSelectServer})
            if (*held && (*held)->ServerId == server->ServerId) *held = server;
    }
}

// ---- phone codes

AccountError AccountManager::RequestPhoneCheckCode(const std::string& phone, const std::string& regionID) {
    if (IsWaitCode()) return AccountError::Wait_PhoneNo_Check;
    mLastTime = DeviceDate::Now();
    engine::settings().setText("CHECK_TIME_SAVE_KEY",
                               DeviceDate::ToText(std::chrono::floor<std::chrono::seconds>(*mLastTime)));
    PhoneBind::RequestCode(phone, regionID);
    return AccountError::NoError;
}

bool AccountManager::IsWaitCode() {
    constexpr std::chrono::seconds PHONE_CHECK_INTERVAL_TIME(1);
    if (!mLastTime) mLastTime = DeviceDate::FromText(engine::settings().getText("CHECK_TIME_SAVE_KEY"));
    if (!mLastTime) return false;
    const auto passed = DeviceDate::Now() - *mLastTime;
    return passed.count() >= 0 && passed <= PHONE_CHECK_INTERVAL_TIME;  // the clock may have been set back
}

}  // namespace game
