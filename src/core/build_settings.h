// What differs from build to build: addresses, keys, pages outside the game. The defaults suit the local server.
#pragma once
#include <cstdint>
#include <map>
#include <string>

#include "core/game_setting.h"

namespace game {

struct BuildSettings {
    // ---- web services; every address ends in "/"
    std::string platformWeb = "http://127.0.0.1:8151/";
    std::string testWeb = platformWeb;   // of the editor's build
    std::string boardWeb = platformWeb;  // the notice board, when the version check has failed
    int gameServerWebPort = 8151;        // servers are named without a port for their web service
    std::string replyKey = "lantern7";   // enciphers replies of the account service: 8 characters
    std::string privacyPage = "https://example.com/privacy";
    std::string serviceGuidePage = "https://example.com/service";

    // ---- game connection
    std::uint32_t checkConstant = 0x2D7A91C3;  // of the check value behind every message
    std::string codingKey = "orchard-31";      // 10 characters

    // ---- files on the device; what is stored can only be read with the same salt
    std::string saveSalt = "Brindle58204631AtMirel";
    std::string accountListSalt = "Qermaxo31748573OfHelga";

    // ---- store and channel
    std::map<GamePlatform, std::string> storePages;  // the game's page in each store
    std::string shareLink = "https://example.com/game";
    std::string sharePicture = "https://example.com/game.png";  // when there is none of the player's own
    std::string analyticsId;
    std::string quickPrivacy;  // what the channel service discloses about itself

    BuildSettings();
};

BuildSettings& buildSettings();

}  // namespace game
