#include "battle/play/control/history/play_replay.h"

#include "account/web_loader.h"
#include "battle/play/control/combat_manager.h"
#include "ui/await_answer.h"

namespace game {

namespace {

struct Replay {
    ReplayHost host{};
    std::string name;
    ReplayKind kind{};
    bool operator==(const Replay&) const = default;
} wanted;  // what was tapped last

engine::Action<const std::string& /*text*/> actionLoaded;

void load() {
    const auto download = wanted.host == ReplayHost::Platform ? &WebLoader::DownLoadPlatform
                          : wanted.host == ReplayHost::Center ? &WebLoader::DownLoadCenter
                                                              : &WebLoader::DownLoad;
    const auto take = [asked = wanted](WWWFormResult result, const engine::HttpRequest&, const std::string& text) {
        if (asked != wanted) return load();  // the loader takes one such request at a time
        if (result == WWWFormResult::success && text != "0") actionLoaded(text);
    };
    (WebLoader::Instance.get()->*download)(
        "xq7/xq7_read_video.php?", 0, {{"fname", wanted.name}, {"type", std::to_string(int(wanted.kind))}}, take, {});
}

}  // namespace

void PlayReplay(ReplayHost host, const std::string& name, ReplayKind kind, std::function<void()> before) {
    wanted = {host, name, kind};
    AwaitAnswer(actionLoaded, [before = std::move(before)](const std::string& text) {
        if (before) before();
        CombatManager::Instance->StartCombatRePlay(text);
    });
    load();
}

}  // namespace game
