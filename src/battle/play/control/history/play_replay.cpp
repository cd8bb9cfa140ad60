#include "battle/play/control/history/play_replay.h"

#include "account/web_loader.h"
#include "battle/play/control/combat_manager.h"
#include "ui/await_answer.h"

namespace game {

static engine::Action<const std::string& /*name*/, const std::string& /*text*/> actionLoaded;

void PlayReplay(ReplayHost host, const std::string& name, ReplayKind kind) {
    AwaitAnswer(
        actionLoaded,
        [](const std::string&, const std::string& text) { CombatManager::Instance->StartCombatRePlay(text); },
        [name](const std::string& loaded, const std::string&) { return loaded == name; });

    const auto download = host == ReplayHost::Platform ? &WebLoader::DownLoadPlatform
                          : host == ReplayHost::Center ? &WebLoader::DownLoadCenter
                                                       : &WebLoader::DownLoad;
    const auto take = [name](WWWFormResult result, const engine::HttpRequest&, const std::string& text) {
        if (result == WWWFormResult::success && text != "0") actionLoaded(name, text);
    };
    (WebLoader::Instance.get()->*download)("xq7/xq7_read_video.php?", 0,
                                           {{"fname", name}, {"type", std::to_string(int(kind))}}, take, {});
}

}  // namespace game
