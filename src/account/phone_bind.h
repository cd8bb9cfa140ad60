// Codes by text message: the player asks for one, and types it in to show that the phone is his.
#pragma once
#include <functional>
#include <string>

namespace game::PhoneBind {

struct PhoneSaveData {
    std::string phone, country;  // the calling code
};
using OnCommitCode = std::function<void(bool accepted, const PhoneSaveData& data)>;

void RequestCode(const std::string& phone, const std::string& country);
void DoBind(const std::string& phone, const std::string& country, const std::string& code, OnCommitCode callback);

}  // namespace game::PhoneBind
