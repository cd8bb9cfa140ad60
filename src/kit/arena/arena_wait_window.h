// Stands in for a fight that the player skips, until its result comes or twelve seconds are over. Toasts wait
// meanwhile. A result that comes later is shown as well, if the player is still in the same scene.
//     ArenaWaitWindow::Await(actionCombatEnd, [](const NFMsg::MyResultAck& ack) { ... open the end window ... });
//     ArenaWaitWindow::Await(actionCombatEnd, {}, {.actClose = next, .speed = 7});   // nothing to open
#pragma once
#include <type_traits>

#include "ui/my_window.h"

namespace game {

struct ArenaWaitOptions {
    std::function<void()> actClose{};  // with or without a result
    float speed = 1;                   // it gives up so many times sooner
};

class ArenaWaitWindow : public MyWindow {
public:
    DECLARE_VIEW(ArenaWaitWindow)
    UI(Label, mLabDian)  // the running dots
    UI(Bar, mSlid)
    UI(Label, mLabSlid)

    // `show` gets a copy of the result, when the window has closed.
    template <class... Args> static void Await(engine::Action<Args...>& result,
                                               std::type_identity_t<std::function<void(Args...)>> show = {},
                                               ArenaWaitOptions options = {}) {
        ArenaWaitWindow* window = Begin(std::move(options));
        if (!window) return;
        window->awaited_ = result.add([window, show = std::move(show)](Args... args) {
            window->take([show, args...] {
                if (show) show(args...);
            });
        });
    }

    void OnInitWindow() override { SetUIFlag(UIFlagType::Independent); }
    void OnUpdate() override;
    void OnUnRegisterEvent() override;
    void OnCloseWindow() override;

private:
    void take(std::function<void()> show);
    static ArenaWaitWindow* Begin(ArenaWaitOptions options);
    void showProgress();

    ArenaWaitOptions options_;
    engine::Subscription awaited_;
    std::function<void()> arrived_;
    bool startChangeStr = false;  // it waits
    float wait_time = 0;
};

}  // namespace game
