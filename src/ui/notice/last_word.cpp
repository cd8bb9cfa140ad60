#include "ui/notice/last_word.h"

#include "core/timers.h"
#include "engine/scene/world.h"
#include "ui/notice/confirm_window.h"
#include "ui/ui_manager.h"

namespace game::GameNotice {

namespace {

struct Watch : TimerCtrl {};  // ends with the world: a phone may start the next game in the same process
Watch& watch() { return engine::world().part<Watch>(); }

Answer ending(Answer answer) {
    return [answer = std::move(answer)] {
        watch().StopAll();
        if (answer) answer();
    };
}

}  // namespace

bool ShowLastWord(int noticeId, Answer ok, Answer cancel) {
    constexpr float pause = 0.5f;
    const auto ask = [noticeId, ok = ending(std::move(ok)), cancel = ending(std::move(cancel))] {
        return ShowConfrimWindow(noticeId, ok, cancel) != nullptr;
    };
    watch().StopAll();
    if (!ask()) return false;
    watch().StartTimer(pause, TimeMode::Loop, [ask] {
        if (UIManager::Instance() && !UIManager::Instance()->IsOpen<ConfirmWindow>()) ask();
    });
    return true;
}

}  // namespace game::GameNotice
