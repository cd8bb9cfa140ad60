#include "kit/arena/arena_wait_window.h"

#include "engine/base/clock.h"
#include "ui/notice/pop_queue.h"
#include "ui/ui_manager.h"

namespace game {

DEFINE_VIEW(ArenaWaitWindow)

static constexpr float longestWait = 12;

// Not in OnOpenWindow: at the first opening the result can be there before it.
ArenaWaitWindow* ArenaWaitWindow::Begin(ArenaWaitOptions options) {
    auto* window = UIManager::Instance()->OpenWindow<ArenaWaitWindow>();
    if (!window) {
        if (options.actClose) options.actClose();
        return nullptr;
    }
    window->whileOpen += GameNotice::HoldNotices();
    window->options_ = std::move(options);
    window->arrived_ = {};
    window->startChangeStr = true;
    window->wait_time = 0;
    window->showProgress();
    return window;
}

void ArenaWaitWindow::showProgress() {
    constexpr float dotTime = 0.2f;
    mLabDian->setText(std::string(std::size_t(wait_time / dotTime) % 4, '.'));
    mSlid->setValue(wait_time / longestWait);
    mLabSlid->setText(wait_time > 0 ? engine::join(int(wait_time), "s") : "");
}

void ArenaWaitWindow::OnUpdate() {
    if (!startChangeStr) return;
    wait_time += engine::clock().deltaTime();
    showProgress();
    if (!arrived_ && wait_time < longestWait / options_.speed) return;
    const std::function<void()> show = std::exchange(arrived_, {});
    Close();
    if (show) show();
}

void ArenaWaitWindow::take(std::function<void()> show) {
    awaited_.end();
    if (startChangeStr)
        arrived_ = std::move(show);
    else
        show();
}

void ArenaWaitWindow::OnUnRegisterEvent() {
    if (wait_time < longestWait / options_.speed) awaited_.end();  // it goes with its scene
    startChangeStr = false;
}

void ArenaWaitWindow::OnCloseWindow() {
    if (const auto closed = std::exchange(options_.actClose, {})) closed();
}

}  // namespace game
