#include "battle/play/control/history/play_replay.h"

#include "account/web_loader.h"
#include "battle/play/control/combat_manager.h"

namespace game {

void PlayReplay(ReplayHost host, const std::string& name, ReplayKind kind, std::function<void()> before) {
    const auto download = host == ReplayHost::Platform ? &WebLoader::DownLoadPlatform
                          : host == ReplayHost::Center ? &WebLoader::DownLoadCenter
                                                       : &WebLoader::DownLoad;
    const auto play = [before = std::move(before)](WWWFormResult result, const engine::HttpRequest&,
                                                   const std::string& text) {
        if (result != WWWFormResult::success || text == "0" || !CombatManager::Instance) return;
        if (before) before();
        CombatManager::Instance->StartCombatRePlay(text);
    };
    (WebLoader::Instance.get()->*download)("xq7/xq7_read_video.php?", 0,
                                           {{"fname", name}, {"type", std::to_string(int(kind))}}, play, {});
}

}  // namespace game
