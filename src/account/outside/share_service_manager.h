// Shares pictures of the game with social networks, and signs players in there.
#pragma once
#include "account/outside/outside_services.h"
#include "core/event_bus.h"

namespace game {

class ShareServiceManager {
public:
    static ShareServiceManager& Instance();

    void Init();  // once the player has consented
    void ShowPlatformType(SharePlatform type, const std::string& picname);
    void DoAuth(SharePlatform type, SocialService::Answer authorizeCB);
    static bool IsShareClientValid(SharePlatform type) { return outside().social->hasClient(type); }

    static std::string FilterUID(const ShareResult& result);
    static std::string FilterName(const ShareResult& result);

private:
    void OnAuthResultHandler(int request, ShareState state, SharePlatform platform, const ShareResult& result);
    static void OnShareResultHandler(ShareState state, const ShareResult& result);
    bool ready_ = false;
    SocialService::Answer aCallback;
};

}  // namespace game
