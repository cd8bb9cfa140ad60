/*
 * Passes phone codes to the outside service. DoBind() turns its plain yes or no into the phone
 * data that the caller may save.
 */
#include "account/phone_bind.h"

#include "account/outside/outside_services.h"

namespace game {

void PhoneBind::RequestCode(const std::string& phone, const std::string& country) {
    outside().phoneCodes->send(phone, country);
}

void PhoneBind::DoBind(const std::string& phone, const std::string& country, const std::string& code,
                       OnCommitCode callback) {
    if (!callback) return;
    // Copies everything, as the answer may come after the caller's strings are gone.
    outside().phoneCodes->check(phone, country, code, [=](bool right) {
        callback(right, right ? PhoneSaveData{phone, country} : PhoneSaveData());
    });
}

}  // namespace game
