/*
 * Passes pictures and sign-ins to the social service and deals with its answers. Init() comes
 * first: it registers both answer handlers, and DoAuth() does nothing before it. Share results end
 * here, in a log line and a request for the reward, while sign-in results go on to the callback
 * that DoAuth() stored. The static filters let that callback read the id and the name from the
 * result table.
 */
#include "account/outside/share_service_manager.h"

#include <filesystem>

#include "content/language_manager.h"
#include "core/build_settings.h"
#include "core/logging.h"
#include "core/outside_links.h"
#include "engine/scene/world.h"
#include "net/msg_manager.h"
#include "net/network_manager.h"
#include "schema/player.wire.h"
#include "schema/tables/client_rows.wire.h"
#include "ui/notice/game_notice.h"

namespace game {

namespace {

// A missing key reads as empty, so callers needn't tell it from an empty value.
std::string valueOf(const ShareResult& result, const std::string& key) {
    const auto found = result.find(key);
    return found == result.end() ? std::string() : found->second;
}
std::string failure(const ShareResult& result) {
    return "fail! error code = " + valueOf(result, "error_code") + "; error msg = " + valueOf(result, "error_msg");
}

}  // namespace

ShareServiceManager& ShareServiceManager::Instance() { return engine::world().part<ShareServiceManager>(); }

void ShareServiceManager::Init() {
    // Marks it ready and tests the old value in one step, so a second call can't register the
    // handlers twice.
    if (std::exchange(ready_, true)) return;
    outside().social->start(
        [](int, ShareState state, SharePlatform, const ShareResult& result) { OnShareResultHandler(state, result); },
        [this](int request, ShareState state, SharePlatform platform, const ShareResult& result) {
            // Holds this, unlike the share answer, because the stored callback belongs to the
            // instance.
            OnAuthResultHandler(request, state, platform, result);
        });
}

void ShareServiceManager::ShowPlatformType(SharePlatform type, const std::string& picname) {
    if (!IsShareClientValid(type)) {
        constexpr int notInstalled = 96;
        GameNotice::ShowConfrimWindow(notInstalled);
        return;
    }
    ShareContent content;
    // A picture that isn't on disk is replaced by the build's own, so the service gets no path to
    // a missing file.
    content.image = std::filesystem::exists(picname) ? picname : buildSettings().sharePicture;
    content.title = LanguageManager::GetLanguage(410498);
    content.text = LanguageManager::GetLanguage(410499);
    content.comment = LanguageManager::GetLanguage(316);
    content.link = GameUtils::GetAppShareUrl();
    content.contentType = type == SharePlatform::Line ? 2 : type == SharePlatform::KakaoTalk ? 1 : 4;
    if (type == SharePlatform::Mail) content.mail = GameParamData::Instance.mail;
    outside().social->share(type, content);
}

void ShareServiceManager::OnShareResultHandler(ShareState state, const ShareResult& result) {
    switch (state) {
        case ShareState::Cancel: return Debuger::Log("cancel !");
        case ShareState::Fail: return Debuger::Log(failure(result));
        case ShareState::Success:
            Debuger::Log("shared");
            // Only a confirmed share asks for the reward; without a MsgManager nothing is sent.
            if (MsgManager::Instance) NetworkManager::Instance().SendMsgToServer(NFMsg::ShareReq{});  // its reward
    }
}

void ShareServiceManager::DoAuth(SharePlatform type, SocialService::Answer authorizeCB) {
    if (!ready_) return;
    // There is room for one callback: a later call replaces it, even if the earlier sign-in hasn't
    // been answered.
    aCallback = std::move(authorizeCB);
    SocialService& social = *outside().social;
    if (social.signedIn(type)) {
        const ShareResult table = social.signInTable(type);
        // The answer comes before DoAuth() returns, with 0 as its request. A table without any id
        // isn't enough, and leads to a new sign-in below.
        if (!FilterUID(table).empty()) return aCallback(0, ShareState::Success, type, table);
        Debuger::Log("====== auth info get empty ....");
    }
    social.signIn(type);
}

void ShareServiceManager::OnAuthResultHandler(int request, ShareState state, SharePlatform platform,
                                              const ShareResult& result) {
    Debuger::Log(state == ShareState::Cancel ? "cancel !"
                 : state == ShareState::Fail ? failure(result)
                                             : "authorize success !");
    if (aCallback) aCallback(request, state, platform, result);
}

std::string ShareServiceManager::FilterUID(const ShareResult& result) {
    // Networks name the id differently, and the first key with a value wins: an empty userID
    // beside an openid of "7" gives "7".
    for (const char* key : {"userID", "openid", "uid"})
        if (std::string id = valueOf(result, key); !id.empty()) return id;
    return {};
}
std::string ShareServiceManager::FilterName(const ShareResult& result) { return valueOf(result, "nickname"); }

}  // namespace game
