// The web account: signing in, creating and binding accounts, passwords, and the list of game servers. Each operation
// ends in one call, of `callback` or of `errorCallback`:
//     AccountManager::GetInst().Login(name, word, false, [this] { ... }, AccountErrorHandle::ShowError);
// An operation that needs a current account does nothing without one.
#pragma once
#include <functional>
#include <optional>

#include "account/account_error.h"
#include "account/account_local_store.h"
#include "account/device_date.h"
#include "account/server_info.h"
#include "engine/base/signal.h"

namespace engine {
struct HttpField;
}

namespace game {

class Pieces;

struct AccountInfo {
    std::int64_t uid = 0;  // 0: remembered, but not signed in yet
    std::string AccountName;
    std::string Password;  // readable, in memory only; empty when the remembered one couldn't be read
    std::string PhoneNo, PhoneCountry;
    bool bPhoneBind = false;
    bool bTemp = false;     // of a guest
    bool bRealId = false;   // the real name was checked
    bool protocol = false;  // the privacy policy was accepted with it
};

enum class KAccountType { phone = 1, normal = 2, guest = 3, google = 4, facebook = 5 };

class AccountManager {
public:
    static AccountManager& GetInst();
    AccountManager();

    using Callback = std::function<void()>;
    using ErrorCallback = std::function<void(AccountError)>;
    using CreateCallback = std::function<void(AccountError, std::int64_t uid)>;
    static inline const std::string DEFAULT_PHONE_COUNTRY_CODE = "86";

    // ---- signing in. While one is under way, the next one takes its place.
    void Login(const std::string& account, const std::string& password, bool bGuest, Callback callback,
               ErrorCallback errorCallback);
    static bool IsSigningIn();
    engine::Action<> actionSignInAgain;  // the account was about to be deleted: the player starts at the first panel
    static bool IsPlayableTime(std::int64_t age);  // minors: an hour on three evenings a week

    // ---- new accounts
    void RegistAccount(const std::string& name, const std::string& psw, const std::string& pswCheck, Callback callback,
                       ErrorCallback errorCallback);
    void RegistGuest(Callback callback, ErrorCallback errorCallback);
    void RegistAsPhone(const std::string& phone, const std::string& country, const std::string& checkCode,
                       const std::string& psw, const std::string& pswCheck, Callback callback,
                       ErrorCallback errorCallback);
    void RegistChannel(Callback callback, ErrorCallback errorCallback);
    void CreateAccountByPlatform(const std::string& account, const std::string& psw, KAccountType type,
                                 CreateCallback callback);
    // NoError: the name or number is free.
    void ServerCheckAccount(const std::string& account, ErrorCallback callback);
    void ServerCheckPhone(const std::string& phone, ErrorCallback callback, const std::string& country);

    // ---- changes of the account
    void RealIdCheck(const std::string& account, const std::string& name, const std::string& realId,
                     ErrorCallback callback);
    void RealIdCheckEnd();
    void SaveProtocol();
    void RequireChangePsw(const std::string& oldPsw, const std::string& newPsw, const std::string& newPswCheck,
                          Callback callback, ErrorCallback errorCallback);
    void RequireGuestBind(const std::string& account, const std::string& psw, const std::string& oldAccount,
                          bool phoneBind, Callback callback, ErrorCallback errorCallback);
    void RequireBindPhone(const std::string& account, const std::string& phone, const std::string& country,
                          const std::string& checkCode, const std::string& psw, const std::string& pswCheck,
                          Callback callback, ErrorCallback errorCallback);
    void RequireRetrieveAccount(const std::string& phone, const std::string& country, const std::string& checkCode,
                                const std::string& psw, const std::string& pswCheck, Callback callback,
                                ErrorCallback errorCallback);
    void RequireLogOffAccount(const std::string& psw, const std::string& account, Callback callback,
                              ErrorCallback errorCallback);
    void RequireCancelLogOffAccount(const std::string& account, Callback callback, ErrorCallback errorCallback);
    void ChannelLogOff(Callback callback, ErrorCallback errorCallback);

    // ---- phone codes
    AccountError RequestPhoneCheckCode(const std::string& phone,
                                       const std::string& regionID = DEFAULT_PHONE_COUNTRY_CODE);
    bool IsWaitCode();
    // The number that is being registered or bound, from one panel to the next.
    struct Phone {
        std::string number, country;
    } TempPhone;

    // ---- game servers
    void RequestServerList(ErrorCallback callback = {});
    const std::vector<ServerPtr>& GetServersList() const { return mServerList; }
    const ServerPtr& GetCacheServerData() const { return mCurrServer; }  // of the last sign-in
    void SaveServerInfo(const std::string& record) { mCurrServer = ServerInfo::Create(record); }
    void SetSelectServer(ServerPtr server) { mSelectServer = std::move(server); }
    const ServerPtr& GetSelectServer() const { return mSelectServer; }  // the player's choice
    const ServerPtr& GetLastServer() const { return mSelectServer ? mSelectServer : mCurrServer; }

    // ---- accounts
    const AccountInfo* GetCacheAccountData() const { return mCurrAccount ? &*mCurrAccount : nullptr; }
    std::vector<AccountInfo> GetCacheAccounts() const;  // the remembered ones, newest first
    void RemoveCacheAccount(const std::string& accountName) { mLocalStore.Remove(accountName); }

private:
    // To the platform service; no reply: the connection failed.
    static void post(std::string path, std::vector<engine::HttpField> form,
                     std::function<void(const std::string* reply)> onReply);
    void signIn();
    void SaveAccount(AccountInfo account);
    void saveAgain();
    void ModefyPhoneBind(const std::string& account, const std::string& psw, const std::string& phone,
                         const std::string& country);
    void onLogin(const Pieces& reply, AccountInfo typed, const Callback& callback, const ErrorCallback& errorCallback);
    void startAnalytics() const;
    void onPendingDeletion(const std::string& account, std::int64_t days);
    void InternalCreateAccount(AccountInfo account, CreateCallback callback);
    void onServerList(const std::string& records);

    bool firstLogin = true;  // nothing has answered a sign-in yet
    // The sign-in that was asked for last. An older one may be under way.
    struct {
        AccountInfo typed;
        Callback callback;
        ErrorCallback errorCallback;
    } wanted_;
    std::optional<DeviceDate::Time> mLastTime;  // of the last code request
    AccountLocalStore mLocalStore;
    std::optional<AccountInfo> mCurrAccount;
    ServerPtr mCurrServer, mSelectServer;
    std::vector<ServerPtr> mServerList;
    std::vector<ErrorCallback> serverListWaits_;  // all who asked while one request runs
};

}  // namespace game
