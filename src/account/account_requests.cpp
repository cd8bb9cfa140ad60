// New accounts, and changes of the one that is signed in.
#include <random>

#include "account/account_check.h"
#include "account/account_manager.h"
#include "account/outside/event_handle.h"
#include "account/phone_bind.h"
#include "account/reply.h"
#include "account/web_loader.h"
#include "content/native_utils.h"
#include "core/game_setting.h"
#include "core/logging.h"
#include "core/session.h"
#include "ui/notice/game_notice.h"

namespace game {

namespace {

std::string randomHex(int digits) {
    std::random_device random;
    std::string text;
    for (int i = 0; i < digits; ++i) text += "0123456789abcdef"[random() & 15];
    return text;
}
std::string randomGuid() {
    return randomHex(8) + "-" + randomHex(4) + "-4" + randomHex(3) + "-a" + randomHex(3) + "-" + randomHex(12);
}

// What a creation tells a panel.
AccountManager::CreateCallback telling(AccountManager::Callback callback, AccountManager::ErrorCallback errorCallback) {
    return
        [=](AccountError error, std::int64_t) { error == AccountError::NoError ? callback() : errorCallback(error); };
}

}  // namespace

// ---- new accounts

void AccountManager::InternalCreateAccount(AccountInfo account, CreateCallback callback) {
    const KAccountType type = !account.PhoneNo.empty() ? KAccountType::phone
                              : account.bTemp          ? KAccountType::guest
                                                       : KAccountType::normal;
    post("xq7/xq7_register.php?",
         {{"account", account.AccountName},
          {"password", account.Password},
          {"type", std::to_string(int(type))},
          {"paltform", GameSetting::PaltformCode()},
          {"language", WebLoader::language()},
          {"IDFA", NativeUtils::iDFA}},
         [=, this](const std::string* text) mutable {
             if (!text) return callback(AccountError::Connect_Error, 0);
             const Pieces reply(*text, ',');  // "id,name,real name,real name needed", or an error
             const std::int64_t uid = reply.number(0);
             if (reply.size() < 2 || uid == 0)
                 return callback(*text == "1"   ? AccountError::Account_Name_Error
                                 : *text == "2" ? AccountError::Psw_Illegal_Error
                                                : AccountError::Account_Name_Used,
                                 0);
             account.uid = uid;
             account.AccountName = trimmed(reply[1]);
             account.bPhoneBind = !account.PhoneNo.empty();
             account.bRealId = reply.flag(2);
             if (reply.size() >= 4) Session::RealIdCheck = reply[3] == "1";
             SaveAccount(account);
             callback(AccountError::NoError, uid);
         });
}

void AccountManager::RegistAccount(const std::string& name, const std::string& psw, const std::string& pswCheck,
                                   Callback callback, ErrorCallback errorCallback) {
    const AccountError error = AccountCheck::CheckAccountInput(name, psw, pswCheck);
    if (error != AccountError::NoError) return errorCallback(error);
    InternalCreateAccount({.AccountName = name, .Password = psw}, telling(callback, errorCallback));
}

void AccountManager::RegistGuest(Callback callback, ErrorCallback errorCallback) {
    InternalCreateAccount({.AccountName = randomGuid(), .Password = randomHex(10), .bTemp = true},
                          telling(callback, errorCallback));
}

void AccountManager::RegistAsPhone(const std::string& phone, const std::string& country, const std::string& checkCode,
                                   const std::string& psw, const std::string& pswCheck, Callback callback,
                                   ErrorCallback errorCallback) {
    const AccountError error = AccountCheck::CheckPhoneInput(phone, psw, pswCheck, country);
    if (error != AccountError::NoError) return errorCallback(error);
    PhoneBind::DoBind(phone, country, checkCode, [=, this](bool accepted, const PhoneBind::PhoneSaveData&) {
        if (!accepted) return errorCallback(AccountError::CheckCode_Error);
        InternalCreateAccount({.AccountName = phone, .Password = psw, .PhoneNo = phone, .PhoneCountry = country},
                              telling(callback, [=](AccountError) { errorCallback(AccountError::PhoneNo_Error); }));
    });
}

void AccountManager::RegistChannel(Callback callback, ErrorCallback errorCallback) {
    const EventHandle& channel = *EventHandle::Instance;
    InternalCreateAccount({.AccountName = channel.GetUserId(), .Password = channel.Token()},
                          telling(callback, errorCallback));
}

void AccountManager::CreateAccountByPlatform(const std::string& account, const std::string& psw, KAccountType type,
                                             CreateCallback callback) {
    post("xq7/xq7_platform.php?",
         {{"account", account},
          {"password", psw},
          {"type", std::to_string(int(type))},
          {"paltform", "4"},
          {"language", WebLoader::language()}},
         [=, this](const std::string* text) {
             if (!text) return callback(AccountError::Connect_Error, 0);
             const Pieces reply(*text, ',');  // "id,name,password,real name,real name needed": the service's own ones
             const std::int64_t uid = reply.number(0);
             if (reply.size() < 3 || uid == 0) return callback(AccountError::Account_Name_Used, 0);
             if (reply.size() >= 5) Session::RealIdCheck = reply[4] == "1";
             SaveAccount({.uid = uid,
                          .AccountName = std::string(trimmed(reply[1])),
                          .Password = std::string(trimmed(reply[2])),
                          .bRealId = reply.flag(3)});
             callback(AccountError::NoError, 0);
         });
}

static void tellIfFree(const std::string* text, AccountError taken, const AccountManager::ErrorCallback& callback) {
    callback(!text ? AccountError::Connect_Error : *text == "0" ? AccountError::NoError : taken);
}

void AccountManager::ServerCheckAccount(const std::string& account, ErrorCallback callback) {
    post("xq7/xq7_register_query.php", {{"account", account}},
         [=](const std::string* text) { tellIfFree(text, AccountError::Account_Name_Used, callback); });
}

void AccountManager::ServerCheckPhone(const std::string& phone, ErrorCallback callback, const std::string& country) {
    if (!AccountCheck::CheckPhoneNo(phone, country)) return callback(AccountError::PhoneNo_Error);
    post("xq7/xq7_register_query.php", {{"account", phone}},
         [=](const std::string* text) { tellIfFree(text, AccountError::Phone_Used, callback); });
}

// ---- real name and password

void AccountManager::RealIdCheck(const std::string& account, const std::string& name, const std::string& realId,
                                 ErrorCallback callback) {
    post("xq7/xq7_check_identity_card.php",
         {{"account", std::string(trimmed(account))},
          {"name", std::string(trimmed(name))},
          {"card", std::string(trimmed(realId))}},
         [=](const std::string* text) {
             callback(!text                ? AccountError::Connect_Error
                      : *text == "success" ? AccountError::NoError
                      : *text == "2001"    ? AccountError::ReadId_Error_Mismatch
                      : *text == "1007"    ? AccountError::ReadId_Error_Retry
                                           : AccountError::ReadId_Error);
         });
}

void AccountManager::RequireChangePsw(const std::string& oldPsw, const std::string& newPsw,
                                      const std::string& newPswCheck, Callback callback, ErrorCallback errorCallback) {
    if (!mCurrAccount) return;
    const AccountError error = AccountCheck::CheckPassword(newPsw, newPswCheck);
    if (error != AccountError::NoError) return errorCallback(error);
    AccountInfo changed = *mCurrAccount;
    changed.Password = newPsw;
    changed.PhoneNo = changed.PhoneCountry = "";
    changed.bTemp = false;
    post("xq7/xq7_modify_password.php",
         {{"account", changed.AccountName}, {"old_password", oldPsw}, {"password", newPsw}},
         [=, this](const std::string* text) {
             if (!text) return errorCallback(AccountError::Connect_Error);
             if (!text->starts_with("success")) return errorCallback(AccountError::Server_NotMatch);
             SaveAccount(changed);
             callback();
         });
}

void AccountManager::RequireRetrieveAccount(const std::string& phone, const std::string& country,
                                            const std::string& checkCode, const std::string& psw,
                                            const std::string& pswCheck, Callback callback,
                                            ErrorCallback errorCallback) {
    const AccountError error = AccountCheck::CheckPhoneInput(phone, psw, pswCheck, country);
    if (error != AccountError::NoError) return errorCallback(error);
    post("xq7/xq7_modify_password_msg.php", {{"phone", phone}, {"code", checkCode}, {"password", psw}},
         [=, this](const std::string* text) {
             if (!text) return errorCallback(AccountError::Connect_Error);
             if (text->starts_with("failed")) return errorCallback(AccountError::PhoneNoBind_Error);
             if (text->starts_with("code_failed")) return errorCallback(AccountError::CheckCode_Error);
             if (text->starts_with("wrong")) return errorCallback(AccountError::Input_Error);
             if (!text->starts_with("success")) return errorCallback(AccountError::Unkown);
             const Pieces reply(*text, '|');  // "success|name|id|real name"
             const auto uid = toNumber(reply[2]);
             if (!uid) return errorCallback(AccountError::Output_Error);
             SaveAccount({.uid = *uid,
                          .AccountName = reply[1],
                          .Password = psw,
                          .PhoneNo = phone,
                          .PhoneCountry = country,
                          .bPhoneBind = true,
                          .bRealId = reply.flag(3)});
             callback();
         });
}

// ---- binding

void AccountManager::RequireGuestBind(const std::string& account, const std::string& psw, const std::string& oldAccount,
                                      bool phoneBind, Callback callback, ErrorCallback errorCallback) {
    post("xq7/xq7_bing_account.php", {{"account", account}, {"password", psw}, {"old_account", oldAccount}},
         [=, this](const std::string* text) {
             const Pieces reply(text ? *text : "", ',');
             const std::int64_t uid = reply.number(0);
             if (uid <= 0)
                 return errorCallback(uid == -2   ? AccountError::Server_NotMatch
                                      : uid == -1 ? AccountError::Bind_Account_Used
                                                  : AccountError::Unkown);
             SaveAccount({.uid = uid,
                          .AccountName = account,
                          .Password = psw,
                          .bPhoneBind = phoneBind,
                          .bRealId = reply[1] == "1"});
             callback();
         });
}

void AccountManager::RequireBindPhone(const std::string& account, const std::string& phone, const std::string& country,
                                      const std::string& checkCode, const std::string& psw, const std::string& pswCheck,
                                      Callback callback, ErrorCallback errorCallback) {
    const AccountError error = AccountCheck::CheckPhoneInput(phone, psw, pswCheck, country);
    if (error != AccountError::NoError) return errorCallback(error);
    PhoneBind::DoBind(phone, country, checkCode, [=, this](bool accepted, const PhoneBind::PhoneSaveData&) {
        if (!accepted) return errorCallback(AccountError::CheckCode_Error);
        post("xq7/xq7_bing_phone.php", {{"account", account}, {"phone", phone}}, [=, this](const std::string* text) {
            if (!text) return errorCallback(AccountError::Connect_Error);
            if (toNumber(*text).value_or(0) == 0) return errorCallback(AccountError::Phone_Used);
            ModefyPhoneBind(account, psw, phone, country);
            callback();
        });
    });
}

void AccountManager::ModefyPhoneBind(const std::string& account, const std::string& psw, const std::string& phone,
                                     const std::string& country) {
    if (!mCurrAccount || mCurrAccount->AccountName != account)
        return Debuger::LogError("curr account not match:" + account + " " +
                                 (mCurrAccount ? mCurrAccount->AccountName : ""));
    mCurrAccount->PhoneNo = phone;
    mCurrAccount->PhoneCountry = country;
    mCurrAccount->bPhoneBind = true;
    mLocalStore.TouchData(account, psw, true);
}

// ---- deletion

void AccountManager::RequireLogOffAccount(const std::string& psw, const std::string& account, Callback callback,
                                          ErrorCallback errorCallback) {
    post("xq7/xq7_unregister_account.php", {{"password", psw}, {"account", account}},
         [=, this](const std::string* text) {
             Debuger::Log("account deletion: " + (text ? *text : "no reply"));
             const std::int64_t result = Pieces(text ? *text : "", ',').number(0);
             if (result <= 0) return errorCallback(result == -1 ? AccountError::Psw_NotMatch : AccountError::Unkown);
             saveAgain();
             callback();
         });
}

void AccountManager::RequireCancelLogOffAccount(const std::string& account, Callback callback,
                                                ErrorCallback errorCallback) {
    post("xq7/xq7_unregister_cancel.php", {{"account", account}}, [=, this](const std::string* text) {
        Debuger::Log("deletion cancelled: " + (text ? *text : "no reply"));
        const std::int64_t result = Pieces(text ? *text : "", ',').number(0);
        if (result == -1) return;
        if (result <= 0) return errorCallback(AccountError::Unkown);
        saveAgain();
        constexpr int keptNotice = 3367;
        GameNotice::ShowNotcie(keptNotice);
        callback();
    });
}

void AccountManager::ChannelLogOff(Callback callback, ErrorCallback errorCallback) {
    if (!mCurrAccount) return;
    post("xq7/xq7_hw_account_delete.php?",
         {{"account", mCurrAccount->AccountName},
          {"password", mCurrAccount->Password},
          {"paltform", std::to_string(int(GameSetting::GAME_PLATFORM))}},
         [=](const std::string* text) {
             if (text) *text == "success" ? callback() : errorCallback(AccountError::Account_Name_Error);
         });
}

}  // namespace game
