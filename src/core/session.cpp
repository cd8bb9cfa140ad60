/*
 * Picks web addresses from the session's values, falling back on the build settings, and keeps two
 * identifiers in the engine's settings.
 */
#include "core/session.h"

#include <cstdio>
#include <random>

#include "core/build_settings.h"
#include "engine/assets/settings.h"

namespace game::Session {

std::string GameServerID() { return engine::settings().getText("TarnwickServerID"); }
void SetGameServerID(const std::string& account) { engine::settings().setText("TarnwickServerID", account); }

std::string WWWPlatform() {
    return GameSetting::SERVER_PLATFORM == ServerPlatform::Editor ? buildSettings().testWeb
                                                                  : buildSettings().platformWeb;
}
// The slash is added here, so saveIp is kept without one.
std::string WWWIp() { return saveIp.empty() ? WWWPlatform() : saveIp + "/"; }
std::string WWWCenterIP() { return centerIp.empty() ? WWWPlatform() : centerIp + "/"; }
std::string WWWBoardIP() { return getVersion ? WWWPlatform() : buildSettings().boardWeb; }

std::string GameGUID() {
    constexpr const char* key = "TarnwickGameGuid";
    // Drawn on the first call; later calls read the stored text, so it stays the same while the
    // settings last.
    if (!engine::settings().has(key)) {
        std::random_device random;
        char text[37];
        // The masks hold each group to its width, so 36 characters and the closing zero fit. The
        // fixed 4 and the 0x8000 mark a random UUID, version 4.
        std::snprintf(text, sizeof text, "%08x-%04x-4%03x-%04x-%04x%08x", random(), random() & 0xffff, random() & 0xfff,
                      0x8000 | (random() & 0x3fff), random() & 0xffff, random());
        engine::settings().setText(key, text);
    }
    return engine::settings().getText(key);
}

}  // namespace game::Session
