#include "engine/device/device_info.h"

#include <SDL2/SDL.h>
#include <ifaddrs.h>
#include <net/if.h>

#include <fstream>
#include <string_view>

namespace engine {

namespace {

std::string processorName() {
    std::ifstream file("/proc/cpuinfo");
    for (std::string line; std::getline(file, line);)
        if (line.starts_with("model name") || line.starts_with("Hardware")) return line.substr(line.find(':') + 1);
    return {};
}

DeviceInfo read() {
    DeviceInfo info;
    if (SDL_Locale* preferred = SDL_GetPreferredLocales()) {
        if (preferred->language) info.language = preferred->language;
        if (preferred->language && preferred->country) info.country = preferred->country;
        SDL_free(preferred);
    }
    info.memory = SDL_GetSystemRAM();
    info.processor = processorName();
    info.processorCount = SDL_GetCPUCount();
    std::ifstream("/sys/devices/system/cpu/cpu0/cpufreq/cpuinfo_max_freq") >> info.processorFrequency;
    return info;
}

}  // namespace

DeviceInfo& deviceInfo() {
    static DeviceInfo info = read();
    return info;
}

template <class Fits> static bool anyConnection(Fits fits) {
    ifaddrs* all = nullptr;
    if (getifaddrs(&all) != 0) return false;
    bool found = false;
    for (const ifaddrs* one = all; one; one = one->ifa_next)
        found |=
            one->ifa_addr && (one->ifa_flags & IFF_RUNNING) && !(one->ifa_flags & IFF_LOOPBACK) && fits(one->ifa_name);
    freeifaddrs(all);
    return found;
}
bool onNetwork() {
    return anyConnection([](std::string_view) { return true; });
}
bool onLocalNetwork() {
    return anyConnection([](std::string_view name) { return name.starts_with("w") || name.starts_with("e"); });
}

static bool screenAwake = false;
void keepScreenAwake(bool awake) {
    screenAwake = awake;
    awake ? SDL_DisableScreenSaver() : SDL_EnableScreenSaver();
}
bool keepsScreenAwake() { return screenAwake; }

std::function<bool(const std::string& address)> openAddress = [](const std::string& address) {
    return SDL_OpenURL(address.c_str()) == 0;
};

}  // namespace engine
