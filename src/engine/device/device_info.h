// What the game asks the device it runs on.
#pragma once
#include <functional>
#include <string>

namespace engine {

struct DeviceInfo {
    std::string language = "en", country;  // of the system: "zh", "TW"
    int memory = 0;                        // MB
    std::string processor;
    int processorCount = 1;
    int processorFrequency = 0;  // kHz
};
DeviceInfo& deviceInfo();  // read once; tests change it

bool onNetwork();
bool onLocalNetwork();  // a cable or Wi-Fi, not paid by the megabyte
void keepScreenAwake(bool awake);
bool keepsScreenAwake();

// Opens a web address outside the game. False when the system can't. Tests replace it.
extern std::function<bool(const std::string& address)> openAddress;

}  // namespace engine
