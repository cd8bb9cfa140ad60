#include "account/account_local_store.h"

#include <nlohmann/json.hpp>

#include "account/device_date.h"
#include "account/reply.h"
#include "core/build_settings.h"
#include "core/game_setting.h"
#include "core/logging.h"
#include "engine/assets/settings.h"
#include "net/des.h"
#include "wire/base64.h"

namespace game {

namespace {

constexpr const char* LOCAL_SAVE_KEY = "ACCOUNT_LOCAL_SAVE";

std::int64_t now() {
    constexpr std::int64_t ticksTo1970 = 621'355'968'000'000'000, ticksInMilliseconds = 10'000;
    return ticksTo1970 + DeviceDate::Now().time_since_epoch().count() * ticksInMilliseconds;
}

// Characters of the name and the salt, at these places.
struct Keys {
    Des::Block key, vector;
    explicit Keys(const std::string& accountName) {
        std::string source;
        for (const char c : accountName + buildSettings().accountListSalt)
            if ((c & 0xc0) != 0x80) source += (c & 0x80) ? '?' : c;  // one for each character
        constexpr int keyPlaces[] = {6, 0, 17, 10, 20, 8, 4, 12}, vectorPlaces[] = {16, 10, 7, 1, 2, 18, 14, 21};
        for (std::size_t i = 0; i < key.size(); ++i) {
            key[i] = static_cast<std::uint8_t>(source.at(std::size_t(keyPlaces[i])));
            vector[i] = static_cast<std::uint8_t>(source.at(std::size_t(vectorPlaces[i])));
        }
    }
};

}  // namespace

std::string AccountLocalStore::Encrypt(const std::string& text, const std::string& accountName) {
    const Keys keys(accountName);
    return wire::toBase64(Des::encipher(keys.key, keys.vector, text));
}

std::optional<std::string> AccountLocalStore::Decrypt(const std::string& text, const std::string& accountName) {
    std::string bytes;
    if (!wire::fromBase64(text, bytes)) return std::nullopt;
    const Keys keys(accountName);
    return Des::decipher(keys.key, keys.vector, std::move(bytes));
}

void AccountLocalStore::Load() {
    mCurrData.clear();
    const std::string text = engine::settings().getText(LOCAL_SAVE_KEY);
    if (text.empty()) return;
    const auto list = nlohmann::json::parse(text, nullptr, false);
    if (!list.is_array()) return Debuger::LogError("the remembered accounts can't be read");
    for (const auto& entry : list) try {
            const auto time = toNumber(entry.at("time").get_ref<const std::string&>());
            if (!time) continue;
            mCurrData.push_back({.account = entry.at("account"),
                                 .psw = entry.at("psw"),
                                 .bPhone = entry.at("bPhone"),
                                 .guest = entry.at("guest"),
                                 .time = *time,
                                 .rId = entry.at("rId"),
                                 .protocol = entry.at("protocol")});
        } catch (const nlohmann::json::exception&) {
            Debuger::LogError("a remembered account can't be read");
        }
}

void AccountLocalStore::Save() {
    std::ranges::stable_sort(mCurrData, {}, &AccountLocalData::time);
    auto list = nlohmann::ordered_json::array();
    for (const AccountLocalData& one : mCurrData)
        list.push_back({{"account", one.account},
                        {"psw", one.psw},
                        {"bPhone", one.bPhone},
                        {"guest", one.guest},
                        {"time", std::to_string(one.time)},
                        {"rId", one.rId},
                        {"protocol", one.protocol}});
    engine::settings().setText(LOCAL_SAVE_KEY,
                               list.dump(-1, ' ', false, nlohmann::ordered_json::error_handler_t::replace));
}

AccountLocalData* AccountLocalStore::find(const std::string& accountName) {
    const auto found = std::ranges::find(mCurrData, accountName, &AccountLocalData::account);
    return found == mCurrData.end() ? nullptr : &*found;
}
const AccountLocalData* AccountLocalStore::GetAccountLocalData(const std::string& accountName) const {
    return const_cast<AccountLocalStore*>(this)->find(accountName);
}

void AccountLocalStore::SaveData(const std::string& accountName, const std::string& psw, bool bindPhone, bool bGuest,
                                 bool bRealId) {
    AccountLocalData* entry = find(accountName);
    if (!entry) entry = &mCurrData.emplace_back(AccountLocalData{accountName, "", bindPhone, bGuest});
    entry->psw = Encrypt(psw, accountName);
    entry->rId = bRealId;
    entry->time = now();
    Save();
}

void AccountLocalStore::SaveDataRealId(const std::string& accountName, bool realId) {
    AccountLocalData* entry = find(accountName);
    if (!entry) return;
    entry->rId = realId;
    entry->time = now();
    Save();
}

void AccountLocalStore::SaveProtocol(const std::string& accountName) {
    AccountLocalData* entry = find(accountName);
    if (!entry) return;
    entry->protocol = GameSetting::KorvanePrivacyPolicy;
    Save();
}

void AccountLocalStore::TouchData(const std::string& accountName, const std::string& psw, bool bBind) {
    AccountLocalData* entry = find(accountName);
    if (!entry || entry->psw != Encrypt(psw, accountName))
        return Debuger::LogError(" set phone bind flag error. not find:" + accountName);
    entry->bPhone = bBind;
    entry->time = now();
    Save();
}

void AccountLocalStore::Remove(const std::string& accountName) {
    // Nothing to remove also when the stored list couldn't be read: it stays.
    if (std::erase_if(mCurrData, [&](const AccountLocalData& one) { return one.account == accountName; })) Save();
}

}  // namespace game
