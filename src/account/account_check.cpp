#include "account/account_check.h"

#include <algorithm>

#include "account/reply.h"

namespace game {

namespace {
constexpr std::ptrdiff_t PASSWOAD_MIN_LENGTH = 8, ACCOUNT_MIN_LENGTH = 6, ACOOUNT_MAX_LENGTH = 32;
std::ptrdiff_t letters(const std::string& text) {
    return std::ranges::count_if(text, [](char c) { return (c & 0xc0) != 0x80; });
}
}  // namespace

bool AccountCheck::HasBlanks(std::string_view text) {
    return std::ranges::any_of(text, [](unsigned char c) { return c <= ' ' || c == 0x7f; });
}

AccountError AccountCheck::CheckPassword(const std::string& psw, const std::string& pswCheck) {
    if (psw != pswCheck) return AccountError::Psw_NotMatch;
    if (letters(psw) < PASSWOAD_MIN_LENGTH) return AccountError::Psw_Short;
    return HasBlanks(psw) ? AccountError::Psw_Illegal_Error : AccountError::NoError;
}

AccountError AccountCheck::CheckAccountInput(const std::string& name, const std::string& psw,
                                             const std::string& pswCheck) {
    const AccountError error = CheckPassword(psw, pswCheck);
    if (error != AccountError::NoError) return error;
    const bool fits = letters(name) >= ACCOUNT_MIN_LENGTH && letters(name) <= ACOOUNT_MAX_LENGTH;
    return fits ? AccountError::NoError : AccountError::Account_Length_Error;
}

bool AccountCheck::CheckPhoneNo(const std::string& phone, const std::string& country) {
    return !country.empty() && (toNumber(country) != 86 || letters(phone) == 11);
}

AccountError AccountCheck::CheckPhoneInput(const std::string& phone, const std::string& psw,
                                           const std::string& pswCheck, const std::string& country) {
    const AccountError error = CheckPassword(psw, pswCheck);
    if (error != AccountError::NoError) return error;
    return CheckPhoneNo(phone, country) ? AccountError::NoError : AccountError::PhoneNo_Error;
}

}  // namespace game
