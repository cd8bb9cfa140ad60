#include "core/build_settings.h"

namespace game {

BuildSettings::BuildSettings() {
    using enum GamePlatform;
    for (const auto& [channel, name] : std::map<GamePlatform, const char*>{{HUAWEI, "huawei"},
                                                                           {OPPO, "oppo"},
                                                                           {YSDK, "ysdk"},
                                                                           {ALI, "ali"},
                                                                           {VIVO, "vivo"},
                                                                           {XIAOMI, "xiaomi"},
                                                                           {QIHOO, "qihoo"},
                                                                           {F399, "f399"},
                                                                           {MEIZU, "meizu"},
                                                                           {BILIBILI, "bilibili"}})
        storePages[channel] = std::string("https://example.com/store/") + name;
    quickPrivacy =
        "Company: the channel service's maker\n"
        "Product: channel service\n"
        "Web address: https://example.com/channel\n"
        "Privacy agreement: https://example.com/channel/privacy\n"
        "Personal data: device identifiers (OAID, IMEI, Android ID), application version\n"
        "How: collected on the device by the service\n"
        "When: at login and payment, to start the store's own login or payment with the same parameters everywhere\n"
        "Why: one application for several stores";
}

BuildSettings& buildSettings() {
    static BuildSettings one;
    return one;
}

}  // namespace game
