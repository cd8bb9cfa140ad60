// What can be said about an input without asking the service. NoError: nothing is wrong with it.
#pragma once
#include <string>
#include <string_view>

#include "account/account_error.h"

namespace game::AccountCheck {

AccountError CheckPassword(const std::string& psw, const std::string& pswCheck);  // a new one, typed twice
AccountError CheckAccountInput(const std::string& name, const std::string& psw, const std::string& pswCheck);
bool CheckPhoneNo(const std::string& phone, const std::string& country);
AccountError CheckPhoneInput(const std::string& phone, const std::string& psw, const std::string& pswCheck,
                             const std::string& country);

// The game server cuts the sign-in at blanks: with one in an account or a password, all fields behind it would move.
bool HasBlanks(std::string_view text);  // control characters too

}  // namespace game::AccountCheck
