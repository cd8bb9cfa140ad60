/*
 * Opens addresses outside the game and decides which links are shown. An update tries the store's
 * own app by package name, then the channel's page from the build settings, and quits when there
 * is neither. Store addresses begin with market:, which the check for web pages would refuse, so
 * they go straight to the engine.
 */
#include "core/outside_links.h"

#include "core/build_settings.h"
#include "core/logging.h"
#include "engine/device/device_info.h"
#include "engine/scene/world.h"

namespace game::GameUtils {

namespace {
const char* gamePackage(GamePlatform channel) {
    switch (channel) {
        case GamePlatform::HUAWEI: return "com.halvorn.Tarnwick.huawei";
        case GamePlatform::OPPO: return "com.halvorn.Tarnwick.nearme.gamecenter";
        case GamePlatform::YSDK: return "com.tencent.tmgp.halvorn.Tarnwick";
        case GamePlatform::VIVO: return "com.halvorn.Tarnwick.vivo";
        case GamePlatform::XIAOMI: return "com.halvorn.Tarnwick.mi";
        case GamePlatform::QIHOO: return "com.halvorn.Tarnwick.qihoo";
        case GamePlatform::MEIZU: return "com.halvorn.Tarnwick.mz";
        // Null makes UpdateToMarketShop return false, which sends the update on to the channel's
        // page.
        default: return nullptr;
    }
}
}  // namespace

bool OpenWebPage(const std::string& address) {
    std::string scheme = address.substr(0, address.find("://"));
    for (char& letter : scheme) letter = char(std::tolower(static_cast<unsigned char>(letter)));
    // Without "://" substr returns the whole text, so scheme equals address; that turns down a
    // bare "http".
    if (scheme != address && (scheme == "http" || scheme == "https")) return engine::openAddress(address);
    Debuger::LogError("not the address of a web page: " + address);
    return false;
}

void GoAppStoreUpdate() {
    const GamePlatform channel = GameSetting::ChannelType();
    if (UpdateToMarketShop(channel)) return;
    const auto& pages = buildSettings().storePages;
    if (const auto page = pages.find(channel); page != pages.end())
        engine::openAddress(page->second);
    else
        engine::world().quit();
}

bool UpdateToMarketShop(GamePlatform channel) {
    const char* package = gamePackage(channel);
    return package && engine::openAddress(std::string("market://details?id=") + package);
}

void LoginKtPlay(const std::string& address) {
    static double lastLoginTime = 0;
    const double now = GameTime::Time();
    // Ignored calls don't prolong the wait: of calls at 10, 11 and 12.5 s, the first and last go
    // through.
    if (now - lastLoginTime <= 2) return;
    lastLoginTime = now;
    OpenWebPage(address);
}

std::string GetAppShareUrl() { return buildSettings().shareLink; }

bool ShowShareBtn() {
    return GameSetting::GAME_PLATFORM != GamePlatform::OPPO && GameSetting::GAME_PLATFORM != GamePlatform::BILIBILI;
}

bool FunIsOpen(TaolunFunType type) {
    const int number = int(type);
    // Closes 4 to 9 and 100; 0 to 3 stay open.
    return (number < int(TaolunFunType::tieba) || number > int(TaolunFunType::facebook)) && type != TaolunFunType::sina;
}

}  // namespace game::GameUtils
