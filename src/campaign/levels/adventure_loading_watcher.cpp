#include "campaign/levels/adventure_loading_watcher.h"

#include "campaign/levels/adventure_manager.h"
#include "engine/base/clock.h"
#include "engine/base/log.h"

namespace game {

AdventureLoadingWatcher::AdventureLoadingWatcher(AdventureManager& campaign) : mBeginTime(engine::clock().realtime()) {
    chapters_ = campaign.actionChapterUpdate.add([this](AdventureMode, const ChapterPtr& chapter) {
        realprogress = std::max(realprogress, chapter->ConfigID());
    });
}

void AdventureLoadingWatcher::Begin(std::function<void()> then) {
    callback = std::move(then);
    bool known = true;
    for (const auto mode : {AdventureMode::normal, AdventureMode::diff, AdventureMode::hell})
        known &= AdventureManager::Instance->QueuryChapter(mode);
    adventureLoadEnd = known;
    if (known) callback();
}

void AdventureLoadingWatcher::Update() {
    constexpr float shortestWait = 1, longestWait = 10;
    if (IsFinish()) return;
    const float waited = engine::clock().realtime() - mBeginTime;
    const int asked = AdventureManager::Instance->queryChapter;
    if (waited > shortestWait && asked >= 0 && realprogress >= asked) {
        adventureLoadEnd = true;
    } else if (waited > longestWait) {
        bCancel = true;
        engine::info("AdventureLoad Time out.");
    }
    if (IsFinish()) callback();
}

void AdventureLoadingWatcher::Clear() {
    bCancel = true;
    chapters_.end();
}

}  // namespace game
