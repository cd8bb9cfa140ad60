#include "ui/notice/last_word.h"

#include "core/timers.h"
#include "ui/notice/confirm_window.h"
#include "ui/ui_manager.h"

namespace game::GameNotice {

static std::int64_t watch = 0;  // the timer

static Answer ending(Answer answer) {
    return [answer = std::move(answer)] {
        TimerManager::Remover(watch);
        if (answer) answer();
    };
}

bool ShowLastWord(int noticeId, Answer ok, Answer cancel) {
    constexpr float pause = 0.5f;
    const auto ask = [noticeId, ok = ending(std::move(ok)), cancel = ending(std::move(cancel))] {
        return ShowConfrimWindow(noticeId, ok, cancel) != nullptr;
    };
    TimerManager::Remover(watch);
    if (!ask()) return false;
    watch = TimerManager::StartTimer(pause, TimeMode::Loop, [ask] {
        if (UIManager::Instance() && !UIManager::Instance()->IsOpen<ConfirmWindow>()) ask();
    });
    return true;
}

}  // namespace game::GameNotice
