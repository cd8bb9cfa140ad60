// The accounts that were used on this device, oldest first, with their passwords enciphered.
#pragma once
#include <cstdint>
#include <optional>
#include <string>
#include <vector>

namespace game {

struct AccountLocalData {
    std::string account;
    std::string psw;  // enciphered, Base64
    bool bPhone = false, guest = false;
    std::int64_t time = 0;  // of the last use: local time in ticks, 100 ns each, since the year 1
    bool rId = false;       // the real name was checked
    bool protocol = false;  // the privacy policy was accepted with it
};

class AccountLocalStore {
public:
    AccountLocalStore() { Load(); }
    void Load();  // keeps every entry that reads
    void Save();

    const std::vector<AccountLocalData>& GetList() const { return mCurrData; }
    const AccountLocalData* GetLast() const { return mCurrData.empty() ? nullptr : &mCurrData.back(); }
    const AccountLocalData* GetAccountLocalData(const std::string& accountName) const;

    // An entry that is there keeps its phone and guest flags.
    void SaveData(const std::string& accountName, const std::string& psw, bool bindPhone, bool bGuest, bool bRealId);
    void SaveDataRealId(const std::string& accountName, bool realId);
    void SaveProtocol(const std::string& accountName);  // the present consent
    void TouchData(const std::string& accountName, const std::string& psw, bool bBind);
    void Remove(const std::string& accountName);

    static std::string Encrypt(const std::string& text, const std::string& accountName);
    static std::optional<std::string> Decrypt(const std::string& text, const std::string& accountName);

private:
    AccountLocalData* find(const std::string& accountName);
    std::vector<AccountLocalData> mCurrData;
};

}  // namespace game
